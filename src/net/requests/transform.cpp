#include "net/requests/transform.h"

#include "net/packets/transform.h"
#include "net/send.h"

namespace morva {

void SendOtherTransform(int32 uuid) { send(PI_OtherTransform, PacketInt{uuid}); }

void SendAroundCookie() { send(PI_AroundCookie); }

void SendTransformOff() { send(PI_TransformOff); }

}  // namespace morva
