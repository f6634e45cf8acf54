#include "features/guild/answers.h"

#include "ui/awaited.h"

namespace morva {
namespace {

const char* refusal(int8 error) {
  using enum GuildError::ERR;
  constexpr std::pair<GuildError::ERR, const char*> kReasons[] = {
      {ERR_Authority, "guildhome_authority_error"_text},
      {ERR_NotMember, "guild_no_join"_text},
      {ERR_SameName, "guild_error_same_name"_text},
      {ERR_Member, "guild_error_member"_text},
      {ERR_LostAvatar, "guild_error_away"_text},
      {ERR_FullMember, "guild_error_full"_text},
      {ERR_SkillPoint, "guild_error_points"_text},
      {ERR_GuildLevel, "guild_skill_not_enough_levels"_text},
      {ERR_Portal, "guild_error_portal"_text},
  };
  for (const auto& [code, reason] : kReasons)
    if (error == code) return reason;
  return "guild_error"_text;
}

AnswerWords wordsFor(const ResultPacket& answer, const std::string& done) {
  if (answer.result == 0) return {.text = done, .isLogged = true};
  return {.text = refusal(answer.result), .isGood = false, .title = "guild"};
}

/// What shows by itself in time has words all the same once the player has gone on.
void logLate(const ResultPacket& answer, const std::string& done) {
  const auto words = wordsFor(answer, done);
  words.text.empty() ? logIfDone(answer, "guild"_text) : logWords(words);
}

}  // namespace

Task<Agreement> agreed(GuildAnswer question, Ref<SceneObject> owner, std::string done) {
  const auto answer = co_await awaited(std::move(question).tellsIfLate(logLate, done));
  if (!answer.isLate) tellWords(wordsFor(*answer, done), owner);
  co_return Agreement{answer->result == 0, answer.isLate};
}

}  // namespace morva
