/*
 * Turns the codes and numbers of a RecruitProfile into localized text. Time and policy are places
 * in two lists of keys, which the search pages offer as well, so one order serves both showing and
 * searching. The methods read the profile alone, but for the own guild's member count and the
 * setting that lets its ID show.
 */
#include "features/recruit/profile.h"

#include "bridge/chara_id.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/jobs.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// What the server says may lie beside the list.
std::string textAt(const std::vector<std::string>& keys, int32 place) {
  // A place outside the list falls back to the first key: 5 among the five times reads as
  // "play_time_feel". The list must not be empty.
  return getRString(keys[place >= 0 && place < int32(keys.size()) ? size_t(place) : 0]);
}

}  // namespace

const std::vector<std::string>& recruitTimes() {
  // The order is the server's, so a key may not move.
  static const std::vector<std::string> keys{"play_time_feel"_text, "play_time_morning"_text,
                                             "play_time_noon"_text, "play_time_night"_text,
                                             "play_time_latenight"_text};
  return keys;
}
const std::vector<std::string>& recruitPolicies() {
  static const std::vector<std::string> keys{
      "play_policy_feel"_text,       "play_policy_slowly"_text,  "play_policy_frequently"_text,
      "play_policy_moderately"_text, "play_policy_beginer"_text, "play_policy_sub_ok"_text,
      "play_policy_raid"_text};
  return keys;
}

std::string RecruitProfile::shownName() const {
  return isGuild ? name : ConvertCharaID::getName(name, uuid);
}

uint32 RecruitProfile::shownColor() const { return shownGuildColor(nameColor); }

std::string RecruitProfile::facts() const {
  if (!isGuild)
    return getRString("profile_player_level", level) + "  " + jobName(job) + "  " +
           getRString(isWoman ? "woman" : "man");
  // A private guild, its uuid -1, never shows an ID; the player's own shows it only when the
  // setting is 1 as well.
  const bool showsID = !isPrivate() && (!isOwn || featureConfig().isUseShowCharaID == 1);
  // `members` holds only for other guilds, so the own one is counted from the live list.
  const auto count = isOwn ? int32(customer().part<Guild>().members.size()) : members;
  return getRString("profile_guild_level", level) + "  " +
         getRString("profile_member_num", count, Guild::GuildMemberMax) +
         (showsID ? "  " + getRString("profile_guild_id", uuid) : "");
}

std::string RecruitProfile::habits() const {
  return getRString("play_time_item", textAt(recruitTimes(), time)) + "  " +
         getRString("play_policy_item", textAt(recruitPolicies(), policy));
}

std::string RecruitProfile::words() const {
  return comment.empty() ? getRString("profile_default_comment") : comment;
}

}  // namespace morva
