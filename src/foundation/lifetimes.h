// How long a state lasts that the process shares. Its type says it:
//
//   Global       as long as the process
//   PerDownload  as long as the downloaded files that it was read from
//   PerLogin     as long as the player plays one character, also on islands and over a lost link
//   PerScene     as long as the scene: a field or an island, from its set-up to its end
//
// What the server has told, and what each link begins anew, is a part of the Customer.
#pragma once
#include "engine/base/lifetime.h"

namespace morva {

/// The player chooses whom to play, and ends the last one by that.
inline constinit Lifetime oneLogin;
template <class T>
using PerLogin = Lasting<T, oneLogin>;

/// Let its constructor read them, at the first use: `PerDownload<Tables> tables;`. It ends before
/// the next scene begins, once any file has been replaced: a scene never sees two editions.
inline constinit Lifetime downloadedFiles;
template <class T>
using PerDownload = Lasting<T, downloadedFiles>;

/// Any thread may say so.
void fileWasReplaced();
/// Between two scenes, when nobody holds anything that was read.
void endWhatWasReplaced();

}  // namespace morva
