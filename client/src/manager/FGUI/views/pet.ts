import { views } from "../UIInfo";

/** Pets, partners and mythical beasts. */
export const petViews = views({
  PartnerBagView: {},
  PartnerMainView: {},
  VQGetNewPetView: {},
  VQMythicalAnimalsScene: {},
  VQMythicalAnimalsSkinUpgradePreview: {},
  VQMythicalAnimalsStory: {},
  VQMythicalAnimalsTalentReset: {},
  VQMythicalAnimalsUnlock: {},
  VQMythicalAnimalsUpgradePreview1: {},
  VQPetDescLevelView: {},
  VQPetDescMainView: { packageName: "VQPetDesc" },
  VQPetEquipCompareView: {},
  VQPetExchangeSelectView: {},
  VQPetSelectFriendView: {},
  VQPetTalentRevertView: {},
  VQPetTowerDeploy: { packageName: "PetTower" },
  VQPetTowerFight: { packageName: "PetTower" },
  VQPetTowerTreasure: { packageName: "PetTower" },
  VQTipsPetPreviewView: {},
  VQYMLSkillLvUpView: {},
  VQYaoMingLuFettersView: {},
  VQYaoMingLuMainView: {},
  VQYaoMingLuPlayMainView: {},
  VQYaoMingLuTotalPropView: {},
});
