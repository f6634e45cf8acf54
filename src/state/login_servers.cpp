// The list of the login servers, which the download server holds. Each of its lines KEY=VALUE is
// enciphered by itself.
#include "engine/base/log.h"
#include "foundation/aes_cipher.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

using Values = std::unordered_map<std::string, std::string>;

/// The first line that has a key counts.
Values decipher(std::string_view text) {
  Values values;
  for (const auto& line : decipheredLines(text)) {
    auto parts = splitAt(line, "=");
    // A line must have exactly one "="; one whose value contains another is dropped.
    if (parts.size() == 2) values.emplace(std::move(parts[0]), std::move(parts[1]));
  }
  return values;
}

// A missing key leaves the host as it was, so the caller decides by an earlier reset whether an
// old value can remain.
void readHost(const Values& values, const std::string& key, std::string& host) {
  if (auto found = values.find(key); found != values.end()) host = found->second;
}
void readPort(const Values& values, const std::string& key, int32& port) {
  auto found = values.find(key);
  if (found == values.end()) return;
  // Text that is no number keeps the former port and is logged.
  if (auto number = parseInt(found->second))
    port = *number;
  else
    logWarning("login servers, {}: no number", key);
}

void take(const Values& values) {
  auto& all = servers();
  readHost(values, "CheckURL", all.gmCheckURL);
  if (featureConfig().isUseTestServer == 1) {
    readHost(values, "TestServerIP", all.testWorld.host);
    readPort(values, "TestServerPort", all.testWorld.port);
  }
  // Emptied first, so that a world which the new list no longer names doesn't keep its old
  // address. The test world isn't reset.
  all.worlds = all.preReleaseWorlds = {};
  for (size_t i = 0; i < all.worlds.size(); ++i) {
    // Keys count from 1 and the arrays from 0: worlds[0] reads "ReleaseLoginServerIP_World1".
    const auto world = std::to_string(i + 1);
    readHost(values, "ReleaseLoginServerIP_World" + world, all.worlds[i].host);
    readPort(values, "ReleaseLoginPort_World" + world, all.worlds[i].port);
    readHost(values, "PreReleaseLoginServerIP_World" + world, all.preReleaseWorlds[i].host);
    readPort(values, "PreReleaseLoginPort_World" + world, all.preReleaseWorlds[i].port);
  }
}

}  // namespace

Task<bool> GetLoginServerAddressAsync(CancelToken token) {
  // Cleared before the wait, so the old address isn't used while the list is loading or after it
  // failed.
  servers().gmCheckURL.clear();
  const auto text = co_await readResource("LoginServerSettings.dat", token);
  const auto values = decipher(text);
  // If nothing could be read, the addresses of the worlds stay as they were.
  if (!values.empty()) take(values);
  // Asked only after take, as the check below is about the addresses now in force.
  const auto login = servers().login();
  servers().isListDamaged =
      !text.empty() && (values.empty() || login.host.empty() || login.port == 0);
  if (values.empty()) logError("there is no list of login servers that can be read");
  co_return !values.empty();
}

}  // namespace morva
