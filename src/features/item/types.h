// What menus of other features have of the bag's.
#pragma once
#include "features/item/item_description.h"
#include "features/item/item_inventory_display.h"
#include "features/item/item_pick.h"
