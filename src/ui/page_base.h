// A light page, as the chat's panel of expressions has them: it only tells what was chosen.
#pragma once
#include "ui/view_base.h"

namespace game {

enum class ExpressionType { Face = 0, Formation = 1, Partner = 2, Count = 3 };

class PageBase : public engine::ui::View {
public:
    VIEW(PageBase)
    using Type = std::function<void(ExpressionType)>;
    using Event =
        std::function<void(ExpressionType, const std::string& key, const std::string& name, const std::string& value)>;
    void SetEvent(Type type, Event event) {
        clickType = std::move(type);
        clickEvent = std::move(event);
    }
    virtual void InitPage() {}
    virtual void OpenPage() { object().setActive(true); }
    virtual void ClosePage() { object().setActive(false); }
    virtual void RefreshScrollView() {}

protected:
    Type clickType;
    Event clickEvent;
};

}  // namespace game
