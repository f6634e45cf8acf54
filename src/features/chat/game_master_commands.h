// What game masters type into the chat to steer their own client, and to try things out.
#pragma once
#include <string>

namespace morva {

/// Does nothing for what is no command. Those that begin with "/" aren't for the server.
void gamemasterOnlyCommand(const std::string& body);

}  // namespace morva
