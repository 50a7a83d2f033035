import { RewardSendType } from "../../../client/message/enums";
import type { EquipGS2C } from "../../../client/message/game/EquipGS2C";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { scoreBy } from "../../../client/src/module/VQEquip/rules/score";
import type { Player } from "../../Player";

/**
 * Takes the pieces that beat the worn ones out of booked loot, and sends them to be offered.
 * Whoever wears nothing yet is shown the way to his first piece by a guide instead.
 */
export function offerBetterPieces(player: Player, loot: InventoryAddGS2C): void {
  const worn = player.data.equipData.equipPosArr.flatMap(({ equArr }) => equArr);
  const beats = (piece: EquipGS2C) => {
    const scoreOf = scoreBy(player.data, piece.pos);
    return worn.every((old) => old.pos !== piece.pos || scoreOf(piece) > scoreOf(old));
  };
  const equipArr = worn.length > 0 ? loot.equipArr.filter(beats) : [];
  if (equipArr.length === 0) return;
  loot.equipArr = loot.equipArr.filter((piece) => !equipArr.includes(piece));
  const reward_send = RewardSendType.mibao;
  player.send(InventoryAddGS2C.with({ equipArr, reward_send, z7z8Str: loot.z7z8Str }));
}
