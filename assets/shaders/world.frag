// Colors a pixel of a mesh. The formulas stand beside Shader and Combine in engine/draw/material.h.
uniform vec4 material[MATERIAL_SIZE];
uniform sampler2D texture0, texture1;

in vec4 color;
in vec2 coords0, coords1;
in float fogged;
out vec4 result;

#ifdef CAST
in vec3 castPlace;

vec4 shade() {
  if (castPlace != clamp(castPlace, 0.0, 1.0)) discard;
  return texture(texture0, vec2(castPlace.x, 1.0 - castPlace.y)) * BASE;
}
#elif defined(FIGURE)
vec4 shade() {
  vec4 shaded = texture(texture0, coords0) * BASE;
  return vec4(shaded.rgb + EMISSION.rgb, shaded.a);
}
#else
vec4 combine(vec4 c, vec4 t, vec4 k, vec4 n) {
  return clamp(vec4(c.rgb * (k.x + k.y * t.rgb + k.z * t.a) + t.rgb * (k.w + n.x * t.a),
                    c.a * (n.y + n.z * t.a) + t.a * n.w),
               0.0, 1.0);
}

vec4 shade() {
  vec4 shaded = combine(clamp(color, 0.0, 1.0), texture(texture0, coords0), COMBINE(0), COMBINE(1));
#ifdef SECOND_TEXTURE
  shaded = combine(shaded, texture(texture1, coords1), COMBINE(2), COMBINE(3));
#endif
  return shaded * BASE;
}
#endif

in vec4 fromCleared;

/// What hides the place that is kept in sight is thin, within a cone that opens towards the eye:
/// scenery wholly, down to the ground; figures by half, for they may be the ones that matter.
/// Lengths are the world's.
bool isThin() {
#ifdef FIGURE
  const float kThinnest = 0.6;
  float above = 1.0;
#else
  const float kThinnest = 1.0, kStays = 0.4;  // kStays: of the ground, by its height
  float above = fromCleared.w - kStays;
#endif
  const float kOpening = 0.6;
  float before = dot(fromCleared.xyz, towardsEye.xyz);
  float aside = length(fromCleared.xyz - before * towardsEye.xyz);
  float inside = min(before - MAKES_WAY, cleared.w + before * kOpening - aside);
  float grain = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))));
  return cleared.w > 0.0 && min(min(inside, above), kThinnest) > grain;
}

void main() {
  if (MAKES_WAY > 0.0 && isThin()) discard;
  result = shade();
  if (result.a < ALPHA_THRESHOLD) discard;
  result.rgb = mix(result.rgb, FOG.rgb, clamp(fogged, 0.0, 1.0) * FOG.a);
  result.a = max(result.a, LEAST_ALPHA);
}
