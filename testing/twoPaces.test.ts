import { expect, test } from "vitest";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { objects } from "../client/src/module/fakeWorld/scope";
import { VQAutoExploreMgr } from "../client/src/module/VQAutoExplore/VQAutoExploreMgr";
import { storyAfter, storyBefore } from "../client/src/module/VQLevel/rules";
import { bookOf } from "../client/src/module/VQOldBook/collectibles";
import {
  furthestExploreEvent,
  VQExploreChapterTbl,
  VQExploreEventSpecialTbl,
  VQFunctionOpenTbl,
  VQItemTbl,
  VqExplorTriggeredBossTbl,
} from "../client/src/tbl";
import { FunctionConditionType } from "../client/message/enums";
import { canTap, Chance, clock, stage, tap, tapText, textsOnScreen } from "../engine";
import { play, reloadPage, until } from "./bench";
import { isAtRest } from "./exploring";
import { startOnMainScreen } from "./mainScreen";
import { doNext, pointedAt } from "./newcomer";
import { logIn, startGame } from "./startGame";
import { Witness } from "./witness";

const GLANCE_MS = 200;
const FRAME_MS = 100;
/** Who waits until all is at rest lets it be so for a while. */
const REST_MS = 1500;
/** People tap at all these intervals. */
const TAPS_MS = [700, 1500, 3000, 4000, 5000];
const AWAY_MS = 120_000;
/** So long he plays on one page, and from one absence to the next. */
const [PAGE_MS, STAY_MS] = [400_000, 900_000];
const STUCK_MS = 1_500_000;

const THIRD_BOSS = 7001;
/** How it all began, the camp, and the dog's home. */
const GUIDES_STORIES = [8101, 8102, 8103];
/** The letters, the dog's bowl, the check-in, the forge, the draws and the trials. */
const LESSONS = [15, 88, 78, 25, 28, 29];

/** What is told from one event to another, in its order. */
function storiesBetween(first: number, last: number): number[] {
  const events = VQExploreEventSpecialTbl.rows.filter(({ id }) => id >= first && id <= last);
  return events.flatMap(({ id }) => {
    const chapter = VQExploreChapterTbl.getCfg(Math.floor(id / 1000));
    const isLast = id % 1000 === chapter?.total;
    const bosses = VqExplorTriggeredBossTbl.getAllCfg().filter(
      ({ AFKRoom }) => isLast && AFKRoom === chapter.afkExploreRoomGroup?.[0],
    );
    return [
      storyBefore(id),
      storyAfter(id),
      ...bosses.flatMap((boss) => [boss.frontDialogId ?? 0, boss.afterDialogId ?? 0]),
    ].filter(Boolean);
  });
}

/** The functions that open on the way, and what is found there. */
function newsOnTheWay(): string[] {
  const opened = VQFunctionOpenTbl.getAllCfg().filter(
    ({ switch: isShown, require }) =>
      isShown === 1 &&
      require?.every(
        ([type, event]) => type === FunctionConditionType.FinishEventId && event < THIRD_BOSS,
      ),
  );
  const finds = [2, 4, 6].flatMap((chapter) => bookOf(chapter)?.cangpin ?? []);
  return [...opened.map(({ desc }) => desc), ...finds.map((id) => VQItemTbl.getCfg(id)!.name)];
}

test.each([
  { who: "who taps when all is at rest", isPatient: true },
  { who: "who taps at any time, goes away and loads the page anew", isPatient: false },
])(
  "a newcomer $who is told everything on his way to the third boss, in order and long enough",
  { timeout: 1_600_000 },
  async ({ isPatient }) => {
    const { player, server } = await startGame({ player: "new", guided: true });
    tapText("进入游戏");
    const witness = new Witness();
    const own = new Chance().seed(1);
    const lessons = new Set<number | undefined>();
    const due = { tap: 0, page: PAGE_MS, absence: STAY_MS / 2, stuck: STUCK_MS };
    let [top, restMs, event] = ["", 0, 0];

    const hasPause = () => {
      const { topPageName } = FGUIManager.ins;
      const isMain = topPageName === UINameConst.VQMainView.uiName;
      const isStill = !isMain || !!pointedAt() || !!objects().tapInstead || isAtRest();
      restMs = topPageName === top && isStill ? restMs + GLANCE_MS : 0;
      top = topPageName;
      return restMs > REST_MS;
    };

    const lastWords = storyAfter(THIRD_BOSS);
    for (let now = 0; !witness.heard.includes(lastWords); now += GLANCE_MS) {
      if (!isPatient && now > due.absence && VQAutoExploreMgr.ins.isOpen) {
        await witness.leaveFor(AWAY_MS, FRAME_MS);
        due.absence = now + STAY_MS;
      }
      if (!isPatient && now > due.page) {
        witness.blink();
        reloadPage(server);
        await logIn();
        due.page = now + PAGE_MS;
      }
      const taps = isPatient ? hasPause() : now >= due.tap;
      if (taps) {
        if (FGUIManager.ins.topPageName === UINameConst.VQDialogView.uiName)
          stage.input.tap(stage.width / 2, stage.height * 0.8);
        else lessons.add(doNext());
        due.tap = now + own.pick(TAPS_MS);
        restMs = 0;
      }
      await play(GLANCE_MS, FRAME_MS);
      witness.look(GLANCE_MS, taps);

      const reached = furthestExploreEvent(player.data);
      if (reached !== event) due.stuck = now + STUCK_MS;
      event = reached;
      if (now > due.stuck) throw new Error(`stuck at ${event}: ${textsOnScreen().join(" | ")}`);
    }

    expect(witness.faults).toEqual([]);
    const stories = storiesBetween(2001, THIRD_BOSS);
    // A point that a new page has cut short is played again, with what was told before it.
    const heard = [...new Set(witness.heard)];
    expect(heard.filter((id) => stories.includes(id))).toEqual(stories);
    // He has let all of it come, and it comes once.
    if (isPatient)
      expect([witness.heard, witness.read]).toEqual([heard, [...new Set(witness.read)]]);
    expect(heard).toEqual(expect.arrayContaining(GUIDES_STORIES));
    expect([...lessons]).toEqual(expect.arrayContaining(LESSONS));
    const read = witness.read.join();
    expect(newsOnTheWay().filter((news) => !read.includes(news))).toEqual([]);
  },
);

/** A chapter full of stories, up to its last. */
const [CHAPTER, LAST_POINT] = [6, 31];
/** Whoever taps all the time gets there in eight minutes. */
const MOST_LIT_MS = 600_000;
/** He taps on nothing, and hears the first lines of a story before he goes. */
const ASIDE_EACH_MS = 100_000;

test.each([
  { who: "only watches, on a phone that goes dark after 30 s", darkMs: 30_000 },
  { who: "only watches, on a phone that goes dark after two minutes", darkMs: 120_000 },
  { who: "lays it aside in the middle of a story", darkMs: Infinity },
])("whoever $who hears each story once and whole, and gets as far", async ({ darkMs }) => {
  const { main } = await startOnMainScreen({ chapter: CHAPTER, pointsCleared: 0 });
  const witness = new Witness();
  const stories = storiesBetween(CHAPTER * 1000 + 1, CHAPTER * 1000 + LAST_POINT - 1);
  stories.push(storyBefore(CHAPTER * 1000 + LAST_POINT));
  const { m_btn_auto } = main.ui.m_midBtns;
  await until(() => canTap(m_btn_auto));
  tap(m_btn_auto);

  let dueMs = ASIDE_EACH_MS;
  for (let now = 0; witness.heard.length < stories.length && now < MOST_LIT_MS; now += GLANCE_MS) {
    if (clock.elapsed - stage.input.lastTouchTime >= darkMs) await witness.wakePhone(FRAME_MS);
    const story = FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);
    if (darkMs === Infinity && now >= dueMs && story?.showIndex === 1) {
      touch();
      await witness.leaveFor(AWAY_MS, FRAME_MS);
      dueMs = now + ASIDE_EACH_MS;
    }
    await play(GLANCE_MS, FRAME_MS);
    witness.look(GLANCE_MS, false);
  }
  expect([witness.heard, witness.faults]).toEqual([stories, []]);
});

function touch(): void {
  stage.input.press(5, 5);
  stage.input.cancel();
}
