// The player's mails.
#include <set>

#include "features/friend_block/block.h"
#include "features/mail/window_received_mail.h"
#include "features/mail/window_report_user.h"
#include "features/mail/window_write_mail.h"
#include "foundation/localized_text.h"
#include "net/requests/mail.h"
#include "state/customer.h"
#include "state/mail.h"
#include "ui/awaited.h"
#include "ui/icons.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/undisturbed.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

using MailKey = std::pair<int32, std::string>;  // a refreshed list may have it in another row
MailKey keyOf(const Mail& mail) { return {mail.head.fromavataruuid, mail.head.sendtime}; }

std::shared_ptr<Sprite> iconOf(const Mail& mail) { return icon(mail.icon()); }
bool isRead(const Mail& mail) { return mail.head.unread == 0; }
std::string dayOf(const Mail& mail) { return mail.sent().GetDateTimeText("M/d"); }

std::vector<Mail> mails() {
  // The list, its count and every deletion work on the first 100 titles at most, as all of them
  // start from here.
  constexpr size_t kMost = 100;
  std::vector<Mail> all;
  for (const auto& title : customer().part<Mailbox>().titles.value() | std::views::take(kMost))
    all.emplace_back(title);
  return all;
}

// The titles live in the customer's Mailbox; the menu keeps only the keys of the chosen and the
// marked mails and looks them up anew each time. read() fetches the titles, show() redraws list
// and buttons, showButtons() the buttons alone.
class MenuMailPost : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    // Registered before the first read(), so a change of the titles redraws the list, whoever
    // asked for them.
    customer().part<Mailbox>().titles.watchChanges(
        _listening, [this](const std::vector<TitlePacket>&) { show(); });
    _marking.emplace(object(), [this] { return !_marked.empty(); });
    co_await read();
    co_return co_await UIHierarchyMenu::InitializeAsync();
  }

  Task<> read() {
    co_await awaited(RequestMailTitleList(whileAlive()));
    show();
  }

  Task<> openChosen() {
    const auto mail = chosen();
    if (!mail) co_return;
    // The key is kept, as another mail may be chosen during the waits.
    const auto key = mail->key();
    const auto answer = co_await awaited(RequestMailBody(key, whileAlive()));
    if (!answer) co_return;
    Mail opened(*answer);
    // The constructor made this item from id and count alone; the packet brings the whole one.
    // Without an answer, or if no item can be made of it, the plain one stays.
    if (opened.item)
      if (const auto item = co_await awaited(RequestMailItemInfo(key, whileAlive())))
        if (auto whole = MakeItemFromItemPacket(*item)) opened.item = whole;
    // The titles are fetched again before the window opens, and once more if it answers yes.
    co_await read();
    if (co_await askIfWanted<WindowReceivedMail>({opened}, object())) co_await read();
  }

  void write() { CreateWindow<WindowWriteMail>({}, object()); }
  // Needs a chosen mail, as report() does; _fromPlayer is off without one.
  Task<> block() { co_await registerPlayer(chosen()->head.fromavataruuid, object(), whileAlive()); }
  Task<> report() {
    const auto head = chosen()->head;
    co_await ask<WindowReportUser>({{head.fromavataruuid, head.name}}, object());
  }

  /// First out of marking.
  void back() { _marks ? toggleMarking() : Destory(); }

  // ---- To delete several, the player marks them first
  void toggleMarking() {
    // Either way the player starts without marks or choice, so the next tap only chooses.
    _marks = !_marks;
    _marked.clear();
    _chosen = {};
    show();
  }

  // Only picks which mails are meant; removeAll() takes the test by value and does the waiting.
  Task<> remove() {
    if (!_marks)
      return removeAll("receive_message_delete_one"_text, "recvmes_really_delete"_text,
                       [this](const Mail& mail) { return keyOf(mail) == _chosen; });
    return removeAll("receive_message_delete_selected"_text,
                     "receive_message_delete_select_messages"_text,
                     [this](const Mail& mail) { return _marked.contains(keyOf(mail)); });
  }
  Task<> removeRead() {
    return removeAll("receive_message_delete_opened"_text,
                     "receive_message_delete_opened_check"_text, isRead);
  }

  MEMBERS(MenuMailPost, UIHierarchyMenu, back, _list, _count, _hasChoice, _fromPlayer, _canRemove,
          _hasRead, _marksLabel, _showsHint, read, openChosen, write, block, report, toggleMarking,
          remove, removeRead)

 private:
  Task<> removeAll(const char* title, const char* question,
                   std::function<bool(const Mail&)> isMeant) {
    // The keys are gathered before the question, so a mail that comes in meanwhile isn't deleted
    // with them.
    std::vector<PrimalKeyPacket> keys;
    bool losesGifts = false;
    for (const auto& mail : mails())
      if (isMeant(mail)) keys.push_back(mail.key()), losesGifts |= mail.itemsLeft() > 0;
    if (keys.empty() || !co_await agrees(deletionQuestion(question, losesGifts), object(), title))
      co_return;
    const auto answer = co_await removeMails(std::move(keys), whileAlive());
    // After a late or failed answer the marks stay, so the player can try again. The result is
    // read only if the answer isn't late.
    if (!answer.isLate && answer->result == 0) _marks = false, _marked.clear();
    co_await read();
  }

  // Gives a copy, which outlasts a refresh of the list; empty once the mail is gone.
  std::optional<Mail> chosen() const {
    for (const auto& mail : mails())
      if (keyOf(mail) == _chosen) return mail;
    return std::nullopt;
  }

  /// The second tap opens it, or marks it.
  void choose(const Mail& mail) {
    // exchange() gives the earlier choice. The first tap on a mail chooses it, the second opens it
    // or, while marking, marks it; at a third erase() finds the mark and takes it away.
    if (std::exchange(_chosen, keyOf(mail)) == keyOf(mail)) {
      if (!_marks)
        openChosen();
      else if (!_marked.erase(_chosen))
        _marked.insert(_chosen);
    }
    showButtons();
  }

  void show() {
    const auto all = mails();
    // Marks of mails that are gone would keep _canRemove on with nothing left to delete.
    std::erase_if(_marked, [&](const MailKey& key) {
      return std::ranges::find(all, key, keyOf) == all.end();
    });
    _list->show(all,
                {column([](const Mail& mail) { return mail.title(/*inList=*/true); }),
                 column([this](const Mail& mail) { return keyOf(mail) == _chosen; }),
                 column(iconOf), column(&Mail::sender), column(dayOf),
                 column([this](const Mail& mail) { return _marked.contains(keyOf(mail)); })},
                bind(this, &MenuMailPost::choose));
    _count(getRString("post_count"_text, all.size()));
    showButtons();
  }
  void showButtons() {
    const auto mail = chosen();
    _hasChoice(mail && !_marks);
    _fromPlayer(mail && !_marks && mail->isFromPlayer());
    // While marking, deletion goes by the marks, otherwise by the chosen mail, just as in
    // remove().
    _canRemove(_marks ? !_marked.empty() : mail.has_value());
    _hasRead(std::ranges::any_of(mails(), isRead));
    _marksLabel(_marks ? "receive_message_mark_end"_text : "receive_message_mark"_text);
    _showsHint(_marks);
  }

  Ref<ListScroll> _list;
  UIEvent<std::string> _count, _marksLabel;
  UIEvent<bool> _hasChoice, _fromPlayer, _canRemove, _hasRead, _showsHint;
  MailKey _chosen;
  bool _marks = false;
  std::set<MailKey> _marked;
  std::optional<Undisturbed> _marking;
};

const auto inMenus = menuRows({{17, COMMUNITY_LIST, "post"_text, "UI_Menu_MailPost"}});

}  // namespace
}  // namespace morva
