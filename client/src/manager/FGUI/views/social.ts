import { views } from "../UIInfo";

/** Chat, mail and friends. */
export const socialViews = views({
  VQChatView: {},
  VQFeedSuccessView: {},
  VQFriendDelView: {},
  VQMailContentView: { packageName: "VQMail" },
  VQMailView: { packageName: "VQMail" },
  VQPrivatePopView: {},
});
