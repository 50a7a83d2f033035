import { expect, test, vi } from "vitest";
import { clock } from "../../../../../engine";
import { setUpPlayer } from "../../../../../server/features/development";
import { sync } from "../../../../../server/player";
import { dismissPopups, untilRest } from "../../../../../testing/exploring";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { eTeamtype, ExploreType, FightEndCode } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQExploreChapterTbl, VQExploreRoomTbl, VQRoomTbl } from "../../../tbl";
import { VQServerCombatMgr2 } from "../../combat/manager/server-combat-2";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { roomsOfChapter } from "../../VQLevel/rules";
import { FakeTricksTypeEm } from "../FakeWorldDefines";
import { buildChapter } from "../mgr/buildChapter";
import { FakeWorldObjectInitDataMgr } from "../mgr/FakeWorldObjectInitDataMgr";
import { objects, tricks, world, worldMgr } from "../scope";

const LONG_MS = 900_000;
/** At this speed nearly every step of a script takes one frame. */
const HASTE = 60;
const MOST_FRAMES = 6000;
const [LINE, TREASURE] = [1, 2];

async function rush(isOver: () => boolean, eachFrame = () => {}): Promise<void> {
  for (let frame = 0; !isOver(); frame++) {
    if (frame > MOST_FRAMES)
      throw new Error(`stuck at ${LevelMgr.getCurExploreData().curExploreEventId}`);
    dismissPopups();
    eachFrame();
    if (FGUIManager.ins.openingUIArr.length > 0) await vi.dynamicImportSettled();
    await clock.run(1000 / 60);
  }
}

async function finish(run: Promise<unknown>, eachFrame?: () => void): Promise<void> {
  let isOver = false;
  const ended = run.finally(() => (isOver = true));
  await rush(() => isOver, eachFrame);
  await ended;
}

test(
  "every chapter is walked from its first point to its square, over its road and past its monsters",
  async () => {
    const { server, player } = await startOnMainScreen({ shipGrade: 90, cLv: 30, chapter: 58 });
    await untilRest();
    worldMgr().setTimeScale(HASTE);
    player.data.bagData.equBagCount = 10_000;
    sync(player, "bagData");
    for (const chapter of VQExploreChapterTbl.rows) {
      if (chapter.chapterType !== ExploreType.explore) continue;
      setUpPlayer(server, { account: player.account, chapter: chapter.id, stock: { POWER: 1000 } });
      await rush(() => LevelMgr.getCurExploreChapterId() === chapter.id);
      const met = new Map<number, number>();
      const offRoad = new Set<number>();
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
          for (const { id, data } of objects().getNextCMDs() ?? [])
            if (data.fakeBattleCmd) met.set(id, data.fakeBattleCmd.monsterId);
          mostRooms = Math.max(mostRooms, vqMapMgr.curRoomNum);
          tricks().nextStep();
        },
      );
      const ofTable = new Set(
        roomsOfChapter(chapter).flatMap(({ monsterSet }) => monsterSet ?? []),
      );
      expect([...offRoad], chapter.name).toEqual([]);
      expect(mostRooms, chapter.name).toBeLessThanOrEqual(4);
      expect(
        new Set([...met.values()].filter((id) => ofTable.has(id))).size,
        chapter.name,
      ).toBeGreaterThan(1);
      expect(LevelMgr.getCurExploreData().maxExploreEventId).toBe(
        chapter.id * 1000 + chapter.total,
      );
    }
  },
  LONG_MS,
);

test(
  "every other room plays its packages and its dances to their end",
  async () => {
    await startOnMainScreen();
    await untilRest();
    worldMgr().setTimeScale(HASTE);
    const begin = vi
      .spyOn(VQServerCombatMgr2.ins, "begin")
      .mockImplementation(() =>
        E.ins.event(EventName.VQ_FIGHT_OVER, [eTeamtype.mainBoss, FightEndCode.Normal, true]),
      );
    E.ins.on(EventName.VQ_TEAM_HERO_ARRIVE_POINT, null, () => {
      E.ins.event(EventName.VQ_TEAM_FIGHT_END);
      E.ins.event(EventName.VQ_TEAM_EVENT_COMPLETED);
    });
    const asPlayer = () => {
      objects().tapInstead?.();
      FGUIManager.ins
        .getActivePanel(UINameConst.VQBossAppearView.uiName)
        ?.ui.m_btn_fight.fireClick();
    };

    for (const { id, file } of VQRoomTbl.rows) {
      const row = VQExploreRoomTbl.rows.find(({ roomId }) => roomId === id);
      if (row && [LINE, TREASURE].includes(row.exploreRoomType) && id !== 1) continue;
      const setUp = () => row && FakeWorldObjectInitDataMgr.addOneRoomInitData(0, row);
      await finish(buildChapter({ roomPool: [id], soundId: 0 }, [], setUp));
      world().setWorldLoaded();
      begin.mockClear();
      await finish(objects().executeWorldObjectPackagesCMD0(), asPlayer);
      // The camp's loop has no end: once round is enough.
      for (
        let left = 10;
        left > 0 && (objects().getNextCMDs() || objects().getGoTMDIndex() >= 0);
        left--
      )
        await finish(objects().executeWorldObjectPackages(), asPlayer);
      for (let dance = 1; objects().getOneCTMDObj(dance); dance++)
        await finish(new Promise<void>((done) => objects().executeSquareDance(dance, done)));
      if (file.endsWith("boss.json")) expect(begin, `${id}`).toHaveBeenCalledTimes(1);
      expect([objects().heroAlive, world().useHeroMove], `${id} ${file}`).toEqual([true, true]);
    }
  },
  LONG_MS,
);
