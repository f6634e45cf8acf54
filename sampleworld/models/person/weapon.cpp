/*
 * Models what people hold in each stance, and a fishing rod, and returns each as a model file with
 * its texture. The constructor first paints one strip per material, then adds shapes that borrow
 * those strips, so many parts share little paint. Most shapes go through rod, which strings rings
 * along z from the fist; the bow builds its own lofts because it curves. The files are written
 * last, once all shapes are in.
 */
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

constexpr Color kSteel = rgb(0xD4DEEA), kGold = rgb(0xE2B24A), kLeather = rgb(0x6E4228),
                kWood = rgb(0x8A5A34), kGem = rgb(0x3FB8D8);

// A strip of the texture for each material.
constexpr Rect kSteelPart{1, 1, 61, 28}, kGoldPart{1, 31, 61, 12}, kLeatherPart{1, 45, 61, 16},
    kWoodPart{65, 1, 61, 28}, kGemPart{65, 31, 61, 30};

/// Everything is held in a fist whose thumb points forwards, to z.
class Weapon {
 public:
  // Unarmed paints the materials but adds no shape, so it still yields a pair of files and gives
  // the fishing rod a bare start.
  explicit Weapon(Stance kind) : _weapon(personBones(), 128) {
    paintMaterials();
    switch (kind) {
      case Stance::Unarmed:
        break;
      case Stance::Sword:
        sword();
        break;
      case Stance::Bow:
        bow();
        break;
      case Stance::Staff:
        staff();
        break;
      case Stance::Claws:
        claws(RightHand), claws(LeftHand);
        break;
      case Stance::Throwing:
        knife();
        break;
    }
  }
  /// It bends under its line.
  void fishingRod() {
    rod(RightHand, kLeatherPart,
        {
            {-.16f, .018f, .018f},
            {.12f, .018f, .018f},
        });
    rod(RightHand, kWoodPart,
        {
            {.10f, .013f, .013f},
            {.70f, .010f, .010f, .05f},
            {1.25f, .007f, .007f, .07f},
            {1.65f, .004f, .004f, .02f},
        });
    rod(RightHand, kSteelPart,
        {
            {1.64f, .003f, .003f, .02f},
            {1.95f, .003f, .003f, -1.1f},
        },
        3);
  }
  PersonPart files() const {
    return {writeMbac(_weapon.model(), kPersonUnits), writeBitmap(_weapon.texture())};
  }

 private:
  struct Section {
    float z, wide, high;  // half sizes
    float y = 0;
  };

  // z runs forwards from the fist, y lifts a section and aside shifts the whole rod along x. All
  // rings hang on the one bone, so the rod stays rigid.
  void rod(PersonBone bone, const Rect& material, std::initializer_list<Section> sections,
           int sides = 6, float aside = 0) {
    // The fist lies .09 below the hand bone and .035 further out from the body, which is +x on the
    // left and -x on the right.
    Vector3 fist = personBoneAt(bone) + Vector3{bone == LeftHand ? .035f : -.035f, -.09f, 0};
    Loft loft{.sides = sides, .axis = {0, 0, 1}, .front = {0, 1, 0}};
    for (auto& [z, wide, high, y] : sections)
      loft.rings.push_back({fist + Vector3{aside, y, z}, wide, high, high, bone});
    _weapon.add(loft, material);
  }

  // Shared by sword and knife. The guard spans .07 to .105, so blades that start at .10 come out
  // of it without a gap.
  void hilt() {
    rod(RightHand, kLeatherPart,
        {
            {-.10f, .016f, .018f},
            {.07f, .016f, .018f},
        });
    rod(RightHand, kGoldPart,
        {
            {-.14f, .004f, .004f},
            {-.12f, .026f, .026f},
            {-.10f, .012f, .012f},
        });
    rod(RightHand, kGoldPart,
        {
            {.07f, .018f, .02f},
            {.082f, .024f, .12f},
            {.10f, .022f, .11f},
            {.105f, .01f, .01f},
        },
        4);
  }
  void sword() {
    hilt();
    rod(RightHand, kSteelPart,
        {
            {.10f, .011f, .045f},
            {.80f, .010f, .040f},
            {.95f, .001f, .001f},
        },
        4);
  }
  void knife() {
    hilt();
    rod(RightHand, kSteelPart,
        {
            {.10f, .010f, .034f},
            {.28f, .010f, .040f},
            {.42f, .001f, .001f},
        },
        4);
  }
  void staff() {
    rod(RightHand, kWoodPart,
        {
            {-.55f, .012f, .012f},
            {0, .018f, .018f},
            {.75f, .020f, .020f},
        });
    rod(RightHand, kGoldPart,
        {
            {.70f, .022f, .022f},
            {.78f, .045f, .045f},
            {.84f, .062f, .062f},
            {.85f, .03f, .03f},
        });
    rod(RightHand, kGemPart,
        {
            {.82f, .01f, .01f},
            {.88f, .060f, .060f},
            {.95f, .068f, .068f},
            {1.02f, .048f, .048f},
            {1.07f, .002f, .002f},
        },
        8);
  }
  void claws(PersonBone hand) {
    rod(hand, kLeatherPart,
        {
            {-.05f, .045f, .05f},
            {.05f, .045f, .05f},
        });
    for (float aside : {-.03f, 0.f, .03f})
      rod(hand, kSteelPart,
          {
              {.04f, .007f, .014f, -.03f},
              {.20f, .007f, .016f, -.05f},
              {.34f, .001f, .001f, -.10f},
          },
          4, aside);
  }
  // It stands across the arm, with the string towards the body.
  void bow() {
    Vector3 fist = personBoneAt(LeftHand) + Vector3{.035f, -.09f, 0};
    // The copy is taken while arc has no rings, so string gets only its sides and directions.
    Loft arc{.sides = 4, .axis = {0, 0, 1}, .front = {0, 1, 0}}, string = arc;
    for (float part : {-1.f, -.8f, -.5f, -.15f, .15f, .5f, .8f, 1.f}) {
      // Thins towards the tips and bends with the square of part: at .5 the half size is .018 and
      // the bend .05, at a tip .010 and .20.
      float size = .026f - .016f * std::abs(part), back = .20f * part * part;
      arc.rings.push_back({fist + Vector3{0, back, part * .62f}, size, size, size, LeftHand});
    }
    // The string ends where the arc does, so .62 and .20 must change in both loops.
    for (float end : {-.62f, .62f})
      string.rings.push_back({fist + Vector3{0, .20f, end}, .003f, .003f, .003f, LeftHand});
    _weapon.add(arc, kWoodPart);
    _weapon.add(string, kSteelPart);
  }

  void paintMaterials() {
    Loft plain{.rings = {{{0, 0, 0}, 1, 1, 1}, {{0, 1, 0}, 1, 1, 1}}};
    // Blades have a bright edge and a groove; all else is lighter where it faces up.
    _weapon.paint(plain, kSteelPart, [](const Spot& spot) {
      // Bright at around 0 and at 1 or -1, dark at .5 between them. Squaring keeps the light
      // narrow: around .25 gives an edge of .5, but only .25 of the way to white.
      float edge = std::abs(std::abs(spot.around) - .5f) * 2;
      return lerp(kSteel * Color{.62f, .68f, .80f}, Color{1, 1, 1}, edge * edge);
    });
    auto round = [&](const Rect& part, Color color, float rings) {
      _weapon.paint(plain, part, [=](const Spot& spot) {
        float up = 1 - std::abs(spot.around);
        // Six rings make six dark bands, each a quarter of its step; with 0 the first test fails
        // and fmod is never reached.
        float band = rings > 0 && std::fmod(spot.along * rings, 1.f) < .25f ? .72f : 1;
        return lerp(color * Color{.5f, .46f, .6f}, color, std::min(1.f, up * 1.6f)) *
               Color{band, band, band};
      });
    };
    round(kGoldPart, kGold, 0), round(kLeatherPart, kLeather, 6), round(kWoodPart, kWood, 0);
    _weapon.paint(plain, kGemPart, [](const Spot& spot) {
      // A glint that peaks at along .7 and fades out by .5 and .9. The comparison counts as 1 or 0
      // and keeps it to one side.
      float shine = std::clamp(1 - std::abs(spot.along - .7f) * 5, 0.f, 1.f) *
                    (spot.around > 0 && spot.around < .4f);
      return lerp(lerp(kGem * Color{.5f, .5f, .7f}, kGem, spot.along), Color{1, 1, 1}, shine);
    });
  }

  Sculpture _weapon;
};

}  // namespace

PersonPart makeWeapon(Stance kind) { return Weapon(kind).files(); }

PersonPart makeFishingRod() {
  Weapon held(Stance::Unarmed);
  held.fishingRod();
  return held.files();
}

}  // namespace morva::sample
