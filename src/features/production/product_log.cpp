/*
 * Turns the server's answer to a production into lines of the log and a mood of the player. The
 * result code picks a row of a table, which says what refusal to give, which details to show and
 * how the player feels. Losses, experience and new levels don't depend on that row: they are told
 * whenever the answer has them. The caller supplies the materials and levels from before the work,
 * for comparison with what is there now.
 */
#include "features/production/product_log.h"

#include <algorithm>

#include "features/production/at_work.h"
#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

// Bits that an Outcome combines, so a new value needs a bit of its own.
enum Shown : int32 {
  NOTHING = 0,
  COUNTS = 1,         // how many went well
  ITEMS = 2,          // what came of it
  MARKED_ITEMS = 4,   // the same, with slots and stars
  IMPROVEMENTS = 8,   // of the equipment among the materials, unless something was lost
  GREAT_SUCCESS = 16  // which game masters want to know
};
enum class Mood { NONE, CHEERS, SIGHS, BY_SUCCESS, BY_LOSS };

/// By ResultID.
struct Outcome {
  // A row's position is its result code, so rows can't be moved or left out. What a row doesn't
  // set keeps these defaults.
  const char* refusal = nullptr;
  int32 shown = NOTHING;
  Mood mood = Mood::NONE;
} constexpr kOutcomes[] = {
    {},
    {"product_no_item"_text},
    {"product_no_item"_text},
    {"product_need_item"_text},
    {"product_space"_text},
    {"product_no_skill_level"_text},
    {"product_not_product"_text},
    {"product_no_upgrade"_text},
    {"product_item_lock"_text},
    {"product_product_fail"_text, NOTHING, Mood::SIGHS},
    {"product_no_item_space"_text, COUNTS | ITEMS, Mood::BY_SUCCESS},
    {nullptr, MARKED_ITEMS, Mood::CHEERS},
    {nullptr, GREAT_SUCCESS | MARKED_ITEMS, Mood::CHEERS},
    {nullptr, IMPROVEMENTS, Mood::CHEERS},
    {nullptr, IMPROVEMENTS, Mood::CHEERS},
    {nullptr, COUNTS | ITEMS, Mood::BY_SUCCESS},
    {nullptr, COUNTS | IMPROVEMENTS, Mood::BY_LOSS},
};

void tellItems(const ProductionWithSlotStarPacketRes& answer, bool isMarked) {
  using Made = ProductionDeliverableWithSlotStar;
  std::vector<Made> kinds;  // in the order in which they came
  for (const auto& made : answer.ResultItemWithSlotStarArray.array) {
    const auto& [id, count] = made.productionDeliverable;
    // Counts of the same id are added up: 1 of id 5, 2 of id 7 and 3 of id 5 are told as 4 and 2.
    // Slots and stars are those of the first that came.
    const auto same = std::ranges::find_if(
        kinds, [&](const Made& kind) { return kind.productionDeliverable.ResultItemID == id; });
    if (same == kinds.end())
      kinds.push_back(made);
    else
      same->productionDeliverable.ResultItemNum += count;
  }
  for (const auto& [made, slots, star] : kinds) {
    const auto kind = GetItemData(made.ResultItemID);
    textLog().say(MSG_INFO, "product_get_item"_text,
                  isMarked ? nameWithMarks(*kind, slots, star) : kind->name, made.ResultItemNum);
  }
}

void tellImprovements(const std::map<int32, ItemRef>& materials) {
  for (const auto& [id, before] : materials) {
    // The new values are read from the bag by uuid. Equipment that is no longer found there is
    // passed over, as are materials that aren't equipment.
    const auto item = customer().part<ItemBag>().findItemByUUID(before->uuid);
    if (!item || !item->isEquipItem()) continue;
    textLog().say(
        MSG_INFO, "product_success_upgrade"_text,
        featureConfig().isUseItemSlotAndStarInfo == 1 ? item->getNameMarka() : item->getName());
    if (item->isWeapon())
      textLog().say(MSG_INFO, "product_atk_up"_text, item->attack);
    else
      textLog().say(MSG_INFO, "product_def_up"_text, item->defence);
  }
}

}  // namespace

void tellProduct(const ProductionWithSlotStarPacketRes& answer,
                 const std::map<int32, ItemRef>& materials, const CraftLevels& levelsBefore) {
  const auto& [result, tried, succeeded, items, lost, gains] = answer.productionRes;
  // A result beyond the table gives an Outcome without message or mood, yet the losses and gains
  // below are still told.
  const auto [refusal, shown, mood] = result < std::size(kOutcomes) ? kOutcomes[result] : Outcome{};
  if (refusal) textLog().say(MSG_ERROR, refusal);
  if (shown & GREAT_SUCCESS && isGameMaster()) textLog().say(MSG_INFO, "product_bigsuccess"_text);
  if (shown & COUNTS)
    textLog().say(MSG_INFO, "product_product_result"_text, tried, succeeded, tried - succeeded);
  if (shown & (ITEMS | MARKED_ITEMS)) tellItems(answer, shown & MARKED_ITEMS);
  const bool hasLost = !lost.array.empty();
  // A loss silences the improvements only for outcomes that also show COUNTS.
  if (shown & IMPROVEMENTS && !(shown & COUNTS && hasLost)) tellImprovements(materials);
  // BY_SUCCESS cheers if at least one came out, BY_LOSS if nothing was lost. SIGHS fails all three
  // tests, so it passes false.
  if (mood != Mood::NONE)
    showMood(mood == Mood::CHEERS || (mood == Mood::BY_SUCCESS && succeeded > 0) ||
             (mood == Mood::BY_LOSS && !hasLost));

  for (const auto& [id, count] : lost.array)
    textLog().say(MSG_INFO, "product_lost_item"_text, GetItemData(id)->name, count);
  for (const auto& [technic, experience, level] : gains.array) {
    // technic counts from 1. A 0 wraps round to a huge index and is skipped like one past the end.
    const size_t craft = size_t(technic) - 1;
    if (craft >= levelsBefore.size()) continue;
    textLog().say(MSG_ITEM, "product_skill_exp_up"_text, getRString(craftName(int32(craft))),
                  experience);
    // The packet carries the level reached, not the rise, so only the comparison shows whether
    // there was one.
    if (level > levelsBefore[craft]) textLog().say(MSG_ITEM, "product_skill_level_up"_text, level);
  }
}

}  // namespace morva
