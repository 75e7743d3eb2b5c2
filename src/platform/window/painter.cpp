/*
 * Turns the scene into a list of strokes for each frame and gives it to the canvas. Draw fits the
 * view to the output, then Collect walks the scene: an object's picture, text or colours pass
 * through DrawNode and end in Add, while node_, part_ and clip_ say for which object and within
 * which bounds. Drawn pictures come from the store of stamps; one that isn't there is ordered, and
 * the walk is repeated while an awaited one is missing. Leave joins the strokes of a fading object
 * and its children. Prepare takes the same way with preparing_ set, which announces stamps and
 * adds no strokes.
 */
#include "platform/window/painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <numbers>

namespace wendlecott {

namespace {

constexpr double most_pixels = 8192;  // of a side of a texture; a larger one is stretched
// In field units. Stamped adds it to an object's reach, so that a shadow still in view is drawn
// when its object has just left; a frame with a wider margin needs a larger number here.
constexpr double widest_shadow = 32;
// What only begins to appear isn't waited for; a fade gives its picture the time to be made.
constexpr double hardly_seen = 0.25;

// As the screen can show it, so that a smaller change is none.
Color Shown(Color color) {
  return {ToByte(color.r) / 255.0, ToByte(color.g) / 255.0, ToByte(color.b) / 255.0};
}

// An even number from 0 to 1, always the same for the same numbers.
double Scatter(int which, int turn, int part) {
  // Unsigned products wrap round on overflow, which is well defined; signed ones must not
  // overflow.
  auto hash = static_cast<unsigned>(which) * 2654435761U + static_cast<unsigned>(turn) * 2246822519U +
              static_cast<unsigned>(part) * 3266489917U;
  hash = (hash ^ hash >> 15) * 2246822519U;
  hash = (hash ^ hash >> 13) * 3266489917U;
  // The low 16 bits give 65535 / 65536 at most, so that 1 itself is not reached.
  return static_cast<double>((hash ^ hash >> 16) & 0xffff) / 65536;
}

// How many pixels a length of 1 takes, across and down the object.
Vec UnitOf(const Transform& transform) {
  // The determinant is the area that a unit square takes, so dividing by the length across leaves
  // the height. Scaled by 2 and 3, the area is 6, across is 2 and down is 3. An object of no width
  // gives 0, and Stamped drops it.
  const double across = std::hypot(transform.a, transform.b);
  return {across, across > 0 ? std::abs(transform.Determinant()) / across : 0};
}

}  // namespace

Painter::Painter(SDL_Renderer* renderer, Fonts& fonts, Platform& platform)
    : platform_(platform),
      renderer_(renderer),
      stamps_(renderer, fonts, platform.options.assets, platform.log),
      canvas_(renderer) {
  // ToField divides by the scale, which has to be there before the first Draw.
  FitView();
}

void Painter::FitView() {
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(renderer_, &width, &height);
  // At least one pixel each way keeps the scale above 0, by which ToField divides.
  output_ = {std::max(1.0, static_cast<double>(width)), std::max(1.0, static_cast<double>(height))};
  const double field = platform_.screen.Width();
  // The smaller scale lets the whole field fit, and the rest is left as even bars. Were the field
  // 1600 by 900, an output of 1920 by 1200 would give a scale of 1.2 and a view of 1920 by 1080
  // that begins at row 60.
  scale_ = std::min(output_.x / field, output_.y / Screen::field_height);
  const Vec size{std::round(field * scale_), std::round(Screen::field_height * scale_)};
  view_ = {std::floor((output_.x - size.x) / 2), std::floor((output_.y - size.y) / 2), size.x, size.y};
}

Vec Painter::ToField(Vec place) const {
  // The place comes as a share of the output, from 0 to 1. The field's own 0 lies a margin to the
  // right of the view's left edge, hence the subtraction.
  return {(place.x * output_.x - view_.x) / scale_ - platform_.screen.Margin(),
          (place.y * output_.y - view_.y) / scale_};
}

bool Painter::Shows(Vec point) const {
  return Rect{-platform_.screen.Margin(), 0, platform_.screen.Width(), Screen::field_height}.Contains(point);
}

const std::vector<Box>& Painter::Draw() {
  stamps_.NextFrame();
  FitView();
  waited_ = {};
  Collect();
  if (missing_) {
    const auto start = std::chrono::steady_clock::now();
    while (missing_) {
      // The strokes gathered so far have gaps, and a late stamp can't be slipped into its place
      // among them, so the whole walk is done again.
      stamps_.Finish();
      Collect();
    }
    waited_ = std::chrono::steady_clock::now() - start;
  }
  // The strokes are moved away here; the next Collect clears the list before it is used again.
  return canvas_.Draw(std::move(strokes_), ToBox({0, 0, output_.x, output_.y}), ToBox(view_));
}

void Painter::DrawSharp() {
  // A picture that is stretched for two frames is made anew.
  for (int round = 0; round < 3; ++round) {
    Draw();
    // Drawing is what places the orders, so finishing them comes after it. Each Draw also begins a
    // new frame for the stamps, which is how the rounds get past those two frames.
    stamps_.Finish(true);
  }
  Forget();
  Draw();
}

void Painter::Collect() {
  // Everything gathered is reset, as Draw may collect several times for one frame. The count
  // left_out_ runs on, since Leave looks only at how much it grew.
  strokes_.clear();
  missing_ = false;
  ground_ = nullptr;
  clip_ = ToBox(view_);
  if (!platform_.device.loading_picture.empty()) {
    DrawLoading();
  } else {
    // Leave must come when all children of an object are done, for it takes every stroke since the
    // object's own Draw as belonging to it.
    platform_.scene.ForEachDrawn([this](const Drawn& drawn) { Draw(drawn); },
                                 [this](const Drawn& drawn) { Leave(drawn); });
  }
  // Last, so that it lies over all other strokes.
  ApplyGamma();
}

void Painter::Prepare() {
  canvas_.Prepare();
  std::vector<const Node*> on_layers, parked;
  std::size_t middle = 0;
  platform_.scene.ForEachObject([&](const Node& node) {
    // The place of the ground among the parked objects. The pointer is compared and not followed.
    // When it isn't met, middle stays 0 and the parked objects are taken from the first to the
    // last.
    if (&node == ground_) middle = parked.size();
    if (node.kind != Kind::Group && node.kind != Kind::Particles)
      (node.live ? on_layers : parked).push_back(&node);
  });
  const auto expect = [this](const Node& node) {
    // The size it will have at rest, in the middle of the view, because Stamped passes over what
    // lies outside.
    const Vec scale = platform_.scene.RestingScale(node) * scale_;
    DrawNode(node, {{scale.x, 0, 0, scale.y, view_.x + view_.w / 2, view_.y + view_.h / 2}});
  };
  preparing_ = true;
  full_ = false;
  stamps_.BeginExpecting();
  for (const Node* node : on_layers) expect(*node);
  // What was set up together is mostly seen together.
  for (std::size_t up = middle, down = middle; !full_ && (up < parked.size() || down > 0);) {
    // Goes outwards from the ground by turns: with 8 parked objects and the ground at 5, the order
    // is 5, 4, 6, 3, 7, 2, 1, 0. It ends early once the store takes no more.
    if (up < parked.size()) expect(*parked[up++]);
    if (down > 0) expect(*parked[--down]);
  }
  stamps_.EndExpecting();
  preparing_ = false;
}

void Painter::Draw(const Drawn& drawn) {
  const Node& node = drawn.node;
  // The alpha that arrives already contains that of the parents. An object with children that is
  // fainter than the fade around it opens a fade of its own, noting where its strokes begin. This
  // comes before the return for groups, which draw nothing but do fade.
  if (drawn.alpha < Faded() && !node.children.empty())
    fades_.push_back({&node, drawn.alpha, strokes_.size(), left_out_});
  if (node.kind == Kind::Group) return;
  const Transform screen{scale_, 0, 0, scale_, view_.x + platform_.screen.Margin() * scale_, view_.y};
  node_ = &node;
  node_transform_ = screen * drawn.transform;
  part_ = 0;
  clip_ = ToBox(view_);
  if (drawn.crop) {
    const Vec corner = screen.Apply({drawn.crop->x, drawn.crop->y});
    clip_ = Box::Common(clip_, {static_cast<int>(corner.x), static_cast<int>(corner.y),
                                std::max(1, static_cast<int>(std::lround(drawn.crop->w * scale_))),
                                std::max(1, static_cast<int>(std::lround(drawn.crop->h * scale_)))});
  }
  // Divided by the open fade, since Leave puts that part of the alpha on the whole. Within a fade
  // of 0.5, a childless object with a total of 0.25 is drawn at 0.5.
  DrawNode(node, {node_transform_, drawn.alpha / Faded(), drawn.tint, node.additive, node.crop});
}

void Painter::Leave(const Drawn& drawn) {
  if (fades_.empty() || fades_.back().node != &drawn.node) return;
  const Fade fade = fades_.back();
  // Taken off before the alpha is worked out, so that Faded speaks of the fade outside this one.
  fades_.pop_back();
  const double alpha = fade.alpha / Faded();
  const auto first = strokes_.begin() + static_cast<std::ptrdiff_t>(fade.first);
  const auto count = strokes_.end() - first;
  if (left_out_ > fade.left_out && fade.alpha < hardly_seen) {
    strokes_.erase(first, strokes_.end());  // what is missing may be a cover
  } else if (count == 1) {
    // A single stroke has nothing beneath it to shine through, so it takes the fade itself and
    // needs no joining. It is see-through now and can't stay solid.
    first->alpha = ToByte(alpha * first->alpha / 255);
    if (first->blend == Stroke::Blend::Solid) first->blend = Stroke::Blend::Over;
  } else if (count > 1) {
    // Several strokes are faded as one; faded singly, those beneath would show through those
    // above. Part -1 can't meet a number from Add, which counts from 0.
    Stroke whole{.owner = &drawn.node, .part = -1, .seen = first->seen, .alpha = ToByte(alpha)};
    for (auto part = first; part != strokes_.end(); ++part) whole.seen = Box::Around(whole.seen, part->seen);
    whole.parts.assign(std::move_iterator(first), std::move_iterator(strokes_.end()));
    // Erased before the push, which could move the list and leave the iterator pointing nowhere.
    strokes_.erase(first, strokes_.end());
    strokes_.push_back(std::move(whole));
  }
}

void Painter::DrawNode(const Node& node, const Look& look) {
  switch (node.kind) {
    case Kind::Group:
      break;
    case Kind::Picture:
    case Kind::Video:
      DrawPicture(node, look);
      break;
    case Kind::Text:
      DrawText(node.layout, node.text, node.style, look);
      break;
    case Kind::Particles:
      DrawSparkles(node, look);
      break;
  }
}

void Painter::Add(Stroke stroke) {
  stroke.owner = node_;
  // Counted even when the stroke is then clipped away, so that the numbers of the object's later
  // strokes don't shift as it moves out of view.
  stroke.part = part_++;
  stroke.seen = Box::Common(stroke.seen, clip_);
  if (!stroke.seen.Empty()) strokes_.push_back(std::move(stroke));
}

// The picture of the clip's present frame, or the object's own.
const std::string& Painter::PictureNow(const Node& node) const {
  const auto clip = std::ranges::find(node.clips, node.clip, &Clip::name);
  if (clip == node.clips.end() || clip->pictures.empty()) return node.picture;
  const int frame = platform_.scene.FrameOf(node);
  const double way = frame / std::max(1.0, clip->seconds * frames_per_second);
  const auto count = static_cast<double>(clip->pictures.size());
  // With 4 pictures and 0.6 of the clip gone, 2.4 gives the picture at index 2. The clamp holds
  // the last picture once the clip is over.
  return clip->pictures[static_cast<std::size_t>(std::clamp(way * count, 0.0, count - 1))];
}

void Painter::DrawPicture(const Node& node, const Look& look) {
  const std::string& picture = PictureNow(node);
  const Rect area = Rect::Centred(node.size);
  if (picture.empty() && node.kind == Kind::Video) {
    // The inner function holds copies, as it can be run after this call has returned.
    Stamped("film " + node.name, area, look, [&](int width, int height, Vec unit) {
      return [=, name = node.name](Pictures& pictures) {
        return pictures.DrawFilm(name, width, height, std::min(unit.x, unit.y));
      };
    });
  } else if (const auto colors = ReadColors(picture);
             colors && look.transform.b == 0 && look.transform.c == 0) {
    // Two colours need no stamp, but this way makes upright rectangles only; a turned object goes
    // on to the stamps below.
    DrawColors(*colors, node.size, look);
  } else if (!picture.empty()) {
    StampedPicture(picture, node.size, look);
  }
}

void Painter::DrawColors(const Colors& colors, Vec size, const Look& look) {
  const Rect whole = Rect::Centred(size), area = look.crop ? Common(whole, *look.crop) : whole;
  if (area.Empty() || preparing_) return;
  const auto row_of = [&](double y) { return look.transform.Apply({0, y}).y; };
  const auto column_of = [&](double x) { return look.transform.Apply({x, 0}).x; };
  // The edges are rounded, not the width, so that neighbours with a common edge meet without a
  // gap. The smaller comes first even when the object is mirrored.
  const auto [left, right] =
      std::minmax({std::round(column_of(area.x)), std::round(column_of(area.x + area.w))});
  const auto [top, bottom] = std::minmax({std::round(row_of(area.y)), std::round(row_of(area.y + area.h))});
  const double start = row_of(whole.y);
  // What is seen may be cropped, but the colours run over the whole height, so a crop shows its
  // own piece of the run and doesn't squeeze all of it in.
  Add({.seen = ToBox({left, top, right - left, bottom - top}),
       .to = {left, start, right - left, row_of(whole.y + whole.h) - start},
       .blend = look.additive     ? Stroke::Blend::Add
                : look.alpha >= 1 ? Stroke::Blend::Solid
                                  : Stroke::Blend::Over,
       .alpha = ToByte(look.alpha),
       .above = Shown(colors.top * look.tint),
       .below = Shown(colors.bottom * look.tint)});
}

void Painter::DrawText(const TextLayout& layout, const std::string& text, const TextStyle& style,
                       const Look& look) {
  if (text.empty()) return;
  std::string key = "text ";
  // Appends the bytes as they lie in memory, which suits plain values only; of a string it would
  // take the pointer. A new field of the style that changes the look belongs in the key too, or
  // two styles would share a stamp.
  const auto add = [&](const auto& part) { key.append(reinterpret_cast<const char*>(&part), sizeof part); };
  add(style.font);
  add(style.size);
  add(style.color);
  add(style.align);
  add(style.wrap);
  add(style.outline);
  Stamped(key += text, TextArea(layout.size, style.align), look, [&](int, int, Vec unit) {
    return [=](Pictures& pictures) { return pictures.DrawText(layout, style, unit); };
  });
}

// Small stars that light up here and there within the object's size.
void Painter::DrawSparkles(const Node& node, const Look& look) {
  // One star for every 2500 square units: 200 by 100 gives 8.
  const int count = std::clamp(static_cast<int>(node.size.x * node.size.y / 2500), 4, 16);
  for (int i = 0; i < count; ++i) {
    const double seconds = 0.9 + 0.8 * Scatter(i, 0, 0);
    const double turns = platform_.scene.Now() / seconds + Scatter(i, 0, 1);
    // Each star has its own pace and start. The whole part of its turns picks a new place, the
    // rest says how far the present turn has gone.
    const int turn = static_cast<int>(turns);
    const Vec place{(Scatter(i, turn, 2) - 0.5) * node.size.x, (Scatter(i, turn, 3) - 0.5) * node.size.y};
    const double size = 18 + 16 * Scatter(i, 0, 4);
    Look star = look;
    star.transform = look.transform * Transform::At(place, {1, 1}, 0);
    // Dark at the beginning and end of a turn, so the jump to the next place isn't seen.
    star.alpha *= std::pow(std::sin(std::numbers::pi * (turns - turn)), 2);
    star.additive = true;
    // A flat, a tall and a small round glow, added together, make the star.
    for (const Vec ray : {Vec{size, size / 6}, Vec{size / 6, size}, Vec{size / 2, size / 2}}) {
      StampedPicture("frame:glow", ray, star);
    }
  }
}

void Painter::DrawLoading() {
  // These strokes belong to no object, and Growth then answers 1.
  node_ = nullptr;
  part_ = 0;
  const Vec middle{view_.x + view_.w / 2, view_.y + view_.h / 2};
  const auto look_at = [&](Vec place, double alpha) {
    return Look{{scale_, 0, 0, scale_, middle.x + place.x * scale_, middle.y + place.y * scale_}, alpha};
  };
  DrawColors(*ReadColors("#2e1d13 #140b07"), {platform_.screen.Width(), Screen::field_height},
             look_at({}, 1));
  StampedPicture("frame:glow", {520, 520}, look_at({0, -20}, 0.25));
  StampedPicture(platform_.device.loading_picture, {150, 150}, look_at({0, -30}, 1));
  // The dots swell and fade once in about 1.26 seconds, each a little behind the one to its left,
  // with an alpha between 0.1 and 1.
  const double beat = static_cast<double>(SDL_GetTicks64()) / 400;
  for (int dot = 0; dot < 3; ++dot) {
    StampedPicture("frame:knob", {14, 14},
                   look_at({(dot - 1) * 34.0, 96}, 0.55 + 0.45 * std::sin(beat * 2 - dot)));
  }
}

// Multiplies every colour. With no alpha the blend adds the product to what is there.
void Painter::ApplyGamma() {
  const double change = platform_.screen.gamma - Screen().gamma;
  if (change == 0) return;
  node_ = nullptr;
  clip_ = ToBox(view_);
  // Brighter by 0.2: the product with 0.2 is added to the picture, which makes 1.2. Darker by 0.2:
  // the alpha of 1 takes the old picture away and the product with 0.8 remains.
  const double light = change > 0 ? change : 1 + change;
  Add({.seen = clip_,
       .to = view_,
       .blend = Stroke::Blend::Multiply,
       .alpha = ToByte(change > 0 ? 0 : 1),
       .above = Shown({light, light, light}),
       .below = Shown({light, light, light})});
}

void Painter::StampedPicture(const std::string& picture, Vec size, const Look& look) {
  Stamped(picture, Rect::Centred(size), look, [&](int width, int height, Vec unit) {
    return
        [=](Pictures& pictures) { return pictures.Draw(picture, width, height, std::min(unit.x, unit.y)); };
  });
}

double Painter::Growth() const {
  if (!node_) return 1;
  const Vec resting = platform_.scene.RestingScale(*node_) * scale_;
  // The determinants are areas, hence the root. An object that pops up at half its resting width
  // and height gives 2, so its stamp is ordered at the size it will come to rest in.
  const double growth = std::sqrt(resting.x * resting.y / std::abs(node_transform_.Determinant()));
  // Tiny errors of rounding count as no growth, or they could ask for a stamp one pixel off.
  return std::abs(growth - 1) < 0.001 ? 1 : growth;
}

void Painter::Stamped(const std::string& key, Rect area, const Look& look, const Maker& make) {
  const Vec scale = UnitOf(look.transform), size{area.w * scale.x, area.h * scale.y};
  // Also keeps zero sizes from the divisions further down.
  if (size.x < 0.5 || size.y < 0.5) return;
  const Vec middle = look.transform.Apply(area.Middle());
  // Half the diagonal covers the object at any angle.
  const double reach = std::hypot(size.x, size.y) / 2 + widest_shadow * scale.x;
  if (middle.x + reach < view_.x || middle.y + reach < view_.y || middle.x - reach > view_.x + view_.w ||
      middle.y - reach > view_.y + view_.h)
    return;

  struct Measure {
    int width;
    int height;
    Vec unit;
  };
  // What is squashed, such as an open door, is drawn in its own shape and squashed then.
  const double more = std::max(scale.x, scale.y);
  const bool is_squashed = std::min(scale.x, scale.y) < more * 0.99;
  const Vec unit = is_squashed ? Vec{more, more} : scale, whole = {area.w * unit.x, area.h * unit.y};
  const auto measured = [&](double growth) {
    // A side of 10000 pixels is held to 8192 by a limit of 0.8192. The unit shrinks with it, so
    // that the details keep their proportions.
    const double limit = std::min(growth, most_pixels / std::max(whole.x, whole.y));
    return Measure{std::max(1, static_cast<int>(std::lround(whole.x * limit))),
                   std::max(1, static_cast<int>(std::lround(whole.y * limit))), unit * limit};
  };
  const Measure now = measured(1);
  const auto work = [&] { return make(now.width, now.height, now.unit); };
  if (preparing_) {
    // Once the store has refused one, no other is offered.
    full_ = full_ || !stamps_.Expect(key, now.width, now.height, work);
    return;
  }
  const Stamp* stamp = stamps_.Find(key, now.width, now.height, work);
  if (!stamp) {
    // Ordered for the size at rest, not for the passing one of a movement.
    const Measure later = measured(Growth());
    const bool is_awaited = look.alpha * Faded() >= hardly_seen;
    // Leave reads this count to tell whether a faint fade has gaps.
    left_out_ += !is_awaited;
    stamps_.Order(key, later.width, later.height, is_awaited ? Workshop::Need::Now : Workshop::Need::Soon,
                  [&] { return make(later.width, later.height, later.unit); });
    missing_ = missing_ || is_awaited;
    return;
  }
  // The first object that covers more than half of the view; Prepare begins its search around it.
  if (!ground_ && size.x * size.y > view_.w * view_.h / 2) ground_ = node_;
  AddStamp(*stamp, area, look,
           !is_squashed && stamp->width == now.width && stamp->height == now.height && now.unit.x == unit.x);
}

// An exact stamp is laid down pixel for pixel, any other one is stretched.
void Painter::AddStamp(const Stamp& stamp, Rect area, const Look& look, bool is_exact) {
  const Transform& transform = look.transform;
  Rect part = look.crop ? Common(area, *look.crop) : area;
  if (part.Empty()) return;
  // The margin is the same on all sides, so the stamp with its shadow has the same middle as the
  // bare area.
  Box from{0, 0, stamp.width + 2 * stamp.margin, stamp.height + 2 * stamp.margin};
  const double x = stamp.width / area.w, y = stamp.height / area.h;
  if (stamp.layer) {
    from = {0, 0, stamp.layer->w, stamp.layer->h};
    // A layer has a texture of its own that starts at 0, 0; its place within the stamp is turned
    // back into the object's lengths.
    part = {area.x + stamp.layer->x / x, area.y + stamp.layer->y / y, from.w / x, from.h / y};
  } else if (look.crop) {
    // A cropped stamp is read from inside its margin, so its shadow is left off.
    from = {stamp.margin + static_cast<int>(std::lround((part.x - area.x) * x)),
            stamp.margin + static_cast<int>(std::lround((part.y - area.y) * y)),
            std::max(1, static_cast<int>(std::lround(part.w * x))),
            std::max(1, static_cast<int>(std::lround(part.h * y)))};
  }
  const Vec unit = UnitOf(transform);
  // A stamp with 2 pixels to a length of 1, shown where that length takes 3, is stretched by 1.5.
  const Vec stretch = is_exact && !stamp.layer ? Vec{1, 1} : Vec{unit.x / x, unit.y / y};
  const Vec seen{from.w * stretch.x, from.h * stretch.y};

  // A mirrored object is flipped first and then turned.
  const bool mirrored = transform.Determinant() < 0;
  const double side = mirrored ? -1 : 1;
  // For a mirrored object both parts change sign, which takes the flip out of the angle: a plain
  // mirror image has a = -1 and comes out as 0 degrees, not 180.
  const double angle = std::atan2(side * transform.b, side * transform.a) * 180 / std::numbers::pi;
  const bool upright = std::abs(angle) < 0.01;
  const Vec centre = transform.Apply(part.Middle()), corner = centre - seen * 0.5;
  // A layer moves all the time, which is smooth between the pixels only.
  const Rect to = upright && !stamp.layer ? Rect{std::round(corner.x), std::round(corner.y),
                                                 std::round(seen.x), std::round(seen.y)}
                                          : Rect{corner.x, corner.y, seen.x, seen.y};
  const double radius = std::hypot(seen.x, seen.y) / 2 + 1;
  // A turned stamp can reach anywhere in the circle around its middle, with a pixel more for its
  // edges. It isn't solid even when opaque, since its slanting edges don't fill the pixels they
  // cross.
  Add({.seen = ToBox(upright ? to : Rect{centre.x - radius, centre.y - radius, 2 * radius, 2 * radius}),
       .to = to,
       .blend = look.additive                                ? Stroke::Blend::Add
                : stamp.opaque && upright && look.alpha >= 1 ? Stroke::Blend::Solid
                                                             : Stroke::Blend::Over,
       .alpha = ToByte(look.alpha),
       .above = Shown(look.tint),
       .texture = stamp.texture.get(),
       .sheet = stamp.sheet.get(),
       .number = stamp.number,
       .from = from,
       .angle = upright ? 0 : angle,
       .mirrored = mirrored});
}

}  // namespace wendlecott
