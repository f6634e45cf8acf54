// Somebody who plays already: a test of a feature begins where the feature does.
#pragma once
#include "scenes/enter_at_once.h"
#include "tests/scenes/somebody.h"

namespace morva {

/// In the sample world's first world, Willow.
struct InGame : testing::Test, Somebody {
  InGame() { sample::copyArchives(dataFolder().root()); }

  void enter(const std::string& character = "") { result(enterAtOnce(character)); }
  /// "UI_Menu_Mail", say.
  void open(const std::string& menu, const std::string& character = "") {
    result(openAtOnce(menu, character));
  }
};

}  // namespace morva
