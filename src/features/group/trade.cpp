/*
 * Lets the leader of a chat room and a member swap items and money. RoomTrade turns the server's
 * terms into two sides, the gift from the leader and the wish from the partner. tradeInRoom has
 * the member pick items, sends them, shows both sides with a warning, and then sends the agreement
 * and waits for the partner. ChatRoom's offer number ties the steps together: it is noted at the
 * start, and the trade is dropped when the number has changed.
 */
#include "features/group/trade.h"

#include <ranges>

#include "bridge/chara_id.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/at_end.h"
#include "features/chat/chat_news.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/group.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/news.h"
#include "state/preset.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "ui/awaited.h"
#include "ui/items/item_row.h"
#include "ui/items/window_item_detailed_information.h"
#include "ui/items/window_item_list_select.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

const ChatRoom& tradeRoom() { return customer().part<ChatRoom>(); }
bool leadsRoom() { return tradeRoom().isLedBy(customer().loginAvatarUuid); }

// ---- What stands in its way. The server decides; the player is only warned.

bool isInUse(const Item& own) {
  // Locked, worn, or part of a dress-up preset.
  return own.isLock() || Player::Instance()->isEquipItem(own.uuid) || isDressupPreset(own.uuid);
}

/// Of what comes in stacks, there has to be enough for all places of that side. An alcrysta's
/// attack is its colour: those of another one don't help, but a wish without any takes them all.
const char* faultOf(const Item& item, const TradeSide& gives) {
  // What this side gives of the item in all its places, what the player has of it, and what of
  // that is not in use.
  int32 wanted = 0, held = 0, free = 0;
  const auto count = [&](const Item& own) {
    held += own.getHaveNum();
    if (!isInUse(own)) free += own.getHaveNum();
  };
  const auto isSame = [&](const Item& one) {
    return one.id == item.id && (!item.isAlcrysta() || !item.attack || one.attack == item.attack);
  };
  if (item.isStackable()) {
    // Two places with 3 each want 6 together, so with 5 in the bag both are at fault.
    for (const auto& one : gives.items) wanted += isSame(*one) ? one->userSelectNum : 0;
    for (const auto& own : customer().part<ItemBag>().findItemsByID(item.id))
      if (isSame(*own)) count(*own);
  } else {
    // A single piece is looked up by its own uuid, so another one of the same kind doesn't count.
    wanted = 1;
    if (const auto own = customer().part<ItemBag>().findItemByUUID(item.uuid)) count(*own);
  }
  // Lacking it goes before using it: with 3 wanted, 5 held and 2 free it is in use; with 2 held it
  // is not there.
  return held < wanted   ? "group_trade_not_there"_text
         : free < wanted ? "group_trade_in_use"_text
                         : nullptr;
}

bool canPay(const TradeSide& side) {
  return customer().part<PlayerStatus>().status.bMoney >= side.money;
}

// Null if nothing stands in the way. The first reason found is the one shown, items first, then
// money, then room in the bag.
const char* warningFor(const TradeSide& gives, const TradeSide& gets) {
  for (const auto& item : gives.items)
    if (const char* fault = faultOf(*item, gives)) return fault;
  if (!canPay(gives)) return "group_trade_too_poor"_text;
  // In 64 bits, so that the sum below can pass INT32_MAX without overflowing: 2,000,000,000 and
  // 200,000,000 are too much, unless at least 52,516,353 is given away.
  const int64 money = customer().part<PlayerStatus>().status.bMoney;
  if (money + gets.money - gives.money > INT32_MAX) return "group_trade_too_rich"_text;
  // What is given is taken out before anything comes in, so the places that it frees count.
  Packing bag = customer().part<ItemBag>().packing();
  for (const auto& item : gives.items) {
    // A copy, because the number is changed: of a stack of 10 with 3 to give, 3 have to go and not
    // 10.
    ItemPacket given = *item;
    if (item->isStackable()) given.slotnum = int16(item->userSelectNum);
    bag.take(given);
  }
  for (const auto& item : gets.items)
    if (!bag.add(*item, item->userSelectNum)) return "group_trade_no_room"_text;
  return nullptr;
}

// ---- The window

class WindowRoomTrade : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GroupChatRoomTrade_Confirm";
  struct WindowTransmitData {
    RoomTrade Trade;
    bool IsLeader = false;          // it is the player who gives the gift
    std::string Question, Warning;  // without a question there is nothing to decide
    std::string Room;
    std::function<void(bool)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) {
    _callBack = data.CallBack;
    // Remembers the offer that is on display. Once the room has another one, the window closes
    // with a no, so that a yes can't be meant for terms that the player hasn't seen.
    onChange(CHANGE_FLAG::GROUP_CHAT).add(_listening, [this, offer = tradeRoom().offer] {
      if (tradeRoom().offer != offer) answer(false);
    });
    // Marks in red apply to the player's own side alone: the gift for the leader, the wish for the
    // other one.
    show(*_gifts, _giftMoney, data.Trade.gift, data.IsLeader);
    show(*_wishes, _wishMoney, data.Trade.wish, !data.IsLeader);
    _question(data.Question);
    _warning(data.Warning);
    _room(data.Room);
    _decides(!data.Question.empty());
  }
  void enter() { answer(true); }
  void cancel() { answer(false); }

  MEMBERS(WindowRoomTrade, UIHierarchyWindow, _gifts, _wishes, _giftMoney, _wishMoney, _question,
          _warning, _room, _decides, enter, cancel)

 private:
  void show(ListScroll& list, UIEvent<std::string>& money, const TradeSide& side, bool isPlayers) {
    list.show(side.items, tradeRow(side, isPlayers), [this](const ItemRef& item) {
      CreateWindow<WindowItemDetailedInformation>({.Item = item}, object());
    });
    money(tradeMoney(side, isPlayers));
  }
  void answer(bool agrees) {
    // The callback is taken out before it is called, so it gets one answer at most, even if a
    // button and a change of offer both end the window.
    if (auto told = std::exchange(_callBack, nullptr)) told(agrees);
    Destory();
  }

  Ref<ListScroll> _gifts, _wishes;
  UIEvent<std::string> _giftMoney, _wishMoney, _question, _warning, _room;
  UIEvent<bool> _decides;
  std::function<void(bool)> _callBack;
};

/// The question and the warning are texts' keys, or null.
Task<bool> show(RoomTrade trade, bool isLeader, const char* question, const char* warning,
                Ref<SceneObject> menu, std::string room = "") {
  const auto text = [](const char* key) { return key ? getRString(key) : ""; };
  // The values stand in the order of the fields in WindowTransmitData, without the callback at the
  // end.
  return ask<WindowRoomTrade>(
      {std::move(trade), isLeader, text(question), text(warning), std::move(room)}, menu);
}

// ---- The trade

/// What the player has of the kind that stands there among the wishes, but for what is given
/// already. The server has found it.
std::vector<ItemRef> fittingItems(const GroupTradeSetting& terms, size_t place,
                                  const std::vector<ItemRef>& given) {
  std::vector<ItemRef> fitting;
  const auto& matching = terms.desiredItemMatchingList;
  // The server's list may be shorter than that of the wishes; then nothing fits.
  if (place >= matching.size()) return fitting;
  for (const int32 uuid : matching[place].itemuuidList) {
    const auto own = customer().part<ItemBag>().findItemByUUID(uuid);
    // A single piece can fill one place only, while a stack may serve several. Its total is
    // checked in faultOf.
    const bool isGiven = std::ranges::any_of(given, [&](auto& one) { return one->uuid == uuid; });
    // What is no longer in the bag is left out.
    if (own && (!isGiven || own->isStackable())) fitting.push_back(own);
  }
  return fitting;
}

/// One of those that the leader wants. Several are asked about; without one it is the wish itself,
/// which the server can't accept.
Task<ItemRef> chooseItem(size_t place, ItemRef wish, std::vector<ItemRef> given,
                         Ref<SceneObject> menu) {
  const auto fitting = fittingItems(tradeRoom().trade, place, given);
  if (fitting.empty()) co_return wish;
  auto item = fitting[0];
  // With one candidate there is nothing to choose, so no window opens.
  if (fitting.size() > 1)
    item = co_await ask<WindowItemListSelect>(
        {.TitleText = "group_trade_choose", .ItemList = fitting}, menu);
  // A copy, as the number set next would otherwise be written into the item found in the bag's
  // lookup.
  item = std::make_shared<Item>(*item);
  // The number wished for, not what the player has of it.
  item->userSelectNum = wish->userSelectNum;
  co_return item;
}

void tellSide(const char* items, const char* money, const TradeSide& side) {
  for (const auto& item : side.items)
    textLog().say(MSG_INFO, items, item->getName(), item->userSelectNum);
  if (side.money > 0) textLog().say(MSG_INFO, money, side.money);
}

/// Names alone can be feigned.
void tellPartner(int32 uuid) {
  const auto partner = neighbourOf(uuid);
  // If the partner is not among the neighbours, there is no name to tell.
  if (!partner) return;
  textLog().say(MSG_TRADE, "group_trade_success_name",
                ConvertCharaID::getNameAlwaysCharaID(partner->m_name, uuid));
  if (featureConfig().isUseGroupChatTradeSelect == 0)
    textLog().say(MSG_TRADE, "group_trade_success_check");
}

/// What the player agreed to.
struct Agreement {
  // Noted when the player agrees, since the room may have moved on when the answer comes.
  int32 group, offer, partner;
  RoomTrade trade;
};

// The two kinds of success also tell which side the player was on.
bool isTraded(const GroupTradeOtherFinalDecidePacketRes& end) {
  return end.result == GroupTradePacketRes::SUCCESS_MASTER ||
         end.result == GroupTradePacketRes::SUCCESS_MEMBER;
}

void tellTrade(const GroupTradeOtherFinalDecidePacketRes& end, const Agreement& done) {
  if (!isTraded(end)) return CancelGroupTrade(done.group);
  NativeConnection::getChatInfoFromNative();  // the server has said first that it is settled
  const auto& [offer, terms] = tradeRoom().traded;
  // If the settled offer is the one agreed to, the player's copy is used, which knows the items
  // chosen. Otherwise the log goes by the terms that were settled.
  const auto trade = offer == done.offer ? done.trade : RoomTrade(terms);  // new ones came first
  const bool isLeader = end.result == GroupTradePacketRes::SUCCESS_MASTER;
  // The leader gives the gift and gets the wish; for the member it is the other way round.
  tellSide("group_trade_gave"_text, "group_trade_paid"_text, isLeader ? trade.gift : trade.wish);
  tellSide("group_trade_got"_text, "group_trade_earned"_text, isLeader ? trade.wish : trade.gift);
  tellPartner(done.partner);
  // Only if the player is still in the room that the trade belonged to.
  if (tradeRoom().about.groupuuid == done.group) RenewGroupTrade(done.group);
}

/// The window stays until one of them has decided. The link may take the end for that of an
/// agreement that the player took back before, so it is the room that knows of it.
Task<> waitForPartner(Agreement wish, Ref<SceneObject> menu) {
  // Shared with the callback, which may outlive this coroutine's frame.
  auto cancelled = std::make_shared<bool>(false);
  const auto window =
      co_await CreateWindowAsync<WindowConfirm>({.TitleText = "group_trade",
                                                 .MessageText = "group_trade_waiting",
                                                 .ButtonText = "cancel",
                                                 .UseBackKeyControll = false,
                                                 .CallBack = [cancelled] { *cancelled = true; }},
                                                menu);
  // Closes the window on every way out, an exception included. It may be gone already.
  const AtEnd close([window] {
    if (window) window->Destory();
  });
  // The count of ends is noted before the agreement is sent, so that any later difference belongs
  // to the time after it.
  const int32 offer = wish.offer, ends = tradeRoom().ends;
  if (tradeRoom().offer != offer) co_return;  // the other one may have agreed to the new one
  // Going out of scope cancels the token given to the request.
  const CancelSource patience(/*cancelWhenDestroyed=*/true);
  const auto question = AgreeToGroupTrade(wish.group, patience.token()).tells(tellTrade, wish);
  const auto isOver = [&] { return question.done() || tradeRoom().ends != ends; };
  co_await until([&] { return isOver() || *cancelled || !window || tradeRoom().offer != offer; });
  // The request is done but the room has seen no end, so the outcome is not known and is logged as
  // such.
  if (question.done() && tradeRoom().ends == ends)  // with the link
    logTradeInDoubt();
  if (isOver()) co_return;
  // Reached when the player cancelled, the window went away or the offer changed. The count is
  // noted before cancelling, so it marks the state in which the doubt began.
  customer().part<ChatRoom>().endsInDoubt = ends;
  CancelGroupTrade(wish.group);
}

}  // namespace

RoomTrade::RoomTrade(const GroupTradeSetting& terms) {
  gift.money = terms.rewardRezuv, wish.money = terms.desiredRezuv;
  // Places beyond kTradeItems and places with id 0 are left out.
  for (const auto& item : terms.rewardItemList.array | std::views::take(kTradeItems))
    if (auto known = MakeItemFromItemPacket(item); known && item.id) gift.items.push_back(known);
  const auto& wishes = terms.desiredItemList.array;
  // Counts by index because the matching list goes by place: an empty wish is skipped but still
  // uses up its number.
  for (size_t i = 0; i < std::min(wishes.size(), kTradeItems); ++i)
    if (const auto known = MakeItemFromREItemPacket(wishes[i]); known && wishes[i].id) {
      // Passing on the wishes filled so far keeps two of them from getting the same single piece.
      const auto fitting = fittingItems(terms, i, wish.items);
      // Prefers one that is not in use, and takes the first if all are.
      auto own = std::ranges::find_if(fitting, [](auto& one) { return !isInUse(*one); });
      if (own == fitting.end()) own = fitting.begin();
      // faultOf finds a single piece by this uuid; without it the item would count as not there.
      if (!fitting.empty()) known->uuid = (*own)->uuid;
      wish.items.push_back(known);
    }
}

std::vector<ListColumn<ItemRef>> tradeRow(const TradeSide& side, bool isPlayers) {
  // Captures by value, so the row has its own copy of the side and may be drawn after the caller's
  // is gone.
  const auto text = [=](const Item& item, std::string shown) {
    return isPlayers && faultOf(item, side) ? AddTextColorTag(shown, COLOR_RED) : shown;
  };
  return itemRow(
      [=](const ItemRef& item) { return text(*item, item->getDrawName()); },
      [=](const ItemRef& item) { return text(*item, std::to_string(item->userSelectNum)); });
}

std::string tradeMoney(const TradeSide& side, bool isPlayers) {
  const std::string money = getRString("group_trade_money", side.money);
  return isPlayers && !canPay(side) ? AddTextColorTag(money, COLOR_RED) : money;
}

bool hasTrade(const GroupTradeSetting& terms) {
  return terms.tradeCategory == GroupTradeSetting::TRADE_CATEGORY_SELECT;
}

Task<bool> reviewTrade(RoomTrade trade, Ref<SceneObject> window) {
  // Has to come before the move below, which empties the trade.
  const char* warning = warningFor(trade.gift, trade.wish);
  return show(std::move(trade), /*isLeader=*/true, "group_trade_review"_text, warning, window);
}

Task<bool> askAboutTrade(RoomTrade trade, const char* question, Ref<SceneObject> menu,
                         std::string room) {
  const bool isLeader = leadsRoom();
  const char* warning = nullptr;
  // Warnings are for decisions in a room; someone who is just looking, or still outside, gets
  // none.
  if (question && tradeRoom().isIn())
    warning = isLeader ? warningFor(trade.gift, trade.wish) : warningFor(trade.wish, trade.gift);
  return show(std::move(trade), isLeader, question, warning, menu, std::move(room));
}

Task<> tradeInRoom(Ref<SceneObject> menu) {
  // A copy, since the member list may change during the waits below.
  const auto members = tradeRoom().about.member;
  if (members.size() < 2) co_return;
  const int32 group = tradeRoom().about.groupuuid, offer = tradeRoom().offer;
  const bool isLeader = leadsRoom();
  RoomTrade trade(tradeRoom().trade);
  // Only the member picks items; what the leader gives is already fixed in the terms.
  if (!isLeader) {
    const auto wishes = tradeRoom().trade.desiredItemList.array;
    // Starts with zeros, and an empty wish keeps its 0, so the later ones stay in their places.
    std::vector<int32> uuids(kTradeItems);  // by the places of the wishes
    // The constructor has already proposed items; the player's choices replace them.
    trade.wish.items.clear();
    for (size_t i = 0; i < wishes.size() && i < uuids.size(); ++i)
      if (const auto wish = MakeItemFromREItemPacket(wishes[i]); wish && wishes[i].id) {
        trade.wish.items.push_back(co_await chooseItem(i, wish, trade.wish.items, menu));
        uuids[i] = trade.wish.items.back()->uuid;
      }
    // Choosing can take a while. If the terms have changed meanwhile, the choices no longer fit
    // them and are not sent.
    if (tradeRoom().offer != offer) co_return;
    SendGroupTradeItems(group, uuids);
  }
  if (!co_await askAboutTrade(trade, "group_trade_question"_text, menu)) co_return;
  // The bool is the index: a leader's partner is member 1, and a member's is member 0. This counts
  // on the leader standing first in the list.
  co_await waitForPartner({group, offer, members[isLeader].avataruuid, trade}, menu);
}

}  // namespace morva
