// What the builder's tools do.
#pragma once
#include <functional>

#include "island/things/types.h"

namespace morva::IslandTools {

// With the thing beside the player
/// Moves it; where there is none, the player chooses something to place.
void put();
void pickUp();
void pickUpAll();
/// Shows one thing after another, until the player walks on.
void look();

/// Those of the header. Who holds or looks at something has others.
void showButtons(bool shown);

/// Opens those that the player keeps.
void saveLayout();
void loadLayout();

// With what was chosen from a list
/// Gives the player one of these to place. Else says why not, and changes nothing.
bool place(int32 item);
/// Once the player has agreed, all of them go into the bag, or none. They are of one kind.
Task<> pack(std::vector<Ref<IslandObject>> things, std::function<void()> agreed = {});
void lookAt(int32 uuid);

}  // namespace morva::IslandTools
