import { VQModuleEm } from "../../../../message/enums";
import { views } from "../UIInfo";

/** Antiques, lingbao, magic weapons, collections and soul vessels. */
export const treasureViews = views({
  VQAntiqueLvupSucessView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQAntiqueLvupSucessView").then(
        (m) => m.VQAntiqueLvupSucessView,
      ),
  },
  VQAntiqueStarUpView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQAntiqueStarUpView").then((m) => m.VQAntiqueStarUpView),
  },
  VQArtifactSkillView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQArtifactSkill/VQArtifactSkillView").then(
        (m) => m.VQArtifactSkillView,
      ),
  },
  VQArtifactUpView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQGetNewArtifact/VQArtifactUpView").then((m) => m.VQArtifactUpView),
  },
  VQCollectionSpeedUpView: {},
  VQCollectionTalentUpView: {},
  VQHQHLGetView: {},
  VQHQHLSelectView: {},
  VQHQHunLingView: {},
  VQHQMainView: {},
  VQHQSkillTip: {},
  VQHQStoneTip: {},
  VQHQZhaoHunView: {},
  VQLingBaoAdvanceSuccessView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoAdvanceSuccessView").then(
        (m) => m.VQLingBaoAdvanceSuccessView,
      ),
  },
  VQLingBaoBagLvView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoBagLvView").then((m) => m.VQLingBaoBagLvView),
  },
  VQLingBaoDevelopMainView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoDevelopMainView").then(
        (m) => m.VQLingBaoDevelopMainView,
      ),
  },
  VQLingBaoLvupView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoLvupView").then((m) => m.VQLingBaoLvupView),
  },
  VQLingBaoMainView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoMainView").then((m) => m.VQLingBaoMainView),
  },
  VQLingBaoPresetNameView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoPresetNameView").then(
        (m) => m.VQLingBaoPresetNameView,
      ),
  },
  VQLingBaoRecView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoRecView").then((m) => m.VQLingBaoRecView),
  },
  VQLingBaoStarupView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () =>
      import("../../../module/VQLingBao/VQLingBaoStarupView").then((m) => m.VQLingBaoStarupView),
  },
  VQLingBaoView: {
    packageName: "VQLingBao",
    module: VQModuleEm.VQLingBao,
    view: () => import("../../../module/VQLingBao/VQLingBaoView").then((m) => m.VQLingBaoView),
  },
  VQStoryAntiqueBagView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQStoryAntiqueBagView").then(
        (m) => m.VQStoryAntiqueBagView,
      ),
  },
  VQMagicWeaponAttrTip: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/smallPanels").then((m) => m.VQMagicWeaponAttrTip),
  },
  VQMagicWeaponBagView: {
    packageName: "VQMagicWeapon",
    module: VQModuleEm.VQMagicWeapon,
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponBagView").then(
        (m) => m.VQMagicWeaponBagView,
      ),
  },
  VQMagicWeaponChooseDeputyView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponChooseDeputyView").then(
        (m) => m.VQMagicWeaponChooseDeputyView,
      ),
  },
  VQMagicWeaponChooseMainView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponChooseMainView").then(
        (m) => m.VQMagicWeaponChooseMainView,
      ),
  },
  VQMagicWeaponMainView: {
    packageName: "VQMagicWeapon",
    module: VQModuleEm.VQMagicWeapon,
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponMainView").then(
        (m) => m.VQMagicWeaponMainView,
      ),
  },
  VQMagicWeaponNewGetView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponNewGetView").then(
        (m) => m.VQMagicWeaponNewGetView,
      ),
  },
  VQMagicWeaponNewSuitView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/smallPanels").then((m) => m.VQMagicWeaponNewSuitView),
  },
  VQMagicWeaponRestrainView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/smallPanels").then((m) => m.VQMagicWeaponRestrainView),
  },
  VQMagicWeaponShowView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponShowView").then(
        (m) => m.VQMagicWeaponShowView,
      ),
  },
  VQMagicWeaponSkillDescTip: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/smallPanels").then((m) => m.VQMagicWeaponSkillDescTip),
  },
  VQMagicWeaponStarupSuccessView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponStarupSuccessView").then(
        (m) => m.VQMagicWeaponStarupSuccessView,
      ),
  },
  VQMagicWeaponStarupView: {
    packageName: "VQMagicWeapon",
    module: VQModuleEm.VQMagicWeapon,
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponStarupView").then(
        (m) => m.VQMagicWeaponStarupView,
      ),
  },
  VQMagicWeaponTip: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponTip").then((m) => m.VQMagicWeaponTip),
  },
  VQMagicWeaponTujianView: {
    packageName: "VQMagicWeapon",
    view: () =>
      import("../../../module/VQMagicWeapon/VQMagicWeaponTujianView").then(
        (m) => m.VQMagicWeaponTujianView,
      ),
  },
  VQTipsLingBaoFragmentView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQTipsLingBaoFragmentView").then(
        (m) => m.VQTipsLingBaoFragmentView,
      ),
  },
  VQTipsLingBaoView: {
    packageName: "VQLingBao",
    view: () =>
      import("../../../module/VQLingBao/VQTipsLingBaoView").then((m) => m.VQTipsLingBaoView),
  },
  VQTreasureView: {},
  VQZhenBaoSkillUpSuccessView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQZhenBaoSkillUpSuccessView").then(
        (m) => m.VQZhenBaoSkillUpSuccessView,
      ),
  },
  VQZhiBaoStarUpView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQZhiBaoStarUpView").then((m) => m.VQZhiBaoStarUpView),
  },
  VQZhibaoStarUpSuccessView: {
    packageName: "VQAntique",
    view: () =>
      import("../../../module/VQAntique/VQZhibaoStarUpSuccessView").then(
        (m) => m.VQZhibaoStarUpSuccessView,
      ),
  },
});
