// Where a player reports a problem or makes a suggestion.
#pragma once
#include "ui/my_window.h"

namespace game {

class BuyReportWindow : public MyWindow {
public:
    VIEW(BuyReportWindow)
    UI(Label, mLabQQ)
    UI(Label, mLabVX)
    UI(Node, mTrQR)
    UI(Input, mInputMail)
    UI(Input, mInputInfo)
    UI(Label, mLabServer)
    UI_ON(OnClickAdvise)
    UI_ON(OnClickSubmit)
    UI_ON(OnClickClose)
    void OnOpenWindow() override;

    // Set by the account module, which talks to the web services.
    struct Server {
        int id = 0;
        std::string name;
    };
    using Form = std::vector<std::pair<std::string, std::string>>;
    static inline std::function<Server()> lastServer;
    static inline std::function<void(const std::string& path, const Form& form, std::function<void()> onSuccess)> post;

private:
    void report(bool advise);
    float mSendTime = 0;  // real time; 0: none was sent
};

}  // namespace game
