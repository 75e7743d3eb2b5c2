/*
 * Applies a list of picture changes to the scene, in list order, leaving out those whose events
 * don't allow them. Where several touch the same property of an object, the later one wins.
 */
#include "levels/common/changes.h"

#include <algorithm>

namespace wendlecott {

namespace {

// Passed for AtEnd in place of the clip's real length, which a change doesn't carry.
constexpr int last_frame = 5000;

// Show and Enable also set alpha to 1, so an Alpha change for the same object has to come after
// them.
void Apply(const Change& change, Object object) {
  switch (change.what) {
    case Change::What::Delete:
      object.Delete();
      break;
    case Change::What::Show:
      object.SetVisible(true).SetAlpha(1);
      break;
    case Change::What::Hide:
      object.SetVisible(false);
      break;
    case Change::What::Enable:
      object.Switch(true).SetAlpha(1);
      break;
    case Change::What::Disable:
      object.SetInput(false);
      break;
    case Change::What::Alpha:
      object.SetAlpha(change.value);
      break;
    case Change::What::AtEnd:
      object.SetFrame(change.text, last_frame);
      break;
    case Change::What::Picture:
      object.SetPicture(change.text);
      break;
  }
}

}  // namespace

void Apply(const Changes& changes, Chapter& chapter) {
  const auto done = [&](const std::string& event) { return chapter.progress.IsEventDone(event); };
  for (const Change& change : changes) {
    // An empty `when` passes and an empty `unless` blocks nothing, so a change without conditions
    // is applied.
    if (!std::all_of(change.when.begin(), change.when.end(), done)) continue;
    if (std::any_of(change.unless.begin(), change.unless.end(), done)) continue;
    Apply(change, chapter.scene[change.object]);
  }
}

}  // namespace wendlecott
