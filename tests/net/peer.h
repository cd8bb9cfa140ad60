// The other end of a connection, byte by byte.
#pragma once
#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>
#include <string>
#include <string_view>

#include "wire/str_revise.h"

class Peer {
public:
    explicit Peer(int backlog = 4) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        // The port in the address is still 0, so the system picks a free one; getsockname then
        // fills it in for the port field.
        bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener_, backlog);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~Peer() {
        cut();
        close(listener_);
    }

    void accept() { client_ = ::accept(listener_, nullptr, nullptr); }
    void cut() {
        if (client_ >= 0) close(client_);
        client_ = -1;
    }
    // MSG_NOSIGNAL turns a write to a closed connection into an error instead of a SIGPIPE that
    // would end the test program.
    void write(std::string_view bytes) { send(client_, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    void writeMessages(std::string_view text) {
        // The header is twice the text's length, low byte first: 300 bytes give 600, sent as 0x58
        // 0x02. Two bytes hold it up to 32767 bytes of text.
        const std::size_t header = text.size() * 2;
        write(std::string{char(header), char(header >> 8)} + std::string(text));
    }
    // The next message with its check value.
    std::string read() {
        const std::string header = bytes(2);
        std::string text;
        // Here the header is the plain byte count. The unsigned casts keep bytes from 0x80 up from
        // turning negative.
        wire::StrRevise::Decode(bytes((unsigned char)header[0] | (unsigned char)header[1] << 8), text);
        return text;
    }

    int port = 0;

private:
    std::string bytes(std::size_t count) {
        std::string all(count, '\0');
        if (count && recv(client_, all.data(), count, MSG_WAITALL) != ssize_t(count)) throw std::runtime_error("cut");
        return all;
    }
    int listener_ = socket(AF_INET, SOCK_STREAM, 0), client_ = -1;
};
