// The reports of all battles, and the files that they are kept in.
#pragma once
#include <string>
#include <vector>

namespace morva {

class BalanceLog {
 public:
  using Report = std::vector<std::string>;  // line by line

  /// Keeps it, here and at the end of a file of its own.
  void add(Report report);
  const std::vector<Report>& reports() const { return _reports; }

  /// A line that goes into another file, with the time, when the next report comes. Only while
  /// battles are recorded.
  void AddHateLog(const std::string& text);

  // Each tells the player how it went
  /// All reports, in a new file.
  bool SaveBalanceDataToFile() const;
  /// What the file has, in place of the reports; if it can't be read, these stay.
  bool LoadBalanceDataFromFile();
  /// Saves them first, and keeps all if that fails.
  bool clear();

 private:
  std::vector<Report> _reports;
  Report _hates;
};

}  // namespace morva
