/** What pets had that have left the lineup: one that comes back puts on again what its heir has not kept. */
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType, toJson } from "../../../client/message/commands";
import { GemOpType, ServerCounter } from "../../../client/message/enums";
import type { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { DeputyEquipMSG, DeputyLevelUpGS2C } from "../../../client/message/game/UserDeputyData";
import { levelCost, reachableLevel } from "../../../client/src/module/VQPet/rules/conversion";
import { openGems } from "../../../client/src/module/VQPet/rules/inheritance";
import { slotOf, suits, WEAR, wear, wornIn } from "../../../client/src/module/VQPetEquip/rules";
import { wornByPet } from "../../../client/src/module/VQProp/fightProps";
import { SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import type { Player } from "../../Player";
import { buy, count, pay } from "../../players";
import { playerState } from "../../state";
import { allPets, bagOf } from "./herd";

/** A pet that stays away longer has been replaced for good. */
const BACK_WITHIN = SECONDS_PER_WEEK;

interface Outfit {
  /** Outfits of before have no time. */
  leftAt?: number;
  pieceIds: number[];
  /** Hole by hole. */
  gemIds: number[];
  partnerIds: number[];
  /** The levels that its heir could not hold, which were paid back. */
  paidBack?: { from: number; to: number };
}

const outfitsOf = playerState("petOutfits", () => ({
  byPet: {} as Partial<Record<number, Outfit>>,
}));

/** Before he gives it back, or away. Those of pets that are gone go. */
export function noteOutfit(player: Player, leaver: DeputyGS2C): void {
  const state = outfitsOf(player);
  const kept = allPets(player).flatMap(({ id }) => {
    const outfit = state.byPet[id];
    return outfit ? [[id, outfit] as const] : [];
  });
  const own: Outfit = {
    leftAt: player.server.now,
    pieceIds: wornByPet(leaver.equipArr.at(0)).map(({ id }) => id),
    gemIds: [...leaver.gemIdArr],
    partnerIds: [...leaver.fIdArr],
  };
  state.byPet = Object.fromEntries([...kept, [leaver.id, own]]);
}

/** After `noteOutfit`. */
export function notePaidBack(player: Player, { id }: DeputyGS2C, from: number, to: number): void {
  Object.assign(outfitsOf(player).byPet[id] ?? {}, { paidBack: { from, to } });
}

/** The pieces of the bag that wait for a pet which may soon be back. */
export function waitingPieces(player: Player): number[] {
  const { byPet } = outfitsOf(player);
  return bagOf(player).flatMap(({ id }) => {
    const outfit = byPet[id];
    return outfit && isRecent(player, outfit) ? outfit.pieceIds : [];
  });
}

/**
 * As far as it still lies in the bag and helps nobody else, beside what it has inherited. His client does
 * each step after him.
 */
export function dressAgain(player: Player, pet: DeputyGS2C): void {
  const { byPet } = outfitsOf(player);
  const outfit = byPet[pet.id];
  if (!outfit) return;
  delete byPet[pet.id];
  if (isRecent(player, outfit)) climbBack(player, pet, outfit);
  const { data } = player;

  const bag = data.bagData.depEquArr;
  const pieces = bag.filter(
    (one) => outfit.pieceIds.includes(one.id) && suits(one, pet) && !wornIn(pet, slotOf(one)),
  );
  if (pieces.length > 0) {
    const [slots, ids] = [pieces.map(slotOf), pieces.map(({ id }) => id)];
    slots.forEach((slot, at) => wear(pet, bag, slot, ids[at]));
    player.send(DeputyEquipMSG.with({ type: WEAR, val1: pet.id, val2Arr: slots, val3Arr: ids }));
  }

  const left = new Map(outfit.gemIds.map((id) => [id, id ? stockOf(data, id) : 0]));
  const added = openGems(pet, outfit.gemIds).map((id, hole) => {
    const stock = left.get(id) ?? 0;
    if (pet.gemIdArr[hole] || stock === 0) return 0;
    left.set(id, stock - 1);
    return id;
  });
  const price = added.filter(Boolean).map((id): [number, number] => [id, 1]);
  if (price.length > 0) {
    added.forEach((id, hole) => (pet.gemIdArr[hole] = id || (pet.gemIdArr[hole] ?? 0)));
    player.push(eCmdType.gem_put, {
      numbers: [GemOpType.PutOn],
      texts: [toJson({ id: pet.id, gemIdArr: pet.gemIdArr }), toJson(buy(player, price, [])), ""],
    });
  }

  const isTaken = (id: number) => allPets(player).some(({ fIdArr }) => fIdArr.includes(id));
  const partnerIds = outfit.partnerIds.filter((id) => !isTaken(id));
  if (partnerIds.length > 0 && pet.fIdArr.length === 0) {
    pet.fIdArr = partnerIds;
    player.push(eCmdType.friendToDeputy, { texts: [String(pet.id), toJson(partnerIds)] });
  }
}

/** For what was paid back then. Levels that have gone elsewhere since are not bought anew. */
function climbBack(player: Player, pet: DeputyGS2C, { paidBack }: Outfit): void {
  if (!paidBack || pet.lv < paidBack.from) return;
  const { data } = player;
  const reachable = reachableLevel(pet, data.shipGrade, (key) => stockOf(data, key));
  const lv = Math.min(paidBack.to, reachable);
  if (lv <= pet.lv) return;
  player.send(pay(player, levelCost(pet.cfgId, pet.lv, lv)));
  count(player, ServerCounter.PetLevels, lv - pet.lv);
  pet.lv = lv;
  player.send(DeputyLevelUpGS2C.with({ depId: pet.id, curLv: lv }));
}

const isRecent = (player: Player, { leftAt = 0 }: Outfit): boolean =>
  player.server.now - leftAt < BACK_WITHIN;
