/*
 * Opens a window for a money box, in which the player moves money, turns it into tickets and back,
 * or gets offered more room. The balance is shared through deposit(), and now() joins it with
 * purse and tickets into a MoneyBox. show() draws from that whenever status, items or the balance
 * change. move() and convert() first see that no money request is open, then ask the player, and
 * leave the request to settle(), which writes the new balance and so brings on show() again.
 */
#include "island/money/window_island_rezuv_box.h"

#include "bridge/connection.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "island/money/window_rezuv_calculator.h"
#include "island/things/use_thing.h"
#include "net/requests/billing.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/item.h"
#include "state/money_box.h"
#include "state/news.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "text/amounts.h"
#include "ui/awaited.h"
#include "ui/in_app/direct_shop.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_text_list_index_select.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

bool isJapanese() { return Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN; }

/// The shop counts the Japanese worlds in another order.
int32 worldForShop() {
  const int32 world = servers().worldNumber;
  if (!isJapanese()) return world;
  // World 3 becomes 1, 2 stays 2, and 1, like any other number, becomes 3.
  return world == 3 ? 1 : world == 2 ? 2 : 3;
}

/// A golden one is its owner's alone.
void openMoneyBox(const Ref<IslandObject>& box) {
  using namespace NativeConnection;
  // typeOf() takes every item but kNormalBox for a golden one, so a new kind of box would be
  // refused to guests as well.
  const auto type = MoneyBox::typeOf(box->item());
  if (type == MoneyBox::NORMAL || islandScene() != ISLAND_SCENE_INVIT)
    CreateWindow<WindowIslandRezuvBox>({.Type = type});
  else
    tell("not_used_atm"_text, box->object());
}
// At namespace scope, so that the use is set up at the start of the program and not by the window.
const auto moneyBoxes = thingUses({{IslandObject::MONEY_BOX, openMoneyBox}});

// A reference to the shared value itself: assigning to it is how load() and settle() reach those
// who watch it.
auto& deposit() { return customer().part<Deposit>().told; }

/// Until it has come nobody knows what there is to move.
bool isMoneyUnderway() {
  return isStillAsked(PI_DepositMoney, PI_PickupMoney, PI_ExchangeRezuvToMoneyTicket,
                      PI_ExchangeDepositRezuvToMoneyTicket, PI_ExchangeMoneyTicketToRezuv,
                      PI_ExchangeMoneyTicketToDepositRezuv);
}

}  // namespace

Task<bool> WindowIslandRezuvBox::InitializeAsync() {
  _isGold(_type == MoneyBox::GOLD);
  for (auto news : {CHANGE_FLAG::STATUS, CHANGE_FLAG::ITEM})
    onChange(news).add(_listening, [this] { show(); });
  // Emptied before the window listens and before load() asks, so that an old balance does not pass
  // for a new one.
  deposit() = std::nullopt;  // nobody counts in what was there last time
  deposit().watch(_listening, [this](const auto&) { show(); });
  const bool isReady = co_await UIHierarchyWindow::InitializeAsync();
  // Not awaited: the window opens without the balance, and a slow or failing answer does not hold
  // it up.
  load();
  co_return isReady;
}

Task<> WindowIslandRezuvBox::load() {
  // Asks again as long as the player agrees to it. After a no the balance stays unknown, and with
  // it the buttons that move money stay off.
  while (!co_await awaited(RequestDepositMoney(whileAlive()), nullptr)) {
    deposit() = std::nullopt;
    if (!co_await agrees("deposit_com_error"_text, object(), "")) co_return;
  }
}

MoneyBox WindowIslandRezuvBox::now() const {
  // While nothing is told, balance and expansions read as 0, which looks like an empty box.
  // Whoever must tell the two apart asks deposit()->has_value(). The result is a snapshot, so take
  // a new one after each wait.
  const auto told = deposit()->value_or(GetDepositMoneyPacketRes{});
  return {.type = _type,
          .balance = told.money,
          .expansions = told.useTicketNum,
          .purse = customer().part<PlayerStatus>().status.bMoney,
          .tickets = customer().part<ItemBag>().getItemAllSlotNum(MoneyBox::kTicket)};
}

/// New tickets need room in the bag, too.
int32 WindowIslandRezuvBox::most(const MoneyConversion& way) const {
  const int32 most = way.most(now());
  if (!way.makesTickets) return most;
  const Item ticket(GetItemData(MoneyBox::kTicket));
  // Whichever is less: with money for 2 tickets but a bag that takes 1, the answer is 1.
  return std::min(most, customer().part<ItemBag>().packing().room(ticket));
}

void WindowIslandRezuvBox::show() {
  const MoneyBox box = now();
  const bool isTold = deposit()->has_value();
  _balance(isTold ? amountText(box.balance) : "-");
  // A balance above the capacity gives a negative room, which is shown as 0.
  _room(isTold ? amountText(std::max<int64>(box.room(), 0)) : "-");
  _purse(amountText(box.purse));
  _deposit->SetInteractable(isTold && box.mostDeposit() > 0);
  _pickUp->SetInteractable(isTold && box.mostWithdrawal() > 0);
  // Indexed by makesTickets: [false] is for tickets into money, [true] for money into tickets. One
  // possible way is enough: with an empty box, a purse of 2,000,000,000 still makes one ticket, so
  // _create is on.
  bool isPossible[2] = {};
  for (const auto& way : MoneyConversion::all())
    isPossible[way.makesTickets] |= isTold && most(way) > 0;
  _exchange->SetInteractable(isPossible[false]);
  _create->SetInteractable(isPossible[true]);
}

/// The player goes on with what is there by then. The server tells it, too, but later.
Task<> WindowIslandRezuvBox::settle(BoxAnswer request, int64 balance) {
  const auto answer = co_await answeredInTime(std::move(request));
  // An answer of 0 is a success. An empty one equals neither 0 nor a refusal, so the balance stays
  // as it was and nothing is told here.
  if (answer == 0) deposit() = GetDepositMoneyPacketRes{now().expansions, balance};
  if (answer.value_or(0) != 0) co_await IslandWords::tellRefusal(object());
}

Task<> WindowIslandRezuvBox::move(bool intoBox) {
  // An unanswered request would still change the balance, and the limits below would be reckoned
  // from the old one.
  if (isMoneyUnderway()) co_return;
  const MoneyBox box = now();
  const int64 amount = co_await ask<WindowRezuvCalculator>(
      {.Message = "money_bank_input_rezuv"_text,
       .LabelCurrent =
           intoBox ? "money_bank_possession_rezuv"_text : "money_bank_deposit_title"_text,
       .LabelEdit = intoBox ? "money_bank_deposit_rezuv"_text : "money_bank_pickup_rezuv"_text,
       .CurrentValue = intoBox ? box.purse : box.balance,
       .Max = intoBox ? box.mostDeposit() : box.mostWithdrawal()},
      object());
  // Confirming without typing anything gives 0, which is not sent.
  if (amount < 1)
    co_return co_await tell(
        intoBox ? "money_bank_deposit_dialog_title"_text : "money_bank_pickup_dialog_title"_text,
        object());
  // Money may have moved while the calculator was open, so the limit is reckoned anew. If 400 was
  // typed and the purse has since fallen to 300, no request is made.
  if (isOutdated(amount > (intoBox ? now().mostDeposit() : now().mostWithdrawal()))) co_return;
  // settle() gets the balance to expect after a success: 1,000 in the box and 300 put in give
  // 1,300, and 300 taken out give 700.
  co_await settle(intoBox ? RequestMoneyIntoBox(amount, whileAlive())
                          : RequestMoneyOutOfBox(amount, whileAlive()),
                  now().balance + (intoBox ? amount : -amount));
}

// ---- Tickets

Task<MoneyConversion> WindowIslandRezuvBox::chooseWay(bool makesTickets) {
  // Both lists are filled in step, so that the index chosen by name finds its way. It counts only
  // the ways offered here, not the rows of all().
  std::vector<MoneyConversion> ways;
  std::vector<std::string> names;
  for (const auto& way : MoneyConversion::all()) {
    if (way.makesTickets != makesTickets || most(way) < 1) continue;
    ways.push_back(way);
    names.push_back(getRString(way.name));
  }
  const int32 chosen = co_await ask<WindowTextListIndexSelect>(
      {.HeaderText =
           makesTickets ? "money_bank_create_money_ticket"_text : "money_bank_convert_rezuv"_text,
       .TextList = std::move(names)},
      object());
  co_return ways[size_t(chosen)];
}

/// 0 when the player goes back.
Task<int32> WindowIslandRezuvBox::chooseCount(MoneyConversion way) {
  // Going back gives an empty answer, and the 0 made of it ends the inner loop of convert(). Since
  // Min is 1, a real count cannot be taken for it.
  const auto count = co_await askIfWanted<WindowInputNumber>(
      {.WindowTitle = way.makesTickets ? "money_bank_create_money_ticket"_text
                                       : "money_bank_convert_rezuv"_text,
       .Message = way.question,
       .UnderMessage = getRString("rezuv_exchange_dialog_rezuv_value"_text, 1) + " " +
                       amountText(MoneyBox::kTicketValue),
       .Min = 1,
       .Max = most(way)},
      object());
  co_return count.value_or(0);
}

Task<bool> WindowIslandRezuvBox::wants(MoneyConversion way, int32 count) {
  const MoneyBox box = now();
  // For 2 tickets from a normal box with 3,000,000,000, the lines are 2,000,000,000 in value,
  // 2,000,000 commission and 998,000,000 left.
  const std::pair<std::string, int64> lines[] = {
      {getRString("rezuv_exchange_dialog_rezuv_value"_text, count), count * MoneyBox::kTicketValue},
      {getRString("rezuv_exchange_dialog_commission"_text, count), count * box.commission()},
      {getRString("rezuv_exchange_dialog_sum_rezuv"_text), way.result(box, count)},
  };
  std::string message = getRString("rezuv_exchange_dialog_title_value"_text, count);
  for (const auto& [name, amount] : lines) message += "\n" + name + "  " + amountText(amount);
  return agrees(
      message, object(),
      way.makesTickets ? "ticket_exchange_dialog_title"_text : "rezuv_exchange_dialog_title"_text);
}

/// Each step leads back to the one before it.
Task<> WindowIslandRezuvBox::convert(bool makesTickets) {
  if (isMoneyUnderway()) co_return;
  for (;;) {
    const MoneyConversion way = co_await chooseWay(makesTickets);
    // A no in wants() asks for the count again, and a count of 0 leads back to chooseWay(). Only a
    // yes gets to settle(). Ways that use the purse pass on the present balance, as they leave the
    // box alone.
    while (const int32 count = co_await chooseCount(way))
      if (co_await wants(way, count))
        co_return co_await settle(way.request(_type, count, whileAlive()),
                                  way.isInBox ? way.result(now(), count) : now().balance);
  }
}

Task<> WindowIslandRezuvBox::offerExpansion() {
  // Without a told balance the expansions would read as 0, and a fully expanded box would be
  // offered more.
  if (!deposit()->has_value()) co_return co_await IslandWords::tellSilence(object());
  const int32 most = featureConfig().moneyBankUseMaxTicketNum;
  if (now().expansions >= most) co_return co_await tell("not_expansion_message"_text, object());
  co_await awaited(RequestPremiumBox(kPatience.seconds, whileAlive()));
  const auto owned = customer().part<PremiumBox>().count(MoneyBox::kExpansionTicket);
  // Not knowing how many tickets the player owns, it offers nothing rather than one too many.
  if (!owned) co_return;
  const auto ticket = GetItemData(MoneyBox::kExpansionTicket);
  // Who already has a ticket is told so, and the shop is not offered.
  if (*owned > 0)
    co_return co_await tell(getRString("money_bank_expansion_owned"_text, ticket->name), object());
  // The full capacity is one unit more than the expansions: with most at 4 it is 5 billions, or 50
  // hundred millions in Japanese.
  const int32 units = isJapanese() ? (most + 1) * 10 : most + 1;  // a hundred million, a billion
  if (co_await ask<WindowYesNoSelect>(
          {.Message = getRString("ticket_sales_promotion_dialog"_text, ticket->name, units),
           .YesButtonText = "check_buy_yes"_text,
           .NoButtonText = "check_buy_no"_text},
          object()))
    openDirectShop({.world = worldForShop(), .goods = 2});
}

}  // namespace morva
