/*
 * Builds the table of guide and character-creation views by handing an object literal to views()
 * from UIInfo. Code is fetched only when an entry's view() runs: it imports the module and
 * resolves to the export named like the key. VQSaveTheSoulView is an empty entry, with neither a
 * package nor a loader, so code reading this table must allow for both being absent.
 */
import { views } from "../UIInfo";

/** Guides and the creation of a character. */
export const guideViews = views({
  VQCreatePlayerView: {
    packageName: "VQCreatePlayer",
    view: () =>
      import("../../../module/VQCreatePlayer/VQCreatePlayerView").then((m) => m.VQCreatePlayerView),
  },
  VQGamePlayTutorialView: {
    packageName: "VQGamePlayTutorial",
    view: () =>
      import("../../../module/VQGamePlayTutorial/VQGamePlayTutorialView").then(
        (m) => m.VQGamePlayTutorialView,
      ),
  },
  VQGuideView: {
    packageName: "NoviceGuide",
    overlay: true,
    // The package here is NoviceGuide without the VQ prefix, although the code folder is
    // VQNoviceGuide; the two strings are independent and can't be derived from each other.
    view: () => import("../../../module/VQNoviceGuide/view/VQGuideView").then((m) => m.VQGuideView),
  },
  VQOldArtifactView: {
    packageName: "VQOldBook",
    view: () =>
      import("../../../module/VQOldBook/VQOldArtifactView").then((m) => m.VQOldArtifactView),
  },
  VQOldBookView: {
    packageName: "VQOldBook",
    view: () => import("../../../module/VQOldBook/VQOldBookView").then((m) => m.VQOldBookView),
  },
  VQSaveTheSoulView: {},
  VqGuildGuideChangeView: {
    packageName: "VQGuildWorld",
    overlay: true,
    view: () =>
      import("../../../module/VQGuildGuide/VqGuildGuideChangeView").then(
        (m) => m.VqGuildGuideChangeView,
      ),
  },
});
