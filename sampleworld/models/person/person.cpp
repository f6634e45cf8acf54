/*
 * Lists two ready people, a man and a woman, each with the colours of an outfit and a face.
 */
#include "sampleworld/models/person/person.h"

namespace morva::sample {
namespace {
// Fills the top byte, so a word without alpha turns opaque: 0x2F6F9F becomes 0xFF2F6F9F.
constexpr Color rgb(uint32 word) { return Color::argb(0xFF000000 | word); }
}  // namespace

std::vector<Person> samplePeople() {
  return {
      {Gender::Man,
       {rgb(0x2F6F9F), rgb(0xE8BC5A), rgb(0xF4EBD8), rgb(0x4A4658), rgb(0x7A4A2E), rgb(0x8F5B36),
        rgb(0xC8403A)},
       {rgb(0xFFDCC0), rgb(0x2E8F8A), rgb(0x5A3420)},
       {1, rgb(0x8A5232)}},
      {Gender::Woman,
       {rgb(0xB8405A), rgb(0xF2D27A), rgb(0xFBF5EC), rgb(0x4B3B5C), rgb(0x8A5238), rgb(0x9A6240),
        rgb(0x3E7FA8)},
       {rgb(0xFFE2CC), rgb(0x5A6FD0), rgb(0xA87838)},
       {1, rgb(0xF0C060)}},
  };
}

}  // namespace morva::sample
