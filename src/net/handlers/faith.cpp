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
  customer().part<Faith>().gains.push_back(gain);
  customer().part<Faith>().progress[gain.faithId] = {gain.level, gain.exp};
  customer().raise(CHANGE_FLAG::FAITH_LEVEL_INFO);
}
const auto level = on<RecieveFaithLevelInfoPacket>();

void RecieveFaithInfo(const FaithInfoPacket& all) {
  customer().part<Faith>().progress.clear();
  for (const auto& one : all.faithLevelInfos) RecieveFaithLevelInfoPacket(one);
  RecieveChangeFaithStatus(all.faithStatusInfo);
}
const auto info = on<RecieveFaithInfo>();

void RecieveChangeFaith(const FaithChangePacketRes& answer) {
  auto& faith = customer().part<Faith>();
  faith.request = answer.result;
  faith.extraResult = answer.extraResult;
  if (!faith.status) return;
  faith.status->faithId = answer.faithId;
  if (answer.extraResult != FaithChangePacketRes::RESULT_UPDATE_SKILL_SLOT) return;
  faith.status->skillId1 = answer.skill1;
  faith.status->skillId2 = answer.skill2;
  faith.status->skillId3 = answer.skill3;
  faith.status->skillId4 = answer.skill4;
  faith.status->skillId5 = answer.skill5;
}
const auto faithChanged = on<RecieveChangeFaith>();

void RecieveChangeFaithSkill(const ResultPacket& answer) {
  customer().part<Faith>().request = answer.result;
}
const auto skills = on<RecieveChangeFaithSkill>(PI_ChangeFaithSkill);

}  // namespace
}  // namespace morva
