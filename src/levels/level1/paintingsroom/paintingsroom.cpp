// The room behind the painting: twelve details, four pictures that can't decide what they are, and a
// monogram.
#include "levels/common/ho_scene.h"
#include "levels/common/picture_strip.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr std::size_t detail_count = 12;
constexpr std::size_t morph_count = 4;
constexpr Vec cover_place = {512, 300};
constexpr double cover_size = 240;
constexpr double morph_size = 76;
constexpr double change_time = 0.5;
constexpr double fall_time = 1;

constexpr std::array<const char*, morph_count> second_pictures = {"🦇", "🌚", "🐯", "💀"};

HoSceneTable PaintingsTable() {
  HoSceneTable table = {
      .name = "paintingsroom",
      .host = "rm_hall",
      .reward = "inv_monogram",
      .clutter = {"🖼️", "🕯️", "🌄",       "🏺", "🪑", "🖼️", "🌇",    "🎩",       "🧵",
                  "📜",       "🪆",    "🖼️", "🧸", "🌆",    "🎀",       "🪡", "🏞️", "🛋️",
                  "🧶",    "🖼️", "🎐",       "⏳",    "🪔", "🗞️", "🌃",    "🎏",       "📯",
                  "🪟",    "🧺",    "🖼️", "🎎",    "📿", "🧮",    "🌉"},
      .kept_free = {{382, 170, 260, 260}},
      .backdrop = "#5a3a34 #2a1a1c",
      .ambience = {"common/audio/level1/aud_hall_env"},
  };
  const auto add = [&table](const char* kind, const std::vector<std::string>& pictures, double size,
                            bool later) {
    for (std::size_t i = 0; i < pictures.size(); ++i) {
      table.things.push_back(
          {.task = Join(kind, std::to_string(i + 1)), .picture = pictures[i], .size = size, .later = later});
    }
  };
  add("detail_", {"🎨", "🎻", "🗿", "👑", "🦚", "🌹", "🎭", "🕰️", "🗡️", "🪶", "🐚", "🔔"}, 64, false);
  add("morph", {"🦉", "🌞", "🐱", "🎃"}, morph_size, true);
  table.things.push_back(
      {.task = "monogram", .picture = "⚜️", .size = 120, .at = cover_place, .later = true});
  return table;
}

class PaintingsRoom : public HoScene {
 public:
  explicit PaintingsRoom(Story& story) : HoScene(story, PaintingsTable()) {}

 private:
  void Build() override {
    cover_ = story_.scene[Name()].Add({.name = "anm_paintingsroom_open",
                                       .kind = Kind::Picture,
                                       .at = cover_place,
                                       .size = {cover_size, cover_size},
                                       .depth = 3,
                                       .input = false,
                                       .picture = "🖼️"});
    std::vector<std::string> details;
    for (std::size_t i = 0; i < detail_count; ++i) details.push_back(NameOf(table_.things[i].task));
    strip_ = std::make_unique<PictureStrip>(story_, search_, std::move(details),
                                            PictureStrip::Look{.window = 6, .step = {108, 0}, .picture = 80});

    // A changing picture is two on one spot.
    for (std::size_t i = 0; i < morph_count; ++i) {
      const Object morph = Get(Morph(i));
      const std::string first = morph.Picture();
      for (const std::string& picture : {std::string(second_pictures[i]), first}) {
        morph.Add({.kind = Kind::Picture, .size = morph.Size(), .input = false, .picture = picture});
      }
      morph.SetPicture("");
    }
  }

  static std::string Morph(std::size_t i) { return Join("morph", std::to_string(i + 1)); }
  std::size_t MorphsFound() const {
    std::size_t found = 0;
    for (std::size_t i = 0; i < morph_count; ++i) found += IsFound(Morph(i));
    return found;
  }

  void Arrange() override {
    if (std::size_t(story_.rules.searches.FoundCount(search_)) < detail_count) {
      strip_->Show();
      return ShowInList(strip_->Name());
    }
    const std::size_t found = MorphsFound();
    if (found == morph_count) {
      cover_.Delete();
      if (!IsFound("monogram")) Get("monogram").Switch(true);
      return Ask("str_paintingsroom_monogram");
    }
    for (std::size_t i = 0; i < morph_count; ++i) {
      if (IsFound(Morph(i)) || Get(Morph(i)).Input()) continue;
      Get(Morph(i)).Switch(true);
      Change(Get(Morph(i)), true);
    }
    Ask("str_paintingsroom_morph", {std::to_string(morph_count - found)});
  }

  // Shows one of the two pictures for a while, and then the other.
  void Change(Object morph, bool first) const {
    if (!morph) return;
    const double wait = story_.platform.random.Whole(first ? 15 : 20, first ? 30 : 60) / 10.0;
    const std::vector<Object> pictures = morph.Children();
    const auto fade = [&](Object picture, double from, Callback end) {
      picture.Animate(Property::Alpha, {{0, 0, from}, {wait, 0, from}, {wait + change_time, 0, 1 - from}},
                      std::move(end));
    };
    fade(pictures[0], first ? 0 : 1, {});
    fade(pictures[1], first ? 1 : 0, [this, morph, first] { Change(morph, !first); });
  }

  void Found(const std::string& task) override {
    if (task == "monogram") return;
    if (task.starts_with("detail")) strip_->Found(NameOf(task));
    if (std::size_t(story_.rules.searches.FoundCount(search_)) < detail_count) return;
    if (MorphsFound() < morph_count) return Arrange();

    Ask("str_paintingsroom_monogram");
    story_.locks.Lock(true);
    PlaySfx("level1/aud_wood_fall");
    cover_.Animate(Property::Angle, {{0, 1, 0}, {fall_time, 1, -0.9}});
    cover_.Animate(Property::Y, {{0, 1, cover_place.y}, {fall_time, 1, cover_place.y + 600}}, [this] {
      story_.locks.Lock(false);
      Arrange();
    });
  }

  Object cover_;
  std::unique_ptr<PictureStrip> strip_;
};

}  // namespace

std::unique_ptr<Room> MakePaintingsRoom(Story& story) {
  return std::make_unique<PaintingsRoom>(story);
}

}  // namespace wendlecott
