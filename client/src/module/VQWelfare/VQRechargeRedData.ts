/*
 * Works out the red dots of the recharge screens from the player's data, the tables and the
 * managers of the single features. Each refresh recomputes all the counts rather than the one that
 * a trigger touched, so no trigger needs to say what changed. A new source of rewards needs both
 * its count in realRefresh and, among the triggers, the event that tells of its change.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQBattlePassTbl, VQFirstRechargeTbl, VQGrowthFundTbl, VQMonthCardTbl } from "../../tbl";
import { EndlessState } from "../VQEndlessGift/rules";
import { VQEndlessGiftMgr } from "../VQEndlessGift/VQEndlessGiftMgr";
import { isTierRewardDue } from "../VQFirstRecharge/rules";
import { VQFirstRechargeCtrl } from "../VQFirstRecharge/VQFirstRechargeCtrl";
import { FundState, FundTrack, isTrackDue } from "../VQGeneralFund/rules";
import { VQPushGiftPackData } from "../VQPushGiftPack/VQPushGiftPackData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { passState } from "./rules/pass";
import { CardState, LIFE_CARD } from "./rules/cards";
import { VQCardMgr } from "./VQCardMgr";

/**
 * Both funds live in the same table and the same player data, and only this type tells them apart.
 */
const PET_FUND = 1;
const GROWTH_FUND = 101;
const TRACKS = [FundTrack.Free, FundTrack.First, FundTrack.Second];

/** What waits to be claimed at the counter. Nothing calls for a purchase. */
export class VQRechargeRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.FirstRecharge;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.ON_ORDER_END,
    EventName.ON_EVERY_DAY,
    EventName.VQ_REFRESH_RECHARGE_INFO,
    EventName.VQ_RECEIVE_FIRST_RECHARGE,
    EventName.VQ_GROWTH_FUND_REFRESH,
    EventName.VQ_ROLE_GRADE_CHANGED,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
    EventName.VQ_ENDLESS_GIFT_DATA_CHANGED,
    EventName.VQ_EXPLORE_DATA_CHANGE,
    EventName.REFRESH_ACHIEVE_TASK,
    EventName.VQ_PUSH_GIFT_PACK_CHANGED,
  ];

  override realRefresh(): void {
    const { vq_sGift: gift, cLv } = DC.selfVo;
    // The comparison with LIFE_CARD is made first and its result is then matched with isLasting.
    // So true looks at ids up to and including LIFE_CARD, and false at those above it.
    const hasCard = (isLasting: boolean) =>
      VQMonthCardTbl.getArr().some(
        ({ id }) =>
          id <= LIFE_CARD === isLasting && VQCardMgr.ins.stateOf(id) === CardState.RewardReady,
      );
    this.setCount(
      VQReddotConst.firstRecharge,
      VQFirstRechargeCtrl.checkLeiChongReceive() ||
        VQFirstRechargeTbl.getAllCfg().some((row) => isTierRewardDue(gift, row, cLv)),
    );
    this.setCount(VQReddotConst.monthCard, hasCard(true));
    this.setCount(VQReddotConst.weekCard, hasCard(false));
    this.setCount(VQReddotConst.growthFund, hasFundReward(GROWTH_FUND));
    this.setCount(VQReddotConst.petFund, hasFundReward(PET_FUND));
    // A pack that can be received but has a rechargeID costs money, so it lights no dot.
    this.setCount(
      VQReddotConst.endlessGift,
      VQEndlessGiftMgr.ins.entries.some(
        ({ cfg, state }) => state === EndlessState.CanReceive && !cfg.rechargeID,
      ),
    );
    // One due reward on either track of any level is enough.
    this.setCount(
      VQReddotConst.welfarePass,
      VQBattlePassTbl.getAllCfg().some((row) =>
        [false, true].some((paid) => passState(DC.selfVo, row, paid) === FundState.CanReceive),
      ),
    );
    this.setCount(VQReddotConst.pushGift, VQPushGiftPackData._tempArr.length > 0);
  }
}

/**
 * The player may have no record of this fund yet; isTrackDue is then given undefined and judges by
 * the rows and the grade.
 */
function hasFundReward(type: number): boolean {
  const { bpData, shipGrade } = DC.selfVo;
  const fund = bpData.getFGByType(type)?.[0];
  const rows = VQGrowthFundTbl.getCfgAll(type);
  return TRACKS.some((track) => isTrackDue(fund, rows, track, shipGrade));
}
