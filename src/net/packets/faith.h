// Faiths, and the skills that come with them.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_FaithInfo{0xF080, kAnswered};
constexpr PacketIdToClient PI_FaithLevelAndExp{0xF081, kAnswered};
constexpr PacketIdToClient PI_ChangeFaith{0xF082, kOneAtATime};
constexpr PacketIdToClient PI_ChangeFaithSkill{0xF083, kOneAtATime};
constexpr PacketIdToClient PI_ChangeFaithStatus{0xF084, kAnswered};

/// The character's faith. Received.
struct FaithStatusInfoPacket {
  static constexpr auto id = PI_ChangeFaithStatus;
  int8 faithId{};             // 0 is none
  int8 openFaith{};           // 1 if the character may have one
  int32 unlockFaithBitFlg{};  // bit 0 is faith 1
  int16 skillId1{};
  int16 skillId2{};
  int16 skillId3{};
  int16 skillId4{};
  int16 skillId5{};
};

/// How far the character is in one faith. Received.
struct FaithLevelInfoPacket {
  static constexpr auto id = PI_FaithLevelAndExp;
  int8 faithId{};
  int16 level{};
  int32 exp{};
  int16 addLevel{};  // just gained, as addExp
  int32 addExp{};
};

/// The character's faith, and how far it is in each. Received.
struct FaithInfoPacket {
  static constexpr auto id = PI_FaithInfo;
  FaithStatusInfoPacket faithStatusInfo;
  std::vector<FaithLevelInfoPacket> faithLevelInfos;
};

/// The player takes another faith. Sent.
struct FaithChangePacket {
  static constexpr auto id = PI_ChangeFaith;
  int16 faithId{};
};

/// How taking another faith went. Received.
struct FaithChangePacketRes {
  static constexpr auto id = PI_ChangeFaith;
  enum FAITH_CHANGE_EXTRA_RESULT { RESULT_NONE = 0, RESULT_UPDATE_SKILL_SLOT = 1 };

  int8 result{};
  int8 extraResult{};  // FAITH_CHANGE_EXTRA_RESULT: whether the skills changed too
  int8 faithId{};
  int16 skill1{};
  int16 skill2{};
  int16 skill3{};
  int16 skill4{};
  int16 skill5{};
};

/// The player chooses the faith's skills. Sent.
struct FaithChangeSkillPacket {
  static constexpr auto id = PI_ChangeFaithSkill;
  int16 skillId1{};
  int16 skillId2{};
  int16 skillId3{};
  int16 skillId4{};
  int16 skillId5{};
};

}  // namespace morva
