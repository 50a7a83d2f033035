import { ServerCounter } from "../../../client/message/enums";
import {
  DeputyDelAndUpgradeC2GS,
  DeputyLevelUpC2GS,
  DeputyLevelUpGS2C,
  DeputyUpdateGS2C,
} from "../../../client/message/game/UserDeputyData";
import { levelRefusal } from "../../../client/src/module/VQPet/rules/levels";
import { conversionOf, levelCost } from "../../../client/src/module/VQPet/rules/conversion";
import { gemsGivenBack, openGems } from "../../../client/src/module/VQPet/rules/inheritance";
import type { GameServer } from "../../GameServer";
import { count, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { giveBack, levelsAbove, ownPet, refreshPets } from "./herd";

/** Gaining levels, and giving them up. */
export function levels(server: GameServer): void {
  server.onRecord(DeputyLevelUpC2GS, (player, { depId, curLv, count: steps }) => {
    const pet = ownPet(player, depId);
    // A second tap on the same step must not pay for the next one.
    if (pet.lv !== curLv) refuse(Refused.Outdated);
    const lv = pet.lv + wholeNumber(steps, 1);
    const refusal = levelRefusal(pet, lv, player.data.shipGrade);
    if (refusal) refuse(refusal);

    player.send(pay(player, levelCost(pet.cfgId, pet.lv, lv)));
    pet.lv = lv;
    player.send(DeputyLevelUpGS2C.with({ depId, curLv: lv }));
    count(player, ServerCounter.PetLevels, steps);
    refreshPets(player);
  });

  // The first pet starts over. What it has cost raises the second, if there is one; the rest comes back.
  server.onRecord(DeputyDelAndUpgradeC2GS, (player, { depIdArr: ids }) => {
    wholeNumber(ids.length, 1, 2);
    const pets = ids.map((id) => ownPet(player, id));
    const [giver, taker] = [pets[0], pets.at(1)];
    if (giver.lv <= 1 || giver === taker) refuse(Refused.BadRequest);
    let left = levelCost(giver.cfgId, 1, giver.lv);
    let lost = levelsAbove([giver]);
    if (taker) {
      const converted = conversionOf(giver, taker, player.data.shipGrade);
      if (converted.lv === taker.lv) refuse(Refused.ConditionUnmet);
      lost -= converted.lv - taker.lv;
      ({ lv: taker.lv, left } = converted);
    }
    giver.lv = 1;
    // Holes that have closed give up their gems.
    left = [...left, ...gemsGivenBack(giver)];
    giver.gemIdArr = openGems(giver, giver.gemIdArr);
    player.send(DeputyUpdateGS2C.with({ arr: pets }));
    giveBack(player, lost, left, "");
    refreshPets(player);
  });
}
