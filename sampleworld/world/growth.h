// What characters gain by what they do.
#pragma once
#include "sampleworld/world/person.h"
#include "skills/types.h"

namespace morva::sample {

/// What somebody gets experience for, as clients tell it.
enum class Deed : int8 { Other, Quest, Mission, Recycling = 5 };
/// By some percent, and by one at least.
inline int32 raised(int32 points, int32 percent) {
  return points + int32((int64(points) * percent + 99) / 100);
}
/// It raises levels, by the client's own table. Who has spent points on experience gains more, but
/// for finery, whose worth is named before.
void gainExperience(Person& who, int32 points, Deed deed = Deed::Other, int32 monster = 0);

// Veterans gain more by their fights
/// Of the status that they chose.
void trainStatus(Person& who);
/// In percent, by the points that were spent on it.
int32 moreExperience(Person& who);
/// What the lines between their arucristas add to a value, and the points spent on those.
int32 bonusOfLines(Person& who, Bonus value);
/// In the god that they serve.
void deepenFaith(Person& who, int32 experience = 1'000'000);
/// In the god that knows them best. It strengthens them as a character's levels do.
int32 faithLevel(Person& who);
/// What gods and their powers add to a value.
int32 bonusOfFaith(Person& who, Bonus value);

}  // namespace morva::sample
