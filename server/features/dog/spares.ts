import { enumInvZ7Z8Str } from "../../../client/message/enums";
import { mostOfUse, sparePrice } from "../../../client/src/module/VQDogHouse/rules";
import type { ItemPair } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { deposit, grant } from "../../player";

/** The wheel, boxes and gifts bring the same piece of his home again: his shop takes it. */
export function sellSpares(player: Player): void {
  const { bagData, vq_partner: dog } = player.data;
  if (player.isResident || !dog.isOpenInteract) return;
  for (const { id, num } of [...bagData.itemArr]) {
    const spare = num - mostOfUse(id, dog);
    if (spare <= 0) continue;
    player.send(deposit(player, [[id, spare]]));
    const coins: ItemPair[] = [["WBB", sparePrice(id) * spare]];
    player.send(grant(player, coins, enumInvZ7Z8Str.floatingText));
  }
}
