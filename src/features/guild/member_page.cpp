// Who is in the guild, what they have written on its board, and what the player can do to them. The
// first tap on somebody only chooses them.
#include "bridge/chara_id.h"
#include "bridge/options.h"
#include "features/guild/answers.h"
#include "features/guild/board_readings.h"
#include "features/guild/member_edit.h"
#include "features/guild/rights.h"
#include "features/guild/window_guild_board.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "net/requests/friend_status.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/guild.h"
#include "state/guild_member_order.h"
#include "state/jobs.h"
#include "state/news.h"
#include "text/typed_text.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/status_names.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

const Guild& group() { return customer().part<Guild>(); }
int32 ownUuid() { return customer().loginAvatarUuid; }

class GuildMemberPage : public Component {
 public:
  // Listens before it asks, so that no change is missed. The list is shown at once with what is
  // known; readBoard() runs on and shows it again when the board's stamps are there.
  void onStart() override {
    for (auto change :
         {CHANGE_FLAG::GUILD, CHANGE_FLAG::GUILD_INFO, CHANGE_FLAG::PLAYER_ONLINE_STATUS})
      onChange(change).add(_listening, bind(this, &GuildMemberPage::show));
    // Asked once, for those who are members at this moment. The page is drawn anew on
    // PLAYER_ONLINE_STATUS.
    std::vector<int32> uuids;
    for (const auto& who : group().members) uuids.push_back(who.avataruuid);
    RequestMultiPlayerOnlineStatus(uuids);
    show();
    readBoard();
  }

  void sort() {
    // The order is stored before show(), which lists sortedMembers() afresh.
    WindowCreater::LoadWindowTemplateAsync(
        "UI_Window_GuildMemberSort", object(), [page = Ref(this)](UIHierarchyWindow& window) {
          window.SetTransmitData({.CallBack = [page](int32 order) {
            chooseMemberOrder(order);
            page->show();
          }});
        });
  }
  void promote() { promoteAsync(); }
  void others() {
    WindowCreater::LoadWindowTemplateAsync("UI_Window_GuildOthersMenu", object(), {});
  }

  MEMBERS(GuildMemberPage, Component, _list, _promotion, sort, promote, others)

 private:
  // Compared with the action number in the list's choice, so the order of these matters.
  enum Action { ListSelect, BoardSelect };

  // The columns carry no names and are told apart by their order: name, chosen, level and job,
  // rank, presence, whether there is a board to open, whether its words are new. One put in
  // between shifts those after it.
  void show() {
    _list->show(sortedMembers(),
                {column([](const MemberPacket& who) {
                   return ConvertCharaID::getName(who.name, who.avataruuid);
                 }),
                 column([this](const MemberPacket& who) { return who.avataruuid == _selected; }),
                 column([](const MemberPacket& who) {
                   return getRString("character_status_lv") + std::to_string(who.level) + "  " +
                          jobName(who.job);
                 }),
                 column([](const MemberPacket& who) {
                   // Ranks up to FG_GENERAL are left blank, so that the higher ones stand out.
                   return who.authority > MemberPacket::FG_GENERAL
                              ? GroupManager::guildRank(who.authority).name
                              : "";
                 }),
                 column(presenceOf), column([](const MemberPacket& who) {
                   // The player's own board can be opened even when empty, or they could never
                   // write the first words on it.
                   return who.avataruuid == ownUuid() || hasWords(who.avataruuid);
                 }),
                 column([this](const MemberPacket& who) { return isNew(who.avataruuid); })},
                [this](const MemberPacket& who, ListChoice choice) { choose(who, choice.action); });
    _promotion(group().about.assignmentFlag == 1);
  }

  // A member without an entry in OnlinePeople reads as offline, whatever the reason the entry is
  // missing.
  static std::string presenceOf(const MemberPacket& who) {
    if (!customer().part<OnlinePeople>().has(who.avataruuid)) return getRString("offline"_text);
    return onlineStatusNote(who.avataruuid, options().OnlineStatusMenuGuildDispFlag);
  }

  void choose(const MemberPacket& who, int32 action) {
    // exchange() stores the new choice and gives back the old one. With _selected at 0, a tap on
    // member 7 compares 0 with 7 and stops; the second tap compares 7 with 7 and goes on. A tap on
    // member 9 then starts over. This holds for the board's button as well as for the row.
    if (std::exchange(_selected, who.avataruuid) != who.avataruuid) return;
    if (action == BoardSelect)
      openBoard(who.avataruuid);
    else if (who.avataruuid != ownUuid())
      openMemberEdit(who.avataruuid, who.name, object());
  }

  // ---- The board

  Task<> readBoard() {
    co_await RequestGuildBoard(whileAlive());
    if (!co_await RequestGuildBoardTimeStamps(whileAlive())) co_return;
    _readings.emplace();
    show();
  }

  static std::string wordsOf(int32 member) { return get(group().board, member); }
  // Words that trim away to nothing count as none.
  static bool hasWords(int32 member) { return !Trim2(wordsOf(member), TRIM_CHAT).empty(); }
  // The order of the tests matters: _readings may be empty and stamp may be end(), and both are
  // used in the last test.
  bool isNew(int32 member) const {
    const auto stamp = group().boardStamps.find(member);
    return _readings && member != ownUuid() && hasWords(member) &&
           stamp != group().boardStamps.end() && !_readings->isRead(member, stamp->second);
  }

  // Marked as read when the board is opened, before the window is answered. One's own words are
  // never new to oneself, so they need no mark.
  Task<> openBoard(int32 member) {
    if (member != ownUuid() && _readings) _readings->markRead(member, group().boardStamps);
    const auto words = co_await ask<WindowGuildBoard>(
        {.Member = member, .MessageText = wordsOf(member)}, object());
    co_await agreed(WriteOnGuildBoard(words, whileAlive()), object());
  }

  // ---- The buttons

  Task<> promoteAsync() {
    const std::string question = GetLocalizeStringByKeys(
        {"guild_m_not_where"_text, "guild_m_change_you"_text, "are_you_change_guild_m"_text}, "\n");
    if (co_await agrees(question, object(), "master_promotion"))
      co_await awaited(GuildPromote(whileAlive()).showsItself());
  }

  Ref<ListScroll> _list;
  UIEvent<bool> _promotion;  // the guild needs another master
  // A uuid, not a row, so the choice survives another order of the list; 0 is nobody.
  int32 _selected = 0;
  std::optional<BoardReadings> _readings;  // none until the server has told of all words
};

}  // namespace
}  // namespace morva
