/*
 * Sends one record with the given uuid and waits for no answer.
 */
#include "net/requests/abnormal.h"

#include "net/packets/abnormal.h"
#include "net/send.h"

namespace morva {

void SendGetVicinageAbnormalTime(int32 uuid) {
  send(PI_GetVicinageAbnormalTime, GetAbnormalTimePacket{uuid});
}

}  // namespace morva
