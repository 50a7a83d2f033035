/*
 * Puts the figures of the guild map on their layers and keeps them in step with the data: castle
 * and wonders, camps, events and radar targets, besides the effects on the cells. `begin`
 * subscribes to the changes and draws everything once; after that each event forgets and redraws
 * only what it concerns, or calls `drawAll`. The scene hands in its view through `look` and
 * `enliven` and drives `update`, until `removeAll` ends it. Figures are held under the type and
 * key of their grid cell, so the grid data has to be right before something is drawn or removed.
 * Armies and carts are left to helpers that share one set of travellers.
 */
import {
  clock,
  DisplayNode,
  NodeEvent,
  Picture,
  type PointLike,
  type Rectangle,
  timer,
  UILoader,
} from "../../../../../engine";
import {
  eUnionWonderType,
  FakeSLGFixedGridCFGIdEm,
  FakeSLGGridTypeEm,
  FakeSLGMsgHandleTypeEm,
} from "../../../../message/enums";
import { UIAniEm } from "../../../Enum";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { ResManager } from "../../../manager/ResManager";
import { VQSkinTbl } from "../../../tbl";
import { LocalUtil } from "../../../utils/LocalUtil";
import { VQResUrlEm } from "../../../VQDefines";
import { VQFashionMgr } from "../../VQFashion/VQFashionMgr";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { isRuin } from "../../VQGuildRuinHunt/rules";
import { VQGuildRuinHuntMgr } from "../../VQGuildRuinHunt/VQGuildRuinHuntMgr";
import { wonderSkeleton } from "../../VQGuildWonder/look";
import { VQGuildFightInfoMgr } from "../mgr/VQGuildFightInfoMgr";
import { VQGuildMapObjInfo } from "../mgr/VQGuildMapObjInfo";
import { type Camp, type MapEvent, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { lookOf } from "./looks";
import { MapCars } from "./MapCars";
import { MapFigure } from "./MapFigure";
import { Marches } from "./Marches";
import type { SLGScene } from "./SLGScene";
import { Sights } from "./Sights";
import { Travellers } from "./Travellers";

/** A wonder looks as high as the guild has built it. */
const wonderOf: Partial<Record<FakeSLGFixedGridCFGIdEm, eUnionWonderType>> = {
  [FakeSLGFixedGridCFGIdEm.Wonder1]: eUnionWonderType.jiaoban,
  [FakeSLGFixedGridCFGIdEm.Wonder2]: eUnionWonderType.shakemoney,
  [FakeSLGFixedGridCFGIdEm.Wonder3]: eUnionWonderType.zhangcai,
  [FakeSLGFixedGridCFGIdEm.Wonder4]: eUnionWonderType.other,
};

/** So many figures move, those nearest to the middle of the screen: more cannot be looked at. */
const MOST_ALIVE = 3;
/**
 * Counted in frames: the choice of who moves is made on one frame out of twenty, as it measures
 * and sorts all the figures shown.
 */
const ENLIVEN_FRAMES = 20;
const CAMP_PATCH = { width: 330, height: 196 };
/** Light around the tent in its new place. */
const CAMP_MOVE = { scale: 0.5, ms: 800 };
const { Camp: CampCell, Event, Radar, Block, None } = FakeSLGGridTypeEm;

const { Move, Remove } = FakeSLGMsgHandleTypeEm;
const { SandWorm } = FakeSLGFixedGridCFGIdEm;

/**
 * The number of the kind is the first part of an effect's key, so the two kinds can lie on the
 * same cell without replacing each other.
 */
export enum FakePlaySLGEffType {
  Click,
  EvtAppear,
}
const { Click, EvtAppear } = FakePlaySLGEffType;

/** What stands and moves on the guild map, but for the marks above it. */
export class FakePlaySLGObjMgr {
  private readonly travellers: Travellers;
  private readonly marches: Marches;
  private readonly cars: MapCars;
  /** By the kind and the key of their cells. */
  private readonly _skObjs = new Sights<MapFigure>();
  /** The trodden ground under the tents. */
  private readonly patches = new Sights<Picture>();
  /**
   * By `type index`, which allows one effect of a kind on a cell. An effect is entered before its
   * picture has loaded, so that it can be dropped while it is still loading.
   */
  private readonly _mapEffects = new Map<string, DisplayNode>();
  /**
   * A cell of the map, or 0 as long as none was chosen.
   */
  private _lastRadarShowIndex = 0;
  /**
   * How the sandworm was drawn last. It is compared with `wormPose` after each change of an event,
   * so that the worm is drawn anew only when it wakes or falls asleep.
   */
  private shownPose: UIAniEm | undefined;

  constructor(private readonly _slgMgr: SLGScene) {
    // Marches and carts put their travellers into this one set. That is why a single call to it
    // moves them, finds one under a finger or hides the lines.
    this.travellers = new Travellers(_slgMgr);
    this.marches = new Marches(_slgMgr, this.travellers);
    this.cars = new MapCars(_slgMgr, this.travellers);
  }

  begin(): void {
    E.ins
      .on(EventName.VQ_SLG_CAMP_STATE_CHANGE, this, (change, _, camp) => {
        // The old tent goes first, whatever the change is: a removed camp needs no more than that,
        // and any other is drawn again from its new data.
        this.forget(CampCell, camp.username);
        if (change === Remove) return;
        this.addUnionCampsiteObj(camp);
        // The cart comes out of the tent.
        this.cars.redraw(camp.username);
        const isOwnMove = change === Move && camp.username === DC.selfVo.username;
        if (isOwnMove) game.FakePlaySLGMgr?.ins.setSelfCampVisible(true, true);
      })
      .on(EventName.VQ_SLG_EVT_STATE_CHANGE, this, (change, event) => {
        // The event itself does not tell whether the radar found it; only the radar's own data
        // does. It is forgotten under both kinds, so that no figure is left if it was drawn as the
        // other one.
        const isRadar = VQGuildSLGDataMgr.ins.getUnionSLGRadarData(event.guid) !== undefined;
        for (const kind of [Event, Radar]) this.forget(kind, event.guid);
        if (change !== Remove) this.addEvent(event, isRadar ? Radar : Event);
        if (this.shownPose !== this.wormPose) this.addFixedObjByCfgId(SandWorm);
      })
      .on(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, this, (change, army) =>
        this.marches.onChange(change, army),
      )
      .on(EventName.VQ_SLG_GET_SLGINFO_SUCCESS, this, this.drawAll)
      .on(EventName.VQ_GUILD_WONDER_DATA_REFRESH, this, (isLevelUp: boolean) => {
        // Only a new level changes how a wonder looks; other news about wonders leaves the figures
        // as they are.
        if (isLevelUp) this.drawAll();
      })
      .on(EventName.VQ_SLG_CAR_CHANGE, this, () => this.cars.addCars())
      .on(EventName.VQ_SLG_MEMBER_SKIN_CHANGE, this, this.guildMemberSkinChange)
      .on(EventName.VQ_GUILD_MEMBER_NICKNAME_CHANGE, this, (userName) => {
        this.redrawOnWay(userName);
        this.cars.addCars();
      })
      .on(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT, this, () => this.clearMapEffectsByType())
      .on(EventName.VQ_GUILD_FIGHT_INFO_CHANGE, this, (guids: string[]) =>
        this.removeRadarReward(guids),
      );
    for (const event of [
      EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH,
      EventName.VQ_GUILD_WONDER_HANGUP_CAR_REFRESH,
    ])
      E.ins.on(event, this, () => this.cars.onWonderCarDataChangeCB());
    const { username } = VQGuildSLGDataMgr.ins.selfCampData ?? {};
    // Kept on the device under the name of the camp's owner, as text, and hence turned back into a
    // number.
    this._lastRadarShowIndex = Number(LocalUtil.getAnyLocal(`${username}radarShowIndex`) ?? 0);
    this.drawAll();
  }

  /**
   * To be called with the part of the map that is on the screen. Each holder gets the same
   * rectangle, so tents, their ground, carts and armies agree on what is in view.
   */
  look(view: Rectangle): void {
    this._skObjs.look(view);
    this.patches.look(view);
    this.cars.mirage.look(view);
    this.travellers.look(view);
  }

  /** Chooses who moves, now and then. */
  enliven({ x, y, width, height }: Rectangle): void {
    if (clock.frameCount % ENLIVEN_FRAMES > 0) return;
    const [middleX, middleY] = [x + width / 2, y + height / 2];
    // Only figures that are shown take part. With four of them 40, 90, 120 and 300 away from the
    // middle, the first three live and the fourth stands still until a later choice.
    const near = [...this._skObjs.shown()].map(([, figure]) => ({
      figure,
      far: Math.hypot(figure.x - middleX, figure.y - middleY),
    }));
    near.sort((a, b) => a.far - b.far);
    near.forEach(({ figure }, at) => (figure.lives = at < MOST_ALIVE));
  }

  update(): void {
    this.travellers.update();
  }

  /**
   * Ends everything that `begin` started. Listeners and timers go first, so that no late event
   * draws into holders that are closed already.
   */
  removeAll(): void {
    E.ins.offAllCaller(this);
    timer.clearAll(this);
    this._skObjs.close();
    this.patches.close();
    this.cars.clear();
    this.travellers.clear();
    for (const effect of this._mapEffects.values()) effect.dispose();
    this._mapEffects.clear();
    this._lastRadarShowIndex = 0;
  }

  /** The radar target that he has chosen last. */
  get lastRadarShowIndex(): number {
    return this._lastRadarShowIndex;
  }

  // Figures.

  addFixedObjByCfgId(cfgId: FakeSLGFixedGridCFGIdEm): void {
    // Gives up silently when the table has no skeleton for the place or the map has no cells for
    // it.
    const { ins } = VQGuildSLGDataMgr;
    const row = ins.getFixedAreaCFG(cfgId);
    const area = ins.getAreaByPoint(ins.getFixedResPoint(cfgId));
    if (!row?.spine_res || !area) return;
    const [x = 0, y = 0] = row.offset ?? [];
    // The level of a wonder is known for the player's own guild only; on another guild's map the
    // skeleton from the table is used.
    const isOwnWonder = cfgId in wonderOf && ins.checkCurGuildIsSelfGuild();
    const url = isOwnWonder
      ? wonderSkeleton(wonderOf[cfgId]!)
      : VQResUrlEm.slgSpine + row.spine_res;
    // The pose is noted in the same step in which it is handed over, since the listener for events
    // relies on `shownPose` being what is on the map.
    const pose = cfgId === SandWorm ? (this.shownPose = this.wormPose) : undefined;
    this.addObjSkStyleToMap(url, area, x, y, row.scale ?? 1, pose);
  }

  /** Outside its hour the sandworm sleeps. */
  private get wormPose(): UIAniEm {
    const { ins } = VQGuildSLGDataMgr;
    const home = ins.getFixedResPoint(SandWorm);
    // The worm is awake as long as any event has the worm's own cell as its point.
    return ins.events.some(({ point }) => point === home) ? UIAniEm.Idle : UIAniEm.Idle5;
  }

  addUnionCampsiteObj({ point, username }: Camp): void {
    const { ins } = VQGuildSLGDataMgr;
    // Nothing is drawn for a camp without cells, for somebody who is not among the known members,
    // or without a tent to wear.
    const area = ins.getAreaByPoint(point);
    const member = ins.getGuildUnionUserData(username);
    const tent = member && VQFashionMgr.ins.getNowWearTent(member);
    if (!area || !tent) return;
    const skin = VQSkinTbl.getCfg(Number(tent.skin))?.res ?? tent.skin;
    // The sheet names its way down first.
    const [y = 0, x = 0] = tent.offset ?? [];
    this.addObjSkStyleToMap(`${VQResUrlEm.slgSpine}${skin}`, area, x, y, tent.campscale ?? 1);
    const middle = this._slgMgr.middleOf(point);
    const patch = username === DC.selfVo.username ? "campOwn" : "camp";
    if (!middle) return;
    // The key has to be built like the one in `addObjSkStyleToMap`, because `forget` removes tent
    // and ground with one key. The patch is put in at index 0 of its layer, so that it lies below
    // the effects there.
    this.patches.put(`${CampCell} ${username}`, middle.x, middle.y, () => {
      const picture = new Picture(`${VQResUrlEm.slgResIcon}${patch}.png`);
      picture.anchorX = picture.anchorY = 0.5;
      picture.setSize(CAMP_PATCH.width, CAMP_PATCH.height);
      return this._slgMgr.ground1.addChildAt(picture, 0).setXY(middle.x, middle.y);
    });
  }

  /** Takes away what stands at a cell. */
  removeObjStyle(point: number): void {
    // Type and key are read from the grid, so this works only while the cell still names what is
    // to be taken away.
    const cell = VQGuildSLGDataMgr.ins.getMapGridDataByPoint(point);
    if (cell) this.forget(cell.type, cell.key);
  }

  setObjVis(point: number, vis: boolean): void {
    const cell = VQGuildSLGDataMgr.ins.getMapGridDataByPoint(point);
    const figure = cell && this._skObjs.get(`${cell.type} ${cell.key}`);
    if (figure) figure.visible = vis;
  }

  /** None while it is not on the map. */
  getArmyPos(userName: string, tagGuid: string): [x: number, y: number] | null {
    return this.marches.getArmyPos(userName, tagGuid);
  }

  setAllLinesVis(vis: boolean): void {
    this.travellers.showLines(vis);
  }

  /** The own cell of the foremost figure that is drawn at a place of the map. */
  pointAt({ x, y }: PointLike): number | undefined {
    let foremost: MapFigure | undefined;
    for (const [, figure] of this._skObjs.shown()) {
      const [halfWidth, height] = figure.tapBox;
      const isHit =
        figure.visible &&
        Math.abs(x - figure.x) < halfWidth &&
        y < figure.y &&
        y > figure.y - height;
      if (isHit && (!foremost || figure.y > foremost.y)) foremost = figure;
    }
    return foremost?.point;
  }

  /** Who is on his way there. */
  userAt(at: PointLike): string | undefined {
    return this.travellers.userAt(at);
  }

  // Effects.

  onClickMap(index: number): void {
    const cell = VQGuildSLGDataMgr.ins.getMapGridDataByPoint(index);
    if (!cell) return;
    const pkgName = cell.type === Block ? "VQEffectSelectRed" : "VQEffectSelectBlue";
    // One cell at a time is marked: the earlier mark goes before the new one is made.
    this.clearMapEffectsByType(Click);
    this.createEffByIndex(Click, index, pkgName, "Effect");
    if (cell.type === Radar) this.onClickRadarCB(index);
  }

  /** On a cell, or on all cells of what stands there. */
  createEffByIndex(
    type: FakePlaySLGEffType,
    index: number,
    pkgName: string,
    effName: string,
    fkScale = 1,
  ): void {
    const { ins } = VQGuildSLGDataMgr;
    const area = ins.getAreaByPoint(index);
    // A larger square is anchored at its last cell, as the figures are, and a single cell at
    // itself.
    const cell = this._slgMgr.mapGridDatas[area && area.length > 1 ? area.at(-1)! : index];
    if (!area || !cell) return;
    // The root of the number of cells is the side of the square: four cells give 2, and with an
    // `fkScale` of 0.5 the effect has scale 1.
    const scale = Math.sqrt(area.length) * fkScale;
    this.showSomeMapEffect(type, index, pkgName, effName, cell.x, cell.y + ins.gridH, scale);
  }

  showSomeMapEffect(
    type: FakePlaySLGEffType,
    index: number,
    packageName: string,
    effName: string,
    x: number,
    y: number,
    scale: number,
  ): void {
    const key = `${type} ${index}`;
    this.dropEffect(key);
    // The stand carries the place on the map, while the loader inside is shifted and scaled, so
    // that a change of its size never touches the place.
    const stand = new DisplayNode();
    const loader = stand.addChild(new UILoader());
    loader.touchable = false;
    loader.setScale(scale); // its own scale keeps the picture sharp
    this._mapEffects.set(key, stand);
    // It stands on the middle of its lower edge, whatever its size turns out to be.
    const place = () => void loader.setXY((-loader.width * scale) / 2, -loader.height * scale);
    // The size is known only with the picture, and may change after that. A loader of 100 by 60 at
    // scale 2 is set to -100, -120, which puts the middle of its lower edge on the stand.
    loader.on(NodeEvent.RESIZE, this, place);
    ResManager.getFguiRes(loader, packageName, effName, () => {
      // By the time the picture has come, the map may have been left, or the effect dropped or
      // replaced; then nothing is added.
      if (!this._slgMgr.running || stand.isDisposed) return;
      place();
      const layer = type === EvtAppear ? this._slgMgr.ground3 : this._slgMgr.ground1;
      layer.addChild(stand).setXY(x, y);
    });
  }

  clearMapEffectsByType(type = Click): void {
    // The blank after the type belongs to the prefix: without it, a type 1 would also match the
    // keys of a type 10.
    for (const key of [...this._mapEffects.keys()])
      if (key.startsWith(`${type} `)) this.dropEffect(key);
  }

  clearMapEffectsByTypeAndIndex(type = Click, index: number): void {
    this.dropEffect(`${type} ${index}`);
  }

  removeEvtOrRadarAppearEff(index: number): void {
    this.clearMapEffectsByTypeAndIndex(EvtAppear, index);
  }

  showMoveCampEff(): void {
    const { point = 0 } = VQGuildSLGDataMgr.ins.selfCampData ?? {};
    this.createEffByIndex(EvtAppear, point, "VQEffectCampMove", "Effect", CAMP_MOVE.scale);
    // The timer is bound to this object, so `removeAll` cancels it. The point is remembered from
    // the start, so the light goes out where it was lit even if the camp has moved on.
    timer.once(CAMP_MOVE.ms, this, () => this.removeEvtOrRadarAppearEff(point));
  }

  // Radar events and reports.

  /** The target that the player has chosen last stays marked, also after a restart. */
  onClickRadarCB(point: number): void {
    // The old arrow goes off before the new one comes on. The other way round, a second tap on the
    // same target would end with no arrow at all.
    VQGuildMapObjInfo.ins.showArrowEff(false, this._lastRadarShowIndex);
    VQGuildMapObjInfo.ins.showArrowEff(true, point);
    this._lastRadarShowIndex = point;
    const { username } = VQGuildSLGDataMgr.ins.selfCampData ?? {};
    if (username) LocalUtil.setAnyLocal(`${username}radarShowIndex`, String(point));
  }

  /**
   * Clears away the targets whose reports are named. A guid without a report among those held is
   * skipped.
   */
  removeRadarReward(datas: readonly string[]): void {
    E.ins.event(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT);
    const held = VQGuildFightInfoMgr.ins.getInfos(true);
    for (const guid of datas) {
      const report = held.find((info) => info.guid === guid);
      if (!report) continue;
      const { point, eventGuid } = report;
      E.ins.event(EventName.VQ_SLG_MAP_EVT_OR_RADAR_POINT_DELETE, point);
      // Something else may have come to stand there since.
      if (VQGuildSLGDataMgr.ins.getMapGridDataByPoint(point)?.key !== eventGuid) continue;
      // The figure has to go before the cell is emptied, because `removeObjStyle` finds it by the
      // type and key that the cell still holds.
      this.removeObjStyle(point);
      VQGuildSLGDataMgr.ins.setGridData(None, point, "");
    }
  }

  guildMemberSkinChange(userName: string, isTentChange: boolean): void {
    const camp = VQGuildSLGDataMgr.ins.getUnionCampsiteData(userName);
    // A new tent concerns the camp alone, any other change of clothes only those under way.
    // Without a camp on record a new tent changes nothing here.
    if (!isTentChange) this.redrawOnWay(userName);
    else if (camp) this.addUnionCampsiteObj(camp);
  }

  /** His cart and his armies, with his name and his clothes as they are now. */
  private redrawOnWay(userName: string): void {
    this.cars.redraw(userName);
    this.marches.redraw(userName);
  }

  /**
   * Starts over with figures and patches, then draws what the data holds now. Fixed places come
   * first, then camps, events, armies and carts.
   */
  private drawAll(): void {
    const { ins } = VQGuildSLGDataMgr;
    this._skObjs.clear();
    this.patches.clear();
    const { Castle, Escort } = FakeSLGFixedGridCFGIdEm;
    // Counts through the enum from Castle to Escort, so a fixed place is drawn here only if its
    // number lies between these two.
    for (let id: number = Castle; id <= Escort; id++) this.addFixedObjByCfgId(id);
    for (const camp of Object.values(ins._unionCampsiteDataMap[ins.curGuildId] ?? {}))
      this.addUnionCampsiteObj(camp);
    for (const event of ins.events) this.addEvent(event, Event);
    // The radar's finds belong to the player's own guild, and would stand on wrong cells on the
    // map of another.
    if (ins.checkCurGuildIsSelfGuild())
      for (const event of Object.values(ins._radarEventMap)) this.addEvent(event, Radar);
    this.marches.drawAll();
    this.cars.addCars();
    this.cars.initWonderCars();
  }

  private addEvent(event: MapEvent, kind: typeof Event | typeof Radar): void {
    const { ins } = VQGuildSLGDataMgr;
    const area = ins.getAreaByPoint(event.point);
    const look = lookOf(event, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    // The cell must still name this event. If something else has taken the place, a figure drawn
    // now would get that other one's key.
    const isThere = ins.getMapGridDataByPoint(event.point)?.key === event.guid;
    const isHidden = isRuin(event) && !VQGuildRuinHuntMgr.ins.checkRuinEvtVis(event);
    // What cannot or must not be seen is also forgotten, so an event that has died or become
    // hidden loses the figure it had.
    if (!area || !look || !isThere || event.isDie || isHidden) return this.forget(kind, event.guid);
    const [x, y] = look.offset;
    this.addObjSkStyleToMap(look.url, area, x, y, look.scale);
  }

  /** On the lower corner of the last of its cells. */
  private addObjSkStyleToMap(
    url: string,
    area: readonly number[],
    xOffset: number,
    yOffset: number,
    scale: number,
    pose?: UIAniEm,
  ): void {
    const { ins } = VQGuildSLGDataMgr;
    // The first cell tells whose figure it is and is the one that a tap reports; the last one
    // gives the place to stand on.
    const [serverPoint, addToPoint] = [area[0], area.at(-1)!];
    const anchor = this._slgMgr.mapGridDatas[addToPoint];
    const cell = ins.getMapGridDataByPoint(serverPoint);
    if (!anchor || !cell) return;
    const [x, y] = [anchor.x + xOffset, anchor.y + ins.gridH + yOffset];
    // The key comes from the grid and not from the caller, so the cell has to be filled in before
    // the figure is drawn.
    this._skObjs.put(`${cell.type} ${cell.key}`, x, y, () => {
      const figure = new MapFigure(serverPoint, url, scale, Math.sqrt(area.length), pose);
      const isOwnCamp = serverPoint === ins.selfCampData?.point;
      figure.visible = !(isOwnCamp && game.FakePlaySLGMgr?.ins.isCampHidden);
      // Whoever stands further down is drawn in front. `pointAt` compares the same `y`, so a tap
      // meets the figure that is seen.
      figure.zOrder = y;
      return this._slgMgr.figures.addChild(figure).setXY(x, y);
    });
  }

  /**
   * Tents and their ground share a key. For kinds that have no patch the second removal finds
   * nothing.
   */
  private forget(kind: FakeSLGGridTypeEm, key: string): void {
    this._skObjs.remove(`${kind} ${key}`);
    this.patches.remove(`${kind} ${key}`);
  }

  private dropEffect(key: string): void {
    this._mapEffects.get(key)?.dispose();
    this._mapEffects.delete(key);
  }
}

/**
 * Adds the event to the list of payloads, so that its sender and its listeners are checked for a
 * single point.
 */
declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_SLG_MAP_EVT_OR_RADAR_POINT_DELETE]: [point: number];
  }
}
