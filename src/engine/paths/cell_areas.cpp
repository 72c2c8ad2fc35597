/*
 * Divides the free cells of a grid into connected areas and answers which area a cell is in and
 * which cell of an area is nearest. Number cuts each row into runs of free cells and joins runs
 * that touch from row to row; At and Nearest then read the result. The index of a run in runs_ is
 * also its index in areas_, so both must grow together. After any change to the cells the answers
 * are old until Number runs again.
 */
#include "engine/paths/cell_areas.h"

#include <algorithm>
#include <cfloat>
#include <cmath>

#include "engine/core/numbers.h"

namespace engine {

void CellAreas::Number(const FreeCells& cells) {
    runs_.clear();
    rows_.clear();
    areas_.Clear();
    int below = 0;
    for (int y = 0; y < cells.height(); ++y) {
        const int row = int(runs_.size());
        rows_.push_back(row);
        for (int begin = cells.FirstInRow(y, 0, true); begin < cells.width();) {
            const int end = cells.FirstInRow(y, begin, false);
            const std::uint32_t run = areas_.Add();
            runs_.push_back({begin, end});
            while (below < row && runs_[below].end <= begin) ++below;
            // Runs join when they share a column: [2, 5) joins [0, 3) below it but not [5, 7),
            // which touches only at a corner. `below` stays put, since the same lower run may
            // reach under the next one too.
            for (int other = below; other < row && runs_[other].begin < end; ++other) areas_.Join(run, other);
            begin = cells.FirstInRow(y, end, true);
        }
        // The runs of this row are the lower ones for the next.
        below = row;
    }
    rows_.push_back(int(runs_.size()));
    areas_.Number();
}

std::uint32_t CellAreas::At(glm::ivec2 cell) const {
    if (cell.y < 0 || cell.y + 1 >= int(rows_.size())) return 0;
    const auto end = runs_.begin() + rows_[cell.y + 1];
    // Finds the first run that ends after x. With [0, 3) and [5, 8), x = 3 gives the second, which
    // begins too late, so the cell is blocked.
    const auto run = std::upper_bound(runs_.begin() + rows_[cell.y], end, cell.x,
                                      [](int x, const Run& run) { return x < run.end; });
    return run != end && run->begin <= cell.x ? areas_[run - runs_.begin()] : 0;
}

std::optional<glm::ivec2> CellAreas::Nearest(glm::vec2 point, std::uint32_t area) const {
    const int height = int(rows_.size()) - 1;
    std::optional<glm::ivec2> nearest;
    float least = FLT_MAX;
    const auto look_in = [&](int y) {
        if (y < 0 || y >= height) return;
        for (int i = rows_[y]; i < rows_[y + 1]; ++i) {
            const Run& run = runs_[i];
            if (area && areas_[i] != area) continue;
            // Within a run the nearest cell is the point's own column, or the end of the run on
            // that side.
            const int x = std::clamp(ToInt(std::floor(point.x)), run.begin, run.end - 1);
            const glm::vec2 way = glm::vec2(x, y) + 0.5f - point;
            const float distance = way.x * way.x + way.y * way.y;
            if (!(distance < least)) continue;
            least = distance;
            nearest = {x, y};
        }
    };
    // Rows further and further away, until none can hold a nearer cell.
    const int middle = std::clamp(ToInt(std::floor(point.y)), 0, std::max(height - 1, 0));
    // A row this far away is more than away - 1 from the point. With 0.5 found in the middle row,
    // the rows next to it are still looked at (0 < 0.5), but not those two away (1 < 0.5 fails).
    for (int away = 0; away < height && float(away - 1) * float(away - 1) < least; ++away) {
        look_in(middle - away);
        if (away > 0) look_in(middle + away);
    }
    return nearest;
}

}  // namespace engine
