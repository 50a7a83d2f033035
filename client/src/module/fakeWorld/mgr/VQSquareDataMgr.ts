import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  eTeamtype,
  ExploreType,
  PopupType,
  squareEventEnum,
} from "../../../../message/enums";
import { fromJson } from "../../../../message/json";
import type { squareData, squareEvent } from "../../../../message/vq/playModeData";
import { game } from "../../../game";
import { ask } from "../../../manager/ask";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import {
  VQDialogGroupTbl,
  VQExploreAFKRoomTbl,
  VQExploreBossListTbl,
  VQExploreChapterTbl,
  VqExplorTriggeredBossTbl,
} from "../../../tbl";
import { BGFightSquareBoss, FGFightSquareBoss } from "../../combat/manager/FGFightSquareBoss";
import { VQServerCombatMgr2 } from "../../combat/manager/server-combat-2";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { DialogCtrl } from "../../VQDialog/DialogCtrl";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { firstEventOf } from "../../VQLevel/rules";
import { Stories } from "../script/Stories";

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_EXPLORE_SQUARE_EVT_POS_CHANGED]: [event: squareEvent];
  }
}

export const BOSS_FIGHT_RUNS = "首领挑战中";
const MET_BOSSES = [CustomIndexEm.VQExploreFightBoss, CustomKey.VQFightBossArrId] as const;
/** The count of explorations at which a respite ends. */
const RESPITE_END = [CustomIndexEm.VQExploreFightBoss, CustomKey.VQBossRespiteEnd] as const;
/** Enough to find a better piece or two. */
const RESPITE = 10;

type DoneReply = Pick<Granted<eCmdType.squareEventOver>, "value1">;
type FightInfo = { type: number };

export const isBossEvent = ({ type }: squareEvent): boolean => type === squareEventEnum.boos;

/** The square at a chapter's end, as the server has it: its events, its bosses, and the requests about them. */
export class VQSquareDataMgr {
  static get ins(): VQSquareDataMgr {
    return single(VQSquareDataMgr);
  }

  /** The event that was picked last. */
  exeEvtGuid = "";

  private _squareData: squareData | null = null;
  private _roomId = 0;
  /** The event whose report waits for its reply. */
  private _waitRequestGuid: string | null = null;
  private _bgFightinfo: FightInfo | null = null;
  private _specialBossDeltMsg: DoneReply | null = null;
  /** The last words of the boss who is being fought. */
  private _bossListDialogId: number | null = null;

  constructor() {
    GSMIns.onGranted(eCmdType.squareData, this, this.onSquareDataCBHandler)
      .onGranted(eCmdType.squareEventPoi, this, this.onSquareEvtPosCBHandler)
      .onGranted(eCmdType.squareEventOver, this, this.onSquareEvtOverCBHandler);
    E.ins
      .on(EventName.VQ_EXPLORE_DATA_RECEIVED, this, this.forgetOtherSquare)
      .on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onStoryEnd)
      .on(EventName.VQ_BG_FIGHT_BEGIN, this, this.onBgFightBegin)
      .on(EventName.VQ_BG_FIGHT_END, this, this.onBgFightEnd)
      .on(EventName.VQ_BG_FIGHT_REMOVE, this, this.onSquareBossBgFightEnd)
      .on(EventName.VQ_FG_FIGHT_BEGIN, this, this.onSquareBossBgFightEnd);
  }

  get squareData(): squareData | null {
    return this._squareData;
  }

  get roomId(): number {
    return this._roomId;
  }

  get bgFightInfo(): FightInfo | null {
    return this._bgFightinfo;
  }

  get _isSendingMsg(): boolean {
    return this._waitRequestGuid !== null;
  }

  /** The square at the end of the current chapter; 0 for none. */
  get squareId(): number {
    return LevelMgr.getCurChapter()?.afkExploreRoomGroup?.[0] ?? 0;
  }

  get isInSquare(): boolean {
    return !!this._squareData && this.squareId > 0 && this.squareId === this._roomId;
  }

  /** In the server's order. */
  get events(): squareEvent[] {
    return Object.values(this._squareData?.event ?? {}).filter(Boolean);
  }

  /** How many explorations a boss still leaves to one who has lost to him, or has put him off. */
  get respite(): number {
    return Math.max(0, (DC.getCustomData<number>(...RESPITE_END) ?? 0) - explorations());
  }

  /** The boss who can be fought has words for the player, who is there and looks elsewhere. */
  get bossAwaitsPlayer(): boolean {
    const boss = VqExplorTriggeredBossTbl.getCfg(this.getCanFightBoss()?.id ?? 0);
    return !!(boss?.frontDialogId ?? boss?.afterDialogId) && Stories.ins.waitsForHim();
  }

  getCurAreaIndex(): number {
    return this._squareData?.quyu ?? 0;
  }

  getNextEvt(): squareEvent | undefined {
    const next = this.events.find((event) => !(isBossEvent(event) && event.activate));
    this.exeEvtGuid = next?.guid ?? "";
    return next;
  }

  getBossEvt(): squareEvent | undefined {
    return lowest(this.events.filter(isBossEvent));
  }

  getCanFightBoss(): squareEvent | undefined {
    return lowest(this.getCanFightBossArr());
  }

  getCanFightBossCount(): number {
    return this.getCanFightBossArr().length;
  }

  getCanFightBossArr(): squareEvent[] {
    return this.events.filter((event) => isBossEvent(event) && event.activate);
  }

  /** All bosses of the square are beaten, and the chapter's is not: the last square of all goes on after him. */
  checkCanFightChapterBoss(): boolean {
    if (!this._squareData) return false;
    const { roomId, killBossNum } = this._squareData;
    const chapterId = VQExploreChapterTbl.getChapterIdByAfkId(roomId);
    if (!chapterId || chapterId !== LevelMgr.getCurExploreChapterId()) return false;
    const boss = firstEventOf(LevelMgr.getCurChapter()?.nextChapter ?? 0);
    if (LevelMgr.getExploreChapterData().maxBossId >= boss) return false;
    return killBossNum >= VQExploreBossListTbl.getCfgsByRoomId(roomId).length;
  }

  checkCanFightBigOrTinyBoss(): boolean {
    return !!this.getBossEvt()?.activate || this.checkCanFightChapterBoss();
  }

  /** A boss stands in the way of the next event. */
  isBarred(): boolean {
    return !this.respite && this.checkCanFightBigOrTinyBoss();
  }

  giveRespite(): void {
    DC.setCustomData(...RESPITE_END, explorations() + RESPITE);
    this.checkBossAppearanceState();
  }

  /** `onEnd` runs when the record is there, or will not come. */
  sendSquareDataGetMsg(roomId: number, onEnd?: () => void): void {
    if (roomId === this._roomId) return onEnd?.();
    this._squareData = null;
    if (!VQExploreAFKRoomTbl.getCfg(roomId)) return onEnd?.();
    this._roomId = roomId;
    this.sendSquareDataGetSendMsg(roomId, onEnd);
  }

  sendSquareDataGetSendMsg(roomId: number, onEnd?: () => void): void {
    ask(this, eCmdType.squareData, { value: [roomId], parallel: true, onFailed: onEnd }, onEnd);
  }

  sendSquareEvtPosChangeMsg(guid: string, x: number, y: number): void {
    if (!this._squareData?.event[guid]) return;
    ask(this, eCmdType.squareEventPoi, { value: [x, y], strvalue: [guid], parallel: true });
  }

  /** True when the report goes out; `VQ_EXPLORE_REPORT_END` then follows. */
  sendSquareEvtDoneMsg(guid: string): boolean {
    if (this._isSendingMsg || !this._squareData?.event[guid]) return false;
    this._waitRequestGuid = guid;
    const end = (isTaken: boolean, isLost = false) => {
      if (this._waitRequestGuid === guid) this._waitRequestGuid = null;
      E.ins.event(EventName.VQ_EXPLORE_REPORT_END, [isTaken, isLost]);
    };
    const onFailed = (error?: string) => end(false, error === undefined);
    const strvalue: [string, "auto"?] = VQAutoExploreMgr.ins.isOpen ? [guid, "auto"] : [guid];
    const request = { strvalue, parallel: true, onFailed };
    return ask(this, eCmdType.squareEventOver, request, () => end(true));
  }

  sendSquareEvtDoneMsgOnBackGround(): void {
    if (this._bgFightinfo) return;
    if (this.isBarred()) return this.fightBossUnseen();
    const next = this.getNextEvt();
    if (next) this.sendSquareEvtDoneMsg(next.guid);
  }

  /** The boss who can be fought: one of the square's, or after them the chapter's. */
  goFightBoss(): void {
    if (this.getCanFightBoss()) this.goFightSquareBoss();
    else LevelMgr.enterBossChapter();
  }

  goFightSquareBoss(): void {
    if (this._bgFightinfo) return FloatEffect.upItems(BOSS_FIGHT_RUNS);
    // His fight is still loading.
    if (VQServerCombatMgr2.ins.isFighting(eTeamtype.squareBoss)) return;
    const boss = VqExplorTriggeredBossTbl.getCfg(this.getCanFightBoss()?.id ?? 0);
    if (!boss) return;
    // He is still on his way out, and has his say first.
    const isNew = !this.getViewFightBossArr().includes(boss.id);
    if (isNew && game.FakePlaySquareMgr?.ins.putOffFight()) return;
    // Auto exploration must not walk on behind his back.
    if (this.respite) DC.setCustomData(...RESPITE_END, 0);
    const onFight = (isSeen: boolean) => this.beginFight(isSeen);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreTriggeredBossView, {
      args: { boss, onFight },
    });
  }

  /** For auto exploration, while the player is elsewhere. */
  fightBossUnseen(): void {
    const { uiName } = UINameConst.VQExploreTriggeredBossView;
    if (!FGUIManager.ins.getActivePanel(uiName) && !this.bossAwaitsPlayer) this.beginFight(false);
  }

  showBossAfterDieDialog(): void {
    if (this._bossListDialogId) this.showSomeDialog(this._bossListDialogId);
    this._bossListDialogId = null;
  }

  showSomeDialog(id: number): void {
    if (!VQDialogGroupTbl.getCfg(id)) return console.error(`VQDialogGroup has no row ${id}`);
    DialogCtrl.ins.owe(id);
    if (DialogCtrl.ins.comesInTurn(id)) return;
    // Below his windows: he may have been fought in the background, and the story goes on by itself.
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, [id, true, true, false]]);
  }

  guideWaitDance(): void {
    E.ins.event(EventName.NOVICE_GUIDE_SQUARE_PLAY);
  }

  deleteEvt(guid: string): void {
    if (this.events.length === 0) console.log("errorEvt");
    else delete this._squareData?.event[guid];
  }

  /** The bosses who have introduced themselves. */
  getViewFightBossArr(): number[] {
    return DC.getCustomData<number[]>(...MET_BOSSES) ?? [];
  }

  setViewFightBoss(bossid: number): void {
    const met = this.getViewFightBossArr();
    if (!met.includes(bossid)) DC.setCustomData(...MET_BOSSES, [...met, bossid]);
  }

  checkBossAppearanceState(): void {
    E.ins.event(EventName.VQ_EXPLORE_SQUARE_BOSS_APPEAR);
  }

  checkShowBossBtn(): void {
    E.ins.event(EventName.VQ_MAIN_VIEW_ASKED, { showsBoss: true });
  }

  onSquareEvtPosCBHandler({ value1, value2 }: Granted<eCmdType.squareEventPoi>): void {
    const event = this._squareData?.event[value1[1]];
    if (!event) return;
    [, event.x, event.y] = value2;
    E.ins.event(EventName.VQ_EXPLORE_SQUARE_EVT_POS_CHANGED, event);
  }

  /** Also pushed, for a boss who is beaten. He stands until his fight in the background is seen to end. */
  onSquareEvtOverCBHandler({ value1 }: DoneReply): void {
    if (this._bgFightinfo) {
      this._specialBossDeltMsg = { value1: [...value1] };
      return;
    }
    const [, guid, text] = value1;
    const [before, record] = [this._squareData, fromJson(text)];
    if (before?.roomId !== record.roomId) return;
    if (this._waitRequestGuid === guid) this._waitRequestGuid = null;
    const wasWaiting = !!this.getCanFightBoss();
    this._squareData = record;
    if (!wasWaiting && this.getCanFightBoss()) this.dropLastResult();
    E.ins.event(EventName.VQ_EXPLORE_SQUARE_EVT_DONE);
    if (record.killBossNum === before.killBossNum) return;
    // Also if the page is loaded anew before his fight has left the screen.
    if (this._bossListDialogId) DialogCtrl.ins.owe(this._bossListDialogId);
    E.ins.event(EventName.VQ_EXPLORE_SQUARE_BOSS_KILLED);
  }

  onSquareBossBgFightEnd(info?: FightInfo): void {
    if (!this._bgFightinfo || info?.type !== eTeamtype.squareBoss) return;
    const kept = this._specialBossDeltMsg;
    this._bgFightinfo = this._specialBossDeltMsg = null;
    if (kept) this.onSquareEvtOverCBHandler(kept);
  }

  /**
   * The record stays, for the marks that tell of a waiting boss. So do the last words of one who is being
   * fought: the scene may be built anew meanwhile.
   */
  clear(): void {
    this.exeEvtGuid = "";
    this._roomId = 0;
    this._waitRequestGuid = null;
    if (!VQServerCombatMgr2.ins.isFighting(eTeamtype.squareBoss)) this._bossListDialogId = null;
  }

  private beginFight(isSeen: boolean): void {
    const event = this.getCanFightBoss();
    const boss = event && VqExplorTriggeredBossTbl.getCfg(event.id);
    if (!boss || VQServerCombatMgr2.ins.isFighting(eTeamtype.squareBoss)) return;
    if (!isSeen) this.introduceUnseen(boss.id, boss.frontDialogId);
    this._bossListDialogId = boss.afterDialogId ?? null;
    const Fight = isSeen ? FGFightSquareBoss : BGFightSquareBoss;
    const fight = new Fight(boss.bossFightId, event.guid);
    fight.isActiveOpen = isSeen;
    VQServerCombatMgr2.ins.begin(fight);
  }

  /** He may have come out while no scene was there to tell of him. */
  private introduceUnseen(bossId: number, dialogId: number | null): void {
    if (this.getViewFightBossArr().includes(bossId)) return;
    this.setViewFightBoss(bossId);
    if (dialogId) this.showSomeDialog(dialogId);
  }

  /** A boss is known when he has introduced himself: whoever goes before that hears him next time. */
  private onStoryEnd(dialogId: number): void {
    const boss = VqExplorTriggeredBossTbl.getAllCfg().find((one) => one.frontDialogId === dialogId);
    if (boss) this.setViewFightBoss(boss.id);
  }

  private onSquareDataCBHandler({ value1: [, text] }: Granted<eCmdType.squareData>): void {
    const record = fromJson(text);
    if (record.roomId !== this._roomId) return;
    this._squareData = record;
    E.ins.event(EventName.VQ_EXPLORE_SQUARE_DATA_GET_SUCCESS);
  }

  /** The boss of a square that the player has left behind must not bar the next chapter's steps. */
  private forgetOtherSquare(): void {
    if (LevelMgr.getCurExploreType() === ExploreType.boss) this.dropLastResult();
    if (!this._squareData) return;
    const line = LevelMgr.getExploreDataByExploreType(ExploreType.explore);
    const chapterId = VQExploreChapterTbl.getChapterIdByAfkId(this._squareData.roomId);
    if (chapterId === line?.curExploreChapterId) return;
    this._squareData = null;
    this.checkBossAppearanceState();
    this.dropLastResult();
  }

  /** The last boss's result in the list of background fights would seem to tell of the next. */
  private dropLastResult(): void {
    if (!this._bgFightinfo)
      E.ins.event(EventName.VQ_BG_FIGHT_REMOVE, { type: eTeamtype.squareBoss });
  }

  private onBgFightEnd(info: FightInfo): void {
    this.onSquareBossBgFightEnd(info);
    if (info.type === eTeamtype.squareBoss && this.getCanFightBoss()) this.giveRespite();
  }

  private onBgFightBegin({ type }: FightInfo): void {
    if (type === eTeamtype.squareBoss) this._bgFightinfo = { type };
  }
}

const explorations = (): number => LevelMgr.getExploreBattleTimesByExploreType(ExploreType.explore);

const lowest = (events: squareEvent[]): squareEvent | undefined =>
  events.toSorted((a, b) => a.id - b.id).at(0);

declare module "../../../game" {
  interface Game {
    VQSquareDataMgr: typeof VQSquareDataMgr;
  }
}
game.VQSquareDataMgr = VQSquareDataMgr;
