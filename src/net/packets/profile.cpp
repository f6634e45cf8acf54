/*
 * Instantiates Wire for profile cards and for the changes a player makes to them.
 */
#include "net/packets/profile.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ProfileCardLayer>;
// Holds a std::array of four layers, so the type itself fixes the length.
template struct Wire<ProfileCardLayerAll>;
template struct Wire<CharaProfilePacket>;
template struct Wire<CharaProfileAppendPacket>;
template struct Wire<UpdateProfileCardLayerPacket>;
template struct Wire<UpdateProfileCardLayerAppendPacket>;
template struct Wire<UpdateCharaProfileMessage>;
template struct Wire<UpdateProfileAvatarPacket>;
template struct Wire<UpdateCharaProfileConfig>;

}  // namespace morva
