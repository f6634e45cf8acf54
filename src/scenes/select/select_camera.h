// Where the selection's characters are looked at from.
#pragma once

namespace morva::SelectCamera {

void atRow();
// Beside whoever is being created
void atBody();
void atHead();

void glideToRow();

}  // namespace morva::SelectCamera
