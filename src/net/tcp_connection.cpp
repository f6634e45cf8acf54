#include "net/tcp_connection.h"

#include <system_error>

#include "engine/base/log.h"

namespace morva {
namespace {

constexpr size_t kLongestFrame = 65536;  // as long as a server takes
constexpr size_t kMostUnsent = 1 << 20;  // a server that lets so much wait does not read any more

/// A list of nine pieces of equipment travels under the older list's id.
uint16 trueId(const Frame& frame) {
  return frame.id == PI_EquipList && frame.payload.size() == 9 * sizeof(int32) ? PI_EquipListNew
                                                                               : frame.id;
}

}  // namespace

constinit const Protocol loginProtocol{2, loginHandlers,
                                       [](uint16 id) { return nameOf(PacketIdToLogin(id)); }};
constinit const Protocol gameProtocol{4, gameHandlers,
                                      [](uint16 id) { return nameOf(PacketIdToClient(id)); }};

TcpConnection::TcpConnection(const Protocol& protocol)
    : _received(protocol.lengthSize), _protocol(protocol) {}

TcpConnection::~TcpConnection() { Close(); }

void TcpConnection::open(Socket socket) {
  Close();
  _socket = std::move(socket);
  _silence = 0;
}

void TcpConnection::Close() {
  flush();
  _socket = {};
  ++_opened;
  _received.clear();
  _toSend.clear();
  for (const auto& one : std::exchange(_awaited, {}))
    if (auto frame = one.lock()) frame->state = AwaitedFrame::State::Lost;
  _failed = false;
}

float TcpConnection::Update(float seconds) {
  _silence += seconds;
  if (!_socket) return _silence;
  const auto opened = _opened;
  try {
    _received.arrived(_socket.receive(_received.space()));
    while (opened == _opened) {
      auto frame = _received.next();
      if (!frame) break;
      _silence = 0;
      dispatch(*frame);
    }
  } catch (const std::system_error& error) {
    fail(NetworkErrorType::Disconnect, error.what());
  } catch (const DataError& error) {
    fail(NetworkErrorType::ImportError, error.what());
  }
  return _silence;
}

void TcpConnection::dispatch(const Frame& frame) {
  const auto id = trueId(frame);
  const auto handler = _protocol.handlers[id];
  const auto asked = awaited(id);
  if (!handler && !asked) {
    if (_unhandled.insert(id).second) logInfo("no handler for {}", nameOf(id));
    return;
  }

  const auto opened = _opened;
  std::exception_ptr failure;
  try {
    if (handler) failure = handler->receive(id, frame.payload);
    if (asked && !failure) {
      asked->read(frame.payload);
      asked->state = AwaitedFrame::State::Came;
    }
  } catch (const DataError& error) {
    throw DataError(
        fmt::format("{}, {} bytes: {}", nameOf(id), frame.payload.size(), error.what()));
  }
  if (!failure) return;
  logException(failure, "in the handler of " + nameOf(id));
  if (opened == _opened) fail(NetworkErrorType::DataError, "a handler failed");
}

void TcpConnection::expect(const std::shared_ptr<AwaitedFrame>& frame) {
  std::erase_if(_awaited, [](const auto& one) { return one.expired(); });
  if (isOpen())
    _awaited.push_back(frame);
  else
    frame->state = AwaitedFrame::State::Lost;
}

std::shared_ptr<AwaitedFrame> TcpConnection::awaited(uint16 id) {
  for (auto one = _awaited.begin(); one != _awaited.end(); ++one) {
    auto frame = one->lock();
    if (!frame || frame->id != id) continue;
    _awaited.erase(one);
    frame->state = AwaitedFrame::State::Lost;  // unless it turns out to be readable
    return frame;
  }
  return nullptr;
}

void TcpConnection::append(uint16 id, const std::function<void(Bytes&)>& writeBody) {
  if (!_socket) return;
  const size_t start = _toSend.size();
  try {
    _toSend.resize(start + 2 * sizeof(uint16));
    writeBody(_toSend);
    const size_t size = _toSend.size() - start;
    if (size > kLongestFrame) throw DataError(fmt::format("a frame of {} bytes", size));
    const auto length = uint16(size - sizeof id);
    const uint8 head[] = {uint8(length >> 8), uint8(length), uint8(id >> 8), uint8(id)};
    std::ranges::copy(head, _toSend.begin() + ptrdiff_t(start));
  } catch (const DataError& error) {
    _toSend.resize(start);
    _errorType = NetworkErrorType::ExportError;
    logError("{} is not sent: {}", nameOf(id), error.what());
  }
}

void TcpConnection::flush() {
  if (!_socket || _toSend.empty() || _failed) return;
  try {
    _toSend.erase(_toSend.begin(), _toSend.begin() + ptrdiff_t(_socket.send(_toSend)));
  } catch (const std::system_error& error) {
    fail(NetworkErrorType::WriteError, error.what());
  }
  if (_toSend.size() > kMostUnsent)
    fail(NetworkErrorType::WriteError, "the server takes no more bytes");
}

void TcpConnection::fail(NetworkErrorType type, std::string_view why) {
  logError("connection lost: {}", why);
  _failed = true;
  _errorType = type;
}

}  // namespace morva
