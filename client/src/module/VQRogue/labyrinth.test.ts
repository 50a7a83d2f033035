/*
 * Plays the labyrinth through the real screens against a running server, with taps and by setting
 * the hero beside the objects of the world. Most tests go in by goIn or startStrong, then use meet
 * to bring about a fight or an effect and wait for it to end. They compare the client's record,
 * read through run(), with the server's in player.data. The network's switches hold, refuse or
 * lose answers at a chosen moment, so the order of those lines is part of each test.
 */
import { expect, test, vi } from "vitest";
import { stage, tap, tapText, textsOnScreen, UIComponent, UILoader } from "../../../../engine";
import { postCard } from "../../../../server/features/chat/lines";
import { foundRoom } from "../../../../server/features/team/rooms";
import { allGuilds, guildOf } from "../../../../server/guilds";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { openBattleScreen } from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { enterFloor } from "../../../../testing/playModes";
import { moveClock, restartServer } from "../../../../testing/server";
import type { RunningGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { rogueArt } from "../../../res/ui/VQRogue";
import { eChatType, enumChatType, eTeambattleType } from "../../../message/enums";
import { VQ_RogueEnter_Msg } from "../../../message/vq/VQRogueMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQRogueChapterTbl, VQRogueScoreRewardTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { abortFight } from "../combat/fightFlow";
import { FGFightMainLevel } from "../combat/manager/FGFightMainLevel";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { JumpView } from "../jump/JumpView";
import { FakeRogueObjStatMgr } from "../fakeWorld/mgr/FakeRogueObjStatMgr";
import { objects, tricks, world, worldMgr } from "../fakeWorld/scope";
import type { WorldObject } from "../fakeWorld/worldObject/WorldObject";

const { lingjing } = eTeambattleType;
/** Of the chat. */
const GUILD_TAB = 3;
const [COIN, COMPASS] = [2660, 213];
const { VQRogueBattleView: RUN, VQRogueLabyrinthView: DOOR } = UINameConst;
/**
 * A function, because the record has to be read anew after answers and restarts.
 */
const run = () => DC.selfVo.vq_rogueData;
const living = (kind: string) =>
  [...objects().worldObjects].filter(({ data }) => data.isAliveInRogue && data.rogueKind === kind);
/** On the tiny map, also outside its frame. */
function marksOf(name: string): number {
  const marks = FGUIManager.ins.getActivePanel(RUN.uiName)!.ui.m_markLayer.children;
  // The hero's marker lies in the same layer, so marks are told apart by their picture and not by
  // their number.
  const pictureOf = (mark: unknown) => mark instanceof UIComponent && mark.getChild("icon");
  return marks.filter((mark) => {
    const picture = pictureOf(mark);
    return picture instanceof UILoader && picture.url === rogueArt(`legend_${name}`);
  }).length;
}

/**
 * Sets the hero 20 below the object, near enough to set it off, and returns once the step it
 * caused is over.
 */
async function meet({ x, y }: WorldObject): Promise<void> {
  objects()
    .getFirstHeroObj()!
    .setPos(x, y + 20);
  // Some time has to pass first, or the flag could still be that of the step before.
  await play(50);
  await until(() => objects()._isStepFinish);
  await play(300);
}

/**
 * The word is the one on the door's button, which differs between a new run and an open one.
 */
async function goIn(word: string) {
  await tapThrough("玩法", "冒险", "迷阵", word);
  const view = await opened(RUN);
  await untilUncovered();
  return view;
}

/**
 * The view opens before the floor can be walked, so both the world and the loading screen are
 * waited for.
 */
const untilUncovered = () =>
  until(() => world().isWorldLoaded && !FGUIManager.ins.getPanel("VQExploreLoadingView"));

test("from the play hub through a floor; the run outlives a restart, and the door counts the days", async () => {
  // Not a constant, since the restart below hands back a new running game.
  let running: RunningGame = await startOnMainScreen({ cLv: 12 });
  const view = await goIn("推门进去");
  worldMgr().setTimeScale(10);
  // The ids go round 7, 14 and 21, two hundred of each, which makes him strong enough to win his
  // fights.
  for (let boon = 0; boon < 600; boon++) FakeRogueObjStatMgr.ins.addBoon(7 + (boon % 3) * 7);
  const monsters = living("fakeRogueBattle");
  expect([marksOf("monster"), marksOf("stairs")]).toEqual([monsters.length, 0]);
  await meet(monsters[0]);
  // An ordinary monster is worth one point.
  await until(() => run().score === 1);
  expect(marksOf("monster")).toBe(monsters.length - 1);

  const [boss] = living("fakeRogueBossBattle");
  const barAtSight: string[] = [];
  // The spy notes what the count reads at the moment when the bar's visibility is set. X5 at the
  // first call proves that the bar was filled before it was shown.
  vi.spyOn(view, "setBossHpBarVis").mockImplementation(() => {
    barAtSight.push(view.ui.m_bossCount.text);
  });
  await meet(boss);
  await until(() => run().boss);
  expect(barAtSight[0]).toBe("X5");
  // A copy, so that later changes to the record cannot alter what the restart is compared with.
  const { score, rogueRoom } = structuredClone({ score: run().score, rogueRoom: run().rogueRoom });
  // 21 is 1 for the monster and 20 for the keeper.
  expect([score, marksOf("stairs"), DC.getItemCostNum(COIN) > 0]).toEqual([21, 1, true]);
  // One value just above a border between bars and one right on it: 610 leaves 10 in the fourth
  // bar, 400 leaves the second one full.
  view.dealBossHpBar(610, 1000);
  expect([view.ui.m_bossHp.value, view.ui.m_bossCount.text]).toEqual([10, "X4"]);
  view.dealBossHpBar(400, 1000);
  expect([view.ui.m_bossHp.value, view.ui.m_bossCount.text]).toEqual([200, "X2"]);

  await tapThrough("先出去", "确定");
  await opened(DOOR);
  running = await restartServer(running);
  // The unfinished run, its beaten keeper and its rooms must all come back from what the server
  // stored.
  expect([run().isEnd, run().boss, run().rogueRoom.length]).toEqual([
    false,
    true,
    rogueRoom.length,
  ]);
  await tapThrough("接着走");
  await opened(RUN);
  await untilUncovered();
  // The beaten keeper is not set up again when the floor is entered a second time.
  expect([living("fakeRogueBossBattle"), tricks().isInRogue()]).toEqual([[], true]);
  const [port] = objects().rogueExitPorts;
  await meet(objects().getOneObjectById(port)!);
  await until(() => run().curRogueChapterId === 2);
  await play(500);
  await untilUncovered();
  // The next floor starts with its own keeper unbeaten, and so without a mark for the stairs.
  expect([run().boss, marksOf("stairs")]).toEqual([false, 0]);

  await tapThrough("先出去", "确定");
  await opened(DOOR);
  await tapThrough("放弃这趟");
  // With the answer held back the door still offers to go on. That tap must do nothing, because
  // the request to give up is under way.
  running.network.isHeld = true;
  await tapThrough("确定", "接着走"); // before the answer
  running.network.isHeld = false;
  const door = await opened(DOOR);
  await until(() => run().isEnd);
  // The run is over, the day's only free one is used and he has no compass, so the button is grey.
  expect([door.ui.m_state.selectedIndex, door.ui.m_btn_enter.grayed]).toEqual([0, true]);
  expect(tricks().isInRogue()).toBe(false);
  // A day later the door, still open, must allow a run again without being opened anew.
  await moveClock(running.server, SECONDS_PER_DAY);
  expect([run().canFightCount, door.ui.m_btn_enter.grayed]).toEqual([1, false]);
});

/**
 * Enters the first floor with the same six hundred boons as above, for tests that need the keeper
 * to fall.
 */
async function startStrong() {
  const running = await startOnMainScreen({ cLv: 12 });
  await goIn("推门进去");
  worldMgr().setTimeScale(10);
  for (let boon = 0; boon < 600; boon++) FakeRogueObjStatMgr.ins.addBoon(7 + (boon % 3) * 7);
  return running;
}

test("a blessing for more coins brings them, whichever lamp grants it; lent keys are lent once", async () => {
  const { player } = await startStrong();
  const MORE_COINS = 27;
  // Both records are changed, the server's and the client's, so that the two sides agree on what
  // the lamp grants.
  for (const { vq_rogueData } of [player.data, DC.selfVo])
    for (const { boons } of vq_rogueData.rogueRoom) boons.fill(MORE_COINS);
  // Rounding is no longer left to chance, so that the exact sum can be compared below.
  vi.spyOn(player.chance, "whole").mockImplementation(Math.ceil);
  await meet(living("rogueBoon")[0]);
  // Counted after the lamp and before the keeper, so that the difference is his loot alone.
  const coins = DC.getItemCostNum(COIN);
  await meet(living("fakeRogueBossBattle")[0]);
  await until(() => run().boss);
  const [[, plain]] = VQRogueChapterTbl.getCfg(1)!.bossLoot;
  // The blessing adds a fifth: a plain 25 would become 30.
  expect(DC.getItemCostNum(COIN) - coins).toBe(Math.ceil(plain * 1.2));

  const { ins: hero } = FakeRogueObjStatMgr;
  hero.addBoon(28);
  // One key is used before the next floor is entered. Entering must not lend the keys again, so
  // the count stays at 1.
  hero.useBorrowedKey();
  hero.enterFloor(2);
  expect(hero.borrowedKeys).toBe(1);
});

test("what heals is left for later by whoever is well, a lamp's blessing too", async () => {
  await startOnMainScreen({ cLv: 12 });
  enterFloor(1);
  await opened(RUN);
  await untilUncovered();
  const SNACK = 22;
  // Every lamp now offers a healing boon, so the lamp can be tested by the same steps as the
  // healing place.
  for (const { boons } of run().rogueRoom) boons.fill(SNACK);
  const { ins: hero } = FakeRogueObjStatMgr;
  for (const kind of ["rogueRecover", "rogueBoon"]) {
    const [healer] = living(kind);
    const said = notices();
    await meet(healer);
    // At full health the object stays, and he is told once that it is left for later.
    expect([healer.data.isAliveInRogue, said]).toEqual([true, ["没受伤，先留着"]]);
    // He walks well away first, so that coming back is a new meeting.
    objects()
      .getFirstHeroObj()!
      .setPos(healer.x + 900, healer.y);
    await play(300);
    // Now that he is wounded the same object heals him to the full and is used up.
    hero.modHeroHp(-100);
    await meet(healer);
    expect([healer.data.isAliveInRogue, hero.heroPower.hp]).toEqual([false, hero.heroPower.hpMax]);
  }
});

test("the hero stands while he chooses a blessing, though the thumb is still on the stick", async () => {
  await startOnMainScreen({ cLv: 12 });
  const { m_joystick: stick } = (await goIn("推门进去")).ui;
  const hero = objects().getFirstHeroObj()!;
  const [lamp] = living("rogueNewBoon");
  hero.setPos(lamp.x, lamp.y + 20);
  // The right edge of the stick at half its height, which pushes him straight to the right.
  const { x, y } = stick.localToGlobal(stick.width, stick.height / 2);
  // The press is not released: it is the view that must cancel the touch when the choice opens.
  stage.input.press(x, y);
  await opened(UINameConst.VQRogueBoonSelectView);
  const [reach] = lamp.data.interactive!.radius!;
  // Had the stick gone on working, he would have walked out of the lamp's reach.
  expect(Math.hypot(hero.x - lamp.x, hero.y - lamp.y)).toBeLessThan(reach);
});

test("whoever leaves a fight takes its wounds along", async () => {
  await startOnMainScreen({ cLv: 12 });
  await goIn("推门进去");
  const { ins: hero } = FakeRogueObjStatMgr;
  const [{ x, y }] = living("fakeRogueBossBattle");
  objects()
    .getFirstHeroObj()!
    .setPos(x, y + 20);
  // Waits for the first wound and keeps the number as it is then, with the fight still going on.
  const { hp } = await until(() => hero.heroPower.hp < hero.heroPower.hpMax && hero.heroPower);
  tricks().enterNormal();
  // Entering the floor again must not fill his health up.
  hero.enterFloor(1);
  expect(hero.heroPower.hp).toBe(hp);
});

test("a run that begins as the line is lost begins with the line, and is no defeat", async () => {
  const { network } = await startOnMainScreen({ cLv: 12 });
  let isLost = false;
  // Loses the answers to the enter message only, and notes that one was lost, so that the test
  // cannot pass without the loss.
  network.losesAnswer = ({ value }) => value[0] === VQ_RogueEnter_Msg.msgId && (isLost = true);
  await goIn("推门进去");
  await play(600);
  // He is in the labyrinth and the run is open, though the first answer never reached him.
  expect([isLost, tricks().isInRogue(), run().isEnd]).toEqual([true, true, false]);
});

test("what is opened before the labyrinth answers does not lie under its screen", async () => {
  const { network } = await startOnMainScreen({ cLv: 12 });
  await tapThrough("玩法", "冒险", "迷阵");
  await opened(DOOR);
  // With the answer held he waits at the door, which gives time to open something else.
  network.isHeld = true;
  await tapThrough("推门进去");
  expect(FGUIManager.ins.topPageName, "he is not back in his chapter meanwhile").toBe(DOOR.uiName);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
  await opened(UINameConst.VQMailView);
  network.isHeld = false;
  await opened(RUN);
  await untilUncovered();
  // The mail was opened over the door in the meantime; the labyrinth's screen must have put it
  // away.
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQMailView.uiName)).toBeUndefined();
});

test("a keeper whose defeat was refused is told of again at the way down", async () => {
  const { network } = await startStrong();
  // Every request made during this fight is refused, so the keeper falls in the client while the
  // record keeps him unbeaten.
  network.refuses = () => true;
  await meet(living("fakeRogueBossBattle")[0]);
  network.refuses = undefined;
  expect(run().boss).toBe(false);
  // Reaching the exit has to report him once more, or the floor could not change.
  await meet(objects().getOneObjectById(objects().rogueExitPorts[0])!);
  await until(() => run().curRogueChapterId === 2);
  // Counted once, although it was reported twice.
  expect(run().score).toBe(20);
});

test("a keeper who falls while the line is cut counts once it is back, and the way goes on", async () => {
  const { network } = await startStrong();
  // Set before the cut, so that the line cannot come back at once.
  network.isUp = false;
  network.cut();
  await meet(living("fakeRogueBossBattle")[0]);
  await meet(objects().getOneObjectById(objects().rogueExitPorts[0])!);
  // Without the line neither the victory nor the next floor is booked, although he stands at the
  // exit.
  expect([run().boss, run().curRogueChapterId]).toEqual([false, 1]);
  // Nothing more is tapped or walked after this: what was waiting has to go out by itself.
  network.isUp = true;
  await until(() => run().curRogueChapterId === 2);
  expect(run().score).toBe(20);
});

// The risk here is a second report of the first keeper, which must not be taken for the keeper of
// the next floor.
test("a keeper of whose fall only the answer was lost opens no way down on the next floor", async () => {
  const { network, player } = await startStrong();
  const { vq_rogueData: record } = player.data;
  const roomCount = record.rogueRoom.length;
  network.isHeld = true;
  await meet(living("fakeRogueBossBattle")[0]);
  await meet(objects().getOneObjectById(objects().rogueExitPorts[0])!);
  network.isHeld = false;
  // The cut comes only when the server has moved on to the second floor.
  await until(() => record.curRogueChapterId === 2);
  network.cut();
  // The next keeper waits in a room of the same number.
  record.rogueRoom = Array.from({ length: roomCount }, () => record.rogueRoom.at(-1)!);
  await until(() => run().curRogueChapterId === 2);
  await play(500);
  // A wrongly repeated report would have marked the second keeper as beaten and raised the score
  // above 20.
  expect([record.boss, record.score]).toEqual([false, 20]);
});

test.each([
  ["a fall", false],
  ["the last way out", true],
])("%s of which the answer is lost has its settlement once the line is back", async (_, isWin) => {
  const { network, player } = await startStrong();
  // Unlike meet, this does not wait for the step to finish, since the answer is to be lost in the
  // middle of it.
  const stepOn = ({ x, y }: WorldObject) => objects().getFirstHeroObj()!.setPos(x, y);
  if (isWin) {
    const { id } = VQRogueChapterTbl.rows.at(-1)!;
    // Both records are put on the last chapter, so that its exit ends the run as won.
    for (const data of [player.data.vq_rogueData, run()]) data.curRogueChapterId = id;
    await meet(living("fakeRogueBossBattle")[0]);
    stepOn(objects().getOneObjectById(objects().rogueExitPorts[0])!);
  } else {
    const { ins: stats } = FakeRogueObjStatMgr;
    // Some gathered coins are booked on the server, so that the settlement of a lost run has
    // something to list as well.
    player.data.vq_rogueData.rewardsRecord.addInv(grant(player, [[COIN, 7]]));
    // Leaves him exactly 1 point: with 500 the change is 1 - 500 = -499. The trap then brings him
    // down.
    stats.modHeroHp(1 - stats.heroPower.hp);
    stepOn([...objects().worldObjects].find(({ data }) => data.rogueTrap)!);
  }
  // The server has closed the run before the line is cut, so the client can learn of the end only
  // after it is back.
  await until(() => player.data.vq_rogueData.isEnd);
  network.cut();
  const { ui } = await opened(UINameConst.VQFightSettlementView);
  expect([ui.m_result.selectedPage, ui.m_list_reward.numItems > 0, tricks().isInRogue()]).toEqual([
    isWin ? "won" : "lost",
    true,
    false,
  ]);
  // He comes out at the door.
  expect(FGUIManager.ins.pageNameOrderList.slice(-2)).toEqual([DOOR.uiName, ui.name]);
});

test("a fall is seen, and has one settlement, whose advice leads away from it", async () => {
  await startOnMainScreen({ cLv: 12 });
  await goIn("推门进去");
  const { ins: stats } = FakeRogueObjStatMgr;
  stats.modHeroHp(1 - stats.heroPower.hp);
  // Collects the settlement events from here on, so that a second one would be noticed.
  const settlements = heard(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW);
  await meet(living("fakeRogueBossBattle")[0]);
  // His health is already 0 while the run is still open, so the fall can be seen before the end is
  // booked.
  expect([stats.heroPower.hp, run().isEnd]).toEqual([0, false]);
  const { ui } = await opened(UINameConst.VQFightSettlementFailView);
  tap(ui.m_btn_goto);
  await opened(UINameConst.VQPlayerLevelViewNew);
  // The advice opened another screen, yet there was one settlement only and the run is closed.
  expect([settlements.length, tricks().isInRogue(), run().isEnd]).toEqual([1, false, true]);
});

test("no way that is tapped in the labyrinth takes its world away, nor does a fight that he is called to", async () => {
  const { server, player, main } = await startOnMainScreen({ cLv: 12, inGuild: true });
  await goIn("推门进去");
  const said = notices();
  // The first of five ways out. Three chat cards and the guild event follow, and each must be
  // refused with the same notice.
  JumpView.jump(1225);
  const card = { guid: "find", name: "半埋的箱子", endTime: server.now + 900 };
  postCard(player, enumChatType.family, eChatType.GuildExtraEvent, card);
  const ruin = { guild: allGuilds(server)[1].id, guid: "ruin", title: "旧窑", stars: 2 };
  await moveClock(server, 60);
  postCard(player, enumChatType.family, eChatType.GuildRuinHuntShare, ruin);
  await moveClock(server, 60);
  const host = guildOf(player)!.members.find(({ isResident }) => isResident)!;
  const { GUID: guid } = foundRoom(host, { type: lingjing, mainland: 1, fightType: 1 });
  postCard(host, enumChatType.family, eChatType.TeamRecruit, { guid });
  FGUIManager.ins.show(UINameConst.VQChatView, GUILD_TAB);
  await until("同去");
  await play(600);
  for (const word of ["同去", "去拿点", "加入"]) tapText(word);
  E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
  await play(1000);
  const refused = "先从迷阵出来，再去别处";
  expect([said, tricks().isInRogue()]).toEqual([Array(5).fill(refused), true]);
  expect(FGUIManager.ins.getPanel(UINameConst.VQGuildWorldView.uiName)).toBeUndefined();
  // The main screen's look is noted before the fight, because the end of a fight is what could
  // bring it back.
  const looks = main.ui.m_c1.selectedIndex;
  VQServerCombatMgr2.ins.begin(new FGFightMainLevel(DC.selfVo.playerData.mainLevelId));
  await until(openBattleScreen);
  abortFight();
  // Long enough for the view to hide the main screen again, which it does a little after the
  // fight's end.
  await play(1500);
  expect(main.ui.m_c1.selectedIndex).toBe(looks);
});

test("reached scores are claimed once, also with two taps; a refusal lets them be tapped again", async () => {
  const running = await startOnMainScreen({
    cLv: 12,
    stock: { [COMPASS]: 2 },
    // The score is in the server's record before the player arrives, so two rewards are due from
    // the start.
    prepare: ({ data }) => void (data.vq_rogueData.score = 260),
  });
  await tapThrough("玩法", "冒险", "迷阵");
  let door = await opened(DOOR);
  // One free run and two compasses: the paid runs are named apart and not added to the first
  // number.
  expect(door.ui.m_count.title).toBe("今日还能进 1/1 次，罗盘够再进 2 次");
  // Read anew at each use, as the door is closed and opened again further down.
  const slots = () => door.ui.m_list_score.cells;
  const told = notices();
  const score = running.player.data.vq_rogueData;
  // Only the server's record says that all are claimed. The client still shows them as due, so the
  // tap is sent and refused.
  score.scoreRewards.push(...VQRogueScoreRewardTbl.rows.map(({ id }) => id));
  tap(slots()[0]);
  await play(500);
  // One notice, and the slot is back on its due page, ready to be tapped again.
  expect([told.length, slots()[0].m_state.selectedIndex]).toEqual([1, 1]);

  // The server's list is emptied, so the same tap now succeeds.
  score.scoreRewards.length = 0;
  const coins = DC.getItemCostNum(COIN);
  tap(slots()[0]);
  // The second tap falls before the answer and must not send another claim.
  tap(slots()[1]);
  door.close(); // before the answer
  (await opened(UINameConst.VQGetRewardView)).close();
  await tapThrough("迷阵");
  door = await opened(DOOR);
  // One claim settled both reached rewards, while the third is still out of reach.
  expect(
    slots()
      .map(({ m_state }) => m_state.selectedIndex)
      .slice(0, 3),
  ).toEqual([2, 2, 0]);
  // 10 coins in all shows that nothing was paid twice.
  expect(DC.getItemCostNum(COIN) - coins).toBe(10);
  expect([
    textsOnScreen().includes("undefined"),
    FGUIManager.ins.getActivePanel(RUN.uiName),
  ]).toEqual([false, undefined]);
});
