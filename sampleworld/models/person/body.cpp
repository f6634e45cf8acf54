/*
 * Builds a person's body, without the head, as one sculpture with one texture. The gender picks
 * the measures and the cut of the clothes, the outfit picks the colours. The constructor adds
 * torso, neck, coat, arms, thumbs and legs, after which the model and texture are written out.
 * Limbs are modelled for the left side and mirrored to the right, and rings at the joints change
 * from one bone to the next so that the skin bends with them.
 */
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

// Pieces of the texture.
constexpr Rect kTorso{1, 1, 158, 92}, kCoat{1, 97, 158, 46}, kNeck{163, 1, 90, 26},
    kArm{163, 31, 90, 76}, kHand{163, 111, 44, 32}, kLeg{1, 147, 120, 58}, kBoot{125, 147, 128, 58},
    kCuff{1, 209, 120, 16};

// The first five are half widths, or for the bust the depth in front, that go straight into the
// torso's rings; the last two are factors for the thickness of arms and legs.
struct Build {  // what tells men from women
  float shoulders, chest, bust, waist, hips, arms, legs;
};
constexpr Build kMan{.185f, .175f, .118f, .140f, .158f, 1.f, 1.f};
constexpr Build kWoman{.150f, .146f, .140f, .112f, .170f, .84f, .95f};

// The way round a loft is 0 in the middle of the front, so this takes in half of the circle.
bool front(const Spot& spot) { return std::abs(spot.around) < .5f; }

// Darkens towards a height where something lies above, like a coat over trousers.
Color under(Color color, float distance, float reach) {
  // Full shade at the covering edge, none from reach onwards. With a distance of .04 and a reach
  // of .08 the shade is .5, and the colour goes .5 * .8 = .4 of the way to the dark one. Distances
  // below 0 count as 0.
  float shade = std::clamp(1 - distance / reach, 0.f, 1.f);
  return lerp(color, color * Color{.55f, .5f, .66f}, shade * .8f);
}

// Complete once constructed: the adding methods run in the constructor, and files() just writes
// out the result.
class Body {
 public:
  Body(Gender gender, const Outfit& outfit)
      : _outfit(outfit),
        _woman(gender == Gender::Woman),
        _build(_woman ? kWoman : kMan),
        _body(personBones()) {
    addTorso(), addNeck(), addCoat(), addArms(), addThumbs(), addLegs();
  }
  PersonPart files() const {
    return {writeMbac(_body.model(), kPersonUnits), writeBitmap(_body.texture())};
  }

 private:
  void addTorso() {
    auto& b = _build;
    // Rings run from the crotch to the neck. Those up to 1.16 follow the hips and those from 1.27
    // the spine, so the body bends at the waist between them. In-between rings average their
    // neighbours' measures, so one change to a build stays smooth.
    Loft torso{.rings = {{{0, .95f, 0}, .02f, .02f, .02f, Hips},
                         {{0, .98f, 0}, .10f, .09f, .10f, Hips},
                         {{0, 1.06f, 0}, b.hips, .115f, .125f, Hips},
                         {{0, 1.16f, 0}, (b.hips + b.waist) / 2, .105f, .11f, Hips},
                         {{0, 1.27f, 0}, b.waist, .095f, .095f, Spine},
                         {{0, 1.40f, 0}, (b.waist + b.chest) / 2, (b.bust + .1f) / 2, .105f, Spine},
                         {{0, 1.52f, 0}, b.chest, b.bust, .115f, Spine},
                         {{0, 1.64f, 0}, b.shoulders, .105f, .11f, Spine},
                         {{0, 1.715f, 0}, b.shoulders * .80f, .08f, .09f, Spine},
                         {{0, 1.77f, 0}, .065f, .06f, .065f, Spine}},
               .sides = 12,
               .frontShare = .6f};
    _body.addPainted(torso, kTorso, [&](const Spot& spot) { return lit(torsoColor(spot), spot); });
  }

  Color torsoColor(const Spot& spot) const {
    auto [x, y, z] = spot.at;
    float side = std::abs(x);
    // The tests climb from trousers to belt to coat, and each relies on the ones before it having
    // returned.
    if (y < 1.13f) return under(_outfit.legs, 1.13f - y, .08f);
    if (y < 1.20f) {  // a belt
      bool buckle = front(spot) && side < .032f;
      // The hole shows the belt's leather through the buckle, which leaves a frame of trim.
      bool hole = side < .018f && std::abs(y - 1.165f) < .017f;
      return buckle && !hole ? _outfit.trim : _outfit.leather;
    }
    // The neckline: .012 to each side up to a height of 1.34, then widening, to .081 at 1.64.
    float opening = .012f + std::max(0.f, y - 1.34f) * .23f;
    if (front(spot) && side < opening) {
      // A button each .07 of height, as long as it falls within the opening.
      bool button = side < .008f && std::fmod(y, .07f) < .018f;
      return button ? _outfit.trim : under(_outfit.shirt, opening - side, .02f);
    }
    if (front(spot) && side < opening + .018f) return _outfit.trim;
    if (!front(spot) && side < .005f) return _outfit.main * Color{.7f, .65f, .78f};  // a seam
    // A strip across the back that climbs to the sides: at 1.60 in the middle, at 1.625 when .1
    // away from it.
    if (!front(spot) && std::abs(y - 1.60f - side * .25f) < .008f) return _outfit.trim;
    // The second factor fades to nothing .08 above and below 1.26, so folds appear at the waist
    // and nowhere else.
    float fold =
        std::sin((y + side * .6f) * 62) * std::clamp(1 - std::abs(y - 1.26f) / .08f, 0.f, 1.f);
    return fold > .45f ? _outfit.main * Color{.82f, .77f, .87f} : _outfit.main;
  }

  void addNeck() {
    // The lower ring follows the spine and the upper one the head, so the neck stretches when the
    // head turns.
    Loft neck{.rings = {{{0, 1.74f, 0}, .062f, .055f, .06f, Spine},
                        {{0, 1.88f, .01f}, .055f, .05f, .055f, Head}},
              .sides = 8};
    _body.addPainted(neck, {kNeck.x, kNeck.y, 40, kNeck.height}, [&](const Spot& spot) {
      return litSkin(under(kSkin, 1.88f - spot.at.y, .1f), spot);
    });
    Loft scarf{.rings = {{{0, 1.69f, .005f}, .120f, .105f, .105f, Spine},
                         {{0, 1.73f, .01f}, .135f, .125f, .115f, Spine},
                         {{0, 1.78f, .01f}, .115f, .105f, .095f, Spine},
                         {{0, 1.79f, .01f}, .070f, .065f, .060f, Spine}},
               .sides = 10};
    // Neck and scarf divide kNeck: the neck takes the first 40, the scarf 46 from 44 on, which
    // ends exactly at the width of 90.
    _body.addPainted(scarf, {kNeck.x + 44, kNeck.y, 46, kNeck.height}, [&](const Spot& spot) {
      float fold = std::sin(spot.along * 14 + spot.around * 5);
      return lit(fold > .75f ? _outfit.scarf * Color{.75f, .7f, .8f} : _outfit.scarf, spot);
    });
  }

  // What hangs from the belt swings with the legs.
  void addCoat() {
    float wide = _woman ? 1.25f : 1.f, low = _woman ? .80f : .84f;
    // The two lower rings name both upper legs, the two upper ones just the hips, so the hem moves
    // while the waist keeps still. The ring at .95 takes half of the woman's extra width, which
    // leads over to the wide hem.
    Loft coat{
        .rings = {{{0, low, 0}, .215f * wide, .175f * wide, .185f * wide, RightUpLeg, LeftUpLeg},
                  {{0, .95f, 0}, .210f * (wide + 1) / 2, .16f, .17f, RightUpLeg, LeftUpLeg},
                  {{0, 1.07f, 0}, _build.hips + .045f, .135f, .145f, Hips},
                  {{0, 1.17f, 0}, (_build.hips + _build.waist) / 2 + .01f, .115f, .12f, Hips}},
        .sides = 12,
        .frontShare = .5f};
    _body.addPainted(coat, kCoat, [&, low](const Spot& spot) {
      float side = std::abs(spot.at.x), up = spot.at.y - low;
      // The man's coat gapes more towards the hem: .015 at a height of 1.14, .063 at .84. The
      // woman's skirt is closed, so the tests that use this are skipped for her.
      float opening = .015f + (1.14f - spot.at.y) * .16f;
      if (!_woman && front(spot) && side < opening)
        return lit(under(_outfit.legs, opening - side, .05f), spot);
      bool edge = up < .030f || (!_woman && front(spot) && side < opening + .018f);
      if (edge) return lit(_outfit.trim, spot);
      // The distance to the nearest pleat, as a share of the space between two. At the front the
      // remainder of 20.5 is .5, which gives 0, so a pleat lies right in the middle; the 20 keeps
      // the number positive all the way round. A factor of 9 makes 18 pleats, one of 4 makes 8.
      float pleat = std::abs(std::fmod(spot.around * (_woman ? 9.f : 4.f) + 20.5f, 1.f) - .5f);
      Color cloth = _outfit.main;
      if (pleat < (_woman ? .14f : .04f)) cloth = cloth * Color{.78f, .73f, .84f};
      return lit(under(cloth, 1.17f - spot.at.y, .05f), spot);
    });
  }

  void addArms() {
    Vector3 shoulder = personBoneAt(LeftArm), elbow = personBoneAt(LeftForeArm),
            wrist = personBoneAt(LeftHand);
    // Ring places come from the skeleton's joints, so the arm follows if those are moved.
    Vector3 axis = normalized(wrist - shoulder);
    float w = _build.arms;
    auto ring = [&](Vector3 at, float size, int bone) {
      return Loft::Ring{at, size * w, size * w, size * w, bone};
    };
    // The rings go from the wrist up, which is why the loft's axis is turned round. The last two
    // lie beyond the joint, inside the torso, and follow the shoulder's bone, so a raised arm does
    // not open a hole.
    Loft arm{.rings = {ring(wrist - axis * .01f, .040f, LeftForeArm),
                       ring(lerp(elbow, wrist, .6f), .052f, LeftForeArm),
                       ring(lerp(elbow, wrist, .12f), .056f, LeftForeArm),
                       ring(lerp(shoulder, elbow, .85f), .058f, LeftArm),
                       ring(lerp(shoulder, elbow, .40f), .068f, LeftArm),
                       ring(lerp(shoulder, elbow, .08f), .078f, LeftArm),
                       ring(shoulder - axis * .055f + Vector3{-.03f, 0, 0}, .055f, LeftShoulder),
                       ring(shoulder - axis * .085f + Vector3{-.05f, 0, 0}, .01f, LeftShoulder)},
             .sides = 8,
             .axis = -axis,
             .front = {0, 0, 1}};
    addBoth(arm, kArm, [&](const Spot& spot) {
      // Counts from the shoulder instead of the wrist. The woman's sleeve ends in a trim from .52
      // to .56 with bare skin below, the man's at .78, followed by trim and a leather cuff.
      float down = 1 - spot.along;
      if (_woman && down > .56f) return litSkin(kSkin, spot);
      if (_woman && down > .52f) return lit(_outfit.trim, spot);
      if (!_woman && down > .78f) return lit(down < .81f ? _outfit.trim : _outfit.leather, spot);
      return lit(_woman ? _outfit.shirt : _outfit.main, spot);
    });
    // Sizes are not multiplied by the build, so both have the same hands. The last ring follows
    // the forearm and reaches into the sleeve, which hides the joint.
    Loft hand{.rings = {{wrist + axis * .170f, .012f, .022f, .022f, LeftHand},
                        {wrist + axis * .135f, .024f, .046f, .042f, LeftHand},
                        {wrist + axis * .070f, .030f, .054f, .046f, LeftHand},
                        {wrist + axis * .015f, .029f, .038f, .034f, LeftHand},
                        {wrist - axis * .02f, .030f, .034f, .034f, LeftForeArm}},
              .sides = 6,
              .axis = -axis,
              .front = {0, 0, 1}};
    addBoth(hand, kHand, [&](const Spot& spot) {
      // From the fingertips up to .45 the skin is bare on both; above that the man wears leather.
      return _woman || spot.along < .45f ? litSkin(kSkin, spot) : lit(_outfit.leather, spot);
    });
  }

  void addThumbs() {
    Vector3 wrist = personBoneAt(LeftHand);
    Loft thumb{.rings = {{wrist + Vector3{.02f, -.125f, .065f}, .008f, .008f, .008f, LeftHand},
                         {wrist + Vector3{.02f, -.085f, .058f}, .017f, .017f, .017f, LeftHand},
                         {wrist + Vector3{.012f, -.030f, .022f}, .018f, .018f, .018f, LeftHand}},
               .sides = 4};
    // Thumbs have no paint of their own: they show a strip 10 high from the hand's picture.
    _body.add(thumb, {kHand.x, kHand.y, kHand.width, 10});
    _body.add(rightSide(thumb), {kHand.x, kHand.y, kHand.width, 10});
  }

  void addLegs() {
    Vector3 hip = personBoneAt(LeftUpLeg), knee = personBoneAt(LeftLeg),
            ankle = personBoneAt(LeftFoot);
    float w = _build.legs;
    auto ring = [&](Vector3 at, float size, int bone) {
      return Loft::Ring{at, size * w, size * w, size * w * 1.05f, bone};
    };
    // The trousers stop not quite halfway from knee to ankle; the boot covers the rest.
    Loft leg{.rings = {ring(lerp(knee, ankle, .45f), .060f, LeftLeg),
                       ring(lerp(knee, ankle, .12f), .066f, LeftLeg),
                       ring(lerp(hip, knee, .88f), .068f, LeftUpLeg),
                       ring(lerp(hip, knee, .45f), .086f, LeftUpLeg),
                       ring(hip + Vector3{0, .02f, 0}, .094f, LeftUpLeg)},
             .sides = 8};
    addBoth(leg, kLeg, [&](const Spot& spot) {
      return lit(under(_outfit.legs, .95f - spot.at.y, .12f), spot);
    });
    // The three lowest rings follow the foot and the others the lower leg, so the boot bends at
    // the ankle. Their greater reach to the front makes the toes.
    Loft boot{.rings = {{{.112f, 0, .035f}, .058f, .130f, .080f, LeftFoot},
                        {{.112f, .035f, .035f}, .064f, .135f, .085f, LeftFoot},
                        {{.112f, .085f, .02f}, .058f, .095f, .075f, LeftFoot},
                        {{.110f, .15f, 0}, .053f, .056f, .060f, LeftLeg},
                        {{.108f, .30f, 0}, .070f, .066f, .076f, LeftLeg},
                        {{.107f, .42f, 0}, .080f, .078f, .082f, LeftLeg}},
              .sides = 8};
    addBoth(boot, kBoot, [&](const Spot& spot) {
      // The sole is returned without lit(), so it stays evenly dark.
      if (spot.at.y < .03f) return _outfit.boots * Color{.4f, .38f, .45f};
      bool strap = std::abs(spot.at.y - .17f) < .018f;
      return lit(strap ? _outfit.leather : _outfit.boots, spot);
    });
    // The last two rings lie at the same height, the inner one narrower: together they make the
    // cuff's flat upper rim.
    Loft cuff{.rings = {{{.107f, .36f, 0}, .090f, .088f, .092f, LeftLeg},
                        {{.107f, .45f, 0}, .094f, .092f, .096f, LeftLeg},
                        {{.107f, .45f, 0}, .06f, .06f, .06f, LeftLeg}},
              .sides = 8};
    addBoth(cuff, kCuff, [&](const Spot& spot) {
      return lit(spot.at.y < .375f ? _outfit.trim : _outfit.leather, spot);
    });
  }

  // Paints the left limb and lets the mirrored one use the same texels, which saves half the space
  // but means that nothing can be drawn on one side alone.
  void addBoth(const Loft& left, const Rect& texels, const Paint& color) {
    _body.addPainted(left, texels, color);
    _body.add(rightSide(left), texels);
  }

  // Not a copy: the outfit has to outlive this object, as the painters read it while the parts are
  // added.
  const Outfit& _outfit;
  // Must stay declared before _build, which is chosen by it; members are initialised in the order
  // of declaration.
  bool _woman;
  Build _build;
  Sculpture _body;
};

}  // namespace

PersonPart makeBody(Gender gender, const Outfit& outfit) { return Body(gender, outfit).files(); }

}  // namespace morva::sample
