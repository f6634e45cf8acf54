// Slots for what the player's character does: emotions, other shapes, phrases.
#include "characters/motions.h"
#include "characters/player.h"
#include "features/phrase/fixed_phrases.h"
#include "features/transform/transform_item.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "hud/menu_categories.h"
#include "hud/shortcuts/slot_kind.h"
#include "net/requests/transform.h"
#include "state/customer.h"
#include "state/transform.h"
#include "ui/icons.h"

namespace morva {
namespace {

using Slot = SlotKind::Slot;
using Slots = std::vector<ShortCutSaveDataUnit>;

// ---- Emotions

bool isUnlocked(Slot slot) {
  // The same test colours the caption and decides what offersEmotions() lists, so a slot filled
  // earlier can still turn red.
  return motionManager().emotions.CheckIsShortcutEmotionUseable(slot.Id);
}

/// One that the character plays shows how far it has come.
SlotKind::Caption nameOfStage(Slot slot) {
  const auto& avatar = Player::Instance()->getAvatar();
  const auto emotion = motionManager().emotions.byShortcut(slot.Id);
  // While this very emotion plays, its current set is taken, otherwise the first one. An unknown
  // emotion, or one without sets, gives nullptr.
  const auto* stage = avatar.GetCurrentShortucutEmotionID() == slot.Id
                          ? avatar.GetCurrentEmotionSet()
                      : emotion && !emotion->emotionSet.empty() ? &emotion->emotionSet[0]
                                                                : nullptr;
  // A set without a name falls back to the emotion's own name, and "--" is left for an id that no
  // emotion has.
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
  if (!emotion) return {};
  return {emotion->shortcutName, fmt::format("{}", fmt::join(emotion->comment, "\n"))};
}

Slots offersEmotions() {
  Slots slots;
  // Emotions with a negative shortcut id are left out, as are locked ones.
  for (const auto& emotion : motionManager().emotions.emotionList)
    if (const Slots::value_type slot{TYPE_EMOTION, emotion->shortcutEmotionID, 0};
        slot.Id >= 0 && isUnlocked(slot))
      slots.push_back(slot);
  return slots;
}

std::shared_ptr<Sprite> iconOfEmotion(Slot slot) {
  const auto known = motionManager().emotions.byShortcut(slot.Id);
  // The first set gives the icon even while a later one plays; only the caption follows the
  // progress.
  const auto own = known && !known->emotionSet.empty()
                       ? icon(std::to_string(known->emotionSet[0].iconID))
                       : nullptr;
  // Also reached when the emotion is known but icon() has nothing for its number.
  return own ? own : icon("41");
}

// ---- Other shapes. 0 is the character's own.

std::shared_ptr<Sprite> iconOfShape(Slot slot) {
  // The icon depends on the id alone, so all levels of a shape share it.
  const auto icons = ShortCutIconResourceManager::Instance();
  return icons ? icons->GetTransformIdIcon(slot.Id) : nullptr;
}

// A slot's Value is the level of the shape. Id and level together form the key, so the same shape
// at another level is another entry in the list.
TransformItemKeyPacket shapeOf(Slot slot) { return {int16(slot.Id), int8(slot.Value)}; }
bool isShapeThere(Slot slot) {
  // The character's own shape needs no item and is there at any time.
  return slot.Id == 0 || customer().part<TransformItemList>().count(shapeOf(slot)) > 0;
}

void useShape(Slot slot) {
  // A slot whose shape is gone does nothing. The second branch must ask for id 0 again, or such a
  // slot would end the present transformation.
  if (slot.Id != 0 && isShapeThere(slot))
    useTransformItem(shapeOf(slot));
  else if (slot.Id == 0 && Player::Instance()->isTransformMode())
    SendTransformOff();
}

SlotKind::Caption speedOfShape(Slot slot) {
  if (slot.Id == 0) return {getRString("transform_release"_text)};
  // The level is added to the kind's speed: a kind with speed 20 at level 3 shows 23.
  // describeShape() has to use the same sum.
  return {getRString("transform_shortcut_icon"_text, transformKind(slot.Id)->speed + slot.Value)};
}

SlotKind::Words describeShape(Slot slot) {
  if (slot.Id == 0)
    return {getRString("transform_release"_text), getRString("transform_release_info"_text)};
  const auto kind = transformKind(slot.Id);
  // A kind without a model gets no words at all.
  if (kind->model == 0) return {};
  return {getRString("transform_shortcut_name"_text, kind->name(), kind->speed + slot.Value),
          kind->description()};
}

Slots offersShapes() {
  // The way back to the own shape comes first. Its -1 is no level: the functions here check for id
  // 0 before they use Value.
  Slots slots{{TYPE_TRANS, 0, -1}};
  // Kinds of rank 0 aren't offered, even if the player has them.
  for (const auto& [key, count, favorites] : customer().part<TransformItemList>().all())
    if (transformKind(key.transformItemID)->rank != 0)
      slots.push_back({TYPE_TRANS, key.transformItemID, key.lv});
  return slots;
}

// ---- Phrases, counted from 1. 0 opens their menu.

const FixedPhrase* phraseOf(Slot slot) {
  const auto phrases = FixedPhrases::Instance();
  // Slot 1 is the phrase at index 0. For slot 0 this asks for index -1, and find() has to answer
  // nullptr there, since describePhrase() gets to the menu's words only without a phrase.
  return phrases ? phrases->find(slot.Id - 1) : nullptr;
}

/// One without a title goes by its number.
std::string nameOfPhrase(Slot slot) {
  const auto* phrase = phraseOf(slot);
  if (phrase && !phrase->title.empty()) return phrase->title;
  // Without a title, slot 3 is called by the general word followed by 3, and slot 0 by the word
  // alone.
  return getRString("fixed_phrase"_text) + (slot.Id ? std::to_string(slot.Id) : "");
}

SlotKind::Caption titleOfPhrase(Slot slot) {
  const auto* phrase = phraseOf(slot);
  const std::string name = nameOfPhrase(slot);
  // Only a title of the player's is shortened. Cutting the general name could take away the
  // number, which is all that tells such slots apart.
  if (!phrase || phrase->title.empty()) return {name};
  return {shortened(name, Setting::GetAppLanguage() == Setting::LANGUAGE_ENGLISH ? 6 : 4)};
}

bool canSay(Slot slot) {
  const auto* phrase = phraseOf(slot);
  // Opening the menu is possible even during the wait between phrases. For the others, a phrase
  // that was found also proves that FixedPhrases exists, so the last test may use it.
  return slot.Id == 0 ||
         (phrase && !phrase->text.empty() && !FixedPhrases::Instance()->IsFixedPhraseWaiting());
}

SlotKind::Words describePhrase(Slot slot) {
  if (const auto* phrase = phraseOf(slot)) return {nameOfPhrase(slot), phrase->text};
  if (slot.Id != 0) return {};
  return {getRString("fixed_phrase_menu"_text), getRString("open_fixed_phrase"_text)};
}

void usePhrase(Slot slot) {
  // Takes away the 1 that offersPhrases() added, as phraseOf() does; the three must stay in step.
  if (slot.Id == 0)
    openMenu("UI_Menu_FixedPhrase");
  else
    FixedPhrases::Instance()->UseFixedPhrase(slot.Id - 1);
}

Slots offersPhrases() {
  Slots slots{{TYPE_FIXED_PHRASE, 0, 0}};
  const auto& phrases = FixedPhrases::Instance()->all();
  // Empty phrases are skipped but keep their numbers. If only the first and third have text, slots
  // 1 and 3 are offered, not 1 and 2.
  for (size_t i = 0; i < phrases.size(); ++i)
    if (!phrases[i].text.empty()) slots.push_back({TYPE_FIXED_PHRASE, int32(i + 1), 0});
  return slots;
}

}  // namespace

// The functions are only stored here and run later, so the player and the lists needn't exist yet.
// Their order has to match the members of SlotKind; several share a signature, and swapping those
// would still compile.
const SlotKind kEmotions{"emotion"_text, iconOfEmotion,   nameOfStage,   play,
                         isUnlocked,     describeEmotion, offersEmotions};
const SlotKind kTransformations{"transform_item_menu"_text,
                                iconOfShape,
                                speedOfShape,
                                useShape,
                                isShapeThere,
                                describeShape,
                                offersShapes};
// All phrases share one icon, so the caption has to tell them apart.
const SlotKind kPhrases{"fixed_phrase"_text,
                        [](Slot) { return icon("110"); },
                        titleOfPhrase,
                        usePhrase,
                        canSay,
                        describePhrase,
                        offersPhrases};

}  // namespace morva
