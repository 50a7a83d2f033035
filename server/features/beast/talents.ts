/*
 * Runs the talent trees: learning a level, claiming the extra attribute of certain levels, and
 * resetting it all. Levels are kept by type and group, and claims by type, group and level. Each
 * command changes the beast first and then calls regrow for the reply.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { talentLevel } from "../../../client/src/manager/DataCenter/rules/beast";
import {
  isTalentOpen,
  talentPrice,
  talentRefund,
} from "../../../client/src/module/VQMythicalAnimals/rules/talents";
import {
  VQMythicalAnimalsSettingTbl as Settings,
  VQMythicalAnimalsTalentTbl,
} from "../../../client/src/tbl";
import { weeksBetween } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { buy, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { regrow, wokenBeastOf } from "./state";

/** The beast's talent trees, one a stage. */
export function talents(server: GameServer): void {
  server.onCommand(eCmdType.dogzTalent, (player, [type, group]) => {
    const beast = wokenBeastOf(player);
    const rows = rowsOf(type, group);
    // Whether a talent is open is judged by the first row of its group.
    if (!isTalentOpen(beast, player.data.dogzMsg.stage, rows[0])) refuse(Refused.ConditionUnmet);
    const level = talentLevel(beast, type, group) + 1;
    // Without a price for the next level the talent is at its top, and the refusal comes before
    // pay is called.
    const inv = pay(player, talentPrice(rows, level) ?? refuse(Refused.TopLevel));
    (beast.talent[type] ??= {})[group] = level;
    const { prop, skill } = regrow(player);
    return { numbers: [type, group, level], texts: [toJson(inv), prop, skill] };
  });

  server.onCommand(eCmdType.dogzTalentPropGet, (player, [type, group, level]) => {
    const beast = wokenBeastOf(player);
    // Only a level whose row carries a break attribute can be claimed.
    if (!rowsOf(type, group).some((row) => row.level === level && row.break_attribute_level))
      refuse(Refused.BadRequest);
    // The level has to be reached, not current: at level 7, an attribute of level 5 can still be
    // claimed.
    if (talentLevel(beast, type, group) < level) refuse(Refused.ConditionUnmet);
    if (beast.talentPropGet[type]?.[group]?.[level]) refuse(Refused.AlreadyClaimed);
    ((beast.talentPropGet[type] ??= {})[group] ??= {})[level] = true;
    return { numbers: [type, group, level], texts: [regrow(player).prop] };
  });

  // All that was paid comes back.
  server.onCommand(eCmdType.dogzTalentReset, (player) => {
    const beast = wokenBeastOf(player);
    // Worked out while the talents are still there, since they are cleared below.
    const paid = talentRefund(beast);
    if (paid.length === 0) refuse(Refused.ConditionUnmet);
    // The count holds for one week. Two resets made last week count as 0 now, so the price starts
    // over.
    const resets =
      weeksBetween(beast.talentResetTime, server.now, resetTime()) === 0
        ? beast.talentResetCount
        : 0;
    // The price depends on the resets already made this week. With 3 prices listed, the fourth
    // reset is refused. The fee and the refund go through one call.
    const inv = buy(
      player,
      [Settings.talent_reset?.at(resets) ?? refuse("这周重置的次数用完了")],
      paid,
    );
    // talentGet is left as it is, so bloodline nodes do not give their points a second time.
    Object.assign(beast, {
      talent: {},
      talentPropGet: {},
      talentResetCount: resets + 1,
      talentResetTime: server.now,
    });
    const { prop, skill } = regrow(player);
    return {
      numbers: [beast.talentResetCount, beast.talentResetTime],
      texts: [toJson(inv), toJson(beast.talent), prop, skill, toJson(beast.talentPropGet)],
    };
  });
}

/**
 * Refuses an unknown type or group, so callers get the rows without checking.
 */
function rowsOf(type: number, group: number): VQMythicalAnimalsTalentTbl[] {
  return VQMythicalAnimalsTalentTbl.dataByType[type]?.[group] ?? refuse(Refused.BadRequest);
}
