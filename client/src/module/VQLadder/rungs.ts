/*
 * Draws one rung of a ladder: name, ground, requirement, hero, foe and reward box. The page
 * decides on the look, and the cell is filled here from that look and the level's row. A cell can
 * be drawn again, so each drawing also removes figures and items that no longer belong.
 */
import type { Rung } from "../../../res/ui/VQLevelLayerView";
import { DC } from "../../manager/DataCenter";
import { VQMainLevelExtraRewardTbl, type VQMainLevelTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { getCommonBoxIcon, showLocalPlayer } from "../../utils/VQViewUtils";
import { showLeader } from "../VQChapterShow/bossFacts";
import { pairsOf } from "./rules";

export const BOX_RANK = 3;
const HERO_SCALE = 0.85;
const FOE_SCALE = { plain: 1, big: 0.6 };

export type Level = Pick<
  VQMainLevelTbl,
  "id" | "name" | "need_grade" | "needFight" | "monsterGroup" | "battleBg"
>;

export interface RungLook {
  state: "ahead" | "current" | "cleared";
  /** The address of what the figures stand on. */
  ground: string;
  /**
   * Separate from the state, as the hero also stands on a cleared rung once the last one is won.
   */
  hasHero: boolean;
  isClaimed: boolean;
}

/** The country around a level's fight. */
export const viewOfLevel = (level: Level | undefined, folder = "uibg"): string =>
  level ? `dynamic/ui/${folder}/${level.battleBg.replace("battle", "view")}.png` : "";

export function showRung(cell: Rung, level: Level, look: RungLook): void {
  const { m_reward } = cell;
  const extra = VQMainLevelExtraRewardTbl.getCfg(level.id);
  const isTooLow = level.need_grade > DC.getShipGrade();
  // A gain of power draws all rungs anew, also that whose reward he is looking at.
  if (cell.title !== level.name) cell.m_c1.selectedIndex = 0;
  cell.title = level.name;
  cell.m_state.selectedPage = look.state;
  cell.m_ground.url = look.ground;
  // The grade goes before the power: at grade 30, a level that asks for 31 shows the grade.
  cell.m_need.title = isTooLow
    ? `需要${level.need_grade}级`
    : `战力 ${StringUtils.convertNum(level.needFight)}`;
  if (look.hasHero) void showLocalPlayer(cell.m_hero, HERO_SCALE);
  else cell.m_hero.removeChildren(true);
  if (look.state === "cleared") cell.m_foe.removeChildren(true);
  else showLeader(cell.m_foe, level, FOE_SCALE);
  m_reward.visible = extra !== undefined;
  m_reward.m_btn_box.icon = getCommonBoxIcon(BOX_RANK, look.isClaimed);
  // 1 - index switches between 0 and 1, so the same box opens and closes its panel.
  m_reward.m_btn_box.setClick(() => (cell.m_c1.selectedIndex = 1 - cell.m_c1.selectedIndex));
  m_reward.m_list.show(extra ? pairsOf(extra) : [], { claimed: look.isClaimed });
}
