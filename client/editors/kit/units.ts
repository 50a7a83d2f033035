/** Whatever can stand on the board, by its id. 1 is the player's hero. */
import { ActorType } from "../../message/enums";
import type { DeputyGS2C } from "../../message/game/DeputyGS2C";
import { DC } from "../../src/manager/DataCenter";
import { VQHQ2Tbl, VQMonsterTbl, VQNPCPartnerTbl, VQPetTbl } from "../../src/tbl";

export const HERO_UNIT = 1;
/** Ids below it are named as the hero is. */
const FIRST_OTHER = 3;

export interface UnitID {
  id: number;
}

/** Takes the markup in square brackets out of a name. */
export function stripSquares(text: string): string {
  return text.replace(/\[[^\]]*\]/g, "");
}

export function getUnitName({ id }: UnitID): string {
  if (id === 0) return "空";
  if (id < FIRST_OTHER) return "英雄";
  const monster = VQMonsterTbl.getCfg(id);
  return (
    VQPetTbl.getCfg(id)?.name ??
    (monster && stripSquares(monster.name)) ??
    VQHQ2Tbl.getCfg(id)?.name ??
    VQNPCPartnerTbl.getCfg(id)?.name ??
    "未知"
  );
}

export function getActorType({ id }: UnitID): ActorType | undefined {
  if (id === HERO_UNIT) return ActorType.Hero;
  if (VQPetTbl.getCfg(id)) return ActorType.Pet;
  if (VQMonsterTbl.getCfg(id)) return ActorType.Monster;
  if (VQHQ2Tbl.getCfg(id)) return ActorType.Ghost;
  return VQNPCPartnerTbl.getCfg(id) && ActorType.NPC;
}

/** Of that kind: the one in the lineup, else one in the bag. */
export function findOwnPet(id: number): DeputyGS2C | undefined {
  const isAlike = (one: DeputyGS2C | null) => one?.cfgId === id;
  const { deputyArr } = DC.selfVo.bagData.deputyBagData;
  return DC.getFormationForFight().find(isAlike) ?? deputyArr.find(isAlike);
}
