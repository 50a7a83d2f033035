/*
 * Registers the small game windows with windows, each with one package and a loader that imports
 * its module when called. Window names, folders and package names often differ here, so check all
 * three before renaming any of them.
 */
import { windows } from "../UIInfo";

/** Small games. */
export const miniGameViews = windows({
  Dianlu: {
    packageName: "Dianlu",
    // The key and the package are Dianlu, but the folder is waterpipe and the export is
    // WaterPipeView. Callers use the key, so the code names can change without touching them.
    view: () => import("../../../module/waterpipe/WaterPipeView").then((m) => m.WaterPipeView),
  },
  DiggingBoxView: {
    packageName: "VQDigging",
    view: () => import("../../../module/digging/DiggingBoxView").then((m) => m.DiggingBoxView),
  },
  DiggingView: {
    packageName: "VQDigging",
    view: () => import("../../../module/digging/DiggingView").then((m) => m.DiggingView),
  },
  VQFlipFootballRateView: {
    packageName: "VQFlipFootball",
    view: () =>
      import("../../../module/VQFlipFootball/VQFlipFootballRateView").then(
        (m) => m.VQFlipFootballRateView,
      ),
  },
  VQFlipFootballView: {
    packageName: "VQFlipFootball",
    module: 51,
    // The module id is written as the number 51, so a search for an enum member does not find this
    // entry.
    view: () =>
      import("../../../module/VQFlipFootball/VQFlipFootballView").then((m) => m.VQFlipFootballView),
  },
  VQActivityMiniGame3View: {
    packageName: "VQActivityMiniGame3View",
    view: () =>
      import("../../../module/VQElementConnect/VQActivityMiniGame3View").then(
        (m) => m.VQActivityMiniGame3View,
      ),
  },
  VQElementConnectView: {
    packageName: "VQMiniGame3",
    view: () =>
      import("../../../module/VQElementConnect/VQElementConnectView").then(
        (m) => m.VQElementConnectView,
      ),
  },
  VQMiniGameConnectView: {
    packageName: "VQMiniGame2",
    view: () =>
      import("../../../module/VQMiniGameConnect/VQMiniGameConnectView").then(
        (m) => m.VQMiniGameConnectView,
      ),
  },
  VQMiracleMineShopView: {
    packageName: "VQDigging",
    // Takes its package from the digging windows, while VQMiracleMineView, in the same code
    // folder, uses VQMiracleMine.
    view: () =>
      import("../../../module/VQMiracleMine/VQMiracleMineShopView").then(
        (m) => m.VQMiracleMineShopView,
      ),
  },
  VQMiracleMineView: {
    packageName: "VQMiracleMine",
    view: () =>
      import("../../../module/VQMiracleMine/VQMiracleMineView").then((m) => m.VQMiracleMineView),
  },
  VQOpenTheDoorView: {
    packageName: "VQMiniGame1",
    // Lives in the VQMiniGameConnect folder next to VQMiniGameConnectView, but uses VQMiniGame1
    // where that window uses VQMiniGame2.
    view: () =>
      import("../../../module/VQMiniGameConnect/VQOpenTheDoorView").then(
        (m) => m.VQOpenTheDoorView,
      ),
  },
  VQSokobanView: {
    packageName: "VQSokoban",
    view: () => import("../../../module/VQSokoban/VQSokobanView").then((m) => m.VQSokobanView),
  },
  VQWaBaoAreaView: {
    packageName: "VQWaBao",
    view: () => import("../../../module/VQWaBao/VQWaBaoAreaView").then((m) => m.VQWaBaoAreaView),
  },
  VQWaBaoEditorView: {
    packageName: "VQWaBaoEditor",
    // The editor has its own package; the other five VQWaBao windows share VQWaBao.
    view: () =>
      import("../../../module/VQWaBao/VQWaBaoEditorView").then((m) => m.VQWaBaoEditorView),
  },
  VQWaBaoFindView: {
    packageName: "VQWaBao",
    view: () => import("../../../module/VQWaBao/VQWaBaoFindView").then((m) => m.VQWaBaoFindView),
  },
  VQWaBaoLootView: {
    packageName: "VQWaBao",
    view: () => import("../../../module/VQWaBao/VQWaBaoLootView").then((m) => m.VQWaBaoLootView),
  },
  VQWaBaoShopView: {
    packageName: "VQWaBao",
    view: () => import("../../../module/VQWaBao/VQWaBaoShopView").then((m) => m.VQWaBaoShopView),
  },
  VQWaBaoView: {
    packageName: "VQWaBao",
    view: () => import("../../../module/VQWaBao/VQWaBaoView").then((m) => m.VQWaBaoView),
  },
});
