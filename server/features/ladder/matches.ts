/** Finding an opponent, and what a fight with him brings. */
import {
  enumInvZ7Z8Str,
  enumTaskType,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import { NewFightEndGS2C } from "../../../client/message/game/FightMsg";
import {
  TianTiFightEnd,
  TianTiMatchC2GS,
  TianTiMatchGS2C,
} from "../../../client/message/game/TianTiMsg";
import { stepOf } from "../../../client/src/module/VQLadderBattle/rules";
import { recoverMatches } from "../../../client/src/module/VQLadderBattle/rules/matches";
import { VQLadderBattleMatchTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { asOpponent, onJoinScene } from "../fights";
import { changePoints, endMatch, matchOf, tellLadder } from "./standing";

/**
 * Shares in the match table are in ten-thousandths: 8000 stands for 0.8.
 */
const WHOLE = 10_000;
/** The first opponents of a season are a little weaker. */
const FRIENDLY = { matches: 2, power: 0.8 };
/** So many points apart weigh as much as a power that is off by all of one's own. */
const POINTS_A_POWER = 100;

export function ladderMatches(server: GameServer): void {
  // Shows an opponent but charges nothing; the match is paid for when the fight is joined.
  server.onRecord(TianTiMatchC2GS, (player) => {
    requireFunction(player, FunctionOpenType.Ladder, server.now);
    const match = matchOf(player);
    const { tiantiData } = player.data;
    recoverMatches(tiantiData, server.now);
    // A match already paid for may be looked at even with no free ones left.
    if (!match.isPaid && tiantiData.free_count === 0) refuse(Refused.NoTimesLeft);
    // A rival once found is given again until the fight ends, so asking repeatedly does not draw a
    // more convenient one.
    const rival = server.findPlayer(match.rival) ?? drawRival(player);
    match.rival = rival.username;
    const { duan_exp, win_count, total_count } = rival.data.tiantiData;
    player.send(
      TianTiMatchGS2C.with({
        tar_user: asOpponent(rival),
        tianti: tiantiData,
        tianti_id: rival.id,
        ...{ duan_exp, win_count, total_count },
      }),
    );
  });

  onJoinScene(server, enumTaskType.type_tianti, (player, { tar_username }) => {
    requireFunction(player, FunctionOpenType.Ladder, server.now);
    const match = matchOf(player);
    const rival = server.findPlayer(match.rival);
    // The request must name the rival remembered here, otherwise the client is acting on an old
    // match.
    if (!rival || match.rival !== tar_username) refuse(Refused.Outdated);
    const { tiantiData } = player.data;
    // Charged on the first joining only: coming back to the same match finds `isPaid` set and
    // costs nothing.
    if (!match.isPaid) {
      recoverMatches(tiantiData, server.now);
      if (tiantiData.free_count === 0) refuse(Refused.NoTimesLeft);
      tiantiData.free_count--;
      match.isPaid = true;
      tellLadder(player);
    }
    // `settle` gets the rival from here, since `endMatch` clears the remembered name.
    return { opponent: rival, counts: true, settle: (isWin) => settle(player, rival, isWin) };
  });
}

function settle(player: Player, rival: Player, isWin: boolean): void {
  const { tiantiData } = player.data;
  // Read before the points change, so the reward is that of the step on which he fought, even if
  // this fight lifts him to the next.
  const step = stepOf(tiantiData.duan_exp);
  // Also clears `isPaid`, so a finished match is not given back when the player wakes.
  endMatch(player, rival);
  const add_duan_exp = changePoints(player, isWin);
  tiantiData.week_count++;
  // Nobody loses points while he is away.
  const tar_add_duan_exp = rival.isResident ? changePoints(rival, !isWin) : 0;
  count(player, ServerCounter.LadderFights);
  const reward = (isWin ? step?.drop : step?.faildrop) ?? [];
  const invArr = [grant(player, reward, enumInvZ7Z8Str.noPopSettlement)];
  player.send(NewFightEndGS2C.with({ taskType: enumTaskType.type_tianti, isWin, invArr }));
  tellLadder(player);
  player.send(
    TianTiFightEnd.with({
      duan_exp: tiantiData.duan_exp,
      tar_duan_exp: rival.data.tiantiData.duan_exp,
      add_duan_exp,
      tar_add_duan_exp,
    }),
  );
}

/**
 * By the first row of ranges that somebody fits, else whoever is nearest. Who has left his equals
 * behind meets stronger ones there: else he would climb for ever.
 */
function drawRival(player: Player): Player {
  const { server, data } = player;
  const { duan_exp, total_count } = data.tiantiData;
  // With 10,000 power, the first two fights of a season are sought as if he had 8,000. The count
  // starts at 0 and is cleared at the season's end.
  const power = data.combatPower * (total_count < FRIENDLY.matches ? FRIENDLY.power : 1);
  const { past } = matchOf(player);
  // Recent rivals are left out of both the table search and the fallback below.
  const others = server.everybody.filter((one) => one !== player && !past.includes(one.username));
  // The order of the rows matters: a later row is tried only when nobody fits the earlier ones.
  for (const { differ_score, differ_range, min_score } of VQLadderBattleMatchTbl.getAllCfg()) {
    // The upper bound comes first in this pair, the lower second; in the power range it is the
    // other way round.
    const [upper, lower] = differ_score;
    // With a power of 1,000, shares of 8000 and 12000 allow rivals from 800 to 1,200.
    const [weakest, strongest] = differ_range.map((share) => (share / WHOLE) * power);
    const fitting = others.filter(({ seen: { tiantiData, combatPower } }) => {
      const ahead = tiantiData.duan_exp - duan_exp;
      const isNear = lower <= ahead && ahead <= upper && tiantiData.duan_exp >= min_score;
      return isNear && weakest <= combatPower && combatPower <= strongest;
    });
    if (fitting.length > 0) return player.chance.pick(fitting);
  }
  // Adds both distances: a rival with 1.3 times the power and 20 points apart has 0.3 + 0.2 = 0.5,
  // and the smallest sum wins.
  const gap = ({ seen: { tiantiData, combatPower } }: Player) =>
    Math.abs(combatPower / power - 1) + Math.abs(tiantiData.duan_exp - duan_exp) / POINTS_A_POWER;
  // There is no start value, so somebody must remain besides the player and his past rivals.
  return others.reduce((best, one) => (gap(one) < gap(best) ? one : best));
}
