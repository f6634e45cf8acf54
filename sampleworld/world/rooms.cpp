// Rooms to chat in, some of which the people here keep, and the trades in them.
#include <set>

#include "net/packets/account.h"
#include "net/packets/chat.h"
#include "net/packets/group.h"
#include "net/packets/writer.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/block.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/trades.h"

namespace morva::sample {
namespace {

// These go out as plain numbers, from ERR_JOIN as 1 to ERR_WRONGPASS as 6, so their order matters.
// 0 is success.
enum Error : int8 {
  ERR_JOIN = 1,
  ERR_NOTJOIN,
  ERR_NOTLEADER,
  ERR_NOTFOUND,
  ERR_FULL,
  ERR_WRONGPASS
};
constexpr int16 kTalk = 1, kTrade = 3;
constexpr int32 kWantedHerb = 1, kOfferedStaff = 6001;

const auto roomsHaveTrades = settingLines(SettingsFile::Game, "isUseGroupChatTrade=1");

// A room in the list always has somebody in it: leave removes it with its last member, and isLedBy
// and the search rely on that when they take the front. The shared pointers keep members here
// while the world no longer finds them.
struct Room {
  int32 uuid = 0;
  GroupNewSetting setting;
  std::vector<std::shared_ptr<Person>> people;  // its leader first, and who may come back
  std::optional<std::vector<int32>> offered;    // by the member: for each wanted thing one of the
                                                // bag's, or 0
  std::set<int32> told;                         // who has asked since what they are about now
  std::set<int32> agreed;
  std::set<int32> invited;  // who needs no password

  // Those who are away but may come back still take up a place.
  bool isFull() const { return int(people.size()) >= setting.room.maxnum; }
  bool isLedBy(const Person& who) const { return people.front().get() == &who; }
  /// Its leader with the second member.
  bool canTrade() const {
    return setting.trade.tradeCategory == GroupTradeSetting::TRADE_CATEGORY_SELECT &&
           people.size() == 2;
  }
  /// Whoever leads, and what for, is no longer what was agreed to.
  void reconsider() { offered.reset(), told.clear(), agreed.clear(); }
  /// The terms end with their leader, whose things they name, and so does the password.
  void changeLeader() { setting.trade = {}, setting.room.pass = {""}, reconsider(); }
};
// The rooms are held by shared pointers, so that one taken out of the list lives on until the
// function that works with it is done.
struct Rooms {
  std::vector<std::shared_ptr<Room>> all;
  int32 last = 0;

  void open(std::shared_ptr<Person> leader, GroupNewSetting setting) {
    // Numbers start at 1, so that last is 0 only as long as no room was ever opened.
    all.push_back(std::make_shared<Room>(Room{++last, std::move(setting), {std::move(leader)}}));
  }
};

// One staff with attack 10 for five herbs.
GroupTradeSetting staffForHerbs() {
  GroupTradeSetting trade{.tradeCategory = GroupTradeSetting::TRADE_CATEGORY_SELECT};
  trade.desiredItemList.array.push_back(
      {.id = kWantedHerb, .slotnum = 5, .flag = ItemPacket::STACKABLE});
  trade.rewardItemList.array.push_back(
      {.id = kOfferedStaff, .slotnum = 1, .attack = 10, .uuid = 1});
  return trade;
}

Rooms& roomsOf(Person& who) {
  auto& rooms = who.world().part<Rooms>();
  // The residents' rooms open with the first question about rooms, not with the world. Afterwards
  // last is above 0, so a room that has closed doesn't open again.
  if (rooms.last) return rooms;
  const auto open = [&](const char* leader, GroupNewSetting setting) {
    if (auto person = who.world().find(leader)) rooms.open(std::move(person), std::move(setting));
  };
  // Between them these rooms show the cases of joining: Ada's is open, Cleo's asks for 1234, and
  // Hugo's is full with himself in it, so it answers ERR_FULL. Juri's has a place for just the one
  // partner that a trade needs.
  open("Ada", {{kTalk, spoken("港の立ち話~Harbour gossip"), {""}, 24}});
  open("Cleo", {{kTalk, spoken("森の相談~Plans for the wood"), {"1234"}, 8}});
  open("Hugo", {{kTalk, spoken("ひとりごと~Talking to myself"), {""}, 1}});
  open("Juri", {{kTrade, spoken("杖と薬草~A staff for herbs"), {""}, 2}, staffForHerbs()});
  return rooms;
}

/// None for who is in no room.
std::shared_ptr<Room> roomOf(Person& who) {
  // The first match is enough, for nobody is in two rooms: joining, inviting and making one all
  // ask roomOf beforehand.
  for (const auto& room : roomsOf(who).all)
    if (std::ranges::count(room->people, who.uuid(), &Person::uuid)) return room;
  return nullptr;
}

// Takes what send takes: a record alone, or a packet id and its record.
template <class... Record>
void tellRoom(const Room& room, const Record&... record) {
  for (const auto& who : room.people) who->send(record...);
}

GroupMemberUnit unitOf(const Person& who) {
  return {who.uuid(), who.figure.name, int16(who.figure.level)};
}

// Every crysta of the wish needs a slot of its own, in whatever order; zeros in the wish ask for
// nothing. For 7, 7 the slots 7, 3, 7 will do, but 7, 3, 0 won't, since the first 7 found is
// crossed out. This happens on a copy, and the thing itself stays as it is.
bool hasCrystas(const ItemPacket& item, const REItemPacket& wish) {
  auto slots = item.slot;
  return std::ranges::all_of(wish.slot, [&](int32 crysta) {
    const auto found = std::ranges::find(slots, crysta);
    if (crysta && found != slots.end()) *found = 0;  // the next one needs another slot
    return !crysta || found != slots.end();
  });
}

/// Whether the thing will do as the one that stands there in the list of wishes, which says the
/// least that it must have. That is about what it is, not about how many there are.
bool isWanted(const GroupTradeSetting& trade, size_t place, const ItemPacket& item) {
  const auto& wish = trade.desiredItemList.array[place];
  // The flags may be fewer than the wishes; a wish without one needs the very same star.
  const bool isAnyStar = place < trade.itemFlagList.size() && trade.itemFlagList[place] == 1;
  if (item.id != wish.id) return false;
  if (item.IsStackable())  // an al crysta bears its colour; none that is asked for is any
    return !item.IsAlcrista() || !wish.attack || item.attack == wish.attack;
  // More is welcome, less is not: a wish for attack 10 and refine 3 takes 12 and 3, but not 12 and
  // 2.
  return item.attack >= wish.attack && item.defence >= wish.defence && item.refine >= wish.refine &&
         item.slotnum >= wish.slotnum && hasCrystas(item, wish) &&
         (isAnyStar || item.star == wish.star);
}

/// With what they have of the leader's wishes.
GroupTradeSetting termsFor(Person& who, const Room& room) {
  auto terms = room.setting.trade;
  // The room's terms are the same for all, but the matches depend on the reader's bag, so they are
  // worked out anew in this copy.
  terms.desiredItemMatchingList.clear();
  for (size_t i = 0; i < terms.desiredItemList.array.size(); ++i) {
    // A wish that nothing matches gets an empty list too, or the lists after it would stand for
    // the wrong wishes.
    auto& own = terms.desiredItemMatchingList.emplace_back();
    for (const auto& item : who.part<Bag>().items)
      if (isWanted(terms, i, item)) own.itemuuidList.push_back(item.uuid);
  }
  return terms;
}

GroupNewInformation informationFor(Person& who) {
  const auto room = roomOf(who);
  // Without a room the record goes out empty, which is also an answer.
  if (!room) return {};
  const auto& about = room->setting.room;
  GroupNewInformation all{{room->uuid, about.title, about.category, about.maxnum},
                          termsFor(who, *room)};
  for (const auto& member : room->people) all.room.member.push_back(unitOf(*member));
  return all;
}

// ---- To a room, and out of it

void enter(Person& who, const std::shared_ptr<Room>& room) {
  // The others are told before the newcomer is added, so nobody hears of their own arrival.
  tellRoom(*room, unitOf(who));
  room->people.push_back(who.world().find(who.uuid()));
}

// The caller needs a pointer of its own to the room, not the one in the list of rooms, because
// that one is erased here when the last member goes.
void leave(const Person& who, const std::shared_ptr<Room>& room, GameServer& world) {
  // Whoever leaves is still in the list at this point and hears of it as well.
  tellRoom(*room, PI_GroupEraseMember, AvatarUuidPacket{who.uuid()});
  // This has to be asked before the erasure, after which somebody else stands in front.
  const bool led = room->isLedBy(who);
  // The order of the rest stays, so the member who has been there longest after the leader usually
  // comes next, unless the lead was handed over.
  std::erase_if(room->people, [&](const auto& one) { return one.get() == &who; });
  room->reconsider();
  if (room->people.empty()) return void(std::erase(world.part<Rooms>().all, room));
  if (!led) return;
  room->changeLeader();
  tellRoom(*room, PI_GroupChangeMaster, AvatarUuidPacket{room->people.front()->uuid()});
}

/// As parties do, rooms wait for who loses the link, but not for who plays elsewhere.
void partFromAbsent(GameServer& world) {
  // Both loops walk over copies, because leave takes people out of the room, and the room out of
  // the list.
  for (const auto& room : std::vector(world.part<Rooms>().all))
    for (const auto& who : std::vector(room->people))
      if (!world.find(who->uuid()) && (who->isPlayed() || !isAwaited(*who, world.time())))
        leave(*who, room, world);
}
const auto partingFromAbsent = every<partFromAbsent>(5);

/// Whoever comes back has to read the terms again, and to agree to them.
void forgetTerms(Person& who) {
  const auto room = roomOf(who);
  if (!room) return;
  room->told.erase(who.uuid()), room->agreed.erase(who.uuid());
  // The offer is the member's, so it stays when the leader goes and ends when the member does.
  if (!room->isLedBy(who)) room->offered.reset();
}
const auto roomFarewell = whenLeaving<forgetTerms>(15);

// One request both opens a room and changes it: who is in none gets a new one, who leads one
// changes that, and any other member is refused.
void makeRoom(Person& who, const GroupNewSetting& setting) {
  const auto room = roomOf(who);
  const bool may = !room || room->isLedBy(who);
  tellResult(who, PI_GroupCreate, may ? 0 : ERR_NOTLEADER);
  if (!may) return;
  if (room) {
    // The old setting is kept for the two comparisons below: for the password and for the terms.
    const auto before = std::exchange(room->setting, setting);
    // An empty password in a change means the old one stays, so a room can't be opened up this
    // way.
    if (setting.room.pass.empty()) room->setting.room.pass = before.room.pass;
    // Who has agreed waits on: a new title changes nothing for them.
    if (written(setting.trade) != written(before.trade)) room->reconsider();
    // Each member gets a record of their own, since the matches in it come from their own bag.
    for (const auto& member : room->people)
      member->send(PI_GroupInfoChangeNew, informationFor(*member));
  } else {
    roomsOf(who).open(who.world().find(who.uuid()), setting);
  }
}
const auto making = answers<makeRoom>();
// The older setting has no trade in it, so changing a room that has terms by this way ends them,
// and what was agreed with them.
void makeOlder(Person& who, const GroupSetting& setting) { makeRoom(who, {setting}); }
const auto makingOlder = answers<makeOlder>();

void join(Person& who, const GroupJoin& wish) {
  const auto& rooms = roomsOf(who).all;
  // The first reason that applies is the answer. A room that isn't there has to come first,
  // because the later checks look into it. An invitation spares the password but not the limit:
  // whoever is invited to a full room still gets ERR_FULL.
  const auto found =
      std::ranges::find(rooms, wish.groupuuid, [](auto& room) { return room->uuid; });
  const int result =
      found == rooms.end() ? ERR_NOTFOUND
      : roomOf(who)        ? ERR_JOIN
      : (*found)->isFull() ? ERR_FULL
      : (*found)->setting.room.pass != wish.pass && !(*found)->invited.contains(who.uuid())
          ? ERR_WRONGPASS
          : 0;
  tellResult(who, PI_GroupJoin, result);
  if (result != 0) return;
  (*found)->invited.erase(who.uuid());
  // An own pointer to the room, independent of the list it was found in.
  enter(who, std::shared_ptr(*found));
}
const auto joining = answers<join>(PI_GroupJoin, PI_GroupJoinNew);

void quitRoom(Person& who) {
  const auto room = roomOf(who);
  tellResult(who, PI_GroupRemove, room ? 0 : ERR_NOTJOIN);
  if (room) leave(who, room, who.world());
}
const auto quittingRoom = answers<quitRoom>(PI_GroupRemove, PI_GroupRemoveNew);

// ---- What rooms there are

std::vector<GroupNewListUnit> found(Person& who, const GroupSearchOption& wish) {
  enum { EITHER, OPEN, LOCKED };
  std::vector<GroupNewListUnit> list;
  for (const auto& room : roomsOf(who).all) {
    const auto& [category, title, pass, most] = room->setting.room;
    // A category of 0 takes any room. The password test drops what doesn't fit: for LOCKED a room
    // without a password (true == true), for OPEN a room with one (false == false).
    if ((wish.category && wish.category != category) ||
        (wish.password != EITHER && (wish.password == LOCKED) == pass.empty()))
      continue;
    const auto& leader = *room->people.front();
    // Only whether there is a password is told, as 1 or 0, not the password itself.
    list.push_back({{room->uuid, title, leader.uuid(), leader.figure.name, category,
                     int16(room->people.size()), most, int16(!pass.empty())},
                    termsFor(who, *room)});
  }
  return list;
}
void search(Person& who, const GroupSearchOption& wish) {
  who.send(GroupNewSearchList{found(who, wish)});
}
const auto searching = answers<search>(PI_GroupListNew);
void searchOlder(Person& who, const GroupSearchOption& wish) {
  GroupSearchList list;
  // The older record is the part about the room; the terms of its trade are left out.
  for (const auto& room : found(who, wish)) list.array.push_back(room.room);
  who.send(list);
}
const auto searchingOlder = answers<searchOlder>(PI_GroupList);

void tellRoomOf(Person& who) {
  // From now on this person counts as having read the terms, without which agree refuses them.
  if (const auto room = roomOf(who)) room->told.insert(who.uuid());
  who.send(PI_GroupInfoNew, informationFor(who));
}
const auto lookingAround = answers<tellRoomOf>(PI_GroupInfoNew);
void greetInRoom(Person& who) {
  // Entering the world while in a room counts as asking, so the terms that forgetTerms struck out
  // are read again.
  if (roomOf(who)) tellRoomOf(who);
}
const auto roomGreeting = whenEntering<greetInRoom>(57);
// Nobody is entered in told here, for this answer doesn't contain the terms.
void tellRoomOlder(Person& who) { who.send(informationFor(who).room); }
const auto lookingAroundOlder = answers<tellRoomOlder>(PI_GroupInfo);

// ---- Who is in one

void invite(Person& who, Room& room, const Person& inviter) {
  // The invitation holds until it is used in join or turned down in decline.
  room.invited.insert(who.uuid());
  who.send(GroupRequest{room.uuid, room.setting.room.title, inviter.uuid(), inviter.figure.name});
}

/// Whoever lives here comes at once, but for Bruno.
void inviteToRoom(Person& who, const AvatarUuidPacket& whom) {
  const auto room = roomOf(who);
  const auto other = who.world().find(whom.uuid);
  // As in join the first reason counts, and the checks for null come before the pointers are used.
  // A block gives the same answer as somebody who isn't there.
  const int refusal = !room                              ? ERR_NOTJOIN
                      : !other || isBlocked(*other, who) ? ERR_NOTFOUND
                      : roomOf(*other)                   ? ERR_JOIN
                      : room->isFull()                   ? ERR_FULL
                                                         : 0;
  tellResult(who, PI_GroupInvite, refusal);
  if (refusal) return;
  // A player is asked and comes by join; a resident enters at once and needs no entry in invited.
  // Bruno refuses with the same record that decline sends for a player.
  if (other->isPlayed())
    invite(*other, *room, who);
  else if (other->figure.name == "Bruno")
    who.send(GroupAvatar{other->uuid(), other->figure.name});
  else
    enter(*other, room);
}
const auto roomInviting = answers<inviteToRoom>(PI_GroupInvite, PI_GroupInviteNew);

void decline(Person& who, const GroupNotJoinPacket& invitation) {
  // The room may have closed meanwhile; then nothing matches, and the one who invited still hears
  // of the refusal.
  for (const auto& room : roomsOf(who).all)
    if (room->uuid == invitation.groupuuid) room->invited.erase(who.uuid());
  if (const auto other = who.world().find(invitation.avataruuid))
    other->send(GroupAvatar{who.uuid(), who.figure.name});
}
const auto roomDeclining = answers<decline>(PI_GroupNotJoin, PI_GroupNotJoinNew);

/// Null unless the player leads the room that the other one is in.
Person* memberOfRoom(Person& who, int32 uuid) {
  const auto room = roomOf(who);
  if (!room || !room->isLedBy(who)) return nullptr;
  // The leader is among the people too, so their own uuid finds them.
  const auto found = std::ranges::find(room->people, uuid, &Person::uuid);
  return found == room->people.end() ? nullptr : found->get();
}

void handOver(Person& who, const AvatarUuidPacket& whom) {
  auto* other = memberOfRoom(who, whom.uuid);
  // One answer serves for both cases: the player doesn't lead, or the other isn't in the room.
  tellResult(who, PI_GroupAssignment, other ? 0 : ERR_NOTLEADER);
  if (!other) return;
  const auto room = roomOf(who);
  // The two change places: of A, B, C, handing over to C makes C, B, A. The first place is what
  // makes a leader.
  std::iter_swap(room->people.begin(), std::ranges::find(room->people, whom.uuid, &Person::uuid));
  room->changeLeader();
  tellRoom(*room, PI_GroupChangeMaster, whom);
}
const auto handingOver = answers<handOver>(PI_GroupAssignment, PI_GroupAssignmentNew);

void showOut(Person& who, const AvatarUuidPacket& whom) {
  auto* other = memberOfRoom(who, whom.uuid);
  tellResult(who, PI_GroupKick, other ? 0 : ERR_NOTLEADER);
  // The one shown out gets the same message as the rest, since leave tells the room first.
  if (other) leave(*other, roomOf(who), who.world());
}
const auto showingOut = answers<showOut>(PI_GroupKick, PI_GroupKickNew);

void talkInRoom(Person& who, const ChatPacket& said) {
  if (const auto room = roomOf(who))
    tellRoom(*room, PI_VoiceGroup, VoicePacket{who.uuid(), who.figure.name, said.message});
}
const auto talking = answers<talkInRoom>(PI_ChatGroup);

/// Somebody who has a room invites the players.
void beInvited(Person& who, std::istream& words) {
  std::string name;
  words >> name;
  const auto other = who.world().find(name);
  // An unknown name and somebody without a room both end here quietly.
  if (const auto room = other ? roomOf(*other) : nullptr) invite(who, *room, *other);
}
const auto beingInvited = order<beInvited>("room NAME");

// ---- The leader's trade with the second member

/// Members say it before each trade, also when the leader wants nothing but money.
void offerForTrade(Person& who, const DesiredItemsClientPacket& things) {
  const auto room = roomOf(who);
  // One offer is enough for the room, as a trade needs exactly two people. A later one replaces
  // it, and the leader's is ignored.
  if (room && !room->isLedBy(who)) room->offered = things.itemUUID;
}
const auto offering = answers<offerForTrade>();

/// What the member gives for it; none if it isn't what the leader wants.
std::optional<TradeItemListPacket> offerOf(const Room& room) {
  const auto& trade = room.setting.trade;
  TradeItemListPacket offer{.money = trade.desiredRezuv};
  const auto& wanted = trade.desiredItemList.array;
  // No offer is read as an empty one: it fails at the first thing wanted, but will do where only
  // money is.
  const auto given = room.offered.value_or(std::vector<int32>());
  for (size_t i = 0; i < wanted.size(); ++i) {
    // An empty place in the wishes asks for nothing, yet keeps its number, so the offer's places
    // still line up.
    if (wanted[i].id == 0) continue;
    // The second member is there: agree lets nobody through unless canTrade holds.
    auto* item = i < given.size() ? room.people[1]->part<Bag>().find(given[i]) : nullptr;
    // The bag may have changed since the offer, so the thing is looked up and compared again now.
    if (!item || !isWanted(trade, i, *item)) return {};
    offer.itemArray.array.push_back(*item);
    // For things that stack slotnum is the number of them: from a stack of 12 with 5 wanted, 5 are
    // offered. The bag's own entry isn't touched, as this is a copy.
    if (item->IsStackable()) offer.itemArray.array.back().slotnum = wanted[i].slotnum;
  }
  return offer;
}

/// Who lives here pays no more than a shop does.
bool isWorthIt(const GroupTradeSetting& trade) {
  // With 200 in money and one thing that sells for 300, a resident pays up to 500. The sum is in
  // 64 bits, so that price times number can't overflow.
  int64 worth = trade.rewardRezuv;
  for (const auto& item : trade.rewardItemList.array)
    worth += int64(masterNumber("ItemMaster", item.id, "SellPrice")) * item.GetNum();
  return trade.desiredRezuv <= worth;
}

int8 exchange(const Room& room) {
  const auto& trade = room.setting.trade;
  const auto offer = offerOf(room);
  if (!offer) return GroupTradePacketRes::FAILURE_ITEM_CONDITIONS;
  // Only a resident in the member's place is held to this; players may pay what they like.
  if (room.people[1]->isResident && !isWorthIt(trade))
    return GroupTradePacketRes::FAILURE_CONDITIONS;
  TradeItemListPacket reward{trade.rewardRezuv, trade.rewardItemList};
  // Empty places are fine in the terms, but the swap gets only real things.
  std::erase_if(reward.itemArray.array, [](const auto& item) { return item.id == 0; });
  switch (swap(*room.people[0], reward, *room.people[1], *offer)) {
    case Swapped::Yes:
      return GroupTradePacketRes::SUCCESS_MASTER;
    case Swapped::Worn:
      return GroupTradePacketRes::FAILURE_EQUIPED;
    case Swapped::Locked:
      return GroupTradePacketRes::FAILURE_ROCKED;
    case Swapped::PurseFull:
      return GroupTradePacketRes::EXCESS_MONEY;
    case Swapped::BagFull:
      return GroupTradePacketRes::EXCESS_ITEM;
    default:
      return GroupTradePacketRes::FAILURE_CONDITIONS;
  }
}

/// Each side reads a success of its own.
void tradeInRoom(Room& room) {
  using End = GroupTradeOtherFinalDecidePacketRes;
  const int8 result = exchange(room);
  // exchange answers from the leader's side, so only a success needs translating for the member;
  // failures read the same for both.
  const bool isDone = result == GroupTradePacketRes::SUCCESS_MASTER;
  room.people[0]->send(End{result});
  room.people[1]->send(End{isDone ? int8(GroupTradePacketRes::SUCCESS_MEMBER) : result});
  // This follows a failure too. The terms stay and can be traded on again, but both have to ask
  // for them, offer and agree anew.
  room.reconsider();
}

/// Whoever hasn't asked for the terms since they changed has agreed to the last ones.
void agree(Person& who, const GroupTradePacket&) {
  const auto room = roomOf(who);
  // The leader can agree before there is an offer; the member can't. Whoever hasn't read the terms
  // since the last change is refused even if the rest is in order.
  const bool may = room && room->canTrade() && room->told.contains(who.uuid()) &&
                   (room->isLedBy(who) || room->offered);
  tellResult(who, PI_GroupTradeFinalDecide, may ? 0 : ERR_NOTJOIN);
  if (!may) return;
  room->agreed.insert(who.uuid());
  // Residents count as agreed, so in Juri's room the player's word alone sets off the trade.
  if (std::ranges::all_of(room->people, [&](const auto& one) {
        return one->isResident || room->agreed.contains(one->uuid());
      }))
    tradeInRoom(*room);
}
const auto agreeing = answers<agree>(PI_GroupTradeFinalDecide);

void thinkAgain(Person& who, const GroupTradePacket&) {
  // Only the agreement is withdrawn. What was read and offered stays, so the member can agree
  // again straight away.
  if (const auto room = roomOf(who)) room->agreed.erase(who.uuid());
  tellResult(who, PI_GroupTradeCancel);
}
const auto thinkingAgain = answers<thinkAgain>(PI_GroupTradeCancel);

void tradeAgain(Person& who, const GroupTradePacket&) {
  // This sends the terms without an entry in told; agreeing still takes a request answered by
  // tellRoomOf.
  who.send(PI_GroupTradeInit, informationFor(who));
}
const auto tradingAgain = answers<tradeAgain>(PI_GroupTradeInit);

}  // namespace
}  // namespace morva::sample
