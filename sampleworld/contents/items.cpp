// What can be had, worn, made stronger and created.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto itemMaster = masterRows(
    "ItemMaster",
    R"(ItemID|Name|Type|BuyPrice|SellPrice|Attack|Defence|Range|Slot|Level|Model|Texture|Mode|Comment|Script
1|やくそう|0|20|5|0|0|0|0|1|0|0|64|少し元気になる草。|
2|ひかり苔|2|0|12|0|0|0|0|1|0|0|64|暗がりでほのかに光る。|
1001|旅人の服|20|100|30|0|3|0|1|1|101|101|0|丈夫で動きやすい。|
1002|狩人の服|20|240|80|0|5|0|1|3|101|102|0|森になじむ色。|
1003|学徒の服|20|240|80|0|5|0|1|3|101|107|0|袖にインクの染みがある。|
3001|髪飾りなし|36|0|0|0|0|0|0|1|0|0|0|何もかぶらない。|
3101|麦わら帽子|36|80|25|0|1|0|1|1|1|1|0|日ざしをさえぎる。|
3102|魔法使いの帽子|36|300|100|0|2|0|1|5|2|2|0|先が少し曲がっている。|
3103|旅人の頭巾|36|120|40|0|2|0|1|3|3|3|16777216|髪まですっぽり隠れる。|
4001|見習いの剣|19|120|40|5|0|2|1|1|2|2|0|軽くて振りやすい。|
4002|見習いの剣|19|0|90|12|0|2|2|0|2|2|0|二つの穴があいている。|
5001|柳の弓|99|150|50|4|0|8|1|1|3|3|0|しなやかな枝で作られた。|
6001|樫の杖|83|150|50|3|0|6|1|1|4|4|0|古い樫の木の杖。|
8011|小さな抽出器|1|0|0|0|0|0|0|0|0|0|64|クリスタを一つ取り出す。|
8012|大きな抽出器|1|0|0|0|0|0|0|0|0|0|64|クリスタをすべて取り出す。|
8101|◇火花のクリスタ|6|0|0|0|0|0|0|0|0|0|64|武器にはめると火花が散る。|
8102|◇島風のクリスタ|6|0|0|0|0|0|0|0|0|0|67108928|武器を島の武器に変える。|
8121|▲しずくの結晶|118|0|0|0|0|0|0|0|0|0|64|三つの色がある。|
9001|赤いポーション|0|50|10|0|0|0|0|1|0|0|64|HPを回復する。|
9002|青いポーション|0|50|10|0|0|0|0|1|0|0|64|MPを回復する。|
210053|バッグ拡張券|10|0|0|0|0|0|0|0|0|0|64|バッグに五つ多く入るようになる。|
210101|黒い染め粉|10|0|0|2|0|0|0|0|0|0|64|髪を黒く染める。|
210102|赤いポーション五本|10|0|0|1|0|3|0|0|9001|5|64|赤いポーションが五本入っている。|)");

/// Which pictures these have: what heals HP, and what heals MP.
Archives itemIcons(const Keys& keys) {
  return {{"icon.zip",
           {{"item_id_icon_list.dat", bytes(enciphered("1,07\n9001,118\n9002,119", keys.texts))}}}};
}
const auto iconList = archives<itemIcons>();

/// What hair dye does to who tries it on.
const auto previews = archives<[](const Keys& keys) -> Archives {
  return {{"common.zip",
           {{"common/preview/preview_head.bin", scrambled("210101,1,3", keys.scramble)}}}};
}>();

const auto box = settingLines(SettingsFile::Game,
                              "isChargeItemInventoryCategorySeparation=1\n"
                              "isItemMenuChargeItemFavorite=1");

const auto sealItem = masterRows("SealItem", "ItemID");

const auto itemStrength =
    masterRows("ItemStrength",
               "RegisterID|MaterialID|ItemID|StrengthItemID|StrengthPrice|AddAttack|AddDefence|"
               "AddSlot|Time");

const auto itemCreate =
    masterRows("ItemCreate", "RegisterID|MaterialID|ItemID|CreatePrice|Slot|RandomFlag|Time");

const auto materialList = masterRows("MaterialList", "MaterialID|ItemID|NeedNum");

const auto sealStrengthAndCreateItem = masterRows("SealStrengthAndCreateItem", "ItemID");

}  // namespace
}  // namespace morva::sample
