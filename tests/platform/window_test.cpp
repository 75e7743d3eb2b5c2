/*
 * Checks that what is drawn in parts, fades under a cover or comes from a drawing file ends up as
 * the right pixels. A software renderer draws onto a surface in memory, so the tests can read the
 * pixels back without a window. Random strokes go through a canvas that redraws only what changed,
 * and the result is compared with a drawing from nothing. The scene tests put a painter on the
 * same surface and look at its middle. The others run without the renderer, draw SVG files into
 * bitmaps and look at their layers, shapes and faults.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <functional>
#include <memory>
#include <random>

#include "platform/drawings.h"
#include "platform/folder.h"
#include "platform/window/board.h"
#include "platform/window/frames.h"
#include "platform/window/painter.h"
#include "platform/window/pictures.h"
#include "platform/window/workshop.h"

namespace wendlecott {
namespace {

constexpr Box window = {0, 0, 240, 160};
// Lower than the window: strips of 20 above and below it belong to the window but not to the view.
constexpr Box view = {0, 20, 240, 120};

struct DestroyRenderer {
  void operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
};

// Three small textures on a surface: one solid, one half clear, one like a light.
class Screen2D : public testing::Test {
 protected:
  // Textures must go before their renderer, and the renderer before the surface it draws on. The
  // surface is a bare pointer freed here, so the members can't be left to their own destructors,
  // which run only after this body.
  ~Screen2D() override {
    textures = {};
    renderer.reset();
    SDL_FreeSurface(surface);
  }

  Texture Make(int number) const {
    Texture texture(
        SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 40, 30));
    Bitmap bitmap(40, 30);
    for (int y = 0; y < 30; ++y) {
      for (int x = 0; x < 40; ++x) {
        // Number 0 is solid, number 1 goes from clear at the left to 234 at the right, and number
        // 2 grows towards the lower right corner.
        const unsigned alpha = number == 0 ? 255 : number == 1 ? x * 6 : (x + y) * 3;
        bitmap.Row(y)[x] = alpha << 24 | (x * 5 + number * 50) << 16 | (y * 8) << 8 | ((x ^ y) * 4 & 255);
      }
    }
    // 160 is the length of a row in bytes: 40 pixels of 4.
    SDL_UpdateTexture(texture.get(), nullptr, bitmap.pixels.data(), 160);
    SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
    return texture;
  }

  // The half clear one, for strokes that are drawn between the pixels.
  static Bitmap Dimmed() {
    Bitmap bitmap(40, 30);
    for (int i = 0; i < 40 * 30; ++i) {
      // Alpha grows with the column, up to 39 * 6 = 234. The colours are parts of it and never
      // exceed it, as premultiplied pixels require.
      const unsigned alpha = i % 40 * 6;
      bitmap.pixels[static_cast<std::size_t>(i)] = alpha << 24 | alpha / 2 << 16 | alpha / 3 << 8 | alpha;
    }
    return bitmap;
  }

  // From 0 to one less than the bound, which must be above 0. The generator has a fixed seed, so a
  // failing step comes again in the next run.
  int Chance(int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); }

  // Anything that the painter could ask for.
  Stroke AnyStroke(int owner, int kind = -1) {
    // Kinds 0 to 2 are the textures, 3 fills the view, 4 is a smaller area of plain or changing
    // colour, and 5 is a group. The places reach over the left edge and out of the view on
    // purpose.
    const int x = Chance(220) - 10, y = Chance(140), which = kind < 0 ? Chance(6) : kind;
    Stroke stroke;
    stroke.owner = &textures;
    stroke.part = owner;
    stroke.alpha = Chance(2) ? 255 : static_cast<std::uint8_t>(Chance(256));
    stroke.above = {1, Chance(2) ? 1 : 0.5, 1};
    // Parts can be groups themselves. Of three parts one in six is a group, half a group on
    // average, so the nesting comes to an end. What is seen of a group is the box around all its
    // parts.
    if (which == 5) {
      for (int part = 0; part < 3; ++part) stroke.parts.push_back(AnyStroke(part));
      for (const Stroke& part : stroke.parts) stroke.seen = Box::Around(stroke.seen, part.seen);
      return stroke;
    }
    if (which > 2) {
      const int w = which == 3 ? 240 : 20 + Chance(60), h = which == 3 ? 120 : 20 + Chance(40);
      stroke.seen = which == 3 ? view : Box{x, y, w, h};
      stroke.to = {stroke.seen.x * 1.0, stroke.seen.y * 1.0, w * 1.0, h * 1.0};
      stroke.below = Chance(2) ? stroke.above : Color{0.2, 0.1, 0.4};
      stroke.blend = stroke.alpha == 255 ? Stroke::Blend::Solid : Stroke::Blend::Over;
      return stroke;
    }
    const double scale = Chance(3) ? 1 : 0.5 + Chance(200) / 100.0;
    if (which == 1 && Chance(2)) {
      stroke.sheet = &dimmed;
    } else {
      stroke.texture = textures[static_cast<std::size_t>(which)].get();
    }
    stroke.number = which + 1;
    stroke.from = {0, 0, 40, 30};
    stroke.to = {x * 1.0, y * 1.0, std::round(40 * scale), std::round(30 * scale)};
    stroke.angle = Chance(4) ? 0 : Chance(360);
    stroke.mirrored = !Chance(5);
    // A turned picture leaves its upright rectangle, so the seen box is widened by 60 on each
    // side: 40 x 30 becomes 160 x 150. Too small a box would leave old pixels standing.
    const int reach = stroke.angle == 0 ? 0 : 60;
    stroke.seen = {x - reach, y - reach, static_cast<int>(stroke.to.w) + 2 * reach,
                   static_cast<int>(stroke.to.h) + 2 * reach};
    // Solid promises that nothing below shows through. That holds only for the opaque texture,
    // upright and at full alpha.
    stroke.blend = which == 0 && stroke.angle == 0 && stroke.alpha == 255 ? Stroke::Blend::Solid
                   : which == 2                                           ? Stroke::Blend::Add
                                                                          : Stroke::Blend::Over;
    return stroke;
  }

  std::vector<std::uint32_t> Pixels() const {
    // SDL gathers its drawing commands; without the flush the surface could still lack the latest
    // ones.
    SDL_RenderFlush(renderer.get());
    const auto* pixels = static_cast<const std::uint32_t*>(surface->pixels);
    return {pixels, pixels + window.w * window.h};
  }

  std::minstd_rand random{5};
  // Members are made in this order: the renderer needs the surface, and the textures need the
  // renderer.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, window.w, window.h, 32, SDL_PIXELFORMAT_RGB888);
  std::unique_ptr<SDL_Renderer, DestroyRenderer> renderer{SDL_CreateSoftwareRenderer(surface)};
  std::array<Texture, 3> textures = {Make(0), Make(1), Make(2)};
  const Sheet dimmed{Dimmed()};
};

TEST_F(Screen2D, ChangesLeaveThePictureThatAWholeDrawingGives) {
  // Lives through all the steps and remembers what it drew last, unlike the canvas that is made
  // anew in each step for comparison.
  Canvas canvas(renderer.get());
  std::vector<Stroke> strokes;
  int owner = 0, in_parts = 0;
  for (int step = 0; step < 600; ++step) {
    // For a while the same one moves, as in a fade; else strokes come, go, change and change places.
    const std::size_t some =
        strokes.empty() ? 0 : static_cast<std::size_t>(Chance(static_cast<int>(strokes.size())));
    const auto place = strokes.begin() + static_cast<std::ptrdiff_t>(some);
    // In the first 12 of every 40 steps only the topmost stroke changes, into one over the whole
    // view with a new alpha. Below 14 strokes one is always added, whatever was drawn by lot.
    const int deed = step % 40 < 12 ? 4 : Chance(4);
    if (strokes.size() < 14 || (deed == 0 && strokes.size() < 40)) {
      strokes.insert(place, AnyStroke(++owner));
    } else if (deed == 1) {
      strokes.erase(place);
    } else if (deed == 2) {
      *place = AnyStroke(place->part);
    } else if (deed == 3) {
      std::swap(*place, strokes.back());
    } else {
      strokes.back() = AnyStroke(strokes.back().part, 3);
    }
    const std::vector<Box> changes = canvas.Draw(strokes, window, view);
    // Counts the steps that got by without redrawing the whole window. More than 590 of 600 must,
    // or a canvas that simply redraws everything would pass.
    in_parts += changes.empty() || changes[0] != window;
    const auto drawn = Pixels();
    // A new canvas knows of no earlier picture and draws everything. It uses the same surface,
    // which the lasting canvas goes on with; that works because the pixels have to be equal.
    Canvas(renderer.get()).Draw(strokes, window, view);
    const auto whole = Pixels();
    int different = 0;
    for (std::size_t i = 0; i < whole.size(); ++i) different += whole[i] != drawn[i];
    ASSERT_EQ(different, 0) << "pixels after step " << step;
  }
  EXPECT_GT(in_parts, 590);
  EXPECT_TRUE(canvas.Draw(strokes, window, view).empty()) << "the same picture is drawn again";
}

// A red thing lies below its blue cover, on a green ground.
class Covered : public Screen2D {
 protected:
  Object Add(Object parent, double size, const char* picture) {
    return parent.Add({.kind = Kind::Picture, .size = {size, size}, .picture = picture});
  }
  // The colour in the middle, 0xRRGGBB. No pixel may be red.
  std::uint32_t Look() {
    const auto pixels = Pixels();
    // The ground is green and the cover blue, so any red at all means that the thing below shows
    // through.
    EXPECT_EQ(std::ranges::count_if(pixels, [](std::uint32_t pixel) { return pixel & 0xff0000; }), 0);
    return pixels[static_cast<std::size_t>((window.h / 2) * window.w + window.w / 2)] & 0xffffff;
  }

  static Options In(const std::filesystem::path& assets) {
    Options options;
    options.assets = assets;
    return options;
  }

  // Comes before the platform, which is given its path.
  const Folder folder;
  Platform platform{In(folder.path)};
  Fonts fonts;
  const Object field = platform.scene.AddLayer("field", 0);
  const Object ground = Add(field, 4000, "#008000");
  const Object around = field.Add({.at = Screen::middle});
};

TEST_F(Covered, WhatFadesHidesWhatLiesBelowItsCover) {
  struct Case {
    const char* what;
    // Reckoned from blue at half alpha over a green of 0x80: half the green is 0x40 and half the
    // blue 0x80. With both fading a quarter of the blue is left, 0x40, and three quarters of the
    // green, 0x60. The tint halves the blue to 0x40. The light adds half of its 0x40 to the green,
    // which makes 0x60.
    std::uint32_t seen;
    std::function<void(Object fading)> change;
  };
  const Case cases[] = {
      {"as it is", 0x004080, [](Object) {}},
      {"in one that fades too", 0x006040, [&](Object) { around.SetAlpha(0.5); }},
      {"tinted", 0x004040,
       [](Object fading) {
         fading.SetTint({1, 1, 0.5});
       }},
      {"under a light", 0x006080, [&](Object fading) { Add(fading, 100, "#004000").SetAdditive(true); }},
      {"cropped", 0x004080,
       [](Object fading) {
         fading.SetCrop(Rect::Centred({200, 200}));
       }},
      {"turned and large", 0x004080, [](Object fading) { fading.SetAngle(0.4).SetScale(1.3); }},
      {"on the narrow screen", 0x004080, [&](Object) { platform.screen.SetWide(false); }},
  };
  Painter painter(renderer.get(), fonts, platform);
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    // Sets the alpha of the parent back, which one of the cases changes.
    const Object fading = around.SetAlpha(1).Add({.alpha = 0.5});
    // Added first and therefore below. The cover has the same size, so not even an edge of red may
    // be left.
    Add(fading, 300, "#ff0000");
    Add(fading, 300, "#0000ff");
    c.change(fading);
    painter.Draw();
    const std::uint32_t seen = Look();
    // Green and blue; red was already checked for every pixel. The tolerance of 3 allows for
    // rounding when layers are blended.
    for (const int shift : {8, 0}) {
      EXPECT_NEAR(seen >> shift & 255, c.seen >> shift & 255, 3) << "colour at bit " << shift;
    }
    fading.Delete();
  }
}

TEST_F(Covered, NothingBeginsToShowBeforeItsCoverIsMade) {
  folder.Write("pictures/cover.svg",
               "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\" preserveAspectRatio=\"none\">"
               "<rect width=\"9\" height=\"9\" fill=\"#0000ff\"/></svg>");
  // Faint, but red at this alpha would still be found by the look at the pixels.
  around.SetAlpha(0.1);
  Add(around, 200, "#ff0000");
  Add(around, 300, "pictures/cover.svg");
  Painter painter(renderer.get(), fonts, platform);
  // The cover's file hasn't been drawn yet, so the red thing must wait with it and only the ground
  // is seen.
  painter.Draw();
  EXPECT_EQ(Look(), 0x008000U);
  painter.DrawSharp();
  // A tenth of full blue is about 25.
  EXPECT_GT(Look() & 255, 20U);
}

TEST(Workshop, MakesAPictureOnceUntilItIsTaken) {
  const Folder folder;
  Fonts fonts;
  Workshop workshop(fonts, folder.path);
  // Atomic, so that the picture may be made on another thread.
  std::atomic<int> made = 0;
  const auto order = [&] {
    workshop.Order("star", 4, 4, Workshop::Need::Now, [&](Pictures&) {
      ++made;
      return Print{Bitmap(4, 4)};
    });
    workshop.Finish(Workshop::Need::Now);
  };
  order();
  // The picture is finished but not taken, so the second order makes nothing. One Take hands it
  // over and the next finds nothing; only then does an order make it again.
  order();
  EXPECT_TRUE(workshop.Take());
  EXPECT_FALSE(workshop.Take());
  EXPECT_EQ(made, 1);
  order();
  EXPECT_EQ(made, 2);
}

TEST(Pictures, ABrokenFileIsToldAndATileStandsInForIt) {
  const Folder folder;
  folder.Write("pictures/things/key.svg", "<svg viewBox=\"0 0 9 9\"><rect");
  Fonts fonts;
  // The file breaks off within a tag. Drawing it must return with a fault that names the file.
  const Print print = Pictures(fonts, folder.path).Draw("pictures/things/key.svg", 60, 60, 1);
  EXPECT_TRUE(print.fault.starts_with("pictures/things/key.svg can't be drawn: ")) << print.fault;
}

TEST(Pictures, ADrawingThatMovesIsPaintedInLayersOfTheirOwnSize) {
  const Folder folder;
  const std::string drawing =
      "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 50\" width=\"100\" height=\"50\">"
      "<rect x=\"-10\" width=\"60\" height=\"50\"/><defs/><rect x=\"40\" width=\"20\" height=\"20\"/>"
      "<g data-moves=\"about 80 20 by -30 0.5\" opacity=\"0.5\">"
      "<rect x=\"80\" y=\"10\" width=\"40\" height=\"20\"/></g>"
      "<rect data-moves=\"flies 1 grows 2 bobs 0 3\" width=\"10\" height=\"10\"/>"
      "<rect y=\"40\" width=\"100\" height=\"50\"/></svg>";
  // Each element that moves gets a layer of its own, and what stands before, between or after them
  // is gathered in others. Here that makes four: the first two rectangles, the group, the small
  // rectangle and the last one.
  const Layers layers = InLayers(drawing);
  ASSERT_EQ(layers.moves.size(), 4U);
  EXPECT_EQ(layers.moves[0], Moves());
  EXPECT_EQ(layers.moves[1], (Moves{.about = {80, 20}, .by = {-30, 0.5}}));
  // A word that isn't known doesn't spoil the known ones beside it.
  EXPECT_EQ(layers.moves[2].grows, 2);
  EXPECT_EQ(layers.mistakes.size(), 3U) << "'flies', its number, and the time of 'bobs'";

  folder.Write("film.svg", drawing);
  Fonts fonts;
  Pictures pictures(fonts, folder.path);
  // The drawing is 100 x 50 and is asked for at 200 x 100, so everything doubles. What stands
  // still is cut at the edge: -10 to 60 becomes 0 to 120, and the last rectangle keeps 10 of its
  // 50 in height. The group moves and keeps what lies outside, from 160 to 240, since it may come
  // into sight.
  const Box expected[] = {{0, 0, 120, 100}, {160, 20, 80, 40}, {0, 0, 20, 20}, {0, 80, 200, 20}};
  for (std::size_t i = 0; i < std::size(expected); ++i) {
    const Print print = pictures.Draw(LayerOf("film.svg", i), 200, 100, 2);
    EXPECT_EQ(print.layer, expected[i]) << i;
    // The corner lies beyond the drawing's edge where the layer is half clear.
    EXPECT_EQ(print.bitmap.pixels.back() >> 24, i == 0 ? 0 : i == 1 ? 128 : 255) << i;
  }
}

TEST(Pictures, AFrameMayBeOnePixelWide) {
  for (const char* name : {"glow", "panel", "plate", "ring"}) {
    // The height stays at 7, so only the width is at its least.
    EXPECT_EQ(DrawFrame(*FindFrame(name), 1, 7, 0, 1).width, 1);
  }
}

TEST(Pictures, FilesComeInTheShapeOfTheirObject) {
  const Folder folder;
  const auto write = [&](const std::string& name, const std::string& more) {
    folder.Write(name,
                 "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 50\" width=\"100\" "
                 "height=\"50\" " +
                     more + "><rect width=\"100\" height=\"50\" fill=\"#ff0000\"/></svg>");
  };
  write("things/board.svg", "");
  write("things/stroke.svg", "preserveAspectRatio=\"none\"");
  write("things/hall.svg", "preserveAspectRatio=\"xMidYMid slice\"");
  Fonts fonts;
  Pictures pictures(fonts, folder.path);
  struct Case {
    const char* file;
    int width, height;
    Box covered;  // within the object
  };
  // A drawing of 100 x 50 keeps its shape in 80 x 80: it is 40 high and begins at (80 - 40) / 2 =
  // 20. In 80 x 44 it would also be 40 high, but so small a difference is stretched away. "none"
  // stretches it in any case, and "slice" enlarges it to 160 x 80 and cuts off the sides.
  for (const Case& c :
       {Case{"things/board.svg", 80, 80, {0, 20, 80, 40}},
        Case{"things/board.svg", 80, 44, {0, 0, 80, 44}},  // nearly its own shape
        Case{"things/stroke.svg", 80, 80, {0, 0, 80, 80}}, Case{"things/hall.svg", 80, 80, {0, 0, 80, 80}}}) {
    const Print print = pictures.Draw(c.file, c.width, c.height, 1);
    Box covered;
    for (int y = 0; y < print.bitmap.height; ++y) {
      for (int x = 0; x < print.bitmap.width; ++x) {
        // Only full red counts, so soft edges don't make the covered box larger.
        if (print.bitmap.Row(y)[x] != 0xffff0000) continue;
        // The bitmap has a margin around the object, which is taken off to get places within the
        // object.
        const Box pixel = {x - print.margin, y - print.margin, 1, 1};
        covered = covered.Empty() ? pixel : Box::Around(covered, pixel);
      }
    }
    EXPECT_EQ(covered, c.covered) << c.file << " in " << c.width << " x " << c.height << ": " << covered.x
                                  << ' ' << covered.y << ' ' << covered.w << ' ' << covered.h;
  }
}

}  // namespace
}  // namespace wendlecott
