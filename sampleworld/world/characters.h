// The characters of the sample world's one account, kept in a small file.
#pragma once
#include <filesystem>
#include <mutex>
#include <optional>

#include "net/packets/avatar.h"
#include "net/packets/figure.h"

namespace morva::sample {

/// Any thread may ask.
class Characters {
 public:
  /// Three wait for their player when there is no such file yet, or none that can be read.
  explicit Characters(std::filesystem::path file);

  static constexpr int8 kSlots = 5;

  std::vector<PersonaFigure> all() const;
  /// None when the name is taken, or all slots are.
  std::optional<PersonaFigure> create(const CreateAvatarExtendPacket& wish);
  bool remove(int32 uuid);
  /// False for a name that is taken, or nobody's character.
  bool rename(int32 uuid, const std::string& name);

 private:
  bool taken(const std::string& name) const;
  void save() const;

  std::filesystem::path _file;
  mutable std::mutex _mutex;
  std::vector<PersonaFigure> _figures;
};

}  // namespace morva::sample
