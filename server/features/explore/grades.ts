import { stockOf } from "../../../client/message/applyInventory";
import { enumInvZ7Z8Str } from "../../../client/message/enums";
import { VQPlayerLevelTbl, VQRoleGradeTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, growthOf, refreshPower, refreshTasks, sync } from "../../players";

const STAMINA_A_GRADE = 10;

/** Whatever gives experience, the level rises after the answer. */
export function grades(server: GameServer): void {
  server.onAnswered((player) => {
    const growth = growthOf(player);
    if (!growth.isDue) return;
    growth.isDue = false;
    raiseGrade(player);
  });
}

/** Experience is spent on levels up to the title's limit. What is left over waits for the next title. */
function raiseGrade(player: Player): void {
  const { data } = player;
  const before = data.shipGrade;
  const limit = VQPlayerLevelTbl.getCfg(data.cLv)?.rolelv_limit ?? 0;
  while (data.shipGrade < limit) {
    const costs = VQRoleGradeTbl.getCfg(data.shipGrade + 1)?.materials;
    if (!costs?.every(([key, amount]) => stockOf(data, key) >= amount)) break;
    const change = buy(player, costs, [["POWER", STAMINA_A_GRADE]]);
    player.send(Object.assign(change, { z7z8Str: enumInvZ7Z8Str.floatingText }));
    data.shipGrade++;
  }
  if (data.shipGrade === before) return;
  sync(player, "shipGrade");
  refreshPower(player);
  refreshTasks(player);
}
