// What each character's player keeps in the storage: numbered boxes, each like a bag that nobody
// wears anything out of.
#include "sampleworld/world/storage.h"

#include "net/packets/bag.h"
#include "net/packets/storage.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

constexpr uint8 kStacks = ItemPacket::STACKABLE;
constexpr int32 kSlots = 100;  // of a box

struct Box {
  std::string name;
  Bag things;
};
// The size rules the boxes: storageOf cuts it into boxes of kSlots, so whoever changes it leaves
// their number and sizes to the next call.
struct Storage {
  int32 size = 250;  // slots in all
  std::vector<Box> boxes;
};
const auto rememberedStorage = remembers<Storage>("storage");

// Everything here reaches the boxes through this, which fills them on first use and fits them to
// the size each time. Pointers into the boxes may be lost when their number grows.
Storage& storageOf(Person& who) {
  auto& storage = who.part<Storage>();
  if (storage.boxes.empty()) {
    const auto stack = [](int32 id, int16 count) {
      return ItemPacket{.id = id, .slotnum = count, .flag = kStacks};
    };
    const auto gear = [](int32 id, uint8 flag = 0) {
      return ItemPacket{.id = id, .slotnum = 1, .attack = 5, .defence = 1, .flag = flag};
    };
    const std::pair<std::string, std::vector<ItemPacket>> kBoxes[] = {
        {"", {stack(9001, 150), stack(2, 40), gear(3101), gear(3101)}},
        {"", {stack(9001, 60), stack(8101, 3), gear(4001, ItemPacket::LOCK), gear(4001)}},
        {spoken("冬もの~Winter clothes"), {gear(1002)}},
    };
    for (const auto& [name, things] : kBoxes) {
      auto& box = storage.boxes.emplace_back(Box{name, {}});
      for (const auto& thing : things) box.things.put(thing);
    }
  }
  // Rounded up, so a begun hundred gets a box: 250 slots make three boxes of 100, 100 and 50, and
  // 350 make four, the last of 50.
  storage.boxes.resize(size_t(storage.size + kSlots - 1) / kSlots);
  for (size_t i = 0; i < storage.boxes.size(); ++i)
    storage.boxes[i].things.size = std::min(storage.size - int32(i) * kSlots, kSlots);
  return storage;
}

Bag* boxOf(Person& who, int32 number) {
  auto& boxes = storageOf(who).boxes;
  // A negative number turns into a huge one as size_t, so this one comparison refuses it as well.
  // Null means there is no such box.
  return size_t(number) < boxes.size() ? &boxes[size_t(number)].things : nullptr;
}

/// Gives what it is called there; none when it can't.
std::optional<int32> move(Bag& bag, Bag* box, int32 uuid, int32 count, Way way) {
  // From here on both ways are the same. A missing box makes one of the two null, which is why box
  // is tested before from is used.
  auto [from, to] = way == Way::IntoBox ? std::pair(&bag, box) : std::pair(box, &bag);
  const auto* item = box ? from->find(uuid) : nullptr;
  if (!item || from->wears(uuid) || count < 1 || item->GetNum() < count) return {};
  // A copy with just the count that moves, made before remove can take away what item points to.
  ItemPacket part = *item;
  if (part.IsStackable()) part.slotnum = int16(count);
  // Asked before anything is taken out, so a full box or bag refuses without a loss.
  if (!to->fits(part)) return {};
  from->remove(uuid, count);
  return to->add(part).uuid;
}

// ---- What is there

void tellBoxes(Person& who) {
  const auto& storage = storageOf(who);
  StrageListPacketRes list{int16(storage.size), {}};
  for (const auto& box : storage.boxes)
    list.strageCount.push_back({int16(box.things.size), box.name});
  who.send(list);
}
const auto boxes = answers<tellBoxes>(PI_StrageList);

void tellOneBox(Person& who, const StrageItemListPacket& wish) {
  const auto* box = boxOf(who, wish.strageindex);
  // A box that doesn't exist is told as one without slots or things. This has to live until the
  // packet is sent, since things may refer to it.
  const Bag none{.size = 0};
  const Bag& things = box ? *box : none;
  who.send(StrageItemListPacketRes{wish.strageindex, int16(things.size), {things.items}});
}
const auto oneBox = answers<tellOneBox>();

std::vector<NewStrageItemPacket> allOf(Person& who) {
  std::vector<NewStrageItemPacket> all;
  const auto& boxes = storageOf(who).boxes;
  for (size_t i = 0; i < boxes.size(); ++i)
    for (const auto& item : boxes[i].things.items) all.push_back({int16(i), item});
  return all;
}

void tellAllInPages(Person& who) {
  const auto all = allOf(who);
  // There are two pages even when there is little to tell: 7 things make 3 and 4, a single one
  // leaves the first page empty.
  const auto middle = all.begin() + ptrdiff_t(all.size() / 2);
  who.send(NewStrageItemListPacketPageNoticePacketRes{
      .nowpage = 0, .totalpage = 2, .array = {.array = {all.begin(), middle}}});
  who.send(NewStrageItemListPacketPageNoticePacketRes{
      .nowpage = 1, .totalpage = 2, .array = {.array = {middle, all.end()}}});
}
const auto pages = answers<tellAllInPages>(PI_NewStrageItemList);

void tellEverything(Person& who) {
  const auto all = allOf(who);
  who.send(PI_NewStrageItemListCompress, Compressed<NewStrageItemPacket>{all.begin(), all.end()});
}
const auto everything = answers<tellEverything>(PI_NewStrageItemListCompress);

// ---- What goes in and out

/// How each of the two has it now.
void tellMoved(Person& who, Bag& bag, int32 uuid, PacketIdToClient changed, PacketIdToClient gone) {
  // When part of a stack stays behind, it is told with its new count; when all of it went, only
  // its uuid is told as gone.
  if (const auto* item = bag.find(uuid))
    who.send(changed, *item);
  else
    who.send(gone, ItemUuidPacket{uuid});
}

template <Way way, PacketIdToClient question>
void moveOne(Person& who, int32 number, int32 uuid, int32 count) {
  // These two tell of the box; moveThing itself tells of the bag. The answer to the question comes
  // after both, with 0 for done and 1 for refused.
  const auto moved = moveThing(who, boxOf(who, number), uuid, count, way, PI_StrageItemReplace,
                               PI_StrageItemDepletion);
  tellResult(who, question, moved ? 0 : 1);
}

void deposit(Person& who, const StrageDepositPacket& wish) {
  moveOne<Way::IntoBox, PI_StrageDeposit>(who, wish.strageindex, wish.itemuuid, wish.num);
}
const auto depositing = answers<deposit>();
void withdraw(Person& who, const StrageWithdrawPacket& wish) {
  moveOne<Way::OutOfBox, PI_StrageWithdraw>(who, wish.strageindex, wish.itemuuid, wish.num);
}
const auto withdrawing = answers<withdraw>();

/// All of them or none.
template <Way way, class Wish, PacketIdToClient id>
void moveMany(Person& who, const Wish& wishes) {
  auto& bag = who.part<Bag>();
  // The wishes are carried out one by one, so later ones find the room that earlier ones took or
  // left. When the third fails, these copies bring back what the first two moved.
  const Bag bagBefore = bag;
  const Storage storageBefore = storageOf(who);
  NewStrageResultPacket answer;
  for (const auto& [number, uuid, count] : wishes.array) {
    if (const auto there = move(bag, boxOf(who, number), uuid, count, way)) {
      answer.itemuuids.push_back(*there);
      continue;
    }
    bag = bagBefore, who.part<Storage>() = storageBefore;
    // This also drops the uuids gathered so far, which no longer hold after the return to the old
    // state.
    answer = {.result = 1};
    break;
  }
  who.send(id, answer);
}
const auto depositingMany =
    answers<moveMany<Way::IntoBox, NewStrageDepositPacket, PI_NewStrageDeposit>>();
const auto withdrawingMany =
    answers<moveMany<Way::OutOfBox, NewStrageWithdrawPacket, PI_NewStrageWithdraw>>();

// ---- The boxes themselves

void nameBox(Person& who, const StrageNamePacket& wish) {
  const auto* box = boxOf(who, wish.strageindex);
  // boxOf has checked the number, so it can serve as an index here.
  if (box) storageOf(who).boxes[size_t(wish.strageindex)].name = wish.name;
  tellResult(who, PI_StrageName, box ? 0 : 1);
}
const auto naming = answers<nameBox>();

/// Everybody has one voucher for it.
void expand(Person& who) {
  constexpr int32 kFirstSize = 250;
  auto& storage = storageOf(who);
  // The size itself remembers whether the voucher was used: 250 becomes 350, and a second try
  // finds another size and is refused.
  const bool may = storage.size == kFirstSize;
  if (may) storage.size += kSlots;
  tellResult(who, PI_UseBillingItemExpandStorage, may ? 0 : 1);
}
const auto expanding = answers<expand>(PI_UseBillingItemExpandStorage);

}  // namespace

// Moves a thing between bag and box and tells the player how both have it now. Gives the moved
// part as it is called in its new place, or none when nothing moved; then nothing is told either.
std::optional<ItemPacket> moveThing(Person& who, Bag* box, int32 uuid, int32 count, Way way,
                                    PacketIdToClient changed, PacketIdToClient gone) {
  const bool isDeposit = way == Way::IntoBox;
  Bag& bag = who.part<Bag>();
  const auto there = move(bag, box, uuid, count, way);
  if (!there) return {};
  // A thing may be called differently on each side: where it came from it goes by the old uuid,
  // where it went by the one that move gave. The box can't be null here, as move would have
  // refused.
  tellMoved(who, *box, isDeposit ? *there : uuid, changed, gone);
  tellMoved(who, bag, isDeposit ? uuid : *there, PI_ItemAdd, PI_ItemDepletion);
  ItemPacket moved = *(isDeposit ? *box : bag).find(*there);
  // The count is set to what moved, because the entry found there may be a larger stack: 40 put to
  // 150 are given as 40, not 190.
  if (moved.IsStackable()) moved.slotnum = int16(count);
  return moved;
}

}  // namespace morva::sample
