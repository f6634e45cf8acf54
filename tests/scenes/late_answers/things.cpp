// What players do with things.
#include "net/packets/avatar.h"
#include "net/packets/bag.h"
#include "net/packets/billing.h"
#include "net/packets/pet.h"
#include "net/packets/pet_fight.h"
#include "net/packets/production.h"
#include "net/packets/relic.h"
#include "net/packets/shop.h"
#include "net/packets/storage.h"
#include "net/packets/strengthen.h"
#include "net/packets/transform.h"
#include "tests/scenes/late_answers.h"

namespace morva {

PlayedDeeds deedsWithThings() {
  return {
      .played =
          {
              {.name = "usesAPremiumItem",
               .id = PI_BillingWithdraw,
               .character = "Tobin",
               .menu = "UI_Menu_PossessionItemList",
               .taps = {"プレミアム", "バッグ拡張券", "使う", "使う", "はい"},
               .told = "バッグ拡張券を使"},
              {.name = "throwsAway",
               .id = PI_ItemDispose,
               .character = "Tobin",
               .menu = "UI_Menu_PossessionItemList",
               .taps = {"収集", "ひかり苔", "捨てる", "はい"},
               .told = "を捨てた"},
              {.name = "locks",
               .id = PI_ItemLock,
               .character = "Tobin",
               .menu = "UI_Menu_PossessionItemList",
               .taps = {"収集", "ひかり苔", "lock"},
               .told = "ロックしました"},
              {.name = "brews",
               .id = PI_Production2,
               .character = "Mira",
               .menu = "UI_Menu_Production",
               .taps = {"錬金", "レシピ", "やくそう", "素材を並べる", "作る", "決定"},
               .told = "個作りました"},
              {.name = "strengthens",
               .id = PI_EquipStrengthen,
               .character = "Mira",
               .menu = "UI_Menu_Production",
               .taps = {"装備合成 星の強化", "星を強くする装備を選ぶ", "☆しなる腕 Lv1",
                        "☆しなる腕 Lv1", "素材にする装備を選ぶ", "☆しなる腕 Lv1", "☆しなる腕 Lv1",
                        "合成する", "はい"},
               .told = "強くなりました"},
              {.name = "stores",
               .id = PI_StrageDeposit,
               .character = "Tobin",
               .menu = "UI_Menu_StorageMenu",
               .taps = {"倉庫A", "倉庫A", "toDeposit", "赤いポーション", "deposit", "enter"}},
              {.name = "storesInTheList",
               .id = PI_NewStrageDeposit,
               .character = "Tobin",
               .menu = "UI_Menu_StorageMenu2",
               .taps = {"赤いポーション", "move", "enter"},
               .told = "預けました"},
          },
      .unplayed = {
          {PI_ItemUse, "holds up nobody: bag_panel_test"},
          {PI_StrageWithdraw, "the way back of `stores`"},
          {PI_NewStrageWithdraw, "the way back of `storesInTheList`"},
          {PI_UseBillingItemExpandStorage, "only after a visit to the shop: storage_menus_test"},
          {PI_EquipAppend, "the same bench as `strengthens`"},
          {PI_ItemStrength, "begins at a smith's: strengthen_test"},
          {PI_ItemCreate, "begins at a smith's: strengthen_test"},
          {PI_CristaAttach, "begins in a window: item_windows_test"},
          {PI_CristaExtract, "begins in a window: item_windows_test"},
          {PI_RecycleAvatar, "takes its time to be thought better of: recycle_test"},
          {PI_TransformComposite, "wants pieces that are gained first: transformations_test"},
          {PI_ShopBuy, "begins at a merchant's: shops_test"},
          {PI_ShopBuy2, "the same with larger counts: shops_test"},
          {PI_ShopSell, "begins at a merchant's: shops_test"},
          {PI_ResurrectionTicketUse, "for the fallen alone: dead_menu_test"},
          {PI_CharacterRenameTicketUse, "before anybody plays: select_test"},
          {PI_PetAccompany, "in the field: pets_test"},
          {PI_PetReturn, "in the field: pets_test"},
          {PI_GenerateRelicCrystaNormal, "begins at a jeweller's"},
          {PI_GenerateRelicCrystaSelect, "begins at a jeweller's"},
          {PI_GenerateRelicCrystaFaded, "begins at a jeweller's"},
          // The glass counts down before it asks
          {PI_RelicCrystalSet, "relic_test"},
          {PI_RelicCrystalUnset, "relic_test"},
          {PI_RelicCrystalMove, "goes the way of the two above"},
          {PI_RelicCrystaAllPickup, "goes the way of the glass's others"},
          {PI_RelicGlassSetType, "goes the way of the glass's others"},
          {PI_RelicGlassUnlock, "relic_test"},
          {PI_RelicCrystalDestroy, "goes the way of the glass's others"},
          {PI_RelicCrystalNewColor, "goes the way of the glass's others"},
          {PI_RelicCrystalNewType, "goes the way of the glass's others"},
          {PI_RelicCrystalToItem, "goes the way of the glass's others"},
      }};
}

}  // namespace morva
