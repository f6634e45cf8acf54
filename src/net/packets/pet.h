// Pets: how they are, on the island and at the player's side.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_IslandPetList{0xA00F, kAnswered};
constexpr PacketIdToClient PI_WildPetKeep{0xA044, kSettled};
constexpr PacketIdToClient PI_ChangeWildPet{0xA054, kAnswered};
constexpr PacketIdToClient PI_PetInstruct{0xA100, kAnswered};
constexpr PacketIdToClient PI_UpdatePetInstruct{0xA101, kAnswered};
constexpr PacketIdToClient PI_PetAccompany{0xA102, kSettled};

/// What all pets have.
struct PetBaseStatusPacket {
  int32 uuid{};
  int16 id{};  // its kind
  std::string name;
  int16 lv{};
  int16 love{};
  int16 _base{};  // the higher, the better it grows
  int16 bStr{};
  int16 bInt{};
  int16 bVit{};
  int16 bDex{};
  int16 bAgi{};
  int16 bLuk{};
  int16 skill{};
  int16 size{};  // percent

  bool operator==(const PetBaseStatusPacket&) const = default;
};

/// A pet on the island. Received.
struct PetBaseIslandStatusPacket {
  static constexpr auto id = PI_WildPetKeep;
  enum TYPE {
    FREE = 1,
    HUT = 2,
    LUGGAGE = 4,
    CHILD = 8,
    NO_FOOD = 16,
    RENAME = 32,
    HOMELESS = 64,
  };
  enum TRANING {
    RELAX = 0,
    ATTACK = 1,
    MEDITATION = 2,
    BATHING = 3,
    RUNNING = 4,
    DANCE = 5,
    FUN = 6,
  };

  PetBaseStatusPacket status;
  int32 type{};  // TYPE, several at once
  int16 stamina{};
  int16 expStr{};
  int16 expInt{};
  int16 expVit{};
  int16 expDex{};
  int16 expAgi{};
  int16 expLuk{};
  int8 traningNo{};  // TRANING

  bool operator==(const PetBaseIslandStatusPacket&) const = default;
};

struct PetBaseIslandStatusPacketVector {
  std::vector<PetBaseIslandStatusPacket> array;
};

/// The pet at the player's side. Received.
struct PetMorvaStatusPacket {
  static constexpr auto id = PI_PetAccompany;
  PetBaseStatusPacket status;
  int32 hp{};
  int32 mp{};
  int32 maxHp{};
  int32 maxMp{};
};

/// A pet on the island, and whether it is fed. Received as 0xA050, 0xA055.
struct IslandPetStatusPacket {
  enum FLAG { FED = 1, TRAINED = 2 };

  PetBaseIslandStatusPacket status;
  int16 flag{};            // FLAG
  int8 foodtype{};         // how hungry it is
  int16 heartyAppetite{};  // not 0 if it eats a lot

  bool operator==(const IslandPetStatusPacket&) const = default;
};

/// All pets on the island. Received.
struct IslandPetListPacketRes {
  static constexpr auto id = PI_IslandPetList;
  int8 num{};
  std::vector<IslandPetStatusPacket> list;
};

/// Another wild pet lives there. Received.
struct ChangeWildPetPacket {
  static constexpr auto id = PI_ChangeWildPet;
  int32 wildpetid{};
};

/// How the player's pets shall fight. Sent.
struct PetInstructData {
  static constexpr auto id = PI_UpdatePetInstruct;
  enum ACTION { ATTACK = 0, PROTECT = 1, CHILLIN = 2 };

  int16 action{};      // ACTION
  int16 magicUse{};    // percent
  int16 healMaster{};  // percent of HP, 0 is never
  int16 healMe{};

  bool operator==(const PetInstructData&) const = default;
};

/// How the player's pets fight, and who they are. Received.
struct PetInstructStatusPacket {
  static constexpr auto id = PI_PetInstruct;
  PetInstructData instruct;
  std::vector<PetBaseStatusPacket> array;
};

struct UpdatePetTypePacket {
  int32 uuid{};
  int32 type{};
};

}  // namespace morva
