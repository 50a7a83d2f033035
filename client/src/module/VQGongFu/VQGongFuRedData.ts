/*
 * Counts what the player can fetch from the tournament and sets two red dot counts, one for
 * guesses and one for the week's rewards. realRefresh works both out anew from VQGongFuCtrl's
 * data, the guess table and the server clock, and keeps nothing between calls.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQGongFuGuessTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { takesBets } from "./rules";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

/** The week's rewards, bets that are settled and not fetched, and free coins that can be had. */
export class VQGongFuRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.GongFu;
  protected override readonly triggers = [
    EventName.VQ_GONGFU_BET_CHANGED,
    EventName.VQ_GONGFU_FIGHT_IS_END,
    EventName.VQ_GONGFU_REWARD_STATE_CHANGED,
    EventName.VQ_GONGFU_REWARD_CLAIM,
    EventName.VQ_HANGUP_TIME_CHANGED, // the pools open and close by the clock alone
  ];

  override realRefresh(): void {
    const { betData, isEnd, myJoinRewardState, mySvrRewardState, userListData } =
      VQGongFuCtrl.inst.data;
    const due = (betData.betPlayers ?? []).filter((bet) => bet.isSettle > 0 && !bet.isReward);
    // The whole table is searched, and takesBets leaves the pools open now. A missing coin record
    // does not count as a free coin.
    const free = VQGongFuGuessTbl.getAllCfg().filter(
      (row) =>
        takesBets(row, ServerTime.serverTime) &&
        betData.getBetCoin(row.qu, row.type)?.isGet === false,
    );
    this.setCount(VQReddotConst.playGongFuBetReward, due.length + free.length);
    const entered = userListData?.userInfo[DC.selfVo.username] && myJoinRewardState === 0;
    // Before isEnd nothing is due. Afterwards the count is 0 to 2, and the join reward also
    // requires a place on the user list.
    const rewards = isEnd ? Number(Boolean(entered)) + Number(mySvrRewardState === 0) : 0;
    this.setCount(VQReddotConst.playGongFuReward, rewards);
  }
}
