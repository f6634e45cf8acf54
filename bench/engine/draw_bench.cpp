// 1,000 objects in 50 materials: the whole road from scene objects to the picture, against the same
// list as bare calls of the drawing library. Processor time within 1.3x.
#include <benchmark/benchmark.h>

#include "engine/base/global.h"
#include "engine/draw/camera.h"
#include "engine/draw/gl/gl_device.h"
#include "engine/draw/mesh_renderer.h"

namespace morva {
namespace {

// Draws the same 1,000 cubes twice into a target of 64 by 64. drawsScene builds scene objects with
// renderers and lets drawCameras find, sort and draw them; drawsBareCalls prepares the buffers,
// textures and uniform values itself and leaves only the GL calls in the loop. Both take their
// shapes, places and colours from cube, place and texture, and both end a pass with glFinish, so
// that the work is done before the time is taken.
constexpr int kObjects = 1000, kMaterials = 50;

MeshData cube() {
  MeshData data{.triangles = {{0, 4, 2, 2, 4, 6, 1, 3, 5, 3, 7, 5, 0, 1, 4, 1, 5, 4,
                               2, 6, 3, 3, 6, 7, 0, 2, 1, 1, 2, 3, 4, 5, 6, 5, 7, 6}}};
  // The bits of the number are the coordinates: corner 5 is binary 101 and lies at (1, 0, 1). The
  // triangles above count on this order.
  for (int corner = 0; corner < 8; ++corner)
    data.positions.push_back({float(corner & 1), float(corner >> 1 & 1), float(corner >> 2)});
  return data;
}

// The digits of the number choose the place: object 347 has column 7, row 4 and layer 3, which
// gives (6, -3, 29).
Vector3 place(int object) {
  return {float(object % 10 - 5) * 3, float(object / 10 % 10 - 5) * 3,
          float(20 + object / 100 * 3)};
}

// The product wraps around in 32 bits, which is defined for unsigned numbers; it only has to give
// each material a colour of its own.
Image texture(int material) { return Image(8, 8, Color::argb(0xFF102030u * uint32(material + 1))); }

void drawsScene(benchmark::State& state) {
  setDevice(std::make_unique<GlDevice>("", 64, 64, true));
  {
    auto& camera = SceneObject::create("Camera").add<Camera>();
    camera.target = std::make_shared<RenderTexture>(64, 64);
    auto mesh = std::make_shared<Mesh>(cube());
    std::vector<std::shared_ptr<Material>> materials;
    for (int i = 0; i < kMaterials; ++i) {
      // Each material has its own queue, in the order in which the bare loop goes through them.
      materials.push_back(std::make_shared<Material>(Material{.queue = i}));
      materials[size_t(i)]->textures[0].texture = std::make_shared<Texture>(texture(i));
    }
    for (int i = 0; i < kObjects; ++i) {
      auto& renderer = SceneObject::create("Cube").add<MeshRenderer>();
      renderer.mesh = mesh;
      // Object i takes material i % 50, so 20 objects share each one.
      renderer.materials = {materials[size_t(i % kMaterials)]};
      renderer.object().setPosition(place(i));
    }
    for (auto _ : state) {
      drawCameras();
      glFinish();
    }
  }
  // The scene goes before the device, as its meshes and textures have copies there. The block
  // above has already let go of its own references.
  resetGlobals();
  setDevice(nullptr);
}
// Counts the processor time of all threads, so work that a driver does in threads of its own is
// included.
BENCHMARK(drawsScene)->MeasureProcessCPUTime();

void drawsBareCalls(benchmark::State& state) {
  GlWindow window("", 64, 64, true);
  auto trash = std::make_shared<GlTrash>();
  GlTexture target(trash);
  GlFramebuffer framebuffer(trash);
  GlRenderbuffer depth(trash);
  glBindTexture(GL_TEXTURE_2D, target.name);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, 64, 64);
  glBindRenderbuffer(GL_RENDERBUFFER, depth);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, 64, 64);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target.name, 0);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
  glViewport(0, 0, 64, 64);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);

  WorldProgram program("");
  Mesh mesh(cube());
  GlState meshState;
  GlCopies copies(meshState);
  const GlMesh& copy = copies.of(mesh);
  // The scaling by -1 mirrors y in the picture.
  Matrix4 view[2] = {Matrix4::scaling({1, -1, 1}) * Matrix4::perspective(60, 1, 0.3f, 1000)};
  GlBuffer viewBuffer(trash);
  glBindBuffer(GL_UNIFORM_BUFFER, viewBuffer);
  glBufferData(GL_UNIFORM_BUFFER, sizeof view, view, GL_STATIC_DRAW);
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, viewBuffer);

  std::vector<std::unique_ptr<GlTexture>> textures;
  std::vector<MaterialValues> values;
  for (int i = 0; i < kMaterials; ++i) {
    textures.push_back(std::make_unique<GlTexture>(trash));
    glBindTexture(GL_TEXTURE_2D, textures.back()->name);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, 8, 8);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    Image image = texture(i);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 8, 8, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    Material material;
    material.textures[0].texture = std::make_shared<Texture>(image);
    // Worked out before the loop, so that a pass only uploads them.
    values.emplace_back(material, Fog{});
  }
  std::vector<Matrix4> places;
  for (int i = 0; i < kObjects; ++i) places.push_back(Matrix4::translation(place(i)));

  glUseProgram(program.id);
  glBindVertexArray(copy.array);
  glScissor(0, 0, 64, 64);
  for (auto _ : state) {
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    for (int material = 0; material < kMaterials; ++material) {
      glBindTexture(GL_TEXTURE_2D, textures[size_t(material)]->name);
      // Reads 10 vectors, 40 floats on end, from base.r onwards, so the fields of MaterialValues
      // have to lie in memory as the shader's array expects them.
      glUniform4fv(program.material, 10, &values[size_t(material)].base.r);
      // Visits the objects of one material from the farthest layer to the nearest: material 3
      // draws 953, 903 and so on down to 3, at depths from 47 to 20.
      for (int i = kObjects - kMaterials + material; i >= 0; i -= kMaterials) {
        glUniformMatrix4fv(program.place, 1, false, places[size_t(i)].m.data());
        // The null pointer is an offset of zero into the index buffer that the vertex array holds.
        glDrawElements(GL_TRIANGLES, copy.parts[0].count, copy.indexType, nullptr);
      }
    }
    glFinish();
  }
}
BENCHMARK(drawsBareCalls)->MeasureProcessCPUTime();

}  // namespace
}  // namespace morva
