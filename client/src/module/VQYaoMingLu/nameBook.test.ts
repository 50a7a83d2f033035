/*
 * Plays the name books, the abyss and the silent towers through the real screens against a test
 * server. Each test starts its own game, sometimes with stock or with player state set up in
 * advance, then taps by caption or by cell and waits until the state or a text appears. Time is
 * driven in two ways: play lets the screens' timers run, and moveClock shifts the server into
 * another day or week.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQFairyBadgeTbl, VQFunctionOpenTbl } from "../../tbl";
import { fairiesOf } from "../../../../server/features/fairyBook/state";
import { grant } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { FunctionOpenType } from "../../../message/enums";
import { AbyssC2GS, FairyTower } from "../../../message/game/FairyMsg";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { VQServerCombatMgr } from "../combat/server-combat";
import { gradeBySoul } from "./rules/book";
import { YMLPlayPage } from "./VQYaoMimgLuData";
import { VQYaoMingLuMgr } from "./VQYaoMingLuMgr";

const INK = 2565;
const COINS = 239;
/** The floors of the tower that is open every day. */
const FIRST = 151;
const TOP = 200;
const badges = (id: number) => DC.getBagData().getBadge(id)?.num ?? 0;

test("a bond and a skill are raised, outlast a restart, and a reset gives all back", async () => {
  const game = await startGame({
    stock: { [INK]: 2 },
    prepare: (player) =>
      grant(player, [
        [1, 1],
        [2, 1],
      ]),
  });
  // Taken before anything is raised, so that the reset at the end can be held against exactly this
  // value.
  const power = DC.getHeroPower();
  await tapThrough("装备", "仙名录", "百兽册");
  const { ui } = await opened(UINameConst.VQYaoMingLuFettersView);
  tap(ui.m_list.cells[0].m_btn_up);
  await tapThrough("升级");
  // What follows must come from what the server has kept, not merely from what the screen
  // remembers.
  await restartServer(game);
  // The triple is grade 1 with 10 soul towards a threshold of 40. The one badge and both pieces of
  // ink are spent by now.
  expect([VQYaoMingLuMgr.ins.getSoulByType(1), badges(1), DC.getItemCostNum(INK)]).toEqual([
    [1, 10, 40],
    0,
    0,
  ]);
  expect(DC.getHeroPower()).toBeGreaterThan(power);
  // Soul equal to a threshold already belongs to the next grade: at 40 the first larger threshold
  // is 90, hence grade 2. Far beyond the last one, grade 10 and 1800 stay.
  expect([40, 99_999].map((soul) => gradeBySoul(1, soul))).toEqual([
    [2, 90],
    [10, 1800],
  ]);

  await tapThrough("重置");
  tap((await opened(UINameConst.VQYMLResetView)).ui.m_btn_reset);
  await until(() => DC.getHeroPower() === power);
  expect([badges(1), badges(2), DC.getItemCostNum(INK)]).toEqual([1, 1, 2]);
  await until("恭喜获得");
});

test("the relics' tab tells when they open, and springs back", async () => {
  await startGame({ cLv: 7, chapter: 14 });
  const told = notices();
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_YML_PLAY_MAIN_VIEW, [true, YMLPlayPage.Towers]);
  const { ui } = await opened(UINameConst.VQYaoMingLuPlayMainView);
  tap(ui.m_tab_relics);
  // The notice is compared with the text of the function's own table row, so a new wording there
  // does not break the test.
  await until(() =>
    told.includes(VQFunctionOpenTbl.getCfg(FunctionOpenType.RelicsExplore)!.error!),
  );
  expect([ui.m_tab.selectedIndex, ui.m_relics.isShowing]).toEqual([YMLPlayPage.Towers, false]);
});

test("the abyss gives its fairy's badge, and calls another", async () => {
  await startGame();
  const { badgeId } = VQYaoMingLuMgr.ins.getYMLData().abyss;
  await tapThrough("装备", "仙名录", "秘境");
  const { m_figure } = (await opened(UINameConst.VQYaoMingLuPlayMainView)).ui.m_abyss;
  const [fairy] = m_figure.children;
  // Any change of stock redraws the abyss, so this event stands for a find that has nothing to do
  // with the fairy.
  E.ins.event(EventName.STOCK_CHANGED);
  await play();
  expect(m_figure.children[0]).toBe(fairy); // she does not come anew with each find
  await tapThrough("缚灵");
  await until("恭喜获得");
  expect(badges(badgeId)).toBe(1);
  // One binding is counted, and another fairy waits in place of the one just bound.
  expect(VQYaoMingLuMgr.ins.getYMLData().abyss).toMatchObject({
    count: 1,
    badgeId: expect.not.toBeOneOf([badgeId]),
  });
});

test("a badge is bought or bound only while a bond takes it", async () => {
  const [PLAIN, DEAR] = [1, 48];
  const { server, player } = await startGame({
    stock: { [COINS]: 100 },
    // The bonds take 12 of a badge, so 11 leaves exactly one to be wanted. Only these two badges
    // remain open, and every other is complete from the start.
    prepare: (player) =>
      grant(
        player,
        VQFairyBadgeTbl.getAllCfg().map(({ id }) => [id, id === PLAIN || id === DEAR ? 11 : 12]),
      ),
  });
  const waiting = () => VQYaoMingLuMgr.ins.getYMLData().abyss.badgeId;
  expect(waiting()).toBe(PLAIN);
  await tapThrough("装备", "仙名录", "名牌");
  const { ui } = await opened(UINameConst.VQYMLBadgeBagView);
  const [lacking, enough] = ui.m_list.cells;
  // The complete badge is tapped first. Once the second tap has raised the other to 12, the count
  // of badge 2 can be checked for having stayed the same.
  tap(enough.m_btn_buy);
  tap(lacking.m_btn_buy);
  await until(() => badges(PLAIN) === 12);
  // Only one purchase was paid: 100 coins less 8 are 92. The first fairy is no longer wanted, so
  // the last wanted one has taken her place.
  expect([badges(2), DC.getItemCostNum(COINS), waiting()]).toEqual([12, 92, DEAR]);
  await until("恭喜获得");
  FGUIManager.ins.closePanel("VQGetRewardView");
  FGUIManager.ins.closePanel("VQYMLBadgeBagView");
  await tapThrough("秘境");
  await until("只差她了");
  // Asked of the server directly, past the screen's own check, to show that the server too refuses
  // to call another when just one is wanted.
  expect(server.act(player, AbyssC2GS.with({ refresh: true }))).toBe(String(Refused.TopLevel));
  await tapThrough("缚灵");
  await until(() => badges(DEAR) === 12);
  FGUIManager.ins.closePanel("VQGetRewardView");
  // Nothing is wanted any more, so this tap ends in the notice and the count stays at 12.
  await tapThrough("缚灵");
  await until("四册的名牌都齐了");
  expect(badges(DEAR)).toBe(12);
});

test("whoever is led to the towers comes to one that is open on the day", async () => {
  const { server } = await startGame();
  const doors: string[] = [];
  // Three days in a row, since the towers have different open days. No tower is named, so the view
  // has to pick one itself each time.
  while (doors.length < 3) {
    JumpView.openNamed("VQMuteTowerEnterView");
    doors.push((await opened(UINameConst.VQMuteTowerEnterView)).ui.m_state.selectedPage);
    FGUIManager.ins.closePanel("VQMuteTowerEnterView");
    await moveClock(server, SECONDS_PER_DAY);
  }
  expect(doors).toEqual(["open", "open", "open"]);
});

test("the automatic challenge starts after six seconds, and goes on floor by floor", async () => {
  await startGame({ shipGrade: 90 });
  JumpView.openNamed("VQMuteTowerEnterView", 4);
  const { ui } = await opened(UINameConst.VQMuteTowerEnterView);
  tap(ui.m_btn_auto);
  // The countdown shows 5 at once and reaches 0 after five seconds. The fight begins with the tick
  // after that, so at 5.8 seconds there is none yet and at 6.2 there is.
  await play(5800);
  expect([ui.m_btn_auto.title, VQServerCombatMgr.ins.fight]).toEqual([
    "开启自动挑战(0)",
    undefined,
  ]);
  await play(400);
  expect(VQServerCombatMgr.ins.fight?.cfgID).toBe(FIRST);
  await play(1000);
  VQServerCombatMgr.ins.endFight(true);
  await until(() => VQYaoMingLuMgr.ins.getTowerIdByType(4) === FIRST + 1);
  await opened(UINameConst.VQFightSettlementView);
  // Long enough for the settlement to go and for another full countdown of six seconds to pass.
  await play(9500);
  expect(VQServerCombatMgr.ins.fight?.cfgID).toBe(FIRST + 1);
  VQServerCombatMgr.ins.endFight(true);
  await play(3500);
  // The lineup covers the door before the countdown ends. Eight seconds would be enough for a
  // whole one, yet no fight may start.
  await tapThrough("布阵");
  await play(8000);
  expect(VQServerCombatMgr.ins.fight).toBeUndefined();
});

test("a floor that is won over the end of the week counts for that week", async () => {
  const { server } = await startGame({ shipGrade: 90 });
  JumpView.openNamed("VQMuteTowerEnterView", 4);
  tap((await opened(UINameConst.VQMuteTowerEnterView)).ui.m_btn_bind);
  await until(() => VQServerCombatMgr.ins.fight);
  await play(1000);
  // The week turns while the fight is still going on, so the win is reported only in the new one.
  await moveClock(server, SECONDS_PER_WEEK);
  VQServerCombatMgr.ins.endFight(true);
  const { ui } = await opened(UINameConst.VQFightSettlementView);
  expect(ui.m_list_reward.numItems).toBeGreaterThan(0);
  // The new week begins at the first floor again, and the floor that was won is entered as last
  // week's, where it can be swept.
  expect(VQYaoMingLuMgr.ins.getTower(4)).toMatchObject({ towerId: FIRST, lastTowerId: FIRST });
});

test("in a new week last week's floors are swept, and node rewards are paid once", async () => {
  const { server } = await startGame({
    // Standing at floor 161 means that 151 to 160 are cleared.
    prepare: (player) =>
      fairiesOf(player).towerArr.push(FairyTower.with({ fairyBookType: 4, towerId: FIRST + 10 })),
  });
  const tower = () => VQYaoMingLuMgr.ins.getTower(4);
  await moveClock(server, SECONDS_PER_WEEK);
  // The climb starts over at 151, while the ten floors of last week remain known for the sweep.
  await until(() => tower().towerId === FIRST);
  await tapThrough("装备", "仙名录", "静塔");
  tap((await opened(UINameConst.VQYaoMingLuPlayMainView)).ui.m_towers.m_list.cells[3].m_icon);
  await tapThrough("扫荡");
  expect(tower().towerId).toBe(FIRST + 10);
  await until("恭喜获得");
  FGUIManager.ins.closePanel("VQGetRewardView");
  await tapThrough("首通");
  tap((await opened(UINameConst.VQMuteTowerRewardView)).ui.m_list.cells[0].m_claim);
  // The mark now stands at 160. Only nodes above it can be claimed, so those up to it are not paid
  // again.
  await until(() => tower().rewardId === FIRST + 9);
  await until("恭喜获得");
});

test("a lost floor switches the automatic challenge off", async () => {
  await startGame({
    prepare: (player) =>
      fairiesOf(player).towerArr.push(FairyTower.with({ fairyBookType: 4, towerId: TOP })),
    shipGrade: 10,
  });
  JumpView.openNamed("VQMuteTowerEnterView", 4);
  const { ui } = await opened(UINameConst.VQMuteTowerEnterView);
  tap(ui.m_btn_auto);
  await play(7500);
  VQServerCombatMgr.ins.endFight(true);
  (await opened(UINameConst.VQFightSettlementFailView)).close();
  // The tower still stands at the floor that was just challenged, which is how the door knows that
  // it was lost.
  await until(() => !ui.m_btn_auto.selected);
  // Longer than a whole countdown, so a second attempt would have shown itself by now.
  await play(7000);
  expect([VQServerCombatMgr.ins.fight, VQYaoMingLuMgr.ins.getTowerIdByType(4)]).toEqual([
    undefined,
    TOP,
  ]);
});
