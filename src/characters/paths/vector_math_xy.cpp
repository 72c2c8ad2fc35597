/*
 * Answers questions about sides and crossings in the plane out of one cross product. The side
 * tests read the sign of the doubled triangle area. The crossings, apart from the test on
 * whole-number segments, go through Meet, whose result is then turned into a point, a factor or a
 * yes or no. z has no part in the decisions, but a crossing point takes its z from along the first
 * line.
 */
#include "characters/paths/vector_math_xy.h"

#include <cmath>
#include <limits>

namespace VectorMathXY {
namespace {

// The smallest float above 0, so a comparison with it differs from one with 0 only at the very
// edge.
constexpr float TINY = std::numeric_limits<float>::denorm_min();
constexpr float COLINEAR_TOLERANCE = 1e-7f;
constexpr float PARALLEL_TOLERANCE = 1e-5f;

float Cross(vec3 a, vec3 b) { return a.x * b.y - b.x * a.y; }
// Widened before the multiplication, because nodes count in thousandths of a pixel: 100000 *
// 100000 no longer fits into 32 bits. The differences passed in must still fit.
std::int64_t Cross(ivec3 a, ivec3 b) { return std::int64_t{a.x} * b.y - std::int64_t{b.x} * a.y; }

// Where two lines meet, as a factor along each.
struct Crossing {
    bool exists = false;
    float u = 0;
    float v = 0;

    bool within_both() const { return exists && u >= 0 && u <= 1 && v >= 0 && v <= 1; }
};

template <class Point>
Crossing Meet(Point start1, Point dir1, Point start2, Point dir2, float tolerance = 0) {
    // Solves start1 + u * dir1 = start2 + v * dir2. For (0, 0) with (4, 0) and (1, -1) with (0, 2)
    // this is 4 * 2 = 8, and `between` is (-1, 1). So u = 2 / 8 = 0.25 and v = 4 / 8 = 0.5, and
    // both lead to (1, 0).
    const auto den = static_cast<float>(Cross(dir1, dir2));
    // Parallel lines have no single crossing, even when they lie on each other; both factors stay
    // 0 then.
    if (std::abs(den) <= tolerance) return {};
    const Point between = start1 - start2;
    return {true, static_cast<float>(Cross(dir2, between)) / den,
            static_cast<float>(Cross(dir1, between)) / den};
}

template <class Point>
Crossing MeetThrough(Point start1, Point end1, Point start2, Point end2, float tolerance = 0) {
    return Meet(start1, end1 - start1, start2, end2 - start2, tolerance);
}

vec3 PointAlong(vec3 start, vec3 dir, float factor, bool meets, bool* intersects) {
    // Callers who don't need the answer pass null.
    if (intersects) *intersects = meets;
    return meets ? start + dir * factor : start;
}

bool GiveFactors(const Crossing& crossing, float& factor1, float& factor2) {
    factor1 = crossing.u;
    factor2 = crossing.v;
    return crossing.exists;
}

}  // namespace

float SqrDistanceXY(vec3 a, vec3 b) { return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y); }

float SignedTriangleAreaTimes2XY(vec3 a, vec3 b, vec3 c) { return Cross(b - a, c - a); }
std::int64_t SignedTriangleAreaTimes2XY(ivec3 a, ivec3 b, ivec3 c) { return Cross(b - a, c - a); }

bool RightXY(vec3 a, vec3 b, vec3 p) { return SignedTriangleAreaTimes2XY(a, b, p) < -TINY; }
bool RightXY(ivec3 a, ivec3 b, ivec3 p) { return SignedTriangleAreaTimes2XY(a, b, p) < 0; }
bool RightOrColinearXY(vec3 a, vec3 b, vec3 p) { return SignedTriangleAreaTimes2XY(a, b, p) <= 0; }
bool RightOrColinearXY(ivec3 a, ivec3 b, ivec3 p) { return SignedTriangleAreaTimes2XY(a, b, p) <= 0; }
bool IsClockwiseXY(vec3 a, vec3 b, vec3 c) { return SignedTriangleAreaTimes2XY(a, b, c) < 0; }
bool IsClockwiseXY(ivec3 a, ivec3 b, ivec3 c) { return RightXY(a, b, c); }
bool IsClockwiseMarginXY(vec3 a, vec3 b, vec3 c) { return SignedTriangleAreaTimes2XY(a, b, c) <= TINY; }
bool IsClockwiseOrColinearXY(ivec3 a, ivec3 b, ivec3 c) { return RightOrColinearXY(a, b, c); }
bool IsColinearXY(ivec3 a, ivec3 b, ivec3 c) { return SignedTriangleAreaTimes2XY(a, b, c) == 0; }
bool IsColinearAlmostXY(ivec3 a, ivec3 b, ivec3 c) { return IsColinearXY(a, b, c); }

bool IsColinearXY(vec3 a, vec3 b, vec3 c) {
    // The tolerance applies to the doubled area and not to an angle, so the same small bend may
    // pass between near points and fail between far ones.
    return std::abs(SignedTriangleAreaTimes2XY(a, b, c)) <= COLINEAR_TOLERANCE;
}

bool SegmentsIntersectXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2) {
    // Segments that overlap along one line don't count, as Meet finds no crossing for parallels.
    return MeetThrough(start1, end1, start2, end2).within_both();
}

bool SegmentsIntersectXY(ivec3 start1, ivec3 end1, ivec3 start2, ivec3 end2) {
    // Each segment must have its ends on different sides of the other, which needs no division.
    // Since a point on the line counts as right, a segment that touches it with one end meets it
    // when coming from the left, but not from the right.
    return RightOrColinearXY(start1, end1, end2) != RightOrColinearXY(start1, end1, start2) &&
           RightOrColinearXY(start2, end2, start1) != RightOrColinearXY(start2, end2, end1);
}

vec3 LineDirIntersectionPointXY(vec3 start1, vec3 dir1, vec3 start2, vec3 dir2, bool* intersects) {
    const Crossing crossing = Meet(start1, dir1, start2, dir2);
    return PointAlong(start1, dir1, crossing.u, crossing.exists, intersects);
}

vec3 LineIntersectionPointXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2, bool* intersects) {
    return LineDirIntersectionPointXY(start1, end1 - start1, start2, end2 - start2, intersects);
}

vec3 SegmentIntersectionPointXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2, bool* intersects) {
    // The factors must lie from 0 to 1 on both segments; a crossing of the lines farther out gives
    // start1.
    const Crossing crossing = MeetThrough(start1, end1, start2, end2);
    return PointAlong(start1, end1 - start1, crossing.u, crossing.within_both(), intersects);
}

bool LineIntersectionFactorXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2, float& factor1,
                              float& factor2) {
    // Here nearly parallel directions count as parallel too, while the form that returns a single
    // factor rules out only an exact 0.
    return GiveFactors(MeetThrough(start1, end1, start2, end2, PARALLEL_TOLERANCE), factor1, factor2);
}

bool LineIntersectionFactorXY(ivec3 start1, ivec3 end1, ivec3 start2, ivec3 end2, float& factor1,
                              float& factor2) {
    return GiveFactors(MeetThrough(start1, end1, start2, end2), factor1, factor2);
}

float LineIntersectionFactorXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2) {
    const Crossing crossing = MeetThrough(start1, end1, start2, end2);
    return crossing.exists ? crossing.u : -1;
}

float LineRayIntersectionFactorXY(ivec3 start1, ivec3 end1, ivec3 start2, ivec3 end2) {
    const Crossing crossing = MeetThrough(start1, end1, start2, end2);
    // Only the ray's start is a limit; the factor along the first line may be below 0 or above 1.
    // The result for a miss is unequal even to itself, so test it with std::isnan.
    return crossing.exists && crossing.v >= 0 ? crossing.u : std::numeric_limits<float>::quiet_NaN();
}

}  // namespace VectorMathXY
