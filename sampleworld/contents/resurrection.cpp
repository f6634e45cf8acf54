// What a fallen player reads and may do.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Sets what holds after a death: two switches, a limit for two areas, and tips in three languages.
// DeadTips.dat gives only keys, and texts has the wording for each, so a tip needs an entry in
// both.
const auto rules = settingLines(SettingsFile::Game,
                                "isUseResurrectionTicket=1\n"
                                "isDisplayNewDeadTips=1");

const auto limits = masterRows("AreaResurrectionLimit", R"(AreaID|ResurrectionLimit
260|3
265|-1)");

const auto tips = archives<[](const Keys&) -> Archives {
  // The ranges overlap: 5 lies in those of all three tips, 50 only in the first two.
  return {{"bin.zip",
           {{"bin/DeadTips.dat", bytes("TIPS_INTERVAL_SEC=10\n"
                                       "1-500,sample_tip_1\n"
                                       "1-500,sample_tip_2\n"
                                       "1-9,sample_tip_3\n")}}}};
}>();
const auto texts = newTexts(
    "sample_tip_1|座って休むと、HPが早く戻ります。|Sit down to rest: your HP comes back "
    "sooner.|นั่งพักแล้ว HP จะฟื้นเร็วขึ้น\n"
    "sample_tip_2|強い相手には、仲間と挑みましょう。|Take friends along against the strong "
    "ones.|เจอคู่ต่อสู้แข็งแกร่ง ชวนเพื่อนไปด้วยกัน\n"
    "sample_tip_3|草原のきのこは、おとなしい相手です。|The mushrooms of the meadow are easy "
    "opponents.|เห็ดในทุ่งหญ้าเป็นคู่ต่อสู้ที่ใจดี");

}  // namespace
}  // namespace morva::sample
