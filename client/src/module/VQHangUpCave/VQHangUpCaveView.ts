/*
 * Lists the cave's lines, collects from all of them with one request and hosts the panel for a
 * single line. bindAll runs as the module loads, so the component classes are in place before a
 * view is built. redraw refills the list, the bar and the open panel from the controller's data;
 * requests leave without touching the display, which follows when the data changes.
 */
import * as pack from "../../../res/ui/VQHangUpCave";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreChapterTbl, VQidleMainLvTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { CAMP_MODULE, DOG_URL, TOO_EARLY } from "../VQHangeUp/HangUpSource";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import {
  VQHangUpCaveItem1,
  VQHangUpCaveItem3,
  VQHangUpCaveItem4,
  VQHangUpCaveItem6,
} from "./cells";
import { ALL_CAVES, mainLevelOf } from "./rules";
import { VQHangUpCaveCtr } from "./VQHangUpCaveCtr";
import { CaveLineState } from "./VQHangUpCaveItemData";
import { VQHangUpCavePanel } from "./VQHangUpCavePanel";

/**
 * An eventId of 12005 belongs to chapter 12.
 */
const EVENTS_A_CHAPTER = 1000;

/** Here and not in the controller, which would bring the package into the first load. */
function bindAll(): void {
  pack.UI_VQHangUpCavePanel.bind(VQHangUpCavePanel);
  pack.UI_VQHangUpCaveItem1.bind(VQHangUpCaveItem1);
  pack.UI_VQHangUpCaveItem3.bind(VQHangUpCaveItem3);
  pack.UI_VQHangUpCaveItem4.bind(VQHangUpCaveItem4);
  pack.UI_VQHangUpCaveItem6.bind(VQHangUpCaveItem6);
}
bindAll();

/** The cave's lines: start them, raise them, collect from all at once. */
export class VQHangUpCaveView extends FUIBase<pack.UI_VQHangUpCaveView> {
  static override ui = pack.UI_VQHangUpCaveView;
  protected override readonly follows = [
    EventName.VQ_HANGUP_CAVE_DATA_CHANGE,
    EventName.VQ_HANGUP_TIME_CHANGED,
    EventName.STOCK_CHANGED,
  ];

  private readonly ctr = VQHangUpCaveCtr.ins;

  onAwardClick(): void {
    if (this.ctr.canIdleRewardTaken(ALL_CAVES)) this.ctr.IdleRewardTakenC2GS(ALL_CAVES);
    else FloatEffect.upItems(TOO_EARLY);
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, CAMP_MODULE);
    VQReddotManager.ins.bindReddot(ui.m_btn_award.m_red, VQReddotConst.campsiteCaveAward);
    ui.m_btn_award.onClick(this, this.onAwardClick);
    ui.m_btn_panel.onClick(this, this.tellNextMainLevel);
    void showSK(DOG_URL, ui.m_dog, { aniName: "idle4_a" });
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, ctr } = this;
    const { mainLv, name } = mainLevelOf(DC.selfVo);
    // A number, so that it can be subtracted: 1 for locked, 0 for the other states.
    const isLocked = (line: { getState(): CaveLineState }) =>
      Number(line.getState() === CaveLineState.Locked);
    // Locked lines sink to the end; the sort is stable, so table order holds within both groups.
    // It copies, leaving the shared array as it is.
    const lines = ctr.data.getArrCave().toSorted((a, b) => isLocked(a) - isLocked(b));
    // Rounded down, so 0.999 shows 99 and the full text waits for a share of 1.
    const share = Math.floor(ctr.getIdleProgress(ALL_CAVES) * 100);
    ui.m_txt_main.title = `${name} ${mainLv}级`;
    ui.m_list_reward.setData(lines, (line, cell) =>
      cell.setData(line, () => ui.m_comp_panel.show(line)),
    );
    // The bar is that of the first line: others may be full before it.
    const some = lines.some(({ isFull }) => isFull) ? "有几样已经装满了" : `洞里装了 ${share}%`;
    ui.m_txt_award.text = share < 100 ? some : "装满了，再多就漏出来了";
    ui.m_pro.value = share;
    // onAwardClick repeats this test and tells the player why nothing can be taken.
    ui.m_btn_award.grayed = !ctr.canIdleRewardTaken(ALL_CAVES);
    ui.m_comp_panel.refresh();
  }

  private tellNextMainLevel(): void {
    // Past the last level there is no row, and the closing text is used.
    const next = VQidleMainLvTbl.getCfg(this.ctr.data.getLv() + 1);
    const boss = next && VQExploreChapterTbl.getCfg(Math.floor(next.eventId / EVENTS_A_CHAPTER));
    FloatEffect.upItems(boss ? `打败${boss.name}，炉火升到${next.mainLv}级` : "炉火已经最旺了");
  }
}
