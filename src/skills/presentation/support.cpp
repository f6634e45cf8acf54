// Arts that help whomever they reach.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"

namespace morva {
namespace {

//                         on me, the party, others: by me  the party  others
constexpr Says kForAll = "UUU                              UT-        U-s";

const auto arts = presents({
    {SKILL_ANTI_VIRUS, support{.says = kForAll, .then = "resistance_abnormal"_text}},
    {SKILL_CURE_DISEASE, support{.says = kForAll, .then = "resistance_abnormal"_text}},
});

}  // namespace
}  // namespace morva
