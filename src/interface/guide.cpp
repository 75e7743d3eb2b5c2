/*
 * Shows a guide to the story in play as an open book: the contents with a cover picture, or a page
 * with steps on the left leaf and pictures on the right. Show loads the guide if the story has
 * changed, picks the page and calls Fill, which rebuilds what stands on the leaf. Turning a page
 * stores the number, fades the leaf out, and lets Fill build the new page and fade it in. Fill
 * also saves the page in the player's profile, separately for each guide, and Show reads it back
 * from there.
 */
#include "interface/guide.h"

#include <algorithm>
#include <utility>

#include "core/names.h"
#include "platform/palette.h"

namespace wendlecott {

namespace {

constexpr double open_time = 0.6;
constexpr double turn_time = 0.2;
constexpr double dim_alpha = 0.75;

constexpr Vec middle = Screen::middle;
constexpr Vec leaf_size = {478, 616};
constexpr double leaf_x = 237;  // of each leaf, from the middle
constexpr double leaf_y = -36;
constexpr double title_y = -306;
constexpr double rule_y = -276;
const std::string rule = palette::PictureOf(palette::brass_dark);
constexpr double count_y = 230;
constexpr double buttons_y = 318;

constexpr double text_left = -447;
constexpr double text_top = -252;
constexpr double text_width = 420;
constexpr double indent = 20;
constexpr double step_gap = 9;

// Up to three pictures stand in one column, more of them in two; a fifth one stands between the columns.
constexpr double left_column = -15, right_column = 196, middle_column = 100;
constexpr double rows[] = {-161, -43, 77};
constexpr Vec picture_size = {200, 110};
constexpr Vec cover_at = {leaf_x, leaf_y - 20};
constexpr Vec cover_size = {420, 210};
constexpr double cover_title_y = 90;
constexpr double thing_size = 56;
constexpr double glow_size = 104;
constexpr double sign_width = 22;
constexpr double gap = 6;
constexpr TextStyle sign_style = {.font = Font::Bold, .size = 30, .color = theme::brass};
constexpr double pictures_y = -52;  // their middle
constexpr Vec enlarged_size = {760, 418};
constexpr Vec enlarged_frame = {830, 488};

// With 4 pictures, number 3 goes to the right column of the second row. With 5, number 4 stands
// alone in the middle of the third. There are three rows, so number must stay below 6.
Vec PlaceOfPicture(std::size_t number, std::size_t count) {
  if (count <= 3) return {middle_column, rows[number]};
  if (count == 5 && number == 4) return {middle_column, rows[2]};
  return {number % 2 == 0 ? left_column : right_column, rows[number / 2]};
}

// The things in a row, with their caption below.
Object AddThings(Object parent, std::string name, const Guide::Picture& picture, Vec at, Vec size) {
  const Object plate = parent.Add({.name = std::move(name),
                                   .kind = Kind::Picture,
                                   .at = at,
                                   .size = size,
                                   .depth = 1,
                                   .picture = "frame:plate"});
  // Everything on the plate grows with its height: 1 on a page, 418 / 110 = 3.8 when enlarged, so
  // both sizes show the same layout.
  const double unit = size.y / picture_size.y;
  // A string of one character is a sign, drawn as text; a longer one names a picture.
  const auto width_of = [](const std::string& thing) { return thing.size() == 1 ? sign_width : thing_size; };
  // Starts at minus one gap because n things have n - 1 gaps between them. Two pictures with a
  // sign between them take 56 + 22 + 56 + 2 * 6 = 146 and fit into the 176 that are free; three
  // pictures with two signs take 236 and are scaled by about 0.75.
  double width = -gap;
  for (const std::string& thing : picture.things) width += width_of(thing) + gap;
  // A long row is drawn smaller.
  const double scale = unit * std::min(1.0, (picture_size.x - 4 * gap) / width);
  const Object row = plate.Add({.at = {0, -15 * unit}, .depth = 1, .scale = {scale, scale}, .input = false});
  double x = -width / 2;
  for (const std::string& thing : picture.things) {
    const bool is_sign = thing.size() == 1;
    // Some things are as dark as the plate.
    if (!is_sign) {
      AddPicture(row, "frame:glow", {x + thing_size / 2, 0}, {glow_size, glow_size}, 0.8).SetDepth(-1);
    }
    row.Add({.kind = is_sign ? Kind::Text : Kind::Picture,
             .at = {x + width_of(thing) / 2, 0},
             .size = {thing_size, thing_size},
             .picture = is_sign ? "" : thing,
             .plain_text = is_sign ? thing : "",
             .style = sign_style});
    x += width_of(thing) + gap;
  }
  TextStyle caption = theme::label;
  caption.size *= unit;
  plate.Add({.kind = Kind::Text,
             .at = {0, 34 * unit},
             .depth = 1,
             .plain_text = picture.caption,
             .style = caption});
  return plate;
}

}  // namespace

void StrategyGuide::Build() {
  // A black sheet behind the book that dims the screen. It starts switched off; Show switches it
  // on and Hide switches it off again once it has faded.
  catcher_ = root_.Add(
      {.kind = Kind::Picture, .at = middle, .size = Screen::wide_size, .alpha = 0, .picture = "#000000"});
  catcher_.Switch(false);
  const Object book = root_.Add({.name = "int_strategy_guide_impl", .at = middle, .depth = 1});
  for (const double side : {-1.0, 1.0}) {
    AddPicture(book, "frame:paper", {side * leaf_x, leaf_y}, leaf_size);
  }
  // Title and count belong to the book and not to the leaf, since Fill deletes all children of the
  // leaf; they just get new words.
  title_ = book.Add({.name = "txt_int_strategy_guide_title",
                     .kind = Kind::Text,
                     .at = {-leaf_x, title_y},
                     .depth = 1,
                     .style = theme::note_heading});
  AddPicture(book, rule, {-leaf_x, rule_y}, {text_width, 2}).SetDepth(1);
  count_ = book.Add({.name = "txt_int_strategy_guide_count",
                     .kind = Kind::Text,
                     .at = {leaf_x, count_y},
                     .depth = 1,
                     .style = theme::note});

  const auto add = [this, book](const char* button, double x, Callback press) {
    AddButton(chapter_, book,
              {.name = Join("btn_int_strategy_guide_button_", button),
               .at = {x, buttons_y},
               .text = Join("str_guide_", button),
               .depth = 2,
               .on_press = std::move(press)});
  };
  add("prev", -250, [this] { TurnBy(-1); });
  add("toc", 0, [this] { TurnTo(contents); });
  add("next", 250, [this] { TurnBy(1); });
  AddCloseButton(chapter_, book,
                 {.name = "btn_int_strategy_guide_button_close",
                  .at = {462, -330},
                  .size = {54, 54},
                  .depth = 2,
                  .on_press = [this] { Hide(); }});

  // The leaf is a child of the book with a transition of its own, so a turn fades the contents
  // while paper and buttons stay.
  leaf_ = Transition(book.Add({.name = "obj_int_strategy_guide_page", .depth = 1}));
  book_ = Transition(book);
  // A click anywhere puts the picture back.
  window_ = chapter_.scene.Add({.name = "wnd_int_strategy_guide_image",
                                .area = Rect::Centred(Screen::wide_size),
                                .on_press = [this] { windows->Hide(window_); }});
  LightUp(chapter_, window_, {}, Cursor::Down);
}

std::string StrategyGuide::StoryInPlay() const {
  if (!chapter_.IsInMenu()) return chapter_.name;
  // The replays have no guide.
  const bool is_bonus = chapter_.profile().currentprogress == ProgressType::Ext;
  // In the menu the profile decides. Whatever is not the bonus chapter counts as the main story,
  // and a story without a chapter yet gets the guide of the first one.
  const std::string& chapter =
      chapter_.profile().Of(is_bonus ? ProgressType::Ext : ProgressType::Std).chapter;
  return chapter.empty() ? std::string(story_chapters.front()) : chapter;
}

// In the menu another player or story may come into play.
void StrategyGuide::Load() {
  // The exchange stores the new name and compares the old one, so the file is read once for each
  // change of story.
  if (const std::string story = StoryInPlay(); std::exchange(name_of_guide_, story) == story) return;
  const Options& options = chapter_.platform.options;
  // The player's language is tried first, then English. If both fail, the mistake of the second
  // reading is logged, and the name is already stored, so the next Show does not read again for
  // the same story.
  for (const std::string& language : {options.language, std::string("en")}) {
    guide_ = ReadGuide(options.assets / "guide" / language / (name_of_guide_ + ".xml"));
    if (guide_.mistake.empty()) return;
  }
  chapter_.platform.log.Line(guide_.mistake);
}

Value& StrategyGuide::SavedPage() const {
  // The key is the name of the guide, so Load must have set it before this is used.
  return chapter_.profile().more["strategy_guide_page"][name_of_guide_];
}

void StrategyGuide::Show(std::optional<int> page) {
  if (!IsAdded()) return;
  Load();
  // A page asked for by the caller goes before the saved one. When the guide is already open, Show
  // just fills in that page and starts no second opening.
  page_ = page.value_or(SavedPage().Whole(1, PageCount(), contents));
  Fill();
  if (IsOpen()) return;
  catcher_.Switch(true).FadeTo(dim_alpha, open_time);
  book_.Open({{Property::Alpha, {{0, evenly, 0}, {open_time, evenly, 1}}}}, false, chapter_.locks.Until());
  PlaySound("page");
  chapter_.rooms.SetActive(false);
}

void StrategyGuide::Hide() {
  if (!IsOpen()) return;
  catcher_.FadeTo(0, open_time);
  book_.Close({{Property::Alpha, {{open_time, evenly, 0}}}},
              chapter_.locks.Until([this] { catcher_.Switch(false); }));
  PlaySound("page");
  // If a close-up is still open, the rooms stay inactive behind it.
  if (!chapter_.closeups.IsAnyOpen()) chapter_.rooms.SetActive(true);
}

// From the last page, and from the contents backwards, the book begins anew.
void StrategyGuide::TurnBy(int step) {
  const int count = PageCount();
  const int place = page_ == contents ? 0 : page_;
  // The contents count as place 0 in a ring of count + 1 places. With 10 pages, a step on from
  // page 10 gives 22 % 11 = 0, the contents, and a step back from the contents gives 10 % 11 = 10.
  // Adding count + 1 keeps the left side from going negative, where % would give a negative rest.
  const int next = (place + step + count + 1) % (count + 1);
  TurnTo(next == 0 ? contents : next);
}

// A page that is asked for while another one is on its way takes its place.
void StrategyGuide::TurnTo(int page) {
  page_ = page;
  // Fill reads page_ when the leaf has faded out, not when the turn was asked for, so the latest
  // request wins.
  leaf_.Close({{Property::Alpha, {{turn_time, evenly, 0}}}}, [this] { Fill(); });
}

void StrategyGuide::Fill() {
  const Object leaf = leaf_.GetObject();
  // The leaf is emptied first in every case. A guide without pages shows a message and saves
  // nothing; a number outside the pages turns into the contents.
  leaf.DeleteChildren();
  if (guide_.pages.empty()) {
    title_.SetText("str_guide_title");
    leaf.Add({.kind = Kind::Text,
              .at = {-leaf_x, leaf_y},
              .text = "str_guide_missing",
              .style = theme::Wrapped(theme::note, text_width)});
  } else if (page_ < 1 || page_ > PageCount()) {
    page_ = contents;
    title_.SetPlainText(guide_.title);
    count_.SetPlainText("");
    FillContents(leaf);
  } else {
    const Guide::Page& page = guide_.pages[static_cast<std::size_t>(page_ - 1)];
    title_.SetPlainText(page.chapter);
    count_.SetPlainText(Join(std::to_string(page_), "/", std::to_string(PageCount())));
    FillPage(leaf, page);
  }
  if (!guide_.pages.empty()) SavedPage() = page_;
  PlaySound("page");
  leaf_.Open({{Property::Alpha, {{0, evenly, 0}, {turn_time, evenly, 1}}}}, true);
}

void StrategyGuide::FillContents(Object leaf) {
  constexpr double line_height = 46;
  constexpr Vec line_size = {text_width, line_height - 4};
  // Positions are those of the middle of a line, so the first stands at -252 + 23 = -229 and the
  // next at -183.
  double y = text_top + line_height / 2;
  for (std::size_t i = 0; i < guide_.chapters.size(); ++i, y += line_height) {
    const Guide::Chapter& chapter = guide_.chapters[i];
    const std::string name = Join("obj_int_strategy_guide_toc_chapter_", std::to_string(i + 1));
    const Object line = leaf.Add({.name = name,
                                  .at = {-leaf_x, y},
                                  .area = Rect::Centred(line_size),
                                  .on_press = [this, page = chapter.first_page] { TurnTo(page); }});
    const Object light = line.Add({.name = Join(name, "_focus"),
                                   .kind = Kind::Picture,
                                   .size = line_size,
                                   .alpha = 0,
                                   .input = false,
                                   .picture = "#e3c48a"});
    const auto add = [&line](double x, Align align, const std::string& text) {
      return line.Add({.kind = Kind::Text,
                       .at = {x, 0},
                       .depth = 1,
                       .plain_text = text,
                       .style = theme::Wrapped(theme::note, 0, align)});
    };
    const double edge = text_width / 2 - 8;
    // The thin rule fills the space between title and page number, with 10 free at each end. A
    // title 150 wide and a number 20 wide give from = 150 - 202 + 10 = -42 and to = 202 - 20 - 10
    // = 172.
    const double from = add(-edge, Align::Left, chapter.title).Size().x - edge + 10;
    const double to = edge - add(edge, Align::Right, std::to_string(chapter.first_page)).Size().x - 10;
    AddPicture(line, rule, {(from + to) / 2, 8}, {to - from, 1}, 0.5).SetDepth(1);
    LightUp(chapter_, line, light);
  }
  for (const std::string& picture : guide_.cover.things) {
    AddPicture(leaf, "frame:plate", cover_at, cover_size + Vec{12, 12});
    AddPicture(leaf, picture, cover_at, cover_size).SetDepth(1);
  }
  leaf.Add({.kind = Kind::Text,
            .at = {leaf_x, cover_title_y},
            .plain_text = guide_.cover.caption,
            .style = theme::note_heading});
}

void StrategyGuide::FillPage(Object leaf, const Guide::Page& page) {
  double y = text_top;
  for (const std::string& step : page.steps) {
    // The lambda copies y, so the dash and the words of a step begin at the same height. The width
    // shrinks as x moves right, which keeps the right edge at -27 for both.
    const auto add = [&leaf, y](double x, const std::string& words) {
      const TextStyle style = theme::Wrapped(theme::note, text_left + text_width - x, Align::Left);
      const Object text = leaf.Add({.kind = Kind::Text, .plain_text = words, .style = style});
      text.SetPosition({x, y + text.Size().y / 2});
      return text.Size().y;
    };
    add(text_left, "-");
    // Each step moves down by the measured height of its words plus 9, so long steps push the
    // later ones down.
    y += add(text_left + indent, step) + step_gap;
  }
  const std::size_t count = page.pictures.size();
  const bool one_column = count <= 3;
  const double scale = one_column ? 1.42 : 1.05;
  // The count is unsigned, so it is raised to at least 1 before 1 is taken off. Five pictures in
  // two columns end in row (5 - 1) / 2 = 2.
  const std::size_t last_row = one_column ? std::max<std::size_t>(count, 1) - 1 : (count - 1) / 2;
  const double column = one_column ? middle_column : (left_column + right_column) / 2;
  // Centres the used rows on pictures_y at any count. Two pictures have their middle at (-161 -
  // 43) / 2 = -102, so the group goes to -52 + 102 * 1.42, about 93, and the pictures land near
  // -136 and 32, evenly around -52.
  const Object pictures =
      leaf.Add({.at = {leaf_x - column * scale, pictures_y - (rows[0] + rows[last_row]) / 2 * scale},
                .scale = {scale, scale}});
  for (std::size_t i = 0; i < count; ++i) {
    const Object picture =
        AddThings(pictures, Join("obj_int_strategy_guide_page_image_", std::to_string(i + 1)),
                  page.pictures[i], PlaceOfPicture(i, count), picture_size);
    // The handler keeps a reference into guide_, so these pictures must not outlive the guide they
    // came from. Show sees to that by calling Fill, which deletes them, right after Load.
    picture.On(Touch::Press, [this, &shown = page.pictures[i], picture] { Enlarge(shown, picture); });
  }
}

void StrategyGuide::Enlarge(const Guide::Picture& picture, Object from) {
  if (!windows) return;
  const auto fill = [this, &picture] {
    window_.DeleteChildren();
    AddPicture(window_, "frame:panel", {}, enlarged_frame);
    // The enlarged plate takes no input, so that a press on it goes to the window, which closes.
    AddThings(window_, "spr_int_strategy_guide_image", picture, {}, enlarged_size).SetInput(false);
  };
  windows->Show(window_, fill, from.OnField());
}

}  // namespace wendlecott
