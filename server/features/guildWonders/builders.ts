/** The residents' part: their carts stand at the wonders of their guilds, and they give a brick now and then. */
import { eCmdType } from "../../../client/message/commands";
import {
  eRankType,
  eUnionWonderType,
  FunctionOpenType,
  GuildDonateType,
} from "../../../client/message/enums";
import { placesAt, wonderKinds } from "../../../client/src/module/VQGuildWonder/rules/places";
import { VQGuildSettingTbl } from "../../../client/src/tbl";
import { clamp } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import { allGuilds, type Guild, guildOf, onMemberEnter } from "../../guilds";
import { grant, hasEarnedFunction } from "../../players";
import type { Player } from "../../Player";
import { onResidentHours } from "../../residents/hours";
import { onceADay } from "../guild/duties";
import { keennessIn } from "../rankings";
import { countAllWork, noteBricks } from "./building";
import { bringHome, buildersAt, park, tellCarts } from "./carts";
import { builderOf, wondersOf } from "./state";

const EVERY = 600;
/** Of the places at a wonder; the rest is for real players. */
const MOST_OF_THEM = 0.5;
/** Nobody looks in on the other guilds: there each member lays between so many bricks an hour. */
const ELSEWHERE = { everySeconds: 3600, least: 5, most: 28 };

/** Gives what is to be called ahead of a settlement. */
export function builders(server: GameServer): () => void {
  // Whoever was away for a night finds no cart that has stood there full since.
  server.onWake((player) => {
    const guild = player.isResident ? undefined : guildOf(player);
    if (guild) lookAfter(guild);
  });
  onMemberEnter(server, (player, guild) => sendOut(guild));

  server.schedule.every("guildWonderWork", EVERY, () => {
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? []))) {
      lookAfter(guild);
      sendOut(guild);
    }
  });
  onceADay(server, "guildWonderGifts", (member) => builderOf(member).donations === 0, give);

  return onResidentHours(server, "guildWonderElsewhere", ELSEWHERE.everySeconds, (times) => {
    const { least, most } = ELSEWHERE;
    for (const guild of allGuilds(server)) {
      if (guild.members.some(({ isResident }) => !isResident)) continue;
      for (const member of guild.members) {
        const pace = least + (most - least) * keennessIn(member, eRankType.wonderDayA);
        if (mayBuild(member)) noteBricks(member, times * Math.round(pace));
      }
    }
  });
}

/** The carts' work is counted, and the residents bring home what theirs hold. */
function lookAfter(guild: Guild): void {
  countAllWork(guild);
  if (guild.server.settings.idleResidents) return;
  // No request of theirs: the whole guild would get up for it at once.
  for (const member of guild.members) if (member.isResident) bringHome(member, guild);
}

const mayBuild = (player: Player): boolean =>
  hasEarnedFunction(player, FunctionOpenType.GuildWonder, player.server.now);

/** The members hear of all carts at once. */
function sendOut(guild: Guild): void {
  const residents = guild.members.filter(({ isResident }) => isResident);
  const players = guild.members.length - residents.length;
  const at = (kind: eUnionWonderType) =>
    residents.filter((member) => builderOf(member).type === kind);
  // Each player finds a place wherever he likes, as long as there are few of them.
  const mostAt = (kind: eUnionWonderType) => {
    const places = placesAt(kind, wondersOf(guild));
    return clamp(places - players, 1, Math.ceil(places * MOST_OF_THEM));
  };
  const tooMany = wonderKinds.flatMap((kind) => at(kind).slice(mostAt(kind)));
  for (const member of tooMany) park(member, eUnionWonderType.Null);
  const atHome = at(eUnionWonderType.Null);
  const before = atHome.length;
  for (const kind of wonderKinds) {
    const free = mostAt(kind) - buildersAt(guild, kind);
    for (const member of atHome.splice(0, Math.max(free, 0))) park(member, kind);
  }
  if (tooMany.length > 0 || atHome.length < before) guild.online.forEach(tellCarts);
}

function give(member: Player): void {
  grant(member, VQGuildSettingTbl.normalDonateCost ?? []);
  member.server.act(member, eCmdType.unionWonderDonate, [
    member.chance.pick([...wonderKinds]),
    GuildDonateType.Normal,
  ]);
}
