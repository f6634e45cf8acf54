#include "hud/menu_game_main.h"

#include "characters/player.h"
#include "engine/object/existing.h"
#include "hud/icons.h"
#include "hud/menu_list_display.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/script_state.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"

namespace morva {
namespace {

/// What skills have in store, by the skill whose icon says so. It shows also when ailments don't.
struct Stock {
  int32 skill;
  int32 (*count)();
};
template <Gauge gauge>
int32 inGauge() {
  return SkillManager::gauge(gauge);
}
template <int32 ScriptState::* member>
int32 inScript() {
  return customer().part<ScriptState>().*member;
}
constexpr Stock kStocks[] = {
    {7133, inScript<&ScriptState::mOnesDouble>},
    {7072, inScript<&ScriptState::mMannaStock>},
    {7318, inScript<&ScriptState::mdeadlyPoisonBlade>},
    {20011, inGauge<Gauge::Necromance>},
    {7423, inGauge<Gauge::Sacrifice>},
    {7434, inGauge<Gauge::StarArtsStock>},
    {7487, inGauge<Gauge::TacticsCommand>},
    {7507, inGauge<Gauge::KujibunshinCount>},
    {7508, inGauge<Gauge::MoneyArtCount>},
};

}  // namespace

void MenuGameMain::onCreate() {
  const auto changed = [this](auto...) { refresh(); };
  if (auto menus = existing<UIHierarchyManager>()) {
    menus->OnChangedScriptManagerExeFlagAction.add(_listening, changed);
    menus->OnChangedAllHierarchyCountAction.add(_listening, changed);
  }
  if (auto list = existing<MenuListDisplay>())
    list->OnChangedMenuActiveAction.add(_listening, changed);
  refresh();
}

void MenuGameMain::refresh() {
  const auto menus = existing<UIHierarchyManager>();
  ChangeDisplayShortcut(!menus || menus->GetMenuHierarchyCount() == 0);
}

void MenuGameMain::ChangeDisplayShortcut(bool shown) {
  const bool hasScript = callIfSet(uiSurroundings().scriptRunning);
  for (auto& controls : _controls) controls->show(shown && !hasScript && !isMenuListOpen());
  for (auto& view : _views) view->show(!hasScript);
}

void MenuGameMain::onStep() {
  if (!Player::Instance()) return;
  showOnlineStatus();
  showAilments();
}

void MenuGameMain::showOnlineStatus() {
  const int32 known = customer().part<OnlineStatuses>().of(Player::Instance()->avatarUUID);
  const int32 status = known > 0 && known <= 7 ? known : 0;
  if (!_shownStatus.isNew(status)) return;
  _hasOnlineStatus(status != 0);
  _onlineStatusIcon(onlineStatusIcon(status));
}

void MenuGameMain::showAilments() {
  listAilments(SkillManager::GetAbnormalCondition(), _entries);
  _always.clear();
  for (const auto& stock : kStocks)
    if (stock.count() >= 1) _always.push_back(stock.skill);
  if (const int32 combo = SkillManager::gauge(Gauge::StarArtsComboID)) _always.push_back(combo);
  std::ranges::copy(_always, std::back_inserter(_entries));
  _ailments->show(Player::Instance()->avatarUUID, _entries, _always);
}

}  // namespace morva
