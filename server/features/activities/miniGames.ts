/*
 * Pays the reward of one puzzle level per request, once the level's day has come, and records its
 * number so that it cannot be claimed twice.
 */
import { ServerCounter } from "../../../client/message/enums";
import { LevelClaim, skipCostOfClaim } from "../../../client/src/module/mini-games/rules";
import { VQActivityMiniGameTbl } from "../../../client/src/tbl";
import { buy, count } from "../../players";
import { Refused, refuse } from "../../refuse";
import type { ActivityKind } from "./kinds";

/** A puzzle a day, played on the client: `numArr` are the levels done. A skipped one pays too. */
export const miniGames: ActivityKind = {
  act(activity, _entry, { text }) {
    const { player, data, row, day } = activity;
    const [claim, number] = text.split(",").map(Number);
    const level = VQActivityMiniGameTbl.getCfgByGroup2Level(Number(row.value), number);
    if (!level || !(claim in LevelClaim)) refuse(Refused.BadRequest);
    if (activity.isOver) refuse(Refused.Ended);
    // Earlier levels stay open: on day 3 those of days 1 to 3 pass, while one of day 4 is refused.
    if (day < level.day) refuse(Refused.TooEarly);
    if (data.numArr.includes(number)) refuse(Refused.AlreadyClaimed);
    player.send(buy(player, skipCostOfClaim(level, claim as LevelClaim), level.reward));
    // Written after `buy`, so a purchase that throws leaves the level unclaimed.
    activity.setAll({ numArr: [...data.numArr, number] });
    count(player, ServerCounter.MiniGames);
  },
};
