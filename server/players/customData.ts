import type { CustomIndexEm } from "../../client/message/enums";
import { ClientSetData } from "../../client/message/game/ClientSetMsg";
import type { Player } from "../Player";
import { playerState } from "../state";

/** What the server keeps for the client, as it goes out at each login. */
export const customDataOf = playerState("customData", () => new ClientSetData());

export function storeCustomText(player: Player, index: CustomIndexEm, text: string): void {
  const { v1 } = customDataOf(player);
  while (v1.length < index) v1.push("");
  v1[index] = text;
}

/** For sample players and tests: the game itself leaves these texts to the client. */
export function setCustomData(
  player: Player,
  index: CustomIndexEm,
  key: string,
  value: unknown,
): void {
  const values: object = JSON.parse(customDataOf(player).v1[index] || "{}");
  storeCustomText(player, index, JSON.stringify({ ...values, [key]: value }));
}
