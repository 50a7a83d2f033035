import { views } from "../UIInfo";

/** The player: role, title level, cultivation and daily tasks. */
export const roleViews = views({
  VQCultivationView: {},
  VQDailyCheckinView: {},
  VQDailyMainView: {},
  VQFashionSkillDescView: {},
  VQPlayerLevel3View: {},
  VQPlayerLevelLvUpViewNew: {},
  VQPlayerLevelViewNew: {},
  VQRoleFateActiveView: {},
  VQRoleFateTipView: {},
  VQRolePreviewView: {},
  VQRoleTalentChangeNewView: {},
  VQRoleTransferView: {},
  VQRoleView: { packageName: "VQRole" },
  VQTipsLvUpView: {
    packageName: "VQTipsLvUp",
    view: () => import("../../../module/VQTipsLvUp/VQTipsLvUpView").then((m) => m.VQTipsLvUpView),
  },
  VQTipsMasterSkillView: {},
  VQToStrongPowerView: {},
});
