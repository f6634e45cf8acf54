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
npc  talk   53 131 3 3  "#案内人" 78
area shells 44 122 2 2
field 265

entry 0                              # with each field
    check $4001 != 260  done -
    setobject 545 1325 1 4 0 1       # the guide: x z set model yaw digits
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
    warp 300 32 48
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
