import { NodeEvent, type Pointer, stage, TextEvent, timer, tweenMs } from "../../../../engine";
import {
  CELL,
  type SokobanBox,
  SokobanGroundItem,
  type SokobanPlayer,
  type SokobanTable,
} from "../../../res/ui/VQSokoban";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { showPlayer } from "../../utils/VQViewUtils/showPlayer";
import { GM_Ctr } from "../GM/GM_Ctr";
import {
  CellKind,
  findPath,
  GameState,
  isAmong,
  MoveDir,
  type Pos,
  same,
  scaleToFit,
  StepKind,
} from "./rules";
import { VQSokobanCtrl } from "./VQSokobanCtrl";

/** From step to step of a walk; a picture slides to the next cell in a little less. */
const STEP_MS = 100;
const SLIDE_MS = 90;
/** The player sees his last push before the dialog covers it. */
const SOLVED_MS = 1000;
const HERO_SCALE = 0.62;
const BOX_ORDER = 1;
const PLAYER_ORDER = 2;
/** `VQSound` */
const SOUNDS = { step: 45210, push: 45211, mark: 45212, solved: 45213, reset: 45214 };

const KEYS: Record<string, MoveDir | undefined> = {
  ArrowUp: MoveDir.Up,
  ArrowDown: MoveDir.Down,
  ArrowLeft: MoveDir.Left,
  ArrowRight: MoveDir.Right,
};
/** Pages of a ground cell: those of `SokobanGroundItem`. */
const GROUND = { outside: 0, floor: 1, mark: 3, wall: 4 };

export interface SokobanParts {
  player: { create(): SokobanPlayer };
  box: { create(): SokobanBox };
  /** The text of a level by its row. */
  levelOf(id: number): string | undefined;
  onSolved(): void;
}

/** The puzzle as both of its views show it. The view that owns it enables and disables it. */
export class SokobanGame extends FUIBase<SokobanTable> {
  _boxItemList: SokobanBox[] = [];
  _playerItem: SokobanPlayer | undefined;
  _scale = 1;
  readonly _cellSize = CELL;
  _currentPath: readonly Pos[] = [];
  _moveCallback: (() => void) | undefined;
  _lock = false;

  readonly ctrl = new VQSokobanCtrl();

  constructor(private readonly parts: SokobanParts) {
    super();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_up.onClick(this, () => this.onDirClcik(MoveDir.Up));
    ui.m_btn_down.onClick(this, () => this.onDirClcik(MoveDir.Down));
    ui.m_btn_left.onClick(this, () => this.onDirClcik(MoveDir.Left));
    ui.m_btn_right.onClick(this, () => this.onDirClcik(MoveDir.Right));
    ui.m_btn_reset.onClick(this, this.onResetClick);
    ui.m_map.onClick(this, this.onMapClick);
    ui.m_room.on(NodeEvent.RESIZE, this, this.onRoomChange);
    ui.m_edit.m_input.on(TextEvent.BLUR, this, this.onEditChange);
  }

  override onEnable(): void {
    this.ui.m_edit.visible = GM_Ctr.ins.canUseGM;
    stage.on(NodeEvent.KEY_DOWN, this, this.onKeyDown);
  }

  /** A solved board that is left before the dialog has come still counts. */
  override onDisable(): void {
    if (this.isDue) this.parts.onSolved();
  }

  /** The board is solved, and the dialog is yet to come. */
  get isDue(): boolean {
    return timer.has(this, this.parts.onSolved);
  }

  /** Lays out a level. A text that is none is reported, and leaves the board empty. */
  createMap(text: string): void {
    const { ctrl } = this;
    this.clearBoard();
    if (!ctrl.createMap(text)) return;
    this.fitMap();
    ctrl._mapVal.forEach((row, at) => row.forEach((_, column) => this.layGround([column, at])));
    ctrl._boxPosList.forEach(() => this.createBox());
    this.createPlayer();
    this.updatePos(0);
    this.refreshPlayerDirArrow();
  }

  /** The phone has been unfolded or turned: the board goes on in another size. */
  private onRoomChange(): void {
    const before = this._scale;
    this.fitMap();
    const { m_ground, m_move } = this.ui.m_map;
    for (const piece of [...m_ground.children, ...m_move.children]) {
      piece.setScale(this._scale);
      piece.setXY((piece.x * this._scale) / before, (piece.y * this._scale) / before);
    }
  }

  private fitMap(): void {
    const { ctrl, ui } = this;
    const size: Pos = [ctrl._width, ctrl._height];
    this._scale = scaleToFit(size, CELL, [ui.m_room.width, ui.m_room.height]);
    const [width, height] = size.map((cells) => cells * this.step);
    const { x, y } = ui.m_room;
    ui.m_map.set({
      width,
      height,
      x: x + (ui.m_room.width - width) / 2,
      y: y + (ui.m_room.height - height) / 2,
    });
  }

  /** One step of the player. */
  onDirClcik(dir: MoveDir): void {
    if (this._lock) return;
    const { ctrl, ui } = this;
    const onMarks = this.countOnMarks();
    const kind = ctrl.move(dir);
    this.updatePos();
    if (this._playerItem && (dir === MoveDir.Left || dir === MoveDir.Right))
      this._playerItem.m_facing.selectedIndex = dir === MoveDir.Left ? 0 : 1;
    this.refreshPlayerDirArrow();
    if (kind === StepKind.Walk) SoundUtils.ins.playSoundById(SOUNDS.step);
    if (kind === StepKind.Push) SoundUtils.ins.playSoundById(SOUNDS.push);
    if (this.countOnMarks() > onMarks) SoundUtils.ins.playSoundById(SOUNDS.mark);
    if (ctrl.gameState !== GameState.Completed) return;
    this._lock = true;
    console.log("恭喜你，推箱子成功");
    SoundUtils.ins.playSoundById(SOUNDS.solved);
    ui.m_state.selectedIndex = 1;
    timer.once(SOLVED_MS, this, this.parts.onSolved);
  }

  /** Walks cell by cell; a cell that is not next to the player ends it. */
  moveAlongPath(path: readonly Pos[]): void {
    this.stopCurrentMove();
    this._currentPath = path;
    let index = 0;
    const step = () => {
      const cell = path.at(index);
      if (!cell) return this.stopCurrentMove();
      const from = this.ctrl.startPos;
      const dir = from && this.calculateDirection(from, cell);
      if (dir === undefined) return;
      this.onDirClcik(dir);
      index++;
      this._moveCallback = step;
      timer.once(STEP_MS, this, step);
    };
    step();
  }

  stopCurrentMove(): void {
    if (this._moveCallback) timer.clear(this, this._moveCallback);
    this._moveCallback = undefined;
    this._currentPath = [];
  }

  /** A change of x counts before one of y. */
  calculateDirection([fromX, fromY]: Pos, [toX, toY]: Pos): MoveDir | undefined {
    if (toX - fromX === 1) return MoveDir.Right;
    if (toX - fromX === -1) return MoveDir.Left;
    if (toY - fromY === 1) return MoveDir.Down;
    return toY - fromY === -1 ? MoveDir.Up : undefined;
  }

  refreshPlayerDirArrow(): void {
    const player = this._playerItem;
    if (!player) return;
    player.m_up.m_style.selectedIndex = this.ctrl.checkPlayerDirArrowStyle(MoveDir.Up);
    player.m_down.m_style.selectedIndex = this.ctrl.checkPlayerDirArrowStyle(MoveDir.Down);
    player.m_left.m_style.selectedIndex = this.ctrl.checkPlayerDirArrowStyle(MoveDir.Left);
    player.m_right.m_style.selectedIndex = this.ctrl.checkPlayerDirArrowStyle(MoveDir.Right);
  }

  /** For testers: the number of a level, or a level's text. */
  onEditChange(): void {
    const text = this.ui.m_edit.text.trim();
    if (!text || !GM_Ctr.ins.canUseGM) return;
    this.clearBoard();
    if (Number.isNaN(Number(text))) return this.createMap(text);
    const level = this.parts.levelOf(Number(text));
    if (level === undefined) return console.warn(`输入表id，创建指定地图失败，表id不存在：${text}`);
    this.createMap(level);
  }

  onKeyDown(event: KeyboardEvent): void {
    const dir = KEYS[event.key];
    if (dir !== undefined && this.ui.isShowing) this.onDirClcik(dir);
  }

  /** The level from its beginning. */
  onResetClick(): void {
    if (this._lock || !this.ctrl._initStr) return;
    SoundUtils.ins.playSoundById(SOUNDS.reset);
    this.createMap(this.ctrl._initStr);
  }

  /** Walks to the cell under the finger; a box beside the player is pushed. */
  onMapClick(pointer: Pointer): void {
    const { ctrl } = this;
    const from = ctrl.startPos;
    if (this._lock || !from) return;
    const { x, y } = this.ui.m_map.globalToLocal(pointer.stageX, pointer.stageY);
    const cell: Pos = [Math.floor(x / this.step), Math.floor(y / this.step)];
    const isBox = isAmong(ctrl._boxPosList, cell);
    const isNear = Math.abs(cell[0] - from[0]) + Math.abs(cell[1] - from[1]) === 1;
    if (isBox && isNear) return this.moveAlongPath([cell]);
    const path = findPath({ cells: ctrl._mapVal }, ctrl._boxPosList, from, cell);
    if (path) this.moveAlongPath(path);
  }

  createPlayer(): void {
    const player = this.parts.player.create();
    player.set({ scale: this._scale, sortingOrder: PLAYER_ORDER });
    player.m_facing.selectedIndex = 1;
    this.ui.m_map.m_move.addChild(player);
    this._playerItem = player;
    void showPlayer(player.m_spine, DC.selfVo, HERO_SCALE);
  }

  createBox(): void {
    const box = this.parts.box.create();
    box.set({ scale: this._scale, sortingOrder: BOX_ORDER });
    this.ui.m_map.m_move.addChild(box);
    this._boxItemList.push(box);
  }

  /** Lets the pictures slide to their cells. */
  updatePos(slideMs = SLIDE_MS): void {
    const { ctrl, step } = this;
    const place = (item: SokobanBox | SokobanPlayer, [x, y]: Pos) => {
      if (slideMs === 0) return void item.setXY(x * step, y * step);
      tweenMs.to(item, { x: x * step, y: y * step }, slideMs, { owner: this });
    };
    if (this._playerItem && ctrl.startPos) place(this._playerItem, ctrl.startPos);
    this._boxItemList.forEach((box, at) => {
      const cell = ctrl._boxPosList[at];
      place(box, cell);
      const isOnMark = isAmong(ctrl._targetPosList, cell);
      if (isOnMark && box.m_style.selectedIndex === 0 && slideMs > 0) box.m_t0.play();
      box.m_style.selectedIndex = Number(isOnMark);
    });
  }

  /** The side of a cell on the screen. */
  private get step(): number {
    return CELL * this._scale;
  }

  private clearBoard(): void {
    this.stopCurrentMove();
    timer.clear(this, this.parts.onSolved);
    this._lock = false;
    this.ctrl.clearMapVal();
    this._boxItemList = [];
    this._playerItem = undefined;
    this.ui.m_state.selectedIndex = 0;
    this.ui.m_map.m_move.removeChildren(true);
    this.ui.m_map.m_ground.removeChildren(true);
  }

  private layGround(cell: Pos): void {
    const { ctrl, step } = this;
    const kind = ctrl.kindAt(cell);
    if (kind === CellKind.Outside) return;
    const ground = SokobanGroundItem.create();
    const [x, y] = cell;
    ground.set({ scale: this._scale }).setXY(x * step, y * step);
    // A wall shows its front where there is floor or nothing before it.
    const isFront = ctrl.kindAt([x, y + 1]) !== CellKind.Wall;
    if (kind === CellKind.Wall) ground.m_style.selectedIndex = GROUND.wall + Number(isFront);
    else if (ctrl._targetPosList.some((mark) => same(mark, cell)))
      ground.m_style.selectedIndex = GROUND.mark;
    else ground.m_style.selectedIndex = GROUND.floor + ((x + y) % 2);
    this.ui.m_map.m_ground.addChild(ground);
  }

  private countOnMarks(): number {
    const { _boxPosList, _targetPosList } = this.ctrl;
    return _boxPosList.filter((box) => isAmong(_targetPosList, box)).length;
  }
}
