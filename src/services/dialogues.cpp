/*
 * Runs one conversation at a time as a chain of numbered phrases. Start stores it and says phrase
 * 1; Say then shows the words and waits for a click or an answer, or hands over to Attach. GoOn, a
 * chosen reply or the click after EndAttached leads to the next Say, until a number outside the
 * list leads to Hide. Hide fades everything out and then runs the conversation's end.
 */
#include "services/dialogues.h"

#include <utility>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr double attached_depth = 101;
constexpr double behind_people = -1500;

}  // namespace

Dialogues::Dialogues(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {
  ui_.conversation.on_skip = [this] { Hide(); };
}

std::string Dialogues::NameOf(std::string_view kind, std::string_view what) const {
  return Join(kind, "_", room_, "_", talk_.object, what);
}

// Unlike the names from NameOf this one has no room: phrase 2 of "stranger" gives
// "stranger_2_voice".
std::string Dialogues::VoiceOf(int phrase) const {
  return Join(talk_.object, "_", std::to_string(phrase), "_voice");
}

void Dialogues::Start(Conversation conversation) {
  // Without its interface nothing can be said, but the story still gets its end.
  if (!ui_.conversation.IsAdded()) {
    if (conversation.end) conversation.end();
    return;
  }
  talk_ = std::move(conversation);
  talking_ = true;
  ++talks_;
  phrase_ = 0;
  room_ = GetObjectName(chapter_.rooms.Current());
  for (Phrase& phrase : talk_.phrases) {
    for (std::size_t i = 0; i < phrase.replies.size(); ++i) {
      phrase.replies[i].number = static_cast<int>(i) + 1;
    }
  }
  AskForTexts();
  people_ = chapter_.scene.Find(NameOf("dlg", ""));
  if (!people_) people_ = AddConversation(chapter_, room_, talk_.object, talk_.speakers);

  ui_.SetHudVisible(false);
  people_.SetAlpha(0).FadeTo(1, fade_time);
  if (!talk_.backdrop.empty()) {
    backdrop_ = ui_.conversation.Stage().Add({.kind = Kind::Picture,
                                              .at = Screen::middle,
                                              .size = Screen::wide_size,
                                              .depth = behind_people,
                                              .alpha = 0,
                                              .input = false,
                                              .picture = talk_.backdrop});
    backdrop_.FadeTo(1, fade_time);
  }
  chapter_.timers.Delay(fade_time, chapter_.locks.Until());
  chapter_.audio.LowerMusic();
  ui_.conversation.Show(talk_.object);
  if (!talk_.speakers.empty()) {
    ui_.conversation.SetSpeaker(talk_.speakers.front().name, talk_.only_one);
  }
  Say(1);
  if (!talk_.in_room.empty()) chapter_.scene[talk_.in_room].FadeTo(0, fade_time);
}

// A missing one is told at once, also to a player who skips them.
void Dialogues::AskForTexts() const {
  const Strings& strings = chapter_.platform.strings;
  int number = 0;
  for (const Phrase& phrase : talk_.phrases) {
    const std::string text = NameOf("str", Join("_", std::to_string(++number)));
    if (!phrase.attached) strings.Get(text);
    for (const Reply& reply : phrase.replies) {
      strings.Get(Join(text, "_question_", std::to_string(reply.number)));
    }
  }
}

void Dialogues::Say(int number) {
  if (!Has(number)) return Hide();
  if (phrase_ > 0) chapter_.audio.Stop(AudioChannel::Voice, VoiceOf(phrase_));
  phrase_ = number;
  // A copy, because begins runs last and may start another conversation, which would replace talk_
  // under a reference.
  const Phrase phrase = At(number);
  CharacterDialogue& dialogue = ui_.conversation;
  if (!phrase.character.empty()) dialogue.SetSpeaker(phrase.character, talk_.only_one);
  if (phrase.attached) return Attach();

  // An answer leads back to the replies that are left, or on to those of another question.
  int asking = phrase.answers > 0 ? phrase.answers : number;
  // Say phrase 1 has replies that lead to 2 and 3, both with answers 1, and its next is 4. After 2
  // the reply to 3 is offered; after 3 none is left, and a click leads to 4, because next is taken
  // from phrase 1 and not from 3.
  const int next = After(asking);
  if (phrase.answers > 0 && At(asking).replies.empty() && Has(next) && At(next).answers > 0) {
    asking = At(next).answers;
  }
  const bool asks = !At(asking).replies.empty();

  dialogue.ChangePhrase(NameOf("str", Join("_", std::to_string(number))), number, !asks);
  chapter_.audio.Play(AudioChannel::Effects, "quiet");
  chapter_.audio.Play(AudioChannel::Voice, VoiceOf(number));
  lips_.SetVisible(false);
  lips_ = chapter_.scene.Find(NameOf("vid", Join("_", std::to_string(number))));
  lips_.SetVisible(true).Play("");
  if (asks) {
    Offer(asking, phrase.time);
  } else {
    dialogue.SetClick([this, next] { GoOn(next); });
  }
  if (phrase.begins) phrase.begins();
}

void Dialogues::GoOn(int next) {
  // The click is taken away first, so that a second one cannot go on twice.
  ui_.conversation.SetClick({});
  const auto ends = At(phrase_).ends;
  if (!ends) return Say(next);
  // The call may come late. If the player has skipped the conversation, or number 5 runs by now
  // and number 4 was asked, it is dropped.
  ends([this, next, talk = talks_] {
    if (talking_ && talk == talks_) Say(next);
  });
}

void Dialogues::Offer(int asking, double seconds) {
  std::vector<CharacterDialogue::Answer> answers;
  for (const Reply& reply : At(asking).replies) {
    const std::string text = Join("_", std::to_string(asking), "_question_", std::to_string(reply.number));
    answers.push_back({NameOf("str", text), reply.picture});
  }
  ui_.conversation.ShowAnswers(answers, seconds, [this, asking](std::size_t chosen) {
    std::vector<Reply>& replies = At(asking).replies;
    // This is read before the erase, which moves the later replies up. With replies to 2 and 3,
    // choosing the first says 2 and leaves the one to 3.
    const int answer = replies[chosen].phrase;
    replies.erase(replies.begin() + static_cast<std::ptrdiff_t>(chosen));
    Say(answer);
  });
}

void Dialogues::Attach() {
  chapter_.audio.Play(AudioChannel::Effects, "zoom_in");
  ui_.conversation.SetClick({});
  ui_.conversation.HidePhrase();
  attached_ = chapter_.rooms.Store(NameOf("obj", "_mmg"));
  attached_.Switch(true).SetInput(false).SetDepth(attached_depth).AttachTo(ui_.conversation.Stage());
  // The object takes input, and begins runs, once it is fully there.
  attached_.SetAlpha(0).FadeTo(1, fade_time, chapter_.locks.Until([this, begins = At(phrase_).begins] {
    attached_.SetInput(true);
    if (begins) begins();
  }));
}

void Dialogues::EndAttached() {
  // A call outside an attached phrase does nothing. Within one it allows the click, which fades
  // the object out and then uses GoOn, so that ends still runs.
  if (!talking_ || !At(phrase_).attached) return;
  ui_.conversation.SetClick([this] {
    ui_.conversation.SetClick({});
    attached_.SetInput(false).FadeTo(0, fade_time, chapter_.locks.Until([this] {
      attached_.Park();
      GoOn(After(phrase_));
    }));
  });
}

void Dialogues::Hide() {
  // A second call, such as a skip during the fade, stops here, so end runs once.
  if (!std::exchange(talking_, false)) return;
  chapter_.audio.StopVoices();
  chapter_.audio.RaiseMusic();
  ui_.conversation.Hide();
  lips_.StopClip();
  attached_.SetInput(false).FadeTo(0, fade_time);
  if (!talk_.in_room.empty()) chapter_.scene[talk_.in_room].FadeTo(1, fade_time);
  // By the clock: whatever becomes of the people, the story goes on.
  leaving_ = true;
  people_.FadeTo(0, fade_time);
  backdrop_.FadeTo(0, fade_time);
  // The end is moved out of talk_, since it may start another conversation there. By the time it
  // runs, leaving_ is false and the interface is back.
  chapter_.timers.Delay(fade_time, chapter_.locks.Until([this, end = std::exchange(talk_.end, {})] {
    leaving_ = false;
    people_.Park();
    backdrop_.Delete();
    attached_.Park();
    ui_.SetHudVisible(true);
    if (end) end();
  }));
}

}  // namespace wendlecott
