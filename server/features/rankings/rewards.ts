/** Each value of the hall's rankings pays once whoever reaches it, and names the first who did. */
import { FunctionOpenType, RankRewardAction } from "../../../client/message/enums";
import type { OneRankInfo } from "../../../client/message/game/OneRankInfo";
import { GetRankRewardMSG, OneRankRewardInfo } from "../../../client/message/game/RankMsg";
import { hasTargets } from "../../../client/src/module/VQRanking/rules/rewardBands";
import { VQRankRewardTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, requireFunction } from "../../player";
import { Refused, refuse } from "../../refuse";
import { playerState, stateOf } from "../../state";
import { renewFaces } from "../faces";
import { rankedScore, rowOf, standingsAmong } from "./board";

const reachedBy = playerState("rankRewards", () => [] as number[]);
/** The first who reached each reward, with his score of then. */
const firstsOf = stateOf("rankFirsts", (_: GameServer) => ({}) as Record<string, OneRankInfo>);

export function rankRewards(server: GameServer): void {
  server.onEnter((player) => {
    reach(player);
    tell(player, RankRewardAction.All, reachedBy(player));
  });
  server.onAnswered((player) => {
    if (!player.isResident) tell(player, RankRewardAction.New, reach(player));
  });

  server.onRecord(GetRankRewardMSG, (player, { type, cfgId }) => {
    requireFunction(player, FunctionOpenType.RanK, server.now);
    if (type !== RankRewardAction.Claim) refuse(Refused.BadRequest);
    const row = VQRankRewardTbl.getCfg(cfgId) ?? refuse(Refused.BadRequest);
    if (!reachedBy(player).includes(cfgId)) refuse(Refused.ConditionUnmet);
    const { rrIdArr } = player.data.playerData;
    if (rrIdArr.includes(cfgId)) refuse(Refused.AlreadyClaimed);
    rrIdArr.push(cfgId);
    player.send(grant(player, row.reward));
    player.send(GetRankRewardMSG.with({ type, cfgId }));
  });
}

/** Notes what he has reached by now, and gives what is new. */
function reach(player: Player): number[] {
  const { server } = player;
  const reached = reachedBy(player);
  const due = VQRankRewardTbl.getAllCfg().filter(
    ({ id, type, condition }) =>
      !reached.includes(id) && hasTargets(type) && rankedScore(player, type) >= condition,
  );
  const firsts = firstsOf(server);
  for (const { id, type } of due) {
    firsts[id] ??= rowOf(standingsAmong(server.everybodyKnown, type)[0]);
    reached.push(id);
  }
  return due.map(({ id }) => id);
}

function tell(player: Player, type: RankRewardAction, ids: readonly number[]): void {
  if (ids.length === 0) return;
  const { server } = player;
  const firsts = firstsOf(server);
  // A login must not make the residents.
  const hasResidents = server.everybodyKnown.length > server.players.length;
  if (hasResidents) renewFaces(server, Object.values(firsts));
  const rankRewardArr = ids.map((cfgId) => OneRankRewardInfo.with({ cfgId, user: firsts[cfgId] }));
  player.send(GetRankRewardMSG.with({ type, rankRewardArr }));
}
