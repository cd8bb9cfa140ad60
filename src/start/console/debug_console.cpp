#include "start/console/debug_console.h"

#include "start/console/console_commands.h"

namespace game {

DEFINE_VIEW(DebugConsole)

void DebugConsole::OnInitWindow() { SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth); }

void DebugConsole::OnRegisterEvent() {
    whileOpen += inputField->changed.add([this](const std::string& input) {
        std::string list;
        for (const std::string& one : ConsoleCommand::Options(input)) list += one + "\n";
        options->setText(list);
    });
    whileOpen += inputField->submitted.add([](const std::string& input) { ConsoleCommand::Run(input); });
}

}  // namespace game
