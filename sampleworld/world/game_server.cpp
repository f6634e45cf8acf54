/*
 * Runs one world: who is in it, what their messages are answered with, and what happens as time
 * passes. Features register answers, steps, greetings and farewells in one registry that all
 * worlds share, while each world keeps its own people and due times. A message reaches its feature
 * by its id through answer, and pass runs the timed steps and then flushes what they sent. Steps
 * have to be registered before a world is built, since its constructor makes room for just those
 * known by then.
 */
#include "sampleworld/world/game_server.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/at_end.h"
#include "engine/base/log.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

constexpr double kLongestGap = 60;  // seconds; a longer pause isn't caught up on

struct Step {
  double seconds;
  detail::Step call;
};

// The maps of greetings and farewells are sorted by their order number, so walking through them
// calls lower orders first.
struct Features {
  std::map<uint16, detail::Answer> answers;
  std::map<uint16, Bytes> refusals;
  std::vector<Step> steps;
  std::map<int, detail::Greeting> greetings;
  std::map<int, detail::Greeting> farewells;
};
Features& features() {
  // Built at its first use, because features register from the initializers of globals in other
  // files, and C++ sets no order between those.
  static Features all;
  return all;
}

/// A crash costs a minute.
void saveNow(GameServer& world) {
  if (std::ranges::any_of(world.people(), &Person::isPlayed)) world.characters().save();
}
const auto savingNow = every<saveNow>(60);

}  // namespace

void detail::addAnswer(PacketIdToClient id, Answer answer) {
  // emplace leaves an existing entry alone and reports false, so two features can't silently
  // replace each other's answer.
  if (!features().answers.emplace(id, answer).second)
    throw std::logic_error("the sample world has two answers to " + nameOf(id));
}
void detail::addRefusal(PacketIdToClient id, Bytes answer) {
  features().refusals.emplace(id, std::move(answer));
}
void detail::addStep(double seconds, Step step) { features().steps.push_back({seconds, step}); }
void detail::addGreeting(int order, Greeting greeting) {
  if (!features().greetings.emplace(order, greeting).second)
    throw std::logic_error("two greetings of the sample world want to be number " +
                           std::to_string(order));
}
void detail::addFarewell(int order, Greeting farewell) {
  if (!features().farewells.emplace(order, farewell).second)
    throw std::logic_error("two farewells of the sample world want to be number " +
                           std::to_string(order));
}

bool Person::isInProtocol(PacketIdToClient id) {
  const bool isSaid = id.speech != kUnanswered;
  if (!isSaid) logError("no server says anything under {}", nameOf(id));
  return isSaid;
}

GameServer::GameServer(std::string world, Characters& characters)
    : ProtocolServer(std::move(world), 4, characters.turn), _characters(characters) {
  // Index i here belongs to step i of the registry; pass relies on that.
  _due.resize(features().steps.size());
  begin();
}

/// Whoever is still there goes as if by themselves, and is kept.
GameServer::~GameServer() {
  end();
  std::lock_guard lock(turn());
  // A copy, because sayGoodbye erases from _people and would invalidate the iterators of this
  // loop.
  for (const auto& who : std::vector(_people))
    if (who->isPlayed()) sayGoodbye(*who->_guest);
  _characters.save();
}

// Catches up one step after the other, each as often as its period fits. If a step of 10 seconds
// was due at 100 and the time is now 200, the gap limit moves it to 140; it runs at 140, 150 and
// so on to 200, seven times, and is next due at 210.
void GameServer::pass(double time) {
  std::lock_guard lock(turn());
  if (_time == 0) std::ranges::fill(_due, time);  // this world has just begun
  for (size_t i = 0; i < _due.size(); ++i) {
    const auto& step = features().steps[i];
    for (_due[i] = std::max(_due[i], time - kLongestGap); _due[i] <= time;
         _due[i] += step.seconds) {
      // The step sees the moment it was due as time(), not the end of the gap, so what it times by
      // the clock stays right while catching up.
      _time = _due[i];
      step.call(*this);
    }
  }
  _time = time;
  flushAll();
}

std::shared_ptr<Person> GameServer::find(int32 uuid) const {
  const auto found = std::ranges::find(_people, uuid, [](auto& who) { return who->uuid(); });
  return found == _people.end() ? nullptr : *found;
}

std::shared_ptr<Person> GameServer::find(const std::string& name) const {
  const auto found = std::ranges::find(_people, name, [](auto& who) { return who->figure.name; });
  return found == _people.end() ? nullptr : *found;
}

std::shared_ptr<Person> GameServer::findAnywhere(int32 uuid) const {
  auto near = find(uuid);
  return near ? near : _characters.find(uuid);
}

std::shared_ptr<Person> GameServer::playedBy(const Guest& guest) const {
  // Compares addresses. Residents have a null guest and so never match.
  const auto found = std::ranges::find(_people, &guest, [](auto& who) { return who->_guest; });
  return found == _people.end() ? nullptr : *found;
}

void GameServer::enter(Guest& guest, std::shared_ptr<Person> who) {
  // If the guest already plays this very character, this clears its _guest, and the next branch is
  // skipped.
  sayGoodbye(guest);
  if (who->_guest) {  // its player's last link is dead
    who->_guest->hangUp();
    // Takes the character out of the world it was in, which may be another one. Without it, the
    // character could stand in two lists, or twice in this one.
    who->world().sayGoodbye(*who->_guest);
  }
  who->_guest = &guest;
  who->_world = this;
  const auto firstResident =
      std::ranges::find_if(_people, [](auto& other) { return !other->isPlayed(); });
  _people.insert(firstResident, who);
  // Comes last, so that greetings find the character in the list, with its guest and world set.
  for (auto& [order, greeting] : features().greetings) greeting(*who);
}

Person& GameServer::settle(PersonaFigure figure, Place place) {
  // The list holds pointers, so the returned reference outlives a regrowth of the vector.
  auto& who = *_people.emplace_back(std::make_shared<Person>(std::move(figure)));
  who.place = place;
  who.isResident = true;
  who._world = this;
  return who;
}

void GameServer::sayGoodbye(Guest& guest) {
  const auto who = playedBy(guest);
  if (!who) return;
  who->_guest = nullptr;
  // The local pointer keeps the character alive for the farewells, which no longer find it among
  // the people.
  std::erase(_people, who);
  for (auto& [order, farewell] : features().farewells) farewell(*who);
  _characters.save();
}

// Lets the usual answer run and then puts the character back as it was. Only the character's own
// state returns: what the answer changed in parts of the world stays changed.
void GameServer::answerInVain(Guest& guest, uint16 id, ByteView payload) {
  const auto who = playedBy(guest);
  if (!who) return answer(guest, id, payload);
  const auto looks = who->figure;
  const Place place = who->place;
  const auto life = std::tuple(who->hp, who->mp, who->condition);
  std::vector<std::pair<const Memory*, Bytes>> before;
  for (const auto& [name, memory] : memories()) before.emplace_back(&memory, memory.write(*who));
  const AtEnd undo([&] {
    who->figure = looks, who->place = place;
    std::tie(who->hp, who->mp, who->condition) = life;
    for (const auto& [memory, bytes] : before) memory->read(*who, bytes);
  });
  answer(guest, id, payload);
}

Bytes GameServer::refusal(uint16 id) const {
  const auto refusal = features().refusals.find(id);
  return refusal == features().refusals.end() ? Bytes() : refusal->second;
}

void GameServer::answer(Guest& guest, uint16 id, ByteView payload) {
  const auto answer = features().answers.find(id);
  if (answer != features().answers.end()) answer->second(*this, guest, payload);
}

}  // namespace morva::sample
