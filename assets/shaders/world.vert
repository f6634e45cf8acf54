// Puts a vertex into the picture: by its object's matrix, or by up to four bones.
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 vertexColor;  // its bytes lie in the order blue, green, red, alpha
layout(location = 2) in vec2 vertexCoords0;
layout(location = 3) in vec2 vertexCoords1;

#ifdef SKINNED
layout(location = 4) in uvec4 bones;
layout(location = 5) in vec4 weights;
uniform highp sampler2D boneMatrices;  // four texels a bone, 256 bones a row
uniform int firstBone;

vec3 movedBy(uint bone) {
  int index = firstBone + int(bone), x = (index & 255) * 4, y = index >> 8;
  return mat4x3(texelFetch(boneMatrices, ivec2(x, y), 0).xyz,
                texelFetch(boneMatrices, ivec2(x + 1, y), 0).xyz,
                texelFetch(boneMatrices, ivec2(x + 2, y), 0).xyz,
                texelFetch(boneMatrices, ivec2(x + 3, y), 0).xyz) *
         vec4(position, 1);
}

vec3 inWorld() {
  vec3 moved = movedBy(bones.x) * weights.x;
  if (weights.y > 0.0) moved += movedBy(bones.y) * weights.y;
  if (weights.z > 0.0) moved += movedBy(bones.z) * weights.z;
  if (weights.w > 0.0) moved += movedBy(bones.w) * weights.w;
  return moved;
}
#else
uniform mat4 place;
vec3 inWorld() { return (place * vec4(position, 1)).xyz; }
#endif

uniform vec4 material[MATERIAL_SIZE];
out vec4 color;
out vec2 coords0, coords1;
out float fogged;

#ifdef FIGURE
uniform sampler2D texture0;
#endif
out vec4 fromCleared;  // from the place that is kept in sight; height above the ground

#ifdef CAST
uniform mat4 toBox;
out vec3 castPlace;
#endif

invariant gl_Position;

void main() {
  vec4 world = vec4(inWorld(), 1);
  gl_Position = toClip * world;
  fogged = (dot(depthPlane, world) - fogRange.x) * fogRange.y;
  color = vec4(vertexColor.bgr * AMBIENT.rgb + EMISSION.rgb, vertexColor.a * AMBIENT.a);
  coords0 = vertexCoords0 + SCROLL.xy;
  coords1 = vertexCoords1 + SCROLL.zw;
#ifdef FIGURE
  coords0 /= vec2(textureSize(texture0, 0));
#endif
  fromCleared = vec4(world.xyz - cleared.xyz, dot(ground, world));
#ifdef CAST
  castPlace = (toBox * world).xyz;
#endif
}
