#include "engine/base/global.h"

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

}  // namespace
}  // namespace morva
