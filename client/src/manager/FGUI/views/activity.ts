/*
 * Declares which package and which class each of these windows needs, without loading any of them.
 * `loadView` reads an entry when its window is wanted: it fetches the packages that are missing
 * and calls `view` side by side, and the class is then kept under the entry itself, so a later
 * opening need not call `view` again. A package or module that fails makes the loading report
 * false. Several entries share a package or a module, and the folder of a class does not tell
 * which package it needs, so both have to be set by hand.
 */
import { windows } from "../UIInfo";

/** Activities, competitions and passes. */
export const activityViews = windows({
  VQActivityBaoXiangView: {
    packageName: "VQActivityDraws",
    // The import stands inside a function, so the module is fetched when `fetchClass` calls it and
    // not when this table is read. Its path is a plain literal, which lets the compiler check the
    // class picked from it.
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityBaoXiangView").then(
        (m) => m.VQActivityBaoXiangView,
      ),
  },
  VQActivityBaoZangSelectView: {
    packageName: "VQActivityDraws",
    // The same package as the entry above: once that is loaded, `loadPackages` finds nothing
    // missing, and just the class is still to be fetched.
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityBaoZangSelectView").then(
        (m) => m.VQActivityBaoZangSelectView,
      ),
  },
  VQActivityBaoZangView: {
    packageName: "VQActivityDraws",
    // Without a `view`, `fetchClass` would take `PlainView` instead and raise no error, so an
    // entry that lacks this function is easily overlooked.
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityBaoZangView").then(
        (m) => m.VQActivityBaoZangView,
      ),
  },
  VQActivityCompeteRankDescView: {
    packageName: "VQActivityRank",
    // This module holds `VQCompeteRank2RewardView` as well, so a change to it touches two windows.
    view: () =>
      import("../../../module/VQActivity/view/rank/VQActivityCompeteRankDescView").then(
        (m) => m.VQActivityCompeteRankDescView,
      ),
  },
  VQActivityCompeteRankView: {
    packageName: "VQActivityRank",
    // Needs `VQActivityRank` though its module lies under `VQActivity`; the package `VQActivity`
    // is not asked for by this entry.
    view: () =>
      import("../../../module/VQActivity/view/rank/VQActivityCompeteRankView").then(
        (m) => m.VQActivityCompeteRankView,
      ),
  },
  VQActivityDailyRechargeView: {
    packageName: "VQOffers",
    // A single package name may stand as a string: `loadPackages` flattens it into a list, here of
    // one name, and drops it when it is already loaded.
    view: () =>
      import("../../../module/VQOffers/VQActivityDailyRechargeView").then(
        (m) => m.VQActivityDailyRechargeView,
      ),
  },
  VQActivityDrawLogView: {
    packageName: "VQActivityDraws",
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityDrawLogView").then(
        (m) => m.VQActivityDrawLogView,
      ),
  },
  VQActivityEntranceView: {
    packageName: "VQActivity",
    // If the import fails, `fetchClass` logs the window's name and notes no class, so the next
    // loading calls this function again.
    view: () =>
      import("../../../module/VQActivity/view/VQActivityEntranceView").then(
        (m) => m.VQActivityEntranceView,
      ),
  },
  VQActivityHallView: {
    packageName: "VQActivity",
    view: () =>
      import("../../../module/VQActivity/view/VQActivityHallView").then(
        (m) => m.VQActivityHallView,
      ),
  },
  VQActivityHallView2: {
    packageName: "VQActivity",
    view: () =>
      import("../../../module/VQActivity/view/VQActivityHallView2").then(
        (m) => m.VQActivityHallView2,
      ),
  },
  VQActivityHuanLeShiKe2TipsView: {
    packageName: "VQActivityDraws",
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityHuanLeShiKe2TipsView").then(
        (m) => m.VQActivityHuanLeShiKe2TipsView,
      ),
  },
  VQActivityHuanLeShiKe2View: {
    packageName: "VQActivityDraws",
    // The file name lacks the 2: both classes live in the one module, and the name picked in
    // `then` decides which of them opens.
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityHuanLeShiKeView").then(
        (m) => m.VQActivityHuanLeShiKe2View,
      ),
  },
  VQActivityHuanLeShiKeView: {
    packageName: "VQActivityDraws",
    // Loading the entry above fetches this module too, but notes the class under that entry alone;
    // this one still calls its own `view`, which the module already in memory answers.
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityHuanLeShiKeView").then(
        (m) => m.VQActivityHuanLeShiKeView,
      ),
  },
  VQActivityKaiFuQingDianView: {
    packageName: "VQFestival",
    // `entranceViews` serves this window and the next; the class picked from it is all that sets
    // their two functions apart.
    view: () =>
      import("../../../module/VQFestival/entranceViews").then((m) => m.VQActivityKaiFuQingDianView),
  },
  VQActivityNuHaiXunZongView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/entranceViews").then((m) => m.VQActivityNuHaiXunZongView),
  },
  VQActivityLotteryPage: {
    packageName: "VQActivityDraws",
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityLotteryPage").then(
        (m) => m.VQActivityLotteryPage,
      ),
  },
  VQActivityDianluView: {
    packageName: "Dianlu",
    // No other entry in this table names the package `Dianlu`, so opening its neighbours first
    // does not bring it.
    view: () =>
      import("../../../module/VQActivity/view/minigame/VQActivityDianluView").then(
        (m) => m.VQActivityDianluView,
      ),
  },
  VQActivityMiniGameSokobanView: {
    packageName: "VQActivityMiniGameSokobanView",
    // The package is called after the window itself. It is a package name all the same, and has to
    // be one that `packages` knows, whatever the key is.
    view: () =>
      import("../../../module/VQActivity/view/minigame/VQActivityMiniGameSokobanView").then(
        (m) => m.VQActivityMiniGameSokobanView,
      ),
  },
  VQActivityPushView: {
    packageName: "VQActivity",
    // `VQActivityXinChunPushView` further down comes from this module as well, and needs the same
    // package: after one, the other has nothing left to fetch.
    view: () =>
      import("../../../module/VQActivity/view/VQActivityPushView").then(
        (m) => m.VQActivityPushView,
      ),
  },
  VQActivityReLiDonateView: {
    packageName: "VQActivityRank",
    view: () =>
      import("../../../module/VQActivity/view/rank/VQActivityReLiDonateView").then(
        (m) => m.VQActivityReLiDonateView,
      ),
  },
  VQActivityReLiMainView: {
    packageName: "VQActivityRank",
    // The three `ReLi` windows have a module each and one package between them, so going from one
    // to the next may fetch a class but no package.
    view: () =>
      import("../../../module/VQActivity/view/rank/VQActivityReLiMainView").then(
        (m) => m.VQActivityReLiMainView,
      ),
  },
  VQActivityReLiRankView: {
    packageName: "VQActivityRank",
    view: () =>
      import("../../../module/VQActivity/view/rank/VQActivityReLiRankView").then(
        (m) => m.VQActivityReLiRankView,
      ),
  },
  VQActivityScoreView: {
    packageName: "VQDigging",
    // The folder is `digging` and the package `VQDigging`: the path and the package name are
    // looked up apart and need not agree.
    view: () =>
      import("../../../module/digging/VQActivityScoreView").then((m) => m.VQActivityScoreView),
  },
  VQActivityTanSuoBaoDianBuyView: {
    packageName: "VQActivityPass",
    view: () =>
      import("../../../module/VQActivityPass/VQActivityTanSuoBaoDianBuyView").then(
        (m) => m.VQActivityTanSuoBaoDianBuyView,
      ),
  },
  VQActivityTanSuoBaoDianView: {
    packageName: "VQActivityPass",
    // Two loadings at the same time, before the class is noted, both call this; a module is
    // evaluated once, so both note the same class.
    view: () =>
      import("../../../module/VQActivityPass/VQActivityTanSuoBaoDianView").then(
        (m) => m.VQActivityTanSuoBaoDianView,
      ),
  },
  VQActivityTrialTaskTipsView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/VQActivityTrialTaskTipsView").then(
        (m) => m.VQActivityTrialTaskTipsView,
      ),
  },
  VQActivityXinChun2025View: {
    packageName: "VQFestival",
    // `hubViews` holds seven of the windows in this table, so the first of them to open brings the
    // code of all seven.
    view: () =>
      import("../../../module/VQFestival/hubViews").then((m) => m.VQActivityXinChun2025View),
  },
  VQActivityXinChunZhanLingView: {
    packageName: "VQActivityPass",
    // The `XinChun` windows are spread over three packages: this one needs `VQActivityPass`, the
    // push window `VQActivity`, and the others `VQFestival`.
    view: () =>
      import("../../../module/VQActivityPass/VQActivityXinChunZhanLingView").then(
        (m) => m.VQActivityXinChunZhanLingView,
      ),
  },
  VQActivityXinChunPushView: {
    packageName: "VQActivity",
    view: () =>
      import("../../../module/VQActivity/view/VQActivityPushView").then(
        (m) => m.VQActivityXinChunPushView,
      ),
  },
  VQBattlePassBuyView: {
    packageName: "VQBattlePassBaseView",
    // `VQBattlePassBaseView` is a package here, not a class: this window, the three of `passViews`
    // and `VQMainPassView` all need it.
    view: () =>
      import("../../../module/VQBattlePass/VQBattlePassBuyView").then((m) => m.VQBattlePassBuyView),
  },
  VQBattlePassLoginDayView: {
    packageName: "VQBattlePassBaseView",
    // `passViews` serves this window and the next two. Each `then` picks its own class, so an
    // entry copied without changing that name would open another's window.
    view: () =>
      import("../../../module/VQBattlePass/passViews").then((m) => m.VQBattlePassLoginDayView),
  },
  VQBattlePassTanBaoView: {
    packageName: "VQBattlePassBaseView",
    view: () =>
      import("../../../module/VQBattlePass/passViews").then((m) => m.VQBattlePassTanBaoView),
  },
  VQBattlePassXunBaoView: {
    packageName: "VQBattlePassBaseView",
    view: () =>
      import("../../../module/VQBattlePass/passViews").then((m) => m.VQBattlePassXunBaoView),
  },
  VQCompeteHallView: {
    packageName: "VQActivityRank",
    view: () =>
      import("../../../module/VQActivity/view/rank/VQCompeteHallView").then(
        (m) => m.VQCompeteHallView,
      ),
  },
  VQCompeteRank2RewardView: {
    packageName: "VQActivityRank",
    // Comes from the module of `VQActivityCompeteRankDescView`, although the key begins otherwise;
    // no import here names a file after this class.
    view: () =>
      import("../../../module/VQActivity/view/rank/VQActivityCompeteRankDescView").then(
        (m) => m.VQCompeteRank2RewardView,
      ),
  },
  VQCompeteRank2View: {
    packageName: "VQActivityRank",
    view: () =>
      import("../../../module/VQActivity/view/rank/VQCompeteRank2View").then(
        (m) => m.VQCompeteRank2View,
      ),
  },
  VQCompeteTaskView: {
    packageName: "VQActivityRank",
    view: () =>
      import("../../../module/VQActivity/view/rank/VQCompeteTaskView").then(
        (m) => m.VQCompeteTaskView,
      ),
  },
  VQExplorationBattlePassHallView: {
    packageName: "VQActivityPass",
    view: () =>
      import("../../../module/VQActivityPass/VQExplorationBattlePassHallView").then(
        (m) => m.VQExplorationBattlePassHallView,
      ),
  },
  VQExplorationBattlePassLevelPurchaseView: {
    packageName: "VQActivityPass",
    // The five `VQExploration` windows have a module each; the package they share is also needed
    // by the `TanSuoBaoDian` ones and by `VQActivityXinChunZhanLingView`.
    view: () =>
      import("../../../module/VQActivityPass/VQExplorationBattlePassLevelPurchaseView").then(
        (m) => m.VQExplorationBattlePassLevelPurchaseView,
      ),
  },
  VQExplorationBattlePassPurchaseView: {
    packageName: "VQActivityPass",
    view: () =>
      import("../../../module/VQActivityPass/VQExplorationBattlePassPurchaseView").then(
        (m) => m.VQExplorationBattlePassPurchaseView,
      ),
  },
  VQExplorationBattlePassView: {
    packageName: "VQActivityPass",
    view: () =>
      import("../../../module/VQActivityPass/VQExplorationBattlePassView").then(
        (m) => m.VQExplorationBattlePassView,
      ),
  },
  VQExplorationTaskView: {
    packageName: "VQActivityPass",
    view: () =>
      import("../../../module/VQActivityPass/VQExplorationTaskView").then(
        (m) => m.VQExplorationTaskView,
      ),
  },
  VQMainPassView: {
    packageName: "VQBattlePassBaseView",
    // Has a folder of its own and yet no package of its own: the entry asks for the one of the
    // battle passes.
    view: () => import("../../../module/VQMainPass/VQMainPassView").then((m) => m.VQMainPassView),
  },
  VQSeasonBadgeView: {
    packageName: "VQSeason",
    // All the windows whose key begins with `VQSeason` use this one package, so the first of them
    // to open fetches it for the rest.
    view: () =>
      import("../../../module/VQSeason/VQSeasonBadgeView").then((m) => m.VQSeasonBadgeView),
  },
  VQSeasonBattlePassLevelPurchaseView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonBattlePassLevelPurchaseView").then(
        (m) => m.VQSeasonBattlePassLevelPurchaseView,
      ),
  },
  VQSeasonBattlePassPurchaseView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonBattlePassPurchaseView").then(
        (m) => m.VQSeasonBattlePassPurchaseView,
      ),
  },
  VQSeasonBattlePassView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonBattlePassView").then(
        (m) => m.VQSeasonBattlePassView,
      ),
  },
  VQSeasonBookView: {
    packageName: "VQSeason",
    view: () => import("../../../module/VQSeason/VQSeasonBookView").then((m) => m.VQSeasonBookView),
  },
  VQSeasonCollectionScoreView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonCollectionScoreView").then(
        (m) => m.VQSeasonCollectionScoreView,
      ),
  },
  VQSeasonFundView: {
    packageName: "VQSeason",
    view: () => import("../../../module/VQSeason/VQSeasonFundView").then((m) => m.VQSeasonFundView),
  },
  VQSeasonGamePlayScoreView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonGamePlayScoreView").then(
        (m) => m.VQSeasonGamePlayScoreView,
      ),
  },
  VQSeasonGiftView: {
    packageName: "VQSeason",
    view: () => import("../../../module/VQSeason/VQSeasonGiftView").then((m) => m.VQSeasonGiftView),
  },
  VQSeasonGrowthScoreView: {
    packageName: "VQSeason",
    // The file is named after the game play score, the class after growth: this is the second of
    // two classes taken from one module.
    view: () =>
      import("../../../module/VQSeason/VQSeasonGamePlayScoreView").then(
        (m) => m.VQSeasonGrowthScoreView,
      ),
  },
  VQSeasonLoginDayView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonLoginDayView").then((m) => m.VQSeasonLoginDayView),
  },
  VQSeasonRuleAllView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonRuleAllView").then((m) => m.VQSeasonRuleAllView),
  },
  VQSeasonScoreOverviewView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonScoreOverviewView").then(
        (m) => m.VQSeasonScoreOverviewView,
      ),
  },
  VQSeasonScoreRewardInfoView: {
    packageName: "VQSeason",
    view: () =>
      import("../../../module/VQSeason/VQSeasonScoreRewardInfoView").then(
        (m) => m.VQSeasonScoreRewardInfoView,
      ),
  },
  VQSeasonTaskView: {
    packageName: "VQSeason",
    // Until the class from this import is noted, `makeView` throws for the entry, so an opening
    // has to go through `loadView` first.
    view: () => import("../../../module/VQSeason/VQSeasonTaskView").then((m) => m.VQSeasonTaskView),
  },
  VQYiJiDuoBaoEnterView: {
    packageName: "VQActivityDraws",
    view: () =>
      import("../../../module/VQActivityDraws/VQYiJiDuoBaoEnterView").then(
        (m) => m.VQYiJiDuoBaoEnterView,
      ),
  },
  VQYiJiDuoBaoView: {
    packageName: "VQActivityDraws",
    view: () =>
      import("../../../module/VQActivityDraws/VQYiJiDuoBaoView").then((m) => m.VQYiJiDuoBaoView),
  },
  VQYiJiHallView: {
    packageName: "VQActivity",
    // Needs the package `VQActivity`, unlike the other `YiJi` windows, which need
    // `VQActivityDraws`: going on from here to one of those may still have a package to load.
    view: () =>
      import("../../../module/VQActivity/view/VQYiJiHallView").then((m) => m.VQYiJiHallView),
  },
  VQYiJiRankView: {
    packageName: "VQActivityDraws",
    view: () =>
      import("../../../module/VQActivityDraws/VQYiJiRankView").then((m) => m.VQYiJiRankView),
  },
  VQXinFuTeHuiView: {
    packageName: "VQOffers",
    view: () => import("../../../module/VQOffers/VQXinFuTeHuiView").then((m) => m.VQXinFuTeHuiView),
  },
  VQXinFuTeHui2View: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQXinFuTeHui2View").then((m) => m.VQXinFuTeHui2View),
  },
  VQXinFuTeHui3View: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQXinFuTeHui3View").then((m) => m.VQXinFuTeHui3View),
  },
  VQActivityDuiHuanView: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQActivityDuiHuanView").then((m) => m.VQActivityDuiHuanView),
  },
  VQActivityDuiHuan2View: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQActivityDuiHuan2View").then(
        (m) => m.VQActivityDuiHuan2View,
      ),
  },
  VQActivityDailyOptimizationView2: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQActivityDailyOptimizationView2").then(
        (m) => m.VQActivityDailyOptimizationView2,
      ),
  },
  VQRareTreasureLevelView: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQRareTreasureLevelView").then(
        (m) => m.VQRareTreasureLevelView,
      ),
  },
  VQActivityMiBaoView: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQActivityMiBaoView").then((m) => m.VQActivityMiBaoView),
  },
  VQActivityMiBaoBuyView: {
    packageName: "VQOffers",
    // A module apart from that of `VQActivityMiBaoView`: opening that window does not note this
    // class, and the first opening here still calls the function.
    view: () =>
      import("../../../module/VQOffers/VQActivityMiBaoBuyView").then(
        (m) => m.VQActivityMiBaoBuyView,
      ),
  },
  VQActivityHuanLeTeHuiView: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQActivityHuanLeTeHuiView").then(
        (m) => m.VQActivityHuanLeTeHuiView,
      ),
  },
  VQActivitySanRiLianChongView: {
    packageName: "VQOffers",
    view: () =>
      import("../../../module/VQOffers/VQActivitySanRiLianChongView").then(
        (m) => m.VQActivitySanRiLianChongView,
      ),
  },
  VQQingDianTaskView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/VQQingDianTaskView").then((m) => m.VQQingDianTaskView),
  },
  VQActivityTrialTaskView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/VQActivityTrialTaskView").then(
        (m) => m.VQActivityTrialTaskView,
      ),
  },
  VQActivityKaiFuQingDianViewOld: {
    packageName: "VQFestival",
    // `VQActivityKaiFuQingDianView` is another entry, with a class from `entranceViews`; this key,
    // with `Old` at its end, leads to a class and a module of its own.
    view: () =>
      import("../../../module/VQFestival/VQActivityKaiFuQingDianViewOld").then(
        (m) => m.VQActivityKaiFuQingDianViewOld,
      ),
  },
  VQActivityKaiFuQingDian2026View2: {
    packageName: "VQFestival",
    // Has its own module, while the entry without the final 2 takes its class from `hubViews`: a
    // change to the pair concerns two files.
    view: () =>
      import("../../../module/VQFestival/VQActivityKaiFuQingDian2026View2").then(
        (m) => m.VQActivityKaiFuQingDian2026View2,
      ),
  },
  VQActivityXinChunTaskView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/VQActivityXinChunTaskView").then(
        (m) => m.VQActivityXinChunTaskView,
      ),
  },
  VQActivityXinChun2026LoginView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/VQActivityXinChun2026LoginView").then(
        (m) => m.VQActivityXinChun2026LoginView,
      ),
  },
  VQActivityKaiFuQingDian2026View: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/hubViews").then((m) => m.VQActivityKaiFuQingDian2026View),
  },
  VQActivityDaMoFengQiView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/hubViews").then((m) => m.VQActivityDaMoFengQiView),
  },
  VQActivityNanLingXuYingView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/hubViews").then((m) => m.VQActivityNanLingXuYingView),
  },
  VQActivityZhenHunShiLianView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/hubViews").then((m) => m.VQActivityZhenHunShiLianView),
  },
  VQActivityWuYi2026View: {
    packageName: "VQFestival",
    // Once another window of `hubViews` has been opened, this import is answered from the module
    // in memory, and the class is noted under this entry without a fetch.
    view: () => import("../../../module/VQFestival/hubViews").then((m) => m.VQActivityWuYi2026View),
  },
  VQActivityLinShouShiLianView: {
    packageName: "VQFestival",
    view: () =>
      import("../../../module/VQFestival/hubViews").then((m) => m.VQActivityLinShouShiLianView),
  },
  VQActivityZhuanPanView: {
    packageName: "VQActivityDraws",
    // The order of the table has no bearing on loading: this last entry needs the same package as
    // the first, and whichever opens first fetches it.
    view: () =>
      import("../../../module/VQActivityDraws/VQActivityZhuanPanView").then(
        (m) => m.VQActivityZhuanPanView,
      ),
  },
});
