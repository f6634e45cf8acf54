/*
 * Turns items into the numbers of figures, textures and colours, and has a model composed from
 * them. The setters look an item up and write its numbers and _equipped; the figure on screen
 * waits until load() or Rebuild() calls compose(), which awaits LoadAvatar() and hands the parts
 * to setUp(). The model is made there on first use, so avatarModel can be null before. Visibility,
 * render mode and motion are kept here meanwhile and given to the model when it comes.
 */
#include "characters/avatar.h"

#include "characters/preview_head.h"
#include "state/master/db_access.h"
#include "state/master/item.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// Armour of which several kinds, told apart by their textures, share one figure.
struct SharedBody {
  int32 figure;
  std::vector<int32> textures;
};
const SharedBody kSharedBodies[] = {
    {3, {106, 108}},
    {4, {206, 208}},
    {5, {103, 104, 105, 109, 111, 112}},
    {6, {203, 204, 205, 209, 211, 212}},
    {9, {110, 115, 117}},
    {10, {210, 215, 217}},
    {11, {114, 118}},
    {12, {214, 218}},
    {13, {113, 123, 140}},
    {14, {213, 223, 240}},
    {15, {116, 119, 126}},
    {16, {216, 219, 226}},
    {17, {132}},
    {18, {232}},
    {19, {136}},
    {20, {236}},
    {23, {120, 142}},
    {24, {220, 242}},
    {25, {141}},
    {26, {241}},
    {199, {199}},
    {299, {299}},
};

// The texture decides before the record's own figure does. Gender 1 adds 100, so a record's
// texture 103 gives figure 5 for gender 0, and as 203 it gives 6 for gender 1. For a texture in no
// row the hundreds count: 101 / 100 is 1.
int32 bodyFigure(int32 figure, int32 texture) {
  for (auto& [shared, textures] : kSharedBodies)
    if (std::ranges::find(textures, texture) != textures.end()) return shared;
  return figure / 100;
}

/// Weapons whose records name parts that don't exist.
struct FixedParts {
  int32 item, figure, texture;
};
constexpr FixedParts kFixedWeapons[] = {
    {4019, 219, 219},  {4514, 219, 219},  {4584, 219, 219},  {4515, 1001, 219},
    {4528, 1001, 219}, {4567, 1001, 219}, {4541, 1002, 219},
};

MTRA weaponType(int32 itemType) {
  switch (itemType) {
    case 83:
    case 88:
      return CLUB;
    case 99:
    case 104:
      return ARROW;
    case 115:
    case 120:
      return CLOW;
    case 131:
    case 136:
      return THROW;
    default:
      return SWORD;
  }
}

/// None when there is no such item. People can be looked at without any master data, too.
std::shared_ptr<const ItemDB> lookUp(int32 id) {
  if (!DBAccess::Instance().IsOpenDB()) return nullptr;
  auto item = GetItemData(id);
  return item->isKnown ? item : nullptr;
}

/// How an item's texture exchanges its colours.
uint32 colorMode(const ItemDB& item) { return item.IsSeal() ? 0 : item.flag >> 9 & 7; }

}  // namespace

Morva_Avatar::Morva_Avatar() {
  m_faceMbac = m_hairBmp = 1;
  m_weaponMbac = m_weaponBmp = -1;
}

void Morva_Avatar::load(int32 gender, int32 hairType, int32 hairColor, int32 weapon, int32 armor,
                        int32 hat, int32 decoration, int32 face) {
  // Gender comes first, because the numbers of face, hair and body are counted from it. Values
  // other than 0 and 1 keep the gender it had.
  if (gender == 0 || gender == 1) m_gender = gender;
  m_faceMbac = m_gender + 1;
  m_faceBmp = face;
  m_hairBmp = hairColor;
  setHairType(hairType);
  setWeaponID(weapon), setArmorID(armor), setHatID(hat), setDecorationID(decoration);
  compose();
}

/// Whatever it does goes on, be it with another weapon: clothes end no cast.
void Morva_Avatar::Rebuild() {
  // A figure in NORMAL or in an emotion stays there; one in a weapon's set changes over to that of
  // the new weapon.
  if (IsWeaponMtra() && m_mtra != _weaponType) setMtraAnim(_weaponType, action::KEEP);
  compose();
}

Task<> Morva_Avatar::compose() {
  // Loads may end in another order than they began. If a second call makes _composition 2 while
  // load 1 still runs, load 1 finds 1 != 2 and drops its parts. A load without a result leaves the
  // old figure, too.
  int32 composition = ++_composition;
  auto parts = co_await LoadAvatar(*this);
  // The avatar may have gone during the wait, so this comes before its members are read.
  whileAlive().throwIfCancelled();
  if (!parts || composition != _composition) co_return;
  setUp(std::make_shared<const AvatarParts>(std::move(*parts)));
}

void Morva_Avatar::setUp(std::shared_ptr<const AvatarParts> parts) {
  if (!avatarModel) {
    avatarModel = SceneObject::create("avatar", &object()).add<AvatarBehaviour>();
    avatarModel->m_autoAnim = false;
    avatarModel->SetRenderTextureMode(_forRenderTexture);
  }
  _parts = std::move(parts);
  avatarModel->Setup(*_parts);
  avatarModel->object().setLayer(object().layer(), true);
  avatarModel->SetVisibility(_visible);
  // Makes showMotion() hand the motions to the model again after Setup().
  _shownSet = -1;
  showMotion();
}

Morva_Avatar& Morva_Avatar::Clone() const {
  auto& copy = ModelFactory::Instantiate<Morva_Avatar>();
  // Just the AvatarLook part is assigned, for the copy needs a model, an emotion and a composition
  // count of its own. Its figure is loaded anew by compose() and may appear after this returns.
  static_cast<AvatarLook&>(copy) = *this;
  copy._equipped = _equipped;
  copy._weaponType = _weaponType;
  copy.m_animeTime = m_animeTime;
  copy.setMtraAnim(NORMAL, action::STAND);
  copy.compose();
  return copy;
}

// Shares the parts that are already loaded, so the copy has its model at once, unless this one has
// none yet. _equipped isn't copied: getEquipID() gives 0 on it.
Morva_Avatar& Morva_Avatar::copyShown() const {
  auto& copy = ModelFactory::Instantiate<Morva_Avatar>();
  static_cast<AvatarLook&>(copy) = *this;
  copy.object().setLayer(object().layer());
  if (_parts) copy.setUp(_parts);
  return copy;
}

void Morva_Avatar::takePose(const Morva_Avatar& other) {
  m_mtra = other.m_mtra, m_animIndex = other.m_animIndex, m_animeTime = other.m_animeTime;
  m_weaponVisible = other.m_weaponVisible;
  showMotion();
}

// Gender 1 with style 3 gives 203, if there are that many styles. Other numbers up to 100 fall
// back to the first style, 201; those above 100 are taken as they are, whatever the gender.
int32 Morva_Avatar::hairFigure(int32 type) const {
  bool isStyle = type >= 1 && type <= configuration().hairModelCount;
  return type > 100 ? type : m_gender * 100 + 100 + (isStyle ? type : 1);
}

void Morva_Avatar::setWeaponID(int32 item) {
  auto look = lookUp(item);
  if (item == _equipped[WEAPON] || !look) return;
  _equipped[WEAPON] = m_appearanceWeaponID = item;
  _weaponType = weaponType(look->type);
  m_weaponMode = colorMode(*look);
  m_weaponMbac = look->model, m_weaponBmp = look->texture;
  auto fixed = std::ranges::find(kFixedWeapons, item, &FixedParts::item);
  if (!look->IsSeal() && fixed != std::end(kFixedWeapons))
    m_weaponMbac = fixed->figure, m_weaponBmp = fixed->texture;
}

// Item 0 or an unknown one keeps the armour worn so far; the default steps in just while
// m_bodyMbac is still 0.
void Morva_Avatar::setArmorID(int32 item) {
  int32 first = m_gender * 100;
  if (auto look = item ? lookUp(item) : nullptr) {
    _equipped[ARMOR] = m_appearanceBodyID = item;
    m_bodyBmp = first + look->texture;
    // bodyFigure() searches by texture, so m_bodyBmp must be set before this.
    m_bodyMbac = bodyFigure(first + look->model, m_bodyBmp);
    m_bodyMode = colorMode(*look);
  } else if (m_bodyMbac == 0) {
    m_bodyMbac = m_bodyBmp = first + 101;
  }
}

void Morva_Avatar::wearHat(int32 item, const ItemDB& look, int32& model, int32& texture,
                           uint32& mode) const {
  constexpr int32 kLowTextures = 2000, kOwnTexture[] = {555, 557, 559, 562, 566};
  model = look.model;
  // Below 2000 the last three digits count: 1501 becomes 501, which the next line turns into 506.
  // From 2000 on the number stays whole.
  texture = look.texture < kLowTextures ? look.texture % 1000 : look.texture;
  if (texture == 501) texture = 506;
  mode = colorMode(look);
  // A seal skips the replacements below, which override the texture worked out so far: model 555,
  // say, takes texture 555.
  if (look.IsSeal()) return;
  if (std::ranges::find(kOwnTexture, model) != std::end(kOwnTexture)) texture = model;
  if (item == 3076) texture = 578;
  if (item == 3123) texture = 506;
}

void Morva_Avatar::setHatID(int32 item) {
  auto look = lookUp(item);
  if (!look) return;
  _equipped[HAT] = m_appearanceHatID = item;
  if (featureConfig().useNewHatResource == 1)
    m_hatMbac = look->model, m_hatBmp = look->texture, m_hatMode = colorMode(*look);
  else
    wearHat(item, *look, m_hatMbac, m_hatBmp, m_hatMode);
  checkHiddenHair();
}

void Morva_Avatar::setDecorationID(int32 item) {
  if (item == _equipped[DECORATION]) return;
  // Item 0 takes the decoration off by sending an empty record through the same steps, while an
  // unknown item changes nothing.
  auto look = item ? lookUp(item) : std::make_shared<ItemDB>();
  if (!look) return;
  _equipped[DECORATION] = m_appearanceDecorationID = item;
  wearHat(item, *look, m_decoMbac, m_decoBmp, m_decoMode);
  checkHiddenHair();
}

void Morva_Avatar::setSpecialID(int32 item) {
  if (item == 0 || lookUp(item)) _equipped[SPECIAL] = item;
}

// Asks both slots after either changes, so taking off a decoration doesn't bring the hair back
// under a hat that hides it. _equipped must be up to date by then.
void Morva_Avatar::checkHiddenHair() {
  if (featureConfig().isUseHiddenHairStyleMode != 1) return;
  auto hides = [&](Slot slot) {
    auto look = lookUp(_equipped[slot]);
    return look && look->flag & ItemDB::FLAG_HIDDEN_HAIR;
  };
  m_hiddenHair = hides(HAT) || hides(DECORATION);
}

void Morva_Avatar::changeHead(int32 item) {
  const auto head = GetPreviewHeadData(item);
  if (!head) return;
  if (head->type == PreviewHeadData::TYPE_HAIR) setHairType(head->dataID);
  if (head->type == PreviewHeadData::TYPE_HAIRCOLOR) m_hairBmp = head->dataID;
  if (head->type == PreviewHeadData::TYPE_FACE) m_faceBmp = head->dataID;
}

// Changes the numbers alone; Rebuild() has to follow before the figure shows them.
void Morva_Avatar::ChangeAvatarEquip(int32 item) {
  auto look = lookUp(item);
  if (!look) return;
  switch (look->type) {
    case 1:
    case 10:
      return changeHead(item);
    case 20:
      if (!_equipped[ISLAND_BODY]) setArmorID(item);
      return;
    case 132:
      return setArmorID(item);
    case 36:
      if (!_equipped[ISLAND_HAT]) setHatID(item);
      return;
    case 148:
      return setHatID(item);
    case 52:
      return setSpecialID(item);
    case 24:
    case 88:
    case 104:
    case 120:
    case 136:
      return setWeaponID(item);
    default:
      // Takes 83 = 5 * 16 + 3 and 99 = 6 * 16 + 3, for instance; weaponType() then chooses their
      // motions.
      if (look->type % 16 == 3) setWeaponID(item);
  }
}

int32 Morva_Avatar::getEquipID(int32 slot) const {
  return slot >= 0 && slot < kSlots ? _equipped[size_t(slot)] : 0;
}

void Morva_Avatar::SetVisibility(bool visible) {
  // Remembered, since the model may not exist yet; setUp() applies it then.
  _visible = visible;
  if (avatarModel) avatarModel->SetVisibility(visible);
}

void Morva_Avatar::SetRenderTextureMode(bool on) {
  _forRenderTexture = on;
  if (avatarModel) avatarModel->SetRenderTextureMode(on);
}

void Morva_Avatar::DecideVisibleWeapon() {
  if (avatarModel)
    avatarModel->SetVisibleWeapon(m_weaponVisible ||
                                  motionManager().CheckIsMotionShowWeapon(m_mtra, m_animIndex));
}

}  // namespace morva
