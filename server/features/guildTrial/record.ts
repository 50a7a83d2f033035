/** Each player's way through the round: his talks with the examiner, the vault, and his charges. */
import {
  type DoorRewards,
  eCmdType,
  type QinlingTrialInfo,
  toJson,
} from "../../../client/message/commands";
import { FunctionOpenType, QinLingItemCode } from "../../../client/message/enums";
import type { cQinlingTrialHelpLog } from "../../../client/message/vq/teamData";
import {
  doorLife,
  phaseOf,
  roundOf,
  trialWeek,
  vaultDays,
  whyNoTrial,
  whyNoVault,
} from "../../../client/src/module/VQQinLing/rules";
import { VQQinLingSettingTbl as Settings } from "../../../client/src/tbl";
import { dayStart } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { requireFunction } from "../../players";
import { refuseIf } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";

/** `username` is the mate. */
export type HelpEntry = cQinlingTrialHelpLog & { username?: string };

/**
 * The state at the start of a round. recordOf copies it over the old record, so a field added here
 * is reset with the round without further code.
 */
const fresh = (round: number) => ({
  round,
  level: 0,
  baokuHP: doorLife(0),
  rewards: [] as DoorRewards,
  normalChargeCount: 0,
  powerChargeCount: 0,
  /** On so many days of the round he has had his free charges. */
  chargedDays: 0,
  accumDamage: 0,
  /** Of one talk. */
  bestDamage: 0,
  rewardDamage: 0,
  assistCount: 0,
  helpCount: 0,
  fightDay: 0,
  fightCount: 0,
  gifts: {} as Record<number, number>,
  logs: [] as HelpEntry[],
});

export type TrialState = ReturnType<typeof fresh>;

/** As the last round that he has seen has left it. */
export const lastRecordOf = playerState("guildTrial", () => fresh(-1));

export const weekOf = ({ openedAt, now }: GameServer): number => trialWeek(openedAt, now);

/** It begins anew with the round; a week of rest still shows the one before. */
export function recordOf(player: Player): TrialState {
  // Brings the record up to date in place on each read. The round comes first, because fresh also
  // clears fightDay and chargedDays, which the two later steps then fill for today; after that a
  // second call on the same day changes nothing.
  const { server } = player;
  const record = lastRecordOf(player);
  const round = roundOf(weekOf(server));
  if (record.round !== round) Object.assign(record, fresh(round));
  const day = dayStart(server.now, resetTime());
  if (record.fightDay !== day) Object.assign(record, { fightDay: day, fightCount: 0 });
  const days = vaultDays(server.openedAt, server.now);
  if (days > record.chargedDays) {
    // Days on which he did not look in are made up for: with chargedDays at 1, three vault days
    // and a setting of 2 he gets (3 - 1) * 2 = 4 charges, and chargedDays becomes 3.
    record.normalChargeCount += (days - record.chargedDays) * (Settings.free_lowProps ?? 0);
    record.chargedDays = days;
  }
  return record;
}

export const currentPhase = (server: GameServer): number => phaseOf(weekOf(server));

/** For whoever wants to do anything in the trial. */
export function requireTrial(player: Player): TrialState {
  requireGuild(player);
  requireFunction(player, FunctionOpenType.GuildTrial, player.server.now);
  refuseIf(whyNoTrial(player.server.openedAt, player.server.now));
  return recordOf(player);
}

/**
 * Adds the vault's own hours to the checks of requireTrial and hands on the same record.
 */
export function requireVault(player: Player): TrialState {
  const record = requireTrial(player);
  refuseIf(whyNoVault(player.server.openedAt, player.server.now));
  return record;
}

/**
 * The team's id is handed in by the caller: rooms.ts imports from here, and an import back would
 * close a circle. The logs are not among these fields; infoAnswer sends them as a second text.
 */
export function infoOf(player: Player, team: string): QinlingTrialInfo {
  const record = recordOf(player);
  return {
    openTime: player.server.openedAt,
    serverPhase: currentPhase(player.server),
    level: record.level,
    baokuHP: record.baokuHP,
    rewards: record.rewards,
    normalChargeCount: record.normalChargeCount,
    powerChargeCount: record.powerChargeCount,
    accumDamage: record.accumDamage,
    bestDamage: record.bestDamage,
    rewardDamage: record.rewardDamage,
    assistCount: record.assistCount,
    fightCount: record.fightCount,
    helpCount: record.helpCount,
    gifts: record.gifts,
    team,
  };
}

/** Each mate goes by the name that he has now. */
const logsOf = (player: Player): cQinlingTrialHelpLog[] =>
  recordOf(player).logs.map(({ username = "", ...log }) => {
    // username is taken out of the entry and serves to find the mate; if he is not found, the
    // nickname stored with the entry stands.
    const mate = player.server.findPlayer(username);
    return { ...log, helpUserNickname: mate?.seen.nickname ?? log.helpUserNickname };
  });

export const infoAnswer = (player: Player, team: string) => ({
  texts: [toJson(infoOf(player, team)), toJson(logsOf(player))] as [
    ReturnType<typeof toJson<QinlingTrialInfo>>,
    ReturnType<typeof toJson<cQinlingTrialHelpLog[]>>,
  ],
});

/**
 * Any code but PowerCharge adds to the normal charges. The client is sent the new total, not the
 * gain: from 2 power charges the message says 3.
 */
export function giveCharge(player: Player, code: QinLingItemCode): void {
  const record = recordOf(player);
  const isPower = code === QinLingItemCode.PowerCharge;
  const held = isPower ? ++record.powerChargeCount : ++record.normalChargeCount;
  player.push(eCmdType.qinlingTrialItems, { numbers: [code, held] });
}

export function writeHelp(player: Player, entry: HelpEntry): void {
  recordOf(player).logs.push(entry);
  player.push(eCmdType.qinlingTrialPushLog, { texts: [toJson(entry)] });
}
