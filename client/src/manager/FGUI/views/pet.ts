/*
 * Registers the windows for pets, partners, friendship, mythical beasts and the pet tower. The
 * entries are plain data plus a view function, which imports the screen's module on call and
 * resolves to its named export. Module ids appear in two forms, as members of VQModuleEm and as
 * bare numbers, and several windows may carry the same one. Packages are shared across folders in
 * places, so changing a package can affect windows whose code lies elsewhere.
 */
import { VQModuleEm } from "../../../../message/enums";
import { windows } from "../UIInfo";

/** Pets, partners and mythical beasts. */
export const petViews = windows({
  PartnerBagView: {
    packageName: "VQPartner",
    // The VQPartner package serves four windows in this table: the two partner ones,
    // VQHookRewardUpView and VQTimeBoxTipView. VQHookView in mainViews uses it as well.
    view: () => import("../../../module/VQPartner/PartnerBagView").then((m) => m.PartnerBagView),
  },
  PartnerMainView: {
    packageName: "VQPartner",
    view: () => import("../../../module/VQPartner/PartnerMainView").then((m) => m.PartnerMainView),
  },
  PetConflateShow: {
    packageName: "VQPetConflate",
    // Key and export have no VQ prefix, unlike the folder. The prefix is not added anywhere in
    // this entry, so the name has to be written exactly as the module exports it.
    view: () =>
      import("../../../module/VQPetConflate/PetConflateShow").then((m) => m.PetConflateShow),
  },
  PetTalentPropView: {
    packageName: "VQPetTalent",
    // Shares the VQPetTalent package with TalentChangeView, VQPetTalentRevertView and
    // VQPetTalentView, while the two windows named VQPetTalentActive use another one.
    view: () =>
      import("../../../module/VQPetTalent/PetTalentPropView").then((m) => m.PetTalentPropView),
  },
  TalentChangeView: {
    packageName: "VQPetTalent",
    view: () =>
      import("../../../module/VQPetTalent/TalentChangeView").then((m) => m.TalentChangeView),
  },
  VQFriendshipDescView: {
    packageName: "VQFriendship",
    view: () =>
      import("../../../module/VQFriendship/VQFriendshipDescView").then(
        (m) => m.VQFriendshipDescView,
      ),
  },
  VQFriendshipInfoView: {
    packageName: "VQFriendship",
    module: VQModuleEm.VQFriendship,
    // Carries the same module id as VQFriendshipView and VQPartnerDispatchView. A change to that
    // enum member therefore touches three windows, not just this one.
    view: () =>
      import("../../../module/VQFriendship/VQFriendshipInfoView").then(
        (m) => m.VQFriendshipInfoView,
      ),
  },
  VQFriendshipUpView: {
    packageName: "VQFriendship",
    // No module id is given, although the info and main friendship windows have one.
    view: () =>
      import("../../../module/VQFriendship/VQFriendshipUpView").then((m) => m.VQFriendshipUpView),
  },
  VQFriendshipView: {
    packageName: "VQFriendship",
    module: VQModuleEm.VQFriendship,
    view: () =>
      import("../../../module/VQFriendship/VQFriendshipView").then((m) => m.VQFriendshipView),
  },
  VQGetNewPetView: {
    packageName: "VQGetNewPet",
    view: () =>
      import("../../../module/VQGetNewPet/VQGetNewPetView").then((m) => m.VQGetNewPetView),
  },
  VQHookRewardUpView: {
    packageName: "VQPartner",
    // The hook windows are split over two tables: this one is here, VQHookView is in mainViews,
    // and both load from the VQPartner folder.
    view: () =>
      import("../../../module/VQPartner/VQHookRewardUpView").then((m) => m.VQHookRewardUpView),
  },
  VQMythicalAnimalsAwakeView: {
    packageName: "VQMythicalAnimals",
    module: 16,
    // Six of the eleven mythical animal windows carry module 16, as a number and not through
    // VQModuleEm. Changing the id means editing all six entries, and a search for an enum name
    // will miss them.
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsAwakeView").then(
        (m) => m.VQMythicalAnimalsAwakeView,
      ),
  },
  VQMythicalAnimalsBloodTalent: {
    packageName: "VQMythicalAnimals",
    module: 16,
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsBloodTalent").then(
        (m) => m.VQMythicalAnimalsBloodTalent,
      ),
  },
  VQMythicalAnimalsScene: {
    packageName: "VQMythicalAnimals",
    module: 16,
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsScene").then(
        (m) => m.VQMythicalAnimalsScene,
      ),
  },
  VQMythicalAnimalsSkinUpgradePreview: {
    packageName: "VQMythicalAnimals",
    // One of the five mythical animal windows without a module id; the others are the story, the
    // talent node info, the talent reset and the upgrade preview.
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsSkinUpgradePreview").then(
        (m) => m.VQMythicalAnimalsSkinUpgradePreview,
      ),
  },
  VQMythicalAnimalsSkinView: {
    packageName: "VQMythicalAnimals",
    module: 16,
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsSkinView").then(
        (m) => m.VQMythicalAnimalsSkinView,
      ),
  },
  VQMythicalAnimalsStory: {
    packageName: "VQMythicalAnimals",
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsStory").then(
        (m) => m.VQMythicalAnimalsStory,
      ),
  },
  VQMythicalAnimalsTalentNodeInfo: {
    packageName: "VQMythicalAnimals",
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsTalentNodeInfo").then(
        (m) => m.VQMythicalAnimalsTalentNodeInfo,
      ),
  },
  VQMythicalAnimalsTalentReset: {
    packageName: "VQMythicalAnimals",
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsTalentReset").then(
        (m) => m.VQMythicalAnimalsTalentReset,
      ),
  },
  VQMythicalAnimalsUnlock: {
    packageName: "VQMythicalAnimals",
    module: 16,
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsUnlock").then(
        (m) => m.VQMythicalAnimalsUnlock,
      ),
  },
  VQMythicalAnimalsUpgrade: {
    packageName: "VQMythicalAnimals",
    module: 16,
    // VQMythicalAnimalsUpgrade is the window with the module id, while
    // VQMythicalAnimalsUpgradePreview1 below is a separate module without one.
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsUpgrade").then(
        (m) => m.VQMythicalAnimalsUpgrade,
      ),
  },
  VQMythicalAnimalsUpgradePreview1: {
    packageName: "VQMythicalAnimals",
    view: () =>
      import("../../../module/VQMythicalAnimals/VQMythicalAnimalsUpgradePreview1").then(
        (m) => m.VQMythicalAnimalsUpgradePreview1,
      ),
  },
  VQPartnerDispatchTipView: {
    packageName: "VQPartnerDispatch",
    view: () =>
      import("../../../module/VQPartnerDispatch/VQPartnerDispatchTipView").then(
        (m) => m.VQPartnerDispatchTipView,
      ),
  },
  VQPartnerDispatchView: {
    packageName: "VQPartnerDispatch",
    module: VQModuleEm.VQFriendship,
    // The module id is VQFriendship although code and package are VQPartnerDispatch, so the id
    // cannot be inferred from the window's name.
    view: () =>
      import("../../../module/VQPartnerDispatch/VQPartnerDispatchView").then(
        (m) => m.VQPartnerDispatchView,
      ),
  },
  VQPetBagView: {
    packageName: "VQPetBag",
    module: 15,
    // Module 15 is also the id of VQPetDescMainView, which has its own package. The bond, clip,
    // halo and restrain windows share this window's package but set no id.
    view: () => import("../../../module/VQPetBag/VQPetBagView").then((m) => m.VQPetBagView),
  },
  VQPetBondView: {
    packageName: "VQPetBag",
    view: () => import("../../../module/VQPetBag/VQPetBondView").then((m) => m.VQPetBondView),
  },
  VQPetClipView: {
    packageName: "VQPetBag",
    view: () => import("../../../module/VQPetBag/VQPetClipView").then((m) => m.VQPetClipView),
  },
  VQPetConflateView: {
    packageName: "VQPetConflate",
    // The main window of this folder has the VQ prefix while PetConflateShow does not, so both
    // spellings occur with the same package.
    view: () =>
      import("../../../module/VQPetConflate/VQPetConflateView").then((m) => m.VQPetConflateView),
  },
  VQPetDescConflateView: {
    packageName: "VQPetConflate",
    view: () =>
      import("../../../module/VQPetConflate/VQPetDescConflateView").then(
        (m) => m.VQPetDescConflateView,
      ),
  },
  VQPetDescEquipView: {
    packageName: "VQPetEquip",
    // Named like the VQPetDesc windows, but code and package belong to VQPetEquip, together with
    // the compare and decompose windows.
    view: () =>
      import("../../../module/VQPetEquip/VQPetDescEquipView").then((m) => m.VQPetDescEquipView),
  },
  VQPetDescInfoView: {
    packageName: "VQPetDesc",
    view: () =>
      import("../../../module/VQPetDesc/VQPetDescInfoView").then((m) => m.VQPetDescInfoView),
  },
  VQPetDescLevelView: {
    packageName: "VQPetDesc",
    bg: "growth",
    // The one entry in this table with a bg value. It is set per entry, so the info and main
    // windows on the same package are not given it.
    view: () =>
      import("../../../module/VQPetDesc/VQPetDescLevelView").then((m) => m.VQPetDescLevelView),
  },
  VQPetDescMainView: {
    packageName: "VQPetDesc",
    module: 15,
    view: () =>
      import("../../../module/VQPetDesc/VQPetDescMainView").then((m) => m.VQPetDescMainView),
  },
  VQPetEquipCompareView: {
    packageName: "VQPetEquip",
    view: () =>
      import("../../../module/VQPetEquip/VQPetEquipCompareView").then(
        (m) => m.VQPetEquipCompareView,
      ),
  },
  VQPetEquipDecomposeView: {
    packageName: "VQPetEquip",
    view: () =>
      import("../../../module/VQPetEquip/VQPetEquipDecomposeView").then(
        (m) => m.VQPetEquipDecomposeView,
      ),
  },
  VQPetExchangeSelectView: {
    packageName: "VQPetExchange",
    view: () =>
      import("../../../module/VQPetExchange/VQPetExchangeSelectView").then(
        (m) => m.VQPetExchangeSelectView,
      ),
  },
  VQPetHaloView: {
    packageName: "VQPetBag",
    view: () => import("../../../module/VQPetBag/VQPetHaloView").then((m) => m.VQPetHaloView),
  },
  VQPetRebirthView: {
    packageName: "VQPetTips",
    // The code is in the VQPetDesc folder while the package is VQPetTips. Moving the file would
    // change the path here but not the package.
    view: () =>
      import("../../../module/VQPetDesc/VQPetRebirthView").then((m) => m.VQPetRebirthView),
  },
  VQPetRestrainView: {
    packageName: "VQPetBag",
    view: () =>
      import("../../../module/VQPetBag/VQPetRestrainView").then((m) => m.VQPetRestrainView),
  },
  VQPetSelectFriendView: {
    packageName: "VQPetSelect",
    // Differs from VQPetSelectView, the next entry, in its module alone; both use the VQPetSelect
    // package.
    view: () =>
      import("../../../module/VQPetSelect/VQPetSelectFriendView").then(
        (m) => m.VQPetSelectFriendView,
      ),
  },
  VQPetSelectView: {
    packageName: "VQPetSelect",
    view: () =>
      import("../../../module/VQPetSelect/VQPetSelectView").then((m) => m.VQPetSelectView),
  },
  VQPetSuperWeaponView: {
    packageName: "VQPetSuperWeapon",
    view: () =>
      import("../../../module/VQPetSuperWeapon/VQPetSuperWeaponView").then(
        (m) => m.VQPetSuperWeaponView,
      ),
  },
  VQPetTalentActiveEffectView: {
    packageName: "VQPetTalentActive",
    // Two windows, this and VQPetTalentActiveView, load their code from the VQPetTalent folder but
    // use the VQPetTalentActive package.
    view: () =>
      import("../../../module/VQPetTalent/VQPetTalentActiveEffectView").then(
        (m) => m.VQPetTalentActiveEffectView,
      ),
  },
  VQPetTalentActiveView: {
    packageName: "VQPetTalentActive",
    view: () =>
      import("../../../module/VQPetTalent/VQPetTalentActiveView").then(
        (m) => m.VQPetTalentActiveView,
      ),
  },
  VQPetTalentRevertView: {
    packageName: "VQPetTalent",
    view: () =>
      import("../../../module/VQPetTalent/VQPetTalentRevertView").then(
        (m) => m.VQPetTalentRevertView,
      ),
  },
  VQPetTalentView: {
    packageName: "VQPetTalent",
    view: () =>
      import("../../../module/VQPetTalent/VQPetTalentView").then((m) => m.VQPetTalentView),
  },
  VQPetTowerDeploy: {
    packageName: "PetTower",
    // The package is PetTower, without the prefix that the folder and the export have. The same
    // spelling is used by all five tower windows and has to stay in step between them.
    view: () =>
      import("../../../module/VQPetTower/VQPetTowerDeploy").then((m) => m.VQPetTowerDeploy),
  },
  VQPetTowerFight: {
    packageName: "PetTower",
    view: () => import("../../../module/VQPetTower/VQPetTowerFight").then((m) => m.VQPetTowerFight),
  },
  VQPetTowerReward: {
    packageName: "PetTower",
    view: () =>
      import("../../../module/VQPetTower/VQPetTowerReward").then((m) => m.VQPetTowerReward),
  },
  VQPetTowerTreasure: {
    packageName: "PetTower",
    view: () =>
      import("../../../module/VQPetTower/VQPetTowerTreasure").then((m) => m.VQPetTowerTreasure),
  },
  VQPetTowerView: {
    packageName: "PetTower",
    module: 42,
    isHeavy: true,
    // Of the five tower windows, this one alone has a module id, the number 42, and the isHeavy
    // flag. The deploy, fight, reward and treasure windows set neither, even though they draw on
    // the same package.
    view: () => import("../../../module/VQPetTower/VQPetTowerView").then((m) => m.VQPetTowerView),
  },
  VQTimeBoxTipView: {
    packageName: "VQPartner",
    // Listed apart from the partner windows at the top, but it depends on the same folder and
    // package.
    view: () =>
      import("../../../module/VQPartner/VQTimeBoxTipView").then((m) => m.VQTimeBoxTipView),
  },
  VQTipsPetPreviewView: {
    packageName: "VQPetDesc",
    // The code is in the pet subfolder of VQTips, one level deeper than the other modules in this
    // table, and the package is VQPetDesc. Changes to that package should be checked against this
    // preview as well as the VQPetDesc windows.
    view: () =>
      import("../../../module/VQTips/pet/VQTipsPetPreviewView").then((m) => m.VQTipsPetPreviewView),
  },
});
