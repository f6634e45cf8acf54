// What the player carries. The server tells of it, and on islands things come and go before it has
// heard of that: both are counted here alone, and whoever asks what there is asks here.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "state/item.h"
#include "state/packing.h"

namespace morva {

class ItemBag {
 public:
  using Items = std::vector<ItemRef>;

  static constexpr int32 SYSTEM_MAX_BAG_SIZE = 100;  // however many expansions are used
  static constexpr int32 MAX_ITEM_NUM = ItemPacket::PLACE;
  static int32 places(int32 count) { return (count + MAX_ITEM_NUM - 1) / MAX_ITEM_NUM; }

  int32 size = 50;  // how many places there are

  // ---- What lies there
  const std::vector<ItemPacket>& items() const { return _items; }
  const ItemPacket* find(int32 uuid) const;  // null when it isn't there
  int32 getItemAllSlotNum(int32 itemID) const;
  int32 getArucristaAllSlotNum(int32 itemID, int32 color) const;
  Packing packing() const { return {size, _items}; }
  int32 getBagSpace() const { return packing().placesLeft(); }
  bool isFull() const { return getBagSpace() <= 0; }
  /// Whether so many of these fit. Several kinds are added to one packing() instead.
  bool isAddItem(int32 itemID, int32 count) const;

  // ---- As lists show it: a stack above 99 in several parts. Each is made at the call.
  Items itemBag() const;     // but for what waits
  Items exceedItem() const;  // what didn't fit, until the player has made room
  /// Those that wait, too; none when nobody is there.
  ItemRef findItemByUUID(int32 uuid) const;
  ItemRef findItemByUUIDAndStackSlotId(int32 uuid, int32 part) const;
  Items findItemsByID(int32 id) const;
  /// By the type's last four bits below 16, else by the whole type.
  Items getItemData(int32 type) const;
  Items getCristaItem() const;
  /// By what macros call it, withEqualBlanks(): the exact ones, else those that bear more crystas.
  Items getEquipItemData(const std::string& name, const std::string& refine,
                         const std::string& crysta1, const std::string& crysta2,
                         const std::string& star) const;
  bool isDisposableItem(int32 uuid) const;
  static Items inParts(Item item);

  // ---- By the pages of the bag's menu
  enum Menu : int32 {
    MENU_HEAL,
    MENU_USE,
    MENU_COLLECT,
    MENU_EQUIP,
    MENU_CRYSTA,
    MENU_CHARGE,
    MENU_ALL
  };
  /// What a list leaves out.
  enum Filter : uint32 {
    MENU_FILTER_TRADEABLE = 1,  // what can't be traded, or is locked
    MENU_FILTER_EQUIP = 2,      // what is worn
    MENU_FILTER_IDUNIQUE = 4,   // all but the first of each kind
    MENU_FILTER_LOCK = 8,
    MENU_FILTER_DISPOSEABLE = 0x10,  // what can't be thrown away
    MENU_FILTER_NOTSALE = 0x20,
    MENU_FILTER_SEAL = 0x40,
    MENU_FILTER_DRESSUP = 0x80,          // what belongs to a set of clothes
    MENU_FILTER_WEAPON_ISCRYSTA = 0x100  // what a crysta makes a weapon of the island
  };
  static Menu getMenuType(int32 type);
  Items getItemMenuData(int32 menu, uint32 filter = 0) const {
    return ofMenu(itemBag(), menu, filter);
  }
  /// Those that a page would show, wherever they are.
  static Items ofMenu(const Items& items, int32 menu, uint32 filter = 0);

  // ---- The server's word
  /// A new one, or one that is another now.
  void add(const ItemPacket& item);
  /// False when it wasn't there.
  bool remove(int32 uuid);
  /// The whole bag. Who is there already keeps its place.
  void set(const std::vector<ItemPacket>& all);
  void SetInOrder();
  /// As the server told it last, whatever has come and gone since.
  const ItemPacket* told(int32 uuid) const;

  // ---- What the server gave although it didn't fit. It waits until the player has made room, or
  // gives it up; meanwhile only this can be thrown away.
  void hold(const ItemPacket& item);
  bool isHeld(int32 uuid) const;
  bool isAnyHeld() const { return !_held.empty(); }
  bool isAnyWaiting() const;  // which the player hasn't given up
  bool mayDispose(int32 uuid) const { return _held.empty() || (isHeld(uuid) && find(uuid)); }
  /// So many of the one wait now in place of so many of the other.
  void ChangeCramItem(int32 uuid, int32 count, int32 nowUuid, int32 nowCount);
  /// The server is asked to throw it away.
  void giveUp(int32 uuid, int32 count);
  void waitAgain(int32 uuid);
  void release(int32 uuid);
  /// The server says what has gone. False when nobody had given it up.
  bool releaseGivenUp(int32 itemID);

  // ---- What is placed on an island leaves the bag at once. The server hears of it with the
  // layout, and tells the bag anew after that.
  /// So many are placed; below 0 they come back.
  void place(int32 itemID, int32 count);
  /// It has what was placed until now. What the player takes in hand meanwhile has to wait for the
  /// next one.
  void layoutMade();
  void layoutSent();
  /// Whatever the server says to it, and however late: what it tells from now on counts all that
  /// has been sent.
  void layoutAnswered();
  /// What wasn't stored never will be.
  void forgetLayout();

  void atLogin() { *this = {}; }

 private:
  struct Held {
    int32 uuid = 0;
    int32 count = 0;         // of the last of its stack
    bool isGivenUp = false;  // the server is asked to throw it away
  };
  using Counts = std::map<int32, int32>;  // by item, how many were placed

  ItemPacket* known(int32 uuid);
  void put(const ItemPacket& item);
  /// All that is known, together. After every change.
  void recount();

  std::vector<ItemPacket> _told;  // as they came, unless a menu has them sorted
  std::vector<Held> _held;
  // Since a layout was made; in the one to be sent; without an answer; and since the bag was told
  Counts _open, _made, _onTheWay, _stored;
  std::vector<ItemPacket> _items;  // what all this comes to
};

}  // namespace morva
