/*
 * Registers the exploration views: expeditions, travel, adventures, areas, the big world, tombs,
 * chapter maps, levels, treasure and relics. Each filled entry joins a UI package to a function
 * that imports the class on demand, so the table can name many views without loading their code.
 * Package, folder and key often differ, which makes the strings here the one place in this table
 * where they are tied together. Two keys hold empty objects, so a reader of the input cannot
 * assume a package or a loader.
 */
import { windows } from "../UIInfo";

/** Exploration: chapters, maps and what is met on them. */
export const exploreViews = windows({
  ExpeditionBuyView: {
    packageName: "Expedition",
    // The expedition keys, classes and package have no VQ prefix, but the source folder is
    // VQExpedition. The prefix belongs in the path alone.
    view: () =>
      import("../../../module/VQExpedition/ExpeditionBuyView").then((m) => m.ExpeditionBuyView),
  },
  ExpeditionFightView: {
    packageName: "Expedition",
    view: () =>
      import("../../../module/VQExpedition/ExpeditionFightView").then((m) => m.ExpeditionFightView),
  },
  ExpeditionHeldView: {
    packageName: "Expedition",
    view: () =>
      import("../../../module/VQExpedition/ExpeditionHeldView").then((m) => m.ExpeditionHeldView),
  },
  ExpeditionMainView: {
    packageName: "Expedition",
    module: 46,
    // Module 46 is given to the expedition main view only. The buy, fight, held and treasure views
    // leave the field out.
    view: () =>
      import("../../../module/VQExpedition/ExpeditionMainView").then((m) => m.ExpeditionMainView),
  },
  ExpeditionTreasureView: {
    packageName: "Expedition",
    view: () =>
      import("../../../module/VQExpedition/ExpeditionTreasureView").then(
        (m) => m.ExpeditionTreasureView,
      ),
  },
  LevelRewardPreview: {
    packageName: "VQLevelLayerView",
    // The reward preview uses the VQLevelLayerView package. That is the name of a package and also
    // of a view key further down, and the two are separate strings even though they read the same.
    view: () =>
      import("../../../module/VQLadder/LevelRewardPreview").then((m) => m.LevelRewardPreview),
  },
  TravelEndView: {
    packageName: "VQTravel",
    // Travel sources are in travel/view, in lower case, while the package is VQTravel. On a file
    // system that tells case apart, the path must keep this form.
    view: () => import("../../../module/travel/view/TravelEndView").then((m) => m.TravelEndView),
  },
  TravelPropAddView: {
    packageName: "VQTravel",
    view: () =>
      import("../../../module/travel/view/TravelPropAddView").then((m) => m.TravelPropAddView),
  },
  TravelRecordView: {
    packageName: "VQTravel",
    view: () =>
      import("../../../module/travel/view/TravelRecordView").then((m) => m.TravelRecordView),
  },
  TravelView: {
    packageName: "VQTravel",
    module: 45,
    // The only travel entry here with a module. VQTravelCombatView, on the same package, is
    // registered in the battle table.
    view: () => import("../../../module/travel/view/TravelView").then((m) => m.TravelView),
  },
  TravelWeekView: {
    packageName: "VQTravel",
    view: () => import("../../../module/travel/view/TravelWeekView").then((m) => m.TravelWeekView),
  },
  VQAdventure101View: {
    packageName: "VQAdventure",
    // The numbers 101, 102 and 103 are part of three fixed keys, each with its own file and class.
    // Another numbered adventure view needs an entry of its own, since nothing here builds a key
    // or path from a number.
    view: () =>
      import("../../../module/VQAdventure/VQAdventure101View").then((m) => m.VQAdventure101View),
  },
  VQAdventure102View: {
    packageName: "VQAdventure",
    view: () =>
      import("../../../module/VQAdventure/VQAdventure102View").then((m) => m.VQAdventure102View),
  },
  VQAdventure103View: {
    packageName: "VQAdventure",
    view: () =>
      import("../../../module/VQAdventure/VQAdventure103View").then((m) => m.VQAdventure103View),
  },
  VQAdventureChestView: {
    packageName: "VQAdventure",
    view: () =>
      import("../../../module/VQAdventure/VQAdventureChestView").then(
        (m) => m.VQAdventureChestView,
      ),
  },
  VQAdventureSelectView: {
    packageName: "VQAdventure",
    // Selecting an adventure is a separate view with its own loader. This table does not link it
    // to the numbered views, so that choice is made by whoever uses the keys.
    view: () =>
      import("../../../module/VQAdventure/VQAdventureSelectView").then(
        (m) => m.VQAdventureSelectView,
      ),
  },
  VQAreaGiftView: {
    packageName: "VQArea",
    view: () => import("../../../module/VQArea/VQAreaGiftView").then((m) => m.VQAreaGiftView),
  },
  VQAreaMainTabView: {
    packageName: "VQArea",
    // The tab view and the main view of the area are two keys with two classes, and their names
    // differ only by Tab.
    view: () => import("../../../module/VQArea/VQAreaMainTabView").then((m) => m.VQAreaMainTabView),
  },
  VQAreaMainView: {
    packageName: "VQArea",
    view: () => import("../../../module/VQArea/VQAreaMainView").then((m) => m.VQAreaMainView),
  },
  VQAreaPeakView: {
    packageName: "VQArea",
    view: () => import("../../../module/VQArea/VQAreaPeakView").then((m) => m.VQAreaPeakView),
  },
  VQAreaTrialView: {
    packageName: "VQArea",
    view: () => import("../../../module/VQArea/VQAreaTrialView").then((m) => m.VQAreaTrialView),
  },
  VQBigBangView: {
    packageName: "VQSlotExplore",
    // The big bang view belongs to the slot exploration package and folder, along with the three
    // VQSlotExplore entries near the end of the table.
    view: () => import("../../../module/VQSlotExplore/VQBigBangView").then((m) => m.VQBigBangView),
  },
  VQBigWorldCaveListView: {
    packageName: "VQDifeng",
    // The cave views are named after the big world but take both package and source from VQDifeng.
    // A change to the VQBigWorld package does not touch them.
    view: () =>
      import("../../../module/VQDifeng/view/VQBigWorldCaveListView").then(
        (m) => m.VQBigWorldCaveListView,
      ),
  },
  VQBigWorldCaveMainView: {
    packageName: "VQDifeng",
    module: 57,
    // This is the one entry on the VQDifeng package that sets a module. Even VQDifengView, which
    // shares the package's name, has none.
    view: () =>
      import("../../../module/VQDifeng/view/VQBigWorldCaveMainView").then(
        (m) => m.VQBigWorldCaveMainView,
      ),
  },
  VQBigWorldCaveView: {
    packageName: "VQDifeng",
    view: () =>
      import("../../../module/VQDifeng/view/VQBigWorldCaveView").then((m) => m.VQBigWorldCaveView),
  },
  VQBigWorldFriendTip: {
    packageName: "VQBigWorld",
    // The tip views in this group end in Tip, without View, in the key, the file and the export
    // alike.
    view: () =>
      import("../../../module/VQBigWorld/view/VQBigWorldFriendTip").then(
        (m) => m.VQBigWorldFriendTip,
      ),
  },
  VQBigWorldMapMainView: {
    packageName: "VQBigWorld",
    isHeavy: true,
    // isHeavy is set here and on no other entry in this table. The flag is stored as plain data
    // and does not change how the class is imported.
    view: () =>
      import("../../../module/VQBigWorld/view/VQBigWorldMapMainView").then(
        (m) => m.VQBigWorldMapMainView,
      ),
  },
  VQBigWorldMiniMapEvtListView: {
    packageName: "VQMain",
    // The event list is drawn from the VQMain package, although its class is in the VQBigWorld
    // folder with the other map views. It therefore depends on a package that no other entry in
    // this table uses.
    view: () =>
      import("../../../module/VQBigWorld/view/VQBigWorldMiniMapEvtListView").then(
        (m) => m.VQBigWorldMiniMapEvtListView,
      ),
  },
  VQBigWorldNormalTip: {
    packageName: "VQBigWorld",
    view: () =>
      import("../../../module/VQBigWorld/view/VQBigWorldNormalTip").then(
        (m) => m.VQBigWorldNormalTip,
      ),
  },
  VQBigWorldSacrificeTip: {
    packageName: "VQBigWorld",
    view: () =>
      import("../../../module/VQBigWorld/view/VQBigWorldSacrificeTip").then(
        (m) => m.VQBigWorldSacrificeTip,
      ),
  },
  VQBigWorldShopTip: {
    packageName: "VQFastBoomEventType",
    module: 34,
    // The shop tip stands apart from the other big world tips: its package is VQFastBoomEventType,
    // its source is in VQMain/boom/view, and it has module 34. The key is the only part it shares
    // with them.
    view: () =>
      import("../../../module/VQMain/boom/view/VQBigWorldShopTip").then((m) => m.VQBigWorldShopTip),
  },
  VQDiFengChestView: {
    packageName: "VQDifeng",
    // Keys and classes in this run are spelled DiFeng with a capital F, but the folder and package
    // are Difeng. Both spellings occur in the same path, and each has to be kept as it is.
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengChestView").then((m) => m.VQDiFengChestView),
  },
  VQDiFengDiscoverGouTouJinView: {
    packageName: "VQDifeng",
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengDiscoverGouTouJinView").then(
        (m) => m.VQDiFengDiscoverGouTouJinView,
      ),
  },
  VQDiFengDiscoveryEventsView: {
    packageName: "VQDifeng",
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengDiscoveryEventsView").then(
        (m) => m.VQDiFengDiscoveryEventsView,
      ),
  },
  VQDiFengEventView: {
    packageName: "VQDifeng",
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengEventView").then((m) => m.VQDiFengEventView),
  },
  VQDiFengFightView: {
    packageName: "VQDifeng",
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengFightView").then((m) => m.VQDiFengFightView),
  },
  VQDiFengFilterView: {
    packageName: "VQDifeng",
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengFilterView").then((m) => m.VQDiFengFilterView),
  },
  VQDiFengGhostMarketShopView: {
    packageName: "VQDifeng",
    // The ghost market and its shop are separate entries. The shop's key is the longer one, with
    // Shop before View, and loads its own module.
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengGhostMarketShopView").then(
        (m) => m.VQDiFengGhostMarketShopView,
      ),
  },
  VQDiFengGhostMarketView: {
    packageName: "VQDifeng",
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengGhostMarketView").then(
        (m) => m.VQDiFengGhostMarketView,
      ),
  },
  VQDiFengSelectArtifactView: {
    packageName: "VQDifeng",
    view: () =>
      import("../../../module/VQDifeng/view/VQDiFengSelectArtifactView").then(
        (m) => m.VQDiFengSelectArtifactView,
      ),
  },
  VQDifengView: {
    packageName: "VQDifeng",
    // Here the f is lower case in key, file and class, unlike the VQDiFeng entries above. Object
    // keys are case-sensitive, so VQDiFengView would not find this entry.
    view: () => import("../../../module/VQDifeng/view/VQDifengView").then((m) => m.VQDifengView),
  },
  VQDigTombIslandFuncTip: {
    packageName: "VQDigTomb",
    // The island has two tips, and the Func part of the name separates this one from the plain
    // island tip below. Each loads its own class.
    view: () =>
      import("../../../module/VQDigTomb/VQDigTombIslandFuncTip").then(
        (m) => m.VQDigTombIslandFuncTip,
      ),
  },
  VQDigTombIslandTip: {
    packageName: "VQDigTomb",
    view: () =>
      import("../../../module/VQDigTomb/VQDigTombIslandTip").then((m) => m.VQDigTombIslandTip),
  },
  VQDigTombView: {
    packageName: "VQDigTomb",
    view: () => import("../../../module/VQDigTomb/VQDigTombView").then((m) => m.VQDigTombView),
  },
  VQExploreChapterBoxView: {
    packageName: "VQExploreMap",
    // The chapter views use the VQExploreMap package, while their classes are in the VQMap folder.
    // VQMap is also a package name, used by the three map views further down, so folder and
    // package should not be mixed up.
    view: () =>
      import("../../../module/VQMap/VQExploreChapterBoxView").then(
        (m) => m.VQExploreChapterBoxView,
      ),
  },
  VQExploreChapterOKRView: {
    packageName: "VQExploreMap",
    view: () =>
      import("../../../module/VQMap/VQExploreChapterOKRView").then(
        (m) => m.VQExploreChapterOKRView,
      ),
  },
  VQExploreLandView: {
    packageName: "VQExploreMap",
    view: () => import("../../../module/VQMap/VQExploreLandView").then((m) => m.VQExploreLandView),
  },
  VQExploreLoadingView: {
    packageName: "VQExploreLoading",
    // The loading view has a package to itself, so in this table it shares no package with the
    // views around it.
    view: () =>
      import("../../../module/VQExploreLoading/VQExploreLoadingView").then(
        (m) => m.VQExploreLoadingView,
      ),
  },
  VQExploreMapView: {
    packageName: "VQExploreMap",
    view: () => import("../../../module/VQMap/VQExploreMapView").then((m) => m.VQExploreMapView),
  },
  VQExploreSideEventListView: {
    packageName: "VQBigWorld",
    // The side event list belongs to the VQBigWorld package, unlike the VQExploreSideFB entries
    // that follow and whose keys look alike.
    view: () =>
      import("../../../module/VQBigWorld/view/VQExploreSideEventListView").then(
        (m) => m.VQExploreSideEventListView,
      ),
  },
  VQExploreSideFBEditView: {
    packageName: "VQExploreSideFB",
    // The package is called VQExploreSideFB and the source folder VQExploreSideTower. The edit
    // view has no module, while the two views after it do.
    view: () =>
      import("../../../module/VQExploreSideTower/view/VQExploreSideFBEditView").then(
        (m) => m.VQExploreSideFBEditView,
      ),
  },
  VQExploreSideFBView: {
    packageName: "VQExploreSideFB",
    module: 56,
    // Module 56 is shared with VQExploreSideYTView, the next entry. A check by module number
    // treats both alike and cannot tell which view is meant.
    view: () =>
      import("../../../module/VQExploreSideTower/view/VQExploreSideFBView").then(
        (m) => m.VQExploreSideFBView,
      ),
  },
  VQExploreSideYTView: {
    packageName: "VQExploreSideFB",
    module: 56,
    view: () =>
      import("../../../module/VQExploreSideTower/view/VQExploreSideYTView").then(
        (m) => m.VQExploreSideYTView,
      ),
  },
  VQExploreBoss2View: {
    packageName: "VQMainBoss",
    // The VQMainBoss package serves four entries in this table, and their classes come from two
    // folders: VQExploreDifficult for three and VQExploreSquare for one.
    view: () =>
      import("../../../module/VQExploreDifficult/VQExploreBoss2View").then(
        (m) => m.VQExploreBoss2View,
      ),
  },
  VQExploreTriggeredBossLeaderView: {
    packageName: "VQMainBoss",
    // Leader is what separates this key from VQExploreTriggeredBossView. The two classes sit in
    // different folders, so one import path cannot be copied for the other.
    view: () =>
      import("../../../module/VQExploreDifficult/VQExploreTriggeredBossLeaderView").then(
        (m) => m.VQExploreTriggeredBossLeaderView,
      ),
  },
  VQExploreTriggeredBossView: {
    packageName: "VQMainBoss",
    // This is the boss view that comes from VQExploreSquare. It still needs the VQMainBoss
    // package, as the others do.
    view: () =>
      import("../../../module/VQExploreSquare/VQExploreTriggeredBossView").then(
        (m) => m.VQExploreTriggeredBossView,
      ),
  },
  VQGodIdolMainView: {
    packageName: "VQBigWorld",
    view: () =>
      import("../../../module/VQBigWorld/view/VQGodIdolMainView").then((m) => m.VQGodIdolMainView),
  },
  VQGodIdolSmallView: {
    packageName: "VQBigWorld",
    // The small and main idol views share package and folder but are loaded separately, so asking
    // for the small one does not make this table request the other.
    view: () =>
      import("../../../module/VQBigWorld/view/VQGodIdolSmallView").then(
        (m) => m.VQGodIdolSmallView,
      ),
  },
  VQHPMonsterExplore: {},
  VQJoinChapterView: {},
  VQLevelLayerView: {
    packageName: "VQLevelLayerView",
    module: 75,
    // The level views have their classes in the VQLadder folder. The ladder match and rank views
    // of the arena table are in VQLadderBattle, which is a different folder. Module 75 is on this
    // entry, VQLevelMainView and VQLevelView.
    view: () => import("../../../module/VQLadder/VQLevelLayerView").then((m) => m.VQLevelLayerView),
  },
  VQLevelMainView: {
    packageName: "VQLevelLayerView",
    module: 75,
    view: () => import("../../../module/VQLadder/VQLevelMainView").then((m) => m.VQLevelMainView),
  },
  VQLevelNewView: {
    packageName: "VQLevelLayerView",
    // VQLevelNewView is the one full level view here without module 75. Code that picks views by
    // that number therefore does not reach it.
    view: () => import("../../../module/VQLadder/VQLevelNewView").then((m) => m.VQLevelNewView),
  },
  VQLevelView: {
    packageName: "VQLevelLayerView",
    module: 75,
    view: () => import("../../../module/VQLadder/VQLevelView").then((m) => m.VQLevelView),
  },
  VQMainBossSelectView: {
    packageName: "VQMainBoss",
    view: () =>
      import("../../../module/VQExploreDifficult/VQMainBossSelectView").then(
        (m) => m.VQMainBossSelectView,
      ),
  },
  VQMapJumpView: {
    packageName: "VQMap",
    // For the three map views, package and folder are both VQMap. The chapter and land views above
    // share the folder only.
    view: () => import("../../../module/VQMap/VQMapJumpView").then((m) => m.VQMapJumpView),
  },
  VQMapView: {
    packageName: "VQMap",
    view: () => import("../../../module/VQMap/VQMapView").then((m) => m.VQMapView),
  },
  VQMapViewNew: {
    packageName: "VQMap",
    // VQMapView and VQMapViewNew exist side by side with separate modules, and the caller's key
    // decides which class is loaded. Removing one of them requires that no caller still uses its
    // key.
    view: () => import("../../../module/VQMap/VQMapViewNew").then((m) => m.VQMapViewNew),
  },
  VQNTreasureBetListView: {
    packageName: "VQNTreasureResult",
    // The bet list takes its UI from VQNTreasureResult, while the other three bet views use
    // VQNTreasureBet. All four have their classes in the VQNTreasure folder.
    view: () =>
      import("../../../module/VQNTreasure/VQNTreasureBetListView").then(
        (m) => m.VQNTreasureBetListView,
      ),
  },
  VQNTreasureBetMainView: {
    packageName: "VQNTreasureBet",
    view: () =>
      import("../../../module/VQNTreasure/VQNTreasureBetMainView").then(
        (m) => m.VQNTreasureBetMainView,
      ),
  },
  VQNTreasureBetRewardView: {
    packageName: "VQNTreasureBet",
    view: () =>
      import("../../../module/VQNTreasure/VQNTreasureBetRewardView").then(
        (m) => m.VQNTreasureBetRewardView,
      ),
  },
  VQNTreasureBetView: {
    packageName: "VQNTreasureBet",
    view: () =>
      import("../../../module/VQNTreasure/VQNTreasureBetView").then((m) => m.VQNTreasureBetView),
  },
  VQNTreasureDiscoveredViewKey: {
    packageName: "VQNTreasure",
    module: 77,
    // The key ends in ViewKey, but the file and the export end in View. The full key has to be
    // used for the lookup, and the shorter name for the import.
    view: () =>
      import("../../../module/VQNTreasure/VQNTreasureDiscoveredView").then(
        (m) => m.VQNTreasureDiscoveredView,
      ),
  },
  VQNewChapterView: {
    packageName: "VQExplore",
    overlay: true,
    // The only overlay in this table. It uses the VQExplore package with code from VQChapterShow,
    // the same pair as VQBossAppearView in the battle table, which does not set the flag.
    view: () =>
      import("../../../module/VQChapterShow/VQNewChapterView").then((m) => m.VQNewChapterView),
  },
  VQRelicsAreaExploreRewardView: {
    packageName: "VQRelicsExplore",
    // The name differs from VQRelicsAreaExploreView only by Reward, and both use the same package
    // and folder. Each key has its own loader.
    view: () =>
      import("../../../module/VQRelicsExplore/VQRelicsAreaExploreRewardView").then(
        (m) => m.VQRelicsAreaExploreRewardView,
      ),
  },
  VQRelicsAreaExploreView: {
    packageName: "VQRelicsExplore",
    view: () =>
      import("../../../module/VQRelicsExplore/VQRelicsAreaExploreView").then(
        (m) => m.VQRelicsAreaExploreView,
      ),
  },
  VQRelicsTreasureView: {
    packageName: "VQRelicsExplore",
    view: () =>
      import("../../../module/VQRelicsExplore/VQRelicsTreasureView").then(
        (m) => m.VQRelicsTreasureView,
      ),
  },
  VQRestrictAreaAchieveViewKey: {
    packageName: "VQRestrictArea",
    view: () =>
      import("../../../module/VQRestrictArea/VQRestrictAreaAchieveView").then(
        (m) => m.VQRestrictAreaAchieveView,
      ),
  },
  VQRestrictAreaMainViewKey: {
    packageName: "VQRestrictArea",
    module: 29,
    // As with the other two restricted area entries, Key is part of the key and not of the class
    // name. This one also sets module 29, which its two neighbours leave out.
    view: () =>
      import("../../../module/VQRestrictArea/VQRestrictAreaMainView").then(
        (m) => m.VQRestrictAreaMainView,
      ),
  },
  VQRestrictAreaShareMapViewKey: {
    packageName: "VQRestrictArea",
    view: () =>
      import("../../../module/VQRestrictArea/VQRestrictAreaShareMapView").then(
        (m) => m.VQRestrictAreaShareMapView,
      ),
  },
  VQSlotExploreAwardShowView: {
    packageName: "VQSlotExplore",
    // Calling this function again after a successful load gives the same class, because the module
    // system keeps the evaluated module. Repeated calls are therefore cheap and do not create a
    // second copy of its module state.
    view: () =>
      import("../../../module/VQSlotExplore/VQSlotExploreAwardShowView").then(
        (m) => m.VQSlotExploreAwardShowView,
      ),
  },
  VQSlotExploreRateView: {
    packageName: "VQSlotExplore",
    view: () =>
      import("../../../module/VQSlotExplore/VQSlotExploreRateView").then(
        (m) => m.VQSlotExploreRateView,
      ),
  },
  VQSlotExploreView: {
    packageName: "VQSlotExplore",
    view: () =>
      import("../../../module/VQSlotExplore/VQSlotExploreView").then((m) => m.VQSlotExploreView),
  },
  VQYTRankRewardView: {
    packageName: "VQExploreSideFB",
    // The rank and rank reward views use the VQExploreSideFB package like VQExploreSideYTView, but
    // have no module 56. They are listed away from that group, so a change to the package name has
    // to reach down to here as well.
    view: () =>
      import("../../../module/VQExploreSideTower/view/VQYTRankRewardView").then(
        (m) => m.VQYTRankRewardView,
      ),
  },
  VQYTRankView: {
    packageName: "VQExploreSideFB",
    view: () =>
      import("../../../module/VQExploreSideTower/view/VQYTRankView").then((m) => m.VQYTRankView),
  },
});
