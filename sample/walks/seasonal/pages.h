#pragma once
#include "ui/my_page.h"

namespace sample {

template <class Page, class Window> Page& shownPage(Window& window) {
    return dynamic_cast<Page&>(*window.GetCurPage());
}

}  // namespace sample
