// What registers itself before main begins can't throw: a name or place that is taken, or that
// isn't there, is a fault of the program, and ends it before anybody relies on who came first.
#pragma once
#include <fmt/format.h>

#include <cstdio>
#include <cstdlib>

namespace morva {

template <class... Args>
[[noreturn]] void refuseToStart(fmt::format_string<Args...> why, Args&&... args) {
  const std::string text = fmt::format(why, std::forward<Args>(args)...) + '\n';
  std::fputs(text.c_str(), stderr);
  std::_Exit(EXIT_FAILURE);
}

}  // namespace morva
