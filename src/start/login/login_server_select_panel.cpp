#include "start/login/login_server_select_panel.h"

#include <ranges>

#include "core/game_setting.h"
#include "core/logging.h"
#include "start/login/login_window_ex.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LoginServerSelectPanel)
DEFINE_VIEW(ServerUI)

void ServerUI::OnShow(const ServerPtr& server) {
    labName->setText(server->ShowName());
    sprIcon->setActive(false);
    newIcon->setActive(server->newServer);
    errorIcon->setActive(server->SState() == ServerState::close);
}
void ServerUI::OnClickServer() {
    GameUtils::PlaySound("click");
    if (auto* panel = object().getInParents<LoginServerSelectPanel>()) panel->OnSelectServer(Data());
}

void LoginServerSelectPanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    Select(ListType::Near);
}

std::vector<ServerPtr> LoginServerSelectPanel::serversOf(ListType type) {
    std::vector<ServerPtr> servers = accounts().GetServersList();
    if (type == ListType::All) return {servers.rbegin(), servers.rend()};
    std::ranges::stable_sort(servers, std::greater(), &ServerInfo::ServerId);
    if (type == ListType::Recommend) {
        const int language = int(LanguageType(GameSetting::LanguagePackage));
        std::erase_if(servers, [=](const ServerPtr& one) { return !one->recommend || one->langauge != language; });
        return servers;
    }
    const ServerPtr& last = accounts().GetLastServer();
    std::erase_if(servers,
                  [&](const ServerPtr& one) { return !one->played || (last && one->ServerId == last->ServerId); });
    if (last) servers.insert(servers.begin(), last);
    return servers;
}

void LoginServerSelectPanel::Select(ListType type) {
    currType = type;
    scrollList->ShowList(serversOf(type));
    struct Tab {
        ListType type;
        Sprite* button;
        Label* label;
    };
    for (const Tab& tab :
         {Tab{ListType::Near, nearBtn, nearBtnLab}, Tab{ListType::Recommend, recommendBtn, recommendBtnLab},
          Tab{ListType::All, listBtn, listBtnLab}}) {
        tab.button->setSprite(tab.type == type ? "mx-bz-an1" : "mx-bz-an2");
        tab.label->setColor(tab.type == type ? Color() : engine::rgb(0xdbe6ee));
    }
}

void LoginServerSelectPanel::change(ListType type) {
    click();
    if (type != currType) Select(type);
}
void LoginServerSelectPanel::OnClickNear() { change(ListType::Near); }
void LoginServerSelectPanel::OnClickRecommend() { change(ListType::Recommend); }
void LoginServerSelectPanel::OnClickAll() { change(ListType::All); }

void LoginServerSelectPanel::OnSelectServer(const ServerPtr& server) {
    accounts().SetSelectServer(server);
    if (mWnd)
        mWnd->PanelBack();
    else
        Debuger::LogError(" mWnd error");
}

}  // namespace game
