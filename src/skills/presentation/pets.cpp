// What island pets do for whoever they follow.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"
#include "world/people.h"

namespace morva {
namespace {

/// Out of the player's purse, whosever pet it is.
void throwCoins(Use& use, const Relation& hit, const SkillTarget&) {
  constexpr int32 kCoins = 7028;
  if (use.isDisplay && people().player)
    stage().effect({.id = kCoins,
                    .from = people().player,
                    .to = hit.target,
                    .turn = EFFECT_TO_TARGET,
                    .delay = 500});
}

const announce kPets{.says = "E.. .-. ..-", .effects = {{.life = kStay}}, .sound = Heard::Late};

const auto pets = presents({
    {SKILL_BEATDOWN, kPets},
    {SKILL_PET_BLESS, kPets},
    {SKILL_SPRINKLING_BAIT, kPets},
    {SKILL_MOVEATTACK, kPets},
    {SKILL_PET_ZENINAGE,
     damage{.words = Words::Plain, .effects = {{.waitsAlone = true}}, .perHit = throwCoins}},
});

}  // namespace
}  // namespace morva
