/*
 * Registers the views that are not tied to one feature, such as masks, dialogs, reward and item
 * pop-ups, notices and GM pages. Most entries pair a package with a function that imports the
 * class on demand, but the fields are optional: VQCommon names a package and has no view, and
 * VQConfirmView is empty. Code that reads these definitions has to allow for both cases. The
 * overlay and showLoading flags are set per entry and left out where they do not apply.
 */
import { views } from "../UIInfo";

/** The common package, masks, and the dialogs, tips and rewards that every feature uses. */
export const commonViews = views({
  MaskView: {
    packageName: "VQCommon",
    overlay: true,
    // The mask class sits in the FGUI manager folder, one level up, and not under module like most
    // of the others. Its package is VQCommon, the same one the VQCommon entry below names on its
    // own.
    view: () => import("../MaskView").then((m) => m.MaskView),
  },
  VQCommon: { packageName: "VQCommon" },
  VQConfirmView: {},
  VQDialog2View: {
    packageName: "VQDifeng",
    // VQDialog2View belongs to the VQDifeng package and folder, so it shares no package with
    // VQDialogView below despite the similar name.
    view: () => import("../../../module/VQDifeng/view/VQDialog2View").then((m) => m.VQDialog2View),
  },
  VQDialogView: {
    packageName: "VQDialog",
    view: () => import("../../../module/VQDialog/VQDialogView").then((m) => m.VQDialogView),
  },
  VQDialogEditor: {
    packageName: "VQDialogEditor",
    view: () =>
      import("../../../module/VQDialogEditor/VQDialogEditor").then((m) => m.VQDialogEditor),
  },
  VQDailogEditorPopView: {
    packageName: "VQDialogEditor",
    // Dailog is the spelling in the key, the file name and the export, while the folder and
    // package say Dialog. The strings must stay in step with the real file.
    view: () =>
      import("../../../module/VQDialogEditor/VQDailogEditorPopView").then(
        (m) => m.VQDailogEditorPopView,
      ),
  },
  VQEXPRecoveryView: {
    packageName: "VQResourceRecovery",
    showLoading: true,
    // The package is VQResourceRecovery but the folder is VQResRecovery. The same holds for the
    // next entry, so a search for one name does not find both.
    view: () =>
      import("../../../module/VQResRecovery/VQEXPRecoveryView").then((m) => m.VQEXPRecoveryView),
  },
  VQPlayResRecoveryView: {
    packageName: "VQResourceRecovery",
    showLoading: true,
    view: () =>
      import("../../../module/VQResRecovery/VQPlayResRecoveryView").then(
        (m) => m.VQPlayResRecoveryView,
      ),
  },
  VQFunctionOpenView: {
    packageName: "VQFunctionOpen",
    view: () =>
      import("../../../module/VQFunctionOpen/VQFunctionOpenView").then((m) => m.VQFunctionOpenView),
  },
  VQFuyuanGetView: {
    packageName: "VQFuyuan",
    view: () => import("../../../module/VQFuyuan/VQFuyuanGetView").then((m) => m.VQFuyuanGetView),
  },
  VQGMGView: {
    packageName: "VQGMG",
    // This class is loaded from the debug folder, not from module. Because the import is dynamic,
    // that code is requested only when the function is called.
    view: () => import("../../../debug/autoPlay/VQGMGView").then((m) => m.VQGMGView),
  },
  VQGMMailPage: {
    packageName: "VQGM",
    view: () => import("../../../module/VQGM/VQGMMailPage").then((m) => m.VQGMMailPage),
  },
  VQGMNoticePage: {
    packageName: "VQGM",
    view: () => import("../../../module/VQGM/VQGMNoticePage").then((m) => m.VQGMNoticePage),
  },
  VQGMPage: {
    packageName: "VQGM",
    overlay: true,
    // overlay is set for the GM page itself but not for the mail and notice pages that share its
    // package.
    view: () => import("../../../module/VQGM/VQGMPage").then((m) => m.VQGMPage),
  },
  VQGetNewArtifact2View: {
    packageName: "VQAntique",
    // The three new artifact views take their UI from the VQAntique package, while their classes
    // are in VQGetNewArtifact.
    view: () =>
      import("../../../module/VQGetNewArtifact/VQGetNewArtifact2View").then(
        (m) => m.VQGetNewArtifact2View,
      ),
  },
  VQGetNewArtifact3View: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQGetNewArtifact/VQGetNewArtifact3View").then(
        (m) => m.VQGetNewArtifact3View,
      ),
  },
  VQGetNewArtifactView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQGetNewArtifact/VQGetNewArtifactView").then(
        (m) => m.VQGetNewArtifactView,
      ),
  },
  VQGetNewFuncView: {
    packageName: "VQGetNewFunc",
    view: () =>
      import("../../../module/VQGetNewFunc/VQGetNewFuncView").then((m) => m.VQGetNewFuncView),
  },
  VQGetRewardView: {
    packageName: "VQGetReward",
    // The export has no VQ prefix: the key VQGetRewardView leads to the class GetRewardView.
    view: () => import("../../../module/VQGetReward/GetRewardView").then((m) => m.GetRewardView),
  },
  VQNoticeView: {
    packageName: "VQNoticeView",
    overlay: true,
    view: () => import("../../../module/chat/VQNoticeView").then((m) => m.VQNoticeView),
  },
  VQBoxShopView: {
    packageName: "VQPartner",
    showLoading: true,
    // The box shop sets showLoading and VQOpenBoxView does not, though both come from the
    // VQPartner package and folder.
    view: () => import("../../../module/VQPartner/VQBoxShopView").then((m) => m.VQBoxShopView),
  },
  VQOpenBoxView: {
    packageName: "VQPartner",
    view: () => import("../../../module/VQPartner/VQOpenBoxView").then((m) => m.VQOpenBoxView),
  },
  VQPlayInstructionView: {
    packageName: "VQActivity",
    showLoading: true,
    view: () =>
      import("../../../module/VQActivity/view/VQPlayInstructionView").then(
        (m) => m.VQPlayInstructionView,
      ),
  },
  VQPropCompareView: {
    packageName: "VQPropCompare",
    showLoading: true,
    view: () =>
      import("../../../module/VQPropCompare/VQPropCompareView").then((m) => m.VQPropCompareView),
  },
  VQPropDetail2View: {
    packageName: "VQPropDetail",
    showLoading: true,
    // The key keeps its 2 even though this table has no entry without it. The digit is part of the
    // name and has to be used in full.
    view: () =>
      import("../../../module/VQPropDetail/VQPropDetail2View").then((m) => m.VQPropDetail2View),
  },
  VQSkillTips2View: {
    packageName: "VQRoleTalent",
    showLoading: true,
    // Skill tips live in the VQRoleTalent package, so a change to that package also affects this
    // shared view.
    view: () =>
      import("../../../module/VQRoleTalent/view/VQSkillTips2View").then((m) => m.VQSkillTips2View),
  },
});
