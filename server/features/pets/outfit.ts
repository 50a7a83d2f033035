/*
 * Answers two requests about pet equipment: one lists the pieces that wait for pets which may soon
 * be back, the other changes what a pet of the lineup wears. A change is checked in full before
 * the first piece moves, so a refusal leaves pet and bag untouched. Then the request itself goes
 * back as the answer, and the pets' strength is refreshed.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { DeputyEquipMSG } from "../../../client/message/game/UserDeputyData";
import { SLOTS, slotOf, suits, WEAR, wear } from "../../../client/src/module/VQPetEquip/rules";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import type { GameServer } from "../../GameServer";
import { Refused, refuse } from "../../refuse";
import { ownPet, refreshPets } from "./herd";
import { waitingPieces } from "./oldOutfits";

/** Putting equipment on the pets of the lineup, and taking it off. */
export function outfit(server: GameServer): void {
  server.onCommand(eCmdType.petOutfits, (player) => ({ texts: [toJson(waitingPieces(player))] }));

  server.onRecord(DeputyEquipMSG, (player, request) => {
    const { type, val1: petId, val2Arr: slots, val3Arr: pieceIds } = request;
    const isWhole =
      slots.length > 0 && slots.length === pieceIds.length && new Set(slots).size === slots.length;
    if (type !== WEAR || !isWhole || !slots.every((slot) => SLOTS.includes(slot)))
      refuse(Refused.BadRequest);
    const pet = ownPet(player, petId);
    if (!lineupPets(player.data).includes(pet)) refuse("上阵的灵兽才能穿装备");
    const bag = player.data.bagData.depEquArr;
    pieceIds.forEach((pieceId, at) => {
      // An id of 0 names no piece, so there is nothing to look up or match; the slot still goes to
      // `wear` below.
      if (pieceId === 0) return;
      const piece = bag.find(({ id }) => id === pieceId) ?? refuse(Refused.NoSuchEquip);
      if (slotOf(piece) !== slots[at] || !suits(piece, pet)) refuse(Refused.BadRequest);
    });

    slots.forEach((slot, at) => wear(pet, bag, slot, pieceIds[at]));
    player.send(request);
    refreshPets(player);
  });
}
