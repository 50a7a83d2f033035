/*
 * Holds the player's treasures and the running contest, and is the one place here that talks to
 * the server about them. Requests go out through ask and return nothing to the caller. The granted
 * answers arrive at the handlers registered in the constructor, which update the state and then
 * raise the change event that the screens redraw on. The questions of why something is not
 * possible are put to the rules with the present contest and server time.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType } from "../../../message/enums";
import { fromJson } from "../../../message/json";
import {
  type NTBet,
  type NTContest,
  NTStage,
  VQ_UserNTData,
} from "../../../message/vq/VQRareTreasureMsg";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { settings, termsOf, treasureOf, whyClosed, whyNoBet, whyNoFind, winningsOf } from "./rules";

/** The player's rare treasures, and the contest that runs. */
export class VQNTreasureMgr {
  static get ins(): VQNTreasureMgr {
    return single(VQNTreasureMgr);
  }

  readonly owned = new VQ_UserNTData();
  contest: NTContest | undefined;

  constructor() {
    GSMIns.onGranted(eCmdType.nt_data, this, this.onData)
      .onGranted(eCmdType.nt_contest, this, this.onContest)
      .onGranted(eCmdType.nt_find, this, this.onFind)
      .onGranted(eCmdType.nt_bet, this, this.onBet)
      .onGranted(eCmdType.nt_betReward, this, this.onBetReward);
    // The server tells nothing of it to those who may not see it yet.
    E.ins.on(EventName.FUNCTION_OPEN, this, (id) => {
      // The contest is asked for as soon as this function opens.
      if (id === FunctionOpenType.NationalTreasure) this.refresh();
    });
  }

  get isOver(): boolean {
    return this.contest?.stage === NTStage.Over;
  }

  get bets(): NTBet[] {
    // The entries include finds without a stake; only a stake above 0 makes one a bet.
    return this.contest?.entries.filter(({ val }) => val > 0) ?? [];
  }

  /** Won, and not yet claimed. */
  get hasWon(): boolean {
    return this.isOver && this.bets.some((bet) => !bet.status && winningsOf(bet) > 0);
  }

  /** One more treasure may be looked for, and paid. */
  get canFind(): boolean {
    return (this.contest?.finds ?? 0) > 0 && DC.chkItemCostEnough(settings().find_cost, false);
  }

  whyNoFind(): string | undefined {
    // Before the contest arrives, it counts as closed with no finds left.
    const { stage = NTStage.Closed, finds = 0 } = this.contest ?? {};
    return whyNoFind(stage, finds, ServerTime.serverTime);
  }

  /** Why nothing can be staked on any find of that treasure now. */
  whyClosed(treasure: number): string | undefined {
    const { stage = NTStage.Closed, treasures = [], betsEnd = [] } = this.contest ?? {};
    // A treasure outside today's contest has index -1, which reads no time, so 0 is used and bets
    // on it are closed.
    const closes = betsEnd[treasures.indexOf(treasure)] ?? 0;
    return whyClosed(stage, closes, ServerTime.serverTime);
  }

  whyNoBet(find: NTBet): string | undefined {
    const treasure = treasureOf(find);
    // The closing is named before the limit, since the limit matters only while bets are taken.
    return this.whyClosed(treasure) ?? whyNoBet(termsOf(treasure), find.val);
  }

  refresh(): void {
    ask(this, eCmdType.nt_contest, {});
  }

  find(): void {
    ask(this, eCmdType.nt_find, {});
  }

  bet({ ntId }: NTBet, stake: number): void {
    // The stake travels as a number, the id of the find as text.
    ask(this, eCmdType.nt_bet, { value: [stake], strvalue: [String(ntId)] });
  }

  claim({ ntId }: NTBet): void {
    ask(this, eCmdType.nt_betReward, { strvalue: [String(ntId)] });
  }

  private onData({ value1: [, treasures] }: Granted<eCmdType.nt_data>): void {
    // Fills the one object kept in owned, which is readonly and so never replaced.
    this.owned.copydata(fromJson(treasures));
    this.tell();
  }

  private onContest({ value1: [, contest] }: Granted<eCmdType.nt_contest>): void {
    this.contest = fromJson(contest);
    this.tell();
  }

  private onFind({ value1: [, find, inv] }: Granted<eCmdType.nt_find>): void {
    // The inventory goes first, so that whoever hears the events below already finds the new
    // stock.
    DC.onInventoryData(fromJson(inv));
    const found = fromJson(find);
    const { contest } = this;
    if (contest) {
      // Counts the search off here, so the remaining number is right without asking for the
      // contest again.
      contest.finds--;
      contest.entries.push(found);
    }
    // Comes after the entry is added, because the yard redraws from the entries before it plays
    // the effect.
    E.ins.event(EventName.VQ_NT_FOUND, [found]);
    this.tell();
  }

  private onBet({ value1: [, bet, inv] }: Granted<eCmdType.nt_bet>): void {
    DC.onInventoryData(fromJson(inv));
    this.replace(fromJson(bet));
  }

  private onBetReward({ value1: [, bet, inv] }: Granted<eCmdType.nt_betReward>): void {
    DC.onInventoryData(fromJson(inv));
    this.replace(fromJson(bet));
  }

  private replace(bet: NTBet): void {
    const held = this.contest?.entries.find(({ ntId }) => ntId === bet.ntId);
    // Copies the new values into the entry already held, so the list keeps its order and those
    // holding the entry see the change. A bet whose id is not in the contest is left out.
    if (held) Object.assign(held, bet);
    this.tell();
  }

  private tell(): void {
    E.ins.event(EventName.VQ_NT_CONTEST_CHANGED);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_NT_FOUND]: [find: NTBet];
  }
}
