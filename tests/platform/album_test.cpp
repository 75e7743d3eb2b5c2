/*
 * Checks how an album turns the name of a thing into the path of its drawing. Each test fills a
 * folder first and builds the album afterwards, with a log that collects what is wrong. Two
 * drawings of one name are told while the album is built, a missing one when it is asked for.
 */
#include "platform/album.h"

#include <gtest/gtest.h>

#include "platform/folder.h"

namespace wendlecott {
namespace {

using Lines = std::vector<std::string>;

TEST(Album, FindsADrawingByTheNameOfItsThingAndTellsOneThatIsMissing) {
  const Folder folder;
  for (const char* drawing : {"hall/lamp", "things/key", "places/hall/key"}) {
    folder.Write("pictures/" + std::string(drawing) + ".svg", "<svg/>");
  }
  // Lends a thing the drawing of another name. The second line leads to a drawing that isn't
  // there, and the log then tells of "dor" and not of the thing.
  folder.Write("pictures/alike.txt", "cellar_lamp = lamp\ncellar_door = dor\n");
  Log log;
  const Album album(folder.path, log);
  EXPECT_EQ(album.PictureOf("key"), "pictures/things/key.svg");
  EXPECT_EQ(album.PictureOf("cellar_lamp"), "pictures/hall/lamp.svg");
  // These are no names of things and come back unchanged.
  for (const char* other : {"", "frame:tile", "#102030", "pictures/places/hall/key.svg"}) {
    EXPECT_EQ(album.PictureOf(other), other);
  }
  EXPECT_EQ(log.Mistakes(), Lines());

  EXPECT_EQ(album.PictureOf("hall_key"), "") << "a part of a name is another name";
  EXPECT_EQ(album.PictureOf("cellar_door"), "");
  EXPECT_EQ(log.Mistakes(), (Lines{"there is no drawing of hall_key", "there is no drawing of dor"}));
}

TEST(Album, TellsTwoDrawingsOfOneName) {
  const Folder folder;
  folder.Write("pictures/hall/key.svg", "<svg/>");
  folder.Write("pictures/cellar/key.svg", "<svg/>");
  Log log;
  const Album album(folder.path, log);
  ASSERT_EQ(log.Mistakes().size(), 1);
  // Leaves open which of the two files is named first.
  EXPECT_NE(log.Mistakes()[0].find("key.svg has the name of pictures/"), std::string::npos);
}

}  // namespace
}  // namespace wendlecott
