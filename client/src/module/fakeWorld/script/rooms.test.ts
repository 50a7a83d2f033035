/*
 * Plays the rooms of the table one by one, at high speed, to show that their scripts come to an
 * end. Combat and team fights are answered at once by events, and a callback taps and presses the
 * fight button in the player's place. For each room the opening runs first, then the packages,
 * then the dances, and the hero must come out alive and movable.
 */
import { expect, test, vi } from "vitest";
import { untilRest } from "../../../../../testing/exploring";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { HASTE, rush } from "../../../../../testing/walkChapters";
import { eTeamtype, FightEndCode } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQExploreRoomTbl, VQRoomTbl } from "../../../tbl";
import { VQServerCombatMgr2 } from "../../combat/manager/server-combat-2";
import { buildChapter } from "../mgr/buildChapter";
import { FakeWorldObjectInitDataMgr } from "../mgr/FakeWorldObjectInitDataMgr";
import { objects, world, worldMgr } from "../scope";

const LONG_MS = 900_000;
const [LINE, TREASURE] = [1, 2];

/**
 * Drives the game until `run` settles. The flag is set in `finally`, so a script that fails also
 * ends the rush, and the last await then throws its error.
 */
async function finish(run: Promise<unknown>, eachFrame?: () => void): Promise<void> {
  let isOver = false;
  const ended = run.finally(() => (isOver = true));
  await rush(() => isOver, eachFrame);
  await ended;
}

test(
  "every other room plays its packages and its dances to their end",
  async () => {
    await startOnMainScreen();
    await untilRest();
    worldMgr().setTimeScale(HASTE);
    // The fight-over event is sent within the call itself, so no combat is computed; the spy also
    // counts how often a room asks for one.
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
      // Rooms whose explore type is 1 or 2 are passed over, except room 1. A room without an
      // explore row is played, but without room data.
      if (row && [LINE, TREASURE].includes(row.exploreRoomType) && id !== 1) continue;
      const setUp = () => row && FakeWorldObjectInitDataMgr.addOneRoomInitData(0, row);
      await finish(buildChapter({ roomPool: [id], soundId: 0 }, [], setUp));
      world().setWorldLoaded();
      // The spy lives through the whole loop, so without this the count for a boss room would
      // include the fights of earlier rooms.
      begin.mockClear();
      await finish(objects().executeWorldObjectPackagesCMD0(), asPlayer);
      // The camp's loop has no end: once round is enough.
      for (
        let left = 10;
        left > 0 && (objects().getNextCMDs() || objects().getGoTMDIndex() >= 0);
        left--
      )
        await finish(objects().executeWorldObjectPackages(), asPlayer);
      // Dances are numbered from 1, and the first number without one ends the loop.
      for (let dance = 1; objects().getOneCTMDObj(dance); dance++)
        await finish(new Promise<void>((done) => objects().executeSquareDance(dance, done)));
      if (file.endsWith("boss.json")) expect(begin, `${id}`).toHaveBeenCalledTimes(1);
      expect([objects().heroAlive, world().useHeroMove], `${id} ${file}`).toEqual([true, true]);
    }
  },
  LONG_MS,
);
