// What the player's character wears, and what it is seen as.
#include "bridge/chara_id.h"
#include "characters/chara_shadow.h"
#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "net/requests/equipment.h"
#include "state/avatar.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/equipment.h"
#include "state/faith.h"
#include "state/jobs.h"
#include "state/master/item.h"
#include "state/master/monster.h"
#include "state/master/star_bonus.h"
#include "state/news.h"
#include "state/relic.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

using enum Morva_Avatar::Slot;

// Ties one of the character's slots to the server's own numbering and tells how it is shown and
// filled. kRules is indexed by slot value, so its rows have to keep the order of
// Morva_Avatar::Slot; a row out of place would send an item to the wrong server slot.
struct SlotRule {
  EquipChangePacket::eEquip server;
  int32 cover = -1;        // the island's slot that is seen instead, while something is worn there
  bool needsItem = false;  // nobody goes without
};
constexpr SlotRule kRules[kSlots] = {
    {EquipChangePacket::EQ_BODY, ISLAND_BODY, true},
    {EquipChangePacket::EQ_APPEND, ISLAND_HAT, true},
    {EquipChangePacket::EQ_WEAPON, ISLAND_WEAPON, true},
    {EquipChangePacket::EQ_ISLAND_WEAPON},
    {EquipChangePacket::EQ_ACCESSORY, ISLAND_DECORATION},
    {EquipChangePacket::EQ_SPECIAL},
    {EquipChangePacket::EQ_ISLAND_BODY},
    {EquipChangePacket::EQ_ISLAND_APPEND},
    {EquipChangePacket::EQ_ISLAND_ATTACK},
};
/// The same thing can't be worn in both.
constexpr std::pair<int32, int32> kRivals[] = {{HAT, DECORATION}, {ISLAND_HAT, ISLAND_DECORATION}};

ItemBag& itemBag() { return customer().part<ItemBag>(); }
bool hasIslandWeapons() { return featureConfig().isUseIslandWeapon == 1; }

/// None for what isn't in the bag.
std::shared_ptr<const ItemDB> look(int32 uuid) {
  const auto* item = itemBag().find(uuid);
  return item ? GetItemData(item->id) : nullptr;
}

/// Where an item belongs; none for what nobody wears.
std::optional<int32> slotOf(const ItemDB& item) {
  switch (item.type) {
    case ItemDB::TYPE_BODY:
      return ARMOR;
    case ItemDB::TYPE_APPEND:
      return HAT;
    case ItemDB::TYPE_SPECIAL:
      return SPECIAL;
    case ItemDB::TYPE_ISLAND_BODY:
      return ISLAND_BODY;
    case ItemDB::TYPE_ISLAND_APPEND:
      return ISLAND_HAT;
    default:
      // Asked before the island's kind, so whatever counts as a field weapon belongs to WEAPON.
      // Only EquipItemWeaponAsIslandWeapon puts one into the other slot.
      if (item.isFieldWeapon()) return WEAPON;
      // While the feature is off an island weapon has no slot at all, and putOn turns it down.
      if (item.isIslandWeapon() && hasIslandWeapons()) return ISLAND_WEAPON;
      return {};
  }
}

/// Of one in the bag.
void tellItem(int32 type, int32 uuid, const char* key) {
  const ItemPacket& item = *itemBag().find(uuid);
  // A refine of 7 gives "<name+7>"; zero adds nothing to the name.
  const std::string refine = item.refine ? fmt::format("+{}", item.refine) : "";
  textLog().SetLog(type, "<" + GetItemData(item.id)->name + refine + ">" + getRString(key));
}

}  // namespace

// Loads the look from the figure first and lays the outfit from the server's equipment list over
// it. Rebuild comes last, so that it works on the final item numbers.
void Player::SetFigure() {
  const PersonaFigure& figure = *customer().part<MorvaAvatar>().figure;
  const auto& equip = figure.equip;
  m_name = figure.name;
  _avatar->load(figure.gender, figure.hairType, figure.hairColor, equip[PersonaFigure::EQ_WEAPON],
                equip[PersonaFigure::EQ_BODY], equip[PersonaFigure::EQ_APPEND],
                equip[PersonaFigure::EQ_ACCESSORY], figure.faceType);
  getEquipList();
  _avatar->Rebuild();  // the island's clothes cover what the figure tells
  if (!isAlive()) _avatar->setMtraAnim(action::KEEP, action::LIE_DOWN);
  object().setLayer(object().layer(), true);
}

// Copies the server's list into the order of our own slots. While a wish from changeEquip is open,
// a list that differs from it leaves m_equipUUID alone, so an answer to something older doesn't
// undo what the player has just put on. A list equal to the wish grants it and closes it; with no
// wish open, the server's list is taken as it is.
void Player::getEquipList() {
  const auto& worn = customer().part<Equipment>().worn.itemuuid;
  std::array<int32, kSlots> told;
  for (size_t slot = 0; slot < told.size(); ++slot) told[slot] = worn[kRules[slot].server];
  if (!_askedFor || _askedFor->worn == told) {
    _askedFor.reset();
    m_equipUUID = told;
  }
  showOutfit();
}

void Player::wearWhatServerSays() {
  // With the wish gone, getEquipList can't hold on to the local outfit and takes the server's list
  // whatever it contains.
  _askedFor.reset();
  getEquipList();
  _avatar->Rebuild();  // an earlier change, granted meanwhile, has shown this one too
}

/// What the server hasn't agreed to by then it never will.
void Player::awaitClothes() {
  // The wish is dropped before the flag is raised, so a getEquipList run in answer to it goes back
  // to what the server last told.
  if (!_askedFor || clock().frameTime() < _askedFor->until) return;
  _askedFor.reset();
  customer().raise(CHANGE_FLAG::EQUIP);
}

// Puts item numbers on the avatar, with the island's slots laid over the ordinary ones. Weapon,
// armour and hat keep their former look when nothing is found for them in the bag, while
// decoration and special are set to 0 and so vanish.
void Player::showOutfit(Morva_Avatar& avatar, const std::array<int32, kSlots>& worn) {
  const auto shown = [&](int32 slot) {
    const auto own = look(worn[size_t(slot)]);
    const int32 cover = kRules[slot].cover;
    const auto over = cover < 0 ? nullptr : look(worn[size_t(cover)]);
    // An island weapon hides the field weapon only if both are of one kind. With kind 1 in WEAPON
    // and kind 2 in ISLAND_WEAPON the first is seen; with two of kind 1, or with WEAPON empty, the
    // island's is.
    const bool isOtherKind =
        slot == WEAPON && own && over && own->weaponKind() != over->weaponKind();
    return over && !isOtherKind ? over : own;
  };
  if (const auto weapon = shown(WEAPON)) avatar.setWeaponID(weapon->id);
  if (const auto armour = shown(ARMOR)) avatar.setArmorID(armour->id);
  if (const auto hat = shown(HAT)) avatar.setHatID(hat->id);
  const auto decoration = shown(DECORATION);
  avatar.setDecorationID(decoration ? decoration->id : 0);
  const auto special = look(worn[SPECIAL]);
  avatar.setSpecialID(special ? special->id : 0);
}

// Changes one slot here and on the avatar, but tells the server nothing: callers follow it with
// changeEquip. An item of 0 takes off what is worn.
bool Player::wear(Slot slot, int32 item) {
  auto& worn = m_equipUUID[slot];
  const auto thing = look(item);
  // Refuses what changes nothing, an item that isn't in the bag, and emptying a slot that has to
  // be filled.
  if (worn == item || (item ? !thing : kRules[slot].needsItem)) return false;
  if (slot == WEAPON && thing && hasIslandWeapons() && thing->isIslandWeapon()) return false;
  for (const auto [one, other] : kRivals) {
    // Taking off skips the comparison, since two empty slots both hold 0 and would pass for the
    // same item.
    if (!item || (slot != one && slot != other)) continue;
    if (m_equipUUID[size_t(slot == one ? other : one)] != item) continue;
    // Only the hat's side of a pair is told why; the decoration's side is refused without a word.
    if (slot == one) tellItem(MSG_ERROR, item, "equip_now_on_acess"_text);
    return false;
  }
  worn = item;
  showOutfit();
  const bool isWeapon = slot == WEAPON || slot == ISLAND_WEAPON;
  // A character already out of the NORMAL set takes its stance anew to suit the new weapon, unless
  // an emotion is playing.
  if (isWeapon && !_avatar->IsEmotionMtra() && _avatar->m_mtra != NORMAL) SetBattleStance();
  return true;
}

// Sends the whole outfit, not just the changed slot, and remembers it as the wish that
// getEquipList compares with and awaitClothes gives up after 5 seconds. A second change replaces
// the first wish, so only a list with both changes in it counts as granted.
void Player::changeEquip() {
  constexpr double kToAgree = 5;
  EquipChangePacket wish;
  for (size_t slot = 0; slot < m_equipUUID.size(); ++slot)
    wish.itemuuid[kRules[slot].server] = m_equipUUID[slot];
  SendEquipChange(wish, hasIslandWeapons());
  _askedFor = {m_equipUUID, clock().frameTime() + kToAgree};
}

bool Player::isBusyCasting() const {
  if (IsCasting()) textLog().say(MSG_ERROR, "not_change_when_skill_used"_text);
  return IsCasting();
}

// Finds the slot by the item's type and wears it there, without sending. The message comes after
// wear has succeeded, when the item is known to be in the bag.
bool Player::putOn(int32 item) {
  if (isBusyCasting()) return false;
  const auto thing = look(item);
  const auto slot = thing ? slotOf(*thing) : std::nullopt;
  if (!slot || !wear(Slot(*slot), item)) return false;
  tellItem(MSG_INFO, item, "equiped"_text);
  return true;
}

bool Player::EquipItem(int32 item) {
  if (!putOn(item)) return false;
  changeEquip();
  setItemDelay(EQUIP);
  return true;
}

// slotOf would send a field weapon to WEAPON, so this names the island's slot itself. WEAPON must
// already hold something from the bag, or the request is refused.
bool Player::EquipItemWeaponAsIslandWeapon(int32 item) {
  if (isBusyCasting()) return false;
  const auto thing = look(item);
  if (!hasIslandWeapons() || !thing || !thing->isFieldWeapon() || !look(m_equipUUID[WEAPON]) ||
      !wear(ISLAND_WEAPON, item))
    return false;
  changeEquip();
  setItemDelay(EQUIP);
  tellItem(MSG_INFO, item, "equiped"_text);
  return true;
}

// Brings the outfit back in line with the bag: first it clears slots whose item is gone, then
// fills the required ones with the first item that fits. Slots may be left empty if nothing fits.
bool Player::CheckEquipmentAndFix() {
  if (itemBag().items().empty()) return false;  // the server hasn't told of it yet
  const auto before = m_equipUUID;
  for (auto& worn : m_equipUUID)
    if (worn && !itemBag().find(worn)) worn = 0;
  for (size_t slot = 0; slot < m_equipUUID.size(); ++slot) {
    if (m_equipUUID[slot] || !kRules[slot].needsItem) continue;
    const auto fits = [&](const ItemPacket& item) {
      // What is worn elsewhere is passed over: a field weapon held in ISLAND_WEAPON still has
      // WEAPON as its slotOf, and would otherwise end up in both.
      return slotOf(*GetItemData(item.id)) == int32(slot) && !isEquipItem(item.uuid);
    };
    const auto found = std::ranges::find_if(itemBag().items(), fits);
    if (found != itemBag().items().end()) m_equipUUID[slot] = found->uuid;
  }
  // Without a difference nothing is sent, so calling this again on a sound outfit costs no request
  // and no delay.
  if (m_equipUUID == before) return false;
  logWarning("the character wore {}, and now wears {}", fmt::join(before, " "),
             fmt::join(m_equipUUID, " "));
  showOutfit();
  changeEquip();
  setItemDelay(EQUIP);
  return true;
}

bool Player::isEquipItem(int32 item) const {
  // Empty slots hold 0, so without the first test 0 would be found as if it were worn.
  return item && std::ranges::find(m_equipUUID, item) != m_equipUUID.end();
}

// Scripts number some slots their own way: 3 means SPECIAL and 10 DECORATION, while a number
// without a pair, such as 2, is taken as the slot value itself. A number out of range gives 0,
// just as an empty slot does.
int32 Player::getEquipItemID(int32 scriptSlot) const {
  constexpr std::pair<int32, Slot> kOthers[] = {
      {3, SPECIAL}, {10, DECORATION}, {11, ISLAND_DECORATION}, {12, ISLAND_BODY}, {13, ISLAND_HAT}};
  for (const auto [number, slot] : kOthers)
    if (number == scriptSlot) scriptSlot = slot;
  if (scriptSlot < 0 || scriptSlot >= kSlots) return 0;
  const auto* item = itemBag().find(m_equipUUID[size_t(scriptSlot)]);
  return item ? item->id : 0;
}

std::string Player::getEquipItemName(int32 slot) const {
  const auto item = slot >= 0 && slot < kSlots ? look(m_equipUUID[size_t(slot)]) : nullptr;
  return item ? item->name : "";
}

std::string Player::getEquipItemNameDetail(int32 slot) const {
  std::string name = getEquipItemName(slot);
  // An empty name covers a bad slot number as well as an empty slot, so past this point the item
  // is in the bag.
  if (name.empty()) return name;
  const ItemPacket& item = *itemBag().find(m_equipUUID[size_t(slot)]);
  // The parts are joined by "@": refine 7 and one crysta give "name@+7@crysta", and parts that are
  // zero leave no gap.
  if (item.refine) name += fmt::format("@+{}", item.refine);
  for (int32 crysta : item.slot)
    if (crysta) name += "@" + GetItemData(crysta)->name;
  if (item.star) name += "@" + getEquipAddBonus(item.star);
  return name;
}

bool Player::isEquipShield() const {
  return std::ranges::any_of(std::array{HAT, DECORATION}, [&](Slot slot) {
    const auto item = look(m_equipUUID[slot]);
    return item && item->flag & ItemDB::FLAG_SHIELD;
  });
}

int32 Player::getWeaponType() const {
  const auto weapon = look(m_equipUUID[WEAPON]);
  return weapon ? weapon->type : 0;
}

// Goes by WEAPON itself and not by the island weapon that may be shown over it. With nothing there
// the range is 2.
int32 Player::getWeaponRange() const {
  constexpr int32 kBareHands = 2;
  const auto weapon = look(m_equipUUID[WEAPON]);
  return weapon ? weapon->range : kBareHands;
}

int32 Player::getRelicGlassJobType() const { return glassTypeFor(status.bJobs, relicGlassType); }

// All conditions have to hold together: level 400 with 166 missions isn't enough.
bool Player::IsUseFaith() const {
  constexpr int32 kLevel = 400, kMissions = 167;
  return featureConfig().isUseFaith == 1 && status.bLevel >= kLevel &&
         missionsCleared >= kMissions && customer().part<Faith>().isOpen();
}

void Player::SetMagicalModel(int32 number, bool isNews) {
  _guise.SetMagicalModel(number);
  // The guise takes any number, but the message needs a number from 0 up, a monster known by it,
  // and a change that is news.
  const auto monster = number < 0 || !isNews ? nullptr : FindIslandMonsterData(number);
  if (monster) textLog().say(MSG_ITEM, "magical_transformed"_text, monster->name);
}

std::string Player::getName() const {
  return ConvertCharaID::getName(m_name, customer().loginAvatarUuid);
}

void Player::setAlpha(int32 alpha) {
  Object3D::setAlpha(alpha);
  // The value is read back from the base class, then brought to the range 0 to 1: 51 becomes 0.2.
  // The cast comes first, as whole numbers would divide to 0 for anything below 255.
  if (_avatar && _avatar->avatarModel)
    _avatar->avatarModel->SetBaseColor({1, 1, 1, float(getAlpha()) / 255});
}

void Player::SettingDrawShadow(bool shown) { castOnGround(object(), shown); }

}  // namespace morva
