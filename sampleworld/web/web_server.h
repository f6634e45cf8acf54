// A small web server on loopback: the sample world's own, and the one that tests let misbehave.
#pragma once
#include <condition_variable>
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/http/url.h"
#include "engine/task/scheduler.h"

namespace morva::sample {

struct WebRequest {
  std::string method, path, query, body;
  std::map<std::string, std::string> headers;  // names in lower case
  /// A field of the posted form, or else of the query; empty when there is none.
  std::string field(std::string_view name) const;
};

struct WebAnswer {
  enum Fault {
    None,
    Held,     // comes only after release(); a stepped clock goes on meanwhile
    Refused,  // hangs up without a word
    Cut,      // hangs up in the middle of the body
    Garbage,  // what comes is no HTTP
  };
  int status = 200;
  std::string body{};
  HttpFields headers{};
  Fault fault = None;
};

class WebServer {
 public:
  using Handler = std::function<WebAnswer(const WebRequest&)>;

  /// Takes a free port when that one isn't.
  explicit WebServer(int port = 0);
  ~WebServer();

  /// The address of a path on this server.
  std::string url(std::string_view path = "/") const;
  int port() const { return _port; }

  /// What a path answers; one that ends in / answers for all below it, the longest first. Handlers
  /// run on a thread of the server, one at a time.
  void on(std::string path, Handler handler);
  void on(std::string path, WebAnswer answer);
  /// Lets go of every answer that is held.
  void release();

  /// Everything asked so far.
  std::vector<WebRequest> requests() const;

 private:
  struct Connection {
    int socket;
    std::thread thread;
    bool over = false;
  };
  void accept();
  void serve(int socket);
  WebAnswer answer(const WebRequest& request);
  std::unique_ptr<Underway> hold(int socket);

  int _listener, _port;
  mutable std::mutex _mutex;
  std::condition_variable _released;
  int _releases = 0, _held = 0;
  bool _stop = false;
  std::map<std::string, Handler, std::greater<>> _handlers;
  std::vector<WebRequest> _requests;
  std::list<Connection> _connections;
  std::thread _accepting;
};

}  // namespace morva::sample
