import { ExploreDialogueGroupCompleteC2GS } from "../../client/message/game/ExploreMapMsg";
import { VQDialogGroupTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { playerState } from "../state";
import { Refused, refuse } from "../refuse";

/** The recorded story groups that a player has heard to their end, in order. */
export const heardDialogs = playerState("dialogs", (): number[] => []);

export function dialogs(server: GameServer): void {
  server.onRecord(ExploreDialogueGroupCompleteC2GS, (player, { dialogGroupId }) => {
    if (VQDialogGroupTbl.getCfg(dialogGroupId)?.record !== 1) refuse(Refused.BadRequest);
    if (!heardDialogs(player).includes(dialogGroupId)) heardDialogs(player).push(dialogGroupId);
  });
}
