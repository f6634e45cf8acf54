/*
 * Builds shader programs and works out the material values they read. Program compiles both stages
 * from the assets, links them and ties the samplers to their units; WorldProgram adds the shared
 * declarations and its variant's defines. MaterialValues lays a material and the world's fog out
 * just as the macros in `kShared` read them, so the two must change together. A failed compile or
 * link throws with the driver's report.
 */
#include "engine/draw/gl/program.h"

#include <stdexcept>

#include "engine/draw/clearing_rule.h"
#include "engine/files/folder.h"

namespace morva {
namespace {

/// Both shaders begin with it.
constexpr char kShared[] = R"(
layout(std140) uniform View {
  mat4 toClip;  // from the world
  vec4 depthPlane;
  vec4 fogRange;  // start, 1 / length
  vec4 cleared;   // a place that is kept in sight, and how far around it
  vec4 towardsEye, ground;
};
#define BASE material[0]
#define AMBIENT material[1]
#define EMISSION material[2]
#define SCROLL material[3]
#define FOG material[4]
#define ALPHA_THRESHOLD material[5].x
#define LEAST_ALPHA material[5].y
#define MAKES_WAY material[5].z
#define COMBINE(n) material[6 + n]
#define MATERIAL_SIZE 10
)";
// Six vectors and then two for each of the two textures, as many as MATERIAL_SIZE. The values are
// sent as one run of memory.
static_assert(sizeof(MaterialValues) == 10 * sizeof(Vector4));

/// The color becomes C * (k.x + k.y * T + k.z * T.a) + T * (k.w + n.x * T.a),
/// the alpha C.a * (n.y + n.z * T.a) + T.a * n.w.
constexpr Vector4 kCombine[][2] = {
    // k              n
    {{1, 0, 0, 1}, {0, 0, 1, 0}},   // Add
    {{1, -1, 0, 0}, {0, 0, 1, 0}},  // Blend
    {{1, 0, -1, 0}, {1, 1, 0, 0}},  // Decal
    {{0, 1, 0, 0}, {0, 0, 1, 0}},   // Modulate
    {{0, 0, 0, 1}, {0, 0, 0, 1}},   // Replace
    {{1, 0, 0, 0}, {0, 1, 0, 0}},   // without a texture
};

/// What leaves the picture as it is, or hides the mesh in the fog: what is added fades to black,
/// what darkens the picture to a factor of 1.
Color fogColor(const Material& material, const Fog& fog) {
  // Only the alpha tells this from the black below: 0 for no fog, 1 for fog.
  if (!material.fog || !fog.on) return {0, 0, 0, 0};
  if (material.destination == BlendFactor::One) return {0, 0, 0, 1};
  // With both factors the result is source * picture + picture * source, so 0.5 leaves the picture
  // as it is.
  if (material.source == BlendFactor::DestinationColor)
    return material.destination == BlendFactor::SourceColor ? Color{0.5f, 0.5f, 0.5f, 1} : Color{};
  return fog.color.withAlpha(1);
}

void addShader(GLuint program, GLenum type, const std::string& file, const std::string& defines) {
  std::string text = "#version 300 es\nprecision highp float;\n" + defines + "#line 1\n" +
                     assets().readText("shaders/" + file);
  const char* source = text.c_str();
  GLuint shader = glCreateShader(type);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  glAttachShader(program, shader);
  glDeleteShader(shader);  // with its program
  GLint good = 0;
  // The shader can still be asked, since being attached keeps it alive after glDeleteShader.
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (good) return;
  char report[1024] = "";
  glGetShaderInfoLog(shader, sizeof report, nullptr, report);
  throw std::runtime_error(file + ": " + report);
}

}  // namespace

MaterialValues::MaterialValues(const Material& material, const Fog& world)
    : base(material.base),
      ambient(material.ambient),
      emission(material.emission),
      fog(fogColor(material, world)),
      alphaThreshold(material.alphaThreshold),
      leastAlpha(material.coverageAlpha && material.source == BlendFactor::One &&
                 material.destination == BlendFactor::Zero),
      makesWay(morva::makesWay(material)) {
  for (size_t i = 0; i < 2; ++i) {
    const TextureUnit& unit = material.textures[i];
    scroll[i] = unit.scroll;
    // Row 5 stands for no texture and passes color and alpha through unchanged.
    std::copy_n(kCombine[unit.texture ? size_t(unit.combine) : 5], 2, combine[i]);
  }
}

Program::Program(const std::string& vertexFile, const std::string& fragmentFile,
                 const std::string& defines)
    : id(glCreateProgram()) {
  addShader(id, GL_VERTEX_SHADER, vertexFile, defines);
  addShader(id, GL_FRAGMENT_SHADER, fragmentFile, defines);
  glLinkProgram(id);
  GLint good = 0;
  glGetProgramiv(id, GL_LINK_STATUS, &good);
  if (!good) {
    char report[1024] = "";
    glGetProgramInfoLog(id, sizeof report, nullptr, report);
    throw std::runtime_error(vertexFile + ": " + report);
  }
  // glUniform1i writes to the program in use, so this one must be current.
  glUseProgram(id);
  const char* const samplers[] = {"texture0", "texture1", "boneMatrices"};
  for (GLint unit = 0; unit < 3; ++unit) glUniform1i(uniform(samplers[unit]), unit);
}

WorldProgram::WorldProgram(const std::string& defines)
    : Program("world.vert", "world.frag", kShared + defines),
      material(uniform("material")),
      place(uniform("place")),
      firstBone(uniform("firstBone")),
      toBox(uniform("toBox")) {
  // Binding point 0 is where GlDevice::begin puts the view's buffer.
  glUniformBlockBinding(id, glGetUniformBlockIndex(id, "View"), 0);
  // Sends the starting values, so that `sent` is true from the first comparison in GlDevice::draw
  // on. The base constructor left the program in use.
  glUniform4fv(material, sizeof sent / sizeof(Vector4), &sent.base.r);
}

}  // namespace morva
