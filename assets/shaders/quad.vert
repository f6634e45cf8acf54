// A corner of a flat rectangle.
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 cornerCoords;
layout(location = 2) in vec4 cornerColor;  // its bytes lie in the order blue, green, red, alpha

uniform mat4 toClip;
out vec2 coords;
out vec4 tint;  // multiplied with its alpha

void main() {
  gl_Position = toClip * vec4(position, 0, 1);
  coords = cornerCoords;
  tint = vec4(cornerColor.bgr * cornerColor.a, cornerColor.a);
}
