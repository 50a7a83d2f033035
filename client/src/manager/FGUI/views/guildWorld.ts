/*
 * Builds the table of guild windows, covering the forbidden land, the wonder, the world boss, the
 * cave, the guild world map, its teams and its tips, and hands it to windows. An entry is keyed by
 * window name and pairs the UI package names with a view function. Calling that function imports
 * the screen's module and resolves to the one export picked from it, so importing this table does
 * not itself load the screens. Some entries add a module id, a background or a heavy flag. The
 * functions share no state and can be called in any order.
 */
import { VQModuleEm } from "../../../../message/enums";
import { windows } from "../UIInfo";

/** The guild's world map. */
export const guildWorldViews = windows({
  VQGuildForbiddenLandView: {
    packageName: "VQGuildForbiddenLand",
    module: VQModuleEm.VQGuildMain,
    // The path is relative to this views folder, so three steps up reach client/src and the module
    // resolves to client/src/module/VQGuildForbiddenLand/VQGuildForbiddenLandView. The entry
    // carries the same module id as VQGuildWorldView at the end of the table, so that id alone
    // does not identify one window.
    view: () =>
      import("../../../module/VQGuildForbiddenLand/VQGuildForbiddenLandView").then(
        (m) => m.VQGuildForbiddenLandView,
      ),
  },
  VQGuildForbiddenLandMateView: {
    packageName: "VQGuildForbiddenLand",
    // No module id is set here, although the window draws on the same package as
    // VQGuildForbiddenLandView. Entries do not inherit fields from a sibling with the same
    // package.
    view: () =>
      import("../../../module/VQGuildForbiddenLand/VQGuildForbiddenLandMateView").then(
        (m) => m.VQGuildForbiddenLandMateView,
      ),
  },
  VQGuildForbiddenLandRankView: {
    packageName: "VQGuildForbiddenLand",
    // The then call has no rejection handler, so a failed import passes through as a rejected
    // promise and the caller of view has to deal with it. The same holds for the other loaders in
    // this table.
    view: () =>
      import("../../../module/VQGuildForbiddenLand/VQGuildForbiddenLandRankView").then(
        (m) => m.VQGuildForbiddenLandRankView,
      ),
  },
  VQGuildWonderBuildView: {
    packageName: "VQGuildWonder",
    // The path is a plain string literal, which lets the type checker know the module's exports.
    // Renaming the exported view without changing this line is therefore caught at compile time,
    // while a path built at run time would lose that check.
    view: () =>
      import("../../../module/VQGuildWonder/VQGuildWonderBuildView").then(
        (m) => m.VQGuildWonderBuildView,
      ),
  },
  VQGuildWonderRankView: {
    packageName: "VQGuildWonder",
    view: () =>
      import("../../../module/VQGuildWonder/VQGuildWonderRankView").then(
        (m) => m.VQGuildWonderRankView,
      ),
  },
  VQGuildWonderView: {
    packageName: "VQGuildWonder",
    module: VQModuleEm.VQGuildWonder,
    dynamicBg: "dynamic/moving/wonder-square.json",
    // This is the one entry here with a dynamicBg, a path to a JSON resource. That path is plain
    // text which the compiler does not check, so moving the resource means editing it by hand.
    view: () =>
      import("../../../module/VQGuildWonder/VQGuildWonderView").then((m) => m.VQGuildWonderView),
  },
  VQGuildWonderView2: {
    packageName: "VQGuildWonder",
    // A separate window with its own module, not a variant chosen inside VQGuildWonderView. It
    // sets neither the module id nor the dynamicBg of that entry, and both can be registered side
    // by side because their keys differ.
    view: () =>
      import("../../../module/VQGuildWonder/VQGuildWonderView2").then((m) => m.VQGuildWonderView2),
  },
  VQWonderCarView: {
    packageName: "VQGuildWonder",
    view: () =>
      import("../../../module/VQGuildWonder/VQWonderCarView").then((m) => m.VQWonderCarView),
  },
  VQGuildWorldBossDrumView: {
    packageName: "VQGuildWorldBoss",
    // Ten windows, from this one to VQGuildWorldBossSelectView, name the VQGuildWorldBoss package.
    // Renaming the package means changing all ten entries, while their code stays in separate
    // modules.
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossDrumView").then(
        (m) => m.VQGuildWorldBossDrumView,
      ),
  },
  VQGuildWorldBossInfoView: {
    packageName: "VQGuildWorldBoss",
    module: VQModuleEm.VQGuildWorldBoss,
    // Shares its module id with VQGuildWorldBossInfoView2, so a lookup from module id to window
    // would find two candidates. The window key is what tells them apart.
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossInfoView").then(
        (m) => m.VQGuildWorldBossInfoView,
      ),
  },
  VQGuildWorldBossInfoView2: {
    packageName: "VQGuildWorldBoss",
    module: VQModuleEm.VQGuildWorldBoss,
    // Key, file name and export all end in 2. Dropping the digit from the import path would point
    // the loader at the other info window's module.
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossInfoView2").then(
        (m) => m.VQGuildWorldBossInfoView2,
      ),
  },
  VQGuildWorldBossRankView: {
    packageName: "VQGuildWorldBoss",
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossRankView").then(
        (m) => m.VQGuildWorldBossRankView,
      ),
  },
  VQGuildWorldBossRewardsView: {
    packageName: "VQGuildWorldBoss",
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossRewardsView").then(
        (m) => m.VQGuildWorldBossRewardsView,
      ),
  },
  VQGuildWorldBossTeamInfo: {
    packageName: "VQGuildWorldBoss",
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossTeamInfo").then(
        (m) => m.VQGuildWorldBossTeamInfo,
      ),
  },
  VQGuildWorldBossTeamInfo2: {
    packageName: "VQGuildWorldBoss",
    // As with the two info windows, the numbered form has its own file, so a change made in
    // VQGuildWorldBossTeamInfo is not picked up here unless the two modules share code.
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossTeamInfo2").then(
        (m) => m.VQGuildWorldBossTeamInfo2,
      ),
  },
  VQGuildWorldBossMVPRewardRateTipView: {
    packageName: "VQGuildWorldBoss",
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossMVPRewardRateTipView").then(
        (m) => m.VQGuildWorldBossMVPRewardRateTipView,
      ),
  },
  VQGuildWorldBossSelectTimeView: {
    packageName: "VQGuildWorldBoss",
    // Easily confused with VQGuildWorldBossSelectView below, which differs by one word in key,
    // path and export. The two entries load different modules.
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossSelectTimeView").then(
        (m) => m.VQGuildWorldBossSelectTimeView,
      ),
  },
  VQGuildWorldBossSelectView: {
    packageName: "VQGuildWorldBoss",
    view: () =>
      import("../../../module/VQGuildWorldBoss/VQGuildWorldBossSelectView").then(
        (m) => m.VQGuildWorldBossSelectView,
      ),
  },
  VQGuildWorldCaveSaleView: {
    packageName: "VQGuildWorldCaveSale",
    // Code folder and UI package differ: the module sits beside VQGuildWorldCaveView in
    // VQGuildWorldCave, but the package is VQGuildWorldCaveSale. Do not derive one name from the
    // other.
    view: () =>
      import("../../../module/VQGuildWorldCave/VQGuildWorldCaveSaleView").then(
        (m) => m.VQGuildWorldCaveSaleView,
      ),
  },
  VQGuildWorldCaveView: {
    packageName: "VQGuildWorldCave",
    module: VQModuleEm.VQGuildCave,
    // The enum member is VQGuildCave, without the World found in the key, the package and the
    // folder, so a search for the window name does not lead to the module id.
    view: () =>
      import("../../../module/VQGuildWorldCave/VQGuildWorldCaveView").then(
        (m) => m.VQGuildWorldCaveView,
      ),
  },
  VQGuildWorldCreatView: {
    packageName: "VQGuildWorld",
    // The code comes from the VQGuildGuide folder although the package is VQGuildWorld. The
    // spelling Creat is part of the key, the file name and the export, so correcting it means
    // changing all three together with any use of the key.
    view: () =>
      import("../../../module/VQGuildGuide/VQGuildWorldCreatView").then(
        (m) => m.VQGuildWorldCreatView,
      ),
  },
  VQGuildWorldFuncHotView: {
    packageName: "VQGuildWorld",
    // Modules in the VQGuildWorld folder are split into subfolders: windows such as this one sit
    // under view, the numbered tips under tips.
    view: () =>
      import("../../../module/VQGuildWorld/view/VQGuildWorldFuncHotView").then(
        (m) => m.VQGuildWorldFuncHotView,
      ),
  },
  VQGuildWorldInfoContentView1: {
    packageName: "VQGuildWorldInfo",
    // The four numbered content views have one module each, so calling this loader does not run
    // the other three loaders. They share the VQGuildWorldInfo package with VQGuildWorldInfoView.
    view: () =>
      import("../../../module/VQGuildWorldInfo/VQGuildWorldInfoContentView1").then(
        (m) => m.VQGuildWorldInfoContentView1,
      ),
  },
  VQGuildWorldInfoContentView2: {
    packageName: "VQGuildWorldInfo",
    view: () =>
      import("../../../module/VQGuildWorldInfo/VQGuildWorldInfoContentView2").then(
        (m) => m.VQGuildWorldInfoContentView2,
      ),
  },
  VQGuildWorldInfoContentView3: {
    packageName: "VQGuildWorldInfo",
    view: () =>
      import("../../../module/VQGuildWorldInfo/VQGuildWorldInfoContentView3").then(
        (m) => m.VQGuildWorldInfoContentView3,
      ),
  },
  VQGuildWorldInfoContentView4: {
    packageName: "VQGuildWorldInfo",
    view: () =>
      import("../../../module/VQGuildWorldInfo/VQGuildWorldInfoContentView4").then(
        (m) => m.VQGuildWorldInfoContentView4,
      ),
  },
  VQGuildWorldInfoView: {
    packageName: "VQGuildWorldInfo",
    view: () =>
      import("../../../module/VQGuildWorldInfo/VQGuildWorldInfoView").then(
        (m) => m.VQGuildWorldInfoView,
      ),
  },
  VQGuildWorldModuleView: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/view/VQGuildWorldModuleView").then(
        (m) => m.VQGuildWorldModuleView,
      ),
  },
  VQGuildWorldRaderUp: {
    packageName: "VQGuildWorld",
    // Rader is the spelling used in the file name and the export too, so the import resolves only
    // with it.
    view: () =>
      import("../../../module/VQGuildWorld/view/VQGuildWorldRaderUp").then(
        (m) => m.VQGuildWorldRaderUp,
      ),
  },
  VQGuildWorldTakeReward: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/view/VQGuildWorldTakeReward").then(
        (m) => m.VQGuildWorldTakeReward,
      ),
  },
  VQGuildWorldMassInviteListView: {
    packageName: "VQGuildWorldTeam",
    // Uses the VQGuildWorldTeam package, as do the five team windows that follow it.
    view: () =>
      import("../../../module/VQGuildWorldTeam/VQGuildWorldMassInviteListView").then(
        (m) => m.VQGuildWorldMassInviteListView,
      ),
  },
  VQGuildWorldTeamCreate: {
    packageName: "VQGuildWorldTeam",
    view: () =>
      import("../../../module/VQGuildWorldTeam/VQGuildWorldTeamCreate").then(
        (m) => m.VQGuildWorldTeamCreate,
      ),
  },
  VQGuildWorldTeamInfo: {
    packageName: "VQGuildWorldTeam",
    view: () =>
      import("../../../module/VQGuildWorldTeam/VQGuildWorldTeamInfo").then(
        (m) => m.VQGuildWorldTeamInfo,
      ),
  },
  VQGuildWorldTeamView: {
    packageName: "VQGuildWorldTeam",
    view: () =>
      import("../../../module/VQGuildWorldTeam/VQGuildWorldTeamView").then(
        (m) => m.VQGuildWorldTeamView,
      ),
  },
  VQGuildWorldTeamList: {
    packageName: "VQGuildWorldTeam",
    // A different window from VQGuildWorldTeamView, with its own module, although both draw on the
    // same package.
    view: () =>
      import("../../../module/VQGuildWorldTeam/VQGuildWorldTeamList").then(
        (m) => m.VQGuildWorldTeamList,
      ),
  },
  VQGuildWorldTeamView2: {
    packageName: "VQGuildWorldTeam",
    view: () =>
      import("../../../module/VQGuildWorldTeam/VQGuildWorldTeamView2").then(
        (m) => m.VQGuildWorldTeamView2,
      ),
  },
  VQGuildWorldTip1: {
    packageName: "VQGuildWorld",
    // The ten tips follow one pattern in which the number appears in the key, the path and the
    // export. Adding an eleventh would mean writing 11 in all three places; a key used twice in
    // this literal is a compile error.
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip1").then((m) => m.VQGuildWorldTip1),
  },
  VQGuildWorldTip2: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip2").then((m) => m.VQGuildWorldTip2),
  },
  VQGuildWorldTip3: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip3").then((m) => m.VQGuildWorldTip3),
  },
  VQGuildWorldTip4: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip4").then((m) => m.VQGuildWorldTip4),
  },
  VQGuildWorldTip5: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip5").then((m) => m.VQGuildWorldTip5),
  },
  VQGuildWorldTip6: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip6").then((m) => m.VQGuildWorldTip6),
  },
  VQGuildWorldTip7: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip7").then((m) => m.VQGuildWorldTip7),
  },
  VQGuildWorldTip8: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip8").then((m) => m.VQGuildWorldTip8),
  },
  VQGuildWorldTip9: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip9").then((m) => m.VQGuildWorldTip9),
  },
  VQGuildWorldTip10: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip10").then(
        (m) => m.VQGuildWorldTip10,
      ),
  },
  VQGuildWorldView: {
    packageName: ["VQGuild", "VQGuildWorld", "VQGuildWorldEff"],
    module: VQModuleEm.VQGuildMain,
    isHeavy: true,
    // packageName is a list here because the window names three packages, whereas the other
    // entries in this table give a single string. Code reading the field has to accept both forms.
    // This is also the one entry in the table marked isHeavy.
    view: () =>
      import("../../../module/VQGuildWorld/view/VQGuildWorldView").then((m) => m.VQGuildWorldView),
  },
});
