#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/paths/seeker.h"

// Pulls a path tight, like a string through the openings between its nodes.
class FunnelModifierXY : public engine::PathModifier {
public:
    int Order() const override { return 10; }
    void Apply(engine::Path& p) override;

    // The corners of the shortest way between the left and right ends of the openings, the first of which is
    // the start and the last the end. False when there is nothing to go round.
    static bool RunFunnel(std::vector<glm::vec3> left, std::vector<glm::vec3> right,
                          std::vector<glm::vec3>& funnel_path);

    FIELDS(FunnelModifierXY)
};

// Leaves out the points of a path that one can see past.
class RaycastModifierXY : public engine::PathModifier {
public:
    bool useRaycasting = true;  // colliders block
    int mask = -1;              // on these layers
    bool thickRaycast = false;
    float thickRaycastRadius = 0;
    glm::vec3 raycastOffset{0};
    bool subdivideEveryIter = false;  // finds shorter cuts in each pass after the first
    int iterations = 2;
    bool useGraphRaycasting = false;  // blocked nodes block

    int Order() const override { return 40; }
    void Apply(engine::Path& p) override;
    // Whether one can walk straight from a to b.
    bool ValidateLine(glm::vec3 a, glm::vec3 b) const;

    FIELDS(RaycastModifierXY, useRaycasting, mask, thickRaycast, thickRaycastRadius, raycastOffset,
           subdivideEveryIter, iterations, useGraphRaycasting)
};

// Rounds the corners of a path, in one of four ways. Its ends stay where they are.
class SimpleSmoothModifierXY : public engine::PathModifier {
public:
    enum class SmoothType : int {
        Simple,           // more points, each drawn towards its neighbours
        Bezier,           // a curve through the points
        OffsetSimple,     // each corner becomes two, further out
        CurvedNonuniform  // a curve with points at even distances
    };
    using Points = std::vector<glm::vec3>;

    SmoothType smoothType = SmoothType::Simple;
    int subdivisions = 2;  // how often each segment is halved
    int iterations = 2;
    float strength = 0.5f;      // more than 1 acts as 1
    bool uniformLength = true;  // points at even distances in the place of halving
    float maxSegmentLength = 2;
    float bezierTangentLength = 0.4f;
    float offset = 0.2f;
    float factor = 0.1f;

    int Order() const override { return 50; }
    void Apply(engine::Path& p) override;

private:
    Points SmoothSimple(const Points& path);
    Points SmoothBezier(const Points& path) const;
    Points SmoothOffsetSimple(Points path) const;
    Points CurvedNonuniform(const Points& path) const;

    FIELDS(SimpleSmoothModifierXY, smoothType, subdivisions, iterations, strength, uniformLength,
           maxSegmentLength, bezierTangentLength, offset, factor)
};
ENUM(SimpleSmoothModifierXY::SmoothType, Simple, Bezier, OffsetSimple, CurvedNonuniform);
