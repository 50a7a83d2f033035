/*
 * Registers the solo challenge views, from tombs and bosses to daily levels, the rogue labyrinth
 * and level trials. Each entry names a UI package and a function that imports the view class when
 * called, so this table pulls in no view code at load time. Some entries add a module number or
 * the isHeavy flag, and these are fixed values, not computed from anything else.
 */
import { windows } from "../UIInfo";

/** Challenges that are played alone. */
export const challengeViews = windows({
  VQAncientTombBuyView: {
    packageName: "VQAncientTomb",
    view: () =>
      import("../../../module/VQAncientTomb/VQAncientTombBuyView").then(
        (m) => m.VQAncientTombBuyView,
      ),
  },
  VQAncientTombRewardView: {
    packageName: "VQAncientTomb",
    view: () =>
      import("../../../module/VQAncientTomb/VQAncientTombRewardView").then(
        (m) => m.VQAncientTombRewardView,
      ),
  },
  VQAncientTombSceneView: {
    packageName: "VQAncientTomb",
    module: 44,
    isHeavy: true,
    // isHeavy appears on this entry alone in the table. The module number 44 is shared with
    // VQAncientTombView below, so a lookup from module to view would find two results.
    view: () =>
      import("../../../module/VQAncientTomb/VQAncientTombSceneView").then(
        (m) => m.VQAncientTombSceneView,
      ),
  },
  VQAncientTombView: {
    packageName: "VQAncientTomb",
    module: 44,
    view: () =>
      import("../../../module/VQAncientTomb/VQAncientTombView").then((m) => m.VQAncientTombView),
  },
  VQBossTowerView: {
    packageName: "VQBossWanted",
    // The boss tower uses the VQBossWanted package even though its class has its own VQBossTower
    // folder. Renaming that package affects this entry as well as VQBossWantedView.
    view: () =>
      import("../../../module/VQBossTower/VQBossTowerView").then((m) => m.VQBossTowerView),
  },
  VQBossWantedView: {
    packageName: "VQBossWanted",
    module: 27,
    view: () =>
      import("../../../module/VQBossWanted/VQBossWantedView").then((m) => m.VQBossWantedView),
  },
  VQDailyLevelChallengeView: {
    packageName: "VQDailyLevel",
    view: () =>
      import("../../../module/VQDailyLevel/VQDailyLevelChallengeView").then(
        (m) => m.VQDailyLevelChallengeView,
      ),
  },
  VQDailyWantedTipsView: {
    packageName: "VQDailyWanted",
    view: () =>
      import("../../../module/VQDailyWanted/VQDailyWantedTipsView").then(
        (m) => m.VQDailyWantedTipsView,
      ),
  },
  VQDailyWantedView: {
    packageName: "VQDailyWanted",
    module: 26,
    view: () =>
      import("../../../module/VQDailyWanted/VQDailyWantedView").then((m) => m.VQDailyWantedView),
  },
  VQRoyalCemeteryView: {
    packageName: "VQAncientTomb",
    // The cemetery view shares both package and source folder with the ancient tomb views, but
    // sets no module.
    view: () =>
      import("../../../module/VQAncientTomb/VQRoyalCemeteryView").then(
        (m) => m.VQRoyalCemeteryView,
      ),
  },
  VQRogueLabyrinthView: {
    packageName: "VQRogue",
    module: 43,
    // The labyrinth is registered here, while other views on the same VQRogue package are in the
    // battle table. A change to the package name has to be made in both.
    view: () =>
      import("../../../module/VQRogue/VQRogueLabyrinthView").then((m) => m.VQRogueLabyrinthView),
  },
  VQLevelTrialCurrentView: {
    packageName: "VQLevelTrial",
    view: () =>
      import("../../../module/VQLevelTrial/VQLevelTrialCurrentView").then(
        (m) => m.VQLevelTrialCurrentView,
      ),
  },
  VQLevelTrialGiftView: {
    packageName: "VQLevelTrial",
    view: () =>
      import("../../../module/VQLevelTrial/VQLevelTrialGiftView").then(
        (m) => m.VQLevelTrialGiftView,
      ),
  },
});
