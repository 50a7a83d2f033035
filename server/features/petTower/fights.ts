/*
 * Starts the tower's fights and writes their outcome back into the player's run. The request is
 * checked against the run, both sides are built with the health they have left, and `settle` later
 * turns the result into a cleared storey or into stored wounds. Between the two the run may have
 * ended or changed its lineup, so `settle` compares what the closure remembers with the run as it
 * then stands.
 */
import { eTeamtype, FunctionOpenType } from "../../../client/message/enums";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { IDAllocator } from "../../../client/src/module/combat/logic";
import {
  makeMonstersInitParamsFromGroup,
  makePetInitParams,
} from "../../../client/src/module/combat/world";
import {
  pendingStoreys,
  wayOf,
  whyNoFight,
  whyNoLineup,
} from "../../../client/src/module/VQPetTower/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { PetTowerTbl } from "../../../client/src/tbl";
import { daysBetween } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { requireFunction } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { healthLeft, onServerFight } from "../fights";
import {
  clearLate,
  clearStorey,
  fightingProps,
  followPets,
  refreshProps,
  runOf,
  sendTower,
  towerOf,
} from "./run";

/** The pets fight alone. Both sides keep their wounds, but for monsters of a way that is given up. */
export function towerFights(server: GameServer): void {
  onServerFight(server, eTeamtype.petTower, (player, { row, args: [way, leaderId] }) => {
    requireFunction(player, FunctionOpenType.PetTower, server.now);
    const { layer, pets, guankaID, MonHp, selCards } = towerOf(player);
    const storey = PetTowerTbl.getCfg(row);
    // Only the storey where the run now stands can be fought, so a request for one already cleared
    // is refused.
    if (!storey || row !== layer) refuse(Refused.Outdated);
    const { group } = wayOf(storey, way) ?? refuse(Refused.BadRequest);
    if (pendingStoreys({ selCards }).length > 0) refuse("请先挑选宝物");
    refuseIf(whyNoLineup(pets));

    // Renews the copies inside the same array. `settle` recognises the run by that array's
    // identity, so replacing it here would make every result look outdated.
    followPets(player);
    const begunAt = server.now;
    const ids = new IDAllocator();
    // Stored wounds count only for the group they were dealt to; another way starts whole. With
    // `MonHp` at 10000, 0, 4000, the monster at position 1 is left out and the one at position 2
    // enters at 4000.
    const red = makeMonstersInitParamsFromGroup(ids, group)
      .map((unit) => ({ ...unit, health: group === guankaID ? MonHp[unit.pos] : WHOLE }))
      .filter(({ health }) => health > 0);
    const blue = standingPets(player, ids, leaderId);
    refuseIf(whyNoFight(blue.size));

    return {
      fight: {
        red,
        blue: [[...blue.values()]],
        rules: (combat) => void (combat.roundMax = storey.battleround),
      },
      settle({ isWin, isVoid, statistics: [left] }) {
        if (isVoid) return;
        // The tower object is read through `run` again, because the end of a day puts a new one in
        // its place.
        const run = runOf(player);
        // Won over midnight, it has still cleared its storey.
        if (daysBetween(begunAt, server.now) > 0)
          return isWin ? { reward: clearLate(player, storey) } : undefined;
        // Another lineup has made it the fight of a run that is no more.
        if (run.tower.pets !== pets) return;
        // Goes back to lineup slots, whatever order the pets fought in. A pet that had already
        // fallen has no entry in `blue`.
        const health = pets.map((_, slot) => healthLeft(left.blue, blue.get(slot)));
        // Set before `clearStorey`, which sends the tower to the player.
        run.tower.oldGuankaID = isWin ? group : run.tower.oldGuankaID;
        if (isWin) return { reward: clearStorey(player, health) };
        const monsterAt = (pos: number) => red.find((unit) => unit.pos === pos);
        const wounds = MonHp.map((_, pos) => healthLeft(left.red, monsterAt(pos)));
        // A defeat also opens the run, which closes the lineup to changes.
        run.tower.start = true;
        // Whoever leaves a fight that he would have won finds the monsters as they were.
        if (Math.max(...wounds) > 0) Object.assign(run.tower, { guankaID: group, MonHp: wounds });
        run.health = health;
        refreshProps(player);
        sendTower(player);
      },
    };
  });
}

/** By lineup slot. They close ranks from the middle of the front, where the leader stands. */
function standingPets(player: Player, ids: IDAllocator, leaderId: number) {
  const { tower, health } = runOf(player);
  const leads = (slot: number) => Number(tower.pets[slot].id === leaderId);
  // The sort is stable, so the others keep their order behind the leader. With slots 0 to 3, slot
  // 1 fallen and the leader in slot 3, the order is 3, 0, 2. A leader who has fallen is filtered
  // out first.
  const slots = [...tower.pets.keys()]
    .filter((slot) => health[slot] > 0)
    .sort((a, b) => leads(b) - leads(a));
  return new Map(
    slots.map((slot, pos): [number, ActorInitParams] => {
      const pet = new DeputyGS2C().copydata(tower.pets[slot]);
      const unit = makePetInitParams(ids, 0, pos, pet, player.data);
      // Keyed by slot, so that `settle` can find each pet's unit again. The props that include the
      // held cards replace those of the plain unit.
      return [slot, { ...unit, props: fightingProps(player, pet), health: health[slot] }];
    }),
  );
}
