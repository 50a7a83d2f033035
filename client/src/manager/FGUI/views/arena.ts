import { VQModuleEm } from "../../../../message/enums";
import { views } from "../UIInfo";

/** Arenas. */
export const arenaViews = views({
  VQArenaCrossFightSettlementView: {},
  VQArenaFirstRewardView: {},
  VQArenaLevelUpShowView: {},
  VQArenaMainView: { module: VQModuleEm.VQArena1 },
  VQArenaSettlementReplayView: {},
  VQArenaSettlementView: {},
  VQArenaTopReplayView: {},
  VQArenaViewNew: {},
});
