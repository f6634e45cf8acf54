// In which the player reads what they have been asked to do, or what their guild has, and gives
// quests up.
#include "script/quest/menu_mission_and_quest_list.h"

#include "features/guild_home/moving.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/guild_quest.h"
#include "net/requests/mission.h"
#include "script/quest/missions.h"
#include "script/quest/quest_entries.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/guild_shop.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

using Goal = QuestEntry::Goal;

std::string orElse(const std::string& text, const char* key) {
  return text.empty() ? getRString(key) : text;
}
// An empty text has a placeholder in its place, which is drawn half clear whatever colour was
// asked for.
Color colorOf(const std::string& text, GameColor color = COLOR_WHITE) {
  return Color::argb(text.empty() ? COLOR_HALFCLEAR : color);
}

std::string nameOf(const QuestEntry& entry) {
  return orElse(entry.title, entry.isMission ? "quest_condition_no_mission"_text
                                             : "quest_condition_no_quest"_text);
}
// Only a mission that exists gets a placeholder here. A missing one has said so in its title
// already.
std::string subtitleOf(const QuestEntry& entry) {
  return entry.exists() && entry.isMission
             ? orElse(entry.subtitle, "quest_condition_no_mission"_text)
             : entry.subtitle;
}

std::string progressOf(const Goal& goal) {
  return goal.target.empty()
             ? ""
             : getRString("string_format_value_separator_value_3_digits", goal.now, goal.max);
}
Color colorOfTarget(const Goal& goal) {
  // The type is the index, so the colours must follow the order of QuestGoal::Type. A new type
  // needs one here, or the read goes past the end.
  constexpr GameColor kColors[] = {COLOR_WHITE, COLOR_LIMEGREEN, COLOR_SCARLET};  // by type
  return colorOf(goal.target, kColors[goal.type]);
}

bool isMember() { return !customer().part<Guild>().members.empty(); }

// Each refresh reads the entries anew from the stores. showEntries fills the list for the current
// tab and ends with showChosen, which fills the details. The choice is kept as an id, because
// pointers into the entries die with each reading.
class MenuMissionAndQuestList : public UIHierarchyMenu {
 public:
  // To be called before InitializeAsync, which selects the tab by it.
  void beginWithGuilds() { _isGuilds = true; }
  Task<bool> InitializeAsync() override {
    if (isMember()) RequestGuildQuestVersion();
    const auto refresh = bind(this, &MenuMissionAndQuestList::showEntries);
    QuestManager::Instance()->CheckChangeFlagActionQuest.add(_listening, refresh);
    // Goals that ask for items are counted in the bag, so a change there alters the entries, too.
    for (const auto change : {CHANGE_FLAG::ITEM, CHANGE_FLAG::GUILD_QUSET_UPDATE})
      onChange(change).add(_listening, refresh);
    // False is index 0, the player's own quests; true is index 1, which chooseTab takes for the
    // guild's.
    _tabs->SelectButton(_isGuilds);
    showEntries();
    return UIHierarchyMenu::InitializeAsync();
  }

  void chooseTab(ButtonExpansionGroup::ButtonData tab) {
    if (std::exchange(_isGuilds, tab.index == 1) == _isGuilds) return;
    // Both tabs use 0 for the mission, and nothing here keeps their quest numbers apart, so an old
    // choice could mark the wrong entry.
    _chosen = kNone;
    showEntries();
    _list->toStart();
  }
  Task<> pressHome() {
    if (co_await enterGuildHome(object(), whileAlive())) Destory();
  }
  void pressGiveUp() {
    // giveUp takes copies: a refresh while it waits for the player's answer replaces the entries,
    // and this pointer dies.
    if (const auto* quest = chosen()) giveUp(quest->number, quest->title);
  }

  MEMBERS(MenuMissionAndQuestList, UIHierarchyMenu, _tabs, _list, _goals, _hasChoice, _canGiveUp,
          _needsGuild, _hasHome, _home, _message, chooseTab, pressHome, pressGiveUp)

 private:
  static constexpr int32 kNone = -1, kMission = 0;  // quests have numbers
  static int32 idOf(const QuestEntry& entry) { return entry.isMission ? kMission : entry.number; }

  // Null when nothing is chosen or the entry has gone. The pointer holds until showEntries runs
  // again.
  const QuestEntry* chosen() const {
    const auto found = std::ranges::find_if(_entries, [this](const QuestEntry& entry) {
      return entry.exists() && idOf(entry) == _chosen;
    });
    return found == _entries.end() ? nullptr : &*found;
  }

  void showEntries() {
    _entries = _isGuilds ? readGuildQuests() : readOwnQuests();
    // readGuildQuests puts the mission first in every case, so there is one to erase. Without a
    // guild the list is then empty.
    if (_isGuilds && featureConfig().isUseGuildQuestAuto == 1) _entries.erase(_entries.begin());
    _needsGuild(_isGuilds && !isMember());
    _hasHome(_isGuilds && isMember() && featureConfig().isUseGuildQuestAuto == 1);
    _home(getRString("guildquest_now_guild_point",
                     customer().part<PrivateGuildPoint>().value.value()));
    _list->show(
        _entries,
        {column(nameOf), column([](const QuestEntry& entry) { return colorOf(entry.title); }),
         column(subtitleOf), column([this](const QuestEntry& entry) {
           // Blank places have number 0, which is the mission's id as well. Without exists() they
           // would be marked along with it.
           return entry.exists() && idOf(entry) == _chosen;
         })},
        [this](const QuestEntry& entry) {
          if (!entry.exists()) return;
          _chosen = idOf(entry);
          showChosen();
        });
    showChosen();
  }

  void showChosen() {
    const auto* entry = chosen();
    _hasChoice(entry != nullptr);
    _canGiveUp(entry && !entry->isMission && !_isGuilds);
    if (!entry) return;
    // Slashes have become line breaks by now, so a message of "//" counts as blank, too.
    const bool isBlank = entry->message.find_first_not_of('\n') == std::string::npos;
    _message(isBlank ? "quest_nodetail"_text : entry->message);
    _goals->show(entry->goals, {column([](const Goal& goal) {
                                  return orElse(goal.key, "quest_condition_no_key_item"_text);
                                }),
                                column([](const Goal& goal) { return colorOf(goal.key); }),
                                column([](const Goal& goal) {
                                  return orElse(goal.target, "quest_condition_no_target"_text);
                                }),
                                column(colorOfTarget), column(progressOf)});
  }

  /// The list changes when the server says so.
  Task<> giveUp(int32 number, std::string title) {
    if (!co_await agrees(title + '\n' + getRString("quest_destroy"), object(), "quest_giveup"))
      co_return;
    // Dropping the choice hides the details and the button at once, though the quest stays listed
    // until the stores change.
    _chosen = kNone;
    showEntries();
    co_await awaited(SendQuestGiveup(QuestManager::QUEST_GIVEUP_ADD_ID + number, whileAlive())
                         .tellsIfLate(logIfDone, getRString("quest_giveup"_text)));
  }

  Ref<ButtonExpansionGroup> _tabs;
  Ref<ListScroll> _list, _goals;
  UIEvent<bool> _hasChoice, _canGiveUp, _needsGuild, _hasHome;
  UIEvent<std::string> _home;     // the player's guild points, on the way to spend them
  UIEvent<std::string> _message;  // or its key

  bool _isGuilds = false;  // the tab
  std::vector<QuestEntry> _entries;
  int32 _chosen = kNone;
};

const auto inMenus =
    menuRows({{10, CHARACTER_LIST, "quest_menu"_text, "UI_Menu_MissionAndQuestList"}});

}  // namespace

// The cast to a reference throws std::bad_cast if the menu is of another class, so the name given
// here must lead to a MenuMissionAndQuestList.
void openGuildQuests() {
  if (!isMember()) return textLog().say(MSG_ERROR, "guild_no_join");
  MenuCreater::CreateMenuAsync("UI_Menu_MissionAndQuestList", {}, [](UIHierarchyMenu& menu) {
    dynamic_cast<MenuMissionAndQuestList&>(menu).beginWithGuilds();
  });
}

}  // namespace morva
