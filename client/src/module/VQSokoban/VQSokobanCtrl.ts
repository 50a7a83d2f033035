import {
  type CellKind,
  GameState,
  isAmong,
  kindAt,
  MoveDir,
  type Pos,
  readLevel,
  same,
  stepFrom,
  StepKind,
  stepKind,
} from "./rules";

/**
 * A board that is being played. Its view shows it, and tells it of the player's steps. Each has its own:
 * from one puzzle a player may come to another, and find the first as he has left it.
 */
export class VQSokobanCtrl {
  _initStr = "";
  _width = 3;
  _height = 3;
  _mapVal: CellKind[][] = [];
  _boxPosList: Pos[] = [];
  _targetPosList: Pos[] = [];
  private _startPos: Pos | undefined;
  private _gameState: GameState | undefined;

  get startPos(): Pos | undefined {
    return this._startPos;
  }

  get gameState(): GameState | undefined {
    return this._gameState;
  }

  /** False for a text that is no level, which is reported; the board is empty then. */
  createMap(text: string): boolean {
    this.clearMapVal();
    const level = readLevel(text);
    if (typeof level === "string") {
      console.warn(`A box level cannot be played: ${level}`, text);
      return false;
    }
    this._initStr = text;
    this._width = level.width;
    this._height = level.height;
    this._mapVal = level.cells;
    this._startPos = level.start;
    this._boxPosList = level.boxes;
    this._targetPosList = level.targets;
    this._gameState = this.checkComplete() ? GameState.Completed : GameState.Playing;
    return true;
  }

  clearMapVal(): void {
    this._initStr = "";
    this._mapVal = [];
    this._boxPosList = [];
    this._targetPosList = [];
    this._startPos = this._gameState = undefined;
  }

  calculateNextPos(x: number, y: number, dir: MoveDir): Pos {
    return stepFrom([x, y], dir);
  }

  /** What a step in this direction does: the style of its arrow. */
  checkPlayerDirArrowStyle(dir: MoveDir): StepKind {
    if (!this._startPos) return StepKind.Blocked;
    return stepKind({ cells: this._mapVal }, this._boxPosList, this._startPos, dir);
  }

  /** Steps, and pushes a box that stands there; a step that is blocked changes nothing. */
  move(dir: MoveDir): StepKind {
    const kind = this.checkPlayerDirArrowStyle(dir);
    if (kind === StepKind.Blocked || !this._startPos) return StepKind.Blocked;
    const next = this.calculateNextPos(...this._startPos, dir);
    this._boxPosList = this._boxPosList.map((box) => (same(box, next) ? stepFrom(box, dir) : box));
    this._startPos = next;
    if (this.checkComplete()) this._gameState = GameState.Completed;
    return kind;
  }

  /** Every box stands on a mark; marks may stay free. */
  checkComplete(): boolean {
    return this._boxPosList.every((box) => isAmong(this._targetPosList, box));
  }

  kindAt(cell: Pos): CellKind {
    return kindAt({ cells: this._mapVal }, cell);
  }
}
