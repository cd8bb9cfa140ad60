// What a window is opened with: one record of the window's own type, kept by value, so that the window stack can
// restore the window later.
//     struct MailWindow : MyWindow {
//         struct Param { MailType page; };
//         void OnSetWndParamList(const WndParam& param) override { page_ = param.as<Param>().page; }
//         WndParam OnGetWndParamList() const override { return Param{page_}; }
//     };
//     UIManager::Instance()->OpenWindowByParam<MailWindow>({MailType::Sent});
#pragma once
#include <any>
#include <concepts>

namespace game {

class WndParam {
public:
    WndParam() = default;
    template <class T>
    requires(!std::same_as<std::remove_cvref_t<T>, WndParam>) WndParam(T record) : record_(std::move(record)) {}
    explicit operator bool() const { return record_.has_value(); }
    template <class T> bool holds() const { return std::any_cast<T>(&record_) != nullptr; }
    // An empty record when the window was opened with something else.
    template <class T> const T& as() const {
        static const T none{};
        const T* record = std::any_cast<T>(&record_);
        return record ? *record : none;
    }

private:
    std::any record_;
};

}  // namespace game
