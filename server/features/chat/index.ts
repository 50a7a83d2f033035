/*
 * Takes in the lines that players type or share, and sends each on to those who should hear it.
 * Records and share commands both end in `say`, which checks the words, the right to speak, the
 * attached field and the pace, in that order, before anything is paid or remembered. Keeping and
 * delivering lines is left to the functions of `lines`; afterwards the residents may answer and
 * the counters rise. The remembered lines come back at login and on joining a guild, and a line
 * can be taken back by its uuid.
 */
import { eCmdType } from "../../../client/message/commands";
import { enumChatType, ServerCounter, z7z8ChatType } from "../../../client/message/enums";
import { ChatC2GS, ChatGS2C, ChatGS2CArray } from "../../../client/message/game/ChatMsg";
import { whyNoVoice } from "../../../client/src/module/VQChatInput/rules";
import { NO_RALLY } from "../../../client/src/module/VQGuildWorld/rules/rallies";
import { type ItemPair, VQRelationshipFriendTbl as Settings } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf, mutedUntil, onMemberJoin, requireGuild } from "../../guilds";
import { count, pay } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { entryAt } from "../../requests";
import { renewFaces } from "../faces";
import { presentPlayer, tieOf } from "../friends/ties";
import { worldOf } from "../guildWorld/state";
import { matesIn, requireRoom } from "../team/rooms";
import { answer, commentOn } from "./answers";
import { heed } from "./calls";
import {
  broadcastAt,
  calledIn,
  findLine,
  isGuildChannel,
  lettersOf,
  linesIn,
  post,
  postLetter,
  takeBack,
  tell,
} from "./lines";
import { keepPace } from "./pace";
import { quiz } from "./quiz";
import { smallTalk } from "./smallTalk";
import { checkTyped, countShares } from "./typed";

const { world, family, allWorld, privateChat, gambleStone, GuildNotice, team } = enumChatType;
/** A notice whose text is the speaker's. */
const FREE_NOTICE = 10009;
const HORN_PRICE: ItemPair[] = [[111, 1]];
/** What is shared, called or drawn stands in a line between such marks. */
const MARKED = /\/\/|\[#\d/;
const CHANNELS = [world, family, allWorld, gambleStone, GuildNotice];

/** The chat: it checks every line, and only it speaks for the game. */
export function chat(server: GameServer): void {
  quiz(server);
  smallTalk(server);

  server.onEnter(sendHistory);
  // A new member reads what his guild has said before. A whole history would begin his other tabs anew.
  onMemberJoin(server, (player) => {
    for (const line of historyOf(player, [family, GuildNotice])) player.send(line);
  });

  server.onRecord(ChatC2GS, (player, { type, msg, username, z7z8Str }) => {
    const [kind, target = ""] = z7z8Str.split("|");
    if (Number(kind) === z7z8ChatType.Delete) return remove(player, type, target);
    say(player, type, msg, username, z7z8Str);
  });

  server.onCommand(eCmdType.share, (player, [channel], [username = "", data = "", words = ""]) => {
    // The marks are put on here and then counted, so data that does not make a recognised share is
    // refused before `say` sees it.
    const line = `${words}?//xyz/${data}//?`;
    if (countShares(line) === 0) refuse(Refused.BadRequest);
    say(player, channel, line, username, "");
    return { numbers: [channel] };
  });
}

function sendHistory(player: Player): void {
  player.send(ChatGS2CArray.with({ chatArr: historyOf(player, [...CHANNELS, privateChat]) }));
}

/** Everybody goes by the name that he has now, on both sides of a conversation. */
function historyOf(player: Player, channels: number[]): ChatGS2C[] {
  const { server } = player;
  const lines = channels.flatMap((channel) => linesIn(player, channel));
  // Who can no longer be found keeps the nickname that was stored with the line.
  for (const line of renewFaces(server, lines))
    if (line.pUsername)
      line.pNickname = server.findPlayer(line.pUsername)?.seen.nickname ?? line.pNickname;
  // The lines were gathered channel by channel, so they are put in order of time across all of
  // them.
  return lines.sort((a, b) => a.createTime - b.createTime);
}

function say(player: Player, type: enumChatType, typed: string, to: string, field: string): void {
  const msg = checkTyped(typed);
  requireRight(player, type, field);
  // `parseInt` stops at the first `|`: a field such as `3|77_4` gives 3, where `Number` on the
  // whole would give NaN.
  const isHorn = type === world && Number.parseInt(field) === z7z8ChatType.Horn;
  if (isHorn && MARKED.test(msg)) refuse("号角只传话，图和东西传不出去");
  const z7z8Str = isHorn ? "" : checkField(player, type, field, msg);
  // Stands after the checks, so a refused line does not use up the pace, and before the price and
  // the stranger's count, so whoever speaks too fast neither pays nor loses one of his few lines.
  keepPace(player);
  const other = type === privateChat ? correspondentOf(player, to) : undefined;
  // The horn is paid before it is heard. It then goes on below as an ordinary line of the world's
  // channel, with an empty field, and so is remembered there too.
  if (isHorn) {
    player.send(pay(player, HORN_PRICE));
    broadcastAt(player, FREE_NOTICE, `${player.data.nickname}：${msg}`);
  }
  const said = { type, msg, z7z8Str };
  if (other) postLetter(player, other, said);
  else if (type === team) tell(player, matesIn(player.server, requireRoom(player)), said);
  else {
    const { uuid } = post(player.server, player, said);
    // An empty field marks the notice itself. Comments carry one, and so do not set the guild
    // mates commenting in turn.
    if (type === GuildNotice && z7z8Str === "") commentOn(player, uuid);
    if (type === family) heed(player, msg);
  }
  answer(player, said, other);
  count(player, ServerCounter.ChatLines);
  if (countShares(msg) > 0) count(player, ServerCounter.Shares);
}

function requireRight(player: Player, channel: enumChatType, field: string): void {
  const { shipGrade } = player.data;
  // A team asks for nothing but a room; the guild's channels return before the level rule as well,
  // which leaves that rule to the other channels.
  if (channel === team) return void requireRoom(player);
  if (!CHANNELS.includes(channel) && channel !== privateChat) refuse(Refused.BadRequest);
  if (isGuildChannel(channel)) {
    const { leader } = requireGuild(player).data;
    // A mute that ends at 500 still holds at 499 and is over at 500.
    if (mutedUntil(player) > player.server.now) refuse(Refused.Muted);
    const comments = Number.parseInt(field) === z7z8ChatType.Comment;
    if (channel === GuildNotice && !comments && leader !== player.username) refuse(Refused.NoRight);
    return;
  }
  if (!player.isResident) refuseIf(whyNoVoice(channel, shipGrade));
}

/** A stranger hears a few lines at most until he answers. */
function correspondentOf(player: Player, username: string): Player {
  const other = presentPlayer(player, username);
  // Writing back counts as an answer: it wipes what the other has sent in vain, so he may write
  // afresh.
  delete lettersOf(other).unanswered[player.username];
  if (tieOf(player, other)) return other;
  const { unanswered } = lettersOf(player);
  const sent = unanswered[username] ?? 0;
  // With a limit of 3, the counts 0, 1 and 2 pass and the fourth line is refused. Without the
  // setting there is no limit, and players with a tie have returned above, uncounted.
  if (sent >= (Settings.stranger_chat ?? Infinity)) refuse("对方还没回话，先等等");
  unanswered[username] = sent + 1;
  return other;
}

/** What goes with a line, made anew from what the server knows: no client vouches for names or lines. */
function checkField(player: Player, channel: enumChatType, field: string, msg: string): string {
  if (field === "") return "";
  const kind = Number.parseInt(field);
  if (kind === z7z8ChatType.GuildMassInvite && channel === family) {
    const { rallies } = worldOf(requireGuild(player));
    const rally = entryAt(rallies, field.split("|")[3]) ?? refuse(NO_RALLY);
    const { guid, type, cfgID, mowuId, joinUsernames } = rally;
    // A line in the player's words would shift the fields behind them.
    const words = msg.replaceAll("|", "");
    // The guid has to stay fourth, at index 3: it is read from there above, and again when the
    // calls to a rally that has gone are taken back.
    return [kind, words, joinUsernames.length + 1, guid, type, cfgID, mowuId].join("|");
  }
  if (kind === z7z8ChatType.Comment && channel === GuildNotice) {
    const [, uuid = ""] = field.split("|");
    // A comment is nothing without its notice, so a lost one refuses the line; a lost quote below
    // is merely dropped and the words still go out.
    return findLine(player, channel, uuid) ? `${kind}|${uuid}` : refuse(Refused.Outdated);
  }
  // Both parts are optional but must fill the whole field: `3|77_4!&!4|!//call/amy@ x//!` gives
  // `77_4` as the quote and the rest as the call. Anything left over is a bad request.
  const [, quoted = "", call = ""] =
    /^(?:3\|([\w]*)!&!)?(?:4\|(.*))?$/s.exec(field) ?? refuse(Refused.BadRequest);
  // Nobody but its members keeps the lines of a team.
  const isKnown = channel === team ? quoted !== "" : findLine(player, channel, quoted);
  const quote = isKnown ? `${z7z8ChatType.Quote}|${quoted}!&!` : "";
  // Of each call just the username is used; the name shown after it is the server's. Unknown
  // usernames fall out, and `calledIn` looks at no more than three.
  const calls = calledIn(player.server, call).map(
    ({ username, data }) => `!//call/${username}@ ${data.nickname}//!`,
  );
  return quote + (calls.length > 0 ? `${z7z8ChatType.At}|${calls.join("")}` : "");
}

/** The author takes his own words back; the leader also those of his guild. */
function remove(player: Player, channel: enumChatType, uuid: string): void {
  const line = findLine(player, channel, uuid) ?? refuse(Refused.Outdated);
  const isLeader = isGuildChannel(channel) && guildOf(player)?.data.leader === player.username;
  // Letters cannot be taken back, not even by their author. This has to be settled before
  // `takeBack`, which overwrites the remembered line in place, author's details included.
  if (channel === privateChat || (line.username !== player.username && !isLeader))
    refuse(Refused.NoRight);
  const notice = takeBack(line);
  const hearers = isGuildChannel(channel) ? requireGuild(player).online : player.server.online;
  for (const each of hearers) each.send(notice);
}
