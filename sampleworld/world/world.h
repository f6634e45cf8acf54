// A whole small world on this machine: everything that a client needs to be told stands in
// settings().
#pragma once
#include <array>
#include <filesystem>
#include <memory>

#include "engine/base/callback_list.h"
#include "sampleworld/contents/archives.h"
#include "sampleworld/web/web_server.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/login_server.h"

namespace morva::sample {

class SampleWorld {
 public:
  /// Keeps its archives and its players' characters in the folder.
  explicit SampleWorld(std::filesystem::path folder);

  /// KEY=VALUE lines: hosts, schemes, ports, passwords and keys.
  std::string settings() const;
  /// They stand there too, for clients of other processes.
  const std::filesystem::path& settingsFile() const { return _settingsFile; }

  /// Lets time go on there. Each frame of this process does so by itself.
  void pass();

  /// What somebody typed, such as "blind 10"; "cut", which ends all links; "close", which lets
  /// nobody in until "mend"; or "outdate", which wants a newer application. Throws
  /// std::runtime_error for what is no order.
  void obey(const std::string& order);

  // What can befall it
  void setMaintenance(bool closed) { _maintenance = closed; }
  /// The application versions that may play, parted by ";".
  void setApplicationVersion(const std::string& versions);
  /// Offers this archive ("bgm/0", say) anew.
  void renew(const std::string& archive);

  Characters characters;
  GameServer willow, harbour, islands;
  std::array<GameServer*, 3> all{&willow, &harbour, &islands};
  LoginServer login, preRelease;

 private:
  void answerChecks();
  void offerFiles();
  void offerFolder(const std::string& folder, size_t site);
  std::string loginServerSettings() const;

  std::filesystem::path _archives, _settingsFile;
  Keys _keys;
  std::string _applicationVersion = "1.0.0";
  std::atomic<bool> _maintenance = false;

 public:
  WebServer web;  // its answers need all of the above

 private:
  Subscriptions _frames;
};

}  // namespace morva::sample
