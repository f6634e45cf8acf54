// What the game of fishing is drawn with. Lengths are pixels; y goes down.
#include "engine/math/vector.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {
namespace {

constexpr Color kInk = rgb(0x1B2A3D), kPaper = rgb(0xFFF6DE), kSand = rgb(0xEBCF96),
                kOrange = rgb(0xF2993A), kSea = rgb(0x2F8DB8), kFoam = rgb(0xD9F3F7);

float mix(float from, float to, float part) {
  return std::lerp(from, to, std::clamp(part, 0.f, 1.f));
}
// Light 0 is kInk, 1 the colour itself, 2 white. So .72 keeps 72% of the colour, and 1.2 goes a
// fifth of the way to white.
Color shaded(Color color, float light) {
  return light < 1 ? lerp(kInk, color, light) : lerp(color, {1, 1, 1, color.a}, light - 1);
}

/// A picture that grows layer by layer. What lies at a place is told by how far outside of the
/// shape it is, so that edges are smooth.
class Canvas {
 public:
  // Starts out fully transparent, row after row, so that whatever no layer covers stays clear.
  Canvas(int width, int height)
      : _width(width), _height(height), _colors(size_t(width * height), rgb(0).withAlpha(0)) {}

  Vector2 middle() const { return {float(_width) / 2, float(_height) / 2}; }

  /// outside(place) in pixels, color(place).
  template <class Outside, class ColorAt>
  void fill(Outside outside, ColorAt color) {
    for (int y = 0; y < _height; ++y)
      for (int x = 0; x < _width; ++x) {
        // Measured at the centre of the pixel. Cover falls from 1 to 0 while the distance goes
        // from -.5 to .5: a centre right on the edge is half covered, one .25 outside a quarter.
        // This holds only for distances in pixels, which is why shapes that reckon in units of
        // their size multiply by it at the end.
        const Vector2 at{float(x) + .5f, float(y) + .5f};
        const float cover = std::clamp(.5f - outside(at), 0.f, 1.f);
        if (cover > 0) lay(_colors[size_t(y * _width + x)], color(at), cover);
      }
  }
  template <class Outside>
  void fill(Outside outside, Color color) {
    fill(outside, [=](Vector2) { return color; });
  }
  /// The same with a rim around it.
  template <class Outside, class ColorAt>
  void ink(Outside outside, float rim, ColorAt color) {
    // The rim is the whole shape grown by `rim`, and the shape then covers all but its border. The
    // other way round, ink would hide the colour. The rim lies outside of the shape, so a canvas
    // needs room for it.
    fill([&](Vector2 at) { return outside(at) - rim; }, kInk);
    fill(outside, color);
  }

  Bytes file() const {
    return painted(_width, _height,
                   [this](int x, int y) { return _colors[size_t(y * _width + x)]; });
  }

 private:
  static void lay(Color& below, Color above, float cover) {
    // Half covered over half covered: part is .5, alpha .5 + .5 * .5 = .75, and the colour moves
    // .5 / .75, two thirds, towards the upper one. Over an empty pixel the share is 1, so the
    // black of the empty canvas never tints an edge. The check of alpha avoids 0 / 0.
    const float part = above.a * cover, alpha = part + below.a * (1 - part);
    below =
        lerp(below.withAlpha(1), above.withAlpha(1), alpha > 0 ? part / alpha : 0).withAlpha(alpha);
  }

  int _width, _height;
  std::vector<Color> _colors;
};

// ---- Shapes: how far outside a place is

auto disc(Vector2 middle, float radius) {
  // As in all shapes here, the result is negative inside, 0 on the edge and positive outside.
  // Hence max() of two shapes is what they have in common, and min() is both together.
  return [=](Vector2 at) { return length(at - middle) - radius; };
}
auto ring(Vector2 middle, float radius, float width) {
  // The radius runs to the middle of the band: radius 40 and width 14 cover 33 to 47.
  return [=](Vector2 at) { return std::abs(length(at - middle) - radius) - width / 2; };
}
// `half` includes the rounding: the box is shrunk by `corner` and the distance to that is cut by
// `corner` again. With half 10 and corner 4, a place 10 to the right has out.x = 4, and 4 - 4 = 0
// is the edge. The min() term gives the depth inside. `corner` must not exceed the smaller half.
auto box(Vector2 middle, Vector2 half, float corner) {
  return [=](Vector2 at) {
    const Vector2 out{std::abs(at.x - middle.x) - half.x + corner,
                      std::abs(at.y - middle.y) - half.y + corner};
    return length(Vector2{std::max(out.x, 0.f), std::max(out.y, 0.f)}) +
           std::min(std::max(out.x, out.y), 0.f) - corner;
  };
}
auto line(Vector2 from, Vector2 to, float width) {
  return [=](Vector2 at) {
    // Finds the nearest place on the segment; clamping `part` to its ends makes them round. `from`
    // and `to` must differ, or this divides by zero.
    const Vector2 way = to - from;
    const float part = std::clamp(dot(at - from, way) / dot(way, way), 0.f, 1.f);
    return length(at - from - way * part) - width / 2;
  };
}

/// Points towards `way`, a direction of length 1.
auto arrow(Vector2 middle, Vector2 way, float size) {
  return [=](Vector2 at) {
    // In units of `size`, along and across the direction. The head is a triangle from -.1, where
    // it is .85 wide to each side, to its tip at .75. The shaft runs from -.7 to 0 and so overlaps
    // the head, which leaves no seam. The factor .7, about 1 / sqrt(2), turns the sum for the
    // slanted sides into a true distance.
    const Vector2 from = (at - middle) / size;
    const float along = dot(from, way), aside = std::abs(from.x * way.y - from.y * way.x);
    const float head = std::max(-.1f - along, (along + aside - .75f) * .7f);
    const float shaft = std::max({-.7f - along, along, aside - .22f});
    return std::min(head, shaft) * size;
  };
}

// ---- Fish

/// From its side, looking to the right; `size` from its middle to its mouth.
void drawFish(Canvas& canvas, Vector2 middle, float size, Color color) {
  // Puts the mouth at x = 1 and the tips of the tail at about x = -1, so that all numbers below
  // fit a fish of any size.
  const auto place = [=](Vector2 at) { return (at - middle) / size; };
  const auto half = [](float x) {  // of its height
    const float along = (x - .2f) / .8f;
    // Half an ellipse around x = .2, at most .40 high, and up to a quarter slimmer towards the
    // mouth. At x = .6, along is .5 and the result about .30. Beyond the ends max() keeps the root
    // from going negative.
    return .40f * std::sqrt(std::max(1 - along * along, 0.f)) * (x > .2f ? 1 - .25f * along : 1);
  };
  const auto outline = [=](Vector2 at) {
    const auto [x, y] = place(at);
    const float body = std::max(std::abs(x - .2f) - .8f, (std::abs(y) - half(x)) * .8f);
    const float reach = .1f + (-x - .45f) * .9f;
    // The tail widens backwards and is forked: it ends at x = -.825 in the middle, but at -1 where
    // y is .5 away.
    const float tail =
        std::max({x + .4f, -x - 1 + .35f * (.5f - std::abs(y)), std::abs(y) - reach});
    // The fin stands .17 above the back around x = .1 and sinks towards both ends. The `y` in the
    // max() below keeps it to the upper half, as y goes down.
    const float back = half(x) + .17f * mix(1, 0, (std::abs(x - .1f) - .2f) * 4);
    const float fin = std::max({std::abs(x - .1f) - .42f, -y - back, y});
    return std::min({body, tail, fin}) * size;
  };
  canvas.ink(outline, std::max(size / 22, 1.5f), [=](Vector2 at) {
    const auto [x, y] = place(at);
    // Tail and fin are told from the body first and get stripes; what follows is for the body
    // alone.
    if (x < -.5f || std::abs(y) > half(x))
      return shaded(color, .72f + .1f * std::sin((x + y) * 40));
    // An arc around a centre near the mouth; it crosses the middle line at x = .47, just before
    // the scales begin.
    const float gill = std::abs(std::hypot(x - .95f, y) - .48f);
    if (gill < .018f) return shaded(color, .55f);
    const float scales = x < .42f ? .07f * std::sin(x * 34 + std::sin(y * 34)) : 0;
    return shaded(color, 1.05f + y * 1.1f + scales);
  });
  // White first, then the pupil on top, a little nearer to the mouth.
  const Vector2 eye = middle + Vector2{.62f, -.09f} * size;
  canvas.fill(disc(eye, size * .095f), kPaper);
  canvas.fill(disc(eye + Vector2{.02f, 0} * size, size * .055f), kInk);
}

/// From above, as it swims below the water.
Bytes swimmer(Color color) {
  Canvas canvas(128, 128);
  // A scale of 62 leaves room for the rim: the tail ends 60 pixels from the middle, and 3 of ink
  // still fit into the 64.
  const auto place = [&](Vector2 at) { return (at - Vector2{64, 64}) / 62.f; };
  const auto half = [](float x) {
    return .30f * std::pow(std::max(1 - std::abs(x - .25f) / (x > .25f ? .72f : 1.15f), 0.f), .55f);
  };
  canvas.ink(
      [=](Vector2 at) {
        const auto [x, y] = place(at);
        // Only the distance from the middle line counts, so one formula draws both fins and both
        // halves of the tail.
        const float away = std::abs(y), body = std::max(std::abs(x) - .95f, (away - half(x)) * .8f);
        const float fin = std::max({x - .35f, away - half(x) - .30f * (.55f - x) * 1.2f, .02f - x});
        const float tail = std::max({x + .62f, -x - .97f, away - .05f - (-x - .6f) * .75f});
        return std::min({body, fin, tail}) * 62;
      },
      3,
      [=](Vector2 at) {
        const auto [x, y] = place(at);
        // 0 on the middle line, 1 at the flank. The floor of .01 keeps the division valid at the
        // tips, where the body has no width. Below .16 lies the dark stripe of the back.
        const float away = std::abs(y) / std::max(half(x), .01f);
        if (away > 1 || x < -.62f) return shaded(color, .8f);
        return shaded(color, (away < .16f ? .75f : 1.35f - .5f * away) + .06f * std::sin(x * 40));
      });
  for (const float side : {-1.f, 1.f}) canvas.fill(disc({64 + 40, 64 + side * 12}, 4), kInk);
  return canvas.file();
}

// ---- Buttons and bars

/// A round one, lit from above.
void drawButton(Canvas& canvas, Vector2 middle, float radius, Color color) {
  // The shadow hangs below the button by 6% of the radius. That is why the 128 pixel buttons sit
  // at y = 62: with radius 61 the shadow ends near 127.
  canvas.fill(disc(middle + Vector2{0, radius * .06f}, radius), kInk.withAlpha(.45f));
  canvas.fill(disc(middle, radius * .95f), kPaper);
  canvas.fill(disc(middle, radius * .84f), [=](Vector2 at) {
    return shaded(color, 1.18f - .42f * (at.y - middle.y + radius) / (2 * radius));
  });
}

Bytes strikeButton() {
  Canvas canvas(128, 128);
  drawButton(canvas, {64, 62}, 61, kOrange);
  drawFish(canvas, {64, 62}, 36, kPaper);
  return canvas.file();
}

Vector2 wayOf(int turn) {  // from the left, by the top, to the right
  // Steps of .55, about 32 degrees, with turn 2 straight up. Turn 0 gives about {-.89, -.45}, to
  // the left and slightly up. The length is 1, as arrow() demands.
  const float angle = float(turn - 2) * .55f;
  return {std::sin(angle), -std::cos(angle)};
}
Bytes arrowButton(Color color, int turn) {
  Canvas canvas(128, 128);
  drawButton(canvas, {64, 62}, 61, color);
  canvas.fill(arrow({64, 66}, wayOf(turn), 46), kInk.withAlpha(.35f));
  canvas.fill(arrow({64, 62}, wayOf(turn), 46), kPaper);
  return canvas.file();
}

Bytes reel() {
  Canvas canvas(128, 128);
  const Vector2 middle{64, 64};
  canvas.fill(disc(middle, 62), kInk);
  canvas.fill(disc(middle, 57),
              [](Vector2 at) { return shaded(rgb(0xC9D2DA), 1.2f - at.y / 200); });
  canvas.fill(ring(middle, 40, 14), kSea);
  for (int i = 0; i < 3; ++i) {
    // 2.094 is a third of a full turn. The hub comes last and hides where the three spokes meet.
    const float angle = float(i) * 2.094f;
    canvas.fill(line(middle, middle + Vector2{std::sin(angle), std::cos(angle)} * 54.f, 7), kInk);
  }
  canvas.ink(disc(middle, 13), 3, [](Vector2) { return kOrange; });
  return canvas.file();
}

/// The more to its middle, the better the moment.
void drawGauge(Canvas& canvas, Vector2 middle, Vector2 half) {
  // A corner as large as half the height makes the ends semicircles, and the second box leaves a
  // pale border of 3 pixels.
  canvas.fill(box(middle, half, half.y), kPaper);
  canvas.fill(box(middle, half - Vector2{3, 3}, half.y - 3), [=](Vector2 at) {
    const float away = std::abs(at.x - middle.x) / half.x;
    return shaded(lerp(rgb(0x3C6E8C), kInk, away), 1.08f - .2f * (at.y - middle.y) / half.y);
  });
}
void drawMark(Canvas& canvas, Vector2 middle, Vector2 half) {  // a float
  // The shape is made smaller by just the rim that ink() adds, so the whole mark fills `half`
  // exactly. It must stand upright, with half.x no larger than half.y, for the ends to be round.
  canvas.ink(box(middle, half - Vector2{1.5f, 1.5f}, half.x - 1.5f), 1.5f, [=](Vector2 at) {
    const float down = (at.y - middle.y) / half.y;
    return std::abs(down) < .12f ? kPaper : down < 0 ? rgb(0xE4483A) : kOrange;
  });
}
template <auto draw>
Bytes alone(int width, int height) {
  Canvas canvas(width, height);
  // The middle of a canvas is also half its size, so it serves as both arguments: for 500 by 32
  // both are {250, 16}.
  draw(canvas, canvas.middle(), canvas.middle());
  return canvas.file();
}

// ---- The sea of the fight

/// Goes on above its upper edge.
Color water(Vector2 at, float side) {
  // One full turn per `side`. Inside the sines x and y have whole factors only, so the pattern
  // repeats after `side` pixels without a seam; a factor such as 1.5 would break that.
  const float x = at.x / side * 6.2832f, y = at.y / side * 6.2832f;
  const float waves =
      std::sin(3 * x + 1.4f * std::sin(2 * y)) + std::sin(4 * y + 1.7f * std::sin(2 * x + y));
  // Foam lies only where the waves are within .2 of zero, and strongest at zero, which draws thin
  // bright lines.
  const float light = mix(0, 1, 1 - std::abs(waves) * 5);
  return lerp(shaded(kSea, 1 + .05f * waves), kFoam, light * .38f);
}
Bytes sea() {
  return painted(256, 256, [](int x, int y) { return water({float(x), float(y)}, 256); });
}

/// Rope around it; below lies the beach, to which the fish is drawn.
Bytes frame() {
  // Each box covers the middle of the one before. Of the rope only the 7.5 pixels between 116.5
  // and 124 stay visible, and the inside ends up as solid ink, not as a hole.
  Canvas canvas(256, 256);
  canvas.fill(box({128, 128}, {127, 127}, 14), kInk);
  canvas.fill(box({128, 128}, {124, 124}, 12), [](Vector2 at) {
    const bool isBeach = at.y > 241 && at.x > 14 && at.x < 242;
    const float twist = std::sin((at.x + at.y) * .55f);
    return isBeach ? kSand : shaded(rgb(0xC8523F), 1 + .22f * twist);
  });
  canvas.fill(box({128, 128}, {116.5f, 116.5f}, 3), kInk);
  return canvas.file();
}

Bytes shore() {
  return painted(320, 32, [](int x, int y) {
    // The waterline wavers between y = 3 and y = 15. Above it the strip is clear, then come 5
    // pixels of foam, then wet sand that dries over the next 8.
    const float edge = 9 + 4 * std::sin(float(x) * .118f) + 2 * std::sin(float(x) * .3f);
    const float in = float(y) - edge;
    if (in < 0) return kFoam.withAlpha(0);
    return in < 5 ? kFoam : lerp(shaded(kSand, .85f), kSand, (in - 5) / 8 > 1 ? 1 : (in - 5) / 8);
  });
}

// ---- What happens is told by a banner

/// A strip of cloth with rays behind it.
Canvas banner(Color color) {
  Canvas canvas(450, 180);
  const auto cloth = [](Vector2 at) {
    // The wave shifts the strip up and down by 5. The painting below uses the same term, so the
    // pale seams follow the cloth; the two must change together.
    const float wave = 5 * std::sin(at.x / 60);
    // The ends are scalloped between 200 and 214 pixels from the middle, which leaves room for the
    // rim of 4 within 225.
    const float end = std::abs(at.x - 225) - 214 + 14 * std::abs(std::sin((at.y - wave) / 16));
    return std::max(std::abs(at.y - 90 - wave) - 56, end);
  };
  canvas.ink(cloth, 4, [=](Vector2 at) {
    const float turn = std::atan2(at.y - 90, at.x - 225);
    const float away = std::abs(at.y - 90 - 5 * std::sin(at.x / 60));
    if (away > 46 && away < 50) return kPaper;
    // The sign changes 24 times around the middle: 12 light rays and 12 plain ones.
    return shaded(color, std::sin(turn * 12) > 0 ? 1.14f : 1);
  });
  return canvas;
}
void splash(Canvas& canvas, Vector2 middle, float size) {
  for (int i = 0; i < 7; ++i) {
    // Seven drops fan out to 1.35 radians on each side of straight up. Odd ones fly less far but
    // are larger.
    const float angle = float(i - 3) * .45f, far = size * (i % 2 ? .9f : 1.15f);
    const Vector2 at = middle + Vector2{std::sin(angle), -std::cos(angle)} * far;
    canvas.ink(disc(at, size * (i % 2 ? .10f : .07f)), 2, [](Vector2) { return kFoam; });
  }
}
void star(Canvas& canvas, Vector2 middle, float size) {
  canvas.ink(
      [=](Vector2 at) {
        const Vector2 from = at - middle;
        // Counts fifths of a turn from straight up, so whole numbers are the five points. The edge
        // lies at `size` there and at .45 of it halfway between: 24 and about 11 for the large
        // stars.
        const float turn = std::atan2(from.x, -from.y) * 5 / 6.2832f;
        const float edge = std::abs(turn - std::round(turn)) * 2;  // 0 at a point, 1 between two
        return (length(from) - size * (1 - .55f * edge)) * .7f;
      },
      2, [](Vector2) { return rgb(0xFFDD5C); });
}

Bytes bite() {
  Canvas canvas = banner(kOrange);
  // The splash goes before the fish, so that the fish leaps out of it.
  splash(canvas, {200, 110}, 84);
  drawFish(canvas, {200, 92}, 74, rgb(0x4E9CC4));
  // Two exclamation marks, each a slanted stroke and a dot.
  for (const float x : {330.f, 362.f}) {
    canvas.ink(line({x + 5, 52}, {x, 98}, 15), 3, [](Vector2) { return kPaper; });
    canvas.ink(disc({x - 2, 122}, 9), 3, [](Vector2) { return kPaper; });
  }
  return canvas.file();
}
Bytes landed() {
  Canvas canvas = banner(rgb(0x4FA65A));
  drawFish(canvas, {225, 90}, 82, kOrange);
  star(canvas, {92, 84}, 24), star(canvas, {358, 84}, 24);
  star(canvas, {130, 122}, 14), star(canvas, {322, 120}, 14);
  return canvas.file();
}
/// A bare hook, and bubbles where the fish was.
Bytes escaped() {
  Canvas canvas = banner(rgb(0x7C8A99));
  canvas.fill(line({170, 36}, {170, 96}, 5), kPaper);
  // The bend of the hook is a ring whose upper half is pushed far outside by the 99. Its sides,
  // 186 - 16 and 186 + 16, meet the shaft at 170 and the barb at 202.
  canvas.fill([](Vector2 at) { return at.y < 96 ? 99.f : ring({186, 96}, 16, 5)(at); }, kPaper);
  canvas.fill(line({202, 96}, {194, 86}, 5), kPaper);
  for (const auto [x, y, size] : {Vector3{250, 112, 13}, {282, 88, 9}, {304, 106, 6}, {322, 80, 5}})
    canvas.fill(ring({x, y}, size, 3), kFoam);
  return canvas.file();
}

// ---- The pages that explain it

Canvas page() {
  Canvas canvas(480, 220);
  canvas.fill(box(canvas.middle(), {239, 109}, 14), [](Vector2 at) {
    return at.y < 88 ? lerp(rgb(0x9FD4F0), kFoam, at.y / 88) : water(at, 220);
  });
  return canvas;
}
/// A finger that presses there.
void press(Canvas& canvas, Vector2 at) {
  // Comes after the button it points to, or the button would cover it.
  canvas.fill(ring(at, 17, 4), kPaper);
  const auto skin = [](Vector2) { return rgb(0xF3CDA8); };
  canvas.ink(line(at + Vector2{4, 5}, at + Vector2{26, 34}, 17), 2.5f, skin);
}
void drawAngler(Canvas& canvas, Vector2 feet) {
  // Later parts cover earlier ones, so the arm lies on the body and the hat on the head. All
  // places count from the feet, with negative y upwards.
  const auto paint = [&](auto shape, Color color) {
    canvas.ink(shape, 2, [=](Vector2) { return color; });
  };
  paint(line(feet + Vector2{-5, -4}, feet + Vector2{-4, -24}, 7), kInk);
  paint(line(feet + Vector2{6, -4}, feet + Vector2{4, -24}, 7), kInk);
  paint(box(feet + Vector2{0, -36}, {11, 16}, 7), rgb(0x3F7D8C));
  paint(line(feet + Vector2{6, -42}, feet + Vector2{24, -46}, 6), rgb(0x3F7D8C));
  paint(disc(feet + Vector2{1, -62}, 12), rgb(0xF3CDA8));
  paint(box(feet + Vector2{0, -72}, {18, 4}, 4), rgb(0xEBCB7A));
  // From the hand to the tip of the rod, and from there the line falls to the float, 122 to the
  // right of the feet.
  canvas.fill(line(feet + Vector2{20, -42}, feet + Vector2{82, -92}, 4), rgb(0x7A4A2C));
  canvas.fill(line(feet + Vector2{82, -92}, feet + Vector2{122, 6}, 1.5f), kPaper);
  drawMark(canvas, feet + Vector2{122, 8}, {5, 11});
}

/// Where one stands, and the button that begins.
Bytes firstPage() {
  Canvas canvas = page();
  // The island is a wide ellipse, as x counts only .67. The max() with the shape of the page keeps
  // it within the rounded corners.
  canvas.fill(
      [](Vector2 at) {
        return std::max(length((at - Vector2{60, 240}) * Vector2{.67f, 1}) - 110,
                        box({240, 110}, {239, 109}, 14)(at));
      },
      [](Vector2 at) { return at.y < 146 ? kSand : rgb(0x86B84C); });
  drawAngler(canvas, {120, 158});
  drawButton(canvas, {380, 130}, 46, kOrange);
  drawFish(canvas, {380, 130}, 26, kPaper);
  press(canvas, {396, 148});
  return canvas.file();
}
/// The mark in the middle of the bar.
Bytes secondPage() {
  Canvas canvas = page();
  drawGauge(canvas, {240, 62}, {190, 16});
  canvas.fill(box({240, 62}, {38, 11}, 11), kPaper);
  drawMark(canvas, {240, 62}, {7, 24});
  // The left arrow gets {1, 0} and the right one {-1, 0}, so both point to the middle.
  for (const float side : {-1.f, 1.f})
    canvas.fill(arrow({240 + side * 110, 62}, {-side, 0}, 15), kFoam);
  drawButton(canvas, {240, 152}, 46, kOrange);
  drawFish(canvas, {240, 152}, 26, kPaper);
  press(canvas, {258, 170});
  return canvas.file();
}
/// A fish, and among the arrows the one of its colour.
Bytes thirdPage() {
  // Same colours in the same order as the arrow buttons in pictures(), turns 0 to 4. The fish
  // takes number 3, and press() below touches that button, so these three must agree.
  constexpr Color kColors[] = {rgb(0xD8503E), rgb(0xE9C440), rgb(0x9AA4AE), rgb(0x5DB35A),
                               rgb(0x9A5CC8)};
  Canvas canvas = page();
  drawFish(canvas, {240, 62}, 62, kColors[3]);
  for (int i = 0; i < 5; ++i) {
    // Sets the buttons in a slight arch: y is 156 in the middle, 160 beside it and 164 at the
    // ends.
    const Vector2 at{240 + float(i - 2) * 84, 164 - (i == 2                 ? 8.f
                                                     : std::abs(i - 2) == 1 ? 4.f
                                                                            : 0)};
    drawButton(canvas, at, 33, kColors[i]);
    canvas.fill(arrow(at, wayOf(i), 24), kPaper);
  }
  press(canvas, {332, 168});
  return canvas.file();
}

Archives pictures(const Keys&) {
  // Each colour goes to one arrow button and one swimmer, which pairs them; a change here must
  // also reach kColors in thirdPage().
  constexpr Color kGrey = rgb(0x9AA4AE), kYellow = rgb(0xE9C440), kRed = rgb(0xD8503E),
                  kGreen = rgb(0x5DB35A), kPurple = rgb(0x9A5CC8);
  Entries files;
  for (auto& [name, picture] : std::initializer_list<std::pair<const char*, Bytes>>{
           {"fish_gauge", alone<drawGauge>(500, 32)},
           {"fish_bar", alone<drawMark>(15, 48)},
           {"fish_button", strikeButton()},
           {"fish_reel", reel()},
           {"fish_danger", frame()},
           {"fish_sea", sea()},
           {"fish_finish_zone", shore()},
           {"fish_cutin", bite()},
           {"fish_icon", landed()},
           {"fish_miss", escaped()},
           {"arrow_04", arrowButton(kRed, 0)},
           {"arrow_00", arrowButton(kYellow, 1)},
           {"arrow_01", arrowButton(kGrey, 2)},
           {"arrow_02", arrowButton(kGreen, 3)},
           {"arrow_03", arrowButton(kPurple, 4)},
           {"fish_filter_gray", swimmer(kGrey)},
           {"fish_filter_yellow", swimmer(kYellow)},
           {"fish_filter_orenge", swimmer(kRed)},
           {"fish_filter_green", swimmer(kGreen)},
           {"fish_filter_parple", swimmer(kPurple)},
           {"fish_help_0", firstPage()},
           {"fish_help_1", secondPage()},
           {"fish_help_2", thirdPage()},
       })
    files[fmt::format("ui/island/{}.dat", name)] = picture;
  return {{"ui.zip", files}};
}
const auto fishingPictures = archives<pictures>();

}  // namespace
}  // namespace morva::sample
