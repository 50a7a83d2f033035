import { views } from "../UIInfo";

/** The player: role, title level, cultivation and daily tasks. */
export const roleViews = views({
  VQAchievementView: {
    packageName: "VQTask",
    module: 12,
    view: () => import("../../../module/VQTask/VQAchievementView").then((m) => m.VQAchievementView),
  },
  VQAreaFuncView: {
    packageName: "VQAreaFunc",
    view: () => import("../../../module/VQAreaFunc/VQAreaFuncView").then((m) => m.VQAreaFuncView),
  },
  VQChangeNameView: {
    packageName: "VQSettings",
    view: () =>
      import("../../../module/VQSettings/VQChangeNameView").then((m) => m.VQChangeNameView),
  },
  VQCultivationView: {},
  VQDailyCheckinNewView: {
    packageName: "VQDaily",
    module: 12,
    view: () =>
      import("../../../module/VQDaily/VQDailyCheckinNewView").then((m) => m.VQDailyCheckinNewView),
  },
  VQDailyCheckinView: {
    packageName: "VQDaily",
    module: 12,
    view: () =>
      import("../../../module/VQDaily/VQDailyCheckinView").then((m) => m.VQDailyCheckinView),
  },
  VQDailyMainView: {
    packageName: "VQDaily",
    module: 12,
    view: () => import("../../../module/VQDaily/VQDailyMainView").then((m) => m.VQDailyMainView),
  },
  VQDailyTaskView: {
    packageName: "VQTask",
    module: 12,
    view: () => import("../../../module/VQTask/VQDailyTaskView").then((m) => m.VQDailyTaskView),
  },
  VQFashionSkillDescView: {},
  VQHeadTitleLimitView: {
    packageName: "VQHeadTitle",
    view: () =>
      import("../../../module/VQHeadTitle/VQHeadTitleLimitView").then(
        (m) => m.VQHeadTitleLimitView,
      ),
  },
  VQHeadTitleNewView: {
    packageName: "VQHeadTitle",
    view: () =>
      import("../../../module/VQHeadTitle/VQHeadTitleNewView").then((m) => m.VQHeadTitleNewView),
  },
  VQHeadTitleView: {
    packageName: "VQHeadTitle",
    view: () =>
      import("../../../module/VQHeadTitle/VQHeadTitleView").then((m) => m.VQHeadTitleView),
  },
  VQInterfaceMainView: {
    packageName: "VQSettings",
    view: () =>
      import("../../../module/VQSettings/VQInterfaceMainView").then((m) => m.VQInterfaceMainView),
  },
  VQMainTaskView: {
    packageName: "VQTask",
    module: 12,
    view: () => import("../../../module/VQTask/VQMainTaskView").then((m) => m.VQMainTaskView),
  },
  VQPlayerLevel3MainView: {
    packageName: "VQPlayerLevel3",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevel3MainView").then(
        (m) => m.VQPlayerLevel3MainView,
      ),
  },
  VQPlayerLevel3View: {
    packageName: "VQPlayerLevel3",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevel3View").then((m) => m.VQPlayerLevel3View),
  },
  VQPlayerLevelGiftPushView: {
    packageName: "VQPlayerLevelRoad",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevelGiftPushView").then(
        (m) => m.VQPlayerLevelGiftPushView,
      ),
  },
  VQPlayerLevelListView: {
    packageName: "VQPlayerLevelRoad",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevelListView").then(
        (m) => m.VQPlayerLevelListView,
      ),
  },
  VQPlayerLevelLvUpViewNew: {
    packageName: "VQPlayerLevel",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevelLvUpViewNew").then(
        (m) => m.VQPlayerLevelLvUpViewNew,
      ),
  },
  VQPlayerLevelMainView: {
    packageName: "VQPlayerLevelRoad",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevelMainView").then(
        (m) => m.VQPlayerLevelMainView,
      ),
  },
  VQPlayerLevelNewGiftView: {
    packageName: "VQPlayerLevelRoad",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevelNewGiftView").then(
        (m) => m.VQPlayerLevelNewGiftView,
      ),
  },
  VQPlayerLevelTaskView: {
    packageName: "VQPlayerLevelRoad",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevelTaskView").then(
        (m) => m.VQPlayerLevelTaskView,
      ),
  },
  VQPlayerLevelView: {
    packageName: "VQPlayerLevelOld",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevelView").then((m) => m.VQPlayerLevelView),
  },
  VQPlayerLevelViewNew: {
    packageName: "VQPlayerLevel",
    module: 13,
    view: () =>
      import("../../../module/VQPlayerLevel/VQPlayerLevelViewNew").then(
        (m) => m.VQPlayerLevelViewNew,
      ),
  },
  VQRoleFateActiveView: {},
  VQRoleFateTipView: {},
  VQRolePreviewView: {},
  VQRoleTabView: {
    packageName: "VQRoleTabView",
    view: () => import("../../../module/VQRole/VQRoleTabView").then((m) => m.VQRoleTabView),
  },
  VQRoleTalentChangeNewView: {},
  VQRoleTalentView: {},
  VQRoleTransferView: {},
  VQRoleView: {
    packageName: "VQRole",
    module: 13,
    view: () => import("../../../module/VQRole/VQRoleView").then((m) => m.VQRoleView),
  },
  VQSettingMainView: {
    packageName: "VQSettings",
    view: () =>
      import("../../../module/VQSettings/VQSettingMainView").then((m) => m.VQSettingMainView),
  },
  VQTaskMainView: {
    packageName: "VQTask",
    module: 12,
    view: () => import("../../../module/VQTask/VQTaskMainView").then((m) => m.VQTaskMainView),
  },
  VQTipsLvUpView: {
    packageName: "VQTipsLvUp",
    view: () => import("../../../module/VQTipsLvUp/VQTipsLvUpView").then((m) => m.VQTipsLvUpView),
  },
  VQTipsMasterSkillView: {},
  VQToStrongPowerView: {
    packageName: "VQToStrong",
    view: () =>
      import("../../../module/VQBeStrong/VQToStrongPowerView").then((m) => m.VQToStrongPowerView),
  },
  VQWeeklyQuestsView: {
    packageName: "VQWeeklyQuestsView",
    module: 12,
    view: () =>
      import("../../../module/VQTask/VQWeeklyQuestsView").then((m) => m.VQWeeklyQuestsView),
  },
});
