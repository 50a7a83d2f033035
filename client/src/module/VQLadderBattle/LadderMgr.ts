/*
 * Keeps the player's side of the ladder and is the only place shown here that sends its requests.
 * Answers arrive through the GSMIns listeners set up in the constructor, change the fields here or
 * DC.selfVo.tiantiData, and then fire an event on which the views redraw. A match runs in order:
 * match finds an opponent, fight asks to enter the scene, onGains keeps the loot, and onFightEnd
 * opens the settlement with it. The why methods give the reason for a refusal as text, or
 * undefined when nothing stands in the way.
 */
import { enumTaskType } from "../../../message/enums";
import {
  JoinNewSceneC2GS,
  JoinNewSceneGS2C,
  NewFightEndGS2C,
} from "../../../message/game/FightMsg";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import {
  BuyTianTiCountC2GS,
  BuyTianTiCountGS2C,
  GetTianTiOpenStateGS2C,
  GetTianTiRankC2GS,
  GetTianTiRankGS2C,
  TakeTianTiRewardC2GS,
  TakeTianTiWeekRankC2GS,
  TianTiFightEnd,
  TianTiMatchC2GS,
  TianTiMatchGS2C,
} from "../../../message/game/TianTiMsg";
import { askRecord, sendOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQLadderBattleTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { firstRewards, matchPrice, stepOf } from "./rules";

/** The row of a grade's own name. */
const GRADE = -1;

/** The ladder: the opponent that was found, the ranking, and grades by points. */
export class LadderMgr {
  static get inst(): LadderMgr {
    return single(LadderMgr);
  }

  /** The latest opponent. */
  fightPlayer = new TianTiMatchGS2C();
  /** The points before the latest change of the player's record. */
  lastExp = 0;
  /**
   * Replaced whole by onRank; views read it here and redraw on LADDER_BATTLE_RANK_CHANGED.
   */
  rank = new GetTianTiRankGS2C();
  /** The towns that climb together are connected. */
  isOpen = false;

  /**
   * Loot of the latest ladder fight, held from onGains until onFightEnd passes its first entry to
   * the settlement.
   */
  private gains: InventoryAddGS2C[] = [];

  constructor() {
    GSMIns.onRecord(TianTiMatchGS2C, this, this.updateFightInfo)
      .onRecord(BuyTianTiCountGS2C, this, this.buyCountBack)
      .onRecord(GetTianTiRankGS2C, this, this.onRank)
      .onRecord(GetTianTiOpenStateGS2C, this, this.onOpenState)
      .onRecord(NewFightEndGS2C, this, this.onGains)
      .onRecord(TianTiFightEnd, this, this.onFightEnd);
  }

  /**
   * Owed duels count as well, so a fight that was broken off can be fought again: a free_count of
   * 0 with one owed duel still gives 1.
   */
  get matchesLeft(): number {
    return DC.selfVo.tiantiData.free_count + VQFightMgr.ins.owedDuels(enumTaskType.type_tianti);
  }

  getLadderGradeIcon(exp: number, isSmall = true): string {
    const step = stepOf(exp);
    return step ? this.getLadderGradeIconByGroup(step.group, isSmall) : "";
  }

  /** One drawing serves every size. */
  getLadderGradeIconByGroup(group: number, _isSmall = true): string {
    return `dynamic/ui/ladder/grade${group}.png`;
  }

  /**
   * Points without a step fall back to group 0, and a group without a name row gives an empty
   * text.
   */
  getLadderGradeName(exp: number): string {
    const group = stepOf(exp)?.group ?? 0;
    return VQLadderBattleTbl.getCfgByGroupAndDan(group, GRADE)?.name ?? "";
  }

  /** The next grade that has something for its first visit; 0 when all is taken. */
  getFirstReward(): [canClaim: boolean, id: number] {
    const { best_exp, first_taken_arr } = DC.selfVo.tiantiData;
    // The order of firstRewards decides which grade comes next. The claim is measured by best_exp
    // rather than the present points, so losing points later does not take it away.
    const next = firstRewards().find(({ id }) => !first_taken_arr.includes(id));
    return [next !== undefined && best_exp >= next.duan_exp, next?.id ?? 0];
  }

  /** `LADDER_BATTLE_MATCH` follows, or `onFailed`. */
  match(owner: object, onFailed: () => void): void {
    if (!VQFightMgr.ins.mayDuel()) return onFailed();
    const sent = askRecord(owner, new TianTiMatchC2GS(), { answer: TianTiMatchGS2C, onFailed });
    // When nothing was sent no answer will come, so the caller must be told here or it would go on
    // searching.
    if (!sent) onFailed();
  }

  /** Against the opponent that was found. False when another fight is under way. */
  fight(owner: object, onFailed: () => void, onBegun: () => void): boolean {
    const { tar_user } = this.fightPlayer;
    const request = JoinNewSceneC2GS.with({
      taskType: enumTaskType.type_tianti,
      tar_username: tar_user.username,
      batch: 1,
    });
    // Noted before the fight, because onFightEnd asks for the ranking anew and my_rank is then
    // overwritten.
    VQFightMgr.ins.lastRank = this.rank.my_rank;
    return askRecord(owner, request, { answer: JoinNewSceneGS2C, onFailed, alone: true }, () => {
      E.ins.event(EventName.LADDER_BATTLE_DATA_CHANGED);
      onBegun();
    });
  }

  whyNoMatch(): string | undefined {
    if (this.matchesLeft > 0) return undefined;
    // The reason against buying goes first: a player who has used up the day's purchases is not
    // told to buy more.
    return this.whyNoPurchase() ?? "今日次数不足，请购买次数";
  }

  whyNoPurchase(): string | undefined {
    return matchPrice(DC.selfVo.tiantiData) === undefined ? "今日购买次数已用完" : undefined;
  }

  buyCount(): void {
    const price = matchPrice(DC.selfVo.tiantiData);
    // The price is worked out again at this moment, since the count of purchases may have changed
    // while the question was open.
    if (price === undefined) return FloatEffect.upItems(this.whyNoPurchase());
    if (DC.chkItemCostEnough([["GOLD", price]])) sendOnce(new BuyTianTiCountC2GS());
  }

  claimWeekly(tainti_weekly_id: number): void {
    sendOnce(TakeTianTiWeekRankC2GS.with({ tainti_weekly_id }));
  }

  claimFirst(tainti_id: number): void {
    sendOnce(TakeTianTiRewardC2GS.with({ tainti_id }));
  }

  askRank(): void {
    GSMIns.sendServer(new GetTianTiRankC2GS());
  }

  updateFightInfo(msg: TianTiMatchGS2C): void {
    // Set before the event, because the match view reads fightPlayer as soon as it hears it.
    this.fightPlayer = msg.copyOne();
    E.ins.event(EventName.LADDER_BATTLE_MATCH);
  }

  buyCountBack({ tianti, invArr }: BuyTianTiCountGS2C): void {
    const { tiantiData } = DC.selfVo;
    // Must come before copydata, which overwrites duan_exp with the new record.
    this.lastExp = tiantiData.duan_exp;
    tiantiData.copydata(tianti);
    for (const inv of invArr) DC.onInventoryData(inv);
    FloatEffect.upItems("购买次数成功");
    E.ins.event(EventName.LADDER_BATTLE_DATA_CHANGED);
  }

  private onRank(msg: GetTianTiRankGS2C): void {
    this.rank = msg.copyOne();
    E.ins.event(EventName.LADDER_BATTLE_RANK_CHANGED);
  }

  private onOpenState({ tianti, isOpen }: GetTianTiOpenStateGS2C): void {
    this.isOpen = isOpen;
    DC.selfVo.tiantiData.copydata(tianti);
    E.ins.event(EventName.TIAN_TI_DATA_UPDATE);
  }

  /** The bag has them already; the settlement shows them. */
  private onGains({ taskType, invArr }: NewFightEndGS2C): void {
    if (taskType === enumTaskType.type_tianti) this.gains = invArr.map((inv) => inv.copyOne());
  }

  private onFightEnd(msg: TianTiFightEnd): void {
    const end = msg.copyOne();
    // The message holds the points after the fight and the change, so 240 points after a gain of
    // 20 give 220.
    this.lastExp = end.duan_exp - end.add_duan_exp;
    this.askRank();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLadderSettlementView, {
      args: [end, this.gains.at(0)],
      openErrorBack: () => VQFightMgr.ins.missSettlement(),
    });
  }
}

/**
 * Each of these events carries no arguments; listeners read the new state from LadderMgr or DC
 * instead.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.LADDER_BATTLE_MATCH]: [];
    [EventName.LADDER_BATTLE_DATA_CHANGED]: [];
    [EventName.LADDER_BATTLE_RANK_CHANGED]: [];
    [EventName.VQ_CLICK_LADDER_MATCH_BTN]: [];
  }
}
