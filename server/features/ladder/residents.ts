/** The residents climb too: now and then two neighbours meet. */
import { eRankType } from "../../../client/message/enums";
import { stepOf } from "../../../client/src/module/VQLadderBattle/rules";
import { SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { onResidentHours } from "../../residents/hours";
import { riseOf } from "../../residents/rise";
import { againstPlayer, computeFight } from "../fights";
import { rankingOf } from "../rankings";
import { changePoints } from "./standing";

const CLIMB = { everySeconds: 900, fights: 2, apart: 5 };
const POINTS = { fromLevel: 20, aLevel: 14, spread: 60 };
/** Of the strongest, each day: they win nearly all their matches, which gains a player 100. */
const RISE = 90;
const HOURS_A_DAY = 24;
/** A day, at the most. */
const LOST_FIGHTS = 2;

/**
 * At the start of each season his points follow from his level: his equals in points are so in power too.
 * Like a player he has fought for none of them in it yet.
 */
export function placeResident({ data, chance }: Player): void {
  const { fromLevel, aLevel, spread } = POINTS;
  const points = (data.shipGrade - fromLevel) * aLevel + chance.int(-spread, spread);
  data.tiantiData.duan_exp = Math.max(points, 0);
}

/** The points of a day, with the fights that bring so many. */
function rise({ data: { tiantiData }, chance }: Player, points: number): void {
  const step = stepOf(tiantiData.duan_exp);
  const lost = chance.int(0, LOST_FIGHTS);
  const won = Math.round((points + lost * (step?.lose_exp ?? 0)) / (step?.win_exp || Infinity));
  tiantiData.duan_exp += points;
  tiantiData.win_count += won;
  tiantiData.total_count += won + lost;
}

/** Gives what lets them fight until now: it is called ahead of a season's end. */
export function ladderResidents(server: GameServer): () => void {
  server.onResident("ladderPlaces", placeResident);

  // Each has an hour of his own, so that the first matches of a season are fought soon after it begins.
  const fightUntilNow = onResidentHours(server, "ladderRise", SECONDS_PER_HOUR, (hours) => {
    const hour = Math.floor(server.now / SECONDS_PER_HOUR);
    for (const resident of server.residents) {
      const daysUntil = (time: number) => Math.floor((time - resident.id) / HOURS_A_DAY);
      for (let days = daysUntil(hour) - daysUntil(hour - hours); days > 0; days--)
        rise(resident, riseOf(resident, RISE, eRankType.ladder));
    }
  });

  server.schedule.every("ladderResidents", CLIMB.everySeconds, () => {
    // They are made when somebody first needs them.
    if (server.settings.idleResidents || server.online.length === 0) return;
    const ranked = rankingOf(server, eRankType.ladder).filter(([one]) => one.isResident);
    for (let fight = 0; fight < CLIMB.fights; fight++) {
      const at = server.chance.int(0, ranked.length - 1 - CLIMB.apart);
      const [one, other] = [ranked[at][0], ranked[at + server.chance.int(1, CLIMB.apart)][0]];
      const seed = server.chance.int(0, 2 ** 31);
      const { isWin } = computeFight(againstPlayer(other, one), seed);
      changePoints(other, isWin);
      changePoints(one, !isWin);
    }
  });
  return fightUntilNow;
}
