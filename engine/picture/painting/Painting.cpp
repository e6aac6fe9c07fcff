/*
 * Draws paths and bitmaps with Cairo and hands the result out as a Bitmap. Trace turns a Path into
 * Cairo's current path and Dip sets the colour or gradient; filling, stroking or clipping then
 * uses up that path. All calls on a painting share one pen, whose transformation and clip add up
 * until a Scope restores them. Cairo's rows start at the top and a Bitmap's at the bottom, so both
 * Lay and ToBitmap go through RowFromBottom.
 */
#include "engine/picture/painting/Painting.h"

#include <cairo.h>

#include "engine/base/Errors.h"
#include "engine/math/Round.h"

namespace Engine {

namespace {

// Cairo's pixels are 32-bit words of alpha, red, green and blue. Colours are multiplied by alpha; the top row is first.
class Pixels {
public:
    Pixels(int width, int height) : surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)) {}
    Pixels(const Pixels&) = delete;
    ~Pixels() { cairo_surface_destroy(surface_); }

    cairo_surface_t* surface() const { return surface_; }
    int width() const { return cairo_image_surface_get_width(surface_); }
    int height() const { return cairo_image_surface_get_height(surface_); }
    uint32_t* RowFromBottom(int y) const {
        // The stride is in bytes, so the offset is added before the cast to words. With 10 rows, y
        // = 0 is 9 strides into the data.
        const int offset = (height() - 1 - y) * cairo_image_surface_get_stride(surface_);
        return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface_) + offset);
    }

private:
    cairo_surface_t* surface_;
};

void Trace(cairo_t* pen, const Path& path) {
    // The steps hold no points themselves, so this pointer moves on by as many as each step takes:
    // 1 for a move or line, 3 for a curve, none for a close.
    const Vector2* point = path.points().data();
    for (const Path::Step step : path.steps()) {
        if (step == Path::Step::Close) {
            cairo_close_path(pen);
        } else if (step == Path::Step::Curve) {
            cairo_curve_to(pen, point[0].x, point[0].y, point[1].x, point[1].y, point[2].x, point[2].y);
            point += 3;
        } else {
            (step == Path::Step::Move ? cairo_move_to : cairo_line_to)(pen, point->x, point->y);
            ++point;
        }
    }
}

void Dip(cairo_t* pen, const Brush& brush) {
    if (brush.stops.size() == 1) {
        const Color& color = brush.stops.front().color;
        return cairo_set_source_rgba(pen, color.r, color.g, color.b, color.a);
    }
    const auto [x, y] = brush.from;
    // A round gradient runs from radius 0 at the middle to the distance between the two points, so
    // the direction of `to` doesn't matter.
    cairo_pattern_t* pattern = brush.round
                                   ? cairo_pattern_create_radial(x, y, 0, x, y, (brush.to - brush.from).length())
                                   : cairo_pattern_create_linear(x, y, brush.to.x, brush.to.y);
    for (const auto& [at, color] : brush.stops) {
        cairo_pattern_add_color_stop_rgba(pattern, at, color.r, color.g, color.b, color.a);
    }
    cairo_set_source(pen, pattern);
    // The pen holds its own reference to the pattern, so this gives up only the one from its
    // creation.
    cairo_pattern_destroy(pattern);
}

Brush Between(const Vector2& from, const Vector2& to, bool round, std::vector<Brush::Stop> stops) {
    // A Brush can only be made from a colour; this one is replaced along with its stop.
    Brush brush(Color::Clear);
    brush.stops = std::move(stops);
    brush.from = from;
    brush.to = to;
    brush.round = round;
    return brush;
}

} // namespace

Brush Brush::Downwards(float top, float bottom, std::vector<Stop> stops) {
    return Between({0, top}, {0, bottom}, false, std::move(stops));
}

Brush Brush::Outwards(const Vector2& middle, float radius, std::vector<Stop> stops) {
    return Between(middle, middle + Vector2(radius, 0), true, std::move(stops));
}

struct Painting::Surface {
    Surface(int width, int height) : pixels(width, height) {}
    ~Surface() { cairo_destroy(pen); }

    // The order of these two members matters: the pen is created on the surface, so the pixels
    // must exist before it.
    Pixels pixels;
    cairo_t* pen = cairo_create(pixels.surface());
};

Painting::Painting(const Vector2& size, float density)
    : size_(size),
      surface_(std::make_unique<Surface>(Round::HalfAway(size.x * density), Round::HalfAway(size.y * density))) {
    // From here on coordinates and line widths are in units: at density 2, a line of width 3
    // covers 6 pixels.
    cairo_scale(surface_->pen, density, density);
    cairo_set_line_join(surface_->pen, CAIRO_LINE_JOIN_ROUND);
}

// Surface is complete only in this file, and the unique_ptr needs that to delete it.
Painting::~Painting() = default;

void Painting::Fill(const Path& path, const Brush& brush) {
    Trace(surface_->pen, path);
    Dip(surface_->pen, brush);
    cairo_fill(surface_->pen);
}

void Painting::Stroke(const Path& path, const Brush& brush, float width) {
    Trace(surface_->pen, path);
    Dip(surface_->pen, brush);
    cairo_set_line_width(surface_->pen, width);
    cairo_stroke(surface_->pen);
}

void Painting::Erase(const Path& path) {
    // The scope brings back the usual operator; without it, all later painting would erase too.
    // The colour given to Fill has no effect.
    const Scope scope(*this);
    cairo_set_operator(surface_->pen, CAIRO_OPERATOR_CLEAR);
    Fill(path, Color::Black);
}

void Painting::Lay(const Bitmap& picture, const Rect& place) {
    if (picture.empty()) return;
    const Pixels copy(picture.width, picture.height);
    for (int y = 0; y < picture.height; ++y) {
        uint32_t* row = copy.RowFromBottom(y);
        for (int x = 0; x < picture.width; ++x) {
            const ByteColor& pixel = picture.at(x, y);
            // Multiplies by alpha and rounds to the nearest: 200 at alpha 128 becomes (25600 +
            // 127) / 255 = 100. For 255 it gives alpha itself.
            const auto times = [alpha = uint32_t{pixel.a}](uint32_t channel) { return (channel * alpha + 127) / 255; };
            row[x] = times(255) << 24 | times(pixel.r) << 16 | times(pixel.g) << 8 | times(pixel.b);
        }
    }
    // Cairo has to be told that the pixels were written without it.
    cairo_surface_mark_dirty(copy.surface());
    const Scope scope(*this);
    // Moving comes before scaling, or the position would be scaled as well. A picture 50 pixels
    // wide in a place 100 wide gets the factor 2.
    Move(place.min());
    Scale({place.width / static_cast<float>(picture.width), place.height / static_cast<float>(picture.height)});
    cairo_set_source_surface(surface_->pen, copy.surface(), 0, 0);
    cairo_paint(surface_->pen);
}

// Cairo keeps saved states on a stack, so scopes have to end in the reverse order of their start,
// and before their painting does.
Painting::Scope::Scope(Painting& painting) : painting_(painting) { cairo_save(painting_.surface_->pen); }
Painting::Scope::~Scope() { cairo_restore(painting_.surface_->pen); }

void Painting::Move(const Vector2& origin) { cairo_translate(surface_->pen, origin.x, origin.y); }
void Painting::Turn(float degrees) { cairo_rotate(surface_->pen, degrees * Math::RadiansPerDegree); }
void Painting::Scale(const Vector2& factors) { cairo_scale(surface_->pen, factors.x, factors.y); }

void Painting::Clip(const Path& path) {
    // A new clip is cut with the one in force, so it can only get smaller until the Scope ends.
    Trace(surface_->pen, path);
    cairo_clip(surface_->pen);
}

// After its first failure Cairo does nothing more, so one look at the end finds them all.
Bitmap Painting::ToBitmap() const {
    if (const cairo_status_t failure = cairo_status(surface_->pen)) {
        throw InvalidOperation(std::string("a picture can't be painted: ") + cairo_status_to_string(failure));
    }
    const Pixels& pixels = surface_->pixels;
    // Completes any drawing that is still pending before the memory is read directly.
    cairo_surface_flush(pixels.surface());
    Bitmap bitmap(pixels.width(), pixels.height());
    for (int y = 0; y < bitmap.height; ++y) {
        const uint32_t* row = pixels.RowFromBottom(y);
        for (int x = 0; x < bitmap.width; ++x) {
            const auto byte = [word = row[x]](int shift) { return static_cast<uint8_t>(word >> shift); };
            // The word 0x80402010 gives red 0x40, green 0x20, blue 0x10 and alpha 0x80.
            bitmap.at(x, y) = {byte(16), byte(8), byte(0), byte(24)};
        }
    }
    bitmap.DivideByAlpha();
    return bitmap;
}

} // namespace Engine
