/*
 * Rewrites the points of a found path in place, by one of three modifiers. The funnel needs the
 * nodes as well and expects one point for each of them, so it can't work on a path whose points
 * were already changed. The other two read the points alone: one drops points that a clear line
 * can skip, the other adds or shifts points to round the corners. Subdivide serves both of these.
 */
#include "characters/paths/path_modifiers.h"

#include <algorithm>
#include <glm/common.hpp>
#include <stdexcept>

#include "characters/ground_physics.h"
#include "characters/paths/vector_math_xy.h"
#include "engine/core/log.h"
#include "engine/paths/paths.h"
#include "engine/physics/physics.h"
#include "engine/physics/shape.h"

TYPE(FunnelModifierXY, engine::PathModifier);
TYPE(RaycastModifierXY, engine::PathModifier);
TYPE(SimpleSmoothModifierXY, engine::PathModifier);

namespace {

using engine::LogWarning;
using glm::vec3;
using GroundPhysics::Normalized;
using Points = SimpleSmoothModifierXY::Points;
using namespace VectorMathXY;

constexpr std::size_t MOST_CORNERS = 2000;
constexpr int MOST_SUBDIVISIONS = 10;
constexpr int MOST_DOUBLINGS = 12;
constexpr float SHORTEST_SEGMENT = 0.005f;

// The squares are compared, so this means closer than 0.00001, with z included.
bool Same(vec3 a, vec3 b) { return glm::dot(a - b, a - b) < 1e-10f; }

vec3 Lerp(vec3 a, vec3 b, float t) { return a + (b - a) * std::clamp(t, 0.f, 1.f); }

// So many points of each segment, which `point_at` gives by the segment's number and the share of it.
template <class PointAt>
Points Subdivide(const Points& path, int pieces, PointAt point_at) {
    // The path must not be empty. The share stays below 1 and the last point is added at the end,
    // so each joint comes up once: 3 points in 4 pieces give 2 * 4 + 1 = 9.
    Points points;
    points.reserve((path.size() - 1) * pieces + 1);
    for (std::size_t i = 0; i + 1 < path.size(); ++i) {
        for (int j = 0; j < pieces; ++j)
            points.push_back(point_at(i, static_cast<float>(j) / static_cast<float>(pieces)));
    }
    points.push_back(path.back());
    return points;
}

Points Resample(const Points& path, float spacing) {
    Points points;
    // What is left over from one segment carries into the next, so the spacing runs on round the
    // corners. With segments of 3 and 3 and a spacing of 2, points fall at 0, 2 and 4 of the whole
    // length, then the end at 6. The spacing must be above 0, or the inner loop would not end.
    float along = 0;
    for (std::size_t i = 0; i + 1 < path.size(); ++i) {
        const float length = glm::distance(path[i], path[i + 1]);
        // A segment without length never enters this loop, which keeps the division from meeting a
        // zero.
        for (; along < length; along += spacing) points.push_back(Lerp(path[i], path[i + 1], along / length));
        along -= length;
    }
    points.push_back(path.back());
    return points;
}

void DrawToNeighbours(Points& points, float strength) {
    // Holds the neighbour's place from before this pass, so that the result does not depend on
    // points already moved. Heights of 0, 4, 0 at a strength of 0.5 become 0, 2, 0.
    vec3 previous = points.front();
    for (std::size_t i = 1; i + 1 < points.size(); ++i) {
        const vec3 middle = (previous + points[i + 1]) / 2.f;
        previous = points[i];
        points[i] = Lerp(points[i], middle, strength);
    }
}

vec3 PointOnBezier(vec3 a, vec3 b, vec3 c, vec3 d, float t) {
    const float s = 1 - t;
    return s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d;
}

vec3 PointOnCubic(vec3 a, vec3 b, vec3 tan1, vec3 tan2, float t) {
    // The weights give exactly a at t = 0 and b at t = 1, where the curve runs along tan1 and
    // tan2.
    const float t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a + (3 * t2 - 2 * t3) * b + (t3 - 2 * t2 + t) * tan1 + (t3 - t2) * tan2;
}

// Takes out the first openings as long as they repeat each other or the start does not lie before them.
bool FindFirstOpening(Points& left, Points& right) {
    // Entry 0 is the start and must stay, so entry 1 goes. Fewer than 4 entries means that start,
    // two openings and end no longer fit, and the search gives up.
    const auto skip = [&] {
        left.erase(left.begin() + 1);
        right.erase(right.begin() + 1);
        return left.size() >= 4;
    };
    while (Same(left[1], left[2]) && Same(right[1], right[2])) {
        if (!skip()) return false;
    }
    for (;;) {
        // If the left ends coincide, the next one lies on the line of the opening and tells no
        // side; the right end is asked then.
        const vec3 beyond = Same(left[2], left[1]) ? right[2] : left[2];
        const bool same_side =
            RightOrColinearXY(left[1], right[1], beyond) == RightOrColinearXY(left[1], right[1], left[0]);
        // A usable opening has some width as seen from the start, and separates the start from
        // what comes after it.
        if (!IsColinearXY(left[0], left[1], right[1]) && !same_side) return true;
        if (!skip()) return false;
    }
}

}  // namespace

void FunnelModifierXY::Apply(engine::Path& p) {
    if (p.nodes.empty() || p.nodes.size() != p.points.size()) return;
    // Both sides begin at the start, as an opening without width, and end the same way at the last
    // point.
    Points left{p.points.front()}, right{p.points.front()};
    for (std::size_t i = 0; i + 1 < p.nodes.size(); ++i) {
        const engine::Node &from = p.nodes[i], &to = p.nodes[i + 1];
        if (const auto portal = engine::Paths::me->graphs().at(from.graph)->GetPortal(from, to)) {
            left.push_back(portal->left);
            right.push_back(portal->right);
        } else {
            // Without a portal both nodes become openings of no width, which forces the path
            // through these two points.
            for (Points* side : {&left, &right}) side->insert(side->end(), {from.point(), to.point()});
        }
    }
    left.push_back(p.points.back());
    right.push_back(p.points.back());

    Points corners;
    // With nothing to go round, the path is the straight line between its ends.
    if (!RunFunnel(std::move(left), std::move(right), corners)) corners = {p.points.front(), p.points.back()};
    p.points = std::move(corners);
}

bool FunnelModifierXY::RunFunnel(Points left, Points right, Points& funnel_path) {
    if (left.size() != right.size())
        throw std::invalid_argument("left and right lists must have equal length");
    if (left.size() < 3 || !FindFirstOpening(left, right)) return false;
    // The signs of `inwards` hold only if the right end lies clockwise from the left one as seen
    // from the start, so the sides change places when they came the other way round.
    if (!IsClockwiseXY(left[0], left[1], right[1])) std::swap(left, right);

    // One side of the funnel; `inwards` is the sign of a turn that narrows it.
    struct Side {
        const Points& ends;
        float inwards;
        vec3 end;
        std::size_t index;
    };
    Side left_side{left, -1, left[1], 1}, right_side{right, 1, right[1], 1};
    vec3 apex = left[0];
    funnel_path.push_back(apex);

    // Narrows one side to an opening. When it crosses the other, that one's end is a corner and the funnel
    // starts anew there.
    const auto narrow = [&](Side& side, const Side& other, std::size_t& i) {
        const vec3 next = side.ends[i];
        // The next end would widen the funnel, so this side keeps its old one. The answer is still
        // true, since the funnel did not start anew.
        if (SignedTriangleAreaTimes2XY(apex, side.end, next) * side.inwards < 0) return true;
        // A side that ends at the apex has no direction yet and takes any end that gets here.
        // Otherwise the new end must not have passed the other side.
        if (Same(apex, side.end) || SignedTriangleAreaTimes2XY(apex, other.end, next) * side.inwards <= 0) {
            side.end = next;
            side.index = i;
            return true;
        }
        // With the apex at (0, 0), a left end at (-1, 1) and a next right end at (-3, 2), the
        // doubled area is -1 * 2 + 3 * 1 = 1. That is above 0, so the right side has crossed and
        // (-1, 1) becomes a corner. Both sides now end there, and `i` goes back to its opening, so
        // that the loop goes on with the one after it.
        side.end = apex = other.end;
        side.index = i = other.index;
        funnel_path.push_back(apex);
        return false;
    };
    // Opening 1 already forms the sides, so the narrowing begins at 2.
    for (std::size_t i = 2; i < left.size(); ++i) {
        if (funnel_path.size() > MOST_CORNERS) {
            LogWarning("Avoiding infinite loop. Remove this check if you have this long paths.");
            break;
        }
        // After a new start on the right `i` names an older opening, so the left side must wait
        // for the next round.
        if (narrow(right_side, left_side, i)) narrow(left_side, right_side, i);
    }
    funnel_path.push_back(left.back());
    return true;
}

void RaycastModifierXY::Apply(engine::Path& p) {
    Points& points = p.points;
    for (int pass = 0; pass < iterations && !points.empty(); ++pass) {
        if (pass > 0 && subdivideEveryIter) {
            // At 0.33 and 0.66 of each segment.
            points = Subdivide(
                points, 3, [&](std::size_t i, float t) { return Lerp(points[i], points[i + 1], t * 0.99f); });
        }
        // After a removal `i` stays, to try a still farther point from the same place. With a
        // clear view over points 0, 1, 2, 3 first 1 and then 2 goes, and 0 and 3 remain. The two
        // ends are never removed.
        for (std::size_t i = 0; i + 2 < points.size();) {
            if (ValidateLine(points[i], points[i + 2])) {
                points.erase(points.begin() + static_cast<std::ptrdiff_t>(i) + 1);
            } else {
                ++i;
            }
        }
    }
}

bool RaycastModifierXY::ValidateLine(vec3 a, vec3 b) const {
    if (useRaycasting) {
        // A negative radius counts as 0, a thin line.
        const float radius = thickRaycast ? std::max(thickRaycastRadius, 0.f) : 0;
        const auto line = engine::Shape::Line(a + raycastOffset, b + raycastOffset, radius);
        if (!engine::Physics::Find(line, static_cast<std::uint32_t>(mask)).empty()) return false;
    }
    if (!useGraphRaycasting) return true;
    engine::Paths& paths = *engine::Paths::me;
    const engine::Node start = paths.GetNearest(a), end = paths.GetNearest(b);
    // If either end has no nearest node, the graph has no say and the line passes.
    if (!start || !end) return true;
    // A line between two different graphs counts as blocked, since a linecast asks only one of
    // them.
    return start.graph == end.graph && !paths.graphs().at(start.graph)->Linecast(a, b);
}

void SimpleSmoothModifierXY::Apply(engine::Path& p) {
    if (p.points.empty())
        return LogWarning("Can't process NULL path (has another modifier logged an error?)");
    // The smoothers rely on at least one segment; CurvedNonuniform reads path[1] at once.
    if (p.points.size() < 2) return;
    // Used as a shift below, where a negative number is not allowed. The corrected value stays in
    // the field.
    subdivisions = std::max(subdivisions, 0);
    switch (smoothType) {
        case SmoothType::Simple:
            p.points = SmoothSimple(p.points);
            break;
        case SmoothType::Bezier:
            p.points = SmoothBezier(p.points);
            break;
        case SmoothType::OffsetSimple:
            p.points = SmoothOffsetSimple(std::move(p.points));
            break;
        case SmoothType::CurvedNonuniform:
            p.points = CurvedNonuniform(p.points);
            break;
    }
}

Points SimpleSmoothModifierXY::SmoothSimple(const Points& path) {
    Points points;
    if (uniformLength) {
        // Keeps the step of Resample above 0, and like the cap below it is written back to the
        // field.
        maxSegmentLength = std::max(maxSegmentLength, SHORTEST_SEGMENT);
        points = Resample(path, maxSegmentLength);
    } else {
        if (subdivisions > MOST_SUBDIVISIONS) {
            LogWarning(
                "Very large number of subdivisions. Cowardly refusing to subdivide every segment into more "
                "than ",
                std::int64_t{1} << std::min(subdivisions, 62), " subsegments");
            // 10 halvings already make 1024 pieces of every segment.
            subdivisions = MOST_SUBDIVISIONS;
        }
        points = Subdivide(path, 1 << subdivisions,
                           [&](std::size_t i, float t) { return Lerp(path[i], path[i + 1], t); });
    }
    for (int pass = 0; strength > 0 && pass < iterations; ++pass) DrawToNeighbours(points, strength);
    return points;
}

Points SimpleSmoothModifierXY::SmoothBezier(const Points& path) const {
    // 1 << 30 is the largest power of two that an int holds.
    return Subdivide(path, 1 << std::min(subdivisions, 30), [&](std::size_t i, float t) {
        const vec3 a = path[i], b = path[i + 1];
        // The handles at a point follow the line between its two neighbours, so the curves on both
        // sides of it meet without a kink. At the ends of the path, where a neighbour is missing,
        // the segment's own end takes its place.
        const vec3 tangent1 = b - path[i == 0 ? 0 : i - 1];
        const vec3 tangent2 = a - path[std::min(i + 2, path.size() - 1)];
        return PointOnBezier(a, a + tangent1 * bezierTangentLength, b + tangent2 * bezierTangentLength, b, t);
    });
}

Points SimpleSmoothModifierXY::SmoothOffsetSimple(Points path) const {
    if (path.size() <= 2) return path;
    // Each pass turns n points into 2 * (n - 1), so 3 points become 4, 6, 10 and after 12 passes
    // 4098. A higher count leaves the path as it is.
    if (iterations > MOST_DOUBLINGS) {
        LogWarning("A very high iteration count was passed, won't let this one through");
        return path;
    }
    for (int pass = 0; pass < iterations; ++pass) {
        Points doubled;
        doubled.reserve(2 * path.size());
        for (std::size_t i = 0; i + 1 < path.size(); ++i) {
            const vec3 from = path[i], to = path[i + 1];
            // Points to the left of the segment, and away_from turns it to the side where the
            // neighbour is not. With an offset of 0.2 the corner of (0, 0), (4, 0), (4, 4) becomes
            // (4, -0.2) from the first segment and (4.2, 0) from the second.
            const vec3 push = Normalized(vec3(from.y - to.y, to.x - from.x, 0)) * offset;
            const auto away_from = [&](vec3 neighbour) {
                if (IsColinearXY(from, to, neighbour)) return vec3(0);
                return RightOrColinearXY(from, to, neighbour) ? push : -push;
            };
            // The first and last points have no neighbour beyond them and are kept as they are.
            doubled.push_back(i > 0 ? from + away_from(path[i - 1]) : from);
            doubled.push_back(i + 2 < path.size() ? to + away_from(path[i + 2]) : to);
        }
        path = std::move(doubled);
    }
    return path;
}

Points SimpleSmoothModifierXY::CurvedNonuniform(const Points& path) const {
    if (maxSegmentLength <= 0) {
        LogWarning(
            "Max Segment Length is <= 0 which would cause DivByZero-exception or other nasty errors (avoid "
            "this)");
        return path;
    }
    Points points;
    vec3 start_tangent = Normalized(path[1] - path[0]);
    for (std::size_t i = 0; i + 1 < path.size(); ++i) {
        const vec3 a = path[i], b = path[i + 1];
        const float length = glm::distance(a, b);
        // Would divide by zero below. The tangent is kept for the next segment that has a length.
        if (length == 0) continue;
        // The sum of the directions into and out of b, so the curve passes b halfway between them:
        // east and then north gives northeast. The next segment starts with the same tangent,
        // which avoids a kink.
        const vec3 end_tangent =
            Normalized(i + 2 < path.size() ? Normalized(path[i + 2] - b) - Normalized(a - b) : b - a);
        // Counts anew in each segment, unlike Resample: a length of 5 with steps of 2 gives shares
        // of 0, 0.4 and 0.8.
        for (float along = 0; along <= length; along += maxSegmentLength) {
            points.push_back(PointOnCubic(a, b, start_tangent * length * factor,
                                          end_tangent * length * factor, along / length));
        }
        start_tangent = end_tangent;
    }
    // Happens when all points lie on one spot.
    if (points.empty()) return path;
    // The last sample mostly falls short of the end, so it is moved there: in a last segment of 5
    // with steps of 2, the one at 0.8.
    points.back() = path.back();
    return points;
}
