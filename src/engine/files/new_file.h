// Writing a file so that a crash leaves either the old one or the new one, never half of it.
#pragma once
#include <filesystem>

#include "engine/base/bytes.h"

namespace morva {

/// Grows beside its target under a name of its own, and takes the target's place once it is kept.
/// Dropped without that it leaves nothing behind. Any thread may use one.
class NewFile {
 public:
  enum class Readers { Everybody, OwnerOnly };

  /// Makes the target's folder when it is missing.
  explicit NewFile(std::filesystem::path target, Readers readers = Readers::Everybody);
  ~NewFile();
  NewFile(const NewFile&) = delete;

  void write(ByteView bytes);
  /// What stood there until now goes on under that other name, if there is one.
  void keep(const std::filesystem::path& before = {});

 private:
  [[noreturn]] void fail(const char* deed) const;
  std::filesystem::path _target, _beside;
  int _file = -1;
};

}  // namespace morva
