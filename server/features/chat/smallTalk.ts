/** The residents talk among themselves, and answer whoever speaks to them. */
import { alarm } from "../../alarm";
import { enumChatType, z7z8ChatType } from "../../../client/message/enums";
import { ChatC2GS } from "../../../client/message/game/ChatMsg";
import { Chance } from "../../../engine/core";
import { VQPlayerLevelTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { stateOf } from "../../state";
import { isToday } from "../days";
import { awakeFirst, isOnline } from "../friends/presence";
import { broadcast } from "./lines";
import { ANSWERS, GUILD_ANSWERS, GUILD_SCENES, LETTERS, REMARKS, SCENES } from "./sayings";

const EVERY_SECONDS = 100;
const GUILD_SHARE = 0.2;
/** Instead of a talk, a notice runs of what one of them has done. */
const DEED_SHARE = 0.12;
const [TASKS_DONE, TITLE_RISEN] = [1200, 1300];
/** Who speaks to all gets an answer now and then. */
const ANSWER_CHANCE = 0.35;
const MATES_ANSWER_CHANCE = 0.6;
/** It takes so long to type a line. */
const TYPING = { least: 5, most: 14 };
/** Below it nobody speaks to all. */
const LEAST_LEVEL = 12;

type Spoken = [resident: string, channel: enumChatType, text: string, to: string, field: string];

/** The scenes that are still to come before any comes again. */
const repertoireOf = stateOf("smallTalk", ({ settings }: GameServer) => ({
  /** Talk must not change what the world draws otherwise. */
  chance: new Chance().seed(settings.seed),
  world: [] as number[],
  guild: [] as number[],
}));

/** The remarks that a guild is still to hear before any comes again. */
const remarksFor = stateOf("guildRemarks", (_: Guild) => ({
  joined: [] as number[],
  raised: [] as number[],
  level: [] as number[],
}));

/** When each resident was last in the notices, by username. */
const deedsOf = stateOf("smallTalkDeeds", (_: GameServer): Record<string, number> => ({}));

const speak = alarm<Spoken>("smallTalkLine", (server, [name, type, msg, to, field]) => {
  const resident = server.findPlayer(name);
  const line = ChatC2GS.with({ type, msg, username: to, z7z8Str: field });
  if (resident) server.act(resident, line);
});

export function smallTalk(server: GameServer): void {
  server.schedule.every("smallTalk", EVERY_SECONDS, () => {
    const { online, settings } = server;
    const { chance } = repertoireOf(server);
    if (online.length === 0 || settings.idleResidents) return;
    if (chance.random() < DEED_SHARE) return tellDeed(server);
    const repertoire = repertoireOf(server);
    const guild = guildOf(chance.pick(online));
    const members = guild?.members.filter((member) => member.isResident && isOnline(member)) ?? [];
    if (members.length > 1 && chance.random() < GUILD_SHARE) {
      play(server, next(server, repertoire.guild, GUILD_SCENES), members, enumChatType.family);
      return;
    }
    const awake = server.residents.filter(
      (resident) => isOnline(resident) && resident.data.shipGrade >= LEAST_LEVEL,
    );
    if (awake.length > 1)
      play(server, next(server, repertoire.world, SCENES), awake, enumChatType.world);
  });
}

function play(
  server: GameServer,
  scene: readonly string[],
  cast: readonly Player[],
  channel: enumChatType,
): void {
  const speaking = repertoireOf(server).chance.shuffle([...cast]);
  let time = server.now;
  scene.forEach((text, at) => {
    // The third line is the first speaker's again.
    const resident = speaking[at % 2] ?? speaking[0];
    time += repertoireOf(server).chance.int(TYPING.least, TYPING.most);
    speak(server, time, [resident.username, channel, text, "", ""]);
  });
}

/** A resident hears a real player, and may have something to say to it. */
export function answer(player: Player, channel: enumChatType, other?: Player): void {
  const { server } = player;
  const { chance } = repertoireOf(server);
  if (player.isResident) return;
  const time = server.now + chance.int(TYPING.least, TYPING.most);
  if (other?.isResident) {
    const letter = chance.pick(LETTERS);
    return speak(server, time, [
      other.username,
      enumChatType.privateChat,
      letter,
      player.username,
      "",
    ]);
  }
  if (channel === enumChatType.family) {
    const mates = guildOf(player)?.members.filter((one) => one.isResident && isOnline(one)) ?? [];
    if (mates.length > 0 && chance.random() < MATES_ANSWER_CHANCE)
      speak(server, time, [
        chance.pick(mates).username,
        channel,
        chance.pick(GUILD_ANSWERS),
        "",
        "",
      ]);
    return;
  }
  if (channel !== enumChatType.world || chance.random() > ANSWER_CHANCE) return;
  const awake = server.everybodyKnown.filter(
    (one) => one.isResident && isOnline(one) && one.data.shipGrade >= LEAST_LEVEL,
  );
  if (awake.length === 0) return;
  const call = `${z7z8ChatType.At}|!//call/${player.username}@ //!`;
  speak(server, time, [chance.pick(awake).username, channel, chance.pick(ANSWERS), "", call]);
}

/** What a feature's event moves a resident to say, once he has typed it. */
export function remark(resident: Player, channel: enumChatType, text: string): void {
  const time = resident.server.now + resident.chance.int(TYPING.least, TYPING.most);
  speak(resident.server, time, [resident.username, channel, text, "", ""]);
}

/** What happens in a player's guild moves a resident to say something, one who is awake if there is any. */
export function remarkInGuild(
  guild: Guild,
  event: keyof typeof REMARKS,
  among: readonly Player[] = guild.members,
): void {
  const { server, members } = guild;
  if (members.every(({ isResident }) => isResident)) return;
  const { chance } = repertoireOf(server);
  const [speaker] = awakeFirst(chance.shuffle(among.filter(({ isResident }) => isResident)));
  if (!speaker) return;
  const text = next(server, remarksFor(guild)[event], REMARKS[event]);
  const time = server.now + chance.int(TYPING.least, TYPING.most);
  speak(server, time, [speaker.username, enumChatType.family, text, "", ""]);
}

/** One deed a day for each who is there. He keeps the title that he has, and so has risen to it once. */
function tellDeed(server: GameServer): void {
  const { chance } = repertoireOf(server);
  const deeds = deedsOf(server);
  const idle = server.residents.filter(
    (one) => isOnline(one) && !isToday(server, deeds[one.username] ?? 0),
  );
  if (idle.length === 0) return;
  const { username, data } = chance.pick(idle);
  const isFirst = !(username in deeds);
  deeds[username] = server.now;
  const title = VQPlayerLevelTbl.getCfg(data.cLv)?.lv_name;
  if (title && data.cLv > 1 && isFirst && chance.random() < 0.5)
    broadcast(server, TITLE_RISEN, data.nickname, title);
  else broadcast(server, TASKS_DONE, data.nickname);
}

function next<T>(server: GameServer, order: number[], scenes: readonly T[]): T {
  if (order.length === 0) order.push(...repertoireOf(server).chance.shuffle([...scenes.keys()]));
  return scenes[order.pop() ?? 0] ?? scenes[0];
}
