// What game masters try out with the things on an island.
#pragma once
#include <functional>
#include <string_view>

#include "engine/base/types.h"

namespace morva::IslandTrials {

/// All things of this kind take up so many cells from now on. Gives how many they are.
int32 resize(int32 item, int32 width, int32 depth);

/// Hears what becomes of each thing, and its name.
using Tell = std::function<void(std::string_view fate, std::string_view name)>;
enum class From { BAG, PAID };
/// Puts things anywhere around the player's start: those of these places in the list.
void scatter(From from, int32 first, int32 end, const Tell& tell);

/// What is told above each thing. Its numbers are those of its kind and its own.
struct Notes {
  bool numbers = false, height = false;
};
Notes& notes();
/// Once a frame.
void showNotes();

/// Whether things need free ground. Gives whether they do now.
bool toggleCheck();

}  // namespace morva::IslandTrials
