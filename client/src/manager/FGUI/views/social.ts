/*
 * Maps the names of the social windows to their package and to a function that imports the view
 * class on demand. The finished table goes through windows and is exported as one value. No record
 * here has a module number, so these windows differ in package, import path and, in one case, the
 * overlay flag.
 */
import { windows } from "../UIInfo";

/** Chat, mail, friends and rankings. */
export const socialViews = windows({
  VQChatShareView: {
    packageName: "VQChatInput",
    // The share window belongs to VQChatInput, in package and folder, and not to the VQChat
    // package of VQChatView.
    view: () =>
      import("../../../module/VQChatInput/VQChatShareView").then((m) => m.VQChatShareView),
  },
  VQChatView: {
    packageName: "VQChat",
    view: () => import("../../../module/VQChat/VQChatView").then((m) => m.VQChatView),
  },
  VQFeedDogView: {
    packageName: "VQFriend",
    view: () => import("../../../module/VQFriend/view/VQFeedDogView").then((m) => m.VQFeedDogView),
  },
  VQFeedSuccessView: {
    packageName: "VQFriend",
    view: () =>
      import("../../../module/VQFriend/view/VQFeedSuccessView").then((m) => m.VQFeedSuccessView),
  },
  VQFriendDelView: {
    packageName: "VQFriend",
    view: () =>
      import("../../../module/VQFriend/view/VQFriendDelView").then((m) => m.VQFriendDelView),
  },
  VQFriendGiftView: {
    packageName: "VQFriend",
    view: () =>
      import("../../../module/VQFriend/view/VQFriendGiftView").then((m) => m.VQFriendGiftView),
  },
  VQFriendManagerView: {
    packageName: "VQFriend",
    view: () =>
      import("../../../module/VQFriend/view/VQFriendManagerView").then(
        (m) => m.VQFriendManagerView,
      ),
  },
  VQGJJQuestionTurntableView: {
    packageName: "VQTeamTurntable",
    // The class is kept in the VQChat folder, but its package is VQTeamTurntable, which
    // VQTeamTurntableView in team.ts names too.
    view: () =>
      import("../../../module/VQChat/VQGJJQuestionTurntableView").then(
        (m) => m.VQGJJQuestionTurntableView,
      ),
  },
  VQMailContentView: {
    packageName: "VQMail",
    view: () => import("../../../module/VQMail/VQMailContentView").then((m) => m.VQMailContentView),
  },
  VQMailView: {
    packageName: "VQMail",
    view: () => import("../../../module/VQMail/VQMailView").then((m) => m.VQMailView),
  },
  VQPrivatePopView: {
    packageName: "VQChat",
    overlay: true,
    // This is the only record in the table that sets overlay; VQChatView shares its package but
    // leaves the flag out.
    view: () => import("../../../module/VQChat/VQPrivatePopView").then((m) => m.VQPrivatePopView),
  },
  VQRankListView: {
    packageName: "VQRanking",
    view: () =>
      import("../../../module/VQRanking/view/VQRankListView").then((m) => m.VQRankListView),
  },
  VQRankMainView: {
    packageName: "VQRanking",
    view: () =>
      import("../../../module/VQRanking/view/VQRankMainView").then((m) => m.VQRankMainView),
  },
  VQRankRewardView: {
    packageName: "VQRanking",
    view: () =>
      import("../../../module/VQRanking/view/VQRankRewardView").then((m) => m.VQRankRewardView),
  },
  VQRankingList2View: {
    packageName: "VQRanking2",
    // VQRanking2 is a package and folder of its own, apart from the VQRanking windows above.
    view: () =>
      import("../../../module/VQRanking2/VQRankingList2View").then((m) => m.VQRankingList2View),
  },
  VQWRankListView: {
    packageName: "VQWorldRank",
    // The import path is in the VQRanking folder beside the other ranking views, while the package
    // is VQWorldRank.
    view: () =>
      import("../../../module/VQRanking/view/VQWRankListView").then((m) => m.VQWRankListView),
  },
});
