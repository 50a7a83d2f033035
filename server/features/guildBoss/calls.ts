/** Members call each other to the boss. A call is an event of the guild until he leaves. */
import { eEventType } from "../../../client/message/enums";
import { cUnionEvent } from "../../../client/message/vq/unionData";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import { stateOf } from "../../state";

interface Call {
  guid: string;
  owner: string;
  boss: number;
  calledAt: number;
  until: number;
  /** Who has gone to him since, the caller among them. */
  joined: string[];
}

const callsOf = stateOf("guildBossCalls", (_: Guild) => ({ running: [] as Call[] }));

/** When the member last called, as far as that call still stands. */
export const lastCallOf = ({ username }: Player, guild: Guild): number | undefined =>
  runningIn(guild).find(({ owner }) => owner === username)?.calledAt;

/** A new call takes the place of the member's last one. */
export function addCall({ username }: Player, guild: Guild, boss: number, until: number): void {
  const { now } = guild.server;
  callsOf(guild).running = [
    ...runningIn(guild).filter(({ owner }) => owner !== username),
    { guid: `${now}_${username}`, owner: username, boss, calledAt: now, until, joined: [] },
  ];
}

/** Whoever goes to him has followed all who call. Tells whether that is new. */
export function followCalls({ username }: Player, guild: Guild): boolean {
  const calls = runningIn(guild).filter(({ joined }) => !joined.includes(username));
  for (const { joined } of calls) joined.push(username);
  return calls.length > 0;
}

/** Tells whether there were any. */
export const endCalls = (guild: Guild): boolean => callsOf(guild).running.splice(0).length > 0;

/** As the guild's record has them. */
export function guildEvents(guild: Guild): cUnionEvent[] {
  const memberOf = (username: string) => guild.members.find((one) => one.username === username);
  return runningIn(guild).flatMap(({ guid, owner, boss, calledAt, until, joined }) => {
    const caller = memberOf(owner)?.data;
    if (!caller) return [];
    const others = joined.flatMap((username) => memberOf(username)?.data ?? []);
    return Object.assign(new cUnionEvent(), {
      guid,
      type: eEventType.unionBoss,
      ownerUsername: owner,
      ownerNickname: caller.nickname,
      ownerHeadIcon: caller.headIcon,
      ownerHeadUrl: caller.headUrl,
      ownerCurTitle: caller.curTitle,
      createTime: calledAt,
      expireTime: until,
      eventCfgId: boss,
      joinUserNames: others.map(({ username }) => username),
      joinNicknames: others.map(({ nickname }) => nickname),
      joinHeadIcons: others.map(({ headIcon }) => headIcon),
      joinHeadUrls: others.map(({ headUrl }) => headUrl),
      joinCurTitles: others.map(({ curTitle }) => curTitle),
    });
  });
}

const runningIn = (guild: Guild): Call[] =>
  callsOf(guild).running.filter(({ until }) => guild.server.now < until);
