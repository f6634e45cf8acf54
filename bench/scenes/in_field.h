// Somebody who plays, in a data folder of their own, for benches of whole frames.
#pragma once
#include <ctime>

#include "engine/base/global.h"
#include "scenes/enter_at_once.h"
#include "tests/somebody.h"

namespace morva {

/// Seconds that this thread has worked.
inline double worked() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

struct InField {
  struct Folder {
    Folder() {
      resetGlobals();
      std::filesystem::remove_all(path);
      std::filesystem::create_directories(path);
      setenv("MORVA_DATA", path.c_str(), 1);
      sample::copyArchives(path);
    }
    ~Folder() {
      resetGlobals();
      std::filesystem::remove_all(path);
    }
    const std::filesystem::path path = std::filesystem::temp_directory_path() / "morva_field_bench";
  } folder;
  Somebody somebody;

  InField() { Somebody::result(enterAtOnce("Mira")); }
};

}  // namespace morva
