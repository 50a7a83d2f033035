import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type TeamMate } from "../../../message/commands";
import { eTeamtype } from "../../../message/enums";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQGuildForbiddenLandBossTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import type { GuildWorldPart } from "../VQGuildWorld/mgr/GuildWorldPart";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { attemptsADay, isLandOpen, LAND_GATE, TEAM_SIZE, WHOLE_BAR } from "./rules";

/** The boss behind the gate of the forbidden land, and the player's team for him. */
export class VQGuildForbiddenLandMgr implements GuildWorldPart {
  static get ins(): VQGuildForbiddenLandMgr {
    return single(VQGuildForbiddenLandMgr);
  }

  /** The group of bosses that the guild faces, and the row of the one who is there. */
  flGroup = 0;
  flCfgId = 0;
  /** What is left of each bar of his life, in ten-thousandths; the first is the last to go. */
  flHpArr: number[] = [];
  /** Used today. */
  attempts = 0;
  /** What the player has done this week. */
  weekHarm = 0;
  /** Without the player. */
  mates: TeamMate[] = [];
  /** Whom he may take along; nothing until his guild's are known. */
  candidates: TeamMate[] | undefined;

  constructor() {
    VQGuildSLGDataMgr.ins.join(this);
    // At a login the guild is known before what the player has opened.
    E.ins.on(EventName.FUNCTION_OPEN_INITED, this, this.sendFLInfo);
    GSMIns.onGranted(eCmdType.unionForbiddenLandBossInfo, this, this.onForbiddenLandBossInfo)
      .onGranted(eCmdType.unionForbiddenLandUserInfo, this, ({ value2 }) => {
        [, this.attempts, this.weekHarm] = value2;
        this.changed();
      })
      .onGranted(eCmdType.teamList, this, ({ value1, value2 }) => {
        if (value2[1] !== eTeamtype.forbiddenLand) return;
        this.candidates = fromJson(value1[1]);
        this.changed();
      })
      .onGranted(eCmdType.teamSelect, this, ({ value1, value2 }) => {
        if (value2[1] !== eTeamtype.forbiddenLand) return;
        this.mates = fromJson(value1[2]);
        this.changed();
      });
  }

  /** Whether the boss can be fought at a time, by default now. */
  static checkFLFight(sec?: number): boolean {
    return isLandOpen(Number.isFinite(sec) ? Number(sec) : ServerTime.serverTime);
  }

  get row(): VQGuildForbiddenLandBossTbl | undefined {
    return VQGuildForbiddenLandBossTbl.getCfg(this.flCfgId);
  }

  get attemptsLeft(): number {
    return Math.max(0, attemptsADay() - this.attempts);
  }

  /** The bars that are not empty, and what is left of the one that is hit now. */
  get life(): { bars: number; left: number } {
    const bars = this.flHpArr.filter((bar) => bar > 0);
    return { bars: bars.length, left: (bars.at(-1) ?? 0) / WHOLE_BAR };
  }

  /** Not while he rests. */
  sendFLInfo(): void {
    const isOpen = VQGuildMgr.ins.inGuild && VQFunctionOpenMgr.ins.isOpen(LAND_GATE);
    if (isOpen && VQGuildForbiddenLandMgr.checkFLFight())
      ask(this, eCmdType.unionForbiddenLandBossInfo, { quiet: true, parallel: true });
  }

  askCandidates(): void {
    GSMIns.send(eCmdType.teamList, [eTeamtype.forbiddenLand]);
  }

  choose({ username }: TeamMate, isRemoved: boolean): void {
    const value: [eTeamtype, number, number] = [eTeamtype.forbiddenLand, Number(isRemoved), 0];
    const wasReady = this.isTeamReady;
    // The two before him have filled the team: its list closes, and that tells all.
    const onFailed = (error?: string) =>
      error && (wasReady || !this.isTeamReady) && DC.showErr(error);
    ask(this, eCmdType.teamSelect, { value, strvalue: [username], quiet: true, onFailed });
  }

  get isTeamReady(): boolean {
    return this.mates.length === TEAM_SIZE - 1;
  }

  request(): void {
    this.sendFLInfo();
  }

  clear(): void {
    this.flGroup = this.flCfgId = this.attempts = this.weekHarm = 0;
    this.flHpArr = [];
    this.mates = [];
    this.candidates = undefined;
    this.changed();
  }

  private onForbiddenLandBossInfo({
    value1,
    value2,
  }: Granted<eCmdType.unionForbiddenLandBossInfo>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    [, this.flGroup, this.flCfgId] = value2;
    if (value1[1]) this.flHpArr = fromJson(value1[1]);
    this.changed();
  }

  private changed(): void {
    E.ins.event(EventName.VQ_GUILD_FORBIDDEN_LAND_BOSS_INFO);
  }
}
