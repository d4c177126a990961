#pragma once
#include <string>
#include <vector>

#include "platform/look/pieces.h"

namespace look {

/// A text as a QR code, on a white card that fills its object's square.
class CodePicture : public engine::Behaviour {
public:
    explicit CodePicture(const std::string& text);
    void draw(Painter& p) override;

private:
    std::vector<std::uint8_t> code;  // empty: the text is too long
};

}  // namespace look
