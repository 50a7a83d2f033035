/** The cells of the cave's lists. */
import {
  UI_VQHangUpCaveItem1,
  UI_VQHangUpCaveItem3,
  UI_VQHangUpCaveItem4,
  UI_VQHangUpCaveItem6,
} from "../../../res/ui/VQHangUpCave";
import { DC } from "../../manager/DataCenter";
import type { ItemPair } from "../../tbl";
import { ownedOfNeeded } from "../item/ownedOfNeeded";
import { VQHangUpCaveCtr } from "./VQHangUpCaveCtr";
import { CaveLineState, hourly, type VQHangUpCaveItemData } from "./VQHangUpCaveItemData";
import type { VQHangUpCaveItemDetailData } from "./VQHangUpCaveItemDetailData";

/**
 * The panel belongs to the view, so the cell is handed a callback to open it.
 */
export class VQHangUpCaveItem1 extends UI_VQHangUpCaveItem1.Base {
  setData(line: VQHangUpCaveItemData, openPanel: () => void): void {
    const state = line.getState();
    const { spawnPerHour, maxNum } = line.getIdleSpawnPerHourAndMaxNum();
    // The enum's numbers are the page indexes, so the controller's pages must keep that order.
    this.m_ctr_state.selectedIndex = state;
    this.m_comp_item.setData(line.itemId);
    this.m_comp_item.m_state.selectedPage = state === CaveLineState.Locked ? "locked" : "normal";
    this.m_txt_name.text = line.rewardTbl?.name ?? "";
    this.m_txt_lv.title = `${line.info?.level ?? 1}级`;
    // A lock text takes the place of the rate, which shows when the text is empty.
    this.m_txt_desc.text = line.getLockDesc() || hourly(spawnPerHour);
    this.m_pro.set({ max: maxNum, value: line.waiting });
    // At the maximum the button still opens the panel, for its details.
    this.m_btn_up.title = line.isMaxLv() ? "详情" : "升级";
    // A line waiting to be started does not light this dot, though the cave's red dot counts it.
    this.m_btn_up.m_red.improves = state === CaveLineState.CanLevelUp;
    this.m_btn_up.setClick(openPanel);
    this.m_btn_start.setClick(() => VQHangUpCaveCtr.ins.IdleActivateC2GS(line.id));
  }
}

/**
 * The owned count is read when the cell is drawn, so it needs a redraw after the stock changes.
 */
export class VQHangUpCaveItem3 extends UI_VQHangUpCaveItem3.Base {
  setData([itemId, need]: ItemPair): void {
    this.m_comp_item.setData(itemId);
    this.m_txt_count.text = ownedOfNeeded(DC.getItemCostNum(itemId), need);
  }
}

/**
 * Texts already formatted by the panel, so that both rates share one span.
 */
export type Growth = [name: string, now: string, next: string];

export class VQHangUpCaveItem4 extends UI_VQHangUpCaveItem4.Base {
  setData([name, now, next]: Growth): void {
    this.m_line.title = name;
    this.m_line.m_value.text = now;
    this.m_line.m_next.text = next;
  }
}

/**
 * The sign and percent mark come from valueText.
 */
export class VQHangUpCaveItem6 extends UI_VQHangUpCaveItem6.Base {
  setData(entry: VQHangUpCaveItemDetailData): void {
    this.m_line.title = entry.detail[0];
    this.m_line.m_value.text = entry.valueText;
  }
}
