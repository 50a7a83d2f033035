/** The exploration at its greatest haste, for tests that walk a long way. */
import { expect, vi } from "vitest";
import { ExploreType } from "../client/message/enums";
import { FGUIManager } from "../client/src/manager/FGUI";
import { FakeTricksTypeEm } from "../client/src/module/fakeWorld/FakeWorldDefines";
import { objects, tricks, world, worldMgr } from "../client/src/module/fakeWorld/scope";
import { LevelMgr } from "../client/src/module/VQLevel/LevelMgr";
import { roomsOfChapter } from "../client/src/module/VQLevel/rules";
import { VQExploreChapterTbl } from "../client/src/tbl";
import { clock } from "../engine";
import { setUpPlayer } from "../server/features/development";
import { sync } from "../server/players";
import { dismissPopups, untilRest } from "./exploring";
import type { RunningGame } from "./startGame";

/** At this speed nearly every step of a script takes one frame. */
export const HASTE = 60;
const MOST_FRAMES = 6000;
/** The chapters are dealt out to so many files, which run side by side. */
const PARTS = 3;

export async function rush(isOver: () => boolean, eachFrame = () => {}): Promise<void> {
  for (let frame = 0; !isOver(); frame++) {
    if (frame > MOST_FRAMES)
      throw new Error(`stuck at ${LevelMgr.getCurExploreData().curExploreEventId}`);
    dismissPopups();
    eachFrame();
    if (FGUIManager.ins.openingUIArr.length > 0) await vi.dynamicImportSettled();
    await clock.run(1000 / 60);
  }
}

/** Walks every third chapter from its first point to its square, over its road and past its monsters. */
export async function walkChapters({ server, player }: RunningGame, part: number): Promise<void> {
  await untilRest();
  worldMgr().setTimeScale(HASTE);
  player.data.bagData.equBagCount = 10_000;
  sync(player, "bagData");
  const chapters = VQExploreChapterTbl.rows.filter(
    ({ chapterType }) => chapterType === ExploreType.explore,
  );
  for (const chapter of chapters.filter((_, at) => at % PARTS === part)) {
    setUpPlayer(server, { account: player.account, chapter: chapter.id, stock: { POWER: 1000 } });
    await rush(() => LevelMgr.getCurExploreChapterId() === chapter.id);
    const met = new Map<number, number>();
    const offRoad = new Set<number>();
    const framesHidden = new Map<number, number>();
    let mostRooms = 0;
    await rush(
      () => tricks().checkType(FakeTricksTypeEm.Square),
      () => {
        if (!world().isWorldLoaded) return;
        const { vqMapMgr } = world();
        const { x, y } = vqMapMgr.getTileGridXYByPos(objects().heroPos.x, objects().heroPos.y);
        const isOnRoad = vqMapMgr.getGridDataByTPos(x, y)?.gridType;
        if (objects()._isStepFinish && !isOnRoad)
          offRoad.add(LevelMgr.getCurExploreData().curExploreEventId);
        for (const { id, messages, pos } of objects().worldObjects)
          if (messages.hpBarVis && vqMapMgr.isHidden(pos))
            framesHidden.set(id, (framesHidden.get(id) ?? 0) + 1);
        for (const { id, data } of objects().getNextCMDs() ?? [])
          if (data.fakeBattleCmd) met.set(id, data.fakeBattleCmd.monsterId);
        mostRooms = Math.max(mostRooms, vqMapMgr.curRoomNum);
        tricks().nextStep();
      },
    );
    const ofTable = new Set(roomsOfChapter(chapter).flatMap(({ monsterSet }) => monsterSet ?? []));
    expect([...offRoad], chapter.name).toEqual([]);
    // Whoever fights is seen, but for the moment in which he runs up.
    expect(Math.max(0, ...framesHidden.values()), chapter.name).toBeLessThan(3);
    expect(mostRooms, chapter.name).toBeLessThanOrEqual(4);
    expect(
      new Set([...met.values()].filter((id) => ofTable.has(id))).size,
      chapter.name,
    ).toBeGreaterThan(1);
    expect(LevelMgr.getCurExploreData().maxExploreEventId).toBe(chapter.id * 1000 + chapter.total);
  }
}
