// How strong and how well the player's character is.
#pragma once
#include "net/packets/figure.h"

namespace morva {

constexpr PacketIdToClient PI_StatusList{0x0130, kAnswered};
constexpr PacketIdToClient PI_HpMpChange{0x0131, kAnswered};
constexpr PacketIdToClient PI_StatusAllocation{0x0133, kOneAtATime};
constexpr PacketIdToClient PI_CheckStatus{0x0135, kUnanswered};

/// The character's own values, without what follows from them.
struct AvatarBasicStatus {
  int16 bStr{}, bAgi{}, bVit{}, bInt{}, bDex{}, bLuk{};
  int16 bStatusPoint{};  // not yet allocated
  int16 bLevel{};
  int16 bJobs{};
  int32 bExperience{};
  int32 bMoney{};
  int32 bHP{};
  int32 bMP{};
  std::string name;
  int16 gender{};
  int16 faceType{};
  int16 hairColor{};
  int16 hairType{};
  int16 bForge{}, bWoodwork{}, bNeedlework{}, bChasing{}, bAlchemy{}, bCooking{};  // craft levels

  void fields(auto& codec) { basicFields(*this, codec); }

  static void basicFields(auto& status, auto& codec) {
    codec(status.bStr, status.bAgi, status.bVit, status.bInt, status.bDex, status.bLuk);
    codec(status.bStatusPoint, status.bLevel, status.bJobs, status.bExperience, status.bMoney);
    codec(status.bHP, status.bMP, status.name);
    genderAndFace(status, codec);
    codec(status.hairColor, status.hairType);
    codec(status.bForge, status.bWoodwork, status.bNeedlework);
    codec(status.bChasing, status.bAlchemy, status.bCooking);
  }
};

/// The whole status. Received.
struct AvatarStatus {
  static constexpr auto id = PI_StatusList;
  int16 bStr{}, bAgi{}, bVit{}, bInt{}, bDex{}, bLuk{};
  int16 bStatusPoint{};
  int16 bLevel{};
  int16 bJobs{};
  int32 bExperience{};
  int32 bMoney{};
  int32 bHP{};
  int32 bMP{};
  std::string name;
  int16 gender{};
  int16 faceType{};
  int16 hairColor{};
  int16 hairType{};
  int16 bForge{}, bWoodwork{}, bNeedlework{}, bChasing{}, bAlchemy{}, bCooking{};

  int32 maxHP{};
  int32 maxMP{};
  int32 atk{};  // the client's own sums outgrow the 16 bits that travel
  int32 matk{};
  int16 def{};
  int16 mdef{};
  int16 hit{};
  int16 avd{};
  int16 aspd{};
  int16 sspd{};

  // The client works these out itself; they don't travel.
  int32 matk2{};  // magic attack at its weakest
  int32 useAspd{};
  int32 useSspd{};
  int32 useDef{};
  int16 equipDef{};

  void fields(auto& codec) {
    AvatarBasicStatus::basicFields(*this, codec);
    auto attack = int16(atk), magic = int16(matk);
    codec(maxHP, maxMP, attack, magic, def, mdef, hit, avd, aspd, sspd);
    if (codec.reads) atk = attack, matk = magic;
  }
};

struct CheckStatusPacketRes {
  int32 maxHP{};
  int32 maxMP{};
  int16 atk{};
  int16 matk{};
  int16 def{};
  int16 mdef{};
  int16 hit{};
  int16 avd{};
  int16 aspd{};
  int16 sspd{};
};

/// Received.
struct HpMpChangePacketRes {
  static constexpr auto id = PI_HpMpChange;
  int32 uuid{};
  int32 bHP{};
  int32 bMP{};
};

/// The player spends status points: the new totals. Sent.
struct StatusAllocationPacket {
  static constexpr auto id = PI_StatusAllocation;
  int16 bStr{};
  int16 bAgi{};
  int16 bVit{};
  int16 bInt{};
  int16 bDex{};
  int16 bLuk{};
};

}  // namespace morva
