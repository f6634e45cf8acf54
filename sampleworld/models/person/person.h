// People of the sample world, from short descriptions.
#pragma once
#include "engine/base/bytes.h"
#include "engine/math/color.h"

namespace morva::sample {

enum class Gender { Man, Woman };

/// The two files of one part. All parts of a person move by the same bones.
struct PersonPart {
  Bytes model, texture;
};

struct Outfit {
  Color main, trim, shirt, legs, boots, leather, scarf;
};
struct Face {
  Color skin, eyes, brows;
};
struct Hair {
  int style = 1;
  Color color;
};

PersonPart makeBody(Gender gender, const Outfit& outfit, Color skin);
PersonPart makeFace(Gender gender, const Face& face);
PersonPart makeHair(Gender gender, const Hair& hair);

/// How people stand, walk and fight: one file for each way to hold a weapon.
enum class Stance { Unarmed = 1, Sword, Bow, Staff, Claws, Throwing };
Bytes makeMotions(Stance stance);
PersonPart makeWeapon(Stance stance);

struct Person {
  Gender gender = Gender::Man;
  Outfit outfit;
  Face face;
  Hair hair;
};
std::vector<Person> samplePeople();

}  // namespace morva::sample
