import { NodeEvent, timer } from "../../../../engine";
import { TILE, UI_WaterPipeView, UI_WaterTile } from "../../../res/ui/Dianlu";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { DianluActorsTbl, type DianluLevelTbl, type ItemPair } from "../../tbl";
import {
  askToSkip,
  finishSideLine,
  puzzleOf,
  showSkipItem,
  SKIP_EVENTS,
  sendSkip,
  showSolved,
} from "../mini-games/puzzles";
import { askToConfirm } from "../Tips/askToConfirm";
import { PipeType, readCircuit } from "./rules/pipes";
import { type HighLight, PipeConfig, WaterPipeCtrl } from "./WaterPipeCtrl";
import { EndWaterTile, WaterTile } from "./WaterTile";
import { showRules } from "../Tips/showRules";

/** `VQDescribe` */
const RULES = 5200;

/** `VQSound` */
const SOUNDS = { flow: 45220, solved: 45213, empty: 45221, reset: 45214 };
/** From tile to tile of the light that follows the oil. */
const FLASH_MS = 45;
/** The player sees the lamps burn before the dialog covers them. */
const SOLVED_MS = 1000;
/** A board keeps this far from its frame. */
const MARGIN = 26;
/** A small board grows so far. */
const LARGEST = 1.5;

const PipeCell = UI_WaterTile.as(WaterTile);
const LampCell = UI_WaterTile.as(EndWaterTile);

/** What the circuit is played for. */
export interface CircuitTask {
  level: number;
  title?: string;
  desc?: string;
  skip?: { skipItem: ItemPair[]; skipItem2: ItemPair[] };
  /** With the tile ids of the solved board. */
  onSolved?(board: number[][]): void;
  onSkip?(isPaid: boolean): void;
}

/** The circuit's screen. A map's script gives it a level. */
export class WaterPipeView extends FUIBase<UI_WaterPipeView> {
  static override ui = UI_WaterPipeView;
  override blockOther = true;

  protected override readonly follows = SKIP_EVENTS;

  private readonly ctrl = WaterPipeCtrl.ins;
  private task: CircuitTask = { level: 1 };
  private row: DianluLevelTbl | undefined;
  private litCount = 0;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    // While the answer lies on the board, the item is on its way.
    ui.m_btn_reset.onClick(this, () => this.ctrl._islock || this.reset());
    ui.m_skip.onClick(this, this.jumpJump);
    ui.m_room.on(NodeEvent.RESIZE, this, this.fit);
  }

  override onEnable(level?: number): void {
    if (level === undefined) return;
    this.ctrl.adopt(this);
    this.begin({ level });
  }

  /** The game goes on; only what the way past it costs may change. */
  protected override redraw(): void {
    this.refreshItem();
  }

  /**
   * However it is closed, the board and the music go with it. A solved board that is left before the
   * dialog has come still counts.
   */
  override onDisable(): void {
    if (timer.has(this, this.tellSolved)) this.tellSolved();
    this.ctrl.closeGame();
  }

  beginSideLine(evtId: number): void {
    const puzzle = puzzleOf(evtId);
    this.begin({
      level: puzzle?.gameId ?? 1,
      title: puzzle?.title,
      desc: puzzle?.desc,
      skip: puzzle,
      onSolved: () => finishSideLine(evtId),
      onSkip: (isPaid) => sendSkip(this, evtId, isPaid, () => this.reset()),
    });
  }

  begin(task: CircuitTask): void {
    const { ui } = this;
    this.task = task;
    this.row = this.ctrl.takeLevel(task.level);
    ui.m_bg.url = `dynamic/ui/uibg/${this.row?.picture ?? "view-tomb"}.png`;
    ui.m_title.text = task.title ?? `第${this.ctrl.level}路灯油`;
    ui.m_desc.text = task.desc ?? "点一下管子，转四分之一圈。";
    this.refreshItem();
    if (this.row) this.lay(readCircuit(this.row.circuit));
  }

  refreshItem(): void {
    showSkipItem(this.ui.m_skip, this.task.skip?.skipItem[0]);
  }

  /** The board from its beginning. */
  reset(): void {
    if (!this.row || this.ctrl.isSuccess) return;
    SoundUtils.ins.playSoundById(SOUNDS.reset);
    this.lay(readCircuit(this.row.circuit));
  }

  /** The item brings the answer: the pipes turn into it by themselves, and the circuit counts as solved. */
  jumpJump(): void {
    const { ctrl, row, task } = this;
    if (!row || !task.skip || ctrl._islock || ctrl.isSuccess) return;
    askToSkip(task.skip, (isPaid) => {
      if (ctrl.isSuccess) return; // by the turn that was under way
      this.reset();
      ctrl._islock = true;
      timer.once(PipeConfig.delaytime, this, () => {
        this.layAnswer(row.answer);
        timer.once(SOLVED_MS, this, () => task.onSkip?.(isPaid));
      });
    });
  }

  onStep(): void {
    const { step, totalStep } = this.ctrl;
    this.ui.m_steps.title = `还能转 ${Math.max(0, totalStep - step)} 次`;
  }

  /** A light follows each colour that has arrived, once until it is cut off again. */
  onFlows(): void {
    const { ctrl } = this;
    const arrived = ctrl.getConnectGroupColorArr();
    for (const [code, light] of Object.entries(ctrl.highLightTileDic)) {
      if (arrived.includes(code)) continue;
      light?.clear();
      delete ctrl.highLightTileDic[code];
    }
    for (const code of arrived) ctrl.highLightTileDic[code] ??= this.lightUp(code);
    const lit = ctrl.endTile.filter((lamp) => lamp.isLit).length;
    if (lit > this.litCount) SoundUtils.ins.playSoundById(SOUNDS.flow);
    this.litCount = lit;
  }

  onSolved(): void {
    SoundUtils.ins.playSoundById(SOUNDS.solved);
    this.ui.m_state.selectedIndex = 1;
    timer.once(SOLVED_MS, this, this.tellSolved);
  }

  onOutOfSteps(): void {
    SoundUtils.ins.playSoundById(SOUNDS.empty);
    askToConfirm("转不动了，灯还没亮齐。重新接一次？", () => this.reset());
  }

  private tellSolved(): void {
    const { ctrl, task } = this;
    const board = ctrl.mapdata.map((row) => row.map(({ tileId }) => tileId));
    showSolved("解谜完成!", () => {
      task.onSolved?.(board);
      this.close();
    });
  }

  private lay(ids: readonly (readonly number[])[]): void {
    const { ui, ctrl } = this;
    ui.m_state.selectedIndex = 0;
    this.litCount = 0;
    ui.m_board.removeChildren(true);
    ui.m_board.setSize(ids[0].length * TILE, ids.length * TILE);
    this.fit();
    ctrl.setBoard(ids.map((line, row) => line.map((id, col) => this.makeTile(id, row, col))));
    this.onStep();
  }

  /** As large as its room allows, which is another one when the phone is unfolded. */
  private fit(): void {
    const { ui } = this;
    const { width, height } = ui.m_board;
    const { x, y, width: roomWidth, height: roomHeight } = ui.m_room;
    const scale = Math.min(
      (roomWidth - 2 * MARGIN) / width,
      (roomHeight - 2 * MARGIN) / height,
      LARGEST,
    );
    const left = x + (roomWidth - width * scale) / 2;
    const top = y + (roomHeight - height * scale) / 2;
    ui.m_board.set({ x: left, y: top, scale });
    ui.m_frame.set({
      x: left - MARGIN,
      y: top - MARGIN,
      width: width * scale + 2 * MARGIN,
      height: height * scale + 2 * MARGIN,
    });
  }

  private makeTile(id: number, row: number, col: number): WaterTile {
    const isLamp = DianluActorsTbl.getCfg(id)?.type === PipeType.zhongdian;
    const tile = (isLamp ? LampCell : PipeCell).create();
    Object.assign(tile, { row, col, tileId: id });
    this.ui.m_board.addChild(tile);
    tile.placeOn(TILE);
    return tile;
  }

  private layAnswer(answer: readonly (readonly number[])[]): void {
    for (const tile of this.ctrl.mapdata.flat()) {
      const id = answer[tile.row][tile.col];
      if (id === tile.tileId) continue;
      tile.tileId = id;
      tile.placeOn(TILE);
    }
    this.ctrl.checkRoad();
  }

  private lightUp(code: string): HighLight {
    const tiles = this.ctrl._groupList
      .filter((flow) => flow.getColor() === code)
      .flatMap((flow) => flow._list as WaterTile[]);
    const owner = {};
    const light: HighLight = {
      isStart: true,
      isComplete: false,
      clear: () => timer.clearAll(owner),
    };
    tiles.forEach((tile, at) =>
      timer.once(at * FLASH_MS, owner, () => {
        if (!tile.isDisposed) tile.flash();
        light.isComplete = at === tiles.length - 1;
      }),
    );
    return light;
  }
}
