// A world's game server. It knows who is there; what it says, the features say in files of their
// own, each beside what it is about:
//
//   void rename(Person& who, const CharacterRenameTicketUsePacket& wish) { ... }
//   const auto renaming = answers<rename>();
//
// All of them are called one after another, never at the same time.
#pragma once
#include "net/packets/packet_ids.h"
#include "sampleworld/world/characters.h"

namespace morva::sample {

class GameServer : public ProtocolServer, private Parts {
 public:
  GameServer(std::string world, Characters& characters);
  ~GameServer() override;

  Characters& characters() { return _characters; }
  /// Its places aren't the field's: nobody is sent anywhere there.
  bool isIsland() const { return name().find("island") != std::string::npos; }
  /// What a feature keeps with this world.
  template <class Part>
  Part& part() {
    std::lock_guard lock(turn());  // tests look, too
    return Parts::part<Part>();
  }
  /// Seconds of the game's time.
  double time() const { return _time; }
  /// Lets the time go on to this, and do what comes unasked.
  void pass(double time);

  /// The characters that are played here, in the order of their coming, and behind them who lives
  /// here.
  const std::vector<std::shared_ptr<Person>>& people() const { return _people; }
  std::shared_ptr<Person> find(int32 uuid) const;
  std::shared_ptr<Person> find(const std::string& name) const;
  /// Also of those who are in another world, or nowhere.
  std::shared_ptr<Person> findAnywhere(int32 uuid) const;
  /// The account's character enters, in place of whoever the guest played before.
  void enter(Guest& guest, std::shared_ptr<Person> who);
  std::shared_ptr<Person> playedBy(const Guest& guest) const;
  /// By another device, in whatever world.
  static bool isPlayedElsewhere(const Person& who, const Guest& guest) {
    return who._guest && who._guest != &guest && who._guest->isThere();
  }
  /// Somebody whom no player moves.
  Person& settle(PersonaFigure figure, Place place);
  /// Tells everybody who is there.
  template <class... Record>
  void tellArea(int32 area, const Record&... record) {
    for (auto& who : _people)
      if (who->place.area == area) who->send(record...);
  }

  /// For who isn't part of it, such as tests: `willow.tell("Mira", [](Person& mira) { ... })`.
  /// False when nobody of that name is here.
  template <class Do>
  bool tell(const std::string& name, Do act) {
    std::lock_guard lock(turn());
    const auto who = find(name);
    if (who) act(*who);
    flushAll();
    return bool(who);
  }

  /// The same for everybody who is played.
  template <class Do>
  void tellAll(Do act) {
    std::lock_guard lock(turn());
    for (auto& who : std::vector(_people))
      if (who->isPlayed()) act(*who);
    flushAll();
  }

  /// The same for what concerns all: `willow.change([](GameServer& willow) { ... })`.
  template <class Do>
  void change(Do act) {
    std::lock_guard lock(turn());
    act(*this);
    flushAll();
  }

  /// What the account's login is answered with: 0 welcomes it.
  std::atomic<int8> loginResult = 0;

 private:
  void answer(Guest& guest, uint16 id, ByteView payload) override;
  void answerInVain(Guest& guest, uint16 id, ByteView payload) override;
  Bytes refusal(uint16 id) const override;
  void sayGoodbye(Guest& guest) override;

  Characters& _characters;
  std::vector<std::shared_ptr<Person>> _people;
  std::vector<double> _due;  // when each of the steps is next
};

namespace detail {

using Answer = void (*)(GameServer& world, Guest& guest, ByteView payload);
using Step = void (*)(GameServer& world);
using Greeting = void (*)(Person& who);

// They throw when another feature has the place.
void addAnswer(PacketIdToClient id, Answer answer);
void addRefusal(PacketIdToClient id, Bytes answer);
void addStep(double seconds, Step step);
void addGreeting(int order, Greeting greeting);
void addFarewell(int order, Greeting farewell);

template <auto answer>
struct Answering;
template <class Record, void (*answer)(Person&, const Record&)>
struct Answering<answer> {
  using Taken = Record;
  /// Who plays nobody yet gets no answer.
  static void call(GameServer& world, Guest& guest, ByteView payload) {
    if (auto who = world.playedBy(guest)) answer(*who, Wire<Record>::read(payload));
  }
};
template <void (*answer)(Person&)>
struct Answering<answer> {
  static void call(GameServer& world, Guest& guest, ByteView) {
    if (auto who = world.playedBy(guest)) answer(*who);
  }
};
template <class Record, void (*answer)(GameServer&, Guest&, const Record&)>
struct Answering<answer> {
  using Taken = Record;
  static void call(GameServer& world, Guest& guest, ByteView payload) {
    answer(world, guest, Wire<Record>::read(payload));
  }
};

}  // namespace detail

/// Most questions are answered with how it went.
inline void tellResult(Person& who, PacketIdToClient question, int result = 0) {
  who.send(question, ResultPacket{int8(result)});
}

/// Makes this the answer to messages of these ids, or of the one that the record bears. It is a
/// function of (Person&, const Record&), of (Person&) where the id says it all, or, before a
/// character is chosen, of (GameServer&, Guest&, const Record&).
template <auto answer, class... Ids>
[[nodiscard]] bool answers(Ids... ids) {
  using Found = detail::Answering<answer>;
  if constexpr (sizeof...(Ids) == 0)
    detail::addAnswer(PacketIdToClient(Found::Taken::id), Found::call);
  else
    (detail::addAnswer(ids, Found::call), ...);
  return true;
}

/// For `Mishap::Refused`, where a 1 in front would be no refusal.
template <class Record>
[[nodiscard]] bool refuses(PacketIdToClient id, const Record& no) {
  Bytes answer;
  Wire<Record>::append(no, answer);
  detail::addRefusal(id, std::move(answer));
  return true;
}

/// Has each world do this every so many seconds of the game's time.
template <auto step>
[[nodiscard]] bool every(double seconds) {
  detail::addStep(seconds, step);
  return true;
}

/// Has this told to each character that enters, before anything else is answered. Lower orders come
/// first, and nobody shares one.
template <auto greeting>
[[nodiscard]] bool whenEntering(int order) {
  detail::addGreeting(order, greeting);
  return true;
}

/// Called when a character's player has gone, in their order, too. Below 50 the character still
/// stands where it stood, and the others are told of it; from there on it is taken away.
template <auto farewell>
[[nodiscard]] bool whenLeaving(int order) {
  detail::addFarewell(order, farewell);
  return true;
}

}  // namespace morva::sample
