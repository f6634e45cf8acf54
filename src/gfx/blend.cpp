/*
 * Translates a blend mode into the two factors that weigh the model's colour and the colour behind
 * it before they are added.
 */
#include "gfx/blend.h"

#include "engine/draw/material.h"

namespace morva {

void setBlend(Material& material, Blend blend) {
  auto set = [&](BlendFactor source, BlendFactor destination) {
    material.source = source, material.destination = destination;
  };
  switch (blend) {
    case Blend::ALPHA:
      return set(BlendFactor::SourceAlpha, BlendFactor::OneMinusSourceAlpha);
    case Blend::ALPHA_ADD:
      return set(BlendFactor::SourceAlpha, BlendFactor::One);
    case Blend::MODULATE:
      return set(BlendFactor::DestinationColor, BlendFactor::Zero);
    case Blend::MODULATE_X2:
      // Source times destination is added twice: .5 over .5 gives .5, where MODULATE gives .25.
      return set(BlendFactor::DestinationColor, BlendFactor::SourceColor);
    case Blend::REPLACE:
      return set(BlendFactor::SourceAlpha, BlendFactor::Zero);
    // Takes NONE and any number that the enum lacks.
    default:
      return set(BlendFactor::One, BlendFactor::Zero);
  }
}

}  // namespace morva
