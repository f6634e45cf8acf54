/*
 * Shows the players of one source at a time and hands the uuid of the one picked to the caller.
 * SetTransmitData() has to come first: it takes the callback, shows the buttons of the allowed
 * sources and opens the first of them. Switching the source reads its players afresh through
 * kSources. Picking and cancelling both end in answer().
 */
#include "features/target/window_involved_user_select.h"

#include "characters/vicinage_manager.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/guild_member_order.h"
#include "state/party.h"

namespace morva {
namespace {

using Players = std::vector<TargetPlayer>;

template <class Group>
Players membersOf() {
  Players players;
  for (const auto& who : customer().part<Group>().members)
    players.push_back({who.playeruuid, who.name});
  return players;
}

Players guildMembers() {
  Players players;
  for (const auto& who : sortedMembers()) players.push_back({who.avataruuid, who.name});
  return players;
}

Players playersNear() {
  Players players;
  for (const auto& [uuid, who] : VicinageManager::Instance()->getVicinageArray())
    if (!who->IsSummonedMonster()) players.push_back({uuid, who->m_name});
  return players;
}

// Indexed directly by eFindType, so the order has to follow the enum: Guild is 2 and stands third.
constexpr struct Source {
  const char* title;
  Players (*players)();
} kSources[] = {
    // by eFindType
    {"party"_text, membersOf<Party>},
    {"friend"_text, membersOf<Friends>},
    {"guild"_text, guildMembers},
    {"quest_target"_text, playersNear},
};

}  // namespace

void WindowInvolvedUserSelect::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  for (int32 type = 0; type < int32(_buttons.size()); ++type)
    _buttons[size_t(type)]->setActive(std::ranges::count(data.ActiveTypeList, type) > 0);
  // Without any types no button shows, but the party is still listed.
  OnSelectFindType(data.ActiveTypeList.empty() ? Party : data.ActiveTypeList[0]);
}

void WindowInvolvedUserSelect::OnSelectFindType(int32 type) {
  const auto& source = kSources[type];
  auto players = source.players();
  // The party and the guild may list the player too, who isn't to be picked.
  std::erase_if(players, [](auto& who) { return who.uuid == customer().loginAvatarUuid; });
  _stringEventFindTypeNameText(source.title);
  _list->show(players, {column(&TargetPlayer::shownName)},
              [window = Ref(this)](const TargetPlayer& who) { window->answer(who.uuid); });
  _list->toStart();
}

void WindowInvolvedUserSelect::answer(int32 uuid) {
  // _callBack is emptied before it is called, so a second tap tells nobody twice.
  if (auto told = std::exchange(_callBack, nullptr)) told(uuid);
  Destory();
}

}  // namespace morva
