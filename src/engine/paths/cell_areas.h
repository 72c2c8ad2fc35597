#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/paths/free_cells.h"
#include "engine/paths/groups.h"

namespace engine {

// The areas of a grid: free cells between which there is a way share a number, from 1 on. Neighbours in a row
// are kept as one run, so numbering a whole world takes a moment only.
class CellAreas {
public:
    // Numbers the areas anew.
    void Number(const FreeCells& cells);

    // 0 for a blocked cell.
    std::uint32_t At(glm::ivec2 cell) const;

    // The free cell of this area, or of any with 0, whose middle lies nearest to a point (in cells).
    std::optional<glm::ivec2> Nearest(glm::vec2 point, std::uint32_t area = 0) const;

private:
    struct Run {
        int begin;
        int end;
    };

    std::vector<Run> runs_;  // row after row, from left to right
    std::vector<int> rows_;  // where each row begins, and the end
    Groups areas_;           // of the runs
};

}  // namespace engine
