/*
 * Builds the table of guild trial windows in the same lazy form as the guild table: windows()
 * receives package names and loaders, and a class is imported only when its view() is called. All
 * fifteen entries use the VQQinLing package and take their code from the view folder of the
 * VQQinLing module, so a rename of either one touches the whole table. Four entries also carry a
 * module number, written as a plain literal because VQModuleEm is not imported here.
 */
import { windows } from "../UIInfo";

/** The guild trial. */
export const guildTrialViews = windows({
  VQQinLingBaoKuBossView: {
    packageName: "VQQinLing",
    module: 68,
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingBaoKuBossView").then(
        (m) => m.VQQinLingBaoKuBossView,
      ),
  },
  VQQinLingBaoKuHelpView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingBaoKuHelpView").then(
        (m) => m.VQQinLingBaoKuHelpView,
      ),
  },
  VQQinLingBaoKuMainView: {
    packageName: "VQQinLing",
    module: 68,
    // The same 68 stands on the two BaoKu windows for boss and main, on VQQinLingMainView and on
    // VQQinLingPreBossView. As it is repeated by hand, a new number has to be entered in all four
    // places.
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingBaoKuMainView").then(
        (m) => m.VQQinLingBaoKuMainView,
      ),
  },
  VQQinLingBaoKuRewardsView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingBaoKuRewardsView").then(
        (m) => m.VQQinLingBaoKuRewardsView,
      ),
  },
  VQQinLingBossInfoView: {
    packageName: "VQQinLing",
    // Has no module number, unlike VQQinLingPreBossView and VQQinLingBaoKuBossView, so Boss in a
    // key does not tell whether the field is set.
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingBossInfoView").then(
        (m) => m.VQQinLingBossInfoView,
      ),
  },
  VQQinLingBuyView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingBuyView").then((m) => m.VQQinLingBuyView),
  },
  VQQinLingConfirmView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingConfirmView").then(
        (m) => m.VQQinLingConfirmView,
      ),
  },
  VQQinLingGiftView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingGiftView").then((m) => m.VQQinLingGiftView),
  },
  VQQinLingInviteView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingInviteView").then(
        (m) => m.VQQinLingInviteView,
      ),
  },
  VQQinLingLevelMapView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingLevelMapView").then(
        (m) => m.VQQinLingLevelMapView,
      ),
  },
  VQQinLingLogView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingLogView").then((m) => m.VQQinLingLogView),
  },
  VQQinLingMainView: {
    packageName: "VQQinLing",
    module: 68,
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingMainView").then((m) => m.VQQinLingMainView),
  },
  VQQinLingPreBossView: {
    packageName: "VQQinLing",
    module: 68,
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingPreBossView").then(
        (m) => m.VQQinLingPreBossView,
      ),
  },
  VQQinLingRankView: {
    packageName: "VQQinLing",
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingRankView").then((m) => m.VQQinLingRankView),
  },
  VQQinLingRewardPreview: {
    packageName: "VQQinLing",
    // The key ends without View, and the file and export do too; adding the suffix in the callback
    // alone would name an export that the import path's own naming does not follow.
    view: () =>
      import("../../../module/VQQinLing/view/VQQinLingRewardPreview").then(
        (m) => m.VQQinLingRewardPreview,
      ),
  },
});
