// Requests to the game's web services: a form goes out, a text comes back, on the main thread.
//     WebLoader::Instance->DownLoadPlatform("xq7/xq7_login.php?", 0, {{"account", name}, {"password", word}},
//         [](WWWFormResult result, const engine::HttpRequest&, const std::string& text) { ... });
// A request that is still under way isn't sent again, and the second callback never runs. Another one for the same path
// waits for its turn.
#pragma once
#include <memory>
#include <vector>

#include "engine/http/http.h"
#include "engine/scene/component.h"

namespace game {

enum class WWWFormResult { success = 0, fail = 1 };

struct WebLoaderInfo;

class WebLoader : public engine::Component {
public:
    DECLARE_COMPONENT(WebLoader)
    static inline engine::Handle<WebLoader> Instance;
    WebLoader();
    ~WebLoader() override;
    WebLoader(const WebLoader&) = delete;

    using Form = std::vector<engine::HttpField>;  // fields without a value aren't sent
    // The request is there for its address and error. A failed one has no text.
    using CallBack =
        std::function<void(WWWFormResult result, const engine::HttpRequest& request, const std::string& text)>;
    using InitFun = std::function<void(Form& form)>;  // adds fields to each try

    // `needver`: the reply has to prove that it comes from the web service.
    void DownLoad(std::string head, int needver, Form param, CallBack callback, InitFun initfun = {});  // game server
    void DownLoadPlatform(std::string head, int needver, Form param, CallBack callback, InitFun initfun = {});
    void DownLoadCenter(std::string head, int needver, Form param, CallBack callback, InitFun initfun = {});
    void DownLoadBoard(std::string head, int needver, Form param, CallBack callback, InitFun initfun = {});

    const WebLoaderInfo* FindWebLoaderInfo(std::string_view head) const;
    static bool IsWWWError(const engine::HttpRequest* request);
    static std::string language();  // as the services number it

    void onCreated() override;
    void onUpdate() override;

private:
    enum class Service { GameServer = 0, Platform = 1, Center = 2, Board = 3 };
    friend struct WebLoaderInfo;
    void issue(Service service, std::string head, int needver, Form param, CallBack callback, InitFun initfun);
    static void StartLoader(WebLoaderInfo& info);
    static void OnFinish(const WebLoaderInfo& info);
    std::vector<std::unique_ptr<WebLoaderInfo>> mListLoader;  // in the order of their issue
};

struct WebLoaderInfo {
    std::string head;  // the path; known by it
    WebLoader::Form param;
    WebLoader::CallBack actionCallBack;
    WebLoader::InitFun actionInitFun;
    WebLoader::Service platform;
    bool proves = false;                          // the reply has to prove where it comes from
    std::unique_ptr<engine::HttpRequest> newWWW;  // of the current try; none: it waits for its turn
    int tryCount = 0;
    double loaderTime = 0;       // real time at which it began
    int mVerificationValue = 0;  // what such a reply has to know
    bool isSuccess = false;
};

}  // namespace game
