import { insist } from "../../../../engine";
import { ExploreEventType, FunctionOpenType, PopupType } from "../../../message/enums";
import {
  ExploreDungeonStepC2GS,
  ExploreDungeonStepGS2C,
  ExploreGodidleRewardGS2C,
  ExploreIdleSideLvRewardGS2C,
  ExploreMapInfo,
  type ExploreSubLine,
  ExploreSubLineFinishC2GS,
  ExploreSubLineFinishGS2C,
} from "../../../message/game/ExploreMapMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { game } from "../../game";
import { askRecord, sendOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { tellLoadFailure } from "../../manager/FGUI/loadFailure";
import { single } from "../../single";
import {
  UpgradeconditionTbl,
  VQExploreEventSpecialTbl,
  VQExploreSideEventDixueTbl,
  VQExploreSideEventFightTbl,
  VQExploreSideEventMinigameTbl,
  VQExploreSideEventTbl,
  VQGodIdleRewardTbl,
  VQIdleSideLvTbl,
  type VQMainLevelTbl,
} from "../../tbl";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { PuzzleKind } from "../mini-games/rules";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { VQExploreDifficultMgr } from "../VQExploreDifficult/VQExploreDifficultMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { FGFightSideLine } from "./FGFightSideLine";
import {
  ExploreEvtStateEm,
  fittingPet,
  fullScore,
  idleGainsOf,
  idolProgress,
  landOf,
  reachedLands,
  sideLinesOf,
  stateOf,
} from "./rules";
import { gainWords } from "./gainWords";

const PUZZLE_VIEWS: Record<number, string | undefined> = {
  [PuzzleKind.Element]: "VQElementConnectView",
  [PuzzleKind.Boxes]: "VQSokobanView",
};

export type SubLineFinish = Partial<
  Pick<ExploreSubLineFinishC2GS, "subLineId" | "stage" | "itemId" | "friendUsernames">
>;

/** The reached lands and their side lines. The server decides every state. */
export class VQBigWorldMapMgr {
  static get ins(): VQBigWorldMapMgr {
    return single(VQBigWorldMapMgr);
  }

  /** The land that the big world's screens show; cracks, side towers and the camp read it too. */
  curSelectMapId = 0;
  /** What the last update of a known land has added, until the map has revealed it. */
  newSubLineIds: ExploreSubLine[] | null = null;
  newFinishEvtId = 0;
  /** Booked already, but not yet shown. */
  newFinishReward: InventoryAddGS2C[] | null = null;
  bigWorldMainViewPanelX = 0;
  bigWorldMainViewPanelY = 0;
  isReopenBigWorldMainView = false;
  /** By land, the side line at which the player's head has last stood. */
  readonly headStops = new Map<number, number>();

  private curDungeonId = 0;
  private isMapOpen = false;

  init(): void {
    GSMIns.onRecord(ExploreMapInfo, this, this.onMapInfo)
      .onRecord(ExploreIdleSideLvRewardGS2C, this, this.onIdleSideLvReward)
      .onRecord(ExploreGodidleRewardGS2C, this, this.onGodidleReward)
      .onRecord(ExploreSubLineFinishGS2C, this, this.onSubLineFinish)
      .onRecord(ExploreDungeonStepGS2C, this, this.onDungeonStep);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onOpenClosePanel);
    E.ins.on(EventName.VQ_BIG_WORLD_MAP_VIEW_OPEN_BY_HUO_SHOP, this, this.openAtKind);
  }

  getMapDataByMapId(mapId: number): ExploreMapInfo | undefined {
    return landOf(DC.selfVo, mapId);
  }

  getCurMaxMapId(): number | undefined {
    return reachedLands(DC.selfVo).at(-1);
  }

  /** The land's open side lines, in the table's order. */
  getActiveEvts(mapId: number): VQExploreSideEventTbl[] {
    const land = this.getMapDataByMapId(mapId);
    return sideLinesOf(mapId).filter(({ id }) => stateOf(land, id) === ExploreEvtStateEm.Active);
  }

  /** The point at which a dungeon's side line stands; 0 for one that is not open. */
  getStageOf(subLineId: number): number {
    return this.findSubLine(subLineId)?.stage ?? 0;
  }

  getCurBigWorldChapterCanFightMainRecordId(): number {
    return (
      VQExploreEventSpecialTbl.getCfg(this.getStageOf(this.curDungeonId))?.mainLevelRecord ?? 0
    );
  }

  getCurBigWorldChapterCanFightMainLevelCFG(): VQMainLevelTbl | null {
    const id = this.getCurBigWorldChapterCanFightMainRecordId();
    return VQExploreDifficultMgr.ins.getMainLevelCFGByCFGIdAndDiff(id, 0) ?? null;
  }

  getReceiveRewardIdsByMapId(mapId: number): number[] {
    return claimedIdols().filter((id) => VQIdleSideLvTbl.getCfg(id)?.geologyId === mapId);
  }

  getCanGetRewardIdNumByMapId(mapId: number): number {
    const woken = UpgradeconditionTbl.getSideArr(DC.selfVo, mapId);
    return woken.filter((id) => !claimedIdols().includes(id)).length;
  }

  getIdolProgress(mapId: number): [reached: number, total: number] {
    return idolProgress(DC.selfVo, mapId);
  }

  getGeoScore(geoId: number): number {
    return fullScore(geoId);
  }

  /** Of the selected land, open or finished. */
  checkHasEvtByType(type: ExploreEventType): boolean {
    const land = this.getMapDataByMapId(this.curSelectMapId);
    return sideLinesOf(this.curSelectMapId).some(
      (row) => row.exploreSideType === type && stateOf(land, row.id) !== ExploreEvtStateEm.None,
    );
  }

  checkCaveCanDig(): boolean {
    const lands = DC.selfVo.exploreMapUserData.exploreMapList;
    return lands.some((land) => this.checkCaveCanDigByMapId(land.exploreMapId));
  }

  /** Its crack is not dug out, and the player can pay for a hit. */
  checkCaveCanDigByMapId(mapId: number): boolean {
    const cost = VQExploreSideEventDixueTbl.getCFGByMapId(mapId)?.consum;
    const canPay = !!cost && DC.chkItemCostEnough(cost, false);
    return canPay && (game.VQDifengCtr?.ins.canDig(mapId) ?? false);
  }

  /** `onFailed` runs on a refusal, with its reason, and on a cut line. */
  sendExploreSubLineFinishMsg(data: SubLineFinish, onFailed?: (error?: string) => unknown): void {
    const given = Object.entries(data).filter(([, value]) => value);
    const request = ExploreSubLineFinishC2GS.with(Object.fromEntries(given));
    askRecord(this, request, { answer: ExploreSubLineFinishGS2C, onFailed });
  }

  /** Once heard to its end a talk counts, also when the line is cut just then. */
  finishTalk(subLineId: number): void {
    this.sendExploreSubLineFinishMsg({ subLineId }, (refusal) => {
      if (refusal) return;
      E.ins.once(EventName.INIT_SELFSETOVER, this, () => {
        if (this.findSubLine(subLineId)) this.finishTalk(subLineId);
      });
    });
  }

  sendExploreDungeonStepMsg(): void {
    const line = this.findSubLine(this.curDungeonId);
    if (!line) return;
    const { subLineId, stage } = line;
    sendOnce(ExploreDungeonStepC2GS.with({ subLineId, stage }));
  }

  /** Starts the fight of a dungeon's point; `VQ_FIGHT_OVER` tells its end. */
  goExploreMapRoundBattle(mainLevelId: number): FGFightSideLine {
    const level = this.getCurBigWorldChapterCanFightMainLevelCFG()?.id ?? mainLevelId;
    const fight = new FGFightSideLine(this.curDungeonId, level);
    fight.isActiveOpen = false;
    VQServerCombatMgr2.ins.begin(fight);
    return fight;
  }

  goMapByEvtId(evtId: number): void {
    const row = VQExploreSideEventTbl.getCfg(evtId);
    if (row && this.findSubLine(evtId)) this.openBigWorldMapView(row.geologyId, `${evtId}`, true);
  }

  /** `goEvtGuid` is a side line or a quick-spend event to walk to; with `isPop` its tip opens there. */
  openBigWorldMapView(mapId = 0, goEvtGuid = "", isPop = false): void {
    const land = mapId || this.getCurMaxMapId();
    if (!land) return;
    this.curSelectMapId = land;
    const view = UINameConst.VQBigWorldMapMainView;
    // Closed and made anew, an open map would let the main screen be seen and tapped meanwhile.
    if (FGUIManager.ins.getActivePanel(view.uiName)) this.refreshRewardDataByLastReward();
    FGUIManager.ins.show(view, [goEvtGuid, isPop]);
  }

  /** Brings the main screen's controls back. The stage is never deaf meanwhile. */
  closeBigWorldMapView(): void {
    E.ins.event(EventName.VQ_MAIN_VIEW_ASKED, { comesBack: true });
  }

  refreshRewardDataByLastReward(): void {
    const rewards = this.newFinishReward ?? [];
    this.newFinishReward = [];
    if (rewards.length > 0) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, rewards]);
  }

  /** Away from the map, the popup queue shows the rewards of the last line and then its story. */
  tellFinish(): void {
    this.refreshRewardDataByLastReward();
    const row = VQExploreSideEventTbl.getCfg(this.newFinishEvtId);
    this.newFinishEvtId = 0;
    if (row?.dialog) E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, row.dialog]);
  }

  /** Carries out a side line. `friendUsernames` are the helpers of an element contest. */
  evtGoGoGo(evtId: number, isOpenFromBigWorld: boolean, friendUsernames: string[] = []): void {
    const row = VQExploreSideEventTbl.getCfg(evtId);
    if (!row || !this.findSubLine(evtId)) return;
    const { geologyId: land, exploreSideEventId: id } = row;
    this.curSelectMapId = land;
    switch (row.exploreSideType) {
      case ExploreEventType.Dialogue:
        // The map tells the story, and reports its end.
        if (!isOpenFromBigWorld || !this.isMapOpen) return this.goMapByEvtId(evtId);
        return void E.ins.event(EventName.VQ_BIG_WORLD_MAP_TALK, [evtId]);
      case ExploreEventType.Shop:
        return JumpView.openNamed(UINameConst.VQExploreSideEventShopView.uiName, land);
      case ExploreEventType.Dixue:
        return JumpView.openNamed(UINameConst.VQBigWorldCaveMainView.uiName, [land]);
      case ExploreEventType.MonsterReward:
        // The map may know a board before the camp has one.
        if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.DailyWanted, true)) return;
        return JumpView.openNamed(UINameConst.VQDailyWantedView.uiName, land);
      case ExploreEventType.Roulette:
        return JumpView.openNamed(UINameConst.VQTurntable2View.uiName, [land, evtId]);
      case ExploreEventType.Minigame: {
        const kind = VQExploreSideEventMinigameTbl.getCfg(id)?.type ?? PuzzleKind.Element;
        const view = PUZZLE_VIEWS[kind];
        if (view) return JumpView.openNamed(view, evtId);
        return void FGUIManager.ins
          .awaitLoad(insist(() => import("../waterpipe/WaterPipeCtrl")))
          .then(
            ({ WaterPipeCtrl }) => WaterPipeCtrl.ins.openForSideLine(evtId),
            () => tellLoadFailure(UINameConst.Dianlu),
          );
      }
      case ExploreEventType.Fight: {
        const level = VQExploreSideEventFightTbl.getCfg(id)?.mainLevelId ?? 0;
        return void VQServerCombatMgr2.ins.begin(new FGFightSideLine(evtId, level));
      }
      case ExploreEventType.Room:
        return this.enterDungeon(evtId);
      case ExploreEventType.Pet:
        return this.sendExploreSubLineFinishMsg({
          subLineId: evtId,
          itemId: fittingPet(DC.selfVo, row),
        });
      default:
        this.sendExploreSubLineFinishMsg({ subLineId: evtId, friendUsernames });
    }
  }

  private enterDungeon(evtId: number): void {
    this.curDungeonId = evtId;
    JumpView.enterScene(() => game.FakeTricksMgr?.ins.enterBigWorldTinyMap(evtId));
  }

  private findSubLine(id: number): ExploreSubLine | undefined {
    const land = this.getMapDataByMapId(VQExploreSideEventTbl.getCfg(id)?.geologyId ?? 0);
    return land?.subLineArr.find((line) => line.subLineId === id);
  }

  private openAtKind(mapId: number, type: ExploreEventType): void {
    const line = this.getActiveEvts(mapId).find(isOfKind(type));
    this.openBigWorldMapView(mapId, line ? `${line.id}` : "", true);
  }

  private onOpenClosePanel(opens: boolean, uiName: string): void {
    if (uiName === UINameConst.VQBigWorldMapMainView.uiName) this.isMapOpen = opens;
  }

  private onMapInfo(msg: ExploreMapInfo): void {
    const land = this.getMapDataByMapId(msg.exploreMapId);
    if (!land) {
      DC.selfVo.exploreMapUserData.exploreMapList.push(msg.copyOne());
      return void E.ins.event(EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE, []);
    }
    const known = new Set(land.subLineArr.map((line) => line.subLineId));
    const added = msg.subLineArr
      .filter((line) => !known.has(line.subLineId))
      .map((line) => line.copyOne());
    this.newSubLineIds = added;
    land.copydata(msg);
    E.ins.event(EventName.VQ_FAST_BOOM_COST_HINT);
    E.ins.event(EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE, [added]);
  }

  private onIdleSideLvReward({ rewardId }: ExploreIdleSideLvRewardGS2C): void {
    if (claimedIdols().includes(rewardId)) return;
    claimedIdols().push(rewardId);
    E.ins.event(EventName.VQ_BIG_WORLD_IDOL_GET_REWARD, [rewardId]);
  }

  private onGodidleReward({ rewardId, newProgress, reward }: ExploreGodidleRewardGS2C): void {
    const land = this.getMapDataByMapId(VQGodIdleRewardTbl.getCfg(rewardId)?.mapId ?? 0);
    if (land) land.godidleRewardProgress = newProgress;
    E.ins.event(EventName.VQ_BIG_WORLD_GODIDLE_PROGRESS_GET_REWARD);
    const inv = new InventoryAddGS2C().copydata(reward.at(0));
    DC.addInventoryToC(inv);
    E.ins.event(EventName.START_POPUP, [PopupType.Settlement, inv]);
  }

  /** The land's record has come ahead of it, with the line among the finished. */
  private onSubLineFinish({ subLineId, reward }: ExploreSubLineFinishGS2C): void {
    // On a slow line the one before it may not have been told yet.
    this.tellFinish();
    this.newFinishEvtId = subLineId;
    this.newFinishReward = reward.map((inv) => inv.copyOne());
    for (const inv of reward) DC.addInventoryToC(inv.copyOne());
    const row = VQExploreSideEventTbl.getCfg(subLineId);
    DialogCtrl.ins.owe(row?.dialog ?? 0);
    const gains = row ? idleGainsOf(row) : [];
    if (gains.length > 0) FloatEffect.upItems(gainWords(gains));
    E.ins.event(EventName.VQ_BIG_WORLD_MAP_EVT_FINISH);
    if (!this.isMapOpen) this.tellFinish();
  }

  private onDungeonStep({ subLineId, stage, reward }: ExploreDungeonStepGS2C): void {
    const line = this.findSubLine(subLineId);
    if (line) line.stage = stage;
    for (const inv of reward) {
      DC.addInventoryToC(inv.copyOne());
      DC.floatInv2(inv.copyOne());
    }
    game.VQAutoExploreMgr?.ins.checkAutoExplore();
  }
}

const claimedIdols = (): number[] => DC.selfVo.exploreMapUserData.idleSideLvRewardIds;

const isOfKind = (type: ExploreEventType) => (row: VQExploreSideEventTbl) =>
  row.exploreSideType === type;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE]: [added?: ExploreSubLine[]];
    [EventName.VQ_BIG_WORLD_IDOL_GET_REWARD]: [rewardId: number];
    [EventName.VQ_BIG_WORLD_MAP_TALK]: [subLineId: number];
    [EventName.VQ_BIG_WORLD_MAP_VIEW_OPEN_BY_HUO_SHOP]: [mapId: number, type: ExploreEventType];
  }
}
