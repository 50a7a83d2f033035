/** What pets wore that have left the lineup without an heir: one that comes back puts it on again. */
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType, toJson } from "../../../client/message/commands";
import { GemOpType } from "../../../client/message/enums";
import type { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { DeputyEquipMSG } from "../../../client/message/game/UserDeputyData";
import { openGems } from "../../../client/src/module/VQPet/rules/inheritance";
import { slotOf, suits, WEAR, wear } from "../../../client/src/module/VQPetEquip/rules";
import { wornByPet } from "../../../client/src/module/VQProp/fightProps";
import type { Player } from "../../Player";
import { buy } from "../../player";
import { playerState } from "../../state";
import { allPets } from "./herd";

interface Outfit {
  pieceIds: number[];
  /** Hole by hole. */
  gemIds: number[];
  partnerIds: number[];
}

const outfitsOf = playerState("petOutfits", () => ({
  byPet: {} as Partial<Record<number, Outfit>>,
}));

/** Before he gives it back. Those of pets that are gone go. */
export function noteOutfit(player: Player, leaver: DeputyGS2C): void {
  const state = outfitsOf(player);
  const kept = allPets(player).flatMap(({ id }) => {
    const outfit = state.byPet[id];
    return outfit ? [[id, outfit] as const] : [];
  });
  const own: Outfit = {
    pieceIds: wornByPet(leaver.equipArr.at(0)).map(({ id }) => id),
    gemIds: [...leaver.gemIdArr],
    partnerIds: [...leaver.fIdArr],
  };
  state.byPet = Object.fromEntries([...kept, [leaver.id, own]]);
}

/** As far as it still lies in the bag and helps nobody else. His client does each step after him. */
export function dressAgain(player: Player, pet: DeputyGS2C): void {
  const { byPet } = outfitsOf(player);
  const outfit = byPet[pet.id];
  if (!outfit) return;
  delete byPet[pet.id];
  const { data } = player;

  const bag = data.bagData.depEquArr;
  const pieces = bag.filter((one) => outfit.pieceIds.includes(one.id) && suits(one, pet));
  if (pieces.length > 0) {
    const [slots, ids] = [pieces.map(slotOf), pieces.map(({ id }) => id)];
    slots.forEach((slot, at) => wear(pet, bag, slot, ids[at]));
    player.send(DeputyEquipMSG.with({ type: WEAR, val1: pet.id, val2Arr: slots, val3Arr: ids }));
  }

  const left = new Map(outfit.gemIds.map((id) => [id, id ? stockOf(data, id) : 0]));
  const gemIds = openGems(pet, outfit.gemIds).map((id) => {
    const count = left.get(id) ?? 0;
    left.set(id, count - 1);
    return count > 0 ? id : 0;
  });
  const price = gemIds.filter(Boolean).map((id): [number, number] => [id, 1]);
  if (price.length > 0) {
    pet.gemIdArr = gemIds;
    player.push(eCmdType.gem_put, {
      numbers: [GemOpType.PutOn],
      texts: [toJson({ id: pet.id, gemIdArr: gemIds }), toJson(buy(player, price, [])), ""],
    });
  }

  const isTaken = (id: number) => allPets(player).some(({ fIdArr }) => fIdArr.includes(id));
  const partnerIds = outfit.partnerIds.filter((id) => !isTaken(id));
  if (partnerIds.length > 0) {
    pet.fIdArr = partnerIds;
    player.push(eCmdType.friendToDeputy, { texts: [String(pet.id), toJson(partnerIds)] });
  }
}
