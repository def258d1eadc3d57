#include "host/Picture.h"

#include <png.h>
#include <turbojpeg.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <qrcodegen/qrcodegen.hpp>
#include <stdexcept>

namespace club {
namespace {

constexpr int jpegQuality = 90;
constexpr int qrBorder = 4;  // in modules, the squares of the code

// A pixel of the scaled picture mixes two pixels of the original. `fraction` is the weight of the second.
struct Interpolation {
  int first, second;
  double fraction;
};

Interpolation interpolationAt(int targetPixel, double factor, int length) {
  // Measures between the centres of pixels, hence the 0.5.
  const double position = (targetPixel + 0.5) / factor - 0.5, whole = std::floor(position);
  const auto clampedPixel = [&](double pixel) { return std::clamp(static_cast<int>(pixel), 0, length - 1); };
  return {clampedPixel(whole), clampedPixel(whole + 1), position - whole};
}

}  // namespace

Picture::Picture(int w, int h, Pixel fill)
    : width(w), height(h), pixels(static_cast<size_t>(w) * static_cast<size_t>(h), fill) {}

void Picture::paste(const Picture& other, int x, int y) {
  for (int row = std::max(0, -y); row < std::min(other.height, height - y); ++row)
    for (int column = std::max(0, -x); column < std::min(other.width, width - x); ++column)
      at(x + column, y + row) = other.at(column, row);
}

Picture Picture::scaled(double factor) const {
  Picture result(static_cast<int>(std::ceil(width * factor)), static_cast<int>(std::ceil(height * factor)));
  for (int y = 0; y < result.height; ++y) {
    const Interpolation down = interpolationAt(y, factor, height);
    for (int x = 0; x < result.width; ++x) {
      const Interpolation across = interpolationAt(x, factor, width);
      const auto mixed = [&](uint8_t Pixel::* channel) {
        const auto row = [&](int from) {
          return std::lerp(at(across.first, from).*channel, at(across.second, from).*channel,
                           across.fraction);
        };
        return static_cast<uint8_t>(std::lround(std::lerp(row(down.first), row(down.second), down.fraction)));
      };
      result.at(x, y) = {mixed(&Pixel::r), mixed(&Pixel::g), mixed(&Pixel::b), mixed(&Pixel::a)};
    }
  }
  return result;
}

std::string Picture::toJpeg() const {
  const std::unique_ptr<void, int (*)(tjhandle)> encoder(tjInitCompress(), tjDestroy);
  std::string bytes(tjBufSize(width, height, TJSAMP_420), '\0');
  auto* output = reinterpret_cast<unsigned char*>(bytes.data());
  unsigned long size = bytes.size();
  if (tjCompress2(encoder.get(), reinterpret_cast<const unsigned char*>(pixels.data()), width, 0, height,
                  TJPF_RGBA, &output, &size, TJSAMP_420, jpegQuality, TJFLAG_NOREALLOC) != 0)
    throw std::runtime_error(std::string("no JPEG: ") + tjGetErrorStr2(encoder.get()));
  bytes.resize(size);
  return bytes;
}

std::string Picture::toPng() const {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(width);
  image.height = static_cast<png_uint_32>(height);
  image.format = PNG_FORMAT_RGBA;
  std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
  png_alloc_size_t size = bytes.size();
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.data(), 0, nullptr))
    throw std::runtime_error(std::string("no PNG: ") + image.message);
  bytes.resize(size);
  return bytes;
}

Picture screenshotOf(const Node&, int width, int height) { return {width, height}; }

Picture placeholderPicture(const std::string&) {
  constexpr int side = 256;
  return {side, side};
}

Picture qrCode(const std::string& text, int pixelsPerModule) {
  const auto code = qrcodegen::QrCode::encodeText(text.c_str(), qrcodegen::QrCode::Ecc::QUARTILE);
  const int modules = code.getSize() + 2 * qrBorder;
  Picture picture(modules * pixelsPerModule, modules * pixelsPerModule);
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x)
      if (code.getModule(x / pixelsPerModule - qrBorder, y / pixelsPerModule - qrBorder))
        picture.at(x, y) = {0, 0, 0};
  return picture;
}

}  // namespace club
