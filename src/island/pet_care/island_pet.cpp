/*
 * Runs a pet that lives outdoors: where it appears, what it does next and how it moves over the
 * ground. live() is called once a frame and lets act() carry on the present deed, and when that is
 * over choose() draws the next one from the habit that belongs to the pet's training. The time in
 * _left and the place in _goal are shared by the deeds, so whoever changes _deed has to set what
 * the new one reads. Movement goes through walk(), which minds the ground alone; the island's
 * blocks are applied afterwards in live().
 */
#include "island/pet_care/island_pet.h"

#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "island/land/island_area_manager.h"
#include "state/island_settings.h"
#include "state/master/monster.h"
#include "state/pet_care.h"
#include "state/pet_care_growth.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

IslandAreaManager& island() { return *IslandAreaManager::Instance(); }
bool isWalkable(Vector2 at) { return island().ground.getHeight(at) < kWallHeight; }

/// Islands whose settings don't tell where one swims, from 50001 on.
constexpr Vector2 kSwimmingPlaces[] = {
    {32, 5},  {12, 100}, {50, 86}, {39, 119}, {75, 115},  {124, 64}, {58, 16},  {124, 64},
    {43, 93}, {64, 113}, {55, 59}, {69, 121}, {100, 100}, {44, 92},  {64, 100}, {90, 104},
    {63, 10}, {64, 116}, {64, 84}, {64, 100}, {63, 27},   {32, 32},  {66, 118}};

Vector2 swimmingPlace() {
  constexpr int32 kFirst = 50001;
  constexpr Vector2 kElsewhere{32, 32};
  const auto& told = islandSettings().swimmingPlaces;
  const int32 land = island().getItemID();
  if (const auto found = told.find(land); found != told.end()) return found->second;
  // A land below 50001 becomes a huge index and so ends up elsewhere, too. 50003 has index 2, {50,
  // 86}; the table ends with 50023.
  const auto index = size_t(land - kFirst);
  return index < std::size(kSwimmingPlaces) ? kSwimmingPlaces[index] : kElsewhere;
}

Vector2 somewhere() {
  constexpr int32 kTrials = 5;
  const int32 size = island().ground.size();
  for (int32 trial = 0; trial < kTrials; ++trial) {
    const Vector2 at{float(randomBetween(0, size - 1)), float(randomBetween(0, size - 1))};
    if (isWalkable(at)) return at;
  }
  // After five places that were too high it takes the island's start point rather than search on.
  return island().getStartPoint();
}

Vector2 besidePlayer() {
  constexpr float kStep = 1.5f, kAside = 90;
  const auto& player = *Player::Instance();
  const Vector3 way = wayOf(player.m_rotation.y + kAside) * kStep;
  const Vector2 here{player.m_position.x, player.m_position.z},
      there = here + Vector2{way.x, way.z};
  return isWalkable(there) ? there : here;
}

}  // namespace

/// How often, in thousandths, it strolls or does what it trains. Else it rests.
struct IslandPet::Habit {
  int32 strolls, acts = 0;
  Deed deed = REST;
};
// The index is the number of the training, and 0 also serves for numbers beyond the table. With
// {400, 400, DANCE} a draw below 400 strolls, one from 400 to 799 dances, and the rest are for
// resting.
constexpr IslandPet::Habit IslandPet::kHabits[] = {
    {300}, {200, 500, STRIKE}, {100}, {300}, {900}, {400, 400, DANCE}, {300, 400, TURN}};

void IslandPet::appear(const IslandPetStatusPacket& pet) {
  about = pet.status.status;
  showFigure(object().parent());
  // At least 1, since stroll() divides by the speed. A pet without such data keeps the speed that
  // it had.
  if (const auto kind = FindIslandMonsterData(about.id)) _speed = float(std::max(kind->move, 1));
  place(pet);
}

void IslandPet::place(const IslandPetStatusPacket& pet) {
  const bool isNewborn = about.name.empty() && mayEat(pet);
  const bool swims = pet.status.traningNo == PetBaseIslandStatusPacket::BATHING;
  // A newborn comes to the player even when it is set to bathe.
  const Vector2 at = isNewborn ? besidePlayer() : swims ? swimmingPlace() : somewhere();
  m_position = {at.x, island().ground.getHeight(at), at.y};
  island().blocks.rescue(m_position);
  // Its goal and its time belong to the old place. With no time left, the next act() chooses anew.
  // This also ends a call.
  if (_deed != REST) _deed = REST, _left = 0;  // it was on its way from elsewhere
}

void IslandPet::hide() {
  SetVisibility(false);
  // The plate is made when it is first shown, so a pet that is hidden before that has none.
  if (_plate) _plate->SetVisible(false);
}

void IslandPet::live(const IslandPetStatusPacket& pet, bool isBesidePlayer) {
  const auto training = size_t(pet.status.traningNo);
  // A negative number becomes a huge one by the cast and falls back to habit 0 as well.
  const auto& habit = kHabits[training < std::size(kHabits) ? training : 0];
  const Vector3 before = m_position;
  about = pet.status.status;
  resize();
  SetVisibility(true);
  // Beside the player act() isn't called, so the time of its deed stands still, too, and the deed
  // goes on once the player leaves.
  if (!isBesidePlayer)
    act(habit, clock().frameSeconds());
  else if (getAnimIndex() == WALK)
    play(STOP);
  // Needs the place from before act() as well as the new one, so it comes after the movement and
  // before the figure and its plate are shown.
  island().blocks.walk(before, m_position, _walker, clock().frameMilliseconds());
  passFrame();
  showPlate(pet, isBesidePlayer);
}

/// Beside the player it tells more: whether it is wild, or what it trains.
void IslandPet::showPlate(const IslandPetStatusPacket& pet, bool isBesidePlayer) {
  constexpr float kAbove = 3;
  std::string name = about.name, training;
  if (isBesidePlayer && isWild(pet)) name = getRString("wild_pet_name"_text) + name;
  if (isBesidePlayer && !isWild(pet)) training = getRString(PetGrowth::trainingOf(pet.status).name);
  if (!_plate) _plate = std::make_unique<NamePlate>();
  _plate->SetDrawParameter(
      m_position + Vector3{0, kAbove, 0},
      {.name = name, .second = training, .color = 0xFFFFFFFF, .hasBackPlate = false});
}

void IslandPet::stopFollowing() {
  // The manager calls this in each frame in which the pet is the near one. Without the question a
  // pet that wasn't called would lose its deed every time.
  if (isCalled()) _deed = REST, _left = 0;
}

void IslandPet::choose(const Habit& habit) {
  constexpr int32 kNear = 3, kFar = 5;
  const int32 chance = randomBetween(0, 999);
  if (chance < habit.strolls) return stroll(kNear);
  _deed = chance < habit.strolls + habit.acts ? habit.deed : REST;
  _left = _deed == STRIKE ? .3f + randomFraction() * .3f : randomFraction() * 3.3f;
  // The draw that chose the deed also gives the side: odd turns one way, even the other.
  if (_deed == TURN) _yaw = m_rotation.y + float(randomBetween(90, 189)) * (chance % 2 ? 1 : -1);
  // stroll() supplies the goal and the time to get there, but also sets its own deed, so DANCE has
  // to be set again after it.
  if (_deed == DANCE) stroll(kFar), _deed = DANCE;
  play(_deed == STRIKE ? ATTACK : _deed == DANCE ? WALK : STOP);
}

/// Where it can't go it doesn't set out for. When something on the way holds it up, it gives up
/// as soon as it should have been there.
void IslandPet::stroll(int32 farthest) {
  constexpr float kMargin = .1f;
  const Vector2 here{m_position.x, m_position.z},
      there = here + Vector2{float(randomBetween(-farthest, farthest)),
                             float(randomBetween(-farthest, farthest))};
  _deed = STROLL;
  _goal = isWalkable(there) ? there : here;
  // 3 units at a speed of 2 give 1.6 seconds. When the goal is where it stands, walk() fails at
  // once and act() chooses again.
  _left = length(_goal - here) / _speed + kMargin;
}

void IslandPet::act(const Habit& habit, float seconds) {
  constexpr float kTurn = 150;  // degrees a second
  _left -= seconds;
  switch (_deed) {
    case FOLLOW:
      return follow(seconds);
    case STROLL:
      if (!walk(_goal, seconds) || _left <= 0) choose(habit);
      return;
    case DANCE:
      if (walk(_goal, seconds) && _left > 0) return;
      // The second half of a dance: having come to its goal, or been held up, it turns back before
      // it chooses again.
      _deed = TURN, _yaw = m_rotation.y - float(randomBetween(90, 189));
      return play(STOP);
    case TURN: {
      const float way = _yaw - m_rotation.y, step = kTurn * seconds;
      // The last step is cut to what is left, so it doesn't swing past the goal. 100 degrees take
      // two thirds of a second; _left plays no part here.
      m_rotation.y += std::clamp(way, -step, step);
      if (std::abs(way) <= step) choose(habit);
      return;
    }
    case REST:
    case STRIKE:
      // A strike also waits for the end of its animation, which would otherwise be cut off.
      if (_left <= 0 && (_deed == REST || hasStruck())) choose(habit);
  }
}

// Goes one frame's step, cut so that it doesn't pass the goal. In the frame in which it arrives it
// still moves, yet returns false. Ground that is too high stops it where it stands.
bool IslandPet::walk(Vector2 to, float seconds) {
  const Vector2 at{m_position.x, m_position.z}, way = to - at;
  const float distance = length(way), step = std::min(_speed * seconds, distance);
  // Has to come before the division by the distance.
  if (distance == 0) return false;
  const Vector2 next = at + way * (step / distance);
  if (!isWalkable(next)) return false;
  play(WALK);
  m_rotation.y = yawOf(way);
  m_position = {next.x, island().ground.getHeight(next), next.y};
  return step < distance;
}

void IslandPet::follow(float seconds) {
  const Vector3 player = Player::Instance()->m_position;
  // Being held up or having arrived doesn't end the call: it tries again in the next frame, as the
  // player may have moved. The call ends by stopFollowing() or when its time is up.
  if (!walk({player.x, player.z}, seconds)) play(STOP);
  if (_left > 0) return;
  _deed = REST;
  textLog().say(MSG_ERROR, "is_givenup"_text, about.name);
}

}  // namespace morva
