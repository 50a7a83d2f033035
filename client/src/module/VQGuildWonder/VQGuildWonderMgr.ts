import type { DisplayNode } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type InventoryText, type Plain } from "../../../message/commands";
import { eUnionWonderType, type GuildDonateType, PopupType } from "../../../message/enums";
import type { unionWonderBuildBase } from "../../../message/vq/unionWorks";
import { ask } from "../../manager/ask";
import { DataCenter, DC, GSMIns, type Inventory } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQGuildWonderCarTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { showSK } from "../../utils/VQViewUtils/skeletons";
import { VQResUrlEm } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { GetNewFrom } from "../VQFly/GetNewFrom";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { timesDue } from "./rules/carts";
import { placesAt } from "./rules/places";

/** A member's cart. One without a kind stands at home. */
export type HangupEntry = Plain<unionWonderBuildBase>;

const { jiaoban, shakemoney, zhangcai, other } = eUnionWonderType;
const NAMES: Partial<Record<eUnionWonderType, string>> = {
  [jiaoban]: "聚宝盆",
  [shakemoney]: "摇钱树",
  [zhangcai]: "招财灵猫",
  [other]: "金猪",
};
const SKILL_LABELS: Partial<Record<eUnionWonderType, string>> = {
  [jiaoban]: "装备属性加成：",
  [shakemoney]: "藏品基础属性加成：",
  [zhangcai]: "元素属性总加成：",
  [other]: "宝石属性总加成：",
};
/** What two of the wonders give with this level is more than the name of their later skills. */
const FIRST_SKILL_LEVEL = 3;

/** The carts at the guild's wonders, and what the player gives to them. Their levels are `wonderData` of the guild's map. */
export class VQGuildWonderMgr {
  static get ins(): VQGuildWonderMgr {
    return single(VQGuildWonderMgr);
  }

  /** One for each member. */
  wonderHangupData: HangupEntry[] = [];
  /** Seconds of rent left, by cart from 0. The first has none. */
  myCarData: Record<string, number> = {};
  /** What the own cart has built today. */
  buildVal = 0;
  /** All that the player has given, and when he last did. */
  wonderDonate = 0;
  wonderDonateTime = 0;
  /** When each skill can be used again. */
  wonderSkillCD: Record<string, number> = {};
  /** Of today: to wonders, and to the mirage. */
  donateCountArr: [wonder: number, mirage: number] = [0, 0];

  constructor() {
    GSMIns.onGranted(eCmdType.unionWonderDonate, this, this.onGuildWonderDonate)
      .onGranted(eCmdType.unionWonderInfo, this, this.onGuildWonderInfo)
      .onGranted(eCmdType.unionMirageDonate, this, this.onGuildMirageDonate)
      .onGranted(eCmdType.unionWonderSkill, this, this.onUnionWonderSkill)
      .onGranted(eCmdType.unionGetHangupInfo, this, this.onUnionGetHangupInfo)
      .onGranted(eCmdType.unionBuyHangupCar, this, this.onUnionBuyHangupCar)
      .onGranted(eCmdType.unionSelectHangupCar, this, this.onUnionSelectHangupCar)
      .onGranted(eCmdType.unionGetHangupReward, this, ({ value1 }) => showReward(value1[1]))
      .onGranted(eCmdType.unionWonderBuild, this, ({ value1 }) => showReward(value1[1]))
      .onGranted(eCmdType.unionWonderInfoNotify, this, this.onUnionWonderInfoNotify);
    E.ins.on(EventName.VQ_QUIT_GUILD, this, this.onQuitGuild);
  }

  /** The player's own cart. */
  get ownEntry(): HangupEntry | undefined {
    return this.wonderHangupData.find(({ username }) => username === DC.selfVo.username);
  }

  /** It stands at home, and has a place there. */
  canPushCartTo(kind: eUnionWonderType): boolean {
    const hasPlace =
      this.buildersAt(kind).length < placesAt(kind, VQGuildSLGDataMgr.ins.wonderData);
    return hasPlace && this.ownEntry?.type === eUnionWonderType.Null;
  }

  /** It has brought something that he has not fetched. */
  get hasGoods(): boolean {
    const cart = this.ownEntry;
    return cart !== undefined && timesDue(cart, ServerTime.serverTime) > 0;
  }

  buildersAt(kind: eUnionWonderType): HangupEntry[] {
    return this.wonderHangupData.filter(({ type }) => type === kind);
  }

  getName(kind: eUnionWonderType): string {
    return NAMES[kind] ?? "";
  }

  getSkillShortDesc(kind: eUnionWonderType, level: number): string {
    const isPlain = level === FIRST_SKILL_LEVEL && (kind === shakemoney || kind === zhangcai);
    return isPlain ? "属性加成：" : (SKILL_LABELS[kind] ?? "");
  }

  // Requests. A refusal is shown.

  unionWonderDonate(kind: eUnionWonderType, donation: GuildDonateType): void {
    ask(this, eCmdType.unionWonderDonate, { value: [kind, donation], rests: true });
  }

  unionWonderSkill(id: number): void {
    ask(this, eCmdType.unionWonderSkill, { value: [id] });
  }

  unionGetHangupInfo(): void {
    ask(this, eCmdType.unionGetHangupInfo, {});
  }

  /** Pushes the own cart there; 0 calls it home. */
  unionWonderBuild(kind: eUnionWonderType): void {
    ask(this, eCmdType.unionWonderBuild, { value: [kind], rests: true });
  }

  unionBuyHangupCar(car: number): void {
    ask(this, eCmdType.unionBuyHangupCar, { value: [car] });
  }

  unionSelectHangupCar(car: number): void {
    const { type = 0, curCar = 0, startTime = 0 } = this.ownEntry ?? {};
    ask(this, eCmdType.unionSelectHangupCar, { value: [car] }, ({ value2: [, , setOut] }) => {
      if (type > 0 && car > curCar && setOut > startTime)
        FloatEffect.upItems("新车更能装，要多走一会儿才满");
    });
  }

  /** Claims what the player's own cart has brought. */
  unionGetHangupReward(): void {
    ask(this, eCmdType.unionGetHangupReward, {});
  }

  /** Shows a cart by its row. */
  async createCarSpine(
    id: number,
    parent: DisplayNode,
    scale = 1,
    anchorX = NaN,
    anchorY = NaN,
  ): Promise<void> {
    if (!VQGuildWonderCarTbl.getCfg(id)) return console.log("创建车的spine失败，车id不存在");
    await showSK(VQResUrlEm.slgWheelBarrow, parent, {
      scale,
      ax: Number.isNaN(anchorX) ? 0.5 : anchorX,
      ay: Number.isNaN(anchorY) ? 1 : anchorY,
      aniName: `idle${2 * id - 1}_a`,
      aniMode: 0,
    });
  }

  // Answers and news.

  private onGuildWonderDonate({ value2, value1 }: Granted<eCmdType.unionWonderDonate>): void {
    const [, kind, donation, row, multiple, exp] = value2;
    this.donateCountArr = fromJson(value1[1]);
    const inv = fromJson(value1[2]);
    DC.addInventoryToC(inv);
    E.ins.event(EventName.VQ_GUILD_WONDER_DONATE, [kind, donation, row, multiple, exp, inv]);
    DC.floatInv2(inv);
    if (multiple <= 1) return;
    FloatEffect.upItems(`手气真好，这一份顶${multiple}份`);
    DataCenter.floatGodLucky();
  }

  /** Before the map is there it would miss the other wonders: the map brings them all. */
  private onGuildWonderInfo({ value2, value1 }: Granted<eCmdType.unionWonderInfo>): void {
    const { ins: map } = VQGuildSLGDataMgr;
    if (!map.isHasGuildData) return;
    const [, kind, donated, time] = value2;
    const wonder = fromJson(value1[1]);
    const isLevelUp = wonder.level > (map.wonderData[kind]?.level ?? 0);
    map.wonderData[kind] = wonder;
    this.wonderDonate = donated;
    this.wonderDonateTime = time;
    E.ins.event(EventName.VQ_GUILD_WONDER_DATA_REFRESH, [isLevelUp, kind, fromJson(value1[2])]);
  }

  private onGuildMirageDonate({ value1 }: Granted<eCmdType.unionMirageDonate>): void {
    [this.donateCountArr] = fromJson(value1[1]);
  }

  private onUnionWonderSkill({ value1, value2 }: Granted<eCmdType.unionWonderSkill>): void {
    const [, inv, cooldowns] = value1;
    const [, , ...dice] = value2;
    if (cooldowns) this.wonderSkillCD = fromJson(cooldowns);
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_NEW_MAIN_VIEW, [false]);
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_WONDER_MAIN_VIEW, [false]);
    if (!inv) return;
    showReward(inv);
    if (dice.length > 0) FloatEffect.upItems(`金猪掷出了${dice.join("、")}`);
    E.ins.event(EventName.VQ_GUILD_WONDER_SKILL_REFRESH, fromJson(inv));
  }

  private onUnionGetHangupInfo({ value2, value1 }: Granted<eCmdType.unionGetHangupInfo>): void {
    const [, entries, carts, own] = value1;
    this.buildVal = value2[1];
    VQGuildMgr.ins.getGuildLog();
    this.wonderHangupData = fromJson(entries);
    this.myCarData = fromJson(carts);
    const { donations, cooldowns } = fromJson(own);
    this.donateCountArr = donations;
    this.wonderSkillCD = cooldowns;
    E.ins.event(EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH);
    E.ins.event(EventName.VQ_GUILD_WONDER_BUILD_VAL_REFRESH);
  }

  private onUnionBuyHangupCar({ value2 }: Granted<eCmdType.unionBuyHangupCar>): void {
    this.myCarData[value2[1]] = value2[2];
    E.ins.event(EventName.VQ_GUILD_WONDER_HANGUP_BUY_CAR);
    if (value2[1] !== this.ownEntry?.curCar) FloatEffect.upItems("租好了，点“换这辆”才上路");
  }

  private onUnionSelectHangupCar({ value2, value1 }: Granted<eCmdType.unionSelectHangupCar>): void {
    const [, curCar, startTime] = value2;
    const { ownEntry } = this;
    if (ownEntry) Object.assign(ownEntry, { curCar, startTime });
    showReward(value1[1]);
    this.myCarData = fromJson(value1[2]);
    E.ins.event(EventName.VQ_GUILD_WONDER_HANGUP_CAR_REFRESH);
  }

  private onUnionWonderInfoNotify({ value1 }: Granted<eCmdType.unionWonderInfoNotify>): void {
    const { username, type, curCar, startTime } = fromJson(value1[1]);
    const entry = this.wonderHangupData.find((one) => one.username === username);
    const before = username === DC.selfVo.username ? (entry?.curCar ?? 0) : 0;
    // A rent ends on the server within the last second of the countdown.
    if (before > 0 && curCar === 0 && this.myCarData[before] <= 1) delete this.myCarData[before];
    if (entry) Object.assign(entry, { type, curCar, startTime });
    E.ins.event(EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH);
    E.ins.event(EventName.VQ_GUILD_WONDER_HANGUP_CAR_REFRESH);
  }

  private onQuitGuild(username: string): void {
    if (username !== DC.selfVo.username) return;
    this.wonderHangupData = [];
    this.buildVal = this.wonderDonate = this.wonderDonateTime = 0;
    E.ins.event(EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH);
  }
}

/** Books it, and shows it if there is anything. */
function showReward(text: InventoryText): void {
  const inv = fromJson(text);
  if (!inv || Object.keys(inv).length === 0) return;
  DC.addInventoryToC(inv);
  VQFlyMgr.inst.showSpecialItem(inv, GetNewFrom.VQDrop);
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, inv]);
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_WONDER_DONATE]: [
      kind: eUnionWonderType,
      donation: GuildDonateType,
      row: number,
      multiple: number,
      exp: number,
      inv: Inventory,
    ];
    /** `increments` are the bricks that came at once, one number for each who laid some. */
    [EventName.VQ_GUILD_WONDER_DATA_REFRESH]: [
      isLevelUp: boolean,
      kind: eUnionWonderType,
      increments: number[],
    ];
    /** It is booked already. */
    [EventName.VQ_GUILD_WONDER_SKILL_REFRESH]: [inv: Inventory];
    [EventName.VQ_OPEN_OR_CLOSE_GUILD_WONDER_MAIN_VIEW]: [opens: boolean];
  }
}
