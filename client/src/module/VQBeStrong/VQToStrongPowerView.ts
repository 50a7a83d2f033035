/*
 * Shows advice and the player's title level before a hard fight, then reports whether he fights
 * on. `onEnable` keeps the caller's callbacks and draws; the buttons only close the view or lead
 * elsewhere. `onDestroy` makes the one report, choosing the callback by `fights`, so a way out
 * needs no report of its own.
 */
import { UI_VQToStrongPowerView } from "../../../res/ui/VQToStrong";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { VQExploreDifficultyTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { DontShowWarnMgr, WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { VQExploreDifficultMgr } from "../VQExploreDifficult/VQExploreDifficultMgr";
import { mayGainTitle, showAdvice, showTitleLevel, TITLE_LEVEL_JUMP } from "./adviceCells";
import { VQBeStrongConfig } from "./VQBeStrongConfig";
import type { IToStrongPower } from "./VQBeStrongCtr";
import { VQBeStrongDataMgr } from "./VQBeStrongDataMgr";

const MOST_ADVICE = 2;

/** Before a fight that is too hard. Every way out but the fight button gives the fight up. */
export class VQToStrongPowerView extends FUIBase<UI_VQToStrongPowerView> {
  static override ui = UI_VQToStrongPowerView;
  override closesOnMask = false;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  private warning: IToStrongPower = {};
  /**
   * Only `clickFight` sets it, and it must do so before `close`, since `onDestroy` reads it.
   */
  private fights = false;

  refresh(): void {
    const { ui } = this;
    const systems = VQBeStrongDataMgr.ins.getData(VQBeStrongConfig.power);
    // Flattened in the order of the folders and then cut, so both pieces may come from the first
    // folder.
    const shown = systems.flatMap(({ children }) => children).slice(0, MOST_ADVICE);
    showTitleLevel(ui);
    ui.m_level.visible = mayGainTitle();
    ui.m_list.setData(shown, (advice, cell) => showAdvice(cell, advice, (id) => this.leaveFor(id)));
    ui.m_state.selectedIndex = shown.length > 0 ? 0 : 1;
  }

  onGoto(): void {
    this.leaveFor(TITLE_LEVEL_JUMP);
  }

  clickExit(): void {
    this.close();
  }

  clickFight(): void {
    this.fights = true;
    this.close();
  }

  onGotoMain(): void {
    const { lastDifficultId, lastDifficultIdx } = VQExploreDifficultMgr.ins;
    const row = VQExploreDifficultyTbl.getCfg(lastDifficultId);
    // Closes even when no row is found; there is then just no jump.
    this.close();
    if (!row) return;
    // One below the stored index, but not under 0: 3 gives 2, and 0 stays 0.
    const args = [row.chapterId, Math.max(0, lastDifficultIdx - 1)];
    JumpView.openNamed(UINameConst.VQExploreTriggeredBossLeaderView.uiName, args);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_lv_go.onClick(this, this.onGoto);
    ui.m_btn_exit.onClick(this, this.clickExit);
    ui.m_btn_fight.onClick(this, this.clickFight);
    ui.m_com_st.m_btn_go.onClick(this, this.onGotoMain);
    // Ticking the box passes false, unticking it passes true.
    ui.m_mute.onChanged(this, () =>
      DontShowWarnMgr.inst.setLayerShow(WarnLayerEm.BeStrong, !ui.m_mute.selected),
    );
  }

  override onEnable(data: IToStrongPower = {}): void {
    this.warning = data;
    this.redraw();
  }

  protected override redraw(): void {
    this.refresh();
    this.ui.m_c1.selectedIndex = Number(lacksStar(this.warning.datas));
  }

  override onDestroy(): void {
    if (this.fights) this.warning.okCallBack?.();
    else this.warning.cancelCallBack?.();
  }

  private leaveFor(jumpId: number): void {
    this.close();
    JumpView.jump(jumpId);
  }
}

/**
 * True only for a known chapter with a record whose entry at `position` is empty. Without `datas`
 * the position is 0, which gives false.
 */
function lacksStar([id, position]: IToStrongPower["datas"] = [0, 0]): boolean {
  const row = VQExploreDifficultyTbl.getCfg(id);
  const record = row && VQExploreDifficultMgr.ins.difficultData.get(row.chapterId);
  return record !== undefined && position > 0 && !record[position];
}
