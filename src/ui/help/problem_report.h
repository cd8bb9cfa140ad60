// What a player writes to the makers of the game. Each place where he can do so has one of these.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace game {

class ProblemReport {
public:
    // Says so when there is nothing to send, or when the last report was a moment ago.
    void send(const std::string& question, const std::string& mail, bool advise, const std::string& account,
              std::int64_t playerId);

    // Set by the account module, which talks to the web services.
    struct Server {
        int id = 0;
        std::string name;
    };
    using Form = std::vector<std::pair<std::string, std::string>>;
    static inline std::function<Server()> lastServer;
    static inline std::function<void(const std::string& path, const Form& form, std::function<void()> onSuccess)> post;

private:
    double mSendTime = 0;  // real time; 0: none was sent
};

}  // namespace game
