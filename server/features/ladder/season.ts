/** The Mondays at the turn of the day: the week's rewards, and every other time the season's. */
import { eRankType } from "../../../client/message/enums";
import {
  dueWeekly,
  firstRewards,
  ladderSeasonEnd,
  stepOf,
} from "../../../client/src/module/VQLadderBattle/rules";
import { VQLadderBattleRankRewardTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { broadcast } from "../chat/lines";
import { sendMail } from "../mails";
import { noteSettled, rankingOf } from "../rankings";
import { placeResident } from "./residents";
import { tellLadder } from "./standing";

const MONDAY = 1;
const [WEEK_MAIL, SEASON_MAIL] = [3900, 3902];
const CHAMPION_NOTICE = 3900;
/** Of the points. */
const KEPT = 0.5;

export function ladderSeasons(server: GameServer, fightUntilNow: () => void): void {
  server.schedule.weekly("ladderWeek", MONDAY, resetTime(), () => {
    for (const player of server.players) endWeek(player);
    // Asked for a second ago, when an ending season was still running: its end is then not later
    // than now. On the Monday in between, the end still lies ahead and the season goes on.
    const ended = ladderSeasonEnd(server.openedAt, server.now - 1, resetTime());
    if (ended <= server.now) {
      // Has to come before the settling, so that the residents' last fights count for the final
      // places.
      fightUntilNow();
      endSeason(server);
    }
    for (const player of server.online) {
      // Sets the new `season_end`, which `tellLadder` then sends along with the record.
      tellSeason(player);
      tellLadder(player);
    }
  });
}

export function tellSeason({ server, data }: Player): void {
  data.tiantiData.season_end = ladderSeasonEnd(server.openedAt, server.now, resetTime());
}

/** What he has not claimed comes by mail. */
function endWeek(player: Player): void {
  const { tiantiData } = player.data;
  const reward = dueWeekly(tiantiData).flatMap((row) => row.reward);
  if (reward.length > 0)
    sendMail(player, WEEK_MAIL, { values: [tiantiData.week_count], reward, isPaid: false });
  // Cleared only after the mail has used the count and the list of claims.
  Object.assign(tiantiData, { week_count: 0, week_taken_arr: [] });
}

function endSeason(server: GameServer): void {
  // The places are taken before any points are reset below.
  const ranked = rankingOf(server, eRankType.ladder);
  const [champion] = ranked.at(0) ?? [];
  if (champion) {
    const { nickname, tiantiData } = champion.data;
    broadcast(server, CHAMPION_NOTICE, nickname, stepOf(tiantiData.duan_exp)?.name ?? "");
  }
  ranked.forEach(([player], at) => {
    const { duan_exp, best_exp, first_taken_arr } = player.data.tiantiData;
    const step = stepOf(duan_exp);
    const reached = firstRewards().filter(
      (row) => row.duan_exp <= best_exp && !first_taken_arr.includes(row.id),
    );
    // Marked as taken because they go out with this mail; the step cannot be claimed again
    // afterwards.
    first_taken_arr.push(...reached.map(({ id }) => id));
    // One mail joins the reward of the step, that of the place, and first rewards reached but not
    // fetched.
    const reward = [
      ...(VQLadderBattleRankRewardTbl.getLevelCfgByGroup(step?.group ?? 0)?.reward ?? []),
      ...(VQLadderBattleRankRewardTbl.getCfgByRank(at + 1)?.reward ?? []),
      ...reached.flatMap((row) => row.first_reward ?? []),
    ];
    sendMail(player, SEASON_MAIL, { values: [step?.name ?? "", at + 1], reward, isPaid: false });
  });
  noteSettled(server, eRankType.ladder);
  for (const player of server.everybody) {
    const { tiantiData } = player.data;
    // With no fights counted, a real player leaves the ranking until he fights again.
    Object.assign(tiantiData, { win_count: 0, total_count: 0 });
    // A match wins more than it loses: without this, the residents would climb for ever.
    if (player.isResident) placeResident(player);
    else tiantiData.duan_exp = Math.floor(tiantiData.duan_exp * KEPT);
    // The best starts again from the new points: 1,001 points become 500, and so does the best.
    tiantiData.best_exp = tiantiData.duan_exp;
  }
}
