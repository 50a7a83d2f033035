/*
 * Works the replay editor through its own widgets, in a started game, and checks its state
 * directly. Before each test the player's formation and the monsters of level 20 are loaded, so
 * that both camps are filled and a battle can begin. The tests cover the way from recorded inputs
 * to an equal replay, the pace of time while stepping and hurrying, and the way through an
 * exported file.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { clock, page } from "../../../engine";
import { play, until } from "../../../testing/bench";
import { battleScreen } from "../../../testing/fights";
import { startGame } from "../../../testing/startGame";
import { fightTrials, SAMPLE_LINGBAO } from "../../src/debug/fightTrials";
import { isCombatOver, TurnInput } from "../../src/module/combat/logic";
import { work, type Worked } from "../worked";
import { combatReplayEditor } from ".";
import { generateReplayDatas, goToTurn } from "./modes";
import { type GEditor, load } from "./state";

let at: Worked<GEditor>;

/** A boss who stands for some rounds. */
beforeEach(async () => {
  await startGame({ lingbao: SAMPLE_LINGBAO });
  at = work(combatReplayEditor);
  at.tap("加载自身阵容");
  // Aims 200 to the right of the button, at the level field; it has to be filled before the tap
  // that loads by it.
  at.fill("加载关卡怪物", 200, "20");
  at.tap("加载关卡怪物");
});

test("what was cast in the local battle is cast again in its replay, turn for turn", async () => {
  at.tap("本地模拟");
  const { combat, player } = at.editor.world!;
  // The box to click stands left of its label.
  at.tap("自动放大招", -100);
  await until(() => player.globalTurnIndex > 0);
  at.editor.resumeOnTurn = 1000; // beyond its end
  await until(() => isCombatOver(combat) && at.editor.isOver);
  // The end is noted after that update has set the pace, so it takes one more update to bring the
  // time scale back to 1.
  await play();
  expect(clock.timeScale).toBe(1);
  expect(at.editor.inputs).toContainEqual({ frame: 3, input: TurnInput.AutoCast });

  at.tap("生成回放");
  const { replayTurns, replayCombat } = at.editor;
  // The turn count and the units' remaining hit points, in order; a cast replayed on another turn
  // would be likely to change them.
  const endOf = ({ turn, units }: typeof combat) => [turn, ...units.map(({ power }) => power.hp)];
  expect(endOf(replayCombat!)).toEqual(endOf(combat));
  // Kept as text, since generating again assigns a new list; equal inputs must give equal records.
  const before = JSON.stringify(replayTurns);
  generateReplayDatas(at.editor);
  expect(JSON.stringify(at.editor.replayTurns)).toBe(before);
});

test("a replay goes on turn by turn, and hurries to any; its end lets time go at its usual pace", async () => {
  at.tap("生成回放");
  const turn = () => at.editor.player!.globalTurnIndex;
  for (const next of [1, 2]) {
    at.tap("下一手");
    await until(() => at.editor.pause);
    // Time passes while paused, to show that the turn stays where it is.
    await play(500);
    expect(turn()).toBe(next);
  }
  const { turns } = at.editor.player!;
  // The jump back to turn 1 must use the replay kept on screen, not these emptied settings.
  at.editor.redUnits.fill(0); // for the next battle
  goToTurn(at.editor, 1);
  await until(() => at.editor.pause);
  expect([turn(), at.editor.player!.turns]).toEqual([1, turns]);
  at.editor.pause = false;
  // Set without stopOnTurn, so the battle is still hurrying when it is ended below.
  at.editor.resumeOnTurn = 5;
  await play();
  expect(clock.timeScale).toBe(10);
  at.tap("结束");
  expect([clock.timeScale, at.editor.resumeOnTurn, at.editor.player]).toEqual([
    1,
    undefined,
    undefined,
  ]);
});

test("a file brings the battle back and is played by the game; another kind of file changes nothing", async () => {
  const saved = vi.spyOn(page, "download");
  at.tap("导出回放");
  const [name, text] = saved.mock.lastCall!;
  // A level other than the exported 20, so that it shows whether a file was taken.
  at.fill("加载关卡怪物", 200, "6");
  for (const [chosen, levelID] of [
    ['{"settings":{},"inputs":[]}', 6],
    [text, 20],
  ] as const) {
    page.fileToChoose = { name, text: chosen };
    at.tap("打开文件");
    await play();
    expect([at.editor.levelID, at.editor.player !== undefined]).toEqual([levelID, levelID === 20]);
  }
  at.tap("结束");
  // Leaves time for the settings to reach the storage that load reads.
  await play(1100);
  expect(load()).toEqual(JSON.parse(text).settings); // for the next start
  fightTrials.战斗文件(); // of the testers' page, in the game
  const { player } = (await battleScreen())._world;
  expect(player.turns).toEqual(JSON.parse(text).turns[0]);
});
