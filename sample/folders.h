// Where this build's files lie. Each path ends with a slash.
#pragma once

namespace sample {

extern const char* const sourceFolder;  // the checkout
extern const char* const buildFolder;
extern const char* const contentFolder;  // the packages made of sample/

}  // namespace sample
