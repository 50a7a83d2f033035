import { timer } from "../../../../../../engine";
import { breathe } from "../../../../../../engine/host/turns";
import { ExploreType, PopupType, VQModelGuideType } from "../../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../../message/game/Inventory";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { single } from "../../../../single";
import { VQExploreEventSpecialTbl, type VQExploreRoomTbl } from "../../../../tbl";
import { ExploreBtnPage } from "../../../../VQDefines";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { PopupCtrl } from "../../../popup/PopupCtrl";
import { VQAutoExploreMgr } from "../../../VQAutoExplore/VQAutoExploreMgr";
import { DialogCtrl } from "../../../VQDialog/DialogCtrl";
import { GetNewFrom } from "../../../VQFly/GetNewFrom";
import { VQFlyMgr } from "../../../VQFly/VQFlyMgr";
import { isAtSquare, LevelMgr, tellLostStep } from "../../../VQLevel/LevelMgr";
import { eventsOfRoom, roomsOfChapter, storyAfter, treasureRoomAt } from "../../../VQLevel/rules";
import { VqMouldGuildMgr } from "../../../VQNoviceGuide/VqMouldGuildMgr";
import { FakeTricksTypeEm } from "../../FakeWorldDefines";
import { isSceneSeen } from "../../isSceneSeen";
import { paintAhead } from "../../map/paintAhead";
import { objects, tricks, world } from "../../scope";
import type { PackageHost } from "../../script/ScriptPackages";
import { Stories } from "../../script/Stories";
import { Abandoned, unawaited, Waits } from "../../script/Waits";
import { FakeWorldObjectInitDataMgr } from "../FakeWorldObjectInitDataMgr";
import { FakePlayImmortalModeMgr } from "./FakePlayImmortalModeMgr";

const ROOMS_AT_ONCE = 3;
/** Loot is seen to fall before a story or another place covers it. */
const LOOT_SECONDS = 1.2;
const BY_AUTO = "auto";
/** What the scene stands at after a point that has not counted. */
const NO_POINT = 0;

/** What the scene has been built for. */
interface Way {
  type: ExploreType;
  /** The point that the next package plays. */
  eventId: number;
  rooms: VQExploreRoomTbl[];
  isTreasureRoom: boolean;
}

/**
 * The exploration of a chapter: each package is a point, which is played and then reported.
 * Whenever the scene is at rest and stands at another point than the server, it is built anew.
 */
export class FakePlayNormalMgr implements PackageHost {
  static get ins(): FakePlayNormalMgr {
    return single(FakePlayNormalMgr);
  }

  private way: Way | undefined = undefined;
  private isPlaying = false;
  /** The point whose way has been walked, and whose treasure room is still to come. */
  private treasureAt = NO_POINT;
  /** Once only: after a refusal or a defeat in there he would walk into the next, and so on for ever. */
  private walksIntoTreasure = false;
  private waits = new Waits();

  constructor() {
    // It hears what is told ahead of the first scene.
    void Stories.ins;
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.onAdmitted);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    E.ins.on(EventName.VQ_EXPLORE_DATA_RECEIVED, this, this.oweLastWords);
  }

  /** The scene is clear, or another mode has it or is on its way. */
  private get isAway(): boolean {
    return !this.way || objects().host !== this || !tricks().checkType(FakeTricksTypeEm.HangChook);
  }

  private get isAtServersPoint(): boolean {
    return this.way?.eventId === LevelMgr.getCurExploreData().curExploreEventId;
  }

  /** For the game's start: the painter works on the hero's room while the main screen is built. */
  static paintFirstRoom(): void {
    const chapter = LevelMgr.getCurChapter();
    if (!chapter || isAtSquare()) return;
    const { curExploreEventId } = LevelMgr.getCurExploreData();
    const { rooms, behind } = roomsAbout(roomsOfChapter(chapter), curExploreEventId);
    if (rooms[behind]) paintAhead(rooms[behind].roomId);
  }

  /** Builds the scene at the server's point, from the room before it. */
  async play(): Promise<void> {
    const scene = world();
    this.clear();
    if (LevelMgr.isReporting()) {
      await this.reportAnswered();
      if (isAtSquare()) return tricks().enterNormal();
    }
    const chapter = LevelMgr.getCurChapter();
    const { curExploreEventId: eventId } = LevelMgr.getCurExploreData();
    if (!chapter) throw new Error(`the point ${eventId} lies in no chapter`);
    const treasure = this.treasureAt === eventId ? treasureRoomAt(chapter, eventId) : undefined;
    const all = treasure ? [treasure] : roomsOfChapter(chapter);
    const { rooms, behind } = roomsAbout(all, eventId);
    const type = LevelMgr.getCurExploreType();

    scene.isLoopMap = false;
    const roomIds = (scene.roomIds = rooms.map((room) => room.roomId));
    tricks().setMusic(chapter.soundId);
    await scene.vqMapMgr.loadAllMapResource(scene.roomIds, scene.lightSprite);

    const manager = objects();
    const pointsDone = rooms.map(
      ({ id }) => eventsOfRoom(id).filter((one) => one.id < eventId).length,
    );
    rooms.forEach((room, at) =>
      FakeWorldObjectInitDataMgr.addOneRoomInitData(at, room, pointsDone[at]),
    );
    manager.curMapIndex = behind;
    manager.curPackageIndex = pointsDone[behind];
    // On a slow phone each room is a task of its own.
    for (const [at, roomId] of roomIds.slice(0, ROOMS_AT_ONCE).entries()) {
      scene.maxRoomNum = at + 1;
      scene.addOneRoom(roomId);
      await breathe();
      if (scene.roomIds !== roomIds) throw new Abandoned();
    }
    scene.maxRoomNum = ROOMS_AT_ONCE;
    scene.createBg(rooms[behind].roomId);
    const { x, y } = manager.getHeroInitPos();
    await scene.addSelfHeroAndDogPlayer(x, y, []);
    manager.host = this;
    this.way = { type, eventId, rooms, isTreasureRoom: treasure !== undefined };
    scene.setWorldLoaded();

    unawaited(manager.executeWorldObjectPackagesCMD0());
    if (!isGuildGuideRunning()) manager.reSendVQBattleMsg(true);
    timer.callLater(this, this.goOn);
  }

  nextStep(): void {
    if (this.isAway || this.way?.type === ExploreType.campsite) return;
    if (this.isPlaying) objects().tapInstead?.();
    else if (this.isAtServersPoint) unawaited(objects().executeWorldObjectPackages());
  }

  /** A point under way is played to its end first. */
  onDataChange(): void {
    if (!this.isAway && !this.isPlaying && !this.isAtServersPoint) tricks().enterNormal();
  }

  clear(): void {
    this.waits.abandon();
    this.waits = new Waits();
    this.way = undefined;
    this.isPlaying = false;
    timer.clearAll(this);
    world().clearAllRooms();
  }

  async playPackage(run: () => Promise<void>): Promise<void> {
    const { way } = this;
    if (!way) return;
    this.isPlaying = true;
    this.walksIntoTreasure = false;
    this.addRoomAhead(way);
    try {
      await run();
      await (way.type === ExploreType.boss ? this.endBoss(way) : this.endPoint(way));
      // The cover of the next scene would lie over what is being celebrated.
      if (!this.isAtServersPoint) await this.waits.condition(() => !PopupCtrl.ins.isShowing);
    } catch (failure) {
      // His fight is over, and the line was cut before its result was closed.
      if (way.type === ExploreType.boss && isBeaten(way.eventId))
        Stories.ins.owe(storyAfter(way.eventId));
      way.eventId = NO_POINT;
      throw failure;
    } finally {
      // By then the runner is free again.
      if (way === this.way) timer.callLater(this, this.rest);
    }
  }

  private async endPoint(way: Way): Promise<void> {
    const { eventId } = way;
    const { heroAlive } = objects();
    const chapter = LevelMgr.getCurChapter();
    way.eventId = NO_POINT;
    if (heroAlive && !way.isTreasureRoom && chapter && treasureRoomAt(chapter, eventId)) {
      this.treasureAt = eventId;
      this.walksIntoTreasure = true;
      if (isSceneSeen()) FloatEffect.upItems("小黄钻进了一道暗门");
      return;
    }
    // A defeat is never held back: it would be sent from a scene in which the hero stands again.
    if (heroAlive && isGuildGuideRunning()) return objects().holdBackVQBattleMsg(eventId);

    const story = storyAfter(eventId);
    // Before the answer, which may come when another scene stands here.
    if (heroAlive) DialogCtrl.ins.owe(story);
    const { isTaken, isLost } = await this.report(eventId, heroAlive);
    if (isLost) return tellLostStep();
    // It would only run into the same defeat, or the same refusal, again.
    if (!isTaken || !heroAlive) return VQAutoExploreMgr.ins.setOpen(false);
    const hasNext = !way.isTreasureRoom && VQExploreEventSpecialTbl.getCfg(eventId + 1);
    if (hasNext) way.eventId = eventId + 1;
    if (!hasNext || story) await this.waits.seconds(LOOT_SECONDS);
    await Stories.ins.tell(this.waits, story);
  }

  /** The fight has told the server its end. One who turns back before it tells that himself. */
  private async endBoss(way: Way): Promise<void> {
    const { eventId } = way;
    if (isBeaten(eventId)) return Stories.ins.tellAfterDeed(this.waits, storyAfter(eventId));
    if (LevelMgr.getCurExploreType() !== ExploreType.boss) return;
    await this.waits.listening((owner, done) => {
      E.ins.on(EventName.VQ_EXPLORE_DATA_CHANGE, owner, () => done());
      LevelMgr.sendVQChangeExploreChapterMsg(ExploreType.explore);
    });
  }

  /** The server counts a victory long before the fight's windows are closed. */
  private oweLastWords(): void {
    const { type, eventId = NO_POINT } = this.way ?? {};
    if (type === ExploreType.boss && eventId !== NO_POINT && isBeaten(eventId))
      Stories.ins.owe(storyAfter(eventId));
  }

  private report(eventId: number, isWin: boolean): Promise<{ isTaken: boolean; isLost?: boolean }> {
    return this.waits.listening((owner, done) => {
      E.ins.on(EventName.VQ_EXPLORE_REPORT_END, owner, (isTaken, isLost) =>
        done({ isTaken, isLost }),
      );
      E.ins.on(EventName.INVENTORY_ADD_GS2C, owner, (loot: InventoryAddGS2C) =>
        VQFlyMgr.inst.showSpecialItem(loot, GetNewFrom.VQDrop),
      );
      LevelMgr.sendVQBattleMsg(eventId, isWin, VQAutoExploreMgr.ins.isOpen ? BY_AUTO : "");
    });
  }

  /** Another scene may have sent it, or none. */
  private reportAnswered(): Promise<void> {
    return this.waits.listening((owner, done) =>
      E.ins.on(EventName.VQ_EXPLORE_REPORT_END, owner, () => done()),
    );
  }

  private rest(): void {
    this.isPlaying = false;
    this.goOn();
  }

  /** The way to a boss or through a treasure room goes on without a tap. */
  private goOn(): void {
    const { way } = this;
    if (!way || this.isAway || this.isPlaying) return;
    if (!this.isAtServersPoint) return tricks().enterNormal();
    // Only a point of the line uses a fortune up, and is paid for once, though its treasure room has a scene too.
    if (way.type === ExploreType.explore)
      FakePlayImmortalModeMgr.ins.onMsgBackCheck(!way.isTreasureRoom);
    const mayStep = LevelMgr.getStepPage() === ExploreBtnPage.Normal;
    if (way.type === ExploreType.boss || (way.isTreasureRoom && this.walksIntoTreasure && mayStep))
      this.nextStep();
    else VQAutoExploreMgr.ins.checkAutoExplore();
  }

  /** The room after the hero's is in place before he can see its door. */
  private addRoomAhead({ rooms }: Way): void {
    const next = world().nextRoomIndex();
    if (next <= objects().curMapIndex + 1 && next < rooms.length)
      world().addOneRoomByRoomId(rooms[next].roomId);
  }

  /** The guild's guide ends with one of its windows. */
  private onPanel(isOpen: boolean): void {
    if (!isOpen && objects()._reSendVQBattleMsg) timer.callLater(this, this.sendHeldBack);
  }

  private sendHeldBack(): void {
    if (!this.isAway && !this.isPlaying && !isGuildGuideRunning()) objects().reSendVQBattleMsg();
  }

  /** A boss's fight has been given up with the old connection. As long as he speaks, or asks, there is none. */
  private onAdmitted(): void {
    if (this.isAway || !this.isPlaying || this.way?.type !== ExploreType.boss) return;
    const isSpeaking = PopupCtrl.ins.isRunningPopOpen(PopupType.VQDialog);
    const isAsking = FGUIManager.ins.getActivePanel(UINameConst.VQBossAppearView.uiName);
    if (isBeaten(this.way.eventId) || !(isSpeaking || isAsking)) tricks().enterNormal();
  }
}

const isBeaten = (bossId: number): boolean => LevelMgr.getExploreChapterData().maxBossId >= bossId;

function isGuildGuideRunning(): boolean {
  return VqMouldGuildMgr.ins.curGuideType === VQModelGuideType.Guild;
}

/** The rooms from the one before a point's on, and how many of them lie behind the point. */
function roomsAbout(all: VQExploreRoomTbl[], eventId: number) {
  const roomId = VQExploreEventSpecialTbl.getCfg(eventId)?.room_id;
  const here = Math.max(
    0,
    all.findIndex(({ id }) => id === roomId),
  );
  const behind = Math.min(1, here);
  return { rooms: all.slice(here - behind), behind };
}
