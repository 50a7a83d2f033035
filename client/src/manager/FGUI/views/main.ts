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
  VQFastBoomRewardView: {},
  VQFastBoomView: { packageName: "VQFastBoom" },
  VQHangUpBunView: { packageName: "VQHangUpBun" },
  VQHangUpCaveView: { packageName: "VQHangUpCave" },
  VQHangUpExpView: {},
  VQHookView: {},
  VQMainBottomView: {
    packageName: "VQMain",
    overlay: true,
    view: () =>
      import("../../../module/VQMain/view/VQMainBottomView").then((m) => m.VQMainBottomView),
  },
  VQMainCampsiteView: { packageName: ["VQMainCampsite", "VQMainFunction"] },
  VQMainView: {
    packageName: ["VQMain", "VQAreaEntry", "VQMainFunction"],
    module: VQModuleEm.VQMain,
    view: () => import("../../../module/VQMain/view/VQMainView").then((m) => m.VQMainView),
  },
  VQPlayMain: {},
  VQPlayMainList: {},
  VQPowerLevelView: {},
  VQWonderHangupTipsView: {},
});
