#include "state/invitation.h"

#include "engine/base/global.h"

namespace morva {
namespace {

Global<InvitationQueue> theQueue;

}  // namespace

InvitationQueue& invitationQueue() { return *theQueue; }

}  // namespace morva
