// What flashes when somebody strikes, casts or finds.
#include "sampleworld/models/effects/effects.h"

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

Archives effects(const Keys&) { return {{"effect.zip", effectFiles()}}; }
const auto effectArchive = archives<effects>();

}  // namespace
}  // namespace morva::sample
