// Rooms to chat in: to make one or to find one, and to lead or leave one's own. What is said there
// stands in the message log.
#include "engine/ui/text/rich_text.h"
#include "features/chat/player_chat_input.h"
#include "features/group/room_form.h"
#include "features/group/trade.h"
#include "features/group/window_room_member.h"
#include "features/group/window_room_setting.h"
#include "features/target/window_involved_user_select.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "hud/text_log_display.h"
#include "net/requests/group.h"
#include "state/account_ban.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/group.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/ui_surroundings.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// The live state, not a copy: it can change during any co_await, so what has to be compared
// afterwards must be copied before.
ChatRoom& room() { return customer().part<ChatRoom>(); }

/// As the search knows them.
struct PasswordChoice {
  const char* label;
  // The number sent with the search. It is not the place in the table: the first choice sends 1
  // and the second 0.
  int16 wire;
};
constexpr PasswordChoice kPasswords[] = {
    {"group_pass_none"_text, 1}, {"group_pass_either"_text, 0}, {"group_pass_only"_text, 2}};
// From 0, which is every kind, to 4. Has to match the number of categories that groupCategory
// knows, which shows any other as 0.
constexpr int32 kCategoryChoices = 5;

std::string titleOf(const GroupNewListUnit& found) { return found.room.title; }
std::string detailsOf(const GroupNewListUnit& found) {
  return fmt::format("{} / {} / {}/{}", getRString(groupCategory(found.room.category)),
                     found.room.leadername, found.room.num, found.room.maxnum);
}
bool isLocked(const GroupNewListUnit& found) { return found.room.password != 0; }

TargetPlayer playerOf(const GroupMemberUnit& member) { return {member.avataruuid, member.name}; }
std::string memberName(const GroupMemberUnit& member) { return playerOf(member).shownName(); }
std::string memberLevel(const GroupMemberUnit& member) {
  return getRString("character_status_lv") + std::to_string(member.level);
}
// Red goes before the leader's colour, so a blocked leader is red. Blocking counts here only while
// the setting is 1.
Color colorOf(const GroupMemberUnit& member) {
  const bool isBlocked =
      featureConfig().SecondroupChat == 1 && customer().part<BlockList>().has(member.avataruuid);
  return Color::argb(isBlocked                           ? COLOR_RED
                     : room().isLedBy(member.avataruuid) ? COLOR_AQUABLUE
                                                         : COLOR_WHITE);
}

// A wrong password has two texts: one for a room that was found locked, and one for a room that
// was found open and yet refuses for its password.
AnswerWords wordsOfJoining(const ResultPacket& answer, const std::string& title, bool isLocked) {
  const char* words = answer.result == ChatRoom::ERR_SUCCESS     ? "group_join3"_text
                      : answer.result == ChatRoom::ERR_FULL      ? "group_err_full"_text
                      : answer.result != ChatRoom::ERR_WRONGPASS ? "group_not_join3"_text
                      : isLocked                                 ? "group_err_pass"_text
                                                                 : "group_err_pass_new"_text;
  return {.text = getRString(words, withoutColors(title)),  // the log reads colours
          .isGood = answer.result == ChatRoom::ERR_SUCCESS,
          .isTyped = true};
}

/// The room itself tells who enters it.
void logRefusal(const ResultPacket& answer, const std::string& title, bool isLocked) {
  if (answer.result != ChatRoom::ERR_SUCCESS) logWords(wordsOfJoining(answer, title, isLocked));
}

/// A yes shows, and the room tells it.
void tellIfKept(const ResultPacket& answer) {
  if (answer.result != 0) logDeed("group_menu_remove"_text, false);
}

// Shows one of two faces, outside or inside a room, and show() picks it from the ChatRoom state.
// Joining, making and leaving a room don't switch the face themselves: they send a request, and
// the change of state calls show(). The filters and the form belong to the menu alone.
class MenuGroupChat : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    // Whoever is in a room already gets its present state before the first drawing.
    if (room().isIn()) co_await awaited(ReadGroup(whileAlive()));
    onChange(CHANGE_FLAG::GROUP_CHAT).add(_listening, bind(this, &MenuGroupChat::show));
    showFilters();
    clearForm();
    // The listener runs only on a change, so the first drawing has to be asked for.
    show();
    co_return co_await UIHierarchyMenu::InitializeAsync();
  }
  void onDestroy() override {
    // show() may have narrowed the log to the room's lines, which would otherwise outlast the
    // menu.
    showLines(MSG_ALL);
    UIHierarchyMenu::onDestroy();
  }

  // ---- To a room
  Task<> create() {
    const auto setting = _form->read();
    // The form has told the player already what is wrong with the title.
    if (!setting) co_return;
    const auto whole = co_await withTerms(*setting, object());
    const std::string message = fmt::format(
        "{}\n{}\n{}\n{}{}", setting->title, getRString(groupCategory(setting->category)),
        setting->pass.empty() ? getRString("group_pass_none") : std::string(setting->pass),
        setting->maxnum, getRString("system_player"));
    if (hasTrade(whole.trade) ||  // which the player has seen already
        co_await agrees(asTyped(message), object(), "group_create"))
      co_await send(whole);
  }

  void stepCategory(int32 by) {
    // Adding the number of choices keeps the remainder from going negative: 0 by -1 gives (0 - 1 +
    // 5) % 5 = 4, and 4 by 1 gives 0.
    _category = (_category + by + kCategoryChoices) % kCategoryChoices;
    showFilters();
  }
  void stepPassword(int32 by) {
    constexpr int32 kChoices = std::size(kPasswords);
    // Goes round like the category: 0 by -1 gives 2, and 2 by 1 gives 0.
    _password = (_password + by + kChoices) % kChoices;
    showFilters();
  }

  Task<> search() {
    auto found =
        co_await awaited(SearchGroups(int16(_category), kPasswords[_password].wire, whileAlive()));
    // Without an answer the rooms found before stay listed.
    if (!found) co_return;
    // An empty answer clears the list too, before the player is told that there are none.
    showFound(found->array);
    _rooms->toStart();
    if (found->array.empty()) co_await tell("group_none_search", object());
  }

  // Takes the room by value, since the coroutine goes on after the click handler, whose reference
  // may be gone by then.
  Task<> join(GroupNewListUnit found) {
    // The pair is a temporary with copies in it; binding it to a reference keeps it alive until
    // the coroutine ends.
    const auto& [uuid, title] = std::pair(found.room.groupuuid, found.room.title);
    const std::string lock =
        getRString(isLocked(found) ? "group_pass_only"_text : "group_pass_none"_text);
    // A room with a trade shows its goods and money along with the question; any other gets a
    // plain yes or no.
    const bool enters =
        hasTrade(found.trade)
            ? co_await askAboutTrade(RoomTrade(found.trade), "group_trade_enter"_text, object(),
                                     fmt::format("{} / {} / {}", title, detailsOf(found), lock))
            : co_await agrees(asTyped(fmt::format("{}\n{}\n{}", title, detailsOf(found), lock)),
                              object(), "group_enter_room");
    if (!enters) co_return;
    std::string password;
    if (isLocked(found)) {
      password = co_await askForRoomPassword("group_enter_room", object());
      // Nothing typed can't open a locked room, so no request is sent.
      if (password.empty()) co_return;
    }
    // The outcome is told in one of two ways: a late answer goes to logRefusal, which is silent on
    // success, and one in time is shown over the menu below.
    const auto answer = co_await awaited(
        JoinGroup(uuid, password, whileAlive()).tellsIfLate(logRefusal, title, isLocked(found)));
    if (!answer.isLate) tellWords(wordsOfJoining(*answer, title, isLocked(found)), object());
  }

  // ---- In one
  void lookAtTrade() { askAboutTrade(RoomTrade(room().trade), nullptr, object()); }
  /// An agreement counts only from who has asked for the terms since they changed.
  Task<> trade() {
    if (co_await awaited(ReadGroup(whileAlive()))) co_await tradeInRoom(object());
  }
  void talk() { PlayerChatInput::Instance()->KeyBoardOpen(MSG_GROUP); }

  Task<> invite() {
    const int32 chosen = co_await ask<WindowInvolvedUserSelect>({}, object());
    // 0 means that nobody was chosen.
    if (chosen == 0) co_return;
    const auto whom = knownPlayer(chosen);
    if (whom.name.empty())
      textLog().say(MSG_ERROR, "group_lost_target"_text);
    else  // the server finds whom the player can't see
      co_await ExcutionEvent(eEditType::GroupInvitation, whom, object(), whileAlive());
  }

  Task<> change() {
    // A copy, so that the uuid from before the window can be compared with that of the room the
    // player is in afterwards.
    const auto about = room().about;
    const auto changed = co_await ask<WindowRoomSetting>(
        {{.category = about.category, .title = about.title, .maxnum = about.membermax}}, object());
    // Else it would be a new one, or another's.
    if (!isOutdated(room().about.groupuuid != about.groupuuid)) co_await send(changed);
  }

  Task<> leave() {
    if (!co_await agrees("group_dialog_remove", object(), "group_menu_remove")) co_return;
    co_await awaited(LeaveGroup(whileAlive()).tells(tellIfKept));
  }

  MEMBERS(MenuGroupChat, UIHierarchyMenu, _outside, _inside, _form, _rooms, _members, _categoryText,
          _passwordText, _title, _count, _canChange, _hasTrade, _canTrade, lookAtTrade, trade,
          create, stepCategory, stepPassword, search, talk, invite, change, leave)

 private:
  // Replaces the whole list; a click on a row starts joining that room.
  void showFound(const std::vector<GroupNewListUnit>& rooms) {
    _rooms->show(rooms, {column(titleOf), column(isLocked), column(detailsOf)},
                 [this](const GroupNewListUnit& one) { join(one); });
  }
  /// New settings travel like a new room.
  Task<> send(GroupNewSetting setting) {
    const auto answer =
        co_await awaited(CreateGroup(std::move(setting), whileAlive()).named("group_title"_text));
    // Success needs no words here, since the changed room redraws the menu.
    if (!answer.isLate && answer->result != ChatRoom::ERR_SUCCESS)
      co_await tell("group_err_setting"_text, object());
  }

  static void showLines(int32 type) {
    // There may be no log display, for instance while the menu is being torn down.
    if (auto log = TextLogDisplay::Instance()) log->showUsually(type);
  }

  void showFilters() {
    _categoryText(groupCategory(_category));
    _passwordText(kPasswords[_password].label);
  }

  /// Of the last one nothing is left to the next, and nothing stands half written behind a room.
  void clearForm() {
    // The form's categories start at 1, because 0 stands for every kind and makes sense only in a
    // search.
    _form->fill({.category = 1, .maxnum = ChatRoom::MEMBER_MAX});
    showFound({});
  }

  void show() {
    const auto& about = room().about;
    // True only when the player has come in or gone out since the last call. News from within the
    // same room, such as a new member, leaves the form and the list alone.
    if (std::exchange(_wasIn, room().isIn()) != room().isIn()) clearForm();
    _outside->show(!room().isIn());
    _inside->show(room().isIn());
    showLines(room().isIn() ? MSG_GROUP : MSG_ALL);
    _textLogLineLimit = room().isIn() ? 12 : 2;
    // The limit has to be set first, as it is what gets passed on here.
    callIfSet(uiSurroundings().setTextLogLines, _textLogLineLimit);
    _title(about.title);
    const auto count = fmt::format("{}/{}", about.member.size(), about.membermax);
    // Counts as full from the maximum upwards, so 4/4 is red and 3/4 is not.
    const bool isFull = int32(about.member.size()) >= about.membermax;
    _count(isFull ? AddTextColorTag(count, COLOR_RED) : count);
    _canChange(room().isLedBy(customer().loginAvatarUuid));
    _hasTrade(hasTrade(room().trade));
    // A trade takes two; tradeInRoom gives up below that as well.
    _canTrade(about.member.size() > 1);
    _members->show(about.member, {column(memberName), column(memberLevel), column(colorOf)},
                   bind(this, &MenuGroupChat::openMember));
  }

  void openMember(const GroupMemberUnit& member) {
    // The player's own row opens nothing.
    if (member.avataruuid != customer().loginAvatarUuid) openRoomMember(playerOf(member), object());
  }

  Ref<OpacityGroup> _outside, _inside;
  Ref<RoomForm> _form;
  Ref<ListScroll> _rooms, _members;
  UIEvent<std::string> _categoryText, _passwordText, _title, _count;
  UIEvent<bool> _canChange, _hasTrade, _canTrade;
  // Places in the lists of choices, not what is sent: the password goes through kPasswords first.
  int32 _category = 0, _password = 0;
  // Whether the player was in a room at the last show().
  bool _wasIn = false;
};

// Returns whether the menu was opened; if not, the log says why.
bool talkInGroup() {
  const bool isFree = mayTrade();
  if (isFree)
    MenuCreater::CreateMenuAsync("UI_Menu_GroupChat");
  else
    textLog().say(MSG_ERROR, "ban_mes"_text);
  return isFree;
}
// Runs while the globals are initialised, which is how the row gets into the list.
const auto inMenus =
    menuRows({{.id = 16, .list = COMMUNITY_LIST, .label = "group_title"_text, .act = talkInGroup}});

}  // namespace
}  // namespace morva
