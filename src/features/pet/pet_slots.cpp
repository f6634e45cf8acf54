// Slots of the shortcut bar for pets.
#include "features/pet/pet_manager.h"
#include "hud/shortcuts/functions.h"

namespace morva {
namespace {

/// On the island they have other things to do.
template <void (PetManager::*deed)()>
void tellPets() {
  if (auto pets = PetManager::Instance()) std::invoke(deed, *pets);
}

constexpr Function kRows[] = {
    {0,
     "pet_on_off",
     {},
     "shortcut_pet_summon"_text,
     "shortcut_pet_summon_info"_text,
     {},
     tellPets<&PetManager::requestSummon>},
    {1,
     "pet_kirikae",
     {},
     "shortcut_pet_summon_next"_text,
     "shortcut_pet_summon_next_info"_text,
     {},
     tellPets<&PetManager::requestNextSummon>},
    {2,
     "pet_meirei",
     {},
     "shortcut_pet_summon_instruct"_text,
     "shortcut_pet_summon_instruct_info"_text,
     {},
     tellPets<&PetManager::requestInstruct>},
};
constexpr Functions kFunctions{TYPE_PET, "pet_on_off", kRows};

const auto inShortcuts = slotKinds({{TYPE_PET, kindOf<kFunctions>("shortcut_pet"_text)}});

}  // namespace
}  // namespace morva
