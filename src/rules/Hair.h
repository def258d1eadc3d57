// The hair of footballers in 3D
#pragma once

namespace club {

struct Hair {
  const char *mesh, *texture;
};
inline constexpr Hair hairs[] = {{"Hair", "HairTexture"},
                                 {"Hair1", "HairTexture1"},
                                 {"Hair2", "HairTexture"},
                                 {"Hair3", "HairTexture"},
                                 {"Hair4", "HairTexture2"},
                                 {"Hair5", "HairTexture2"},
                                 {"Hair6", "HairTexture2"},
                                 {"Hair7", "HairTexture2"},
                                 {"Hair8", "HairTexture3"},
                                 {"Hair9", "HairTexture4"},
                                 {"", ""}};  // bald

}  // namespace club
