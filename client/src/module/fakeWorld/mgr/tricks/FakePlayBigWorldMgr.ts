import { timer } from "../../../../../../engine";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { single } from "../../../../single";
import { VQExploreEventSpecialTbl, VQExploreRoomTbl } from "../../../../tbl";
import { checkCanFight } from "../../../combat/fightFlow";
import { PopupCtrl } from "../../../popup/PopupCtrl";
import { VQBigWorldMapMgr } from "../../../VQBigWorld/VQBigWorldMapMgr";
import { LevelMgr } from "../../../VQLevel/LevelMgr";
import { FakeTricksTypeEm } from "../../FakeWorldDefines";
import { objects, tricks, world } from "../../scope";
import type { PackageHost } from "../../script/ScriptPackages";
import { unawaited } from "../../script/Waits";
import { buildChapter } from "../buildChapter";
import type { GuildChapterData } from "../FakeGuildChapterMgr";
import { FakeWorldObjectInitDataMgr } from "../FakeWorldObjectInitDataMgr";

/** A side line's points are numbered after it: side line × 1000 + point. */
const POINTS_A_LINE = 1000;
/** The last point's loot is seen before the hero returns. */
const RETURN_MS = 1500;

/** The small maps of the big world: a side line's dungeon, point by point, and a blast chapter. */
export class FakePlayBigWorldMgr implements PackageHost {
  static get ins(): FakePlayBigWorldMgr {
    return single(FakePlayBigWorldMgr);
  }

  private isReturning = false;
  /** The side line whose dungeon stands; 0 in a blast chapter. */
  private lineId = 0;

  constructor() {
    // A fight whose line was cut has left its point open, and a step may be lost.
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.startOver);
  }

  /** From the stage at which the player has left it. */
  async playSideLine(evtId: number): Promise<void> {
    timer.clearAll(this);
    this.lineId = evtId;
    const points = VQExploreEventSpecialTbl.rows.filter(
      ({ id }) => Math.floor(id / POINTS_A_LINE) === evtId,
    );
    const stage = VQBigWorldMapMgr.ins.getStageOf(evtId);
    const open = points.filter(({ id }) => id >= stage);
    const rooms = [...new Set(open.map((point) => point.room_id))].flatMap(
      (id) => VQExploreRoomTbl.getCfg(id) ?? [],
    );
    if (rooms.length === 0) return tricks().enterNormal();
    const done = points.filter(({ id, room_id }) => id < stage && room_id === rooms[0].id).length;
    const chapter = {
      roomPool: rooms.map((room) => room.roomId),
      soundId: LevelMgr.getCurChapter()?.soundId ?? 0,
    };
    await buildChapter(chapter, [], () => {
      rooms.forEach((room, at) =>
        FakeWorldObjectInitDataMgr.addOneRoomInitData(at, room, at === 0 ? done : 0),
      );
      objects().curPackageIndex = done;
    });
    this.begin();
  }

  async playBoom(chapterData: GuildChapterData): Promise<void> {
    timer.clearAll(this);
    this.lineId = 0;
    const rooms = chapterData.roomPool.map((id) =>
      VQExploreRoomTbl.rows.find(({ roomId }) => roomId === id),
    );
    await buildChapter(chapterData, [], () =>
      rooms.forEach((row, at) => row && FakeWorldObjectInitDataMgr.addOneRoomInitData(at, row)),
    );
    this.begin();
  }

  nextStep(): void {
    if (objects().host === this && !this.isReturning)
      unawaited(objects().executeWorldObjectPackages());
  }

  /** After the last point, and after a defeat, the hero goes back to his chapter. */
  async playPackage(run: () => Promise<void>): Promise<void> {
    await run();
    const { heroAlive } = objects();
    // The report names no point: the big world knows its own stage.
    if (heroAlive && tricks().checkType(FakeTricksTypeEm.BigWorldTinyMap))
      LevelMgr.sendVQBattleMsg(0, true);
    if (heroAlive && objects().getNextCMDs()) return;
    this.isReturning = true;
    timer.once(RETURN_MS, this, this.goBack);
  }

  private begin(): void {
    timer.clearAll(this);
    this.isReturning = false;
    objects().host = this;
    world().setWorldLoaded();
    unawaited(objects().executeWorldObjectPackagesCMD0());
  }

  /** An open side line goes on from the server's point; the way to a blast chapter begins at its event. */
  private startOver(): void {
    const { lineId } = this;
    const isOpen = objects().heroAlive && VQBigWorldMapMgr.ins.getStageOf(lineId) > 0;
    this.leaveFor(this.startOver, () =>
      isOpen ? tricks().enterBigWorldTinyMap(lineId) : tricks().enterNormal(),
    );
  }

  /** The cover of his chapter would lie over what is being celebrated. */
  private goBack(): void {
    if (PopupCtrl.ins.isBusy) timer.once(RETURN_MS, this, this.goBack);
    else this.leaveFor(this.goBack, () => tricks().enterNormal());
  }

  /** Not while another scene is on its way, and not over a fight that the player has begun meanwhile. */
  private leaveFor(again: () => void, enter: () => void): void {
    const modes = [FakeTricksTypeEm.BigWorldTinyMap, FakeTricksTypeEm.BigWorldBoom];
    if (objects().host !== this || !modes.some((mode) => tricks().checkType(mode))) return;
    if (checkCanFight()) enter();
    else timer.once(RETURN_MS, this, again);
  }
}
