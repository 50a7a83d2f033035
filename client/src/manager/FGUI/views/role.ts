/*
 * Builds the table of windows for the player's own screens, keyed by window name, and passes it
 * through windows before exporting it. Each record names a package and gives a view function whose
 * promise resolves to the view class; some records also carry a module number. The dynamic import
 * sits inside that function, so evaluating the table runs none of these imports, and later calls
 * reuse a module the runtime has already loaded. No record catches a failed import, so the
 * rejection reaches the code that awaits view. Key, file and exported class share one name here,
 * while package and folder can differ.
 */
import { windows } from "../UIInfo";

/** The player: role, title level, cultivation and daily tasks. */
export const roleViews = windows({
  RoleTalentPropView: {
    packageName: "VQRoleTalent",
    // The then step unwraps the module namespace, so the caller gets the class itself and not an
    // object that holds it. If the file stopped exporting this name, the type checker would report
    // it here; unchecked, the promise would resolve to undefined.
    view: () =>
      import("../../../module/VQRoleTalent/view/RoleTalentPropView").then(
        (m) => m.RoleTalentPropView,
      ),
  },
  RoleTalentTips: {
    packageName: "VQRoleTalent",
    // Like the record above, this one leaves module out, while the three talent windows further
    // down with the same package set it to 73.
    view: () =>
      import("../../../module/VQRoleTalent/view/RoleTalentTips").then((m) => m.RoleTalentTips),
  },
  VQAchievementView: {
    packageName: "VQTask",
    module: 12,
    // Eight windows in this table carry module 12, spread over the packages VQTask, VQDaily and
    // VQWeeklyQuestsView, so the number identifies neither a window nor a package.
    view: () => import("../../../module/VQTask/VQAchievementView").then((m) => m.VQAchievementView),
  },
  VQAreaFuncView: {
    packageName: "VQAreaFunc",
    view: () => import("../../../module/VQAreaFunc/VQAreaFuncView").then((m) => m.VQAreaFuncView),
  },
  VQChangeNameView: {
    packageName: "VQSettings",
    // The package is VQSettings, which VQInterfaceMainView and VQSettingMainView also name, so a
    // change to that package touches all three windows.
    view: () =>
      import("../../../module/VQSettings/VQChangeNameView").then((m) => m.VQChangeNameView),
  },
  VQCultivationSuitView: {
    packageName: "VQCultivation",
    // The module number is set per window, not per package: this record has none, though
    // VQCultivationView names the same package and carries 72.
    view: () =>
      import("../../../module/VQCultivation/VQCultivationSuitView").then(
        (m) => m.VQCultivationSuitView,
      ),
  },
  VQCultivationView: {
    packageName: "VQCultivation",
    module: 72,
    view: () =>
      import("../../../module/VQCultivation/VQCultivationView").then((m) => m.VQCultivationView),
  },
  VQDailyCheckinNewView: {
    packageName: "VQDaily",
    module: 12,
    // This window and VQDailyCheckinView agree in package and module number but are separate keys
    // with separate files. The key used to look up the record is what decides which class gets
    // loaded.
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
    // Package and folder are both VQTask, not VQDaily as the window name might suggest. Its module
    // number is still the one the VQDaily windows use.
    view: () => import("../../../module/VQTask/VQDailyTaskView").then((m) => m.VQDailyTaskView),
  },
  VQFashionClosetView: {
    packageName: "VQFashion",
    module: 23,
    view: () =>
      import("../../../module/VQFashion/view/VQFashionClosetView").then(
        (m) => m.VQFashionClosetView,
      ),
  },
  VQFashionHeroView: {
    packageName: "VQFashion",
    module: 23,
    view: () =>
      import("../../../module/VQFashion/view/VQFashionHeroView").then((m) => m.VQFashionHeroView),
  },
  VQFashionMainView: {
    packageName: "VQFashion",
    module: 23,
    view: () =>
      import("../../../module/VQFashion/view/VQFashionMainView").then((m) => m.VQFashionMainView),
  },
  VQFashionShowView: {
    packageName: "VQFashion",
    module: 23,
    view: () =>
      import("../../../module/VQFashion/view/VQFashionShowView").then((m) => m.VQFashionShowView),
  },
  VQFashionSkillDescView: {
    packageName: "VQFashion",
    // Ten windows name the VQFashion package, and this is the one without a module number. The
    // other nine, VQRolePreviewView among them, carry 23.
    view: () =>
      import("../../../module/VQFashion/view/VQFashionSkillDescView").then(
        (m) => m.VQFashionSkillDescView,
      ),
  },
  VQFashionSkillView: {
    packageName: "VQFashion",
    module: 23,
    view: () =>
      import("../../../module/VQFashion/view/VQFashionSkillView").then((m) => m.VQFashionSkillView),
  },
  VQFashionTentView: {
    packageName: "VQFashion",
    module: 23,
    view: () =>
      import("../../../module/VQFashion/view/VQFashionTentView").then((m) => m.VQFashionTentView),
  },
  VQFashionView: {
    packageName: "VQFashion",
    module: 23,
    // The fashion classes sit in a view subfolder, while those of VQTask and VQDaily sit directly
    // in their folder. The path therefore has to be spelled out per record and can't be derived
    // from the package name.
    view: () => import("../../../module/VQFashion/view/VQFashionView").then((m) => m.VQFashionView),
  },
  VQFashionWeaponView: {
    packageName: "VQFashion",
    module: 23,
    view: () =>
      import("../../../module/VQFashion/view/VQFashionWeaponView").then(
        (m) => m.VQFashionWeaponView,
      ),
  },
  VQHeadTitleLimitView: {
    packageName: "VQHeadTitle",
    view: () =>
      import("../../../module/VQHeadTitle/VQHeadTitleLimitView").then(
        (m) => m.VQHeadTitleLimitView,
      ),
  },
  VQHeadTitleNewView: {
    packageName: "VQHeadTitle",
    // None of the three windows of the VQHeadTitle package has a module number, so code that reads
    // the field must cope with its absence for the whole group.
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
    // The ten player level windows import from one folder, VQPlayerLevel, but name four packages:
    // VQPlayerLevel3, VQPlayerLevelRoad, VQPlayerLevel and VQPlayerLevelOld. Setting packageName
    // to match the folder here would point the window at the package of VQPlayerLevelViewNew
    // instead.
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
    // VQPlayerLevelRoad is shared by five windows: this one and the list, main, new gift and task
    // windows below.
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
    // This key and VQPlayerLevelViewNew share a folder and module 13, yet name different packages,
    // VQPlayerLevelOld and VQPlayerLevel. Swapping the loader alone would pair a class with the
    // other window's package.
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
  VQRoleFateActiveView: {
    packageName: "VQRoleFate",
    view: () =>
      import("../../../module/VQRoleFate/VQRoleFateActiveView").then((m) => m.VQRoleFateActiveView),
  },
  VQRoleFateTipView: {
    packageName: "VQRoleFate",
    view: () =>
      import("../../../module/VQRoleFate/VQRoleFateTipView").then((m) => m.VQRoleFateTipView),
  },
  VQRoleFateView: {
    packageName: "VQRoleFate",
    module: 71,
    // Of the three windows whose names begin with VQRoleFate, this one alone carries module 71.
    view: () => import("../../../module/VQRoleFate/VQRoleFateView").then((m) => m.VQRoleFateView),
  },
  VQRolePreviewView: {
    packageName: "VQFashion",
    module: 23,
    view: () =>
      import("../../../module/VQFashion/view/VQRolePreviewView").then((m) => m.VQRolePreviewView),
  },
  VQRoleTabView: {
    packageName: "VQRoleTabView",
    // The package has the window's own name here, while VQRoleView, loaded from the same folder,
    // names the package VQRole.
    view: () => import("../../../module/VQRole/VQRoleTabView").then((m) => m.VQRoleTabView),
  },
  VQRoleTalentChangeNewView: {
    packageName: "VQRoleTalent",
    module: 73,
    view: () =>
      import("../../../module/VQRoleTalent/view/VQRoleTalentChangeNewView").then(
        (m) => m.VQRoleTalentChangeNewView,
      ),
  },
  VQRoleTalentFirstView: {
    packageName: "VQRoleTalent",
    module: 73,
    view: () =>
      import("../../../module/VQRoleTalent/view/VQRoleTalentFirstView").then(
        (m) => m.VQRoleTalentFirstView,
      ),
  },
  VQRoleTalentView: {
    packageName: "VQRoleTalent",
    module: 73,
    view: () =>
      import("../../../module/VQRoleTalent/view/VQRoleTalentView").then((m) => m.VQRoleTalentView),
  },
  VQRoleTransferView: {
    packageName: "VQRoleFate",
    module: 73,
    // Package and folder are VQRoleFate, but the module number is 73, the one used by the talent
    // windows, and not the 71 of VQRoleFateView.
    view: () =>
      import("../../../module/VQRoleFate/VQRoleTransferView").then((m) => m.VQRoleTransferView),
  },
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
  VQTipsMasterSkillView: {
    packageName: "VQGuildYard",
    // Neither half can be read off the window name: the package is VQGuildYard and the class comes
    // from the VQGuildMaster folder.
    view: () =>
      import("../../../module/VQGuildMaster/VQTipsMasterSkillView").then(
        (m) => m.VQTipsMasterSkillView,
      ),
  },
  VQToStrongPowerView: {
    packageName: "VQToStrong",
    // Package and folder differ as well: VQToStrong against VQBeStrong.
    view: () =>
      import("../../../module/VQBeStrong/VQToStrongPowerView").then((m) => m.VQToStrongPowerView),
  },
  VQWeeklyQuestsView: {
    packageName: "VQWeeklyQuestsView",
    module: 12,
    // The class lives in the VQTask folder, but this is the one window from there that names a
    // package of its own.
    view: () =>
      import("../../../module/VQTask/VQWeeklyQuestsView").then((m) => m.VQWeeklyQuestsView),
  },
});
