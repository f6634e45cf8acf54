// The bag as players see it. The server's word on it is in ItemBag.
#pragma once
#include <vector>

#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "net/ask.h"
#include "state/item.h"

namespace morva {

class ItemManager : public Singleton<ItemManager> {
 public:
  using Items = std::vector<ItemRef>;

  static constexpr int32 SYSTEM_MAX_BAG_SIZE = 100;  // however many expansions are used
  static constexpr int32 MAX_ITEM_NUM = ItemPacket::PLACE;
  static int32 places(int32 count) { return (count + MAX_ITEM_NUM - 1) / MAX_ITEM_NUM; }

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

  Items itemBag;     // a stack above 99 in several parts
  Items exceedItem;  // what didn't fit, until the player has made room
  Items chargeItem;  // of the premium box, and imitations of such

  /// As the server has it now. What the player has chosen stays chosen.
  void getItemListFromNative();
  void getChargeItemListFromNative();

  /// As lists show it: a stack above 99 in several parts.
  static Items inParts(Item item);

  // ---- Who is there; none when nobody is
  ItemRef findItemByUUID(int32 uuid) const;
  ItemRef findItemByUUIDAndStackSlotId(int32 uuid, int32 part) const;
  Items findItemsByID(int32 id) const;
  /// By the type's last four bits below 16, else by the whole type.
  Items getItemData(int32 type) const;
  Items getCristaItem() const;
  static Menu getMenuType(int32 type);
  Items getItemMenuData(int32 menu, uint32 filter = 0) const {
    return ofMenu(itemBag, menu, filter);
  }
  /// Those that a page of the bag's menu would show, wherever they are.
  static Items ofMenu(const Items& items, int32 menu, uint32 filter = 0);
  /// By what macros call it, withEqualBlanks(): the exact ones, else those that bear more crystas.
  Items getEquipItemData(const std::string& name, const std::string& refine,
                         const std::string& crysta1, const std::string& crysta2,
                         const std::string& star) const;

  // ---- What the player has chosen, in userSelectNum
  void initUserSelectNum();
  Items GetSelectedItemList() const;

  // ---- What it does
  /// False when it can't be used now. The server tells what it does.
  bool useItem(int32 uuid);
  /// The first one of these in the bag, if there is one.
  bool useItemByID(int32 id);
  /// All that there is of it. While others wait for room, nothing else can go: then there is no
  /// answer.
  Task<Reply<ResultPacket>> itemDispose(ItemRef item, CancelToken token = {});
  bool isDisposableItem(int32 uuid) const;
  /// The player can see how it looks on him.
  static bool IsPreviewHeadData(const Item& item);
  /// One that waits for room, for another that gives it.
  void exchangeExceedItem(ItemRef inBag, ItemRef exceeding);
  /// Gives up all that still waits.
  void disposeExceedItems();

  // ---- Imitations of premium items, which a game master has made to try them out
  void setModokiList(const Item& item);
  /// False for what is none.
  bool useModoki(const Item& item);

  // ---- Premium items that the player marked, first in their lists
  bool GetFavoriteItemFlag(int32 id) const;
  void ReplaceFavoriteItemFlag(int32 id);
  Items SortFavoriteItem(const Items& items) const;

  void onCreate() override;

  MEMBERS(ItemManager, Singleton<ItemManager>)

 private:
  void fill(const Items& before);
  void setExceedItems();
  /// The player has something to give up for what waits.
  bool canMakeRoom() const;
  Task<> giveUp(ItemRef item);
  void disposeExceededItem(int32 id);

  std::vector<int32> m_favoriteList;
  Items m_modokiList;
};

/// A character's set of clothes has need of it.
bool isDressupPreset(int32 uuid);

}  // namespace morva
