/*
 * Lofts a head and paints the whole face onto it, so eyes, brows and mouth are colour and not
 * shape. makeFace hands a FacePaint to addPainted together with the loft, then writes model and
 * bitmap from the same Sculpture. For each spot FacePaint tries eye, brow, mouth, nose and
 * freckles in that order; the first match wins, and what is left becomes skin with some blush. The
 * features are placed in the loft's own units, so whoever moves its rings has to move them too.
 */
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

constexpr Rect kWhole{1, 1, 253, 253};

// The tiny first and last rings draw the shape together at chin and crown. The jaw factor narrows
// the sides only up to y 1.950, where .178 becomes about .166 for a woman.
Loft headLoft(bool woman) {
  float jaw = woman ? .93f : 1.f;
  auto ring = [](float y, float z, float side, float front, float back) {
    return Loft::Ring{{0, y, z}, side, front, back, Head};
  };
  return {
      .rings = {ring(1.840f, .080f, .010f, .010f, .010f),
                ring(1.850f, .080f, .055f * jaw, .065f, .07f),
                ring(1.895f, .050f, .125f * jaw, .125f, .13f),
                ring(1.950f, .020f, .178f * jaw, .170f, .17f),
                ring(2.030f, .000f, .218f, .200f, .21f), ring(2.120f, .000f, .236f, .212f, .235f),
                ring(2.220f, .000f, .238f, .215f, .24f), ring(2.320f, .000f, .212f, .190f, .22f),
                ring(2.400f, .000f, .150f, .130f, .16f), ring(2.440f, .000f, .010f, .010f, .01f)},
      .sides = 12,
      .frontShare = .78f};
}

float ellipse(Vector2 at, Vector2 size) { return length(Vector2{at.x / size.x, at.y / size.y}); }

class FacePaint {
 public:
  FacePaint(const Face& face, bool woman) : _face(face), _woman(woman) {}

  Color operator()(const Spot& spot) const {
    Color skin = litSkin(kSkin, spot);
    float hair = std::clamp((spot.at.y - 2.13f) / .09f, 0.f, 1.f);
    skin = lerp(skin, skin * Color{.80f, .66f, .70f}, hair);
    // The tests below look at x and y only, so without this the face would appear on the back of
    // the head too.
    if (std::abs(spot.around) > .5f) return skin;
    Vector2 at{std::abs(spot.at.x), spot.at.y};  // both halves are alike
    if (auto eye = eyeColor(at, spot.at.x > 0)) return *eye;
    // browAt sets no ends to the brow; this ellipse cuts it off at x .031 and .155.
    if (ellipse(at - Vector2{.093f, 2.150f}, {.062f, .05f}) < 1 && browAt(at)) return _face.brows;
    if (auto mouth = mouthColor(at)) return *mouth;
    if (at.x < .008f && std::abs(at.y - 1.985f) < .008f) return skin * Color{.82f, .66f, .62f};
    if (freckleAt(at)) return skin * Color{.84f, .66f, .56f};
    float blush = std::clamp(1 - ellipse(at - Vector2{.145f, 1.985f}, {.05f, .03f}), 0.f, 1.f);
    return lerp(skin, skin * Color{1, .72f, .68f}, blush * (_woman ? .9f : .5f));
  }

 private:
  std::optional<Color> eyeColor(Vector2 at, bool left) const {
    Vector2 center{.095f, 2.055f};
    Vector2 size{.052f, (_woman ? .062f : .052f) * _face.open};
    Vector2 from = at - center;
    // A positive slant lifts the outer corner: with .2, the eye's axis lies .01 higher at .05 from
    // the centre.
    from.y -= from.x * _face.slant;
    float white = ellipse(from, size);
    // The upper lash is a thick bow that runs out to the side.
    float lid = size.y * std::sqrt(std::max(0.f, 1 - std::pow(from.x / (size.x * 1.15f), 2.f)));
    // The lash reaches past the white, so it is tested first. Beyond 1.15 half-widths the root
    // would get a negative number; max holds the lid at 0 there.
    bool lash = from.y > lid - .016f && from.y < lid + .006f && std::abs(from.x) < size.x * 1.12f;
    if (lash) return Color{.16f, .10f, .12f};
    if (white > 1) return {};
    float iris = ellipse(from - Vector2{-.002f, -.002f}, {.036f, size.y * .93f});
    // Both eyes share mirrored coordinates, so the sign is turned for one of them: the shine sits
    // .012 towards negative x in both.
    Vector2 shine = from - Vector2{left ? -.012f : .012f, .022f};
    if (ellipse(shine, {.011f, .013f}) < 1) return Color{1, 1, 1};
    if (iris > 1)
      return lerp(Color{.97f, .97f, 1}, Color{.72f, .72f, .84f}, from.y > .02f ? .9f : 0);
    if (iris > .86f) return _face.eyes * Color{.35f, .3f, .4f};
    if (ellipse(from - Vector2{-.002f, .004f}, {.015f, .024f}) < 1)
      return _face.eyes * Color{.2f, .18f, .28f};
    float up = (from.y + size.y) / (2 * size.y);
    return lerp(lerp(_face.eyes, Color{1, 1, 1}, .38f), _face.eyes * Color{.5f, .45f, .55f}, up);
  }
  bool browAt(Vector2 at) const {
    float bow =
        2.150f + (at.x - .085f) * _face.slant * 1.5f - std::pow((at.x - .085f) / .06f, 2.f) * .014f;
    return std::abs(at.y - bow) < (_woman ? .006f : .009f);
  }
  std::optional<Color> mouthColor(Vector2 at) const {
    constexpr Color kLips{.62f, .25f, .25f}, kTongue{.90f, .48f, .46f}, kInside{.52f, .16f, .20f};
    if (_face.mouth == Mouth::Laugh) {
      Vector2 from = at - Vector2{0, 1.935f};
      if (from.y > 0 || ellipse(from, {.032f, .034f}) > 1) return {};
      return from.y < -.018f ? kTongue : kInside;
    }
    float wide = _face.mouth == Mouth::Smile ? .034f : .022f;
    // A smile lifts its corners: at x .034 the line is about .0058 higher than in the middle.
    float line = 1.925f + at.x * at.x * (_face.mouth == Mouth::Smile ? 5.f : 0.f);
    if (at.x < wide && std::abs(at.y - line) < .0045f) return kLips;
    return {};
  }
  bool freckleAt(Vector2 at) const {
    constexpr Vector2 kFreckles[] = {
        {.105f, 1.975f}, {.128f, 1.988f}, {.150f, 1.972f}, {.133f, 1.962f}, {.165f, 1.992f},
    };
    return _face.freckles && std::ranges::any_of(kFreckles, [&](Vector2 freckle) {
             return ellipse(at - freckle, {.0045f, .0045f}) < 1;
           });
  }

  // Held by reference, so the Face has to live as long as the painter.
  const Face& _face;
  bool _woman;
};

}  // namespace

PersonPart makeFace(Gender gender, const Face& face) {
  bool woman = gender == Gender::Woman;
  Sculpture head(personBones());
  head.addPainted(headLoft(woman), kWhole, FacePaint(face, woman));
  return {writeMbac(head.model(), kPersonUnits), writeBitmap(head.texture())};
}

}  // namespace morva::sample
