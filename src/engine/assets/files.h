// The folder where this player's data is kept, and files in it that are never seen half written.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Without a "/" at its end; made when it is missing. The one that the system gives an application of this name, until
// another is set.
const std::string& persistentFolder();
void setPersistentFolder(std::string folder);
void setApplicationName(std::string name);

std::optional<std::string> readFile(const std::string& path);
// Written beside the old file and renamed over it, so a crash or a loss of power leaves one or the other. Makes missing
// folders. False, with a log line that names the file, when it can't be written.
bool writeFile(const std::string& path, std::string_view bytes);
// The same for one that has been written beside it already. False: it is still there, and the old file stays.
bool replaceFile(const std::string& path, const std::string& beside);

std::string md5(std::string_view bytes);         // 32 lower-case hexadecimal digits
std::string md5OfFile(const std::string& path);  // empty when it can't be read

// What comes with the application itself: a folder beside it, on a phone the assets inside its package.
std::optional<std::string> readApplicationFile(const std::string& name);
bool hasApplicationFile(const std::string& name);
void setApplicationFolder(std::string folder);
const std::string& applicationFolder();

}  // namespace engine
