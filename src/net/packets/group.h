// Rooms to chat in, and the trades that a room's leader offers.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_GroupCreate{0x2500, kSettled};
constexpr PacketIdToClient PI_GroupInvite{0x2501, kSettled};
constexpr PacketIdToClient PI_GroupJoin{0x2502, kSettled};
constexpr PacketIdToClient PI_GroupList{0x2503, kAnswered};
constexpr PacketIdToClient PI_GroupAssignment{0x2504, kSettled};
constexpr PacketIdToClient PI_GroupRemove{0x2505, kSettled};
constexpr PacketIdToClient PI_GroupKick{0x2506, kSettled};
constexpr PacketIdToClient PI_GroupInfo{0x2507, kAnswered};
constexpr PacketIdToClient PI_GroupNotJoin{0x2508, kUnanswered};
constexpr PacketIdToClient PI_GroupInfoNew{0x2509, kAnswered};
constexpr PacketIdToClient PI_GroupCreateNew{0x250A, kUnanswered};
constexpr PacketIdToClient PI_GroupInfoChangeNew{0x250B, kAnswered};
constexpr PacketIdToClient PI_GroupAddMember{0x2510, kAnswered};
constexpr PacketIdToClient PI_GroupEraseMember{0x2511, kAnswered};
constexpr PacketIdToClient PI_GroupChangeMaster{0x2512, kAnswered};
constexpr PacketIdToClient PI_GroupRequest{0x2513, kAnswered};
constexpr PacketIdToClient PI_GroupRespondNotJoin{0x2514, kAnswered};
constexpr PacketIdToClient PI_GroupInviteNew{0x2520, kUnanswered};
constexpr PacketIdToClient PI_GroupJoinNew{0x2521, kUnanswered};
constexpr PacketIdToClient PI_GroupListNew{0x2522, kAnswered};
constexpr PacketIdToClient PI_GroupAssignmentNew{0x2523, kUnanswered};
constexpr PacketIdToClient PI_GroupRemoveNew{0x2524, kUnanswered};
constexpr PacketIdToClient PI_GroupKickNew{0x2525, kUnanswered};
constexpr PacketIdToClient PI_GroupNotJoinNew{0x2526, kUnanswered};
constexpr PacketIdToClient PI_GroupTradeFinalDecide{0x2527, kSettled};
constexpr PacketIdToClient PI_GroupTradeOtherFinal{0x2528, kSettled};
constexpr PacketIdToClient PI_GroupTradeAgencyClient{0x2529, kUnanswered};
constexpr PacketIdToClient PI_GroupTradeCancel{0x252A, kAnswered};
constexpr PacketIdToClient PI_GroupTradeInit{0x252B, kAnswered};
constexpr PacketIdToClient PI_GroupTradeDesiredClient{0x252C, kUnanswered};

struct GroupUuid {
  int32 groupuuid{};
};

/// Looks for rooms. Sent as 0x2503, 0x2522.
struct GroupSearchOption {
  int16 category{};
  int16 password{};  // 0 to 2, as in the menu
};

/// Somebody in the room. Received.
struct GroupMemberUnit {
  static constexpr auto id = PI_GroupAddMember;
  int32 avataruuid{};
  std::string name;
  int16 level{};
};

/// Somebody invites the player. Received.
struct GroupRequest {
  static constexpr auto id = PI_GroupRequest;
  int32 groupuuid{};
  std::string title;
  int32 avataruuid{};
  std::string avatarname;
};

/// The player joins a room. Sent as 0x2502, 0x2521.
struct GroupJoin {
  int32 groupuuid{};
  Secret<std::string> pass;
};

/// The player declines an invitation to a room. Sent as 0x2508, 0x2526.
struct GroupNotJoinPacket {
  int32 groupuuid{};
  int32 avataruuid{};
};

/// Somebody declined the player's invitation. Received.
struct GroupAvatar {
  static constexpr auto id = PI_GroupRespondNotJoin;
  int32 avataruuid{};
  std::string avatarname;
};

/// A new room. Sent.
struct GroupSetting {
  static constexpr auto id = PI_GroupCreate;
  int16 category{};
  std::string title;
  Secret<std::string> pass;
  int16 maxnum{};
};

/// A room found.
struct GroupListUnit {
  int32 groupuuid{};
  std::string title;
  int32 leaderuuid{};
  std::string leadername;
  int16 category{};
  int16 num{};
  int16 maxnum{};
  int16 password{};  // not 0 if it has one
};

/// All rooms found. Received.
struct GroupSearchList {
  static constexpr auto id = PI_GroupList;
  std::vector<GroupListUnit> array;
};

/// The room that the player is in. Received.
struct GroupInformation {
  static constexpr auto id = PI_GroupInfo;
  int32 groupuuid{};
  std::string title;
  int16 category{};
  int16 membermax{};
  std::vector<GroupMemberUnit> member;
};

struct GroupItemUuidListPacket {
  std::vector<int32> itemuuidList;
};

/// What the leader of a room trades. Part of the records below.
struct GroupTradeSetting {
  enum TradeCategory {
    TRADE_CATEGORY_NORMAL,
    TRADE_CATEGORY_SELECT,
    TRADE_CATEGORY_AGENCY,
    TRADE_CATEGORY_ORDER,
  };

  int16 agencyType{};
  int16 orderType{};
  int16 tradeCategory{};  // TradeCategory
  int32 desiredRezuv{};   // money that the leader wants
  int32 rewardRezuv{};    // money that the leader gives
  int16 selected_slot_num{};
  int16 selected_slot{};
  int16 selected_arcrysta_color{};
  ItemPacket agencyItem;
  ItemPacket orderItem;  // uuid 0 names a crysta by its id
  REItemArray desiredItemList;
  ItemArray rewardItemList;
  Compressed<GroupItemUuidListPacket> desiredItemMatchingList;  // what the player has of each
  std::vector<int32> itemFlagList;                              // 1 where any star will do
};

/// A new room with a trade. Sent.
struct GroupNewSetting {
  static constexpr auto id = PI_GroupCreateNew;
  GroupSetting room;
  GroupTradeSetting trade;
};

/// A room found, with its trade.
struct GroupNewListUnit {
  GroupListUnit room;
  GroupTradeSetting trade;
};

/// All rooms found. Received.
struct GroupNewSearchList {
  static constexpr auto id = PI_GroupListNew;
  std::vector<GroupNewListUnit> array;
};

/// The room that the player is in, with its trade. Received as 0x2509, 0x250B, 0x252B.
struct GroupNewInformation {
  GroupInformation room;
  GroupTradeSetting trade;
};

/// Opens a trade (0x252B), agrees (0x2527) or ends it (0x252A).
struct GroupTradePacket {
  int32 groupuuid{};
};

/// The player puts an item into the trade. Sent.
struct AgencyClientPacket {
  static constexpr auto id = PI_GroupTradeAgencyClient;
  int32 groupuuid{};
  int32 itemuuid{};
  int16 index{};
};

/// The player gives what the leader wants. Sent.
struct DesiredItemsClientPacket {
  static constexpr auto id = PI_GroupTradeDesiredClient;
  int32 groupuuid{};
  std::vector<int32> itemUUID;
};

struct GroupTradePacketRes {
  enum TRADE {
    SUCCESS_MASTER = 0,
    SUCCESS_MEMBER = 1,
    FAILURE = 2,
    EXCESS_MONEY = 3,
    EXCESS_ITEM = 4,
    SUCCESS_ORDER_CHANGE_COLOR = 5,
    FAILURE_EQUIPED = 6,
    FAILURE_ROCKED = 7,
    FAILURE_NOT_TRADABLE = 8,
    FAILURE_CONDITIONS = 9,
    FAILURE_ITEM_CONDITIONS = 10,
    FAILURE_AGENCY_ITEM = 11,
    FAILURE_AGENCY = 12,
    FAILURE_ORDER_ITEM = 13,
    FAILURE_ORDER = 14,
    FAILURE_AGENCY_SLOT = 15,
    SUCCESS_EXTRACTION_ARCRYSTA = 16,
    FAILURE_SAME_COLOR = 17,
    FAILURE_SAME_AREA = 18,
  };

  int8 result{};  // TRADE
};

/// How the trade ended. Received.
struct GroupTradeOtherFinalDecidePacketRes {
  static constexpr auto id = PI_GroupTradeOtherFinal;
  int8 result{};  // GroupTradePacketRes::TRADE
};

}  // namespace morva
