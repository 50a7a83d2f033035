import {
  GameSocketManager,
  type Granted,
  type Reply,
} from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain } from "../../../message/commands";
import type { eUnionWonderType } from "../../../message/enums";
import type {
  cUnionData,
  cUnionDataList,
  cUnionMember,
  unionUserDataBase,
} from "../../../message/vq/unionData";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import type { VQGuildWonderSkillTbl } from "../../tbl";

/** @standIn The player's guild. */
export class VQGuildMgr {
  static get ins(): VQGuildMgr {
    return single(VQGuildMgr);
  }

  /** Whether the guild's wonder of that kind has reached the level. */
  static checkWonderSkillUnlock(_kind: eUnionWonderType, _level: number): boolean {
    return false;
  }

  static getWonderSkillIcon(_kind: eUnionWonderType, _level: number, _isShown: boolean): string {
    return "";
  }

  inGuild = false;
  /** The player's own member record and his guild's; none outside a guild. */
  selfUserData: unionUserDataBase | null = null;
  selfGuildInfo: cUnionData | null = null;
  /** The last guild that a search has found. */
  findOneGuild: Plain<cUnionDataList> | null = null;

  constructor() {
    GameSocketManager.ins
      .onGranted(eCmdType.unionUserData, this, this.onMembership)
      .onReply(eCmdType.unionFind, this, this.onGuildFind);
  }

  /** `VQ_GUILD_FIND_RESULT` follows, found or not. */
  findGuild(name: string): void {
    GameSocketManager.ins.send(eCmdType.unionFind, [], [name]);
  }

  /** The guilds by their power on the map. The first one goes into `VQRankCtrl.userArr`. */
  getUnionSLGRank(): void {}

  /** A member of the player's own guild. */
  getGuildMemberData(username: string): cUnionMember | null {
    return this.selfGuildInfo?.members.find((member) => member.username === username) ?? null;
  }

  /** Without an id the player's own guild. `VQ_GET_OWNER_GUILD_INFO` follows; outside a guild nothing. */
  getGuildInfo(_guildId?: string): void {
    if (this.inGuild && this.selfGuildInfo) E.ins.event(EventName.VQ_GET_OWNER_GUILD_INFO);
  }

  /** The first effect of that level of a wonder. */
  getWonderSkillCfg(_kind: eUnionWonderType, _level: number): VQGuildWonderSkillTbl | null {
    return null;
  }

  private onMembership({ value1: [, member, guild] }: Granted<eCmdType.unionUserData>): void {
    this.selfUserData = fromJson(member) ?? null;
    this.selfGuildInfo = fromJson(guild) ?? null;
    this.inGuild = this.selfUserData !== null;
  }

  private onGuildFind({ value1: [, guild] }: Reply<eCmdType.unionFind>): void {
    if (guild) this.findOneGuild = fromJson(guild) ?? null;
    E.ins.event(EventName.VQ_GUILD_FIND_RESULT);
  }
}

declare module "../../game" {
  interface Game {
    VQGuildMgr: typeof VQGuildMgr;
  }
}
game.VQGuildMgr = VQGuildMgr;
