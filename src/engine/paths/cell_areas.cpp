#include "engine/paths/cell_areas.h"

#include <algorithm>
#include <cfloat>
#include <cmath>

#include "engine/core/numbers.h"

namespace engine {

void CellAreas::Number(const FreeCells& cells) {
    runs_.clear();
    rows_.clear();
    // Until the end, the area of a run is the index of an earlier run that it belongs to, or its own.
    const auto first_of = [this](std::uint32_t run) {
        while (runs_[run].area != run) run = runs_[run].area = runs_[runs_[run].area].area;
        return run;
    };
    int below = 0;
    for (int y = 0; y < cells.height(); ++y) {
        const int row = int(runs_.size());
        rows_.push_back(row);
        for (int begin = cells.FirstInRow(y, 0, true); begin < cells.width();) {
            const int end = cells.FirstInRow(y, begin, false);
            const auto run = std::uint32_t(runs_.size());
            runs_.push_back({begin, end, run});
            while (below < row && runs_[below].end <= begin) ++below;
            for (int other = below; other < row && runs_[other].begin < end; ++other) {
                const std::uint32_t a = first_of(run);
                const std::uint32_t b = first_of(std::uint32_t(other));
                runs_[std::max(a, b)].area = std::min(a, b);
            }
            begin = cells.FirstInRow(y, end, true);
        }
        below = row;
    }
    rows_.push_back(int(runs_.size()));

    std::uint32_t areas = 0;
    for (std::uint32_t run = 0; run < runs_.size(); ++run) {
        const std::uint32_t earlier = runs_[run].area;
        runs_[run].area = earlier == run ? ++areas : runs_[earlier].area;
    }
}

std::uint32_t CellAreas::At(glm::ivec2 cell) const {
    if (cell.y < 0 || cell.y + 1 >= int(rows_.size())) return 0;
    const auto end = runs_.begin() + rows_[cell.y + 1];
    const auto run = std::upper_bound(runs_.begin() + rows_[cell.y], end, cell.x,
                                      [](int x, const Run& run) { return x < run.end; });
    return run != end && run->begin <= cell.x ? run->area : 0;
}

std::optional<glm::ivec2> CellAreas::Nearest(glm::vec2 point, std::uint32_t area) const {
    const int height = int(rows_.size()) - 1;
    std::optional<glm::ivec2> nearest;
    float least = FLT_MAX;
    const auto look_in = [&](int y) {
        if (y < 0 || y >= height) return;
        for (int i = rows_[y]; i < rows_[y + 1]; ++i) {
            const Run& run = runs_[i];
            if (area && run.area != area) continue;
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
    for (int away = 0; away < height && float(away - 1) * float(away - 1) < least; ++away) {
        look_in(middle - away);
        if (away > 0) look_in(middle + away);
    }
    return nearest;
}

}  // namespace engine
