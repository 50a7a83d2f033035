/*
 * Collects the windows for playing in a team into one table, keyed by window name, and exports
 * what windows returns for it. The records fall into two runs. The first, whose keys start with
 * VQCSTeam, sets module 41 on some windows and none on the rest; the second, from
 * VQTeamApplyingView on, gives each window 38 or 79. In both runs the view function starts its
 * import when it is called, and its promise yields the class, not the module. Package and source
 * folder are chosen separately, so neither can be worked out from the other.
 */
import { windows } from "../UIInfo";

/** Team play. */
export const teamViews = windows({
  VQCSTeamCExchangeCoinView: {
    packageName: "VQTeamChallenge",
    // The window classes of this group are split into popups and pages subfolders, with the main
    // and rank views directly under view. Moving a class between them means changing its path
    // here, because each import names its file literally.
    view: () =>
      import("../../../module/VQTeamChallenge/view/popups/VQCSTeamCExchangeCoinView").then(
        (m) => m.VQCSTeamCExchangeCoinView,
      ),
  },
  VQCSTeamCFormEditView: {
    packageName: "VQTeamHall",
    module: 41,
    // This record departs from its neighbours twice: it names the package VQTeamHall instead of
    // VQTeamChallenge, and it is the one window from the popups folder that has a module number.
    view: () =>
      import("../../../module/VQTeamChallenge/view/popups/VQCSTeamCFormEditView").then(
        (m) => m.VQCSTeamCFormEditView,
      ),
  },
  VQCSTeamCFreeCoinGetView: {
    packageName: "VQTeamChallenge",
    view: () =>
      import("../../../module/VQTeamChallenge/view/popups/VQCSTeamCFreeCoinGetView").then(
        (m) => m.VQCSTeamCFreeCoinGetView,
      ),
  },
  VQCSTeamCGuessPage: {
    packageName: "VQTeamChallenge",
    module: 41,
    // The four windows from the pages folder, for guess, match, sign-up and stop, all carry module
    // 41, the same number as VQCSTeamCMainView.
    view: () =>
      import("../../../module/VQTeamChallenge/view/pages/VQCSTeamCGuessPage").then(
        (m) => m.VQCSTeamCGuessPage,
      ),
  },
  VQCSTeamCIntoTeamConfirmView: {
    packageName: "VQTeamChallenge",
    view: () =>
      import("../../../module/VQTeamChallenge/view/popups/VQCSTeamCIntoTeamConfirmView").then(
        (m) => m.VQCSTeamCIntoTeamConfirmView,
      ),
  },
  VQCSTeamCInviteListView: {
    packageName: "VQTeamChallenge",
    view: () =>
      import("../../../module/VQTeamChallenge/view/popups/VQCSTeamCInviteListView").then(
        (m) => m.VQCSTeamCInviteListView,
      ),
  },
  VQCSTeamCMainView: {
    packageName: "VQTeamChallenge",
    module: 41,
    view: () =>
      import("../../../module/VQTeamChallenge/view/VQCSTeamCMainView").then(
        (m) => m.VQCSTeamCMainView,
      ),
  },
  VQCSTeamCMatchPage: {
    packageName: "VQTeamChallenge",
    module: 41,
    view: () =>
      import("../../../module/VQTeamChallenge/view/pages/VQCSTeamCMatchPage").then(
        (m) => m.VQCSTeamCMatchPage,
      ),
  },
  VQCSTeamCRankView: {
    packageName: "VQTeamChallenge",
    // The class lies beside VQCSTeamCMainView, but unlike that window it has no module number, so
    // the folder doesn't tell whether one is set.
    view: () =>
      import("../../../module/VQTeamChallenge/view/VQCSTeamCRankView").then(
        (m) => m.VQCSTeamCRankView,
      ),
  },
  VQCSTeamCSignUpPage: {
    packageName: "VQTeamChallenge",
    module: 41,
    view: () =>
      import("../../../module/VQTeamChallenge/view/pages/VQCSTeamCSignUpPage").then(
        (m) => m.VQCSTeamCSignUpPage,
      ),
  },
  VQCSTeamCStopPage: {
    packageName: "VQTeamChallenge",
    module: 41,
    view: () =>
      import("../../../module/VQTeamChallenge/view/pages/VQCSTeamCStopPage").then(
        (m) => m.VQCSTeamCStopPage,
      ),
  },
  VQCSTeamFindMateView: {
    packageName: "VQTeamChallenge",
    // The key lacks the C that follows Team in the other VQCSTeam names. The export is looked up
    // by exactly this spelling, so bringing the key into line would also mean renaming the class
    // and its file.
    view: () =>
      import("../../../module/VQTeamChallenge/view/popups/VQCSTeamFindMateView").then(
        (m) => m.VQCSTeamFindMateView,
      ),
  },
  VQTeamApplyingView: {
    packageName: "VQTeam",
    module: 38,
    // From here to the end of the table no record goes without a module number, and 38 is the
    // usual one.
    view: () =>
      import("../../../module/VQTeam/view/VQTeamApplyingView").then((m) => m.VQTeamApplyingView),
  },
  VQTeamBuffAppearTips: {
    packageName: "VQTeamTreasure",
    module: 38,
    // VQTeamTreasure is the package and folder for several windows below with quite different
    // names, such as VQTeamMainView and VQTeamPlayMenuView, so search by package when changing it.
    view: () =>
      import("../../../module/VQTeamTreasure/VQTeamBuffAppearTips").then(
        (m) => m.VQTeamBuffAppearTips,
      ),
  },
  VQTeamChapterInvitationListView: {
    packageName: "VQTeamChapter",
    module: 38,
    view: () =>
      import("../../../module/VQTeamChapter/VQTeamChapterInvitationListView").then(
        (m) => m.VQTeamChapterInvitationListView,
      ),
  },
  VQTeamChapterLogView: {
    packageName: "VQTeamChapter",
    module: 38,
    view: () =>
      import("../../../module/VQTeamChapter/VQTeamChapterLogView").then(
        (m) => m.VQTeamChapterLogView,
      ),
  },
  VQTeamChapterMainView: {
    packageName: "VQTeamChapter",
    module: 79,
    // Three windows in this table carry 79 instead of 38: this one, VQTeamChapterShopView and
    // VQTeamMapBossMainView. The other VQTeamChapter windows keep 38, so the package doesn't fix
    // the number.
    view: () =>
      import("../../../module/VQTeamChapter/VQTeamChapterMainView").then(
        (m) => m.VQTeamChapterMainView,
      ),
  },
  VQTeamChapterRewardView: {
    packageName: "VQTeamChapter",
    module: 38,
    view: () =>
      import("../../../module/VQTeamChapter/VQTeamChapterRewardView").then(
        (m) => m.VQTeamChapterRewardView,
      ),
  },
  VQTeamChapterSettlementView: {
    packageName: "VQTeamChapter",
    module: 38,
    view: () =>
      import("../../../module/VQTeamChapter/VQTeamChapterSettlementView").then(
        (m) => m.VQTeamChapterSettlementView,
      ),
  },
  VQTeamChapterShopView: {
    packageName: "VQTeamChapter",
    module: 79,
    // The shop window takes the number of the chapter main window, 79, and not the 38 of the
    // reward and settlement windows listed before it.
    view: () =>
      import("../../../module/VQTeamChapter/VQTeamChapterShopView").then(
        (m) => m.VQTeamChapterShopView,
      ),
  },
  VQTeamChapterYellingView: {
    packageName: "VQTeamChapter",
    module: 38,
    view: () =>
      import("../../../module/VQTeamChapter/VQTeamChapterYellingView").then(
        (m) => m.VQTeamChapterYellingView,
      ),
  },
  VQTeamConfirmView: {
    packageName: "VQTeamHall",
    module: 38,
    // VQTeamHall supplies four windows with module 38, this one included, and the
    // VQCSTeamCFormEditView window with 41.
    view: () =>
      import("../../../module/VQTeamHall/VQTeamConfirmView").then((m) => m.VQTeamConfirmView),
  },
  VQTeamCreateView: {
    packageName: "VQTeam",
    module: 38,
    // Windows of the VQTeam package load from a view subfolder, whereas those of VQTeamHall and
    // VQTeamFight load straight from their folder.
    view: () =>
      import("../../../module/VQTeam/view/VQTeamCreateView").then((m) => m.VQTeamCreateView),
  },
  VQTeamEvtTriggerView: {
    packageName: "VQTeamFight",
    module: 38,
    view: () =>
      import("../../../module/VQTeamFight/VQTeamEvtTriggerView").then(
        (m) => m.VQTeamEvtTriggerView,
      ),
  },
  VQTeamFightMapView: {
    packageName: "VQTeamFight",
    module: 38,
    view: () =>
      import("../../../module/VQTeamFight/VQTeamFightMapView").then((m) => m.VQTeamFightMapView),
  },
  VQTeamFightRewardView: {
    packageName: "VQTeamFight",
    module: 38,
    view: () =>
      import("../../../module/VQTeamFight/VQTeamFightRewardView").then(
        (m) => m.VQTeamFightRewardView,
      ),
  },
  VQTeamFightStatView: {
    packageName: "VQTeamFight",
    module: 38,
    view: () =>
      import("../../../module/VQTeamFight/VQTeamFightStatView").then((m) => m.VQTeamFightStatView),
  },
  VQTeamFightView: {
    packageName: "VQTeamFight",
    module: 38,
    view: () =>
      import("../../../module/VQTeamFight/VQTeamFightView").then((m) => m.VQTeamFightView),
  },
  VQTeamFindTeammateView: {
    packageName: "VQTeam",
    module: 38,
    view: () =>
      import("../../../module/VQTeam/view/VQTeamFindTeammateView").then(
        (m) => m.VQTeamFindTeammateView,
      ),
  },
  VQTeamFirstDoubleTips: {
    packageName: "VQTeamTreasure",
    module: 38,
    view: () =>
      import("../../../module/VQTeamTreasure/VQTeamFirstDoubleTips").then(
        (m) => m.VQTeamFirstDoubleTips,
      ),
  },
  VQTeamHallView: {
    packageName: "VQTeamHall",
    module: 38,
    // Package, folder and class all follow the window name here, which isn't so for
    // VQTeamMapBossHallView: that one shares this package but loads from another folder.
    view: () => import("../../../module/VQTeamHall/VQTeamHallView").then((m) => m.VQTeamHallView),
  },
  VQTeamInviteListView: {
    packageName: "VQTeam",
    module: 38,
    view: () =>
      import("../../../module/VQTeam/view/VQTeamInviteListView").then(
        (m) => m.VQTeamInviteListView,
      ),
  },
  VQTeamLingJingRankView: {
    packageName: "VQTeamTreasure",
    module: 38,
    view: () =>
      import("../../../module/VQTeamTreasure/VQTeamLingJingRankView").then(
        (m) => m.VQTeamLingJingRankView,
      ),
  },
  VQTeamMainView: {
    packageName: "VQTeamTreasure",
    module: 38,
    // Although the name sounds general, package and folder are VQTeamTreasure; the window that
    // VQTeam supplies under a similar name is VQTeamPlayMainView.
    view: () =>
      import("../../../module/VQTeamTreasure/VQTeamMainView").then((m) => m.VQTeamMainView),
  },
  VQTeamMapBossHallView: {
    packageName: "VQTeamHall",
    module: 38,
    // The class comes from the VQTeamMapBoss folder but uses the package VQTeamHall, which
    // VQTeamHallView names as well.
    view: () =>
      import("../../../module/VQTeamMapBoss/VQTeamMapBossHallView").then(
        (m) => m.VQTeamMapBossHallView,
      ),
  },
  VQTeamMapBossSettlementView: {
    packageName: "VQTeamFight",
    module: 38,
    // The settlement window for the map boss belongs to VQTeamFight in both package and folder,
    // together with the other settlement windows, and not to VQTeamMapBoss.
    view: () =>
      import("../../../module/VQTeamFight/VQTeamMapBossSettlementView").then(
        (m) => m.VQTeamMapBossSettlementView,
      ),
  },
  VQTeamMapBossMainView: {
    packageName: "VQTeamMapBoss",
    module: 79,
    // Within the VQTeamMapBoss package this window has 79, while the rank and trial windows that
    // follow have 38.
    view: () =>
      import("../../../module/VQTeamMapBoss/VQTeamMapBossMainView").then(
        (m) => m.VQTeamMapBossMainView,
      ),
  },
  VQTeamMapBossRankView: {
    packageName: "VQTeamMapBoss",
    module: 38,
    view: () =>
      import("../../../module/VQTeamMapBoss/VQTeamMapBossRankView").then(
        (m) => m.VQTeamMapBossRankView,
      ),
  },
  VQTeamMapBossTrialView: {
    packageName: "VQTeamMapBoss",
    module: 38,
    view: () =>
      import("../../../module/VQTeamMapBoss/VQTeamMapBossTrialView").then(
        (m) => m.VQTeamMapBossTrialView,
      ),
  },
  VQTeamMatchView: {
    packageName: "VQTeam",
    module: 38,
    view: () =>
      import("../../../module/VQTeam/view/VQTeamMatchView").then((m) => m.VQTeamMatchView),
  },
  VQTeamMyLuckyStarTips: {
    packageName: "VQTeamTreasure",
    module: 38,
    view: () =>
      import("../../../module/VQTeamTreasure/VQTeamMyLuckyStarTips").then(
        (m) => m.VQTeamMyLuckyStarTips,
      ),
  },
  VQTeamPassRewardView: {
    packageName: "VQTeamTreasure",
    module: 38,
    view: () =>
      import("../../../module/VQTeamTreasure/VQTeamPassRewardView").then(
        (m) => m.VQTeamPassRewardView,
      ),
  },
  VQTeamPlayMainView: {
    packageName: "VQTeam",
    module: 38,
    view: () =>
      import("../../../module/VQTeam/view/VQTeamPlayMainView").then((m) => m.VQTeamPlayMainView),
  },
  VQTeamPlayMenuView: {
    packageName: "VQTeamTreasure",
    module: 38,
    view: () =>
      import("../../../module/VQTeamTreasure/VQTeamPlayMenuView").then((m) => m.VQTeamPlayMenuView),
  },
  VQTeamSelectLineView: {
    packageName: "VQTeamHall",
    module: 38,
    // The import path carries no view subfolder, as for the other classes loaded from VQTeamHall.
    view: () =>
      import("../../../module/VQTeamHall/VQTeamSelectLineView").then((m) => m.VQTeamSelectLineView),
  },
  VQTeamSettlementCardView: {
    packageName: "VQTeamFight",
    module: 38,
    view: () =>
      import("../../../module/VQTeamFight/VQTeamSettlementCardView").then(
        (m) => m.VQTeamSettlementCardView,
      ),
  },
  VQTeamSettlementNPCCardView: {
    packageName: "VQTeamFight",
    module: 38,
    // This window and VQTeamSettlementCardView agree in package and module number but load
    // different classes, so code that opens one has to pick the right key; nothing in the records
    // links the two.
    view: () =>
      import("../../../module/VQTeamFight/VQTeamSettlementNPCCardView").then(
        (m) => m.VQTeamSettlementNPCCardView,
      ),
  },
  VQTeamTicketBuyView: {
    packageName: "VQTeam",
    module: 38,
    view: () =>
      import("../../../module/VQTeam/view/VQTeamTicketBuyView").then((m) => m.VQTeamTicketBuyView),
  },
  VQTeamTurntableView: {
    packageName: "VQTeamTurntable",
    module: 38,
    // The folder is VQTeamFight while the package is VQTeamTurntable, the one that
    // VQGJJQuestionTurntableView in social.ts also uses.
    view: () =>
      import("../../../module/VQTeamFight/VQTeamTurntableView").then((m) => m.VQTeamTurntableView),
  },
});
