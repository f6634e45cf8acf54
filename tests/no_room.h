// The device can't write into a folder of the player's own files, as when it is full.
#pragma once
#include "engine/files/folder.h"
#include "tests/expect_error.h"

namespace morva {

class NoRoom {
 public:
  static constexpr const char* kSaid = "端末に保存できませんでした。";

  explicit NoRoom(const std::string& folder) : _folder(dataFolder().path(folder)) {
    std::filesystem::rename(_folder, aside());
    dataFolder().writeText(folder, "no folder");
  }
  ~NoRoom() {
    std::filesystem::remove(_folder);
    std::filesystem::rename(aside(), _folder);
  }

 private:
  std::filesystem::path aside() const { return _folder.string() + ".aside"; }

  std::filesystem::path _folder;
  ExpectError _refused{"while something of the player's was stored"};
};

}  // namespace morva
