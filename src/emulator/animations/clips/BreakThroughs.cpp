// Clips of dribbles past a defender, and of stumbles after losing the ball
#include "emulator/animations/clips/families.h"

namespace emulator::clips {
namespace {

// clang-format off
constexpr Row rows[] = {
    Row("B_E002", 36, 0.027, 2.699)            .enter(4.2).leave(0).via(6, 0.01, 2.5).via(10, 0.02, 3.19),
    Row("B_E002_1", 10, -1.9, 3.1, 1.577)      .enter(4).leave(4),
    Row("B_E002_2", 32, 0.078, 3.965, 0.585)   .enter(4.5).leave(0).spin(1).facing(4, 2.295).facing(5, 3.366).via(6, 0.06, 2.4).facing(10, 6.5)
                                               .pose(12, 0.09, 3.8, 6.7),
    Row("B_E003", 7, -0.253, 0.995, 2.118)     .touch(5, -0.49, 1.02, 0.12, 0.42).enter(1.7).leave(1.7).btAngle(1.57, -1.57),
    Row("B_E005", 9, 0.15, 4.467)              .touch(2, 0.14, 1.42, 0.12, 0.42).touch(3, 0.16, 1.97, 0.12, 0.48)
                                               .enter(5).leave(5).btAngle(-0.785, 0.785),
    Row("B_E008_1", 13, 2.037, 3.699, -1.02)   .touch(3, 0.3, 1.41, 0.12, 0.42).touch(7, 0.99, 2.6, 0.12, 0.48)
                                               .enter(3.4).leave(3.4).btAngle(-1.57, -0.785),
    Row("B_E008_2", 10, -2.199, 3.4, 0.95)     .touch(3, -0.44, 1.59, -0.1, 0.42).touch(10, -2.65, 3.6, -0.1, 0.48)
                                               .enter(4.2).leave(4.2).btAngle(0.785, 1.57),
    Row("B_E008_3", 8, 0.5, 3.3, -0.25)        .touch(3, 0.24, 1.66, 0.12, 0.42).touch(8, 0.74, 3.74, 0.12, 0.49)
                                               .enter(4.2).leave(4.2).btAngle(-0.785, 0.785),
    Row("B_E009", 9, -0.6, 3.6, 0.4)           .touch(2, 0.08, 1.25, 0.12, 0.42).touch(7, -0.38, 3.32, 0.12, 0.48)
                                               .enter(4.1).leave(4.1).btAngle(-0.785, 0.785),
    Row("B_E013_1", 12, -0.322, -0.558, -1.884).enter(0),
    Row("B_E013_5", 9, 0.36, 1.02, -0.656)     .enter(0).leave(2.2),
    Row("B_E014", 6, 0.2, 3.123, 0.1)          .touch(4, 0.06, 2.49, -0.1, 0.42).touch(6, 0.05, 3.58, -0.1, 0.48)
                                               .enter(5.2).leave(5.2).btAngle(-0.785, 0.785),
    Row("B_E015", 10, -0.52, 5.2, 0.31)        .facing(3, -0.35).facing(7, 0.5),
    Row("B_E016", 12, 1.2, 6.59, -0.42)        .facing(4, 0.4).facing(8, -0.8),
    Row("B_E017", 11, 0.83, 4.9, 0.671)        .facing(4, -0.6),
    Row("B_E018", 13, -1.3, 3.9, -0.2)         .facing(4, 0.45).facing(9, -1.064),
    Row("B_F000_1", 11, 0.162, 6.03)           .touch(11, 0.36, 6.45, 0.2, 0.42).enter(2.8).leave(8.6),
    Row("B_F000_2", 7, 0.05, 4.851)            .touch(7, 0.18, 5.36, 0.13, 0.51).enter(6),
    Row("B_F000_3", 6, -0.11, 3.545)           .touch(5, 0.22, 3.24, 0.31, 0.3).enter(5.2),
    Row("B_F000_4", 5, 0.173, 2.807)           .touch(4, 0.26, 2.21, 0.1, 0.05).enter(4).leave(6.6),
    Row("B_F000_5", 4, 0.03, 2.018)            .touch(3, 0.26, 1.93, 0.24, 0.42),
    Row("B_F000_6", 4, -0.079, 1.985)          .touch(3, 0.1, 1.87, 0.16, 0.42).enter(2.8),
    Row("B_F001", 16, 6.358, 2.686, -1.385)    .touch(4, 0.45, 1.7, 0.12, 0.42).touch(16, 6.85, 2.66, 0.12, 0.48)
                                               .enter(4.6).leave(9.3).via(5, 0.35, 1.5).via(7, 0.8, 1.75).btAngle(-1.57, 0)
                                               .crossDefense("D_L004"),
    Row("B_F002", 17, -4.2, 9.1, 0.62)         .touch(3, -0.04, 1.6, -0.1, 0.42).touch(15, -3.43, 7.87, -0.1, 0.48)
                                               .enter(4.5).leave(9.6).via(4, 0.1, 1.5).via(6, 0.1, 2).btAngle(-0.524, 1.05)
                                               .crossDefense("D_L002"),
    Row("B_F003", 22, -2.842, 13.003, 0.82)    .touch(3, 0.23, 1.7, 0.12, 0.42).touch(20, -2.53, 11.37, 0.12, 0.3)
                                               .enter(5).via(4, 0.15, 1.6).via(6, 0.1, 2.1).via(20, -2.4, 11.08).via(21, -2.63, 12.06)
                                               .btAngle(-1.05, 0.524).crossDefense("D_L001"),
    Row("B_F004", 18, 3.9, 10.2, -0.55)        .touch(3, -0.19, 1.68, -0.1, 0.42).touch(14, 2.05, 7.43, -0.1, 0.48)
                                               .enter(5).leave(9.9).via(4, -0.15, 1.6).via(6, -0.2, 2.2).btAngle(-0.524, 1.05)
                                               .crossDefense("D_L004"),
    Row("B_F005", 19, -7.9, 6, 1.391)          .touch(2, 0.18, 1.21, 0.12, 0.42).touch(18, -7.45, 6.02, 0.12, 0.48, 0.12)
                                               .enter(4.5).leave(9.2).via(4, 0.15, 1.4).via(6, 0.1, 1.9).btAngle(-1.05, 0.524)
                                               .crossDefense("D_L001"),
    Row("B_F007", 19, 1.206, 9.52)             .touch(3, -0.01, 1.72, 0.12, 0.42).touch(17, 1.25, 8.27, 0.12, 0.48)
                                               .enter(5).leave(9.2).via(4, -0.15, 1.6).via(6, -0.1, 2).btAngle(-1.57, -0.524)
                                               .crossDefense("D_L001"),
    Row("B_F008", 16, -0.5, 8.9, 0.05)         .touch(3, 0.02, 1.68, -0.1, 0.42).touch(14, -0.49, 7.46, -0.1, 0.48)
                                               .enter(5).leave(9.6).via(4, 0.15, 1.5).via(6, 0.15, 1.74).btAngle(-1.57, -0.524)
                                               .crossDefense("D_L001"),
    Row("B_F009", 18, -3.1, 10.6, 0.5)         .touch(3, 0.2, 1.65, 0.12, 0.42).touch(16, -2.34, 9.45, 0.12, 0.48)
                                               .enter(5).leave(9.7).via(5, 0.15, 2.07).btAngle(-0.524, 1.05).crossDefense("D_L001"),
    Row("B_F010", 14, 4.02, 5.069, -1.473)     .touch(3, -0.63, 1.37, -0.1, 0.42).touch(14, 4.49, 5.22, -0.1, 0.48, 0.15)
                                               .enter(4.6).leave(9.3).spin(1).via(4, -0.3, 1.4).via(5, -0.2, 1.55).facing(7, 3.121).facing(8, 3.729)
                                               .btAngle(-0.785, 0.785).crossDefense("D_L004"),
};
// clang-format on

}  // namespace

constinit const std::span<const Row> breakThroughs = rows;

}  // namespace emulator::clips
