import { Point, type PointLike } from "../../../../../engine";
import { ExploreType } from "../../../../message/enums";
import { game } from "../../../game";
import type { WorldObject } from "../worldObject/WorldObject";
import { runSteps } from "./runSteps";
import { Abandoned, unawaited, Waits } from "./Waits";

/** The hero stays so long at each of his errands in the camp. */
const CAMP_REST_SECONDS = 1.5;

/** The ids of the command objects, by package. Package 0 opens a room. */
interface Sequence {
  maxCount: number;
  [packageIndex: number]: number[] | undefined;
}

type ByRoom<T> = Record<number, T | undefined>;

/** Where a command object belongs in its room's script. */
export interface PackagePlace {
  packageIndex: number;
  /** From 1; 0 is the main sequence. */
  loop?: number;
  /** After this package the show turns to that loop. */
  goLoop?: number;
  /** In the camp the next package follows by itself. */
  auto?: boolean;
}

/** The mode that stands around each package of the main sequence but the opening one. */
export interface PackageHost {
  playPackage(run: () => Promise<void>): Promise<void>;
}

/** Sorts the rooms' command objects into packages, and plays one package at each advance. */
export abstract class ScriptPackages {
  /** Whether the hero has come through the present point on his feet. */
  heroAlive = true;
  host: PackageHost | undefined = undefined;
  /** Set while a step waits for the player's tap: asking for the next step serves as well. */
  tapInstead: (() => void) | undefined = undefined;
  /** Where the path that has been planned so far ends. */
  readonly curMoveCMDPos = new Point();
  /** Where the move that was read last ends: the hero will meet the next fight from there. */
  lastMoveEnd: PointLike | undefined = undefined;

  _curStepsDura = 0;
  _totalStepsDura = 0;
  /** Each frame asks for the next package. */
  _autoMode = false;
  /** Off while a package or a dance plays. */
  _isStepFinish = true;

  protected waits = new Waits();
  protected readonly heroInitPos = new Point();

  private _showCmds: ByRoom<Sequence> = {};
  private _showTMDs: ByRoom<ByRoom<Sequence>[]> = {};
  private _cmdToTMDIndex: ByRoom<number[]> = {};
  private _isAutoNextCMDFlags: ByRoom<boolean[]> = {};
  private _isAutoNextTMDFlags: ByRoom<boolean[]> = {};
  private _isCmdShow = true;
  private _curMapIndex = 0;
  private _curPackageIndex = 0;
  private _showTMDIndex = 0;
  private _curTMDPackageIndex = 0;
  private _playplayzero = false;
  private _playplayzeroo = false;
  private readonly frameSteps = new Set<(dt: number) => void>();

  abstract getOneObjectById(id: number): WorldObject | undefined;
  abstract getFirstHeroObj(): WorldObject | undefined;

  get curPackageIndex(): number {
    return this._curPackageIndex;
  }
  set curPackageIndex(index: number) {
    this._curPackageIndex = index;
  }

  /** The room whose packages play. */
  get curMapIndex(): number {
    return this._curMapIndex;
  }
  set curMapIndex(mapIndex: number) {
    this._curMapIndex = mapIndex;
  }

  getCurPackageIndex(): number {
    return this._isCmdShow ? this._curPackageIndex : this._curTMDPackageIndex;
  }

  getHeroInitPos(): Point {
    return this.heroInitPos;
  }

  /** A room's main sequence has so many packages at least, though some of them be empty. */
  reservePackages(mapIndex: number, maxCount: number): void {
    const sequence = (this._showCmds[mapIndex] ??= { maxCount: 0 });
    sequence.maxCount = Math.max(sequence.maxCount, maxCount);
  }

  addToPackage({ id, mapIndex }: WorldObject, place: PackagePlace): void {
    const { packageIndex, loop, goLoop, auto } = place;
    const sequences = loop ? ((this._showTMDs[mapIndex] ??= [])[loop - 1] ??= {}) : this._showCmds;
    const sequence = (sequences[mapIndex] ??= { maxCount: 0 });
    (sequence[packageIndex] ??= []).push(id);
    sequence.maxCount = Math.max(sequence.maxCount, packageIndex + 1);
    if (goLoop) (this._cmdToTMDIndex[mapIndex] ??= [])[goLoop - 1] = packageIndex;
    const flags = loop ? this._isAutoNextTMDFlags : this._isAutoNextCMDFlags;
    if (auto || goLoop) (flags[mapIndex] ??= [])[packageIndex] = true;
  }

  /**
   * Plays the next package, unless one is playing or none is left. It fails with `Abandoned` when
   * the rooms are cleared under it.
   */
  async executeWorldObjectPackages(): Promise<void> {
    if (!this._isStepFinish) {
      if (this._playplayzero) this._playplayzeroo = true;
      return this.tapInstead?.();
    }
    const loop = this.getGoTMDIndex();
    if (loop >= 0)
      [this._isCmdShow, this._showTMDIndex, this._curTMDPackageIndex] = [false, loop, 0];
    const next = this.findNext();
    if (!next) return;
    this._curMapIndex = next.mapIndex;
    if (this._isCmdShow) this._curPackageIndex = next.index;
    else this._curTMDPackageIndex = next.index;

    const { waits } = this;
    const host = this._isCmdShow && next.index > 0 ? this.host : undefined;
    const run = () => this.playObjects(next.ids);
    this._isStepFinish = false;
    try {
      await (host ? host.playPackage(run) : run());
      if (this.continuesByItself()) await waits.seconds(CAMP_REST_SECONDS);
    } finally {
      if (waits === this.waits) this._isStepFinish = true;
    }
    if (waits === this.waits) this.executeAutoPackages();
  }

  /** Opens the room. An advance that is asked for meanwhile follows at its end. */
  async executeWorldObjectPackagesCMD0(): Promise<void> {
    if (this._curPackageIndex !== 0) return this.executeAutoPackages();
    if (!this._showCmds[this._curMapIndex]?.maxCount || !this._isStepFinish) return;
    this._curPackageIndex = -1;
    this._playplayzero = true;
    await this.executeWorldObjectPackages();
    this._playplayzero = false;
    if (this._playplayzeroo) unawaited(this.executeWorldObjectPackages());
    this._playplayzeroo = false;
  }

  executeAutoPackages(): void {
    if (this.continuesByItself()) unawaited(this.executeWorldObjectPackages());
  }

  /** The objects that the next advance will play. */
  getNextCMDs(): WorldObject[] | null {
    return this.findNext()?.ids.flatMap((id) => this.getOneObjectById(id) ?? []) ?? null;
  }

  getGoTMDIndex(): number {
    if (!this._isCmdShow) return -1;
    return this._cmdToTMDIndex[this._curMapIndex]?.indexOf(this.getCurPackageIndex()) ?? -1;
  }

  /** While a loop plays, the hero starts where its next package does. */
  fixHeroPos(mapIndex: number): void {
    if (mapIndex > 0 || this._isCmdShow) return;
    const [id] = this.playingLoop()?.[this._curTMDPackageIndex + 1] ?? [];
    const first = this.getOneObjectById(id);
    if (first) this.heroInitPos.setTo(first.x, first.y);
  }

  addOneMoveCMDBeforeBattleCMD(path: readonly number[]): void {
    const [x, y] = path.slice(-2);
    if (path.length >= 2) this.lastMoveEnd = { x, y };
  }

  addCurStepsDura(seconds: number): void {
    this._curStepsDura += seconds;
    this._totalStepsDura += seconds;
  }

  updateBtnCD(dt: number): void {
    if (this._curStepsDura <= 0) this._curStepsDura = this._totalStepsDura = 0;
    else this._curStepsDura -= dt;
  }

  /** Runs `step` in each frame of the world, until the function that it gives is called. */
  everyFrame(step: (dt: number) => void): () => void {
    this.frameSteps.add(step);
    return () => this.frameSteps.delete(step);
  }

  protected updateScript(dt: number): void {
    for (const step of this.frameSteps) step(dt);
    if (this._autoMode && this._isStepFinish) unawaited(this.executeWorldObjectPackages());
    this.updateBtnCD(dt);
  }

  protected forgetRoom(mapIndex: number): void {
    delete this._showCmds[mapIndex];
    delete this._showTMDs[mapIndex];
    delete this._cmdToTMDIndex[mapIndex];
    delete this._isAutoNextCMDFlags[mapIndex];
    delete this._isAutoNextTMDFlags[mapIndex];
  }

  /** Frees the runner, whatever it waits for. */
  protected clearScript(): void {
    this.waits.abandon();
    this.waits = new Waits();
    this._showCmds = {};
    this._showTMDs = {};
    this._cmdToTMDIndex = {};
    this._isAutoNextCMDFlags = {};
    this._isAutoNextTMDFlags = {};
    this.heroAlive = this._isCmdShow = this._isStepFinish = true;
    this._playplayzero = this._playplayzeroo = this._autoMode = false;
    this._curMapIndex = this._curPackageIndex = this._showTMDIndex = this._curTMDPackageIndex = 0;
    this._curStepsDura = this._totalStepsDura = 0;
    this.host = this.tapInstead = this.lastMoveEnd = undefined;
  }

  /** One object after another. Those that have gone are passed over. */
  protected async playObjects(ids: readonly number[]): Promise<void> {
    const { waits } = this;
    const hero = this.getFirstHeroObj();
    if (hero) this.curMoveCMDPos.setTo(hero.x, hero.y);
    for (const id of ids) {
      const object = this.getOneObjectById(id);
      if (!object || (object.data.needsHeroAlive && !this.heroAlive)) continue;
      await runSteps(object);
      if (waits !== this.waits) throw new Abandoned();
      if (!object.isAutoNextStep) return;
    }
  }

  private continuesByItself(): boolean {
    if (game.LevelMgr?.getCurExploreType() !== ExploreType.campsite) return false;
    const flags = this._isCmdShow ? this._isAutoNextCMDFlags : this._isAutoNextTMDFlags;
    return flags[this._curMapIndex]?.[this.getCurPackageIndex()] ?? false;
  }

  private playingLoop(): Sequence | undefined {
    return this._showTMDs[this._curMapIndex]?.[this._showTMDIndex]?.[this._curMapIndex];
  }

  /** Past a room's last package comes the first of the next room; a loop begins again. Neither plays its 0. */
  private findNext(): { mapIndex: number; index: number; ids: number[] } | undefined {
    let mapIndex = this._curMapIndex;
    let sequence = this._isCmdShow ? this._showCmds[mapIndex] : this.playingLoop();
    let index = this.getCurPackageIndex() + 1;
    if (sequence && index >= sequence.maxCount) {
      index = 1;
      if (this._isCmdShow) sequence = this._showCmds[++mapIndex];
    }
    if (!sequence || index >= sequence.maxCount) return undefined;
    return { mapIndex, index, ids: sequence[index] ?? [] };
  }
}
