import { views } from "../UIInfo";

/** Guides and the creation of a character. */
export const guideViews = views({
  VQCreatePlayerView: {
    packageName: "VQCreatePlayer",
    view: () =>
      import("../../../module/VQCreatePlayer/VQCreatePlayerView").then((m) => m.VQCreatePlayerView),
  },
  VQGamePlayTutorialView: {},
  VQGuideView: { packageName: "NoviceGuide", overlay: true },
  VQSaveTheSoulView: {},
  VqGuildGuideChangeView: {},
});
