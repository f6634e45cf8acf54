// What the player is to see in the order in which it happened: hits, gains, ailments, notices.
#pragma once
#include <memory>
#include <variant>
#include <vector>

#include "net/packets/abnormal.h"
#include "net/packets/account.h"
#include "net/packets/bag.h"
#include "net/packets/growth.h"
#include "net/packets/message.h"
#include "net/packets/monster.h"
#include "net/packets/packet_ids.h"
#include "net/packets/relic.h"
#include "net/packets/script.h"
#include "net/packets/skill.h"

namespace morva {

// One entry of the queue: the id says what happened, and the body holds the packet with the
// details. Nothing here checks that the two fit, so whoever pushes must pair them rightly and
// whoever reads must ask for the alternative that belongs to the id.
struct ServerMessage {
  using Body = std::variant<
      std::monostate, AvatarNamePacketRes, AvatarUuidPacket, BombMonsterTimePacket,
      EraseClientAbnormalPacket, ExpChangePacketRes, ItemHealPacket, ItemUsePacketRes,
      MesAbnormalPacket, MesEndAbnormalPacket, MesItemAdd2PacketRes, MesItemPacket,
      MesItemaAddUnitPacket, MesMonsterAbnormalDamagePacketRes, MesMonsterAbnormalPacket,
      MesMonsterAbnormalTimeVector, MesMonsterPeriodicAbnormalPacket, MesPeriodicAbnormalPacket,
      MesPlayerAbnormalTimeVector, MesRareItemAddPacketRes, MesRareSlotStarItemAddPacketRes,
      MesRefineResultPacketRes, MesScriptPacketRes, MesSkillMasterPacket,
      MonsterExtendRangeAttackStartNoticeExtendParamPacket, MonsterFromAttackPacket,
      MonsterToAttackResult, MonsterToMonsterAttackResult, NoticeFriendMobIndexVec,
      RelicGlassGetTypePacket, ResultPacket, SkillExercisePacketRes, SkillLevelBoostPacket,
      SpecialProcessingPacket, VicinageCustomerUuidPacket>;

  PacketIdToClient id;
  Body body;  // none for what is said by the id alone
};

// Gathers messages until somebody takes them. displayMessages is a list of its own: take() doesn't
// touch it, and its order relative to `messages` isn't recorded.
struct ServerMessageManager {
  std::vector<ServerMessage> messages;
  std::vector<std::shared_ptr<DisplayMessagePacketRes>>
      displayMessages;  // in the server's own words

  // Without a body the entry holds std::monostate.
  void PushBack(PacketIdToClient id, ServerMessage::Body body = {}) {
    messages.push_back({id, std::move(body)});
  }
  // Hands over all messages in their order and leaves the queue empty, so each is given out once.
  std::vector<ServerMessage> take() { return std::exchange(messages, {}); }

  // Login drops nothing: what is already queued stays.
  void atLogin() {}
};

}  // namespace morva
