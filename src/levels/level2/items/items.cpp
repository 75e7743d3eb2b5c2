// The complex items of chapter 2: a backpack with a lock of rings, a briefcase full of somebody's things, and
// four broken tools.
#include "interface/kit.h"
#include "interface/ui.h"
#include "levels/common/motions.h"
#include "levels/common/puzzle.h"
#include "levels/level2/items/backpack_board.h"
#include "levels/level2/level2.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// All six close-ups and the lid in OpenCase have this size. The inside of the open briefcase
// repeats it as 700 by 400 and has to follow a change here.
constexpr Vec panel_size = {700, 400};

constexpr const char* desk = "pictures/places/grounds/desk.svg";
constexpr const char* cloth = "pictures/places/grounds/cloth.svg";

// The case comes close until its lid fills the panel, and the lid swings open.
void OpenCase(Story& story, Callback end) {
  constexpr double near_time = 0.4, over_all = 50;
  const Object small = story.scene["spr_briefcaseplus_body"], panel = small.Parent();
  const Object lid = AddPicture(panel, "briefcase_lid", {}, panel_size);
  // The lid must stay above all else in the panel, since it hides the change from the closed case
  // to the open one.
  lid.SetDepth(over_all);
  // The lid starts where the small case lies, at 0.3 by 0.4 of the panel, which is 210 by 160, and
  // grows to full size in the middle.
  const Movement comes = {.by = small.Position(), .grows = {0.3, 0.4}, .seconds = near_time};
  const Movement opens = SwingsOpen(left_edge);
  ComeOrGo(story, lid, comes, true, [=, &story, end = std::move(end)] {
    lid.AttachTo(panel, true);
    // The lid fills the panel by now, so what end changes behind it isn't seen. If end ran
    // earlier, the change would show around the growing lid.
    end();
    ComeOrGo(story, lid, opens, false, [lid] { lid.Delete(); });
  });
  // One hold covers both the approach and the swing, so the player can't act between the two.
  HoldPlayer(story, near_time + opens.seconds);
}

// The item itself lies on the left. What comes after another thing takes its place.
const CloseUpRow backpackplus = {
    .name = "backpackplus",
    .holds_things = true,
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_jack",
                 .after = {"win_backpackplus"},
                 .at = {130, 0, 190},
                 .comes = {.by = {-330, -70}, .grows = {0.3, 0.3}, .seconds = 0.6},
                 .then = {Music("tension", 27)}}},
    .uses = {{.event = "use_backpackelement",
              .after = {"clk_open_backpackmmg"},
              .at = {130, 0, 330},
              .sound = "insert",
              .tap_sound = "metal",
              .comes = {.by = {4, -1}, .grows = {0, 0}, .seconds = 0.3}}},
    .looks = {{.event = "clk_open_backpackmmg",
               .at = {130, 0, 190},
               .object = "obj_backpackplus_clk_open_mmg",
               .sound = "bag"}},
    .scenery =
        {{.name = "bag", .picture = "backpack_open", .after = {"win_backpackplus"}, .at = {-200, 0, 240}}},
    .puzzles = {{.name = "backpackplus",
                 .after = {"use_backpackelement"},
                 .make = MakeBoard<BackpackBoard>,
                 .comes = true,
                 .at = {130, 0}}},
};

// The simplest of the four tools: the use turns the item in the panel into workinghammer, and the
// pickup waits for the same event. The sickle works in the same way. The horn and the ladle have
// more uses before the pickup, put in order by after.
const CloseUpRow hammerplus = {
    .name = "hammerplus",
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_workinghammer", .after = {"use_hammerhandle"}}},
    .uses = {{.event = "use_hammerhandle",
              .at = {130, 0, 150},
              .tap_sound = "metal",
              .becomes = "workinghammer"}},
};

// The rubber piece must come before the tape, and only the tape makes the horn ready for
// get_workinghorn.
const CloseUpRow hornplus = {
    .name = "hornplus",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_workinghorn", .after = {"use_adhesivetape"}}},
    .uses = {{.event = "use_rubberpiece",
              .at = {130, 0, 150},
              .sound = "glue",
              .tap_sound = "glue",
              .becomes = "horn_patched"},
             // The rest of the tape is for the pantry's lamp.
             {.event = "use_adhesivetape",
              .after = {"use_rubberpiece"},
              .at = {130, 0, 150},
              .sound = "bag",
              .tap_sound = "glue",
              .keeps_item = true,
              .becomes = "workinghorn"}},
};

// Three steps in a fixed order: dough, handle, dough again. The first keeps the item, because the
// third needs it once more. The third has to name inv_playdough, since its event is called
// use_playdough2, and it doesn't keep the dough. The tape is refused with the same remark at each
// step.
const CloseUpRow ladleplus = {
    .name = "ladleplus",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_repairedladle", .after = {"use_playdough2"}}},
    .uses = {{.event = "use_playdough",
              .at = {130, 0, 150},
              .sound = "glue",
              .tap_sound = "metal",
              .refuses = {{"inv_adhesivetape", "bbt_ladleplus_use_tape_wrong"}},
              .keeps_item = true,
              .becomes = "ladle_with_dough"},
             {.event = "use_handlefragment",
              .after = {"use_playdough"},
              .at = {130, 0, 150},
              .sound = "metal",
              .tap_sound = "metal",
              .refuses = {{"inv_adhesivetape", "bbt_ladleplus_use_tape_wrong"}},
              .becomes = "ladle_joined"},
             {.event = "use_playdough2",
              .after = {"use_handlefragment"},
              .at = {130, 0, 150},
              .item = "inv_playdough",
              .sound = "glue",
              .tap_sound = "metal",
              .refuses = {{"inv_adhesivetape", "bbt_ladleplus_use_tape_wrong"}},
              .becomes = "repairedladle"}},
};

const CloseUpRow sickleplus = {
    .name = "sickleplus",
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_sharpsickle", .after = {"use_knifesharpener"}}},
    .uses = {{.event = "use_knifesharpener",
              .at = {130, 0, 150},
              .sound = "saw",
              .tap_sound = "metal",
              .becomes = "sharpsickle"}},
};

// Once open, the case fills the panel; what the search asks for stands over its lid.
const CloseUpRow briefcaseplus = {
    .name = "briefcaseplus",
    .holds_things = true,
    .size = panel_size,
    .backdrop = desk,
    .uses = {{.event = "use_briefcasebutton",
              .at = {130, 0, 150},
              .sound = "button",
              .tap_sound = "leather",
              .becomes = "briefcase_mended"}},
    .looks = {{.event = "clk_open_briefcaseplus",
               .after = {"use_briefcasebutton"},
               .at = {130, 0, 150},
               .object = "obj_briefcaseplus_clk_open",
               .sound = "latch",
               .becomes = "briefcase_open",
               .shows = {OpenCase}}},
    .notes = {{.name = "letter",
               .after = {"clk_open_briefcaseplus"},
               .at = {-108, -110, 88},
               .remark = "bbt_deploy_inv_briefcaseplus_letter"}},
    .scenery = {{.name = "inside",
                 .picture = "pictures/places/level2/briefcaseplus.svg",
                 .after = {"clk_open_briefcaseplus"},
                 .replaces = {"obj_briefcaseplus_clk_open"},
                 .at = {0, 0, 700, 400},
                 .covers = true},
                {.name = "front",
                 .picture = "pictures/places/level2/briefcaseplus_front.svg",
                 .after = {"clk_open_briefcaseplus"}}},
    .search = SearchRow{.after = {"clk_open_briefcaseplus"},
                        .things = {"task_1", "task_2", "task_3", "task_4", "task_5", "task_6"},
                        .covers = {{.name = "magnifier", .over = {"task_3"}, .slides = {0, 80}},
                                   {.name = "paper_back1", .over = {"task_4"}, .slides = {50, 0}},
                                   {.name = "over", .over = {"task_5"}, .slides = {60, 0}},
                                   {.name = "task_3", .over = {"task_6"}}},
                        .strip = 3,
                        .list_at = {-364, -66},
                        .gives = "inv_bluefolder"},
};

const PlaceTable items = {
    .closeups = {backpackplus, hammerplus, hornplus, ladleplus, sickleplus, briefcaseplus},
};

// Adds two things to what the tables describe: an envelope around the letter, which the player
// sees opening once, and the end of the briefcase when its search is won.
class Items : public StoryItems {
 public:
  explicit Items(Story& story) : StoryItems(story, items) {}

  void Init() override {
    StoryItems::Init();
    const Object letter = story_.scene["spr_briefcaseplus_letter"];
    // The capture takes the handler that is there before On replaces it, so StoryItems::Init has
    // to run first. Until the envelope flag is set, a press goes to OpenLetter; from then on it
    // goes to that earlier handler.
    letter.On(Touch::Press, [this, read = letter.Get(Touch::Press)](const Object& small) {
      story_.progress.StateOf("win_briefcaseplus")["envelope"].Flag() ? read(small) : OpenLetter(small);
    });
    // The folder takes the place of the briefcase, also after a load.
    story_.events.AddSubscriber("win_briefcaseplus", [this] {
      // A call while the search isn't won must leave the briefcase in the inventory.
      if (!story_.Done("win_briefcaseplus")) return;
      story_.ui.hud.inventory.Remove("inv_briefcaseplus");
      story_.rules.items.Close();
    });
  }

 private:
  // It is sealed until somebody reads it.
  void OpenLetter(Object small) const {
    constexpr double arrives = 0.3;
    const Movement opens = SwingsOpen(upper_edge, "paper"), slides_off = SlidesOff({0, 300});
    const Object letter = story_.scene[Join(small.Name(), "_big")];
    // Both pieces are put on the big letter before the note opens, so that it arrives sealed.
    // Their top edges meet: 0 - 440 / 2 and -80 - 280 / 2 are both -220, and on this edge the flap
    // turns.
    const Object pocket = AddPicture(letter, "envelope_pocket", {}, {480, 440}).SetDepth(1);
    const Object flap = AddPicture(letter, "envelope_flap", {0, -80}, {480, 280}).SetDepth(2);
    story_.rules.notes.Open(small.Name());
    HoldPlayer(story_, arrives, [=, this] {
      // The pocket slides off only when the flap is up. The hold that follows lasts as long as
      // both movements together, so a third one would have to be added to its sum.
      ComeOrGo(story_, flap, opens, false, [=, this] { ComeOrGo(story_, pocket, slides_off, false, [] {}); });
      HoldPlayer(story_, opens.seconds + slides_off.seconds, [this] {
        story_.platform.pointer.ForgetKept();  // nobody has read it yet
        // The flag is set only at the end, so a letter whose opening was cut short is sealed again
        // the next time.
        story_.progress.StateOf("win_briefcaseplus")["envelope"] = true;
        story_.game.SaveSoon();
        story_.rules.remarks.Show("bbt_deploy_inv_briefcaseplus_letter");
      });
    });
  }
};

}  // namespace

std::unique_ptr<StoryItems> MakeLevel2Items(Story& story) {
  return std::make_unique<Items>(story);
}

}  // namespace wendlecott
