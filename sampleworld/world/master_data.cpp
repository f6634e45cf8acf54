/*
 * Keeps the sample game's tables as text and turns them into the files that the archives hold. For
 * each table, masterDataScripts() has script() cut the text into rows and values, write one CREATE
 * TABLE and an INSERT per row, and then scrambles the result with the key. The premium items and
 * the message tables go out as plain bytes, without the key. All data is constant, so the three
 * functions that make entries can be called in any order and as often as needed.
 */
#include "sampleworld/world/master_data.h"

#include <algorithm>

namespace morva::sample {
namespace {

/// Columns first, then a row a line; "|" parts the values.
struct Table {
  // The file's name goes into the archive's path, the other into the SQL. They may differ: the
  // file NPCName creates the table npcname.
  const char *file, *name, *rows;
};

// A row needs as many values as the first line has columns, since the INSERT names no columns.
// Values can't contain "|" or a line break, for which there is no escape. An empty value still
// needs its bar: the herb's row ends in one, for an empty Script. A table with nothing but its
// first line is created without rows. The column names go into the SQL letter for letter, so
// queries must spell them as they stand here.
constexpr Table kTables[] = {
    {"NPCName",                   "npcname",
     R"(JName|EName|THName
宿屋の主人|Innkeeper|เจ้าของโรงแรม
鍛冶屋|Blacksmith|ช่างตีเหล็ก
案内人|Guide|มัคคุเทศก์)"                                                                                                               },
    {"Area",                      "Area",
     R"(AreaID|Name|Mode
200|やなぎの村|1
260|風わたる草原|1)"                                                                                                                 },
    {"Monster",                   "Monster",
     R"(AreaID|MonsterID|Name|Model|Level|MaxHP|Experience|Defence|MDefence|bStr|bAgi|bVit|bInt|bDex|bLuk|Element|Size|MoveSpeed|Saliency
260|1|ころころ茸|1|1|20|5|0|0|1|1|1|1|1|1|0|1|40|0
260|2|草むらねずみ|2|3|45|12|1|0|3|5|2|1|3|2|0|1|60|0
260|3|石ころもどき|3|8|160|60|8|2|8|2|10|1|4|1|3|2|30|0)"},
    {"ItemMaster",                "ItemMaster",
     R"(ItemID|Name|Type|BuyPrice|SellPrice|Attack|Defence|Range|Slot|Level|Model|Texture|Mode|Comment|Script
1|やくそう|0|20|5|0|0|0|0|1|0|0|64|少し元気になる草。|
2|ひかり苔|2|0|12|0|0|0|0|1|0|0|64|暗がりでほのかに光る。|
1001|旅人の服|20|100|30|0|3|0|1|1|101|101|0|丈夫で動きやすい。|
1002|狩人の服|20|240|80|0|5|0|1|3|101|102|0|森になじむ色。|
1003|学徒の服|20|240|80|0|5|0|1|3|101|107|0|袖にインクの染みがある。|
3001|髪飾りなし|36|0|0|0|0|0|0|1|0|0|0|何もかぶらない。|
3101|麦わら帽子|36|80|25|0|1|0|1|1|1|1|0|日ざしをさえぎる。|
3102|魔法使いの帽子|36|300|100|0|2|0|1|5|2|2|0|先が少し曲がっている。|
4001|見習いの剣|19|120|40|5|0|2|1|1|2|2|0|軽くて振りやすい。|
5001|柳の弓|99|150|50|4|0|8|1|1|3|3|0|しなやかな枝で作られた。|
6001|樫の杖|83|150|50|3|0|6|1|1|4|4|0|古い樫の木の杖。|)"                            },
    {"IslandItemMaster",          "IslandItemMaster",
     R"(ItemID|Name|Type|BuyPrice|Attack|Deffence|Range|Level|Model|Texture|Mode|Comment
1|小さな家|1|500|0|0|0|1|1|1|0|はじめての家。)"                                                 },
    {"MonsterAttack",             "MonsterAttack",
     R"(AreaID|MonsterID|Serial|Probability|Range|Min|Max|Speed|Debuff|Sound|SoundTiming|Effect|EffectTiming|HitSound|Casting
260|1|0|100|2|1|3|100|0|10|300|0|0|11|0
260|2|0|100|2|2|6|80|0|10|300|0|0|11|0
260|3|0|100|2|8|14|140|0|10|300|0|0|11|0)"            },
    {"SkillMaster",               "SkillMaster",
     R"(SkillOldID|SkillID|SkillName|BaseMP|AddMp|Element|Range|CoolTime|Wide|Invoke|Weapon|Target|EffectID|EffectType|Sound|Comment
1|1|なぎ払い|5|1|0|2|3000|0|0|0|1|1|0|12|剣で大きく払う。@まわりの敵にも当たる。
2|2|いやしの光|8|2|0|6|5000|0|0|0|0|2|0|15|味方ひとりを元気にする。)"     },
    {"SealItem",                  "SealItem",                  "ItemID"                                                                  },
    {"SealSkill",                 "SealSkill",                 "SkillId|Level"                                                           },
    {"SealIslandItem",            "SealIslandItem",            "ItemID"                                                                  },
    {"ProductionGoods",           "ProductionGoods",           "RecipeIndex|ItemId\n1|1"                                                 },
    {"ProductionMaterial",        "ProductionMaterial",        "RecipeIndex|ItemId|ItemNum\n1|2|2"                                       },
    {"ProductionSkill",           "ProductionSkill",           "RecipeIndex|Technic|Level|Grade|SortID\n1|1|1|0|1"                       },
    {"ProductionType",            "ProductionType",
     "RecipeIndex|MultiFlag|Type|Difficulty|Success\n1|1|0|10|90"                                                                        },
    {"IslandMonster",             "IslandMonster",
     R"(MonsterId|Name|Str|Agi|Vit|Int|Dex|Luk|Element|Size|Move|VeryFavoriteFood|FavoriteFood|NormalFood|HateFood|Flag
1|もこもこ|3|4|3|2|3|5|0|1|40|1|2|0|0|0)"                  },
    {"PetSkill",                  "PetSkill",                  "SkillID|Name\n1|たいあたり"                                              },
    {"IslandFishMaster",          "IslandFishMaster",
     R"(FishID|FishName|GetIslandPoint|MinRandSize|MaxRandSize|AdventElement|BaseMinDifficulty|BaseMaxDifficulty|Model|Comment
1|小川の鮎|10|8|20|0|1|3|1|すばしこい。)"           },
    {"MascotMaster",              "MascotMaster",              "MascotID|MascotBonusType|EuipPart\n1|1|0"                                },
    {"TransformItemMaster",       "TransformItemMaster",
     "TransformItemID|Rank|InitialMoveSpeed|NextRankTransformItemID\n1|1|10|0"                                                           },
    {"TransformItemRankMaster",   "TransformItemRankMaster",   "Rank|MaxMoveSpeed\n1|20"                                                 },
    {"AreaResurrectionLimit",     "AreaResurrectionLimit",     "AreaID|ResurrectionLimit\n260|-1"                                        },
    {"RelicCrystalMaster",        "RelicCrystalMaster",
     "CrystId|Name|Comment|Script|ItemId|EquipLimit|DestroyBonus"                                                                        },
    {"ItemStrength",              "ItemStrength",
     "RegisterID|MaterialID|ItemID|StrengthItemID|StrengthPrice|AddAttack|AddDefence|AddSlot|Time"                                       },
    {"ItemCreate",                "ItemCreate",                "RegisterID|MaterialID|ItemID|CreatePrice|Slot|RandomFlag|Time"           },
    {"MaterialList",              "MaterialList",              "MaterialID|ItemID|NeedNum"                                               },
    {"SealStrengthAndCreateItem", "SealStrengthAndCreateItem", "ItemID"                                                                  },
    {"GuildShopMaster",           "GuildShopMaster",           "ItemID|Point"                                                            },
    {"GuildQuestMaster",          "GuildQuestMaster",          "QuestID|Rank|EndValue|StrData"                                           },
    {"PortalArea",                "PortalArea",                "AreaID\n200"                                                             },
    {"SealProduction",            "SealProduction",            "RecipeIndex"                                                             },
    {"CommonRelicCrystal",        "CommonRelicCrystal",
     "NeedMissionID|ElementalItemID|MemoryItemID|GenerateRelicCrystaItemID1|"
     "GenerateRelicCrystaItemID2|GenerateRelicCrystaItemID3"                                                                             },
    {"FadedMemories",             "FadedMemories",             "ElementalItemID|GenerateRelicCrystaItemID"                               },
    {"NamedRelicCrystal",         "NamedRelicCrystal",
     "NeedMissionID|ElementalItemID|MemoryItemID|GenerateRelicCrystaItemID"                                                              },
};

// Already SQL, so it doesn't pass through script() or literal(): a quote in a new name has to be
// doubled by hand.
constexpr const char* kPremiumItems =
    "CREATE TABLE PremiumItem (ItemID INTEGER, Name TEXT, Price INTEGER);\n"
    "INSERT INTO PremiumItem VALUES (210573, '改名チケット', 100);\n";

// Keeps empty pieces, so that values stay in their columns: "a||b" gives "a", "" and "b", and a
// separator at the end gives an empty last piece.
std::vector<std::string> cut(std::string_view text, char at) {
  // Starts with one empty piece, so the result has at least one even for an empty text. Both
  // back() below and lines[0] in script() rely on it.
  std::vector<std::string> pieces(1);
  for (char c : text)
    if (c == at)
      pieces.emplace_back();
    else
      pieces.back() += c;
  return pieces;
}

// Digits and minus signs stay bare, so -1 is written as a number. Everything else is quoted: an
// empty value becomes '', and 0.5 becomes text because of its point.
std::string literal(const std::string& value) {
  bool number = !value.empty() && value.find_first_not_of("-0123456789") == value.npos;
  if (number) return value;
  std::string quoted = "'";
  // SQL writes a quote within a text as two, so it's becomes 'it''s'.
  for (char c : value) quoted += c == '\'' ? std::string("''") : std::string(1, c);
  return quoted + "'";
}

// The rows "RecipeIndex|ItemId", "1|1" of ProductionGoods become CREATE TABLE ProductionGoods
// (RecipeIndex,ItemId); and INSERT INTO ProductionGoods VALUES (1,1); each on its own line. The
// columns are given no types, so the quoting by literal() alone sets numbers apart from texts.
std::string script(const Table& table) {
  auto lines = cut(table.rows, '\n');
  std::string columns = lines[0];
  std::ranges::replace(columns, '|', ',');
  std::string sql = "CREATE TABLE " + std::string(table.name) + " (" + columns + ");\n";
  for (size_t i = 1; i < lines.size(); ++i) {
    std::string values;
    // An empty string can stand for "no value yet" because literal() returns at least two quotes,
    // even for an empty first value.
    for (auto& value : cut(lines[i], '|')) values += (values.empty() ? "" : ",") + literal(value);
    sql += "INSERT INTO " + std::string(table.name) + " VALUES (" + values + ");\n";
  }
  return sql;
}

// Copies the text without a closing zero, so the result doesn't depend on how long the view's text
// lives.
Bytes bytes(std::string_view text) { return {text.begin(), text.end()}; }

}  // namespace

// Each byte is combined by exclusive or with the key's byte at the same place, the key beginning
// again when it ends. With the key byte 107, "A" (65) becomes 42, and 42 becomes 65 again. The
// length stays the same. The key needs at least one byte, as its length divides the index.
Bytes scrambled(std::string_view text, const std::string& key) {
  Bytes result = bytes(text);
  for (size_t i = 0; i < result.size(); ++i) result[i] ^= uint8(key[i % key.size()]);
  return result;
}

// The path is made of the table's file, so two tables with the same file would leave one entry,
// the later one. The key is used from its start for each table, so every file can be read by
// itself.
Entries masterDataScripts(const std::string& key) {
  Entries entries;
  for (auto& table : kTables)
    entries["data/" + std::string(table.file) + ".bin"] = scrambled(script(table), key);
  return entries;
}

// Takes no key: the script is stored as it is.
Entries premiumItemScript() {
  return {
      {"PremiumItem.sql", bytes(kPremiumItems)}
  };
}

// Three formats side by side: number, comma and text in the first, number and equals sign in the
// second, and a bare line break in the third. The numbers 200 and 260 are the AreaIDs of the Area
// table above.
Entries messageTables() {
  return {
      {"bin/Idiom.csv",     bytes("100,捨てられませんでした。\n"
                              "101,封印されています。\n"
                              "206,とフレンドになりました。\n"
                              "400,装備できませんでした。\n")},
      {"bin/fieldinfo.dat", bytes("200=\n260=\n")                                   },
      {"bin/SealFood.dat",  bytes("\n")                                             }
  };
}

}  // namespace morva::sample
