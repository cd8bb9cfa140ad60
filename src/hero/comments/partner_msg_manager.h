// What players say about heroes: the client of the comment board, a web service.
#pragma once
#include <map>
#include <memory>

#include "account/web_loader.h"
#include "core/game_data.h"
#include "engine/base/signal.h"

namespace game {

struct PartnerMsgStruc {
    std::string id, msg;
    int upCount = 0;
    int iszan = 0;  // 1: the player likes it
};

// The board of one hero.
struct PartnerDiscussMsgStruc {
    enum Rating { none = 0, up = 1, down = 2 };
    enum List { hot = 1, latest = 2 };
    int id = 0;        // the hero's config id
    int type = none;   // the player's own rating
    int listtype = 0;  // the one delivered last
    int upCount = 0, downCount = 0, maxCount = 0;
    std::vector<PartnerMsgStruc> msgListredu, msgListzuixin;  // what is loaded of the hot and of the latest ones

    std::vector<PartnerMsgStruc>& ListOf(int list) { return list == hot ? msgListredu : msgListzuixin; }
    const std::vector<PartnerMsgStruc>& Shown() const { return listtype == hot ? msgListredu : msgListzuixin; }
};

class PartnerMsgManager final : public IGameData {
public:
    static inline PartnerMsgManager* Instance = nullptr;
    static constexpr int PAGECOUNT = 30;
    // With the page that was delivered, from 1; 0: only likes or ratings have changed.
    engine::Action<const PartnerDiscussMsgStruc&, int> actionPartnerDiscuss;

    void Init() override { Instance = this; }
    void Clear() override;

    void QueryDiscuss(int partner, int list);
    void GetNextPage(int partner, int list, int page);  // nothing before the hero's board has come
    void SendGood(int partner, const std::string& comment);
    void SendTalk(int partner, std::string_view text);
    void PingJia(int partner, int rating);

private:
    // Each gives false when it can't read the reply.
    using Fields = std::vector<std::string_view>;
    using Reader = std::function<bool(const Fields&)>;
    void Ask(const char* path, int partner, WebLoader::Form form, Reader read);
    bool OnBoard(const Fields&fields), OnPage(const Fields&fields, int page), OnGood(const Fields&fields),
        OnRating(const Fields&fields);
    PartnerDiscussMsgStruc* BoardOf(std::string_view partner);

    std::map<int, PartnerDiscussMsgStruc> mDicDiscuss;
    std::shared_ptr<bool> signedIn_ = std::make_shared<bool>();  // replies may outlive the sign-in
};

}  // namespace game
