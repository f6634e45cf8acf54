// What a character looks like.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_PlayerFigure{0x0202, kAnswered};
constexpr PacketIdToClient PI_AvatarCatalog{0xFF03, kAnswered};

/// Gender and face type share one number on the wire.
void genderAndFace(auto& person, auto& codec) {
  auto mix = uint16(person.gender | person.faceType << 4);
  codec(mix);
  if (!codec.reads) return;
  person.gender = mix & 0xF;
  person.faceType = int16(mix >> 4);
}

/// Any character's looks. Received.
struct PersonaFigure {
  static constexpr auto id = PI_PlayerFigure;
  enum eEquip { EQ_WEAPON, EQ_BODY, EQ_APPEND, EQ_ACCESSORY };

  int32 uuid{};  // with bit 0x40000000 a familiar, whose owner's uuid then stands in equip[0]
  std::string name;
  std::array<Little<int32>, 4> equip{};  // figure ids
  int16 hairType{};
  int16 hairColor{};
  int16 gender{};
  int16 faceType{};
  int16 level{};

  void fields(auto& codec) {
    codec(uuid, name, equip, hairType, hairColor);
    genderAndFace(*this, codec);
    codec(level);
  }
};

/// The account's characters in this world. Received.
struct PersonaSlotPacket {
  static constexpr auto id = PI_AvatarCatalog;
  int8 slotmax{};
  std::vector<PersonaFigure> array;
};

}  // namespace morva
