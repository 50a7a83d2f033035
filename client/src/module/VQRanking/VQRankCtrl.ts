/*
 * Asks the server for rankings, the player's own places and rewards, and keeps what comes back in
 * three stores of one shared instance. `init` ties the handlers to records, replies and events;
 * each answer changes a store first and fires its event afterwards, so listeners that read the
 * static getters find the new state. The request methods return nothing. A reward is due while it
 * is in the store of reached ones but not in the player's `rrIdArr`, and both the red dot and the
 * claiming rest on that.
 */
import { eCmdType, type Plain } from "../../../message/commands";
import { eRankType, RankRewardAction } from "../../../message/enums";
import { OneRankInfo } from "../../../message/game/OneRankInfo";
import {
  GetRankRewardMSG,
  OneRankRewardInfo,
  RankDataC2GS as RankRequest,
  RankDataGS2C,
} from "../../../message/game/RankMsg";
import type { cUnionRankData } from "../../../message/vq/unionData";
import { game } from "../../game";
import { ask, askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { renewFace } from "../../manager/faces";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQRankRewardTbl, VQRankTbl } from "../../tbl";
import { tellTogether } from "../popup/tellTogether";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { NUMBERS_A_WISH } from "./rules";

/**
 * A guild's line has `score` where a player's has `value1`, so readers must tell the two apart
 * first.
 */
type Leader = OneRankInfo | Plain<cUnionRankData>;

/** One ranking out of a reply. */
export interface RankData {
  userArr: OneRankInfo[];
  /** The player's line, with his score. */
  myInfo: OneRankInfo;
  /** From 0; -1 for one who is not ranked. */
  selfRank: number;
}

/**
 * Not stored anywhere: `getRankRewardStatu` works it out at each call.
 */
export enum RankRewardStatu {
  NotCompleted = 0,
  Claimable = 1,
  Claimed = 2,
}

/** The client's entry to the server's rankings. */
export class VQRankCtrl {
  static get ins(): VQRankCtrl {
    return single(VQRankCtrl);
  }

  /** The player's own places and values, by ranking. A place of 0 is none. */
  static get ownerArr(): Record<number, [rank: number, value: number]> {
    // The live store, not a copy. A ranking that no reply has told of is undefined here, whatever
    // the type says.
    return VQRankCtrl.ins.owners;
  }

  /** The first of each ranking. */
  static get userArr(): Record<number, Leader> {
    return VQRankCtrl.ins.leaders;
  }

  /** The rewards that have been reached, by their rows. */
  static get finishRewardId(): readonly number[] {
    // A new array at each call, in the order in which the rewards first came in.
    return [...VQRankCtrl.ins.reached.keys()];
  }

  private readonly owners: Record<number, [rank: number, value: number]> = {};
  private readonly leaders: Record<number, Leader> = {};
  /**
   * Keyed by `cfgId`, so a reward that is told twice counts once.
   */
  private readonly reached = new Map<number, OneRankRewardInfo>();

  /** `data` holds three numbers a ranking: its type, the first place wanted, how many. */
  static RankDataC2GS(data: readonly number[]): void {
    // The splice below shortens the list, so it works on a copy and the caller's stays whole.
    const wishes = [...data];
    for (let at = 0; at < wishes.length; at += NUMBERS_A_WISH) {
      // The guilds' power is asked for through the guild manager. [54, 1, 5, SLGPowerRank, 1, 1,
      // 55, 1, 5] thus sends only the six numbers of 54 and 55.
      if (wishes[at] !== eRankType.SLGPowerRank) continue;
      VQGuildMgr.ins.getUnionSLGRank(wishes[at + 2] === 1);
      wishes.splice(at, NUMBERS_A_WISH);
      // The splice has moved the next wish to `at`, and another step of three would pass over it.
      break;
    }
    // Nothing is left when the guilds were the only wish, and no empty request goes out.
    if (wishes.length > 0) GSMIns.sendServer(RankRequest.with({ rankIdArr: wishes }));
  }

  static getAllFirstRank(): void {
    const rows = VQRankTbl.getAllCfgUn();
    // `show > 0` is compared first, then its result with `isShown`; the rankings that are shown
    // thus come first in the request.
    const [shown, hidden] = [true, false].map((isShown) =>
      rows.filter(({ show }) => show > 0 === isShown),
    );
    // First place 1, one row: ids 54 and 55 become [54, 1, 1, 55, 1, 1].
    VQRankCtrl.RankDataC2GS([...shown, ...hidden].flatMap(({ id }) => [id, 1, 1]));
  }

  /**
   * The answer arrives in `onGetRank`, which fills `ownerArr`.
   */
  static GetRankDataSelfC2GS(types: eRankType[]): void {
    ask(VQRankCtrl.ins, eCmdType.getRank, { value: types as [...eRankType[]], parallel: true });
  }

  /**
   * The reply has only the player's place and score, so his line is built from `selfVo`. The score
   * is written to a new object and leaves `selfVo` as it was.
   */
  static getRankData(reply: RankDataGS2C, type: eRankType): RankData {
    const { rows, place, score } = reply.getRanking(type);
    const myInfo = new OneRankInfo().copydata(DC.selfVo);
    return { userArr: rows, myInfo: Object.assign(myInfo, { value1: score }), selfRank: place };
  }

  /**
   * 0 while nobody leads the ranking, as after a new start.
   */
  static getValue(type: eRankType): number {
    const leader = VQRankCtrl.userArr[type];
    if (!leader) return 0;
    return leader instanceof OneRankInfo ? leader.value1 : leader.score;
  }

  static getRewardInfo(cfgId: number): OneRankRewardInfo | undefined {
    return VQRankCtrl.ins.reached.get(cfgId);
  }

  /**
   * Being reached is tested before being claimed: without a row in the sheet or a user in `info`
   * the answer is `NotCompleted`, even if the id is in `rrIdArr`.
   */
  static getRankRewardStatu(cfgId: number, info?: OneRankRewardInfo): RankRewardStatu {
    if (!VQRankRewardTbl.getCfg(cfgId) || !info?.user) return RankRewardStatu.NotCompleted;
    const isClaimed = DC.selfVo.playerData.rrIdArr.includes(cfgId);
    return isClaimed ? RankRewardStatu.Claimed : RankRewardStatu.Claimable;
  }

  /**
   * A ranking that is not shown gives false even when rewards of it are due.
   */
  static canGetRank(type: eRankType): boolean {
    return Boolean(VQRankTbl.getCfg(type)?.show) && VQRankCtrl.dueRewards(type).length > 0;
  }

  /** One tap takes every target of a ranking that is reached. */
  static claimRewards(type: eRankType): void {
    tellTogether(() => VQRankCtrl.dueRewards(type).forEach(VQRankCtrl.claimReward));
  }

  /**
   * Names the class and not `this`, so `claimRewards` can hand it to `forEach` bare; the index
   * that comes along is ignored.
   */
  static claimReward(cfgId: number): void {
    const request = GetRankRewardMSG.with({ type: RankRewardAction.Claim, cfgId });
    // The same record also brings rewards newly reached, and those must not pass for the answer to
    // a claim.
    const when = ({ type }: GetRankRewardMSG) => type === RankRewardAction.Claim;
    askRecord(VQRankCtrl.ins, request, { answer: GetRankRewardMSG, when });
  }

  /**
   * An id drops out once `onGetRankRewardMSG` has put it into `rrIdArr`.
   */
  private static dueRewards(type: eRankType): number[] {
    const { rrIdArr } = DC.selfVo.playerData;
    return VQRankCtrl.finishRewardId.filter(
      (id) => VQRankRewardTbl.getCfg(id)?.type === type && !rrIdArr.includes(id),
    );
  }

  init(): void {
    GSMIns.onRecord(RankDataGS2C, this, this.setRankList)
      .onRecord(GetRankRewardMSG, this, this.onGetRankRewardMSG)
      .onReply(eCmdType.getRank, this, this.onGetRank);
    E.ins
      .on(EventName.INIT_SELFSETOVER, this, VQRankCtrl.getAllFirstRank)
      .on(EventName.VQ_OPEN_RANK_LIST_VIEW, this, this.onRankListOpen)
      .on(EventName.VQ_OPEN_RANK_REWARD_VIEW, this, this.onRankRewardOpen)
      .on(EventName.VQ_FACE_RENEWED, this, (face) => {
        // Of some rankings it is a guild.
        const players = Object.values(this.leaders).filter((one) => "username" in one);
        renewFace(players, face);
      });
  }

  /** The reply is cleared afterwards: whoever keeps rows copies them. */
  private setRankList(reply: RankDataGS2C): void {
    const copy = reply.copyOne();
    // Each ranking takes five numbers and its type is the first, so ten numbers hold two rankings.
    for (let at = 0; at < copy.rankIdArr.length; at += 5) {
      const type = copy.rankIdArr[at];
      const [first] = copy.getRanking(type).rows;
      if (first) this.leaders[type] = first;
      else delete this.leaders[type]; // a week's ranking has begun anew
    }
    // Listeners get the reply itself and not the copy made above; they must copy what they keep.
    E.ins.event(EventName.VQ_RANK_DATA_CHANGE, reply);
  }

  /** A refusal carries too few numbers to change anything. */
  private onGetRank({ value2 }: { value2: readonly (number | undefined)[] }): void {
    const numbers = value2.map((value) => value ?? 0);
    // Number 0 is the result and the triples start at 1: [0, 9999, 2, 35] sets `owners[9999]` to
    // [2, 35]. The bound leaves out a triple that is cut short.
    for (let at = 1; at + 2 < numbers.length; at += 3)
      this.owners[numbers[at]] = [numbers[at + 1], numbers[at + 2]];
    E.ins.event(EventName.VQ_RANK_SELF_DATA_CHANGE, [numbers]);
  }

  private onGetRankRewardMSG({ type, cfgId, rankRewardArr }: GetRankRewardMSG): void {
    // Copied because the store outlives the reply.
    const rewards = rankRewardArr.map((one) => one.copyOne());
    for (const reward of rewards) this.reached.set(reward.cfgId, reward);
    if (type === RankRewardAction.Claim) {
      const { rrIdArr } = DC.selfVo.playerData;
      // A repeated answer must not enter the id twice.
      if (!rrIdArr.includes(cfgId)) rrIdArr.push(cfgId);
      E.ins.event(EventName.VQ_RANK_REWARD_DATA_CHANGE);
    } else if (type === RankRewardAction.All || type === RankRewardAction.New) {
      E.ins.event(EventName.VQ_RANK_REWARD_DATA_CHANGE, [rewards]);
    }
  }

  private onRankListOpen(type: eRankType): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRankListView, {
      args: type,
      showAni: enumWindowAniType.Scale,
    });
  }

  private onRankRewardOpen(type: eRankType): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRankRewardView, {
      args: type,
      showAni: enumWindowAniType.Scale,
    });
  }
}

declare module "../../game" {
  interface Game {
    VQRankCtrl: typeof VQRankCtrl;
  }
}
// Set when the module is loaded, so `game.VQRankCtrl` exists only after an import of it.
game.VQRankCtrl = VQRankCtrl;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_RANK_DATA_CHANGE]: [reply: RankDataGS2C];
    /** After the result, three numbers a ranking: its type, the place, the value. */
    [EventName.VQ_RANK_SELF_DATA_CHANGE]: [numbers: readonly number[]];
    /** The rewards just reached; nothing after a claim. */
    [EventName.VQ_RANK_REWARD_DATA_CHANGE]: [reached?: OneRankRewardInfo[]];
    [EventName.VQ_OPEN_RANK_LIST_VIEW]: [type: eRankType];
    [EventName.VQ_OPEN_RANK_REWARD_VIEW]: [type: eRankType];
  }
}
