#include "engine/http/http.h"

#include <curl/curl.h>

#include <cstdio>
#include <filesystem>

#include "engine/base/log.h"

namespace engine {

struct HttpRequest::Transfer {
    std::string address, body, bytes, error, file;
    std::FILE* into = nullptr;
    CURL* easy = nullptr;
    std::int64_t received = 0, limit = 0;
    int status = 0;
    bool done = false, failed = false;
    char why[CURL_ERROR_SIZE] = "";

    ~Transfer() { close(); }
    void close();
    void end(CURLcode result);
    void fail(std::string reason) {
        error = std::move(reason);
        failed = done = true;
    }
};

namespace {

struct Multi {
    CURLM* handle;
    Multi() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        handle = curl_multi_init();
    }
};
CURLM* multi() {
    static const Multi one;  // lives to the end: requests may be destroyed by other statics
    return one.handle;
}

std::size_t receive(char* bytes, std::size_t, std::size_t size, void* to) {
    auto& transfer = *static_cast<HttpRequest::Transfer*>(to);
    transfer.received += std::int64_t(size);
    if (transfer.limit && transfer.received > transfer.limit) {
        transfer.error = "the answer is too large";
        return 0;
    }
    if (transfer.into) return std::fwrite(bytes, 1, size, transfer.into);
    transfer.bytes.append(bytes, size);
    return size;
}

std::string lower(std::string_view text) {
    std::string all(text);
    for (char& c : all) c = c >= 'A' && c <= 'Z' ? char(c + 32) : c;
    return all;
}

bool safeForSignIns(const std::string& address) {
    CURLU* url = curl_url();
    char *scheme = nullptr, *host = nullptr;
    bool safe = false;
    if (curl_url_set(url, CURLUPART_URL, address.c_str(), 0) == CURLUE_OK &&
        curl_url_get(url, CURLUPART_SCHEME, &scheme, 0) == CURLUE_OK &&
        curl_url_get(url, CURLUPART_HOST, &host, 0) == CURLUE_OK) {
        const std::string name = lower(host);
        const bool here = name == "localhost" || name == "[::1]" || name == "127.0.0.1";
        safe = lower(scheme) == "https" || (lower(scheme) == "http" && here);
    }
    curl_free(scheme);
    curl_free(host);
    curl_url_cleanup(url);
    return safe;
}

std::string form(const std::vector<HttpField>& fields) {
    std::string body;
    const auto add = [&body](std::string_view text) {
        for (const char c : text) {
            const auto byte = static_cast<unsigned char>(c);
            if ((c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == '-' || c == '_' ||
                c == '.' || c == '~') {
                body += c;
            } else {
                body += '%';
                body += "0123456789ABCDEF"[byte >> 4];
                body += "0123456789ABCDEF"[byte & 15];
            }
        }
    };
    for (const HttpField& field : fields) {
        if (!body.empty()) body += '&';
        add(field.name);
        body += '=';
        add(field.value);
    }
    return body;
}

std::unique_ptr<HttpRequest::Transfer> prepare(std::string address, const HttpLimits& limits) {
    auto transfer = std::make_unique<HttpRequest::Transfer>();
    transfer->address = std::move(address);
    transfer->limit = limits.bytes;
    CURL* easy = transfer->easy = curl_easy_init();
    curl_easy_setopt(easy, CURLOPT_URL, transfer->address.c_str());
    curl_easy_setopt(easy, CURLOPT_PRIVATE, transfer.get());
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, transfer.get());
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, transfer->why);
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    // A redirection must not lead from a checked connection to an open one.
    const bool secure = lower(transfer->address.substr(0, 6)) == "https:";
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // else the end of a transfer waits for the look-up of its host
    curl_easy_setopt(easy, CURLOPT_BUFFERSIZE, 256L * 1024);  // a frame's share of a fast download
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, 15000L);
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long(limits.seconds * 1000));
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, long(limits.stallSeconds));
    return transfer;
}

std::unique_ptr<HttpRequest> begin(std::unique_ptr<HttpRequest::Transfer> transfer) {
    if (!transfer->done) curl_multi_add_handle(multi(), transfer->easy);
    return std::make_unique<HttpRequest>(std::move(transfer));
}

}  // namespace

void HttpRequest::Transfer::close() {
    if (easy) {
        curl_multi_remove_handle(multi(), easy);
        curl_easy_cleanup(std::exchange(easy, nullptr));
    }
    if (into && std::fclose(std::exchange(into, nullptr)) != 0 && !failed) fail("can't write " + file);
    if (!file.empty() && (failed || !done)) {
        std::error_code ignored;
        std::filesystem::remove(file, ignored);
    }
}

void HttpRequest::Transfer::end(CURLcode result) {
    long code = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &code);
    status = int(code);
    if (result != CURLE_OK)
        fail(!error.empty() ? error : *why ? why : curl_easy_strerror(result));
    else if (status >= 400)
        fail(join("status ", status));
    done = true;
    close();
}

HttpRequest::HttpRequest(std::unique_ptr<Transfer> transfer) : transfer_(std::move(transfer)) {}
HttpRequest::~HttpRequest() = default;
bool HttpRequest::done() const { return transfer_->done; }
bool HttpRequest::failed() const { return transfer_->failed; }
int HttpRequest::status() const { return transfer_->status; }
std::int64_t HttpRequest::received() const { return transfer_->received; }
const std::string& HttpRequest::bytes() const { return transfer_->bytes; }
const std::string& HttpRequest::error() const { return transfer_->error; }
const std::string& HttpRequest::address() const { return transfer_->address; }
float HttpRequest::progress() const {
    if (transfer_->done) return transfer_->failed ? 0 : 1;
    curl_off_t total = 0;
    curl_easy_getinfo(transfer_->easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    return total > 0 ? float(double(transfer_->received) / double(total)) : 0;
}

std::unique_ptr<HttpRequest> httpGet(std::string address, HttpLimits limits) {
    return begin(prepare(std::move(address), limits));
}

std::unique_ptr<HttpRequest> httpGetFile(std::string address, std::string file, HttpLimits limits) {
    auto transfer = prepare(std::move(address), limits);
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(file).parent_path(), ignored);
    transfer->into = std::fopen(file.c_str(), "wb");
    if (transfer->into)
        transfer->file = std::move(file);
    else
        transfer->fail("can't write " + file);
    return begin(std::move(transfer));
}

std::unique_ptr<HttpRequest> httpPost(std::string address, std::vector<HttpField> fields, HttpLimits limits,
                                      FormHolds holds) {
    auto transfer = prepare(std::move(address), limits);
    transfer->body = form(fields);
    curl_easy_setopt(transfer->easy, CURLOPT_POSTFIELDS, transfer->body.c_str());
    curl_easy_setopt(transfer->easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer->body.size()));
    if (holds == FormHolds::Secrets) {
        curl_easy_setopt(transfer->easy, CURLOPT_REDIR_PROTOCOLS_STR, "https");  // from this machine too
        if (!safeForSignIns(transfer->address)) transfer->fail("a form goes out over https only");
    }
    return begin(std::move(transfer));
}

int pollHttp(int waitMilliseconds) {
    static int running = 0;
    if (waitMilliseconds && running) curl_multi_poll(multi(), nullptr, 0, waitMilliseconds, nullptr);
    curl_multi_perform(multi(), &running);
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi(), &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode result = message->data.result;  // the message is gone once its handle is removed
        HttpRequest::Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        transfer->end(result);
    }
    return running;
}

}  // namespace engine
