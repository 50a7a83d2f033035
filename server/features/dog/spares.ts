import { mostOfUse, sparePrice } from "../../../client/src/module/VQDogHouse/rules";
import type { Player } from "../../Player";
import { turnInto } from "../../players";

/** The wheel, boxes and gifts bring the same piece of his home again: his shop takes it. */
export function sellSpares(player: Player): void {
  const { bagData, vq_partner: dog } = player.data;
  if (player.isResident || !dog.isOpenInteract) return;
  for (const { id, num } of [...bagData.itemArr]) {
    const spare = num - mostOfUse(id, dog);
    if (spare <= 0) continue;
    player.send(turnInto(player, id, spare, [["WBB", sparePrice(id) * spare]]));
  }
}
