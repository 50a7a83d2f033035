/** A resident hears a real player, and may have something to say to it. */
import { enumChatType, z7z8ChatType } from "../../../client/message/enums";
import type { ChatGS2C } from "../../../client/message/game/ChatMsg";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { awakeFirst, isOnline } from "../friends/presence";
import { matesIn, roomOf } from "../team/rooms";
import { calledIn, findLine } from "./lines";
import { ANSWERS, PROMPTS } from "./sayings";
import { callTo, draw, repertoireOf, speakSoon } from "./speech";
import { actOfTopics, actsOf } from "./topics";

const { world, allWorld, family, team, privateChat, GuildNotice, gambleStone } = enumChatType;

type Said = Pick<ChatGS2C, "type" | "msg" | "z7z8Str">;
type Kind = keyof typeof ANSWERS;

/** How often somebody answers who has not been called, and how. */
const CHANCES: Partial<Record<enumChatType, [kind: Kind, chance: number]>> = {
  [world]: ["world", 0.35],
  [allWorld]: ["world", 0.35],
  [gambleStone]: ["world", 0.35],
  [family]: ["guild", 0.8],
  [team]: ["team", 1],
};
/** Where other players listen, the residents mostly leave the talk to them. */
const SHARE_IN_COMPANY = 0.25;
/** So many seconds later the first has read a leader's notice, and the next one. */
const READING = [
  { least: 15, most: 45 },
  { least: 70, most: 150 },
];
/** Below it nobody speaks to all. */
export const LEAST_LEVEL = 12;

/** What he has been answered, by kind: none of it comes again soon. */
const heardBy = playerState("answersHeard", () => ({}) as Record<string, number[]>);

/**
 * `other` is who gets the player's letter. Whom he calls or quotes answers by himself, and nobody else
 * does in his place.
 */
export function answer(player: Player, said: Said, other?: Player): void {
  if (player.isResident) return;
  const { type, msg } = said;
  if (other) {
    if (!other.isResident) return;
    const letter = wordsFor(player, "letter", msg);
    return speakSoon(other, privateChat, letter, { to: player.username });
  }
  const addressed = addressedBy(player, said);
  const everybody = hearersOf(player, type);
  const hearers = everybody.filter((one) => one.isResident);
  for (const one of hearers.filter((resident) => addressed.has(resident)))
    speakSoon(one, type, wordsFor(player, "called", msg), { field: callTo(player) });
  const { chance } = repertoireOf(player.server);
  const [kind, likelihood] = CHANCES[type] ?? ["world", 0];
  const hasCompany = everybody.some((one) => one !== player && one.connection);
  const share = hasCompany ? SHARE_IN_COMPANY : 1;
  if (addressed.size > 0 || chance.random() >= likelihood * share) return;
  // Who sits in a team is there.
  const free = hearers.filter(
    (one) => type === team || (isOnline(one) && one.seen.shipGrade >= LEAST_LEVEL),
  );
  if (free.length === 0) return;
  const field = kind === "world" ? callTo(player) : "";
  speakSoon(chance.pick(free), type, wordsFor(player, kind, msg), { field });
}

/** Mates have a word on their leader's notice. */
export function commentOn(leader: Player, uuid: string): void {
  const { chance } = repertoireOf(leader.server);
  const mates = hearersOf(leader, family).filter((one) => one.isResident && one !== leader);
  const readers = awakeFirst(chance.shuffle(mates)).slice(0, READING.length);
  readers.forEach((mate, at) =>
    speakSoon(mate, GuildNotice, wordsFor(leader, "notice"), {
      field: `${z7z8ChatType.Comment}|${uuid}`,
      wait: chance.int(READING[at].least, READING[at].most),
    }),
  );
}

function hearersOf(player: Player, channel: enumChatType): readonly Player[] {
  const { server } = player;
  if (channel === family) return guildOf(player)?.members ?? [];
  if (channel !== team) return server.everybodyKnown;
  const room = roomOf(player);
  return room ? matesIn(server, room) : [];
}

/** Whom he calls by name, and whose line he quotes. */
function addressedBy(player: Player, { type, z7z8Str }: Said): Set<Player> {
  const [, quoted = ""] = /^3\|(\w*)/.exec(z7z8Str) ?? [];
  const author = player.server.findPlayer(findLine(player, type, quoted)?.username ?? "");
  const addressed = new Set([...calledIn(player.server, z7z8Str), ...(author ? [author] : [])]);
  addressed.delete(player);
  return addressed;
}

/** What he has not heard lately, and what his own words call for. */
export function wordsFor(player: Player, kind: Kind, said = ""): string {
  const [, fitting = kind] = PROMPTS.find(([prompt]) => prompt.test(said)) ?? [];
  const heard = (heardBy(player)[fitting] ??= []);
  const fits = (text: string) => actOfTopics(text) <= actsOf(player);
  return draw(repertoireOf(player.server), heard, ANSWERS[fitting], fits) ?? "";
}
