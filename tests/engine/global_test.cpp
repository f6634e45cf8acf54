/*
 * Globals are made on first use and note their coming and going in one string, whose order is then
 * compared.
 */
#include "engine/base/lifetime.h"

namespace morva {
namespace {

std::string did;

struct Harbour {
  Harbour() { did += "harbour "; }
  ~Harbour() { did += "no harbour "; }
  int ships = 0;
};
Global<Harbour> harbour;

struct Ship {
  Ship() { ++harbour->ships, did += "ship "; }
  ~Ship() { --harbour->ships, did += "no ship "; }
};
Global<Ship> ship;

struct Storm {
  // Ends it before the ship, though the ship was made later; plain reverse order would put "calm"
  // last.
  static constexpr bool EndsFirst = true;
  ~Storm() { did += "calm "; }
};
Global<Storm> storm;

TEST(Globals, endBeforeWhatTheyUse) {
  did.clear();
  *storm, *ship;
  resetGlobals();
  EXPECT_EQ(did, "harbour ship calm no ship no harbour ");
}

constinit Lifetime voyage;
Lasting<Harbour, voyage> goal;
struct Cargo {
  Cargo() { ++goal->ships, did += "cargo "; }
  ~Cargo() { --goal->ships, did += "no cargo "; }
};
Lasting<Cargo, voyage> cargo;

TEST(Globals, someEndBeforeTheProcess) {
  did.clear();
  *ship;
  // The second round shows that both are made anew after an end.
  for (int i = 0; i < 2; ++i) {
    *cargo;
    voyage.end();
  }
  EXPECT_EQ(cargo.existing(), nullptr);
  *cargo;
  // This ends the voyage too, before the ship, so the end() below adds nothing.
  resetGlobals();
  voyage.end();
  EXPECT_EQ(did,
            "harbour ship "
            "harbour cargo no cargo no harbour harbour cargo no cargo no harbour "
            "harbour cargo no cargo no harbour no ship no harbour ");
}

}  // namespace
}  // namespace morva
