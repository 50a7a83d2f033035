import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { startGame } from "../../testing/startGame";
import { game } from "./game";

/** Fetched with the screen that needs them; whoever asks for one imports it first. */
const LOADED_LATER = ["combat_player", "FakePlayRichMgr", "FakePlaySLGMgr", "VQGuildMapObjInfo"];

// @ownModules: what another file's test has loaded would have entered itself.
test("whatever enters itself in `game` is there once the controllers have started", async () => {
  const names = readdirSync("client", { recursive: true, encoding: "utf8" })
    .filter((file) => file.endsWith(".ts") && !file.endsWith(".test.ts"))
    .flatMap((file) => [...readFileSync(`client/${file}`, "utf8").matchAll(/^game\.(\w+) =/gm)])
    .map(([, name]) => name);
  expect(names).toContain("DataCenter");

  // A new player has no main screen yet, whose imports would hide a missing line of controllers.ts.
  await startGame({ player: "new" });
  expect(names.filter((name) => !(name in game) && !LOADED_LATER.includes(name))).toEqual([]);
});
