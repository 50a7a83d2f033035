/** Four months of the town beside a free player: who leads its lists, who beats him, and what it costs. */
import { eRankType } from "../client/message/enums";
import { towerRankType } from "../client/src/module/VQExploreSideTower/rules";
import { VQExploreSideTownSettingTbl, VQRankTbl, VQTrialTbl } from "../client/src/tbl";
import { placedIn } from "../server/features/arenaCross/places";
import { againstPlayer, computeFight } from "../server/features/fights";
import { rankingOf } from "../server/features/rankings";
import type { Player } from "../server/Player";
import { catchUpResidents } from "../server/residents/hours";
import { FreePlayer } from "./month/FreePlayer";
import { Phone } from "./month/Phone";
import type { World } from "./month/World";
import { extent, report } from "./report";

const DAYS = extent("DAYS", 120, 1);
const WEEK = 7;
const PLACES = 10;
/** How long ago each list is held against. */
const SPANS = { "a day": 1, "a week": WEEK, "a month": 30 };
/** So many of the ten may be where they were, over the longest span for which the list has run. */
const MOST_STILL = 80;
/** In days: nobody leads for good. */
const LONGEST_LEAD = 100;
const [LEAST_STRONGER, DUELS] = [10, 3];
/** Nobody who has less of his power is tried. */
const WORTH_A_TRY = 0.6;
const [MOST_DEARER, VISITS] = [1.5, 100];

const player = new FreePlayer();
const { phone, world, faults } = player;

/** By list: the first ten of each evening. */
const firsts = new Map<string, string[][]>();
/** Those that end once, and stand from then on: with the day. */
const ends = new Map<number, number>([
  ...VQExploreSideTownSettingTbl.rows.map(
    ({ id, closeTime }) => [towerRankType(id), closeTime] as const,
  ),
  ...VQTrialTbl.getAllCfg().map(
    ({ id, end_time }) => [eRankType.trial_701 + id - 1, end_time] as const,
  ),
]);
/** They have a last step, and whoever was on it first stays first. */
const finite = [eRankType.title, ...ends.keys()].map((id) => VQRankTbl.getCfg(id)?.name);
/** As it stood after a week. */
let youth: World | undefined;
let weakWeeks = 0;

function noteFirsts(day: number): void {
  const { server } = world;
  catchUpResidents(server); // as for whoever looks
  const lists: [name: string, players: Player[]][] = [
    ...VQRankTbl.getAllCfg()
      .filter(({ id }) => day <= (ends.get(id) ?? DAYS))
      .map(({ id, name }): [string, Player[]] => [name, rankingOf(server, id).map(([one]) => one)]),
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

/** For how many evenings the same one was first. */
function longestLead(evenings: readonly string[][]): number {
  let [longest, lead] = [0, 0];
  evenings.forEach(([first], at) => {
    lead = first && first === evenings[at - 1]?.[0] ? lead + 1 : 1;
    longest = Math.max(longest, lead);
  });
  return longest;
}

const timeOf = (work: () => void): number => {
  const start = performance.now();
  work();
  return performance.now() - start;
};

/** The quickest of many, in turn: so it is of no account how busy the machine is. */
function compareCosts(worlds: readonly World[]): void {
  const visitors = worlds.map((one) => ({ world: one, phone: new Phone(phone.account, one) }));
  const costs = visitors.map(() => ({ login: Infinity, write: Infinity }));
  for (let visit = 0; visit < VISITS; visit++)
    visitors.forEach((visitor, at) => {
      const login = timeOf(() => visitor.phone.logIn());
      const write = timeOf(() => visitor.world.pass(60));
      visitor.phone.hangUp();
      costs[at].login = Math.min(costs[at].login, login);
      costs[at].write = Math.min(costs[at].write, write);
    });
  const [before, now] = costs;
  for (const of of ["login", "write"] as const)
    report(
      `a ${of} on the last day against the first week`,
      now[of] / before[of],
      "times",
      MOST_DEARER,
    );
}

for (let day = 1; day <= DAYS; day++) {
  player.play(day);
  noteFirsts(day);
  if (day === WEEK) youth = world.copy();
  if (day % WEEK === 0) {
    const stronger = countStronger();
    if (stronger < LEAST_STRONGER) weakWeeks++;
    const power = Math.round(phone.data.combatPower / 1e4);
    report(`week ${day / WEEK}, ${power}万: beat him more often than not`, stronger, "residents");
  }
  await player.sleep(day);
}
for (const [name, evenings] of firsts) {
  const shares = Object.entries(SPANS).flatMap(([span, days]) => {
    const share = moved(evenings, days);
    return share === undefined ? [] : [{ span, share }];
  });
  const longest = shares.at(-1);
  if (!longest) continue;
  const told = shares.map(({ span, share }) => `${Math.round(share)} % after ${span}`);
  const lead = longestLead(evenings);
  console.log(`  ${name}: new or moved ${told.join(", ")}; led for ${lead} days`);
  const still = 100 - longest.share;
  if (still > MOST_STILL)
    report(`${name}: where they were ${longest.span} ago`, still, "%", MOST_STILL);
  if (lead > LONGEST_LEAD && !finite.includes(name))
    report(`${name}: led by the same one`, lead, "days", LONGEST_LEAD);
}
report("weeks in which fewer than ten beat him", weakWeeks, "", 0);
if (youth) compareCosts([youth, world]);
report("faults", faults.length, "", 0);
for (const fault of new Set(faults)) console.log(fault);
for (const one of [youth, world]) await one?.end();
process.exit();
