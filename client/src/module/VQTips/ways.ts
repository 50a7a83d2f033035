/** The rows that tell where a thing comes from. */
import type { UI_Ways } from "../../../res/ui/VQTips";
import {
  type ItemKey,
  VQFairyBadgeTbl,
  VQFunctionOpenTbl,
  VQGamePanelTbl,
  VQOutputTbl,
} from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { JumpView } from "../jump/JumpView";

export function outputOf(key: ItemKey): VQOutputTbl | undefined {
  const entry =
    VQOutputTbl.getCfgByItem(key).at(0) ?? VQFairyBadgeTbl.getCfg(Number(key))?.outputid;
  return entry === undefined ? undefined : VQOutputTbl.getOutPutTbl(entry);
}

/** `leave` runs before a jump that will happen. */
export function showWays(ui: UI_Ways, output: VQOutputTbl | undefined, leave: () => void): void {
  const texts = output?.desc ?? [];
  ui.m_hasWay.selectedIndex = texts.length > 0 ? 1 : 0;
  ui.m_wayList.setData(texts, (text, cell, at) => {
    const panel = panelOf(output?.link[at] ?? 0);
    cell.m_title.text = text;
    cell.m_state.selectedPage = !panel || isFunctionOpen(panel.funid) ? "open" : "locked";
    cell.m_btn_operate.visible = panel !== undefined;
    cell.m_btn_operate.setClick(() => panel && goTo(panel.id, leave));
  });
}

/** For a closed function the jump only tells why, and the tip stays. */
export function goTo(panelId: number, leave: () => void): void {
  if (isFunctionOpen(VQGamePanelTbl.getByCfg(panelId)?.funid ?? 0)) leave();
  JumpView.jump(panelId);
}

function panelOf(id: number): VQGamePanelTbl | undefined {
  const panel = VQGamePanelTbl.getByCfg(id);
  if (!panel) console.error(`VQGamePanel has no row ${id}`);
  else if (!panel.funid || VQFunctionOpenTbl.getCfg(panel.funid)) return panel;
  else console.error(`VQFunctionOpen has no row ${panel.funid}, which panel ${id} names`);
  return undefined;
}
