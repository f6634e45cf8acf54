/*
 * Connects the customer's Zuridodur state with the player on the scene. The status is requested
 * once enough missions are cleared, gains waiting in the state are told through log, numbers and
 * effects, and lighting the weapon sends a request when its motion starts.
 */
#include "features/zuridodur/zuridodur.h"

#include "characters/player.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/zuridodur.h"
#include "presentation/overlay/numbers.h"
#include "state/customer.h"
#include "state/zuridodur.h"
#include "ui/log/text_log.h"

namespace morva::NativeConnection {
namespace {

void tell(const Zuridodur::Gain& gain) {
  constexpr const char* kStatuses[] = {"", "STR", "INT", "VIT", "AGI", "DEX", "CRT"};
  constexpr int32 kLogDelay = 500, kNumberDelay = 480;
  const char* status = kStatuses[gain.mode];
  textLog().SetLog(MSG_RELEASE,
                   getRString("format_native_normal_receive_reexp"_text, status, gain.exp),
                   kLogDelay);
  const auto player = Player::Instance();
  // Without a player on the scene the number and the effect drop out, but the log lines are still
  // written.
  if (player) AddNumberExp(player->m_position, gain.exp, true, kNumberDelay, COLOR_RELEASE);
  // A newLevel of 0 means that the gain raised no level.
  if (!gain.newLevel) return;
  if (player) player->LevelUpEffectSE();
  textLog().say(MSG_SYSTEM, "zuridodur_release_level_up"_text, status, gain.newLevel);
  if (gain.newLevel == Zuridodur::mostReleased())
    textLog().say(MSG_SYSTEM, "zuridodur_release_level_max"_text);
}

}  // namespace

bool checkZuridodur() {
  constexpr int32 kMissions = 101;
  const auto player = Player::Instance();
  return player && player->missionsCleared >= kMissions;
}

void InitializeZuridodur() {
  if (checkZuridodur()) RequestZuridodurStatus();
}

void UpdateZuridodur() {
  // The list is emptied before the first gain is told, so a second call does not repeat them.
  for (const auto& gain : std::exchange(customer().part<Zuridodur>().gains, {})) tell(gain);
}

void useIgnite() {
  const auto& zuridodur = customer().part<Zuridodur>();
  // Without ignite data nothing happens, not even a log line; too little stored time is logged.
  if (!zuridodur.ignite) return;
  if (zuridodur.igniteSeconds() < Zuridodur::kIgniteSeconds)
    return textLog().say(MSG_ERROR, "zuridodur_ignite_erro"_text);
  const auto player = Player::Instance();
  // The request goes out only if the motion reports success, so the order of the two conditions
  // matters.
  if (player && player->IgniteMotion()) SendActiveIgnite();
}

}  // namespace morva::NativeConnection
