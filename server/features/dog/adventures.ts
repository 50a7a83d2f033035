import { eCmdType } from "../../../client/message/commands";
import { VQAdventureTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { Refused, refuse } from "../../refuse";

/** @standIn The small encounters: each counts as played as soon as it is begun. */
export function adventures(server: GameServer): void {
  server.onCommand(eCmdType.adventureOpera, (player, [id]) => {
    if (!VQAdventureTbl.getCfg(id)) refuse(Refused.BadRequest);
    const { adventureUse } = player.data.bagData;
    if (!adventureUse.includes(id)) adventureUse.push(id);
    return { numbers: [id], texts: [""] };
  });
}
