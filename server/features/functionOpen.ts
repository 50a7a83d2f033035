import { eCmdType, toJson } from "../../client/message/commands";
import { enumInvZ7Z8Str } from "../../client/message/enums";
import { VQFunctionOpenTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { grant, hasEarnedFunction } from "../players";

/** The rewards of opened functions. What is not due is passed over: the answer tells what is taken. */
export function functionOpen(server: GameServer): void {
  server.onCommand(eCmdType.openReward, (player, ids) => {
    const { openReward: taken } = player.data;
    const due = [...new Set(ids)].filter(
      (id) => !taken[id] && hasEarnedFunction(player, id, server.now),
    );
    const rewards = due.flatMap((id) => VQFunctionOpenTbl.getCfg(id)?.reward ?? []);
    const inv = rewards.length > 0 && grant(player, rewards, enumInvZ7Z8Str.floatingText);
    for (const id of due) taken[id] = 1;
    return { texts: [toJson(taken), inv ? toJson(inv) : ""] };
  });
}
