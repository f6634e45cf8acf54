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
5001|柳の弓|99|150|50|4|0|8|1|1|3|3|0|しなやかな枝で作られた。|
6001|樫の杖|83|150|50|3|0|6|1|1|4|4|0|古い樫の木の杖。|
9001|赤いポーション|0|50|10|0|0|0|0|1|0|0|64|HPを回復する。|
9002|青いポーション|0|50|10|0|0|0|0|1|0|0|64|MPを回復する。|)");

/// Which pictures these have: what heals HP, and what heals MP.
Archives itemIcons(const Keys& keys) {
  return {{"icon.zip",
           {{"item_id_icon_list.dat", bytes(enciphered("1,07\n9001,118\n9002,119", keys.texts))}}}};
}
const auto iconList = archives<itemIcons>();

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
