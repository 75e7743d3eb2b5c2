/*
 * Shows a conversation over the whole screen: a row of people, a box with the present phrase and,
 * at times, a panel of answers that slides in. AddConversation builds the people as a scene
 * object; Show finds it by the current room and the given name and hangs it into the stage, and
 * Hide parks it after the fade. In between, the caller sets speakers and phrases. Answers pass
 * from ShowAnswers through SlideAnswersIn to TakeAnswer, which hands the chosen index back to the
 * caller.
 */
#include "interface/character_dialogue.h"

#include <algorithm>

#include "core/milestones.h"
#include "core/names.h"
#include "interface/video_dialog.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.6;
constexpr double phrase_time = 0.4;  // each way
constexpr double speech_time = 0.3;
constexpr double slide_time = 0.5;

constexpr Vec middle = Screen::middle;

constexpr Vec box_size = {800, 196};
constexpr double box_y = 648;
constexpr double narrow_box_x = 440;  // leaves room for the skip button
constexpr TextStyle words_style = theme::Wrapped(theme::body, 690);

constexpr double person_size = 400;
constexpr double person_step = 400;
constexpr double people_y = 296;
constexpr double title_y = 190;  // over the lower end of the person
constexpr double speaking_scale = 1.05;
constexpr Color silent = {0.4, 0.4, 0.4};
constexpr double aside = -190;  // where the people go when answers are offered

constexpr double answers_width = 440;
constexpr double answers_y = 290;
// Both are the x of the panel's middle, before the screen's margin is added. Shown, the 440 wide
// panel spans 564 to 1004; hidden, it begins at 1060.
constexpr double answers_shown_x = 784, answers_hidden_x = 1280;
constexpr double answer_step = 98;
constexpr Vec answer_size = {380, 84};

}  // namespace

// The room is given without its prefix, as Show leaves the prefix out of the name it looks for:
// "park" and "guard" make "dlg_park_guard", found while "rm_park" is on screen.
Object AddConversation(Chapter& chapter, std::string_view room, std::string_view object,
                       const std::vector<Speaker>& speakers) {
  const std::string whole = Join(room, "_", object);
  const Object scene = chapter.scene.Add({.name = Join("dlg_", whole)});
  const Object group = scene.Add({.name = Join("obj_", whole, "_characters"), .at = {middle.x, people_y}});

  // Speakers with the same title count as one person and share a place, one picture over the
  // other.
  std::vector<std::string> persons;
  for (const Speaker& speaker : speakers) {
    if (std::find(persons.begin(), persons.end(), speaker.title) == persons.end()) {
      persons.push_back(speaker.title);
    }
  }
  for (const Speaker& speaker : speakers) {
    const auto place = std::find(persons.begin(), persons.end(), speaker.title) - persons.begin();
    // Centres the row: three persons stand at -400, 0 and 400, two at -200 and 200.
    const double from_middle = static_cast<double>(place) - (static_cast<double>(persons.size()) - 1) / 2;
    const Object person = group.Add({.name = Join("obj_", whole, "_", speaker.name),
                                     .kind = Kind::Picture,
                                     .at = {from_middle * person_step, 0},
                                     .size = {person_size, person_size},
                                     .picture = speaker.picture});
    if (speaker.title.empty()) continue;
    const Object plate = person.Add({.kind = Kind::Picture, .at = {0, title_y}, .picture = "frame:plate"});
    const Object title = plate.Add({.kind = Kind::Text, .text = speaker.title, .style = theme::button});
    // Done last, because the size comes from the finished title.
    plate.SetSize(title.Size() + Vec{48, 18});
  }
  return scene;
}

void CharacterDialogue::Build() {
  root_.SetAlpha(0);
  stage_ = root_.Add({.name = "int_dialog_character_impl"});
  stage_.Add({.kind = Kind::Picture,
              .at = middle,
              .size = Screen::wide_size,
              .depth = -2000,
              .alpha = 0.7,
              .picture = "#0a0705"});
  stage_.Add({.name = "obj_int_dialog_character_input",
              .at = middle,
              .size = Screen::wide_size,
              .depth = -1,
              .on_press = [this] {
                if (chapter_.platform.pointer.IsSecondClick()) return;
                // Called through a copy, since setting click_ from within would destroy the
                // function that is still running.
                if (const Callback click = click_) click();  // which may set another one
              }});

  box_ = stage_.Add({.name = "obj_int_dialog_character",
                     .kind = Kind::Picture,
                     .size = box_size,
                     .input = false,
                     .picture = "frame:panel"});
  words_ = box_.Add(
      {.name = "txt_int_dialog_character", .kind = Kind::Text, .at = {0, -16}, .style = words_style});
  TextStyle note_style = theme::label;
  note_style.color = theme::brass;
  note_ = box_.Add({.name = "txt_int_dialog_character_continue",
                    .kind = Kind::Text,
                    .at = {0, box_size.y / 2 - 34},
                    .style = note_style});

  skip_button_ = AddButton(chapter_, stage_,
                           {.name = "obj_int_dialog_character_skip",
                            .size = {130, 56},
                            .text = "str_int_dialog_character_skip",
                            .depth = 1,
                            .on_press = [this] { SkipClick(); }});
  answers_ = stage_.Add({.name = "grd_int_dialog_character_choise",
                         .kind = Kind::Picture,
                         .at = {answers_hidden_x, answers_y},
                         .depth = 2,
                         .input = false,
                         .picture = "frame:panel"});
  fade_ = Transition(root_);
}

void CharacterDialogue::PlaceForWidth() {
  const Screen& screen = chapter_.platform.screen;
  // On a narrow screen the 800 wide box spans 40 to 840.
  box_.SetPosition({screen.Wide() ? middle.x : narrow_box_x, box_y});
  skip_button_.SetPosition(skip_place + Vec{screen.Margin(), 0});
}

void CharacterDialogue::Show(std::string_view object) {
  if (!IsAdded()) return;
  chapter_.platform.pointer.ForgetKept();
  skipped_ = false;
  chapter_.platform.Report(Milestone::BeginCutScene, object);
  // People of an earlier conversation still hang here if its fade hasn't ended.
  people_.Park();
  people_ = chapter_.scene[Join("dlg_", GetObjectName(chapter_.rooms.Current()), "_", object)];
  // An earlier showing may have left them aside at -190, or still sliding.
  people_.SetDepth(-1000).Stop(Property::X).SetX(0).AttachTo(stage_);
  // Forgotten, so that the first SetSpeaker isn't taken for a repeat and skipped.
  speaker_ = {};
  // HidePhrase may have left the box invisible.
  box_.Stop(Property::Alpha).SetAlpha(1);
  ClearAnswers();
  fade_.Open({{Property::Alpha, {{fade_time, softly, 1}}}}, true);
}

void CharacterDialogue::SetSpeaker(std::string_view name, bool only_one) {
  const std::string whole(GetObjectName(people_.Name()));
  const Object speaker = chapter_.scene[Join("obj_", whole, "_", name)];
  if (speaker == speaker_) return;
  // The loop dims or hides the new speaker along with the rest; the lines after it bring that one
  // back.
  for (const Object other : speaker.Parent().Children()) {
    if (only_one) {
      other.SetAlpha(0);
    } else {
      other.SetTint(silent);
    }
  }
  if (only_one) {
    speaker.SetActive(true).SetAlpha(1);
  } else {
    speaker_.SetDepth(1).Animate(Property::Scale, {{speech_time, evenly, 1, 1}});
    speaker.SetDepth(10).SetTint({}).Animate(Property::Scale,
                                             {{speech_time, evenly, speaking_scale, speaking_scale}});
  }
  speaker_ = speaker;
}

void CharacterDialogue::ChangePhrase(std::string_view text_id, int number, bool continues) {
  // The first phrase needs no fade-out. Otherwise the time follows what is still visible, so the
  // speed stays the same: at alpha 0.5 it takes 0.2 s instead of 0.4.
  const double gone = number == 1 ? 0 : box_.Alpha() * phrase_time;
  if (gone == 0) {
    SetPhrase(text_id, continues);
    return;
  }
  // The text id is copied, because the caller's view may be gone when the fade ends.
  box_.Animate(Property::Alpha, {{gone, speeding_up, 0}},
               [this, text = std::string(text_id), continues] { SetPhrase(text, continues); });
}

void CharacterDialogue::SetPhrase(std::string_view text_id, bool continues) const {
  words_.SetText(text_id);
  note_.SetText(continues ? "str_int_dialog_character_continue" : "str_int_dialog_character_choise_question");
  // Takes no time when the box is already at full alpha, as it is for the first phrase after Show.
  box_.Animate(Property::Alpha, {{(1 - box_.Alpha()) * phrase_time, slowing_down, 1}});
}

void CharacterDialogue::HidePhrase() const {
  box_.FadeTo(0, speech_time);
}

void CharacterDialogue::Hide() {
  if (!fade_.IsUp()) return;
  // Cleared before the fade, so that a press on the vanishing stage doesn't lead the conversation
  // on.
  click_ = nullptr;
  StopAnswers();
  fade_.Close({{Property::Alpha, {{fade_time, softly, 0}}}}, [this] {
    people_.Park();
    people_ = {};
    chapter_.platform.Report(Milestone::LeaveCutScene, skipped_ ? "yes" : "no");
  });
}

// Closes nothing by itself; what follows is up to on_skip. The flag lasts until Hide reports it or
// the next Show resets it.
void CharacterDialogue::SkipClick() {
  skipped_ = true;
  if (on_skip) on_skip();
}

void CharacterDialogue::ShowAnswers(const std::vector<Answer>& answers, double seconds,
                                    std::function<void(std::size_t)> chosen) {
  ClearAnswers();
  const auto count = static_cast<double>(answers.size());
  // Three answers give a height of 3 * 98 + 60 = 354, with the buttons at -98, 0 and 98.
  answers_.SetSize({answers_width, count * answer_step + 60});
  for (std::size_t i = 0; i < answers.size(); ++i) {
    const std::string name = Join("spr_int_dialog_character_choise_", std::to_string(i + 1));
    const bool pictured = !answers[i].picture.empty();
    const Object button =
        AddButton(chapter_, answers_,
                  {.name = name,
                   .at = {0, (static_cast<double>(i) - (count - 1) / 2) * answer_step},
                   .size = answer_size,
                   .text = answers[i].text,
                   .style = theme::Wrapped(theme::button, answer_size.x - (pictured ? 110 : 40)),
                   .on_press = [this, i, chosen] { TakeAnswer(i, chosen); }});
    if (!pictured) continue;
    // Makes room for the picture, which spans -172 to -120 from the button's middle. The text is
    // 270 wide and, moved by 32, begins at -103.
    chapter_.scene[Join("txt_", name)].SetX(32);
    AddPicture(button, answers[i].picture, {44 - answer_size.x / 2, 0}, {52, 52}).SetDepth(1);
  }
  // The slide is part of the wait: with 2 seconds it starts after 1.5 and ends on time, and with
  // less than 0.5 it starts without delay. A click brings it sooner.
  answers_.Countdown(std::max(0.0, seconds - slide_time), [this] { SlideAnswersIn(); });
  SetClick([this] { SlideAnswersIn(); });
}

void CharacterDialogue::SlideAnswersIn() {
  // The countdown and the click both lead here; ending both keeps the slide from starting twice.
  answers_.StopCountdown();
  click_ = nullptr;
  PlaySound("window_open");
  people_.Animate(Property::X, {{slide_time, softly, aside}});
  const double x = answers_shown_x + chapter_.platform.screen.Margin();
  answers_.Animate(Property::X, {{slide_time, softly, x}},
                   chapter_.locks.Until([this] { answers_.SetInput(true); }));
}

void CharacterDialogue::TakeAnswer(std::size_t number, const std::function<void(std::size_t)>& chosen) {
  chapter_.audio.StopVoices();
  // Off before the slide, so that no second answer can be taken on the way out.
  answers_.SetInput(false);
  PlaySound("window_close");
  people_.Animate(Property::X, {{slide_time, softly, 0}});
  const double x = answers_hidden_x + chapter_.platform.screen.Margin();
  // `chosen` is copied into this callback, because ClearAnswers deletes the buttons and with them
  // the copy it refers to. The panel is cleared before the call, which may already show new
  // answers.
  answers_.Animate(Property::X, {{slide_time, softly, x}}, chapter_.locks.Until([this, number, chosen] {
    ClearAnswers();
    chosen(number);
  }));
}

// Leaves the panel where it is, so that in Hide it fades with the stage instead of jumping away.
void CharacterDialogue::StopAnswers() const {
  answers_.StopCountdown().SetInput(false).Stop(Property::X);
}

// The slide has to be stopped first, or it would go on moving the panel after it was put back. The
// buttons go too, so that their names are free for the next answers.
void CharacterDialogue::ClearAnswers() const {
  StopAnswers();
  answers_.SetX(answers_hidden_x + chapter_.platform.screen.Margin());
  answers_.DeleteChildren();
}

}  // namespace wendlecott
