import { views } from "../UIInfo";

/** Fights and their results. */
export const battleViews = views({
  VQActorInfoView: {},
  VQBattleExitItemView: {},
  VQBossAppearView: {},
  VQCombat: { packageName: "VQBattle" },
  VQCombatStart: {},
  VQFightSettlementFailAniView: {},
  VQFightSettlementFailView: {},
  VQFightSettlementView: {},
  VQRogueBattleView: {},
  VQTravelCombatView: {},
  VQTreasueBattleSettlementView: {},
});
