/*
 * Drives the exploration, auto exploration, dice board and team modes in a running client and
 * compares what the player would see with what the managers hold. A test starts on the main
 * screen, shapes the player's data or the run, enters a mode and waits for the world to rest
 * before it looks. Listeners and spies have to stand before the tap whose effects they record.
 * Where one test goes through several maps, its recording array is emptied after each, so that
 * every map is judged alone.
 */
import { expect, test, vi } from "vitest";
import { stage, tap, tapText, textsOnScreen } from "../../../../../../engine";
import { sync } from "../../../../../../server/players";
import { play, reloadPage, until } from "../../../../../../testing/bench";
import { dismissPopups, untilRest } from "../../../../../../testing/exploring";
import { startOnMainScreen } from "../../../../../../testing/mainScreen";
import { enterBoard } from "../../../../../../testing/playModes";
import { logIn } from "../../../../../../testing/startGame";
import { opened } from "../../../../../../testing/walking";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../../../manager/FGUI";
import { ExpdMapTbl, VQRoomTbl } from "../../../../tbl";
import { JumpView } from "../../../jump/JumpView";
import { VQAutoExploreMgr } from "../../../VQAutoExplore/VQAutoExploreMgr";
import { VQFlyMgr } from "../../../VQFly/VQFlyMgr";
import { LevelMgr } from "../../../VQLevel/LevelMgr";
import type { TeamCfg } from "../../../VQTeam/TeamQueries";
import { VQTeamCtrl } from "../../../VQTeam/VQTeamCtrl";
import { objects, tricks, world, worldMgr } from "../../scope";
import { FakePlayRichMgr } from "./FakePlayRichMgr";
import { TeamArrival } from "./FakePlayTeamMgr";

const LONG_MS = 900_000;
/** Its way in. */
const EXPEDITION = 1246;
/**
 * Looked up on each call, so no test holds on to a hero from before a change of world. The
 * exclamation mark is only for the types: just after a login he may still be missing.
 */
const hero = () => objects().getFirstHeroObj()!;
const fortune = () => LevelMgr.getExploreChapterData();

async function start() {
  const game = await startOnMainScreen({ chapter: 20, pointsCleared: 1, stock: { POWER: 500 } });
  await untilRest();
  return game;
}

/** What the hero picks up on his way from now on. */
function goldOfHeaps(): () => number {
  // The sum starts at zero with the call, so call this before the tap that sends the hero off. The
  // returned function reads the running sum.
  let gold = 0;
  // The mock replaces the flight of the icon and counts only the first currency of each call; a
  // call without one adds 0.
  vi.spyOn(VQFlyMgr.inst, "flyItemIcon").mockImplementation(({ currencyArr = [] }) => {
    gold += Reflect.get(currencyArr[0] ?? {}, "val") ?? 0;
  });
  return () => gold;
}

test(
  "the day's thirtieth point brings a fortune, which is announced once and ends with its uses",
  async () => {
    const { main, player } = await start();
    player.data.bagData.equBagCount = 1000;
    sync(player, "bagData");
    worldMgr().setTimeScale(30);
    const announced: boolean[] = [];
    E.ins.on(EventName.OPEN_CLOSE_PANEL, null, (isOpen, name) => {
      if (isOpen && name === UINameConst.VQFuyuanGetView.uiName) announced.push(true);
    });
    // One tap on the explore button, then popups are dismissed and waiting objects tapped on the
    // player's behalf until the world rests.
    const step = async () => {
      tap(main.ui.m_midBtns.m_tanbao);
      await untilRest(() => (dismissPopups(), objects().tapInstead?.()));
    };
    // The check comes before the step, so it holds after 0 to 29 points and leaves only the
    // thirtieth to bring the fortune.
    for (let point = 0; point < 30; point++) {
      expect(fortune().fuyuanId).toBe(0);
      await step();
    }
    // The count is read once and then lowered here, so the hero's label is held against an
    // independent number: from 3 it must show 3, 2, 1.
    for (let left = fortune().fuyuanCount; left > 0; left--) {
      expect(hero().messages.xianrenDesc).toContain(`(剩${left}次)`);
      await step();
    }
    expect([announced.length, fortune().fuyuanId, hero().messages.xianren]).toEqual([1, 0, ""]);
  },
  LONG_MS,
);

test("in auto exploration a fortune's announcement closes itself, and does not return with the player", async () => {
  const { main, player, server } = await start();
  Object.assign(player.data.vq_exploreChapterData, { fuyuanId: 2, fuyuanCount: 9 });
  const popup = () => FGUIManager.ins.getActivePanel(UINameConst.VQFuyuanGetView.uiName);
  tap(main.ui.m_midBtns.m_btn_auto);
  await until(popup);
  // An infinitely old touch passes for idleness whatever the threshold is.
  stage.input.lastTouchTime = -Infinity; // he has put the phone aside
  await play(4000);
  expect(popup()).toBeFalsy();

  reloadPage(server);
  await logIn();
  // The label proves that the fortune has reached the new page. Without this wait, the missing
  // popup would prove nothing.
  await until(() => hero()?.messages.xianren);
  await play(1000);
  expect(popup()).toBeFalsy();
});

test.each<[string, UIInfo, () => unknown]>([
  ["the guild's map", UINameConst.VQGuildWorldView, () => tapText("探宝团")],
  ["the labyrinth", UINameConst.VQRogueBattleView, () => tricks().enterRogue(1)],
  ["the dice board", UINameConst.ExpeditionMainView, () => JumpView.jump(EXPEDITION)],
])("%s keeps its own pace while auto exploration goes on behind it", async (_, view, enter) => {
  await startOnMainScreen({ cLv: 12, inGuild: true });
  const { ins: auto } = VQAutoExploreMgr;
  auto.autoBtnState = true;
  auto.setOpen(true);
  expect(worldMgr().timeScale).toBe(2);
  enter();
  await opened(view);
  // Auto exploration stays open, but its doubled pace must not reach the mode in front. Going back
  // to the normal world has to restore the 2 without opening it again.
  expect([auto.isOpen, worldMgr().timeScale]).toEqual([true, 1]);
  tricks().enterNormal();
  FGUIManager.ins.closePanel(view.uiName);
  await until(() => worldMgr().timeScale === 2);
});

test("the pig swaps the monster, lays its gold on the way and hurries the world until it leaves", async () => {
  const { main, player } = await start();
  // With a single use left, one walk spends the fortune, and the pace can be seen to fall back to
  // 1.
  Object.assign(player.data.vq_exploreChapterData, { fuyuanId: 4, fuyuanCount: 1 });
  sync(player, "vq_exploreChapterData");
  tricks().enterNormal();
  await untilRest();
  const fight = objects()
    .getNextCMDs()
    ?.find(({ data }) => data.fakeBattleCmd)?.data.fakeBattleCmd;
  expect([fight?.monsterId, fight?.realFight, worldMgr().timeScale]).toEqual([101, false, 2]);

  const gold = goldOfHeaps();
  const coins = DC.getItemCostNum("MONEY");
  tap(main.ui.m_midBtns.m_tanbao);
  await untilRest();
  // A point of the tenth chapter gives 620, and the pig a fifth more.
  const earned = DC.getItemCostNum("MONEY") - coins;
  // 620 and a fifth more make 744, and the 800 from the heaps bring the balance up by 1544.
  expect([gold(), earned, worldMgr().timeScale]).toEqual([800, 1544, 1]);
  expect([...objects().worldObjects].some(({ data }) => data.mainViewUIEffectCmd)).toBe(false);
});

test.each([
  { what: "a treasure room", pointsCleared: 12 },
  { what: "a boss", pointsCleared: 19 },
])("a fortune's gold lies no second time on the way to $what", async ({ pointsCleared }) => {
  const { main, player } = await startOnMainScreen({ chapter: 2, pointsCleared });
  await untilRest();
  Object.assign(player.data.vq_exploreChapterData, { fuyuanId: 4, fuyuanCount: 9 });
  sync(player, "vq_exploreChapterData");
  tricks().enterNormal();
  await untilRest();
  const gold = goldOfHeaps();
  const asPlayer = () => (dismissPopups(), objects().tapInstead?.());
  tap(main.ui.m_midBtns.m_tanbao);
  await untilRest(asPlayer);
  // If the first walk leaves the boss due, a second tap sends the hero on. The spy counts over
  // both walks, so heaps laid again would lift the sum above 800.
  if (LevelMgr.isBossDue()) {
    tap(main.ui.m_midBtns.m_tanbao);
    await until(() => (dismissPopups(), textsOnScreen().includes("再准备一下")));
  }
  expect(gold()).toBe(800);
});

test(
  "on every dice board the hero walks through the start to the server's step",
  async () => {
    await start();
    const rich = FakePlayRichMgr.ins;
    const reached: number[][] = [];
    E.ins.on(EventName.VQ_ON_RICH_MOVE_POS, null, (step) =>
      reached.push([step, hero().messages.richCount!]),
    );
    for (const { id, maplattice } of ExpdMapTbl.rows) {
      const last = maplattice.length - 1;
      enterBoard(id, last - 1);
      await untilRest();
      expect(textsOnScreen()).not.toContain(DC.selfVo.nickname);
      const dog = objects().getOneObjectById(hero().petObjId)!;
      // The hero stands on step last - 1, and his pet one step behind him.
      expect({ x: dog.x, y: dog.y }).toEqual(rich._roadDatas[last - 2][0].centerPos);
      DC.expeditionData.step = 3;
      rich.serverDataChange([]);
      // This second change comes before the first walk can be over, and must not lengthen it: the
      // hero still stops on 3.
      DC.expeditionData.step = 5;
      rich.serverDataChange([]);
      await until(() => !rich.running);
      // From last - 1 to 3 are five moves, through last, 0, 1, 2 and 3, with 4 down to 0 still to
      // go.
      expect(reached.splice(0)).toEqual([last, 0, 1, 2, 3].map((step, at) => [step, 4 - at]));
      expect({ x: hero().x, y: hero().y }).toEqual(rich._roadDatas[3][0].centerPos);
      const dimmed = rich._drawGrids.flatMap(({ alpha }, step) => (alpha < 1 ? step : []));
      expect(dimmed).toEqual(id === 1 ? [1, 2] : [1, 2, 3]);
    }

    const tapped: number[] = [];
    E.ins.on(EventName.VQ_ON_RICH_MAP_CLICK, null, (step) => tapped.push(step));
    for (const step of [0, 6]) {
      const { centerPos } = rich._roadDatas[step][0];
      const { x, y } = world().root.localToGlobal(centerPos.x, centerPos.y);
      stage.input.press(x, y);
      stage.input.release(x, y);
    }
    // The hero has already passed step 0, so only the click on 6, ahead of him, is reported.
    expect(tapped).toEqual([6]);

    // The server's step is 5 and the hero is on 3, so the mode is left with a walk still ahead; it
    // must stop, and the nickname must return.
    rich.serverDataChange([]);
    tricks().enterNormal();
    await untilRest();
    expect([rich.running, textsOnScreen().includes(DC.selfVo.nickname)]).toEqual([false, true]);
  },
  LONG_MS,
);

const { Fight, Event, End } = TeamArrival;

// With three waves fought, the next is 4. The fork after wave 3 comes before it, so that run opens
// with an event. A lost fight ends the arrivals without an End.
test.each([
  {
    run: "a whole run",
    config: 1,
    fought: 0,
    loses: 0,
    met: [Fight, Event, Fight, Fight, Event, Fight, End],
  },
  {
    run: "one taken up after a fork's wave",
    config: 1,
    fought: 3,
    loses: 0,
    met: [Event, Fight, End],
  },
  { run: "a lost one", config: 1, fought: 0, loses: 2, met: [Fight, Event, Fight] },
  { run: "one without forks", config: 101, fought: 0, loses: 0, met: [Fight, Fight, Fight, End] },
])(
  "a team meets its floors in order on every map: $run",
  async ({ config, fought, loses, met }) => {
    await start();
    worldMgr().setTimeScale(20);
    // The room's id is all that the team manager reads from this configuration when it begins.
    vi.spyOn(VQTeamCtrl, "getCurrTeamCfg").mockReturnValue({ monster_room_id: config } as TeamCfg);
    const { data } = VQTeamCtrl;
    const arrivals: TeamArrival[] = [];
    E.ins.on(EventName.VQ_TEAM_HERO_ARRIVE_POINT, null, (arrival) => {
      arrivals.push(arrival);
      if (arrival === Event) E.ins.event(EventName.VQ_TEAM_EVENT_COMPLETED);
      if (arrival !== Fight) return;
      // The push returns the number of waves fought, so the fight numbered by loses is lost, and 0
      // matches none. The result must be set before the event, whose listener reads it.
      data.run.isLastFightWon = data.fightLine.push([2, 1]) !== loses;
      E.ins.event(EventName.VQ_TEAM_FIGHT_END);
    });
    for (const { id } of VQRoomTbl.rows.filter(({ file }) => file.endsWith("team.json"))) {
      data.run.fightLine = Array.from({ length: fought }, () => [1, 1]);
      tricks().enterTeamByTeamInfos({ roomPool: [id], soundId: 0 }, [DC.selfVo]);
      await untilRest();
      expect(arrivals.splice(0)).toEqual(met);
    }

    const camp = UINameConst.VQMainCampsiteView;
    // During a team run the campsite is closed again a frame after it opens. Once a settlement
    // closes, the team is left and the campsite may stay.
    FGUIManager.ins.createOrOpenPanel2(camp);
    await play(1000);
    expect(FGUIManager.ins.getActivePanel(camp.uiName)).toBeFalsy();
    E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, "VQTeamSettlementCardView"]);
    await play(1000);
    expect([tricks().isInTeam(), !!FGUIManager.ins.getActivePanel(camp.uiName)]).toEqual([
      false,
      true,
    ]);
  },
  LONG_MS,
);
