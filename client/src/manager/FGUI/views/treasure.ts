import { views } from "../UIInfo";

/** Antiques, lingbao, magic weapons, collections and soul vessels. */
export const treasureViews = views({
  VQAntiqueLvupSucessView: {},
  VQCollectionSpeedUpView: {},
  VQCollectionTalentUpView: {},
  VQHQHLGetView: {},
  VQHQHLSelectView: {},
  VQHQHunLingView: {},
  VQHQMainView: {},
  VQHQSkillTip: {},
  VQHQStoneTip: {},
  VQHQZhaoHunView: {},
  VQLingBaoAdvanceSuccessView: {},
  VQLingBaoDevelopMainView: {},
  VQLingBaoMainView: {},
  VQLingBaoView: {},
  VQMagicWeaponChooseDeputyView: { packageName: "VQMagicWeapon" },
  VQMagicWeaponChooseMainView: { packageName: "VQMagicWeapon" },
  VQMagicWeaponMainView: { packageName: "VQMagicWeapon" },
  VQMagicWeaponNewGetView: { packageName: "VQMagicWeapon" },
  VQMagicWeaponShowView: { packageName: "VQMagicWeapon" },
  VQMagicWeaponStarupSuccessView: { packageName: "VQMagicWeapon" },
  VQMagicWeaponTip: { packageName: "VQMagicWeapon" },
  VQTipsLingBaoView: {},
  VQTreasureView: {},
  VQZhenBaoSkillUpSuccessView: {},
});
