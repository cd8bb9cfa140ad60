/*
 * Runs HTTP requests against a small server on the loopback interface. Server answers from its own
 * thread and picks status, length and redirection by words in the path, while the test drives its
 * requests with pollHttp() until they are done. The server stores a request in heard before it
 * answers, so a test may read it once the request has ended.
 */
#include "engine/http/http.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "engine/assets/temporary_folder.h"
#include "engine/base/log.h"

namespace engine {
namespace {

// Answers one connection after the other by the path asked for, and keeps what it was sent.
class Server {
public:
    // The port stays 0, so the system picks a free one and getsockname() reads it back for base.
    // The thread comes last, because serve() uses both the socket and base.
    Server() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        EXPECT_EQ(bind(socket_, reinterpret_cast<sockaddr*>(&address), size), 0);
        listen(socket_, 8);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        base = join("http://127.0.0.1:", ntohs(address.sin_port));
        thread_ = std::thread([this] { serve(); });
    }
    // shutdown() makes the waiting accept() fail, which ends the loop in serve(). close() comes
    // after the join, so that the thread does not work on a closed descriptor.
    ~Server() {
        shutdown(socket_, SHUT_RDWR);
        thread_.join();
        close(socket_);
    }
    std::string base;
    std::string heard;  // read it once the request is done

private:
    void serve() {
        for (int peer; (peer = accept(socket_, nullptr, nullptr)) >= 0; close(peer)) {
            std::string all;
            char part[4096];
            std::size_t length = 0, head = std::string::npos;
            // A request may come in pieces: read until the blank line is found and the body is
            // complete. Without a Content-Length, length stays 0 and the head is enough. The 16
            // below is the length of that header's name with colon and space.
            while (head == std::string::npos || all.size() < head + 4 + length) {
                const ssize_t got = read(peer, part, sizeof part);
                if (got <= 0) break;
                all.append(part, std::size_t(got));
                head = all.find("\r\n\r\n");
                const std::size_t at = all.find("Content-Length: ");
                if (at != std::string::npos) length = std::stoul(all.substr(at + 16));
            }
            heard = all;
            std::string body(100000, 'x'), status = "200 OK", size = "100000";
            if (all.find("/missing") != std::string::npos) status = "404 Not Found";
            // Promises twice what is sent; closing the connection then cuts the transfer short.
            if (all.find("/broken") != std::string::npos) size = "200000";
            if (all.find("/moved") != std::string::npos) status = "307 Moved\r\nLocation: " + base + "/elsewhere";
            const std::string answer = join("HTTP/1.1 ", status, "\r\nContent-Length: ", size, "\r\n\r\n", body);
            // send() may take less than it is given. MSG_NOSIGNAL turns a client that has hung up
            // into an error instead of a signal that would end the test program.
            for (std::size_t at = 0; at < answer.size();) {
                const ssize_t sent = send(peer, answer.data() + at, answer.size() - at, MSG_NOSIGNAL);
                if (sent <= 0) break;
                at += std::size_t(sent);
            }
        }
    }
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    std::thread thread_;
};

void finish(const HttpRequest& request) {
    while (!request.done()) pollHttp(100);
}

TEST(Http, PostsFieldsInOrderAndOnlyWhereTheyAreSafe) {
    Server server;
    const auto request =
        httpPost(server.base + "/version.php?", {{"version", "4"}, {"a b", "&=\xff"}, {"version", "151"}});
    EXPECT_FALSE(request->done());
    finish(*request);
    EXPECT_FALSE(request->failed()) << request->error();
    EXPECT_EQ(request->bytes().size(), 100000u);
    EXPECT_NE(server.heard.find("\r\n\r\nversion=4&a%20b=%26%3D%FF&version=151"), std::string::npos);

    // Refused at once, without a poll. The second only begins like the loopback address and names
    // another host.
    for (const char* address :
         {"http://example.com/", "http://127.0.0.1.example.com/", "ftp://localhost/", "nonsense"}) {
        const auto refused = httpPost(address, {{"pwd", "x"}});
        EXPECT_TRUE(refused->done() && refused->failed()) << address;
    }
}

TEST(Http, SecretsFollowNoRedirectionInTheOpen) {
    Server server;
    // A 307 asks the client to repeat the POST with its fields. With Secrets the request fails
    // there; otherwise the last thing heard is the POST to the new path.
    for (const FormHolds holds : {FormHolds::Secrets, FormHolds::NoSecrets}) {
        const auto request = httpPost(server.base + "/moved", {{"pwd", "x"}}, {}, holds);
        finish(*request);
        EXPECT_EQ(request->failed(), holds == FormHolds::Secrets);
        EXPECT_EQ(server.heard.starts_with("POST /elsewhere"), holds == FormHolds::NoSecrets);
    }
}

TEST(Http, FailsOnBadStatusBrokenTransferAndLargeAnswers) {
    Server server;
    const TemporaryFolder folder;
    const std::string file = folder.path + "/new/part";
    for (const char* path : {"/missing", "/broken", "/large"}) {
        // The body has 100,000 bytes: too many for the 5000 of /large, well under 1 << 20 for the
        // other two.
        const HttpLimits limits{10, path == std::string("/large") ? 5000 : 1 << 20};
        const auto memory = httpGet(server.base + path, limits);
        const auto toFile = httpGetFile(server.base + path, file, limits);
        finish(*memory);
        finish(*toFile);
        EXPECT_TRUE(memory->failed() && toFile->failed()) << path;
        EXPECT_FALSE(memory->error().empty());
        EXPECT_FALSE(std::filesystem::exists(file)) << path;
    }
    // The next request ends with its block while this one is still under way; it must leave no
    // file and not disturb this one.
    const auto good = httpGetFile(server.base + "/good", file);
    { const auto cancelled = httpGetFile(server.base + "/good", file + "2"); }
    finish(*good);
    EXPECT_EQ(good->progress(), 1);
    EXPECT_EQ(std::filesystem::file_size(file), 100000u);
    EXPECT_FALSE(std::filesystem::exists(file + "2"));
}

}  // namespace
}  // namespace engine
