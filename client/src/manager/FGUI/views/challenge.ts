import { views } from "../UIInfo";

/** Challenges that are played alone. */
export const challengeViews = views({
  VQAncientTombBuyView: {},
  VQAncientTombRewardView: {},
  VQAncientTombSceneView: {},
  VQAncientTombView: {},
  VQBossWantedView: {},
  VQDailyLevelChallengeView: {},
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
});
