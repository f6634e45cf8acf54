// Passwords among the preferences. They are enciphered with a key of this device alone.
#pragma once
#include <string>

namespace morva {

/// Empty when there is none.
std::string secret(const std::string& key);
void setSecret(const std::string& key, const std::string& value);

}  // namespace morva
