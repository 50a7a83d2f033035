import { views } from "../UIInfo";

/** Challenges that are played alone. */
export const challengeViews = views({
  VQAncientTombBuyView: {},
  VQAncientTombRewardView: {},
  VQAncientTombSceneView: {},
  VQAncientTombView: {},
  VQBossWantedView: {},
  VQDailyLevelChallengeView: {},
  VQDailyWantedView: {},
});
