/*
 * Checks the encounters against a running game: that the table leaves no prize empty, and that a
 * lucky way, once found, stays the same.
 */
import { expect, test } from "vitest";
import { eCmdType } from "../../../client/message/commands";
import { AdventureType, prizeOf } from "../../../client/src/module/VQAdventure/rules";
import { VQAdventureTbl } from "../../../client/src/tbl";
import { ask } from "../../../testing/commands";
import { restartServer } from "../../../testing/server";
import { startGame } from "../../../testing/startGame";

test("every encounter leaves something with whoever has luck", async () => {
  await startGame();
  // Filtering for the failures makes a broken row show up by its id.
  const empty = VQAdventureTbl.getAllCfg().filter((row) => prizeOf(row).length === 0);
  expect(empty.map(({ id }) => id)).toEqual([]);
});

test("whoever has found the lucky way of an encounter knows it the next time", async () => {
  const running = await startGame();
  const { id } = VQAdventureTbl.getAllCfg().find(({ type }) => type === AdventureType.Choice)!;
  const luckyWays = async () => {
    const ways: number[] = [];
    // Tries the three ways in turn; the value read from the answer is truthy for the lucky one.
    for (const way of [1, 2, 3])
      if ((await ask(eCmdType.adventureOpera, [id, way])).value2[2]) ways.push(way);
    return ways;
  };
  const found = await luckyWays();
  expect(found).toHaveLength(1);
  for (let again = 0; again < 5; again++) expect(await luckyWays()).toEqual(found);
  // Asked again after a restart, so the way must survive in stored state and not just in memory.
  await restartServer(running);
  expect(await luckyWays()).toEqual(found);
});
