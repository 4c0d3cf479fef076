#include <charconv>
#include <cstdlib>

#include "engine/text/Fonts.h"

namespace engine {
namespace {

/// Stands before a character that is not to be read as part of a tag, and before the braces around a text
/// that is read apart from its neighbours.
constexpr char Escape = '\\';

std::optional<Color> ReadColor(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    std::uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    if (text.size() == 7) value = value << 8 | 0xFF;
    auto part = [&](int shift) { return (value >> shift & 255) / 255.0f; };
    return Color{part(24), part(16), part(8), part(0)};
}

/// Applies an opening tag, given without its brackets, to the look of the text after it.
bool Apply(std::string_view tag, TextRun& look) {
    std::size_t equals = std::min(tag.find('='), tag.size());
    std::string_view name = tag.substr(0, equals);
    std::string value(tag.substr(std::min(equals + 1, tag.size())));
    if (name == "b" && equals == tag.size()) {
        look.Weight = FontWeight::Bold;
        return true;
    }
    if (name == "link" && !value.empty()) {
        look.Link = value;
        return true;
    }
    if (name == "color") {
        auto color = ReadColor(value);
        if (color) look.Color = color;
        return color.has_value();
    }
    if (name == "size") {
        char* end = nullptr;
        float size = std::strtof(value.c_str(), &end);
        if (*end || !(size > 0 && size <= 1000)) return false;
        look.Size = size;
        return true;
    }
    return false;
}

class MarkupReader {
 public:
    std::vector<TextRun> Read(std::string_view text) {
        while (!text.empty()) {
            if (text.front() == Escape && text.size() > 1 && ReadEscaped(text[1])) {
                text.remove_prefix(2);
                continue;
            }
            std::size_t end = text.front() == '<' ? text.find('>') : std::string_view::npos;
            if (end != std::string_view::npos && ReadTag(text.substr(1, end - 1), text.substr(end + 1))) {
                text.remove_prefix(end + 1);
                continue;
            }
            _run.Text += text.front();
            text.remove_prefix(1);
        }
        EndRun({});
        return std::move(_runs);
    }

 private:
    /// A tag that is open, and the look of the text before it.
    struct OpenTag {
        std::string Name;
        TextRun Before;
    };

    bool ReadEscaped(char c) {
        if (c == '{' || c == '}') {
            TextRun look = Look();
            look.Apart = c == '{';
            EndRun(look);
            return true;
        }
        if (c != '<' && c != Escape) return false;
        _run.Text += c;
        return true;
    }

    bool ReadTag(std::string_view tag, std::string_view rest) {
        if (tag.starts_with('/')) return Close(tag.substr(1));
        std::string name(tag.substr(0, tag.find('=')));
        TextRun look = Look();
        if (!Apply(tag, look) || rest.find("</" + name + ">") == rest.npos) return false;
        _open.push_back({name, Look()});
        EndRun(look);
        return true;
    }

    /// Closes the latest tag of this name, and with it those opened inside it.
    bool Close(std::string_view name) {
        for (std::size_t i = _open.size(); i-- > 0;) {
            if (_open[i].Name != name) continue;
            TextRun before = _open[i].Before;
            _open.resize(i);
            EndRun(before);
            return true;
        }
        return false;
    }

    TextRun Look() const {
        TextRun look = _run;
        look.Text.clear();
        return look;
    }

    void EndRun(const TextRun& next) {
        if (!_run.Text.empty()) _runs.push_back(std::move(_run));
        _run = next;
    }

    std::vector<TextRun> _runs;
    TextRun _run;
    std::vector<OpenTag> _open;
};

}  // namespace

std::vector<TextRun> Fonts::ReadMarkup(std::string_view text) { return MarkupReader().Read(text); }

std::string Fonts::Escaped(std::string_view text) {
    std::string result{Escape, '{'};
    for (char c : text) {
        if (c == '<' || c == Escape) result += Escape;
        result += c;
    }
    return result + Escape + '}';
}

}  // namespace engine
