/*
 * Decides on the client whether a cross-server duel may begin, starts it, and takes in the
 * server's records about the arena. The log goes into the player's own record, the ranking is kept
 * here, and both are announced by event; a sweep's gains go to the data centre. Views ask mayFight
 * or maySweep first. intoFight then notes the seat he starts from and closes the main window when
 * the scene is granted.
 */
import { enumTaskType } from "../../../message/enums";
import { JoinNewSceneC2GS, JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import {
  GetJJCRankC2GS,
  GetJJCRankGS2C,
  JJCLogListGS2C,
  JJCQuickGS2C,
} from "../../../message/game/JJCMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQArenaCrossTbl } from "../../tbl";
import { timeOfDay } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { isTerraceOpen, ticketsAt } from "./rules";
import { VQArenaCrossMainCtrl } from "./VQArenaCrossMainCtrl";

const TOO_FEW = "道具不足";

/** The cross-server arena. The player's own place and log are in his record. */
export class VQArenaCrossMgr {
  static get ins(): VQArenaCrossMgr {
    return single(VQArenaCrossMgr);
  }

  /**
   * Starts as an empty record, so the ranking view can draw before the first answer.
   */
  rank = new GetJJCRankGS2C();

  /**
   * The handlers exist from the first use of ins; what comes before that is not taken in here.
   */
  constructor() {
    GSMIns.onRecord(JJCLogListGS2C, this, this.onLog)
      .onRecord(GetJJCRankGS2C, this, this.onRank)
      .onRecord(JJCQuickGS2C, this, this.onSwept);
    E.ins
      .on(EventName.VQ_OPEN_OR_CLOSE_ARENA_CROSS_MAIN_VIEW, this, (opens: boolean) =>
        VQArenaCrossMainCtrl.ins.openOrCloseMainView(opens),
      )
      .on(EventName.VQ_ARENA_CROSS_DATA_CHANGED, this, () => {
        // Somebody may take his place while he fights: he goes on from where he stands then.
        VQFightMgr.ins.lastRank = DC.selfVo.jjcData.rank;
      });
  }

  get isOpenNow(): boolean {
    return isTerraceOpen(ServerTime.serverTime, timeOfDay(DateUtil.resetHour));
  }

  /** Free challenges, and those that tickets pay for. */
  get tickets(): number {
    // With 4 free challenges, 7 tickets held and a price of 2 the result is 4 + floor(7 / 2) = 7.
    // Without a config the price is 1, so the division stays defined.
    const [[key, each]] = VQArenaCrossTbl.getCfg()?.play_cost ?? [[0, 1]];
    const { left_count } = ticketsAt(DC.selfVo.jjcData, ServerTime.serverTime);
    return left_count + Math.floor(DC.getItemCostNum(key) / each);
  }

  /** Also the challenge that was broken off, which no sweep can use. */
  get fightsLeft(): number {
    return this.tickets + VQFightMgr.ins.owedDuels(enumTaskType.type_jjc);
  }

  /** Says so when he has too few; outside the hours nothing happens. */
  mayFight(): boolean {
    return this.isEnough(this.fightsLeft, 1);
  }

  /**
   * With 4 tickets and one owed duel, mayFight sees 5, but maySweep(5) fails on the 4.
   */
  maySweep(times: number): boolean {
    return this.isEnough(this.tickets, times);
  }

  private isEnough(held: number, times: number): boolean {
    if (!this.isOpenNow) return false;
    if (held >= times) return true;
    FloatEffect.upItems(TOO_FEW);
    return false;
  }

  /** Leaves the terrace once the fight is granted. */
  intoFight(tar_username: string, tar_robot_id: number): void {
    if (!VQFightMgr.ins.mayDuel()) return;
    // Noted before the request, since the settlement sets the new seat against it; the listener in
    // the constructor corrects it if he is moved meanwhile.
    VQFightMgr.ins.lastRank = DC.selfVo.jjcData.rank;
    VQFightMgr.ins.from = FromEm.ArenaCrossChallenge;
    const request = JoinNewSceneC2GS.with({
      taskType: enumTaskType.type_jjc,
      taskTypeId: 1,
      ...{ tar_username, tar_robot_id, batch: 1 },
    });
    askRecord(this, request, { answer: JoinNewSceneGS2C, alone: true }, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_ARENA_CROSS_MAIN_VIEW, false),
    );
  }

  askRank(): void {
    GSMIns.sendServer(new GetJJCRankC2GS());
  }

  private onLog({ logUserList }: JJCLogListGS2C): void {
    DC.selfVo.jjcData.copydata({ logUserList });
    E.ins.event(EventName.VQ_ARENA_CROSS_LOG_LIST_CHANGED);
  }

  private onRank(msg: GetJJCRankGS2C): void {
    // Replaced as a whole, so views have to read rank again after the event and not hold on to the
    // old object.
    this.rank = msg.copyOne();
    E.ins.event(EventName.VQ_ARENA_CROSS_RANK_CHANGED);
  }

  private onSwept({ invArr }: JJCQuickGS2C): void {
    for (const inv of invArr) DC.onInventoryData(inv);
  }
}

/**
 * Merges the arguments of these events into the typing of E, so that a wrong payload fails at
 * compile time.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_ARENA_CROSS_MAIN_VIEW]: [opens: boolean];
    [EventName.VQ_ARENA_CROSS_LOG_LIST_CHANGED]: [];
    [EventName.JJC_FIGHT_LOG_READ]: [];
  }
}
