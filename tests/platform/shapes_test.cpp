// What the player sees is what he hits: things that lie over each other, turned, thin and with holes.
#include "platform/shapes.h"

#include <gtest/gtest.h>

#include "platform/folder.h"
#include "platform/platform.h"

namespace wendlecott {
namespace {

TEST(Shapes, APressFindsTheThingThatIsSeenThere) {
  // The drawings have to be written here before the platform is built on this folder and the
  // pictures are added.
  const Folder folder;
  // Wraps a drawing into a square of 100 by 100, which is then stretched to the size given to add.
  const auto write = [&](const char* thing, const char* drawing) {
    folder.Write(std::string("pictures/things/") + thing,
                 std::string("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 100\">") + drawing +
                     "</svg>");
  };
  write("oar.svg", "<rect x=\"45\" width=\"10\" height=\"100\"/>");
  write("ring.svg", "<circle cx=\"50\" cy=\"50\" r=\"40\" fill=\"none\" stroke=\"red\" stroke-width=\"8\"/>");
  write("bell.svg", "<circle cx=\"50\" cy=\"50\" r=\"45\"/>");
  // The tag is never closed, so this picture can't be read.
  write("broken.svg", "<rect");
  Options options;
  options.assets = folder.path;
  Platform platform(options);
  const Object field = platform.scene.AddLayer("field", 0);
  const auto add = [&](const char* name, const char* picture, Vec at, double size, double angle = 0) {
    return field.Add({.name = name,
                      .kind = Kind::Picture,
                      .at = at,
                      .size = {size, size},
                      .angle = angle,
                      .picture = picture,
                      .on_press = [] {}});
  };
  // Comes first and so lies below the others, covering 200 to 800 across and 100 to 700 down.
  add("wall", "#808080", {500, 400}, 600);
  add("bell", "pictures/things/bell.svg", {560, 400}, 60);
  // A quarter turn to the left, half a turn more or less.
  add("oar", "pictures/things/oar.svg", {500, 400}, 200, 0.7854);
  add("ring", "pictures/things/ring.svg", {300, 200}, 100);
  add("broken", "pictures/things/broken.svg", {700, 200}, 100);
  // The oar lies over the bell. An empty spot of its square passes the press on to the bell's
  // drawing, but keeps it where only the wall is behind, and so does the ring's hole. At (400,
  // 320) the press is 127 along the oar, beyond its end at 100, so the wall gets it. An unreadable
  // picture counts with its whole square.
  const struct {
    const char* what;
    Vec at;
    const char* taker;
  } cases[] = {
      {"on the oar, which is turned", {450, 350}, "oar"},
      {"at its other end", {550, 450}, "oar"},
      {"on the bell, in the oar's square", {570, 400}, "bell"},
      {"beside the oar, where nothing else lies", {440, 420}, "oar"},
      {"outside of its square", {400, 320}, "wall"},
      {"in the ring's hole", {300, 200}, "ring"},
      {"on a thing whose drawing can't be read", {740, 240}, "broken"},
  };
  for (const auto& [what, at, taker] : cases) {
    EXPECT_EQ(platform.scene.TakerAt(at).Name(), taker) << what;
  }
}

}  // namespace
}  // namespace wendlecott
