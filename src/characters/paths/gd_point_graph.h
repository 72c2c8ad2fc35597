#pragma once

#include "engine/paths/point_graph.h"
#include "foundation/text/engine_words.h"

class GDPoint;

// A designer's point as a crossing of the roads.
class GDPointNode : public engine::PointNode {
public:
    explicit GDPointNode(Ref<GDPoint> point) : gd_point(point) {}

    Ref<GDPoint> gd_point;
};

// The roads that people keep to: all designer's points of the world that have links or are linked to, whether
// they are switched on or not. Whoever comes to a point at a depth of 1000 or more jumps to the next one.
class GDPointGraph : public engine::PointGraph {
public:
    void ScanInternal() override;

    FIELDS(GDPointGraph)
};
