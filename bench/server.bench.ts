/** The local server: what the residents add to a start, what keeping the world costs, also an old one. */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { FightRecordType } from "../client/message/enums";
import { createGameServer } from "../server";
import { setUpPlayer } from "../server/features/development";
import { againstPlayer, computeFight, keepFightRecord } from "../server/features/fights";
import type { GameServer } from "../server/GameServer";
import { DiskStore } from "../server/store/DiskStore";
import { claim, collect, morning, shop, tendDog } from "./month/chores";
import { Phone } from "./month/Phone";
import { World } from "./month/World";
import { extent, race, report } from "./report";

/** A Monday evening. */
const FIRST_DAY_MS = Date.parse("2027-01-04T20:00:00+08:00");
const DAYS = extent("DAYS", 30, 1);
/** More than the server keeps of any kind. */
const REPLAYS = 160;
const VISITS = 5;
/** What thirty days may add to a write and to an answer. */
const MOST_TIMES = 1.5;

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
  ranked: () => [server.residents.map(({ seen }) => seen.combatPower), server.tick()],
  inTest: () => createGameServer().residents,
});
report("a second in which a player has changed", ms.played, "ms");
report("a second in which all residents were read", ms.ranked, "ms");
report("the residents of a test that asks for them", ms.inTest, "ms");

await store.close();
rmSync(folder, { recursive: true });

interface Costs {
  writeMs: number;
  answerMs: number;
}

/** Thirty days with all their residents do, and every replay that can be kept. */
function age(world: World): void {
  for (let day = 1; day <= DAYS; day++) world.passTo(FIRST_DAY_MS + day * 24 * 3_600_000);
  const { server } = world;
  const [attacker, defender] = server.residents.slice(-2);
  const { result } = computeFight(againstPlayer(attacker, defender), 1);
  for (const kind of Object.values(FightRecordType))
    if (typeof kind === "number")
      for (let kept = 0; kept < REPLAYS; kept++) keepFightRecord(server, kind, result);
  server.save();
}

/** Of the processor: what else the machine does meanwhile counts for nothing. */
function usedMs(): number {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
}

/** Each request waits for a write, as the unlucky ones do. */
function timeRequests(server: GameServer, costs: Costs[]): void {
  const accept = server.accept.bind(server);
  server.accept = (link) => {
    const line = accept(link);
    return {
      close: line.close,
      receive(frame) {
        const start = usedMs();
        server.save();
        const written = usedMs();
        line.receive(frame);
        costs.push({ writeMs: written - start, answerMs: usedMs() - start });
      },
    };
  };
}

/** The ninety-ninth of a hundred requests on the visit of a player who is new to this world. */
function visit(world: World, account: string): Costs {
  const costs: Costs[] = [];
  const phone = new Phone(account, world);
  setUpPlayer(world.server, { account, sample: "seasoned", inGuild: true });
  timeRequests(world.server, costs);
  phone.logIn();
  for (const chore of [collect, morning, tendDog, shop, claim]) chore(phone);
  phone.hangUp();
  const late = (name: keyof Costs) =>
    costs.map((one) => one[name]).toSorted((a, b) => a - b)[Math.floor(costs.length * 0.99)];
  return { writeMs: late("writeMs"), answerMs: late("answerMs") };
}

const worlds = { young: new World(FIRST_DAY_MS), old: new World(FIRST_DAY_MS) };
void worlds.young.server.residents;
age(worlds.old);
const best = { young: [] as Costs[], old: [] as Costs[] };
for (let round = 0; round < VISITS; round++)
  for (const name of ["young", "old"] as const)
    best[name].push(visit(worlds[name], `visitor${round}`));
for (const [what, cost] of [
  ["a write", "writeMs"],
  ["an answer, with the write that it waits for,", "answerMs"],
] as const) {
  const [first, last] = [best.young, best.old].map((all) =>
    Math.min(...all.map((one) => one[cost])),
  );
  report(`the 99th of 100: ${what} on the first day`, first, "ms");
  report(`after ${DAYS} days, times that`, last / first, "", MOST_TIMES);
}
for (const world of Object.values(worlds)) await world.end();
