#include "engine/draw/Painter.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <stdexcept>

#include "engine/draw/BatchingDrawer.h"
#include "engine/draw/Blur.h"
#include "engine/draw/CopyingDrawer.h"
#include "engine/draw/GlyphPages.h"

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

/// What was drawn, to be drawn again over the whole target. The texture is made when it is first needed.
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

}  // namespace

struct Painter::Data {
    SDL_Surface* Memory = nullptr;  // the target, when there is no window
    SDL_Renderer* Renderer = nullptr;
    bool Software = true;
    std::unique_ptr<QuadDrawer> Drawer;
    std::unique_ptr<GlyphPages> Glyphs;
    bool DeviceLost = false;
    Kept Blur, Picture;

    void Start(const Atlas& atlas) {
        Software = DrawsInSoftware(Renderer);
        Glyphs = std::make_unique<GlyphPages>(Renderer, !Software);
        if (Software) {
            Drawer = std::make_unique<CopyingDrawer>(Renderer, atlas);
        } else {
            Drawer = std::make_unique<BatchingDrawer>(Renderer, atlas);
        }
        SDL_AddEventWatch(Watch, this);
    }

    ~Data() {
        SDL_DelEventWatch(Watch, this);
        Blur.DropTexture();
        Picture.DropTexture();
        Glyphs.reset();
        Drawer.reset();
        if (Memory) {
            SDL_DestroyRenderer(Renderer);
            SDL_FreeSurface(Memory);
        }
    }

    static int Watch(void* data, SDL_Event* event) {
        if (event->type == SDL_RENDER_DEVICE_RESET || event->type == SDL_RENDER_TARGETS_RESET) {
            static_cast<Data*>(data)->DeviceLost = true;
        }
        return 0;
    }

    void MakeTexture(Kept& kept) {
        // A graphics card stretches for nothing; in software it is done once, and drawing is a plain copy.
        PixelImage& image = kept.Image;
        int width = image.Width, height = image.Height;
        if (Software) SDL_GetRendererOutputSize(Renderer, &width, &height);
        kept.Texture =
            SDL_CreateTexture(Renderer, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, width, height);
        SDL_Surface* small = SDL_CreateRGBSurfaceWithFormatFrom(
            image.Pixels.data(), image.Width, image.Height, 32, image.Width * 4, SDL_PIXELFORMAT_RGB888);
        SDL_Surface* pixels = nullptr;
        if (kept.Texture && small && SDL_LockTextureToSurface(kept.Texture, nullptr, &pixels) == 0) {
            SDL_SoftStretchLinear(small, nullptr, pixels, nullptr);
            SDL_UnlockTexture(kept.Texture);
            SDL_SetTextureScaleMode(kept.Texture, SDL_ScaleModeLinear);
        }
        SDL_FreeSurface(small);
    }

    void DrawOver(Kept& kept, float weight) {
        if (weight <= 0 || kept.Image.Pixels.empty()) return;
        if (!kept.Texture) MakeTexture(kept);
        SDL_SetTextureBlendMode(kept.Texture, weight >= 1 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
        SDL_SetTextureAlphaMod(kept.Texture, static_cast<Uint8>(std::min(weight, 1.0f) * 255 + 0.5f));
        SDL_RenderCopy(Renderer, kept.Texture, nullptr, nullptr);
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

    PixelImage Read(SDL_Rect part) {
        PixelImage image = {part.w, part.h, std::vector<Argb>(static_cast<std::size_t>(part.w) * part.h)};
        if (SDL_RenderReadPixels(Renderer, &part, Format, image.Pixels.data(), part.w * 4) != 0) {
            Fail("Cannot read back what was drawn");
        }
        return image;
    }

    PixelImage ReadAll() {
        SDL_Rect all = {};
        SDL_GetRendererOutputSize(Renderer, &all.w, &all.h);
        return Read(all);
    }
};

Painter::Painter(SDL_Renderer* renderer, const Atlas& atlas) : _data(std::make_unique<Data>()) {
    _data->Renderer = renderer;
    _data->Start(atlas);
}

Painter::Painter(int width, int height, const Atlas& atlas) : _data(std::make_unique<Data>()) {
    _data->Memory = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, Format);
    if (!_data->Memory) Fail("Cannot make a picture to draw into");
    _data->Renderer = SDL_CreateSoftwareRenderer(_data->Memory);
    if (!_data->Renderer) Fail("Cannot draw into memory");
    _data->Start(atlas);
}

Painter::~Painter() = default;

Vector2 Painter::Size() const {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(_data->Renderer, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Painter::Clear(Color color) {
    _data->Recover();
    std::uint32_t tint = ToTint(color);
    SDL_SetRenderDrawColor(_data->Renderer, tint >> 24, tint >> 16, tint >> 8, tint);
    SDL_RenderClear(_data->Renderer);
}

void Painter::Draw(std::span<const Quad> quads, std::span<const Rect> clips,
                   std::span<const QuadCorners> corners) {
    _data->Drawer->Draw(quads, clips, corners);
}

bool Painter::KeepsSizes() const { return _data->Software; }

void Painter::TakeBlurred() { _data->Blur.Take(Blurred(_data->ReadAll())); }
void Painter::DrawBlurred(float weight) { _data->DrawOver(_data->Blur, weight); }
void Painter::TakePicture() { _data->Picture.Take(_data->ReadAll()); }
void Painter::DrawPicture(float weight) { _data->DrawOver(_data->Picture, weight); }

void Painter::Present() {
    _data->Drawer->EndFrame();
    _data->Glyphs->EndFrame();
    if (_data->Memory) {
        SDL_RenderFlush(_data->Renderer);
    } else {
        SDL_RenderPresent(_data->Renderer);
    }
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

GlyphPages& Painter::Glyphs() {
    _data->Recover();
    return *_data->Glyphs;
}

int Painter::LettersVersion() {
    _data->Recover();
    return _data->Glyphs->Version();
}

}  // namespace engine
