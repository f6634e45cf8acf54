/*
 * Keeps the mascots of the player and of the characters nearby, and settles each frame which of
 * them show. News of the player's own mascots runs through bring and equip to put, which rebuilds
 * only the places that differ. Neighbours take another way: updateOthers asks the server about
 * them, picks up the answer from the customer's state in a later frame, and drops the group when
 * its owner is gone. Both kinds of group end in lead, which switches the objects on or off and
 * moves those that show.
 */
#include "features/mascot/mascot_manager.h"

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/object/scene.h"
#include "features/mascot/settings.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "gfx/archives/scrambled_lines.h"
#include "net/requests/mascot.h"
#include "state/customer.h"
#include "state/mascot.h"
#include "state/news.h"
#include "state/position.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/surroundings.h"

namespace morva {
namespace {

const auto placedMascotManager = inScenes<MascotManager>("Game", "Island");

/// Islands are all peace.
bool isInTown() {
  // Without an area manager it counts as town, so mascots limited to towns show there too.
  const auto area = AreaManager::Instance();
  return !area || area->IsInNoncombatArea();
}

/// A script takes the player to a scene of its own.
bool isBehindScenes() {
  const auto area = AreaManager::Instance();
  // A warp counts only within a private field that isn't town; a script movie counts anywhere.
  return surroundings().isScriptMovie() ||
         (surroundings().isWarping() && area && area->isPrivateField() && !isInTown());
}

/// How many the player wants to see, here.
int32 limit(MascotSetting where, MascotSetting count) {
  // The area decides first and the count only after it: with MASCOT_IN_TOWN and a count of 3 this
  // gives 3 in town and 0 elsewhere.
  const int32 area = getMascotSetting(where);
  const bool isSeen = area == MASCOT_EVERYWHERE || (area == MASCOT_IN_TOWN && isInTown());
  return isSeen ? getMascotSetting(count) : 0;
}

bool isOwned(int32 mascot) {
  const auto& owned = customer().part<OwnMascots>().owned;
  return std::ranges::find(owned, mascot, &MascotEquipableNumPacketUnit::mascotID) != owned.end();
}

/// Those that may show follow their owner. Whoever looks like a creature has none, and on another
/// shape none can sit.
void lead(const MascotManager::Mascots& mascots, const Mascot::Owner& owner, const Guise& guise,
          int32 most, bool isFighting) {
  if (guise.creature()) most = 0;
  for (const auto& mascot : mascots) {
    if (!mascot) continue;
    // Room goes by mascots in the order of their places, and empty places use none. With most at 2
    // and three mascots, the first two show. Room is taken before the shape is looked at, so a
    // worn mascot hidden by a transformation still uses up its share.
    const bool hasRoom = most-- > 0;
    const bool shows = hasRoom && !(guise.isTransformed() && MascotPlace::isWorn(mascot->place));
    mascot->object().setActive(shows);
    if (shows) mascot->follow(owner, isFighting);
  }
}

}  // namespace

void MascotManager::onCreate() {
  Singleton::onCreate();
  for (const auto& line : scrambledLines("mascot/mascot_setting.zip", "NoDisplayArea.bin"))
    if (const auto area = parseInt(line)) _noDisplayAreas.insert(*area);
  using enum RECIEVED;
  // Each of these only says that something changed; bring reads the whole state anew, so their
  // order doesn't matter.
  for (auto news : {DATA_FROM_SERVER_MASCOT_LIST, DATA_FROM_SERVER_MASCOT_EQUIP_LIST,
                    DATA_FROM_SERVER_MASCOT_EQUIP_RESPONSE})
    onChange(news).add(_listening, bind(this, &MascotManager::bring));
}

/// What is there already stays as it is. Only the first places are on or beside somebody.
void MascotManager::put(Mascots& mascots, const Equipment& equipment) {
  for (size_t place = 0; place < mascots.size(); ++place) {
    const auto& [id, count, bonus] = equipment.place[place];
    auto& mascot = mascots[place];
    // A place that names a mascot with a count of 0 is wanted empty. Only the kind is compared, so
    // a change from 1 to 2 of the same mascot rebuilds nothing.
    const int32 wanted = count > 0 ? id : 0;
    if ((mascot ? mascot->kind->id : 0) == wanted) continue;
    if (mascot) mascot->Dispose();
    // Cleared before the kind is looked up, so that an id without a kind leaves the place empty
    // instead of holding a disposed mascot.
    mascot = nullptr;
    const auto kind = wanted ? mascotKind(wanted) : nullptr;
    if (kind && kind->id != 0) mascot = Mascot::create(kind, int32(place), object());
  }
}

void MascotManager::bring() { equip(customer().part<OwnMascots>().wanted()); }

void MascotManager::equip(const Equipment& wish) {
  auto owned = wish;
  // Blanked in the copy only; the caller's wish keeps what isn't owned.
  for (auto& one : owned.place)
    if (!isOwned(one.mascotID)) one = {};
  put(_own, owned);
}

void MascotManager::ResetEquipMascot() {
  for (const auto& mascot : _own)
    if (mascot) mascot->leap();
}

MascotManager::Mascots MascotManager::of(int32 uuid) const { return get(_others, uuid); }

void MascotManager::update() {
  const auto player = Player::Instance();
  const auto area = AreaManager::Instance();
  const bool isHidden = isBehindScenes() || surroundings().hasHandsFull() ||
                        (area && _noDisplayAreas.contains(area->getAreaID()));
  // Hiding wins over every setting: the limit becomes 0, so the mascots are switched off but stay
  // in their places.
  const auto allowed = [=](MascotSetting where, MascotSetting count) {
    return isHidden ? 0 : limit(where, count);
  };
  using enum MascotSetting;
  const bool isFighting = InCombat();
  lead(_own, {player->getAvatar(), player->m_position, player->m_rotation.y}, player->guise(),
       allowed(DRAW_MY_MASCOT_AREA, DRAW_MY_MASCOT_NUM), isFighting);
  // Speech comes after lead because it takes the mascots' active flags as they were set in this
  // frame.
  const bool mayTalk = !surroundings().isScriptRunning() && !surroundings().isWarping();
  speech.update(_own, mayTalk ? allowed(DRAW_MASCOT_MESSAGE_AREA, DRAW_MASCOT_MESSAGE_NUM) : 0);
  if (featureConfig().isMascotOtherDraw == 1)
    updateOthers(allowed(DRAW_FRIEND_MASCOT_AREA, DRAW_FRIEND_MASCOT_NUM),
                 allowed(DRAW_OTHER_MASCOT_AREA, DRAW_OTHER_MASCOT_NUM), isFighting);
}

void MascotManager::updateOthers(int32 ofParty, int32 ofOthers, bool isFighting) {
  const auto near = VicinageManager::Instance();
  const auto area = AreaManager::Instance();
  const bool isCrowded = area && area->isChannelField();
  const auto isGone = [&](int32 uuid) { return !near->getVicinage(uuid); };
  // An entry whose neighbour no longer exists is dropped, so that the same uuid is asked about
  // again when it comes back.
  std::erase_if(_asked, [](const auto& one) { return !one.second; });
  // Equipment without any mascots makes put dispose of each one; this has to happen before the
  // group leaves the map below.
  for (auto& [uuid, mascots] : _others)
    if (isGone(uuid)) put(mascots, {});
  std::erase_if(_others, [&](const auto& one) { return isGone(one.first); });
  for (const auto& [uuid, who] : near->getVicinageArray()) {
    const int32 most = who->m_type & Vicinage::PT ? ofParty : ofOthers;
    // The emplace stands last on purpose: a neighbour is marked as asked only when the request
    // really goes out. One met while the limit was 0 is asked about as soon as it rises.
    if (most > 0 && !isCrowded && !who->IsSummonedMonster() && _asked.emplace(uuid, who).second)
      RequestVicinageMascot(uuid);
    auto* told = customer().part<Neighbours>().find(uuid);
    // Taken out of the state, so that one answer is applied once and not in each frame.
    if (told && told->newMascots) put(_others[uuid], *std::exchange(told->newMascots, nullptr));
    // Looked up with find, since the index operator would add an empty group for each neighbour
    // without an answer.
    const auto mascots = _others.find(uuid);
    if (mascots != _others.end())
      lead(mascots->second, {who->getAvatar(), who->m_position, who->m_rotation.y}, who->guise(),
           who->GetVisible() ? most : 0, isFighting);
  }
}

}  // namespace morva
