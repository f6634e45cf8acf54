// Slots for emotions.
#include "characters/motions.h"
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "hud/shortcuts/slot_kind.h"
#include "ui/icons.h"

namespace morva {
namespace {

using Slot = SlotKind::Slot;
using Slots = std::vector<ShortCutSaveDataUnit>;

// Asked anew at each call, so the colour of a caption follows what the player may use at that
// moment.
bool isUnlocked(Slot slot) {
  return motionManager().emotions.CheckIsShortcutEmotionUseable(slot.Id);
}

/// One that the character plays shows how far it has come.
SlotKind::Caption nameOfStage(Slot slot) {
  const auto& avatar = Player::Instance()->getAvatar();
  const auto emotion = motionManager().emotions.byShortcut(slot.Id);
  // The avatar's current set is used only if it belongs to this slot's emotion. Another emotion
  // being played leaves the caption at the first set.
  const auto* stage = avatar.GetCurrentShortucutEmotionID() == slot.Id
                          ? avatar.GetCurrentEmotionSet()
                      : emotion && !emotion->emotionSet.empty() ? &emotion->emotionSet[0]
                                                                : nullptr;
  // Tried in turn: the set's name, the emotion's name, then "--" for an id that isn't known.
  const std::string name = stage && !stage->name.empty() ? stage->name
                           : emotion                     ? emotion->shortcutName
                                                         : "--";
  return {name, isUnlocked(slot) ? COLOR_WHITE : COLOR_RED};
}

void play(Slot slot) {
  Player::Instance()->SetShortcutEmotion({.shortcutID = slot.Id, .checksSeal = true});
}

SlotKind::Words describeEmotion(Slot slot) {
  const auto emotion = motionManager().emotions.byShortcut(slot.Id);
  // An id without an emotion gives empty words, as there is nothing to read from.
  if (!emotion) return {};
  return {emotion->shortcutName, fmt::format("{}", fmt::join(emotion->comment, "\n"))};
}

Slots offersEmotions() {
  Slots slots;
  // The id is tested before the lock, so a negative one never reaches isUnlocked().
  for (const auto& emotion : motionManager().emotions.emotionList)
    if (const Slots::value_type slot{TYPE_EMOTION, emotion->shortcutEmotionID, 0};
        slot.Id >= 0 && isUnlocked(slot))
      slots.push_back(slot);
  return slots;
}

std::shared_ptr<Sprite> iconOfEmotion(Slot slot) {
  const auto known = motionManager().emotions.byShortcut(slot.Id);
  // An emotion without sets has no first entry to read, so that is checked before the access.
  const auto own = known && !known->emotionSet.empty()
                       ? icon(std::to_string(known->emotionSet[0].iconID))
                       : nullptr;
  return own ? own : icon("41");
}

// Nothing in this file calls these functions directly. Handing them to slotKinds() while static
// objects are being set up is what connects them to slots of TYPE_EMOTION. The order of that setup
// across source files isn't fixed, so this line can't count on objects of other files being ready.
const auto inShortcuts = slotKinds({{TYPE_EMOTION,
                                     {"emotion"_text, iconOfEmotion, nameOfStage, play, isUnlocked,
                                      describeEmotion, offersEmotions}}});

}  // namespace
}  // namespace morva
