/*
 * Decodes the records that say how surfaces look. Each method reads its fields in the file's fixed
 * order, skips the bytes that drawing doesn't use, and appends the result to a list whose index it
 * returns. Compositing and polygon modes stay in the reader and are copied into the appearance
 * that names them, whereas tints and textures go into the world, where an appearance holds only
 * their places.
 */
#include "gfx/scenegraph/record_reader.h"

namespace morva::m3g {

namespace {

Combine combineOf(uint8 function) {
  constexpr Combine kFunctions[] = {Combine::Add, Combine::Blend, Combine::Decal, Combine::Modulate,
                                    Combine::Replace};
  // The range is checked before the value serves as an index: 225 gives slot 1, Blend, while 223
  // and 229 lie outside the five entries and become Modulate.
  return function < 224 || function > 228 ? Combine::Modulate : kFunctions[function - 224];
}

}  // namespace

int Reader::appearance() {
  object3D();
  Appearance appearance;
  appearance.layer = _bytes.little<int8>();
  if (int mode = reference(COMPOSITINGMODE); mode >= 0) {
    const auto& compositing = _compositingModes[size_t(mode)];
    appearance.hasCompositing = true;
    appearance.blend = compositing.blend;
    appearance.alphaThreshold = compositing.alphaThreshold;
    appearance.depthTest = compositing.depthTest;
    appearance.depthWrite = compositing.depthWrite;
  }
  // The place isn't kept, but the call must still consume its four bytes, or the polygon mode
  // would be read from the wrong spot.
  reference(FOG);
  if (int mode = reference(POLYGONMODE); mode >= 0) appearance.cull = _polygonModes[size_t(mode)];
  appearance.tint = reference(MATERIAL);
  size_t textures = _bytes.count(number(), 4);
  for (size_t unit = 0; unit < textures; ++unit) {
    int texture = reference(TEXTURE2D);
    // References beyond the two units are read and dropped, so that the next field or record
    // starts where it should.
    if (unit < appearance.textures.size()) appearance.textures[unit] = texture;
  }
  return append(_world->appearances, appearance);
}

int Reader::compositingMode() {
  object3D();
  CompositingMode mode;
  mode.depthTest = flag();
  mode.depthWrite = flag();
  _bytes.skip(1 + 1);  // colour and alpha are always written
  mode.blend = Blend(_bytes.byte());
  mode.alphaThreshold = _bytes.byte() / 255.f;
  _bytes.skip(4 + 4);  // depth offset
  return append(_compositingModes, mode);
}

int Reader::polygonMode() {
  object3D();
  uint8 culling = _bytes.byte();
  _bytes.skip(5);  // shading and lighting: models are drawn unlit
  return append(_polygonModes, culling == 160   ? Cull::Back
                               : culling == 161 ? Cull::Front
                                                : Cull::Off);
}

int Reader::material() {
  Tint tint;
  tint.tracks = object3D();
  tint.ambient = color();
  _bytes.skip(4);  // diffuse
  tint.emissive = color();
  _bytes.skip(3 + 4);  // specular, shininess
  tint.tracksVertexColors = flag();
  return append(_world->tints, std::move(tint));
}

int Reader::image2D() {
  object3D();
  return append(_images, readImage(_bytes));
}

int Reader::texture2D() {
  Texture2D texture;
  texture.transform = transformable(texture.tracks);
  int image = reference(IMAGE2D);
  _bytes.skip(3);  // blend color
  texture.combine = combineOf(_bytes.byte());
  bool clampsX = _bytes.byte() == 240, clampsY = _bytes.byte() == 240;
  _bytes.skip(1);  // level filter
  bool isSmooth = _bytes.byte() == 209;
  if (image >= 0 && _images[size_t(image)]) {
    // A new key gets an empty pointer, which the reference then fills. Two records with the same
    // image, filter and wraps share one Texture; a different wrap needs another, since the wraps
    // are set on the Texture itself.
    auto& picture = _pictures[{image, isSmooth, clampsX, clampsY}];
    if (!picture) {
      picture = std::make_shared<Texture>(*_images[size_t(image)],
                                          isSmooth ? Filter::Bilinear : Filter::Point);
      picture->wrapX = clampsX ? Wrap::Clamp : Wrap::Repeat;
      picture->wrapY = clampsY ? Wrap::Clamp : Wrap::Repeat;
    }
    texture.picture = picture;
  }
  return append(_world->textures, std::move(texture));
}

}  // namespace morva::m3g
