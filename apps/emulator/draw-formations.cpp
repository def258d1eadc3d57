// Draws formations FIRST to LAST as SVG. Each row shows one formation in several situations, such as a
// kick-off or a penalty. The team attacks upwards.
//   draw-formations FIRST [LAST]
#include <iostream>
#include <optional>

#include "emulator/formations/Formation.h"
#include "emulator/harness/Console.h"
#include "emulator/pitch/Field.h"

using namespace emulator;

constexpr double pitchGap = 6, titleHeight = 15;
constexpr double columnWidth = field::width + pitchGap, rowHeight = field::length + pitchGap + titleHeight;
constexpr double pixelsPerMetre = 2.5;

// ---- Positions of a side; +y points to its own goal ----

using Place = std::optional<Vec2>;

struct Situation {
  const char* title;
  Vec2 ball;
  Place (*placeOf)(const FormationRole&);
  Vec2 (*boxOf)(const FormationRole&) = nullptr;
};

constexpr Vec2 upfield{10, -25}, ownHalf{-10, 25}, freeKick{8, -30};

// Some positions are stored rotated by 180 degrees.
static Place turned(Place place) { return place ? Place(-*place) : place; }

constexpr Situation situations[] = {
    {"kick-off", {}, [](const FormationRole& a) { return Place(a.attack.kickOff); }},
    {"their kick-off", {}, [](const FormationRole& a) { return Place(a.defense.kickOff); }},
    {"attack", upfield, [](const FormationRole& a) { return Place(a.attack.area.center(upfield, 1)); }},
    {"defence", ownHalf, [](const FormationRole& a) { return Place(a.defense.area.center(ownHalf, 1)); },
     [](const FormationRole& a) { return a.defense.area.size; }},
    {"goal kick", {0, 50}, [](const FormationRole& a) { return Place(a.attack.goalKick); }},
    {"their goal kick", {0, -50}, [](const FormationRole& a) { return turned(a.defense.goalKick); }},
    {"penalty", {0, -44}, [](const FormationRole& a) { return turned(a.attack.penaltyKick); }},
    {"their penalty", {0, 44}, [](const FormationRole& a) { return Place(a.defense.penaltyKick); }},
    {"free kick", freeKick, [](const FormationRole& a) { return turned(a.attack.centerDirectFreeKick); }},
    {"their free kick", -freeKick, [](const FormationRole& a) { return a.defense.centerDirectFreeKick; }},
};

// ---- Drawing ----

static const char* colourOf(Role role) {
  switch (mainRole(role)) {
    case MainRole::Forward: return "#d33";
    case MainRole::Midfielder: return "#d80";
    case MainRole::Back: return "#26c";
    default: return "#222";
  }
}

static void drawPitch() {
  std::cout
      << "<rect x='-37' y='-55' width='74' height='110' fill='#7a5'/>"
         "<g fill='none' stroke='#fff' stroke-width='.4'><rect x='-37' y='-55' width='74' height='110'/>"
         "<path d='M-37 0H37M-20.16 55V38.5H20.16V55M-20.16-55V-38.5H20.16V-55'/><circle r='9.15'/>"
         "<path d='M-3.66 55H3.66M-3.66-55H3.66' stroke-width='1.5'/></g>";
}

static void drawSituation(const Formation& f, const Situation& s) {
  drawPitch();
  std::cout << "<text y='-57' font-size='5'>" << s.title << "</text>";
  std::cout << "<circle cx='" << -s.ball.x << "' cy='" << s.ball.y << "' r='1.2' fill='#fff' stroke='#000' "
            << "stroke-width='.3'/>";
  for (const FormationRole& athlete : f.athletes) {
    const Place place = s.placeOf(athlete);
    if (!place) continue;
    std::cout << "<g transform='translate(" << -place->x << ' ' << place->y << ")'>";
    if (s.boxOf) {
      const Vec2 size = s.boxOf(athlete);
      std::cout << "<rect x='" << -size.x / 2 << "' y='" << -size.y / 2 << "' width='" << size.x
                << "' height='" << size.y << "' fill='#fff' fill-opacity='.1'/>";
    }
    std::cout << "<circle r='3' fill='" << colourOf(athlete.role)
              << "'/><text y='1.3' fill='#fff' font-size='3.6'>" << number(athlete.role) << "</text></g>";
  }
}

static void drawRow(int id, double top) {
  const Formation& f = formation(id);
  std::cout << "<text x='2' y='" << top + 5 << "' font-size='6' text-anchor='start'>" << id << "  "
            << f.formationName << "</text>";
  double left = pitchGap / 2;
  for (const Situation& s : situations) {
    std::cout << "<g transform='translate(" << left + field::halfWidth << ' '
              << top + titleHeight + field::halfLength << ")'>";
    drawSituation(f, s);
    std::cout << "</g>\n";
    left += columnWidth;
  }
}

int main(int argc, char** argv) {
  const int first = numberArgument<int>(argc, argv, 1, 0);
  const int last = numberArgument<int>(argc, argv, 2, first);
  if (first < 1 || last < first || last > formationCount) {
    std::cerr << "usage: draw-formations FIRST [LAST]   (1 to " << formationCount << ")\n";
    return 2;
  }
  const double width = columnWidth * std::size(situations), height = rowHeight * (last - first + 1);
  std::cout
      << "<svg xmlns='http://www.w3.org/2000/svg' width='" << width * pixelsPerMetre << "' height='"
      << height * pixelsPerMetre << "' viewBox='0 0 " << width << ' ' << height
      << "' font-family='sans-serif' text-anchor='middle'><rect width='100%' height='100%' fill='#fff'/>\n";
  for (int id = first; id <= last; ++id) drawRow(id, (id - first) * rowHeight);
  std::cout << "</svg>\n";
}
