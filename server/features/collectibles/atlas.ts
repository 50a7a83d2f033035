import { enumInvZ7Z8Str } from "../../../client/message/enums";
import { meetPieces } from "../../../client/src/module/VQCollection/rules";
import type { Player } from "../../Player";
import { grant } from "../../players";

/** Writes what the player has seen into the atlas, and pays for each kind that is new: the atlas tells it. */
export function fillAtlas(player: Player): void {
  const { bagData, collectionUserData } = player.data;
  const gifts = meetPieces(collectionUserData.libraryData, bagData.collectionArr);
  if (!gifts) return;
  if (gifts.length > 0) player.send(grant(player, gifts, enumInvZ7Z8Str.noPopSettlement));
  player.send(collectionUserData.libraryData);
}
