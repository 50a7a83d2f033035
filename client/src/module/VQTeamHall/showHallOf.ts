import type { UI_VQTeamHallView, UI_VQTeamMapBossHallView } from "../../../res/ui/VQTeamHall";

export const landIn = (picture: string): string => /-([a-z]+)/.exec(picture)?.[1] ?? "tomb";

/** Dresses a hall as the land that one of its row's pictures shows: "view-bamboo.png". */
export function showHallOf(
  ui: UI_VQTeamHallView | UI_VQTeamMapBossHallView,
  name: string,
  picture: string,
): void {
  const land = landIn(picture);
  ui.m_name.title = name;
  ui.m_bg.url = `dynamic/ui/uibg/hall-${land}.jpg`;
  ui.m_form.m_terrace.url = `dynamic/ui/team/terrace-${land}.png`;
}
