/** What `npm run bench -- phone` opens over the main screen of a seasoned player. A screen joins with a line. */
import { grid, Skeleton, textsOnScreen, type UIComponent } from "../../engine";
import { eCmdType } from "../message/commands";
import { PopupType } from "../message/enums";
import { icon } from "../res/ui/VQCommon";
import { fightTrials } from "../src/debug/fightTrials";
import { sampleRecovery, sampleRewards } from "../src/debug/samples";
import { ask } from "../src/manager/ask";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { firstPageOf } from "../src/manager/FGUI/firstPages";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { abortFight, GMgr } from "../src/module/combat/fightFlow";
import { isUnderWay } from "../src/module/VQAncientTomb/rules";
import { VQGuideSimpleDialog } from "../src/module/VQNoviceGuide/executor/VQGuideSimpleDialog";
import { VQBigWorldMapMgr } from "../src/module/VQBigWorld/VQBigWorldMapMgr";
import { enter, entrances } from "../src/module/VQGuild/entrances";
import { PetMgr } from "../src/module/VQPet/PetMgr";
import { JumpView } from "../src/module/jump/JumpView";
import { VQItemTbl, VQNoviceGuideTbl, VQSkinTbl } from "../src/tbl";
import { VQ_Drop_ICON_URL, VQResUrlEm } from "../src/VQDefines";

export interface Opening {
  /** A window must be whole within 0.6 s, a scene within 1.2 s. */
  kind: "window" | "scene";
  /** What is no view can be put on the sheet. It is called twice, and must work both times. */
  open(sheet: UIComponent): unknown;
  /** From then on only its pictures are waited for. */
  isThere(): unknown;
  /** For what does not end when its views are closed. */
  close?(): unknown;
}

export const openings: Record<string, Opening> = {
  reward: showing("window", "恭喜获得", () => popUp(PopupType.Settlement, sampleRewards(7))),
  story: firstStory(),
  recovery: view("window", UINameConst.VQPlayResRecoveryView, sampleRecovery),
  petBag: view("window", UINameConst.VQPetBagView),
  petDetail: showing("window", "消耗", () => PetMgr.openPetDescView(PetMgr.getAllPets()[0].id)),
  equipment: view("window", UINameConst.VQEquipMainView, () => 0),
  bigWorld: showing("scene", "大世界", () => VQBigWorldMapMgr.ins.openBigWorldMapView(1)),
  chat: view("window", UINameConst.VQChatView, () => 0),
  fight: {
    kind: "scene",
    open: () => fightTrials.势均力敌(),
    isThere: () => GMgr.world?.player.isReady && GMgr.world.player.root.visible,
    close: () => abortFight(),
  },
  campSite: {
    ...view("scene", UINameConst.VQMainCampsiteView),
    // A page of the main screen, which is left only for another one.
    close: () => FGUIManager.ins.closePanel(UINameConst.VQMainCampsiteView.uiName),
  },
  bag: view("window", UINameConst.VQBagMainView),
  level: view("window", UINameConst.VQLevelMainView),
  chapterMap: view("scene", UINameConst.VQMapViewNew),
  treasurePot: view("window", UINameConst.VQSlotExploreView),
  lanterns: view("scene", UINameConst.VQElementConnectView, () => 1207),
  idleReward: view("window", UINameConst.VQIdleRewardView),
  dogHome: view("scene", UINameConst.VQDogHouseView),
  partners: view("scene", UINameConst.VQFriendshipView),
  dogRoad: view("scene", UINameConst.PartnerMainView, () => 0),
  calling: view("scene", UINameConst.VQTreasureLotteryMainView, () => 0),
  soulLamp: view("window", UINameConst.VQHQHLFormView, () => 5201),
  travel: view("window", UINameConst.TravelView, () => 0),
  treasureDig: view("scene", UINameConst.VQWaBaoView, () => 1),
  pipes: view("scene", UINameConst.Dianlu, () => 22),
  forbiddenLand: view("scene", UINameConst.ExpeditionMainView),
  collectibles: view("window", UINameConst.VQCollectionMainView),
  spirits: view("window", UINameConst.VQLingBaoMainView),
  titleTrial: view("window", UINameConst.VQLevelTrialCurrentView),
  idleExp: view("window", UINameConst.VQHangUpExpView),
  guild: target("scene", 1232, UINameConst.VQGuildNewMainView),
  petTower: target("scene", 1242, UINameConst.VQPetTowerView),
  earthCracks: view("scene", UINameConst.VQBigWorldCaveMainView),
  teamPlay: view("window", UINameConst.VQTeamPlayMainView),
  formation: view("window", UINameConst.VQFormationView),
  dailyLevel: target("window", 1248, UINameConst.VQDailyLevelChallengeView),
  guildHelp: ofGuild("window", UINameConst.VQGuildHelpMainView),
  guildRiver: view("scene", UINameConst.VQGuildGVGView),
  guildMirage: target("scene", 1259, UINameConst.VQGuildMirageView2),
  battlePass: target("window", 4901, UINameConst.VQSeasonBattlePassView),
  friendSearch: view("window", UINameConst.VQFriendManagerView),
  labyrinth: target("scene", 1243, UINameConst.VQRogueLabyrinthView),
  stoneAuction: view("scene", UINameConst.VQGambleStoneAuctionMainView),
  tomb: target("scene", 1244, UINameConst.VQAncientTombView),
  tombLayer: {
    kind: "scene",
    open: enterTomb,
    isThere: () => isOpen(UINameConst.VQAncientTombSceneView),
  },
  ranking: view("scene", UINameConst.VQRankListView),
  fortyIcons: { kind: "window", open: fortyIcons, isThere: () => true },
  twelveFigures: { kind: "scene", open: twelveFigures, isThere: () => true },
};

function view(kind: Opening["kind"], info: UIInfo, args?: () => unknown): Opening {
  return {
    kind,
    open: () => FGUIManager.ins.createOrOpenPanel2(info, { args: args?.() }),
    isThere: () => isOpen(info),
  };
}

/** What a jump leads to, which may open more than the view. */
function target(kind: Opening["kind"], id: number, info: UIInfo): Opening {
  return {
    kind,
    open: () => JumpView.jump(id),
    isThere: () => isOpen(info),
  };
}

/** By its entrance on the guild's page. */
function ofGuild(kind: Opening["kind"], info: UIInfo): Opening {
  return {
    kind,
    open: () => enter(entrances.find((entrance) => entrance.view === info)!),
    isThere: () => isOpen(info),
  };
}

/** With the page on which it opens, which comes a little later. */
function isOpen(info: UIInfo): boolean {
  const view = FGUIManager.ins.getActivePanel(info.uiName);
  const { m_loadPos } = (view?.ui ?? {}) as { m_loadPos?: UIComponent };
  return view !== undefined && (!firstPageOf(info) || !m_loadPos || m_loadPos.numChildren > 0);
}

/** Whatever is there once a text is on the screen. */
function showing(kind: Opening["kind"], text: string, open: Opening["open"]): Opening {
  return { kind, open, isThere: () => textsOnScreen().includes(text) };
}

/** For a torch, which `SEASONED_GUEST` has. The run that has begun goes on at the next call. */
function enterTomb(): void {
  const goOn = () => FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAncientTombSceneView);
  if (isUnderWay(DC.tombData)) goOn();
  else ask(DC, eCmdType.enterTomb, { value: [1, 1] }, goOn);
}

/** It has a picture of its own, which hides the main screen. */
function firstStory(): Opening {
  let guide: VQGuideSimpleDialog;
  return {
    kind: "window",
    open() {
      guide = new VQGuideSimpleDialog();
      guide.guideConfig = VQNoviceGuideTbl.getAllCfg().find((row) => row.dialog_bg)!;
      guide.showDialog(); // whether he is busy or not
      guide.execute();
    },
    isThere: () => isOpen(UINameConst.VQDialogView),
    close: () => guide.exit(),
  };
}

function popUp(type: PopupType, data: unknown): void {
  E.ins.event(EventName.START_POPUP, [type, data]);
}

function fortyIcons(sheet: UIComponent): void {
  const names = [...new Set(VQItemTbl.getAllCfg().map((row) => row.icon))].slice(0, 40);
  const cells = sheet.addChild(grid({ columns: 6, gap: 20 }, {}).create());
  for (const name of names) cells.addChild(icon(`${VQ_Drop_ICON_URL}${name}.png`, 140).create());
}

/** With ten effects. */
function twelveFigures(sheet: UIComponent): void {
  const skins = [...new Set(VQSkinTbl.getAllCfg().map((row) => row.res))];
  const some = (folder: string, count: number) =>
    skins.filter((res) => res.startsWith(folder)).slice(0, count);
  const figures = [
    ...some("hero", 1),
    ...some("pet", 5),
    ...some("monster", 5),
    ...some("boss", 1),
  ];
  const effects = ["fire", "ice"].flatMap((element) =>
    ["burst", "slash", "ring", "rain", "bolt"].map((kind) => `${element}_${kind}`),
  );
  const play = (url: string, animation: string, at: number) =>
    sheet
      .addChild(new Skeleton(url))
      .setXY(180 + (at % 4) * 240, 700 + (at >> 2) * 300)
      .play(animation, true);
  figures.forEach((res, at) => play(VQResUrlEm.skillBaseUrl + res, "idle_a", at));
  effects.forEach((name, at) => play(VQResUrlEm.combatVFX + name, "a", at));
}
