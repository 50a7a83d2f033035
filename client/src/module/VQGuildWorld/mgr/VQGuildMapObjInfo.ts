/*
 * Puts names, levels, reward marks and share notices over the guild map, and lets gift chips fly
 * across it. `showMap` lays three layers over the scene; from then on events of the data managers
 * add, replace or remove single marks until `clear` takes listeners, marks and layers away
 * together. What stands on a cell is read from `VQGuildSLGDataMgr`, and waiting rewards from
 * `VQGuildFightInfoMgr`. The camera's moves come in through `refreshContainerPos` and `look`, the
 * passing of time through `update`. Taps come in as places, which are compared with the marks
 * shown, and end in a claim or in the opening of a cell.
 */
import {
  chance,
  clock,
  DisplayNode,
  NodeEvent,
  Picture,
  type PointLike,
  type Rectangle,
  stage,
  tweenMs,
  type UIObject,
} from "../../../../../engine";
import {
  FakeSLGFixedGridCFGIdEm,
  FakeSLGGridTypeEm,
  FakeSLGMsgHandleTypeEm,
  GuildFightInfoActionCode,
  unionSLGType,
} from "../../../../message/enums";
import {
  VQGuildCampName,
  VQGuildMapReward,
  VQGuildRuinPoint,
  VQGuildWorldEvtPoint,
} from "../../../../res/ui/VQGuildWorld";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { single } from "../../../single";
import { VQGuildGiftTbl, VQGuildWorldSettingTbl } from "../../../tbl";
import { VQGuildRuinHuntMgr } from "../../VQGuildRuinHunt/VQGuildRuinHuntMgr";
import { chipsOf } from "../../VQGuildGift/rules";
import { VQGuildGiftMgr } from "../../VQGuildGift/VQGuildGiftMgr";
import { type GuildMap, gridDataOf } from "../rules/grid";
import { levelOf } from "../scene/looks";
import { Sights } from "../scene/Sights";
import { ShareKind, ShareNotices } from "./ShareNotices";
import { VQGuildFightInfoMgr } from "./VQGuildFightInfoMgr";
import {
  type Army,
  type Camp,
  type MapEvent,
  type Rally,
  type SLGGridData,
  VQGuildSLGDataMgr,
} from "./VQGuildSLGDataMgr";

const { Camp: CampCell, Event, Radar } = FakeSLGGridTypeEm;
const { Remove } = FakeSLGMsgHandleTypeEm;
const { ReadAndGetReward } = GuildFightInfoActionCode;

/** `m_c1` of a camp's name. */
const RALLYING = 1;
/**
 * Any other camp has 0. A rally outranks this, so the player's own camp shows `RALLYING` while he
 * leads one.
 */
const OWN = 2;
/** Under the feet of what it tells of. */
const GAP = 6;
/**
 * So often the arrow's movement plays before the arrow hides itself.
 */
const ARROW_TIMES = 10;
/** The horn beside the level of what was shared. */
const HORN = 60;
/** A gift's chips fly to the castle in so many batches. */
const BATCHES = 5;
/**
 * `ms` is the flight of one chip, `apart` the delay between two of a batch, `arc` the greatest
 * lift. In a batch of 3 the chips start after 0, 110 and 220 ms, and the last lands after 1620 ms.
 */
const CHIP = { url: "dynamic/sign/giftPack.png", side: 54, ms: 1400, apart: 110, arc: 260 };

interface GiftFlight {
  /** Chips still to fly, and how many set out at once. */
  chipNum: number;
  onceNum: number;
  /**
   * The wait between two batches, drawn once for a flight, in the unit of the `dt` that `update`
   * gets.
   */
  randomTime: number;
  /**
   * Gathered since the last batch.
   */
  time: number;
}

/** The marks above what stands on the guild map. Like the figures they exist only while they can be seen. */
export class VQGuildMapObjInfo {
  static get ins(): VQGuildMapObjInfo {
    return single(VQGuildMapObjInfo);
  }

  /** By grid point. */
  readonly _objMap = new Sights<UIObject>();
  /**
   * By the giver's user name: a further gift of his joins the flight that is under way.
   */
  readonly _giftMap = new Map<string, GiftFlight>();
  /**
   * By the guid of the report, since news of a fetched or deleted report name nothing else.
   */
  private readonly rewards = new Sights<UIObject>();
  private readonly notices = new ShareNotices();
  /**
   * In this order: marks, flying chips, notices. Empty while no map is shown, so the getters below
   * then give undefined.
   */
  private layers: DisplayNode[] = [];
  /**
   * By grid point, in milliseconds of `clock.now`. Kept apart from the marks, so that a mark made
   * later still finds how much time is left.
   */
  private ruins: Record<number, [endsAt: number, dura: number] | undefined> = {};

  /** It follows the camera: its pixels are the map's. */
  get container(): DisplayNode | undefined {
    return this.layers[0];
  }

  get spriteLayer(): DisplayNode | undefined {
    return this.layers[1];
  }

  /** It stays on the screen. */
  get boxContainer(): DisplayNode | undefined {
    return this.layers[2];
  }

  /** Marks what stands on the shown map, on layers over the scene. */
  showMap(): void {
    const scene = game.FakeWorldMgr?.ins.world.lightSprite;
    if (!scene) return;
    // The layers must be there before `initObj`, which places them and hangs the marks into the
    // first one.
    this.init([0, 1, 2].map(() => scene.addChild(new DisplayNode())));
    const { pivotX, pivotY, scale } = scene.mapRoot ?? { pivotX: 0, pivotY: 0, scale: 1 };
    this.initObj(pivotX, pivotY, scale);
  }

  /**
   * An empty list leaves everything as it was. Otherwise the old state goes first, or each event
   * would be heard twice and the former layers would stay on the scene.
   */
  init(layers: DisplayNode[]): void {
    if (layers.length === 0) return;
    this.clear();
    this.layers = layers;
    for (const layer of layers) {
      // The layers take no touches themselves. What lies under a finger is found by `claimAt`,
      // `pointAt` and `followNoticeAt`.
      layer.mouseEnabled = false;
      layer.isBatchedApart = true;
    }
    stage.on(NodeEvent.UI_RESIZE, this, this.onResize);
    E.ins
      .on(EventName.VQ_SLG_CAMP_STATE_CHANGE, this, this.onCampChange)
      .on(EventName.VQ_SLG_EVT_STATE_CHANGE, this, this.onEventChange)
      .on(EventName.VQ_SLG_GET_SLGINFO_SUCCESS, this, this.addAll)
      .on(EventName.VQ_SLG_MASS_CHANGE, this, this.onMassChangeCB)
      .on(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, this, (_change, { username }: Army) => {
        if (username === DC.selfVo.username) this.renewNotices();
      })
      .on(EventName.VQ_GUILD_ADD_GIFT, this, this.onAddGiftData)
      .on(EventName.VQ_GUILD_FIGHT_INFOS_ADD, this, this.addRewards)
      .on(EventName.VQ_GUILD_FIGHT_INFO_CHANGE, this, (guids: string[]) => {
        // The manager sends this before it drops the reports, so the notices are renewed while
        // these are still in its list; fetched ones already have `isGet` set.
        for (const guid of guids) this.rewards.remove(guid);
        this.renewNotices();
      })
      .on(EventName.VQ_GUILD_MEMBER_NICKNAME_CHANGE, this, this.onMemberNameChangeCB);
  }

  initObj(targetX: number, targetY: number, scale: number): void {
    this.refreshContainerPos(targetX, targetY, scale);
    this.addAll();
    this.setSharePointNotice();
    E.ins.event(EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS);
  }

  /** The point of the map comes to the middle of the screen. */
  refreshContainerPos(x: number, y: number, scale: number): void {
    // The third layer is left out, as it doesn't move with the map. With a stage 750 wide and a
    // scale of 2, what lies 10 map pixels right of `x` appears at 375 + 20 = 395.
    for (const layer of this.layers.slice(0, 2))
      layer
        .setScale(scale)
        .setPivot(x, y)
        .setXY(stage.width / 2, stage.height / 2);
    this.setSharePointNotice();
  }

  /** A phone is unfolded or folded: the same point stays in the middle. */
  private onResize(): void {
    // There is a first layer whenever this is called: `init` stores the layers before it listens,
    // and `clear` stops listening before it disposes of them.
    const { pivotX, pivotY, scaleX } = this.layers[0];
    this.refreshContainerPos(pivotX, pivotY, scaleX);
  }

  /** The notices follow the camera. */
  setSharePointNotice(): void {
    const { container, boxContainer } = this;
    if (!container || !boxContainer) return;
    const middle = { x: container.pivotX, y: container.pivotY };
    this.notices.show(boxContainer, middle, container.scaleX);
  }

  /** Another guild is shown: its scene marks it anew. */
  reopen(): void {
    this.clear();
  }

  look(view: Rectangle): void {
    this._objMap.look(view);
    this.rewards.look(view);
  }

  clear(): void {
    E.ins.offAllCaller(this);
    stage.offAllCaller(this);
    this._objMap.close();
    this.rewards.close();
    this._giftMap.clear();
    this.ruins = {};
    this.notices.clear();
    // `splice` empties the list at once, so the getters give no layer that is being disposed of.
    for (const layer of this.layers.splice(0)) layer.dispose();
  }

  // Rewards that lie on the map, and what was shared.

  /** A tap on the screen goes to the notice that is there. False where there is none. */
  followNoticeAt(place: PointLike): boolean {
    const target = this.notices.targetAt(place);
    if (target) this.goSharePoint(target.point, target.kind);
    return target !== undefined;
  }

  /** Fetches or opens what the mark at a place of the map stands for. False where there is none. */
  claimAt({ x, y }: PointLike): boolean {
    // A mark's `x` and `y` are its upper left corner, and the edges count. `left` widens the
    // field: a mark at 200 with a horn of 60 is hit from 140 on.
    const isHit = (mark: UIObject, left = 0) =>
      x >= mark.x - left && y >= mark.y && x <= mark.x + mark.width && y <= mark.y + mark.height;
    // Rewards are tried before shared events, so they win where both overlap. A hit uses up the
    // tap even if its report is no longer held.
    for (const [guid, mark] of this.rewards.shown()) {
      if (!isHit(mark)) continue;
      const report = VQGuildFightInfoMgr.ins.fightInfos.find((info) => info.guid === guid);
      if (report?.type === unionSLGType.ewaijiangli)
        this.onShareRewardCB(report.eventGuid, report.point);
      else if (report) this.onRadarRewardCB(report.eventGuid);
      return true;
    }
    for (const [point, mark] of this._objMap.shown()) {
      // Names of camps and marks of ruins have no such controller and are passed over.
      if (!("m_isShared" in mark) || !isHit(mark, HORN)) continue;
      if ((mark as VQGuildWorldEvtPoint).m_isShared.selectedIndex === 0) continue;
      const { key } = VQGuildSLGDataMgr.ins.allGridDatas[Number(point)];
      this.onShareMonsterCB(key, Number(point));
      return true;
    }
    return false;
  }

  /** The own cell of what the name or the level at a place of the map belongs to. */
  pointAt({ x, y }: PointLike): number | undefined {
    // Marks are held under the first cell of their object, so the result is that cell even for an
    // object that covers several.
    for (const [point, mark] of this._objMap.shown())
      if (x >= mark.x && y >= mark.y && x <= mark.x + mark.width && y <= mark.y + mark.height)
        return Number(point);
    return undefined;
  }

  /** Somebody has shared a monster there: its reward is fetched, or the cell opened. */
  onShareMonsterCB(key: string, point: number): void {
    this.claimOrOpen(key, point, true);
  }

  onShareRewardCB(key: string, point: number): void {
    this.claimOrOpen(key, point, false);
  }

  onRadarRewardCB(key: string): void {
    const { ins } = VQGuildFightInfoMgr;
    // A lost fight has left a report of the same event in the list.
    const report = ins.getInfos(true).find(({ eventGuid }) => eventGuid === key);
    if (report) ins.requestInfoAction(ReadAndGetReward, report.guid);
  }

  /** Leads the player there, and does what a tap on it would do. */
  goSharePoint(point: number, kind: ShareKind): void {
    const scene = game.FakePlaySLGMgr?.ins;
    // The key is read on arrival, because the cell may have changed on the way. If it is empty by
    // then, the reward is looked for by the point alone.
    const arrived = (): void => {
      this.showArrowEff(true, point);
      const key = VQGuildSLGDataMgr.ins.allGridDatas[point]?.key ?? "";
      if (kind === ShareKind.Monster) this.onShareMonsterCB(key, point);
      else this.onShareRewardCB(key, point);
    };
    void scene?.changeMapPosByPoint(point, true, arrived, scene.secondsTo(point));
  }

  // Changes of single marks.

  setRuinProgressByPoint(point: number, show: boolean, dura = 0): void {
    // With the clock at 5000 and a `dura` of 3000 the end is 8000. A mark that exists is redrawn
    // at once; one made later reads this entry.
    this.ruins[point] = show ? [clock.now + dura, dura] : undefined;
    const mark = this._objMap.get(point);
    if (mark && "m_ruinProgress" in mark) this.showRuin(mark as VQGuildRuinPoint, point);
  }

  setMarkVis(point: number, vis: boolean): void {
    const mark = this._objMap.get(point);
    if (mark) mark.visible = vis;
  }

  /** A rally that somebody has left goes on. */
  onMassChangeCB(_handleType: FakeSLGMsgHandleTypeEm, rally: Rally | undefined): void {
    if (rally) this.onMemberNameChangeCB(rally.massUsername);
  }

  /** In place of the old mark: another name is another width over the same tent. */
  onMemberNameChangeCB(userName: string): void {
    // `addObjByType` makes the mark from the camp's present data, so a new name and a changed
    // rally both come out right. Users without a camp on the shown map are passed over.
    const { ins } = VQGuildSLGDataMgr;
    const camp = ins.getUnionCampsiteData(userName);
    const cell = camp && (ins.allGridDatas[camp.point] as SLGGridData | undefined);
    if (cell) this.addObjByType(cell);
  }

  /** What the radar has found has appeared. */
  radarEffOver({ index }: { index: number }): void {
    game.FakePlaySLGMgr?.ins.objMgr.removeEvtOrRadarAppearEff(index);
    this.showArrowEff(true, index);
    const mark = this._objMap.get(index);
    if (mark && "m_t2" in mark) (mark as VQGuildWorldEvtPoint).m_t2.play();
  }

  showArrowEff(isShow: boolean, index: number): void {
    const mark = this._objMap.get(index);
    if (mark && "m_img_arrow" in mark) pointOut(mark as VQGuildWorldEvtPoint, isShow);
  }

  // Gifts.

  onAddGiftData({ id, username }: { id: number; username: string }): void {
    // A gift that has no row at the guild's present gift level sends no chips.
    if (!VQGuildGiftTbl.getCfgByLvAndItemId(VQGuildGiftMgr.ins.giftLv, id)) return;
    const row = VQGuildWorldSettingTbl.getCfg(1);
    const [least, most] = row?.star_interval ?? [0, 0];
    // A giver whose chips are still leaving keeps his interval and the time already waited.
    const flight = this._giftMap.get(username) ?? {
      ...{ chipNum: 0, onceNum: 0, time: 0 },
      randomTime: chance.between(least, most),
    };
    flight.chipNum += chipsOf(id);
    // 12 chips leave by twos in 6 batches, 13 in 7 with a single one at the end. Of 3 chips the
    // fifth rounds down to 0, which would never use them up, so all 3 leave at once.
    flight.onceNum = Math.floor(flight.chipNum / BATCHES) || flight.chipNum;
    if (flight.chipNum > 0) this._giftMap.set(username, flight);
  }

  update(dt: number): void {
    for (const [username, flight] of this._giftMap) {
      flight.time += dt;
      if (flight.time < flight.randomTime) continue;
      // What was waited beyond the interval is dropped: even a very long `dt` sends one batch for
      // each giver.
      flight.time = 0;
      const count = Math.min(flight.onceNum, flight.chipNum);
      this.fly(username, count);
      flight.chipNum -= count;
      // A `Map` allows an entry to be deleted while it is walked; the other givers still get their
      // turn.
      if (flight.chipNum <= 0) this._giftMap.delete(username);
    }
  }

  /** From the giver's tent to the castle. */
  private fly(username: string, count: number): void {
    const { ins } = VQGuildSLGDataMgr;
    const scene = game.FakePlaySLGMgr?.ins;
    const camp = ins.getUnionCampsiteData(username);
    const [from, to] = [
      camp && scene?.middleOf(camp.point),
      scene?.middleOf(ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Castle)),
    ];
    const layer = this.spriteLayer;
    // Without a tent on the shown map, a scene or a layer nothing flies, yet `update` counts the
    // batch as gone, so chips don't pile up.
    if (!from || !to || !layer) return;
    for (let i = 0; i < count; i++) {
      const chip = layer.addChild(new Picture(CHIP.url)).setSize(CHIP.side, CHIP.side);
      // Until its delay is over a chip has no place on the path and would lie in the layer's
      // corner.
      chip.visible = false;
      const show = (t: number): void => {
        chip.visible = true;
        // Nothing at both ends and 260 at `t` = 0.5. It is subtracted because `y` grows downwards.
        const lift = Math.sin(t * Math.PI) * CHIP.arc;
        chip.setXY(from.x + (to.x - from.x) * t, from.y + (to.y - from.y) * t - lift);
      };
      const onComplete = () => chip.dispose();
      tweenMs.value(0, 1, CHIP.ms, show, { delay: i * CHIP.apart, owner: chip, onComplete });
    }
  }

  private addAll(): void {
    // Only the marks of objects are made anew. Those of rewards stay, and `addRewards` skips the
    // guids that it already has.
    this._objMap.clear();
    const { ins } = VQGuildSLGDataMgr;
    const points = Object.keys(ins.allGridDatas).map(Number);
    for (const point of points.sort((a, b) => a - b)) this.addObjByType(ins.allGridDatas[point]);
    this.addRewards();
  }

  /** On the first of an object's cells. */
  private addObjByType(cell: SLGGridData): void {
    const { ins } = VQGuildSLGDataMgr;
    const area = ins.getAreaByPoint(cell.point);
    // The last cell of the area carries the mark, while the first one gives it its key. Every cell
    // of a large object comes through here, and all but the first are turned away, so it gets one
    // mark.
    const foot = area && gridDataOf(area.at(-1)!, ins.mapId);
    if (!foot || area[0] !== cell.point) return;
    // The mark must be filled in before it gets here, since its width decides where it is centred:
    // 80 wide over a foot at 300, it starts at 260.
    const place = (mark: UIObject): UIObject => {
      this.container?.addChild(mark);
      return mark.setXY(foot.x - mark.width / 2, foot.y + ins.gridH + GAP);
    };
    const put = (make: () => UIObject) =>
      this._objMap.put(cell.point, foot.x, foot.y + ins.gridH, () => place(make()));
    if (cell.type === CampCell) {
      const camp = ins.getUnionCampsiteData(cell.key);
      if (camp) put(() => showCamp(VQGuildCampName.create(), camp));
      return;
    }
    // Fixed objects get no mark, nor do freed cells, which stay in `allGridDatas` with the type
    // `None`.
    if (cell.type !== Event && cell.type !== Radar) return;
    const event = ins.getUnionSLGEventData(cell.key) ?? ins.getUnionSLGRadarData(cell.key);
    if (event?.type === unionSLGType.yiji) {
      if (VQGuildRuinHuntMgr.ins.checkRuinEvtVis(event))
        put(() => this.showRuin(VQGuildRuinPoint.create(), cell.point));
    } else if (event)
      put(() => {
        const mark = showEvent(VQGuildWorldEvtPoint.create(), event);
        // The radar's target that he has chosen last is found again.
        const chosen = game.FakePlaySLGMgr?.ins.objMgr.lastRadarShowIndex;
        if (cell.type === Radar && cell.point === chosen) pointOut(mark, true);
        return mark;
      });
  }

  private addRewards(): void {
    const { ins } = VQGuildSLGDataMgr;
    // The reports are the player's own and their points belong to his guild's map, so on another
    // guild's map they would mark the wrong cells.
    if (!ins.checkCurGuildIsSelfGuild()) return;
    for (const { guid, point } of VQGuildFightInfoMgr.ins.getInfos(true)) {
      const cell = gridDataOf(point, ins.mapId as GuildMap);
      // Skipping what is already marked lets this run again with each batch of new reports.
      if (!cell || this.rewards.has(guid)) continue;
      const [x, y] = [cell.x, cell.y + ins.halfH];
      this.rewards.put(guid, x, y, () => {
        const mark = VQGuildMapReward.create();
        this.container?.addChildAt(mark, 0); // many of them must not hide whose tent is there
        return mark.setXY(x - mark.width / 2, y - mark.height);
      });
    }
    this.renewNotices();
  }

  private renewNotices(): void {
    this.notices.forget();
    this.setSharePointNotice();
  }

  private onCampChange(
    change: FakeSLGMsgHandleTypeEm,
    previousPoint: number,
    { point }: Camp,
  ): void {
    // The old mark goes by the point where the camp was, the new one comes where it is now.
    this._objMap.remove(previousPoint);
    const cell = VQGuildSLGDataMgr.ins.allGridDatas[point];
    if (change !== Remove && cell) this.addObjByType(cell);
  }

  private onEventChange(change: FakeSLGMsgHandleTypeEm, { point, guid }: MapEvent): void {
    const cell = VQGuildSLGDataMgr.ins.allGridDatas[point] as SLGGridData | undefined;
    // If another key is on the cell, something else stands there and its mark is left alone. A
    // freed cell has an empty key and passes, so the mark of what has gone is removed.
    if (cell?.key && cell.key !== guid) return;
    this._objMap.remove(point);
    if (change !== Remove && cell) this.addObjByType(cell);
    this.renewNotices();
  }

  /** Whether a reward of what was shared there waits for him, and in which report. */
  private checkFightInfoCanGet(
    key: string,
    point: number,
    isMonster: boolean,
  ): [canGet: boolean, guid: string] {
    // A shared monster's reward is in a report that isn't private, an extra reward in a private
    // one. An empty key accepts whatever event the report at that point is of.
    const report = VQGuildFightInfoMgr.ins.fightInfos.find(
      (info) =>
        info.point === point &&
        (!key || info.eventGuid === key) &&
        Boolean(info.isPrivate) !== isMonster &&
        !info.isGet &&
        Boolean(info.invStr || info.invStr1),
    );
    // The guid is empty where nothing can be fetched. It must not be passed on then, because
    // `requestInfoAction` takes an empty guid for all reports.
    return [report !== undefined, report?.guid ?? ""];
  }

  private claimOrOpen(key: string, point: number, isMonster: boolean): void {
    const [canGet, guid] = this.checkFightInfoCanGet(key, point, isMonster);
    if (canGet) return void VQGuildFightInfoMgr.ins.requestInfoAction(ReadAndGetReward, guid);
    const cell = game.FakePlaySLGMgr?.ins.mapGridDatas[point];
    if (cell) E.ins.event(EventName.VQ_SLG_CLICK_MAP_GRID, cell);
  }

  private showRuin(mark: VQGuildRuinPoint, point: number): VQGuildRuinPoint {
    // Reckoned from the clock, so a mark made halfway goes on at the right place. With the end at
    // 8000, a `dura` of 3000 and the clock at 6500, 1500 are left: the bar starts at 50 and runs
    // out in 1.5 seconds.
    const [endsAt = 0, dura = 0] = this.ruins[point] ?? [];
    const left = Math.max(0, endsAt - clock.now);
    mark.m_ruinProgressVis.selectedIndex = Number(left > 0);
    mark.m_ruinProgress.max = 100;
    mark.m_ruinProgress.value = dura > 0 ? (left / dura) * 100 : 0;
    if (left > 0) mark.m_ruinProgress.tweenValue(0, left / 1000);
    return mark;
  }
}

function showCamp(mark: VQGuildCampName, { username }: Camp): VQGuildCampName {
  const { ins } = VQGuildSLGDataMgr;
  // The rallies held are those of the own guild, so on another guild's map no camp is shown as
  // rallying.
  const rallies = Object.values(ins.slgMassInfoMap ?? {});
  const isRallying =
    ins.checkCurGuildIsSelfGuild() && rallies.some((one) => one?.massUsername === username);
  mark.m_campName.text = ins.getGuildUnionUserData(username)?.nickname ?? "";
  mark.m_c1.selectedIndex = isRallying ? RALLYING : username === DC.selfVo.username ? OWN : 0;
  return mark;
}

function showEvent(mark: VQGuildWorldEvtPoint, event: MapEvent): VQGuildWorldEvtPoint {
  mark.m_level.title = String(levelOf(event));
  mark.m_isShared.selectedIndex = Number(event.sharedAt > 0);
  return mark;
}

function pointOut({ m_img_arrow, m_t1 }: VQGuildWorldEvtPoint, isShow: boolean): void {
  m_img_arrow.visible = isShow;
  // The arrow hides itself when the movement has played out, so whoever shows it need not take it
  // away.
  if (isShow) m_t1.play(() => (m_img_arrow.visible = false), ARROW_TIMES);
  else m_t1.stop();
}

declare module "../../../game" {
  interface Game {
    VQGuildMapObjInfo: typeof VQGuildMapObjInfo;
  }
}
// `VQGuildSLGDataMgr` reaches the class through `game`. This module imports that one, so an import
// back would close a circle.
game.VQGuildMapObjInfo = VQGuildMapObjInfo;
