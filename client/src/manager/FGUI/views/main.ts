import { VQModuleEm } from "../../../../message/enums";
import { views } from "../UIInfo";

/** The main screen, the camp site and the dog. */
export const mainViews = views({
  VQAutoExploreView: {
    packageName: "VQExplore",
    view: () =>
      import("../../../module/VQAutoExplore/VQAutoExploreView").then((m) => m.VQAutoExploreView),
  },
  VQDogDiaryTipView: {},
  VQDogFeedTipView: {},
  VQDogFriendshipTipView: {},
  VQDogFurnitureView: {},
  VQDogHouseVisitView: {},
  VQDogShareView: {},
  VQDogTurntableLotteryView: {},
  VQFastBoomEventBoxView: {
    packageName: "VQFastBoomEventType",
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomEventBoxView").then(
        (m) => m.VQFastBoomEventBoxView,
      ),
  },
  VQFastBoomEventFightView: {
    packageName: "VQFastBoomEventType",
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
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomNewView2").then(
        (m) => m.VQFastBoomNewView2,
      ),
  },
  VQFastBoomRewardView: {},
  VQFastBoomView: {
    packageName: "VQFastBoom",
    view: () =>
      import("../../../module/VQMain/boom/view/VQFastBoomView").then((m) => m.VQFastBoomView),
  },
  VQFastIdleView: {
    packageName: "VQIdleReward",
    view: () => import("../../../module/VQIdleReward/VQFastIdleView").then((m) => m.VQFastIdleView),
  },
  VQHangUpBunView: {
    packageName: "VQHangUpBun",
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
  VQHookView: {},
  VQIdleRewardView: {
    packageName: "VQIdleReward",
    view: () =>
      import("../../../module/VQIdleReward/VQIdleRewardView").then((m) => m.VQIdleRewardView),
  },
  VQMainBottomView: {
    packageName: "VQMain",
    overlay: true,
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
    packageName: "VQMaterial",
    view: () =>
      import("../../../module/VQMaterial/VQMaterialRankList").then((m) => m.VQMaterialRankList),
  },
  VQPlayMain: {},
  VQPlayMainList: {},
  VQPowerLevelView: {},
  VQQuestionView: {
    packageName: "VQQuestion",
    view: () => import("../../../module/VQQuestion/VQQuestionView").then((m) => m.VQQuestionView),
  },
  VQQuestionView2: {
    packageName: "VQQuestion",
    view: () => import("../../../module/VQQuestion/VQQuestionView2").then((m) => m.VQQuestionView2),
  },
  VQWonderHangupTipsView: {},
});
