// A conversation: the people who speak, their words in a box below, and up to three answers to choose from.
// What is said when, and what a click or an answer leads to, is for the one who runs the conversation.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

struct Speaker {
  std::string name;  // the last part of the object's name
  std::string picture;
  std::string title = {};  // a text id. Speakers with the same title are one person in several moods
};

// The people of a conversation, waiting for it: the scene "dlg_<room>_<object>", in it the group
// "obj_<room>_<object>_characters", and each speaker as "obj_<room>_<object>_<name>".
Object AddConversation(Chapter& chapter, std::string_view room, std::string_view object,
                       const std::vector<Speaker>& speakers);

class CharacterDialogue : public Widget {
 public:
  struct Answer {
    std::string text;  // a text id
    std::string picture = {};
  };

  explicit CharacterDialogue(Chapter& chapter) : Widget(chapter, "int_dialog_character") {}

  // Opens with the people of "dlg_<current room>_<object>".
  void Show(std::string_view object);
  // Who speaks now, by the last part of the name; the others are darkened, or hidden when only one is to be
  // seen at a time.
  void SetSpeaker(std::string_view name, bool only_one);
  // The first phrase is there at once; a later one fades in when the last one is gone. Below it stands that a
  // click goes on, or that an answer is awaited.
  void ChangePhrase(std::string_view text_id, int number, bool continues);
  // Takes the box away until the next phrase.
  void HidePhrase() const;
  // What a click anywhere does; with nothing given, a click does nothing.
  void SetClick(Callback click) { click_ = std::move(click); }
  // Offers up to three answers. They are there after the time, or half a second after a click.
  void ShowAnswers(const std::vector<Answer>& answers, double seconds,
                   std::function<void(std::size_t)> chosen);
  void Hide();

  bool IsShown() const { return fade_.IsUp(); }
  // Where the people stand; what a phrase wants the player to handle can be hung there too.
  Object Stage() const { return stage_; }
  // What a press of the button does.
  void SkipClick();

  // Ends the conversation at once.
  Callback on_skip = [this] { Hide(); };

 private:
  void Build() override;
  void PlaceForWidth() override;
  void SetPhrase(std::string_view text_id, bool continues) const;
  void SlideAnswersIn();
  void TakeAnswer(std::size_t number, const std::function<void(std::size_t)>& chosen);
  void StopAnswers() const;
  void ClearAnswers() const;

  Transition fade_;
  Object stage_;
  Object people_;
  Object speaker_;
  Object box_;
  Object words_;
  Object note_;
  Object skip_button_;
  Object answers_;
  Callback click_;
  bool skipped_ = false;
};

}  // namespace wendlecott
