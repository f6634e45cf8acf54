/*
 * Carries a trade from the invitation to its end. tradeWith() asks the player, waits for the last
 * trade to be over and invites the other; the menu then gathers the offer in _choice and _own.
 * decide() sends it, has both offers confirmed and waits for the result, while watch() runs beside
 * it and closes the menu when time is up. They share the state behind trade(), which changes while
 * they wait, so it is tested anew afterwards. onDestroy() cancels whatever isn't idle.
 */
#include "features/trade/menu_item_trade.h"

#include "battle/monster_manager.h"
#include "bridge/chara_id.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/at_end.h"
#include "features/item/item_inventory_display.h"
#include "features/target/actions.h"
#include "features/trade/window_item_trade_confirm.h"
#include "foundation/localized_text.h"
#include "net/client_socket.h"
#include "net/deed.h"
#include "net/requests/trade.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/news.h"
#include "state/party.h"
#include "state/status.h"
#include "state/trade.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_input_number.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

Trade& trade() { return customer().part<Trade>(); }

bool areBothAt(Trade::State state) {
  return trade().own.state == state && trade().other.state == state;
}

// Items go through add(), so equal ones are merged and split into places just as in the player's
// own offer.
TradeTerms offerOfOther() {
  const auto& offer = trade().other.offer;
  TradeTerms terms{.playerUuid = trade().targetuuid, .money = offer.money, .items = {}};
  for (const auto& packet : offer.itemArray.array) terms.add(Item(packet), packet.GetNum());
  return terms;
}

/// Until it holds. False when the player has had enough of waiting.
Task<bool> waitFor(bool (*condition)(), std::string message, Ref<SceneObject> owner,
                   CancelToken token) {
  if (condition()) co_return true;
  auto block = InputBlock::raise();  // who taps twice has tapped once
  const auto window = co_await CreateWindowAsync<WindowConfirm>({.TitleText = "tradeing"_text,
                                                                 .MessageText = std::move(message),
                                                                 .ButtonText = "cancel"_text,
                                                                 .UseBackKeyControll = false},
                                                                owner);
  block.release();
  const AtEnd close([window] {
    if (window) window->Destory();
  });
  // The Ref turns null once the window is gone. The condition is asked again below, so if it came
  // to hold at that same moment the result is still true.
  co_await until([&] { return condition() || !window; }, token);
  co_return condition();
}

/// The player has something to do with them already.
bool isAcquaintance(int32 uuid) {
  return customer().part<Party>().find(uuid) || customer().part<Friends>().find(uuid) ||
         customer().part<Guild>().find(uuid) || customer().part<ChatRoom>().find(uuid);
}

/// Somebody else has asked the player, who hasn't had the time to answer yet.
bool isAskedByAnother(int32 uuid) {
  return trade().own.state == Trade::ST_REQUEST && !trade().isLeft && trade().targetuuid != uuid;
}

// The first reason that applies is the one told in the log: away from a battlefield, a stranger
// asked during a fight gives "targetmenu_other_trade", not "targetmenu_battle_trade".
bool mayTradeWith(int32 uuid) {
  const char* refusal = AreaManager::Instance()->isBattleField() ? "targetmenu_partyfield"_text
                        : !isAcquaintance(uuid)                  ? "targetmenu_other_trade"_text
                        : InCombatPlayer()                       ? "targetmenu_battle_trade"_text
                        : isAskedByAnother(uuid)                 ? "trade_asked"_text
                                                                 : nullptr;
  if (refusal) textLog().say(MSG_ERROR, refusal);
  return !refusal;
}

Task<bool> tradeWith(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  const std::string question = getRString("invite_group_trade_dialog"_text, whom.shownName());
  // The server ends a trade without saying which: it would be the new one.
  const auto isLastOver = [] { return !trade().isLeft; };
  // Each step runs only if the one before succeeded. mayTradeWith() is asked twice, since a fight
  // or another's request may have begun while the player read the question or waited.
  if (!mayTradeWith(whom.uuid) || !co_await agrees(asTyped(question), menu, "trade"_text) ||
      !co_await waitFor(isLastOver, getRString("trade_trickster"_text), menu, token) ||
      !mayTradeWith(whom.uuid) || !co_await inviteToTrade(whom.uuid, menu, token))
    co_return false;
  MenuCreater::CreateMenuAsync("UI_Menu_ItemTrade");  // in place of this one
  throw Cancelled();
}

const auto trading = playerActions({{eEditType::ItemTrade, "trade"_text, {}, {}, tradeWith}});

}  // namespace

// The wait lasts as long as the own state is ST_INVITE, so the state has to be that from the
// sending on. Only ST_ITEMLIST afterwards counts as agreement.
Task<bool> inviteToTrade(int32 partner, Ref<SceneObject> owner, CancelToken token) {
  SendTradeInvite(partner);
  // Withdraws the invitation if the player stops waiting or the token is cancelled. After an
  // answer the state is no longer ST_INVITE, and nothing is sent.
  const AtEnd giveUp([] {
    if (trade().own.state == Trade::ST_INVITE) SendTradeCancel();
  });
  co_await waitFor([] { return trade().own.state != Trade::ST_INVITE; },
                   getRString("trade_trickster"_text), owner, token);
  co_return trade().own.state == Trade::ST_ITEMLIST;
}

Task<bool> MenuItemTrade::InitializeAsync() {
  using enum ItemBag::Menu;
  using enum ItemBag::Filter;
  _trading.emplace(object());
  _own.playerUuid = customer().loginAvatarUuid;
  if (const auto partner = neighbourOf(trade().targetuuid))
    _partner(ConvertCharaID::getDistinctName(partner->m_name, trade().targetuuid));
  _inventory->SettingItemInventory(
      {.ActiveCategoryList = {MENU_HEAL, MENU_USE, MENU_COLLECT, MENU_EQUIP, MENU_CRYSTA},
       .ItemListFilter = MENU_FILTER_TRADEABLE | MENU_FILTER_EQUIP | MENU_FILTER_SEAL |
                         MENU_FILTER_DRESSUP | MENU_FILTER_WEAPON_ISCRYSTA,
       .SelectItemCallBack = bind(this, &MenuItemTrade::offer),
       .SkipFunctionSelectItemFlag = true,
       .Choice = _choice,
       .PossibleSelectElementNum = int32(TradeTerms::kMostItems),
       .PossibleSelectLimitCallback =
           [this](const ItemRef&) { tell("trade_limit"_text, object(), "trade"_text); },
       .UseItemNameColorType = StallColor});
  showOffer();
  onChange(CHANGE_FLAG::STATUS).add(_listening, bind(this, &MenuItemTrade::showOffer));
  co_await UIHierarchyMenu::InitializeAsync();
  // Not awaited: it runs on beside the menu, and would otherwise hold up the opening until the
  // trade is over.
  watch();
  co_return true;
}

void MenuItemTrade::onDestroy() {
  UIHierarchyMenu::onDestroy();
  // Agreed to but not done, with the connection closed: whether the trade went through can't be
  // known here.
  if (trade().isAgreedTo && !trade().isDone() && !clientSocket().Tcp().isOpen()) logTradeInDoubt();
  if (trade().own.state != Trade::ST_IDLE || trade().other.state != Trade::ST_IDLE)
    SendTradeCancel();
}

Task<> MenuItemTrade::watch() {
  constexpr double kLongest = 180, kGrace = 5;
  const auto isOver = [] { return areBothAt(Trade::ST_IDLE) || !Player::Instance()->isAlive(); };
  if (!co_await until(isOver, kLongest, whileAlive())) {
    // After 180 the own state is no longer ST_ITEMDECIDE, so confirm() takes its window down. If
    // the trade still isn't over 5 later, the menu goes anyway, at 185 in all, and onDestroy()
    // sends the cancel.
    trade().own.state = Trade::ST_TIMEOUT;
    co_await until(isOver, kGrace, whileAlive());
  }
  Destory();
}

// ---- The player's offer

void MenuItemTrade::offer(const ItemRef& item, int32 count) {
  _choice->set(*item, count);
  showOffer();
}

/// As much as there still is of what was chosen.
void MenuItemTrade::showOffer() {
  // _choice is what counts for the items, and _own.items is worked out from it anew. take() leaves
  // _own.money alone, which offerMoney() sets.
  _own.take(*_choice);
  _offer->show(_own.items, {column([](const ItemRef& item) { return item->getStallName(); }),
                            column([](const ItemRef& item) { return item->userSelectNum; })});
  _money(fillText("{0:N0}", _own.money));
  _held(fillText("{0:N0}", customer().part<PlayerStatus>().status.bMoney));
}

Task<> MenuItemTrade::offerMoney() {
  _own.money =
      co_await ask<WindowInputNumber>({.WindowTitle = "rezuv"_text,
                                       .Current = _own.money,
                                       .Max = customer().part<PlayerStatus>().status.bMoney},
                                      object());
  showOffer();
}

// ---- Agreeing

Task<> MenuItemTrade::decide() {
  const auto wait = [this](bool (*condition)()) {
    return waitFor(condition, getRString("group_trade_waiting"_text), object(), whileAlive());
  };
  showOffer();
  const TradeTerms given = _own;  // the bag may lose it before the trade is over
  SendTradeDecision(given.packet());
  // A round ends without agreement when the other's offer changed while the window was open; the
  // next one waits until both have decided and shows the new offer. A refusal doesn't come back
  // here, as confirm() throws.
  for (bool isAgreed = false; !isAgreed;) {
    if (!co_await wait([] { return areBothAt(Trade::ST_ITEMDECIDE); })) co_return Destory();
    isAgreed = co_await confirm(given, offerOfOther());
  }
  SendTradeFinalDecision(whileAlive());
  if (!co_await wait([] { return trade().isDone(); })) co_return Destory();
  trade().Init();
  SendTradeCancel();  // the server wants to hear that it is over
  Destory();
}

Task<bool> MenuItemTrade::confirm(TradeTerms given, TradeTerms received) {
  // Shared with the window's callback, which may be held longer than this coroutine runs. Empty
  // until the player answers.
  const auto answer = std::make_shared<std::optional<bool>>();
  // If otherOffers is 2 now and becomes 3, the window shows an outdated offer, so isShown() fails
  // and it closes.
  const int32 shown = trade().otherOffers;
  const auto isShown = [=] {
    return areBothAt(Trade::ST_ITEMDECIDE) && trade().otherOffers == shown;
  };
  auto block = InputBlock::raise();  // deciding again would send the offer again
  const auto window = co_await CreateWindowAsync<WindowItemTradeConfirm>(
      {std::move(given), std::move(received), [=](bool yes) { *answer = yes; }}, object());
  block.release();
  const AtEnd close([window] {
    if (window) window->Destory();
  });
  co_await until([&] { return *answer || !isShown(); }, whileAlive());
  // An empty optional doesn't equal false, so only a no ends the trade here, not a changed offer.
  if (*answer == false) {
    Destory();
    throw Cancelled();
  }
  // A yes that meets a changed offer is no agreement, and decide() goes round again.
  co_return isShown();
}

}  // namespace morva
