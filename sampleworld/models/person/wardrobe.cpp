/*
 * Keeps the tables of what people can wear and look like, and packs what the make functions build
 * into archives keyed by path. Bodies, faces and hair models are made for each gender; hair
 * colours, motions, weapons and hats are shared by both. Models and textures are separate entries
 * named by number, so the numbers worked out here must stay in step with the order of the tables.
 */
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {
namespace {

// An outfit's place picks its file number from kOutfitNumbers, so neither table of outfits may
// outgrow that list.
constexpr Outfit kMensOutfits[] = {
    // main          trim           shirt          legs           boots          leather scarf
    {rgb(0x2F6F9F), rgb(0xE8BC5A), rgb(0xF4EBD8), rgb(0x4A4658), rgb(0x7A4A2E), rgb(0x8F5B36),
     rgb(0xC8403A)},
    {rgb(0x4E7A48), rgb(0xD9C48A), rgb(0xEFE3C6), rgb(0x5C4A3A), rgb(0x5E4030), rgb(0x7C5436),
     rgb(0xD08A3A)},
    {rgb(0x8E2F3A), rgb(0xE6E0D0), rgb(0x3C3846), rgb(0x34303E), rgb(0x3E3440), rgb(0x5A3A34),
     rgb(0xD8B04A)},
    {rgb(0xE4E6EE), rgb(0x5A8CC8), rgb(0x6E86B0), rgb(0x59688A), rgb(0x8A8E9C), rgb(0x5C6480),
     rgb(0x3E6AB0)},
    {rgb(0x56607A), rgb(0xB8C4D8), rgb(0xF6F2E8), rgb(0x3E4254), rgb(0x4A4450), rgb(0x6A5C58),
     rgb(0x8A4A5A)},
};
constexpr Outfit kWomensOutfits[] = {
    {rgb(0xB8405A), rgb(0xF2D27A), rgb(0xFBF5EC), rgb(0x4B3B5C), rgb(0x8A5238), rgb(0x9A6240),
     rgb(0x3E7FA8)},
    {rgb(0x3F8C7E), rgb(0xF4E6B8), rgb(0xFFF6E6), rgb(0xF0E8E0), rgb(0x7E5A42), rgb(0x8C6848),
     rgb(0xE08A5A)},
    {rgb(0x4A4A8C), rgb(0xC8B8F0), rgb(0xECE8F8), rgb(0x2E2C48), rgb(0x44405C), rgb(0x6A5A8A),
     rgb(0xE0A8C8)},
    {rgb(0xF0A8B4), rgb(0xFFFFFF), rgb(0xFFF8F4), rgb(0xFFFFFF), rgb(0xB87A6A), rgb(0xC88E78),
     rgb(0xF6D878)},
    {rgb(0x68607E), rgb(0xD0C8DC), rgb(0xFAF4EE), rgb(0x4A4460), rgb(0x544A58), rgb(0x74625E),
     rgb(0xA85A6A)},
};

// Rows that stop early keep the defaults of Face: open 1, slant 0, a smile and no freckles. A
// face's place is its file number, so moving a row renames its texture.
constexpr Face kFaces[] = {
    // eyes          brows          open   slant
    {rgb(0x2E8F8A), rgb(0x5A3420)},
    {rgb(0x5A6FD0), rgb(0x8A6838), 1.06f, -.08f, Mouth::Laugh},
    {rgb(0x9A5A2C), rgb(0x4A3024), .84f, .16f, Mouth::Calm},
    {rgb(0xB03A4A), rgb(0x5A4A52), .92f, .10f},
    {rgb(0x5E9A3E), rgb(0x6A4A2A), 1, -.04f, Mouth::Smile, true},
    {rgb(0x8A5AC0), rgb(0x58485A), .80f, -.12f, Mouth::Calm},
    {rgb(0xD89A30), rgb(0x46506A), .90f, .18f, Mouth::Laugh},
    {rgb(0x3A5A8C), rgb(0x4A5A3A), 1.08f, 0, Mouth::Laugh, true},
};

constexpr Color kHairColors[] = {rgb(0x8A5232), rgb(0xF0C060), rgb(0x3A3640), rgb(0xD8DCE8),
                                 rgb(0xC05A38), rgb(0xE89AB0), rgb(0x5A78B8), rgb(0x6E9A5A)};

// In the order of the outfits.
constexpr int kOutfitNumbers[] = {1, 2, 3, 4, 7};

std::string name(const char* kind, int number, const char* type) {
  return kind + std::to_string(number) + type;
}

}  // namespace

std::span<const Outfit> outfits(Gender gender) {
  return gender == Gender::Man ? std::span(kMensOutfits) : std::span(kWomensOutfits);
}
std::span<const Face> faces() { return kFaces; }
std::span<const Color> hairColors() { return kHairColors; }

std::map<std::string, Entries> personArchives() {
  std::map<std::string, Entries> archives;
  // These references outlast later insertions, because a std::map doesn't move its elements.
  auto &bodies = archives["avatar/body_1.zip"], &heads = archives["avatar/face_0.zip"],
       &hair = archives["avatar/hair_0.zip"], &weapons = archives["avatar/weapon_1.zip"],
       &motions = archives["avatar/motion.zip"];
  for (auto gender : {Gender::Man, Gender::Woman}) {
    bool man = gender == Gender::Man;
    int number = man ? 1 : 2, first = number * 100;
    for (int i = 0; auto& outfit : outfits(gender)) {
      auto [model, texture] = makeBody(gender, outfit);
      // Three names carry the same model: 101, 1 and 5 for men, 201, 2 and 6 for women. Each
      // outfit writes them again, which changes nothing while a gender's outfits share one model.
      for (int figure : {first + 1, number, number + 4})
        bodies[name("body_", figure, ".mbac")] = model;
      bodies[name("body_", first + kOutfitNumbers[i++], ".bmp")] = texture;
    }
    for (int i = 0; auto& face : faces()) {
      auto [model, texture] = makeFace(gender, face);
      heads[name("face_", number, ".mbac")] = model;
      heads[name(man ? "man/face" : "woman/face", i++, man ? "_m.bmp" : "_w.bmp")] = texture;
    }
    // Styles count from 1 both in the name and in the call: men get hair_101 to hair_104, women
    // hair_201 to hair_204.
    for (int i = 0; i < kHairStyles; ++i)
      hair[name("hair_", first + i + 1, ".mbac")] = makeHairModel(gender, i + 1);
  }
  for (int i = 0; auto color : hairColors())
    hair[name("hair_", ++i, ".bmp")] = makeHairTexture(color);
  for (int stance = int(Stance::Unarmed); stance <= int(Stance::Throwing); ++stance) {
    motions[name("body_", stance, ".mtra")] = makeMotions(Stance(stance));
    auto [model, texture] = makeWeapon(Stance(stance));
    weapons[name("weapon_", stance, ".mbac")] = model;
    weapons[name("weapon_", stance, ".bmp")] = texture;
  }
  auto [rod, bamboo] = makeFishingRod();
  weapons[name("weapon_", kFishingRod, ".mbac")] = rod;
  weapons[name("weapon_", kFishingRod, ".bmp")] = bamboo;
  for (int i = 0; auto& [model, texture] : makeHats()) {
    auto& hats = archives["avatar/hat_0.zip"];
    // The step of i happens here, so the texture must come second to get the same number.
    hats[name("hat_", ++i, ".mbac")] = model;
    hats[name("hat_", i, ".bmp")] = texture;
  }
  // Indexing alone creates an empty archive under each name.
  for (int empty : {1, 2, 3}) archives[name("avatar/hat_", empty, ".zip")];  // looked through too
  // Copied only after the loop over stances has filled item 1, the Unarmed model, which has no
  // shapes.
  weapons["weapon_0.mbac"] = weapons["weapon_1.mbac"];  // who puts his weapon away holds item 0
  weapons["weapon_0.bmp"] = weapons["weapon_1.bmp"];
  return archives;
}

}  // namespace morva::sample
