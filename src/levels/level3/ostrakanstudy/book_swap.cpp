/*
 * Eight books on a shelf that opens like a door are put in order by swapping two at a time. Build
 * makes the pictures once and has Draw called again whenever a missing book is brought or the
 * puzzle is won. Draw takes each place from the board and keeps none itself, so it can be repeated
 * at any moment. ShowSwap moves the pictures from where they still stand to where the board
 * already has them, and GiveWay folds the shelf aside at the end.
 */
#include "levels/level3/ostrakanstudy/book_swap.h"

#include <string>

#include "core/names.h"
#include "levels/common/motions.h"
#include "levels/common/rearrange.h"

namespace wendlecott {

namespace {

constexpr int red = 5;  // these two are brought by the player
constexpr int blue = 7;
constexpr int last = 8;

constexpr Vec hinge = {-204, -6};  // the books are a door
constexpr double first_slot = 29;  // from the hinge
constexpr double slot_step = 50;
constexpr Vec book_size = {50, 190};
constexpr Vec light_size = {58, 200};
constexpr double depth = 2;  // over what lies behind them

constexpr double fade_time = 0.3;
constexpr double pull = 10;
constexpr double open_time = 0.9;
constexpr double open_width = 0.14;

// Slots count from 1. Slot 5 lies 29 + 4 * 50 = 229 from the hinge, which is 25 in the close-up.
double SlotX(int slot) {
  return first_slot + (slot - 1) * slot_step;
}

}  // namespace

SwapBoard MixedBooks() {
  // The list gives the slot of each book in turn, so book 7 starts in slot 4, at -204 + 179 = -25.
  // The close-up takes the blue book at that very spot and the red one at 25, so a new order here
  // has to be followed there.
  return SwapBoard({3, 1, 2, 6, 5, 7, 4, 8}, {red, last});
}

BookSwap::BookSwap(Story& story) : SwapPuzzle(story, MixedBooks()) {}

void BookSwap::Build(Object parent) {
  shelf_ = parent.Add({.name = "obj_bookshelf_books", .at = hinge, .depth = depth});
  for (int book = 1; book <= count; ++book) {
    const std::string number = std::to_string(book);
    const std::string name = Join("spr_bookshelf_book_", number);
    const Object object = shelf_.Add(
        {.name = name, .kind = Kind::Picture, .size = book_size, .picture = Join("shelf_book_", number)});
    object.Add({.name = Join(name, "_light"),
                .kind = Kind::Picture,
                .size = light_size,
                .alpha = 0,
                .input = false,
                .picture = "shelf_book_light"});
    MakePressable(book, object);
    books_[static_cast<std::size_t>(book - 1)] = object;
  }
  for (const char* event : {"use_redbook", "use_bluebook", "win_bookshelf"}) {
    story_.events.AddSubscriber(event, [this] { Draw(); });
  }
}

Object BookSwap::LightOf(int book) const {
  // The light is the only child Build gives a book; another one added before it would be taken for
  // the light.
  return Book(book).Children().front();
}

void BookSwap::Draw() {
  const bool is_won = story_.Done("win_bookshelf");
  shelf_.SetVisible(!is_won).SetInput(!is_won && story_.IsDue("win_bookshelf"));
  for (int book = 1; book <= count; ++book) {
    const int slot = Board().PlaceOf(book);
    Book(book).SetPosition({SlotX(slot), 0}).SetDepth(slot);
    LightOf(book).SetAlpha(book == Chosen() ? 1 : 0);
  }
  Book(red).SetVisible(story_.Done("use_redbook"));
  Book(blue).SetVisible(story_.Done("use_bluebook"));
}

void BookSwap::ShowChoice(int book) {
  story_.PlaySound("page");
  LightOf(book).SetAlpha(book == Chosen() ? 1 : 0);
}

// Both are pulled out, and pushed in again at their new places.
double BookSwap::ShowSwap(int chosen, int other) {
  story_.PlaySound("chip_slide");
  story_.PlaySound("page");
  LightOf(chosen).SetAlpha(0);
  for (const int book : {chosen, other}) {
    const Object object = Book(book);
    const int slot = Board().PlaceOf(book);
    const double from = object.Position().x, to = SlotX(slot);
    object.Animate(Property::X, {{0, evenly, from},
                                 {fade_time, evenly, from - pull},
                                 {fade_time, evenly, to - pull},
                                 {2 * fade_time, evenly, to}});
    object.Animate(Property::Alpha, {{0, evenly, 1}, {fade_time, evenly, 0}, {2 * fade_time, evenly, 1}});
    // The depth changes at the moment the book is fully faded, so it is not seen jumping in front
    // of its neighbours.
    object.After(fade_time, [object, slot] { object.SetDepth(slot); });
  }
  return 2 * fade_time;
}

double BookSwap::ShowSolution() {
  return Rearrange(shelf_, [this] { Draw(); });
}

// They swing aside together, and what lay behind them is seen.
void BookSwap::GiveWay(Callback end) {
  story_.PlaySound("page");
  for (const char* thing : {"spr_bookshelf_locketelement2", "spr_bookshelf_reanimationsymbol"}) {
    story_.scene[thing].SetVisible(true);
  }
  // The books end 404 from the hinge, and 404 * 0.14 is about 56, the width of the open_books
  // picture that takes over.
  shelf_.Animate(Property::ScaleX, {{open_time, softly, open_width}});
  HoldPlayer(story_, open_time, std::move(end));
}

}  // namespace wendlecott
