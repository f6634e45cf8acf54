/*
 * Remembers in one atomic flag that a file was replaced, until the next call between two scenes
 * ends the downloaded state.
 */
#include "foundation/lifetimes.h"

#include <atomic>

namespace morva {
namespace {

std::atomic<bool> isReplaced = false;

}  // namespace

void fileWasReplaced() { isReplaced = true; }

void endWhatWasReplaced() {
  if (isReplaced.exchange(false)) downloadedFiles.end();
}

}  // namespace morva
