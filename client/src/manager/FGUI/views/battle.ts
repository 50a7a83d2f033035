/*
 * Maps the keys of battle, settlement, formation, rogue, travel combat and treasure battle views
 * to their packages and on-demand class loaders. A call to an entry's view function starts the
 * import and resolves to the named class. The definitions go through views, not the windows helper
 * that the arena table uses. An entry may be an empty object, so neither packageName nor view can
 * be taken for granted in the input.
 */
import { views } from "../UIInfo";

/** Fights and their results. */
export const battleViews = views({
  VQActorInfoView: {
    packageName: "VQBattle",
    view: () => import("../../../module/VQBattle/VQActorInfoView").then((m) => m.VQActorInfoView),
  },
  VQBattleExitItemView: {
    packageName: "VQBattle",
    view: () =>
      import("../../../module/VQBattle/VQBattleExitItemView").then((m) => m.VQBattleExitItemView),
  },
  VQBattleGuideView: {
    packageName: "VQBattle",
    view: () =>
      import("../../../module/VQBattle/VQBattleGuideView").then((m) => m.VQBattleGuideView),
  },
  VQBattleInfoView: {
    packageName: "VQBattle",
    view: () => import("../../../module/VQBattle/VQBattleInfoView").then((m) => m.VQBattleInfoView),
  },
  VQBossAppearView: {
    packageName: "VQExplore",
    // The package and the code come from different places: the UI package is VQExplore, while the
    // class lives in the VQChapterShow folder. Moving either one means changing just its own
    // string.
    view: () =>
      import("../../../module/VQChapterShow/VQBossAppearView").then((m) => m.VQBossAppearView),
  },
  VQBattleTeamView: {
    packageName: "VQBattle",
    view: () => import("../../../module/VQBattle/VQBattleTeamView").then((m) => m.VQBattleTeamView),
  },
  VQCombat: {
    packageName: "VQBattle",
    // The key VQCombat does not match the class, which is exported as CombatView. Callers use the
    // key, so the class can be renamed here without touching them.
    view: () => import("../../../module/VQBattle/CombatView").then((m) => m.CombatView),
  },
  VQCombatStart: {
    packageName: "VQBattle",
    // Key and class differ here too: VQCombatStart resolves to VQBattleStartView.
    view: () =>
      import("../../../module/VQBattle/VQBattleStartView").then((m) => m.VQBattleStartView),
  },
  VQFightSettlementFailAniView: {},
  VQFightSettlementFailView: {
    packageName: "VQFightSettlementFail",
    // The failure view has a package of its own, VQFightSettlementFail, but shares the
    // VQFightSettlement source folder with the view below.
    view: () =>
      import("../../../module/VQFightSettlement/VQFightSettlementFailView").then(
        (m) => m.VQFightSettlementFailView,
      ),
  },
  VQFightSettlementView: {
    packageName: "VQFightSettlement",
    view: () =>
      import("../../../module/VQFightSettlement/VQFightSettlementView").then(
        (m) => m.VQFightSettlementView,
      ),
  },
  VQFormationView: {
    packageName: "VQFormation",
    showLoading: true,
    // showLoading is set per entry, and in this table just the formation and treasure battle views
    // have it.
    view: () =>
      import("../../../module/VQFormation/VQFormationView").then((m) => m.VQFormationView),
  },
  VQRogueBattleView: {
    packageName: "VQRogue",
    view: () =>
      import("../../../module/VQRogue/VQRogueBattleView").then((m) => m.VQRogueBattleView),
  },
  VQRogueBoonListView: {
    packageName: "VQRogue",
    view: () =>
      import("../../../module/VQRogue/VQRogueBoonListView").then((m) => m.VQRogueBoonListView),
  },
  VQRogueBoonSelectView: {
    packageName: "VQRogue",
    view: () =>
      import("../../../module/VQRogue/VQRogueBoonSelectView").then((m) => m.VQRogueBoonSelectView),
  },
  VQTravelCombatView: {
    packageName: "VQTravel",
    // Travel code sits in a lower-case folder with a view subfolder, so the path does not follow
    // the package name VQTravel.
    view: () =>
      import("../../../module/travel/view/VQTravelCombatView").then((m) => m.VQTravelCombatView),
  },
  VQTreasueBattleSettlementView: {
    packageName: "VQTreasureBattle",
    // The key, file name and export are spelled Treasue, while the package and folder are spelled
    // Treasure. Each string has to match its target exactly as written.
    view: () =>
      import("../../../module/VQTreasureBattle/VQTreasueBattleSettlementView").then(
        (m) => m.VQTreasueBattleSettlementView,
      ),
  },
  VQTreasureBattleView: {
    packageName: "VQTreasureBattle",
    showLoading: true,
    view: () =>
      import("../../../module/VQTreasureBattle/VQTreasureBattleView").then(
        (m) => m.VQTreasureBattleView,
      ),
  },
});
