/*
 * Fills the top bar in two ways. In each step onStep writes the values of the panel that fits
 * _type, while callbacks from menus, windows and scripts refresh the buttons as something changes.
 * SetHeaderDisplayType is where _type changes, and it brings panels and both buttons in line with
 * it. Other code reaches the bar through the functions that onCreate puts into uiSurroundings. The
 * callback of the list of menus has to wait for onStart.
 */
#include "hud/header_game_main.h"

#include "battle/targeting.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "engine/ui/sprite.h"
#include "features/item/item_manager.h"
#include "features/zuridodur/zuridodur.h"
#include "foundation/game_colors.h"
#include "foundation/local_time.h"
#include "foundation/localized_text.h"
#include "hud/island_side.h"
#include "hud/menu_list_display.h"
#include "hud/text_log_display.h"
#include "script/quest/quest_manager.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/faith.h"
#include "state/guild.h"
#include "state/island.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "state/zuridodur.h"
#include "text/game_master_name.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

constexpr int32 kLogLinesBesideList = 4;

bool isAnyMenuOpen() {
  const auto menus = existing<UIHierarchyManager>();
  return menus && menus->GetMenuHierarchyCount() > 0;
}

// Gives the log back its usual look: messages of all kinds, 4 lines while the list of menus is
// open, otherwise as many as the player chose.
void resetLog() {
  if (auto log = existing<TextLogDisplay>()) log->showUsually(MSG_ALL);
  textLog().setCurrentDisplayLimitLogLine(isMenuListOpen() ? kLogLinesBesideList
                                                           : +options().GameMainTextLogRowCount);
}

/// None while players don't have any, or this one hasn't.
const Faith* faithOf() {
  // Points into the customer's own state and is no copy, so it is fetched anew in each step.
  const auto& faith = customer().part<Faith>();
  return featureConfig().isUseFaith == 1 && faith.nowFaithId() != 0 ? &faith : nullptr;
}

/// Of the status that experience goes to; 0 while it goes to none.
int32 trainedLevel() {
  const auto& growth = customer().part<Zuridodur>();
  return NativeConnection::checkZuridodur() ? growth.released(growth.release.mode) : 0;
}

// A whole of 0 or less gives 0 in place of a division by it. The result isn't capped: 150 of 100
// is 1.5.
float share(int32 part, int32 whole) { return whole > 0 ? float(part) / float(whole) : 0; }

// The first kind that matches is used; a shortcut of another kind, or none selected, does nothing.
void useShortcut(Player& player) {
  const auto shortcut = selectedShortcut()();
  if (!shortcut) return;
  if (shortcut->isSkill())
    player.setM_useSkill(shortcut->Id, shortcut->Value);
  else if (shortcut->isItem())
    ItemManager::Instance()->useItemByID(shortcut->Id);
  else if (shortcut->Type == TYPE_ITEM_EQUIP)
    player.EquipItem(shortcut->Id);
  else if (shortcut->Type == TYPE_EMOTION)
    player.SetShortcutEmotion({.shortcutID = shortcut->Id, .checksSeal = true});
}

}  // namespace

void HeaderGameMain::onCreate() {
  Singleton::onCreate();
  auto& around = uiSurroundings();
  // These functions look the header up at each call and don't hold `this`, so they may be called
  // when it is gone; the type is then PlayerStatus.
  around.headerType = [] {
    const auto header = existing<HeaderGameMain>();
    return header ? header->displayType() : HeaderDisplayType::PlayerStatus;
  };
  around.setHeaderType = [](HeaderDisplayType type) {
    if (auto header = existing<HeaderGameMain>()) header->SetHeaderDisplayType(type);
  };
  around.setTextLogLines = [](int32 lines) { textLog().setCurrentDisplayLimitLogLine(lines); };
  auto menus = existing<UIHierarchyManager>();
  if (!menus) return;
  menus->OnChangedScriptManagerExeFlagAction.add(_listening,
                                                 [this](bool runs) { _isWithoutScript(!runs); });
  menus->OnChangedWindowHierarchyCountAction.add(_listening, [this] { refreshChatButton(); });
}

void HeaderGameMain::onStart() {
  if (auto list = existing<MenuListDisplay>())  // which is created after this
    list->OnChangedMenuActiveAction.add(_listening, [this] {
      refreshMenuButton();
      refreshChatButton();
    });
  // The callback reports only changes, so the state at the start is read once here.
  _isWithoutScript(!callIfSet(uiSurroundings().scriptRunning));
  // The type may have been set before the start. Applying it again also gives panels and buttons
  // their first state.
  SetHeaderDisplayType(_type);
}

void HeaderGameMain::SetHeaderDisplayType(HeaderDisplayType type) {
  using enum HeaderDisplayType;
  _type = type;
  // Only the two island types touch these buttons, which disappear while things are moved; with
  // other types they stay as they were.
  if (type == IslandStatus || type == IslandMoveObject) _buttons->show(type == IslandStatus);
  if (type != IslandMoveObject)  // which leaves the panels as they are
    for (size_t i = 0; i < _panels.size(); ++i) _panels[i]->show(i == size_t(type));
  // After the new _type is stored, as both refreshes read it.
  refreshMenuButton();
  refreshChatButton();
}

void HeaderGameMain::SwitchMenuListActive() {
  auto list = existing<MenuListDisplay>();
  const bool isOnIsland = NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME;
  // An open menu takes the tap for itself, and whether the list of menus is active doesn't change.
  if (isAnyMenuOpen()) {
    if (isOnIsland) list->SetListType(MenuListDisplay::Island);
    existing<UIHierarchyManager>()->TopSubHierarchy();
    return refreshMenuButton();
  }
  list->SetMenuListActive(!list->IsMenuActive());
  // Asked again after the switch, so this is the new state: just opened, it shows the main list;
  // just closed on an island, it returns to the island's list.
  if (list->IsMenuActive())
    list->showMainList();
  else if (isOnIsland)
    list->SetListType(MenuListDisplay::Island);
}

void HeaderGameMain::refreshMenuButton() {
  using enum HeaderDisplayType;
  const bool isMenuOpen = isAnyMenuOpen();
  const bool closes = isMenuOpen || isMenuListOpen();
  _menuIcon(Sprite::load(closes ? "close" : "menu"));
  _menuButton->setTag(closes ? "back" : "");  // for who taps through to the field
  _menuButton->setActive(_type != Hidden && _type != IslandLoginSelectStatus);
  _isFieldOpen(!isMenuOpen && !isMenuListOpen());
  // With a menu open the log is left alone, so that a number of lines set through setTextLogLines
  // lasts until the menu closes.
  if (!isMenuOpen) resetLog();
}

void HeaderGameMain::refreshChatButton() {
  const auto menus = existing<UIHierarchyManager>();
  // With a menu open the top one decides, otherwise the type. The pointer needs no test here,
  // since isAnyMenuOpen is true only if the manager exists.
  const bool isAllowed = isAnyMenuOpen() ? menus->GetTopMenuHierarchyHeaderChatButtonUseFlag()
                                         : _type != HeaderDisplayType::Hidden;
  _chatButton->setActive(isAllowed && uiSurroundings().openChatKeyboard && !isMenuListOpen() &&
                         !MenuCreater::IsLoaded() && !isTutorialMenuMode());
}

void HeaderGameMain::OnTargetYourself() {
  auto player = Player::Instance();
  if (isMenuListOpen() || !player) return;
  const auto& aim = target();
  // The player's own avatar can be aimed at as either type, so both count, provided that the id is
  // the player's.
  const bool isPlayer = aim.type == Target::SELF || aim.type == Target::VICINAGE;
  if (!isPlayer || aim.id != customer().loginAvatarUuid || !aim.isShown) {
    setTarget(Target::SELF, customer().loginAvatarUuid);
    return;
  }
  // Lets go of the aim even when no shortcut is selected, so the tap after this one aims again.
  target().isShown = false;
  useShortcut(*player);
}

void HeaderGameMain::onStep() {
  // Loading is watched here in each step, as no callback for it is registered.
  if (_isMenuLoading.isNew(MenuCreater::IsLoaded())) refreshChatButton();
  const auto now =
      std::chrono::floor<std::chrono::minutes>(clock().wallTime()).time_since_epoch().count();
  // Compares whole minutes, so the text is put together once a minute and not in each frame.
  if (_shownMinute.isNew(now)) _time(formatTime(localNow(), "HH:mm"));
  if (_type == HeaderDisplayType::PlayerStatus) showPlayer();
  if (_type == HeaderDisplayType::GuildStatus) showGuild();
  if (_type == HeaderDisplayType::IslandStatus || _type == HeaderDisplayType::IslandMoveObject)
    showIsland();
}

void HeaderGameMain::showPlayer() {
  const auto player = Player::Instance();
  if (!player) return;
  const auto& status = player->status;
  const auto* faith = faithOf();
  // Faith goes first: with one, the trained level isn't even asked for.
  const int32 trained = faith ? 0 : trainedLevel();
  // A trained level replaces the usual one, while faith adds to it: level 90 with a highest faith
  // level of 5 reads 95, and a trained level of 40 reads 40.
  const int32 level = trained ? trained : status.bLevel + (faith ? faith->highestLevel() : 0);
  _name(player->m_name);
  if (_shownLevel.isNew(level))
    _level(getRString("character_status_lv"_text) + std::to_string(level));
  _mp(status.bMP);
  _mpRatio(share(status.bMP, status.maxMP));
  _expRatio(faith
                ? share(faith->now().exp, Faith::nextExp(faith->now().level))
                : share(customer().part<PlayerStatus>().status.bExperience, player->getNextExp()));

  const uint32 ailment = GetConditionAbnormalColorType(SkillManager::GetAbnormalCondition());
  // White stands for no ailment. Only then may a game master's yellow, or the level's colour for
  // faith or training, appear; an ailment colours both outputs alike.
  const bool isWell = ailment == COLOR_WHITE;
  const Color color =
      Color::argb(isWell && isGameMasterName(player->m_name) ? uint32(COLOR_YELLOW) : ailment);
  _levelColor(isWell && faith     ? Color::argb(COLOR_FAITH)
              : isWell && trained ? Color::argb(COLOR_YELLOW)
                                  : color);
  _conditionColor(color);
}

/// Who has left the guild meanwhile still reads how it was.
void HeaderGameMain::showGuild() {
  const auto& guild = customer().part<Guild>();
  if (!guild.find(customer().loginAvatarUuid)) return;
  _guildName(guild.about.guildname);
  _guildColor(Color::argb(shownGuildColor(uint32(guild.nameColor))));
  if (_shownGuildLevel.isNew(guild.state.state.level))
    _guildLevel(getRString("guild_status_lv"_text) + std::to_string(guild.state.state.level));
  if (_shownMembers.isNew(guild.members.size()))
    _guildPeople(fmt::format("{}/{}", guild.members.size(), Guild::GuildMemberMax));
  _guildExp(float(guild.levelRatio()));
}

void HeaderGameMain::showIsland() {
  using namespace NativeConnection;
  const auto place = islandScene();
  const auto [count, most] =
      place == ISLAND_SCENE_EDIT ? islandSide().things() : IslandSide::Things();
  const auto& host = customer().part<IslandState>().owner.name;
  // The texts below depend on these four values alone. Whatever else they come to depend on must
  // be added here, or they would stay as they were.
  if (!_shownIsland.isNew(place, count, most, host)) return;
  _islandThings(most ? fmt::format("{}  {}/{}", getRString("island_obj"_text), count, most) : "");
  // While the owner's name is still empty the general text is shown; once it is there, host counts
  // as new and the text is written again.
  const bool isGuest = place == ISLAND_SCENE_INVIT && !host.empty();
  _islandMode(place == ISLAND_SCENE_GAME   ? ""
              : place == ISLAND_SCENE_EDIT ? getRString("island_now_edit"_text)
              : isGuest                    ? getRString("format_who_island"_text, host)
                                           : getRString("island_now_invit"_text));
}

}  // namespace morva
