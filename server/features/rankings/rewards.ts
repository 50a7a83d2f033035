/** Each value of the hall's rankings pays once whoever reaches it, and names the first who did. */
import { FunctionOpenType, RankRewardAction } from "../../../client/message/enums";
import type { OneRankInfo } from "../../../client/message/game/OneRankInfo";
import { GetRankRewardMSG, OneRankRewardInfo } from "../../../client/message/game/RankMsg";
import { hasTargets } from "../../../client/src/module/VQRanking/rules/rewardBands";
import { VQRankRewardTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState, stateOf, transientState } from "../../state";
import { renewFaces } from "../faces";
import { rankedScore, rowOf, standingsAmong } from "./board";

const reachedBy = playerState("rankRewards", () => [] as number[]);
/** The first who reached each reward, with his score of then. */
const firstsOf = stateOf("rankFirsts", (_: GameServer) => ({}) as Record<string, OneRankInfo>);
/** While there are no residents, a player who is far from first has been told that he is. */
const toldOf = transientState((_: Player) => ({ amongAll: false }));

export function rankRewards(server: GameServer): void {
  server.onEnter((player) => {
    reach(player);
    tell(player, RankRewardAction.All, reachedBy(player));
  });
  server.onAnswered((player) => {
    if (player.isResident) return;
    const news = reach(player);
    if (server.hasResidents && !toldOf(player).amongAll)
      tell(player, RankRewardAction.All, reachedBy(player));
    else tell(player, RankRewardAction.New, news);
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
  const reached = reachedBy(player);
  const due = VQRankRewardTbl.getAllCfg().filter(
    ({ id, type, condition }) =>
      !reached.includes(id) && hasTargets(type) && rankedScore(player, type) >= condition,
  );
  reached.push(...due.map(({ id }) => id));
  return due.map(({ id }) => id);
}

function tell(player: Player, type: RankRewardAction, ids: readonly number[]): void {
  const { server } = player;
  // A login must not make the residents.
  const { hasResidents } = server;
  if (type === RankRewardAction.All) toldOf(player).amongAll = hasResidents;
  if (ids.length === 0) return;
  const firsts = firstsOf(server);
  if (hasResidents) renewFaces(server, Object.values(firsts));
  const rankRewardArr = ids.map((cfgId) => {
    const user = firsts[cfgId] ?? firstNow(player, cfgId);
    if (hasResidents) firsts[cfgId] = user;
    return OneRankRewardInfo.with({ cfgId, user });
  });
  player.send(GetRankRewardMSG.with({ type, rankRewardArr }));
}

/** Nobody may be ranked any more where a week has begun. */
function firstNow(player: Player, reward: number): OneRankInfo {
  const { type = 0 } = VQRankRewardTbl.getCfg(reward) ?? {};
  return rowOf(standingsAmong(player.server.everybodyKnown, type).at(0) ?? [player, 0]);
}
