// A pixel of a flat rectangle, multiplied with its alpha already.
uniform sampler2D picture;
// Whether the picture's alpha dims its colors, whether it covers, and how much it covers at least.
uniform vec3 alphaUse;

in vec2 coords;
in vec4 tint;
out vec4 result;

void main() {
  vec4 color = texture(picture, coords);
  result = tint * vec4(color.rgb * mix(1.0, color.a, alphaUse.x),
                       max(color.a * alphaUse.y, alphaUse.z));
}
