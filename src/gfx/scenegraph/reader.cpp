#include "gfx/scenegraph/reader.h"

#include <set>

#include "gfx/scenegraph/geometry.h"

namespace morva {
namespace m3g {
namespace {

enum Type : uint8 {
  ANIMATIONCONTROLLER = 1,
  ANIMATIONTRACK,
  APPEARANCE,
  BACKGROUND,
  CAMERA,
  COMPOSITINGMODE,
  FOG,
  POLYGONMODE,
  GROUP,
  IMAGE2D,
  TRIANGLESTRIPARRAY,
  LIGHT,
  MATERIAL,
  MESH,
  MORPHINGMESH,
  SKINNEDMESH,
  TEXTURE2D,
  SPRITE,
  KEYFRAMESEQUENCE,
  VERTEXARRAY,
  VERTEXBUFFER,
  WORLD,
};

struct CompositingMode {
  Blend blend = Blend::REPLACE;
  float alphaThreshold = 0;
  bool depthTest = true, depthWrite = true;
};

Combine combineOf(uint8 function) {
  constexpr Combine kFunctions[] = {Combine::Add, Combine::Blend, Combine::Decal, Combine::Modulate,
                                    Combine::Replace};
  return function < 224 || function > 228 ? Combine::Modulate : kFunctions[function - 224];
}

struct Light {
  int node = -1;
  Color color;
  float intensity = 0;
  bool isAmbient = false;
};

/// A record finds others by their number in the file, and only such that came before it.
class Reader {
 public:
  explicit Reader(ByteView bytes) : _bytes(bytes) {}
  std::shared_ptr<World> read();

 private:
  struct Object {
    uint8 type = 0;
    int place = -1;  // in the list of its type
  };
  struct Kind {
    uint8 type;
    int (Reader::*read)();  // none: the record is skipped
  };
  static const Kind kKinds[];

  bool record();
  int reference(std::initializer_list<uint8> types);
  int reference(Type type) { return reference({type}); }
  int nodeReference() { return reference({GROUP, LIGHT, MESH, MORPHINGMESH, SKINNEDMESH, WORLD}); }

  uint32 number() { return _bytes.little<uint32>(); }
  float real() { return _bytes.little<float>(); }
  bool flag() { return _bytes.byte() != 0; }
  Vector3 vector();
  Color color();

  std::vector<AnimationTrack> object3D();
  Transform transformable(std::vector<AnimationTrack>& tracks);
  Node node();
  int add(Node node);
  void adopt(int child, int parent);
  Node mesh(MeshData& data);
  int add(Node node, MeshData data);
  Matrix4 restMatrix(int bone, int skeleton) const;

  int animationController();
  int animationTrack();
  int appearance();
  int compositingMode();
  int polygonMode();
  int group();
  int image2D();
  int triangleStripArray();
  int light();
  int material();
  int plainMesh();
  int morphingMesh();
  int skinnedMesh();
  int texture2D();
  int keyframeSequence();
  int vertexArray();
  int vertexBuffer();
  int worldRecord();

  ByteReader _bytes;
  std::vector<Object> _objects{{}, {}};  // the first of the file is 2
  std::shared_ptr<World> _world = std::make_shared<World>();
  std::vector<int> _depths;  // of the tree below each node

  std::vector<float> _controllers;
  std::vector<AnimationTrack> _tracks;
  std::vector<CompositingMode> _compositingModes;
  std::vector<Cull> _polygonModes;
  std::vector<std::shared_ptr<const Image>> _images;
  std::vector<std::vector<uint32>> _strips;
  std::vector<Light> _lights;
  std::vector<VertexArray> _vertexArrays;
  std::vector<VertexBuffer> _vertexBuffers;
  Budget _budget;
};

const Reader::Kind Reader::kKinds[] = {
    {ANIMATIONCONTROLLER, &Reader::animationController},
    {ANIMATIONTRACK,      &Reader::animationTrack     },
    {APPEARANCE,          &Reader::appearance         },
    {BACKGROUND,          nullptr                     },
    {CAMERA,              nullptr                     },
    {COMPOSITINGMODE,     &Reader::compositingMode    },
    {FOG,                 nullptr                     },
    {POLYGONMODE,         &Reader::polygonMode        },
    {GROUP,               &Reader::group              },
    {IMAGE2D,             &Reader::image2D            },
    {TRIANGLESTRIPARRAY,  &Reader::triangleStripArray },
    {LIGHT,               &Reader::light              },
    {MATERIAL,            &Reader::material           },
    {MESH,                &Reader::plainMesh          },
    {MORPHINGMESH,        &Reader::morphingMesh       },
    {SKINNEDMESH,         &Reader::skinnedMesh        },
    {TEXTURE2D,           &Reader::texture2D          },
    {SPRITE,              nullptr                     },
    {KEYFRAMESEQUENCE,    &Reader::keyframeSequence   },
    {VERTEXARRAY,         &Reader::vertexArray        },
    {VERTEXBUFFER,        &Reader::vertexBuffer       },
    {WORLD,               &Reader::worldRecord        },
};

template <class T>
int append(std::vector<T>& list, T item) {
  list.push_back(std::move(item));
  return int(list.size()) - 1;
}

std::shared_ptr<World> Reader::read() {
  _bytes.skip(4);
  uint32 end = number();
  _bytes.skip(2);
  _bytes.skip(1);
  if (number() == 13) _bytes.skip(13);  // a first section without records
  uint32 length = number();
  size_t start = _bytes.position();
  while (!_bytes.atEnd()) {
    if (_bytes.position() - start >= length) {
      if (_bytes.position() + 4 >= end) break;
      _bytes.skip(4 + 1 + 4);  // checksum; the next section's compression and whole length
      length = number();
      start = _bytes.position();
    }
    if (!record()) break;
  }
  if (_world->root < 0) return nullptr;

  for (const Light& light : _lights)
    if (_world->nodes[size_t(light.node)].parent == _world->root && light.isAmbient &&
        light.intensity != 0)
      _world->ambient = {light.color.r * light.intensity, light.color.g * light.intensity,
                         light.color.b * light.intensity, 1};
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
  _objects.push_back(object);
  return _bytes.position() - start == length;
}

/// The place of the object that the file names next; -1 for none.
int Reader::reference(std::initializer_list<uint8> types) {
  uint32 index = number();
  if (index >= _objects.size()) throw DataError("a record names one that comes later");
  const Object& object = _objects[index];
  if (object.place < 0) return -1;
  if (std::find(types.begin(), types.end(), object.type) == types.end())
    throw DataError("a record names one of the wrong kind");
  return object.place;
}

Vector3 Reader::vector() {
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
    float degrees = real();
    placement.rotation = Quaternion::about(vector(), degrees);
  }
  if (flag())
    for (int row = 0; row < 4; ++row)
      for (int column = 0; column < 4; ++column) transform.general(row, column) = real();
  return transform;
}

Node Reader::node() {
  Node node;
  node.transform = transformable(node.tracks);
  _bytes.skip(1 + 1 + 1 + 4);              // shown, touched, alpha, scope
  if (flag()) _bytes.skip(1 + 1 + 4 + 4);  // alignment
  return node;
}

int Reader::add(Node node) {
  _depths.push_back(1);
  return append(_world->nodes, std::move(node));
}

void Reader::adopt(int child, int parent) {
  constexpr int kDeepest = 256;
  auto& depth = _depths[size_t(parent)];
  depth = std::max(depth, _depths[size_t(child)] + 1);
  if (depth > kDeepest) throw DataError("groups within groups without end");
  _world->nodes[size_t(child)].parent = parent;
}

int Reader::animationController() {
  object3D();
  real();  // speed: the models run by their world's clock alone
  float weight = real();
  _bytes.skip(4 + 4 + 4 + 4);
  return append(_controllers, weight < 0 ? 1 : weight);
}

int Reader::animationTrack() {
  object3D();
  int sequence = reference(KEYFRAMESEQUENCE), controller = reference(ANIMATIONCONTROLLER);
  AnimationTrack track{.property = Property(number())};
  if (sequence >= 0 && controller >= 0 && !_world->sequences[size_t(sequence)].keyframes.empty()) {
    track.sequence = sequence;
    track.weight = _controllers[size_t(controller)];
  }
  return append(_tracks, track);
}

int Reader::keyframeSequence() {
  object3D();
  KeyframeSequence sequence;
  sequence.interpolation = Interpolation(_bytes.byte());
  sequence.loops = _bytes.byte() == 193;
  uint8 encoding = _bytes.byte();
  sequence.duration = _bytes.little<int32>();
  uint32 first = number(), last = number(), components = number(), count = number();
  sequence.components = int(std::min<uint32>(components, 4));

  std::vector<float> bias, scale;
  if (encoding != 0) {
    _bytes.count(components, 8);
    for (auto* part : {&bias, &scale})
      for (uint32 i = 0; i < components; ++i) part->push_back(real());
  }
  auto value = [&](uint32 component) {
    if (encoding == 0) return real();
    float part = encoding == 1 ? _bytes.byte() / 255.f : _bytes.little<uint16>() / 65535.f;
    return part * scale[component] + bias[component];
  };
  constexpr size_t kSizes[] = {4, 1, 2};
  bool isTurn = sequence.interpolation == Interpolation::SLERP ||
                sequence.interpolation == Interpolation::SQUAD;
  if (encoding < std::size(kSizes)) {
    sequence.keyframes.resize(_bytes.count(count, 4 + components * kSizes[encoding]));
    for (auto& [time, values] : sequence.keyframes) {
      time = _bytes.little<int32>();
      float ignored;
      float* parts[] = {&values.x, &values.y, &values.z, &values.w, &ignored};
      for (uint32 i = 0; i < components; ++i) *parts[std::min<uint32>(i, 4)] = value(i);
      if (isTurn) {
        auto [x, y, z, w] = Quaternion{values.x, values.y, values.z, values.w}.normalized();
        values = {x, y, z, w};
      }
    }
  }
  if (first < sequence.keyframes.size() && last < sequence.keyframes.size())
    sequence.first = first, sequence.last = last;
  return append(_world->sequences, std::move(sequence));
}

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
  reference(FOG);
  if (int mode = reference(POLYGONMODE); mode >= 0) appearance.cull = _polygonModes[size_t(mode)];
  appearance.tint = reference(MATERIAL);
  size_t textures = _bytes.count(number(), 4);
  for (size_t unit = 0; unit < textures; ++unit) {
    int texture = reference(TEXTURE2D);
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
    auto& picture = texture.picture = std::make_shared<Texture>(*_images[size_t(image)]);
    picture->filter = isSmooth ? Filter::Bilinear : Filter::Point;
    picture->wrapX = clampsX ? Wrap::Clamp : Wrap::Repeat;
    picture->wrapY = clampsY ? Wrap::Clamp : Wrap::Repeat;
  }
  return append(_world->textures, std::move(texture));
}

int Reader::triangleStripArray() {
  object3D();
  return append(_strips, readStrips(_bytes, _budget));
}

int Reader::vertexArray() {
  object3D();
  return append(_vertexArrays, readVertexArray(_bytes));
}

int Reader::vertexBuffer() {
  object3D();
  VertexBuffer buffer;
  buffer.color = color();
  buffer.color.a = _bytes.byte() / 255.f;
  buffer.positions.array = reference(VERTEXARRAY);
  buffer.positions.bias = vector();
  buffer.positions.scale = real();
  reference(VERTEXARRAY);  // normals: models are drawn unlit
  buffer.colors = reference(VERTEXARRAY);
  size_t units = _bytes.count(number(), 20);
  for (size_t unit = 0; unit < units; ++unit) {
    VertexBuffer::Scaled coordinates{.array = reference(VERTEXARRAY)};
    coordinates.bias = vector();
    coordinates.scale = real();
    if (unit < buffer.coords.size()) buffer.coords[unit] = coordinates;
  }
  if (buffer.positions.array < 0) throw DataError("vertices without positions");
  return append(_vertexBuffers, buffer);
}

/// What all meshes begin with.
Node Reader::mesh(MeshData& data) {
  Node self = node();
  int buffer = reference(VERTEXBUFFER);
  if (buffer < 0) throw DataError("a mesh without vertices");
  data = decodeVertices(_vertexBuffers[size_t(buffer)], _vertexArrays);
  _budget.spend(data.positions.size());
  Shape shape{.hasVertexColors = _vertexBuffers[size_t(buffer)].colors >= 0};
  for (size_t left = _bytes.count(number(), 8); left > 0; --left) {
    int strips = reference(TRIANGLESTRIPARRAY);
    data.triangles.push_back(strips < 0 ? std::vector<uint32>{} : _strips[size_t(strips)]);
    _budget.spend(data.triangles.back().size() / 3);
    shape.appearances.push_back(reference(APPEARANCE));
  }
  self.shape = append(_world->shapes, std::move(shape));
  return self;
}

int Reader::add(Node node, MeshData data) {
  try {
    _world->shapes[size_t(node.shape)].mesh = std::make_shared<const Mesh>(std::move(data));
  } catch (const std::logic_error& error) {
    throw DataError(error.what());
  }
  return add(std::move(node));
}

int Reader::plainMesh() {
  MeshData data;
  Node self = mesh(data);
  return add(std::move(self), std::move(data));
}

int Reader::morphingMesh() {
  int self = plainMesh();
  for (size_t left = _bytes.count(number(), 8); left > 0; --left) {
    reference(VERTEXBUFFER);  // only the first shape is shown
    real();
  }
  return self;
}

int Reader::skinnedMesh() {
  MeshData data;
  Node self = mesh(data);
  int skeleton = reference(GROUP);
  if (skeleton < 0) throw DataError("a skin without bones");
  SkinBuilder skin(data.positions.size(), _budget);
  for (size_t left = _bytes.count(number(), 16); left > 0; --left) {
    int bone = nodeReference();
    if (bone < 0) throw DataError("a skin without its bone");
    uint32 first = number(), count = number(), weight = number();
    skin.pull(bone, first, count, weight);
  }
  data.boneWeights = skin.weights();
  data.bindPoses.emplace_back();
  for (int bone : skin.bones()) data.bindPoses.push_back(restMatrix(bone, skeleton).inverse());
  _world->shapes[size_t(self.shape)].bones = skin.bones();
  int place = add(std::move(self), std::move(data));
  adopt(skeleton, place);
  return place;
}

/// From a bone to the mesh that its skeleton is about to get.
Matrix4 Reader::restMatrix(int bone, int skeleton) const {
  Matrix4 matrix;
  for (int node = bone; node >= 0; node = _world->nodes[size_t(node)].parent) {
    matrix = _world->nodes[size_t(node)].transform.matrix() * matrix;
    if (node == skeleton) break;
  }
  return matrix;
}

int Reader::group() {
  int self = add(node());
  for (size_t left = _bytes.count(number(), 4); left > 0; --left) {
    int child = nodeReference();
    if (child < 0 || child == _world->root || _world->nodes[size_t(child)].parent >= 0) continue;
    adopt(child, self);
    _world->nodes[size_t(self)].children.push_back(child);
  }
  return self;
}

int Reader::worldRecord() {
  int self = group();
  _bytes.skip(4 + 4);  // camera, background
  return _world->root = self;
}

int Reader::light() {
  Light light{.node = add(node())};
  _bytes.skip(4 + 4 + 4);  // attenuation
  light.color = color();
  light.isAmbient = _bytes.byte() == 128;
  light.intensity = real();
  _bytes.skip(4 + 4);  // spot
  _lights.push_back(light);
  return light.node;
}

}  // namespace
}  // namespace m3g

ModelFile modelFileKind(ByteView bytes) {
  if (bytes.size() < 4 || bytes[0] != 'D' || bytes[1] != '4') return ModelFile::NONE;
  return bytes[3] ? ModelFile::SCENE : ModelFile::FIGURE;
}

std::shared_ptr<M3GWorld> readScene(ByteView bytes) {
  if (modelFileKind(bytes) != ModelFile::SCENE) throw DataError("not a scene file");
  return m3g::Reader(bytes).read();
}

}  // namespace morva
