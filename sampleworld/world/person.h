// Somebody in the sample world: a player's character, or one of the people who live there.
#pragma once
#include "net/packets/figure.h"
#include "net/packets/position.h"
#include "sampleworld/world/parts.h"
#include "sampleworld/world/protocol_server.h"

namespace morva::sample {

class GameServer;

struct Place {
  int32 area = 0;       // below 0 it is a party's own copy of one (areas.h)
  double x = 0, z = 0;  // in units of the ground
};

/// The parts of a player's character outlast its logins, and some the sample world's run
/// (memory.h).
class Person : public Parts {
 public:
  explicit Person(PersonaFigure looks) : figure(std::move(looks)) {}

  PersonaFigure figure;
  Place place;
  uint8 hp = 255, mp = 255;  // of 255
  int32 condition = 0;       // PacketUuidPosition::ConditionFlag
  int16 emotion = 0;         // shown in a loop
  std::string account;       // whose character it is, as Characters::accountOf tells
  bool isResident = false;   // nobody's: it lives here

  int32 uuid() const { return figure.uuid; }
  /// Whether somebody plays it now.
  bool isPlayed() const { return _guest; }
  /// Its player loses the line.
  void cutOff() {
    if (_guest) _guest->hangUp();
  }
  /// The one that it is in now.
  GameServer& world() const { return *_world; }
  /// Also of those who have never been in any.
  bool sharesWorldWith(const Person& other) const { return _world == other._world; }

  /// Tells its player, if there is one.
  template <class Record>
  void send(PacketIdToClient id, const Record& record) {
    if (_guest && isInProtocol(id)) _guest->send(id, record);
  }
  template <class Record>
  void send(const Record& record) {
    send(Record::id, record);
  }

 private:
  friend class GameServer;
  /// Clients know no other words: an error tells of one.
  static bool isInProtocol(PacketIdToClient id);

  Guest* _guest = nullptr;
  GameServer* _world = nullptr;
};

}  // namespace morva::sample
