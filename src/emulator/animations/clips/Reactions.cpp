// Clips of reactions: defenders who stagger when a dribbler beats them, falls, and celebrations
#include "emulator/animations/clips/families.h"

namespace emulator::clips {
namespace {

// clang-format off
constexpr RecordedFrame recordedDL001[] = {
    {-0.057, -0.23, 0.262}, {-0.149, -0.259, 0.923}, {-0.283, -0.528, 1.503}, {-0.383, -0.726, 1.876},
    {-0.501, -0.886, 1.705}, {-0.599, -1.179, 1.464}, {-0.661, -1.412, 1.317}, {-0.683, -1.608, 1.283},
    {-0.601, -1.731, 0.718}, {-0.429, -1.874, 0.052}, {-0.281, -2.023, -0.384}, {-0.04, -2.136, -0.693},
    {0.292, -2.358, -0.809}, {0.703, -2.54, -0.862}, {1.074, -2.701, -1.315}, {1.424, -2.81, -1.92},
    {1.773, -2.966, -1.929}, {2.278, -3.274, -1.79},
};

constexpr Row rows[] = {
    Row("D_L001", 16, 1.424, -2.81, -1.92)  .recorded(recordedDL001),
    Row("D_L002", 17, 0.036, -1.906, -2.311).enter(-2.2).leave(3.5).facing(5, 1.1),
    Row("D_L003", 17, -1.003, -3.72, -2.945).enter(-2.2).leave(3.5).facing(5, 1.3),
    Row("D_L004", 19, -2.047, -2.747, 1.36) .enter(-2.2).leave(3.5).facing(5, -1.6),
    Row("D_L005", 20, -2.069, -4.256, 2.164).enter(-2.2).leave(3.5).facing(5, -1.2),
    Row("D_L006", 19, 1.97, -4.482, 2.69)   .enter(-2.2).leave(3.5).facing(5, -1.4).facing(15, 3).facing(16, 3.2).facing(17, 3).facing(20, 3.2),
    Row("F_E001", 30, 1.65, 0.623, -1.119)  .leave(0),
    Row("F_E002", 37, 1.142, -1.198, 1.991) .leave(0).spin(-1).facing(29, -3.1).facing(30, -3.25),
    Row("F_E003", 30, -1.024, 1.086, 0.141) .leave(0),
    Row("F_E004", 44, -0.203, 1.813, 1.685) .enter(2.85).leave(0).via(8, -0.05, 1.3),
    Row("F_E005", 27, 2.245, -1.816, -2.157).enter(-0.94, 1.17).leave(0).facing(20, -2.982).facing(21, -3.209).facing(22, -3.2).facing(23, -3),
    Row("F_D001", 31, 0, 0)                 .enter(0).leave(0),
    Row("F_D002", 31, 0, 0)                 .enter(0).leave(0),
    Row("F_D003", 31, -0.014, 0.054)        .enter(0).leave(0),
    Row("F_D004", 31, 0, 0)                 .enter(0).leave(0),
    Row("F_D005", 31, 0.15, 0.744, 0.59)    .enter(0).leave(0),
    Row("F_D006", 31, 0, 0)                 .enter(0).leave(0),
    Row("F_D007", 31, 0.25, 0.029, 1.087)   .enter(0).leave(0),
    Row("F_D008", 31, -0.243, -0.107)       .enter(0).leave(0),
    Row("F_D009", 31, -0.214, 0.184)        .enter(0).leave(0),
    Row("F_D010", 31, 0.159, -0.026, -0.354).enter(0).leave(0),
};
// clang-format on

}  // namespace

constinit const std::span<const Row> reactions = rows;

}  // namespace emulator::clips
