// What is said, on its way into the message log.
#pragma once

namespace morva::NativeConnection {

/// In every pass over the changes.
void getChatInfoFromNative();

}  // namespace morva::NativeConnection
