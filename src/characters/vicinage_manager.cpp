/*
 * Keeps the neighbours by uuid and decides how many of them are drawn. setVicinageData() adds or
 * updates one from the server's words; update() then, once a frame, rebuilds, moves and removes
 * them. After that choose() shows the nearest within _shownMost, and followFrameRate() adjusts
 * that limit for later frames from the frame rate and from the candidates that choose() left. What
 * each one is to the player is cached in m_type and worked out anew when party, guild, friends or
 * block list change.
 */
#include "characters/vicinage_manager.h"

#include "bridge/chara_id.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "foundation/fps.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "gfx/camera_manager.h"
#include "net/requests/abnormal.h"
#include "net/requests/account.h"
#include "net/requests/friend_status.h"
#include "net/requests/transform.h"
#include "presentation/effects/effect_manager.h"
#include "skills/presentation/message_listeners.h"
#include "state/account_ban.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/guild.h"
#include "state/news.h"
#include "state/party.h"
#include "text/game_master_name.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"
#include "world/people.h"
#include "world/surroundings.h"
#include "world/uuid_type.h"

namespace morva {
namespace {

const auto placedVicinageManager = inScenes<VicinageManager>("Game", "Island");

/// On the land. An island may have changed where somebody stands: they are seen at its start.
Vector2 placeOf(const PacketUuidPosition& seen) {
  // Packets count places in parts of a unit, GAP of them to one.
  constexpr float kGap = PacketPosition::GAP;
  const Vector2 place{float(seen.x) / kGap, float(seen.z) / kGap};
  const auto area = AreaManager::Instance();
  // Ground as high as kWallHeight counts as wall; in the scene of the main game the place is taken
  // as it is.
  const bool isInWall = NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME &&
                        area && area->ground.getFileHeight(place.x, place.y) >= kWallHeight;
  return isInWall ? area->getStartPoint() : place;
}

Vector3 playerPlace() { return surroundings().player(); }

/// What somebody is to the player: bits of Vicinage::Type.
uint8 relationTo(int32 uuid) {
  // The bits add up: a party member of the same guild is 1 + 2 = 3, a blocked friend 4 + 8 = 12.
  auto& known = customer();
  uint8 relation = Vicinage::MOB;
  if (known.part<Party>().find(uuid)) relation |= Vicinage::PT;
  if (known.part<Guild>().find(uuid)) relation |= Vicinage::GUILD;
  if (known.part<Friends>().find(uuid)) relation |= Vicinage::FRIEND;
  if (known.part<BlockList>().has(uuid)) relation |= Vicinage::BLACKLIST;
  return relation;
}

const auto statusesAsked = onMapChange(MapChange::ASK_ONLINE_STATUS,
                                       [](AreaManager&) { RequestVicinagePlayerOnlineStatus(); });

void updateAllRelations() {
  // These changes may come when there is no manager.
  if (auto near = VicinageManager::Instance()) near->updateRelations();
}
// Subscribes once, while the program starts; the value is there just so that it has something to
// initialize.
const auto relations = [] {
  using enum CHANGE_FLAG;
  for (auto change : {PARTY, GUILD, GUILD_INFO, FRIEND, BLACKLIST, UPDATE_BLACKLIST})
    onChange(change).add(updateAllRelations);
  return true;
}();

}  // namespace

void VicinageManager::onCreate() {
  Singleton::onCreate();
  people().neighbour = neighbourOf;
  // Accounts told here are remembered by avatar. ClearList() doesn't drop them, so somebody who
  // comes back needn't be asked about again.
  messageListeners().customerOf.add(
      _listening, [this](int32 avatar, int32 account) { _accounts[avatar] = account; });
}

void VicinageManager::sendGetVicinageCustomerUuidPacket(int32 avatar) const {
  if (!_accounts.contains(avatar)) SendGetVicinageCustomerUUID(avatar);
}

int32 VicinageManager::getVicinageCustomerUuid(int32 avatar) const {
  // 0 stands for an account that isn't known yet, which the string version shows as question
  // marks.
  return get(_accounts, avatar, 0);
}

std::string VicinageManager::getVicinageCustomerUuidString(int32 avatar) const {
  const int32 account = getVicinageCustomerUuid(avatar);
  return account ? ConvertCharaID::getID(account) : "???";
}

void VicinageManager::initialize() {
  ClearList();
  readOptions();
}

void VicinageManager::readOptions() {
  SetDrawPlayerSetting(options().DrawPlayerSettingNumValue);
  drawCharaType = options().DrawPlayerSettingDrawType;
  SetDrawFlag(options().DrawPlayerSettingNumType != 0);
  drawPartyOnly = options().DrawPlayerSettingPartyDispOnlyFlag != 0;
}

void VicinageManager::SetDrawPlayerSetting(int32 step) {
  constexpr int32 kSteps = 5;
  // Step 0 allows 4, step 4 allows 20, and step 5 as many as DRAW_MAX.
  _chosenMost = _shownMost = step == kSteps ? DRAW_MAX : 4 * step + 4;
}

void VicinageManager::SetDrawFlag(bool isFixed) {
  _isFixed = isFixed;
  // The frame rate may have lowered the limit, so it starts again from the chosen one. A fixed
  // limit then stays there.
  _shownMost = _chosenMost;
}

Ref<Vicinage> neighbourOf(int32 uuid) {
  auto near = VicinageManager::Instance();
  // Null without a manager as well as for an unknown uuid.
  return near ? near->getVicinage(uuid) : nullptr;
}

Ref<Vicinage> VicinageManager::getVicinage(int32 uuid) const {
  const auto* found = _characters.find(uuid);
  return found ? *found : nullptr;
}

void VicinageManager::setVicinageData(const PersonaFigure& figure, const PacketUuidPosition& seen,
                                      int16 emotion) {
  // While banned, nobody is added; update() empties the list, too.
  if (isBanned()) return;
  auto known = getVicinage(seen.uuid);
  auto& who = known ? *known : add(figure, seen);
  const auto [x, z] = placeOf(seen);
  // Sets just the goal. Somebody new already stands there, others walk there with Move().
  who.SetMovePoint(x, z);
  who.setStatus(seen.hp, seen.mp, seen.conditionex);
  // After setStatus(), which has just brought the condition. A stunned one gets no emotion.
  if (who.m_Condition & Vicinage::Stan) return;
  // First the loop, as 0 ends it; a single emotion is played only if none loops, or it would
  // replace that.
  who.setLoopEmotion(seen.emotion);
  if (!seen.emotion) who.setEmotion(emotion);
}

Vicinage& VicinageManager::add(const PersonaFigure& figure, const PacketUuidPosition& seen) {
  auto& who = ModelFactory::Instantiate<Vicinage>(&object());
  // Before anything asks IsSummonedMonster(), which reads a bit of the uuid.
  who.uuid = seen.uuid;
  who.initialize();
  who.setGender(figure.gender);
  if (who.IsSummonedMonster()) {
    // A familiar's figure carries other things in these fields: its owner's uuid as the first
    // piece of equipment, and its number from 1 as the hair type, so 3 becomes index 2.
    who.owner = figure.equip[0];
    who.familiarIndex = figure.hairType - 1;
  }
  const Vector2 place = placeOf(seen);
  const auto area = AreaManager::Instance();
  // What has been built there closes the land, but doesn't take it away. A familiar may have been
  // called into a tree, where there is none.
  const float land = area ? area->ground.getFileHeight(place.x, place.y) : 0;
  who.m_position.y = land < kWallHeight ? land : playerPlace().y;
  who.beAt(place);
  who.m_type = relationTo(who.uuid);
  _characters.set(who.uuid, who);
  // The packet tells which ailments there are, but not for how long, so that is asked for.
  if (seen.conditionex) SendGetVicinageAbnormalTime(who.uuid);
  if (area && area->isNormalField() && !who.IsSummonedMonster()) SendOtherTransform(who.uuid);
  return who;
}

void VicinageManager::updateRelations() {
  // m_type is a copy, so it stays out of date until this runs.
  for (auto& [uuid, who] : _characters) who->m_type = relationTo(uuid);
}

void VicinageManager::removeVicinage(int32 uuid) {
  // Done even if nobody has this uuid, so that no entry stays behind in the effects.
  if (auto effects = EffectManager::Instance()) effects->RemoveGomaModelDrawList(uuid);
  const auto who = getVicinage(uuid);
  if (!who) return;
  // A familiar stays in the list while it fades; update() disposes of it once isGone() is true.
  if (who->IsSummonedMonster()) return who->fadeOut();
  who->Dispose();
  _characters.remove(uuid);
}

void VicinageManager::ClearList() {
  delayedEffects.clear();
  for (auto& [uuid, who] : _characters)
    if (who) who->Dispose();
  _characters.clear();
  // Otherwise the map would go on showing those who have left until the next choose().
  _onMap.clear();
}

void VicinageManager::update() {
  if (isBanned()) return ClearList();
  bool mayRebuild = true;  // one in a frame: it is heavy work
  for (auto& [uuid, who] : _characters) {
    // The flag stays up for the others, so with five waiting the fifth is rebuilt in the fifth
    // frame.
    if (mayRebuild && who->bRebuildFlag) who->RebuildAvatar(), mayRebuild = false;
    who->update();
    // One that has faded is about to be removed below and needn't take another step.
    if (!who->isGone()) who->Move();
  }
  // After the loop, which would be disturbed if entries went while it runs.
  _characters.removeIf([](auto& one) {
    const bool isGone = one.thing->isGone();
    if (isGone) one.thing->Dispose();
    return isGone;
  });
  const bool hasIds = options().showsCharaId();
  // After moving, so that a plate belongs to this frame's place. Whether it shows was settled by
  // choose() in the frame before.
  for (auto& [uuid, who] : _characters) who->updatePlate(who->GetNameVisible(), hasIds);
  delayedEffects.update();
  choose();
  followFrameRate();
}

void VicinageManager::countAway(int32 milliseconds) {
  // Takes time off the ailments without moving anybody. update() takes off its own frames, so the
  // same time mustn't be passed here as well.
  for (auto& [uuid, who] : _characters) who->countAilments(milliseconds);
}

/// A blocked member of the own party stays, unless the player could send it away.
bool VicinageManager::isHiddenByBlock(const Vicinage& who) {
  // 0 in the option hides the blocked ones. A blocked party member has type 9 and is hidden only
  // from a player who leads the party.
  return who.m_type & Vicinage::BLACKLIST && options().NotDisplayBlackListCharaFlag == 0 &&
         (!(who.m_type & Vicinage::PT) ||
          customer().part<Party>().isLeader(customer().loginAvatarUuid));
}

bool VicinageManager::isAlwaysShown(const Vicinage& who) const {
  return who.m_type & Vicinage::PT || isGameMasterName(who.m_name);
}

void VicinageManager::choose() {
  using namespace NativeConnection;
  const bool isMovie = surroundings().isScriptMovie();
  const auto cameras = CameraManager::Instance();
  std::optional<View> view;
  // Without a camera the view stays empty, and then nobody is left out for being beside the
  // picture.
  if (cameras && cameras->mainCamera) view = cameras->mainCamera->view();
  int32 shown = 0;
  _candidates.clear();
  _onMap.clear();
  for (auto& [uuid, who] : _characters) {
    // Familiars are outside the limit and take no place from players. They vanish just for a
    // script's movie.
    if (who->IsSummonedMonster()) {
      const bool hasPlate = drawPartyOnly || GetUUIDType(uuid) != UUID_TYPE_SUMMON_OTHER;
      who->SetVisible(!isMovie), who->SetNameVisible(!isMovie && hasPlate);
      continue;
    }
    const bool isHidden = isHiddenByBlock(*who);
    if (!isHidden) {
      // The map gets everyone who isn't blocked away, also those outside the picture or over the
      // limit.
      _onMap.places.push_back({who->m_position.x, who->m_position.z});
      _onMap.types.push_back(who->m_type);
    }
    const bool isSeen = !isHidden && who->CheckDistLumo(view ? &*view : nullptr);
    const bool isFirst = isSeen && isAlwaysShown(*who);
    // While drawPartyOnly is false, nobody becomes a candidate, so just the always shown are seen;
    // true lets the others in, up to the limit.
    if (isSeen && !isFirst && drawPartyOnly) {
      _candidates.push_back(who.get());
      continue;
    }
    // The always shown count too: with 3 of them and a limit of 8, five places are left for
    // candidates.
    shown += isFirst;
    who->SetVisible(isFirst), who->SetNameVisible(isFirst);
  }
  // Nearest first, by distances that CheckDistLumo() has measured in this same call.
  std::ranges::sort(_candidates, {}, &Vicinage::playerDist);
  for (auto* who : _candidates) {
    const bool isShown = shown < _shownMost;
    shown += isShown;
    // Over the limit, TYPE_CHARA keeps the figure without its name and TYPE_NAME the name without
    // its figure.
    who->SetVisible(isShown || drawCharaType == TYPE_CHARA);
    who->SetNameVisible(isShown || drawCharaType == TYPE_NAME);
  }
}

void VicinageManager::followFrameRate() {
  constexpr int32 kGood = 30, kPoor = 25, kBad = 20;  // frames a second
  constexpr int32 kNearest = 20, kFarthest = 2000, kFarthestIfPoor = 80;
  _sinceRate += clock().frameMilliseconds();
  // Changes at most about once a second, so that one slow frame doesn't make people flicker.
  if (_sinceRate <= 1000) return;
  _sinceRate = 0;
  const int32 rate = FPS::getFrameCount();
  // A choice of 12 never falls below 6, and one of 20 never below 8.
  const int32 fewest = _chosenMost < 18 ? _chosenMost / 2 : 8;
  // Of a crowd a quarter goes, or comes back, at a time: all at once would do so again and again.
  // Between poor and good it stays as it is.
  constexpr int32 kCrowd = 30;
  // A limit of 40 moves by 10, one of 20 by 1.
  const auto step = [](int32 most) { return most > kCrowd ? most / 4 : 1; };
  // A limit above how many there are hides nobody.
  const int32 felt = std::min(_shownMost, std::max(int32(_candidates.size()), kCrowd));
  // The wish at a good rate: from 8 to 9, or from 40 to 50.
  int32 wish = _shownMost + step(_shownMost);
  if (rate < kPoor) {
    // A poor rate cuts the distance to 80 at once, and a bad one takes 2 more each time. It
    // returns by just 1 at a time, so recovery is slow.
    drawMonsterDistance = std::min(drawMonsterDistance, kFarthestIfPoor) - (rate < kBad ? 2 : 0);
    // Taken from those really there: with a limit of 100 and 40 candidates it falls to 30, where
    // 75 would have hidden nobody.
    wish = felt - step(felt);
  } else {
    ++drawMonsterDistance;
    // A small group moves one by one towards the rate less 10: at 27 that is 17, so 12 becomes 13,
    // 20 becomes 19, and 17 stays.
    if (rate < kGood)
      wish = felt > kCrowd ? _shownMost : felt + (rate - 10 > felt) - (rate - 10 < felt);
  }
  drawMonsterDistance = std::clamp(drawMonsterDistance, kNearest, kFarthest);
  // The upper bound is never below the lower one, as clamp() requires. With a fixed limit only the
  // distance of the monsters follows the rate.
  if (!_isFixed) _shownMost = std::clamp(wish, fewest, std::max(fewest, _chosenMost));
}

void VicinageManager::changeDrawPartyOnly() {
  drawPartyOnly = !drawPartyOnly;
  // Kept in the options too, or the next readOptions() would undo it.
  options().DrawPlayerSettingPartyDispOnlyFlag = drawPartyOnly;
  // The message is about showing the party only, which is off when the flag is true.
  const auto state = drawPartyOnly ? getRString("log_off"_text) : getRString("log_on"_text);
  textLog().say(MSG_INFO, "change_passive_skill"_text, getRString("party_only_setting"_text),
                state);
}

int32 VicinageManager::GetSummonedMonsterNum(int32 owner) const {
  return int32(std::ranges::count_if(_characters,
                                     [&](auto& one) { return one.thing->isFamiliarOf(owner); }));
}

bool VicinageManager::CheckIsPlayersSummonedMonster(int32 uuid) const {
  const auto who = getVicinage(uuid);
  // An unknown uuid gives false.
  return who && who->isFamiliarOf(customer().loginAvatarUuid);
}

Ref<Vicinage> VicinageManager::GetSelectedUUIDSummonedMonster(int32 owner, int32 index) const {
  for (auto& [uuid, who] : _characters)
    if (who->isFamiliarOf(owner) && who->familiarIndex == index) return who;
  return nullptr;
}

Ref<Vicinage> VicinageManager::GetNearSummonedMonster(int32 owner) const {
  Ref<Vicinage> nearest;
  float least = 0;
  for (auto& [uuid, who] : _characters) {
    if (!who->isFamiliarOf(owner)) continue;
    const float distance = MagnitudeXZ(who->m_position, playerPlace());
    // The first one found is taken whatever its distance, since least starts at 0 and nothing
    // would be below that.
    if (!nearest || distance < least) nearest = who, least = distance;
  }
  return nearest;
}

Ref<Vicinage> VicinageManager::getNearestVicinageMinDistance(Vector3 place, float beyond) const {
  constexpr float kHighest = 10, kFarthest = 24;
  Ref<Vicinage> nearest;
  float least = kFarthest;
  for (auto& [uuid, who] : _characters) {
    // With neighbours at 5, 9 and 15, passing 5 as beyond gives the one at 9, so a caller can go
    // from one to the next; -1 sets no such bound. Two at the same distance count as one in that.
    // Hidden and blocked ones are passed over, as is whoever stands 10 or more higher or lower, or
    // 24 or more away.
    const float distance = MagnitudeXZ(who->m_position, place);
    if (!who->GetVisible() || who->m_type & Vicinage::BLACKLIST ||
        std::abs(who->m_position.y - place.y) >= kHighest || (beyond != -1 && distance <= beyond) ||
        distance >= least)
      continue;
    nearest = who, least = distance;
  }
  return nearest;
}

}  // namespace morva
