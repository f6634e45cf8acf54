// Skills of those who fight with a blade.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"

namespace morva {
namespace {

constexpr int32 kFinish = 5009;

const auto blades = presents({
    {SKILL_SLASH, damage{}},
    {SKILL_CROSS_FANG, damage{}},
    {SKILL_VALKYRIE_BLADE, damage{.effects = {{.once = true}}}},
    {SKILL_FINISH_BLOW, damage{.effects = {{}, {.becomes = kFinish, .wait = 600}}}},

    {SKILL_MINISTERIUM, buff{.text = "skill_ministerium_buff"_text}},
    {SKILL_BLOOD_NAIL, buff{.text = "skill_blood_nail_buff"_text}},
});

}  // namespace
}  // namespace morva
