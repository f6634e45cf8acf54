#include "net/requests/area.h"

#include "net/send.h"

namespace morva {

void SendGetSavePoint() { send(PI_EscapeFromNoEntry); }

}  // namespace morva
