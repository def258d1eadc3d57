#include "features/home/EnterBtnGroup.h"

namespace club::home {
REGISTER_MODULE(EnterBtnGroup, "ui/scene/home/EnterBtnGroup");
}
