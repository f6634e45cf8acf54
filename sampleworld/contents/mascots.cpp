// Mascots.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto mascotMaster = masterRows("MascotMaster", R"(MascotID|MascotBonusType|EuipPart
1|1|0)");

}  // namespace
}  // namespace morva::sample
