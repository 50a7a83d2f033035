/*
 * Builds the table that ties each arena, kung fu, ladder and world boss view key to its UI package
 * and to a function that loads its class. Building the table runs none of those functions: a
 * view's code is requested only when its view function is called, and the caller gets a promise of
 * the class, not an instance. The enum import is static because its value is read while the table
 * is being built. An entry may also carry a module value, and entries without one simply leave the
 * field out.
 */
import { VQModuleEm } from "../../../../message/enums";
import { windows } from "../UIInfo";

/** Arenas. */
export const arenaViews = windows({
  VQArenaCrossChallengeView: {
    packageName: "VQArenaCross",
    // The path is relative to this folder, so three steps up lead to client/src and the import
    // lands in client/src/module/VQArenaCross. The then step unwraps the module object, so the
    // promise yields the class itself. Without it a caller would receive an object holding all the
    // exports.
    view: () =>
      import("../../../module/VQArenaCross/VQArenaCrossChallengeView").then(
        (m) => m.VQArenaCrossChallengeView,
      ),
  },
  VQArenaCrossFightSettlementView: {
    packageName: "VQArenaCross",
    view: () =>
      import("../../../module/VQArenaCross/VQArenaCrossFightSettlementView").then(
        (m) => m.VQArenaCrossFightSettlementView,
      ),
  },
  VQArenaCrossLogView: {
    packageName: "VQArenaCross",
    view: () =>
      import("../../../module/VQArenaCross/VQArenaCrossLogView").then((m) => m.VQArenaCrossLogView),
  },
  VQArenaCrossMainView: {
    packageName: "VQArenaCross",
    module: 130,
    // Of the six entries on the VQArenaCross package, this one alone sets a module. The field
    // therefore belongs to the single entry and is not implied by the package.
    view: () =>
      import("../../../module/VQArenaCross/VQArenaCrossMainView").then(
        (m) => m.VQArenaCrossMainView,
      ),
  },
  VQArenaCrossRankView: {
    packageName: "VQArenaCross",
    view: () =>
      import("../../../module/VQArenaCross/VQArenaCrossRankView").then(
        (m) => m.VQArenaCrossRankView,
      ),
  },
  VQArenaCrossRewardView: {
    packageName: "VQArenaCross",
    view: () =>
      import("../../../module/VQArenaCross/VQArenaCrossRewardView").then(
        (m) => m.VQArenaCrossRewardView,
      ),
  },
  VQArenaFirstRewardView: {
    packageName: "VQArena",
    // From here the package is VQArena, a different one from VQArenaCross above. The folder in the
    // import path changes with it.
    view: () =>
      import("../../../module/VQArena/VQArenaFirstRewardView").then(
        (m) => m.VQArenaFirstRewardView,
      ),
  },
  VQArenaLevelUpShowView: {
    packageName: "VQArena",
    view: () =>
      import("../../../module/VQArena/VQArenaLevelUpShowView").then(
        (m) => m.VQArenaLevelUpShowView,
      ),
  },
  VQArenaMainView: {
    packageName: "VQArena",
    module: VQModuleEm.VQArena1,
    // The module value here comes from VQModuleEm, while the other entries in this table write the
    // number directly. A renumbering of the enum reaches this entry by itself, but leaves the
    // literal numbers as they are.
    view: () => import("../../../module/VQArena/VQArenaMainView").then((m) => m.VQArenaMainView),
  },
  VQArenaSettlementReplayView: {
    packageName: "VQArena",
    view: () =>
      import("../../../module/VQArena/VQArenaSettlementReplayView").then(
        (m) => m.VQArenaSettlementReplayView,
      ),
  },
  VQArenaSettlementView: {
    packageName: "VQArena",
    view: () =>
      import("../../../module/VQArena/VQArenaSettlementView").then((m) => m.VQArenaSettlementView),
  },
  VQArenaTopReplayView: {
    packageName: "VQArena",
    view: () =>
      import("../../../module/VQArena/VQArenaTopReplayView").then((m) => m.VQArenaTopReplayView),
  },
  VQArenaSettlementCardView: {
    packageName: "VQArena",
    // The settlement card has its own key and its own source module beside VQArenaSettlementView,
    // so loading one does not by itself request the other.
    view: () =>
      import("../../../module/VQArena/VQArenaSettlementCardView").then(
        (m) => m.VQArenaSettlementCardView,
      ),
  },
  VQArenaChallengeListViewNew: {
    packageName: "VQArena",
    view: () =>
      import("../../../module/VQArena/VQArenaChallengeListViewNew").then(
        (m) => m.VQArenaChallengeListViewNew,
      ),
  },
  VQArenaView: {
    packageName: "VQArena",
    // VQArenaView and VQArenaViewNew are both registered, each with its own module and export.
    // Code that asks for one key is not redirected to the other, so a change to an entry affects
    // just the callers of that key.
    view: () => import("../../../module/VQArena/VQArenaView").then((m) => m.VQArenaView),
  },
  VQGongFuDetailView: {
    packageName: "VQGongFu",
    view: () =>
      import("../../../module/VQGongFu/VQGongFuDetailView").then((m) => m.VQGongFuDetailView),
  },
  VQGongFuFightStage1Page: {
    packageName: "VQGongFu",
    // The four stage pages are written out one by one instead of building the path from a stage
    // number. A literal path lets TypeScript check the export name and lets a bundler find the
    // file.
    view: () =>
      import("../../../module/VQGongFu/VQGongFuFightStage1Page").then(
        (m) => m.VQGongFuFightStage1Page,
      ),
  },
  VQGongFuFightStage2Page: {
    packageName: "VQGongFu",
    view: () =>
      import("../../../module/VQGongFu/VQGongFuFightStage2Page").then(
        (m) => m.VQGongFuFightStage2Page,
      ),
  },
  VQGongFuFightStage3Page: {
    packageName: "VQGongFu",
    view: () =>
      import("../../../module/VQGongFu/VQGongFuFightStage3Page").then(
        (m) => m.VQGongFuFightStage3Page,
      ),
  },
  VQGongFuFightStage4Page: {
    packageName: "VQGongFu",
    view: () =>
      import("../../../module/VQGongFu/VQGongFuFightStage4Page").then(
        (m) => m.VQGongFuFightStage4Page,
      ),
  },
  VQGongFuGuessView: {
    packageName: "VQGongFu",
    module: 84,
    // This entry has module 84 while VQGongFuMainView has 40, although both use the VQGongFu
    // package. The module cannot be worked out from the package name.
    view: () =>
      import("../../../module/VQGongFu/VQGongFuGuessView").then((m) => m.VQGongFuGuessView),
  },
  VQGongFuMainView: {
    packageName: "VQGongFu",
    module: 40,
    view: () => import("../../../module/VQGongFu/VQGongFuMainView").then((m) => m.VQGongFuMainView),
  },
  VQGongFuRulePage: {
    packageName: "VQGongFu",
    view: () => import("../../../module/VQGongFu/VQGongFuRulePage").then((m) => m.VQGongFuRulePage),
  },
  VQLadderMatchView: {
    packageName: "VQLadderBattle",
    module: 39,
    // The package and the source folder are both called VQLadderBattle, though the key and class
    // say only VQLadder.
    view: () =>
      import("../../../module/VQLadderBattle/VQLadderMatchView").then((m) => m.VQLadderMatchView),
  },
  VQLadderRankView: {
    packageName: "VQLadderBattle",
    view: () =>
      import("../../../module/VQLadderBattle/VQLadderRankView").then((m) => m.VQLadderRankView),
  },
  VQLadderRewardView: {
    packageName: "VQLadderBattle",
    view: () =>
      import("../../../module/VQLadderBattle/VQLadderRewardView").then((m) => m.VQLadderRewardView),
  },
  VQLadderSettlementView: {
    packageName: "VQLadderBattle",
    view: () =>
      import("../../../module/VQLadderBattle/VQLadderSettlementView").then(
        (m) => m.VQLadderSettlementView,
      ),
  },
  VQWorldBossRankView: {
    packageName: "VQWorldBoss",
    // A failed download or an error while the module is evaluated rejects the returned promise. No
    // catch is attached in this table, so the caller has to deal with the rejection.
    view: () =>
      import("../../../module/VQWorldBoss/VQWorldBossRankView").then((m) => m.VQWorldBossRankView),
  },
  VQWorldBossSettlementView: {
    packageName: "VQWorldBoss",
    view: () =>
      import("../../../module/VQWorldBoss/VQWorldBossSettlementView").then(
        (m) => m.VQWorldBossSettlementView,
      ),
  },
  VQWorldBossView: {
    packageName: "VQWorldBoss",
    module: 31,
    view: () =>
      import("../../../module/VQWorldBoss/VQWorldBossView").then((m) => m.VQWorldBossView),
  },
  VQArenaViewNew: {
    packageName: "VQArena",
    view: () => import("../../../module/VQArena/VQArenaViewNew").then((m) => m.VQArenaViewNew),
  },
});
