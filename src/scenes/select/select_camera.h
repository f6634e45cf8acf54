// Where the selection's characters are looked at from.
#pragma once

namespace morva::SelectCamera {

void toRow();   // glides there
void toBody();  // beside whoever is being created, at once
void toHead();

}  // namespace morva::SelectCamera
