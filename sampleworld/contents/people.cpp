// What the operators have switched on about people.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Hands over the settings about people in two blocks, the first for the Game file and the second
// for the Client file. A line is a key, an equals sign and a number, which is 1 in this block
// except for PartyOnlyAreaCreateTime.
const auto switches = settingLines(SettingsFile::Game,
                                   "isUseSummoner=1\n"
                                   "isUseOnlineStatus=1\n"
                                   "isUsePartyOnlyArea=1\n"
                                   "isChannelRaidRanking=1\n"
                                   "isUseTarvelChannelPartyLottery=1\n"
                                   "PartyOnlyAreaCreateTime=600\n"
                                   "isUseBlackListFull=1\n"
                                   "isUseFaith=1\n"
                                   "isUseCharaProfile=1\n"
                                   "isUseCharaProfileAppend=1\n"
                                   "isUseDressupMenu=1\n"
                                   "isUseShowCharaID=1\n"
                                   "isHeightPositionLevel=1\n"
                                   "isUseHiddenHairStyleMode=1");
// isUseLevelUpCongratulateDialog has 500 where other keys that begin with isUse have 1, so don't
// take it for a plain switch.
const auto heights = settingLines(SettingsFile::Client,
                                  "isHmapCheckPos=1\n"
                                  "isUseLevelUpCongratulateDialog=500");

}  // namespace
}  // namespace morva::sample
