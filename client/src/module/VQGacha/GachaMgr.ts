import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import {
  TaskRewardGetGS2C,
  TaskRewardRefreshMSG,
  TaskRewardTakeGS2C,
} from "../../../message/game/TaskMsg";
import { LotteryData, LotteryMsg, OneLottery } from "../../../message/game/TreasureHuntMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGachaGeneralTbl } from "../../tbl";
import { DrawKind, scoreTrackOf } from "./rules";

/** The draws of every pool: the requests, the player's records, and the results for the screens. */
export class GachaMgr {
  static get inst(): GachaMgr {
    return single(GachaMgr);
  }

  constructor() {
    GSMIns.onRecord(LotteryData, this, this.onLotteryData)
      .onRecord(LotteryMsg, this, this.onLotteryMsg)
      .onRecord(OneLottery, this, this.onOneLottery)
      .onRecord(TaskRewardTakeGS2C, this, this.onTaskRewardTakeGS2C)
      .onRecord(TaskRewardGetGS2C, this, this.onTaskRewardGetGS2C)
      .onRecord(TaskRewardRefreshMSG, this, this.onTaskRewardRefreshMSG);
    E.ins.on(EventName.OPEN_DISCOVER_TREASURE_REWARD_VIEW, this, this.onpenRewardView);
  }

  /**
   * Asks for a draw; screens have checked the cost. `val1` is the `BuyType`, or the extra reward to
   * claim; `val2` is 1 where the result is not played; `val3` is the land, 0 for the furthest.
   * `onFailed` runs when no result will come.
   */
  static drawCard(
    type: DrawKind,
    cfgId: number,
    val1 = 0,
    val2 = 0,
    val3 = 0,
    count = 1,
    onFailed?: () => void,
  ): boolean {
    const request = LotteryMsg.with({ type, cfgId, val1, val2, val3, count });
    // One draw at a time: of "once" and "ten times" the first holds. Its prizes come with buttons for the next.
    const isDraw = type !== DrawKind.ExtraReward;
    const about = isDraw ? "draw" : undefined;
    return askRecord(this.inst, request, { answer: LotteryMsg, about, rests: isDraw, onFailed });
  }

  /** The extra reward of the pool's kind that can be claimed; 0 is none. */
  static getOneCanGet(poolId: number): number {
    const type = VQGachaGeneralTbl.getCfg(poolId)?.type ?? 0;
    const held = DC.selfVo.lotteryData.getOne(type)?.[0];
    const track = held && scoreTrackOf(type, held.erLun, held.erCount);
    return track && track.count >= track.target ? track.row.id : 0;
  }

  /** The data centre has filled the record. */
  onLotteryData(): void {
    E.ins.event(EventName.DISCOVER_TREASURE_DATA_CHANGE);
  }

  /**
   * The prizes are in the stock before any screen shows them. Where the draw's screen has been left
   * meanwhile, they are shown at once.
   */
  onLotteryMsg(msg: LotteryMsg): void {
    const result = msg.copyOne();
    const prizes = new InventoryAddGS2C();
    for (const inv of result.invArr) prizes.addInv(inv);
    DC.addInventoryToC(prizes);
    let isTaken = false;
    E.ins.event(EventName.GACHA_MSG_S2C, [result, () => (isTaken = true)]);
    if (!isTaken) this.onpenRewardView(result);
  }

  onOneLottery(msg: OneLottery): void {
    const { arr } = DC.selfVo.lotteryData;
    const held = arr.filter(({ type }) => type === msg.type);
    for (const one of held) one.copydata(msg);
    if (held.length === 0) arr.push(msg.copyOne());
    E.ins.event(EventName.DISCOVER_TREASURE_DATA_CHANGE);
  }

  onTaskRewardTakeGS2C(msg: TaskRewardTakeGS2C): void {
    this.keepTaskRewards(msg);
  }

  onTaskRewardGetGS2C(msg: TaskRewardGetGS2C): void {
    this.keepTaskRewards(msg);
  }

  onTaskRewardRefreshMSG(msg: TaskRewardRefreshMSG): void {
    const held = DC.getBagData().itemArr.find(({ id }) => id === msg.item.id);
    if (held) held.num = msg.item.num;
    this.keepTaskRewards(msg);
  }

  /** A claimed reward is no draw that one could repeat: it is shown like any other gain. */
  onpenRewardView(result: LotteryMsg): void {
    if ((result.type as DrawKind) === DrawKind.ExtraReward) {
      E.ins.event(EventName.START_POPUP, [PopupType.Settlement, result.invArr]);
      return;
    }
    const options = { destroyOther: false, showAni: enumWindowAniType.None };
    FGUIManager.ins.show(UINameConst.VQGachaRewardView, result, options);
  }

  private keepTaskRewards(msg: TaskRewardGetGS2C): void {
    const { taskData } = DC.selfVo;
    taskData.day_task_reward = msg.day_task_reward;
    taskData.day_task_reward_count = msg.day_task_reward_count;
    taskData.task_reward_ids = [...msg.task_reward_ids];
    taskData.task_finish_ids = [...msg.task_finish_ids];
  }
}

declare module "../../manager/E" {
  interface Payloads {
    /** Whoever presents the result takes it. */
    [EventName.GACHA_MSG_S2C]: [result: LotteryMsg, take: () => void];
    [EventName.OPEN_DISCOVER_TREASURE_REWARD_VIEW]: [result: LotteryMsg];
  }
}
