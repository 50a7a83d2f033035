/** The residents climb too: now and then two neighbours meet. */
import { eRankType } from "../../../client/message/enums";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { riseOf } from "../../residents/rise";
import { resetTime } from "../../resetTime";
import { againstPlayer, computeFight } from "../fights";
import { rankingOf } from "../rankings";
import { changePoints } from "./standing";

const CLIMB = { everySeconds: 900, fights: 2, apart: 5 };
const POINTS = { fromLevel: 20, aLevel: 14, spread: 60 };
/** Of the strongest, each day: they win nearly all their matches, which gains a player 100. */
const RISE = 90;

/** At the start of each season his points follow from his level: his equals in points are so in power too. */
export function placeResident({ data, chance }: Player): void {
  const { fromLevel, aLevel, spread } = POINTS;
  const points = (data.shipGrade - fromLevel) * aLevel + chance.int(-spread, spread);
  data.tiantiData.duan_exp = Math.max(points, 0);
}

export function ladderResidents(server: GameServer): void {
  server.onResident("ladderPlaces", (resident) => {
    placeResident(resident);
    const { data, chance } = resident;
    const fights = chance.int(8, 40);
    data.tiantiData.total_count = fights;
    data.tiantiData.win_count = Math.round(fights * chance.between(0.35, 0.65));
  });

  server.schedule.daily("ladderRise", resetTime(), () => {
    if (server.settings.idleResidents) return;
    for (const resident of server.residents)
      resident.data.tiantiData.duan_exp += riseOf(resident, RISE);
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
}
