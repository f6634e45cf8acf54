/*
 * A single thread drives the web requests through one libcurl multi handle. Other threads queue a
 * Transfer under the mutex and wake that thread, which wraps it in a Running, sets up an easy
 * handle and lets libcurl work. The static callbacks bring header lines, body pieces and byte
 * counts back to the Running on that same thread. When libcurl reports an end, finish fills in the
 * response and sets done last; the sweep that follows destroys the Running, as it does for a
 * dropped transfer.
 */
#include "engine/http/transfers.h"

#include <curl/curl.h>
#include <openssl/x509_vfy.h>

#include <csignal>

namespace morva {
namespace {

// libcurl reads numbers here as long or curl_off_t from variadic arguments, hence the L on the
// literals below. A refused option throws, which serve turns into a failed transfer.
template <class... Args>
void option(CURL* curl, CURLoption name, Args... value) {
  if (curl_easy_setopt(curl, name, value...) != CURLE_OK)
    throw std::runtime_error(fmt::format("option {} of a web request", int(name)));
}

}  // namespace

/// A transfer with what libcurl needs for it.
class Transfers::Running {
 public:
  Running(CURLM* multi, std::shared_ptr<Transfer> transfer)
      : _multi(multi), _transfer(std::move(transfer)) {}
  // The handle leaves the multi handle before it is cleaned up, and the header list goes after
  // both because libcurl only borrows it. The transfer is shared and may live on, so its underway
  // ends here.
  ~Running() {
    curl_multi_remove_handle(_multi, _curl);
    curl_easy_cleanup(_curl);
    curl_slist_free_all(_headers);
    _transfer->underway.reset();
  }

  void begin() {
    const HttpRequest& request = _transfer->request;
    // By this pointer serve gets from a finished easy handle back to its Running.
    option(_curl, CURLOPT_PRIVATE, this);
    option(_curl, CURLOPT_URL, urlRepaired(request.url).c_str());
    option(_curl, CURLOPT_PROTOCOLS_STR, "http,https");
    option(_curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    option(_curl, CURLOPT_FOLLOWLOCATION, 1L);
    option(_curl, CURLOPT_MAXREDIRS, 8L);
    option(_curl, CURLOPT_PROXY, "");
    // Signals would concern the whole process, not just this thread. libcurl then leaves SIGPIPE
    // alone too, so the constructor has to deal with it.
    option(_curl, CURLOPT_NOSIGNAL, 1L);
    option(_curl, CURLOPT_QUICK_EXIT, 1L);  // others needn't wait for a name that nobody asks for
    option(_curl, CURLOPT_CONNECTTIMEOUT, 20L);  // half of it for the first of two addresses
    option(_curl, CURLOPT_MAXAGE_CONN, 1L);      // the phone may be in another network by now
    if (!_transfer->authorities.empty())
      option(_curl, CURLOPT_CAINFO, _transfer->authorities.c_str());
    option(_curl, CURLOPT_ERRORBUFFER, _error);
    option(_curl, CURLOPT_HEADERFUNCTION, &Running::hear);
    option(_curl, CURLOPT_HEADERDATA, this);
    option(_curl, CURLOPT_WRITEFUNCTION, &Running::receive);
    option(_curl, CURLOPT_WRITEDATA, this);
    option(_curl, CURLOPT_NOPROGRESS, 0L);
    option(_curl, CURLOPT_XFERINFOFUNCTION, &Running::note);
    option(_curl, CURLOPT_XFERINFODATA, this);
    if (request.form) {
      // libcurl keeps just the pointer to posted fields, unlike the address above, which it
      // copies. The bytes therefore stay in a member as long as the handle.
      _form = urlForm(*request.form);
      option(_curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(_form.size()));
      option(_curl, CURLOPT_POSTFIELDS, _form.c_str());
    }
    for (const auto& [name, value] : request.headers) {
      std::string line = name + ": " + value;
      // A line break would start another header line: "a\r\nb" becomes "a", two blanks and "b".
      // The cast keeps bytes from 0x80 up, which may be negative as char.
      std::ranges::replace_if(line, [](char c) { return uint8(c) < ' '; }, ' ');
      _headers = curl_slist_append(_headers, line.c_str());
    }
    option(_curl, CURLOPT_HTTPHEADER, _headers);
    // Comes last: if an option throws, the handle hasn't joined the multi handle yet.
    curl_multi_add_handle(_multi, _curl);
  }
  /// Of a request that couldn't even begin, such as one to an endless address.
  void fail(const std::exception& error) {
    _transfer->response.error = error.what();
    _transfer->done = true;
  }

  void finish(CURLcode result) {
    HttpResponse& response = _transfer->response;
    response.status = status();
    // An error noted by receive stays, since libcurl itself knows no more than that a write
    // failed.
    if (result != CURLE_OK && response.error.empty()) {
      response.error = _error[0] ? _error : curl_easy_strerror(result);
      response.isCut = true;
      response.isUntimely = result == CURLE_PEER_FAILED_VERIFICATION && isUntimely();
    }
    try {
      if (response.ok() && !_transfer->target.empty()) {
        if (!_file) _file.emplace(_transfer->target);  // it is empty
        _file->keep();
      }
    } catch (const std::exception& error) {
      response.error = error.what();
    }
    // An answer of unknown length never moved the progress, so a good end has to.
    if (response.ok()) _transfer->progress = 1;
    // The file is let go before done is set, because from then on the response belongs to whoever
    // waits.
    _file.reset();
    _transfer->done = true;
  }

  const Transfer& transfer() const { return *_transfer; }

 private:
  int32 status() const {
    long code = 0;
    curl_easy_getinfo(_curl, CURLINFO_RESPONSE_CODE, &code);
    return int32(code);
  }

  bool isUntimely() const {
    long fault = X509_V_OK;
    curl_easy_getinfo(_curl, CURLINFO_SSL_VERIFYRESULT, &fault);
    return fault == X509_V_ERR_CERT_NOT_YET_VALID || fault == X509_V_ERR_CERT_HAS_EXPIRED;
  }

  // Counts before storing: with a limit of 10, pieces of 6 and 4 bytes pass, and one more byte
  // throws. Bodies that aren't 2xx stay in memory even for a download, so a 404 page doesn't land
  // in the target.
  void keep(std::string_view piece) {
    _kept += int64(piece.size());
    if (_kept > _transfer->request.largest) {
      _transfer->response.isTooLarge = true;
      throw DataError("the answer is too large");
    }
    bool good = status() / 100 == 2;
    if (good && !_transfer->target.empty()) {
      if (!_file) _file.emplace(_transfer->target);
      _file->write(asBytes(piece));
      return;
    }
    _transfer->response.body += piece;
  }

  /// "102 Processing" says that the answer takes its time: until then nothing is on its way.
  static size_t hear(char* data, size_t, size_t size, void* running) {
    // Redirects and interim answers bring status lines of their own, so underway can end and begin
    // again within one transfer.
    auto& underway = static_cast<Running*>(running)->_transfer->underway;
    std::string_view line(data, size);
    if (line.starts_with("HTTP/") && line.find(" 102") != line.npos)
      underway.reset();
    else if (line.starts_with("HTTP/") && !underway)
      underway.emplace();
    return size;
  }

  static size_t receive(char* data, size_t, size_t size, void* running) {
    auto& self = *static_cast<Running*>(running);
    // No exception may cross libcurl's C code, so its text goes into the response and the returned
    // code ends the transfer.
    try {
      self.keep({data, size});
      return size;
    } catch (const std::exception& error) {
      self._transfer->response.error = error.what();
      return CURL_WRITEFUNC_ERROR;
    }
  }

  static int note(void* running, curl_off_t whole, curl_off_t received, curl_off_t,
                  curl_off_t sent) {
    Transfer& transfer = *static_cast<Running*>(running)->_transfer;
    transfer.moved = uint64(received + sent);
    // The whole is 0 while the length is unknown; the progress then stays as it was.
    if (whole > 0) transfer.progress = float(double(received) / double(whole));
    return 0;
  }

  CURLM* _multi;
  std::shared_ptr<Transfer> _transfer;
  CURL* _curl = curl_easy_init();
  curl_slist* _headers = nullptr;
  std::string _form;
  std::optional<NewFile> _file;
  int64 _kept = 0;  // bytes of the answer
  char _error[CURL_ERROR_SIZE] = "";
};

Transfers::Transfers() {
  std::signal(SIGPIPE, SIG_IGN);  // a server that hangs up is no reason to end
  curl_global_init(CURL_GLOBAL_DEFAULT);
  _multi = curl_multi_init();
  // Started last, as serve uses the multi handle at once.
  _thread = std::thread([this] { serve(); });
}

Transfers::~Transfers() {
  // Set before the wake, so that serve sees it on waking. Its local list takes the handles out
  // before join returns, and the multi handle is cleaned up after that.
  _stop = true;
  wake();
  _thread.join();
  curl_multi_cleanup(_multi);
}

void Transfers::begin(std::shared_ptr<Transfer> transfer) {
  {
    std::lock_guard lock(_mutex);
    _begun.push_back(std::move(transfer));
  }
  wake();
}

// A wake that comes just before the poll isn't lost: the next poll returns at once.
void Transfers::wake() { curl_multi_wakeup(_multi); }

void Transfers::serve() {
  // libcurl holds pointers to these objects, so they live on the heap and stay put when the vector
  // grows.
  std::vector<std::unique_ptr<Running>> all;
  while (!_stop) {
    std::vector<std::shared_ptr<Transfer>> begun;
    {
      std::lock_guard lock(_mutex);
      std::swap(begun, _begun);
    }
    for (auto& transfer : begun) {
      auto& running = all.emplace_back(std::make_unique<Running>(_multi, transfer));
      try {
        running->begin();
      } catch (const std::exception& error) {
        running->fail(error);
      }
    }

    int left = 0;
    curl_multi_perform(_multi, &left);
    // Handles are removed after this loop, not in it, because a message doesn't outlive the
    // removal of its handle.
    while (CURLMsg* message = curl_multi_info_read(_multi, &left)) {
      Running* running = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &running);
      running->finish(message->data.result);
    }
    std::erase_if(all, [](const auto& running) {
      return running->transfer().done || running->transfer().dropped;
    });
    curl_multi_poll(_multi, nullptr, 0, 1000, nullptr);
  }
}

}  // namespace morva
