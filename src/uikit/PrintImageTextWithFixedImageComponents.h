#pragma once
#include "engine/Ref.h"
#include "engine/ui/Image.h"

// Writes a number into a fixed row of pictures, like the wheels of a counter: one for each digit, from the left.
class PrintImageTextWithFixedImageComponents final : public Component {
public:
    void Authored(Fields& field) override;

    // Without a sign. A number that is too long becomes the largest that fits.
    void PrintWithFixedImageComponent(int value) const;

private:
    std::vector<Ref<Image>> printImages;
};
