// What game masters try out with the things on an island, by commands in the chat.
#pragma once

namespace morva::IslandTrials {

/// What game masters want to read above each thing. Once a frame.
void showNotes();

}  // namespace morva::IslandTrials
