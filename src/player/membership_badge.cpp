#include "player/membership_badge.h"

#include "core/text.h"
#include "engine/ui/looks.h"

COMPONENT(UIBlueDiamondCtrl, Component);

int UIBlueDiamondCtrl::GetBlueVipImgID(int level, int state) {
  constexpr int blue = 9040000, luxury = 9040100, super = 9040200, grey = 1000;
  switch (state & HallMember::Kind) {
    case HallMember::Lit:
      return blue + level;
    case HallMember::Luxury:
      return luxury + level;
    case HallMember::Super:
      return super + level;
    case HallMember::Grey:
      return blue + grey + level;
    case HallMember::LuxuryGrey:
      return luxury + grey + level;
    case HallMember::SuperGrey:
      return super + grey + level;
    default:
      return -1;
  }
}
int UIBlueDiamondCtrl::GetYellowVIPImageID(int level, int state) {
  constexpr int yellow = 9040500, luxury = 9040510;
  return (state & HallMember::Luxury ? luxury : yellow) + level;
}

void UIBlueDiamondCtrl::ShowBefore(Label& name, const HallMember& member) {
  int badge = -1, year = -1;
  if (member.blueLevel > 0) {
    badge = GetBlueVipImgID(member.blueLevel, member.blueState);
    year = GetBlueYearVipImgID(member.blueState);
  }
  if (badge < 0 && year < 0 && member.IsYellow()) {
    badge = GetYellowVIPImageID(member.yellowLevel, member.yellowState);
    year = GetYellowYearImageID(member.yellowState);
  }
  auto* shown = name.Owner().Get<UIBlueDiamondCtrl>();
  if (!shown && badge < 0 && year < 0) return;
  (shown ? shown : name.Owner().Add<UIBlueDiamondCtrl>())->Show(name, badge, year);
}

// True if the text's first letter, or the mark before it, belongs to a script that runs from right to left.
static bool BeginsAtTheRight(std::string_view text) {
  constexpr std::string_view mark = "\u200F";
  auto first = std::ranges::find_if(text, [](unsigned char c) { return c >= 0x80 || std::isalpha(c); });
  auto rest = text.substr(static_cast<size_t>(first - text.begin()));
  constexpr unsigned char hebrew = 0xD7, arabic = 0xDB;  // the first UTF-8 bytes of these scripts lie between the two
  return rest.starts_with(mark) ||
         (!rest.empty() && static_cast<unsigned char>(rest[0]) >= hebrew && static_cast<unsigned char>(rest[0]) <= arabic);
}
void UIBlueDiamondCtrl::Show(Label& name, int badge, int year) {
  // Blanks before the name make room for the badges, so that name and badges keep together in any alignment.
  int blanks = year >= 0 ? 11 : badge >= 0 ? 5 : 0;
  name.SetText(std::string(blanks, ' ') + std::string(MUtils::Trim(name.text)));
  auto room = name.LocalRect();
  auto printed = name.PrintedSize(), at = Fraction(name.alignment);
  auto letters = static_cast<float>(Looks::LettersOf(name).size);
  bool isTurned = BeginsAtTheRight(name.text);
  float x = room.left + (room.Width() - printed.x) * at.x + (isTurned ? printed.x : 0);
  float top = room.bottom + (room.Height() - printed.y) * at.y + printed.y;
  float y = top - letters / 2;                  // the middle of the first line, since a long name takes several
  int size = static_cast<int>(letters * 1.2f);  // grows and shrinks with the text
  for (auto [child, picture] : {std::pair("membership", badge), std::pair("membership for a year", year)}) {
    auto* has = Owner().Child(child);
    auto* image = (has ? has : SceneObject::Create(child, &Owner()))->GetOrAdd<UIImageCtrl>();
    image->SetImage(picture);
    image->Owner().SetActive(picture >= 0);
    if (picture < 0) continue;
    image->SetSize(size, size);
    image->grey = picture / 1000 == 9041;
    float step = static_cast<float>(isTurned ? -size : size);
    image->Owner().position = {x + step / 2, y, 0};
    x += step;
  }
}
