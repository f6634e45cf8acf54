#include "net/requests/bag.h"

#include "net/send.h"

namespace morva {

void RequestAutoUseItem() { send(PI_LoadAutoItemData, AutoUseItemPacket{}); }
void SendChangeAutoItemData(const AutoUseItemPacket& item) { send(PI_SaveAutoItemData, item); }

}  // namespace morva
