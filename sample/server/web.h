// The web services and content files, by path. Each feature has a file with its answers:
//     static const WebAnswer version("xq7/xq7_get_version.php",
//                                    [](const WebRequest&) { return std::string("151000,0"); });
//     static const WebAnswer content("content/",                       // and all below
//                                    [](const WebRequest& request) { return readFile(...); });
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "sample/server/connection.h"

namespace sample {

class LocalServer;

struct WebRequest {
    LocalServer& server;
    std::string path;                         // without the "/" before it
    std::map<std::string, std::string> form;  // from the address and the body
    std::string operator[](const std::string& field) const {
        const auto found = form.find(field);
        return found == form.end() ? std::string() : found->second;
    }
};

struct WebAnswer {
    // None: there is no such page.
    using Page = std::function<std::optional<std::string>(const WebRequest&)>;
    WebAnswer(const char* path, Page page);
};

class WebConnection : public Connection {
public:
    WebConnection(int socket, LocalServer& server) : Connection(socket), server_(server) {}

private:
    void received() override;
    LocalServer& server_;
};

}  // namespace sample
