// Who is near, as the field stands them there.
#pragma once

namespace morva::NativeConnection {

/// Where they are and how. Who isn't reported any more goes at the second call.
void getVicinagePositionFromNative();
/// What they look like.
void getPlayerFigureFromNative();

}  // namespace morva::NativeConnection
