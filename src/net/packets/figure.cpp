/*
 * Generates the wire code for looks; gender 1 with face 3 travels as 0x31.
 */
#include "net/packets/figure.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<PersonaFigure>;
template struct Wire<PersonaSlotPacket>;

}  // namespace morva
