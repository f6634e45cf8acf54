/*
 * Keeps the player's faith: its status, the progress by faith, and a queue of gains. A packet that
 * tells everything is taken apart and goes through the handlers for the single parts, so the same
 * checks and flags hold for it.
 */
#include "state/faith.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveChangeFaithStatus(const FaithStatusInfoPacket& status) {
  customer().part<Faith>().status = status;
  customer().raise(CHANGE_FLAG::FAITH_STATUS_INFO);
}
const auto status = on<RecieveChangeFaithStatus>();

void RecieveFaithLevelInfoPacket(const FaithLevelInfoPacket& gain) {
  // The id is an index into the progress below, so one outside 0 to kLast is dropped before
  // anything is stored.
  if (gain.faithId < 0 || gain.faithId > Faith::kLast) return;
  // The queue keeps every gain in order, while the progress keeps only the latest level and
  // experience.
  customer().part<Faith>().gains.push_back(gain);
  customer().part<Faith>().progress[gain.faithId] = {gain.level, gain.exp};
  customer().raise(CHANGE_FLAG::FAITH_LEVEL_INFO);
}
const auto level = on<RecieveFaithLevelInfoPacket>();

/// What it doesn't tell of stays.
void RecieveFaithInfo(const FaithInfoPacket& all) {
  for (const auto& one : all.faithLevelInfos) RecieveFaithLevelInfoPacket(one);
  RecieveChangeFaithStatus(all.faithStatusInfo);
}
const auto info = on<RecieveFaithInfo>();

/// Any result but 0 is a refusal.
void RecieveChangeFaith(const FaithChangePacketRes& answer) {
  auto& faith = customer().part<Faith>();
  // Without a status told before, there is nothing to change, and a yes is passed over too.
  if (answer.result != 0 || !faith.status) return;
  faith.status->faithId = answer.faithId;
  // Otherwise the answer's skills are left aside and the slots stay as they were.
  if (answer.extraResult == FaithChangePacketRes::RESULT_UPDATE_SKILL_SLOT)
    faith.setSkills({answer.skill1, answer.skill2, answer.skill3, answer.skill4, answer.skill5});
  customer().raise(CHANGE_FLAG::FAITH_STATUS_INFO);
}
const auto faithChanged = on<RecieveChangeFaith>();

}  // namespace
}  // namespace morva
