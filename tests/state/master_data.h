// The sample world's master data, downloaded and read.
#pragma once
#include "state/master/load.h"
#include "tests/play.h"

namespace morva {

struct WithMasterData : Play {
  WithMasterData() {
    for (auto* name : {"binSQL.zip", "billing.zip", "bin.zip", "stall.zip"}) fetch(name);
    EXPECT_TRUE(result(CreateDataBaseAsync()));
  }
  static void fetch(const char* archive) {
    std::filesystem::copy_file(worldFolder().root() / "archives" / archive,
                               dataFolder().root() / archive);
  }
};

}  // namespace morva
