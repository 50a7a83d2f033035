import { views } from "../UIInfo";

/** The views that the tips manager opens with a record. */
export const tipsViews = views({
  TipsMaskView: {
    packageName: "VQCommon",
    overlay: true,
    view: () => import("../../../module/Tips/TipsMaskView").then((m) => m.TipsMaskView),
  },
  TipsSelectView: {
    packageName: "TipsSelectView",
    view: () => import("../../../module/Tips/TipsSelectView").then((m) => m.TipsSelectView),
  },
  TipsItemView: {
    packageName: "VQTips",
    view: () => import("../../../module/VQTips/TipsItemView").then((m) => m.TipsItemView),
  },
  VQTipsEquipView: {
    packageName: "VQTips",
    view: () => import("../../../module/VQTips/VQTipsEquipView").then((m) => m.VQTipsEquipView),
  },
  VQTipsFragmentComposeSelectView: {
    packageName: "VQTips",
    view: () =>
      import("../../../module/VQTips/VQTipsFragmentComposeSelectView").then(
        (m) => m.VQTipsFragmentComposeSelectView,
      ),
  },
  VQTipsFragmentComposeView: {
    packageName: "VQTips",
    view: () =>
      import("../../../module/VQTips/VQTipsFragmentComposeView").then(
        (m) => m.VQTipsFragmentComposeView,
      ),
  },
  VQTipsHQFragView: {
    packageName: "VQTips",
    view: () => import("../../../module/VQTips/VQTipsHQFragView").then((m) => m.VQTipsHQFragView),
  },
  VQTipsNormalView: {
    packageName: "VQTips",
    view: () => import("../../../module/VQTips/VQTipsNormalView").then((m) => m.VQTipsNormalView),
  },
  VQTipsPetView: {
    packageName: "VQTips",
    view: () => import("../../../module/VQTips/VQTipsPetView").then((m) => m.VQTipsPetView),
  },
  VQTipsSpecialView: {
    packageName: "VQTips",
    view: () => import("../../../module/VQTips/VQTipsSpecialView").then((m) => m.VQTipsSpecialView),
  },
  VQTipsBadge: {
    packageName: "VQTips",
    view: () => import("../../../module/VQTips/VQTipsNormalView").then((m) => m.VQTipsNormalView),
  },
  VQTipsPlayerInfoView: {
    packageName: "VQTipsPlayerInfo",
    view: () =>
      import("../../../module/VQTips/VQTipsPlayerInfoView").then((m) => m.VQTipsPlayerInfoView),
  },
  VQTipsSkillView: {
    packageName: "VQTipsSkill",
    view: () =>
      import("../../../module/VQTipsSkill/VQTipsSkillView").then((m) => m.VQTipsSkillView),
  },

  TipsAutoExploreSetView: {},
  TipsBsPurifyView: {},
  TipsDecomposeView: {},
  TipsDeputyDetailView: {},
  TipsKillVirusPlaneSkinChangeView: {},
  TipsMainShipSkinChangeView: {},
  TipsNoticeView: {},
  TipsPickItemView: {},
  TipsRandomRewardView: {},
  TipsRoleUpgradeView: {},
  TipsSailorCollectionView: {},
  TipsSkillView: {},
  TipsTaskCommonDetailView: {},
  TipsTaskFlopView: {},
  TipsTaskOpenFunView: {},
  TipsTaskOpenView: {},
  TipsUpgradeView2: {},
  VQAntiqueShardChange: {},
  VQArenaChallengListView: {},
  VQArenaDialogView: {},
  VQArenaRankRewardView: {},
  VQArenaTargetRewardView: {},
  VQCollectionGetNewView: {},
  VQLoongLvUpView: {},
  VQLoongMainView: {},
  VQQiZhenTipsView: {},
  VQTipsArtifactView: {},
  VQTipsBuyPowerView: {},
  VQTipsPetChangeView: {},
  VQTipsPetExchangeView: {},
  VQTipsPetRevertView: {},
  VQTipsPetSelectView: {},
  VQTipsPropCompareView: {},
  VQTipsPropDetailView: {},
});
