// A pixel of a flat rectangle, multiplied with its alpha already.
uniform sampler2D picture;
uniform vec2 alphaUse;  // 1 where the picture's alpha dims its colors, and where it covers

in vec2 coords;
in vec4 tint;
out vec4 result;

void main() {
  vec4 color = texture(picture, coords);
  color.rgb *= mix(1.0, color.a, alphaUse.x);
  result = vec4(color.rgb * tint.rgb, color.a * alphaUse.y) * tint.a;
}
