/*
 * Carries the levels of a player's guild-master skills: one record pairs a skill with its level,
 * another lists the pairs a player holds, and a third raises one skill and brings its level back.
 */
import { ARRAY, CLASS, fields, MessageBase, type RecordIds, UINT16, UINT32 } from "../messageBase";

export class GuildMasterLevel extends MessageBase {
  static override DES = fields(() => [
    ["guildMasterId", UINT32],
    ["level", UINT16],
  ]);

  guildMasterId = 0;
  level = 0;
}

export class UserGuildMasterData extends MessageBase {
  static override DES = fields(() => [["guildMasterLevelList", ARRAY, [CLASS, GuildMasterLevel]]]);

  guildMasterLevelList: GuildMasterLevel[] = []; // a skill without an entry has level 0
}

export class GuildMasterUpgradeMsg extends MessageBase {
  /**
   * The request and its answer share this record; a request can leave `level` at 0.
   */
  static override DES = fields(() => [
    ["guildMasterId", UINT32],
    ["level", UINT16],
  ]);

  guildMasterId = 0;
  level = 0; // filled in the answer
}

export const GuildMasterMsg: RecordIds = {
  7201: GuildMasterLevel,
  7202: UserGuildMasterData,
  7203: GuildMasterUpgradeMsg,
};
