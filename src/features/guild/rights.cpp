/*
 * Answers what the player may do in the guild, from their rank, the rights withheld from them and
 * a table of what each rank can never have. Two questions build on it: hasGuildRight() looks at
 * the right's bits, while mayInGuild() lets a sufficient rank pass and turns to the bits for those
 * below it. A game master command lists the results in the log.
 */
#include "features/guild/rights.h"

#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/settings/feature_config.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"

namespace morva::GroupManager {
namespace {

using enum ResGuildExtendAuthorityPacket::EXTEND_AUTHORITY;

// The rank's number is the index, so a row put in between shifts the ranks after it. Row 0 is
// nobody's and rules nothing out.
constexpr GuildRank kRanks[] = {
    // by GuildAuthority
    {},
    {"authority_people"_text, STORAGE | GUILD_INVITATION, MAX,
     SET_PORTAL | CHANGE_AUTHORITY_SUBMASTER | RECRUITMENT},
    {"authority_goodmember"_text, SET_PORTAL, MAX & ~(STORAGE | GUILD_INVITATION),
     CHANGE_AUTHORITY_SUBMASTER | RECRUITMENT},
    {"authority_submaster"_text, CHANGE_AUTHORITY_SUBMASTER,
     CHANGE_AUTHORITY_SUBMASTER | RECRUITMENT | SCOUT},
    {"authority_master"_text},
};

}  // namespace

const GuildRank& guildRank(int32 authority) {
  // With five rows, -1 and 5 both end up at row 0.
  return kRanks[authority > 0 && authority < int32(std::size(kRanks)) ? authority : 0];
}

int32 ownGuildRank() {
  const auto* me = customer().part<Guild>().find(customer().loginAvatarUuid);
  return me ? me->authority : MemberPacket::FG_NOTJOIN;
}

bool CheckHasAuthorityToEdit() { return ownGuildRank() >= MemberPacket::FG_SUBMASTER; }

bool hasGuildRight(int32 right) {
  return hasGuildRight(right, ownGuildRank(),
                       get(customer().part<Guild>().withheld, customer().loginAvatarUuid));
}

// One bit in common is enough to deny: a right of 3 with 1 withheld gives 3 & 1 = 1, so no. This
// doesn't test for membership, since authority 0 with nothing withheld passes; callers to whom
// that matters must test the rank.
bool hasGuildRight(int32 right, int32 authority, int32 withheld) {
  return featureConfig().isUseGuildAuthority == 0 || authority == MemberPacket::FG_MASTER ||
         !(right & (withheld | guildRank(authority).never));
}

// A sufficient rank is enough, even if the right is withheld. Below it, the server must have told
// what is withheld: without that entry, nothing withheld would look the same as nothing known.
bool mayInGuild(int32 rank, int32 right) {
  const auto& guild = customer().part<Guild>();
  const bool isTold = guild.withheld.contains(customer().loginAvatarUuid);
  return ownGuildRank() >= rank || (featureConfig().isUseGuildAuthority == 1 &&
                                    ownGuildRank() != 0 && isTold && hasGuildRight(right));
}

namespace {

void list(const GameMasterCommand::Words&) {
  constexpr int32 kShown = 4;
  if (featureConfig().isUseGuildAuthority != 1 || ownGuildRank() == 0) return;
  textLog().SetLog(MSG_SYSTEM, "ギルド拡張権限");
  for (int32 i = 0; i < kShown; ++i)
    textLog().SetLog(MSG_SYSTEM, fmt::format("guild_authority_{}:{}", i + 1,
                                             hasGuildRight(1 << i) ? "許可" : "禁止"));
}
const auto listing = gameMasterCommands({{"/guildauth", 1, kAnyWords, list}});

}  // namespace
}  // namespace morva::GroupManager
