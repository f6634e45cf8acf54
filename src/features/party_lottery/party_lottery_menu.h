#pragma once

namespace morva {

/// In which a game master draws a party by lot.
void openPartyLottery();

}  // namespace morva
