import { zvgameconfig } from "../../loginmodule/login/zvgameconfig";
import type { Granted } from "../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../message/commands";
import { CustomIndexEm, enumAdvKey, eShopType } from "../../message/enums";
import { ItemDecomposeMSG } from "../../message/game/BagMsg";
import { ItemGS2C } from "../../message/game/ItemGS2C";
import { ShopBuyMsg } from "../../message/game/ShopMsg";
import { fromJson } from "../../message/json";
import { AdvertPeriod, ADVERT_TICKET } from "../module/adv/rules";
import { FloatEffect } from "../module/floatText/FloatEffect";
import { single } from "../single";
import { AdDailyrewardTbl, AdTbl, VQShopCycleTbl } from "../tbl";
import { MsgLock } from "../tools/MsgLock";
import { dayStart, SECONDS_PER_DAY, timeOfDay, wallClock, weekStart } from "../utils/calendar";
import { DateUtil } from "../utils/DateUitl";
import { SDKUtils } from "../utils/SDKUtils";
import { ServerTime } from "../utils/ServerTime";
import { ask, sendOnce } from "./ask";
import { DC, GSMIns } from "./DataCenter";
import { E } from "./E";
import { EventName } from "./EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "./FGUI";

export enum AdvStatus {
  ToWatch = 0,
  RewardReady = 1,
  LimitReached = 2,
}

/** When the adverts of one key were watched, in server seconds. It is kept in the custom data. */
export class AdvMsg {
  id = 0;
  times: number[] = [];

  init(id: number): this {
    return Object.assign(this, { id, times: [] });
  }

  copydata({ id = 0, times = [] }: Partial<AdvMsg>): this {
    return Object.assign(this, { id, times: [...times] });
  }
}

/** An advert as it stands, or one of the rewards that it leads to. */
export class AdvData {
  constructor(
    readonly info: AdvMsg,
    private readonly row: AdTbl,
    readonly adRewardtbl?: AdDailyrewardTbl,
  ) {}

  getAdTbl(_isNext: boolean): AdTbl {
    return this.row;
  }

  /** How often in the running period. */
  get watched(): number {
    const from = periodStart(this.row.limit_type);
    return this.info.times.filter((time) => time >= from).length;
  }

  getStatus(): AdvStatus {
    const { row, adRewardtbl, watched } = this;
    if (adRewardtbl) {
      if (AdvManager.ins.claimedToday.includes(adRewardtbl.id)) return AdvStatus.LimitReached;
      return watched >= adRewardtbl.ad_val ? AdvStatus.RewardReady : AdvStatus.ToWatch;
    }
    if (!row.cycleshop_id) return watched >= row.limit ? AdvStatus.LimitReached : AdvStatus.ToWatch;
    const taken = DC.selfVo.shopData.getOne(eShopType.cycle, row.cycleshop_id)?.[0].count ?? 0;
    const most = VQShopCycleTbl.getCfg(row.cycleshop_id)?.limit_num ?? row.limit;
    if (taken >= most) return AdvStatus.LimitReached;
    return watched > taken ? AdvStatus.RewardReady : AdvStatus.ToWatch;
  }
}

/** Rewarded adverts: when they were watched, and what they pay. */
export class AdvManager {
  static get ins(): AdvManager {
    return single(AdvManager);
  }

  readonly msgPool: AdvMsg[] = [];
  isInitOpenbAd = false;
  isOpenAd = false;
  readonly itemid = ADVERT_TICKET;
  curAdvKey: enumAdvKey | 0 = 0;
  /** The rows of `AdDailyreward` that today has paid. */
  claimedToday: readonly number[] = [];
  /** Watched today by the button of `VQAdvertView`. */
  together = 0;
  /** Of today, as the server has last told. */
  private counted = 0;
  /** Watched while the line was down, or as it was cut: the server may not know of them. */
  private untold: number[] = [];
  /** The tickets that he had when he last used one, until the server has taken it. */
  private ticketsBefore = 0;
  /** The advert for which that ticket goes: others may be tapped before the answer. */
  private ticketFor = 0;
  /** The platform takes a while to begin, and a second tap would play another advert behind the first. */
  private readonly starting = Object.assign(new MsgLock(), { delay: 3000 });

  constructor() {
    GSMIns.onGranted(eCmdType.advert, this, this.onAdvert);
  }

  /** The fourth switch that the login service sends. Its first answer holds for the whole run. */
  isOpen(): boolean {
    if (!this.isInitOpenbAd) {
      this.isInitOpenbAd = true;
      this.isOpenAd = (zvgameconfig.LoginVo.clientStr ?? "").split(",")[3] === "1";
    }
    return this.isOpenAd;
  }

  getMsg(id: number): AdvMsg {
    const held = this.msgPool.find((msg) => msg.id === id);
    if (held) return held;
    const stored = DC.getCustomData<string>(CustomIndexEm.Tessel, keyOf(id));
    const msg = new AdvMsg();
    if (stored) msg.copydata(JSON.parse(stored));
    else this.setMsg(msg.init(id));
    this.msgPool.push(msg);
    return msg;
  }

  setMsg(msg: AdvMsg): void {
    DC.setCustomData(CustomIndexEm.Tessel, keyOf(msg.id), JSON.stringify(msg));
  }

  /** Nothing while adverts are off. With a reward's row, the state of that reward. */
  getAdvData(id: number, rewardId = 0): AdvData | undefined {
    return this.statesOf(id).find((state) => (state.adRewardtbl?.id ?? 0) === rewardId);
  }

  getArr(): AdvData[] {
    return AdTbl.getAllCfg().flatMap(({ id }) => this.statesOf(id));
  }

  /** Claims what is due. Only the shop's adverts are claimed by a request of this kind. */
  getRewardMsg(id: number, rewardId = 0): void {
    const state = this.getAdvData(id, rewardId);
    const status = state?.getStatus();
    if (status === AdvStatus.LimitReached) return FloatEffect.upItems("已领取");
    if (!state || status !== AdvStatus.RewardReady) return FloatEffect.upItems("不可领取");
    if (id > enumAdvKey.monthly_free_gift) return;
    const cfgId = state.getAdTbl(false).cycleshop_id ?? 0;
    sendOnce(ShopBuyMsg.with({ type: eShopType.cycle, cfgId }));
  }

  /** Claims a reward for the number of adverts watched today. */
  claimDaily(rewardId: number): void {
    ask(this, eCmdType.advert, { value: [enumAdvKey.movie_gift, rewardId] });
  }

  /** Of the adverts of `VQAdvertView`'s own button: each counts towards the day's rewards. */
  get togetherLeft(): number {
    return Math.max(0, (AdTbl.getCfg(enumAdvKey.movie_gift)?.limit ?? 0) - this.together);
  }

  /** Plays the advert. Who holds a ticket may spend that instead. */
  toViewAdv(id: enumAdvKey): void {
    if (!this.isOffered(id)) return;
    this.curAdvKey = id;
    const watch = () => {
      if (this.starting.isLock || !this.isOffered(id)) return;
      this.starting.addLock();
      SDKUtils.showAdvert(id, (isWatched) => {
        this.starting.reset();
        if (isWatched) this.viewAdvSucc(id);
        else FloatEffect.upItems("没看完，不算数");
      });
    };
    const held = DC.getItemCostNum(this.itemid);
    if (held === 0) return watch();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQVoucherView, {
      showAni: enumWindowAniType.Scale,
      args: {
        question: "有张免看券，怎么选？",
        item: ItemGS2C.of(this.itemid, held),
        otherTitle: "看广告",
        onUse: () => {
          if (!this.isOffered(id)) return;
          this.curAdvKey = id;
          this.toCostAdItem();
        },
        onOther: watch,
      },
    });
  }

  /** Once more when he has answered the question: the last ticket may have paid meanwhile. */
  private isOffered(id: enumAdvKey): boolean {
    if (id === enumAdvKey.movie_gift) {
      if (this.togetherLeft === 0) FloatEffect.upItems("这里的看完了，明天再来");
      return this.togetherLeft > 0;
    }
    const isOver = this.statesOf(id).some((state) => state.getStatus() !== AdvStatus.ToWatch);
    if (isOver) FloatEffect.upItems("这份已经看过了");
    return !isOver;
  }

  /** Spends a ticket in place of watching. */
  toCostAdItem(): void {
    if (!DC.chkItemCostEnough([[this.itemid, 1]])) return;
    E.ins.off(EventName.DECOMPOSE_ITEM, this, this.onItemCost);
    E.ins.on(EventName.DECOMPOSE_ITEM, this, this.onItemCost);
    const itemArr = [ItemGS2C.of(this.itemid, 1)];
    if (!sendOnce(ItemDecomposeMSG.with({ itemArr }))) return;
    this.ticketsBefore = DC.getItemCostNum(this.itemid);
    this.ticketFor = this.curAdvKey;
  }

  onItemCost(used?: ItemDecomposeMSG): void {
    if (used?.itemArr?.length !== 1 || used.itemArr[0].id !== this.itemid) return;
    this.onTicketUsed();
  }

  private onTicketUsed(): void {
    E.ins.off(EventName.DECOMPOSE_ITEM, this, this.onItemCost);
    this.ticketsBefore = 0;
    if (this.ticketFor) this.viewAdvSucc(this.ticketFor);
  }

  /** An advert was watched, or paid for. */
  viewAdvSucc(id: number): void {
    if (id !== enumAdvKey.movie_gift) this.noteWatched(enumAdvKey.movie_gift);
    this.noteWatched(id);
    this.tell(id);
    E.ins.event(EventName.ADV_DATA_CHANGE, [id]);
    const states = this.statesOf(id);
    if (states.length === 0) console.warn("广告播放成功了 但未获取到对应的奖励数据");
    for (const state of states) {
      if (state.getAdTbl(false).reward_type === 1 && state.getStatus() === AdvStatus.RewardReady)
        this.getRewardMsg(id, state.adRewardtbl?.id ?? 0);
    }
  }

  private tell(id: number): void {
    const onFailed = (error?: string) => void (error || this.untold.push(id));
    ask(this, eCmdType.advert, { value: [id], parallel: true, onFailed });
  }

  /** After a login: what the server has not heard of is told again, so that nobody has watched for nothing. */
  private catchUp(heardOf: number): void {
    for (const id of this.untold.splice(0).slice(Math.max(0, heardOf))) this.tell(id);
    const isTicketUsed = DC.getItemCostNum(this.itemid) < this.ticketsBefore;
    this.ticketsBefore = 0;
    if (isTicketUsed) this.onTicketUsed();
  }

  private statesOf(id: number): AdvData[] {
    const row = AdTbl.getCfg(id);
    if (!row || !this.isOpen()) return [];
    const info = this.getMsg(id);
    if (id !== enumAdvKey.movie_gift) return [new AdvData(info, row)];
    return AdDailyrewardTbl.getCfgArr().map((reward) => new AdvData(info, row, reward));
  }

  /** Times from before the running period count no more, and would fill the custom data. */
  private noteWatched(id: number): void {
    const msg = this.getMsg(id);
    const from = periodStart(AdTbl.getCfg(id)?.limit_type ?? AdvertPeriod.Month);
    msg.times = [...msg.times.filter((time) => time >= from), ServerTime.serverTime];
    this.setMsg(msg);
  }

  private onAdvert({
    value2: [, key, watched, together],
    value1: [, inv, claimed],
  }: Granted<eCmdType.advert>): void {
    const heardOf = watched - this.counted;
    this.counted = watched;
    this.together = together;
    this.claimedToday = fromJson(claimed) ?? [];
    if (inv) DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.ADV_DATA_CHANGE, [key]);
    if (key === 0) this.catchUp(heardOf);
  }
}

const keyOf = (id: number): string => `AdvMsg${id}`;

function periodStart(type: number): number {
  const now = ServerTime.serverTime;
  const begin = timeOfDay(DateUtil.resetHour);
  if (type === AdvertPeriod.Week) return weekStart(now, begin);
  const today = dayStart(now, begin);
  if (type !== AdvertPeriod.Month) return today;
  return today - (wallClock(now - begin).day - 1) * SECONDS_PER_DAY;
}

declare module "./E" {
  interface Payloads {
    [EventName.ADV_DATA_CHANGE]: [key: number];
  }
}
