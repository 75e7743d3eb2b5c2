// Three other cases, each with a closer look and its page in the shop. No button leads here yet.
#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu.h"
#include "levels/menu/menu_rooms.h"

namespace wendlecott {

namespace {

// The texts are "str_moregames_<code>" and "str_moregames_<code>_about", the picture "moregames_<code>".
constexpr std::string_view products[] = {"fh", "nt", "gc"};

// Centres at 192, 512 and 832; cards 290 wide leave gaps of 30.
constexpr double first_x = 192;
constexpr double step_x = 320;
constexpr Vec card_size = {290, 330};
constexpr Vec view_size = {252, 180};
constexpr Vec closeup_size = {560, 400};

// Each product gets a card in the room and a close-up of its own. The two are tied only by the
// name "zz_<product>", which both methods build, so it must stay the same in both.
class MoreGames : public Room {
 public:
  explicit MoreGames(Menu& menu) : Room("rm_moregames"), menu_(menu) {}

  void Init() override;

 private:
  void AddProduct(Object room, std::string_view product, double x);
  void AddCloseUp(std::string_view product);
  void OpenShop(std::string_view code);

  Menu& menu_;
};

void MoreGames::Init() {
  const Object room = menu_.scene["rm_moregames"];
  // The flames are given as place and size. They mirror each other around x = 512, the middle
  // card's centre; the left one has its centre beyond the screen's edge.
  AddBackdrop(menu_, room, {{{-87, 250}, 300}, {{1111, 250}, 300}});
  AddRoomTitle(room, "str_menu_moregames");
  double x = first_x;
  for (const std::string_view product : products) {
    AddProduct(room, product, x);
    AddCloseUp(product);
    x += step_x;
  }
  AddBackButton(menu_, room, "btn_moregames_button_main_menu", [this] { menu_.rooms.GoTo("rm_menu"); });
}

void MoreGames::AddProduct(Object room, std::string_view product, double x) {
  const Object card =
      room.Add({.kind = Kind::Picture, .at = {x, 336}, .size = card_size, .picture = "frame:panel"});
  // An owned string, since the press handler keeps a copy long after this method has returned.
  const std::string closeup = Join("zz_", product);
  const Object view = card.Add({.name = Join("obj_moregames_game_", product),
                                .kind = Kind::Picture,
                                .at = {0, -56},
                                .size = view_size,
                                .picture = DrawnForMenu(Join("moregames_", product)),
                                .on_press = [this, closeup] { menu_.closeups.Open(closeup); },
                                .on_enter = [this] { menu_.SetCursor(Cursor::Loupe); },
                                .on_leave = [this] { menu_.SetCursor(Cursor::Default); }});
  if (menu_.platform.options.collectors) {
    view.Add({.name = Join("spr_moregames_", product, "_ce"),
              .kind = Kind::Picture,
              .at = {view_size.x / 2 - 26, -view_size.y / 2 + 26},
              .size = {44, 44},
              .input = false,
              .picture = "star_medal_sign"});
  }
  card.Add({.kind = Kind::Text,
            .at = {0, 92},
            .text = Join("str_moregames_", product),
            .style = theme::Wrapped(theme::button, view_size.x)});
  // Added to the room and not to the card, so its place is in screen coordinates. The handler may
  // keep product as a view because the codes are literals that last as long as the program.
  AddMenuButton(menu_, room,
                {.name = Join("btn_moregames_button_", product),
                 .at = {x, 560},
                 .size = {200, 60},
                 .text = "str_moregames_shop",
                 .on_press = [this, product] { OpenShop(product); }});
}

void MoreGames::AddCloseUp(std::string_view product) {
  const std::string name = Join("zz_", product);
  // The close-up is defined under its name first; the object of that name is then sized and
  // filled.
  menu_.closeups.Define(name);
  const Object closeup = menu_.scene[name].SetSize(closeup_size);
  closeup.Add({.kind = Kind::Picture,
               .size = closeup_size,
               .input = false,
               .picture = DrawnForMenu(Join("moregames_", product))});
  closeup.Add({.kind = Kind::Text,
               .at = {0, 142},
               .text = Join("str_moregames_", product, "_about"),
               .style = theme::Wrapped(theme::body, closeup_size.x - 60)});
}

// Each edition has a page of its own.
void MoreGames::OpenShop(std::string_view code) {
  // For "fh" this asks for "fh_ce" in the collector's edition and "fh_se" otherwise.
  menu_.platform.device.Ask("shop_page", Join(code, menu_.platform.options.collectors ? "_ce" : "_se"));
  // This message type is added by the main menu, in AddSubMenu(), so that room has to be set up
  // before the box can be shown here.
  menu_.ui.dialogs.common.Show("moregames");
}

}  // namespace

std::unique_ptr<Room> MakeMoreGames(Menu& menu) {
  return std::make_unique<MoreGames>(menu);
}

}  // namespace wendlecott
