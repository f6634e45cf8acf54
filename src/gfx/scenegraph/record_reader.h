// Reads the records of a scene file, one after another. reader.cpp goes through the file; the
// other files read_*.cpp hold the records by what they are about.
#pragma once
#include <map>

#include "gfx/scenegraph/geometry.h"
#include "gfx/scenegraph/world.h"

namespace morva::m3g {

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

  /// Adds to a list; gives the place there.
  template <class T>
  static int append(std::vector<T>& list, T item) {
    list.push_back(std::move(item));
    return int(list.size()) - 1;
  }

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
  /// By image, whether it is smooth, and whether it is clamped along x and y. Many records show the
  /// same one.
  std::map<std::array<int, 4>, std::shared_ptr<Texture>> _pictures;
  std::vector<std::vector<uint32>> _strips;
  std::vector<Light> _lights;
  std::vector<VertexArray> _vertexArrays;
  std::vector<VertexBuffer> _vertexBuffers;
  Budget _budget;
};

}  // namespace morva::m3g
