// Slots of the shortcut bar for phrases, counted from 1. 0 opens their menu.
#include "features/phrase/fixed_phrases.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "hud/menu_categories.h"
#include "hud/shortcuts/slot_kind.h"
#include "ui/icons.h"

namespace morva {
namespace {

using Slot = SlotKind::Slot;
using Slots = std::vector<ShortCutSaveDataUnit>;

// Null for slot 0, as find(-1) gives none, for an Id beyond 60, and while there is no
// FixedPhrases. Slot 1 is phrase 0, slot 60 phrase 59.
const FixedPhrase* phraseOf(Slot slot) {
  const auto phrases = FixedPhrases::Instance();
  return phrases ? phrases->find(slot.Id - 1) : nullptr;
}

/// One without a title goes by its number.
std::string nameOfPhrase(Slot slot) {
  const auto* phrase = phraseOf(slot);
  if (phrase && !phrase->title.empty()) return phrase->title;
  return getRString("fixed_phrase"_text) + (slot.Id ? std::to_string(slot.Id) : "");
}

SlotKind::Caption titleOfPhrase(Slot slot) {
  const auto* phrase = phraseOf(slot);
  const std::string name = nameOfPhrase(slot);
  // A name made from the number is left whole; cut to four characters it could lose the number
  // that tells slots apart.
  if (!phrase || phrase->title.empty()) return {name};
  return {shortened(name, Setting::GetAppLanguage() == Setting::LANGUAGE_ENGLISH ? 6 : 4)};
}

bool canSay(Slot slot) {
  const auto* phrase = phraseOf(slot);
  // Instance() needs no check of its own here: phraseOf gave a phrase, so it was there.
  return slot.Id == 0 ||
         (phrase && !phrase->text.empty() && !FixedPhrases::Instance()->IsFixedPhraseWaiting());
}

SlotKind::Words describePhrase(Slot slot) {
  if (const auto* phrase = phraseOf(slot)) return {nameOfPhrase(slot), phrase->text};
  // An Id past the last phrase has nothing to describe; 0 is the menu's.
  if (slot.Id != 0) return {};
  return {getRString("fixed_phrase_menu"_text), getRString("open_fixed_phrase"_text)};
}

void usePhrase(Slot slot) {
  if (slot.Id == 0)
    openMenu("UI_Menu_FixedPhrase");
  else
    FixedPhrases::Instance()->UseFixedPhrase(slot.Id - 1);
}

Slots offersPhrases() {
  // The slot for the menu leads; after it come phrases with a text, so one with only a title isn't
  // offered. The phrase at index 4 gets Id 5.
  Slots slots{{TYPE_FIXED_PHRASE, 0, 0}};
  const auto& phrases = FixedPhrases::Instance()->all();
  for (size_t i = 0; i < phrases.size(); ++i)
    if (!phrases[i].text.empty()) slots.push_back({TYPE_FIXED_PHRASE, int32(i + 1), 0});
  return slots;
}

const auto inShortcuts =
    slotKinds({{TYPE_FIXED_PHRASE,
                {"fixed_phrase"_text, [](Slot) { return icon("110"); }, titleOfPhrase, usePhrase,
                 canSay, describePhrase, offersPhrases}}});

}  // namespace
}  // namespace morva
