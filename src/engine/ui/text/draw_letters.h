// Letters as pictures, for whoever shows a text.
#pragma once
#include "engine/draw/quad_batch.h"
#include "engine/ui/text/text_layout.h"

namespace morva {

/// Fills the batches anew: the letters, in `plain` where tags don't say otherwise, and white lines
/// around them, `outline` units wide; 0 is none. A unit is `pixels` long on the screen. Both serve
/// until the atlas makes room.
void drawLetters(const TextLayout& text, float pixels, float outline, Color plain,
                 QuadBatch& letters, QuadBatch& outlines);

}  // namespace morva
