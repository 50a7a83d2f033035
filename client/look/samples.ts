/**
 * `npm run look` opens every view that has no scene of its name, without arguments. So one that
 * needs them has such a scene, in a topic that is listed here: else the last line names the view.
 */
import type { NeedingArgs, ViewName } from "./frame/viewTypes";

/**
 * The names of all exports of the listed topics, joined into one union. These imports stand in
 * type positions, so no scene module is loaded at run time, and a name exported by two topics
 * counts once. A new topic has to be added here by hand: until then its scenes count as absent, so
 * a view that needs arguments is still reported below, and `shownBy` cannot refer to them.
 * Removing or renaming a scene that `shownBy` uses becomes a type error there.
 */
type SceneName =
  | keyof typeof import("./activities.look")
  | keyof typeof import("./activityDraws.look")
  | keyof typeof import("./antiques.look")
  | keyof typeof import("./arena.look")
  | keyof typeof import("./arenaCross.look")
  | keyof typeof import("./art.look")
  | keyof typeof import("./beast.look")
  | keyof typeof import("./bigWorld.look")
  | keyof typeof import("./bossLists.look")
  | keyof typeof import("./bosses.look")
  | keyof typeof import("./bounties.look")
  | keyof typeof import("./celebrations.look")
  | keyof typeof import("./chat.look")
  | keyof typeof import("./circuits.look")
  | keyof typeof import("./collection.look")
  | keyof typeof import("./combat.look")
  | keyof typeof import("./digField.look")
  | keyof typeof import("./dog.look")
  | keyof typeof import("./draws.look")
  | keyof typeof import("./equip.look")
  | keyof typeof import("./fights.look")
  | keyof typeof import("./expedition.look")
  | keyof typeof import("./exploring.look")
  | keyof typeof import("./gallery.look")
  | keyof typeof import("./growth.look")
  | keyof typeof import("./guide.look")
  | keyof typeof import("./guild.look")
  | keyof typeof import("./guildBoss.look")
  | keyof typeof import("./guildCave.look")
  | keyof typeof import("./guildCompetition.look")
  | keyof typeof import("./guildEscort.look")
  | keyof typeof import("./guildHunts.look")
  | keyof typeof import("./guildMine.look")
  | keyof typeof import("./guildModes.look")
  | keyof typeof import("./guildRallies.look")
  | keyof typeof import("./guildScience.look")
  | keyof typeof import("./guildTrial.look")
  | keyof typeof import("./guildWonders.look")
  | keyof typeof import("./guildWorld.look")
  | keyof typeof import("./guildYard.look")
  | keyof typeof import("./idle.look")
  | keyof typeof import("./items.look")
  | keyof typeof import("./kit.look")
  | keyof typeof import("./ladder.look")
  | keyof typeof import("./lingbao.look")
  | keyof typeof import("./lists.look")
  | keyof typeof import("./login.look")
  | keyof typeof import("./luck.look")
  | keyof typeof import("./main.look")
  | keyof typeof import("./maze.look")
  | keyof typeof import("./mines.look")
  | keyof typeof import("./notices.look")
  | keyof typeof import("./offers.look")
  | keyof typeof import("./partners.look")
  | keyof typeof import("./passes.look")
  | keyof typeof import("./petGrowth.look")
  | keyof typeof import("./pets.look")
  | keyof typeof import("./popups.look")
  | keyof typeof import("./purchases.look")
  | keyof typeof import("./rogue.look")
  | keyof typeof import("./role.look")
  | keyof typeof import("./shops.look")
  | keyof typeof import("./sacrifice.look")
  | keyof typeof import("./season.look")
  | keyof typeof import("./sideModes.look")
  | keyof typeof import("./slingshot.look")
  | keyof typeof import("./social.look")
  | keyof typeof import("./souls.look")
  | keyof typeof import("./teamChallenge.look")
  | keyof typeof import("./teamFight.look")
  | keyof typeof import("./teamHall.look")
  | keyof typeof import("./teamChapter.look")
  | keyof typeof import("./teamRoom.look")
  | keyof typeof import("./teamTreasure.look")
  | keyof typeof import("./start.look")
  | keyof typeof import("./stoneAuction.look")
  | keyof typeof import("./stoneHall.look")
  | keyof typeof import("./tips.look")
  | keyof typeof import("./titles.look")
  | keyof typeof import("./tombs.look")
  | keyof typeof import("./tournament.look")
  | keyof typeof import("./tower.look")
  | keyof typeof import("./travel.look")
  | keyof typeof import("./treasures.look")
  | keyof typeof import("./weapons.look")
  | keyof typeof import("./windows.look")
  | keyof typeof import("./worldBoss.look");

/**
 * A check made by the types alone; the value is an empty object. `Exclude` leaves the views that
 * need arguments and have no scene of their name. When none are left the record has no keys and
 * `{}` fits. When one is left, it becomes a required key whose value must be `never`, which
 * nothing can fill, so the type checker fails on this line and names the view. The cure is a scene
 * exported under the view's own name, as with `VQVoucherView` in the purchases topic; an entry in
 * `shownBy` does not count here.
 */
export const viewsWithoutScene: Record<Exclude<NeedingArgs, SceneName>, never> = {};

/**
 * Views that need an activity or a hall, and pages of a window with tabs, with the scene that shows each in
 * play: it is the view's picture too.
 */
export const shownBy: Partial<Record<ViewName, SceneName>> = {
  VQActivityCompeteRankView: "competeGuilds",
  VQActivityHallView: "activityDeals",
  VQActivityHallView2: "activityDeals",
  VQActivityKaiFuQingDianView: "VQActivityKaiFuQingDian2026View2",
  VQActivityNuHaiXunZongView: "VQActivityLinShouShiLianView",
  VQActivityReLiMainView: "activityBonfire",
  VQActivityReLiRankView: "activityRanks",
  VQActivityTanSuoBaoDianView: "storyBook",
  VQActivityXinChunZhanLingView: "lanternPass",
  VQArenaCrossChallengeView: "VQArenaCrossMainView",
  VQArenaView: "arenaRanking",
  VQAuctionCompanyFuResultView: "fortuneResult",
  VQAuctionCompanyFuView: "auctionFortune",
  VQAuctionCompanyHistoryView2: "auctionLedger",
  VQAuctionCompanyPrivilegeView: "auctionCard",
  VQAuctionCompanyScoreView: "auctionFees",
  VQBigWorldCaveListView: "crackLands",
  VQBigWorldCaveView: "crackDig",
  VQBonusVoucherTurntableView: "voucherWheel",
  VQCollectionBagView: "VQCollectionMainView",
  VQCompeteHallView: "activityRanks",
  VQCompeteRank2View: "competePets",
  VQCompeteTaskView: "competeTasks",
  VQCycleShopView: "shopCycle",
  VQDailyShopView: "VQBlackMarketView",
  VQDifengView: "crackEvents",
  VQExplorationBattlePassView: "VQExplorationBattlePassHallView",
  VQExplorationTaskView: "explorationTasks",
  VQFashionHeroView: "VQFashionMainView",
  VQFashionTentView: "fashionTentPage",
  VQFashionWeaponView: "fashionWeapons",
  VQGachaPetView: "VQGachaView",
  VQGambleStoneAuctionView: "stoneAuctionEvening",
  VQGuildMineContent1: "VQGuildMineView",
  VQGuildMirageView2Content1: "VQGuildMirageView2",
  VQHeiShiShopView: "shopDark",
  VQHookView: "PartnerMainView",
  VQHuoShopGiftView: "towerGifts",
  VQHuoShopTaskView: "towerTasks",
  VQHuoShopView: "VQHuoShopMainView",
  VQLingBaoView: "VQLingBaoMainView",
  VQPetLotteryExchangeView: "callingExchange",
  VQPetLotteryView: "VQTreasureLotteryMainView",
  VQRoleTabView: "VQRoleView",
  VQShopbaokuView: "shopTreasury",
  VQTeamMapBossRankView: "mapBossRanking",
  VQTeamMapBossTrialView: "VQTeamMapBossMainView",
  VQTeamPlayMenuView: "teamRoad",
  VQTurntable3View: "VQBonusVoucherMainView",
  VQYiJiHallView: "VQYiJiDuoBaoView",
};
