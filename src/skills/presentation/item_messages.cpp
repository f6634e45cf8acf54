// What becomes of the player's items, and what the server says besides.
#include <algorithm>

#include "characters/player.h"
#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "net/packets/equipment.h"
#include "presentation/developer/debug_draw.h"
#include "presentation/screen/rare_item_banner.h"
#include "skills/player_side.h"
#include "skills/presentation/message_listeners.h"
#include "skills/presentation/messages.h"
#include "skills/rules/book.h"
#include "skills/stage.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/item.h"
#include "state/master/star_bonus.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "world/people.h"

namespace morva {
namespace {

// The key is looked up when the line is written, and nothing is filled into its text. Texts that
// need a name go through tellItem or straight to the stage.
void tell(int32 type, const char* key) { stage().line(type, getRString(key)); }
// Name and count travel as one argument, so the text needs a single place for both. A count of 3
// gives "<Name> ×3". Counts of 1 or less leave the bare "<Name>".
void tellItem(const char* key, std::string_view name, int32 count = 1) {
  const auto number = count > 1 ? fmt::format(" ×{}", count) : "";
  stage().line(MSG_ITEM, getRString(key, fmt::format("<{}>{}", name, number)));
}

/// Names of items that are not there yet.
bool isPlaceholder(const ItemDB& item) { return item.name == "未実装"; }
// Decides what a placeholder does in mesItemAdd2 and mesRareSlotStarItemAdd. In Japanese it is
// logged and stops the handler; in other languages it is shown like a finished item.
bool isJapanese() { return Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN; }

// Looked up anew at each call, so the handlers hold no reference to a bag between messages.
const auto& bag() { return customer().part<ItemBag>(); }

// ---- Gained, used, lost

void mesItemAdd(const MesItemaAddUnitPacket& gain) {
  // The item is dereferenced without a null check, here and in the other handlers. An id without
  // data is told by isKnown instead, and must be sorted out before its name is used.
  const auto item = GetItemData(gain.itemid);
  if (item->isKnown && !isPlaceholder(*item))
    tellItem("format_native_get"_text, item->name, gain.num);
}
const auto itemAdd = shows<mesItemAdd>(PI_MesItemAdd);

/// One that isn't there yet ends the list.
void mesItemAdd2(const MesItemAdd2PacketRes& gains) {
  for (const auto& gain : gains.array) {
    const auto item = GetItemData(gain.itemid);
    // An unknown id costs only its own entry; the gains behind it are still told.
    if (!item->isKnown) continue;
    // Leaves the whole handler, not just this entry. If the second of three gains is a
    // placeholder, the first has already been told and the third never is.
    if (isPlaceholder(*item) && isJapanese()) return logError("ierr: {}", gain.itemid);
    tellItem("format_native_get"_text, nameWithMarks(*item, gain.slotnum, gain.star), gain.num);
  }
}
const auto itemAdd2 = shows<mesItemAdd2>(PI_MesItemAdd2);

// Without a banner manager the name is dropped. It isn't kept for later.
void showBanner(const std::string& rareItem) {
  if (auto banners = RareTelopManager::Instance()) banners->AddItem(rareItem);
}

// Shows a banner and writes no line. Unlike the version with slots and stars, it passes over a
// placeholder silently in every language.
void mesRareItemAdd(const MesRareItemAddPacketRes& gain) {
  const auto item = GetItemData(gain.itemid);
  if (item->isKnown && !isPlaceholder(*item)) showBanner(item->name);
}
const auto rareItemAdd = shows<mesRareItemAdd>(PI_MesRareItemAdd);

void mesRareSlotStarItemAdd(const MesRareSlotStarItemAddPacketRes& gain) {
  const auto item = GetItemData(gain.itemid);
  if (!item->isKnown) return;
  // The error text differs from that of mesItemAdd2, so the log tells which of the two messages
  // brought the id.
  if (isPlaceholder(*item) && isJapanese()) return logError("ierrrare: {}", gain.itemid);
  showBanner(nameWithMarks(*item, gain.slotnum, gain.star));
}
const auto rareSlotStarItemAdd = shows<mesRareSlotStarItemAdd>(PI_MesRareSlotStarItemAdd);

void mesItemUse(const MesItemPacket& used) {
  const auto item = GetItemData(used.itemId);
  // Relic crystas are used without a line, but the recorder below still gets them.
  if (item->isKnown && !item->isRelicCrysta()) tellItem("format_native_use"_text, item->name);
  // Stands outside the check above: while a recorder exists it counts each use, even of an id
  // without data.
  if (auto* battle = debugDraw().recorder()) battle->UseItem(used.itemId);
}
const auto itemUsed = shows<mesItemUse>(PI_MesItemUse);

void mesItemDispose(const MesItemPacket& lost) {
  const auto item = GetItemData(lost.itemId);
  if (!item->isKnown) return;
  // The message doesn't say why the item went, so the bag decides the wording: full means
  // destroyed, otherwise thrown away. It is asked at the moment the message arrives.
  tellItem(bag().isFull() ? "format_native_destroy"_text : "format_native_throw"_text, item->name);
  // Reached only for known items, and after the line has been written.
  messageListeners().itemThrownAway(lost.itemId);
}
const auto itemDispose = shows<mesItemDispose>(PI_MesItemDispose);

// Two lines in a fixed order: first that the item can't be had, then that the bag is full.
void mesItemFull() {
  tell(MSG_ERROR, "native_cant_get_item"_text);
  tell(MSG_ERROR, "native_bag_full"_text);
}
const auto itemFull = shows<mesItemFull>(PI_MesItemFull);

// Tells the outcome first and then the item as it is now. The second line comes after a failure
// too.
void mesItemRefine(const MesRefineResultPacketRes& refined) {
  const auto item = GetItemData(refined.item.id);
  // The bag must still hold this very piece, found by uuid and not by item id. Otherwise neither a
  // line nor a reload follows.
  if (!item->isKnown || !bag().find(refined.item.uuid)) return;
  // Zero is success, and any other result counts as failure.
  const bool isDone = refined.result == 0;
  // A failed refinement leaves the shown equipment as it is, so only success reloads it.
  if (isDone) playerSide().reloadEquipment();
  // The first kind that fits wins: weapon, then body, then additional gear. Anything else leaves
  // the key null, which drops the outcome line but not the one that names the item.
  const char* key = item->IsWeapon() ? (isDone ? "format_native_upgrade_weapon_success"_text
                                               : "format_native_upgrade_weapon_failed"_text)
                    : item->IsBody() ? (isDone ? "format_native_upgrade_armor_success"_text
                                               : "format_native_upgrade_armor_failed"_text)
                    : item->IsAppend()
                        ? (isDone ? "format_native_upgrade_additional_gear_success"_text
                                  : "format_native_upgrade_additional_gear_failed"_text)
                        : nullptr;
  if (key) tell(isDone ? MSG_ITEM : MSG_ERROR, key);
  // Built from the packet and not from the bag's entry, so the name follows what the server has
  // just sent.
  const Item now(refined.item);
  tellItem("format_native_get"_text,
           featureConfig().isUseItemSlotAndStarInfo == 1 ? now.getNameMarka() : now.getName());
}
const auto itemRefine = shows<mesItemRefine>(PI_MesRefineResult);

// ---- Answers to a use

struct UseAnswer {
  // The result code that the server sends; itemUse looks the row up by it.
  int32 code;
  // A second line under the same type, or null where one is enough.
  const char *line, *more = nullptr;
  // Most answers are refusals. The rows about added slots name MSG_BLOG instead.
  int32 type = MSG_ERROR;
};
// The search goes row by row, so order and gaps don't matter, but a code must stand here only
// once: the first match wins. Codes 0 and 40 to 43 are handled before the search, and a row for
// them would never be read.
constexpr UseAnswer kUseAnswers[] = {
    {1, "native_max_hp"_text},
    {2, "native_max_mp"_text},
    {3, "native_max_hp_mp"_text},
    {4, "native_cant_use_full_item"_text, "native_need_space"_text},
    {9, "native_cant_learn_level"_text},
    {10, "native_cant_use_poizen"_text},
    {11, "native_cant_use_paralysys"_text},
    {12, "native_cant_use_dark"_text},
    {13, "native_cant_use_battle"_text},
    {14, "native_cant_use_map"_text},
    {16, "native_no_ribaita"_text},
    {17, "native_no_arrow"_text},
    {18, "native_cant_use_max"_text},
    {19, "native_cant_use_maintenace"_text},
    {20, "native_cant_use_conditions"_text},
    {21, "native_destroy_tubo"_text},
    {25, "native_cant_use_seald"_text},
    {26, "native_cant_use_no_use"_text},
    {27, "native_weapon_add_slot1"_text, nullptr, MSG_BLOG},
    {28, "native_weapon_add_slot2"_text, nullptr, MSG_BLOG},
    {29, "native_armor_add_slot1"_text, nullptr, MSG_BLOG},
    {30, "native_accessory_add_slot1"_text, nullptr, MSG_BLOG},
    {34, "native_cant_use_ignition"_text},
    {35, "native_cant_use_frozen"_text},
    {36, "native_cant_use_enervation"_text},
    {37, "native_cant_use_dizziness"_text},
    {38, "native_cant_use_bleed"_text},
    {39, "native_cant_use_terror"_text},
    {44, "native_special_add_slot1"_text, nullptr, MSG_BLOG},
    {45, "native_armor_add_slot2"_text, nullptr, MSG_BLOG},
    {46, "native_accessory_add_slot2"_text, nullptr, MSG_BLOG},
    {47, "native_special_add_slot2"_text, nullptr, MSG_BLOG},
};

/// An item has given the equipment in that slot other stars.
void DisplayStarChangeResult(int32 slot) {
  // Silent without a player, or when the bag doesn't hold what the slot's uuid names. The slot
  // indexes the player's equipment directly, so it must be a valid one; itemUse passes only those
  // from kStarSlots.
  const auto player = Player::Instance();
  const auto* changed = player ? bag().find(player->m_equipUUID[size_t(slot)]) : nullptr;
  // The bonus comes from the star that the bag's item has at this moment, since the answer itself
  // carries only a code.
  if (changed)
    stage().line(MSG_BLOG, getRString("native_item_use_starchange", GetItemData(changed->id)->name,
                                      getEquipAddBonus(changed->star)));
}

// Sorts an answer into three groups: success, a listed answer with its lines, and an unlisted code
// that changes nothing.
void itemUse(const ItemUsePacketRes& answer) {
  const int32 code = answer.result.result;
  // The order of the slots is the order of the codes from 40 on. Code 42 gives index 2, the
  // weapon. Moving an entry would name the wrong piece.
  constexpr int32 kFirstStar = 40,
                  kStarSlots[] = {Morva_Avatar::ARMOR, Morva_Avatar::HAT, Morva_Avatar::WEAPON,
                                  Morva_Avatar::SPECIAL};  // whose star has changed
  const int32 star = code - kFirstStar;
  // Both ends are needed: code 39 gives -1 and code 44 gives 4, and both belong to the table of
  // answers.
  const bool isStar = star >= 0 && star < int32(std::size(kStarSlots));
  if (code == 0 || isStar) {
    playerSide().delayItemsAfterUse(true);
    // A star change is told but reloads nothing here. A plain success is the reverse: no line, and
    // a reload only if the setting is 1.
    if (isStar)
      DisplayStarChangeResult(kStarSlots[star]);
    else if (featureConfig().isUseChangeEquipColorLoading == 1)
      playerSide().reloadEquipment();
    return;
  }
  const auto* row = std::ranges::find(kUseAnswers, code, &UseAnswer::code);
  // Must come before the delay is touched, so that an unlisted code leaves it as it was.
  if (row == std::end(kUseAnswers)) return;
  playerSide().delayItemsAfterUse(false);
  tell(row->type, row->line);
  // Code 4 takes this path: the refusal, then the need for space.
  if (row->more) tell(row->type, row->more);
}
const auto itemUseAnswers = shows<itemUse>(PI_ItemUse, PI_MesPremiumItemUse);

// Up to two numbers rise from the player. With 120 hp and 0 mp there is one, in the colour for hp,
// and the recorder notes 120.
void itemHeal(const ItemHealPacket& healed) {
  const auto& player = people().player;
  // Without a player there is no place for the numbers, and the recorder gets nothing either.
  if (!player) return;
  for (auto [value, color] : {std::pair(healed.hp, COLOR_HPRECOVER), {healed.mp, COLOR_MPRECOVER}})
    if (value > 0)
      stage().number({.at = player->m_position,
                      .number = value,
                      .color = color,
                      .delay = 200,
                      .range = DRAWRANGE_Player});
  // Only hp is recorded. Restored mp is shown but not counted.
  if (auto* battle = debugDraw().recorder(); battle && healed.hp > 0)
    battle->AddRecovery(STATUS_AILMENT_RECOVERY, -1, healed.hp);
}
const auto itemHeals = shows<itemHeal>(PI_ItemHeal);

// Takes no packet, because the arrival alone is the news.
void equipmentChanged() { playerSide().reloadEquipment(); }
const auto scriptChangesEquipment = shows<equipmentChanged>(PI_ScriptChangeEquip);

// ---- Skills

void mesSkillMaster(const MesSkillMasterPacket& answer) {
  const auto skill = FindSkillData(answer.skillID);
  // Unlike the item lookup, this one can give null, so the pointer itself is checked.
  if (!skill) return;
  const auto name = fmt::format("<{}>", skill->name);
  switch (answer.flag) {
    case MesSkillMasterPacket::MASTER:
      // Level 1 counts as learning the skill, any other level as raising it.
      return stage().line(
          MSG_LOG,
          getRString(answer.skillLv == 1 ? "format_native_learn" : "format_native_level_up", name));
    case MesSkillMasterPacket::JOB_ERROR:
      return tell(MSG_ERROR, "native_cant_skill"_text);
    case MesSkillMasterPacket::LV_ERROR:
      // This text has no place for the name, so the name is put in front of it.
      return stage().line(MSG_ERROR, name + getRString("native_not_enough_level"));
    case MesSkillMasterPacket::ACQUIRED:
      // Builds its own name because the level belongs inside the brackets, as in "<Name Lv3>".
      return stage().line(MSG_ERROR,
                          getRString("format_native_already_learn",
                                     fmt::format("<{} Lv{}>", skill->name, answer.skillLv)));
    case MesSkillMasterPacket::UNKNOWN:
      return stage().line(MSG_ERROR, getRString("format_native_not_learn", name));
    case MesSkillMasterPacket::AVATAR_LV:
      return tell(MSG_ERROR, "native_cant_learn_level"_text);
    default:
      return;
  }
}
const auto skillMaster = shows<mesSkillMaster>(PI_MesSkillMaster);

void readSkillLevelBoost(const SkillLevelBoostPacket& boosts) {
  auto player = Player::Instance();
  if (!player) return;
  // The packet replaces the whole set: a skill that it leaves out loses its boost. Of two entries
  // for one skill the later one stays.
  player->skillLevelBoost.clear();
  for (const auto& boost : boosts.array) player->skillLevelBoost[boost.skillID] = boost.value;
  // Comes last, when the map already holds the new boosts.
  if (auto keeper = SkillManager::Keeper::Instance()) keeper->CheckChangeFlagActionSkill();
}
const auto skillLevelBoost = shows<readSkillLevelBoost>(PI_SkillLevelBoost);

// ---- Others

void scriptMessage(const MesScriptPacketRes& said) { stage().line(said.color, said.message); }
const auto scriptMessages = shows<scriptMessage>(PI_MesScript);

/// "uuid_7" gives 7. Throws where another word stands, or no number.
int32 numberBehind(std::string_view text, std::string_view word) {
  // The number is cut off by the word's length alone, which is right only after this check.
  if (!text.starts_with(word))
    throw std::invalid_argument("another word than " + std::string(word));
  return valueOf(text.substr(word.size()));
}

// Reads two small formats. Type 3 with "12_5" sets script parameter 12 to 5; type 0 with
// "uuid_7/angle_90" turns monster 7 to 90. Other types do nothing.
void generalMessage(const SpecialProcessingPacket& order) {
  enum Type { MONSTER_ANGLE = 0, CLIENT_VAL = 3 };
  const std::string& text = order.str;
  const auto parts = splitAt(text, "/");
  if (order.type == CLIENT_VAL) {
    // Exactly two parts are required, so "12" or "1_2_3" is ignored.
    const auto pair = splitAt(text, "_");
    if (pair.size() == 2)
      customer().part<ScriptState>().SetScriptParam(valueOf(pair[0]), valueOf(pair[1]));
  } else if (order.type == MONSTER_ANGLE && parts.size() > 1) {
    // The angle is read only once the monster is found. For an absent monster a malformed angle
    // goes unnoticed, while a malformed uuid throws in either case.
    if (auto monster = people().monster(numberBehind(parts.at(0), "uuid_")))
      monster->setRotation(float(numberBehind(parts.at(1), "angle_")));
  }
}
const auto generalMessages = shows<generalMessage>(PI_SpecialProcessing);

void readRelicGlassType(const RelicGlassGetTypePacket& glass) {
  // The message may be about another avatar, whose type must not replace the player's own.
  if (glass.avatarUuid == customer().loginAvatarUuid)
    playerSide().setRelicGlassType(uint8(glass.type));
}
const auto relicGlassType = shows<readRelicGlassType>(PI_RelicGlassGetType);

void personalName(const AvatarNamePacketRes& name) {
  // Nothing is shown here; the listeners get the name together with the avatar it belongs to.
  messageListeners().personalName(name.avatarUuid, name.avatarName);
}
const auto personalNames = shows<personalName>(PI_PersonalName);

void readVicinageCustomerUuid(const VicinageCustomerUuidPacket& account) {
  messageListeners().customerOf(account.avataruuid, account.customeruuid);
}
const auto customersOfNeighbours = shows<readVicinageCustomerUuid>(PI_GetCustomerFromAvatar);

}  // namespace
}  // namespace morva
