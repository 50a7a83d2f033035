/*
 * Lets a player claim the reward of a land's box once. The land number in the command picks both
 * the table row and the player's saved box; the checks all come before the box is marked, and the
 * reply carries what was granted.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import { FunctionOpenType } from "../../client/message/enums";
import { ExploreChapterBox } from "../../client/message/vq/VQExploreProgressMsg";
import { furthestExploreEvent, VQExploreChapterBoxTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { grant, requireFunction } from "../players";
import { Refused, refuse } from "../refuse";

/** Each land has a soul-catching box, which opens once its boss has been passed. */
export function chapterBoxes(server: GameServer): void {
  server.onCommand(eCmdType.exploreChapterBox, (player, [land]) => {
    requireFunction(player, FunctionOpenType.exploreChapterBox, server.now);
    const { exBox } = player.data.z7z8Data;
    const row = VQExploreChapterBoxTbl.getCfg(land) ?? refuse(Refused.BadRequest);
    if (exBox[land]?.status) refuse(Refused.AlreadyClaimed);
    // Reaching the event itself is enough: with an `eventId` of 30, a player at 29 is refused and
    // one at 30 gets the box.
    if (furthestExploreEvent(player.data) < row.eventId) refuse(Refused.ConditionUnmet);
    (exBox[land] ??= new ExploreChapterBox()).status = 1;
    return { numbers: [land], texts: [toJson(grant(player, row.reward))] };
  });
}
