/*
 * Carries message texts between the main thread and a socket through two queues. One thread
 * connects and then starts a receiver and a sender; SendMsg appends frames for the sender, and
 * CheckMsg takes received frames and cuts them into messages. The receiver alone reports the end
 * of an established connection, whichever side caused it. connected_ and ended_ are separate, so
 * that messages which arrived before the end can still be taken out.
 */
#include "net/tcp_pipe.h"

#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "core/logging.h"
#include "engine/base/log.h"
#include "wire/frame.h"

namespace game {
namespace {

constexpr std::chrono::milliseconds connectLimit{5000};
// Checked before a frame is added, so the queue can exceed it by one frame.
constexpr std::size_t mostWaitingBytes = 32 << 20;  // then the server waits, until the main thread has caught up

constexpr engine::Color green{0, 1, 0}, red{1, 0, 0}, magenta{1, 0, 1};

}  // namespace

TcpPipe::TcpPipe(std::string_view address, int port, std::function<void(NetworkType)> networkNotif)
    : builder_(address, port), networkNotif(std::move(networkNotif)) {}

// The connecting thread is joined first, because it is the one that starts the other two. The
// socket is closed last, or its number could be reused while a thread still reads or writes it.
TcpPipe::~TcpPipe() {
    builder_.stop();
    if (m_threadConnect.joinable()) m_threadConnect.join();
    Disconnect();
    if (m_threadReceive.joinable()) m_threadReceive.join();
    if (m_threadSend.joinable()) m_threadSend.join();
    if (socket_ >= 0) ::close(socket_);
}

// Good for one call per pipe: assigning to a thread that is still joinable ends the program. The
// flag is set before the thread starts, so GetTraffic shows the attempt at once.
void TcpPipe::Connect() {
    connecting_ = true;
    m_threadConnect = std::thread([this] {
        CheckConnect();
        connecting_ = false;
    });
}

void TcpPipe::CheckConnect() {
    socket_ = builder_.Connect(connectLimit);
    if (socket_ < 0) {
        Debuger::Log("Connect to server fail", red, DebugerLayer::NetConnect);
        networkNotif(NetworkType::ConnectFail);
        return;
    }
    connected_ = true;
    Debuger::Log("Connect to server succeed", green, DebugerLayer::NetConnect);
    networkNotif(NetworkType::ConnectSucceed);  // before a thread can report the end
    receiving_ = true;
    m_threadReceive = std::thread([this] {
        ThreadProcReceive();
        receiving_ = false;
    });
    m_threadSend = std::thread([this] { ThreadSend(); });
}

// The shutdown ends a blocking recv or send, and the notifications wake threads that wait for a
// queue. Frames not yet sent are dropped.
void TcpPipe::Disconnect() {
    connected_ = false;
    if (socket_ >= 0) shutdown(socket_, SHUT_RDWR);
    { const std::scoped_lock lock(receiveMutex_, sendMutex_); }  // whoever is about to wait sees the flag
    taken_.notify_all();
    sendable_.notify_all();
}

Traffic TcpPipe::GetTraffic() const {
    if (connecting_) return {.changing = true};
    const bool open = connected_ && !ended_;
    // Once the connection is no longer open, it counts as changing until the receiver has reported
    // the end.
    return {.changing = !open && receiving_, .open = open, .sent = sent_, .received = received_};
}

bool TcpPipe::SendMsg(std::string_view text) {
    const auto frame = wire::clientFrame(text);
    if (!frame) return false;
    if (!connected_ || ended_) {
        if (socket_ >= 0) engine::info("TcpPipe not connected!");
        return true;
    }
    const std::lock_guard lock(sendMutex_);
    m_queMsgSend += *frame;
    sent_ += frame->size();
    sendable_.notify_one();
    return true;
}

// Empty pieces are skipped: "#a##b#" gives a, then b, and the next call goes on to the next frame.
std::optional<std::string> TcpPipe::CheckMsg() {
    constexpr char defineWellSplitChar = '#';
    for (;;) {
        handedOut_ = std::min(opened_.find_first_not_of(defineWellSplitChar, handedOut_), opened_.size());
        if (handedOut_ < opened_.size()) {
            const std::size_t start = handedOut_;
            handedOut_ = std::min(opened_.find(defineWellSplitChar, start), opened_.size());
            return opened_.substr(start, handedOut_ - start);
        }
        const std::lock_guard lock(receiveMutex_);
        if (m_queMsg.empty()) {
            // ended_ is set under this lock after the last frame was queued, so an empty queue now
            // stays empty.
            if (ended_) connected_ = false;
            return std::nullopt;
        }
        opened_ = std::move(m_queMsg.front());
        handedOut_ = 0;
        m_queMsg.pop_front();
        waitingBytes_ -= opened_.size();
        taken_.notify_one();
    }
}

bool TcpPipe::ImportantConnectCheck() const {
    // Sending no bytes only probes the socket. The flags keep the main thread from blocking and
    // turn a broken pipe into EPIPE instead of a signal.
    return connected_ && !ended_ &&
           (send(socket_, "", 0, MSG_DONTWAIT | MSG_NOSIGNAL) == 0 || (errno != EAGAIN && errno != EPIPE));
}

void TcpPipe::ThreadSend() {
    std::string frames;
    for (;;) {
        {
            std::unique_lock lock(sendMutex_);
            sendable_.wait(lock, [this] { return !m_queMsgSend.empty() || !connected_ || ended_; });
            if (!connected_ || ended_) return;
            frames.clear();
            // Takes all waiting frames at once, so SendMsg isn't held up while they go out.
            frames.swap(m_queMsgSend);
        }
        for (std::string_view left = frames; !left.empty();) {
            const ssize_t sent = send(socket_, left.data(), left.size(), MSG_NOSIGNAL);
            if (sent < 0 && errno == EINTR) continue;
            if (sent < 0) {  // half a frame may be out: the connection is of no use any more
                // This makes the receiver's recv end, and the receiver then reports the
                // disconnection.
                shutdown(socket_, SHUT_RDWR);
                return;
            }
            left.remove_prefix(static_cast<std::size_t>(sent));
        }
    }
}

bool TcpPipe::read(char* to, std::size_t size) const {
    while (size > 0) {
        const ssize_t got = recv(socket_, to, size, 0);
        if (got < 0 && errno == EINTR) continue;
        // Cleared so that the log says "closed" and not the text of some earlier error.
        if (got == 0) errno = 0;  // closed in good order
        if (got <= 0) return false;
        to += got;
        size -= static_cast<std::size_t>(got);
    }
    return true;
}

void TcpPipe::ThreadProcReceive() {
    const auto end = [this](const char* what, engine::Color color) {
        Debuger::Log(engine::join(what, errno ? std::strerror(errno) : "closed"), color);
        {
            const std::scoped_lock lock(receiveMutex_, sendMutex_);
            ended_ = true;
        }
        sendable_.notify_all();
        networkNotif(NetworkType::DisConnect);
    };
    std::string body;
    for (;;) {
        unsigned char header[2];
        if (!read(reinterpret_cast<char*>(header), 2)) return end("The server disconnect = ", red);
        // The low byte comes first: 0x34, 0x12 gives 0x1234.
        const auto h = static_cast<std::uint16_t>(header[0] | header[1] << 8);
        body.resize(wire::serverBodySize(h));
        if (!read(body.data(), body.size())) return end("The net disconnect = ", magenta);
        // The body has been read in full by now, so after a malformed one the next header is still
        // found in its place.
        if (std::string messages; wire::readServerBody(h, body, messages))
            receive(std::move(messages));
        else
            engine::error("malformed frame of ", body.size(), " bytes from the server");
        // Counted after queueing, so that bytes reported as received can already be taken out.
        received_ += sizeof header + body.size();
    }
}

void TcpPipe::receive(std::string messages) {
    if (messages.empty()) return;
    std::unique_lock lock(receiveMutex_);
    // Waiting here leaves further data in the socket, which slows the server down. Disconnect
    // lifts the wait, or the destructor's join would hang.
    taken_.wait(lock, [this] { return waitingBytes_ < mostWaitingBytes || !connected_; });
    waitingBytes_ += messages.size();
    m_queMsg.push_back(std::move(messages));
}

}  // namespace game
