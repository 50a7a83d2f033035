/*
 * Registers the windows around the main screen: the main view and its bottom bar, the camp site,
 * the dog's home, fast boom events, idle and hang-up rewards, materials and questions. Calling an
 * entry's view function imports a module and resolves to one of its exports. The two dog house
 * windows also wait for the house map, through a helper they share, before their promise resolves.
 * Several smaller dog windows are grouped in common modules, so there the export name, not the
 * path, decides which window is returned.
 */
import { VQModuleEm } from "../../../../message/enums";
import { windows } from "../UIInfo";

/** The dog's home stands on a map, which has to be there before it opens. */
const loadDogHouse = () =>
  import("../../../module/VQDogHouse/HouseMap").then(({ HouseMap }) => HouseMap.load());

/** The main screen, the camp site and the dog. */
export const mainViews = windows({
  VQAutoExploreView: {
    packageName: "VQExplore",
    // The package is VQExplore while the key, folder and export say VQAutoExplore.
    view: () =>
      import("../../../module/VQAutoExplore/VQAutoExploreView").then((m) => m.VQAutoExploreView),
  },
  VQDogCompendiumView: {
    packageName: "VQDogHouseView",
    // VQDogWindows holds three windows of this table: this one, VQDogOrnamentView and
    // VQDogShareView. A module is evaluated once, so after one of them has loaded, the import for
    // the other two resolves to the same module object.
    view: () =>
      import("../../../module/VQDogHouse/VQDogWindows").then((m) => m.VQDogCompendiumView),
  },
  VQDogDiaryTipView: {
    packageName: "VQDogHouseView",
    // The diary, feed and friendship tips all come from VQDogTips, so code at the top level of
    // that module runs once for the three of them.
    view: () => import("../../../module/VQDogHouse/VQDogTips").then((m) => m.VQDogDiaryTipView),
  },
  VQDogFeedTipView: {
    packageName: "VQDogHouseView",
    view: () => import("../../../module/VQDogHouse/VQDogTips").then((m) => m.VQDogFeedTipView),
  },
  VQDogFeedView: {
    packageName: "VQDogHouseView",
    // Not to be mixed up with VQDogFeedTipView above, which lives in VQDogTips; this window has a
    // file of its own.
    view: () => import("../../../module/VQDogHouse/VQDogFeedView").then((m) => m.VQDogFeedView),
  },
  VQDogFriendshipTipView: {
    packageName: "VQDogHouseView",
    view: () =>
      import("../../../module/VQDogHouse/VQDogTips").then((m) => m.VQDogFriendshipTipView),
  },
  VQDogFurnitureView: {
    packageName: "VQDogHouseView",
    view: () =>
      import("../../../module/VQDogHouse/VQDogFurnitureView").then((m) => m.VQDogFurnitureView),
  },
  VQDogHouseView: {
    packageName: "VQDogHouseView",
    isHeavy: true,
    // The window's code and the map start loading at the same time and the promise resolves when
    // both are done. If HouseMap.load returns a promise, then adopts it, so the wait covers the
    // loading itself. The destructuring keeps the first result, the module, and drops the map's,
    // so the order in the array matters. If either part fails, the whole promise rejects and no
    // view is handed out.
    view: () =>
      Promise.all([import("../../../module/VQDogHouse/VQDogHouseView"), loadDogHouse()]).then(
        ([m]) => m.VQDogHouseView,
      ),
  },
  VQDogHouseVisitView: {
    packageName: "VQDogHouseView",
    // Visiting needs the map as much as the own house does, so the same helper is used.
    // HouseMap.load is called again on each run of either loader, since the helper remembers
    // nothing itself. Unlike VQDogHouseView, this entry is not marked isHeavy.
    view: () =>
      Promise.all([import("../../../module/VQDogHouse/VQDogHouseVisitView"), loadDogHouse()]).then(
        ([m]) => m.VQDogHouseVisitView,
      ),
  },
  VQDogOrnamentView: {
    packageName: "VQDogHouseView",
    view: () => import("../../../module/VQDogHouse/VQDogWindows").then((m) => m.VQDogOrnamentView),
  },
  VQDogShareView: {
    packageName: "VQDogHouseView",
    view: () => import("../../../module/VQDogHouse/VQDogWindows").then((m) => m.VQDogShareView),
  },
  VQDogShopView: {
    packageName: "VQDogHouseView",
    view: () => import("../../../module/VQDogHouse/VQDogShopView").then((m) => m.VQDogShopView),
  },
  VQDogTurntableLotteryView: {
    packageName: "VQDogHouseView",
    // Lottery, rate and turntable windows have separate modules and share the dog house package.
    view: () =>
      import("../../../module/VQDogHouse/VQDogTurntableLotteryView").then(
        (m) => m.VQDogTurntableLotteryView,
      ),
  },
  VQDogTurntableRateView: {
    packageName: "VQDogHouseView",
    view: () =>
      import("../../../module/VQDogHouse/VQDogTurntableRateView").then(
        (m) => m.VQDogTurntableRateView,
      ),
  },
  VQDogTurntableView: {
    packageName: "VQDogHouseView",
    module: VQModuleEm.VQDogTurntable,
    // The one dog window in this table with a module id; the house itself has none.
    view: () =>
      import("../../../module/VQDogHouse/VQDogTurntableView").then((m) => m.VQDogTurntableView),
  },
  VQDogVisitListView: {
    packageName: "VQDogHouseView",
    view: () =>
      import("../../../module/VQDogHouse/VQDogVisitListView").then((m) => m.VQDogVisitListView),
  },
  VQDogVisitorsView: {
    packageName: "VQDogHouseView",
    view: () =>
      import("../../../module/VQDogHouse/VQDogVisitorsView").then((m) => m.VQDogVisitorsView),
  },
  VQFastBoomEventBoxView: {
    packageName: "VQFastBoomEventType",
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomEventBoxView").then(
        (m) => m.VQFastBoomEventBoxView,
      ),
  },
  VQFastBoomEventFightView: {
    packageName: "VQFastBoomEventType",
    // Loaded from the VQFastBoomEventHintView file, which exports both the fight and the hint
    // window. Moving or splitting that file affects this entry as well as the next one.
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomEventHintView").then(
        (m) => m.VQFastBoomEventFightView,
      ),
  },
  VQFastBoomEventHintView: {
    packageName: "VQFastBoomEventType",
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomEventHintView").then(
        (m) => m.VQFastBoomEventHintView,
      ),
  },
  VQFastBoomEventRouletteView: {
    packageName: "VQFastBoomEventRoulette",
    // Has a package of its own, VQFastBoomEventRoulette, while the box, fight and hint windows
    // share VQFastBoomEventType.
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomEventRouletteView").then(
        (m) => m.VQFastBoomEventRouletteView,
      ),
  },
  VQFastBoomNewView: {
    packageName: "VQFastBoom",
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomNewView").then((m) => m.VQFastBoomNewView),
  },
  VQFastBoomNewView2: {
    packageName: "VQFastBoom",
    // VQFastBoomNewView, this window and VQFastBoomView are three separate entries with three
    // modules, all on the VQFastBoom package.
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomNewView2").then(
        (m) => m.VQFastBoomNewView2,
      ),
  },
  VQFastBoomRewardView: {
    packageName: "VQFastBoom",
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomRewardView").then(
        (m) => m.VQFastBoomRewardView,
      ),
  },
  VQFastBoomView: {
    packageName: "VQFastBoom",
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomView").then((m) => m.VQFastBoomView),
  },
  VQFastIdleView: {
    packageName: "VQIdleReward",
    // Shares both folder and package with VQIdleRewardView further down.
    view: () => import("../../../module/VQIdleReward/VQFastIdleView").then((m) => m.VQFastIdleView),
  },
  VQHangUpBunView: {
    packageName: "VQHangUpBun",
    // The folder is spelled VQHangeUp, unlike the file and the package. The cave and exp windows
    // below live in folders spelled VQHangUp, so paths cannot be copied between them by pattern.
    view: () => import("../../../module/VQHangeUp/VQHangUpBunView").then((m) => m.VQHangUpBunView),
  },
  VQHangUpCaveView: {
    packageName: "VQHangUpCave",
    view: () =>
      import("../../../module/VQHangUpCave/VQHangUpCaveView").then((m) => m.VQHangUpCaveView),
  },
  VQHangUpExpView: {
    packageName: "VQHangUpExp",
    view: () =>
      import("../../../module/VQHangUpExp/VQHangUpExpView").then((m) => m.VQHangUpExpView),
  },
  VQHangUpSecretPlaceView: {
    packageName: "VQHangUpBun",
    view: () =>
      import("../../../module/VQHangeUp/VQHangUpSecretPlaceView").then(
        (m) => m.VQHangUpSecretPlaceView,
      ),
  },
  VQHookView: {
    packageName: "VQPartner",
    // Partner code and the partner package are used here although the window is listed with the
    // main screen, so a change to the VQPartner package reaches beyond the pet table.
    view: () => import("../../../module/VQPartner/VQHookView").then((m) => m.VQHookView),
  },
  VQIdleRewardView: {
    packageName: "VQIdleReward",
    view: () =>
      import("../../../module/VQIdleReward/VQIdleRewardView").then((m) => m.VQIdleRewardView),
  },
  VQMainBottomView: {
    packageName: "VQMain",
    overlay: true,
    // The one entry in this table with overlay set. It draws on VQMain, a package that VQMainView
    // also lists.
    view: () =>
      import("../../../module/VQMain/view/VQMainBottomView").then((m) => m.VQMainBottomView),
  },
  VQMainCampsiteBagView: {
    packageName: "VQMainCampsiteBag",
    view: () =>
      import("../../../module/VQMainCampsite/VQMainCampsiteBagView").then(
        (m) => m.VQMainCampsiteBagView,
      ),
  },
  VQMainCampsiteView: {
    packageName: ["VQMainCampsite", "VQMainFunction"],
    module: VQModuleEm.VQMainCampsite,
    isHeavy: true,
    // Names two packages. VQMainFunction is also listed by VQMainView, so what it contains serves
    // both screens, and removing something for one can break the other.
    view: () =>
      import("../../../module/VQMainCampsite/VQMainCampsiteView").then((m) => m.VQMainCampsiteView),
  },
  VQMainView: {
    packageName: ["VQMain", "VQAreaEntry", "VQMainFunction"],
    module: VQModuleEm.VQMain,
    view: () => import("../../../module/VQMain/view/VQMainView").then((m) => m.VQMainView),
  },
  VQMaterialCollectView: {
    packageName: "VQMaterial",
    view: () =>
      import("../../../module/VQMaterial/VQMaterialCollectView").then(
        (m) => m.VQMaterialCollectView,
      ),
  },
  VQMaterialListView: {
    packageName: "VQMaterial",
    view: () =>
      import("../../../module/VQMaterial/VQMaterialListView").then((m) => m.VQMaterialListView),
  },
  VQMaterialMainView: {
    packageName: "VQMaterial",
    view: () =>
      import("../../../module/VQMaterial/VQMaterialMainView").then((m) => m.VQMaterialMainView),
  },
  VQMaterialRankList: {
    packageName: "VQRanking",
    // The code belongs to the material folder but the package is VQRanking, unlike the other three
    // material windows, which use VQMaterial.
    view: () =>
      import("../../../module/VQMaterial/VQMaterialRankList").then((m) => m.VQMaterialRankList),
  },
  VQPlayMain: {
    packageName: "VQPlayMain",
    view: () => import("../../../module/VQPlayMethods/VQPlayMain").then((m) => m.VQPlayMain),
  },
  VQPlayMainList: {
    packageName: "VQPlayMain",
    view: () =>
      import("../../../module/VQPlayMethods/VQPlayMainList").then((m) => m.VQPlayMainList),
  },
  VQPowerLevelView: {},
  VQQuestionView: {
    packageName: "VQQuestion",
    view: () => import("../../../module/VQQuestion/VQQuestionView").then((m) => m.VQQuestionView),
  },
  VQQuestionView2: {
    packageName: "VQQuestion",
    view: () => import("../../../module/VQQuestion/VQQuestionView2").then((m) => m.VQQuestionView2),
  },
  VQWonderHangupTipsView: {
    packageName: "VQGuildWonder",
    // Registered here although its code and package belong to the guild wonder, whose other
    // windows are in guildWorldViews.
    view: () =>
      import("../../../module/VQGuildWonder/VQWonderHangupTipsView").then(
        (m) => m.VQWonderHangupTipsView,
      ),
  },
});
