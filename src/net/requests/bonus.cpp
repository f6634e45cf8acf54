#include "net/requests/bonus.h"

#include "net/send.h"

namespace morva {

void requestStamp() { send(PI_PointStamp); }

}  // namespace morva
