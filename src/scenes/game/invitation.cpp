/*
 * Takes the oldest invitation once the player is free and looks up its kind in a table of window
 * openers; a kind that isn't in the table is denied instead. While the player is occupied nothing
 * changes, so the call in a later frame simply tries again.
 */
#include "scenes/game/invitation.h"

#include "battle/monster_manager.h"
#include "bridge/area_warp.h"
#include "characters/player.h"
#include "features/items/item_manager.h"
#include "scenes/game/script_hold.h"
#include "state/invitation.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/window_creater.h"
#include "ui/windows/ban_notice.h"
#include "world/people.h"

namespace morva {
namespace {

// A feature whose invitations can be answered adds its window.
constexpr std::pair<InviteData::eInvite, void (*)()> kWindows[] = {
    {InviteData::INVITE_BAN, ShowBanDialog},
};

// Needs the player and the item manager to exist already, as neither is tested for null. Items
// that found no room in the bag count as an occupation, too.
bool isOccupied() {
  return WindowCreater::IsLoaded() || MenuCreater::IsLoaded() ||
         WindowCreater::ShowInviteSelectWindow() || OperationRestrict::Instance()->RestrictFlag() ||
         InCombat() || !Player::Instance()->isAlive() || isHeldByScript() || isWarpExe() ||
         !ItemManager::Instance()->exceedItem.empty();
}

}  // namespace

void openInvitation() {
  const auto* oldest = invitationQueue().getInviteData();
  if (!oldest || isOccupied()) return;
  const auto window =
      std::ranges::find(kWindows, oldest->type, &std::pair<InviteData::eInvite, void (*)()>::first);
  // Nobody could answer a kind without a window, so it is refused without the player seeing
  // anything, though not before they are free.
  if (window == std::end(kWindows)) return invitationQueue().denyInvite();
  UIHierarchyManager::Instance()->AllSubHierarchy();
  window->second();
}

}  // namespace morva
