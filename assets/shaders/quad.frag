// A pixel of a flat rectangle, multiplied with its alpha already.
uniform sampler2D picture;
// Whether the picture's alpha dims its colors, whether it covers, and how much it covers at least.
uniform vec3 alphaUse;
// Of the picture's hue, in turns, its saturation and its value; 0 changes nothing.
uniform vec3 shift;

in vec2 coords;
in vec4 tint;
out vec4 result;

vec3 shifted(vec3 color) {
  float high = max(color.r, max(color.g, color.b));
  float range = high - min(color.r, min(color.g, color.b));
  if (range <= 0.0) return min(color * (1.0 + shift.z), 1.0);
  float hue = high == color.r   ? (color.g - color.b) / range
              : high == color.g ? (color.b - color.r) / range + 2.0
                                : (color.r - color.g) / range + 4.0;  // in sixths
  float saturation = min(range / high * (1.0 + shift.y), 1.0);
  float value = min(high * (1.0 + shift.z), 1.0);
  vec3 sixth = mod(vec3(5, 3, 1) + hue + shift.x * 6.0, 6.0);
  return value - value * saturation * clamp(min(sixth, 4.0 - sixth), 0.0, 1.0);
}

void main() {
  vec4 color = texture(picture, coords);
  if (shift != vec3(0)) color.rgb = shifted(color.rgb);
  result = tint * vec4(color.rgb * mix(1.0, color.a, alphaUse.x),
                       max(color.a * alphaUse.y, alphaUse.z));
}
