/*
 * Turns what was said into the form used for comparing, looks for the first list with a phrase
 * that it holds, and asks the server for that list's buff unless one is still running long enough.
 */
#include "features/chat/chat_events.h"

#include "battle/buff.h"
#include "net/requests/chat.h"
#include "state/buff.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "text/conversions.h"

namespace morva {
namespace {

/// Each word begins where the one before it does, or later: they may overlap.
bool holds(std::string_view text, const FeatureConfig::Phrase& phrase) {
  // "abc" holds the words "ab" and "bc", but not "bc" and then "ab".
  return std::ranges::all_of(phrase, [&](const std::string& word) {
    const auto place = text.find(word);
    // Cuts up to the word, not behind it. The minimum keeps a word that wasn't found from cutting
    // more than there is.
    text.remove_prefix(std::min(place, text.size()));
    return place != text.npos;
  });
}

/// One that lasts long enough isn't renewed.
bool isStillBuffed() {
  constexpr int64 kEnough = 15 * 60'000;  // milliseconds
  const auto& buffs = customer().part<BuffManager>().bufflist;
  return std::ranges::any_of(buffs, [](const BuffPacket& buff) {
    return buff.category == Buff::CATEGORY_CHAT_EVENT && buff.lRemainTime >= kEnough;
  });
}

}  // namespace

void CheckChatBuffEventNew(std::string_view said) {
  const auto& events = featureConfig().chatEventWordsNew;
  const std::string text = asChatWords(said);
  const auto earned = std::ranges::find_if(events, [&](const auto& phrases) {
    return std::ranges::any_of(phrases, [&](auto& phrase) { return holds(text, phrase); });
  });
  // The list's position is what is sent, so the order of the lists matters.
  if (earned != events.end() && !isStillBuffed()) SendChatBuff(int32(earned - events.begin()));
}

}  // namespace morva
