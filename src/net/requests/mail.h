// Letters between players.
#pragma once

namespace morva {

/// Has the server tell whether there is a new one.
void sendInquiryNewMail();

}  // namespace morva
