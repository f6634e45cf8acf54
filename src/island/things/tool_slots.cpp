// Slots of the shortcut bar for the tools of the island's builder.
#include "hud/shortcuts/functions.h"
#include "island/things/island_tools.h"

namespace morva {
namespace {

constexpr Function kRows[] = {
    {1, "island_1", "island_t_put"_text, {}, {}, {}, IslandTools::put},
    {4, "island_4", "island_t_picup"_text, {}, {}, {}, IslandTools::pickUp},
    {12, "island_12", "island_item_change"_text, {}, {}, {}, IslandTools::look},
    {15, "island_15", "island_t_all_picup"_text, {}, {}, {}, IslandTools::pickUpAll},
    {16, "island_16", "island_t_save_put"_text, {}, {}, {}, IslandTools::saveLayout},
    {17, "island_17", "island_t_read_put"_text, {}, {}, {}, IslandTools::loadLayout},
};
constexpr Functions kTools{TYPE_ISLAND_TOOL, "island_1", kRows};

const auto inShortcuts = slotKinds({{TYPE_ISLAND_TOOL, kindOf<kTools>("island"_text)}});

}  // namespace
}  // namespace morva
