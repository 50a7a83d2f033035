/** The local server: what the residents add to a start, and what keeping the world costs. */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { createGameServer } from "../server";
import { setUpPlayer } from "../server/features/development";
import { DiskStore } from "../server/store/DiskStore";
import { race, report } from "./report";

const once = (work: () => unknown) => race({ work }, 1).work;

const folder = mkdtempSync(join(tmpdir(), "store-"));
let store = new DiskStore(folder);
let server = createGameServer({}, store);
report(
  "a new world's residents, made and written",
  once(() => [server.residents, server.save()]),
  "ms",
  1000,
);
report("that world", [...store.read()].reduce((sum, [, text]) => sum + text.length, 0) / 1e6, "MB");

await store.close();
report(
  "its next start: checked and read",
  once(() => (server = createGameServer({}, (store = new DiskStore(folder)))).residents),
  "ms",
  1000,
);

const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", inGuild: true });
const ms = race({
  played: () => [player.data.currency.MONEY++, server.tick()],
  ranked: () => [server.residents.map(({ data }) => data.combatPower), server.tick()],
  inTest: () => createGameServer().residents,
});
report("a second in which a player has changed", ms.played, "ms");
report("a second in which all residents were read", ms.ranked, "ms");
report("the residents of a test that asks for them", ms.inTest, "ms");

await store.close();
rmSync(folder, { recursive: true });
