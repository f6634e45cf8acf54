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

#ifndef FIGURE
in float below;

/// Up to twice as far as the nearest plane scenery is thin, lest leaves hide all that lies behind
/// them. The ground is low in the picture, and stays.
bool isThin() {
  float grain = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))));
  float low = max(below * gl_FragCoord.w - 0.3, 0.0);
  bool hasDepth = gl_FragCoord.w != 1.0;
  return hasDepth && gl_FragCoord.z * 2.0 + low * 3.0 < grain;
}
#endif

void main() {
#ifndef FIGURE
  if (isThin()) discard;
#endif
  result = shade();
  if (result.a < ALPHA_THRESHOLD) discard;
  result.rgb = mix(result.rgb, FOG.rgb, clamp(fogged, 0.0, 1.0) * FOG.a);
  result.a = max(result.a, LEAST_ALPHA);
}
