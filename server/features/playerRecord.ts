/*
 * Sets up a new player, sends him his whole record whenever he enters, and answers requests for
 * creating his role and for the amounts of currencies he names.
 */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType } from "../../client/message/commands";
import { CurrencyUpdateC2GS, InventorySetGS2C } from "../../client/message/game/CurrencyGS2C";
import type { GameServer } from "../GameServer";
import { createRole, sync } from "../players";
import { makeBeginner } from "../players/beginner";
import { Refused, refuse } from "../refuse";

/** A player's beginning, and his record at each login. */
export function playerRecord(server: GameServer): void {
  server.onCreate((player) => makeBeginner(player, server.openedAt));
  server.onEnter((player) => player.send(player.data));

  server.onCommand(eCmdType.userCreate, (player) => {
    // Once `create_time` is set, a repeated request is refused and cannot create the role again.
    if (player.data.create_time > 0) refuse(Refused.Outdated);
    createRole(player, server.now);
    sync(player, "create_time", "createtime", "nicknameGuid");
    return {};
  });

  server.onRecord(CurrencyUpdateC2GS, (player, { keyArr }) => {
    const amounts = new InventorySetGS2C();
    // The keys come from the client. Those that are not the record's own, even inherited names
    // such as "toString", are left out without an error.
    for (const key of keyArr) {
      if (Object.hasOwn(player.data.currency, key))
        amounts.setCurrency(key, stockOf(player.data, key));
    }
    player.send(amounts);
  });

  // Analytics have no reader on a local server.
  server.onCommand(eCmdType.shushu_client, () => {});
}
