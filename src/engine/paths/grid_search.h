#pragma once

#include <algorithm>
#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/paths/free_cells.h"

namespace engine {

// Finds a shortest way between two free cells, in as many sittings as the caller likes. A step goes to one of
// the eight neighbours, never past the corner of a blocked cell.
//
// Of all the ways of the same length only those are followed that go diagonally first and turn where a wall
// ends, so a search looks at some hundred places where it would otherwise look at every cell.
class GridSearch {
public:
    // Takes the memory for this many cells now, so that no search has to.
    void Reserve(std::size_t cells) { visits_.resize(std::max(visits_.size(), cells)); }

    // Begins anew. The cells must stay as they are until the search is over.
    void Start(const FreeCells& cells, glm::ivec2 start, glm::ivec2 goal);

    // Goes on for a number of places and says whether the search is over.
    bool Continue(int places);

    // All cells from the start to the goal; none when there is no way.
    std::vector<glm::ivec2> Way() const;

private:
    struct Visit {
        std::uint32_t search = 0;  // what the other two belong to
        std::uint32_t cost;
        std::int32_t from;
    };
    struct Open {
        std::uint32_t least;  // what a way through this place costs at least
        std::uint32_t cost;
        std::int32_t place;
        bool operator<(const Open& other) const {
            return least != other.least ? least > other.least : cost < other.cost;
        }
    };

    int PlaceOf(glm::ivec2 cell) const { return cell.y * cells_->width() + cell.x; }
    glm::ivec2 CellOf(int place) const { return {place % cells_->width(), place / cells_->width()}; }

    void Leave(glm::ivec2 cell, glm::ivec2 direction);
    bool FindTurn(glm::ivec2& cell, glm::ivec2 direction) const;
    void Reach(glm::ivec2 cell, glm::ivec2 from);

    const FreeCells* cells_ = nullptr;
    glm::ivec2 goal_{};
    std::uint32_t search_ = 0;
    std::vector<Visit> visits_;
    std::vector<Open> open_;
};

}  // namespace engine
