/*
 * Answers the command that opens one of the guild's boxes. Membership, the box's row and the day's
 * limit are checked first; then the drops are drawn and bought, and the opening is counted.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { ServerCounter } from "../../../client/message/enums";
import { VQGuildBoxTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { requireGuild } from "../../guilds";
import { buy, count } from "../../players";
import { Refused, refuse } from "../../refuse";
import { drawDrops } from "../explore/steps";

/** The guild's boxes: the small ones a few times a day, the large ones for points. */
export function guildBoxes(server: GameServer): void {
  server.onCommand(eCmdType.guildBox, (player, [id]) => {
    requireGuild(player);
    const row = VQGuildBoxTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    const counts = player.data.crossDayResetCount;
    const opened = counts[id] ?? 0;
    if (row.day_limit > 0 && opened >= row.day_limit) refuse(Refused.NoTimesLeft);
    const inv = buy(player, row.cost, drawDrops(player.chance, row.reward_id));
    // Written after the purchase, so one that is refused uses up nothing. With a limit of 3, three
    // calls go through and the fourth is refused.
    if (row.day_limit > 0) counts[id] = opened + 1;
    count(player, ServerCounter.BoxesOpened);
    return { numbers: [id, row.day_limit > 0 ? opened + 1 : 0], texts: [toJson(inv)] };
  });
}
