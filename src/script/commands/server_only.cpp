// Commands that only the server carries out. The client reads past them; where they are marked, it
// has the server repeat the script.
#include "script/engine/interpreter.h"

namespace morva {
namespace {

using Byte = uint8;
using Int = int32;
using Short = int16;
using Text = std::string;

// clang-format off
const bool kRows[] = {
    command<pass<>>(44),                 // VIEWPOINT
    command<pass<>>(48),                 // OPTION
    command<pass<>>(77),                 // AWAKE
    command<pass<>>(149),                // SAVE_FLAGS
    command<pass<>>(151),                // SAVE_ITEM
    command<pass<>>(152),                // SAVE_STA
    command<pass<>>(78),                 // RECALCSTATUS
    command<pass<>>(193),                // GAMESTOPSAVE
    command<pass<>>(200),                // DIRECTSHOP
    command<pass<>>(308),                // RESET_HYPERMODE
    command<pass<>>(314),                // DELETE_ALL_BUFF
    command<pass<>>(352),                // REMOVE_CHANNEL_BOSS

    // Items, status and skills
    command<pass<Int, Byte, Byte>>(20, marks),           // SAVE
    commands<pass<Int, Int>>(33, 36, Numbered{33}, marks),  // DELITEM
    command<pass<Byte>>(72),                             // UNEQUIP
    command<pass<Int, Int, Text>>(73),                   // ITEMSKILL
    commands<pass<Int>>(79, 80, Numbered{79}, marks),    // GETEXP
    command<pass<Int>>(117, masked),                     // BONUS
    command<pass<Int, Int>>(118, masked),
    command<pass<Int, Int, Int>>(119, masked),
    command<pass<Int, Int, Int, Int>>(120, masked),
    command<pass<Int, Int, Int>>(124, masked, marks),    // CHANGEEQUIP
    command<pass<Int, Int, Int>>(160),                   // RUNNITEM
    command<pass<Byte, Byte, Int>>(165, marks),          // STATUSRESET
    command<pass<Int>>(166, marks),                      // BONUSEXP
    command<pass<Byte, Int, Int, Int, Int, Int>>(196, marks),  // EQUIPIDADDSTATUS
    command<pass<Byte, Int>>(201),                       // EQUIPID_AUTOSKILL
    command<pass<Int, Int>>(202, masked, marks),         // GETREZUV
    command<pass<Text, Text>>(205),                      // ISLANDCARD
    command<pass<Int>>(306),                             // SET_ITEM_SCRIPT_TO_SKILL
    command<pass<Int>>(329),                             // ADD_ADDITIONAL_BONUS_EXP
    command<pass<Int>>(347),                             // SET_SEX
    command<pass<Int, Int>>(359),                        // SET_DOUBLE_SLOT_SETTINGS
    command<pass<Int, Int, Int>>(360),                   // ADD_TRANSFORM_ITEM
    command<pass<Int, Int>>(392),                        // GUILDQUEST_ACHEVE

    command<pass<Int, Int, Int, Int, Int>>(218, masked), // PETPARAM
    command<pass<Int, Int>>(332),                        // EXTEND_BAG
    command<pass<Int, Int>>(345),                        // EXTEND_FISHBOX
    command<pass<Int, Int>>(354, Above{}),               // ADD_MASCOT
    command<pass<Int, Int>>(355, Above{}),               // EXTEND_MASCOT_EQUIPABEL_NUM
    command<pass<Int, Int, Int>>(371, Above{}),          // GET_RELIC
    command<pass<Int>>(373, Above{}),                    // ADD_RELIC_PIECE_NUM
    command<pass<Int, Int>>(385),                        // SKILL_DAMAGE_RATE
    command<pass<Int, Int>>(386),                        // SKILL_LEVEL_BOOST
    command<pass<Int, Int, Int>>(387),                   // BATTLE_TRAINING_RESULT

    // Monsters
    command<pass<Int, Int>>(231),                        // MOB_STATUS_GET
    command<pass<Int, Int>>(348, Above{}),               // DEAL_DAMAGE_CHANNELBOSS
    command<pass<Int, Int, Int>>(349, Above{}),          // SET_POSITION_MONSTER
    command<pass<Int, Int, Int>>(363, Above{}),          // SET_TARGET_MONSTER
    command<pass<Int, Int>>(364, Above{}),               // DEAL_DAMAGE_MONSTER
    command<pass<Int>>(365, Above{}),                    // GET_FRIEND_MONSTER_NUM
    command<pass<Int>>(366, Above{}),                    // REMOVE_FRIEND_MONSTER
    command<pass<Int, Int, Int, Int, Int, Int, Int, Int, Int, Int>>(369, Above{}),  // BOMB_MONSTER
    command<pass<Int, Int, Int, Int>>(417, masked),      // MOB_SC_START
    command<pass<Int, Int>>(418, masked),                // MOB_SC_END
    command<pass<Int, Int, Int, Int, Int, Int, Int>>(59, masked, marks),  // MONSTER
    command<pass<Byte, Byte, Int, Text>>(194),           // MONSTERHYPERMODE
    command<pass<Int, Text>>(210, masked),               // MOBDBCONTROL
    command<pass<Byte, Byte, Int, Byte, Text>>(211),     // MONSTERHYPERMODEEX
    command<pass<Byte, Int, Int>>(219),                  // SCSENDHATE
    command<pass<Byte, Byte, Int, Byte, Text>>(304),     // MONSTERHYPERMODEEX_UPDATE
    command<pass<Byte, Byte, Int, Text>>(305),           // MONSTERHYPERMODE_UPDATE
    command<pass<Byte, Byte, Int, LongText>>(317),       // MONSTERHYPERMODE_LONG
    command<pass<Byte, Byte, Int, Byte, LongText>>(318), // MONSTERHYPERMODEEX_LONG
    command<pass<Byte, Byte, Int, Byte, LongText>>(319), // MONSTERHYPERMODEEX_UPDATE_LONG
    command<pass<Byte, Byte, Int, LongText>>(320),       // MONSTERHYPERMODE_UPDATE_LONG
    command<pass<Int>>(339),                             // SET_INIT_CHANNEL_BOSS_SCRIPT
    command<pass<Int>>(340),                             // SET_CHANNEL_BOSS_KILL_SCRIPT
    command<pass<Int>>(341),                             // GET_ALIVE_MONSTER_NUM
    command<pass<Int>>(353),                             // SET_CHANNEL_BOSS_LOSE_SCRIPT
    command<pass<Int, Int>>(358),                        // SET_CHANNEL_BOSS_POS

    command<pass<Int, Int>>(130, masked),                // MOBROTY
    command<pass<Int, Int, Int>>(138, masked),           // MOVEMOB
    command<pass<Int, Int, Int>>(139, masked),           // SETMOBMOTION
    command<pass<Int, Int, Int, Int, Int, Int>>(172, marks),  // SERVERMONSTER
    command<pass<Byte>>(180),                            // WINTARGET
    command<pass<Int, Int>>(333, masked),                // MOBROTY_ID

    // The field and its time
    command<pass<Int>>(122),                             // DISP
    command<pass<Int, Int>>(173),                        // EMERGENCYSCRIPT
    command<pass<Int, Int>>(61),                         // ADDTIMER
    command<pass<Int>>(62),                              // DELTIMER
    command<pass<Int>>(64),                              // MISCEFFECT
    command<pass<Int, Int, Int, Int, Int>>(65),          // AREAMISCEFFECT
    command<pass<Int, Int, Int, Int, Int, Int>>(67),     // AREASOUNDEFFECT
    command<pass<Int, Int, Int>>(74),                    // SC_START
    command<pass<Int>>(75),                              // SC_END
    command<pass<Int>>(76),                              // SLEEP
    command<pass<Int, Int, Int, Int>>(128, masked),      // ADDRINGPOS
    command<pass<Int, Int, Int, Int, Int, Int, Int, Int, Int>>(141, masked),  // ADDNPCEVENTARIA
    command<pass<Int>>(220),                             // CAMERA_DECIMALS_DEL
    command<pass<Int>>(402),                             // SET_FILED_TIME

    command<pass<Byte, Int, Int, Int, Int, Int>>(214),   // SETMINMAPMARKER
    command<pass<>>(342, marks),                         // ADD_DAILYRAID_LOTTERY_LIST
    command<pass<Int, Int, Int>>(367, Above{}),          // GET_PLAYER_NUM
    command<pass<Int, Int>>(374, Above{}),               // RUN_RESET_EX
    command<pass<Byte, Int, Int, Int, Int, Int>>(419),   // PTMEMBER_POS_GET

    // Its own scripts and values
    command<pass<Int, Int, Int>>(323, marks),            // SET_ALL_VAL
    command<pass<Int, Int, Int>>(324, marks),            // GET_ALL_VAL
    command<pass<Int>>(302),                             // EXECUTE_SCRIPT_ID
    command<pass<Byte>>(303),                            // UPDATE_CLIENT_VAL
    command<pass<Int>>(307),                             // USE_SERVER_BACK_SCRIPT
    command<pass<Int, Int, Int>>(357),                   // SYNC_SERVER_PLAYER_VAL
    command<pass<Int>>(404),                             // SERVER_GETTIME
    command<pass<Int>>(405),
    command<pass<Int, Int>>(406),                        // SERVER_RANDOM
    command<pass<Int, Int>>(407),
};
// clang-format on

/// Items by chance, each with its weight.
void passItems(Run& run) {
  for (int32 count = run.code.read<uint8>(); count > 0; --count)
    run.code.read<int32>(), run.code.read<int16>();
  run.script.history.findServerCommand();
}
const auto randomItems = command<passItems>(189);

void passNumbers(Run& run) {
  for (int32 count = run.code.read<uint8>(); count > 0; --count)
    run.code.read<int32>(), run.code.read<uint8>(), run.code.read<int32>();
  run.script.history.findServerCommand();
}
const auto randomNumbers = command<passNumbers>(370);

/// For the server's own log.
void passLog(Run& run) {
  run.code.read<int32>();
  if (run.code.read<std::string>().empty()) run.code.read<int32>();
}
const auto logs = command<passLog>(395);

}  // namespace
}  // namespace morva
