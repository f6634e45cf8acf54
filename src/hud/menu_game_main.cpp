/*
 * Shows or hides the player's controls as menus and scripts come and go, and renews the status,
 * ailments and faith in each step. Events lead to refresh(), which counts the open menus;
 * ChangeDisplayShortcut() then adds what scripts and the open list demand.
 */
#include "hud/menu_game_main.h"

#include "characters/player.h"
#include "engine/object/existing.h"
#include "features/faith/faith.h"
#include "foundation/localized_text.h"
#include "hud/field_only.h"
#include "hud/menu_list_display.h"
#include "presentation/script/script_log.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/faith.h"
#include "state/friend_status.h"
#include "state/settings/feature_config.h"
#include "ui/icons.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"

namespace morva {

void MenuGameMain::onCreate() {
  if (auto menus = existing<UIHierarchyManager>())
    menus->OnChangedScriptManagerExeFlagAction.add(_listening, [this](auto...) { refresh(); });
  onMenusChange(_listening, [this] { refresh(); });
  refresh();
}

void MenuGameMain::refresh() {
  const auto menus = existing<UIHierarchyManager>();
  // Without a manager there is no menu to count, so the controls may show.
  ChangeDisplayShortcut(!menus || menus->GetMenuHierarchyCount() == 0);
}

void MenuGameMain::ChangeDisplayShortcut(bool shown) {
  const bool hasScript = callIfSet(uiSurroundings().scriptRunning);
  // A true from the caller isn't enough: a running script or the open list still hides them.
  for (auto& controls : _controls) controls->show(shown && !hasScript && !isMenuListOpen());
  for (auto& view : _views) view->show(!hasScript);
  if (auto speech = existing<ScriptLog>()) speech->hideNpcName(isMenuListOpen());
  const bool isLent = hasScript && _isPadLent;
  // Has to follow the loop, which has just hidden all controls for the script. The pad's group
  // must be the first.
  if (isLent) _controls.front()->show(true);
  constexpr float kUsual = 56, kAboveSpeech = 340;
  // Set on each call, so the pad drops back to its usual height as soon as it is no longer lent.
  _pad->setPosition({_pad->position().x, isLent ? kAboveSpeech : kUsual});
}

void MenuGameMain::lendPad(bool isLent) {
  if (std::exchange(_isPadLent, isLent) != isLent) refresh();
}

void MenuGameMain::onStep() {
  // The functions below follow the player's pointer without asking again.
  if (!Player::Instance()) return;
  showOnlineStatus();
  showAilments();
  showFaith();
}

void MenuGameMain::showOnlineStatus() {
  const int32 known = customer().part<OnlineStatuses>().of(customer().loginAvatarUuid);
  // Only 1 to 7 are shown; 0, a negative number or 8 all become 0, which hides the icon.
  const int32 status = known > 0 && known <= 7 ? known : 0;
  if (!_shownStatus.isNew(status)) return;
  _hasOnlineStatus(status != 0);
  _onlineStatusIcon(onlineStatusIcon(status));
}

/// Beside the list of menus; else it would cover the scene.
void MenuGameMain::showFaith() {
  const auto& faith = customer().part<Faith>();
  // With the list closed the id is 0, so opening and closing it counts as a change below and
  // writes or empties the text.
  const int8 id =
      featureConfig().isUseFaith == 1 && isMenuListOpen() ? faith.nowFaithId() : int8(0);
  const int32 level = Player::Instance()->status.bLevel;
  if (!_shownFaith.isNew(id, level, faith.highestLevel(), faith.now().level)) return;
  _faith(id ? getRString("faith_info_display_format"_text, level, faith.highestLevel(),
                         NativeConnection::GetGodNameShort(id), faith.now().level)
            : "");
}

void MenuGameMain::showAilments() {
  listAilments(SkillManager::GetAbnormalCondition(), _entries);
  listStocks(_always);
  const int32 magic = featureConfig().isUseHighWizardSkillAdjustment170531 == 1
                          ? Player::Instance()->m_lastUseGreateMagicSkillID
                          : 0;
  for (const int32 last : {magic, SkillManager::gauge(Gauge::StarArtsComboID)})
    if (last) _always.push_back(last);
  // Copied only once _always is complete, so that its entries are in both lists handed to the
  // display.
  std::ranges::copy(_always, std::back_inserter(_entries));
  _ailments->show(customer().loginAvatarUuid, _entries, _always);
}

}  // namespace morva
