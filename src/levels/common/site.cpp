#include "levels/common/site.h"

#include "core/names.h"

namespace wendlecott {

namespace {

class RoomSite : public Site {
 public:
  RoomSite(Story& story, std::string room) : story_(story), room_(std::move(room)) {}

  std::string CloseUpOf(std::string_view corner) const override { return Join("zz_", corner); }
  std::string WayTo(std::string_view corner) const override {
    return Join("gzz_", GetObjectName(room_), "_", corner);
  }
  std::string SoundOf(std::string_view) const override { return std::string(GetObjectName(room_)); }
  CloseUpHooks& Define(std::string_view corner) const override {
    return story_.closeups.Define(CloseUpOf(corner));
  }
  CloseUpHooks* HooksOf(std::string_view corner) const override {
    return story_.closeups.HooksOf(CloseUpOf(corner));
  }
  bool LiesOn(Object dragged, Object place, std::string_view corner) const override {
    return story_.ApplyObj(dragged, place, !corner.empty());
  }
  std::string SearchIn(std::string_view corner) const override { return CloseUpOf(corner); }
  std::string HintRoom() const override { return room_; }
  std::string PlanRoom() const override { return room_; }

 private:
  Story& story_;
  const std::string room_;
};

class ItemSite : public Site {
 public:
  explicit ItemSite(Story& story) : story_(story) {}

  std::string CloseUpOf(std::string_view corner) const override { return Join("deploy_inv_", corner); }
  std::string WayTo(std::string_view corner) const override { return Join("inv_", corner); }
  std::string SoundOf(std::string_view corner) const override { return std::string(corner); }
  CloseUpHooks& Define(std::string_view corner) const override {
    return story_.ui.hud.item_panel.Define(WayTo(corner));
  }
  CloseUpHooks* HooksOf(std::string_view corner) const override {
    return story_.ui.hud.item_panel.HooksOf(WayTo(corner));
  }
  bool LiesOn(Object dragged, Object place, std::string_view corner) const override {
    return story_.rules.items.ApplyInv(dragged, place, WayTo(corner));
  }
  std::string SearchIn(std::string_view corner) const override { return WayTo(corner); }
  std::string HintRoom() const override { return std::string(HintRecord::in_item); }
  std::string PlanRoom() const override { return {}; }  // an item can be opened anywhere

 private:
  Story& story_;
};

}  // namespace

void Append(Callback& hook, Callback call) {
  hook = [first = std::move(hook), call = std::move(call)] {
    if (first) first();
    call();
  };
}

std::unique_ptr<Site> MakeRoomSite(Story& story, std::string room) {
  return std::make_unique<RoomSite>(story, std::move(room));
}

std::unique_ptr<Site> MakeItemSite(Story& story) {
  return std::make_unique<ItemSite>(story);
}

}  // namespace wendlecott
