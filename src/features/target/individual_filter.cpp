#include "features/target/individual_filter.h"

#include "engine/object/scene.h"

namespace morva {
namespace {

const auto placedIndividualFilter = inScenes<IndividualFilter>("Game", "Island");

}  // namespace
}  // namespace morva
