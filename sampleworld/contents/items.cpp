// What can be had, worn, made stronger and created.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Supplies the general items, and the recipes, icons, previews and settings that go with them. The
// rows enter through masterRows and are joined with the ItemMaster rows of other features, so an
// ItemID must not occur twice across the files: masterText stops at the first. Recipes name a
// MaterialID, whose rows in MaterialList name the ingredients by ItemID. Each row here needs
// fifteen values, and the bar at its end makes the fifteenth, an empty Script. Some columns change
// their sense with the item: 210102, five red potions, has 9001 under Model and 5 under Texture.
const auto itemMaster = masterRows(
    "ItemMaster",
    R"(ItemID|Name|Type|BuyPrice|SellPrice|Attack|Defence|Range|Slot|Level|Model|Texture|Mode|Comment|Script
1|やくそう~Herb|0|20|5|0|0|0|0|1|0|0|64|赤いポーションの材料になる草。~Red potions are made from it.|
2|ひかり苔~Glowing moss|2|0|12|0|0|0|0|1|0|0|64|暗がりでほのかに光る。~Shines faintly in the dark.|
11|鉄鉱石~Iron ore|5|0|15|0|0|0|0|0|0|0|64|山から掘り出した石。~A stone dug out of the mountain.|
12|鋼の塊~Lump of steel|5|0|60|0|0|0|0|0|0|0|64|鉄を鍛えたもの。~Iron that has been forged.|
13|柳の枝~Willow branch|2|12|1|0|0|0|0|0|0|0|64|しなやかな枝。木工で使う。~It bends and doesn't break. For woodworking.|
1001|旅人の服~Traveller's clothes|20|100|30|0|3|0|1|1|101|101|0|丈夫で動きやすい。~Sturdy, and easy to move in.|
1002|狩人の服~Hunter's clothes|20|240|80|0|5|0|1|3|101|102|0|森になじむ色。~In the colours of the wood.|
1003|学徒の服~Scholar's clothes|20|240|80|0|5|0|1|3|101|107|0|袖にインクの染みがある。~There is ink on a sleeve.|
1801|海辺の衣~Beach clothes|132|0|0|0|0|0|0|0|101|103|0|島でまとう軽い衣。~Light clothes for the island.|
3001|髪飾りなし~Bare head|36|0|0|0|0|0|0|1|0|0|0|何もかぶらない。~Nothing on the head.|
3101|麦わら帽子~Straw hat|36|80|25|0|1|0|1|1|1|1|0|日ざしをさえぎる。~Keeps the sun off.|
3102|魔法使いの帽子~Wizard's hat|36|300|100|0|2|0|1|5|2|2|0|先が少し曲がっている。~Its tip is a little bent.|
3103|旅人の頭巾~Traveller's hood|36|120|40|0|2|0|1|3|3|3|16777216|髪まですっぽり隠れる。~Hides all the hair.|
3801|貝がらの帽子~Shell hat|148|0|300|0|0|0|0|0|1|1|1048576|波の音がする。~You can hear the waves in it.|
4001|見習いの剣~Beginner's sword|19|120|40|5|0|2|1|1|2|2|0|軽くて振りやすい。~Light, and easy to swing.|
4002|見習いの剣~Beginner's sword|19|0|90|12|0|2|2|0|2|2|0|スロットが二つある。~Has two slots.|
5001|柳の弓~Willow bow|99|150|50|4|0|8|1|1|3|3|0|しなやかな枝で作られた。~Made of a supple branch.|
6001|樫の杖~Oak staff|83|150|50|3|0|6|1|1|4|4|0|古い樫の木の杖。~A staff of old oak.|
8010|いたわりの布~Gentle cloth|1|0|0|0|0|0|0|0|0|0|64|合成で質が下がりにくくなる。~Quality falls less often when combining.|
8011|小さな抽出器~Small extractor|1|0|0|0|0|0|0|0|0|0|64|クリスタを一つ取り出す。▲は砕けることもある。~Takes out a crysta. A ▲ may break.|
8012|大きな抽出器~Large extractor|1|0|0|0|0|0|0|0|0|0|64|クリスタを一つ、必ず無事に取り出す。~Takes out a crysta, and never breaks it.|
8013|まもりの布~Guarding cloth|1|0|0|0|0|0|0|0|0|0|64|合成で質が下がらなくなる。~Quality never falls when combining.|
8018|無色のしずく~Clear drop|1|0|0|0|0|0|0|0|0|0|64|▲の色を変える。何色かは運しだい。~Gives a ▲ another colour: luck decides.|
8019|赤のしずく~Red drop|1|0|0|0|0|0|0|0|0|0|64|▲を赤く染める。~Dyes a ▲ red.|
8020|青のしずく~Blue drop|1|0|0|0|0|0|0|0|0|0|64|▲を青く染める。~Dyes a ▲ blue.|
8021|緑のしずく~Green drop|1|0|0|0|0|0|0|0|0|0|64|▲を緑に染める。~Dyes a ▲ green.|
8101|◇火花のクリスタ~◇Spark crysta|6|0|120|0|0|0|0|0|0|0|64|武器にはめると火花が散る。攻撃力+8。~Makes a weapon throw sparks. Attack +8.|
8102|◇島風のクリスタ~◇Island breeze crysta|6|0|150|0|0|0|0|0|0|0|67108928|見た目の武器としても装備できる。~The weapon can be worn for show, too.|
8121|▲しずくの結晶~▲Drop crystal|118|0|0|0|0|0|0|0|0|0|64|三つの色がある。~Comes in three colours.|
8122|▲いなずまの結晶~▲Lightning crystal|118|0|0|0|0|0|0|0|0|0|64|ぱちぱちと鳴る。~It crackles.|
8123|▲こだまの結晶~▲Echo crystal|118|0|0|0|0|0|0|0|0|0|64|声を返す。~Answers your voice.|
8124|▲ともしびの結晶~▲Candle crystal|118|0|0|0|0|0|0|0|0|0|64|ほのかに温かい。~Slightly warm.|
8201|ひとつ星の粉~One-star dust|1|0|0|0|0|0|0|0|0|0|64|合成が少しうまくいく。~Combining succeeds a little more often.|
8202|ふたつ星の粉~Two-star dust|1|0|0|0|0|0|0|0|0|0|64|合成がうまくいく。~Combining succeeds more often.|
8203|みつ星の粉~Three-star dust|1|0|0|0|0|0|0|0|0|0|64|合成がよくうまくいく。~Combining succeeds much more often.|
8204|よつ星の粉~Four-star dust|1|0|0|0|0|0|0|0|0|0|64|合成がとてもうまくいく。~Combining hardly ever fails.|
8205|木の守り札~Wooden charm|1|0|0|0|0|0|0|0|0|0|64|星の力が下がりにくくなる。~Stars weaken less often.|
8206|銅の守り札~Copper charm|1|0|0|0|0|0|0|0|0|0|64|星の力が下がりにくくなる。~Stars weaken less often.|
8207|銀の守り札~Silver charm|1|0|0|0|0|0|0|0|0|0|64|星の力が下がりにくくなる。~Stars weaken less often.|
8208|金の守り札~Golden charm|1|0|0|0|0|0|0|0|0|0|64|星の力が下がらなくなる。~Stars never weaken.|
8209|流れ星の粉~Shooting star dust|1|0|0|0|0|0|0|0|0|0|64|見た目の装備と交換できる粉。合成がうまくいく。~Given for clothes for show. Combining succeeds more often.|
8301|髪型の見本帳~Book of hairstyles|1|300|0|0|0|0|0|0|0|0|64|新しい髪型になる。~Gives you a new hairstyle.|
8302|赤い染め粉~Red dye|1|150|0|0|0|0|0|0|0|0|64|髪を赤く染める。~Dyes the hair red.|
8303|目もとの筆~Eye brush|1|200|0|0|0|0|0|0|0|0|64|顔つきを変える。~Changes the face.|
8311|小鳥の笛~Bird whistle|1|500|0|0|0|0|0|0|0|0|64|小鳥がマスコットになる。~Calls a little bird: a mascot.|
8312|子猫の鈴~Kitten's bell|1|500|0|0|0|0|0|0|0|0|64|子猫がマスコットになる。~Calls a kitten: a mascot.|
8313|祈りのろうそく~Prayer candle|1|400|0|0|0|0|0|0|0|0|64|信仰している神にささげると、信仰が深まる。~An offering to the god you serve: it deepens your faith.|
9001|赤いポーション~Red potion|0|50|2|0|0|0|0|1|0|0|64|HPを回復する。~Restores HP.|
9002|青いポーション~Blue potion|0|50|6|0|0|0|0|1|0|0|64|MPを回復する。~Restores MP.|
9187|鍛冶の道具~Smith's tools|1|30|5|0|0|0|0|0|0|0|64|鍛冶で使う。~For smithing.|
9188|木工の道具~Carpenter's tools|1|30|5|0|0|0|0|0|0|0|64|木工で使う。~For woodworking.|
9189|裁縫の道具~Tailor's tools|1|30|5|0|0|0|0|0|0|0|64|裁縫で使う。~For sewing.|
9190|彫金の道具~Engraver's tools|1|30|5|0|0|0|0|0|0|0|64|彫金で使う。~For engraving.|
9191|錬金の道具~Alchemist's tools|1|30|5|0|0|0|0|0|0|0|64|錬金で使う。~For alchemy.|
9192|料理の道具~Cook's tools|1|30|5|0|0|0|0|0|0|0|64|料理で使う。~For cooking.|
9195|合成の道具~Combining tools|1|0|0|0|0|0|0|0|0|0|64|装備の合成で使う。~For combining equipment.|
11682|ギルド改名チケット~Guild renaming ticket|1|0|0|0|0|0|0|0|0|0|64|ギルドの名前を一度だけ変えられる。~Changes the guild's name once.|
210053|バッグ拡張券~Bag extension|10|0|0|0|0|0|0|0|0|0|64|バッグに五つ多く入るようになる。~Room for five more things in the bag.|
210101|黒い染め粉~Black dye|10|0|0|2|0|0|0|0|0|0|64|髪を黒く染める。~Dyes the hair black.|
210102|赤いポーション五本~Five red potions|10|0|0|1|0|3|0|0|9001|5|64|赤いポーションが五本入っている。~There are five red potions in it.|)");

/// Which pictures these have: what heals HP, and what heals MP.
Archives itemIcons(const Keys& keys) {
  // Lines pair an ItemID with the number of a picture: 9001, the red potion, has 118, and 9002,
  // the blue one, has 119. This list is enciphered with keys.texts, while the preview list below
  // is scrambled with keys.scramble, so the two calls can't be swapped.
  return {{"icon.zip",
           {{"item_id_icon_list.dat", bytes(enciphered("1,07\n9001,118\n9002,119", keys.texts))}}}};
}
const auto iconList = archives<itemIcons>();

/// What hair dye does to who tries it on.
const auto previews = archives<[](const Keys& keys) -> Archives {
  // A line begins with the ItemID, and the second number goes with what the item changes: 0 for
  // the book of hairstyles, 1 for both dyes, 2 for the eye brush. The last number tells items of
  // one sort apart: black dye has 3, red dye has 5. A new dye needs a line here besides its row in
  // ItemMaster.
  return {{"common.zip",
           {{"common/preview/preview_head.bin",
             scrambled("210101,1,3\n8301,0,2\n8302,1,5\n8303,2,1", keys.scramble)}}}};
}>();

// The compiler joins these literals into one text, so the \n at the end of a line is all that
// keeps two settings apart. A line added at the end needs one before it.
const auto box = settingLines(SettingsFile::Game,
                              "isChargeItemInventoryCategorySeparation=1\n"
                              "isItemMenuChargeItemFavorite=1\n"
                              "isUseItemSlotAndStarInfo=1");

const auto storages = settingLines(SettingsFile::Game,
                                   "isUseStorageIntegration=1\n"
                                   "isUseStoragePacketCompression=1\n"
                                   "isUseExpandStorageShop=1");

const auto sealItem = masterRows("SealItem", "ItemID");

// Turns one item into another: 4001 becomes 4002 for 200 and the ingredients of MaterialID 1, two
// iron ores. AddAttack repeats what the two ItemMaster rows say, 5 + 7 = 12, so change them
// together. The bar at the end stands for an empty Time; without it the row is one value short and
// add() throws.
const auto itemStrength =
    masterRows("ItemStrength",
               "RegisterID|MaterialID|ItemID|StrengthItemID|StrengthPrice|AddAttack|AddDefence|"
               "AddSlot|Time\n"
               "1|1|4001|4002|200|7|0|2|");

// The first row makes the wizard's hat 3102, with one slot, for 150 and the ingredients of
// MaterialID 2. The second makes a lump of steel, 12, for 50 and those of MaterialID 3. RegisterID
// is 1 in both, so it doesn't tell recipes apart, and masterText would find just the first.
const auto itemCreate = masterRows("ItemCreate",
                                   "RegisterID|MaterialID|ItemID|CreatePrice|Slot|RandomFlag|Time\n"
                                   "1|2|3102|150|1|0|\n"
                                   "1|3|12|50|0|0|");

// One row for each ingredient, so a MaterialID may recur: 2 asks for one straw hat and three
// glowing mosses. To read a whole recipe, go through the rows; masterText with id 2 gives the
// straw hat alone.
const auto materialList = masterRows("MaterialList",
                                     "MaterialID|ItemID|NeedNum\n"
                                     "1|11|2\n"
                                     "2|3101|1\n2|2|3\n"
                                     "3|11|3");

// Empty for the same reason as SealItem: the table has to exist even with nothing in it.
const auto sealStrengthAndCreateItem = masterRows("SealStrengthAndCreateItem", "ItemID");

}  // namespace
}  // namespace morva::sample
