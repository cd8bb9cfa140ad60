// One connection to the game server, from connecting to its end. Threads of its own read and write; the main thread
// exchanges message texts with them and never waits for the network.
#pragma once
#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>

#include "net/network_type.h"
#include "net/socket_builder.h"

namespace game {

class TcpPipe {
public:
    // networkNotif is called on the pipe's threads.
    TcpPipe(std::string_view address, int port, std::function<void(NetworkType)> networkNotif);
    ~TcpPipe();
    TcpPipe(const TcpPipe&) = delete;

    void Connect();
    // After the server has closed, true until CheckMsg has given out all that arrived before.
    bool Connected() const { return connected_; }
    bool Ended() const { return ended_; }  // nothing more will arrive
    void Disconnect();
    Traffic GetTraffic() const;

    // False when the text is too long to send. Without a connection it is dropped.
    bool SendMsg(std::string_view text);
    std::optional<std::string> CheckMsg();
    // Whether the connection could take a message right now.
    bool ImportantConnectCheck() const;

private:
    void CheckConnect();
    void ThreadProcReceive();
    void ThreadSend();
    bool read(char* to, std::size_t size) const;
    void receive(std::string messages);

    SocketBuilder builder_;
    const std::function<void(NetworkType)> networkNotif;
    std::atomic<int> socket_ = -1;  // closed when both threads have ended
    std::atomic<bool> connected_ = false;
    std::atomic<bool> ended_ = false;                           // nothing more will be received
    std::atomic<bool> connecting_ = false, receiving_ = false;  // each until its end is reported
    std::atomic<std::size_t> sent_ = 0, received_ = 0;
    std::thread m_threadConnect, m_threadReceive, m_threadSend;

    std::mutex receiveMutex_;
    std::condition_variable taken_;
    std::deque<std::string> m_queMsg;  // what each frame held
    std::size_t waitingBytes_ = 0;
    // The main thread's: it cuts a frame into its messages, so that neither thread holds the other up for long.
    std::string opened_;
    std::size_t handedOut_ = 0;

    std::mutex sendMutex_;
    std::condition_variable sendable_;
    std::string m_queMsgSend;  // frames, one after the other
};

}  // namespace game
