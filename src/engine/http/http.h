// Requests to web services and content servers. They go on in pollHttp(), which the frame calls; nothing here waits.
//     request_ = httpPost(address, {{"version", "151"}, {"version", "4"}});
//     co_await Until{[this] { return request_->done(); }};
//     if (!request_->failed()) use(request_->bytes());
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

struct HttpField {
    std::string name, value;  // any bytes; a name may come twice
};
struct HttpLimits {
    double seconds = 30;            // for the whole transfer; 0: none
    std::int64_t bytes = 64 << 20;  // of the body
    double stallSeconds = 30;       // without a byte arriving
};

// Destroying it cancels the transfer.
class HttpRequest {
public:
    ~HttpRequest();
    HttpRequest(const HttpRequest&) = delete;

    bool done() const;                 // ended, well or not
    bool failed() const;               // broken off, too large, too slow, or answered with a status of 400 or above
    int status() const;                // 0 until an answer came
    float progress() const;            // 0 to 1; 0 while the size is unknown
    std::int64_t received() const;     // bytes of the body so far
    const std::string& bytes() const;  // the body; empty when it went to a file
    const std::string& error() const;  // why it failed
    const std::string& address() const;

    struct Transfer;
    explicit HttpRequest(std::unique_ptr<Transfer> transfer);

private:
    std::unique_ptr<Transfer> transfer_;
};

// Certificates are always checked.
std::unique_ptr<HttpRequest> httpGet(std::string address, HttpLimits limits = {});
// Straight into a file, over any old one; its folder is made when missing. A failed transfer leaves no file.
std::unique_ptr<HttpRequest> httpGetFile(std::string address, std::string file, HttpLimits limits = {0, 1 << 30});
// The fields in this order, as a browser's form sends them. They carry sign-ins, so the address has to be https, or on
// this machine; another one fails. Forms without any secret may go elsewhere too.
enum class FormHolds { Secrets, NoSecrets };
std::unique_ptr<HttpRequest> httpPost(std::string address, std::vector<HttpField> fields, HttpLimits limits = {},
                                      FormHolds holds = FormHolds::Secrets);

// Moves all transfers on. Tests may let it wait for the network, for at most this long. Returns how many go on.
int pollHttp(int waitMilliseconds = 0);

}  // namespace engine
