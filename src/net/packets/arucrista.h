// Arucristas: five on a page, which make a character stronger.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

struct ArucristaUnitPacket {
  int32 itemid{};
  int8 color{};
};

/// One page of arucristas.
struct ArucristaStatusPacket {
  enum Position {
    POS_UP = 0,
    POS_LEFT = 1,
    POS_CENTER = 2,
    POS_RIGHT = 3,
    POS_DOWN = 4,
    POS_NUM = 5,
  };

  std::array<ArucristaUnitPacket, 5> arucrista{};  // by Position
};

/// All pages of arucristas. Received.
struct ArucristaArrayPacket {
  static constexpr auto id = PI_Arucrista;
  std::vector<ArucristaStatusPacket> array;
};

/// The player turns to a page. Sent.
struct ArucristaPagePacket {
  static constexpr auto id = PI_ArucristaPage;
  int16 page{};
};

/// The player sets an arucrista in. Sent.
struct ArucristaAttachPacket {
  static constexpr auto id = PI_ArucristaAttach;
  int32 alcristauuid{};
  int16 index{};
};

/// The player takes an arucrista out. Sent.
struct ArucristaExtractPacket {
  static constexpr auto id = PI_ArucristaExtract;
  int16 index{};
  int32 cristauuid{};
};

/// How taking an arucrista out went. Received.
struct ArucristaExtractPacketRes {
  static constexpr auto id = PI_ArucristaExtract;
  enum ERR { SUCCESS = 0, FAILURE = 1, ITEMFULL = 2 };

  int8 result{};  // ERR
};

struct ArucristaExtractPacketResNew {
  int8 result{};  // ArucristaExtractPacketRes::ERR
  int16 index{};
};

/// The player puts an arucrista in another's place. Sent.
struct ArucristaChangePacket {
  static constexpr auto id = PI_ArucristaChange;
  int16 index{};
  int32 cristauuid{};
};

/// How putting an arucrista in another's place went. Received.
struct ArucristaChangePacketRes {
  static constexpr auto id = PI_ArucristaChange;
  enum ERR { SUCCESS = 0, FAILURE = 1 };

  int8 result{};  // ERR
  int8 color{};
};

struct ArucristaChangePacketResNew {
  int8 result{};  // ArucristaChangePacketRes::ERR
  int8 color{};
  int16 index{};
};

}  // namespace morva
