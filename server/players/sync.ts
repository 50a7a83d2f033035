import { eCmdType } from "../../client/message/commands";
import type { UserDataGS2C } from "../../client/message/game/UserDataGS2C";
import type { Player } from "../Player";

/**
 * Sends these fields of the record as they stand now. "currency" and "bagData" must not go ahead
 * of a delta that is booked but not yet sent: the client would count it twice.
 */
export function sync(player: Player, ...fields: (keyof UserDataGS2C)[]): void {
  if (!player.connection) return;
  const texts = fields.flatMap((field) => [field, JSON.stringify(player.data[field])]);
  player.pushNamed(eCmdType.userDataChg, "UserDataGS2C", texts);
}
