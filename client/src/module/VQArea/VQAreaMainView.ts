/*
 * Shows one area at a time and lets the player leaf through its neighbours, read what it brings,
 * go to its boss or move on to the next area. Each change of area goes through the `curTbl`
 * setter, which stores the selection in `VQAreaCtr`, reports it to the server and draws the page.
 * `redraw` repeats the drawing for the area already shown, without a new request.
 */
import type { UIObject } from "../../../../engine";
import { ExploreType } from "../../../message/enums";
import { UI_VQAreaMainView } from "../../../res/ui/VQArea";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAreaTbl, VQMonsterTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { explainArea, VQAreaFuncData, VQAreaFuncItemKey } from "../VQAreaFunc/VQAreaFuncData";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { bossPicture, getAreaPec, treasureIcon, treasureName } from "../VQMap/chapters";
import { chapterOfArea, isAreaBossBeaten } from "../VQMap/rules";
import { leaveMaps } from "./leaveMaps";
import { AreaAction } from "./rules";
import { isReached, NOT_REACHED, shownArea } from "./shownArea";
import { VQAreaCtr } from "./VQAreaCtr";

/**
 * The numbers are also the indices of the fight button's `m_ctr_state`, which `onClickJumpNext`
 * reads back. Their order has to stay that of the controller's pages.
 */
enum BossState {
  Ahead,
  Waiting,
  Beaten,
}

/** An area with its boss and its treasures. */
export class VQAreaMainView extends FUIBase<UI_VQAreaMainView> {
  static override ui = UI_VQAreaMainView;
  protected override readonly follows = [EventName.VQ_EXPLORE_DATA_CHANGE];

  private shown: VQAreaTbl | undefined;
  /**
   * While it is locked, further taps on the next button send no second `MoveOn`.
   */
  private readonly lock = new MsgLock();

  get curTbl(): VQAreaTbl | undefined {
    return this.shown;
  }

  /**
   * Undefined and the area already shown are ignored, so an arrow without a neighbour behind it
   * neither clears the page nor sends a request. The selection is stored before the drawing,
   * because `shownArea()` has to name the new area from then on.
   */
  set curTbl(area: VQAreaTbl | undefined) {
    if (!area || area.id === this.shown?.id) return;
    this.shown = VQAreaCtr.ins.curSelectTbl = area;
    VQAreaCtr.ins.getArea3(AreaAction.Select, area.id);
    this.refresh(area);
  }

  /**
   * Backwards, it looks for the area whose successor is this one; forwards, it follows
   * `next_area`, with 0 standing for none.
   */
  onClickNext(dir: number): void {
    const area = this.curTbl;
    if (area)
      this.curTbl =
        dir < 0 ? VQAreaTbl.getCfgByNext(area.id) : VQAreaTbl.getCfg(area.next_area ?? 0);
  }

  /**
   * The state drawn on the fight button decides, so the page must have been drawn for the current
   * area. The request goes out before the window and the maps are closed.
   */
  onClickJumpNext(): void {
    if (this.ui.m_btn_fight.m_ctr_state.selectedIndex !== BossState.Beaten)
      return FloatEffect.upItems("击败法宝BOSS后可前往下个地域");
    if (this.lock.isLock) return;
    this.lock.addLock();
    VQAreaCtr.ins.getArea3(AreaAction.MoveOn, this.curTbl?.next_area ?? 0);
    E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [0]);
    // The win over the boss has led him on already: he stands there once the maps are gone.
    leaveMaps();
  }

  override onAwake(): void {
    const { ui } = this;
    // The area is looked up at the tap, not when the handler is set, so the tip belongs to
    // whichever area the arrows have led to.
    const explains = (button: UIObject, key: VQAreaFuncItemKey) =>
      button.onClick(this, () => explainArea(button, shownArea(), key));
    ui.m_btn_left.onClick(this, () => this.onClickNext(-1));
    ui.m_btn_right.onClick(this, () => this.onClickNext(1));
    ui.m_btn_next.onClick(this, this.onClickJumpNext);
    ui.m_btn_fight.onClick(this, () =>
      isReached(shownArea()) ? leaveMaps() : FloatEffect.upItems(NOT_REACHED),
    );
    explains(ui.m_btn_gameplay, VQAreaFuncItemKey.new_gameplay);
    explains(ui.m_btn_dogplace, VQAreaFuncItemKey.dogplace_add);
  }

  override onEnable(areaId = 0): void {
    // Back on this tab, the way may have gone on since.
    this.shown = undefined;
    // Without an id, 0 finds no row and `shownArea()` steps in. Clearing `shown` first matters:
    // the setter would otherwise skip an area with the same id, and its state would stay as last
    // drawn.
    this.curTbl = VQAreaTbl.getCfg(areaId) ?? shownArea();
  }

  protected override redraw(): void {
    if (this.shown) this.refresh(this.shown);
  }

  private refresh(area: VQAreaTbl): void {
    const { ui } = this;
    const before = VQAreaTbl.getCfgByNext(area.id);
    const next = VQAreaTbl.getCfg(area.next_area ?? 0);
    const boss = VQMonsterTbl.getCfg(area.showBossId)?.name ?? "";
    const waiting = isReached(area) ? BossState.Waiting : BossState.Ahead;
    // A beaten boss outweighs the rest. While area 5 is explored, area 6 is Ahead (6 <= 5 fails)
    // and area 5 is Waiting, until its boss falls and it becomes Beaten.
    const state = isAreaBossBeaten(DC.selfVo, area.id) ? BossState.Beaten : waiting;
    ui.m_boss.url = bossPicture(area.showBossId);
    ui.m_boss.grayed = ui.m_btn_fight.grayed = state === BossState.Ahead;
    ui.m_bossName.text = state === BossState.Beaten ? `${boss}（已击败）` : boss;
    ui.m_desc.text = chapterOfArea(area.id, ExploreType.explore)?.desc ?? "";
    // The share becomes a percentage: 0.25 sets the bar to 25.
    ui.m_bar.value = getAreaPec(area.id) * 100;
    ui.m_antique.icon = treasureIcon(area.antique_id);
    ui.m_antique.title = treasureName(area.antique_id);
    ui.m_antique.m_source.text = `击败${boss}`;
    ui.m_artifact.icon = treasureIcon(area.artifact_id);
    ui.m_artifact.title = treasureName(area.artifact_id);
    ui.m_artifact.m_source.text = area.artifact_source;
    ui.m_rewards.show(area.reward);
    ui.m_btn_fight.m_ctr_state.selectedIndex = state;
    ui.m_btn_next.grayed = state !== BossState.Beaten;
    ui.m_btn_left.visible = before !== undefined;
    ui.m_btn_right.visible = next !== undefined;
    // From an area that lies far behind him no way leads on: there the arrows turn the pages.
    ui.m_btn_next.visible = next !== undefined && next.id >= LevelMgr.getCurExploreAreaId();
    ui.m_btn_gameplay.visible = Boolean(area.new_gameplay?.length);
    // Compared with the area before: the button appears if the output gains in some item or lists
    // a different number of items. Without an area before, having an output of its own is enough.
    ui.m_btn_dogplace.visible = VQAreaFuncData.checkDogPlace(area, before);
  }
}
