// Chapter 1: from the cottage to the first burial.

#include "play/road.h"

void PlayTheFirstDusk(Road& road) {
    road.Look("cottage");
    road.Talk("marrit", {"answer_leave"});
}
