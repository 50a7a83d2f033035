/** How a resident comes to speak: after a human while, and in other words than last time. */
import { ChatC2GS } from "../../../client/message/game/ChatMsg";
import { type enumChatType, z7z8ChatType } from "../../../client/message/enums";
import type { Chance } from "../../../engine/core";
import { alarm } from "../../alarm";
import type { GameServer } from "../../GameServer";
import { newLuck } from "../../luck";
import type { Player } from "../../Player";
import { stateOf } from "../../state";

/** It takes so long to type a line. */
const TYPING = { least: 5, most: 14 };
/** Once all has been said, this part of it, which was said the longest ago, may come again. */
const OLD_PART = 1 / 3;
const MOST_OLD = 20;

type Spoken = [resident: string, channel: enumChatType, text: string, to: string, field: string];

export const repertoireOf = stateOf("smallTalk", (server: GameServer) => ({
  /** Talk must not change what the world draws otherwise. */
  chance: newLuck(server),
  /** The scenes that have been played, the last one at the end. */
  world: [] as number[],
  guild: [] as number[],
}));

const speak = alarm<Spoken>("smallTalkLine", (server, [name, type, msg, to, field]) => {
  const resident = server.findPlayer(name);
  const line = ChatC2GS.with({ type, msg, username: to, z7z8Str: field });
  if (resident) server.act(resident, line);
});

export const typingTime = (server: GameServer): number =>
  repertoireOf(server).chance.int(TYPING.least, TYPING.most);

/** `to` is whom a letter is for, `field` what goes with the line. */
export function speakSoon(
  resident: Player,
  channel: enumChatType,
  text: string,
  { to = "", field = "", wait = typingTime(resident.server) } = {},
): void {
  const { server, username } = resident;
  speak(server, server.now + wait, [username, channel, text, to, field]);
}

/** Goes with a line that calls the player by his name. */
export const callTo = ({ username }: Player): string =>
  `${z7z8ChatType.At}|!//call/${username}@ //!`;

/** One of the lines that fit, if any does. `said` keeps their order, so that none comes again soon. */
export function draw<T>(
  { chance }: { chance: Chance },
  said: number[],
  lines: readonly T[],
  fits: (line: T) => boolean = () => true,
): T | undefined {
  const fitting = [...lines.keys()].filter((at) => fits(lines[at]));
  if (fitting.length === 0) return undefined;
  const fresh = fitting.filter((at) => !said.includes(at));
  const oldest = said.filter((at) => fitting.includes(at));
  const at = chance.pick(
    fresh.length > 0
      ? fresh
      : oldest.slice(0, Math.min(Math.ceil(oldest.length * OLD_PART), MOST_OLD)),
  );
  if (said.includes(at)) said.splice(said.indexOf(at), 1);
  said.push(at);
  return lines[at];
}
