/** The boss of each guild: his life, what he lets fall, and what each member has done to him. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { eUnionBossStatue, GuildBossReward } from "../../../client/message/enums";
import { unionBossData, unionBossPlayerData } from "../../../client/message/vq/unionPlaces";
import {
  dueStages,
  isWeak,
  lairHours,
  type LairHours,
  whyNotHome,
} from "../../../client/src/module/VQGuildBoss/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { type ItemPair, VQGuildBossSettingTbl, VQGuildBossTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { allGuilds, findGuild, type Guild, guildOf, requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { playerState, stateOf } from "../../state";
import { sendMail } from "../mails";

const KINDS = [
  GuildBossReward.Hits,
  GuildBossReward.Kills,
  GuildBossReward.Harm,
  GuildBossReward.Help,
];

export interface Mate {
  username: string;
  isInPerson: boolean;
}

const lairState = stateOf("guildBoss", (_: Guild) => ({
  /** When the visit began that all this belongs to; 0 before the first. */
  openedAt: 0,
  boss: new unionBossData(),
  /** Since he was last weak. */
  hitNum: 0,
  harm: 0,
  /** Until when the residents' visits are counted. */
  visitedAt: 0,
  /** What a team does to him, of its power; 0 until somebody has to know. */
  share: 0,
  /** The user names of those who have fought him here and left the guild since. */
  leavers: [] as string[],
}));
const hunterState = playerState("guildBossHunter", () => ({
  own: new unionBossPlayerData(),
  team: [] as Mate[],
  /** How often his shadow has been taken along. */
  shadows: 0,
  /** How often he has come along in person. */
  assists: 0,
  visits: 0,
  /** What his running fight does to the boss if nobody sees it through. */
  underWay: undefined as { guildId: string; harm: number; since: number } | undefined,
}));

/** His weak hour is over, and his hits are counted anew. */
const recover = alarm("guildBossRecovers", (server, guildId: string) => {
  const guild = findGuild(server, guildId);
  if (guild) tell(guild);
});

export const settings = (): VQGuildBossSettingTbl =>
  VQGuildBossSettingTbl.getCfg(1) ?? refuse(Refused.NotOpen);

export const hoursOf = ({ now }: GameServer): LairHours | undefined => lairHours(now, settings());

const rowAt = (level: number): VQGuildBossTbl =>
  VQGuildBossTbl.getCfg(level) ?? VQGuildBossTbl.getAllCfg().at(-1) ?? refuse(Refused.NotOpen);

/** Of the boss who stands there: only the next one goes by the level to which his guild has risen since. */
export const rowOf = (guild: Guild, { id } = lairOf(guild).boss): VQGuildBossTbl =>
  rowAt(id || guild.data.level);

/** With the boss of the running visit, brought up to the moment; after it, what is left of the last one. */
export function lairOf(guild: Guild): ReturnType<typeof lairState> {
  const { server } = guild;
  const lair = lairState(guild);
  const hours = hoursOf(server);
  if (hours && hours.begin <= server.now && lair.openedAt !== hours.begin) {
    const { begin } = hours;
    Object.assign(lair, { openedAt: begin, visitedAt: begin, hitNum: 0, harm: 0, share: 0 });
    lair.leavers = [];
    lair.boss = newBoss(guild);
  }
  const { boss } = lair;
  if (boss.statue === eUnionBossStatue.weak && !isWeak(boss, rowAt(boss.id), server.now)) {
    Object.assign(boss, { statue: eUnionBossStatue.normal, changeTime: server.now });
    lair.hitNum = 0;
  }
  return lair;
}

export function hunterOf(player: Player, guild: Guild): ReturnType<typeof hunterState> {
  const hunter = hunterState(player);
  const { openedAt } = lairOf(guild);
  if (hunter.own.harmTime === openedAt) return hunter;
  const { unionBoss } = hunter.own;
  hunter.own = Object.assign(new unionBossPlayerData(), { unionBoss, harmTime: openedAt });
  Object.assign(hunter, { shadows: 0, assists: 0, visits: 0 });
  return hunter;
}

/** His heaviest blow of the running visit, or of the last one: it stays his when he leaves the guild. */
export function bestBlow(player: Player): number {
  const guild = guildOf(player);
  if (guild) return hunterOf(player, guild).own.best;
  const { best, harmTime } = hunterState(player).own;
  return best && allGuilds(player.server).some((one) => lairOf(one).openedAt === harmTime)
    ? best
    : 0;
}

export function requireAwake(player: Player): Guild {
  const guild = requireGuild(player);
  refuseIf(whyNotHome(guild.server.now, settings()));
  return guild;
}

function newBoss(guild: Guild): unionBossData {
  const row = rowAt(guild.data.level);
  const { now, chance } = guild.server;
  const [prop, value] = chance.pick(row.randomattribute);
  return Object.assign(new unionBossData(), {
    id: row.guildlevel,
    curHp: row.attribute.HP,
    maxHp: row.attribute.HP,
    curProps: { [prop]: value },
    time: now,
  });
}

export function tell(guild: Guild, players: readonly Player[] = guild.online): void {
  const { boss, hitNum } = lairOf(guild);
  for (const player of players)
    player.push(eCmdType.unionBossInfo, {
      numbers: [hitNum],
      texts: [toJson(boss), toJson(hunterOf(player, guild).own)],
    });
}

/** A fight's whole damage reaches him at once. When he falls, he comes back whole. */
export function land(player: Player, guild: Guild, harm: number): void {
  const lair = lairOf(guild);
  const row = rowOf(guild);
  const { own } = hunterOf(player, guild);
  own.harm += harm;
  own.best = Math.max(own.best, harm);
  lair.harm += harm;
  lair.boss.beatCount++;
  if (lair.boss.statue === eUnionBossStatue.normal && ++lair.hitNum >= row.weakatk) {
    const { now } = guild.server;
    Object.assign(lair.boss, { statue: eUnionBossStatue.weak, changeTime: now });
    recover(guild.server, now + row.weaktime, guild.id);
  }

  const lifeGone = (hp: number) => ((lair.boss.maxHp - hp) * WHOLE) / lair.boss.maxHp;
  const before = lifeGone(lair.boss.curHp);
  const left = Math.max(lair.boss.curHp - harm, 0);
  const after = lifeGone(left);
  row.bossdamage.forEach((share, at) => {
    if (share > before && share <= after) drop(guild, player, row.bossdamageloot[at]);
  });
  lair.boss.curHp = left;
  if (left === 0) {
    const { beatCount, killCount, statue, changeTime } = lair.boss;
    lair.boss = newBoss(guild);
    Object.assign(lair.boss, { beatCount, statue, changeTime, killCount: killCount + 1 });
  }
}

/** For all who have hit him, also who leaves the guild with this very blow. */
function drop(guild: Guild, striker: Player, goods: readonly ItemPair[]): void {
  for (const member of new Set([striker, ...guild.members])) {
    if (member.isResident) continue;
    const { own } = hunterOf(member, guild);
    if (own.harm === 0) continue;
    for (const [item, count] of goods) {
      const held = own.drops.find(([key]) => key === item);
      if (held) held[1] += count;
      else own.drops.push([item, count]);
    }
  }
}

/** Takes what he has earned of a kind off the lair, and marks it as paid. */
export function takeDue(player: Player, guild: Guild, kind: GuildBossReward): ItemPair[] {
  const { own } = hunterOf(player, guild);
  const due = dueStages(kind, rowOf(guild), lairOf(guild).boss, own);
  const last = due.at(-1)?.id;
  const goods = due.flatMap(({ reward }) => reward);
  if (kind === GuildBossReward.Kills) goods.push(...own.drops.splice(0));
  if (last === undefined) return goods;
  if (kind === GuildBossReward.Hits) own.hitsId = last;
  else if (kind === GuildBossReward.Kills) own.killsId = last;
  else if (kind === GuildBossReward.Harm) own.taskId = last;
  else own.helpId = last;
  return goods;
}

/** What he has not fetched by the end comes after him. */
export function mailDue(player: Player, guild: Guild): void {
  if (player.isResident) return;
  const { beatCount, killCount } = lairOf(guild).boss;
  const [hits, kills, harm, help] = KINDS.map((kind) => takeDue(player, guild, kind));
  const shares = [...hits, ...harm, ...help];
  const { mailid, bosskillmail } = settings();
  if (shares.length > 0)
    sendMail(player, mailid, { values: [beatCount], reward: shares, isPaid: false });
  if (kills.length > 0)
    sendMail(player, bosskillmail, { values: [killCount], reward: kills, isPaid: false });
}
