#include "sample/server/web.h"

#include <strings.h>

#include <algorithm>
#include <charconv>
#include <string_view>

#include "engine/base/log.h"

namespace sample {
namespace {

auto& pages() {
    static std::map<std::string, WebAnswer::Page, std::less<>> all;
    return all;
}

std::string_view cut(std::string_view& text, std::string_view at) {
    const std::string_view part = text.substr(0, text.find(at));
    text.remove_prefix(std::min(text.size(), part.size() + at.size()));
    return part;
}

std::string unescaped(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        unsigned char code = text[0] == '+' ? ' ' : static_cast<unsigned char>(text[0]);
        std::size_t used = 1;
        if (text[0] == '%' && text.size() >= 3 &&
            std::from_chars(text.data() + 1, text.data() + 3, code, 16).ptr == text.data() + 3)
            used = 3;
        plain += static_cast<char>(code);
        text.remove_prefix(used);
    }
    return plain;
}

void readForm(std::string_view text, std::map<std::string, std::string>& form) {
    while (!text.empty()) {
        std::string_view field = cut(text, "&");
        const std::string name = unescaped(cut(field, "="));
        if (!name.empty()) form[name] = unescaped(field);
    }
}

// An exact path, or the longest one that ends in "/" and has it below.
const WebAnswer::Page* find(std::string_view path) {
    if (const auto page = pages().find(path); page != pages().end()) return &page->second;
    for (std::size_t slash; (slash = path.rfind('/')) != std::string_view::npos; path = path.substr(0, slash))
        if (const auto page = pages().find(path.substr(0, slash + 1)); page != pages().end()) return &page->second;
    return nullptr;
}

}  // namespace

WebAnswer::WebAnswer(const char* path, Page page) {
    if (!pages().emplace(path, std::move(page)).second) engine::error("answered twice: ", path);
}

void WebConnection::received() {
    std::string_view text = in;
    const std::size_t headEnd = text.find("\r\n\r\n");
    if (headEnd == std::string_view::npos || ending) return;
    std::string_view head = text.substr(0, headEnd), body = text.substr(headEnd + 4);
    std::string_view line = cut(head, "\r\n");
    std::size_t length = 0;
    while (!head.empty()) {
        std::string_view value = cut(head, "\r\n");
        const std::string name(cut(value, ":"));
        value.remove_prefix(std::min(value.find_first_not_of(' '), value.size()));
        if (strcasecmp(name.c_str(), "Content-Length") == 0)
            std::from_chars(value.data(), value.data() + value.size(), length);
        else if (strcasecmp(name.c_str(), "Expect") == 0 && body.empty() && out.empty())
            out = "HTTP/1.1 100 Continue\r\n\r\n";
    }
    if (body.size() < length) return;

    cut(line, " ");  // GET or POST
    std::string_view address = cut(line, " ");
    address.remove_prefix(std::min<std::size_t>(address.size(), 1));
    WebRequest request{server_, unescaped(cut(address, "?")), {}};
    readForm(address, request.form);
    readForm(body.substr(0, length), request.form);
    const WebAnswer::Page* page = find(request.path);
    const std::optional<std::string> answer = page ? (*page)(request) : std::nullopt;
    if (!answer) engine::info("no page ", request.path);
    out += answer ? "HTTP/1.1 200 OK\r\n" : "HTTP/1.1 404 Not Found\r\n";
    out += "Connection: close\r\nContent-Length: " + std::to_string(answer ? answer->size() : 0) + "\r\n\r\n";
    if (answer) out += *answer;
    ending = true;
}

}  // namespace sample
