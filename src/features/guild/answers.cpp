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

}  // namespace

Task<bool> agreed(GuildAnswer question, Ref<SceneObject> owner, std::string done) {
  const auto answer = co_await awaited(std::move(question), owner, wordsFor, std::move(done));
  co_return answer && answer->result == 0;
}

}  // namespace morva
