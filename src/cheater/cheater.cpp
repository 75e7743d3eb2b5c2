/*
 * Keeps one bot for its whole life, but builds the other tools anew when a chapter starts and
 * drops them when it ends, as they refer to that chapter's story.
 */
#include "cheater/cheater.h"

#include "cheater/keys.h"
#include "levels/chapters.h"

namespace wendlecott {

struct Cheater::Tools {
  Tools(Story& story, Bot& bot)
      : runs(story),
        review(story.game),
        panel(story, runs, review, bot),
        keys(story, runs, panel, review, bot) {}

  // The order matters: the panel takes runs and review, and the keys take the panel too.
  StoryRuns runs;
  Review review;
  Panel panel;
  HotKeys keys;
};

Cheater::Cheater(Game& game) : bot_(std::make_unique<Bot>(game)) {
  game.developer_keys = MakeDeveloperKeys();
  started_ = game.chapter_started.Subscribe(
      [this](Chapter& chapter) { tools_ = std::make_unique<Tools>(static_cast<Story&>(chapter), *bot_); });
  ends_ = game.chapter_ends.Subscribe([this] { tools_.reset(); });
}

Cheater::~Cheater() = default;

}  // namespace wendlecott
