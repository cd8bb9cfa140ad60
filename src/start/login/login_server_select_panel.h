// The game servers, in three groups: where the player has been, recommended ones, and all.
#pragma once
#include "account/server_info.h"
#include "start/login/login_panel_base.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class ServerUI : public ScrollCell<ServerPtr> {
public:
    DECLARE_VIEW(ServerUI)
    UI(Label, labName)
    UI(Node, sprIcon)
    UI(Node, newIcon)
    UI(Node, errorIcon)  // closed
    UI_ON(OnClickServer)
    void OnShow(const ServerPtr& server) override;
};

class LoginServerSelectPanel : public LoginMovePanel {
public:
    PANEL(LoginServerSelectPanel, ServerSelect)
    enum class ListType { Near = 0, Recommend = 1, All = 2 };
    UI(BetterScrollView, scrollList, engine::ui::cell<ServerUI>())
    UI(Sprite, nearBtn)
    UI(Sprite, recommendBtn)
    UI(Sprite, listBtn)
    UI(Label, nearBtnLab)
    UI(Label, recommendBtnLab)
    UI(Label, listBtnLab)
    UI_ON(OnClickNear)
    UI_ON(OnClickRecommend)
    UI_ON(OnClickAll)
    void PanelIn(bool back) override;
    void OnSelectServer(const ServerPtr& server);

private:
    void Select(ListType type);
    void change(ListType type);
    static std::vector<ServerPtr> serversOf(ListType type);
    ListType currType = ListType::Near;
};

}  // namespace game
