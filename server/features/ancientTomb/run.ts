/** A player's account with the tomb, and who has gone down with him. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FIGHT_POSITION_OF_SLOT, formationOf, HERO_ID } from "../../../client/message/lineup";
import { type cTomb, cTombData } from "../../../client/message/vq/playModeData";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { seenPart } from "./layers";

export const tombOf = playerState("ancientTomb", () => new cTombData());

export function runText(player: Player) {
  const { tombData } = tombOf(player);
  return tombData.curLayer > 0 ? toJson(seenPart(tombData)) : "";
}

/** For a step that no request has asked for: the end of a fight. */
export function sendRun(player: Player, cell: number): void {
  const { maxLayer, tombData } = tombOf(player);
  player.push(eCmdType.tombEvent, {
    numbers: [maxLayer, cell],
    texts: [toJson(seenPart(tombData)), ""],
  });
}

/** The lineup in the order of a fight, unhurt; an empty position has 0. */
export function partyOf({ data }: Player): Pick<cTomb, "fightList" | "hps" | "petData"> {
  const { idx = [1], deputyId = [HERO_ID] } = formationOf(data.formationData) ?? {};
  const fightList = Array<number>(FIGHT_POSITION_OF_SLOT.size).fill(0);
  for (const [slot, position] of FIGHT_POSITION_OF_SLOT)
    fightList[position - 1] = deputyId[idx.indexOf(slot)] ?? 0;
  const pets = lineupPets(data).filter(({ id }) => fightList.includes(id));
  return {
    fightList,
    hps: fightList.map((id) => (id ? WHOLE : 0)),
    petData: Object.fromEntries(pets.map((pet) => [pet.id, pet.copyOne()])),
  };
}
