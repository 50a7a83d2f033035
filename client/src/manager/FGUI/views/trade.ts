/*
 * Gathers the windows for buying, drawing and trading under their names and exports the table once
 * windows has processed it. Opening code can take from a record the package, the loader for the
 * view class and, where set, a module number or an overlay flag. Several features share a package,
 * and several packages are served from one source folder, so the three values have to be read per
 * record. The module number groups windows more widely than the package does: 34, for example,
 * appears on shop, auction, exchange and redeem windows. Each import waits until its view function
 * is called.
 */
import { windows } from "../UIInfo";

/** Shops, draws and markets. */
export const tradeViews = windows({
  VQAdvertView: {
    packageName: "VQRecharge",
    // The class comes from a folder named adv, in lower case, while the package is VQRecharge.
    // Module paths can be case-sensitive, so keep the spelling exactly.
    view: () => import("../../../module/adv/VQAdvertView").then((m) => m.VQAdvertView),
  },
  VQAppraisalView: {
    packageName: "VQAppraisal",
    module: 37,
    // Module 37 is shared with three gamble stone windows further down, although their packages
    // are different.
    view: () =>
      import("../../../module/VQAppraisal/VQAppraisalView").then((m) => m.VQAppraisalView),
  },
  VQAppraisalResultView: {
    packageName: "VQAppraisal",
    // The result window names the same package as VQAppraisalView but has no module number. The
    // same split between a main window with a number and a follow-up window without one recurs
    // through this table.
    view: () =>
      import("../../../module/VQAppraisal/VQAppraisalResultView").then(
        (m) => m.VQAppraisalResultView,
      ),
  },
  VQAuctionCompanyBidView: {
    packageName: "VQAuctionCompany",
    // Twelve windows name the VQAuctionCompany package: nine whose names begin with
    // VQAuctionCompany and the three VQExchangeCompany ones below. Four of the twelve carry module
    // 34.
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyBidView").then(
        (m) => m.VQAuctionCompanyBidView,
      ),
  },
  VQAuctionCompanyContentView: {
    packageName: "VQAuctionCompany",
    module: 34,
    // With this record, VQAuctionCompanyHistoryView2 and VQAuctionCompanyView are the auction
    // company windows that set module 34; the bid, dialog, launch, mail, privilege and score
    // windows set none.
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyContentView").then(
        (m) => m.VQAuctionCompanyContentView,
      ),
  },
  VQAuctionCompanyDialogView: {
    packageName: "VQAuctionCompany",
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyDialogView").then(
        (m) => m.VQAuctionCompanyDialogView,
      ),
  },
  VQAuctionCompanyFuResultView: {
    packageName: "VQAuctionCompanyFu",
    // The two Fu windows have a package of their own, VQAuctionCompanyFu, but their classes stay
    // in the VQAuctionCompany folder with the rest.
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyFuResultView").then(
        (m) => m.VQAuctionCompanyFuResultView,
      ),
  },
  VQAuctionCompanyFuView: {
    packageName: "VQAuctionCompanyFu",
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyFuView").then(
        (m) => m.VQAuctionCompanyFuView,
      ),
  },
  VQAuctionCompanyHistoryView2: {
    packageName: "VQAuctionCompany",
    module: 34,
    // The 2 belongs to the key, the file and the export alike. This table has no key without it,
    // so a lookup for VQAuctionCompanyHistoryView finds nothing.
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyHistoryView2").then(
        (m) => m.VQAuctionCompanyHistoryView2,
      ),
  },
  VQAuctionCompanyLaunchView: {
    packageName: "VQAuctionCompany",
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyLaunchView").then(
        (m) => m.VQAuctionCompanyLaunchView,
      ),
  },
  VQAuctionCompanyMailContentView: {
    packageName: "VQAuctionCompany",
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyMailContentView").then(
        (m) => m.VQAuctionCompanyMailContentView,
      ),
  },
  VQAuctionCompanyPrivilegeView: {
    packageName: "VQAuctionCompany",
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyPrivilegeView").then(
        (m) => m.VQAuctionCompanyPrivilegeView,
      ),
  },
  VQAuctionCompanyScoreView: {
    packageName: "VQAuctionCompany",
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyScoreView").then(
        (m) => m.VQAuctionCompanyScoreView,
      ),
  },
  VQAuctionCompanyView: {
    packageName: "VQAuctionCompany",
    module: 34,
    view: () =>
      import("../../../module/VQAuctionCompany/VQAuctionCompanyView").then(
        (m) => m.VQAuctionCompanyView,
      ),
  },
  VQBattlePassView: {
    packageName: "VQBattlePass",
    // The class is in the VQWelfare folder, which also supplies VQGrowthFund and the month and
    // week card windows, each with a package that doesn't bear the folder's name.
    view: () =>
      import("../../../module/VQWelfare/VQBattlePassView").then((m) => m.VQBattlePassView),
  },
  VQBonusVoucherMainView: {
    packageName: "VQTurntable",
    module: 236,
    // The voucher windows have a folder of their own, VQBonusVoucher, but draw on the VQTurntable
    // package and its module 236, just like the three turntable windows near the end.
    view: () =>
      import("../../../module/VQBonusVoucher/VQBonusVoucherMainView").then(
        (m) => m.VQBonusVoucherMainView,
      ),
  },
  VQBonusVoucherTurntableView: {
    packageName: "VQTurntable",
    module: 236,
    view: () =>
      import("../../../module/VQBonusVoucher/VQBonusVoucherTurntableView").then(
        (m) => m.VQBonusVoucherTurntableView,
      ),
  },
  VQBlackMarketView: {
    packageName: "VQShop",
    module: 34,
    // Seven windows name the VQShop package, and all seven carry module 34 and load from the
    // VQShop folder.
    view: () => import("../../../module/VQShop/VQBlackMarketView").then((m) => m.VQBlackMarketView),
  },
  VQCycleShopView: {
    packageName: "VQShop",
    module: 34,
    view: () => import("../../../module/VQShop/VQCycleShopView").then((m) => m.VQCycleShopView),
  },
  VQDailyShopNewView: {
    packageName: "VQShop",
    module: 34,
    // The New window and VQDailyShopView have the same package and number but separate files, so
    // replacing one class leaves the other key as it was.
    view: () =>
      import("../../../module/VQShop/VQDailyShopNewView").then((m) => m.VQDailyShopNewView),
  },
  VQDailyShopView: {
    packageName: "VQShop",
    module: 34,
    view: () => import("../../../module/VQShop/VQDailyShopView").then((m) => m.VQDailyShopView),
  },
  VQEndlessGiftView: {
    packageName: "VQEndlessGift",
    view: () =>
      import("../../../module/VQEndlessGift/VQEndlessGiftView").then((m) => m.VQEndlessGiftView),
  },
  VQExchangeCompanyInfo: {
    packageName: "VQAuctionCompany",
    // Despite the Exchange prefix, the three VQExchangeCompany windows share package and folder
    // with the auction company. Of the three, only VQExchangeCompanyView has a module number.
    view: () =>
      import("../../../module/VQAuctionCompany/VQExchangeCompanyInfo").then(
        (m) => m.VQExchangeCompanyInfo,
      ),
  },
  VQExchangeCompanyPurchase: {
    packageName: "VQAuctionCompany",
    view: () =>
      import("../../../module/VQAuctionCompany/VQExchangeCompanyPurchase").then(
        (m) => m.VQExchangeCompanyPurchase,
      ),
  },
  VQExchangeCompanyView: {
    packageName: "VQAuctionCompany",
    module: 34,
    view: () =>
      import("../../../module/VQAuctionCompany/VQExchangeCompanyView").then(
        (m) => m.VQExchangeCompanyView,
      ),
  },
  VQExploreSideEventShopView: {
    packageName: "VQShop",
    module: 34,
    // The side event shop belongs to VQShop in package, folder and number, so changes to that
    // package reach it as well.
    view: () =>
      import("../../../module/VQShop/VQExploreSideEventShopView").then(
        (m) => m.VQExploreSideEventShopView,
      ),
  },
  VQFirstRechargeView: {
    packageName: "VQFirstRecharge",
    view: () =>
      import("../../../module/VQFirstRecharge/VQFirstRechargeView").then(
        (m) => m.VQFirstRechargeView,
      ),
  },
  VQGachaAntiqueProbabilityView: {
    packageName: "VQGachaAntique",
    view: () =>
      import("../../../module/VQGachaAntique/VQGachaAntiqueProbabilityView").then(
        (m) => m.VQGachaAntiqueProbabilityView,
      ),
  },
  VQGachaAntiqueView: {
    packageName: "VQGachaAntique",
    module: 51,
    // Module 51 covers draws from several packages: this window, VQGachaPetView, VQGachaView and
    // three of the windows that use VQTreasureLottery.
    view: () =>
      import("../../../module/VQGachaAntique/VQGachaAntiqueView").then((m) => m.VQGachaAntiqueView),
  },
  VQGachaRewardView: {
    packageName: "VQGachaReward",
    // The reward window has its own package, VQGachaReward, while its class lies in the VQGacha
    // folder next to VQGachaView.
    view: () =>
      import("../../../module/VQGacha/VQGachaRewardView").then((m) => m.VQGachaRewardView),
  },
  VQGachaPetView: {
    packageName: "VQGachaPet",
    module: 51,
    view: () => import("../../../module/VQGachaPet/VQGachaPetView").then((m) => m.VQGachaPetView),
  },
  VQGachaView: {
    packageName: "VQGacha",
    module: 51,
    view: () => import("../../../module/VQGacha/VQGachaView").then((m) => m.VQGachaView),
  },
  VQGambleStoneAuctionBidView: {
    packageName: "VQGambleStoneAuction",
    // The gamble stone windows are spread over three packages, VQGambleStone, VQGambleStoneAuction
    // and VQGambleStoneCommon, and three folders with the same names. The two don't always match,
    // as the confirm, mail and record windows below show.
    view: () =>
      import("../../../module/VQGambleStoneAuction/VQGambleStoneAuctionBidView").then(
        (m) => m.VQGambleStoneAuctionBidView,
      ),
  },
  VQGambleStoneAuctionMainView: {
    packageName: "VQGambleStoneAuction",
    module: 37,
    view: () =>
      import("../../../module/VQGambleStoneAuction/VQGambleStoneAuctionMainView").then(
        (m) => m.VQGambleStoneAuctionMainView,
      ),
  },
  VQGambleStoneAuctionOperateView: {
    packageName: "VQGambleStoneAuction",
    view: () =>
      import("../../../module/VQGambleStoneAuction/VQGambleStoneAuctionOperateView").then(
        (m) => m.VQGambleStoneAuctionOperateView,
      ),
  },
  VQGambleStoneAuctionView: {
    packageName: "VQGambleStoneAuction",
    module: 37,
    // This window and VQGambleStoneAuctionMainView both set 37, while the bid and operate windows
    // of the same package leave the number out.
    view: () =>
      import("../../../module/VQGambleStoneAuction/VQGambleStoneAuctionView").then(
        (m) => m.VQGambleStoneAuctionView,
      ),
  },
  VQGambleStoneBarrageView: {
    packageName: "VQGambleStoneCommon",
    overlay: true,
    // This is the one window that names the VQGambleStoneCommon package. It and
    // VQGambleStoneTransitionView are the two records in this table with the overlay flag, and
    // neither has a module number.
    view: () =>
      import("../../../module/VQGambleStoneCommon/VQGambleStoneBarrageView").then(
        (m) => m.VQGambleStoneBarrageView,
      ),
  },
  VQGambleStoneGuessView: {
    packageName: "VQGambleStone",
    view: () =>
      import("../../../module/VQGambleStone/VQGambleStoneGuessView").then(
        (m) => m.VQGambleStoneGuessView,
      ),
  },
  VQGambleStoneJieGuoConfirmView: {
    packageName: "VQGambleStoneAuction",
    // The class is in the VQGambleStoneCommon folder, but the package is VQGambleStoneAuction. The
    // mail and record windows are split the same way, so moving their files to the package's
    // folder would mean changing all three paths.
    view: () =>
      import("../../../module/VQGambleStoneCommon/VQGambleStoneJieGuoConfirmView").then(
        (m) => m.VQGambleStoneJieGuoConfirmView,
      ),
  },
  VQGambleStoneMailView: {
    packageName: "VQGambleStoneAuction",
    view: () =>
      import("../../../module/VQGambleStoneCommon/VQGambleStoneMailView").then(
        (m) => m.VQGambleStoneMailView,
      ),
  },
  VQGambleStoneOperateView2: {
    packageName: "VQGambleStone",
    // As with the auction history window, the digit is part of the name in key, file and export,
    // and no key without it exists here.
    view: () =>
      import("../../../module/VQGambleStone/VQGambleStoneOperateView2").then(
        (m) => m.VQGambleStoneOperateView2,
      ),
  },
  VQGambleStoneRecordView: {
    packageName: "VQGambleStoneAuction",
    view: () =>
      import("../../../module/VQGambleStoneCommon/VQGambleStoneRecordView").then(
        (m) => m.VQGambleStoneRecordView,
      ),
  },
  VQGambleStoneTransitionView: {
    packageName: "VQGambleStone",
    overlay: true,
    // The overlay flag belongs to this window and not to its package: VQGambleStoneView names
    // VQGambleStone too and doesn't set it.
    view: () =>
      import("../../../module/VQGambleStone/VQGambleStoneTransitionView").then(
        (m) => m.VQGambleStoneTransitionView,
      ),
  },
  VQGambleStoneView: {
    packageName: "VQGambleStone",
    module: 37,
    view: () =>
      import("../../../module/VQGambleStone/VQGambleStoneView").then((m) => m.VQGambleStoneView),
  },
  VQGoldExchangeView: {
    packageName: "VQRedeemShop",
    // The package VQRedeemShop is shared with the two redeem shop windows, but the class has its
    // own folder, VQGoldExchange.
    view: () =>
      import("../../../module/VQGoldExchange/VQGoldExchangeView").then((m) => m.VQGoldExchangeView),
  },
  VQGrowthFund: {
    packageName: "VQGeneralFund",
    // VQGrowthFund and VQGrowthFundView are two keys that are easy to mix up. Both name the
    // package VQGeneralFund, but this one loads from VQWelfare and the other from VQPetFund.
    view: () => import("../../../module/VQWelfare/VQGrowthFund").then((m) => m.VQGrowthFund),
  },
  VQGrowthFundView: {
    packageName: "VQGeneralFund",
    view: () =>
      import("../../../module/VQPetFund/VQGrowthFundView").then((m) => m.VQGrowthFundView),
  },
  VQHeiShiShopView: {
    packageName: "VQShop",
    module: 34,
    view: () => import("../../../module/VQShop/VQHeiShiShopView").then((m) => m.VQHeiShiShopView),
  },
  VQHuoShopGiftView: {
    packageName: "VQHuoShop",
    module: 134,
    // All four VQHuoShop windows agree in package, folder and module 134, so a new window for the
    // group can follow the same pattern.
    view: () =>
      import("../../../module/VQHuoShop/VQHuoShopGiftView").then((m) => m.VQHuoShopGiftView),
  },
  VQHuoShopMainView: {
    packageName: "VQHuoShop",
    module: 134,
    view: () =>
      import("../../../module/VQHuoShop/VQHuoShopMainView").then((m) => m.VQHuoShopMainView),
  },
  VQHuoShopTaskView: {
    packageName: "VQHuoShop",
    module: 134,
    view: () =>
      import("../../../module/VQHuoShop/VQHuoShopTaskView").then((m) => m.VQHuoShopTaskView),
  },
  VQHuoShopView: {
    packageName: "VQHuoShop",
    module: 134,
    view: () => import("../../../module/VQHuoShop/VQHuoShopView").then((m) => m.VQHuoShopView),
  },
  VQMonthCardPopView: {
    packageName: "VQMonthCard",
    // The popup and VQMonthCardView are separate classes over the package VQMonthCard, which
    // VQWeekCardView at the end of the table uses as well.
    view: () =>
      import("../../../module/VQWelfare/VQMonthCardPopView").then((m) => m.VQMonthCardPopView),
  },
  VQMonthCardView: {
    packageName: "VQMonthCard",
    view: () => import("../../../module/VQWelfare/VQMonthCardView").then((m) => m.VQMonthCardView),
  },
  VQPetFundView: {
    packageName: "VQGeneralFund",
    view: () => import("../../../module/VQPetFund/VQPetFundView").then((m) => m.VQPetFundView),
  },
  VQPetFundViewOld: {
    packageName: "VQGeneralFund",
    // This key stands beside VQPetFundView with the same package and folder. Each loads its own
    // class, and nothing in the record marks one as the replacement for the other.
    view: () =>
      import("../../../module/VQPetFund/VQPetFundViewOld").then((m) => m.VQPetFundViewOld),
  },
  VQPetLotteryExchangeView: {
    packageName: "VQTreasureLottery",
    module: 51,
    // Five pet lottery and treasure lottery windows share the package VQTreasureLottery. Three
    // have module 51, namely this one, VQPetLotteryView and VQTreasureLotteryMainView; the reward
    // and score windows have none.
    view: () =>
      import("../../../module/VQTreasureLottery/VQPetLotteryExchangeView").then(
        (m) => m.VQPetLotteryExchangeView,
      ),
  },
  VQPetLotteryRewardView: {
    packageName: "VQTreasureLottery",
    view: () =>
      import("../../../module/VQTreasureLottery/VQPetLotteryRewardView").then(
        (m) => m.VQPetLotteryRewardView,
      ),
  },
  VQPetLotteryScoreView: {
    packageName: "VQTreasureLottery",
    view: () =>
      import("../../../module/VQTreasureLottery/VQPetLotteryScoreView").then(
        (m) => m.VQPetLotteryScoreView,
      ),
  },
  VQPetLotteryView: {
    packageName: "VQTreasureLottery",
    module: 51,
    view: () =>
      import("../../../module/VQTreasureLottery/VQPetLotteryView").then((m) => m.VQPetLotteryView),
  },
  VQPresentTabView: {
    packageName: "VQPresent",
    view: () =>
      import("../../../module/VQPresent/VQPresentTabView").then((m) => m.VQPresentTabView),
  },
  VQPushGiftPackView: {
    packageName: "VQPushGiftPack",
    view: () =>
      import("../../../module/VQPushGiftPack/VQPushGiftPackView").then((m) => m.VQPushGiftPackView),
  },
  VQRechargeView: {
    packageName: "VQRecharge",
    view: () => import("../../../module/VQRecharge/VQRechargeView").then((m) => m.VQRechargeView),
  },
  VQRedeemShopBuyView: {
    packageName: "VQRedeemShop",
    // The buy window omits the module number, while VQRedeemShopView sets 34, the number of the
    // VQShop windows, although its package is different.
    view: () =>
      import("../../../module/VQRedeemShop/VQRedeemShopBuyView").then((m) => m.VQRedeemShopBuyView),
  },
  VQRedeemShopView: {
    packageName: "VQRedeemShop",
    module: 34,
    view: () =>
      import("../../../module/VQRedeemShop/VQRedeemShopView").then((m) => m.VQRedeemShopView),
  },
  VQChaosSacrificeView: {
    packageName: "VQSacrifice",
    module: 20,
    // Module 20 is used in this table only by windows of the VQSacrifice package: this one,
    // VQSacrificeExchangeView and VQSacrificeMainView. The info, lottery and reward windows have
    // no number.
    view: () =>
      import("../../../module/VQSacrifice/VQChaosSacrificeView").then(
        (m) => m.VQChaosSacrificeView,
      ),
  },
  VQSacrificeExchangeView: {
    packageName: "VQSacrifice",
    module: 20,
    view: () =>
      import("../../../module/VQSacrifice/VQSacrificeExchangeView").then(
        (m) => m.VQSacrificeExchangeView,
      ),
  },
  VQSacrificeInfoView: {
    packageName: "VQSacrifice",
    view: () =>
      import("../../../module/VQSacrifice/VQSacrificeInfoView").then((m) => m.VQSacrificeInfoView),
  },
  VQSacrificeLotteryView: {
    packageName: "VQSacrifice",
    // Although this is a draw window, it takes neither the 51 of the other lottery windows nor the
    // 20 of its own package's main window.
    view: () =>
      import("../../../module/VQSacrifice/VQSacrificeLotteryView").then(
        (m) => m.VQSacrificeLotteryView,
      ),
  },
  VQSacrificeMainView: {
    packageName: "VQSacrifice",
    module: 20,
    view: () =>
      import("../../../module/VQSacrifice/VQSacrificeMainView").then((m) => m.VQSacrificeMainView),
  },
  VQSacrificeRewardView: {
    packageName: "VQSacrifice",
    view: () =>
      import("../../../module/VQSacrifice/VQSacrificeRewardView").then(
        (m) => m.VQSacrificeRewardView,
      ),
  },
  VQShopbaokuView: {
    packageName: "VQShop",
    module: 34,
    // The lower-case baoku is part of the file name and of the export, so the key must not be
    // changed to camel case on its own.
    view: () => import("../../../module/VQShop/VQShopbaokuView").then((m) => m.VQShopbaokuView),
  },
  VQTreasureLotteryMainView: {
    packageName: "VQTreasureLottery",
    module: 51,
    view: () =>
      import("../../../module/VQTreasureLottery/VQTreasureLotteryMainView").then(
        (m) => m.VQTreasureLotteryMainView,
      ),
  },
  VQTurntable2View: {
    packageName: "VQTurntable",
    module: 236,
    // The folder is VQTurntable2, but the package is VQTurntable without the digit.
    // VQTurntable3View has no such folder and loads from VQTurntable, so the digit in a name
    // doesn't predict its path.
    view: () =>
      import("../../../module/VQTurntable2/VQTurntable2View").then((m) => m.VQTurntable2View),
  },
  VQTurntable3View: {
    packageName: "VQTurntable",
    module: 236,
    view: () =>
      import("../../../module/VQTurntable/VQTurntable3View").then((m) => m.VQTurntable3View),
  },
  VQTurntableView: {
    packageName: "VQTurntable",
    module: 236,
    view: () =>
      import("../../../module/VQTurntable/VQTurntableView").then((m) => m.VQTurntableView),
  },
  VQVoucherView: {
    packageName: "VQRecharge",
    // The voucher window belongs to VQRecharge and has no tie in its record to the VQBonusVoucher
    // windows above, which use VQTurntable.
    view: () => import("../../../module/VQRecharge/VQVoucherView").then((m) => m.VQVoucherView),
  },
  VQWeekCardView: {
    packageName: "VQMonthCard",
    // There is no package named after the week card here; it names VQMonthCard, so changes to that
    // package affect this window too.
    view: () => import("../../../module/VQWelfare/VQWeekCardView").then((m) => m.VQWeekCardView),
  },
});
