/** Four months of the town beside a free player: who leads its lists, who beats him, and what it costs. */
import { eRankType } from "../client/message/enums";
import { VQRankTbl } from "../client/src/tbl";
import { placedIn } from "../server/features/arenaCross/places";
import { againstPlayer, computeFight } from "../server/features/fights";
import { rankingOf } from "../server/features/rankings";
import type { Player } from "../server/Player";
import { catchUpResidents } from "../server/residents/hours";
import { FreePlayer } from "./month/FreePlayer";
import { median, report } from "./report";

const DAYS = Number(process.env.DAYS ?? 120);
const WEEK = 7;
const PLACES = 10;
/** How long ago each list is held against. */
const SPANS = { "a day": 1, "a week": WEEK, "a month": 30 };
/** So many of the ten may be where they were a month ago. */
const MOST_STILL = 80;
const [LEAST_STRONGER, DUELS] = [10, 3];
/** Nobody who has less of his power is tried. */
const WORTH_A_TRY = 0.6;
const MOST_DEARER = 1.5;

const player = new FreePlayer();
const { phone, world, faults } = player;

/** By list: the first ten of each evening. */
const firsts = new Map<string, string[][]>();
const costs: { login: number; write: number }[] = [];
let weakWeeks = 0;

function noteFirsts(): void {
  const { server } = world;
  catchUpResidents(server); // as for whoever looks
  const lists: [name: string, players: Player[]][] = [
    ...VQRankTbl.getAllCfg().map(({ id, name }): [string, Player[]] => [
      name,
      rankingOf(server, id).map(([one]) => one),
    ]),
    ["云台", placedIn(server)],
  ];
  for (const [name, players] of lists) {
    const evenings = firsts.get(name) ?? [];
    evenings.push(players.slice(0, PLACES).map(({ username }) => username));
    firsts.set(name, evenings);
  }
}

/** In per cent, on average: who is new among the first, or has another place than so many days before. */
function moved(evenings: readonly string[][], days: number): number | undefined {
  const shares = evenings.flatMap((names, at) => {
    const before = evenings[at - days];
    if (!before || names.length < PLACES || before.length < PLACES) return [];
    return names.filter((name, place) => before[place] !== name).length / names.length;
  });
  const sum = shares.reduce((total, share) => total + share, 0);
  return shares.length > 0 ? (100 * sum) / shares.length : undefined;
}

function countStronger(): number {
  const { player: own } = phone;
  const isStronger = (one: Player) => {
    const wins = Array.from({ length: DUELS }, (_, seed) =>
      Number(computeFight(againstPlayer(own, one), seed + 1).isWin),
    );
    return wins.reduce((sum, win) => sum + win, 0) < DUELS / 2;
  };
  const least = own.seen.combatPower * WORTH_A_TRY;
  return world.server.residents.filter((one) => one.seen.combatPower >= least && isStronger(one))
    .length;
}

const timeOf = (work: () => void): number => {
  const start = performance.now();
  work();
  return performance.now() - start;
};

/** The quickest of some. */
function noteCosts(): void {
  const tries = Array.from({ length: 5 }, () => {
    phone.hangUp();
    const login = timeOf(() => phone.logIn());
    return { login, write: timeOf(() => world.pass(60)) };
  });
  const least = (of: "login" | "write") => Math.min(...tries.map((one) => one[of]));
  costs.push({ login: least("login"), write: least("write") });
}

for (let day = 1; day <= DAYS; day++) {
  player.play(day);
  noteFirsts();
  if (day <= WEEK || day > DAYS - WEEK) noteCosts();
  if (day % WEEK === 0) {
    const stronger = countStronger();
    if (stronger < LEAST_STRONGER) weakWeeks++;
    const power = Math.round(phone.data.combatPower / 1e4);
    report(`week ${day / WEEK}, ${power}万: beat him more often than not`, stronger, "residents");
  }
  await player.sleep(day);
}
await world.end();

/** Those of the side towers and of the trials end once, and stand from then on. */
const ending = VQRankTbl.getAllCfg()
  .filter(({ id }) => id >= eRankType.town_601 && id <= eRankType.trial_704)
  .map(({ name }) => name);
for (const [name, evenings] of firsts) {
  const shares = Object.entries(SPANS).map(([span, days]) => {
    const share = moved(evenings, days);
    return share === undefined ? undefined : `${Math.round(share)} % after ${span}`;
  });
  if (shares[0]) console.log(`  ${name}: new or moved ${shares.filter(Boolean).join(", ")}`);
  const still = 100 - (moved(evenings, SPANS["a month"]) ?? 100);
  if (still > MOST_STILL && !ending.includes(name))
    report(`${name}: where they were a month ago`, still, "%", MOST_STILL);
}
report("weeks in which fewer than ten beat him", weakWeeks, "", 0);
for (const of of ["login", "write"] as const) {
  const [first, last] = [costs.slice(0, WEEK), costs.slice(-WEEK)].map((week) =>
    median(week.map((one) => one[of])),
  );
  report(`a ${of} in the last week against the first`, last / first, "times", MOST_DEARER);
}
report("faults", faults.length, "", 0);
for (const fault of new Set(faults)) console.log(fault);
process.exit();
