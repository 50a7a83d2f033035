/** The layouts of the fight replies. */
import type { FightResult } from "../../../../message/commands";
import type { eTeamtype, FightEndCode } from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";

/** A generic reply, whichever command it answers. */
export interface Envelope {
  value1: readonly (string | undefined)[];
  value2: readonly (number | undefined)[];
}

/** An `endCode` of 0 opens the fight or brings it computed anew; any other closes it. */
export interface FightReply {
  ok: number;
  type: eTeamtype | 0;
  cfgID: number;
  endCode: FightEndCode | 0;
  isWin: number;
  fightID: number;
  err: string;
  fightResultStr: string;
  rewardStr: string;
}

export function decodeFightMainLevel({ value1, value2 }: Envelope): FightReply {
  const [ok = 0, type = 0, cfgID = 0, endCode = 0, isWin = 0] = value2;
  const [err = "", fightResultStr = "", rewardStr = ""] = value1;
  return { ok, type, cfgID, endCode, isWin, fightID: 0, err, fightResultStr, rewardStr };
}

export { decodeFightMainLevel as decodeFightMainTower };

export function decodeFightMainBoss(reply: Envelope): FightReply & { exploreEvtId: number } {
  const msg = decodeRewardFirst(reply);
  return { ...msg, exploreEvtId: msg.cfgID, fightID: reply.value2[5] ?? 0 };
}

export function decodeFightSquareBoss(reply: Envelope): FightReply & { guid: string } {
  return { ...decodeFightMainLevel(reply), guid: reply.value1[3] ?? "" };
}

export function decodeFightMonsterReward(reply: Envelope): FightReply & { monsterDataStr: string } {
  return { ...decodeRewardFirst(reply), monsterDataStr: reply.value1[2] ?? "" };
}

export function parseFightResult({ fightResultStr }: FightReply): FightResult {
  return JSON.parse(fightResultStr);
}

/** Nothing for a fight that has paid nothing. */
export function parseReward(rewardStr: string): InventoryAddGS2C | undefined {
  return rewardStr ? new InventoryAddGS2C().copydata(JSON.parse(rewardStr)) : undefined;
}

/** Books the reward, and shows nothing. */
export function applyReward(rewardStr: string): InventoryAddGS2C | undefined {
  const reward = parseReward(rewardStr);
  DC.addInventoryToC(reward);
  if (reward) game.VQPetEquipCompareCtr?.ins.addEquipData(reward);
  return reward;
}

/** One slot holds the fight while it runs, and the reward at its end. */
function decodeRewardFirst(reply: Envelope): FightReply {
  const msg = decodeFightMainLevel(reply);
  return msg.endCode
    ? { ...msg, fightResultStr: "", rewardStr: msg.fightResultStr }
    : { ...msg, rewardStr: "" };
}
