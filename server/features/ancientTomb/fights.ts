/*
 * Sets up the fight against the inhabitant of a tomb cell and carries its outcome back into the
 * run. The checks come first, then both sides are built, with the run's stored health on the
 * player's side. When the fight is settled, the run is looked up afresh, and health, cell and
 * reward are updated from the result. Places in the fighting order tie the two halves together:
 * the team is keyed by them, and so is `hps`.
 */
import { eTeamtype, TombCell } from "../../../client/message/enums";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { HERO_ID } from "../../../client/message/lineup";
import type { cTomb } from "../../../client/message/vq/playModeData";
import { DONE, isReachable, isUnderWay } from "../../../client/src/module/VQAncientTomb/rules";
import { ActorType, IDAllocator } from "../../../client/src/module/combat/logic";
import {
  makeMonstersInitParamsFromGroup,
  makePetInitParams,
  makePlayerInitParams,
} from "../../../client/src/module/combat/world";
import { VQAncientTombBattleTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { healthLeft, onServerFight } from "../fights";
import { layerOf } from "./layers";
import { followParty, sendRun, tombOf } from "./run";

/** Whoever lives in a cell is fought by those who went down, with the wounds that they have. */
export function tombFights(server: GameServer): void {
  onServerFight(server, eTeamtype.tomb, (player, { row: cell }) => {
    const { tombData: run } = tombOf(player);
    if (!isUnderWay(run)) refuse(Refused.Outdated);
    const event = run.event[cell];
    // `temp` is set when a cell is brought to light and names the foe's row, so an inhabitant
    // still hidden cannot be fought.
    if (event?.type !== TombCell.Inhabitant || !event.temp) refuse(Refused.BadRequest);
    if (!isReachable(layerOf(run), run, cell)) refuse(Refused.ConditionUnmet);
    const foe = VQAncientTombBattleTbl.getCfg(event.temp) ?? refuse(Refused.BadRequest);
    followParty(player);
    // One allocator serves the monsters, the hero, the pets and the companions, so that all ids of
    // the fight come from one sequence.
    const ids = new IDAllocator();
    const red = makeMonstersInitParamsFromGroup(ids, foe.monster_group);
    const team = standing(player, run, ids);

    return {
      fight: { red, blue: [[...team.values(), ...companions(player, ids)]] },
      settle({ isWin, isVoid, statistics: [left] }) {
        const { tombData } = tombOf(player);
        // Another run may have begun while this fight was still shown.
        const now = tombData.event[cell];
        // A void fight changes nothing, and neither does one whose run has ended or whose cell no
        // longer holds this foe.
        if (isVoid || tombData.isOver || now?.temp !== foe.id) return;
        tombData.hps = tombData.hps.map((_, at) => healthLeft(left.blue, team.get(at)));
        // A defeat ends the run only if nobody has health left. Otherwise the cell stays undone
        // and the run goes on with the wounds just stored.
        if (isWin) now.status = DONE;
        else if (tombData.hps.every((health) => health <= 0)) tombData.isOver = true;
        sendRun(player, cell);
        return { reward: isWin ? grant(player, times(foe.reward, tombData.rate)) : undefined };
      },
    };
  });
}

/** By place in the fighting order. Who has fallen stays behind. */
function standing(player: Player, run: cTomb, ids: IDAllocator): Map<number, ActorInitParams> {
  const hero = makePlayerInitParams(ids, player.data).find(({ type }) => type === ActorType.Hero);
  const team = new Map<number, ActorInitParams>();
  run.fightList.forEach((id, at) => {
    const health = run.hps[at];
    const pet = run.petData[id];
    // Empty places have 0 health and drop out here too. The others keep their place as key: if the
    // second of three has fallen, the map has 0 and 2, which settling relies on.
    if (health <= 0) return;
    if (id === HERO_ID && hero) team.set(at, { ...hero, pos: at, health });
    else if (pet) {
      // The pet comes from the record kept in the run, not from the player's present list.
      const record = new DeputyGS2C().copydata(pet);
      team.set(at, { ...makePetInitParams(ids, 0, at, record, player.data), health });
    }
  });
  return team;
}

/** The dog and the soul lamp, who are never hurt. */
const companions = (player: Player, ids: IDAllocator): ActorInitParams[] =>
  makePlayerInitParams(ids, player.data).filter(
    ({ type }) => type !== ActorType.Hero && type !== ActorType.Pet,
  );
