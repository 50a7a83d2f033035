/** The lines that have been said, and who hears them. */
import {
  type CardKind,
  type ChatCards,
  cardField,
  readCard,
} from "../../../client/message/vq/chatCards";
import { enumChatType, z7z8ChatType } from "../../../client/message/enums";
import { ChatGS2C, HornMessageGS2C } from "../../../client/message/game/ChatMsg";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf, knownGuilds, requireGuild } from "../../guilds";
import { oldestOfMost } from "../../oldestOfMost";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { playerState, stateOf } from "../../state";
import { keepPace } from "./pace";

/** What a login brings back of each channel. What the residents say drives out no more than their share. */
const REMEMBERED = { lines: 50, residents: 25 };

const MOST_CALLED = 3;

/** `realm` is the server whose players hear the line; 0 for all of them. */
interface Said {
  line: ChatGS2C;
  realm: number;
}

const squareOf = stateOf("chat", (_: GameServer) => ({
  count: 0,
  channels: {} as Record<number, Said[]>,
}));
const guildLinesOf = stateOf("guildChat", (_: Guild) => ({ lines: [] as ChatGS2C[] }));
export const lettersOf = playerState("letters", () => ({
  lines: [] as ChatGS2C[],
  /** By user name: how many lines a stranger has not answered yet. */
  unanswered: {} as Record<string, number>,
}));

export const isGuildChannel = (channel: enumChatType): boolean =>
  channel === enumChatType.family || channel === enumChatType.GuildNotice;

/** Tells everybody in the channel; `author` is nobody where the game itself speaks. */
export function post(server: GameServer, author: Player | undefined, said: Partial<ChatGS2C>) {
  const square = squareOf(server);
  const line = ChatGS2C.with({
    ...(author && sender(author)),
    ...said,
    uuid: `${server.now}_${++square.count}`,
    createTime: server.now,
  });
  const { type } = line;
  if (isGuildChannel(type)) {
    const guild = requireGuild(author ?? refuse(Refused.NoGuild));
    remember(server, guildLinesOf(guild).lines, line);
    for (const member of guild.online) member.send(line);
  } else {
    // The residents are at home on every server.
    const realm = type === enumChatType.world && author && !author.isResident ? author.serverId : 0;
    remember(server, (square.channels[type] ??= []), { line, realm });
    for (const player of server.online) if (hears(player, realm)) player.send(line);
  }
  return line;
}

/** What a resident has said to the whole town while nobody heard it: the next login brings it. */
export function postUnheard(
  author: Player,
  type: enumChatType,
  msg: string,
  createTime: number,
): void {
  const { server } = author;
  const square = squareOf(server);
  const uuid = `${createTime}_${++square.count}`;
  const line = ChatGS2C.with({ ...sender(author), uuid, type, msg, createTime });
  remember(server, (square.channels[type] ??= []), { line, realm: 0 });
}

export const lastLineAt = (server: GameServer, channel: enumChatType): number =>
  squareOf(server).channels[channel]?.at(-1)?.line.createTime ?? 0;

/** Words for a few, who hear them now or never. */
export function tell(author: Player, hearers: readonly Player[], said: Partial<ChatGS2C>): void {
  const { server } = author;
  const line = ChatGS2C.with({
    ...sender(author),
    ...said,
    uuid: `${server.now}_${++squareOf(server).count}`,
    createTime: server.now,
  });
  for (const player of hearers) player.send(line.copyOne());
}

/** A line between two: both keep it for their next login. */
export function postLetter(author: Player, other: Player, said: Partial<ChatGS2C>): void {
  const { server } = author;
  const line = ChatGS2C.with({
    ...sender(author),
    ...said,
    uuid: `${server.now}_${++squareOf(server).count}`,
    type: enumChatType.privateChat,
    createTime: server.now,
    pUsername: other.username,
    pNickname: other.data.nickname,
  });
  for (const player of [author, other]) {
    // Each side has its own: one that stood in two states would come back as two.
    if (!player.isResident) remember(server, lettersOf(player).lines, line.copyOne());
    player.send(line);
  }
}

/** Posts what a feature has to tell as a card, which the chat draws by its kind. */
export function postCard<K extends CardKind>(
  author: Player,
  channel: enumChatType,
  kind: K,
  data: ChatCards[K],
  msg = "",
): ChatGS2C {
  keepPace(author);
  return post(author.server, author, { type: channel, msg, z7z8Str: cardField(kind, data) });
}

/** Runs a row of `VQNotice` across everybody's screen, and keeps it in nobody's chat. */
export function broadcast(server: GameServer, noticeid: number, ...values: (string | number)[]) {
  run(server.online, noticeid, ...values);
}

/** The same for those only who also read the author's lines in the world's channel. */
export function broadcastAt(author: Player, noticeid: number, ...values: (string | number)[]) {
  const { server, serverId } = author;
  run(
    server.online.filter((player) => hears(player, serverId)),
    noticeid,
    ...values,
  );
}

function run(hearers: readonly Player[], noticeid: number, ...values: (string | number)[]): void {
  const horn = HornMessageGS2C.with({ noticeid, noticePara: values.map(String) });
  for (const player of hearers) player.send(horn);
}

export function findLine(player: Player, channel: number, uuid: string): ChatGS2C | undefined {
  return linesIn(player, channel).find((line) => uuid !== "" && line.uuid === uuid);
}

/** Whom the field that goes with a line calls by name. */
export const calledIn = (server: GameServer, field: string): Player[] =>
  [...field.matchAll(/!\/\/call\/(\w+)@ /g)]
    .slice(0, MOST_CALLED)
    .flatMap(([, username]) => server.findPlayer(username) ?? []);

/** What the player could read in that channel, the oldest first. */
export function linesIn(player: Player, channel: number): ChatGS2C[] {
  if (isGuildChannel(channel)) {
    const guild = guildOf(player);
    return guild ? guildLinesOf(guild).lines.filter(({ type }) => type === channel) : [];
  }
  if (channel === enumChatType.privateChat) return lettersOf(player).lines;
  const said = squareOf(player.server).channels[channel] ?? [];
  return said.filter(({ realm }) => hears(player, realm)).map(({ line }) => line);
}

/**
 * Takes the line back, and gives what removes it from a screen, for the caller to send. That stays in the
 * line's place: whose line is cut now, hears of it with his next login.
 */
export function takeBack(line: ChatGS2C): ChatGS2C {
  const { type, uuid, createTime } = line;
  const z7z8Str = `${z7z8ChatType.Delete}|${uuid}`;
  return Object.assign(line, ChatGS2C.with({ type, createTime, z7z8Str }));
}

/** The team, the rally or the find has gone: nobody is to follow the calls to it in vain. */
export function takeBackCalls(server: GameServer, guid: string): void {
  const isCall = ({ z7z8Str }: ChatGS2C) => calledTo(z7z8Str) === guid;
  for (const { line, realm } of Object.values(squareOf(server).channels).flat()) {
    if (!isCall(line)) continue;
    const hearers = server.online.filter((player) => hears(player, realm));
    sendTo(hearers, takeBack(line));
  }
  for (const guild of knownGuilds(server))
    for (const line of guildLinesOf(guild).lines.filter(isCall))
      sendTo(guild.online, takeBack(line));
}

function calledTo(field: string): string | undefined {
  const [kind, , , rally] = field.split("|");
  if (Number(kind) === z7z8ChatType.GuildMassInvite) return rally;
  return (readCard(field)?.data as { guid?: string } | undefined)?.guid;
}

function sendTo(hearers: readonly Player[], line: ChatGS2C): void {
  for (const player of hearers) player.send(line);
}

export const hears = ({ serverId }: Player, realm: number): boolean =>
  realm === 0 || realm === serverId;

function sender({ data }: Player): Partial<ChatGS2C> {
  const { username, nickname, headIcon, headUrl, curTitle, sex, cLv, curChat } = data;
  return { username, nickname, headIcon, headUrl, curTitle, sex, cLv, curChat };
}

function remember<T extends ChatGS2C | Said>(server: GameServer, held: T[], said: T): void {
  held.push(said);
  const lineOf = (one: T): ChatGS2C => ("line" in one ? one.line : one);
  // A guild keeps its notices beside its talk.
  const alike = held.filter((one) => lineOf(one).type === lineOf(said).type);
  if (alike.length <= REMEMBERED.lines) return;
  const theirs = alike.filter((one) => {
    const { username, pUsername } = lineOf(one);
    return [username, pUsername].some((name) => server.findPlayer(name)?.isResident);
  });
  const spare = theirs.length > REMEMBERED.residents ? theirs : alike;
  held.splice(held.indexOf(oldestOfMost(spare, (one) => talkOf(lineOf(one)))), 1);
}

/** Nobody's letter goes for another's presents, and no notice of a leader for what is said to it. */
function talkOf({ type, username, pUsername, z7z8Str }: ChatGS2C): string {
  if (type === enumChatType.privateChat) return [username, pUsername].toSorted().join();
  return type === enumChatType.GuildNotice ? z7z8Str.split("|", 1)[0] : "";
}
