/** The residents talk among themselves, and have a word for what happens. */
import { enumChatType } from "../../../client/message/enums";
import { VQPlayerLevelTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { stateOf } from "../../state";
import { isToday } from "../days";
import { awakeFirst, isOnline } from "../friends/presence";
import { matesIn, onRoomFull } from "../team/rooms";
import { LEAST_LEVEL, wordsFor } from "./answers";
import { broadcast } from "./lines";
import { GUILD_SCENES, REMARKS, SCENES } from "./sayings";
import { callTo, draw, repertoireOf, speakSoon, typingTime } from "./speech";
import { isKnownTo } from "./topics";

const { allWorld, family, team, world } = enumChatType;

const EVERY_SECONDS = 100;
const GUILD_SHARE = 0.2;
/** Of the town's talks, those that all towns hear. */
const ALL_WORLD_SHARE = 0.25;
/** Instead of a talk, a notice runs of what one of them has done. */
const DEED_SHARE = 0.12;
const [TASKS_DONE, TITLE_RISEN] = [1200, 1300];

/** The remarks that a guild has heard, the last one at the end. */
const remarksFor = stateOf("guildRemarks", (_: Guild) => ({
  joined: [] as number[],
  raised: [] as number[],
  level: [] as number[],
  honoured: [] as number[],
}));

/** When each resident was last in the notices, by username. */
const deedsOf = stateOf("smallTalkDeeds", (_: GameServer): Record<string, number> => ({}));

export function smallTalk(server: GameServer): void {
  server.schedule.every("smallTalk", EVERY_SECONDS, () => {
    const { online, settings } = server;
    const { chance } = repertoireOf(server);
    if (online.length === 0 || settings.idleResidents) return;
    if (chance.random() < DEED_SHARE) return tellDeed(server);
    const repertoire = repertoireOf(server);
    const fits = (scene: readonly string[]) =>
      online.every((listener) => isKnownTo(listener, scene.join()));
    const guild = guildOf(chance.pick(online));
    const members = guild?.members.filter((member) => member.isResident && isOnline(member)) ?? [];
    if (members.length > 1 && chance.random() < GUILD_SHARE) {
      play(server, draw(repertoire, repertoire.guild, GUILD_SCENES, fits), members, family);
      return;
    }
    const awake = server.residents.filter(
      (resident) => isOnline(resident) && resident.data.shipGrade >= LEAST_LEVEL,
    );
    const channel = chance.random() < ALL_WORLD_SHARE ? allWorld : world;
    if (awake.length > 1)
      play(server, draw(repertoire, repertoire.world, SCENES, fits), awake, channel);
  });

  onRoomFull(server, (room) => {
    const mates = matesIn(server, room);
    const player = mates.find(({ isResident }) => !isResident);
    const residents = mates.filter(({ isResident }) => isResident);
    if (!player || residents.length === 0) return;
    speakSoon(repertoireOf(server).chance.pick(residents), team, wordsFor(player, "team"));
  });
}

function play(
  server: GameServer,
  scene: readonly string[] | undefined,
  cast: readonly Player[],
  channel: enumChatType,
): void {
  const speaking = repertoireOf(server).chance.shuffle([...cast]);
  let wait = 0;
  scene?.forEach((text, at) => {
    // The third line is the first speaker's again.
    const resident = speaking[at % 2] ?? speaking[0];
    wait += typingTime(server);
    speakSoon(resident, channel, text, { wait });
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
  const text = draw(repertoire, remarksFor(guild)[event], REMARKS[event]);
  if (speaker && text) speakSoon(speaker, family, text, { field: to && callTo(to) });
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
