// The characters of the sample world's accounts, kept in a small file.
#pragma once
#include <filesystem>
#include <map>
#include <mutex>

#include "net/packets/avatar.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Any thread may ask. Its parts are what a feature keeps with all worlds.
class Characters : public Parts {
 public:
  /// Three wait for their player when there is no such file yet, or none that can be read.
  explicit Characters(std::filesystem::path file);

  static constexpr int8 kSlots = 5;

  /// Everybody shares one account, but for who comes with this token.
  static constexpr const char* kSecondAccount = "second";
  static std::string accountOf(const std::string& token) {
    return token == kSecondAccount ? token : "";
  }
  std::vector<PersonaFigure> all(const std::string& account = "") const;
  /// Those of all accounts, for who holds the turn.
  const std::vector<std::shared_ptr<Person>>& people() const { return _people; }
  /// One account's characters go to the other, whose own are lost.
  void move(const std::string& from, const std::string& to);
  std::shared_ptr<Person> find(int32 uuid) const;
  /// The new one's uuid; 0 when the name is taken, or all slots are.
  int32 create(const CreateAvatarExtendPacket& wish, const std::string& account);
  bool remove(int32 uuid);
  /// False for a name that is taken, or nobody's character.
  bool rename(int32 uuid, const std::string& name);
  /// With all that they have, for the next run.
  void save() const;

  /// Codes by which an account's characters move to another device.
  struct Move {
    std::string from, membership;
    enum { FRESH, BEGUN, DONE } state = FRESH;
  };
  std::map<std::string, Move> moves;

  /// Held by whoever deals with the characters or with the worlds that they are in.
  mutable std::recursive_mutex turn;

 private:
  /// False when there is no file that can be read.
  bool remember();
  bool taken(const std::string& name) const;

  std::filesystem::path _file;
  std::vector<std::shared_ptr<Person>> _people;
};

}  // namespace morva::sample
