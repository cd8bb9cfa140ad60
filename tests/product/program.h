// One of the build's programs, running beside the test.
#pragma once
#include <fcntl.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <string>
#include <thread>
#include <vector>

#include "engine/assets/files.h"
#include "sample/folders.h"

class Program {
public:
    // words: its path below the build folder, then its arguments. All it prints goes into the file `log`.
    Program(std::vector<std::string> words, std::string log) : log_(std::move(log)) {
        words[0].insert(0, sample::buildFolder);
        std::vector<char*> arguments;
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        const int output = open(log_.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
        id_ = fork();
        if (id_ == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            dup2(output, STDOUT_FILENO);
            dup2(output, STDERR_FILENO);
            execv(arguments[0], arguments.data());
            _exit(127);
        }
        close(output);
    }
    ~Program() { end(SIGKILL); }
    Program(const Program&) = delete;

    std::string output() const { return engine::readFile(log_).value_or(""); }
    bool prints(const std::string& text) const {  // within two minutes
        for (int tries = 0; tries < 2400 && output().find(text) == std::string::npos; ++tries)
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        return output().find(text) != std::string::npos;
    }
    // Waits for its end, after that signal if one is given. Its exit code; -1 when a signal killed it.
    int end(int signal = 0) {
        int status = -1;
        if (id_ > 0 && kill(id_, signal) == 0) waitpid(id_, &status, 0);
        id_ = 0;
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }

private:
    std::string log_;
    pid_t id_ = 0;
};
