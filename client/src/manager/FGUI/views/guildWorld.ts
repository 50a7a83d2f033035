import { VQModuleEm } from "../../../../message/enums";
import { views } from "../UIInfo";

/** The guild's world map. */
export const guildWorldViews = views({
  VQGuildWonderBuildView: {
    packageName: "VQGuildWonder",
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
    view: () =>
      import("../../../module/VQGuildWonder/VQGuildWonderView").then((m) => m.VQGuildWonderView),
  },
  VQGuildWonderView2: {
    packageName: "VQGuildWonder",
    view: () =>
      import("../../../module/VQGuildWonder/VQGuildWonderView2").then((m) => m.VQGuildWonderView2),
  },
  VQWonderCarView: {
    packageName: "VQGuildWonder",
    view: () =>
      import("../../../module/VQGuildWonder/VQWonderCarView").then((m) => m.VQWonderCarView),
  },
  VQGuildWorldBossDrumView: {},
  VQGuildWorldBossMVPRewardRateTipView: {},
  VQGuildWorldBossSelectTimeView: {},
  VQGuildWorldBossSelectView: {},
  VQGuildWorldCaveSaleView: { packageName: "VQGuildWorldCaveSale" },
  VQGuildWorldCaveView: { packageName: "VQGuildWorldCave" },
  VQGuildWorldCreatView: {},
  VQGuildWorldFuncHotView: {},
  VQGuildWorldInfoContentView1: {
    packageName: "VQGuildWorldInfo",
    view: () =>
      import("../../../module/VQGuildWorldInfo/VQGuildWorldInfoContentView1").then(
        (m) => m.VQGuildWorldInfoContentView1,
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
  VQGuildWorldRaderUp: {},
  VQGuildWorldTakeReward: {},
  VQGuildWorldMassInviteListView: {
    packageName: "VQGuildWorldTeam",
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
  VQGuildWorldTeamView: {},
  VQGuildWorldTeamList: {
    packageName: "VQGuildWorldTeam",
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
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip1").then((m) => m.VQGuildWorldTip1),
  },
  VQGuildWorldTip2: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip2").then((m) => m.VQGuildWorldTip2),
  },
  VQGuildWorldTip3: {},
  VQGuildWorldTip4: {
    packageName: "VQGuildWorld",
    view: () =>
      import("../../../module/VQGuildWorld/tips/VQGuildWorldTip4").then((m) => m.VQGuildWorldTip4),
  },
  VQGuildWorldTip5: {},
  VQGuildWorldTip6: {},
  VQGuildWorldView: {
    packageName: ["VQGuild", "VQGuildWorld", "VQGuildWorldEff"],
    module: VQModuleEm.VQGuildMain,
    view: () =>
      import("../../../module/VQGuildWorld/view/VQGuildWorldView").then((m) => m.VQGuildWorldView),
  },
});
