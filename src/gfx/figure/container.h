// Figures that come in one file with their textures and motions.
#pragma once
#include "gfx/figure/figure.h"

namespace morva {

/// None for a file without a figure; a DataError at one that doesn't hold what it claims. Any
/// thread may.
Figure readFigureFile(ByteView file);

/// What figures wear: sharp texels, so that their edges stay clean.
std::shared_ptr<Texture> makeFigureTexture(ByteView bitmap, uint32 variant = 0);

}  // namespace morva
