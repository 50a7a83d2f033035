/** What each resident of a player's guild does for it once a day, when he is there anyway. */
import { SECONDS_PER_DAY, SECONDS_PER_HOUR, dayStart } from "../../../client/src/utils/calendar";
import { alarm } from "../../alarm";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf, onMemberJoin } from "../../guilds";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { transientState } from "../../state";
import { keepsHour } from "../friends/presence";

/** Whoever has just come in does it before he goes. */
const NEWCOMERS_WAIT = [60, 540] as const;

interface Duty {
  isDue(member: Player): boolean;
  act(member: Player): void;
}

const dutiesOf = transientState((_: GameServer) => new Map<string, Duty>());

const turn = alarm<[duty: string, username: string]>("guildDuty", (server, [name, username]) => {
  const [duty, member] = [dutiesOf(server).get(name), server.findPlayer(username)];
  const guild = member && guildOf(member);
  if (!duty || !guild || !hasPlayers(guild) || server.settings.idleResidents) return;
  server.wake(member); // yesterday's counts stand until he wakes
  if (duty.isDue(member)) duty.act(member);
});

/**
 * Each has an hour of his own on every day, also while nobody looks in: a guild grows the same, however
 * long its players are there.
 */
export function onceADay(
  server: GameServer,
  name: string,
  isDue: (member: Player) => boolean,
  act: (member: Player) => void,
): void {
  dutiesOf(server).set(name, { isDue, act });
  const call = (member: Player, time = momentOf(member)) => {
    if (time) turn(server, time, [name, member.username]);
  };
  server.schedule.daily(`${name}Turns`, resetTime(), () => {
    for (const guild of new Set(server.players.flatMap((player) => guildOf(player) ?? [])))
      residentsOf(guild).forEach((member) => call(member));
  });
  onMemberJoin(server, (player, guild) => {
    if (player.isResident && hasPlayers(guild))
      return call(player, server.now + server.chance.int(...NEWCOMERS_WAIT));
    const isFirst = guild.members.every((one) => one.isResident || one === player);
    if (!player.isResident && isFirst) residentsOf(guild).forEach((member) => call(member));
  });
}

/** Some time before the day ends, in one of the hours that he keeps. */
function momentOf(member: Player): number | undefined {
  const { server } = member;
  const { now, chance } = server;
  const dayEnds = dayStart(now, resetTime()) + SECONDS_PER_DAY;
  const moments: number[] = [];
  for (let hour = now; hour < dayEnds; hour += SECONDS_PER_HOUR) {
    const moment = hour + chance.int(0, SECONDS_PER_HOUR - 1);
    if (moment < dayEnds && keepsHour(member, moment)) moments.push(moment);
  }
  return moments.length > 0 ? chance.pick(moments) : undefined;
}

const residentsOf = ({ members }: Guild): Player[] => members.filter((one) => one.isResident);
const hasPlayers = ({ members }: Guild): boolean => members.some((one) => !one.isResident);
