import { Ease, NodeEvent, tweenMs, tweens, type UILoader } from "../../../../engine";
import { UI_WaterTile } from "../../../res/ui/Dianlu";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { DianluActorsTbl } from "../../tbl";
import { isDouble, type PipeTile, PipeType, STATES, strandOf } from "./rules/pipes";
import { PipeConfig, WaterPipeCtrl } from "./WaterPipeCtrl";

const TURN_SOUND = 6038;
const NO_COLOUR = "0";
const QUARTER = 90;
/** Their digit stands behind a sign. */
const DIRECTED = ["qi", "zhong"];

/** A tile on the board. A tap turns a pipe by a quarter. */
export class WaterTile extends UI_WaterTile.Base implements PipeTile {
  color = NO_COLOUR;
  ports: string[] = [];
  type = PipeType.kong;
  state = 0;
  stateMax = 0;
  /** The family of its pictures, and which of them. */
  prefix = "";
  prefixIndex = 0;
  row = 0;
  col = 0;
  /** It is turning, and takes no other tile. */
  iscd = false;
  /** Of a lamp: it has its oil. */
  isLit = false;
  readonly prefixArr = ["qi", "san", "si", "wan", "twan", "zhi", "zhong"];
  readonly board = WaterPipeCtrl.ins;

  private _tileId = 0;
  /** The colour of each strand of a double pipe. */
  private strands = [NO_COLOUR, NO_COLOUR];

  get tileId(): number {
    return this._tileId;
  }
  /** An id without a row changes nothing. */
  set tileId(id: number) {
    const row = DianluActorsTbl.getCfg(id);
    if (this.iscd || !row) return;
    this._tileId = id;
    this.ports = row.yon.split(",");
    this.color = row.color || NO_COLOUR;
    this.type = row.type;
    this.init();
  }

  init(): void {
    this.m_bg1.url = this.m_bg2.url = "";
    this.initPrefix();
    this.stateMax = STATES[this.type] ?? 0;
    this.state = DianluActorsTbl.getCfg(this._tileId)?.state ?? 0;
    this.off(NodeEvent.DOWN, this, this.mouseDownHandler);
    if (this.stateMax > 0) this.on(NodeEvent.DOWN, this, this.mouseDownHandler);
    this.changeColor(this.color);
  }

  initPrefix(): void {
    const skin = DianluActorsTbl.getCfg(this._tileId)?.skin ?? "";
    const first = this.prefixArr.find((one) => skin.includes(one));
    if (!first) return;
    // "twan" holds "wan".
    const family = first === "wan" && skin.includes("twan") ? "twan" : first;
    const rest = skin.slice(skin.indexOf(family) + family.length);
    this.prefix = family;
    this.prefixIndex = Number(rest[DIRECTED.includes(family) ? 1 : 0]);
  }

  getPorts(): readonly string[] {
    return this.ports;
  }

  changeColor(code: string, side?: number): void {
    this.color = code;
    if (side === undefined || !isDouble(this)) this.strands = [code, code];
    else this.strands[this.strandAt(side)] = code;
    this.showPictures();
  }

  resetColor(): void {
    this.changeColor(NO_COLOUR);
  }

  mouseDownHandler(): void {
    const { board, m_content: content } = this;
    if (board.askToStartAnew()) return;
    // A second tap does not wait for the first turn, which may have solved the board.
    tweens.finish(content);
    if (board.checkStep()) return;
    SoundUtils.ins.playSoundById(TURN_SOUND);
    board.setcd(false);
    const target = content.rotation + QUARTER;
    this.state++;
    this.iscd = true;
    tweenMs.to(content, { rotation: target }, PipeConfig.tilerotationtime, {
      ease: Ease.cubicOut,
      onComplete: () => this.endTurn(),
    });
  }

  /** Puts it into its cell, on a board of cells so wide. */
  placeOn(width: number): void {
    this.setXY(this.col * width, this.row * width);
    this.m_content.rotation = QUARTER;
    tweenMs.to(this.m_content, { rotation: 0 }, PipeConfig.tilerotationtime, {
      onComplete: () => this.m_t0.play(),
    });
  }

  loadIcon(loader: UILoader, color: string, suffix: string): void {
    ResManager.getFguiRes(loader, `Dianlu_${color}`, `${color}_${suffix}`);
  }

  setLit(isOn: boolean): void {
    this.isLit = isOn;
    this.showPictures();
  }

  /** The oil runs through it. */
  flash(): void {
    this.loadIcon(this.m_light, "highlight", this.suffix);
    this.m_t1.play();
  }

  /** The picture of the next state stands as this one does after its turn. */
  private endTurn(): void {
    this.iscd = false;
    this.m_content.rotation = 0;
    const state = this.state % this.stateMax;
    const rows = DianluActorsTbl.maptype[this.type] ?? [];
    this.tileId = rows.find((row) => row.state === state)?.id ?? this.tileId;
    this.board.setcd(true);
  }

  private get suffix(): string {
    const isLamp = this.type === PipeType.zhongdian;
    const look = isLamp ? Number(this.isLit) : this.state;
    return `${this.prefix}${this.prefixIndex}_${look}`;
  }

  private strandAt(side: number): number {
    return strandOf(this, side).includes(0) ? 0 : 1;
  }

  private showPictures(): void {
    if (this.type === PipeType.kong) return void (this.m_icon.url = "");
    if (!isDouble(this)) return this.loadIcon(this.m_icon, this.color, this.suffix);
    this.m_icon.url = "";
    this.loadIcon(this.m_bg1, this.strands[0], `${this.suffix}_a`);
    this.loadIcon(this.m_bg2, this.strands[1], `${this.suffix}_b`);
  }
}

/** A lamp that waits for a flow. */
export class EndWaterTile extends WaterTile {}
