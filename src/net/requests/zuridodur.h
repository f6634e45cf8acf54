// How characters grow beyond their first missions. What the server grants stands in Zuridodur by
// the time that the asker goes on.
#pragma once
#include "net/deed.h"
#include "net/packets/zuridodur.h"

namespace morva {

/// Has the server tell all of it anew.
void RequestZuridodurStatus();

/// Sets a crystal of the bag on the page that counts. 0 destroys what is there.
Settling<ResultPacket> RequestArucristaAttach(int32 crystal, int16 place, CancelToken token);
/// With a tool of the bag, as the next one.
Settling<ArucristaExtractPacketRes> RequestArucristaExtract(int32 tool, int16 place,
                                                            CancelToken token);
Settling<ArucristaChangePacketRes> RequestArucristaChange(int32 tool, int16 place,
                                                          CancelToken token);
Settling<ResultPacket> RequestArucristaPage(int16 page, CancelToken token);

/// Which status experience goes to, a ReleaseStatus::Mode.
Settling<ResultPacket> RequestQuotaExperience(int16 mode, CancelToken token);
/// The new totals of those that change.
Settling<ResultPacket> RequestExtraAllocation(ExtraStatus totals, CancelToken token);

void SendActiveIgnite();

}  // namespace morva
