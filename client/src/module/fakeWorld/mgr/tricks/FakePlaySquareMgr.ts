import { stage, timer } from "../../../../../../engine";
import { eTeamtype, ExploreType, FightEndCode } from "../../../../../message/enums";
import type { squareEvent } from "../../../../../message/vq/playModeData";
import { game } from "../../../../game";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { TRY_AGAIN_MS } from "../../../../manager/FGUI/loadFailure";
import { LayerManager } from "../../../../manager/LayerManager";
import { single } from "../../../../single";
import { VQExploreAFKRoomTbl, VqExplorTriggeredBossTbl } from "../../../../tbl";
import { VQServerCombatMgr2 } from "../../../combat/manager/server-combat-2";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { VQAutoExploreMgr } from "../../../VQAutoExplore/VQAutoExploreMgr";
import { AWAY_MS, isAutoFightOn } from "../../../VQExploreSquare/autoFight";
import type { VQExploreSquareTinyMap } from "../../../VQExploreSquare/VQExploreSquareTinyMap";
import { FakeBackgroundAutoTBMgr } from "../../../VQLevel/FakeBackgroundAutoTBMgr";
import { isAtSquare, LevelMgr, tellLostStep } from "../../../VQLevel/LevelMgr";
import { objects, tricks, world } from "../../scope";
import { face } from "../../script/commands/CommandComp";
import { Stories } from "../../script/Stories";
import { unawaited, Waits } from "../../script/Waits";
import { abandonable } from "../abandonable";
import { buildChapter } from "../buildChapter";
import { placeHeroes } from "../placeHeroes";
import { FakeTricksTypeEm } from "../../FakeWorldDefines";
import { FakeSquarePrivilegeMgr } from "../square/FakeSquarePrivilegeMgr";
import { placeBefore, SquareRuns } from "../square/SquareRuns";
import { BOSS_FIGHT_RUNS, isBossEvent, VQSquareDataMgr } from "../VQSquareDataMgr";

/** How the hero looks into a boss's trace. */
const SEARCH = { action: "attack_spell", word: "有动静……" };
/** The view closes in on a boss who has come out, and on his chest rather than his feet. */
const CLOSE_UP = { ms: 450, zoom: 1.35, lift: 90 };
/** The hero gives him room, and stays within the region. */
const BACK_OFF = 1.2;

/** The square at a chapter's end: each step plays the server's next event, and reports it. */
export class FakePlaySquareMgr extends SquareRuns {
  static get ins(): FakePlaySquareMgr {
    return single(FakePlaySquareMgr);
  }

  _tinyMap: VQExploreSquareTinyMap | undefined = undefined;
  private wantsMap = false;

  /** The square for which the scene has been built. */
  private squareId = 0;
  private _isShowLBBossFailedTMD = false;
  private _isCanExeEvt = false;
  /** An event plays, or what follows from one. */
  private _isExeEvt = false;
  /** The record has changed since the scene has last followed it. */
  private isBehind = false;
  /** He is shown round; undefined while he is not. A tap meanwhile is his first step after it. */
  private tour: { wantsStep: boolean } | undefined = undefined;
  /** He has asked for the fight before the boss had come out. */
  private wantsFight = false;
  /** The squares that have been shown round in this run. */
  private readonly introduced = new Set<number>();

  constructor() {
    super();
    void FakeSquarePrivilegeMgr.ins;
    E.ins
      .on(EventName.VQ_EXPLORE_SQUARE_DATA_GET_SUCCESS, this, this.onSquareDataGetSuccess)
      .on(EventName.VQ_EXPLORE_SQUARE_EVT_POS_CHANGED, this, this.onSquareEvtPosChanged)
      .on(EventName.VQ_EXPLORE_SQUARE_EVT_DONE, this, this.onSquareEvtDone)
      .on(EventName.VQ_FIGHT_OVER, this, this.onFightOver)
      .on(EventName.INIT_SELFSETOVER, this, this.askForRecord);
  }

  /** Builds the square behind the cover. Without its record it stands empty, and a step asks for that again. */
  async play(): Promise<void> {
    const id = (this.squareId = VQSquareDataMgr.ins.squareId);
    const room = VQExploreAFKRoomTbl.getCfg(id);
    if (!room) throw new Error(`chapter ${LevelMgr.getCurExploreChapterId()} has no square`);
    await buildChapter({ roomPool: [room.roomId], soundId: room.soundId });
    const record = abandonable((done) =>
      VQSquareDataMgr.ins.sendSquareDataGetMsg(id, () => done()),
    );
    tricks().refreshWait.push(record.reject);
    await record.promise;
    world().setWorldLoaded();
  }

  init(): void {
    const data = VQSquareDataMgr.ins;
    if (!data.squareData) return;
    E.ins.on(EventName.VQ_AUTO_TANBAO_STATE_CHANGE, this, this.onAutoTanbao);
    this._curAreaIndex = data.getCurAreaIndex();
    if (!world().vqMapMgr.getRoomDataByRoomId(data.roomId)) return;
    this.initAreaData(data.roomId);
    this.initHeroPos();
    this.initEvtObjs();
    this.joinBoss();
    this._isCanExeEvt = true;
    this.showBossState();
    const isNew = data.squareData.count === 0 && !this.introduced.has(data.roomId);
    this.introduced.add(data.roomId);
    this.tour = { wantsStep: false };
    this.perform(async () => {
      if (isNew) await this.dance(() => objects().showSquareFirstDance());
      await this.checkLBBossFailedDance();
      await this.introduceBoss();
    });
  }

  nextStep(): void {
    const data = VQSquareDataMgr.ins;
    if (data.bgFightInfo) return FloatEffect.upItems(BOSS_FIGHT_RUNS);
    if (!data.squareData && world().isWorldLoaded) return this.askForRecord();
    if (this.tour) this.tour.wantsStep = true;
    if (!this._isCanExeEvt || this._isExeEvt || data.isBarred()) return;
    const event = data.getNextEvt();
    if (event) this.perform(() => this.onEvtHandler(event));
  }

  /** Auto exploration asks for it whenever it may: nothing happens while he comes out, or is fought. */
  fightBossByItself(): void {
    if (this._isCanExeEvt && !this._isExeEvt) this.challengeBoss();
  }

  /** True while the boss is on his way out: the fight is offered when he has spoken. */
  putOffFight(): boolean {
    this.wantsFight = this._isExeEvt && tricks().checkType(FakeTricksTypeEm.Square);
    return this.wantsFight;
  }

  /** The scene goes where the server has the player. */
  onDataChange(): void {
    if (!isAtSquare() || this.squareId !== VQSquareDataMgr.ins.squareId) tricks().enterNormal();
  }

  setTinyMapVis(visible: boolean): void {
    if (!VQSquareDataMgr.ins.squareData) return;
    this.wantsMap = visible;
    if (this._tinyMap) this._tinyMap.visible = visible;
    else if (visible) void this.createTinyMap();
  }

  /** `before` is the count that the last scene has seen. */
  showFakeActions(before?: number): Promise<void> {
    const count = VQSquareDataMgr.ins.squareData?.count ?? 0;
    const steps = Math.max(1, count - (before ?? count - 1));
    return this.dance(() => objects().showSquareDanceByCount(count, steps));
  }

  async checkLBBossFailedDance(): Promise<void> {
    if (!this._isShowLBBossFailedTMD) return;
    this._isShowLBBossFailedTMD = false;
    if (LevelMgr.getLastExploreType() !== ExploreType.boss) return;
    const chapterId = LevelMgr.getExploreDataByExploreType(ExploreType.boss)?.curExploreChapterId;
    if (chapterId)
      await this.dance(() => objects().showSquareDanceByBattleFailedChapterId(chapterId));
  }

  clear(): void {
    VQSquareDataMgr.ins.clear();
    this._isCanExeEvt = this._isExeEvt = this.isBehind = this.wantsFight = false;
    this.tour = undefined;
    this._curAreaIndex = 0;
    this._tinyMap?.clear();
    this._tinyMap = undefined;
    this.wantsMap = false;
    this.waits.abandon();
    this.waits = new Waits();
    this._evtObjIdMap.clear();
    this.shown.clear();
    FakeSquarePrivilegeMgr.ins.clear();
    E.ins.off(EventName.VQ_AUTO_TANBAO_STATE_CHANGE, this, this.onAutoTanbao);
  }

  /** Its script comes with the first look at a map. Meanwhile the player may have turned away. */
  private async createTinyMap(): Promise<void> {
    const module = await import("../../../VQExploreSquare/VQExploreSquareTinyMap").catch(() => {});
    if (!this.wantsMap || this._tinyMap) return;
    if (!module) return void timer.once(TRY_AGAIN_MS, this, this.createTinyMap);
    const layer = LayerManager.fightLayer.mapCenterLayer;
    this._tinyMap = new module.VQExploreSquareTinyMap(stage, layer, world().root);
    this._tinyMap.visible = true;
  }

  /** Plays one thing at a time. The scene catches up with the record before it comes to rest. */
  private perform(scene?: () => Promise<void>): void {
    const { waits } = this;
    const run = async () => {
      this._isExeEvt = true;
      objects()._isStepFinish = false;
      try {
        await scene?.();
      } finally {
        if (waits === this.waits) this.rest();
      }
    };
    unawaited(run());
  }

  private rest(): void {
    if (this.isBehind) return this.perform(() => this.followRecord());
    this._isExeEvt = false;
    objects()._isStepFinish = true;
    const { tour, wantsFight } = this;
    this.tour = undefined;
    this.wantsFight = false;
    if (wantsFight && isSceneOnTop()) return VQSquareDataMgr.ins.goFightSquareBoss();
    VQAutoExploreMgr.ins.checkAutoExplore();
    if (tour?.wantsStep && LevelMgr.setAndCheckTanBtnState()) this.nextStep();
  }

  private async onEvtHandler(evt: squareEvent): Promise<void> {
    const [object, hero] = [this.objectOf(evt), objects().getFirstHeroObj()];
    if (!object || !hero) return void (this.isBehind = true);
    const { fakeBattleCmd } = object.data;
    await this.runOneRun(object);
    // A beaten monster leaves by itself, later than its event.
    delete fakeBattleCmd?.monsterObjId;
    if (isBossEvent(evt)) {
      this.showHeroActionBar(SEARCH.action, SEARCH.word);
      await this.waitSomeAction(hero, SEARCH.action);
    }
    const before = VQSquareDataMgr.ins.squareData?.count;
    const { isTaken, isLost } = await this.report(evt);
    if (isTaken) return this.showFakeActions(before);

    // What has not counted is there again.
    this.removeOneEvtObj(evt);
    this.isBehind = true;
    // In the background the event has been reported without its scene.
    if (FakeBackgroundAutoTBMgr.ins.isAuto) return;
    if (isLost) tellLostStep();
    else VQAutoExploreMgr.ins.setOpen(false);
  }

  private report({ guid }: squareEvent): Promise<{ isTaken: boolean; isLost?: boolean }> {
    return this.waits.listening((owner, done) => {
      E.ins.on(EventName.VQ_EXPLORE_REPORT_END, owner, (isTaken, isLost) =>
        done({ isTaken, isLost }),
      );
      if (!VQSquareDataMgr.ins.sendSquareEvtDoneMsg(guid)) done({ isTaken: false });
    });
  }

  private async followRecord(): Promise<void> {
    const data = VQSquareDataMgr.ins;
    await this.hearBossOut();
    const boss = data.getCanFightBoss();
    const comesOut = boss && !this.shown.get(boss.guid)?.activate;
    const movesOn = data.getCurAreaIndex() !== this._curAreaIndex;
    this.isBehind = false;
    if (movesOn) for (const event of this.shown.values()) this.removeOneEvtObj(event);
    this._curAreaIndex = data.getCurAreaIndex();
    this.refreshEvtObjs();
    if (!comesOut) this.showBossState();
    const hero = objects().getFirstHeroObj();
    if (movesOn && hero) await this.waitSomeRun(hero, this.wayBetween(hero, this.heroBornPos()));
    if (!comesOut) return;
    await this.showBoss(boss);
    this.challengeBoss();
  }

  /** A beaten boss stays for his last words, and the hero with him. */
  private async hearBossOut(): Promise<void> {
    const isFought = () => VQServerCombatMgr2.ins.isFighting(eTeamtype.squareBoss);
    if (isFought()) await this.waits.condition(() => !isFought());
    if (!Stories.ins.isTelling) return;
    const event = [...this.shown.values()].find((one) => isBossEvent(one) && one.activate);
    const [boss, hero] = [event && this.objectOf(event), objects().getFirstHeroObj()];
    if (boss && hero) face(hero, boss);
    await this.waits.condition(() => !Stories.ins.isTelling);
  }

  /** Where the player wants that. While he is elsewhere, auto exploration fights in the background. */
  private challengeBoss(): void {
    const data = VQSquareDataMgr.ins;
    if (!isAutoFightOn() || data.bgFightInfo) return;
    if (isSceneOnTop()) {
      timer.clear(this, this.onAway);
      data.goFightSquareBoss();
    } else if (!timer.has(this, this.onAway)) timer.once(AWAY_MS, this, this.onAway);
  }

  private onAway(): void {
    const { isOpen, _isAutoExplorePaused: isPaused } = VQAutoExploreMgr.ins;
    const isReady = this._isCanExeEvt && !this._isExeEvt && isAutoFightOn();
    if (!isReady || !isOpen || isPaused || isSceneOnTop()) return;
    if (VQSquareDataMgr.ins.bossAwaitsPlayer) timer.once(AWAY_MS, this, this.onAway);
    else VQSquareDataMgr.ins.fightBossUnseen();
  }

  private async showBoss(event: squareEvent): Promise<void> {
    const row = VqExplorTriggeredBossTbl.getCfg(event.id);
    const hero = objects().getFirstHeroObj();
    await this.dance(() => objects().showSquareDanceByBossListId(row?.regionId ?? 0));
    this.showBossState();
    const boss = this.objectOf(event);
    if (!boss || !hero) return;
    const { defaultRootScale: scale } = world();
    const objId = boss.id;
    await this.runFourRun(hero.id, objId, BACK_OFF);
    face(hero, boss);
    hero.messages.foe = boss;
    await this.waitTween(CLOSE_UP.ms, scale * CLOSE_UP.zoom, boss.x, boss.y - CLOSE_UP.lift);
    await this.runTwoRun([{ action: "attack_1", objId }]);
    await this.waitTween(CLOSE_UP.ms, scale, objects().heroPos.x, objects().heroPos.y);
    await this.introduceBoss();
  }

  /** He has his say once, also when he has been found in the background. */
  private async introduceBoss(): Promise<void> {
    const data = VQSquareDataMgr.ins;
    const boss = VqExplorTriggeredBossTbl.getCfg(data.getCanFightBoss()?.id ?? 0);
    if (!boss || data.getViewFightBossArr().includes(boss.id)) return;
    if (boss.frontDialogId) await Stories.ins.tell(this.waits, boss.frontDialogId);
    else data.setViewFightBoss(boss.id);
  }

  private async dance(play: () => Promise<void>): Promise<void> {
    this.changeEvtState(false);
    await play();
    objects()._isStepFinish = !this._isExeEvt;
    this.changeEvtState(true);
    LevelMgr.setAndCheckTanBtnState();
    VQSquareDataMgr.ins.guideWaitDance();
  }

  private showBossState(): void {
    const data = VQSquareDataMgr.ins;
    data.checkBossAppearanceState();
    if (data.checkCanFightBigOrTinyBoss()) data.checkShowBossBtn();
  }

  private initHeroPos(): void {
    const { x, y } = this.heroBornPos();
    placeHeroes(x, y);
  }

  /** From afar a boss who waits for the hero would stand behind the screen's icons. */
  private joinBoss(): void {
    const event = VQSquareDataMgr.ins.getCanFightBoss();
    const [boss, hero] = [event && this.objectOf(event), objects().getFirstHeroObj()];
    if (!boss || !hero) return;
    const { x, y } = placeBefore(boss, BACK_OFF);
    placeHeroes(x, y);
    face(hero, boss);
  }

  private onSquareDataGetSuccess(): void {
    if (this._isCanExeEvt) this.onSquareEvtDone();
    else this.init();
  }

  private onSquareEvtDone(): void {
    if (!this._isCanExeEvt) return;
    this.isBehind = true;
    if (!this._isExeEvt) this.rest();
  }

  private onSquareEvtPosChanged(evt: squareEvent): void {
    const shown = this.shown.get(evt.guid);
    if (!shown || (shown.x === evt.x && shown.y === evt.y)) return;
    this.removeOneEvtObj(evt);
    this.onSquareEvtDone();
  }

  private onAutoTanbao(): void {
    VQAutoExploreMgr.ins.checkAutoExplore();
  }

  private onFightOver(type: eTeamtype, endCode: FightEndCode, isWin: boolean): void {
    if (type === eTeamtype.mainBoss)
      this._isShowLBBossFailedTMD = !isWin && endCode !== FightEndCode.Cancel;
  }

  /** A report may have been taken whose reply was lost with the line. */
  private askForRecord(): void {
    const data = VQSquareDataMgr.ins;
    if (data.roomId) data.sendSquareDataGetSendMsg(data.roomId);
  }
}

const isSceneOnTop = (): boolean => FGUIManager.ins.topPageName === UINameConst.VQMainView.uiName;

declare module "../../../../game" {
  interface Game {
    FakePlaySquareMgr: typeof FakePlaySquareMgr;
  }
}
game.FakePlaySquareMgr = FakePlaySquareMgr;
