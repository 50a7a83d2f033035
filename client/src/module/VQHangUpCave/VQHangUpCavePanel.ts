/*
 * Compares a line's current figures with those of its next level and sends the request to raise
 * it. show chooses the line, and refresh fills the fields from live data; the view calls refresh
 * at each redraw, so a level that arrives from the server appears while the panel is open.
 */
import { UI_VQHangUpCavePanel } from "../../../res/ui/VQHangUpCave";
import { stageURL } from "../../../res/ui/VQMain/idleWindows";
import { DC } from "../../manager/DataCenter";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import type { Growth } from "./cells";
import { VQHangUpCaveCtr } from "./VQHangUpCaveCtr";
import { hourly, type VQHangUpCaveItemData } from "./VQHangUpCaveItemData";

/** One line's output and its next level. */
export class VQHangUpCavePanel extends UI_VQHangUpCavePanel.Base {
  private line: VQHangUpCaveItemData | undefined = undefined;
  private shownLevel = 0;

  override onConstruct(): void {
    for (const closer of [this.m_mask, this.m_btn_close])
      closer.onClick(this, () => (this.visible = false));
    this.m_btn_up.onClick(this, this.onLevelUp);
  }

  show(line: VQHangUpCaveItemData): void {
    this.line = line;
    // Set before refresh, so that moving from a line at level 3 to one at level 8 is not taken for
    // a rise.
    this.shownLevel = line.info?.level ?? 0;
    this.visible = true;
    this.refresh();
  }

  refresh(): void {
    const { line } = this;
    const now = line?.outputAt();
    // The view refreshes without asking whether a line has been chosen.
    if (!this.visible || !line || !now) return;
    const level = line.info?.level ?? 1;
    const isMax = line.isMaxLv();
    // At the maximum, or without a further row, the present output stands in for the next.
    const next = (isMax ? undefined : line.outputAt(1)) ?? now;
    const [isAllowed, cost] = line.getLvCost();
    // The present rate sets the span for both: 8 and 11 read as 192 and 264 a day.
    const steps: Growth[] = [
      ["等级", String(level), String(isMax ? level : level + 1)],
      ["产出", hourly(now.spawnPerHour), hourly(next.spawnPerHour, now.spawnPerHour)],
      ["存放", StringUtils.convertNum(now.maxNum), StringUtils.convertNum(next.maxNum)],
    ];
    this.m_ribbon.title = line.rewardTbl?.name ?? "";
    this.m_stage.icon = stageURL(line.rewardTbl?.bg.replace("view", "cave") ?? "cave");
    this.m_list_growth.setData(steps, (step, cell) => cell.setData(step));
    this.m_list_detail.setData(line.getDetailExp()[0].child, (entry, cell) => cell.setData(entry));
    this.m_list_cost.setData(cost, (pair, cell) => cell.setData(pair));
    // Shown for a main level that is too low; missing items do not bring it up.
    this.m_txt_need.visible = !isMax && !isAllowed;
    this.m_txt_need.setVars({ level: line.neededMainLv });
    this.m_btn_up.set({ visible: !isMax, grayed: !isAllowed });
    this.m_max.visible = isMax;
    if (level > this.shownLevel) this.m_t0.play();
    this.shownLevel = level;
  }

  private onLevelUp(): void {
    if (!this.line) return;
    const [isAllowed, cost] = this.line.getLvCost();
    if (!isAllowed) FloatEffect.upItems("往前探险，炉火旺了才能再升");
    else if (DC.chkItemCostEnough(cost)) VQHangUpCaveCtr.ins.IdleLevelUpC2GS(this.line.id);
  }
}
