/*
 * Runs one exhibit in a real window. main checks the name and reads the options, Show builds the
 * platform, the window and a game whose chapter is a Showroom, and the window then runs until it
 * is closed. The Showroom sets up a room with a few things in it and calls the exhibit once that
 * room opens.
 */
#include "gallery/gallery.h"

#include <iostream>

#include "platform/window/window.h"

namespace wendlecott {
namespace {

class Showroom : public Story {
 public:
  Showroom(Game& its_game, std::string exhibit) : Story(its_game, "level1"), exhibit_(std::move(exhibit)) {}
  void Start(const std::string&) override {
    ui.Add({&ui.window, &ui.pause, &ui.tooltip, &ui.tutorial, &ui.text_dialog, &ui.reward, &ui.travel_offer,
            &ui.objective_panel, &ui.conversation, &ui.remark_bar, &ui.films, &ui.effects,
            &ui.closeup_frame});
    rooms.Define(std::make_unique<Room>("rm_park"));
    const Object room = scene["rm_park"];
    room.Add({.kind = Kind::Picture, .at = {512, 384}, .size = {1366, 768}, .picture = "#31506b #1d3a2c"});
    const char* things[] = {"fallen_fir", "shadowcastle_tree", "garden_shed",
                            "rose_bush",  "gloomystreet_car",  "wendlecottsmansion_fountain"};
    for (int i = 0; i < 6; ++i) {
      // Two staggered rows: thing 3 stands at 90 + 510 = 600 and 300 + 200 = 500.
      room.Add({.kind = Kind::Picture,
                .at = {90. + i * 170, 300. + i % 2 * 200},
                .size = {130, 130},
                .picture = things[i]});
    }
    // Subscribed before Load, which opens the room. The short wait lets the opening finish before
    // the exhibit adds its own things.
    opening_ = rooms.opening.Subscribe(
        [this](const std::string&) { level_layer.After(0.01, [this] { Exhibit::All().at(exhibit_)(ui); }); });
    Load(ProgressType::Std, "rm_park");
  }

 private:
  std::string exhibit_;
  Subscription opening_;
};

int Show(const std::string& exhibit, const Options& options) {
  Platform platform(options);
  platform.log.sink = [](std::string_view line) { std::cerr << line << '\n'; };
  Window window(platform);
  Game game(platform, [&](Game& its_game, const std::string&) {
    return std::make_unique<Showroom>(its_game, exhibit);
  });
  // A new folder has no player, and a story needs one to start.
  if (platform.profiles.Current().empty()) {
    platform.profiles.Add("Ada");
    game.AdoptProfile();
  }
  game.Start("level1");
  window.Run();
  return 0;
}

}  // namespace
}  // namespace wendlecott

int main(int count, char** arguments) {
  using wendlecott::Exhibit;
  // The name is checked here, so the lookup in the Showroom finds it. Without a known name the
  // list is printed and the result is 1.
  if (count < 2 || !Exhibit::All().contains(arguments[1])) {
    for (const auto& [name, show] : Exhibit::All()) std::cout << name << '\n';
    return 1;
  }
  const auto [options, message, failed] = wendlecott::ReadOptions({arguments + 2, arguments + count});
  if (!message.empty()) std::cerr << message << '\n';
  return options ? wendlecott::Show(arguments[1], *options) : 1;
}
