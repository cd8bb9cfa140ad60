// Explains a currency: where it comes from and what it buys.
//     UIManager::Instance()->OpenWindowByParam<CurrencyTipWindow>(AttributeName::gold);
//     UIManager::Instance()->OpenWindow<CurrencyTipWindow>()->ShowTips(item.nameLid, item.desLid, {204});
#pragma once
#include "core/attribute_name.h"
#include "ui/my_window.h"

namespace game {

class CurrencyTipWindow : public MyWindow {
public:
    DECLARE_VIEW(CurrencyTipWindow)
    using Param = AttributeName;
    UI(Node, trRoot)
    UI(Sprite, mSprBk)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Node, mGrid)
    UI(Label, mLabValue)  // the first line, and the pattern of the others
    UI_ON(OnClickClose)

    void ShowTips(const std::string& name, const std::vector<int>& lanLid);
    void ShowTips(int nameLid, int desLid, const std::vector<int>& lanLid);

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { attributeName = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override { attributeName = AttributeName::None; }

private:
    void Show(const std::string& name, const std::string& description, const std::vector<int>& lines);

    AttributeName attributeName = AttributeName::None;  // until it is shown
    std::vector<Handle<Label>> desList;
};

}  // namespace game
