import { eCmdType } from "../../../client/message/commands";
import { SeasonAction } from "../../../client/message/enums";
import type { ItemGS2C } from "../../../client/message/game/ItemGS2C";
import { SEASON_DEED, whyOver } from "../../../client/src/module/VQSeason/rules";
import { VQSeasonBattlepassLevelTbl, VQSeasonTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { pay } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { addPassExp } from "./claims";
import { requireSeason } from "./run";

/** Uses deeds that raise the pass, as many as still do. False for any other item. */
export function useSeasonDeed(player: Player, { id, num }: ItemGS2C): boolean {
  if (id !== SEASON_DEED) return false;
  const season = requireSeason(player);
  refuseIf(whyOver(season));
  const { row } = season;
  const { bp } = player.data.seasonData;
  const top = VQSeasonBattlepassLevelTbl.getArrBySeasonId(row.id).at(-1)?.exp ?? 0;
  const each = VQSeasonTbl.getAddExp(row.id);
  // The last one may overshoot the end, a further one would be wasted.
  const used = Math.min(num, Math.ceil((top - bp.exp) / each));
  if (used <= 0) refuse(Refused.TopLevel);
  player.send(pay(player, [[id, used]]));
  addPassExp(player, row.id, each * used);
  player.push(eCmdType.season_bpExpUpdate, {
    numbers: [SeasonAction.Claim, 0, bp.lv, bp.exp],
    texts: [""],
  });
  return true;
}
