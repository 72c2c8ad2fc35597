#pragma once

namespace engine {

// A number that can be on its way to another one, at an even pace: a volume, a shade.
class Glide {
public:
    explicit Glide(float value = 0) : value_(value), end_(value) {}

    float value() const { return value_; }
    float end() const { return end_; }
    bool moving() const { return seconds_ > 0; }
    // At once when there is no time.
    void To(float end, float seconds) {
        end_ = end;
        seconds_ = seconds;
        if (!moving()) value_ = end_;
    }
    void Update(float seconds) {
        if (!moving()) return;
        value_ = seconds < seconds_ ? value_ + (end_ - value_) * seconds / seconds_ : end_;
        seconds_ -= seconds;
    }

private:
    float value_;
    float end_;
    float seconds_ = 0;  // to the end
};

}  // namespace engine
