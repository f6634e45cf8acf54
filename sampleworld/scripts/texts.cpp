#include "sampleworld/scripts/texts.h"

#include <map>

#include "sampleworld/contents/contents.h"
#include "sampleworld/scripts/assembler.h"

namespace morva::sample {
namespace {

constexpr std::string_view kHarbourScripts = R"(
shop "Harbour" 1 5  2 8

field 200
field 260
npc  talk   53 131 3 3  "#案内人" 64
npc  ferry  46 133 3 3  "#船頭" 64
area shells 44 122 2 2
field 265

entry 0                              # with each field
    check $4001 != 260  done -
    setobject 540 1320 1 4 0 1       # the guide: x z set model yaw digits
    setobject 470 1340 2 4 0 1       # the ferryman
done:
    end

entry talk
    mes  "Welcome ashore!"
    next
    mes  "What can I do for you?"
    menu "A gift, please." gift  "Take me to the wood." boat  "Nothing." bye
gift:
    additem 1 3                      # VAL0: 0 when it fits
    check $VAL0 == 0  given full
given:
    mes  "Three herbs for the road."
    close
bye:
    end
full:
    mes  "Your bag is full."
    close
    end
boat:
    warp 300 50 140
    end

entry ferry
    mes  "The ark is ready."
    next
    menu "Let us sail." sail  "Time me!" race  "My stars?" stars  "I found a guild." guild  "What do you sell?" wares  "Nothing." bye
sail:
    isyoku_warp_menu 0
    isyoku_warp 0 2000               # as chosen: VAL0
    end
race:
    script_timer 0                   # shows it
    script_timer 5                   # as the server has it
    set_mes_boss "#AC,#C2,Run!@@#C0,Nobody is #C8,faster#C0, than the wind." 0 50
    end
stars:
    fortune 0 0
    end
guild:
    guildcreate 0 0 0
    end
wares:
    open_shop 0
    end

entry shells
    random $VAL1 6                   # the server decides
    mes_cat "You find %2001% shells."
    close
    playermove 47 125                # else they would be found again and again
    end
)";

constexpr std::string_view kWoodScripts = R"(
field 300
entry 0
    end
)";

Archives maps(const Keys&) {
  return {{"mapinfo/map200.zip", scriptsOf(200)}, {"mapinfo/map300.zip", scriptsOf(300)}};
}
const auto archived = archives<maps>();

const auto switches = settingLines(SettingsFile::Game,
                                   "isUseDeathStopScript=1\n"
                                   "isUseEffectMotionRewind=1");

/// Scripts find their figures among the monsters.
const auto figures = masterRows("Monster", R"(AreaID|MonsterID|Name|Model
260|9|案内人|900)");

}  // namespace

const Entries& scriptsOf(int32 group) {
  static const std::map<int32, Entries> groups{{200, assemble(200, kHarbourScripts)},
                                               {300, assemble(300, kWoodScripts)}};
  return groups.at(group);
}

}  // namespace morva::sample
