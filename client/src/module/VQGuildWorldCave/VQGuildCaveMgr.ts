import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain } from "../../../message/commands";
import type { caveData } from "../../../message/vq/unionPlaces";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { UnderWay } from "../../manager/UnderWay";
import { single } from "../../single";
import { VQGuildWorldCaveSettingTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { ScienceEffect } from "../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../VQGuildTechnology/VQGuildScienceMgr";
import type { GuildWorldPart } from "../VQGuildWorld/mgr/GuildWorldPart";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { CaveLuck, digsLeft, FULL_PRICE, isLayerOver } from "./rules";

/** The guild's cave, and what the player has dug, fetched and bought there. */
export class VQGuildCaveMgr implements GuildWorldPart {
  static get ins(): VQGuildCaveMgr {
    return single(VQGuildCaveMgr);
  }

  /** Whether every gem of the layer has been dug out. */
  static checkCaveLevelOver(level: number): boolean {
    return isLayerOver(VQGuildCaveMgr.ins.caveData?.cave[level]);
  }

  /** The layer that the guild is at, and every layer so far. */
  caveData: { level: number; cave: Record<number, Plain<caveData>> } | undefined = undefined;
  /** The layers whose reward he has, each under its level less one. */
  caveRewardData: Record<number, boolean> = {};
  /** What he has bought, by goods. */
  caveShopData: Record<number, number> = {};
  /** Today's price factor, in ten-thousandths. */
  caveShopSale = FULL_PRICE;
  caveShopSaleBuyCount = 0;
  /** What he has found for his next dig. */
  luck = CaveLuck.None;
  private readonly digging = new UnderWay();
  _caveCount = 0;
  caveCountTime = 0;

  constructor() {
    VQGuildSLGDataMgr.ins.join(this);
    GSMIns.onGranted(eCmdType.unionCaveInfo, this, this.onUnionCaveInfo)
      .onGranted(eCmdType.unionCave, this, this.onUnionCave)
      .onGranted(eCmdType.unionCaveReward, this, this.onUnionCaveReward)
      .onGranted(eCmdType.unionCaveShopBuy, this, this.onUnionCaveShopBuy)
      .onGranted(eCmdType.unionCaveDiscount, this, this.onUnionCaveDiscount);
  }

  /** The digs that he has now. */
  get caveCount(): number {
    const more = VQGuildScienceMgr.ins.getEffect(ScienceEffect.DigsKept);
    return digsLeft([this._caveCount, this.caveCountTime], ServerTime.serverTime, more);
  }

  /** As many as he can keep: no more come then. */
  get mostDigs(): number {
    const { item_max = 0 } = VQGuildWorldCaveSettingTbl;
    return item_max + VQGuildScienceMgr.ins.getEffect(ScienceEffect.DigsKept);
  }

  /** Those of them that no dig under way takes. */
  get digsFree(): number {
    return this.caveCount - this.digging.size;
  }

  // Requests. The screen hears the replies, after this manager has taken them.

  dig(level: number, x: number, y: number): void {
    this.digging.ask([`${level}-${x}-${y}`], (_, end) =>
      ask(this, eCmdType.unionCave, { value: [level, x, y], onFailed: end }, end),
    );
  }

  /** The reward of a layer, or the finder's share of one of its gems, from 1. */
  claim(level: number, gem = 0): void {
    ask(this, eCmdType.unionCaveReward, { value: [level, gem] });
  }

  buy(goods: number, count = 1): void {
    ask(this, eCmdType.unionCaveShopBuy, { value: [goods, count] });
  }

  drawDiscount(): boolean {
    return ask(this, eCmdType.unionCaveDiscount, {});
  }

  clear(): void {
    this.caveData = undefined;
  }

  /** Comes whole at first; then the layer that has changed. */
  private onUnionCaveInfo({ value2, value1 }: Granted<eCmdType.unionCaveInfo>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, count, time, level, luck, sale, saleCount] = value2;
    const layers = { ...this.caveData?.cave, ...fromJson(value1[1]) };
    // A cave that has begun anew has lost its deeper layers.
    const cave = Object.entries(layers).filter(([at]) => Number(at) <= level);
    this.caveData = { level, cave: Object.fromEntries(cave) };
    [this._caveCount, this.caveCountTime, this.luck] = [count, time, luck];
    [this.caveShopSale, this.caveShopSaleBuyCount] = [sale, saleCount];
    this.caveShopData = fromJson(value1[2]);
    this.caveRewardData = Object.fromEntries(fromJson(value1[3]).map((at) => [at, true]));
    E.ins.event(EventName.VQ_SLG_CAVE_CHANGE);
  }

  /** The screen shows what he has dug up; whoever has left it hears of it in passing. */
  private onUnionCave({ value2, value1 }: Granted<eCmdType.unionCave>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    [, , this._caveCount, this.caveCountTime, , this.luck] = value2;
    DC.addInventoryToC(fromJson(value1[1]));
    if (!FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldCaveView.uiName))
      DC.floatInv2(fromJson(value1[1]));
  }

  private onUnionCaveReward({ value1 }: Granted<eCmdType.unionCaveReward>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    DC.onInventoryData(fromJson(value1[1]));
    for (const at of fromJson(value1[2])) this.caveRewardData[at] = true;
  }

  private onUnionCaveShopBuy({ value2, value1 }: Granted<eCmdType.unionCaveShopBuy>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, goods, bought, discounted] = value2;
    this.caveShopData[goods] = bought;
    this.caveShopSaleBuyCount = discounted;
    DC.onInventoryData(fromJson(value1[1]));
  }

  private onUnionCaveDiscount({ value2 }: Granted<eCmdType.unionCaveDiscount>): void {
    if (VQGuildMgr.ins.inGuild) [, this.caveShopSale, this.caveShopSaleBuyCount] = value2;
  }
}
