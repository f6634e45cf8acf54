// The operators limit what an account may do.
#pragma once

namespace morva {

/// The player has read it.
void BanAccept();

}  // namespace morva
