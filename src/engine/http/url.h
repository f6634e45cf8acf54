// Web addresses and the escapes in them.
#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace morva {

/// Names and values, in the order in which they are sent.
using HttpFields = std::vector<std::pair<std::string, std::string>>;

/// Nothing but http and https is ever opened.
bool isWebAddress(std::string_view url);

/// Escapes all but letters, digits and -._~
std::string urlEscaped(std::string_view text);
/// An escape that is none stays as it is.
std::string urlUnescaped(std::string_view text);
/// name=value&name=value, both escaped.
std::string urlForm(const HttpFields& fields);

/// Without query and fragment, which may hold secrets, however often the whole was escaped.
std::string urlForLog(std::string_view url);

/// Escapes only what can't stand in an address at all, such as blanks and Japanese.
std::string urlRepaired(std::string_view url);

}  // namespace morva
