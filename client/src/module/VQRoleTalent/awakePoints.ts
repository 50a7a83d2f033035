/*
 * Brings the awakening points of a screen into line with the table and the stock, and reports
 * whether the points shown are all awake. The controls are looked up by name from the row's
 * position, so the order of the table decides which button shows which row.
 */
import type { UIComponent } from "../../../../engine";
import type { AwakePoint } from "../../../res/ui/VQRoleTalent";
import { DC } from "../../manager/DataCenter";
import { VQRoleTalentActivationTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { VQRoleTalentMgr } from "./VQRoleTalentMgr";

interface TalentButton {
  m_ctr_state: { selectedIndex: number };
  grayed: boolean;
}

/**
 * Shows the awakening points of a screen: "m_btn_1" and its lamp "m_btn_1_dian", and so on. A row
 * without its controls is left out. Whether all of them are awake.
 */
export function showAwakePoints(
  ui: UIComponent,
  { m_btn_talent }: { m_btn_talent: TalentButton },
  isAni: boolean,
): boolean {
  let isWhole = true;
  VQRoleTalentActivationTbl.getCfgAll().forEach((row, at) => {
    const point = pointOf(ui, at);
    const lamp = ui.getChild(`btn_${at + 1}_dian`) as Pick<AwakePoint, "m_ctr_active"> | null;
    // Leaving here also skips the test below, so a row without controls cannot make the result
    // false.
    if (!point || !lamp) return;
    const state = Number(row.getState() === 1);
    // Read before the next line overwrites it. The animation needs the state shown so far and
    // plays only on a step from 0 to 1.
    const wasActive = point.m_ctr_active.selectedIndex;
    point.m_ctr_active.selectedIndex = lamp.m_ctr_active.selectedIndex = state;
    if (isAni && state === 1 && wasActive === 0) point.m_ani_active.play();
    point.m_img_red.improves = state === 0 && DC.chkItemCostEnough(row.item, false);
    point.icon = ItemMgr.getItemIcon(row.item[0][0]);
    if (state === 0) isWhole = false;
  });
  m_btn_talent.m_ctr_state.selectedIndex = Number(isWhole);
  // Goes by canChoose and not by isWhole: a role that already has an element finds it grayed even
  // with every point awake.
  m_btn_talent.grayed = !VQRoleTalentMgr.ins.canChoose;
  return isWhole;
}

/**
 * Positions count from 0 and names from 1, so position 0 finds "btn_1".
 */
export const pointOf = (ui: UIComponent, at: number): AwakePoint | null =>
  ui.getChild(`btn_${at + 1}`) as AwakePoint | null;
