// Slots of the shortcut bar for the online status.
#include "features/friend_status/online_status.h"
#include "hud/shortcuts/functions.h"

namespace morva {
namespace {

// Rows 0 to 7 carry the status they choose. The lambdas capture nothing, so the number stands
// twice in each of these rows, in front and in the call, and the two have to agree. Row 8 is no
// status: it goes on to the next one offered.
constexpr Function kRows[] = {
    {0,
     "online_status_shortcut_none",
     "online_status_shortcut_none"_text,
     "online_status_none"_text,
     "open_online_status_none_info"_text,
     {},
     [] { chooseOnlineStatus(0); }},
    {1,
     "online_status_shortcut_party",
     "online_status_shortcut_party"_text,
     "online_status_party"_text,
     "open_online_status_party_info"_text,
     {},
     [] { chooseOnlineStatus(1); }},
    {2,
     "online_status_shortcut_busy",
     "online_status_shortcut_busy"_text,
     "online_status_busy"_text,
     "open_online_status_busy_info"_text,
     {},
     [] { chooseOnlineStatus(2); }},
    {3,
     "online_status_shortcut_away",
     "online_status_shortcut_away"_text,
     "online_status_away"_text,
     "open_online_status_away_info"_text,
     {},
     [] { chooseOnlineStatus(3); }},
    {4,
     "online_status_shortcut_guild",
     "online_status_shortcut_guild"_text,
     "online_status_guild"_text,
     "open_online_status_guild_info"_text,
     {},
     [] { chooseOnlineStatus(4); }},
    {5,
     "online_status_shortcut_group",
     "online_status_shortcut_group"_text,
     "online_status_group"_text,
     "open_online_status_group_info"_text,
     {},
     [] { chooseOnlineStatus(5); }},
    {6,
     "online_status_shortcut_coop",
     "online_status_shortcut_coop"_text,
     "online_status_coop"_text,
     "open_online_status_coop_info"_text,
     {},
     [] { chooseOnlineStatus(6); }},
    {7,
     "online_status_shortcut_friend",
     "online_status_shortcut_friend"_text,
     "online_status_friend"_text,
     "open_online_status_friend_info"_text,
     {},
     [] { chooseOnlineStatus(7); }},
    {8,
     "online_status_shortcut_order",
     "online_status_shortcut_lineup"_text,
     "online_status_shortcut_lineup"_text,
     "open_online_status_lineup_info"_text,
     {},
     chooseNextOnlineStatus},
};
// Has to be a compile-time constant, since it is a template argument below. The text in the middle
// is the key of row 0 and has to follow it if that changes.
constexpr Functions kFunctions{TYPE_ONLINE_STATUS, "online_status_shortcut_none", kRows};

// The call is what counts, not the value: it runs while the program's globals are initialised. It
// can't rely on globals of other source files being ready by then, as their order is not fixed.
const auto inShortcuts =
    slotKinds({{TYPE_ONLINE_STATUS, kindOf<kFunctions>("online_status_menu"_text)}});

}  // namespace
}  // namespace morva
