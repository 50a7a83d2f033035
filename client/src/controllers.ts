// Managers that only enter themselves in `game`, and are made when first asked for.
import "./module/combat/server-combat";
import "./module/fakeWorld/mgr/FakeTricksMgr";
import "./module/fakeWorld/mgr/FakeWorldMgr";
import "./module/fakeWorld/mgr/tricks/FakePlaySquareMgr";
import "./module/fakeWorld/mgr/VQSquareDataMgr";
import "./module/fakeWorld/worldObject/WorldObjectMgr";
import "./module/jump/JumpView";
import "./module/VQFight/VQFightMgr";
// Classes that sit on shared components.
import "./module/item/VQItem";
import "./module/kit";
import "./module/VQHead/VQHead";
import "./module/VQPet/VQPetIcon";
import "./module/VQPetEquip/VQPetEquipIcon";

import { zvCfg } from "../cfg/zvCfg";
import { ChatManager } from "./manager/ChatManager";
import { GJJMgr } from "./manager/GJJMgr";
import { BulletManager } from "./module/chat/BulletManager";
import { VQChatCtrl } from "./module/VQChat/VQChatCtrl";
import { MainAirBaseCtrl } from "./manager/MainAirBaseCtrl";
import { RechargeMgr } from "./manager/RechargeMgr";
import { StateRenewal } from "./manager/StateRenewal";
import { PopupCtrl } from "./module/popup/PopupCtrl";
import { SettlementCtrl } from "./module/settlement/ctrl/SettlementCtrl";
import { VQActivityManager } from "./module/VQActivity/VQActivityManager";
import { VQActivityNet } from "./module/VQActivity/VQActivityNet";
import { VQXinFuTeHuiNewProxy } from "./module/VQActivity/VQXinFuTeHuiNewProxy";
import { VQAuctionCompanyCtrl } from "./module/VQAuctionCompany/VQAuctionCompanyCtrl";
import { VQAutoExploreMgr } from "./module/VQAutoExplore/VQAutoExploreMgr";
import { VQCreatePlayerCtrl } from "./module/VQCreatePlayer/VQCreatePlayerCtrl";
import { DialogCtrl } from "./module/VQDialog/DialogCtrl";
import { VQFuyuanGetCtrl } from "./module/VQFuyuan/VQFuyuanGetCtrl";
import { VQGetNewFuncCtrl } from "./module/VQGetNewFunc/VQGetNewFuncCtrl";
import { FakeBackgroundAutoTBMgr } from "./module/VQLevel/FakeBackgroundAutoTBMgr";
import { VQExploreDifficultMgr } from "./module/VQExploreDifficult/VQExploreDifficultMgr";
import { VQLevelLayerCtr } from "./module/VQLadder/VQLevelLayerCtr";
import { LevelMgr } from "./module/VQLevel/LevelMgr";
import { VQGetNewArtifactCtrl } from "./module/VQGetNewArtifact/VQGetNewArtifactCtrl";
import { VQGetNewPetCtrl } from "./module/VQGetNewPet/VQGetNewPetCtrl";
import { VQMagicWeaponNewGetCtrl } from "./module/VQMagicWeapon/VQMagicWeaponNewGetCtrl";
import { PetMgr } from "./module/VQPet/PetMgr";
import { VQRareTreasureMgr } from "./module/VQOffers/VQRareTreasureMgr";
import { VQExpeditionMgr } from "./module/VQExpedition/VQExpeditionMgr";
import { VQDailyLevelMgr } from "./module/VQDailyLevel/VQDailyLevelMgr";
import { GuildBoxNet } from "./module/VQOepnTreasureBox/GuildBoxNet";
import { VQBossTowerMgr } from "./module/VQBossTower/VQBossTowerMgr";
import { VQBossWantedMgr } from "./module/VQBossWanted/VQBossWantedMgr";
import { VQPetTowerUtils } from "./module/VQPetTower/VQPetTowerUtils";
import { VQPetEquipCompareCtr } from "./module/VQPetEquip/VQPetEquipCompareCtr";
import { VQShowItemCtrl } from "./module/VQShowItem/VQShowItemCtrl";
import { VQAreaFuncCtrl } from "./module/VQAreaFunc/VQAreaFuncCtrl";
import { VQBattlePassMgr } from "./module/VQBattlePass/VQBattlePassMgr";
import { VQCheckinMgr } from "./module/VQDaily/VQCheckinMgr";
import { VQPlayerLevelGiftPushCtrl } from "./module/VQPlayerLevel/VQPlayerLevelGiftPushCtrl";
import { AchievementWatch } from "./module/VQTask/AchievementWatch";
import { TaskMainCtrl } from "./module/VQTask/TaskMainCtrl";
import { VQTipsLvUpCtrl } from "./module/VQTipsLvUp/VQTipsLvUpCtrl";
import { FGUITipsManager } from "./module/Tips/FGUITipsManager";
import { VQBagCtrl } from "./module/VQBag/VQBagCtrl";
import { VQBigWorldMapMgr } from "./module/VQBigWorld/VQBigWorldMapMgr";
import { VQDogHouseCtrl } from "./module/VQDogHouse/VQDogHouseCtrl";
import { VQFriendshipMgr } from "./module/VQFriendship/VQFriendshipMgr";
import { PartnerMgr } from "./module/VQPartner/PartnerMgr";
import { VQHookRewardUpCtrl } from "./module/VQPartner/VQHookRewardUpCtrl";
import { VQDigTombMgr } from "./module/VQDigTomb/VQDigTombMgr";
import { VQExploreSideYTMgr } from "./module/VQExploreSideTower/VQExploreSideYTMgr";
import { VQExploreSideFBMgr } from "./module/VQExploreSideTower/VQExploreSideFBMgr";
import { VQSlotExploreMgr } from "./module/VQSlotExplore/VQSlotExploreMgr";
import { VQTeamCtrl } from "./module/VQTeam/VQTeamCtrl";
import { VQTeamHallCtrl } from "./module/VQTeamHall/VQTeamHallCtrl";
import { VQTurntable2Ctr } from "./module/VQTurntable2/VQTurntable2Ctr";
import { VQTurntableCtr } from "./module/VQTurntable/VQTurntableCtr";
import { VQTreasureBattleMgr } from "./module/VQTreasureBattle/VQTreasureBattleMgr";
import { EquipMgr } from "./module/VQEquip/EquipMgr";
import { VQFightMgr } from "./module/VQFight/VQFightMgr";
import { VQHeadTitleCtr } from "./module/VQHeadTitle/VQHeadTitleCtr";
import { VQSettingMgr } from "./module/VQSettings/VQSettingMgr";
import { VQFloatPromptCtrl } from "./module/VQFloatPromptItem/VQFloatPromptCtrl";
import { FullScreenClickEffect } from "./module/VQFly/FullScreenClickEffect";
import { VQCardMgr } from "./module/VQWelfare/VQCardMgr";
import { VQEndlessGiftMgr } from "./module/VQEndlessGift/VQEndlessGiftMgr";
import { VQPresentMgr } from "./module/VQPresent/VQPresentMgr";
import { VQPushGiftPackData } from "./module/VQPushGiftPack/VQPushGiftPackData";
import { VQFirstRechargeCtrl } from "./module/VQFirstRecharge/VQFirstRechargeCtrl";
import { VQGamePlayTutorialCtrl } from "./module/VQGamePlayTutorial/VQGamePlayTutorialCtrl";
import { VQOldBookCtrl } from "./module/VQOldBook/VQOldBookCtrl";
import { VQGuideManager } from "./module/VQGuide/VQGuideManager";
import { VQNoviceGuideCtrl } from "./module/VQNoviceGuide/ctrl/VQNoviceGuideCtrl";
import { VQHangUpCtr } from "./module/VQHangeUp/VQHangUpCtr";
import { VQFastBommCtr } from "./module/VQMain/boom/VQFastBommCtr";
import { VQMailMgr } from "./module/VQMail/VQMailMgr";
import { VQGuildMgr } from "./module/VQGuild/VQGuildMgr";
import { VQGuildSLGDataMgr } from "./module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQGuildScienceMgr } from "./module/VQGuildTechnology/VQGuildScienceMgr";
import { OtherPlayerMgr } from "./module/VQOtherPlayer/OtherPlayerMgr";
import { ItemUseMgr } from "./module/VQTips/ItemUseMgr";
import { VQFunctionOpenMgr } from "./module/VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotManager } from "./module/VQReddot/VQReddotManager";

/**
 * Starts the features' managers, after the data centre and before the server's first message. The
 * player record is still empty: what needs it waits for `INIT_SELFSETOVER`. The order counts: the
 * popup queue before its executors.
 */
export const controllers: readonly (() => unknown)[] = [
  () => StateRenewal.ins,
  () => VQFloatPromptCtrl.ins,
  () => FGUITipsManager.ins,
  () => PopupCtrl.ins,
  () => SettlementCtrl.ins,
  () => VQCreatePlayerCtrl.ins,
  () => DialogCtrl.ins,
  () => VQFuyuanGetCtrl.ins,
  () => VQGetNewFuncCtrl.ins,
  () => VQGetNewPetCtrl.ins,
  () => VQMagicWeaponNewGetCtrl.ins.enter(),
  () => VQGetNewArtifactCtrl.ins,
  () => VQOldBookCtrl.ins,
  () => VQGamePlayTutorialCtrl.ins,
  () => VQShowItemCtrl.ins,
  () => VQTipsLvUpCtrl.ins,
  () => FullScreenClickEffect.ins,
  () => MainAirBaseCtrl.ins.init(),
  () => VQFirstRechargeCtrl.ins,
  () => VQCardMgr.ins,
  () => VQEndlessGiftMgr.ins,
  () => VQPresentMgr.ins,
  () => VQPushGiftPackData.init(),
  () => RechargeMgr.ins,
  () => VQAuctionCompanyCtrl.ins,
  () => VQBattlePassMgr.ins,
  () => EquipMgr.ins,
  () => VQBagCtrl.ins,
  () => PetMgr.inst,
  () => VQPetTowerUtils.ins,
  () => VQBossWantedMgr.ins,
  () => VQBossTowerMgr.ins,
  () => VQExpeditionMgr.ins,
  () => VQDailyLevelMgr.ins,
  () => GuildBoxNet.ins,
  () => VQRareTreasureMgr.ins,
  () => VQPetEquipCompareCtr.ins,
  () => VQFightMgr.ins.onEvent(),
  () => VQHeadTitleCtr.ins,
  () => VQSettingMgr.ins,
  () => LevelMgr.inst,
  () => VQLevelLayerCtr.ins,
  () => VQExploreDifficultMgr.ins,
  () => VQAutoExploreMgr.ins,
  () => VQBigWorldMapMgr.ins.init(),
  () => VQDigTombMgr.ins,
  () => VQDogHouseCtrl.ins,
  () => VQFriendshipMgr.ins,
  () => PartnerMgr.ins,
  () => VQHookRewardUpCtrl.ins,
  () => VQExploreSideYTMgr.ins,
  () => VQExploreSideFBMgr.ins,
  () => VQSlotExploreMgr.ins,
  () => VQTreasureBattleMgr.ins,
  () => FakeBackgroundAutoTBMgr.ins,
  () => VQHangUpCtr.ins,
  () => VQFastBommCtr.ins,
  () => VQActivityManager.ins,
  () => VQActivityNet.ins,
  () => VQXinFuTeHuiNewProxy.init(),
  () => TaskMainCtrl.ins,
  () => VQCheckinMgr.ins,
  () => new VQAreaFuncCtrl(),
  () => new VQPlayerLevelGiftPushCtrl(),
  () => ItemUseMgr.ins,
  () => OtherPlayerMgr.ins,
  () => VQTeamCtrl.ins.init(),
  () => VQTeamHallCtrl.ins,
  () => VQTurntableCtr.ins,
  () => VQTurntable2Ctr.ins,
  () => VQMailMgr.ins,
  () => VQGuildMgr.ins,
  () => VQGuildScienceMgr.ins,
  () => VQGuildSLGDataMgr.ins,
  () => ChatManager.ins,
  () => GJJMgr.ins,
  () => BulletManager.init(),
  () => VQChatCtrl.ins,
  // A player's page never fetches it.
  () => zvCfg.debugLayer && import("./debug/Debug").then(({ Debug }) => Debug.init()),
];

/**
 * Started once the record and the server's time are known, right before the first view opens. The
 * red dots ask function opening for their gates.
 */
export const playerControllers: readonly (() => unknown)[] = [
  () => VQFunctionOpenMgr.ins.init(),
  () => VQReddotManager.ins.init(),
  () => VQDogHouseCtrl.ins.init(),
  () => TaskMainCtrl.ins.init(),
  () => AchievementWatch.ins,
  () => VQNoviceGuideCtrl.ins.init(),
  () => VQGuideManager.ins.init(),
  () => VQHeadTitleCtr.ins.pooLimit(),
];
