// The room behind the painting: twelve details, four pictures that can't decide what they are, and a
// monogram.
#include "levels/common/picture_search.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr double fall_time = 1;
constexpr double fall_depth = 4;  // before everything else

const HoSceneTable paintings = {
    .name = "paintingsroom",
    .host = "rm_hall",
    .reward = "inv_monogram",
    .tasks = {"detail_1", "detail_2", "detail_3", "detail_4", "detail_5", "detail_6", "detail_7", "detail_8",
              "detail_9", "detail_10", "detail_11", "detail_12", "morph1", "morph2", "morph3", "morph4",
              "monogram"},
    .backdrop = "pictures/places/level1/paintingsroom.svg",
    .props =
        {
            {"🕸️", {1090, 70, 130, 130, 0.3}},
            {"🪞", {1110, 216, 130}},
            {"🪜", {-110, 500, 250, 250, 0.12}},
            {"🏺", {1120, 566, 170}},
            {"🌞", {72, 104, 76}, "morph2"},
            {"🦚", {176, 158, 64}, "detail_5"},
            {"🦉", {302, 126, 76}, "morph1"},
            {"🗿", {452, 108, 50}, "detail_3"},
            {"🐚", {588, 116, 46, 46, -0.2}, "detail_11"},
            {"👑", {718, 106, 58}, "detail_4"},
            {"🎃", {718, 322, 74}, "morph4"},
            {"🐱", {867, 300, 76}, "morph3"},
            {"🕰️", {959, 276, 56}, "detail_8"},
            {"🌹", {313, 284, 62, 62, 0.1}, "detail_6"},
            {"🎻", {124, 308, 84, 84, -0.2}, "detail_2"},
            {"pictures/things/monogram.svg", {512, 300, 120}, "monogram"},
            {"pictures/things/lord_portrait.svg", {512, 300, 240}, "cover"},
            {"🕯️", {40, 390, 104}},
            {"🧸", {252, 402, 88}},
            {"🎭", {252, 388, 56, 56, -0.1}, "detail_7"},
            {"⏳", {206, 406, 76}},
            {"🎎", {148, 404, 86}},
            {"🪆", {92, 414, 66}},
            {"📿", {186, 446, 50}},
            {"🪔", {-6, 428, 54}},
            {"🎀", {118, 492, 48}},
            {"🧶", {30, 522, 48}},
            {"🧺", {30, 542, 76}},
            {"🧵", {76, 548, 50}},
            {"🔔", {116, 544, 58}, "detail_12"},
            {"🫖", {160, 546, 66}},
            {"📜", {214, 546, 62, 62, 0.1}},
            {"🧣", {254, 536, 62}},
            {"🗡️", {352, 462, 82, 82, 3.3}, "detail_9"},
            {"🎨", {402, 512, 66, 66, -0.2}, "detail_1"},
            {"🖌️", {334, 516, 56, 56, 0.6}},
            {"🖼️", {470, 462, 78, 78, -0.12}},
            {"🪑", {588, 472, 134, 134, 0.12}},
            {"🖌️", {486, 520, 70, 70, 2.7}},
            {"🪣", {478, 564, 82}},
            {"🥁", {562, 566, 78, 78, -0.1}},
            {"📦", {20, 620, 92}},
            {"🐀", {408, 596, 58}},
            {"📯", {812, 420, 76, 76, 0.2}},
            {"🪶", {700, 398, 76, 76, -0.5}, "detail_10"},
            {"🎩", {728, 430, 86}},
            {"🧮", {676, 436, 60}},
            {"📚", {780, 434, 66}},
            {"🪡", {640, 598, 46}},
            {"🖼️", {668, 556, 88, 88, -0.18}},
            {"🌂", {818, 530, 96, 96, -0.5}},
            {"🧤", {792, 598, 50}},
            {"pictures/places/level1/paintingsroom_light.svg", {512, 384, 1366, 768}},
        },
    .way_back = {930, 560, 150, 75},
    .ambience = {"common/audio/level1/aud_hall_env"},
};

class PaintingsRoom : public PictureSearch {
 public:
  explicit PaintingsRoom(Story& story)
      : PictureSearch(story, paintings, {"🦇", "🌚", "🐯", "💀"},
                      {.window = 6, .step = {108, 0}, .picture = 80}) {}

 private:
  void TakeCover(Object portrait, Callback end) override {
    PlaySfx("level1/aud_wood_fall");
    portrait.SetDepth(fall_depth).Animate(Property::Angle, {{0, 1, 0}, {fall_time, 1, -0.9}});
    portrait.Animate(Property::Y, {{fall_time, 1, Screen::field_height + portrait.Size().y}});
    HoldPlayer(story_, fall_time, std::move(end));
  }
};

}  // namespace

std::unique_ptr<Room> MakePaintingsRoom(Story& story) {
  return std::make_unique<PaintingsRoom>(story);
}

}  // namespace wendlecott
