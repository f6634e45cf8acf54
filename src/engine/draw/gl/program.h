// Shader programs, and the values of a material as they see them.
#pragma once
#include <GLES3/gl3.h>

#include <string>

#include "engine/draw/fog.h"
#include "engine/draw/material.h"

namespace morva {

/// Lies in the uniform array `material`, four floats an element. program.cpp names the elements
/// for the shaders.
struct MaterialValues {
  Color base, ambient, emission;
  Vector2 scroll[2];
  Color fog;  // alpha 0: none
  float alphaThreshold, leastAlpha, makesWay, unused = 0;
  Vector4 combine[2][2];

  MaterialValues() = default;
  MaterialValues(const Material& material, const Fog& fog);
};

/// Ends with the drawing context.
class Program {
 public:
  /// `defines` stand before both shaders, which lie in assets/shaders.
  Program(const std::string& vertexFile, const std::string& fragmentFile,
          const std::string& defines);
  Program(const Program&) = delete;

  GLint uniform(const char* name) const { return glGetUniformLocation(id, name); }

  GLuint id = 0;
};

/// A program that draws meshes.
struct WorldProgram : Program {
  explicit WorldProgram(const std::string& defines);
  GLint material, place, firstBone, toBox;
  MaterialValues sent;  // to the uniform array
};

}  // namespace morva
