/*
 * Turns the wheel 40,000 times in rounds of ten and compares how often each row came with the
 * share told for it.
 */
import { expect, test } from "vitest";
import { ItemGS2C } from "../../../client/message/game/ItemGS2C";
import { wheelShares } from "../../../client/src/module/VQDogHouse/wheelShares";
import { freshStart } from "../../../testing/bench";
import { turnWheel } from "./turntable";

const TURNS = 40_000;
const TICKET = 130;

test("the odds that the wheel's window tells are those of its turns", () => {
  const { server } = freshStart();
  const player = server.playerOf("阿满", 1);
  // `turnWheel` takes its pay from this bag, so the tickets are there before the first round.
  player.data.bagData.itemArr.push(ItemGS2C.of(TICKET, TURNS));
  const hits = new Map<number, number>();
  for (let turns = 0; turns < TURNS; turns += 10) {
    for (const id of turnWheel(player, 10).rows) hits.set(id, (hits.get(id) ?? 0) + 1);
  }
  // Two digits allow a gap below 0.005, fewer than 200 of the 40,000 turns.
  for (const [{ id }, share] of wheelShares())
    expect((hits.get(id) ?? 0) / TURNS, `row ${id}`).toBeCloseTo(share, 2);
});
