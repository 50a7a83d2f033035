/** A player's account with the tomb, and who has gone down with him. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FIGHT_POSITION_OF_SLOT, formationOf, HERO_ID } from "../../../client/message/lineup";
import { type cTomb, cTombData } from "../../../client/message/vq/playModeData";
import type { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { isUnderWay } from "../../../client/src/module/VQAncientTomb/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import type { Answer, Player } from "../../Player";
import { renewedPet } from "../../players";
import { playerState } from "../../state";
import { seenPart } from "./layers";

export const tombOf = playerState("ancientTomb", () => new cTombData());

export function runText(player: Player) {
  const { tombData } = tombOf(player);
  return tombData.curLayer > 0 ? toJson(seenPart(tombData)) : "";
}

export function tombAnswer(player: Player): Answer<eCmdType.getTombData> {
  const { maxLayer, buyTimes } = tombOf(player);
  return { numbers: [maxLayer, buyTimes], texts: [runText(player)] };
}

/** The run holds copies of the pets, which follow their growth. */
export function followParty(player: Player): void {
  const { tombData: run } = tombOf(player);
  if (!isUnderWay(run)) return;
  for (const [id, copy] of Object.entries(run.petData)) run.petData[id] = renewedPet(player, copy);
  player.push(eCmdType.getTombData, tombAnswer(player));
}

/** He goes on where the other stood, with his wounds. */
export function passPlaceOn(player: Player, leaver: DeputyGS2C, heir: DeputyGS2C): void {
  const { fightList, petData } = tombOf(player).tombData;
  const place = fightList.indexOf(leaver.id);
  if (place < 0 || fightList.includes(heir.id)) return;
  fightList[place] = heir.id;
  delete petData[leaver.id];
  petData[heir.id] = heir.copyOne();
  followParty(player);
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
