// Asks web servers: auto answer = co_await http({.url = address}, token);
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/base/bytes.h"
#include "engine/http/url.h"
#include "engine/task/task.h"

namespace morva {

struct HttpRequest {
  std::string url;
  std::optional<HttpFields> form{};  // posts these; without it the request is a GET
  HttpFields headers{};
  std::string file{};                     // in the data folder: a good answer's body goes there
  std::function<void(float)> progress{};  // from 0 to 1, once a frame at most
  double timeOut = 60;                    // seconds that may pass without a byte
  int64 largest = int64(32) << 20;        // bytes of the answer; a longer one fails
};

struct HttpResponse {
  int32 status = 0;   // as the server gave it; 0 when no answer came
  std::string error;  // why the answer isn't whole
  std::string body;
  bool isTooLarge = false;
  bool isCut = false;       // by the network: it may arrive the next time
  bool isUntimely = false;  // the server's certificate doesn't hold on the date of this device

  bool ok() const { return error.empty() && status >= 200 && status < 300; }
};

/// Throws nothing but Cancelled: the response tells what went wrong.
Task<HttpResponse> http(HttpRequest request, CancelToken token = {});

/// Whether the last secure server that was asked couldn't be believed for this device's date.
bool isDateDoubted();

}  // namespace morva
