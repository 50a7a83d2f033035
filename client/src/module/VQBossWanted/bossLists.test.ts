/*
 * Plays both boss lists from end to end in a running game with its server, through the same
 * buttons and windows that a player uses. beat() carries one fight from the tap to the list's
 * return. Other tests stop halfway, when tricks() reports the GuildChapter type that a boss's room
 * has, and disturb the way with another fight, a cut line or a team. The results are read from the
 * record, the stock, the notices and the windows.
 */
import { expect, test } from "vitest";
import { canTap, tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import {
  battleScreen,
  fightUntil,
  openBattleScreen,
  openSettlement,
  skipFight,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import type { RunningGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eTeambattleType, MainBottomBtnEm, ServerCounter } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQBossTowerTbl, VQBossWantedTbl, VQRoomTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { fightPVP } from "../combat/combat-mgr";
import { LINE_CUT_NOTICE, releaseFight, reserveFight } from "../combat/fightFlow";
import { FakeTricksTypeEm } from "../fakeWorld/FakeWorldDefines";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { tricks } from "../fakeWorld/scope";
import { VQBossTowerMgr } from "../VQBossTower/VQBossTowerMgr";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQBossWantedMgr } from "./VQBossWantedMgr";

const { VQBossTowerView: TOWER, VQBossWantedView: WANTED } = UINameConst;
const TICKET = 209;
const strong = { cLv: 12, shipGrade: 60 };

/** Into the boss's room, through the fight, and until the list is back. */
async function beat(list: "VQBossTowerView" | "VQBossWantedView"): Promise<void> {
  await tapThrough("挑战");
  await until(openBattleScreen);
  await skipFight();
  await fightUntil(openSettlement);
  const settlement = await until(openSettlement);
  await play(600);
  settlement.onClosePanel();
  // This check also acts: at each poll it closes the reward window, which could lie on top and
  // keep the list from ever being topPageName.
  const isBack = () => {
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
    return FGUIManager.ins.topPageName === list;
  };
  await until(isBack);
  await play(1000);
}

test("from the main screen up the tower: the first win pays twice, a sweep once, and it all outlives a restart", async () => {
  const running: RunningGame = await startFighter(strong);
  const { reward, reward1 } = VQBossTowerTbl.rows[0];
  // Only the first entry of each reward is followed: that of reward is paid with each win, that of
  // reward1 with the first win alone.
  const [[coin, paid]] = reward;
  const [[extra, first]] = reward1;
  const stock = () => [coin, extra].map((key) => DC.getItemCostNum(key));
  const before = stock();
  await tapThrough("首领塔");
  await opened(TOWER);
  // He has the title for the second storey already.
  expect(textsOnScreen()).toContain(`先赢过${VQBossTowerTbl.rows[0].name}`);
  await beat("VQBossTowerView");
  const { ui } = await opened(TOWER);
  expect(stock()).toEqual([before[0] + paid, before[1] + first]);
  expect(DC.selfVo.achieveData.getType1One(ServerCounter.BossesBeaten, 0)?.[0].val).toBe(1);

  // The first storey stands last in the reversed list, and after the win the list may have moved
  // to the second. The sweep button belongs to the beaten one, so it has to be scrolled into view.
  ui.m_list.scrollPane.scrollBottom(false);
  await tapThrough("扫荡");
  // The record moves only when the server's data arrives, so the test waits for it rather than for
  // the tap.
  await until(() => VQBossTowerMgr.ins.record.today === 2);
  await play(800);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  // With 100 as the usual pay and 5 as the extra, the stock would now be up by 200 and 5: the
  // sweep pays the first part again, not the second.
  expect(stock()).toEqual([before[0] + 2 * paid, before[1] + first]);
  const told = notices();
  await tapThrough("扫荡");
  // Both chances of the day are used, so this tap brings one notice and the count stays at 2.
  expect([told.length, VQBossTowerMgr.ins.record.today]).toEqual([1, 2]);
  const jade = DC.getItemCostNum("GOLD");
  tap(ui.m_btn_buy);
  await play(300);
  // The first added chance costs 30 and makes one chance, although two fights are already counted.
  expect([VQBossTowerMgr.ins.chances, DC.getItemCostNum("GOLD")]).toEqual([1, jade - 30]);

  const { server } = await restartServer(running);
  // After the restart the record comes back from the server, with the purchase and the beaten
  // boss.
  expect(VQBossTowerMgr.ins.record).toEqual({ today: 2, bought: 1, beaten: [1] });
  await moveClock(server, SECONDS_PER_DAY);
  // A day later the two daily counts are 0 again, while the beaten boss stays beaten.
  expect(VQBossTowerMgr.ins.record).toEqual({ today: 0, bought: 0, beaten: [1] });
});

test("a wanted boss is met in his room, and leads back to the camp or the guild's map; a fight that is left costs nothing", async () => {
  const { bar } = await startFighter({ ...strong, stock: { [TICKET]: 2 }, inGuild: true });
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
  await opened(UINameConst.VQMainCampsiteView);
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  await opened(WANTED);
  await tapThrough("挑战");
  await battleScreen();
  await tapThrough("退出");
  await play(500);
  // The question may or may not be on the screen at this point, so it is answered only when it is
  // there.
  if (textsOnScreen().includes("确定")) await tapThrough("确定");
  await until(() => FGUIManager.ins.getActivePanel(WANTED.uiName));
  // The server had allowed this fight, yet neither the day's count nor the beaten list has moved.
  expect(VQBossWantedMgr.ins.record).toEqual({ today: 0, bought: 0, beaten: [] });
  await play(1000);
  expect(bar.getSelectIdx()).toBe(MainBottomBtnEm.Campsite);

  FGUIManager.ins.closePanel(WANTED.uiName);
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Guild);
  // The guild's map must be running before the hero leaves it, or its return after the fight would
  // prove nothing.
  await until(() => FakePlaySLGMgr.ins.running);
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  await opened(WANTED);
  await beat("VQBossWantedView");
  expect([bar.getSelectIdx(), FakePlaySLGMgr.ins.running]).toEqual([MainBottomBtnEm.Guild, true]);
  expect(VQBossWantedMgr.ins.record).toEqual({ today: 1, bought: 0, beaten: [1] });
  // The win over the first boss opens the second, for whom this hero has the title already.
  expect(VQBossWantedMgr.ins.isOpen(VQBossWantedTbl.rows[1])).toBe(true);
});

test("whoever looks at the notices again on his way to a boss leaves the room after the fight", async () => {
  await startFighter({ ...strong, stock: { [TICKET]: 2 } });
  const openList = () => E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  openList();
  await opened(WANTED);
  tapText("挑战");
  // enterBossRoom has closed the list by now, so opening it below really puts it in the way of the
  // fight's end.
  await until(() => tricks().checkType(FakeTricksTypeEm.GuildChapter));
  openList();
  await battleScreen();
  await skipFight();
  await fightUntil(openSettlement);
  const settlement = await until(openSettlement);
  await play(600);
  settlement.onClosePanel();
  await until(() => !tricks().checkType(FakeTricksTypeEm.GuildChapter));
  await opened(WANTED);
});

test("a boss waits for another fight that takes the screen as the hero reaches him", async () => {
  await startFighter({ ...strong, stock: { [TICKET]: 2 } });
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  await opened(WANTED);
  tapText("挑战");
  await until(() => tricks().checkType(FakeTricksTypeEm.GuildChapter));
  // Takes the screen as another fight would. Both callbacks are empty because only the reservation
  // matters here.
  reserveFight(
    () => {},
    () => {},
  );
  await play(15_000);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, "VQFightSettlementView"]);
  // The hero is still in the boss's room and no battle has opened, even after the wait and the
  // closing of a settlement window.
  expect([tricks().checkType(FakeTricksTypeEm.GuildChapter), !openBattleScreen()]).toEqual([
    true,
    true,
  ]);
  // Once the screen is given back, the waiting fight has to begin without another tap.
  releaseFight();
  await battleScreen();
});

test("a boss's room is seen only when the fight is long in coming, and its explore button tells nothing of the hero's chapter", async () => {
  const { main } = await startFighter({ ...strong, stock: { [TICKET]: 2, POWER: 0 } });
  const said = notices();
  const { m_tanbao } = main.ui.m_midBtns;
  const goToBoss = async () => {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
    await opened(WANTED);
    tapText("挑战");
    await until(() => tricks().checkType(FakeTricksTypeEm.GuildChapter));
  };
  await goToBoss();
  let isSeen = false;
  // The assignment keeps a single sighting for good. The poll ends with the button in reach or
  // with the battle, whichever comes first, and only the second passes.
  await until(() => (isSeen ||= canTap(m_tanbao)) || openBattleScreen());
  expect(isSeen).toBe(false);
  await battleScreen();
  await tapThrough("退出");
  await play(500);
  await tapThrough("确定");
  await opened(WANTED);

  await goToBoss();
  // Now the fight is held up on purpose, so that the room shows and its explore button can be
  // tapped.
  reserveFight(
    () => {},
    () => {},
    false,
  );
  await until(() => canTap(m_tanbao));
  tap(m_tanbao);
  releaseFight();
  await battleScreen();
  // The list has been collecting since the start, so it covers both visits and the tap on the
  // button.
  expect(said).toEqual([]);
});

test.each([
  { when: "on the way to a boss", isOther: false },
  { when: "while another fight takes the screen in his room", isOther: true },
])("a line that is cut $when leads back to his notice", async ({ isOther }) => {
  const { network } = await startFighter({ ...strong, stock: { [TICKET]: 2 } });
  const said = notices();
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  const list = await opened(WANTED);
  tapText("挑战");
  // The list closes only after the server has allowed the fight, in the same callback that starts
  // to watch the connection. A cut before that would test another path.
  await until(() => list.destroyed);
  if (isOther) {
    await until(() => tricks().checkType(FakeTricksTypeEm.GuildChapter));
    // In the second case a fight against himself takes the screen while he stands in the boss's
    // room.
    fightPVP(DC.selfVo);
  }
  network.cut();
  await opened(WANTED);
  await play(5000);
  // The notice must come exactly once. On the way to the boss enterBossRoom shows it; when another
  // fight has the screen, that one does, and enterBossRoom keeps quiet.
  expect([said, openBattleScreen()]).toEqual([[LINE_CUT_NOTICE], undefined]);
});

test("whoever has left a boss's room stays in his team's dungeon when the line is cut", async () => {
  const { network } = await startFighter({ ...strong, stock: { [TICKET]: 2 } });
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  await opened(WANTED);
  tapText("挑战");
  await until(() => tricks().checkType(FakeTricksTypeEm.GuildChapter));
  const { id } = VQRoomTbl.rows.find(({ file }) => file.endsWith("team.json"))!;
  // A team's dungeon has the same trick type as a boss's room, so only isInTeam() tells them apart
  // when the line is cut.
  tricks().enterTeamByTeamInfos({ roomPool: [id], soundId: 0 }, [DC.selfVo]);
  await play(1000);
  network.cut();
  await play(5000);
  // He is still with his team, and no fight button shows that a list was opened over the dungeon.
  expect([tricks().isInTeam(), textsOnScreen().includes("挑战")]).toEqual([true, false]);
});

test("whoever waits in a team's room leaves it before he goes to a boss", async () => {
  await startFighter({ ...strong, stock: { [TICKET]: 2 } });
  VQTeamCtrl.rTeamCreate(eTeambattleType.lingjing, 1);
  const room = await opened(UINameConst.VQTeamCreateView);
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  await opened(WANTED);
  const said = notices();
  await tapThrough("挑战");
  await play(500);
  // The tap is refused with one notice, and the list stays on top instead of closing for a fight.
  expect([said, FGUIManager.ins.topPageName]).toEqual([
    ["先从队伍里出来，再去别处"],
    WANTED.uiName,
  ]);
  room.onClosePanel();
  await tapThrough("确认解散");
  // The second try must wait until the team's room is really gone, or it could be refused like the
  // first.
  await until(() => room.destroyed);
  await tapThrough("挑战");
  await battleScreen();
});

test("the chances of pets stand beside the tapped notice, and the next tap takes them away", async () => {
  await startFighter(strong);
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  const { ui } = await opened(WANTED);
  const [cell] = ui.m_list.cells;
  tap(cell.m_btn_info);
  await play(100);
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["5.00%", "1.00%", "0.10%"]));
  // A pet's line is its quality, a space and its name, so the pattern picks these lines out of all
  // the text on the screen.
  const pets = textsOnScreen().filter((text) => /^[凡良精珍奇绝神] /.test(text));
  // Three different lines are expected, with the quality counted in: the same animal in two
  // qualities makes two.
  expect(new Set(pets).size).toBe(3);
  // The touch spares the tip because of the button's name, and the tap itself then closes it
  // through toggle().
  tap(cell.m_btn_info);
  await play(100);
  expect(textsOnScreen()).not.toContain("5.00%");
});
