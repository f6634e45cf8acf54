// What the server gives for coming back each day.
#pragma once

namespace morva {

void requestStamp();

}  // namespace morva
