#pragma once

#include <set>
#include <string>

// Which of the game's windows and places a player has had a good look at, and which there are.
class Sights {
public:
    // Takes note of all that the screen shows now.
    void Note();
    void Add(const Sights& more);
    // Fails the test for each that he has missed, but for the few that the parish shows to nobody.
    void ExpectAllSeen() const;

private:
    void Note(const std::string& name, bool is_in_sight);

    std::set<std::string> _all, _seen;
};
