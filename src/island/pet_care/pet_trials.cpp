/*
 * Gives game masters two chat commands: one toggles a switch for unlimited feeding, the other
 * writes a pet's trained statuses into the text log. The commands are registered when the program
 * starts. The switch is shared state for one login, and the feeding code learns of it through
 * eatsAlways().
 */
#include "island/pet_care/pet_trials.h"

#include "foundation/lifetimes.h"
#include "foundation/parse.h"
#include "state/game_master.h"
#include "state/pet_care.h"
#include "state/pet_care_growth.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"

namespace morva::PetTrials {
namespace {

using Words = GameMasterCommand::Words;

PerLogin<bool> feedsFreely;

void toggleFood(const Words&) {
  *feedsFreely = !*feedsFreely;
  textLog().SetLog(MSG_INFO, *feedsFreely ? "ペットの餌やりを無制限状態にしました"
                                          : "ペットの餌やりを通常状態にしました");
}

/// One of its statuses, or all of them: what it is trained to, and how far it is to the next level.
void tellStatus(const Words& words) {
  constexpr const char* kLabels[] = {"bStr", "bInt", "bVit", "bAgi", "bDex", "bLuk"};
  // One past the last label stands for all: 0 to 5 pick one status, 6 picks them all, and other
  // numbers end the command silently.
  constexpr int32 kAll = int32(std::size(kLabels));
  const auto* pet = petCare().find(valueOf(words[1]));
  const int32 which = valueOf(words[2]);
  if (!pet || which < 0 || which > kAll) return;
  const auto levels = trainedStatuses(pet->status.status);
  const auto log = [](std::string_view line) { textLog().SetLog(MSG_TRADE, line); };
  textLog().SetLog(which == kAll ? MSG_ERROR : MSG_TRADE, pet->status.status.name);
  const auto isMeant = [=](size_t i) { return which == kAll || which == int32(i); };
  for (size_t i = 0; i < std::size(kLabels); ++i)
    if (isMeant(i)) log(fmt::format("{} : {}", kLabels[i], levels[i]));
  // A second pass, so that with all statuses the six levels come first and then the six experience
  // lines, marked with an E.
  for (size_t i = 0; i < std::size(kLabels); ++i)
    if (isMeant(i))
      log(fmt::format("{}E : {}", kLabels[i], PetGrowth::experience(pet->status, PetStatus(i))));
}

const auto commands = gameMasterCommands({
    {"/food", 1, kAnyWords, toggleFood},
    {"/petst", 3, 3, tellStatus},
});

}  // namespace

// The switch alone isn't enough: the player has to be a game master at the time of asking, too.
bool eatsAlways() { return *feedsFreely && isGameMaster(); }

}  // namespace morva::PetTrials
