/** What windows that take arguments are opened with. Each is taken when its window opens. */
import type { ArgsOfView, ViewName } from "../client/look/frame/viewTypes";
import {
  AntiqueType,
  ChatShareTypeEm,
  enumArenaType,
  enumBPType,
  eRankType,
  eUnionWonderType,
} from "../client/message/enums";
import { DC } from "../client/src/manager/DataCenter";
import { EventName } from "../client/src/manager/EventName";
import type { TipsEvent, TipsRecord } from "../client/src/module/Tips/catalogue";
import { FGUITipsManager } from "../client/src/module/Tips/FGUITipsManager";
import { DogBar } from "../client/src/module/VQDogHouse/VQDogTypes";
import { VQGuildMgr } from "../client/src/module/VQGuild/VQGuildMgr";
import { FriendMgr } from "../client/src/module/VQFriend/FriendMgr";
import { VQLingBaoMgr } from "../client/src/module/VQLingBao/VQLingBaoMgr";
import { PetMgr } from "../client/src/module/VQPet/PetMgr";
import { SelectTypeEm } from "../client/src/module/VQPetExchange/picking";
import {
  VQAncientTombExplorationTbl,
  VQDifengEventTbl,
  VQFateTbl,
  VQGuildWonderTbl,
  VQPartnerInteractDiaryTbl,
  VQRoleTalentTbl,
} from "../client/src/tbl";

/**
 * For windows that are opened without an argument. Calling it gives `undefined`, the same as
 * `sampleArgs[name]?.()` gives for a window that has no entry here.
 */
const none = () => undefined;
const AT = { x: 500, y: 700 };
const { jiaoban } = eUnionWonderType;
const arenaType = enumArenaType.common;

/**
 * Needs a player with at least one friend, or reading `username` throws. A test that opens these
 * windows sets him up so, as with `friends: 1`.
 */
const friend = () => FriendMgr.ins.friendList[0].username;
/**
 * Gives an empty name while the guild's list is not there. Once it is, it must hold at least four
 * members: the `?.` guards the list and not its fourth entry.
 */
const mate = () => VQGuildMgr.ins.guildAllMemberInfo?.[3].username ?? "";
const pet = () => PetMgr.getAllPets()[0];
/**
 * Whichever artifact comes first among his own, so no id is fixed here. With none it gives
 * `undefined`, and the entries that read its `id` throw.
 */
const artifact = () => Object.values(DC.selfVo.vq_artifact.artifactArr)[0];
/**
 * The star level is asked for at each call and belongs to the same `cfgId`; whoever changes one
 * 5001 must change the other.
 */
const lingbao = () => ({
  ...{ cfgId: 5001, starLv: VQLingBaoMgr.ins.getLingBaoStarLv(5001), showBtns: true },
});
/**
 * Fills `content` into the very object that `getData` returns and gives that object on. Fields
 * that `content` leaves out stay as `getData` had them, which is why a part of the record is
 * enough.
 */
const tips = <Event extends TipsEvent>(event: Event, content: Partial<TipsRecord<Event>>) =>
  Object.assign(FGUITipsManager.ins.getData(event), content);
const item = (cfgId: number) =>
  tips(EventName.TIPS_NORMAL_DETAIL_VIEW, { cfgId, extraData: { isSelf: true } });

/**
 * Functions and not values, because this module is loaded before a test has logged its player in:
 * friends, pets and artifacts can be read only later. The mapped type checks each result against
 * what its own window takes.
 */
export const sampleArgs: { [Name in ViewName]?: () => ArgsOfView<Name> } = {
  PetTalentPropView: pet,
  // `!` only quiets the compiler: the talent table must have a row for node 1103, or the window
  // gets `undefined`.
  RoleTalentTips: () => VQRoleTalentTbl.getCfgByNodeId(1103)!,
  TalentChangeView: pet,
  TravelRecordView: () => "bag",
  TravelView: none,
  TravelWeekView: () => 1,
  VQAncientTombRewardView: () => VQAncientTombExplorationTbl.getAllCfg()[0],
  VQAntiqueShardChange: () => tips(EventName.VQ_ANTIQUE_SHARD_CHANGE, { id: artifact().id }),
  VQAntiqueStarUpView: artifact,
  VQArenaChallengListView: () => tips(EventName.VQ_ARENA_CHALLENG_LIST, { arenaType }),
  VQArenaDialogView: () => tips(EventName.VQ_ARENA_DIALOG, { arenaType }),
  VQArenaRankRewardView: () => tips(EventName.VQ_ARENA_RANK_REWARD, {}),
  VQArenaTargetRewardView: () => tips(EventName.VQ_ARENA_TARGET_REWARD, {}),
  VQAuctionCompanyView: none,
  VQBattlePassBuyView: () => enumBPType.loginDay,
  VQBigWorldMapMainView: none,
  VQBlackMarketView: none,
  VQChatShareView: () => ChatShareTypeEm.Item,
  VQChatView: none,
  VQCollectionTalentUpView: () => 121,
  VQDailyLevelChallengeView: () => [1],
  VQDailyWantedView: none,
  VQDiFengEventView: () => VQDifengEventTbl.getCfg(1)!,
  VQDiFengFightView: () => VQDifengEventTbl.getCfg(2)!,
  VQDigTombIslandTip: () => [1, 1],
  VQDogDiaryTipView: () => [0, VQPartnerInteractDiaryTbl.getCfg(1)!],
  VQDogFeedTipView: () => [DogBar.Satiety, AT, 0],
  VQDogFriendshipTipView: () => [AT],
  VQEquipExchangeView: () => 7,
  VQEquipMarkSelectView: () => 1,
  VQEquipMarkView: none,
  VQEquipRefineView: none,
  VQExploreBoss2View: () => 3,
  VQExploreMapView: none,
  VQExploreSideEventShopView: () => 1,
  VQExploreSideYTView: none,
  VQExploreTriggeredBossLeaderView: () => [5],
  VQFashionMainView: none,
  VQFeedDogView: () => [friend()],
  VQFriendDelView: friend,
  // The same name as for `VQFriendDelView`, but inside a list: that window takes the bare string,
  // this one a list of arguments.
  VQFriendGiftView: () => [friend()],
  VQFriendManagerView: none,
  VQFriendshipDescView: () => 2,
  VQFriendshipInfoView: () => 2,
  VQGachaAntiqueView: none,
  VQGemstoneInlayView: none,
  VQGemstoneSyntView: none,
  VQGodIdolMainView: none,
  VQGoldExchangeView: none,
  VQGuildBossInvitationListView: () => 1,
  VQGuildGiftMainView: none,
  VQGuildHelpMainView: none,
  VQGuildNewMainView: none,
  VQGuildPositionView: mate,
  VQGuildPreviewView: () => "2_4",
  VQGuildTaskMainView: none,
  VQGuildTechnologyDesc: () => 1,
  VQGuildWonderBuildView: () => jiaoban,
  VQGuildWonderView2: () => jiaoban,
  VQHQAllSvrRewardView: () => [5201, 1],
  VQHQHLFormView: () => 5201,
  VQHQHunZhuView: () => 5201,
  VQHQStoneTip: () => 1,
  VQHangUpSecretPlaceView: none,
  VQLevelNewView: none,
  VQLevelTrialCurrentView: none,
  VQMagicWeaponBagView: none,
  VQMagicWeaponChooseDeputyView: () => [4, AntiqueType.Deputy],
  VQMagicWeaponChooseMainView: () => [0, AntiqueType.Main],
  VQMagicWeaponStarupView: () => [0, [{ id: 3003, chipNum: 0 }]],
  VQMainCampsiteBagView: none,
  VQMainPassView: none,
  VQMuteTowerRewardView: () => 1,
  VQMythicalAnimalsSkinView: none,
  VQMythicalAnimalsTalentNodeInfo: () => [1, 1],
  VQPetDescMainView: () => [pet().id],
  VQPetExchangeSelectView: () => [SelectTypeEm.PetCost, { need: 0, index: 0 }, 1],
  VQPetLotteryScoreView: () => 1,
  VQPetSelectView: () => "11003",
  VQPetTalentView: none,
  VQPlayMainList: () => [2],
  VQRankRewardView: () => eRankType.power,
  VQRankingList2View: () => [eRankType.travelDay, eRankType.travelWeek],
  // `onBuy` does nothing, so confirming here buys nothing through the callback.
  VQRedeemShopBuyView: () => ({ max: 10, price: [230, 16], reward: [604, 1], onBuy: () => {} }),
  VQRoleFateActiveView: () => VQFateTbl.getCfg(1)!,
  VQStoryAntiqueBagView: none,
  VQTeamChapterMainView: none,
  VQTeamLingJingRankView: () => [1, 1],
  VQTeamMainView: () => 1,
  VQTeamPassRewardView: () => [1, 1],
  // `artifact()` is called twice, and both calls give the same first entry, so `id` and `artifact`
  // belong together.
  VQTipsArtifactView: () =>
    tips(EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL, { id: artifact().id, artifact: artifact() }),
  VQTipsFragmentComposeSelectView: () => 422,
  // The same 422 as for the window above, here as a field of the tips record instead of the bare
  // argument.
  VQTipsFragmentComposeView: () => tips(EventName.TIPS_FRAGMENT_COMPOSE_VIEW, { id: 422 }),
  VQTipsLingBaoView: lingbao,
  VQTipsNormalView: () => item(604),
  VQTipsPetSelectView: () => tips(EventName.PET_SELECT_TIP, { targetPet: pet() }),
  VQTipsWonderSkillView: () => VQGuildWonderTbl.getCfgByTypeAndLv(jiaoban, 3)!,
  VQWaBaoAreaView: () => 1,
  VQWaBaoView: none,
  VQWonderHangupTipsView: () => jiaoban,
  VQYMLResetView: () => [1],
  VQYMLSkillLvUpView: () => [{ skillId: 63711, lv: 0, unlockGrade: 1 }, 1, 1],
  VQYTRankView: none,
};
