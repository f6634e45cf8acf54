#include "features/guild/answers.h"

#include "ui/awaited.h"
#include "ui/windows/ask.h"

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

}  // namespace

Task<bool> agreed(GuildAnswer question, Ref<SceneObject> owner) {
  const auto answer = co_await awaited(std::move(question));
  if (answer && answer->result != 0) tell(refusal(answer->result), owner, "guild");
  co_return answer && answer->result == 0;
}

}  // namespace morva
