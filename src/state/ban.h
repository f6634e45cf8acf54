// What the server's ban notice takes from the player.
#pragma once

namespace morva {

/// Neither chat nor trade, and seen by nobody.
bool isBanned();
/// At least one of these three.
bool hasAnyBan();

bool mayTrade();
bool mayShout();

}  // namespace morva
