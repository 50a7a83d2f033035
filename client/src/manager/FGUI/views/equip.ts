/*
 * Lists the bag, equipment, mark and gemstone views, together with the VQMuteTower and VQYaoMingLu
 * groups, and says where each gets its UI package and class. Every view function returns the
 * promise of a dynamic import narrowed to one export, so opening the bag does not require the code
 * of the other views to be fetched by this table. Module numbers group entries across packages:
 * the same number can appear on views with different packages and folders.
 */
import { windows } from "../UIInfo";

/** The bag, equipment and its marks, gems, and the name book. */
export const equipViews = windows({
  VQBagMainView: {
    packageName: "VQBag",
    view: () => import("../../../module/VQBag/VQBagMainView").then((m) => m.VQBagMainView),
  },
  VQEquipCompareView: {
    packageName: "VQEquip",
    view: () =>
      import("../../../module/VQEquip/view/VQEquipCompareView").then((m) => m.VQEquipCompareView),
  },
  VQEquipDecomposeView: {
    packageName: "VQBag",
    // Decomposing is an equipment view by name, but both its package and its source are those of
    // the bag.
    view: () =>
      import("../../../module/VQBag/VQEquipDecomposeView").then((m) => m.VQEquipDecomposeView),
  },
  VQEquipExchangeView: {
    packageName: "VQEquip",
    view: () =>
      import("../../../module/VQEquip/view/VQEquipExchangeView").then((m) => m.VQEquipExchangeView),
  },
  VQEquipMainView: {
    packageName: "VQEquip",
    module: 14,
    // Module 14 is used by four entries in this table: this one, VQEquipMarkView,
    // VQGemstoneInlayView and VQGemstoneSyntView. They span three packages, so the number
    // identifies neither a single view nor a single package.
    view: () =>
      import("../../../module/VQEquip/view/VQEquipMainView").then((m) => m.VQEquipMainView),
  },
  VQEquipMarkLevelView: {
    packageName: "VQEquipMark",
    view: () =>
      import("../../../module/VQEquipMark/VQEquipMarkLevelView").then(
        (m) => m.VQEquipMarkLevelView,
      ),
  },
  VQEquipMarkResonanceView: {
    packageName: "VQEquipMark",
    view: () =>
      import("../../../module/VQEquipMark/VQEquipMarkResonanceView").then(
        (m) => m.VQEquipMarkResonanceView,
      ),
  },
  VQEquipMarkSelectView: {
    packageName: "VQEquipMark",
    view: () =>
      import("../../../module/VQEquipMark/VQEquipMarkSelectView").then(
        (m) => m.VQEquipMarkSelectView,
      ),
  },
  VQEquipMarkView: {
    packageName: "VQEquipMark",
    module: 14,
    // Of the four mark views this is the one with a module. The level, resonance and select views
    // leave it out.
    view: () =>
      import("../../../module/VQEquipMark/VQEquipMarkView").then((m) => m.VQEquipMarkView),
  },
  VQEquipRefineView: {
    packageName: "VQEquip",
    view: () =>
      import("../../../module/VQEquip/view/VQEquipRefineView").then((m) => m.VQEquipRefineView),
  },
  VQEquipReplace: {
    packageName: "VQEquip",
    // The key has no View suffix, and neither do the file and the export. VQEquipReplaceView would
    // match nothing here.
    view: () => import("../../../module/VQEquip/view/VQEquipReplace").then((m) => m.VQEquipReplace),
  },
  VQEquipResonanceView: {
    packageName: "VQEquip",
    view: () =>
      import("../../../module/VQEquip/view/VQEquipResonanceView").then(
        (m) => m.VQEquipResonanceView,
      ),
  },
  VQEquipSuitView: {
    packageName: "VQEquip",
    view: () =>
      import("../../../module/VQEquip/view/VQEquipSuitView").then((m) => m.VQEquipSuitView),
  },
  VQEquipTipsView: {
    packageName: "VQEquip",
    // Here the suffix is found on the key alone: VQEquipTipsView loads the file VQEquipTips and
    // takes the export of that name.
    view: () => import("../../../module/VQEquip/view/VQEquipTips").then((m) => m.VQEquipTips),
  },
  VQEquipView: {
    packageName: "VQEquip",
    view: () => import("../../../module/VQEquip/view/VQEquipView").then((m) => m.VQEquipView),
  },
  VQGemstoneInlayView: {
    packageName: "VQGemstone",
    module: 14,
    view: () =>
      import("../../../module/VQGemstone/VQGemstoneInlayView").then((m) => m.VQGemstoneInlayView),
  },
  VQGemstoneMainView: {
    packageName: "VQGemstone",
    // The gemstone main view has no module, while the inlay and synthesis views around it carry
    // 14. Being a main view does not imply that the field is set.
    view: () =>
      import("../../../module/VQGemstone/VQGemstoneMainView").then((m) => m.VQGemstoneMainView),
  },
  VQGemstoneSyntView: {
    packageName: "VQGemstone",
    module: 14,
    view: () =>
      import("../../../module/VQGemstone/VQGemstoneSyntView").then((m) => m.VQGemstoneSyntView),
  },
  VQGemstoneTip: {
    packageName: "VQGemstone",
    view: () => import("../../../module/VQGemstone/VQGemstoneTip").then((m) => m.VQGemstoneTip),
  },
  VQMuteTowerEnterView: {
    packageName: "VQMuteTower",
    module: 24,
    // The mute tower views have their own package, VQMuteTower, but their classes are kept in the
    // VQYaoMingLu folder.
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQMuteTowerEnterView").then(
        (m) => m.VQMuteTowerEnterView,
      ),
  },
  VQMuteTowerRewardView: {
    packageName: "VQMuteTower",
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQMuteTowerRewardView").then(
        (m) => m.VQMuteTowerRewardView,
      ),
  },
  VQTipsNewEquipView: {
    packageName: "VQEquip",
    overlay: true,
    // This is the one overlay entry in this table. The other views on the VQEquip package do not
    // set the flag.
    view: () =>
      import("../../../module/VQEquip/view/VQTipsNewEquipView").then((m) => m.VQTipsNewEquipView),
  },
  VQYMLBadgeBagView: {
    packageName: "VQYaoMingLu",
    // VQYML is the short form used in keys and class names. The package and folder still use
    // VQYaoMingLu in full.
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQYMLBadgeBagView").then((m) => m.VQYMLBadgeBagView),
  },
  VQYMLResetView: {
    packageName: "VQYaoMingLu",
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQYMLResetView").then((m) => m.VQYMLResetView),
  },
  VQYMLSkillLvUpView: {
    packageName: "VQYaoMingLu",
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQYMLSkillLvUpView").then(
        (m) => m.VQYMLSkillLvUpView,
      ),
  },
  VQYaoMingLuFettersView: {
    packageName: "VQYaoMingLu",
    module: 24,
    // Four entries carry module 24: VQMuteTowerEnterView, this one and the two main views that
    // follow.
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQYaoMingLuFettersView").then(
        (m) => m.VQYaoMingLuFettersView,
      ),
  },
  VQYaoMingLuMainView: {
    packageName: "VQYaoMingLu",
    module: 24,
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQYaoMingLuMainView").then(
        (m) => m.VQYaoMingLuMainView,
      ),
  },
  VQYaoMingLuPlayMainView: {
    packageName: "VQMuteTower",
    module: 24,
    // Despite its name, the play main view is built from the VQMuteTower package and not from
    // VQYaoMingLu. Replacing the package to match the key would point it at a different set of UI
    // resources.
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQYaoMingLuPlayMainView").then(
        (m) => m.VQYaoMingLuPlayMainView,
      ),
  },
  VQYaoMingLuTotalPropView: {
    packageName: "VQYaoMingLu",
    view: () =>
      import("../../../module/VQYaoMingLu/view/VQYaoMingLuTotalPropView").then(
        (m) => m.VQYaoMingLuTotalPropView,
      ),
  },
});
