/*
 * Holds the beast's state and derives its strength from it. The beast's record comes from beastOf,
 * while stage, worn skin and skill list sit in the player's dogzMsg. regrow reads both and writes
 * back attributes, skills and power, so it has to run after a change to either.
 */
import { type DogzData, eCmdType, type Json, toJson } from "../../../client/message/commands";
import { GrowthLine } from "../../../client/message/enums";
import { newDogzData } from "../../../client/src/manager/DataCenter/rules/beast";
import {
  attributesOf,
  skillsOf,
} from "../../../client/src/module/VQMythicalAnimals/rules/abilities";
import { arr2Prop } from "../../../client/src/module/VQProp/attributes";
import { setLineProps } from "../../../client/src/module/VQProp/growthLines";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { refreshPower, sync } from "../../players";
import { Refused, refuse } from "../../refuse";

export const beastOf = playerState("beast", newDogzData);

/**
 * Stage 0 means the beast still sleeps, and the request is refused.
 */
export function wokenBeastOf(player: Player): DogzData {
  return player.data.dogzMsg.stage > 0 ? beastOf(player) : refuse(Refused.NotOpen);
}

/** Works out attributes, skills and the player's power after a change, and gives the reply's texts. */
export function regrow(player: Player): { prop: Json<DogzData["prop"]>; skill: Json<number[]> } {
  const { dogzMsg } = player.data;
  const beast = beastOf(player);
  const attributes = attributesOf(dogzMsg, beast);
  beast.prop = arr2Prop(attributes);
  dogzMsg.skill = skillsOf(dogzMsg, beast);
  // The same attributes go to the beast for the client and to the player's growth line, and power
  // is refreshed after both are written.
  setLineProps(GrowthLine.MythicalAnimal, player.data, attributes);
  refreshPower(player);
  return { prop: toJson(beast.prop), skill: toJson(dogzMsg.skill) };
}

/** For a player who is set up rather than played. */
export function raiseBeastTo(player: Player, stage: number): void {
  // Stage and level are set before regrow, which works from them; the client is told last.
  player.data.dogzMsg.stage = stage;
  beastOf(player).stagelevel = 0;
  regrow(player);
  sync(player, "dogzMsg");
  sendBeast(player);
}

/**
 * Sends the whole beast record, both on entering and after raiseBeastTo.
 */
export function sendBeast(player: Player): void {
  player.push(eCmdType.dogzInfo, { texts: [toJson(beastOf(player))] });
}
