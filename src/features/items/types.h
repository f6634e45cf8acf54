// What menus of other features have of the bag's.
#pragma once
#include "features/items/item_description.h"
#include "features/items/item_inventory_display.h"
#include "features/items/item_pick.h"
