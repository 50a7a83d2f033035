/*
 * Builds the dice board as a scene and moves the hero over it as the server's step changes. play()
 * reads the road from the built map, draws an icon for each step and frames the board.
 * serverDataChange() then works out how many steps lie ahead, and heroMove() walks them one by
 * one, dimming icons, dropping rewards and drawing the board anew at the start of a lap. The
 * target step and the count of steps left together tell where he is during a walk. A walk blocks
 * further changes until the finishing event has come, and clear() abandons it.
 */
import {
  clip,
  type DisplayNode,
  NodeEvent,
  type PointLike,
  Picture,
  stage,
  timer,
} from "../../../../../../engine";
import type { ExpeditionReward } from "../../../../../message/commands";
import { eAnabasis } from "../../../../../message/enums";
import { fromJson } from "../../../../../message/json";
import { InventoryAddGS2C } from "../../../../../message/game/Inventory";
import { game } from "../../../../game";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { LayerManager } from "../../../../manager/LayerManager";
import { ResManager } from "../../../../manager/ResManager";
import { single } from "../../../../single";
import { Utils } from "../../../../utils/Utils";
import { VQResUrlEm } from "../../../../VQDefines";
import { FakeWorldGridWH, FakeWorldLayerTypeEm, WorldObjectActionEm } from "../../FakeWorldDefines";
import { VQMapMgr } from "../../map/VQMapMgr";
import { objects, world } from "../../scope";
import { act, face } from "../../script/commands/CommandComp";
import { unawaited, Waits } from "../../script/Waits";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { MoveOrder } from "../../worldObject/WorldObjectMessage";
import { buildChapter } from "../buildChapter";
import { DropMgr } from "../DropMgr";
import type { GuildChapterData } from "../FakeGuildChapterMgr";
import { placeHeroes } from "../placeHeroes";
import { drawStep, readRoad, type RoadGrid, stepIconUrl } from "./richBoard";

declare module "../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_ON_RICH_MOVE_POS]: [step: number];
    [EventName.VQ_ON_RICH_MAP_CLICK]: [step: number];
  }
}

const REACHED_ALPHA = 0.3;
const MARGIN = 16;
const PIECE_SCALE = 0.62;
/** The board lies so much below the middle that the screen's signs leave his head free at its far corner. */
const HEADROOM = 75;
/** Slow enough for the steps to be counted. */
const WALK_SPEED = 420;
/** He waits at the start while the new lap's icons light up, and at his goal while its rewards fall. */
const LAP_PAUSE_MS = 600;
const EVENT_SECONDS = 0.8;
const FIGHT_AURA = { path: `${VQResUrlEm.combatVFX}common/boss_aura`, scale: 0.45 };
const ARRIVE_EFFECT = "ui://VQEffectTeamBoss/team";

/** The expedition's dice board. The server throws the dice; the hero walks to its step, grid by grid. */
export class FakePlayRichMgr {
  static get ins(): FakePlayRichMgr {
    return single(FakePlayRichMgr);
  }

  /** All three by step. An outline begins with its top corner; its third is the bottom one. */
  _roadDatas: RoadGrid[][] = [];
  _roadAreaPoints: number[][] = [];
  _drawGrids: DisplayNode[] = [];
  /** Marks the fight that is due. Whoever knows which one that is, places it. */
  _fightStateIcon: Picture | undefined = undefined;

  /**
   * The square of two grid widths, since it is compared with a distance whose root has not been
   * taken.
   */
  private readonly _range = FakeWorldGridWH.w ** 2 * 4;
  private readonly _offsetY = -22;
  /**
   * The fight's aura object by its step.
   */
  private readonly _fightPointObjId = new Map<number, number>();
  /**
   * The step at which the walk ends: it is set to the target as soon as the walk begins, not grid
   * by grid.
   */
  private _curStep = 0;
  private _running = false;
  /**
   * Steps still to be walked; 0 at rest.
   */
  private _runGridCount = 0;
  private _rewards: readonly ExpeditionReward[] = [];
  private readonly arriveEffects = new Set<DisplayNode>();
  private waits = new Waits();

  constructor() {
    E.ins.on(EventName.VQ_ON_RICH_POINT_EVT_FINISHED, this, this.onEvtFinished);
  }

  get running(): boolean {
    return this._running;
  }

  async play(chapterData: GuildChapterData): Promise<void> {
    // The order matters: the road is read from the finished map, serverStep needs the road's
    // length, and dimming needs the drawn icons and their types.
    await buildChapter(chapterData);
    [this._roadDatas, this._roadAreaPoints] = readRoad();
    this._curStep = this.serverStep();
    VQMapMgr.ins.layOnGround(iconLayer());
    this.drawBoard();
    // Someone who comes back in mid-lap sees the steps behind him as already used.
    for (let step = 1; step <= this._curStep; step++) this.dimIfSpent(step);
    this._fightStateIcon = new Picture(stepIconUrl(eAnabasis.fight));
    const { x, y } = this._roadDatas[this._curStep][0].centerPos;
    placeHeroes(x, y);
    this.placeDog();
    this.hideName();
    this.frameBoard();
    stage.on(NodeEvent.CLICK, this, this.onClickMapCB);
    world().setWorldLoaded();
  }

  /** On the step behind the hero: beside him the board may end. */
  private placeDog(): void {
    const dog = objects().getOneObjectById(objects().getFirstHeroObj()?.petObjId ?? 0);
    // At the start the index is -1, which at() takes as the last step, so the ring closes.
    const { x, y } = this._roadDatas.at(this._curStep - 1)![0].centerPos;
    dog?.setPos(x, y);
  }

  /** The board's corners lie right under the screen's signs; only the steps that are left stand over him. */
  private hideName(): void {
    const hero = objects().getFirstHeroObj();
    if (hero) hero.messages.richCount = 0;
  }

  serverDataChange(rewards: readonly ExpeditionReward[]): void {
    const hero = objects().getFirstHeroObj();
    const size = this._roadDatas.length;
    // During a walk the call is dropped, rewards included; the same goes for a board that is not
    // built yet.
    if (this._running || !hero || size === 0) return;
    this._rewards = rewards;
    const [start, target] = [this._curStep, this.serverStep()];
    // A smaller target means a new lap. On 30 steps, from 28 to 3, end is 33 and he walks 5 steps:
    // 29, 0, 1, 2, 3.
    const end = target < start ? target + size : target;
    if (start === end) return;
    this._running = true;
    // heroMove gets its own start and end, so this may already hold the target.
    this._curStep = target;
    hero.messages.richCount = this._runGridCount = end - start;
    unawaited(this.heroMove(start, end));
  }

  /**
   * Expects to be called once for each step reached, as it counts down the steps left.
   */
  onArriveOnePointCB(): void {
    const hero = objects().getFirstHeroObj();
    if (!hero) return;
    const size = this._roadDatas.length;
    hero.messages.richCount = --this._runGridCount;
    // Counts back from the target. With 30 steps, target 3 and 4 still to go, (3 + 30 - 4) % 30
    // gives 29; adding the size keeps the number from falling below 0.
    const step = (this._curStep + size - this._runGridCount) % size;
    this.dimIfSpent(step);
    this.showArriveOnePointEff(step);
    E.ins.event(EventName.VQ_ON_RICH_MOVE_POS, step);
  }

  changeGridAlpha(step: number): void {
    const icon = this._drawGrids.at(step);
    if (icon) icon.alpha = REACHED_ALPHA;
    // dimIfSpent leaves fights out, so this branch is for a direct call with a fight's step.
    if (this._roadDatas[step]?.at(-1)?.stepType === eAnabasis.fight)
      this._fightStateIcon?.removeFromParent();
  }

  onClickMapCB(evt: { target: DisplayNode; stageX: number; stageY: number }): void {
    // A click on something lying above the layer has another target and is not meant for the
    // board.
    if (evt.target !== LayerManager.fightLayer) return;
    const { x, y } = iconLayer().globalToLocal(evt.stageX, evt.stageY);
    const hit = this._roadAreaPoints.findIndex(
      (area, step) =>
        step > 0 &&
        Utils.getDistanceBetweenPointNoSqrt(x, y, area[0], area[1]) <= this._range &&
        Utils.checkPointInPolygon(x, y, area),
    );
    if (hit > 0) E.ins.event(EventName.VQ_ON_RICH_MAP_CLICK, hit);
  }

  /** Empties the list. */
  getMoveData(paths: number[]): MoveOrder {
    return { movePath: paths.splice(0), action: WorldObjectActionEm[WorldObjectActionEm.run] };
  }

  /**
   * Without data there is nothing to wait for, and awaiting undefined goes on at once.
   */
  moveAwait(hero: WorldObject, data?: [MoveOrder, index: number]): Promise<void> | undefined {
    return (
      data &&
      this.waits.message(hero, "isArrivetargetPos", () => (hero.messages.moveData = data[0]))
    );
  }

  /**
   * Lets the hero stand idle, looking towards the first step, instead of running on the spot
   * during the pause.
   */
  waitRefreshGridIcon(hero: WorldObject, delay = 0): Promise<void> | undefined {
    if (delay <= 0) return undefined;
    const { x, y } = this._roadDatas[1][0].pos;
    face(hero, { x, y: y + this._offsetY });
    act(hero, WorldObjectActionEm[WorldObjectActionEm.idle], true);
    return this.waits.listening((owner, done) => timer.once(delay, owner, () => done()));
  }

  showArriveEff(index: number): void {
    const area = this._roadAreaPoints.at(index);
    if (!area) return;
    // The outline is a flat list of x and y: index 1 is the height of the top corner, 4 and 5 are
    // the bottom corner.
    const [, top, , , x, bottom] = area;
    // How many grids the step is high. An outline two grids high gives 2, and the effect is drawn
    // at twice its size.
    const scale = Math.round((bottom - top) / FakeWorldGridWH.h);
    const side = FakeWorldGridWH.w;
    const effect = clip(ARRIVE_EFFECT, { width: side, height: side }).create();
    this.arriveEffects.add(this.getEffContainer().addChild(effect));
    // Centred on the bottom corner and standing on it; the width and height are unscaled, so the
    // scale is multiplied in.
    effect.setXY(x - effect.width * 0.5 * scale, bottom - effect.height * scale).setScale(scale);
    ResManager.playGMoive(effect, () => {
      // Taken out of the set first, so that clear() does not dispose of it again.
      this.arriveEffects.delete(effect);
      effect.dispose();
    });
  }

  clear(): void {
    // A walk under way hangs on the old waits; a new set is needed for the next board.
    this.waits.abandon();
    this.waits = new Waits();
    for (const node of [...this._drawGrids, ...this.arriveEffects]) node.dispose();
    // Other modes draw figures there.
    const icons = Object.assign(iconLayer(), { zOrder: 0 });
    // play() has laid this layer on the ground, so it returns to its own place among the layers.
    world().root.addChildAt(icons, FakeWorldLayerTypeEm.MapGridIcon);
    this._fightStateIcon?.dispose();
    this._fightStateIcon = undefined;
    this.arriveEffects.clear();
    this._fightPointObjId.clear();
    [this._roadDatas, this._roadAreaPoints, this._drawGrids] = [[], [], []];
    this._curStep = this._runGridCount = 0;
    this._running = false;
    stage.off(NodeEvent.CLICK, this, this.onClickMapCB);
  }

  private serverStep(): number {
    // A step beyond the board counts as its last one. The road must have been read, or the result
    // is -1.
    return Math.min(DC.expeditionData.step, this._roadDatas.length - 1);
  }

  private async heroMove(start: number, end: number): Promise<void> {
    const hero = objects().getFirstHeroObj();
    if (!hero) return;
    for (let at = start + 1; at <= end; at++) {
      const step = at % this._roadDatas.length;
      // A step may span several grids, and he passes the centre of each: two grids give x, y, x,
      // y.
      const path = this._roadDatas[step].flatMap(({ centerPos: { x, y } }) => [x, y]);
      await this.moveAwait(hero, [{ ...this.getMoveData(path), speed: WALK_SPEED }, step]);
      this.onArriveOnePointCB();
      this.dropRewards(step, hero);
      if (step > 0) continue;
      // Back at the start, the new lap's icons replace the dimmed ones before he walks on.
      this.drawBoard();
      await this.waitRefreshGridIcon(hero, LAP_PAUSE_MS);
    }
    await this.waits.seconds(EVENT_SECONDS);
    // onEvtFinished hears this too and frees the board for the next throw.
    E.ins.event(EventName.VQ_ON_RICH_POINT_EVT_FINISHED);
  }

  private onEvtFinished(): void {
    // The event can be sent from elsewhere while he is still walking, and must not end the walk
    // then.
    if (this._runGridCount === 0) this._running = false;
  }

  /** They are in the stock already. */
  private dropRewards(step: number, { x, y }: PointLike): void {
    for (const { cell, reward } of this._rewards) {
      // The rewards of the whole walk come in one list; each falls when its own cell is reached.
      if (cell !== step || !reward) continue;
      const loot = DropMgr.ins.getDropParams(new InventoryAddGS2C().copydata(fromJson(reward)));
      for (const { key, count } of loot) DropMgr.ins.createDropByItemIdAndNum(key, count, { x, y });
    }
  }

  /** The whole board is in view and lit, and the figures on it are small as a game's pieces. */
  private frameBoard(): void {
    const corners = this._roadAreaPoints.flat();
    // The corners are one flat list: even places hold x, odd ones y.
    const [xs, ys] = [0, 1].map((axis) => corners.filter((_, at) => at % 2 === axis));
    const [left, right] = [Math.min(...xs), Math.max(...xs)];
    const scene = world();
    scene.useHeroMove = false;
    scene.lightSprite.ambient = undefined;
    // On a stage of 750 × 1334 the smaller value is 667; less both margins that is 635, so a board
    // 1270 wide is scaled to 0.5.
    scene.setRootScale((Math.min(stage.width, stage.height / 2) - 2 * MARGIN) / (right - left));
    const middle = (Math.min(...ys) + Math.max(...ys)) / 2;
    // HEADROOM is in screen units and is turned into map units: at a scale of 0.5, 75 becomes 150.
    // The scale must therefore be set first.
    scene.moveMapByStagePos((left + right) / 2, middle - HEADROOM / scene.root.scaleX);
    // The scale is multiplied, not set, so this may run only once for each set of figures.
    for (const figure of objects().hasSkinObjs) if (figure.data.move) figure.scale *= PIECE_SCALE;
  }

  /** By the server's lattice, which is new with each lap. */
  private drawBoard(): void {
    for (const icon of this._drawGrids) icon.dispose();
    for (const id of this._fightPointObjId.values()) objects().removeOneObjectById(id);
    this._drawGrids = this._roadDatas.map((grids, step) => {
      // A lattice shorter than the road leaves the remaining steps empty.
      const stepType = DC.expeditionData.lattice[step] ?? eAnabasis.empty;
      const { x, y } = grids[0].centerPos;
      // changeGridAlpha and dimIfSpent read the type from the grids, so it is renewed with each
      // drawing.
      for (const grid of grids) grid.stepType = stepType;
      if (stepType === eAnabasis.fight) {
        const skin = { ...FIGHT_AURA, isEffect: true, zOrder: -1 };
        this._fightPointObjId.set(step, objects().addOneObject({ skin }, x, y, 0).id);
      }
      return iconLayer().addChild(drawStep(stepType)).setXY(x, y);
    });
  }

  private dimIfSpent(step: number): void {
    const [{ stepType }] = this._roadDatas[step];
    // The start and the fights stay lit when he passes them.
    if (stepType !== eAnabasis.start && stepType !== eAnabasis.fight) this.changeGridAlpha(step);
  }

  private showArriveOnePointEff(step: number): void {
    this.showArriveEff(step);
  }

  private getEffContainer(): DisplayNode {
    return world().getLayer(FakeWorldLayerTypeEm.Effect);
  }
}

/**
 * Looked up at each use, because the world is not at hand when the module loads.
 */
const iconLayer = (): DisplayNode => world().getLayer(FakeWorldLayerTypeEm.MapGridIcon);

declare module "../../../../game" {
  interface Game {
    FakePlayRichMgr: typeof FakePlayRichMgr;
  }
}
game.FakePlayRichMgr = FakePlayRichMgr;
