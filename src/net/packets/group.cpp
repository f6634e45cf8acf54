/*
 * Generates the wire code for chat rooms and their trades. The newer room packets are composed:
 * each pairs an older room record with a GroupTradeSetting, so a field added to either part
 * changes every packet that holds it.
 */
#include "net/packets/group.h"

#include "net/packets/codec.h"

namespace morva {

// Part of the three records that hold both room and trade; it has no id of its own.
template struct Wire<GroupTradeSetting>;
template struct Wire<GroupUuid>;
template struct Wire<GroupSearchOption>;
template struct Wire<GroupMemberUnit>;
template struct Wire<GroupRequest>;
template struct Wire<GroupJoin>;
template struct Wire<GroupNotJoinPacket>;
template struct Wire<GroupAvatar>;
template struct Wire<GroupSetting>;
template struct Wire<GroupListUnit>;
template struct Wire<GroupSearchList>;
template struct Wire<GroupInformation>;
template struct Wire<GroupItemUuidListPacket>;
template struct Wire<GroupNewSetting>;
template struct Wire<GroupNewListUnit>;
template struct Wire<GroupNewSearchList>;
template struct Wire<GroupNewInformation>;
template struct Wire<GroupTradePacket>;
template struct Wire<AgencyClientPacket>;
template struct Wire<DesiredItemsClientPacket>;
template struct Wire<GroupTradePacketRes>;
template struct Wire<GroupTradeOtherFinalDecidePacketRes>;

}  // namespace morva
