/** Who is offered as an opponent, and who stands about in the venue. */
import { eRankType } from "../../../client/message/enums";
import { VQArenaRangeTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { rankingOf } from "../rankings";
import { deedsOf } from "./standing";

const WHOLE = 10_000;
/** The first matches are friendly: their opponents have this share of the usual power. */
const FRIENDLY = { matches: 3, power: 0.75 };
/**
 * So many points beside the wished range weigh as much as a power that is off by all of one's own. With
 * a larger number whoever beats his equals would climb past everybody.
 */
const POINTS_A_POWER = 150;

/** So many whom he has challenged last wait: a day's. */
const RESTING = 5;

/** Whoever is about as fitting as the best may be drawn too. */
const LEEWAY = 0.08;

export const VENUE_SIZE = 20;
const CHAMPIONS = 4;

/**
 * One for each row of the ranges: who fits, else who is nearest to it. Nobody stays in the list, and
 * whom he has challenged lately waits: else he would climb on one friend who is a little weaker.
 */
export function drawRivals(player: Player): Player[] {
  const { arenaData, combatPower } = player.data;
  const { fightUserList, attacklogUserList } = arenaData;
  const mildness = deedsOf(player).fights < FRIENDLY.matches ? FRIENDLY.power : 1;
  const met = attacklogUserList.slice(0, RESTING);
  const shown = [...fightUserList, ...met].map(({ username }) => username);
  let free = others(player).filter(({ username }) => !shown.includes(username));
  return VQArenaRangeTbl.getAllCfg().flatMap(({ differ_score, differ_range }) => {
    const [upper, lower] = differ_score;
    const [weakest, strongest] = differ_range.map((share) => (share / WHOLE) * mildness);
    const misfit = ({ seen }: Player) =>
      beside(seen.combatPower / combatPower, weakest, strongest) +
      (mildness < 1
        ? 0
        : beside(seen.arenaData.score - arenaData.score, lower, upper) / POINTS_A_POWER);
    const best = Math.min(...free.map(misfit));
    const fitting = free.filter((one) => misfit(one) <= best + LEEWAY);
    if (fitting.length === 0) return [];
    const chosen = player.chance.pick(fitting);
    free = free.filter((one) => one !== chosen);
    return [chosen];
  });
}

/** The champions, whoever is near in the ranking, and passers-by. */
export function drawCrowd(player: Player): Player[] {
  const ranked = others(player);
  const { score } = player.data.arenaData;
  const gap = ({ seen }: Player) => Math.abs(seen.arenaData.score - score);
  const champions = ranked.slice(0, CHAMPIONS);
  const near = ranked
    .slice(CHAMPIONS)
    .sort((a, b) => gap(a) - gap(b))
    .slice(0, VENUE_SIZE / 2);
  const rest = player.chance.shuffle(ranked.slice(CHAMPIONS).filter((one) => !near.includes(one)));
  return [...champions, ...near, ...rest].slice(0, VENUE_SIZE);
}

function others(player: Player): Player[] {
  return rankingOf(player.server, eRankType.arena)
    .map(([one]) => one)
    .filter((one) => one !== player);
}

/** How far a value lies outside. */
function beside(value: number, least: number, most: number): number {
  return Math.max(least - value, value - most, 0);
}
