/*
 * Shows one layer of the maze and walks the dog over it. A tap sets a target; autoNextStep finds a
 * way and asks for its first slab only, and once answer and animation are through, rest leads to
 * the next. Two flags hold this back: flying while something is played, isAsked while a step is
 * with the server. Animations queue up in play, and a refresh that falls among them is made up for
 * at their end. Finds wait in untold until their animation is over or the window closes.
 */
import { SkeletonEvent, type PointLike, type Skeleton, timer, tweenMs } from "../../../../engine";
import { PlayType, RestrictGridContent, RestrictGridState } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { OpenRestrictGridGS2C, RestrictLogData } from "../../../message/game/RestrictMsg";
import {
  CONTENTS,
  MazeCell,
  mazeArt,
  SLAB_PITCH,
  UI_VQRestrictAreaMainView,
} from "../../../res/ui/VQRestrictArea";
import { UIAniEm } from "../../Enum";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { VQMonsterGroupTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { showSK } from "../../utils/VQViewUtils";
import { VQServerCombatMgr } from "../combat/server-combat";
import { FloatEffect } from "../floatText/FloatEffect";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQBeStrongCtr } from "../VQBeStrong/VQBeStrongCtr";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { findPath } from "./findPath";
import {
  ACTION_POINT,
  guardFightId,
  guardGroupOf,
  MAZE_CELLS,
  MAZE_SIDE,
  neighboursOf,
  regained,
  START_CELL,
} from "./rules";
import { VQRestrictAreaCtrl } from "./VQRestrictAreaCtrl";

/**
 * setState uses these numbers as pages of m_state and as keys of CONTENTS, and tests such as >=
 * Empty or >= PointAdd rest on their order.
 */
const { Init, HighLight, Empty, PointAdd } = RestrictGridState;
const DOG_URL = "dynamic/skin/partner/partner1/dz_p_1_100_gouzi";
const DOG_SCALE = 0.9;
const RUN_MS = 378;
const FLIGHT_MS = 500;
const FLOWN_SCALE = 0.72;
/**
 * How many pictures of a closed slab setState can choose from: closed0 to closed2.
 */
const GROWTHS = 3;
const LOGS_SHOWN = 4;
const LUCKY_SHOWN = 3;

/** One layer of the maze: the dog on its slabs, his action points, and what is still to be found. */
export class VQRestrictAreaMainView extends FUIBase<UI_VQRestrictAreaMainView> {
  static override ui = UI_VQRestrictAreaMainView;
  override blockOther = true;

  /** The layer shown, from 0. */
  layer = 0;
  /**
   * The dog's cell on the shown layer. flyToGrid sets it as soon as a run is asked for, refresh
   * sets it from the data.
   */
  currPosIndex = 0;
  /** The dog is under way, or what he has found is being shown. */
  flying = false;
  /**
   * A refresh was asked for during an animation; play makes up for it when the queue is empty.
   */
  waitRefresh = false;
  /**
   * Points that have come back by the clock on top of the stock. getActionPoint writes it at each
   * call.
   */
  currAdd = 0;
  /**
   * The currAdd of the last redraw; updateActionPointTime draws the maze anew only when the two
   * differ.
   */
  lastAdd = 0;
  /**
   * Where the walk is to end. It may change on the way, since the path is sought anew for each
   * step.
   */
  targetIndex = 0;
  /**
   * A walk is on, and rest will take its next step.
   */
  _isAutoNext = false;
  /**
   * Treasures opened on the shown layer, as of the last refresh. The way down and the slot for a
   * new find depend on it.
   */
  _targetCount = 0;

  cells: MazeCell[] = [];
  private dog: Skeleton | undefined;
  /** What is played one after another. */
  private playing: Promise<void> = Promise.resolve();
  /**
   * Plays queued or running; flying ends when it reaches 0.
   */
  private playsLeft = 0;
  /** A step is on its way to the server. */
  private isAsked = false;
  /** What he has tapped for while the dog was under way: it ends the walk. */
  private next: (() => void) | undefined;
  /**
   * The cell last asked for. If the server then has the dog elsewhere, the step was refused.
   */
  private steppedTo = START_CELL;
  /** Where the dog was when the server last told. */
  private dogLayer = 0;
  /** When the maze on show was made. */
  private madeAt = 0;
  /** What was found, until it has been shown. */
  private untold: InventoryAddGS2C[] = [];

  private get maze() {
    return VQRestrictAreaCtrl.ins.data;
  }
  private get isDogHere(): boolean {
    return this.layer === this.maze.myLayer;
  }

  /**
   * Drawing in the middle of an animation would put the dog at his goal and open slabs too early,
   * so the call is only noted and done at the end of the queue.
   */
  refresh(): void {
    if (this.flying) return void (this.waitRefresh = true);
    this.waitRefresh = false;
    const { ui, maze: data } = this;
    const shown = data.layerData.get(this.layer);
    this.currPosIndex = shown?.currPosIndex ?? START_CELL;
    ui.m_layer.title = `第${this.layer + 1}层`;
    ui.m_btn_left.visible = data.layerData.has(this.layer - 1);
    ui.m_btn_right.visible = data.layerData.has(this.layer + 1);
    this.showActionPoint();
    // Has to come before refreshMap, which reads _targetCount to decide whether the way down
    // shows.
    this.refreshTaget();
    this.clearHighLight();
    this.refreshMap();
    const lucky = shown?.luckyUname ?? [];
    ui.m_lucky.visible = lucky.length > 0;
    ui.m_lucky.title = `最先找齐这一层：${lucky.slice(0, LUCKY_SHOWN).join("、")}`;
    this.showLogs();
  }

  refreshTaget(): void {
    const { ui, maze: data } = this;
    const opened = data.layerData.get(this.layer)?.openedGrid ?? [];
    this._targetCount = opened.filter((type) => type === data.targetType).length;
    // With two treasures on a layer and one opened, one is missing. At 0 or below, the text tells
    // the deepest layer from the others.
    const missing = data.targetCount - this._targetCount;
    const found = this.layer < data.maxLayer ? "都找齐了" : "到底了，周一换新";
    ui.m_target.text = missing > 0 ? `还要找 ${missing} 件` : found;
    ui.m_slot0.m_found.selectedIndex = Number(this._targetCount > 0);
    ui.m_slot1.m_found.selectedIndex = Number(this._targetCount > 1);
  }

  refreshMap(): void {
    const { ui, maze: data, cells } = this;
    // Each cell is first set back, since the data has entries for opened ones only. The start slab
    // counts as open even without an entry.
    cells.forEach((cell, at) => {
      this.setState(at, at === START_CELL ? Empty : Init);
      cell.m_done.selectedIndex = 0;
    });
    // The array has holes where slabs are closed, and forEach skips them, so those keep the state
    // set above.
    data.layerData.get(this.layer)?.openedGrid.forEach((type, at) => {
      // Moves a content into the range of states: Nothing becomes Empty, and the others keep their
      // distance from it.
      const state = type + data.clientGridTypeOffset;
      this.setState(at, state);
      cells[at].m_done.selectedIndex = Number(state >= PointAdd);
    });
    this.updateDogPos();
    const { isDogHere } = this;
    ui.m_dog.visible = isDogHere;
    ui.m_down.visible =
      isDogHere && this.layer < data.maxLayer && this._targetCount >= data.targetCount;
    // Comes last because it marks only slabs that are still in Init, which the loops above have to
    // settle first.
    if (isDogHere) this.setHightLight(this.currPosIndex, this.getActionPoint() > 0);
  }

  clearHighLight(): void {
    this.cells.forEach((cell, at) => {
      // Only a marked slab goes back to Init; an opened one keeps its state.
      if (cell.m_state.selectedIndex === Number(HighLight)) this.setState(at, Init);
      cell.m_light.selectedIndex = 0;
    });
  }

  /** The closed slabs beside the dog. Without an action point they stay dark. */
  setHightLight(index: number, hasPoint: boolean): void {
    for (const next of neighboursOf(index)) {
      const cell = this.cells[next];
      if (!hasPoint || cell.m_state.selectedIndex !== Number(Init)) continue;
      this.setState(next, HighLight);
      cell.m_light.selectedIndex = 1;
    }
  }

  /**
   * Stock plus what the clock has given back, at most actionPointMax: 3 in stock and 1 regained
   * with a limit of 5 give 4, a stock of 8 gives 5. It also renews currAdd, on which
   * updateActionPointTime relies.
   */
  getActionPoint(): number {
    const { actionPointMax, actionPointTime, actionPointRecoverTime } = this.maze;
    const stock = DC.getItemCostNum(ACTION_POINT);
    const points = {
      stock,
      most: actionPointMax,
      since: actionPointTime,
      secondsEach: actionPointRecoverTime,
    };
    this.currAdd = regained(points, ServerTime.serverTime);
    return Math.min(stock + this.currAdd, actionPointMax);
  }

  updateActionPointTime(): void {
    const { ui, maze: data } = this;
    const isMissing = this.getActionPoint() < data.actionPointMax && data.actionPointTime > 0;
    const each = data.actionPointRecoverTime;
    // The two clocks may be a second apart.
    const since = Math.max(0, ServerTime.serverTime - data.actionPointTime);
    // The rest of the current period, from 1 up to each: with 600 seconds for a point and 1400
    // passed, 200 belong to this period and 400 are left.
    const left = each - (since % each);
    ui.m_countdown.visible = isMissing && left > 0;
    ui.m_countdown.text = `(${DateUtil.getHMS_countdown(left)}后+1)`;
    // The countdown changes with each call, the maze only when another point has come back.
    if (this.currAdd === this.lastAdd) return;
    this.lastAdd = this.currAdd;
    this.refresh();
  }

  /** His own find is told when he has seen it. */
  onNewLog(_log: RestrictLogData): void {
    if (!this.flying) this.showLogs();
  }

  /** Of the shown layer, by column and row: 0 is opened, 1 any other. */
  getMapGridArr(): number[][] {
    const { maze: data } = this;
    // The callback makes a new row each time; one shared row would open the same cells in all
    // columns.
    const grid = Array.from({ length: MAZE_SIDE }, () => Array<number>(MAZE_SIDE).fill(1));
    data.layerData.get(this.layer)?.openedGrid.forEach((type, at) => {
      // index2Xy counts from 1, the grid from 0.
      const [x, y] = data.index2Xy(at);
      if (type + data.clientGridTypeOffset >= Number(Empty)) grid[x - 1][y - 1] = 0;
    });
    return grid;
  }

  autoNextStep(): void {
    if (this.currPosIndex !== this.targetIndex) {
      const [start, goal] = [this.currPosIndex, this.targetIndex].map(pointOf);
      const path = findPath(start, goal, this.getMapGridArr());
      // path[1] is the slab to step on next; a shorter path means that there is no way. Column and
      // row make up the index again: x 2, y 1 on a side of 5 would be 7.
      if (path.length > 1) return this.stepTo(path[1].x + path[1].y * MAZE_SIDE);
      FloatEffect.upItems("路还没通到这里");
    }
    // Reached at the goal as well as when no way leads there; both end the walk.
    this._isAutoNext = false;
  }

  /** Walks to a slab that is open, or opens one to which an open way leads. */
  moveTo(index: number): void {
    // A tap on a slab takes the place of a turn or descent that was waiting.
    this.next = undefined;
    // Who is on his way already goes on to there.
    if (this._isAutoNext) this.targetIndex = index;
    // While something is under way, a tap can only redirect a walk that is on; without one it is
    // dropped.
    if (this.flying || this.isAsked) return;
    if (!this.isDogHere) return FloatEffect.upItems("小黄不在这一层");
    if (index === this.currPosIndex) return;
    this.targetIndex = index;
    this._isAutoNext = true;
    this.autoNextStep();
  }

  async flyToGrid(layer: number, gIdx: number, isAtOnce: boolean): Promise<void> {
    if (layer !== this.layer) return;
    // Set before the run, so that the next path starts from the new slab even while the dog is
    // still on his way.
    this.currPosIndex = gIdx;
    this.clearHighLight();
    if (isAtOnce) return this.updateDogPos();
    await this.play(() => this.dogRunTo(this.dog, this.cells[gIdx]));
  }

  /** What the server has said of a slab: it is played after the run. */
  showOpened({ x, y, content, isWin, invArr }: OpenRestrictGridGS2C): void {
    // x and y count from 1, so the third column of the second row is 2 + MAZE_SIDE.
    const cell = this.cells[x - 1 + (y - 1) * MAZE_SIDE];
    const { Fight, Fight2, Treasure } = RestrictGridContent;
    // A guard who is not beaten opens nothing: the player has to fight him with his own team. A
    // Fight2 comes with its outcome and is only played.
    if (content === Fight && !isWin) return this.meetGuard(x - 1 + (y - 1) * MAZE_SIDE);
    // Put aside before the play begins, so that onDisable can still tell them if the window closes
    // in between.
    this.untold.push(...invArr);
    void this.play(async () => {
      if (content === Fight2) await this.playFight(isWin);
      // After a lost fight the slab stays closed.
      if (isWin) {
        this.setState(this.cells.indexOf(cell), content + this.maze.clientGridTypeOffset);
        await this.playGridOpen(cell);
      }
      if (content === Treasure) await this.flyTreasure(cell);
      this.tellFinds();
    });
    // Done at once and not within the play, since rest at its end would otherwise walk on.
    if (!isWin) this._isAutoNext = false;
  }

  /** The server's state is there: what was held back shows, and the walk goes on. */
  onStepAnswered(): void {
    const { maze: data } = this;
    const stands = data.layerData.get(this.layer)?.currPosIndex;
    // A step that was refused ends the walk.
    if (this.isAsked && stands !== this.steppedTo) this._isAutoNext = false;
    this.isAsked = false;
    // Another createTime means another maze, in which the old target has no meaning. With madeAt
    // at 0 there was none before, and nothing is said.
    if (this.madeAt > 0 && data.createTime !== this.madeAt) {
      this._isAutoNext = false;
      FloatEffect.upItems("新的一周，石板重新铺过了");
    }
    this.madeAt = data.createTime;
    // Whoever watches the dog goes down with him, also when the answer to that was lost.
    const isWatching = this.layer === this.dogLayer;
    // Whoever has turned to another layer stays there, unless the new data no longer has it.
    if (isWatching || !data.layerData.has(this.layer)) this.layer = data.myLayer;
    // Only after the comparison above, which needs the dog's former layer.
    this.dogLayer = data.myLayer;
    // While something is played, refresh only leaves its note and rest returns at once; the end of
    // the queue then does both.
    this.refresh();
    this.rest();
  }

  /**
   * The holder m_dog is what moves. Without a loaded skeleton the run still takes its time and
   * resolves, so the queue does not get stuck.
   */
  dogRunTo(dog: Skeleton | undefined, toGrid: MazeCell): Promise<void> {
    const { m_dog } = this.ui;
    if (dog) {
      dog.play("run_a2", false);
      // He turns only when the column changes; straight up or down he keeps his side. The absolute
      // value keeps two turns from cancelling each other out.
      if (toGrid.x !== m_dog.x)
        dog.scaleX = Math.abs(dog.scaleX) * dog.turnFor("a", toGrid.x > m_dog.x);
    }
    return new Promise((resolve) =>
      tweenMs.to(m_dog, { x: toGrid.x, y: toGrid.y }, RUN_MS, {
        owner: this,
        onComplete: () => resolve(),
      }),
    );
  }

  playGridOpen(toGrid: MazeCell): Promise<void> {
    ResManager.getResAndPlayGloader(toGrid.m_effect, "VQEffectCultivationOneUp", "Effect");
    return new Promise((resolve) => this.ui.m_appear.play(() => resolve()));
  }

  flyTreasure(toGrid: MazeCell): Promise<void> {
    const { ui } = this;
    // Refreshes are held back while this plays, so the count does not hold this find yet: 0 leads
    // to the first slot, otherwise to the second.
    const slot = this._targetCount === 0 ? ui.m_slot0 : ui.m_slot1;
    // Takes the middle of a part to where the flyer's upper left corner has to be: a middle at x
    // 300 and a flyer 100 wide give 250.
    const place = (part: { localToGlobal(x: number, y: number): PointLike }, side: number) => {
      const point = part.localToGlobal(side / 2, side / 2);
      const { x, y } = ui.globalToLocal(point.x, point.y);
      return { x: x - ui.m_flyer.width / 2, y: y - ui.m_flyer.height / 2 };
    };
    const { m_flyer } = ui;
    // showOpened has set the slab's state before, so its icon already shows what was found.
    m_flyer.icon = toGrid.m_icon.icon;
    m_flyer.set({ ...place(toGrid, toGrid.width), scale: 1, visible: true });
    const end = { ...place(slot, slot.width), scale: FLOWN_SCALE };
    return new Promise((resolve) =>
      tweenMs.to(m_flyer, end, FLIGHT_MS, {
        owner: this,
        onComplete: () => {
          m_flyer.visible = false;
          resolve();
        },
      }),
    );
  }

  playFight(isWin: boolean): Promise<void> {
    const { m_fight } = this.ui;
    m_fight.visible = true;
    // The guard stands until it is told.
    m_fight.m_win.selectedIndex = 0;
    // The outcome turns up when the animation reaches its label "told", so the hook is set before
    // the play starts.
    m_fight.m_t0.setHook("told", () => (m_fight.m_win.selectedIndex = Number(isWin)));
    return new Promise((resolve) =>
      m_fight.m_t0.play(() => {
        m_fight.visible = false;
        resolve();
      }),
    );
  }

  async showDog(): Promise<void> {
    this.dog = await showSK(DOG_URL, this.ui.m_dog, { scale: DOG_SCALE, aniName: UIAniEm.Idle2 });
    // A run is played once and not looped; when it stops, he goes back to idling.
    this.dog?.on(SkeletonEvent.STOPPED, this, () => this.dog?.play(UIAniEm.Idle2, true));
  }

  onClickShare(): void {
    // Kept from the moment of the tap, so the request is for the layer that the question names.
    const layer = this.layer;
    const words = `确认请求[color=#00ff00]第${layer + 1}层[/color]的地图分享么？<br>请求后5分钟内不可发送地图分享`;
    askToConfirm(words, () => VQRestrictAreaCtrl.ins.shareMap(layer));
  }

  onClickRequest(): void {
    const layer = this.layer;
    const words = `确认请求[color=#00ff00]第${layer + 1}层[/color]的地图请求么？<br>请求后5分钟内不可发送地图请求`;
    askToConfirm(words, () => VQRestrictAreaCtrl.ins.requestMap(layer));
  }

  openAchieve(): void {
    E.ins.event(EventName.OPEN_OR_CLOSE_RESTRICT_AREA_ACHIEVE_VIEW, [true]);
  }

  toLeft(): void {
    this.turn(-1);
  }

  toRight(): void {
    this.turn(1);
  }

  showTutorial(): void {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, PlayType.RestrictArea]);
  }

  override onClosePanel(): void {
    VQRestrictAreaCtrl.ins.openOrCloseMainView(false);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    offer(this, ui.m_btn_share, whyNoCard, this.onClickShare);
    offer(this, ui.m_btn_request, whyNoCard, this.onClickRequest);
    ui.m_btn_achieve.onClick(this, this.openAchieve);
    VQReddotManager.ins.bindReddot(ui.m_btn_achieve.m_red, VQReddotConst.playRestrictArea);
    ui.m_btn_left.onClick(this, this.toLeft);
    ui.m_btn_right.onClick(this, this.toRight);
    ui.m_img_tip.onClick(this, this.showTutorial);
    ui.m_down.setClick(() => this.goDown());
    // Made in the order of their indexes, so cells[at] and openedGrid[at] speak of the same slab.
    this.cells = Array.from({ length: MAZE_CELLS }, (_, at) => {
      const { x, y } = pointOf(at);
      const cell = ui.m_cells.addChild(
        MazeCell.create().set({ x: x * SLAB_PITCH, y: y * SLAB_PITCH }),
      );
      cell.setClick(() => this.moveTo(at));
      return cell;
    });
    void this.showDog();
  }

  override onEnable(): void {
    VQFloatPromptCtrl.ins.board = this.ui.m_map;
    this.layer = this.dogLayer = this.maze.myLayer;
    this.madeAt = this.maze.createTime;
    // Nothing from a former opening may stay behind: with flying left on, refresh would only take
    // notes, and with isAsked left on, no tap would move the dog.
    this.flying = this.isAsked = this._isAutoNext = false;
    this.next = undefined;
    this.playsLeft = 0;
    this.playing = Promise.resolve();
    E.ins
      .on(EventName.ON_RESTRICT_AREA_USER_DATA_UPDATED, this, this.refresh)
      // The purse beside it does not wait for what is being played.
      .on(EventName.STOCK_CHANGED, this, this.showActionPoint);
    timer.loop(1000, this, this.updateActionPointTime);
    this.refresh();
    // Shows the countdown now and not only after the first second.
    this.updateActionPointTime();
  }

  /** Whoever leaves while it is still being played hears of his find at once. */
  override onDisable(): void {
    VQFloatPromptCtrl.ins.board = undefined;
    this.tellFinds();
  }

  private tellFinds(): void {
    // splice(0) empties the list as it hands it over, so a find is told once even if both the play
    // and onDisable come here.
    for (const found of this.untold.splice(0)) DC.floatInv2(found);
  }

  private showLogs(): void {
    // The newest entries, newest first. slice makes a copy, so reverse leaves logArr in its order.
    const logs = this.maze.logArr.slice(-LOGS_SHOWN).reverse();
    this.ui.m_log.setData(logs, ({ nickname, createTime }, line) => {
      const isToday = DateUtil.isSameDay(createTime, ServerTime.serverTime);
      // createTime is in seconds, while getHM takes milliseconds.
      const when = isToday ? DateUtil.getHM(createTime * 1000) : DateUtil.pastTimeDesc(createTime);
      line.m_text.text = `${when} ${nickname}找到一件宝物`;
    });
  }

  private goDown(): void {
    // Kept for rest while busy. By then a refresh may have taken the way down away, so its
    // visibility is asked again.
    if (this.flying || this.isAsked)
      return void (this.next = () => this.ui.m_down.visible && this.goDown());
    this.isAsked = true;
    // Going down is a step like any other, onto the start cell of the next layer.
    VQRestrictAreaCtrl.ins.moveGrid(this.layer + 1, START_CELL);
  }

  private stepTo(index: number): void {
    // Compared with undefined because only a missing entry means closed; a content of 0 would be
    // an entry as well.
    const isClosed = this.maze.layerData.get(this.layer)?.openedGrid[index] === undefined;
    // Points matter for closed slabs only; over open ones he walks without any.
    if (isClosed && this.getActionPoint() <= 0) {
      this._isAutoNext = false;
      this.targetIndex = this.currPosIndex;
      return FloatEffect.upItems("行动力用完了，歇一会儿");
    }
    this.isAsked = true;
    this.steppedTo = index;
    VQRestrictAreaCtrl.ins.moveGrid(this.layer, index);
  }

  /** Who blocks the way is met by the player's own team. The dog waits where he was. */
  private meetGuard(cell: number): void {
    const { layer, maze: data } = this;
    // The walk ends here, and the step no longer counts as asked, so the end of the queue is free
    // for other taps.
    this._isAutoNext = this.isAsked = false;
    const power = VQMonsterGroupTbl.getCfg(guardGroupOf(data.area))?.fakePower ?? 0;
    // An empty play at the end of the queue: what follows it runs after whatever was queued
    // before.
    void this.play(() => Promise.resolve()).then(() => {
      FloatEffect.upItems("有人守着这块石板，得亲自上");
      // Out of a window that he has opened meanwhile no fight takes him.
      if (FGUIManager.ins.topPageName !== this.uiInfo?.uiName) return;
      VQBeStrongCtr.openBeStrongWarn(power, () => {
        // Listens before the fight is begun, so that the opening of the combat window is not
        // missed.
        E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.giveWay);
        VQServerCombatMgr.ins.beginWangWangMaze(guardFightId(layer, cell));
      });
    });
  }

  /** Only once the fight is there: the main screen would show between the two. */
  private giveWay(opens: boolean, uiName: string): void {
    // Other windows raise this event too; only the combat window makes this one close.
    if (opens && uiName === UINameConst.VQCombat.uiName)
      VQRestrictAreaCtrl.ins.openOrCloseMainView(false);
  }

  /** Plays it after what is under way. Until all is over, the screen stays as it is. */
  private play(what: () => Promise<void>): Promise<void> {
    this.flying = true;
    this.playsLeft++;
    // Chained to the former play. Only the last one in the queue clears flying and makes up for a
    // refresh, and a destroyed window is left alone.
    this.playing = this.playing.then(what).then(() => {
      if (--this.playsLeft > 0 || this.destroyed) return;
      this.flying = false;
      if (this.waitRefresh) this.refresh();
      this.rest();
    });
    return this.playing;
  }

  /**
   * Called after each answer and at the end of the queue, and does nothing until both flags are
   * down. A waiting tap goes before the walk and ends it. next is emptied before it is called,
   * because turn and goDown may store themselves again.
   */
  private rest(): void {
    if (this.flying || this.isAsked) return;
    const { next } = this;
    this.next = undefined;
    if (next) this._isAutoNext = false;
    if (next) next();
    else if (this._isAutoNext) this.autoNextStep();
  }

  private turn(step: -1 | 1): void {
    // What he finds is shown on the layer where he stands.
    if (this.flying || this.isAsked) return void (this.next = () => this.turn(step));
    // A layer without data has not been reached, so there is no turning to it.
    if (!this.maze.layerData.has(this.layer + step)) return;
    this.layer += step;
    this.refresh();
  }

  private updateDogPos(): void {
    const { x, y } = this.cells[this.currPosIndex];
    this.ui.m_dog.set({ x, y });
  }

  private showActionPoint(): void {
    // Rewards may have brought more than come back by themselves.
    const count = Math.max(this.getActionPoint(), DC.getItemCostNum(ACTION_POINT));
    // With a stock of 8 and a limit of 5, getActionPoint gives 5 and this shows 8 of 5.
    this.ui.m_points.setVars({ count, most: this.maze.actionPointMax });
  }

  private setState(at: number, state: RestrictGridState): void {
    const cell = this.cells[at];
    const isOpen = state >= Empty;
    cell.m_state.selectedIndex = state;
    // Chosen by index and layer, so a slab looks the same at each refresh: index 4 on layer 0
    // gives 28 % 3 = 1, closed1.
    cell.m_slab.url = mazeArt(isOpen ? "open" : `closed${(at * 7 + this.layer) % GROWTHS}`);
    cell.m_icon.icon = CONTENTS[state];
  }
}

/**
 * Column and row from 0, unlike index2Xy, which counts from 1.
 */
const pointOf = (index: number): PointLike => ({
  x: index % MAZE_SIDE,
  y: Math.floor(index / MAZE_SIDE),
});

/** Maps go through the guild's chat. */
function whyNoCard(): string | undefined {
  // Membership is asked first; only then does the common wait of shares and requests matter.
  if (!VQGuildMgr.ins.inGuild) return "先加入一个探宝团，地图是给团友看的";
  return VQRestrictAreaCtrl.ins.whyNoCard();
}
