// How the character grows beyond its first missions: what the player is told, and the weapon that
// ignites.
#pragma once

namespace morva::NativeConnection {

/// The character has come so far in the story.
bool checkZuridodur();
/// Has the server tell all of it, once the character has.
void InitializeZuridodur();
/// On CHANGE_FLAG::ZURIDODUR: what was gained.
void UpdateZuridodur();
/// The weapon ignites if enough is stored; else the log says why not.
void useIgnite();

}  // namespace morva::NativeConnection
