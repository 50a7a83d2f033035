import { VQModuleEm } from "../../../../message/enums";
import { views } from "../UIInfo";

/** Arenas. */
export const arenaViews = views({
  VQArenaCrossFightSettlementView: {},
  VQArenaFirstRewardView: {
    packageName: "VQArena",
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
    view: () => import("../../../module/VQArena/VQArenaView").then((m) => m.VQArenaView),
  },
  VQArenaViewNew: {
    packageName: "VQArena",
    view: () => import("../../../module/VQArena/VQArenaViewNew").then((m) => m.VQArenaViewNew),
  },
});
