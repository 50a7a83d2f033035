import { stage } from "../../engine";
import { AdvManager } from "./manager/AdvManager";
import { PageMgr } from "./module/PageMgr";
import { VQAntiqueMgr } from "./module/VQAntique/VQAntiqueMgr";
import { VQArtifactSkillMgr } from "./module/VQArtifactSkill/VQArtifactSkillMgr";
import { VQCollectionDataMgr } from "./module/VQCollection/VQCollectionDataMgr";
import { VQCollectionGetNewCtrl } from "./module/VQCollection/VQCollectionGetNewCtrl";
import { VQLingBaoMgr } from "./module/VQLingBao/VQLingBaoMgr";
import { VQMagicWeaponMgr } from "./module/VQMagicWeapon/VQMagicWeaponMgr";
import { VQSeasonNet } from "./module/VQSeason/VQSeasonNet";
import { VQTeamBtnCtrl } from "./module/VQTeam/VQTeamBtnCtrl";
import { GachaMgr } from "./module/VQGacha/GachaMgr";
import { VQEquipMarkCtr } from "./module/VQEquipMark/VQEquipMarkCtr";
import { VQGemstoneCtrl } from "./module/VQGemstone/VQGemstoneCtrl";
import { VQYaoMingLuMgr } from "./module/VQYaoMingLu/VQYaoMingLuMgr";
import { VQFashionCtr } from "./module/VQFashion/VQFashionCtr";
import { VQFashionMgr } from "./module/VQFashion/VQFashionMgr";
import { VQRoleFateCtr } from "./module/VQRoleFate/VQRoleFateCtr";
import { ArenaMgr } from "./module/VQArena/ArenaMgr";
import { LadderMgr } from "./module/VQLadderBattle/LadderMgr";
import { VQWorldBossMgr } from "./module/VQWorldBoss/VQWorldBossMgr";
import { VQArenaCrossMgr } from "./module/VQArenaCross/VQArenaCrossMgr";
import { VQGongFuCtrl } from "./module/VQGongFu/VQGongFuCtrl";
import { VQGongFuMainCtrl } from "./module/VQGongFu/VQGongFuMainCtrl";
import { VQRankCtrl } from "./module/VQRanking/VQRankCtrl";
import { SLGArmyMgr } from "./module/VQGuildWorld/mgr/SLGArmyMgr";
import { SLGMassMgr } from "./module/VQGuildWorld/mgr/SLGMassMgr";
import { SLGEventMgr } from "./module/VQGuildWorld/mgr/SLGEventMgr";
import { VQGuildFightInfoMgr } from "./module/VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { VQGuildWorldBossMgr } from "./module/VQGuildWorldBoss/VQGuildWorldBossMgr";
import { VQGuildActiveMgr } from "./module/VQGuildTask/VQGuildActiveMgr";
import { VQGuildGVGMgr } from "./module/VQGuildGVG/VQGuildGVGMgr";
import { VQGuildForbiddenLandMgr } from "./module/VQGuildForbiddenLand/VQGuildForbiddenLandMgr";
import { VQGuildEscortMgr } from "./module/VQGuildEscort/VQGuildEscortMgr";
import { VQGuildGVGPreCtrl } from "./module/VQGuildGVG/VQGuildGVGPreCtrl";
import { VQGuildMiragePreCtrl } from "./module/VQGuildMirage/VQGuildMiragePreCtrl";
import { VQGuildMirageMgr } from "./module/VQGuildMirage/VQGuildMirageMgr";
import { RallyBtnCtrl } from "./module/VQGuildWorldTeam/RallyBtnCtrl";
import { VQGuildGiftMgr } from "./module/VQGuildGift/VQGuildGiftMgr";
import { VQGuildBossMgr } from "./module/VQGuildBoss/VQGuildBossMgr";
import { VQQinLingCtrl } from "./module/VQQinLing/VQQinLingCtrl";
import { VQQinLingMgr } from "./module/VQQinLing/VQQinLingMgr";
import { VQGuildHelpMgr } from "./module/VQGuildHelp/VQGuildHelpMgr";
import { VQGuildMasterMgr } from "./module/VQGuildMaster/VQGuildMasterMgr";
import { VQGuildLiuHeMgr } from "./module/VQGuildLiuHe/VQGuildLiuHeMgr";
import { VQGuildWonderMgr } from "./module/VQGuildWonder/VQGuildWonderMgr";
import { DiggingCtr } from "./module/digging/DiggingCtr";
import { VQDailyWantedMgr } from "./module/VQDailyWanted/VQDailyWantedMgr";
import { TravelCtr } from "./module/travel/TravelCtr";
import { VQLevelTrialHelper } from "./module/VQLevelTrial/VQLevelTrialHelper";
import { VQLevelTrialNet } from "./module/VQLevelTrial/VQLevelTrialNet";
import { VQAreaCtr } from "./module/VQArea/VQAreaCtr";
import { VQRestrictAreaCtrl } from "./module/VQRestrictArea/VQRestrictAreaCtrl";
import { VQMiracleMineMgr } from "./module/VQMiracleMine/VQMiracleMineMgr";
import { VQWaBaoHelp } from "./module/VQWaBao/VQWaBaoHelp";
import { VQTeamChapterMgr } from "./module/VQTeamChapter/VQTeamChapterMgr";
import { VQGambleStoneNet } from "./module/VQGambleStone/VQGambleStoneNet";
import { VQNTreasureCtrl } from "./module/VQNTreasure/VQNTreasureCtrl";
import { VQHangUpCaveCtr } from "./module/VQHangUpCave/VQHangUpCaveCtr";
import { VQCSTeamCCtrl } from "./module/VQTeamChallenge/ctrl/VQCSTeamCCtrl";
import { VQCSTeamCMainCtrl } from "./module/VQTeamChallenge/ctrl/VQCSTeamCMainCtrl";
import { VQCSTeamCBtnCtrl } from "./module/VQTeamChallenge/ctrl/VQCSTeamCBtnCtrl";
import { FriendMgr } from "./module/VQFriend/FriendMgr";
import { VQGuildCaveMgr } from "./module/VQGuildWorldCave/VQGuildCaveMgr";
import { SLGVisitMgr } from "./module/VQGuildWorld/mgr/SLGVisitMgr";
import { VQRelicsExploreMgr } from "./module/VQRelicsExplore/VQRelicsExploreMgr";
import { VQGuildRuinHuntMgr } from "./module/VQGuildRuinHunt/VQGuildRuinHuntMgr";
import { VQDifengCtr } from "./module/VQDifeng/VQDifengCtr";
import { VQBeStrongCtr } from "./module/VQBeStrong/VQBeStrongCtr";
import { UpdateCtrl } from "./module/popup/UpdateCtrl";
import { VQPartnerDispatchData } from "./module/VQPartnerDispatch/VQPartnerDispatchData";
import { reddotDataClasses } from "./module/VQReddot/reddotDataClasses";
import { VQReddotManager } from "./module/VQReddot/VQReddotManager";

/** The managers that neither the main screen nor anything on it imports. The order counts as in `controllers.ts`. */
export const lateControllers: readonly (() => unknown)[] = [
  () => VQCollectionGetNewCtrl.ins,
  () => VQAntiqueMgr.inst,
  () => VQArtifactSkillMgr.instance,
  () => PageMgr.ins,
  () => DiggingCtr.ins,
  () => VQMiracleMineMgr.ins,
  () => VQSeasonNet.ins,
  () => VQFashionMgr.ins,
  () => VQFashionCtr.ins,
  () => VQRoleFateCtr.ins,
  () => VQEquipMarkCtr.ins,
  () => VQGemstoneCtrl.ins.initMsg(),
  () => VQYaoMingLuMgr.ins,
  () => VQMagicWeaponMgr.ins,
  () => VQLingBaoMgr.ins,
  () => VQCollectionDataMgr.ins,
  () => VQAreaCtr.ins,
  () => VQRestrictAreaCtrl.ins,
  () => TravelCtr.ins,
  () => VQLevelTrialNet.ins,
  () => VQLevelTrialHelper.init(),
  () => VQDailyWantedMgr.ins,
  () => VQWaBaoHelp.init(),
  () => VQNTreasureCtrl.ins,
  () => VQGambleStoneNet.ins.init(),
  () => VQHangUpCaveCtr.ins,
  () => VQTeamBtnCtrl.ins,
  () => VQTeamChapterMgr.ins,
  () => GachaMgr.inst,
  () => VQRankCtrl.ins.init(),
  () => ArenaMgr.inst,
  () => LadderMgr.inst,
  () => VQGongFuCtrl.inst,
  () => VQGongFuMainCtrl.ins,
  () => VQArenaCrossMgr.ins,
  () => VQWorldBossMgr.ins,
  () => RallyBtnCtrl.ins,
  () => VQGuildActiveMgr.ins,
  () => SLGArmyMgr.ins,
  () => SLGMassMgr.ins,
  () => SLGEventMgr.ins,
  () => VQGuildFightInfoMgr.ins,
  () => VQGuildWorldBossMgr.ins,
  // In the order in which they ask for their state.
  () => VQGuildGVGMgr.ins,
  () => VQGuildForbiddenLandMgr.ins,
  () => VQGuildEscortMgr.ins,
  () => VQGuildGVGPreCtrl.ins,
  () => VQGuildMiragePreCtrl.ins,
  () => VQGuildMirageMgr.ins,
  () => VQGuildGiftMgr.ins,
  () => VQGuildHelpMgr.ins,
  () => VQGuildBossMgr.ins,
  () => VQGuildMasterMgr.ins,
  () => VQQinLingMgr.ins,
  () => VQGuildWonderMgr.ins,
  () => VQGuildLiuHeMgr.ins,
  () => VQQinLingCtrl.ins,
  () => VQCSTeamCCtrl.ins,
  () => VQCSTeamCMainCtrl.ins,
  () => VQCSTeamCBtnCtrl.ins,
  () => FriendMgr.ins,
  () => VQGuildCaveMgr.ins,
  () => SLGVisitMgr.ins,
  () => VQRelicsExploreMgr.ins,
  () => VQGuildRuinHuntMgr.ins,
  () => AdvManager.ins,
  () => VQDifengCtr.ins,
  () => VQBeStrongCtr.ins,
  () => VQPartnerDispatchData.init(),
  () => UpdateCtrl.ins,
];

/** When those have heard what they had missed. */
export const lastControllers: readonly (() => unknown)[] = [
  () => VQGongFuCtrl.inst.begin(),
  () => VQReddotManager.ins.addCounters(reddotDataClasses),
  () => stage.canvas && VQReddotManager.ins.countInTurns(),
];
