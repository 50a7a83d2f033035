/** The residents talk among themselves, and have a word for what happens. */
import { enumChatType } from "../../../client/message/enums";
import { VQPlayerLevelTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { stateOf, transientState } from "../../state";
import { isToday } from "../days";
import { awakeFirst, isOnline, keepsHour } from "../friends/presence";
import { matesIn, onRoomFull } from "../team/rooms";
import { LEAST_LEVEL, wordsFor } from "./answers";
import { broadcast, lastLineAt, linesIn, postUnheard } from "./lines";
import { NOTICES, REMARKS } from "./sayings";
import { SCENES } from "./scenes";
import { callTo, draw, repertoireOf, speakSoon, typingTime } from "./speech";
import { sceneFor } from "./topics";

const { allWorld, family, GuildNotice, team, world } = enumChatType;

const EVERY_SECONDS = 100;
/** A visit begins among people who talk; later on every third talk is left. */
const LIVELY_SECONDS = 600;
const QUIET_SHARE = 1 / 3;
const GUILD_SHARE = 0.2;
/** Of the town's talks, those that all towns hear. */
const ALL_WORLD_SHARE = 0.25;
/** Whoever comes finds what was said of late while nobody was there: a talk after each such pause. */
const UNHEARD = { hours: 8, leastPause: 1800, mostPause: 5400 };
/** The longest talk is over by then. */
const TALK_SECONDS = 120;
/** Instead of a talk, a notice runs of what one of them has done. */
const DEED_SHARE = 0.12;
const [TASKS_DONE, TITLE_RISEN] = [1200, 1300];
/** So long a notice hangs before its guild's leader, a resident, puts up the next one. */
const NOTICE_DAYS = 3;

/** The remarks that a guild has heard, the last one at the end. */
const remarksFor = stateOf("guildRemarks", (_: Guild) => ({
  joined: [] as number[],
  raised: [] as number[],
  level: [] as number[],
  honoured: [] as number[],
}));

/** When each resident was last in the notices, by username. */
const deedsOf = stateOf("smallTalkDeeds", (_: GameServer): Record<string, number> => ({}));

const cameAt = transientState((_: Player) => ({ time: 0 }));

export function smallTalk(server: GameServer): void {
  server.onEnter((player) => {
    cameAt(player).time = server.now;
    if (server.online.length === 1) talkUnheard(server);
  });

  server.schedule.every("smallTalk", EVERY_SECONDS, () => {
    const { online, settings } = server;
    const { chance } = repertoireOf(server);
    if (online.length === 0 || settings.idleResidents) return;
    for (const guild of new Set(online.flatMap((player) => guildOf(player) ?? [])))
      renewNotice(guild);
    const isLively = online.some((player) => server.now - cameAt(player).time < LIVELY_SECONDS);
    if (!isLively && chance.random() >= QUIET_SHARE) return;
    if (chance.random() < DEED_SHARE) return tellDeed(server);
    const mates = guildOf(chance.pick(online))?.members.filter((one) => one.isResident) ?? [];
    if (mates.filter(isOnline).length > 1 && chance.random() < GUILD_SHARE)
      return play(server, "guild", mates, family);
    const town = server.residents.filter(({ seen }) => seen.shipGrade >= LEAST_LEVEL);
    play(server, "world", town, chance.random() < ALL_WORLD_SHARE ? allWorld : world);
  });

  onRoomFull(server, (room) => {
    const mates = matesIn(server, room);
    const player = mates.find(({ isResident }) => !isResident);
    const residents = mates.filter(({ isResident }) => isResident);
    if (!player || residents.length === 0) return;
    speakSoon(repertoireOf(server).chance.pick(residents), team, wordsFor(player, "team"));
  });
}

/** The town was not silent while all its players were away. */
function talkUnheard(server: GameServer): void {
  if (server.settings.idleResidents) return;
  const repertoire = repertoireOf(server);
  const { hours, leastPause, mostPause } = UNHEARD;
  const { chance } = repertoire;
  const pause = () => chance.int(leastPause, mostPause);
  const lastLines = [world, allWorld].map((channel) => lastLineAt(server, channel));
  const since = Math.max(server.openedAt, ...lastLines, server.now - hours * SECONDS_PER_HOUR);
  let time = since + pause();
  for (; time < server.now - TALK_SECONDS; time += pause()) {
    const town = server.residents.filter(({ seen }) => seen.shipGrade >= LEAST_LEVEL);
    const speaking = chance.shuffle(town.filter((one) => keepsHour(one, time)));
    if (speaking.length < 2) continue;
    const channel = chance.random() < ALL_WORLD_SHARE ? allWorld : world;
    let saidAt = time;
    sceneFor(server, repertoire.world, SCENES.world, town, time).forEach((text, at) => {
      postUnheard(speaking[at % 2], channel, text, saidAt);
      saidAt += typingTime(server);
    });
  }
}

/** Two of the cast speak a scene that everybody who is online understands. */
function play(
  server: GameServer,
  kind: "world" | "guild",
  cast: readonly Player[],
  channel: enumChatType,
): void {
  const repertoire = repertoireOf(server);
  const speaking = repertoire.chance.shuffle(cast.filter(isOnline));
  if (speaking.length < 2) return;
  let wait = 0;
  sceneFor(server, repertoire[kind], SCENES[kind], cast).forEach((text, at) => {
    wait += typingTime(server);
    speakSoon(speaking[at % 2], channel, text, { wait });
  });
}

/** What a feature's event moves a resident to say. */
export const remark = (resident: Player, channel: enumChatType, text: string): void =>
  speakSoon(resident, channel, text);

/**
 * What happens in a player's guild moves a resident to say something, one who is awake if there is any.
 * `to` is whom he calls by name.
 */
export function remarkInGuild(
  guild: Guild,
  event: keyof typeof REMARKS,
  among: readonly Player[] = guild.members,
  to?: Player,
): void {
  const { server, members } = guild;
  if (members.every(({ isResident }) => isResident)) return;
  const repertoire = repertoireOf(server);
  const residents = among.filter(({ isResident }) => isResident);
  const [speaker] = awakeFirst(repertoire.chance.shuffle(residents));
  const text = speaker && draw(repertoire, remarksFor(guild)[event], REMARKS[event]);
  if (text) speakSoon(speaker, family, text, { field: to && callTo(to) });
}

function renewNotice({ server, data }: Guild): void {
  const leader = server.findPlayer(data.leader);
  if (!leader?.isResident || !isOnline(leader)) return;
  const notices = linesIn(leader, GuildNotice).filter(({ z7z8Str }) => z7z8Str === "");
  const since = notices.at(-1)?.createTime ?? 0;
  if (server.now - since < NOTICE_DAYS * SECONDS_PER_DAY) return;
  const said = notices.map(({ msg }) => NOTICES.indexOf(msg)).filter((at) => at >= 0);
  const text = draw(repertoireOf(server), said, NOTICES);
  if (text) speakSoon(leader, GuildNotice, text);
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
