/*
 * Walks a scene file section by section and record by record, and holds the small readers that the
 * records share. read() calls record() until the data ends or a record breaks off the reading.
 * record() picks a method from kKinds by type and notes the resulting place in _objects, where
 * reference() looks up the numbers that later records give. At the end read() sets the ambient
 * light, has the world measured and moves it out, so a Reader serves for one read().
 */
#include "gfx/scenegraph/reader.h"

#include <set>

#include "gfx/scenegraph/record_reader.h"

namespace morva {
namespace m3g {

// A type with a null method still takes a number in _objects, with place -1. References to a fog
// or a camera thus give -1, and the numbers of later records stay right.
const Reader::Kind Reader::kKinds[] = {
    {ANIMATIONCONTROLLER, &Reader::animationController},
    {ANIMATIONTRACK, &Reader::animationTrack},
    {APPEARANCE, &Reader::appearance},
    {BACKGROUND, nullptr},
    {CAMERA, nullptr},
    {COMPOSITINGMODE, &Reader::compositingMode},
    {FOG, nullptr},
    {POLYGONMODE, &Reader::polygonMode},
    {GROUP, &Reader::group},
    {IMAGE2D, &Reader::image2D},
    {TRIANGLESTRIPARRAY, &Reader::triangleStripArray},
    {LIGHT, &Reader::light},
    {MATERIAL, &Reader::material},
    {MESH, &Reader::plainMesh},
    {MORPHINGMESH, &Reader::morphingMesh},
    {SKINNEDMESH, &Reader::skinnedMesh},
    {TEXTURE2D, &Reader::texture2D},
    {SPRITE, nullptr},
    {KEYFRAMESEQUENCE, &Reader::keyframeSequence},
    {VERTEXARRAY, &Reader::vertexArray},
    {VERTEXBUFFER, &Reader::vertexBuffer},
    {WORLD, &Reader::worldRecord},
};

std::shared_ptr<World> Reader::read() {
  _bytes.skip(4);
  uint32 end = number();
  _bytes.skip(2);
  _bytes.skip(1);
  // The 13 bytes are the 4 of that section's record length and the 9 that the loop skips between
  // sections, so the next number is again a record length.
  if (number() == 13) _bytes.skip(13);  // a first section without records
  uint32 length = number();
  size_t start = _bytes.position();
  while (!_bytes.atEnd()) {
    if (_bytes.position() - start >= length) {
      // Only a checksum is left then: with an end of 1000, reading stops at 996.
      if (_bytes.position() + 4 >= end) break;
      _bytes.skip(4 + 1 + 4);  // checksum; the next section's compression and whole length
      length = number();
      start = _bytes.position();
    }
    if (!record()) break;
  }
  if (_world->root < 0) return nullptr;

  // Only lights directly below the root count, and where several ambient ones do, the last one
  // listed wins.
  for (int child : _world->nodes[size_t(_world->root)].children) {
    auto light = std::ranges::find(_lights, child, &Light::node);
    if (light != _lights.end() && light->isAmbient && light->intensity != 0)
      _world->ambient = {light->color.r * light->intensity, light->color.g * light->intensity,
                         light->color.b * light->intensity, 1};
  }
  _world->measure();
  return std::move(_world);
}

/// False when the reading ends with it: where a record isn't as long as it says, the rest of the
/// file is left alone.
bool Reader::record() {
  uint8 type = _bytes.byte();
  uint32 length = number();
  size_t start = _bytes.position();
  auto kind = std::find_if(std::begin(kKinds), std::end(kKinds),
                           [&](const Kind& known) { return known.type == type; });
  Object object;
  if (kind != std::end(kKinds)) {
    if (kind->read) {
      object = {type, (this->*kind->read)()};
    } else {
      if (length > _bytes.left()) return false;
      _bytes.skip(length);
    }
  }
  // Entered after its method has run, so a record can't name itself. An unknown type is entered
  // without a place, and its unread content ends the reading unless its length is 0.
  _objects.push_back(object);
  return _bytes.position() - start == length;
}

/// The place of the object that the file names next; -1 for none.
int Reader::reference(std::initializer_list<uint8> types) {
  uint32 index = number();
  if (index >= _objects.size()) throw DataError("a record names one that comes later");
  const Object& object = _objects[index];
  // Tested before the type, so that an object without a place counts as none whatever type was
  // asked for.
  if (object.place < 0) return -1;
  if (std::find(types.begin(), types.end(), object.type) == types.end())
    throw DataError("a record names one of the wrong kind");
  return object.place;
}

Vector3 Reader::vector() {
  // One declaration reads x, y and z in this order; as arguments of a function call the three
  // reads would have no fixed order.
  float x = real(), y = real(), z = real();
  return {x, y, z};
}

Color Reader::color() {
  float r = _bytes.byte(), g = _bytes.byte(), b = _bytes.byte();
  return {r / 255, g / 255, b / 255, 1};
}

std::vector<AnimationTrack> Reader::object3D() {
  number();  // user id
  std::vector<AnimationTrack> tracks;
  std::set<int> known;
  for (size_t left = _bytes.count(number(), 4); left > 0; --left) {
    int track = reference(ANIMATIONTRACK);
    // A track named twice is taken once.
    if (track < 0 || !known.insert(track).second) continue;
    if (_tracks[size_t(track)].sequence >= 0) tracks.push_back(_tracks[size_t(track)]);
  }
  for (uint32 left = number(); left > 0; --left) {
    number();  // a user parameter's id
    _bytes.skip(number());
  }
  return tracks;
}

Transform Reader::transformable(std::vector<AnimationTrack>& tracks) {
  tracks = object3D();
  Transform transform;
  if (flag()) {
    auto& placement = transform.placement;
    placement.position = vector();
    placement.scale = vector();
    // The angle comes before the axis in the file, so it is read ahead of the call that needs
    // both.
    float degrees = real();
    placement.rotation = Quaternion::about(vector(), degrees);
  }
  if (flag())
    for (int row = 0; row < 4; ++row)
      for (int column = 0; column < 4; ++column) transform.general(row, column) = real();
  return transform;
}

}  // namespace m3g

ModelFile modelFileKind(ByteView bytes) {
  // The size comes first, so that the bytes up to index 3 exist. The fourth byte decides: zero
  // means a figure, anything else a scene.
  if (bytes.size() < 4 || bytes[0] != 'D' || bytes[1] != '4') return ModelFile::NONE;
  return bytes[3] ? ModelFile::SCENE : ModelFile::FIGURE;
}

std::shared_ptr<M3GWorld> readScene(ByteView bytes) {
  if (modelFileKind(bytes) != ModelFile::SCENE) throw DataError("not a scene file");
  return m3g::Reader(bytes).read();
}

}  // namespace morva
