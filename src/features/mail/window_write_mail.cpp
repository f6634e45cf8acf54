/*
 * Lets the player compose a mail, with a receiver and an item that can be changed until it is
 * sent. The choosers alter _to, _gift and _count, and show() brings the labels up to date after
 * each change. What is typed is kept under the name from kind(), which depends on receiver and
 * answered title, so that name has to follow when the receiver changes. send() checks, asks,
 * sends, and then closes or clears what has gone out.
 */
#include "features/mail/window_write_mail.h"

#include "engine/base/at_end.h"
#include "features/item/window_item_inventory_select.h"
#include "features/mail/mail.h"
#include "features/target/actions.h"
#include "features/target/window_involved_user_select.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "net/requests/mail.h"
#include "state/bag.h"
#include "state/customer.h"
#include "text/word_check.h"
#include "ui/awaited.h"
#include "ui/left_off.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

// Turns the result into the line for the player. An error outside the table keeps the general
// failure text, and only success ends the kept writing.
AnswerWords wordsOfSending(const ResultPacket& answer, const std::vector<std::string>& sent) {
  constexpr std::pair<MailError, const char*> kRefusals[] = {
      {ERR_TargetLost, "sendmes_fail_lost"_text},
      {ERR_MailboxFull, "sendmes_fail_full"_text},
      {ERR_Item, "sendmes_fail_item"_text},
      {ERR_Ban, "ban_mes"_text},
  };
  if (answer.result == ERR_Success) {
    endSent(sent);
    return {.text = "sendmes_send_message"_text, .isLogged = true};
  }
  const char* why = "sendmes_fail"_text;
  for (const auto& [error, text] : kRefusals)
    if (answer.result == error) why = text;
  return {.text = why, .isGood = false};
}

Task<bool> writeMail(TargetPlayer whom, Ref<SceneObject> menu, CancelToken) {
  CreateWindow<WindowWriteMail>({.TargetUUID = whom.uuid, .TargetName = whom.name}, menu);
  co_return true;
}

const auto writing =
    playerActions({{eEditType::TargetSendMail, "targetmenu_write_letter"_text, {}, {}, writeMail}});

}  // namespace

void WindowWriteMail::SetTransmitData(const WindowTransmitData& data) {
  _to = data.TargetUUID, _toName = data.TargetName;
  _title->characterLimit = 16;
  _body->characterLimit = 112;
  _title->setPlaceholder(getRString("sendmes_title"));
  _body->setPlaceholder(getRString("sendmes_text"));
  // An answer to "Hello" starts as "Re:Hello", shortened to the limit set above, which is why the
  // limit has to be set first.
  if (!data.TargetTitle.empty())
    _title->setTextSilently(shortened("Re:" + data.TargetTitle, _title->characterLimit));
  _isToAnybody = !_to;
  // Taken from the field after it is filled, so it holds the shortened "Re:" title. This and
  // _isToAnybody must be set before kind() is called below.
  _answered = _title->text;
  keepWriting(object(), kind(), {_title, _body});
  show();
}

std::string WindowWriteMail::kind() const {
  // A letter opened without a receiver stays plain "letter" even after one is chosen. Otherwise
  // receiver and title tell the texts apart, as in "letter 7 Re:Hello".
  return _isToAnybody ? "letter" : fmt::format("letter {} {}", _to, _answered);
}

void WindowWriteMail::show() {
  // A name known now replaces the one given; if none is known, the old one stays.
  if (const auto known = knownPlayer(_to); !known.name.empty()) _toName = known.name;
  _receiver(TargetPlayer{_to, _toName}.shownName());
  _item(_gift
            ? fmt::format("{} {}{}", _gift->getStallName(), _count, getRString("sendmes_quantity"))
            : "");
}

Task<> WindowWriteMail::chooseReceiver() {
  using enum WindowInvolvedUserSelect::eFindType;
  const int32 chosen =
      co_await ask<WindowInvolvedUserSelect>({.ActiveTypeList = {Party, Feiend, Guild}}, object());
  // Zero means that nobody was chosen and keeps the receiver. The name is cleared because it
  // belongs to the former one, and show() looks up the new. The writing is then kept under the new
  // name instead of being started afresh.
  if (chosen) _to = chosen, _toName.clear(), keepWritingAs(object(), kind());
  show();
}

Task<> WindowWriteMail::chooseItem() {
  using enum ItemBag::Menu;
  using enum ItemBag::Filter;
  using enum ItemInventoryDisplay::eFunctionType;
  co_await CreateWindowAsync<WindowItemInventorySelect>(
      {.SelectItemCallBack =
           [self = Ref(this)](ItemRef item, int32 count) {
             // It may have been used up meanwhile.
             if (!self || !item || !customer().part<ItemBag>().findItemByUUID(item->uuid)) return;
             self->_gift = item, self->_count = count;
             self->show();
           },
       .InventorySetting = {.ActiveCategoryList = {MENU_USE, MENU_HEAL, MENU_COLLECT, MENU_EQUIP,
                                                   MENU_CRYSTA},
                            .ActiveFunctionList = {Preview, Lock, MailAttachedItem},
                            .ItemListFilter = MENU_FILTER_TRADEABLE | MENU_FILTER_EQUIP |
                                              MENU_FILTER_DISPOSEABLE | MENU_FILTER_NOTSALE |
                                              MENU_FILTER_SEAL | MENU_FILTER_DRESSUP |
                                              MENU_FILTER_WEAPON_ISCRYSTA,
                            .UseItemNameColorType = StallColor}},
      object());
}

Task<> WindowWriteMail::send() {
  // A receiver and a body are required; an empty title is let through.
  if (_body->text.empty() || !_to) {
    co_await ask<WindowConfirm>({.MessageText = "sendmes_input_need_text", .ButtonText = "close"},
                                object());
    co_return;
  }
  // The pending request is tested first, so the player isn't asked to confirm something that can't
  // go out yet.
  if (isStillAsked(PI_MailWrite) ||
      !co_await agrees("sendmes_really_send", object(), "sendmes_send"))
    co_return;
  // Built after consent, from what the fields hold by then. Without a gift, type and subData are
  // both 0.
  const WritePacket mail{.targetavataruuid = _to,
                         .title = cleaned(_title->text),
                         .body = cleaned(_body->text),
                         .type = int8(_gift ? 1 : 0),
                         .subData = _gift ? _gift->uuid : 0,
                         .itemnum = int8(_count)};
  echoToGameMaster(_to, mail.title,
                   _gift ? fmt::format("{}({})_{}", _gift->getName(), _gift->uuid, _count) : "",
                   mail.body);
  // Copies to compare with later, as the player can change everything while the answer is awaited.
  // They hold the typed texts, since the cleaned ones might differ from the fields.
  const auto [to, gift, count, title, body] =
      std::tuple(_to, _gift, _count, std::string(_title->text), std::string(_body->text));
  const AtEnd unheard(tellIfCutOff);
  const auto answer = co_await awaited(SendMail(mail, whileAlive()), object(), wordsOfSending,
                                       std::vector{title, body});
  // After a refusal everything stays in place for another try.
  if (answer->result != ERR_Success) co_return;
  if (!answer.isLate) co_return Destory();
  if (_gift == gift && _count == count) _gift = nullptr, _count = 0;  // the player may write on
  // Text is cleared only if receiver and wording are both unchanged. If the player has meanwhile
  // turned to someone else, even the same words stay, as they are now meant for that receiver.
  if (_to == to && _title->text == title) _title->setText("");
  if (_to == to && _body->text == body) _body->setText("");
  show();
}

}  // namespace morva
