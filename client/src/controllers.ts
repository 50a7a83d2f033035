// Managers that only enter themselves in `game`, and are made when first asked for.
import "./manager/ChatManager";
import "./module/combat/manager/server-combat-2";
import "./module/combat/server-combat";
import "./module/fakeWorld/mgr/FakeJoyStickMgr";
import "./module/fakeWorld/mgr/FakeTricksMgr";
import "./module/fakeWorld/mgr/FakeWorldMgr";
import "./module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import "./module/fakeWorld/mgr/tricks/FakePlaySquareMgr";
import "./module/fakeWorld/mgr/VQSquareDataMgr";
import "./module/fakeWorld/worldObject/WorldObjectMgr";
import "./module/jump/JumpView";
import "./module/VQActivity/VQActivityManager";
import "./module/VQFight/VQFightMgr";
import "./module/VQFly/VQFlyMgr";
import "./module/VQMagicWeapon/VQMagicWeaponMgr";
// Classes that sit on shared components.
import "./module/item/VQItem";
import "./module/kit";
import "./module/VQHead/VQHead";
import "./module/VQPet/VQPetIcon";
import "./module/VQPetEquip/VQPetEquipIcon";

import { Debug } from "./debug/Debug";
import { MainAirBaseCtrl } from "./manager/MainAirBaseCtrl";
import { PageMgr } from "./module/PageMgr";
import { PopupCtrl } from "./module/popup/PopupCtrl";
import { SettlementCtrl } from "./module/settlement/ctrl/SettlementCtrl";
import { VQAutoExploreMgr } from "./module/VQAutoExplore/VQAutoExploreMgr";
import { VQCreatePlayerCtrl } from "./module/VQCreatePlayer/VQCreatePlayerCtrl";
import { DialogCtrl } from "./module/VQDialog/DialogCtrl";
import { VQFuyuanGetCtrl } from "./module/VQFuyuan/VQFuyuanGetCtrl";
import { VQGetNewFuncCtrl } from "./module/VQGetNewFunc/VQGetNewFuncCtrl";
import { FakeBackgroundAutoTBMgr } from "./module/VQLevel/FakeBackgroundAutoTBMgr";
import { VQExploreDifficultMgr } from "./module/VQExploreDifficult/VQExploreDifficultMgr";
import { VQLevelLayerCtr } from "./module/VQLadder/VQLevelLayerCtr";
import { LevelMgr } from "./module/VQLevel/LevelMgr";
import { VQGetNewPetCtrl } from "./module/VQGetNewPet/VQGetNewPetCtrl";
import { PetMgr } from "./module/VQPet/PetMgr";
import { VQPetTowerUtils } from "./module/VQPetTower/VQPetTowerUtils";
import { VQPetEquipCompareCtr } from "./module/VQPetEquip/VQPetEquipCompareCtr";
import { VQShowItemCtrl } from "./module/VQShowItem/VQShowItemCtrl";
import { VQAreaFuncCtrl } from "./module/VQAreaFunc/VQAreaFuncCtrl";
import { VQCheckinMgr } from "./module/VQDaily/VQCheckinMgr";
import { VQPlayerLevelGiftPushCtrl } from "./module/VQPlayerLevel/VQPlayerLevelGiftPushCtrl";
import { AchievementWatch } from "./module/VQTask/AchievementWatch";
import { TaskMainCtrl } from "./module/VQTask/TaskMainCtrl";
import { VQTipsLvUpCtrl } from "./module/VQTipsLvUp/VQTipsLvUpCtrl";
import { FGUITipsManager } from "./module/Tips/FGUITipsManager";
import { VQBagCtrl } from "./module/VQBag/VQBagCtrl";
import { VQBigWorldMapMgr } from "./module/VQBigWorld/VQBigWorldMapMgr";
import { VQDigTombMgr } from "./module/VQDigTomb/VQDigTombMgr";
import { VQDifengCtr } from "./module/VQDifeng/VQDifengCtr";
import { VQExploreSideYTMgr } from "./module/VQExploreSideTower/VQExploreSideYTMgr";
import { VQExploreSideFBMgr } from "./module/VQExploreSideTower/VQExploreSideFBMgr";
import { VQSlotExploreMgr } from "./module/VQSlotExplore/VQSlotExploreMgr";
import { VQTreasureBattleMgr } from "./module/VQTreasureBattle/VQTreasureBattleMgr";
import { VQEquipMarkCtr } from "./module/VQEquipMark/VQEquipMarkCtr";
import { VQGemstoneCtrl } from "./module/VQGemstone/VQGemstoneCtrl";
import { VQYaoMingLuMgr } from "./module/VQYaoMingLu/VQYaoMingLuMgr";
import { EquipMgr } from "./module/VQEquip/EquipMgr";
import { VQFightMgr } from "./module/VQFight/VQFightMgr";
import { VQBeStrongCtr } from "./module/VQBeStrong/VQBeStrongCtr";
import { VQHeadTitleCtr } from "./module/VQHeadTitle/VQHeadTitleCtr";
import { VQSettingMgr } from "./module/VQSettings/VQSettingMgr";
import { VQFloatPromptCtrl } from "./module/VQFloatPromptItem/VQFloatPromptCtrl";
import { FullScreenClickEffect } from "./module/VQFly/FullScreenClickEffect";
import { FriendMgr } from "./module/VQFriend/FriendMgr";
import { VQGamePlayTutorialCtrl } from "./module/VQGamePlayTutorial/VQGamePlayTutorialCtrl";
import { VQOldBookCtrl } from "./module/VQOldBook/VQOldBookCtrl";
import { VQGuideManager } from "./module/VQGuide/VQGuideManager";
import { VQNoviceGuideCtrl } from "./module/VQNoviceGuide/ctrl/VQNoviceGuideCtrl";
import { VQHangUpCtr } from "./module/VQHangeUp/VQHangUpCtr";
import { VQHangUpCaveCtr } from "./module/VQHangUpCave/VQHangUpCaveCtr";
import { VQFastBommCtr } from "./module/VQMain/boom/VQFastBommCtr";
import { VQGuildMgr } from "./module/VQGuild/VQGuildMgr";
import { OtherPlayerMgr } from "./module/VQOtherPlayer/OtherPlayerMgr";
import { ItemUseMgr } from "./module/VQTips/ItemUseMgr";
import { VQFunctionOpenMgr } from "./module/VQFunctionOpen/VQFunctionOpenMgr";
import { reddotDataClasses } from "./module/VQReddot/data";
import { VQReddotManager } from "./module/VQReddot/VQReddotManager";

/**
 * Starts the features' managers, after the data centre and before the server's first message. The
 * player record is still empty: what needs it waits for `INIT_SELFSETOVER`. The order counts: the
 * popup queue before its executors.
 */
export const controllers: readonly (() => unknown)[] = [
  () => VQFloatPromptCtrl.ins,
  () => FGUITipsManager.ins,
  () => PopupCtrl.ins,
  () => SettlementCtrl.ins,
  () => VQCreatePlayerCtrl.ins,
  () => DialogCtrl.ins,
  () => VQFuyuanGetCtrl.ins,
  () => VQGetNewFuncCtrl.ins,
  () => VQGetNewPetCtrl.ins,
  () => VQOldBookCtrl.ins,
  () => VQGamePlayTutorialCtrl.ins,
  () => VQShowItemCtrl.ins,
  () => VQTipsLvUpCtrl.ins,
  () => FullScreenClickEffect.ins,
  () => MainAirBaseCtrl.ins.init(),
  () => PageMgr.ins,
  () => EquipMgr.ins,
  () => VQBagCtrl.ins,
  () => VQEquipMarkCtr.ins,
  () => VQGemstoneCtrl.ins.initMsg(),
  () => VQYaoMingLuMgr.ins,
  () => PetMgr.inst,
  () => VQPetTowerUtils.ins,
  () => VQPetEquipCompareCtr.ins,
  () => VQFightMgr.ins.onEvent(),
  () => VQBeStrongCtr.ins,
  () => VQHeadTitleCtr.ins,
  () => VQSettingMgr.ins,
  () => LevelMgr.inst,
  () => VQLevelLayerCtr.ins,
  () => VQExploreDifficultMgr.ins,
  () => VQAutoExploreMgr.ins,
  () => VQBigWorldMapMgr.ins.init(),
  () => VQDigTombMgr.ins,
  () => VQDifengCtr.ins,
  () => VQExploreSideYTMgr.ins,
  () => VQExploreSideFBMgr.ins,
  () => VQSlotExploreMgr.ins,
  () => VQTreasureBattleMgr.ins,
  () => FakeBackgroundAutoTBMgr.ins,
  () => VQHangUpCtr.ins,
  () => VQHangUpCaveCtr.ins,
  () => VQFastBommCtr.ins,
  () => TaskMainCtrl.ins,
  () => VQCheckinMgr.ins,
  () => new VQAreaFuncCtrl(),
  () => new VQPlayerLevelGiftPushCtrl(),
  () => ItemUseMgr.ins,
  () => OtherPlayerMgr.ins,
  () => FriendMgr.ins,
  () => VQGuildMgr.ins,
  () => Debug.init(),
];

/**
 * Started once the record and the server's time are known, right before the first view opens. The
 * red dots ask function opening for their gates.
 */
export const playerControllers: readonly (() => unknown)[] = [
  () => VQFunctionOpenMgr.ins.init(),
  () => VQReddotManager.ins.init(reddotDataClasses),
  () => TaskMainCtrl.ins.init(),
  () => AchievementWatch.ins,
  () => VQNoviceGuideCtrl.ins.init(),
  () => VQGuideManager.ins.init(),
  () => VQHeadTitleCtr.ins.pooLimit(),
];
