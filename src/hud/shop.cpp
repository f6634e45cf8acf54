/*
 * Takes the player to the shop's scene once a question has been answered with yes, and refuses
 * with a line in the log during combat. The shop's button calls the same goToShop() and shows
 * itself only while the list of menus is open.
 */
#include "hud/shop.h"

#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/ui_rect.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "hud/field_only.h"
#include "hud/menu_list_display.h"
#include "ui/log/text_log.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/web/menu_web_view.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

bool mayLeave() {
  if (!InCombatPlayer()) return true;
  textLog().say(MSG_ERROR, "cant_logout_when_fight"_text);
  return false;
}

/// The shop's button, beside the open list of menus.
class SetShopIconPosition : public UIPart {
 public:
  void SetPositionAndActive(bool shown) {
    const bool isOnField = NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_GAME;
    sibling<OpacityGroup>()->show(shown);
    rectOf(*this).setPosition(isOnField ? GamePosition : IslandPostion);
  }
  void OnSelect() { goToShop(); }

  MEMBERS(SetShopIconPosition, UIPart, GamePosition, IslandPostion, OnSelect)

 protected:
  void onCreate() override {
    // Run once by hand as well, because the callback reports only later changes and the list may
    // already be open or shut.
    const auto refresh = [this] { SetPositionAndActive(isMenuListOpen()); };
    onMenusChange(_listening, refresh);
    refresh();
  }

 private:
  Vector2 GamePosition{-16, -16}, IslandPostion{-16, -300};
};

}  // namespace

Task<> goToShop() {
  const auto player = Player::Instance();
  if (!mayLeave()) co_return;
  const bool goes = co_await ask<WindowYesNoSelect>(questionForShop(), player->object());
  // A fight can begin while the window waits for its answer, so the check before the question
  // isn't enough. mayLeave() tells the player why nothing happens.
  if (goes && mayLeave()) ChangeSceneWithFade(eScene::ShopPurchase);
}

}  // namespace morva
