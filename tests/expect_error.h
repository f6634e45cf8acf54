// An error in the log fails the test that brought it about, unless the test announced it.
#pragma once
#include <string>

namespace morva {

/// Announces, as long as it lives, errors whose line holds `part`. One must come. An empty part
/// announces any, or none: for tests of many mishaps.
class ExpectError {
 public:
  explicit ExpectError(std::string part);
  ~ExpectError();
  ExpectError(const ExpectError&) = delete;

  int count() const { return _count; }
  /// Whether the line is one of the announced.
  static bool announced(const std::string& line);

 private:
  std::string _part;
  int _count = 0;
};

}  // namespace morva
