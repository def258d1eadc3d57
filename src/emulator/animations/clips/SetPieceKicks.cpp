// Clips of penalties, free kicks and corner kicks, including the run-up
#include "emulator/animations/clips/families.h"

namespace emulator::clips {
namespace {

// clang-format off
constexpr Row rows[] = {
    Row("C_S020_1", 30, -1.665, 3.318, 1.189)  .touch(15, -0.05, 2.64, 0.27, 0.46).enter(0).leave(0.6).outAngle(0.785, 0.785),
    Row("C_S020_2", 31, -1.583, 4.751, 0.495)  .touch(19, -0.15, 3.45, 0.04, 0.67)
                                               .enter(0).leave(0.6).pose(19, -0.555, 2.917, -0.59).outAngle(0.524, 0.524),
    Row("C_S020_3", 35, -2.364, 7.507, 0.707)  .touch(20, -0.38, 4.55, 0.29, 0.58)
                                               .enter(0).leave(0.6).pose(20, -0.718, 4.001, -0.08).outAngle(0.524, 0.524),
    Row("C_S020_4", 41, -3.275, 5.639, 1.164)  .touch(28, -1.24, 4.92, 0.1, 0.63)
                                               .enter(0).leave(0.6).pose(28, -1.477, 4.327, -0.22).outAngle(0.611, 0.611),
    Row("C_S020_5", 31, 1.582, 4.748, -0.495)  .touch(19, 0.17, 3.42, -0.04, 0.63).mirrors("C_S020_2").outAngle(-0.524, -0.524),
    Row("C_S020_6", 35, 2.363, 7.504, -0.707)  .touch(20, 0.36, 4.51, -0.32, 0.53).mirrors("C_S020_3").outAngle(-0.524, -0.524),
    Row("C_S020_7", 41, 3.274, 5.637, -1.164)  .touch(28, 1.2, 4.93, -0.14, 0.65).mirrors("C_S020_4").outAngle(-0.611, -0.611),
    Row("C_S021_1", 27, -2.227, 2.211, 1.678)  .touch(16, -0.11, 2.48, 0.35, 0.49)
                                               .enter(0).leave(0.6).pose(16, -0.438, 1.972, 0.04).pose(24, -1.783, 2.302, 1.189).outAngle(1.05, 1.05)
                                               .curve(2).foot(Foot::Right),
    Row("C_S021_2", 30, -1.923, 2.056, 1.299)  .touch(17, -0.09, 2.22, 0.27, 0.61)
                                               .enter(0).leave(0.6).pose(17, -0.427, 1.643, -0.11).outAngle(1.05, 1.05).curve(2).foot(Foot::Right),
    Row("C_S021_3", 30, 1.921, 2.053, -1.299)  .touch(17, 0.01, 2.24, -0.35, 0.64).mirrors("C_S021_2")
                                               .outAngle(-1.05, -1.05).curve(1).foot(Foot::Left),
    Row("C_S022_1", 37, -1.24, 2.476, 2.167)   .touch(18, 0.13, 3.11, 0.34, 0.61)
                                               .enter(0).leave(0.6).pose(18, -0.082, 2.444, 0.2).pose(31, -0.88, 2.759, 1.631).outAngle(0.785, 0.785)
                                               .curve(2).foot(Foot::Right),
    Row("C_S023_2", 37, 0.793, 1.432, 1.366)   .touch(22, 0.06, 2.53, 0.17, 0.55)
                                               .enter(0).leave(0.6).pose(22, 0.106, 1.956, 0.38).outAngle(1.05, 1.05).curve(2).foot(Foot::Right),
    Row("C_S023_3", 34, 0.691, 2.296, 1.599)   .touch(17, 0.23, 2.61, 0.51, 0.23)
                                               .enter(0).leave(0.6).pose(17, -0.185, 2.233, 0.32).outAngle(1.31, 1.31).curve(2).foot(Foot::Right),
    Row("C_S023_6", 27, -2.679, 9.439, 0.832)  .touch(19, -0.96, 8.25, 0.52, 0.32)
                                               .enter(0).leave(0.6).pose(19, -1.406, 7.833, 0.2).outAngle(0, 0.0175).foot(Foot::Right),
    Row("C_S023_7", 29, -1.323, 5.217, 0.196)  .touch(20, -0.34, 4.64, 0.13, 0.57)
                                               .enter(0).leave(0.6).pose(20, -0.603, 4.118, -0.24).outAngle(0.785, 0.785).foot(Foot::Right),
    Row("C_S023_8", 31, -0.505, 4.053, 1.426)  .touch(22, 0.04, 3.48, 0.54, 0.33)
                                               .enter(0).leave(0.6).via(17, -0.19, 2.11).via(18, -0.21, 2.29).pose(22, -0.424, 3.049, 0.2)
                                               .outAngle(0.785, 0.785).foot(Foot::Right),
    Row("C_S023_9", 31, -1.635, 1.407, 0.613)  .touch(19, -0.17, 1.93, 0.23, 0.69, 0.12)
                                               .enter(0).leave(0.6).pose(19, -0.53, 1.302, -0.2).outAngle(0.785, 0.785).foot(Foot::Right),
    Row("C_S023_11", 29, 1.294, 5.219, -0.196) .touch(20, 0.26, 4.56, -0.23, 0.51).mirrors("C_S023_7").outAngle(-0.785, -0.785).foot(Foot::Left),
    Row("C_S023_12", 31, 0.323, 4.052, -1.426) .touch(22, -0.13, 3.56, -0.48, 0.41)
                                               .enter(0).leave(0.6).via(17, 0.19, 2.11).via(18, 0.21, 2.29).pose(22, 0.261, 3.055, -0.2)
                                               .outAngle(-0.785, -0.785).foot(Foot::Left),
    Row("C_S023_13", 31, 1.634, 1.406, -0.613) .touch(19, 0.19, 1.91, -0.21, 0.66).mirrors("C_S023_9").outAngle(-0.785, -0.785).foot(Foot::Left),
    Row("C_S021_1M", 24, 1.783, 2.302, -1.189) .touch(16, 0.16, 2.57, -0.3, 0.59).mirrors("C_S021_1")
                                               .outAngle(-1.05, -1.05).curve(1).foot(Foot::Left),
    Row("C_S022_1M", 31, 0.88, 2.759, -1.631)  .touch(18, -0.14, 3.06, -0.34, 0.56).mirrors("C_S022_1").outAngle(-0.785, -0.785).foot(Foot::Left),
    Row("C_S023_2M", 37, -0.792, 1.43, -1.366) .touch(22, -0.34, 2.34, -0.36, 0.27).mirrors("C_S023_2").outAngle(-1.05, -1.05).foot(Foot::Left),
    Row("C_S023_3M", 34, -0.673, 2.293, -1.616).touch(17, -0.21, 2.62, -0.5, 0.24).mirrors("C_S023_3").outAngle(-1.31, -1.31).foot(Foot::Left),
    Row("C_S023_6M", 27, 2.674, 9.438, -0.832) .touch(19, 0.9, 8.21, -0.57, 0.27).mirrors("C_S023_6").outAngle(-0.0175, 0).foot(Foot::Left),
};
// clang-format on

}  // namespace

constinit const std::span<const Row> setPieceKicks = rows;

}  // namespace emulator::clips
