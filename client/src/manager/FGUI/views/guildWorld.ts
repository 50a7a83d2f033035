import { views } from "../UIInfo";

/** The guild's world map. */
export const guildWorldViews = views({
  VQGuildWorldBossDrumView: {},
  VQGuildWorldBossMVPRewardRateTipView: {},
  VQGuildWorldBossSelectTimeView: {},
  VQGuildWorldBossSelectView: {},
  VQGuildWorldCaveSaleView: { packageName: "VQGuildWorldCaveSale" },
  VQGuildWorldCaveView: { packageName: "VQGuildWorldCave" },
  VQGuildWorldCreatView: {},
  VQGuildWorldFuncHotView: {},
  VQGuildWorldModuleView: {},
  VQGuildWorldRaderUp: {},
  VQGuildWorldTakeReward: {},
  VQGuildWorldTeamCreate: {},
  VQGuildWorldTeamInfo: {},
  VQGuildWorldTip1: {},
  VQGuildWorldTip2: {},
  VQGuildWorldTip3: {},
  VQGuildWorldTip4: {},
  VQGuildWorldTip5: {},
  VQGuildWorldTip6: {},
  VQGuildWorldView: { packageName: "VQGuildWorld" },
});
