/*
 * Shows one floor's maze and sends the player's taps on as commands, drawing progress from the run
 * that the server last told. Opening builds the board, starts listening and asks for the run; its
 * arrival leads to refresh. The answer to a step comes through onDataChanged, which walks the hero
 * there at once, or for a real fight waits until the battle is over. A finished run brings up a
 * closing dialog, whose confirmation closes the screen.
 */
import { Skeleton, timer, tweenMs, type UIObject } from "../../../../../engine";
import { eCmdType } from "../../../../message/commands";
import type { SideMazeRun } from "../../../../message/commands/exploration";
import { eTeamtype } from "../../../../message/enums";
import {
  type FBRewardCell,
  towerArt,
  UI_VQExploreSideFBView,
} from "../../../../res/ui/VQExploreSideFB";
import { ask } from "../../../manager/ask";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { VQExploreSideFBTbl, VQExploreSideTownTbl } from "../../../tbl";
import { showLocalPlayer } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { TipsSelectType } from "../../Tips/TipsSelectData";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { DONE, isReachable, MazeNodeType, nodeCount, parseXY, WITH_FINAL_BOX } from "../rules";
import { VQExploreSideFBMgr } from "../VQExploreSideFBMgr";
import { MazeBoard } from "./MazeBoard";
import { showTutorial } from "../../Tips/showRules";

/** `VQGameplayTutorial.type` */
const TUTORIAL = 56;

const FINAL_BOX_URL = "dynamic/skin/chest/dz_sideFB_box";
/**
 * In the order in which keys fill them: the first key goes into the first slot.
 */
const KEYHOLES = ["kong1", "kong2", "kong3"];
const STEP_MS = 260;
const KEY_FLIGHT_MS = 600;
/** The last finds are seen before the dialog covers them. */
const END_DELAY_MS = 900;

/** One floor's maze. Closing it leads back to its tower. */
export class VQExploreSideFBView extends FUIBase<UI_VQExploreSideFBView> {
  static override ui = UI_VQExploreSideFBView;
  override blockOther = true;

  board: MazeBoard | undefined;
  private _evtId = 0;
  private _tbl: VQExploreSideFBTbl | undefined;
  /**
   * Undefined until the first answer; taps on cells and on the final box do nothing until then.
   */
  private _data: SideMazeRun | undefined;
  /**
   * Set by the first refresh, so that the counts a maze opens with appear without the effects
   * meant for a gain.
   */
  private _proInit = false;
  private finalBox: Skeleton | undefined;
  /** The cell of a fight that is won, until the battle screen has gone. */
  private wonCell: string | undefined;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rules.onClick(this, () => showTutorial(TUTORIAL));
    ui.m_rewardComp2.setClick(() => this.onClickFinalBox());
    VQCurrencyBar.fill(ui.m_top, this.module);
    void showLocalPlayer(ui.m_hero, 0.52);
  }

  /**
   * x and y say where the hero stands at first; left out, he stands at the maze's start.
   */
  override onEnable([floorId, x, y]: [floorId: number, x?: number, y?: number]): void {
    this._evtId = floorId;
    // A floor points to its maze by fbId, so the two ids are kept apart: commands for loading take
    // the floor, events are matched by the maze.
    this._tbl = VQExploreSideFBTbl.getCfg(VQExploreSideTownTbl.getCfg(floorId)?.fbId ?? 0);
    if (!this._tbl) return this.onClosePanel();
    this.build(this._tbl, x, y);
    // Runs at once and again on INIT_SELFSETOVER. The screen closes only on a real refusal with no
    // run to show; a later failure leaves the maze in place.
    const load = () =>
      ask(this, eCmdType.sideFB_init, {
        value: [floorId],
        // What was lost with the line is asked for again.
        onFailed: (refusal) => refusal && !this._data && this.onClosePanel(),
      });
    E.ins.on(EventName.VQ_EXPLORE_SIDE_FB_DATA_INIT, this, (mazeId, run) => {
      if (mazeId !== this._tbl?.id) return;
      this._data = run;
      // While a won fight waits, the run is stored but not drawn, since showStep will draw it
      // after the battle.
      if (!this.wonCell) this.refresh();
    });
    // The last step through the maze that he has left may be answered only now.
    E.ins.on(EventName.VQ_EXPLORE_SIDE_FB_DATA_CHANGED, this, (mazeId, run, xy) => {
      if (mazeId === this._tbl?.id) this.onDataChanged(run, xy);
    });
    E.ins.on(EventName.INIT_SELFSETOVER, this, load);
    // A lost fight leaves wonCell empty, and other kinds of battle differ in type, so neither
    // moves the hero.
    E.ins.on(EventName.VQ_FIGHT_OVER, this, (type) => {
      if (type === eTeamtype.sideMaze && this.wonCell) this.showStep(this.wonCell);
    });
    // Asked after the listeners are in place, so the answer finds them.
    load();
  }

  /** Only the player goes back to the tower: a mode that sweeps the screen keeps it clear. */
  override openHub(): void {
    const land = VQExploreSideTownTbl.getCfg(this._evtId)?.mapid;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreSideYTView, { args: land });
  }

  private build(maze: VQExploreSideFBTbl, x = maze.pos[0], y = maze.pos[1]): void {
    const { ui } = this;
    const { m_spine } = ui.m_rewardComp2;
    this.board = new MazeBoard(ui, maze, (xy) => this.onClickCell(maze, xy));
    ui.m_hero.set(this.board.convertXYToPos(x, y));
    ui.m_name.title = maze.mapName;
    ui.m_desc.text = maze.desc;
    ui.m_rewards.show(maze.itemShow);
    // They count what the server has still to tell.
    for (const part of [ui.m_fbPro, ui.m_rewardComp1, ui.m_rewardComp2]) part.alpha = 0;
    ui.m_tips.visible = VQExploreSideFBMgr.ins.isFirstEnter;
    ui.m_rewardComp2.visible = maze.type === WITH_FINAL_BOX;
    // Other mazes leave finalBox undefined, which is why its later uses are optional calls.
    if (maze.type !== WITH_FINAL_BOX) return;
    this.finalBox = m_spine.addChild(new Skeleton(FINAL_BOX_URL));
    Object.assign(this.finalBox, {
      name: "sp",
      x: m_spine.width / 2,
      y: m_spine.height,
      scale: 1.2,
    });
  }

  private refresh(): void {
    // Draws everything from the stored run and can be repeated at will. It also runs for a maze
    // that was already over when loaded, which then shows the closing dialog too.
    const { ui, _data: run } = this;
    if (!run) return;
    const [done, all] = nodeCount(run);
    const [keys] = nodeCount(run, MazeNodeType.Key);
    // A maze without a key count needs none, so its box shows as ready at once.
    const needed = this._tbl?.key ?? 0;
    this.board?.show(run);
    ui.m_fbPro.set({ max: all, value: done });
    for (const part of [ui.m_fbPro, ui.m_rewardComp1, ui.m_rewardComp2]) part.alpha = 1;
    this.showRewardPro(ui.m_rewardComp1.m_box1, ...nodeCount(run, MazeNodeType.Box));
    this.showRewardPro(ui.m_rewardComp1.m_box2, ...nodeCount(run, MazeNodeType.Jar));
    this.showRewardPro(ui.m_rewardComp1.m_stone, ...nodeCount(run, MazeNodeType.Statue));
    this._proInit = true;
    ui.m_rewardComp2.m_num.title = run.isReward ? "已开启" : `钥匙 ${keys}/${needed}`;
    ui.m_rewardComp2.m_red.visible = !run.isReward && keys >= needed;
    this.finalBox?.play(run.isReward ? "idle4_a" : "idle1_a", true);
    this.updateFinalBoxSlot(keys, needed);
    if (run.isOver) timer.once(END_DELAY_MS, this, this.gameOver);
  }

  private onClickCell(maze: VQExploreSideFBTbl, xy: string): void {
    if (!this._data) return;
    // Looks at the hint before hiding it, so the entry is noted on the first tap and not on later
    // ones.
    if (this.ui.m_tips.visible) VQExploreSideFBMgr.ins.noteEntered();
    this.ui.m_tips.visible = false;
    // A reachable cell is opened through the server and the hero waits for the answer; a cell
    // already done is walked to without a command.
    if (isReachable(maze, this._data, xy)) VQExploreSideFBMgr.ins.openCell(maze, ...parseXY(xy));
    else if (this._data.event[xy].status === DONE) this.walkTo(xy);
    else FloatEffect.upItems("路还没通到这里");
  }

  /**
   * Without a cell the change concerns the run as a whole and is just redrawn. A fight's cell is
   * put aside in wonCell, and VQ_FIGHT_OVER then passes it to showStep.
   */
  private onDataChanged(run: SideMazeRun, xy: string | undefined): void {
    this._data = run;
    if (xy === undefined) this.refresh();
    else if (run.event[xy].type === MazeNodeType.Fight) this.wonCell = xy;
    else this.showStep(xy);
  }

  private showStep(xy: string): void {
    const type = this._data?.event[xy].type;
    // Cleared before anything is drawn, so that later answers refresh the screen again.
    this.wonCell = undefined;
    this.walkTo(xy);
    this.refresh();
    if (type === MazeNodeType.FalseFight) FloatEffect.upItems("虚惊一场，它自己跑了");
    if (type === MazeNodeType.Key) this.flyKey(xy);
  }

  private walkTo(xy: string): void {
    if (this.board)
      tweenMs.to(this.ui.m_hero, this.board.convertXYToPos(...parseXY(xy)), STEP_MS, {
        owner: this,
      });
  }

  private flyKey(xy: string): void {
    const { m_key, m_rewardComp2 } = this.ui;
    const cell = this.board?.cells.get(xy)?.thing;
    if (!cell) return;
    const from = this.placeOf(cell, 30, 10);
    const to = this.placeOf(m_rewardComp2, 65, 80);
    m_key.set({ x: from.x, y: from.y, visible: true });
    tweenMs.to(m_key, { x: to.x, y: to.y }, KEY_FLIGHT_MS, {
      owner: this,
      onComplete: () => (m_key.visible = false),
    });
  }

  /**
   * The cells lie in a box that the board scales, so a point goes through global coordinates to
   * reach the screen's own, in which m_key moves.
   */
  private placeOf(part: UIObject, x: number, y: number) {
    const point = part.localToGlobal(x, y);
    return this.ui.globalToLocal(point.x, point.y);
  }

  private onClickFinalBox(): void {
    const { _tbl: maze, _data: run } = this;
    if (!run || maze?.type !== WITH_FINAL_BOX) return;
    // A finished maze is reported before a taken reward, so a run that is both reads 迷宫已结束.
    if (run.isOver || run.isReward) FloatEffect.upItems(run.isOver ? "迷宫已结束" : "已领取奖励");
    else if (nodeCount(run, MazeNodeType.Key)[0] < (maze.key ?? 0)) FloatEffect.upItems("钥匙不足");
    else VQExploreSideFBMgr.sendGetBoxReward(maze.id);
  }

  private updateFinalBoxSlot(cur: number, total: number): void {
    KEYHOLES.forEach((slot, i) => {
      // Slots beyond the needed number are emptied. With one key of two, the first slot gets the
      // key's art, the second is left as the skeleton has it and the third is emptied.
      if (i >= total) this.finalBox?.setSlot(slot, "");
      else if (cur > i) this.finalBox?.setSlot(slot, towerArt("img_kong"));
    });
  }

  private showRewardPro(cell: FBRewardCell, cur: number, total: number): void {
    const [title, isCompleted] = [`${cur}/${total}`, cur >= total];
    // Compared before the title is overwritten below. Going from 2/5 to 3/5 plays m_t1, and
    // reaching 5/5 plays m_t0.
    if (this._proInit && cell.title !== title) {
      (isCompleted ? cell.m_t0 : cell.m_t1).play();
      ResManager.getResAndPlayGloader(cell.m_eff, "VQEffectCultivationOneUp", "Effect");
    }
    cell.title = title;
    cell.m_state.selectedIndex = Number(isCompleted);
    // Not every maze has something of each kind.
    cell.visible = total > 0;
  }

  private gameOver(): void {
    const notice = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
    notice.type = TipsSelectType.Notice;
    notice.context = "探索完毕!";
    // The dialog can outlast this screen, so a screen already destroyed is not closed a second
    // time.
    notice.btnConfirmHandle = () => this.destroyed || this.onClosePanel();
    notice.show();
  }
}
