import { views } from "../UIInfo";

/** Small games. */
export const miniGameViews = views({
  Dianlu: { packageName: "Dianlu" },
  DiggingView: {},
  VQFlipFootballView: { packageName: "VQFlipFootball" },
  VQMiniGameConnectView: {},
});
