#pragma once

#include <cstdint>
#include <glm/vec3.hpp>

// Which side of a line a point lies on, and where two lines meet, on the ground. Only x and y count; y points
// up. The forms for whole numbers take the places of nodes and are exact.
namespace VectorMathXY {

using glm::ivec3;
using glm::vec3;

float SqrDistanceXY(vec3 a, vec3 b);

// Above 0 when c lies to the left of the way from a to b.
float SignedTriangleAreaTimes2XY(vec3 a, vec3 b, vec3 c);
std::int64_t SignedTriangleAreaTimes2XY(ivec3 a, ivec3 b, ivec3 c);

// ---- Sides ----

bool RightXY(vec3 a, vec3 b, vec3 p);
bool RightXY(ivec3 a, ivec3 b, ivec3 p);
bool RightOrColinearXY(vec3 a, vec3 b, vec3 p);
bool RightOrColinearXY(ivec3 a, ivec3 b, ivec3 p);
bool IsClockwiseXY(vec3 a, vec3 b, vec3 c);
bool IsClockwiseXY(ivec3 a, ivec3 b, ivec3 c);
// Points in one line count too.
bool IsClockwiseMarginXY(vec3 a, vec3 b, vec3 c);
bool IsClockwiseOrColinearXY(ivec3 a, ivec3 b, ivec3 c);
bool IsColinearXY(vec3 a, vec3 b, vec3 c);
bool IsColinearXY(ivec3 a, ivec3 b, ivec3 c);
bool IsColinearAlmostXY(ivec3 a, ivec3 b, ivec3 c);

// ---- Crossings. A factor is 0 at the start of its line and 1 at its end. ----

// Touching ends count.
bool SegmentsIntersectXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2);
// An end on the other line counts as being to its right.
bool SegmentsIntersectXY(ivec3 start1, ivec3 end1, ivec3 start2, ivec3 end2);

// Each gives start1 where there is no crossing, and says so in `intersects`.
vec3 LineDirIntersectionPointXY(vec3 start1, vec3 dir1, vec3 start2, vec3 dir2, bool* intersects = nullptr);
vec3 LineIntersectionPointXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2, bool* intersects = nullptr);
vec3 SegmentIntersectionPointXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2, bool* intersects = nullptr);

// False, with factors of 0, for parallel lines.
bool LineIntersectionFactorXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2, float& factor1, float& factor2);
bool LineIntersectionFactorXY(ivec3 start1, ivec3 end1, ivec3 start2, ivec3 end2, float& factor1,
                              float& factor2);
// Along the first line; -1 for parallel lines.
float LineIntersectionFactorXY(vec3 start1, vec3 end1, vec3 start2, vec3 end2);
// Along the first line, where the second is a ray; no number when that misses it.
float LineRayIntersectionFactorXY(ivec3 start1, ivec3 end1, ivec3 start2, ivec3 end2);

}  // namespace VectorMathXY
