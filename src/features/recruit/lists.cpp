/*
 * Defines the six lists of the recruiting menu as data: each has a title, a function that reads
 * its entries, the deeds offered for an entry and, for a search, the page that says whom to look
 * for. The server's answers, about guilds or players, become RecruitProfile through the overloads
 * of profileOf. The two searches also ask who has been asked already, while the other lists come
 * from a single request. The colors of guilds' names are added afterwards by colored.
 */
#include "features/recruit/lists.h"

#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "net/requests/recruit.h"

namespace morva {
namespace {

using Finds = std::optional<RecruitFinds>;

RecruitProfile profileOf(const RecruitSearchGuildItem& guild) {
  return {.isGuild = true,
          .uuid = guild.guilduuid,
          .name = guild.guildname,
          .time = guild.activeTimeCode,
          .policy = guild.playPolicyCode,
          .level = guild.guildLevel,
          .comment = guild.freeMessage,
          .members = guild.memberCount};
}
RecruitProfile profileOf(const RecruitSearchUserItem& player) {
  return {.uuid = player.avataruuid,
          .name = player.name,
          .time = player.activeTimeCode,
          .policy = player.playPolicyCode,
          .level = player.playerLevel,
          .comment = player.freeMessage,
          .job = player.jobs,
          .isWoman = player.gender != 0};
}

template <class Items>
Finds findsOf(const std::optional<Items>& items) {
  // None stays apart from an empty answer: the menu reports the first as a timeout and the second,
  // in a search, as no hit.
  if (!items) return std::nullopt;
  Finds finds(std::in_place);
  for (const auto& item : *items) finds->profiles.push_back(profileOf(item));
  return finds;
}
template <class Items>
void markAsked(RecruitFinds& finds, const std::optional<Items>& asked) {
  // Without this second answer the finds still stand, with nobody marked.
  if (asked)
    for (const auto& item : *asked) finds.asked.insert(profileOf(item).uuid);
}

Task<Finds> findGuilds(RecruitWish wish, CancelToken token) {
  auto finds = findsOf(co_await SearchGuilds(wish.guilds, token));
  if (finds) markAsked(*finds, co_await RequestAskedGuilds(token));
  co_return finds;
}
Task<Finds> findPlayers(RecruitWish wish, CancelToken token) {
  auto finds = findsOf(co_await SearchPlayers(wish.players, token));
  if (finds) markAsked(*finds, co_await RequestScoutedPlayers(token));
  co_return finds;
}

// The request is a template argument, not a parameter, so that each instance is a plain function
// that fits RecruitList::read. The wish goes unused, as these lists aren't searched.
template <auto request>
Task<Finds> readAll(RecruitWish, CancelToken token) {
  co_return findsOf(co_await request(token));
}

}  // namespace

Task<RecruitFinds> colored(RecruitFinds finds, CancelToken token) {
  std::vector<int32> guilds;
  for (const auto& one : finds.profiles)
    if (one.isGuild) guilds.push_back(one.uuid);
  // A list of players ends here without a request.
  if (guilds.empty()) co_return finds;
  const auto colors = co_await RequestGuildNameColors(guilds, token);
  // A guild that the answer leaves out keeps the color it had. The lookup is by uuid alone, so
  // guilds and players mustn't be mixed in one call.
  for (auto& one : finds.profiles) one.nameColor = get(colors, one.uuid, one.nameColor);
  co_return finds;
}

const RecruitList RecruitList::GUILDS{"search_guild_append"_text,
                                      findGuilds,
                                      {{PI_RecruitUserApply, "introduction_apply"_text,
                                        "apply_to_guild"_text, "guild_is_asked"_text}},
                                      "UI_Recruit_SearchGuilds"};
// Deeds are put on the buttons in this order. Accepting has no line for the message log, so act
// passes an empty text for it.
const RecruitList RecruitList::SCOUTING_GUILDS{
    "dialog_apply_guild_list"_text,
    readAll<RequestScoutingGuilds>,
    {{PI_RecruitUserAcceptScout, "reply_accept"_text, "dialog_accept_to_guild"_text},
     {PI_RecruitUserRejectScout, "reply_reject"_text, "dialog_reject_to_guild"_text,
      "reject_scout"_text}}};
// Reads with the same request by which findGuilds marks the guilds already asked.
const RecruitList RecruitList::ASKED_GUILDS{"guild_recruitment_apply_list"_text,
                                            readAll<RequestAskedGuilds>,
                                            {{PI_RecruitUserCancelApply, "apply_cancel"_text,
                                              "dialog_apply_cancel"_text, "delete_apply"_text}}};
const RecruitList RecruitList::PLAYERS{"scout_wait_user"_text,
                                       findPlayers,
                                       {{PI_RecruitGuildScout, "introduction_scout"_text,
                                         "dialog_apply_to_user"_text, "scout_to_user"_text}},
                                       "UI_Recruit_SearchPlayers"};
const RecruitList RecruitList::APPLICANTS{"dialog_apply_user_list"_text,
                                          readAll<RequestApplicants>,
                                          {{PI_RecruitGuildAcceptApply, "reply_accept"_text,
                                            "dialog_accept_to_user"_text, "accept_apply"_text},
                                           {PI_RecruitGuildRejectApply, "reply_reject"_text,
                                            "dialog_reject_to_user"_text, "reject_apply"_text}}};
const RecruitList RecruitList::SCOUTED_PLAYERS{"guild_scout_apply_list"_text,
                                               readAll<RequestScoutedPlayers>,
                                               {{PI_RecruitGuildCancelScout, "apply_cancel"_text,
                                                 "dialog_scout_cancel"_text, "delete_scout"_text}}};

}  // namespace morva
