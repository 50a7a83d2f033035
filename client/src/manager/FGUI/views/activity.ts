import { views } from "../UIInfo";

/** Activities, competitions and passes. */
export const activityViews = views({
  VQActivityBaoZangSelectView: {},
  VQActivityCompeteRankDescView: {},
  VQActivityDailyRechargeView: {},
  VQActivityHallView2: {},
  VQActivityKaiFuQingDianView: {},
  VQActivityMiBaoBuyView: {},
  VQActivityNuHaiXunZongView: {},
  VQActivityPushView: {},
  VQActivityReLiDonateView: {},
  VQActivitySanRiLianChongView: {},
  VQActivityScoreView: {},
  VQActivityTanSuoBaoDianBuyView: {},
  VQActivityTrialTaskTipsView: {},
  VQActivityXinChun2025View: {},
  VQActivityXinChunPushView: {},
  VQBattlePassLoginDayView: {},
  VQBattlePassTanBaoView: {},
  VQBattlePassXunBaoView: {},
  VQCompeteRank2RewardView: {},
  VQCompeteTaskView: {},
  VQYiJiDuoBaoEnterView: {},
  VQYiJiRankView: {},
});
