// Reads scene files.
#pragma once
#include "engine/base/bytes.h"
#include "gfx/scenegraph/world.h"

namespace morva {

/// What a model file holds. Both kinds begin with "D4".
enum class ModelFile { NONE, FIGURE, SCENE };
ModelFile modelFileKind(ByteView bytes);

/// The file's world; none when it has none. Throws DataError at damaged files. Still open to
/// changes: whoever shares it makes it const.
std::shared_ptr<M3GWorld> readScene(ByteView bytes);

}  // namespace morva
