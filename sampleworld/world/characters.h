// The characters of the sample world's one account, kept in a small file.
#pragma once
#include <filesystem>
#include <mutex>

#include "net/packets/avatar.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Any thread may ask.
class Characters {
 public:
  /// Three wait for their player when there is no such file yet, or none that can be read.
  explicit Characters(std::filesystem::path file);

  static constexpr int8 kSlots = 5;

  std::vector<PersonaFigure> all() const;
  std::shared_ptr<Person> find(int32 uuid) const;
  /// The new one's uuid; 0 when the name is taken, or all slots are.
  int32 create(const CreateAvatarExtendPacket& wish);
  bool remove(int32 uuid);
  /// False for a name that is taken, or nobody's character.
  bool rename(int32 uuid, const std::string& name);
  /// With all that they have, for the next run.
  void save() const;

  /// Held by whoever deals with the characters or with the worlds that they are in.
  mutable std::recursive_mutex turn;

 private:
  bool taken(const std::string& name) const;

  std::filesystem::path _file;
  std::vector<std::shared_ptr<Person>> _people;
};

}  // namespace morva::sample
