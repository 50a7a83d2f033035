/** What the screens of the souls draw alike. */
import type { DisplayNode } from "../../../../engine";
import type { VQ_oneHorcruxData } from "../../../message/vq/VQHorcruxMsg";
import { colours } from "../../../res/ui/VQCommon";
import type { CostItem, SkillCell } from "../../../res/ui/VQHQ/parts";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  type AttrMap,
  type ItemPair,
  VQHQ2LevelTbl,
  VQHQ2Tbl,
  VQPropTbl,
  VQSkillClientTbl,
  VQSkinTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { shapeOf } from "./VQHQ";

/** The places of the three colours. */
export const bgs = ["hq_hhb", "hq_hhh", "hq_hhf"];

export const placeURL = (type: number): string => `dynamic/ui/uibg/${bgs[type - 1] ?? bgs[0]}.jpg`;
export const soulURL = (name: string): string => `dynamic/icon/VQHorcrux/${name}.png`;
export const stoneURL = (cfgId: number, colour: number): string =>
  soulURL(`stone/${shapeOf(cfgId)}_${colour}`);

interface Stand {
  m_spine0: DisplayNode;
  m_spine1: DisplayNode;
}

/** Which skin burns on a stand. */
const burning = new WeakMap<DisplayNode, VQSkinTbl>();

/**
 * A lamp as it looks at its level, beside its anchor by the skin's own measure. One that burns there
 * already goes on: the views draw themselves anew with every find.
 */
export function showLamp(ui: Stand, id: number, lamp: VQ_oneHorcruxData | undefined): void {
  const skin = VQSkinTbl.getCfg(VQHQ2LevelTbl.getCfg(id, lamp?.lv || 1)?.square ?? 0);
  const [dx = 0, dy = 0] = skin?.uiDeviation ?? [];
  ui.m_spine0.setXY(ui.m_spine1.x + dx, ui.m_spine1.y + dy);
  if (!skin) return ui.m_spine0.removeChildren(true);
  if (ui.m_spine0.children.length > 0 && burning.get(ui.m_spine0) === skin) return;
  burning.set(ui.m_spine0, skin);
  void showSK(VQResUrlEm.skillBaseUrl + skin.res, ui.m_spine0, {
    ax: 0.5,
    ay: 1,
    scale: skin.uiscale,
  });
}

export function showCost(cell: CostItem, [item, needed]: Readonly<ItemPair>): void {
  const owned = DC.getItemCostNum(item);
  cell.m_item.setData(item, 0);
  const colour = owned < needed ? "#ff0000" : "#00ff00";
  const [have, need] = [owned, needed].map((count) => StringUtils.convertNum(count));
  cell.m_count.text = `[color=${colour}]${have}[/color]/${need}`;
}

/** Every attribute of the map, each followed by a space. */
export function propText(map: AttrMap): string {
  return Object.entries(map)
    .map(([key, value]) => {
      const row = VQPropTbl.getCfg(key);
      const shown = row?.unit === "%" ? Number((value / 100).toFixed(2)) : value;
      return `${row?.name ?? ""}+${shown}${row?.unit ?? ""} `;
    })
    .join("");
}

/** Both skills of a lamp, each with its level; a tap tells more. */
export function showSkills(cells: readonly SkillCell[], id: number, level: number): void {
  const row = VQHQ2LevelTbl.getCfg(id, level || 1);
  if (!row) return;
  const skills = [row.skill, row.skill1];
  const nexts = [row.next_skill1_des, row.next_skill2_des];
  cells.forEach((cell, at) => {
    const skill = VQSkillClientTbl.getCfg(skills[at][0]);
    const hasLearned = level > 0 && row.skill_lv[at] > 0;
    cell.m_icon.url = skill?.getSkillIcon() ?? "";
    cell.m_title.text = skill?.name ?? "";
    cell.m_lv.text = hasLearned ? `${row.skill_lv[at]}级` : "还没学会";
    cell.m_icon.tint = hasLearned ? "#FFFFFF" : colours.inTheDark;
    const args: [number, number, string] = [skills[at][0], row.uiskill_lv[at], nexts[at]];
    cell.setClick(() => FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQSkillTip, { args }));
  });
}

export const lampName = (id: number): string => VQHQ2Tbl.getCfg(id)?.name ?? "";
