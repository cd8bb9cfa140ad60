// The road a new player takes, station by station. `./run --auto` walks it, as a player would, and keeps a picture of
// each station.
#pragma once
#include <functional>
#include <string>
#include <vector>

namespace game {

struct Station {
    std::string name;  // of its picture: "03-city.png"
    // What a player taps to get there, one after the other, each as soon as it can be tapped: a widget by the end of
    // its path ("LoginWindow(Clone)/enter"), or an object of the 3D scene ("scene:pub"). "type:pumpkin" types into the
    // input that was tapped.
    std::vector<std::string> taps;
    std::function<bool()> reached;
    float within = 8;  // seconds of the game
};

const std::vector<Station>& road();

class Walker {
public:
    explicit Walker(std::string pictures) : pictures_(std::move(pictures)) {}  // a folder; empty: keeps none
    void frame();                                                              // to be called between two frames
    bool done() const { return failed_ || station_ >= road().size(); }
    bool failed() const { return failed_; }

private:
    void tap(const std::string& what);
    void keepPicture(const Station& station) const;
    std::string pictures_;
    std::size_t station_ = 0, tap_ = 0;
    float since_ = 0;   // game time
    int settling_ = 0;  // frames since the station was reached: windows slide in, figures move
    int pressing_ = 0;  // frames since the finger came down
    bool failed_ = false;
};

}  // namespace game
