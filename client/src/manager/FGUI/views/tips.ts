/*
 * Holds the records for tip windows and for a range of popups from other features, keyed by window
 * name, and exports the table that windows returns. A full record gives a package and a function
 * that imports the view class when called. Others are empty objects: they make the name a key of
 * the table but supply neither package nor loader. Code that reads a record must therefore allow
 * for both fields being absent. One key also loads a class of a different name, so key and class
 * can't be treated as the same thing.
 */
import { windows } from "../UIInfo";

/** The views that the tips manager opens with a record. */
export const tipsViews = windows({
  TipsMaskView: {
    packageName: "VQCommon",
    overlay: true,
    // The mask draws on the VQCommon package rather than on a tips package, and it is the one
    // record in this table with the overlay flag.
    view: () => import("../../../module/Tips/TipsMaskView").then((m) => m.TipsMaskView),
  },
  TipsSelectView: {
    packageName: "TipsSelectView",
    // The package has the same name as the window, while the class comes from the Tips folder that
    // also holds TipsMaskView.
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
  VQTipsPetChangeView: {
    packageName: "VQPetTips",
    // The change and revert windows use the package VQPetTips and a pet subfolder. VQTipsPetView,
    // despite its name, uses VQTips and lies directly in the VQTips folder.
    view: () =>
      import("../../../module/VQTips/pet/VQTipsPetChangeView").then((m) => m.VQTipsPetChangeView),
  },
  VQTipsPetRevertView: {
    packageName: "VQPetTips",
    view: () =>
      import("../../../module/VQTips/pet/VQTipsPetRevertView").then((m) => m.VQTipsPetRevertView),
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
    // The key differs from the class here: VQTipsBadge loads VQTipsNormalView, the same file and
    // export as the VQTipsNormalView key. Both records also name the package VQTips, so a change
    // to that class shows up under both keys.
    view: () => import("../../../module/VQTips/VQTipsNormalView").then((m) => m.VQTipsNormalView),
  },
  VQTipsPlayerInfoView: {
    packageName: "VQTipsPlayerInfo",
    view: () =>
      import("../../../module/VQTips/VQTipsPlayerInfoView").then((m) => m.VQTipsPlayerInfoView),
  },
  VQTipsSkillView: {
    packageName: "VQTipsSkill",
    // Folder and package are both VQTipsSkill, apart from the VQTips folder used by the player
    // info window above.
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
  VQAntiqueShardChange: {
    packageName: "VQAntique",
    // From here on the records mostly name the package of the feature a popup belongs to, such as
    // VQAntique or VQArena, in place of a shared tips package.
    view: () =>
      import("../../../module/VQAntique/VQAntiqueShardChange").then((m) => m.VQAntiqueShardChange),
  },
  VQArenaChallengListView: {
    packageName: "VQArena",
    // The spelling Challeng runs through the key, the file name and the export. The import fails
    // if only the path is corrected, so all three have to change together.
    view: () =>
      import("../../../module/VQArena/VQArenaChallengListView").then(
        (m) => m.VQArenaChallengListView,
      ),
  },
  VQArenaDialogView: {
    packageName: "VQArena",
    view: () =>
      import("../../../module/VQArena/VQArenaDialogView").then((m) => m.VQArenaDialogView),
  },
  VQArenaRankRewardView: {
    packageName: "VQArena",
    view: () =>
      import("../../../module/VQArena/VQArenaRankRewardView").then((m) => m.VQArenaRankRewardView),
  },
  VQArenaTargetRewardView: {
    packageName: "VQArena",
    view: () =>
      import("../../../module/VQArena/VQArenaTargetRewardView").then(
        (m) => m.VQArenaTargetRewardView,
      ),
  },
  VQCollectionGetNewView: {
    packageName: "VQCollection",
    view: () =>
      import("../../../module/VQCollection/VQCollectionGetNewView").then(
        (m) => m.VQCollectionGetNewView,
      ),
  },
  VQLoongLvUpView: {
    packageName: "VQLoong",
    view: () => import("../../../module/VQLoong/VQLoongLvUpView").then((m) => m.VQLoongLvUpView),
  },
  VQLoongMainView: {
    packageName: "VQLoong",
    module: 128,
    // This is the only record in the table with a module number; VQLoongLvUpView, from the same
    // package, has none.
    view: () => import("../../../module/VQLoong/VQLoongMainView").then((m) => m.VQLoongMainView),
  },
  VQQiZhenTipsView: {},
  VQTipsArtifactView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQTipsArtifactView").then((m) => m.VQTipsArtifactView),
  },
  VQTipsBuyPowerView: {
    packageName: "VQRecharge",
    // The package is VQRecharge, which three windows in trade.ts name too: VQAdvertView,
    // VQRechargeView and VQVoucherView.
    view: () =>
      import("../../../module/VQRecharge/VQTipsBuyPowerView").then((m) => m.VQTipsBuyPowerView),
  },
  VQPetExchangeView: {
    packageName: "VQPetExchange",
    view: () =>
      import("../../../module/VQPetExchange/VQPetExchangeView").then((m) => m.VQPetExchangeView),
  },
  VQTipsPetSelectView: {
    packageName: "VQPetSelect",
    view: () =>
      import("../../../module/VQPetSelect/VQTipsPetSelectView").then((m) => m.VQTipsPetSelectView),
  },
  VQTipsPropCompareView: {
    // This record has a loader but no packageName, so having a view function doesn't imply that a
    // package is named.
    view: () =>
      import("../../../module/VQPropCompare/VQTipsPropCompareView").then(
        (m) => m.VQTipsPropCompareView,
      ),
  },
});
