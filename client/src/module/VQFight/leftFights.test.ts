/*
 * Checks that a fight, once begun, is counted exactly once however the player drops out of it, and
 * that a duel without a blow costs nothing. The first test covers what this rests on: client and
 * server reach the same end from the same seed. The others start a real fight, cut the line or
 * reload the page, and then compare the player's record with the letters the client holds.
 */
import { expect, test } from "vitest";
import { againstPlayer, asOpponent, computeFight } from "../../../../server/features/fights";
import { play, reloadPage, until } from "../../../../testing/bench";
import {
  battleScreen,
  fightUntil,
  openBattleScreen,
  startFighter,
} from "../../../../testing/fights";
import { logIn } from "../../../../testing/startGame";
import { enumArenaType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { Arena, isBlueWin, simulateToEndWithAutoInputs } from "../combat/logic";
import { FGFightWorldBoss } from "../combat/manager/FGFightWorldBoss";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { createDuel } from "../combat/world/localWorlds";
import { VQWorldBossTbl } from "../../tbl";
import { ArenaMgr } from "../VQArena/ArenaMgr";

type Running = Awaited<ReturnType<typeof startFighter>>;

/**
 * The mail config ids by which the tests find the letter about a duel, and about a world boss,
 * that ended in the player's absence.
 */
const [LEFT_MAIL, BOSS_MAIL] = [3007, 3102];

async function startDuel(): Promise<Running> {
  const running = await startFighter({ settings: { idleResidents: true } });
  ArenaMgr.inst.askRivals(enumArenaType.common);
  // Lets the rivals arrive, since the challenge takes the first of them from `fightUserList`.
  await play();
  ArenaMgr.inst.challenge(DC.selfVo.arenaData.fightUserList[0]);
  // Returns right after the challenge, without waiting for the battle screen; the case that comes
  // to no blow depends on this.
  return running;
}

/**
 * Either window will do, as a win opens the cards first and a defeat goes straight to the
 * settlement. The tests need not know who wins.
 */
const isSettled = () =>
  FGUIManager.ins.getActivePanel(UINameConst.VQArenaSettlementCardView.uiName) ??
  FGUIManager.ins.getActivePanel(UINameConst.VQArenaSettlementView.uiName);

test("from one seed the phone and the server compute the same duel", async () => {
  const { player, server } = await startFighter();
  // Twelve residents, with seeds 1 to 12, as `entries` counts from 0 within the slice.
  for (const [at, rival] of server.residents.slice(60, 72).entries()) {
    const { result, isWin } = computeFight(againstPlayer(player, rival), at + 1);
    const { combat } = createDuel(asOpponent(rival), at + 1);
    const turns = simulateToEndWithAutoInputs(new Arena(), combat);
    // Compares the number of turns and the winner, not the content of each turn.
    expect([turns.length, isBlueWin(turns.at(-1))]).toEqual([result.turns[0].length, isWin]);
  }
});

test.each<{ what: string; leave(running: Running): unknown; counts: boolean; letters?: number }>([
  {
    what: "goes on while the line is cut",
    counts: true,
    // The duel has its seed, so `VQFightMgr` does not call it off when the line closes, and the
    // screen must still be open after the cut.
    async leave({ network }) {
      await battleScreen(2);
      network.cut();
      await play(500);
      expect(openBattleScreen()).toBeDefined();
      await fightUntil(isSettled);
    },
  },
  {
    what: "is told once where its report goes with the line",
    counts: true,
    // The world ends while the line is silent, so the first report gets no answer. Once the client
    // has caught up, `awaitEnd` reports again, and the duel must still count as one.
    async leave({ network }) {
      const { _world: world } = await battleScreen(2);
      network.silence();
      world.skip();
      await play(200);
      network.cut();
      await until(isSettled);
    },
  },
  {
    what: "is fought to its end by the server for whoever closes the page",
    counts: true,
    letters: 1,
    // No client is left to report the end, so the player learns of it by letter. Logging in again
    // is what brings that letter into `DC`.
    async leave({ server }) {
      await battleScreen(2);
      await play(4000);
      reloadPage(server);
      await logIn();
    },
  },
  {
    what: "costs nothing where it has come to no blow",
    counts: false,
    // Leaves so soon after the challenge that no battle screen is awaited.
    async leave({ server }) {
      await play(100);
      reloadPage(server);
      await logIn();
    },
  },
])("a duel $what", async ({ leave, counts, letters = 0 }) => {
  const running = await startDuel();
  const { player } = running;
  // Read before leaving, because `paid` is the drop from here: 1 for a duel that counts, 0 for one
  // that does not.
  const before = player.data.arenaData.challengeTimes;
  await leave(running);
  const { challengeTimes, dayFights, attacklogUserList } = player.data.arenaData;
  const mails = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === LEFT_MAIL);
  // One number stands for the attempt, the day's fights and the log, so the three cannot drift
  // apart unnoticed.
  const times = Number(counts);
  expect({
    paid: before - challengeTimes,
    fought: dayFights,
    logged: attacklogUserList.length,
    letters: mails.length,
  }).toEqual({ paid: times, fought: times, logged: times, letters });
});

test.each([
  { what: "whose line is cut goes on to its weight", closesPage: false },
  { what: "that he has left is weighed, too", closesPage: true },
])("a world boss $what, and costs one attempt", async ({ closesPage }) => {
  const { network, player, server } = await startFighter({ settings: { idleResidents: true } });
  VQServerCombatMgr2.ins.begin(new FGFightWorldBoss(VQWorldBossTbl.getCfg()!.id));
  await battleScreen(2);
  // Gives the fight time to do some harm, as `lastHarm` has to end above 0 even if the page closes
  // now.
  await play(2000);
  if (closesPage) {
    reloadPage(server);
    await logIn();
  } else {
    network.cut();
    await play(500);
    expect(openBattleScreen()).toBeDefined();
    const { uiName } = UINameConst.VQWorldBossSettlementView;
    await fightUntil(() => FGUIManager.ins.getActivePanel(uiName));
  }
  const { dailyCount, lastHarm } = player.data.userWorldBossData;
  const letters = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === BOSS_MAIL);
  // The attempt is spent once either way. Only the closed page brings a letter; whoever stays sees
  // the settlement instead.
  expect([dailyCount, lastHarm > 0, letters.length]).toEqual([1, true, Number(closesPage)]);
});
