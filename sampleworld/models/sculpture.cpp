/*
 * Builds a figure's skin from lofts and paints its texture so that both fit each other. A place on
 * a skin is told by two numbers, `around` and `along`: ringAt and pointOn turn them into a point,
 * toTexture and fromTexture into a column of the picture and back. Sculpture::add lays vertices
 * and faces that way, while paint goes over the texels and asks where each one lies. Both need the
 * same loft and rectangle, and a loft needs at least two rings.
 */
#include "sampleworld/models/sculpture.h"

namespace morva::sample {
namespace {

using Ring = Loft::Ring;

// Mixes the shape alone. The bones stay at their defaults, so the result serves to find places,
// not to bind vertices.
Ring between(const Ring& a, const Ring& b, float t) {
  auto mix = [t](float x, float y) { return x + (y - x) * t; };
  return {lerp(a.at, b.at, t), mix(a.side, b.side), mix(a.front, b.front), mix(a.back, b.back)};
}

Ring ringAt(const Loft& loft, float along) {
  float at = std::clamp(along, 0.f, 1.f) * float(loft.rings.size() - 1);
  // Stopping at the last ring but one leaves a pair to mix even at the end. With five rings, .6
  // gives 2.4, which is rings 2 and 3 mixed by .4.
  size_t below = std::min(size_t(at), loft.rings.size() - 2);
  return between(loft.rings[below], loft.rings[below + 1], at - float(below));
}

Vector3 pointOn(const Loft& loft, const Ring& ring, float around) {
  Vector3 side = normalized(cross(loft.axis, loft.front));
  float angle = (loft.isBox ? around + .25f : around) * kPi;
  float across = std::sin(angle), depth = std::cos(angle);
  // Dividing by the longer part pushes the circle out to a square. Through the eighth of a turn
  // added above, the vertices of a box with four sides fall on its corners.
  if (loft.isBox) {
    float longer = std::max(std::abs(across), std::abs(depth));
    across /= longer, depth /= longer;
  }
  return ring.at + side * (across * ring.side) +
         loft.front * (depth * (depth > 0 ? ring.front : ring.back));
}

Vector3 normalOn(const Loft& loft, const Spot& spot) {
  constexpr float kAround = .06f;
  float along = .5f / float(loft.rings.size() - 1);
  auto at = [&](float a, float b) {
    return pointOn(loft, ringAt(loft, spot.along + b), spot.around + a);
  };
  Vector3 across = at(kAround, 0) - at(-kAround, 0), up = at(0, along) - at(0, -along);
  Vector3 normal = normalized(cross(up, across));
  Vector3 outwards = spot.at - ringAt(loft, spot.along).at;
  // Which way the cross product points depends on the loft's shape, so the ring's middle decides
  // what is outside.
  return dot(normal, outwards) < 0 ? -normal : normal;
}

// The texture's width is shared out between front and back as the loft asks.
float toTexture(const Loft& loft, float around) {
  // With a share of .7, `around` .5 becomes .7 and lands at .85, which leaves .15 at each edge for
  // the back.
  float part = std::abs(around), share = loft.frontShare;
  part = part < .5f ? part * 2 * share : share + (part * 2 - 1) * (1 - share);
  return .5f + std::copysign(part / 2, loft.mirrored ? -around : around);
}
// Undoes toTexture and has to change along with it, or paint would colour other places than the
// faces show.
float fromTexture(const Loft& loft, float x) {
  float around = (x - .5f) * 2, part = std::abs(around), share = loft.frontShare;
  part = part < share ? part / share / 2 : .5f + (part - share) / (1 - share) / 2;
  return std::copysign(part, loft.mirrored ? -around : around);
}

}  // namespace

Loft mirrored(Loft loft, std::span<const int> otherBones) {
  auto other = [&](int bone) { return bone < 0 ? bone : otherBones[size_t(bone)]; };
  loft.axis.x = -loft.axis.x, loft.front.x = -loft.front.x;
  // The side direction, worked out from axis and front, keeps its sign in x, so the texture has to
  // run the other way to stay with the limb.
  loft.mirrored = !loft.mirrored;
  for (auto& ring : loft.rings) {
    ring.at.x = -ring.at.x;
    ring.bone = other(ring.bone), ring.leftBone = other(ring.leftBone);
    // What lay at x > 0 now lies below 0, so the two bones change places too.
    if (ring.leftBone >= 0) std::swap(ring.bone, ring.leftBone);
  }
  return loft;
}

Sculpture::Sculpture(std::vector<FigureModel::Bone> bones, int textureSize)
    : _model{.bones = std::move(bones)}, _texture(textureSize, textureSize) {}

void Sculpture::add(const Loft& loft, const Rect& texels) {
  int first = int(_model.vertices.size()), row = loft.sides + 1;
  for (auto& ring : loft.rings)
    for (int i = 0; i < row; ++i) {
      Vector3 at = pointOn(loft, ring, float(i) / float(loft.sides) * 2 - 1);
      // The small threshold keeps vertices on the middle line with `bone`, whatever rounding does
      // to their x.
      bool left = ring.leftBone >= 0 && at.x > 1e-4f;
      _model.vertices.push_back({at, left ? ring.leftBone : ring.bone});
    }

  int rows = int(loft.rings.size());
  auto corner = [&](int ring, int i) -> FigureModel::Corner {
    float x = toTexture(loft, float(i) / float(loft.sides) * 2 - 1);
    float y = 1 - float(ring) / float(rows - 1);
    return {first + ring * row + i, {texels.x + x * texels.width, texels.y + y * texels.height}};
  };
  auto addFace = [&](FigureModel::Corner a, FigureModel::Corner b, FigureModel::Corner c) {
    auto at = [&](auto& corner) { return _model.vertices[size_t(corner.vertex)].at; };
    // Where a ring shrinks to a point, one of the two triangles has no area and is left out.
    if (length(cross(at(b) - at(a), at(c) - at(a))) > 1e-7f) _model.faces.push_back({{a, b, c}});
  };
  for (int ring = 0; ring + 1 < rows; ++ring)
    for (int i = 0; i < loft.sides; ++i) {
      addFace(corner(ring, i), corner(ring, i + 1), corner(ring + 1, i));
      addFace(corner(ring, i + 1), corner(ring + 1, i + 1), corner(ring + 1, i));
    }
}

void Sculpture::paint(const Loft& loft, const Rect& texels, const Paint& paint) {
  constexpr int kSamples = 3;     // each way
  constexpr float kReach = 1.6f;  // a little into the neighbours, which softens edges
  constexpr int kMargin = 1;      // around the piece, for what rounding lets in
  auto cut = [](float value) { return std::clamp(value, 0.f, 1.f); };
  int right = std::min(int(texels.right()) + kMargin, _texture.width);
  int bottom = std::min(int(texels.top()) + kMargin, _texture.height);
  for (int y = std::max(int(texels.y) - kMargin, 0); y < bottom; ++y)
    for (int x = std::max(int(texels.x) - kMargin, 0); x < right; ++x) {
      Color sum{0, 0, 0, 0};
      auto spotAt = [&](float dx, float dy) {
        Spot spot;
        // Cutting to the piece lets the margin and samples that reach outside repeat its edge.
        spot.around = fromTexture(loft, cut((float(x) + dx - texels.x) / texels.width));
        spot.along = 1 - cut((float(y) + dy - texels.y) / texels.height);
        spot.at = pointOn(loft, ringAt(loft, spot.along), spot.around);
        return spot;
      };
      Vector3 normal = normalOn(loft, spotAt(.5f, .5f));
      for (int sample = 0; sample < kSamples * kSamples; ++sample) {
        // Gives about -.03, .5 and 1.03, so the outer samples lie just past the texel.
        auto place = [](int i) { return .5f + kReach * ((float(i) + .5f) / kSamples - .5f); };
        Spot spot = spotAt(place(sample % kSamples), place(sample / kSamples));
        spot.normal = normal;
        Color color = paint(spot);
        sum.r += color.r, sum.g += color.g, sum.b += color.b, sum.a += color.a;
      }
      constexpr float share = 1.f / (kSamples * kSamples);
      _texture.at(x, y) = {sum.r * share, sum.g * share, sum.b * share, sum.a * share};
    }
}

Bytes writeFigureFile(const Sculpture& shape, const FigureMotion& motion) {
  return writeFigureFile(writeBitmap(shape.texture()), writeMbac(shape.model(), kFigureUnits),
                         writeMtra(motion, kFigureUnits));
}

Color lit(Color color, const Spot& spot, Color shadow) {
  // From above; the sides are a little darker, so that limbs look round from wherever one looks.
  float light = .43f + .40f * spot.normal.y + .25f * std::abs(spot.normal.z);
  // A normal straight up gives .83 and the full colour, one straight down .03 and the full shadow,
  // one along x .43 and about a third of the way.
  float edge = std::clamp((light - .28f) / .38f, 0.f, 1.f);
  return lerp(color * shadow, color, edge * edge * (3 - 2 * edge));
}

}  // namespace morva::sample
