/*
 * Handles composing, rebirth and letting go of pets. Composing by hand and with one key both end
 * in `compose`, which takes a list of steps: `chosen` checks a single step against the request,
 * while the quick way plans its own. Materials are consumed and the main pet's `cfgId` is
 * overwritten in place, which is why its id, level and slot survive.
 */
import { enumInvZ7Z8Str, FunctionOpenType, ServerCounter } from "../../../client/message/enums";
import {
  DeputyComposeC2GS,
  DeputyComposeGS2C,
  DeputyDelMSG,
  DeputyRebirthC2GS,
  DeputyRebirthGS2C,
  DeputyUpdateGS2C,
} from "../../../client/message/game/UserDeputyData";
import { breakUpReturns } from "../../../client/src/module/VQPet/rules/breakUp";
import {
  findMaterials,
  NOTHING_TO_COMPOSE,
  REBIRTH_TITLE,
} from "../../../client/src/module/VQPet/rules/compose";
import {
  type Composition,
  planQuickCompose,
} from "../../../client/src/module/VQPet/rules/quickCompose";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import { VQPetRebirthTbl, VQPetTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, pay, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { isInTower } from "../petTower/run";
import {
  bagOf,
  consumePets,
  giveBack,
  levelsAbove,
  ownPet,
  refreshPets,
  sparePets,
  takeFromBag,
} from "./herd";

/** Rising in quality, and the way back. A pet keeps its id, its level and its slot as it rises. */
export function ranks(server: GameServer): void {
  server.onRecord(DeputyComposeC2GS, (player, request) => {
    if (!request.auto) return compose(player, [chosen(player, request)]);
    requireFunction(player, FunctionOpenType.PetQuickConflate, server.now);
    // Pets in the tower are kept out of the plan, since `sparePets` would refuse them as materials
    // when the steps are carried out.
    const bag = bagOf(player).filter((pet) => !isInTower(player, pet));
    const steps = planQuickCompose(lineupPets(player.data), bag);
    if (steps.length === 0) refuse(NOTHING_TO_COMPOSE);
    compose(player, steps);
  });

  server.onRecord(DeputyRebirthC2GS, (player, { depId }) => {
    const pet = ownPet(player, depId);
    const rebirth = VQPetRebirthTbl.getCfgPetId(pet.cfgId) ?? refuse(Refused.ConditionUnmet);
    if (player.data.cLv < REBIRTH_TITLE) refuse(Refused.TitleTooLow);
    player.send(pay(player, rebirth.cost));
    pet.cfgId = rebirth.rebirth_id;
    player.send(DeputyUpdateGS2C.with({ arr: [pet] }));
    player.send(DeputyRebirthGS2C.with({ depId }));
    refreshPets(player);
  });

  server.onRecord(DeputyDelMSG, (player, request) => {
    wholeNumber(request.depIdArr.length, 1);
    const pets = sparePets(player, request.depIdArr);
    // Worked out for every pet before the first one goes, so one that cannot be broken up refuses
    // the whole request with the bag intact.
    const returns = pets.flatMap((pet) => breakUpReturns(pet) ?? refuse(Refused.ConditionUnmet));
    takeFromBag(player, pets);
    player.send(request);
    giveBack(player, levelsAbove(pets), returns, enumInvZ7Z8Str.petReturned);
  });
}

function chosen(
  player: Player,
  { newCfgId, depId, compoundDepId }: DeputyComposeC2GS,
): Composition {
  const main = ownPet(player, depId);
  // The kind asked for must be the one that follows the pet's present kind, so a repeated request
  // no longer fits once the pet has risen.
  if (VQPetTbl.getDeputyCfg(main.cfgId)?.id !== newCfgId) refuse(Refused.Outdated);
  const offered = sparePets(player, compoundDepId, main);
  // Too few materials find no match, and with too many the match is shorter than the offer; both
  // are refused, so nothing surplus is spent.
  if (findMaterials(main, offered)?.length !== offered.length) refuse(Refused.ConditionUnmet);
  return { mainId: depId, newCfgId, materialIds: [...compoundDepId] };
}

function compose(player: Player, steps: Composition[]): void {
  // Pets are looked up by id at each step, as an earlier step may have raised or consumed them.
  for (const { mainId, newCfgId, materialIds } of steps) {
    consumePets(player, sparePets(player, materialIds));
    ownPet(player, mainId).cfgId = newCfgId;
  }
  const raised = new Set(steps.map(({ mainId }) => mainId));
  // A pet may be raised and then spent. If 7 rises from 8, and 9 from 7, the ids are 7, 9 and 8,
  // but only 9 is sent anew.
  player.send(
    DeputyComposeGS2C.with({
      depIdArr: [...new Set([...raised, ...steps.flatMap(({ materialIds }) => materialIds)])],
      newDeputyArr: bagOf(player).filter(({ id }) => raised.has(id)),
      newDeputyPosArr: lineupPets(player.data).filter(({ id }) => raised.has(id)),
    }),
  );
  count(player, ServerCounter.PetsComposed, steps.length);
  refreshPets(player);
}
