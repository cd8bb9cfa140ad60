/*
 * Asks the web services for the notice list, the text of one notice and the privacy texts, and
 * tells listeners through actions when a reply has arrived. QueryBoard fills mDicBoardInfo with
 * titles and ids only; QueryBoardOnce later adds the text to the entry of the same id. Every reply
 * passes through onText, so a failed request changes nothing and fires no action. A change of
 * language empties the list, and it stays empty until QueryBoard is answered again.
 */
#include "account/outside/messa_manager.h"

#include "account/reply.h"
#include "account/web_loader.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "engine/scene/world.h"

namespace game {

namespace {

// What a sound reply says; "0" has nothing to say.
WebLoader::CallBack onText(std::function<void(const std::string& text)> use) {
    return [use = std::move(use)](WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
        if (result == WWWFormResult::success && text != "0") use(text);
    };
}

// Later entries of the same name take the place of earlier ones.
class Named {
public:
    void put(const std::string& name, const std::string& value) {
        // The size is the index a new entry will get; for a known name try_emplace keeps the old
        // index. Putting a=1, b=2, a=3 gives a=3, b=2, in the order of first appearance.
        const auto [place, added] = places_.try_emplace(name, all.size());
        if (added) all.emplace_back(name, value);
        all[place->second].second = value;
    }
    std::vector<std::pair<std::string, std::string>> all;

private:
    std::map<std::string, std::size_t> places_;
};

// "news:title,id;title,id|update:title,id"
std::vector<BoardInfo> readBoard(const std::string& text) {
    Named groups;
    for (const std::string& group : Pieces(text, '|')) {
        const Pieces parts(group, ':');
        // A group without a name or without entries is left out.
        if (!parts[0].empty() && !parts[1].empty()) groups.put(std::string(trimmed(parts[0])), parts[1]);
    }
    std::vector<BoardInfo> board;
    std::set<std::string> ids;
    for (const auto& [group, entries] : groups.all) {
        // Within a group a repeated title takes the later id, but across groups the first use of
        // an id wins. "news:A,1;B,2;A,3|update:C,2" gives A with 3 and B with 2; C is dropped
        // because 2 is taken.
        Named titles;
        for (const std::string& entry : Pieces(entries, ';')) {
            const Pieces parts(entry, ',');
            const std::string title(trimmed(parts[0])), id(trimmed(parts[1]));
            if (!title.empty() && !id.empty()) titles.put(title, id);
        }
        // Every group not named "update" counts as news.
        for (const auto& [title, id] : titles.all)
            if (ids.insert(id).second) board.push_back({.IsUpdate = group == "update", .Id = id, .Title = title});
    }
    return board;
}

}  // namespace

MessaManager& MessaManager::Instance() { return engine::world().part<MessaManager>(); }

void MessaManager::QueryBoard() {
    WebLoader::Instance->DownLoadBoard("xq7/xq7_news_notice.php?", 0,
                                       {{"platform", GameSetting::PaltformCode()}, {"language", WebLoader::language()}},
                                       onText([this](const std::string& text) {
                                           // Time and list are set before the action fires, so
                                           // listeners see both. The new list has no texts, so
                                           // those fetched earlier must be asked for again.
                                           mSendBoardTime = GameTime::Time();
                                           mDicBoardInfo = readBoard(text);
                                           actionQueryBoard();
                                       }));
}

void MessaManager::QueryBoardOnce(const BoardInfo& info) {
    // The notice is captured by copy, because the reply comes after the caller's reference may
    // have ended.
    const auto onBody = [this, info](const std::string& text) {
        BoardInfo read = info;
        read.Des = text;
        const GamePlatform platform = GameSetting::GAME_PLATFORM;
        constexpr int storeHelp = 65279;
        // On these three stores the customer service notice gets one more line from the game's own
        // texts.
        if (info.Id == "kefu" && (platform == GamePlatform::HUAWEI || platform == GamePlatform::OPPO ||
                                  platform == GamePlatform::VIVO))  // kefu: customer service
            read.Des += "\r\n" + LanguageManager::GetLanguage(storeHelp);
        // The list may have been replaced or emptied since the request; then the text isn't kept,
        // but listeners still get it.
        const auto held = std::ranges::find(mDicBoardInfo, info.Id, &BoardInfo::Id);
        if (held != mDicBoardInfo.end()) *held = read;
        actionQueryBoardOnce(read);
    };
    WebLoader::Instance->DownLoadBoard(
        "xq7/xq7_news_notice_once.php?", 0,
        {{"platform", GameSetting::PaltformCode()}, {"filename", info.Id}, {"language", WebLoader::language()}},
        onText(onBody));
}

void MessaManager::QueryPrivacyPolicy() {
    WebLoader::Instance->DownLoadPlatform("xq7/xq7_read_agreement.php?", 0,
                                          {{"language", WebLoader::language()}, {"platform", "0"}},
                                          onText([this](const std::string& text) {
                                              std::vector<std::string> texts;
                                              // Empty parts are dropped, while "0" stands for a
                                              // text that is empty on purpose and keeps its place:
                                              // "a||0|b" gives "a", "" and "b".
                                              for (const std::string& part : Pieces(text, '|'))
                                                  if (!part.empty()) texts.push_back(part == "0" ? "" : part);
                                              actionQueryPrivacyPolicy(texts);
                                          }));
}

// The pointer leads into the list itself, so it mustn't be kept beyond the next QueryBoard reply
// or change of language.
const BoardInfo* MessaManager::Find(const std::string& id) const {
    const auto held = std::ranges::find(mDicBoardInfo, id, &BoardInfo::Id);
    return held == mDicBoardInfo.end() ? nullptr : &*held;
}

// These are copies, so they outlast a new list. 0 picks the news, -1 all, and other values the
// updates.
std::vector<BoardInfo> MessaManager::GetBoardInfos(int isUpdate) const {
    std::vector<BoardInfo> infos;
    for (const BoardInfo& one : mDicBoardInfo)
        if (isUpdate == -1 || one.IsUpdate == bool(isUpdate)) infos.push_back(one);
    return infos;
}

}  // namespace game
