#include "engine/paint/Painter.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <stdexcept>

#include "engine/paint/BatchingDrawer.h"
#include "engine/paint/Blur.h"
#include "engine/paint/CopyingDrawer.h"
#include "engine/paint/Raster.h"
#include "engine/text/GlyphPages.h"

namespace engine {
namespace {

constexpr Uint32 Format = SDL_PIXELFORMAT_ARGB8888;

bool DrawsInSoftware(SDL_Renderer* renderer) {
    SDL_RendererInfo info;
    return SDL_GetRendererInfo(renderer, &info) != 0 || (info.flags & SDL_RENDERER_SOFTWARE);
}

[[noreturn]] void Fail(const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); }

void WritePicture(PixelImage& image, Uint32 format, const std::filesystem::path& file) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(image.Pixels.data(), image.Width, image.Height,
                                                              32, image.Width * 4, format);
    int result = surface ? IMG_SavePNG(surface, file.c_str()) : -1;
    SDL_FreeSurface(surface);
    if (result != 0) Fail("Cannot write " + file.string());
}

/// What was drawn, to be drawn again over the whole target. It is stretched to that when it is first needed,
/// on a graphics card by the texture.
struct Kept {
    PixelImage Image;
    SDL_Texture* Texture = nullptr;

    void Take(PixelImage image) {
        Image = std::move(image);
        DropTexture();
    }
    void DropTexture() {
        if (Texture) SDL_DestroyTexture(Texture);
        Texture = nullptr;
    }
};

PixelImage Stretched(const PixelImage& image, int width, int height) {
    PixelImage result = PixelImage::OfSize(width, height);
    const SDL_Rect all = {0, 0, image.Width, image.Height};
    Raster(result).Stretch({&image, {0, 0, float(image.Width), float(image.Height)}, all},
                           {0, 0, width, height}, 0xFFFFFFFF);
    return result;
}

}  // namespace

struct Painter::Data {
    SDL_Renderer* Renderer = nullptr;  // of the window, if there is one
    bool Software = true;
    PixelImage Pixels;              // the target in software
    SDL_Texture* Screen = nullptr;  // by which they come to the window
    std::unique_ptr<QuadDrawer> Drawer;
    std::unique_ptr<GlyphPages> Glyphs;
    bool DeviceLost = false;
    Kept Blur, Picture;

    Data(SDL_Renderer* renderer, Vector2Int size, const Atlas& atlas) : Renderer(renderer) {
        Software = !Renderer || DrawsInSoftware(Renderer);
        Glyphs = std::make_unique<GlyphPages>(Software ? nullptr : Renderer);
        if (Software) {
            Pixels = PixelImage::OfSize(size.x, size.y);
            Drawer = std::make_unique<CopyingDrawer>(Pixels, atlas);
        } else {
            Drawer = std::make_unique<BatchingDrawer>(Renderer, atlas);
        }
        SDL_AddEventWatch(Watch, this);
    }

    ~Data() {
        SDL_DelEventWatch(Watch, this);
        Blur.DropTexture();
        Picture.DropTexture();
        if (Screen) SDL_DestroyTexture(Screen);
    }

    static int Watch(void* data, SDL_Event* event) {
        if (event->type == SDL_RENDER_DEVICE_RESET || event->type == SDL_RENDER_TARGETS_RESET) {
            static_cast<Data*>(data)->DeviceLost = true;
        }
        return 0;
    }

    Vector2Int Size() const {
        Vector2Int size = {Pixels.Width, Pixels.Height};
        if (Renderer) SDL_GetRendererOutputSize(Renderer, &size.x, &size.y);
        return size;
    }

    void Clear(Argb color) {
        if (!Software) {
            SDL_SetRenderDrawColor(Renderer, color >> 16, color >> 8, color, color >> 24);
            SDL_RenderClear(Renderer);
            return;
        }
        const Vector2Int size = Size();
        Pixels.Width = size.x, Pixels.Height = size.y;
        Pixels.Pixels.assign(static_cast<std::size_t>(size.x) * size.y, color);
    }

    void DrawOver(Kept& kept, float weight) {
        if (weight <= 0 || kept.Image.Pixels.empty()) return;
        const auto alpha = static_cast<Uint8>(std::min(weight, 1.0f) * 255 + 0.5f);
        if (Software) {
            if (kept.Image.Width != Pixels.Width || kept.Image.Height != Pixels.Height)
                kept.Image = Stretched(kept.Image, Pixels.Width, Pixels.Height);
            const SDL_Rect all = {0, 0, Pixels.Width, Pixels.Height};
            return Raster(Pixels).Copy(kept.Image, all, 0, 0, alpha * 0x01010101u, true);
        }
        if (!kept.Texture) {
            const PixelImage& image = kept.Image;
            kept.Texture = SDL_CreateTexture(Renderer, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STATIC,
                                             image.Width, image.Height);
            SDL_UpdateTexture(kept.Texture, nullptr, image.Pixels.data(), image.Width * 4);
            SDL_SetTextureScaleMode(kept.Texture, SDL_ScaleModeLinear);
        }
        SDL_SetTextureBlendMode(kept.Texture, alpha == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
        SDL_SetTextureAlphaMod(kept.Texture, alpha);
        SDL_RenderCopy(Renderer, kept.Texture, nullptr, nullptr);
    }

    void Show() {
        if (!Renderer) return;
        if (Software) CopyToWindow();
        SDL_RenderPresent(Renderer);
    }

    void CopyToWindow() {
        Vector2Int size;
        if (Screen) SDL_QueryTexture(Screen, nullptr, nullptr, &size.x, &size.y);
        if (size != Vector2Int{Pixels.Width, Pixels.Height}) {
            if (Screen) SDL_DestroyTexture(Screen);
            Screen =
                SDL_CreateTexture(Renderer, Format, SDL_TEXTUREACCESS_STREAMING, Pixels.Width, Pixels.Height);
            SDL_SetTextureBlendMode(Screen, SDL_BLENDMODE_NONE);
        }
        SDL_UpdateTexture(Screen, nullptr, Pixels.Pixels.data(), Pixels.Width * 4);
        SDL_RenderCopy(Renderer, Screen, nullptr, nullptr);
    }

    /// Begins anew after the graphics device was lost.
    void Recover() {
        if (!DeviceLost) return;
        DeviceLost = false;
        Blur.DropTexture();
        Picture.DropTexture();
        Glyphs->Clear();
        Drawer->Forget();
    }

    PixelImage Read(const SDL_Rect& part) {
        PixelImage image = PixelImage::OfSize(part.w, part.h);
        if (Software) {
            for (int y = 0; y < part.h; ++y)
                std::copy_n(Pixels.Row(part.y + y) + part.x, part.w, image.Row(y));
        } else if (SDL_RenderReadPixels(Renderer, &part, Format, image.Pixels.data(), part.w * 4) != 0) {
            Fail("Cannot read back what was drawn");
        }
        return image;
    }
    PixelImage ReadAll() { return Read({0, 0, Size().x, Size().y}); }
};

Painter::Painter(SDL_Renderer* renderer, const Atlas& atlas)
    : _data(std::make_unique<Data>(renderer, Vector2Int(), atlas)) {}

Painter::Painter(int width, int height, const Atlas& atlas)
    : _data(std::make_unique<Data>(nullptr, Vector2Int{width, height}, atlas)) {}

Painter::~Painter() = default;

Vector2 Painter::Size() const {
    const Vector2Int size = _data->Size();
    return {static_cast<float>(size.x), static_cast<float>(size.y)};
}

void Painter::Clear(Color color) {
    _data->Recover();
    const std::uint32_t tint = ToTint(color);
    _data->Clear(Premultiplied(tint >> 8 | tint << 24));
}

void Painter::Draw(std::span<const Quad> quads, std::span<const Rect> clips,
                   std::span<const QuadCorners> corners) {
    _data->Drawer->Draw(quads, clips, corners);
}

bool Painter::KeepsSizes() const { return _data->Software; }
bool Painter::IsRough() const { return _data->Drawer->IsRough() || _data->Glyphs->IsRough(); }

void Painter::TakeBlurred() { _data->Blur.Take(Blurred(_data->ReadAll())); }
void Painter::DrawBlurred(float weight) { _data->DrawOver(_data->Blur, weight); }
void Painter::TakePicture() { _data->Picture.Take(_data->ReadAll()); }
void Painter::DrawPicture(float weight) { _data->DrawOver(_data->Picture, weight); }

void Painter::Present() {
    _data->Drawer->EndFrame();
    _data->Glyphs->EndFrame();
    _data->Show();
}

void Painter::SavePicture(const std::filesystem::path& file) {
    PixelImage image = _data->ReadAll();
    WritePicture(image, SDL_PIXELFORMAT_RGB888, file);
}

void Painter::SaveCutout(const std::filesystem::path& file, const Rect& part) {
    PixelImage image = _data->Read({int(part.x), int(part.y), int(part.width), int(part.height)});
    std::ranges::transform(image.Pixels, image.Pixels.begin(), Unmultiplied);
    WritePicture(image, Format, file);
}

Color Painter::PixelAt(int x, int y) {
    Argb pixel = _data->Read({x, y, 1, 1}).Pixels[0];
    return {(pixel >> 16 & 255) / 255.0f, (pixel >> 8 & 255) / 255.0f, (pixel & 255) / 255.0f,
            (pixel >> 24) / 255.0f};
}

std::size_t Painter::TextureBytes() const { return _data->Drawer->TextureBytes(); }

GlyphPages& Painter::Glyphs() {
    _data->Recover();
    return *_data->Glyphs;
}

int Painter::LettersVersion() {
    _data->Recover();
    return _data->Glyphs->Version();
}

}  // namespace engine
