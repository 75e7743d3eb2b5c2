/*
 * Shows what is told in words: the remark bar, a short film and a conversation with its answers.
 * The exhibits enter themselves in the shared table as the program starts, and the one chosen runs
 * once the showroom is open. The conversations build on each other: Ask begins with Talk, and both
 * exhibits with answers use Ask.
 */
#include "gallery/gallery.h"

namespace wendlecott {
namespace {

// A text without an entry in the tables is shown as it stands.
const Exhibit short_remark("remark", [](Ui& ui) { ui.remark_bar.Show("The gate is locked."); });
const Exhibit long_remark("remark_long", [](Ui& ui) {
  ui.remark_bar.Show(
      "These scratches are fresh. Whatever made them was far too heavy for a cat, and it came through here "
      "less than an hour ago.");
});

const Exhibit film("film", [](Ui& ui) {
  ui.films.PlayFilm(
      {ShotOf("park_intro_1"), ShotOf("park_intro_2"), {.text = "The fog closes. Somewhere a man calls."}},
      [&ui](bool skipped) { ui.remark_bar.Show(skipped ? "You skipped it." : "What was that?"); });
});

void Talk(Ui& ui) {
  AddConversation(
      ui.chapter, "park", "guard",
      {{"talk", "lord_wendlecott", "Constable Reed"}, {"witness", "lady_wendlecott_firm", "Mrs Bell"}});
  ui.conversation.Show("guard");
  ui.conversation.SetSpeaker("witness", false);
}

const Exhibit dialogue("dialogue", [](Ui& ui) {
  Talk(ui);
  ui.conversation.ChangePhrase(
      "I saw it with my own eyes, detective! It was as tall as the lamp post, and it ran on two legs. "
      "Nobody will believe me.",
      1, true);
  // Each click decides what the next one does: the first brings the reply, the second hides the
  // conversation.
  ui.conversation.SetClick([&ui] {
    ui.conversation.ChangePhrase("You must go to the manor. Tonight!", 2, true);
    ui.conversation.SetClick([&ui] { ui.conversation.Hide(); });
  });
});

void Ask(Ui& ui) {
  Talk(ui);
  ui.conversation.ChangePhrase("What do you want to know?", 1, false);
  ui.conversation.ShowAnswers(
      {{"Where did it go?", "clue_pawprint"}, {"Who lives in the manor over there?"}, {"Goodbye."}}, 0.6,
      [&ui](std::size_t number) {
        // Answers are numbered from 0, so "Goodbye." arrives as 2 and is shown as 3.
        ui.conversation.ChangePhrase("You chose " + std::to_string(number + 1), 2, true);
      });
}

const Exhibit answers("dialogue_answers", Ask);
const Exhibit narrow_answers("dialogue_answers_narrow", [](Ui& ui) {
  // The screen changes first, so the conversation is built for the narrow one.
  ui.chapter.platform.screen.SetWide(false);
  Ask(ui);
});

}  // namespace
}  // namespace wendlecott
