/** The residents in the guilds of real players: they come, greet, and write their names on the day's list. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { enumChatType, RenameKind } from "../../../client/message/enums";
import { GuideChgNicknameMSG } from "../../../client/message/game/GLoginMsg";
import { bearsName, membersAt } from "../../../client/src/module/VQGuild/rules";
import type { GameServer } from "../../GameServer";
import { findGuild, type Guild, guildOf, onMemberJoin, onMemberLeave } from "../../guilds";
import type { Player } from "../../Player";
import { WELCOMES } from "../chat/sayings";
import { remark } from "../chat/smallTalk";
import { tellNewFace } from "../faces";
import { isOnline } from "../friends/presence";
import { playerState } from "../../state";
import { sentAwayBy, waitingAt } from "./applications";
import { onceADay } from "./duties";
import { noteNewName } from "./sameName";
import { signsOf } from "./signIn";

/** A new guild soon has a few, then one now and then. No more than so many wait to be let in. */
const COMING = { first: 40, soon: 90, later: 3600, few: 5, waiting: 3 };
/** Of a guild's places; the rest is for real players. */
const MOST_OF_THEM = 0.6;
const LEAST_LEVEL = 12;
const EVERY = 600;

const ownNameOf = playerState("nameBeforeGuilds", () => ({ nickname: "" }));

const come = alarm<string>("guildNewcomer", (server, id) => {
  const guild = findGuild(server, id);
  if (!guild || server.findPlayer(guild.data.leader)?.isResident) return;
  const { usernames: sentAway } = sentAwayBy(guild);
  const waiting = waitingAt(guild).filter(({ isResident }) => isResident);
  const residents = [...guild.members.filter(({ isResident }) => isResident), ...waiting];
  const isFull =
    waiting.length >= COMING.waiting ||
    residents.length >= membersAt(guild.data.level) * MOST_OF_THEM;
  const known = [...sentAway, ...waiting.map(({ username }) => username)];
  const newcomer = isFull ? undefined : findFree(guild, known);
  if (newcomer) server.act(newcomer, eCmdType.unionJoin, [], [toJson([id])]);
  // Whoever has sent some away has fewer coming.
  const isSoon = residents.length < COMING.few && sentAway.length === 0;
  come(server, server.now + (isSoon ? COMING.soon : COMING.later), id);
});

export function mates(server: GameServer): void {
  onMemberJoin(server, (player, guild) => {
    if (player.isResident) return;
    if (guild.data.leader === player.username)
      return come(server, server.now + COMING.first, guild.id);
    const awake = awakeIn(guild);
    if (awake.length > 0)
      remark(player.chance.pick(awake), enumChatType.family, player.chance.pick(WELCOMES));
  });

  onMemberLeave(server, (player, guild) => {
    if (!player.isResident) return;
    takeOwnName(player);
    sentAwayBy(guild).usernames.push(player.username);
  });

  onceADay(
    server,
    "guildSigns",
    EVERY,
    (member) => signsOf(member).count === 0,
    (member) => server.act(member, eCmdType.unionSign, [0]),
  );
  server.schedule.every("guildNames", EVERY, () => {
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? [])))
      takeName(awakeIn(guild), guild);
  });
}

const awakeIn = ({ members }: Guild): Player[] =>
  members.filter((member) => member.isResident && isOnline(member));

/**
 * One after the other takes the name that the guild shares, each from the name that he came with. He goes
 * by that again once the guild shares none.
 */
function takeName(members: Player[], { data, server }: Guild): void {
  const { namePrefix } = data;
  if (namePrefix === "") return void members.some(takeOwnName);
  const next = members.find((member) => !bearsName(member.data.nickname, namePrefix));
  if (!next) return;
  const { nickname, headIcon, headUrl, sex, curChat: chat } = next.data;
  const own = (ownNameOf(next).nickname ||= nickname);
  const request = { headIcon, headUrl, sex, chat, nickname: namePrefix + own };
  server.act(next, GuideChgNicknameMSG.with({ ...request, type: RenameKind.ForcedByGuild }));
}

/** Whether he has gone by another one until now. */
function takeOwnName(resident: Player): boolean {
  const { data, server } = resident;
  const [before, own] = [data.nickname, ownNameOf(resident).nickname || data.nickname];
  if (server.everybody.some((one) => one.data.nickname === own)) return false; // he himself, mostly
  data.nickname = own;
  noteNewName(resident, before);
  tellNewFace(resident);
  return true;
}

function findFree({ data, server }: Guild, known: readonly string[]): Player | undefined {
  const free = server.residents.filter(
    (resident) =>
      !guildOf(resident) &&
      !known.includes(resident.username) &&
      resident.data.shipGrade >= LEAST_LEVEL &&
      resident.data.combatPower >= data.combatLimit,
  );
  return free.length > 0 ? server.chance.pick(free) : undefined;
}
