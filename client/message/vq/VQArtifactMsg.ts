import type { ArtifactType } from "../enums";
import { ItemGS2C } from "../game/ItemGS2C";
import { OneArtifactData } from "../game/OneArtifactData";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  JSON_TEXT,
  MessageBase,
  OBJECT,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

export class ArtifactSuitData {
  id = 0;
  effect = 0; // 1 once all members are collected
  isAwakening = false;
  starArr: number[] = []; // star effects activated
  hasTakenReward = false;
}

/** The player's artifacts. */
export class ArtifactUserData extends MessageBase {
  static override DES = fields(() => [
    ["artifactArr", OBJECT, { type: CLASS, des: OneArtifactData }],
    ["skillDic", OBJECT, { type: UINT8 }],
    ["suitDic", OBJECT, { type: JSON_TEXT }],
  ]);

  artifactArr: Record<string, OneArtifactData> = {}; // by id: whatever has an entry is owned
  skillDic: Record<string, number> = {}; // levels by skill row
  suitDic: Record<string, ArtifactSuitData> = {};
}

/** Levels up every artifact of one kind and region. */
export class VQ_ArtifactLevelupAllC2GS extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT32],
    ["region", UINT32],
  ]);

  type: ArtifactType | 0 = 0;
  region = 0; // from 1
}

export class VQ_ArtifactLevelupAllGS2C extends MessageBase {
  static override DES = fields(() => [["artifactArr", ARRAY, [UINT32]]]);

  artifactArr: number[] = []; // the artifacts that rose
}

/** Travels as the JSON text of `artifactStarLevelup`. */
export class VQ_ArtifactLevelup_Msg extends MessageBase {
  static override DES = fields(() => [
    ["artifactId", UINT32],
    ["isLevelup", BOOLEAN],
    ["isAuto", BOOLEAN],
    ["level", UINT16],
    ["itemArr", ARRAY, [CLASS, ItemGS2C]],
  ]);

  artifactId = 0;
  isLevelup = false; // false raises the star
  isAuto = false;
  level = 0; // the level or star held now
  itemArr: ItemGS2C[] = [];
}

export class VQ_ArtifactAwakening_Msg extends MessageBase {
  static override DES = fields(() => [
    ["artifactId", UINT32],
    ["itemArr", ARRAY, [CLASS, ItemGS2C]],
  ]);

  artifactId = 0;
  itemArr: ItemGS2C[] = []; // the items spent
}

/** Activates or raises an artifact skill. */
export class VQ_ArtifactSkill_Msg extends MessageBase {
  static override DES = fields(() => [
    ["skillId", UINT32],
    ["curLv", UINT8],
  ]);

  skillId = 0;
  curLv = 0; // asked with the level held, answered with the new one
}

export class ArtifactSuitRewardTakenC2GS extends MessageBase {
  static override DES = fields(() => [
    ["suitId", UINT32],
    ["artifactId", UINT32],
  ]);

  suitId = 0;
  artifactId = 0; // for suits that reward each member, else 0
}

export class ArtifactSuitRewardTakenGS2C extends MessageBase {
  static override DES = fields(() => [
    ["suitId", UINT32],
    ["artifactId", UINT32],
  ]);

  suitId = 0;
  artifactId = 0;
}

export class VQ_ArtifactInFightC2GS extends MessageBase {
  static override DES = fields(() => [["artifactIdArr", ARRAY, [UINT32]]]);

  artifactIdArr: number[] = []; // an empty list withdraws them
}

export const VQArtifactMsg: RecordIds = {
  7401: OneArtifactData,
  7402: ArtifactUserData,
  7403: VQ_ArtifactLevelupAllC2GS,
  7404: VQ_ArtifactLevelupAllGS2C,
  7405: VQ_ArtifactLevelup_Msg,
  7406: VQ_ArtifactAwakening_Msg,
  7407: VQ_ArtifactSkill_Msg,
  7408: ArtifactSuitRewardTakenC2GS,
  7409: ArtifactSuitRewardTakenGS2C,
  7410: VQ_ArtifactInFightC2GS,
};
