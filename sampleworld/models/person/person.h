// People of the sample world, from short descriptions.
#pragma once
#include "engine/math/color.h"
#include "sampleworld/models/archive.h"

namespace morva::sample {

enum class Gender { Man, Woman };

/// The two files of one part. All parts of a person move by the same bones.
struct PersonPart {
  Bytes model, texture;
};

/// All outfits of a gender share a model, all faces too, and any hair colour fits any style.
struct Outfit {
  Color main, trim, shirt, legs, boots, leather, scarf;
};
enum class Mouth { Smile, Laugh, Calm };
struct Face {
  Color eyes, brows;
  float open = 1;   // how high the eyes are
  float slant = 0;  // how much higher their outer corners are
  Mouth mouth = Mouth::Smile;
  bool freckles = false;
};

PersonPart makeBody(Gender gender, const Outfit& outfit);
PersonPart makeFace(Gender gender, const Face& face);
Bytes makeHairModel(Gender gender, int style);
Bytes makeHairTexture(Color color);

/// How people stand, walk and fight: one file for each way to hold a weapon.
enum class Stance { Unarmed = 1, Sword, Bow, Staff, Claws, Throwing };
Bytes makeMotions(Stance stance);
PersonPart makeWeapon(Stance stance);
/// It is held like a sword.
PersonPart makeFishingRod();
inline constexpr int kFishingRod = 9;  // among the weapons
/// A straw hat, a wizard's, and a hood.
std::vector<PersonPart> makeHats();

/// What people can look like. Numbers in the files' names count from 1, faces from 0.
std::span<const Outfit> outfits(Gender gender);
std::span<const Face> faces();
std::span<const Color> hairColors();
inline constexpr int kHairStyles = 4;

/// By their names, the archives of all of it.
std::map<std::string, Entries> personArchives();

}  // namespace morva::sample
