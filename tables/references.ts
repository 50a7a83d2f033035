/**
 * Columns that name rows of another sheet, under what they point to: a sheet (its first column),
 * `Sheet.column`, or several of them. 0 and below name nothing. Items in costs and rewards and
 * attribute keys need no line here: their column type tells.
 */
export const REFERENCES: Record<string, string> = {
  Upgradecondition: "VQEquipsuit.unlock_condition VQMonsterRewardLv.upgrade_condition",
  VQAchievement: "VQAchievement.next",
  VQAntique: `
    VQArea.antique_id VQChapterMap.antique_id VQExploreChapter.antiqueShow
    VQExploreEventZhuxian.antique_id`,
  VQArea: "VQArea.next_area",
  VQArtifact: "VQArea.artifact_id VQArtifactSuit.artifact VQRobot.artifact",
  "VQArtifact VQAntique": "VQBigMapNodeInfo.antique_id VQExploreProgress.artifactShow",
  VQBigMapInfo: "VQExploreChapter.bigmap",
  VQBuff: "VQBuffEffect.buffID VQFate.buff1 VQFate.buff2 VQFate.buff3 VQFate.buff4",
  VQBullet: "VQSkillClient.bulletID",
  VQCameraShake: "VQSkillClient.cameraShake",
  VQCollectible: "VQCollectibleInfo.collectibleId VQCollectibleSuit.collectibleId",
  VQDialog: "VQDialogGroup.dialog_id VQNoviceGuide.add_dialog_id VQTreasureCompetition.dialogID",
  VQDialogGroup: `
    VQAdventure.dialogGroupId VQBigMapNodeInfo.dialog1 VQDifengEvent.dialog2 VQDifengEvent.dialog3
    VQExploreBossList.afterDialogId VQExploreBossList.frontDialogId VQExploreSideEvent.dialog
    VQFriendshipLedger.first_gift_dialog VQFriendshipLedger.gift_dialog VQGuildGuide.add_dialog_id
    VQGuildWorldExploreSetting.task_dialog VQGuildWorldUnlock.dialog VQGuildWorldUnlockFog.dialog
    VQTombTreasure.dialogGroup VQTreasureCompetition.dialogGroupID`,
  "VQEquipAffix.group": `
    VQEquipment.affixgroup1 VQEquipment.affixgroup2 VQEquipment.affixgroup3
    VQEquipment.affixgroup4 VQEquipment.affixgroup5 VQEquipment.affixgroupExtra
    VQPetEquipment.affixgroup1 VQPetEquipment.affixgroup2`,
  VQExploreAFKRoom: "VQExploreBossList.AFKRoom VQExploreChapter.afkExploreRoomGroup",
  VQExploreChapter: `
    VQChapterObjective.chapterID VQChapterSkipGM.chapter_id VQDogPlace.chapterid
    VQExploreAFKRoom.chapterId VQExploreChapter.nextChapter VQExploreDifficulty.chapterId
    VQTask.chapter_id VQWorldBoss.chapterId`,
  VQExploreEventSpecial: `
    VQExploreChapterBox.eventId VQIdleMainLv.eventId VQMainTower.unlockid
    VQMiniGameconnect.floorNum VQMojinNoteArea.specialId VQTeamChapter.opencondition`,
  VQExploreRoom: "VQExploreRoomGroup.roomIds",
  VQExploreRoomGroup: "VQExploreChapter.randomExploreRoomGroup",
  VQFashionClothes: `
    VQPlayerLevel.femaleAvatar VQPlayerLevel.maleAvatar VQRoleTransfer.femaleAvatar
    VQRoleTransfer.maleAvatar`,
  VQFunctionOpen: `
    PowerGet.function_open VQAchievement.openID VQActiveTask.openID VQActivity1.module
    VQActivityfast.functionOpen VQActivitypush.openId VQArea.new_gameplay VQArena.need
    VQArenaCross.need VQBossTower.need VQBossWanted.need VQCollectibleSetting.slot2function
    VQCollectibleSetting.slot3function VQCollectibleSetting.slot4function
    VQCollectibleSetting.slot5function VQDailyLevelSetting.funid VQFightFailedJump.funid
    VQGamePanel.funid VQGamePlay.funcOpenId VQGuildGVG.need VQGuildWorldUnlock.unlock_function
    VQIdleExp.openId VQIdleReward.openId VQIdleReward.showId VQKungfu.need VQLadderBattle.need
    VQNoviceGuide.func_open VQOutput.open VQPlayerLevel.functionOpnId VQPresentGroup.openID
    VQRankConfig.functionOpenId VQResourceRecovery.funid VQTeamChallengSetting.need
    VQWeekTask.openID`,
  VQGamePanel: `
    PowerGet.jump Upgradecondition.jumpId VQAchievement.moduleID VQActiveTask.moduleID
    VQActivity2.moduleID VQActivitypush.jump VQAreaTask.jump_id VQDynamicGift.jump
    VQFightFailedJump.moduleID VQFunctionOpen.panel VQGuildWeektask.moduleID
    VQMythicalAnimalsUnlock.para2 VQOutput.link VQPlayerlevelTask.jump_id
    VQSeasonBattlepassMission.jump VQSeasonMedal.jump VQSeasonTrialTask.jump VQTask.direction
    VQTaskMojin.direction VQTrialTask.jump VQWeekTask.moduleID`,
  VQIdleSideLv: "VQExploreSideEventItem.idleSideLv",
  VQItem: `
    VQAdventure.prize VQAntique.fragId VQArena.showitem VQArtifact.fragId VQBoomBox.item_id
    VQBoomSpecial.item_id
    VQDogPlace.boxitem VQExpdSetting.dice_itemid VQExploreEventWabao.item1
    VQExploreEventWabao.special1Item VQFashionGiftpack.item_man VQFashionGiftpack.item_woman
    VQFate.item VQFriendshipItem.item_id VQGachaInfo.fragId VQGachaInfo.item400
    VQGachaInfo.item500 VQGachaInfo.item600 VQGuildBoss.bosskillshowitem
    VQGuildEscortgoodsSetting.item_id VQGuildEscortgoodsSetting.point_item VQGuildGift.item
    VQItemShow.itemId VQLingbao.fragId VQMiniGameconnect.item VQMonthCardR.itemId
    VQPartnerInteractFood.item_id VQPartnerInteractFurniture.item_id VQPartnerOrnament.item_id
    VQRelationshipGift.item VQRogueDoor.openItemId`,
  VQMail: `
    VQActivity1.maillid VQActivity1.trailerMaillid VQAuctionCompanySetting.fail_mail
    VQAuctionCompanySetting.heart_mail VQAuctionCompanySetting.success_mail VQCave.mail
    VQChannelgiftUlo.mailid VQDailyExplore.mail VQExchangeCompanySetting.buy_success
    VQExchangeCompanySetting.purchase_success VQExchangeCompanySetting.sell_success
    VQExploresideTownSetting.mailId VQGambleAuctionSetting.heart_mail VQGambleSetting.mail
    VQGambleStoneSetting.pendstonemail VQGambleStoneSetting.pendstonemail2 VQGift.mailid
    VQGuildBossSetting.OnlineassistanceMail VQGuildBossSetting.bosskillmail
    VQGuildBossSetting.mailid VQGuildEscortgoodsSetting.guild_mail
    VQGuildEscortgoodsSetting.personal_mail VQGuildForbiddenLandBossSet.guild_mail
    VQGuildForbiddenLandBossSet.kill_reward_mail VQGuildForbiddenLandBossSet.person_mail
    VQGuildGVG.mail VQGuildRuinSetting.maill_id VQGuildWonderSetting.daily_mail
    VQGuildWonderSetting.out_mail VQGuildWonderSetting.week_mail VQGuildWorldBossSetting.emailID
    VQGuildWorldBossSetting.person_mail VQGuildWorldBossSetting.rank_mail VQKungfu.mail
    VQMirage.email VQMonthCardR.mailid VQMonthCardR.mailid1 VQNTSetting.mail_auction
    VQNTSetting.mail_bet VQNTSetting.mail_find VQPlayinghouse.mail VQQinlingSetting.mailId1
    VQQinlingSetting.mailId2 VQRecharge.mail_id VQRelationshipGift.mail
    VQSeason.battlepass_mail_id VQSeason.fund_mail_id VQSeason.trialTask_mail_id
    VQSeasonRank.mail_id VQSeasonTeaserGift.mail_id VQShopCycle.mailid
    VQTeamChapterPara.OnlineassistanceMail VQTrial.end_mail_id VQTrial.mail_id
    VQTrialGift1.mail_id VQTrialRank.mail_id`,
  "VQMainLevel VQExploreDifficulty": "VQExploreEventSpecial.mainLevelRecord",
  VQMainLevel: `
    VQArea.antique_level_id VQArea.main_level2_id VQArea.main_level_id VQBoomHint.mainlevel_id
    VQBoomHintDungeon.mainlevelId VQBoomHintMonster.mainlevelId VQBossTower.mainLevelId
    VQBossWanted.mainLevelId VQDifengEvent.fightId VQExploreBossList.bossFightId
    VQExploreDifficulty.mainlevel1 VQExploreDifficulty.mainlevel2 VQExploreDifficulty.mainlevel3
    VQExploreEventSpecial.mainLevel VQExploreRoom.mainLevelSet VQExploreSideEventFight.mainLevelId
    VQExploreSideFB.mainlevel VQMainLevel.next_id VQMonsterReward.bossFightId
    VQTombTreasure.mainLevelid`,
  VQMainTower: "VQMainTower.next_id",
  VQMojinNoteFunction: "VQMojinNoteArea.function",
  VQMonster: `
    VQArea.showBossId VQBoomHint.monster_id VQDailyLevel.show_monster VQDogPlace.monsterid
    VQExploreAFKRoom.monsterSet VQExploreBossList.bossId VQExploreChapterBox.bossId
    VQExploreChapterCollect.monsterId VQExploreRoom.monsterSet VQFairyBadge.monsterID
    VQGuildBoss.showmonster VQGuildChapter.showmonster VQGuildRadar.resmonster
    VQGuildRadar.showmonster VQGuildWorldExplore.showmonster VQGuildWorldMonster.showmonster
    VQMonsterGroup.monster VQMuteTower.showMonster VQPetTower.showmonster1 VQPetTower.showmonster2
    VQPetTower.showmonster3 VQRogueDoor.monsterId VQRogueNewBoon.monsterId VQRoguePortal.monsterId
    VQRogueRecover.monsterId VQRogueReward.monsterId VQRogueTrap.monsterId VQSubport.monster
    VQTeamChapter.showmonster VQTurnBaseMonster.monster`,
  "VQMonsterGroup.group_id": `
    VQAncientTombBattle.monster_group VQDailyLevel.monsterGroup
    VQExploreChapterCollect.monsterGroupId VQExploreSideEventTeamFight.monster_group
    VQGuildBoss.monsterPool VQGuildChapter.monsterPool VQGuildForbiddenLandBoss.monster_group_id
    VQGuildRadar.monsterGroup VQGuildWorldExplore.monsterGroup VQGuildWorldMonster.monstergroup
    VQMainLevel.monsterGroup VQMainTower.monsterGroup VQMapboss.monster_group
    VQMuteTower.monsterGroup VQPetTower.monstergroup1 VQPetTower.monstergroup2
    VQPetTower.monstergroup3 VQQinLing.monsterGroup VQRogueMonsterPool.monsterGroup
    VQTeamChapter.monsterPool VQTeamTreasure.monster_group VQTeamTreasureMon.monster_group
    VQTeamTreasureMon.monster_group2 VQTreasureMain.monster_group
    VQTreasureOccasional.monster_group`,
  VQOldbook: "VQExploreChapter.oldbook",
  VQOutput: "VQCurrency.outputid VQFairyBadge.outputid VQItem.outputid",
  VQPet: "VQPet.compound_deputy VQPetRebirth.pet_id VQPetRebirth.rebirth_id",
  VQPrivilege: `
    VQEquipAffix.privilege VQEquipsuit.privilege_id VQFriendshipLevel.privilegeId
    VQLanxujue.privilege_id VQMonthCardR.privilegeid VQPlayerLevel.privilegeId`,
  "VQPropPassive.SkillID": "VQPet.prop_ids",
  VQRaterewardRandom: `
    VQArena.win_reward VQExploreAFKRoom.dropType VQExploreEventSpecial.dropType
    VQExploreRoom.rewardType VQGachaGeneral.pool1 VQGachaSpecial.pool2 VQGuildGift.drop
    VQMaterialSet.drop_config VQTurntableJackpot.pool2 XbGeneral.pool1 XbSpecial.pool2`,
  VQRecharge: `
    VQActivitymineShop.recharge_id VQActivityminecarShop.recharge_id
    VQActivitytreasureShop.recharge_id VQAreaGift.recharge_id VQBattlePass.rechargeid
    VQBattlePassCareer.rechargeid VQBattlePassGachaGeneral3.rechargeid
    VQBattlePassLoginDay.rechargeid VQDynamicGift.rechargeID VQEndlessgift.rechargeID
    VQFirstRecharge.rechargeId VQFundGrowth.rechargeid1 VQFundGrowth.rechargeid2
    VQHuoshopGift.rechargeID VQMonthCardR.first_rechargeid VQMonthCardR.rechargeid
    VQPlayerlevelGift.recharge_id VQSeason.rechargeid VQSeasonFund.rechargeid1
    VQSeasonTeaserGift.recharge_id VQShopCycle.rechargeid VQTrialGift1.recharge_id
    VQTrialGift2.recharge_id`,
  VQRoom: `
    VQBoomHintDungeon.roomId VQBossTower.roomId VQBossWanted.roomId VQExploreAFKRoom.roomId
    VQExploreProgress.roomId VQExploreRoom.roomId VQGuildBoss.roomPool VQGuildChapter.roomPool
    VQMapboss.roomPool VQRogueRoomRecord.roomId VQTeamChapter.roomPool VQTeamTreasure.roomPool
    VQTreasureMain.roomPool`,
  VQSkill: `
    VQAntique.skill1 VQAntique.trueSkill VQAntiqueSuitSkill.skillId VQArtifact.skill
    VQArtifactSkill.skillID VQArtifactSkillLv.skillID VQFateSetting.skills1 VQFateSetting.skills2
    VQFateSetting.skills3 VQFateSetting.skills4 VQFateSetting.skills5 VQFriendshipStar.skill
    VQGuildForbiddenLandBoss.show_skill VQHero.skill1 VQHero.skill2 VQHero.skill3 VQHero.skill4
    VQHero.skill5 VQHorcrux2Level.skill VQHorcrux2Level.skill1 VQLingbao.trueSkill
    VQMagicweapon.skill_id VQMonster.natkSkillID VQMonster.skills VQMythicalAnimals.unlock_skill1
    VQMythicalAnimals.unlock_skill2 VQMythicalAnimalsAwake.skillid
    VQMythicalAnimalsAwake.skillid2
    VQMythicalAnimalsSetting.unlock_skill VQMythicalAnimalsSkin.unlock_skill1
    VQMythicalAnimalsTalent.skill VQNpcPartner.natkSkillID VQNpcPartner.skills
    VQPartnerAppearance.atkSkill VQPartnerAppearance.specialSkill VQPartnerInteractMood.skill_id
    VQPet.active_id VQPet.attack_id VQPet.passive_ids VQPet.star_id VQPetTalent.skill_passive_id
    VQRoleTalent.skill1 VQRoleTalentActivation.reSkill VQRoleTalentActivation.skill
    VQRoleTransfer.skillId VQRoleTransfer.skillId2 VQSkill.clone VQSkillEffect.skillID
    VQSuperWeapon.exSkill1 VQSuperWeapon.exSkill2 VQTreasureMonsterSkill.skillid
    VQWeaponAppearance.skill1 VQWeaponAppearance.skill2 VQWeaponAppearance.skill3
    VQWeaponAppearance.skill4 VQWeaponAppearance.skill5 VQWorldBoss.skillIcon`,
  VQSkillUI: "VQSkillClient.skillUIId",
  VQSkin: `
    VQFriendshipLedger.skin_id VQHero.skin VQHorcrux2.skin VQHorcrux2.skin2 VQHorcrux2Level.square
    VQHorcrux2Stonesquare.skin1 VQHorcrux2Stonesquare.skin2 VQHorcrux2Stonesquare.skin3
    VQMonster.skin VQMythicalAnimals.battle_skin VQMythicalAnimals.skin
    VQMythicalAnimalsSetting.unlock_skin VQNpc.skin VQNpcPartner.skinId VQPartnerAppearance.skin
    VQPartnerAppearance.traveskin VQPartnerAppearance.uiSkin VQPet.skinID VQPetSkin.skinID
    VQPlayersetting.skin`,
  VQSound: `
    VQBossTower.soundId VQBossWanted.soundId VQExpdSetting.bgm VQExploreAFKRoom.soundId
    VQExploreChapter.soundId VQExploreEventFuYuan.fuyuanBGM VQExploreSideEventRoom.soundId
    VQFashionGiftpack.bgm VQGuildBoss.soundId VQGuildChapter.soundId
    VQGuildForbiddenLandBoss.fight_bgm VQGuildForbiddenLandBoss.main_bgm
    VQGuildForbiddenLandBoss.soundId VQMapboss.fight_bgm VQMapboss.main_bgm VQMapboss.soundId
    VQMaterialSet.sound VQPetTowerSetting.bgm VQRogueChapter.soundId VQTeamChapter.soundId
    VQTeamTreasure.fight_bgm VQTreasureMain.fight_bgm VQTreasureMain.main_bgm
    VQTreasureMain.soundId`,
  VQTask: `
    VQChapterSkipGM.task_id VQPlayerLevel.taskId VQTask.next VQTask.unlock VqTaskGuide.stepId`,
  VQTeamTreasureMon: `
    VQExploreSideEventTeamFight.monster_room_id VQGuildForbiddenLandBoss.monster_room_id
    VQMapboss.monster_room_id VQTeamTreasure.monster_room_id VQTreasureMain.monster_room_id`,
};
