import {
  type Callback,
  clamp,
  DisplayNode,
  type PointLike,
  Rectangle,
  runCallback,
  type Skeleton,
  SkeletonEvent,
  stage,
  timer,
} from "../../../../../../engine";
import { inTurn } from "../../../../../../engine/host/turns";
import { zvCfg } from "../../../../../cfg/zvCfg";
import { FakeSLGFixedGridCFGIdEm, SoundEnum } from "../../../../../message/enums";
import { game } from "../../../../game";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { LayerManager } from "../../../../manager/LayerManager";
import { SoundUtils } from "../../../../manager/SoundUtils";
import { single } from "../../../../single";
import { VQGuildWorldMapTbl, VQGuildWorldSettingTbl } from "../../../../tbl";
import { VQResUrlEm } from "../../../../VQDefines";
import { SLGArmyMgr } from "../../../VQGuildWorld/mgr/SLGArmyMgr";
import { VQGuildMapObjInfo } from "../../../VQGuildWorld/mgr/VQGuildMapObjInfo";
import { VQGuildSLGDataMgr } from "../../../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { type GuildMap, gridDataOf, type MapGridData } from "../../../VQGuildWorld/rules/grid";
import { getVerPoint1, keptInside } from "../../../VQGuildWorld/scene/bounds";
import { FakePlaySLGObjMgr } from "../../../VQGuildWorld/scene/FakePlaySLGObjMgr";
import { MapTouch } from "../../../VQGuildWorld/scene/MapTouch";
import { MistBorder } from "../../../VQGuildWorld/scene/MistBorder";
import { FakeSomeCloudXiuXiu } from "../../../VQGuildWorld/scene/FakeSomeCloudXiuXiu";
import type { SLGScene } from "../../../VQGuildWorld/scene/SLGScene";
import { openCellTip } from "../../../VQGuildWorld/tips/openCellTip";
import { OtherPlayerMgr } from "../../../VQOtherPlayer/OtherPlayerMgr";
import { FakeWorldLayerTypeEm } from "../../FakeWorldDefines";
import { type Crossing, lineIntersect } from "../../map/lines";
import { tricks, world } from "../../scope";
import { Abandoned } from "../../script/Waits";
import { abandonable } from "../abandonable";
import { FakeWorldResMgr } from "../FakeWorldResMgr";

/** What lies under the tents, below `slgResIcon`. */
const GRID_ICONS = ["campOwn", "camp"] as const;

/** Map pixels a second of a slow move of the camera. */
const FOCUS_SPEED = 5000;
/** Touches come back so long after the time that was asked for. */
const FOCUS_REST_SECONDS = 0.1;
const DEFAULT_SECONDS = 0.5;
/**
 * What comes into view is hung in so far ahead, and many at a time, since each time all that stands
 * there is batched anew: as far as the map moves in so many frames, within limits.
 */
const AHEAD = { frames: 14, least: 96, most: 480 };
/** Map pixels a frame. Faster than that nobody sees who on the map moves his limbs. */
const CALM_SPEED = 8;
/** So much of the view's height comes first while the map is made. */
const MIDDLE = 0.4;
/** A share of the screen: below it lie the tips. */
const TIP_TOP = 0.42;
/** So far from its sides the screen is full of entrances; beside them half a tent finds room. */
const ENTRANCES = 240;

interface FocusMove {
  spx: number;
  spy: number;
  epx: number;
  epy: number;
  dura: number;
  total: number;
}

/** The play mode of the guild's world: its map, the camera over it, and the taps on it. */
export class FakePlaySLGMgr implements SLGScene {
  static get ins(): FakePlaySLGMgr {
    return single(FakePlaySLGMgr);
  }

  /** The cells of the shown map, by point. */
  mapGridDatas: Record<number, MapGridData | undefined> = {};
  readonly objMgr = new FakePlaySLGObjMgr(this);
  readonly cloudMgr = new FakeSomeCloudXiuXiu(this);
  /** The zoom of an animated zoom that names none. */
  readonly defaultScale = 0.8;
  _curScale = this.defaultScale;

  private _running = false;
  private readonly touch = new MapTouch(this);
  private readonly border = new MistBorder();
  /** The corners of the playable area in map pixels; the middle of the screen stays inside. */
  private area: number[] = [];
  private _startScale = 1;
  private _offsetScale = 0;
  private _totalScaleDura = 0;
  private _curScaleDura = 0;
  private _updataSomeMapPosData: FocusMove | null = null;
  /** The cell of the own camp while it is hidden. */
  private _campPoint = 0;
  private _reject: (() => void) | null = null;
  private layers: DisplayNode[] = [];
  private readonly view = new Rectangle();
  /** All that stands in it is there. */
  private readonly seen = new Rectangle();

  constructor() {
    this.hearGuide();
  }

  /** From the end of `play` to `clear`. */
  get running(): boolean {
    return this._running;
  }

  /** On the ground, below all that stands there. */
  get ground1(): DisplayNode {
    return this.layers[0];
  }

  get lineLayer(): DisplayNode {
    return this.layers[1];
  }

  get figures(): DisplayNode {
    return this.layers[2];
  }

  get userStyleLayer(): DisplayNode {
    return this.layers[3];
  }

  /** Above all figures. */
  get ground3(): DisplayNode {
    return this.layers[4];
  }

  /** The own camp is hidden. */
  get isCampHidden(): boolean {
    return this._campPoint !== 0;
  }

  // The mode.

  async play(): Promise<void> {
    const { mapId } = VQGuildSLGDataMgr.ins;
    const row = VQGuildWorldMapTbl.getCfg(mapId);
    if (!row) throw new Error(`There is no guild map ${mapId}`);
    const scene = world();
    scene.clearAllRooms();
    await scene.vqMapMgr.loadMapFiles([[mapId, `slg/${row.file}.json`]], scene.lightSprite);
    scene.addOneRoom(mapId);
    this.initGridInfos(mapId);
    await this.loadGridIcons();
    this.makeLayers();
    this._curScale = this.defaultScale;
    scene.setRootScale(this._curScale);
    const camp = VQGuildSLGDataMgr.ins.selfCampData;
    if (VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild() && camp) this.goMyCamp(0);
    else this.goCastle(0);
    this.border.begin(this.mapCorners(), scene.lightSprite, this.ground3);
    this.objMgr.begin();
    this.touch.begin(LayerManager.fightLayer.mapLayer);
    E.ins
      .on(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, this, (point: number) =>
        // What opens there takes taps as soon as the camera has come.
        this.changeMapPosByPoint(
          point,
          true,
          null,
          Math.min(this.secondsTo(point), DEFAULT_SECONDS),
        ),
      )
      .on(EventName.VQ_SLG_SET_MAP_POS_TO_SANDWORM, this, () =>
        this.goFixed(FakeSLGFixedGridCFGIdEm.SandWorm, DEFAULT_SECONDS),
      )
      .on(EventName.VQ_SLG_CLICK_MAP_GRID, this, ({ point }: MapGridData) =>
        this.onClickMap(point),
      );
    SLGArmyMgr.ins.setMowuState();
    this._running = true;
    E.ins.event(EventName.VQ_SLG_GET_SLG_MAP_INIT_SUCCESS);
    VQGuildMapObjInfo.ins.showMap();
    this.cloudMgr.init(mapId);
    // Behind the cover. On a slow phone each is a task of its own.
    const { ground1 } = this;
    for (const show of [
      () => this.objMgr.look(this.middleOfView()),
      () => this.look(),
      () => scene.drawMiddle(MIDDLE),
      () => scene.setWorldLoaded(),
    ]) {
      const step = () => {
        if (this.ground1 !== ground1) throw new Abandoned();
        show();
      };
      if (stage.canvas) await inTurn("first", step);
      else step();
    }
  }

  update(dt: number): void {
    if (!this._running) return;
    this.touch.update(dt);
    this.setMapScaleToMin(dt);
    this.updateSomeMapPos(dt);
    this.look();
    this.objMgr.update();
    VQGuildMapObjInfo.ins.update(dt);
    this.cloudMgr.updateBiBi(dt);
  }

  clear(): void {
    this._running = false;
    const icons = world().getLayer(FakeWorldLayerTypeEm.MapGridIcon);
    icons.graphics.clear();
    this.cloudMgr.clear();
    this.objMgr.removeAll();
    this.border.clear();
    VQGuildMapObjInfo.ins.clear();
    for (const layer of this.layers.splice(0)) layer.dispose();
    icons.removeChildren(true);
    this.touch.end();
    E.ins.offAllCaller(this);
    timer.clearAll(this);
    this.hearGuide();
    SLGArmyMgr.ins.isMowuFighting = false;
    if (this._reject) stage.input.enabled = true;
    this._updataSomeMapPosData = null;
    this._offsetScale = 0;
    this._reject?.();
    this._reject = null;
    this._campPoint = 0;
    this.mapGridDatas = {};
    this.view.setTo(0, 0, 0, 0);
    this.seen.setTo(0, 0, 0, 0);
  }

  // The grid.

  initGridInfos(guildWorldMapId: GuildMap): void {
    this.mapGridDatas = {};
    const { areastartpoint: [left, top] = [0, 0], mapgrid: [columns, rows] = [0, 0] } =
      VQGuildWorldSettingTbl.getCfg(guildWorldMapId) ?? {};
    const [right, bottom] = [left + columns, top + rows];
    this.initMapRect([left, top, right, top, right, bottom, left, bottom]);
    for (let point = 1; point <= columns * rows; point++)
      this.mapGridDatas[point] = gridDataOf(point, guildWorldMapId);
  }

  /** Four corners in cells. */
  initMapRect(area: readonly number[]): void {
    this.area = [0, 2, 4, 6].flatMap((at) => {
      const { x, y } = world().vqMapMgr.getPosByTileGridXY(area[at], area[at + 1]);
      return [x, y];
    });
  }

  /** A picture that stays away is no reason to turn back. */
  async loadGridIcons(): Promise<void> {
    const { promise, reject } = FakeWorldResMgr.loadLotFiles(
      GRID_ICONS.map((icon) => `${VQResUrlEm.slgResIcon}${icon}.png`),
    );
    tricks().refreshWait.push(reject);
    await promise;
  }

  /** From map pixels to the stage. None while no map stands. */
  stagePosOf(x: number, y: number): [x: number, y: number] | null {
    if (!this._running) return null;
    const at = this.ground1.localToGlobal(x, y);
    return [at.x, at.y];
  }

  // The camera.

  beginMapScale(scale: number, dura = 0): void {
    const target = Number.isNaN(scale) ? this.defaultScale : scale;
    this._startScale = this._curScale;
    this._offsetScale = target - this._curScale;
    this._totalScaleDura = dura || DEFAULT_SECONDS;
    this._curScaleDura = 0;
  }

  refreshMapScale(): void {
    const [min, max] = zvCfg.GUILD_MAP_SCALE_RANGE;
    this._curScale = clamp(this._curScale, min, max);
    world().setRootScale(this._curScale);
    const { pivotX, pivotY } = world().root;
    VQGuildMapObjInfo.ins.refreshContainerPos(pivotX, pivotY, this._curScale);
    E.ins.event(EventName.VQ_SLG_MAP_SCALE, [pivotX, pivotY, this._curScale]);
  }

  zoomAt(scale: number, x: number, y: number): void {
    const { root } = world();
    const [dx, dy] = [x - root.x, y - root.y];
    const point = { x: root.pivotX + dx / this._curScale, y: root.pivotY + dy / this._curScale };
    this._offsetScale = 0;
    this._curScale = scale;
    this.refreshMapScale();
    this.moveMapPos(point.x - dx / this._curScale, point.y - dy / this._curScale);
  }

  moveMapPosByOffset(dx: number, dy: number): void {
    const { pivotX, pivotY } = world().root;
    this._updataSomeMapPosData = null;
    this.moveMapPos(pivotX - dx / this._curScale, pivotY - dy / this._curScale);
  }

  /** Brings a point of the map to the middle of the screen, or the nearest that may be there. */
  moveMapPos(x: number, y: number): void {
    const { root } = world();
    const kept = keptInside({ x, y }, this.area);
    root.setPivot(kept.x, kept.y);
    VQGuildMapObjInfo.ins.refreshContainerPos(kept.x, kept.y, this._curScale);
  }

  async changeMapPosByPoint(
    point: number,
    slow = false,
    cb?: Callback | null,
    dura?: number,
    offsetY = 0,
  ): Promise<void> {
    const cell = this.mapGridDatas[point];
    if (!cell) return;
    const { halfH } = VQGuildSLGDataMgr.ins;
    await this.changeMapPosByPointCB(cell.x, cell.y + halfH + offsetY, slow, cb, dura);
  }

  /** Touches and the callback wait for `dura`, also where the way takes longer. */
  async changeMapPosByPointCB(
    x: number,
    y: number,
    slow = false,
    cb?: Callback | null,
    dura = DEFAULT_SECONDS,
  ): Promise<void> {
    this.touch.stop();
    this._updataSomeMapPosData = null;
    if (!slow) this.moveMapPos(x, y);
    else {
      const { pivotX: spx, pivotY: spy } = world().root;
      const total = Math.hypot(x - spx, y - spy) / FOCUS_SPEED || dura;
      this._updataSomeMapPosData = { spx, spy, epx: x, epy: y, dura: 0, total };
      stage.input.enabled = false;
      try {
        await this.wait(dura + FOCUS_REST_SECONDS);
      } catch {
        return; // the mode has ended, and has given the touches back
      }
      this._reject = null;
      stage.input.enabled = true;
    }
    runCallback(cb);
  }

  /** How long the camera is under way to a cell. */
  secondsTo(point: number): number {
    const { pivotX, pivotY } = world().root;
    const { x, y } = this.mapGridDatas[point] ?? { x: pivotX, y: pivotY };
    return Math.hypot(x - pivotX, y - pivotY) / FOCUS_SPEED;
  }

  goMyCamp(dura: number, handler?: Callback | null): void {
    const camp = VQGuildSLGDataMgr.ins.selfCampData;
    const area = camp && VQGuildSLGDataMgr.ins.getAreaByPoint(camp.point);
    if (area) void this.changeMapPosByPoint(area.at(-1)!, dura !== 0, handler, dura || undefined);
  }

  goCastle(dura: number, handler?: Callback | null): void {
    this.goFixed(FakeSLGFixedGridCFGIdEm.Castle, dura, handler);
  }

  getVerPoint1(point1: PointLike, point2: PointLike, point3: PointLike): PointLike {
    return getVerPoint1(point1, point2, point3);
  }

  lineIntersect(...ends: readonly number[]): Crossing | null {
    return lineIntersect(...ends) ?? null;
  }

  // What stands there.

  /** Moves a cell until the tip at the foot of the screen and the entrances at its sides leave it free. */
  showAboveTip(point: number): void {
    const middle = this._running && this.middleOf(point);
    if (!middle) return;
    const { root } = world();
    // A camera that is under way goes on to where it was sent, and a little further.
    const { epx: x = root.pivotX, epy: y = root.pivotY } = this._updataSomeMapPosData ?? {};
    const end = keptInside({ x, y }, this.area);
    const scale = this._curScale;
    const [left, top] = [root.x + (middle.x - end.x) * scale, root.y + (middle.y - end.y) * scale];
    const below = Math.max(0, top - stage.height * TIP_TOP);
    const aside = left - clamp(left, ENTRANCES, stage.width - ENTRANCES);
    if (below === 0 && aside === 0) return;
    const goal = { x: end.x + aside / scale, y: end.y + below / scale };
    void this.changeMapPosByPointCB(goal.x, goal.y, true, null, 0.2);
  }

  /** As if the player had tapped the cell. */
  onClickMap(point: number): void {
    if (!this._running || !this.mapGridDatas[point]) return;
    this.objMgr.onClickMap(point);
    openCellTip(point);
  }

  /** To a cell, and into it as by a tap. No window stays open over it. */
  leadTo(point: number): void {
    game.JumpView?.clearTheView();
    E.ins.event(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, point);
    this.onClickMap(point);
  }

  /** With all marches. */
  setSelfCampVisible(vis: boolean, showEff: boolean): void {
    const camp = VQGuildSLGDataMgr.ins.selfCampData;
    if (!this._running || !camp) return;
    this._campPoint = vis ? 0 : camp.point;
    this.objMgr.setObjVis(camp.point, vis);
    VQGuildMapObjInfo.ins.setMarkVis(camp.point, vis);
    this.objMgr.setAllLinesVis(vis);
    if (showEff) this.objMgr.showMoveCampEff();
    if (vis) SoundUtils.ins.playSoundById(SoundEnum.VQ_SLG_MOVE_CAMP);
  }

  waitSomeAction(sk: Skeleton | null | undefined, action: string): Promise<void> | undefined {
    if (!sk) return undefined;
    const { promise, reject } = abandonable((done) =>
      sk.once(SkeletonEvent.STOPPED, this, () => done()),
    );
    this._reject = reject;
    sk.play(action, false);
    return promise;
  }

  tapped(x: number, y: number): void {
    if (VQGuildMapObjInfo.ins.followNoticeAt({ x, y })) return;
    const at = this.ground1.globalToLocal(x, y);
    if (VQGuildMapObjInfo.ins.claimAt(at)) return;
    const meant = this.objMgr.pointAt(at) ?? VQGuildMapObjInfo.ins.pointAt(at);
    if (meant) return this.onClickMap(meant);
    const passer = this.objMgr.userAt(at);
    if (passer) return OtherPlayerMgr.ins.getOtherInfo(passer);
    const { x: tX, y: tY } = world().vqMapMgr.getTileGridXYByPos(at.x, at.y);
    const first = this.mapGridDatas[1];
    const [columns, rows] = VQGuildWorldSettingTbl.getCfg(VQGuildSLGDataMgr.ins.mapId)?.mapgrid ?? [
      0, 0,
    ];
    const [column, row] = [Math.floor(tX) - (first?.tX ?? 0), Math.floor(tY) - (first?.tY ?? 0)];
    if (column < 0 || row < 0 || column >= columns || row >= rows) return;
    this.onClickMap(column + row * columns + 1);
  }

  /** The middle of all cells of what stands there. */
  middleOf(point: number): PointLike | undefined {
    const area = VQGuildSLGDataMgr.ins.getAreaByPoint(point);
    const first = area && this.mapGridDatas[area[0]];
    const side = Math.sqrt(area?.length ?? 0);
    return first && { x: first.x, y: first.y + side * VQGuildSLGDataMgr.ins.halfH };
  }

  private goFixed(id: FakeSLGFixedGridCFGIdEm, dura: number, handler?: Callback | null): void {
    const { ins } = VQGuildSLGDataMgr;
    const area = ins.getAreaByPoint(ins.getFixedResPoint(id));
    if (area) void this.changeMapPosByPoint(area.at(-1)!, dura !== 0, handler, dura || undefined);
  }

  /** Of all that is drawn, which is more than the grid. */
  private mapCorners(): PointLike[] {
    const { vqMapMgr } = world();
    const { startTX: left = 0, startTY: top = 0, xGNum = 0, yGNum = 0 } = vqMapMgr.placedRooms[0];
    const [right, bottom] = [left + xGNum, top + yGNum];
    return [
      [left, top],
      [right, top],
      [right, bottom],
      [left, bottom],
    ].map(([x, y]) => vqMapMgr.getPosByTileGridXY(x, y));
  }

  private makeLayers(): void {
    const { MapGridIcon, Effect } = FakeWorldLayerTypeEm;
    this.layers = [MapGridIcon, MapGridIcon, MapGridIcon, Effect, Effect].map((type) =>
      world().getLayer(type).addChild(new DisplayNode()),
    );
    // What comes into view, or moves, leaves the others as they are.
    for (const layer of [this.lineLayer, this.figures, this.userStyleLayer])
      layer.isBatchedApart = true;
  }

  private middleOfView(): Rectangle {
    const { pivotX, pivotY, scaleX } = world().root;
    const [width, height] = [stage.width / scaleX, (stage.height / scaleX) * MIDDLE];
    return new Rectangle(pivotX - width / 2, pivotY - height / 2, width, height);
  }

  /** Tells what can be seen, whenever the view leaves what was told last. */
  private look(): void {
    const { x, y, pivotX, pivotY, scaleX } = world().root;
    const { view, seen } = this;
    const [left, top] = [pivotX - x / scaleX, pivotY - y / scaleX];
    const [movedX, movedY] = [left - view.x, top - view.y];
    view.setTo(left, top, stage.width / scaleX, stage.height / scaleX);
    if (Math.hypot(movedX, movedY) < CALM_SPEED) this.objMgr.enliven(view);
    const isWithin =
      left >= seen.x && top >= seen.y && view.right <= seen.right && view.bottom <= seen.bottom;
    if (isWithin && seen.width < view.width + 2 * AHEAD.most) return;
    const [before, after] = [reachAhead(-movedX), reachAhead(movedX)];
    const [above, below] = [reachAhead(-movedY), reachAhead(movedY)];
    const { width, height } = view;
    seen.setTo(left - before, top - above, width + before + after, height + above + below);
    this.objMgr.look(seen);
    this.border.look(seen);
    VQGuildMapObjInfo.ins.look(seen);
  }

  private setMapScaleToMin(dt: number): void {
    if (this._offsetScale === 0) return;
    if (this._curScaleDura >= this._totalScaleDura) {
      this._offsetScale = 0;
      E.ins.event(EventName.VQ_SLG_MAP_SCALE_END_SCALE);
      return;
    }
    const share = Math.min(1, this._curScaleDura / this._totalScaleDura);
    this._curScale = this._startScale + this._offsetScale * share;
    this._curScaleDura += dt;
    this.refreshMapScale();
  }

  private updateSomeMapPos(dt: number): void {
    const move = this._updataSomeMapPosData;
    if (!move) return;
    const { spx, spy, epx, epy, dura, total } = move;
    const share = clamp(dura / total, 0, 1);
    this.moveMapPos(spx + (epx - spx) * share, spy + (epy - spy) * share);
    if (dura >= total) this._updataSomeMapPosData = null;
    else move.dura += dt;
  }

  /** Fails when the mode ends meanwhile. */
  private wait(seconds: number): Promise<void> {
    const { promise, reject } = abandonable((done) =>
      timer.once(seconds * 1000, this, () => done()),
    );
    this._reject = reject;
    return promise;
  }

  private onGuildGuide(scale: number, dura?: number, handler?: Callback | null): void {
    if (!this._running) return;
    if (handler) E.ins.once(EventName.VQ_SLG_MAP_SCALE_END_SCALE, this, () => runCallback(handler));
    this.beginMapScale(scale, dura);
  }

  private onGuildGuideToSelfCamp(dura: number, handler?: Callback | null): void {
    if (this._running) this.goMyCamp(dura, handler);
  }

  private onGuildGuideToCastle(dura: number, handler?: Callback | null): void {
    if (this._running) this.goCastle(dura, handler);
  }

  private hearGuide(): void {
    E.ins
      .on(EventName.VQ_GUILD_CAMERA_SCALE, this, this.onGuildGuide)
      .on(EventName.VQ_GUILD_CAMERA_MOVE_SELF_CAMP, this, this.onGuildGuideToSelfCamp)
      .on(EventName.VQ_GUILD_CAMERA_MOVE_CASTLE, this, this.onGuildGuideToCastle);
  }
}

/** On the side to which the view has moved so far in a frame. A jump leads nowhere. */
function reachAhead(moved: number): number {
  const { frames, least, most } = AHEAD;
  return moved > most ? least : clamp(moved * frames, least, most);
}

declare module "../../../../game" {
  interface Game {
    FakePlaySLGMgr: typeof FakePlaySLGMgr;
  }
}
game.FakePlaySLGMgr = FakePlaySLGMgr;

declare module "../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_SLG_MAP_SCALE]: [pivotX: number, pivotY: number, scale: number];
    [EventName.VQ_SLG_CLICK_MAP_GRID]: [cell: MapGridData];
    /** These three are the guides'. The handler runs when the camera has arrived. */
    [EventName.VQ_GUILD_CAMERA_SCALE]: [scale: number, dura?: number, handler?: Callback | null];
    [EventName.VQ_GUILD_CAMERA_MOVE_SELF_CAMP]: [dura: number, handler?: Callback | null];
    [EventName.VQ_GUILD_CAMERA_MOVE_CASTLE]: [dura: number, handler?: Callback | null];
  }
}
