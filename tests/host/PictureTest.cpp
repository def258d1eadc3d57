#include <gtest/gtest.h>
#include <png.h>
#include <turbojpeg.h>

#define ZX_USE_UTF8 1
#include <ZXing/ReadBarcode.h>

#include <algorithm>
#include <memory>

#include "host/Picture.h"

namespace club {
namespace {

Picture fromJpeg(const std::string& file) {
  const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
  const std::unique_ptr<void, int (*)(tjhandle)> decoder(tjInitDecompress(), tjDestroy);
  int width = 0, height = 0, sampling, colours;
  tjDecompressHeader3(decoder.get(), bytes, file.size(), &width, &height, &sampling, &colours);
  Picture picture(width, height);
  tjDecompress2(decoder.get(), bytes, file.size(), reinterpret_cast<unsigned char*>(picture.pixels.data()),
                width, 0, height, TJPF_RGBA, 0);
  return picture;
}

Picture fromPng(const std::string& file) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  png_image_begin_read_from_memory(&image, file.data(), file.size());
  image.format = PNG_FORMAT_RGBA;
  Picture picture(static_cast<int>(image.width), static_cast<int>(image.height));
  png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr);
  return picture;
}

std::string readCode(const Picture& picture) {
  return ZXing::ReadBarcode({reinterpret_cast<const uint8_t*>(picture.pixels.data()), picture.width,
                             picture.height, ZXing::ImageFormat::RGBX})
      .text();
}

TEST(Picture, AQrCodeStaysReadableAfterJpegCompression) {
  const std::string link = "http://game.test/external/share?bichannel=&pid=7&serverID=1&time=1700000000";
  Picture shot(750, 1334, {0, 60, 0});
  const Picture code = qrCode(link, 4);
  shot.paste(code, 0, shot.height - code.height);
  EXPECT_EQ(readCode(fromJpeg(shot.toJpeg())), link);
  EXPECT_EQ(fromPng(shot.toPng()).pixels, shot.pixels);
  EXPECT_THROW(qrCode(std::string(5000, 'x'), 1), std::exception);
}

TEST(Picture, ClipsPastedPicturesAtItsEdges) {
  const Pixel red{255, 0, 0};
  for (const auto& [x, y, pasted] : {std::tuple{0, 0, 4}, {-1, 2, 1}, {2, -1, 1}, {3, 0, 0}, {-5, 9, 0}}) {
    Picture picture(3, 3);
    picture.paste(Picture(2, 2, red), x, y);
    EXPECT_EQ(std::ranges::count(picture.pixels, red), pasted) << x << ' ' << y;
  }
}

TEST(Picture, HalvingTheSizeAveragesBlocksOfFourPixels) {
  Picture picture(4, 4, {0, 0, 0, 0});
  picture.at(0, 0) = {200, 0, 0, 255};
  picture.at(3, 2) = {0, 100, 40, 100};
  const Picture half = picture.scaled(0.5);
  EXPECT_EQ(half.pixels, (std::vector<Pixel>{{50, 0, 0, 64}, {0, 0, 0, 0}, {0, 0, 0, 0}, {0, 25, 10, 25}}));
  EXPECT_EQ(picture.scaled(1.1).width, 5);
}

}  // namespace
}  // namespace club
