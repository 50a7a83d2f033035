import type { ActorInitParams } from "../../../../message/fight/actorParams";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import { VQMainLevelTbl, VQMonsterGroupTbl } from "../../../tbl";
import { makeMonstersInitParamsFromGroup } from "../combat-player/monsterParams";
import { makePlayerInitParams } from "../combat-player/playerParams";
import { type Combat, IDAllocator, initPVESupOn, TITLE_SUPPRESSION_BP } from "../logic";
import { createCombatOf } from "./units";

/** A combat before its first turn, with the records that its units were made of. */
export interface Fight {
  combat: Combat;
  red: ActorInitParams[];
  blue: ActorInitParams[];
}

/** A player against the monsters of a main level: the same on the server and in the client. */
export function createLevelFight(levelID: number, player: SharedUserData, seed: number): Fight {
  const level = VQMainLevelTbl.getCfg(levelID);
  const group = level && VQMonsterGroupTbl.getCfg(level.monsterGroup);
  if (!group) throw new Error(`main level ${levelID} has no row, or no monster group`);
  const ids = new IDAllocator();
  const red = makeMonstersInitParamsFromGroup(ids, level.monsterGroup);
  const blue = makePlayerInitParams(ids, player);
  const combat = createCombatOf(red, blue, seed);
  initPVESupOn(combat, player.combatPower, level, player.cLv, TITLE_SUPPRESSION_BP, group);
  return { combat, red, blue };
}
