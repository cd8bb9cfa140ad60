// Which windows and pages a story shows. `./test windows` gathers them to find those that none does.
#pragma once
#include <set>
#include <string>

namespace sample {

std::set<std::string> shownViews();  // the open windows and their open pages, by class
void noteShownViews();               // adds the new ones to the file that SHOWN_VIEWS names, if it names one

}  // namespace sample
