import { CustomIndexEm, CustomKey } from "../../client/message/enums";
import { meetsFunctionCondition, VQFunctionOpenTbl } from "../../client/src/tbl";
import { dayNumber } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { Refused, refuse } from "../refuse";
import { resetTime } from "../resetTime";
import { setCustomData } from "./customData";

/** Judged by the record, not by the list that the client stores. `now` is in seconds. */
export function hasEarnedFunction({ seen: data }: Player, id: number, now: number): boolean {
  const pairs = VQFunctionOpenTbl.getCfg(id)?.require ?? [];
  const facts = {
    record: data,
    serverDay: dayNumber(data.svrOpenTime, now, resetTime()),
    roleDay: data.createtime ? dayNumber(data.createtime, now, resetTime()) : 0,
    radarCount: 0,
  };
  return (
    pairs.length > 0 && pairs.every(([type, param]) => meetsFunctionCondition(type, param, facts))
  );
}

/** Whom of the residents a player may meet there. */
export const residentsFor = (server: GameServer, id: number): Player[] =>
  server.residents.filter((one) => hasEarnedFunction(one, id, server.now));

export function requireFunction(player: Player, id: number, now: number): void {
  if (!hasEarnedFunction(player, id, now)) refuse(Refused.NotOpen);
}

/** For a player who is made rather than played: he has seen his functions open, and had their rewards. */
export function openEarnedFunctions(player: Player, now: number): void {
  const rows = VQFunctionOpenTbl.getAllCfg().filter(({ id }) => hasEarnedFunction(player, id, now));
  const ids = rows.map(({ id }) => id);
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.openFunctionIdArr, ids);
  setCustomData(player, CustomIndexEm.VQFirstRecharge, CustomKey.VQFirstRecharge, true);
  for (const { id, reward } of rows) if (reward) player.data.openReward[id] = 1;
}
