import { eCmdType } from "../../client/message/commands";
import { ClientSetDataC2GS } from "../../client/message/game/ClientSetMsg";
import { VQQuestionTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { customDataOf, storeCustomText } from "../player/customData";
import { Refused, refuse } from "../refuse";

/** Keeps the client's own data, and the list of the questionnaires that it has answered. */
export function customData(server: GameServer): void {
  server.onEnter((player) => player.send(customDataOf(player)));

  server.onRecord(ClientSetDataC2GS, (player, { index, v1 }) => {
    if (!isWhole(v1)) refuse(Refused.BadRequest);
    storeCustomText(player, index, v1);
  });

  server.onCommand(eCmdType.questionnaire, (player, [group]) => {
    const { v2 } = customDataOf(player);
    const answered: number[] = JSON.parse(v2[0] ?? "[]");
    if (!VQQuestionTbl.getAllCfg().some((row) => row.group === group)) refuse(Refused.BadRequest);
    if (answered.includes(group)) refuse(Refused.AlreadyClaimed);
    v2[0] = JSON.stringify([...answered, group]);
    return { numbers: [group] };
  });
}

/** A text that was cut on its way must not replace a good one. */
function isWhole(text: string): boolean {
  try {
    return text.startsWith("{") && Boolean(JSON.parse(text));
  } catch {
    return false;
  }
}
