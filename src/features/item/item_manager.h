// What players do with the items in their bag. What lies there is in ItemBag alone.
#pragma once
#include <map>
#include <vector>

#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "net/deed.h"
#include "state/bag.h"

namespace morva {

class ItemManager : public Singleton<ItemManager> {
 public:
  using Items = ItemBag::Items;

  Items chargeItem;  // of the premium box, and imitations of such
  void getChargeItemListFromNative();

  /// False when it can't be used now. The server tells what it does.
  bool useItem(int32 uuid);
  /// Whether the last one of these that was used up has no answer yet; the player reads so.
  bool isStillUsed(int32 id);
  /// The first one of these in the bag, if there is one.
  bool useItemByID(int32 id);
  /// All that there is of it. While others wait for room, nothing else can go: then there is no
  /// answer.
  Deed<Verdict<ResultPacket>> itemDispose(ItemRef item, CancelToken token = {});

  /// The log tells of both, and of a refusal.
  Deed<Verdict<ResultPacket>> lock(const Item& item, bool isLocked, CancelToken token = {});

  /// The server has told of the bag. When there is nothing to give up for what waits, that is lost
  /// at once.
  void bagChanged();
  /// One that waits for room, for another that gives it.
  void exchangeExceedItem(ItemRef inBag, ItemRef exceeding);
  /// Gives up all that still waits.
  void disposeExceedItems();

  // ---- Imitations of premium items, which a game master has made to try them out
  void setModokiList(const Item& item);
  /// False for what is none.
  bool useModoki(const Item& item);

  void onCreate() override;

  MEMBERS(ItemManager, Singleton<ItemManager>)

 private:
  void tellLocks();
  Task<> giveUp(ItemRef item);
  void disposeExceededItem(int32 id);

  std::map<int32, Task<>> _uses;  // by item, potions excepted
  std::map<int32, bool> _locks;   // by uuid, as the player was told
  bool _hasWaited = false;        // something did, for room
  Items m_modokiList;
};

}  // namespace morva
