// What menus of other features have of the bag's.
#pragma once
#include "features/item/item_inventory_display.h"
#include "ui/items/item_description.h"
#include "ui/items/item_pick.h"
