#pragma once

// What a component also derives from to be called from the lists of the CustomUpdateManager. Its turn does
// not come in every frame.
class ICustomUpdateBehaviour {
public:
    virtual ~ICustomUpdateBehaviour() = default;
    virtual void CustomUpdate() = 0;
};

class ICustomLateUpdateBehaviour {
public:
    virtual ~ICustomLateUpdateBehaviour() = default;
    virtual void CustomLateUpdate() = 0;
};
