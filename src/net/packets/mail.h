// Mails between players. A mail is known by its sender and its time, to the byte.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_MailWrite{0x3200, kOneAtATime};
constexpr PacketIdToClient PI_MailTitleList{0x3201, kAnswered};
constexpr PacketIdToClient PI_MailReadBody{0x3202, kAnswered};
constexpr PacketIdToClient PI_MailOpposition{0x3203, kSettled};
constexpr PacketIdToClient PI_MailAssent{0x3204, kSettled};
constexpr PacketIdToClient PI_MailNewRecieve{0x3205, kAnswered};
constexpr PacketIdToClient PI_MailErase{0x3208, kSettled};
constexpr PacketIdToClient PI_MailCheckRequest{0x3209, kUnanswered};
constexpr PacketIdToClient PI_MailItemInfo{0x320A, kAnswered};

/// A mail in the list.
struct TitlePacket {
  int32 fromavataruuid{};
  std::string name;
  std::string title;
  std::string sendtime;
  int8 type{};
  int8 unread{};

  bool operator==(const TitlePacket&) const = default;
};

/// All mails. Received.
struct TitleArrayPacket {
  static constexpr auto id = PI_MailTitleList;
  std::vector<TitlePacket> array;
};

/// A whole mail. Received.
struct MailPacket {
  static constexpr auto id = PI_MailReadBody;
  TitlePacket title;
  std::string body;
  int32 subData{};  // what the type says; of types 1 and 12 the item's id
};

/// The player writes a mail. Sent.
struct WritePacket {
  static constexpr auto id = PI_MailWrite;
  int32 targetavataruuid{};  // 0 for a report
  std::string title;
  std::string body;
  int8 type{};      // 0 letter, 1 with an item, 5 report
  int32 subData{};  // the item to send, or who is reported
  int8 itemnum{};   // how many, or what for
};

struct WriteWithItemPacket {
  WritePacket mail;
  ItemPacket item;
};

/// One mail: to read it, take its item, refuse it, or look at it. Sent as 0x3202, 0x3203, 0x3204,
/// 0x320A.
struct PrimalKeyPacket {
  int32 fromavataruuid{};
  std::string sendtime;
};

/// Mails to delete. Sent.
struct PrimalKeyArrayPacket {
  static constexpr auto id = PI_MailErase;
  std::vector<PrimalKeyPacket> array;
};

struct AppendPacket {
  int32 fromavataruuid{};
  int8 type{};
  int32 subData{};
  int8 unread{};
};

struct WithdrawItemPacket {
  int32 avataruuid{};
  PrimalKeyPacket primal;
  ItemPacket item;
};

}  // namespace morva
