// What the builder's tools do. Each works on the thing beside the player.
#pragma once

namespace morva::IslandTools {

/// Moves it; where there is none, the player takes something out of the bag.
void put();
void pickUp();
void pickUpAll();
/// Shows one thing after another, until the player walks on.
void look();

}  // namespace morva::IslandTools
