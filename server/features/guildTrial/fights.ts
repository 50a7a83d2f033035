/** The examiner, whom each player meets alone, and the vault's bosses, who meet two. */
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eTeamtype,
  MonsterStatSource,
  QinLingItemCode,
  ServerCounter,
} from "../../../client/message/enums";
import { cQinlingTrialHelpLog } from "../../../client/message/vq/teamData";
import { IDAllocator } from "../../../client/src/module/combat/logic";
import {
  getMonsterProps,
  makeMonstersInitParamsFromGroup,
  makePlayerInitParams,
} from "../../../client/src/module/combat/world";
import { prizeQuality } from "../../../client/src/module/VQGacha/rules/chances";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import {
  dueStages,
  fightAt,
  helpScore,
  isTrialWeek,
  picksOf,
  whyAlone,
  whyNoExam,
  whyNoStage,
} from "../../../client/src/module/VQQinLing/rules";
import {
  type ItemPair,
  VQMainLevelTbl,
  VQMonsterTbl,
  VQQinLingSettingTbl as Settings,
  VQQinLingTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { type FightOutcome, type Lineup, openFight, openServerFight } from "../fights";
import { sendMail } from "../mails";
import {
  currentPhase,
  giveCharge,
  infoAnswer,
  recordOf,
  requireTrial,
  requireVault,
  type TrialState,
  weekOf,
  type HelpEntry,
  writeHelp,
} from "./record";
import {
  closeRoom,
  dropMate,
  findRoom,
  hostOf,
  isBusy,
  mateOf,
  type Room,
  roomIdOf,
  tellRoom,
} from "./rooms";

/** So many times his own life: nobody gets the examiner to fall. */
const EXAMINERS_LIVES = 10_000;
const [STAGES_MAIL, DOOR_MAIL] = [6802, 6803];

export function trialFights(server: GameServer): void {
  server.onCommand(eCmdType.qinlingTrialFight, (player, [isInTeam], [guid = ""]) => {
    if (!isInTeam) return openExam(player);
    requireVault(player);
    const room = findRoom(server, guid);
    // A room that is gone gives undefined here, which differs from the username too, so one test
    // refuses both a stale guid and a mate who is not the host.
    if (room?.members[0] !== player.username) refuse(Refused.Outdated);
    refuseIf(whyAlone(room.members.length));
    if (isBusy(server, room)) refuse("他还在战斗，等他打完");
    openRoomFight(server, room);
  });

  server.onCommand(eCmdType.qinlingTrialPreReward, (player) => {
    const record = recordOf(player);
    refuseIf(whyNoStage(currentPhase(server), record));
    // The rewards are worked out from the record before rewardDamage catches up with accumDamage;
    // in the other order the stages just reached would already look paid.
    const inv = grant(player, stageRewards(currentPhase(server), record));
    record.rewardDamage = record.accumDamage;
    return { texts: [String(record.accumDamage), String(record.rewardDamage), toJson(inv)] };
  });
}

function stageRewards(phase: number, record: TrialState): ItemPair[] {
  const rewards = VQQinLingTbl.getCfg(phase)?.reward ?? [];
  return dueStages(phase, record).flatMap((at) => rewards[at] ?? []);
}

/** What he has earned and not fetched, once the round is over. */
export function mailLeftovers(player: Player, record: TrialState): void {
  // Both parts leave the record settled: rewardDamage is raised and the finds are emptied, so that
  // a second call does not send the same again. The stages have to be read before the raise, and
  // picksOf has to count the finds before they are cleared.
  const stages = stageRewards(currentPhase(player.server), record);
  record.rewardDamage = record.accumDamage;
  if (stages.length > 0) sendMail(player, STAGES_MAIL, { reward: stages, isPaid: false });
  // As he would have chosen: the best fragments, then whatever lies there.
  const finds = (record.rewards as ItemPair[])
    .toSorted(([a], [b]) => prizeQuality(b) - prizeQuality(a))
    .slice(0, picksOf(record.rewards));
  record.rewards = [];
  if (finds.length > 0) sendMail(player, DOOR_MAIL, { reward: finds, isPaid: false });
}

function limited(lineup: Lineup): Lineup {
  // Copies the lineup and adds a rule that sets roundMax, one round if the setting is missing;
  // void keeps the assignment's value from being returned.
  return { ...lineup, rules: (combat) => void (combat.roundMax = Settings.battleRound ?? 1) };
}

function openExam(player: Player): void {
  // The phase is kept for settle, which runs later and compares it with the phase then current.
  const phase = currentPhase(player.server);
  const row = VQQinLingTbl.getCfg(phase) ?? refuse(Refused.NotOpen);
  refuseIf(whyNoExam(requireTrial(player).fightCount));
  openServerFight(player, eTeamtype.qinlingTrial, phase, {
    fight: examOf(player, row.monsterGroup),
    settle: (outcome) => {
      // The round may have ended meanwhile.
      if (outcome.isVoid || currentPhase(player.server) !== phase) return;
      // Read anew, since the day may have turned while the fight ran, and recordOf then starts
      // fightCount at 0. Only an outcome of today uses up a try, but the harm counts either way.
      const record = recordOf(player);
      if (outcome.isOfToday) record.fightCount++;
      const harm = harmOf(outcome);
      // Two talks with 300 and 200 harm leave accumDamage at 500 and bestDamage at 300.
      record.accumDamage += harm;
      record.bestDamage = Math.max(record.bestDamage, harm);
      // The others have had their prizes.
      if (!isTrialWeek(weekOf(player.server))) mailLeftovers(player, record);
      player.push(eCmdType.qinlingTrialInfo, infoAnswer(player, roomIdOf(player)));
    },
  });
}

/**
 * Builds the examiner's side from the monster group and the player's from his data, with one
 * allocator for both so that no id is given twice.
 */
export function examOf(player: Player, group: number): Lineup {
  const ids = new IDAllocator();
  const plain = { attrAdj: WHOLE, extraAttID: 0, uniqueAttID: 0 };
  const red = makeMonstersInitParamsFromGroup(ids, group).map((unit) => {
    const monster = "cfgID" in unit ? VQMonsterTbl.getCfg(unit.cfgID) : undefined;
    // Units without a table row or without attrAdj stay as they are. For the others the props are
    // worked out from the unit as it came, and only then does plain replace its adjustments; with
    // 500 HP in those props the examiner stands there with 5,000,000.
    if (!monster || !("attrAdj" in unit)) return unit;
    const props = Object.fromEntries(getMonsterProps(unit, monster));
    return Object.assign(
      { ...unit, ...plain },
      {
        statSource: MonsterStatSource.FromCustom,
        props: { ...props, HP: props.HP * EXAMINERS_LIVES },
      },
    );
  });
  return limited({ red, blue: [makePlayerInitParams(ids, player.data)] });
}

/**
 * Adds up the damage of the blue side over all entries and rounds once at the end: 0.4 three times
 * gives 1, where rounding each would give 0. No entries give 0.
 */
export const harmOf = ({ statistics }: Pick<FightOutcome, "statistics">): number =>
  Math.round(statistics.flatMap(({ blue }) => blue).reduce((sum, { damage }) => sum + damage, 0));

/** Both see the same fight, and each has his share when he has seen it. */
function openRoomFight(server: GameServer, room: Room): void {
  // These are copied because the fights settle later: the settle functions compare level and phase
  // with the state at that time, and look the room up again by guid, as it may have been closed by
  // then.
  const { level, phase, guid } = room;
  const [host, mate] = [hostOf(server, room), mateOf(server, room)];
  const row = VQMainLevelTbl.getCfg(fightAt(phase, level)) ?? refuse(Refused.NotOpen);
  if (!host || !mate) refuse(Refused.NoSuchPlayer);
  const fight = roomFight([host, mate], row.monsterGroup);
  const seed = server.chance.int(0, 2 ** 31 - 1);
  const open = (player: Player, settle: (outcome: FightOutcome) => object | void) => {
    // Without a connection no fight is opened for him, so his settle does not run and he gets no
    // share.
    if (player.connection)
      openServerFight(player, eTeamtype.qinlingTrial, row.id, { fight, seed, settle });
  };
  // From here on the flag counts as used; left set, it would be paid back when the room closes.
  room.hasFlag = false;
  open(host, ({ isWin }) => {
    const record = recordOf(host);
    if (!isWin || phase !== currentPhase(server) || record.level !== level) return {};
    record.level++;
    giveCharge(host, QinLingItemCode.PowerCharge);
    writeHelp(host, logOf(server, mate, { isHelp: false, level, cfgId: row.id }));
    const held = findRoom(server, guid);
    // A mate who is still watching is not told of the closing; otherwise he hears that the room is
    // gone. The host is passed over because this is his own result.
    if (held && isWatching(mate)) closeQuietly(server, held);
    else if (held) closeRoom(server, held, host);
    return { reward: grant(host, row.reward ?? []) };
  });
  open(mate, ({ isWin }) => {
    const held = findRoom(server, guid);
    if (!isWin || phase !== currentPhase(server)) {
      // A resident has had enough after one try.
      if (held && host.isResident) closeRoom(server, held);
      return {};
    }
    if (held && host.isResident) closeQuietly(server, held);
    else if (held) {
      // The host has not won yet, so his room stays open for another helper; he is told at once
      // only if he is no longer watching his own fight.
      dropMate(held);
      if (!isWatching(host)) tellRoom(server, held, "");
    }
    return { reward: help(server, mate, host, { level, cfgId: row.id, reward: row.reward }) };
  });
}

/** Whose line was cut in the fight stands in the room again, and hears what becomes of it. */
const isWatching = (player: Player): boolean =>
  openFight(player, eTeamtype.qinlingTrial) !== undefined;

export function roomFight(team: readonly Player[], group: number): Lineup {
  const ids = new IDAllocator();
  const red = makeMonstersInitParamsFromGroup(ids, group);
  return limited({ red, blue: team.map(({ data }) => makePlayerInitParams(ids, data)) });
}

/** Who has won knows that his room has served. */
function closeQuietly(server: GameServer, room: Room): void {
  // With no members left, closeRoom finds nobody to tell, but still clears applications, letters
  // and calls.
  room.members = [];
  closeRoom(server, room);
}

/** Whoever helps often has the score for it, but only the first helps of a round are paid. */
function help(
  server: GameServer,
  mate: Player,
  host: Player,
  { level, cfgId, reward }: { level: number; cfgId: number; reward: ItemPair[] | null },
) {
  const record = recordOf(mate);
  if (hasHelped(record, host, level)) return undefined;
  const entry = logOf(server, host, { isHelp: true, level, cfgId });
  record.assistCount += entry.score;
  mate.push(eCmdType.qinlingTrialItems, {
    numbers: [QinLingItemCode.AssistScore, record.assistCount],
  });
  writeHelp(mate, entry);
  count(mate, ServerCounter.FightsHelped);
  // With helpTime_number at 3 the helps that find helpCount at 0, 1 and 2 are paid; a fourth still
  // adds score and a log entry but returns no reward. Without the setting none is paid.
  if (record.helpCount >= (Settings.helpTime_number ?? 0)) return undefined;
  record.helpCount++;
  giveCharge(mate, QinLingItemCode.PowerCharge);
  return grant(mate, reward ?? []);
}

/** A player who has fled from his boss meets him again, with the same friend: that helps him no further. */
const hasHelped = ({ logs }: TrialState, { isResident, username }: Player, level: number) =>
  !isResident && logs.some((one) => one.isHelp && one.username === username && one.level === level);

/**
 * username is the other player's account, by which hasHelped and logsOf find him again even after
 * a change of name. A host's own entry has score 0.
 */
const logOf = (
  server: GameServer,
  other: Player,
  { isHelp, level, cfgId }: Pick<cQinlingTrialHelpLog, "isHelp" | "level" | "cfgId">,
): HelpEntry =>
  Object.assign(new cQinlingTrialHelpLog(), {
    ...{ isHelp, level, cfgId },
    helpTime: server.now,
    username: other.username,
    helpUserNickname: other.data.nickname,
    helpUserBatch: other.serverId,
    score: isHelp ? helpScore(level) : 0,
  });
