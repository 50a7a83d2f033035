/*
 * Plays the preview in a started game by tapping its labels, and reads the outcome from the
 * actors' life. The waits follow the playback, since a tap only starts a cast. A second test
 * checks the level lookup alone.
 */
import { expect, test } from "vitest";
import { until } from "../../../testing/bench";
import { startGame } from "../../../testing/startGame";
import { work } from "../worked";
import { actorPreview } from ".";
import { BLUE_ID, findMoJinLv, RED_ID } from "./state";

test("a cast strikes the other side, also after a swap; the next one finds its victim up again", async () => {
  await startGame();
  const at = work(actorPreview);
  at.tap("7003 青布褂");
  expect(at.editor.player).toBeUndefined(); // nobody to strike yet
  at.tap("103 迷路陶俑");
  const lifeOf = (uid: number) =>
    at.editor.player!.actors.find(({ initParams }) => initParams.uid === uid)!.hp;
  // Waits for both the fall and the rise; life above zero alone would already be true before the
  // hit.
  const strikes = async (victim: number) => {
    await until(() => lifeOf(victim) === 0);
    await until(() => lifeOf(victim) > 0);
  };
  await until(() => at.editor.player!.isReady);
  at.tap("40103 铁拳头★");
  await strikes(BLUE_ID);
  at.tap("再放一次");
  await until(() => lifeOf(BLUE_ID) === 0);
  at.tap("再放一次");
  // No wait here: the tap interrupts the running cast, and the victim must be up at once.
  expect(lifeOf(BLUE_ID)).toBeGreaterThan(0);

  const { bluePreview, redPreview, caster } = at.editor;
  // Copied, because a swap changes these very objects in place.
  const before = structuredClone([bluePreview, redPreview]);
  at.tap("双方对调");
  await until(() => at.editor.player!.isReady);
  expect(at.editor.target).toBe(caster);
  at.tap("再放一次"); // the skill has gone with its caster
  await strikes(RED_ID);
  at.tap("双方对调");
  expect([at.editor.bluePreview, at.editor.redPreview]).toEqual(before);
});

test.each([
  { id: 7001, gender: 1, level: 1 },
  { id: 7503, gender: 2, level: 4 },
  { id: 7503, gender: 1, level: 1 }, // a woman's
])("look $id of gender $gender comes with level $level", ({ level, ...hero }) => {
  expect(findMoJinLv(hero)).toBe(level);
});
