// @ownModules: it counts the holders of textures, and other files leave theirs behind.
import { expect, test } from "vitest";
import { textures } from "../../../../../engine/res/textures";
import { play, until } from "../../../../../testing/bench";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { paintLastRoomAhead, rememberRoom } from "./paintAhead";

const TOMB_LINE = 201;

/**
 * A texture may stay listed after its last user has let go; only those with at least one user
 * count as held.
 */
const heldOfTomb = (kind: string) =>
  textures.all.filter(
    ({ picture: { key }, users }) => key.startsWith(kind) && key.includes("tomb") && users.size > 0,
  );

test("the last room's pictures are held from the login until the world is built, and no longer", async () => {
  await startOnMainScreen();
  expect(heldOfTomb("")).toEqual([]);
  rememberRoom(TOMB_LINE);
  paintLastRoomAhead();
  await until(() => heldOfTomb("tile").length > 0 && heldOfTomb("room").length > 0);

  // This event settles the promise that the painting ahead waits on. Scenery and tiles are
  // disposed of in the steps after it, not within the call, so some time must pass before the
  // check.
  E.ins.event(EventName.VQ_EXPLORELOADING_CLOSE);
  await play(100);
  expect(heldOfTomb("")).toEqual([]);
});
