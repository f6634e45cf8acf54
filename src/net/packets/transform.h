// Other forms that a character takes.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_MagicalCookie{0x7002, kAnswered};
constexpr PacketIdToClient PI_AroundCookie{0x7003, kAnswered};
constexpr PacketIdToClient PI_TransformItemList{0x7101, kAnswered};
constexpr PacketIdToClient PI_TransformOn{0x7102, kAnswered};
constexpr PacketIdToClient PI_TransformOff{0x7103, kAnswered};
constexpr PacketIdToClient PI_AroundTransform{0x7104, kAnswered};
constexpr PacketIdToClient PI_TransformIsOnNotice{0x7105, kAnswered};
constexpr PacketIdToClient PI_TransformFavoriteOn{0x7106, kAnswered};
constexpr PacketIdToClient PI_TransformFavoriteOff{0x7107, kAnswered};
constexpr PacketIdToClient PI_TransformComposite{0x7108, kSettled};
constexpr PacketIdToClient PI_TransformItemIsUpdatedNotice{0x7109, kAnswered};
constexpr PacketIdToClient PI_OtherTransform{0x7110, kAnswered};

/// A form, to take or to mark as a favorite. Sent as 0x7102, 0x7106, 0x7107.
struct TransformItemKeyPacket {
  int16 transformItemID{};  // -1 is none
  int8 lv{};

  bool operator==(const TransformItemKeyPacket&) const = default;
};

struct TransformItemPacket {
  TransformItemKeyPacket key;
  int16 num{};  // in a change 0 is gone
  int16 favoriteNum{};
};

/// All that the player has, or what changed of it.
struct TransformItemArray {
  std::vector<TransformItemPacket> array;
};

struct TransformItemKeyArray {
  std::vector<TransformItemKeyPacket> array;
};

/// A page of all that the player has. Received.
struct TransformItemListPageNoticePacketRes {
  static constexpr auto id = PI_TransformItemList;
  int32 applicantcustomeruuid{};
  int16 nowpage{};  // from 0
  int16 totalpage{};
  TransformItemArray array;

  bool isEnd() const { return totalpage == 0 || nowpage + 1 == totalpage; }
};

/// Somebody takes a form. Received as 0x7102, 0x7105, 0x7110.
struct TransformResultPacket {
  TransformItemKeyPacket key;
  int32 avataruuid{};
};

/// Somebody takes the own form again. Received.
struct TransformOffPacketRes {
  static constexpr auto id = PI_TransformOff;
  int32 avataruuid{};
  int8 way{};
};

/// The forms of the players nearby. Received.
struct AroundTransformPacketRes {
  static constexpr auto id = PI_AroundTransform;
  std::vector<TransformResultPacket> array;
};

/// How marking a favorite form went. Received as 0x7106, 0x7107.
struct TransformFavoriteResultPacket {
  int8 resultCode{};  // 0 is a success
  TransformItemArray diff;
};

/// The player makes one form of several. Sent.
struct TransformCompositePacket {
  static constexpr auto id = PI_TransformComposite;
  int32 isBeforeFavorite{};       // 1 if the first one is a favorite
  TransformItemKeyArray targets;  // the first one, then up to five that go into it
};

/// The form that was made of several. Received.
struct TransformCompositePacketRes {
  static constexpr auto id = PI_TransformComposite;
  enum Result { SUCCESS, FAILURE };  // both use up what went into it

  int8 resultCode{};
  TransformItemKeyPacket after;
  TransformItemArray diff;

  bool isKnown() const { return resultCode == SUCCESS || resultCode == FAILURE; }
};

/// Forms that changed without a request. Received.
struct TransformItemIsUpdatedNoticePacketRes {
  static constexpr auto id = PI_TransformItemIsUpdatedNotice;
  TransformItemArray diff;
};

/// A cookie changes somebody's looks. Received as 0x7002, 0x7003.
struct MagicalCookiePacketRes {
  int32 avataruuid{};
  int32 cookie{};  // the model to show
};

}  // namespace morva
