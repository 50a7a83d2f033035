/** What a member sees of other guilds and of their members. */
import { eCmdType, type MemberPet, toJson } from "../../../client/message/commands";
import type { GameServer } from "../../GameServer";
import { findGuild, guildOf, requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { distinctIn } from "../../requests";
import { guildRow, memberRecord } from "../guild/records";
import { pitchAll } from "./camps";
import { populate } from "./events";
import { worldOf } from "./state";

/**
 * Names beyond the sixtieth are left out of the answer without a refusal.
 */
const MOST_AT_ONCE = 60;

export function visits(server: GameServer): void {
  // The cut comes after distinctIn, so repeated names don't use up the limit. A name that finds no
  // player yields an empty list, which flatMap drops, so an answer may be shorter than the
  // request.
  const playersIn = (text: string): Player[] =>
    distinctIn(text)
      .slice(0, MOST_AT_ONCE)
      .flatMap((username) => server.findPlayer(String(username)) ?? []);

  server.onCommand(eCmdType.unionOtherSLG, (player, _, [id]) => {
    requireGuild(player);
    const guild = findGuild(server, id) ?? refuse(Refused.NoSuchGuild);
    // Both calls come before the maps are turned into JSON, so that the visitor gets whatever
    // camps and events they leave behind.
    pitchAll(guild);
    populate(guild);
    const { camps, armies, events } = worldOf(guild);
    const members = guild.members.map((member) => memberRecord(member, guild));
    const maps = [toJson(camps), toJson(armies), toJson(events)] as const;
    return { texts: [id, toJson(members), ...maps, toJson(guildRow(guild, player))] };
  });

  server.onCommand(eCmdType.unionOtherMember, (player, _, [text]) => {
    requireGuild(player);
    const others = playersIn(text);
    const members = others.map((other) => memberRecord(other, guildOf(other)));
    // The names go back beside the records in the same order, since playersIn may have dropped
    // some and the asked list no longer matches by position.
    return { texts: [toJson(others.map(({ username }) => username)), toJson(members)] };
  });

  server.onCommand(eCmdType.unionOtherPet, (player, _, [text]) => {
    requireGuild(player);
    const pets = playersIn(text).map(({ username, seen }): MemberPet => {
      // Empty places are skipped. On equal levels the earlier pet wins, as the sort is stable, and
      // toSorted leaves the line itself untouched. Nobody in line gives null.
      const line = seen.deputyData.deputyPosArr.flatMap(({ deputy }) => deputy ?? []);
      const strongest = line.toSorted((a, b) => b.lv - a.lv).at(0);
      return { username, pet: strongest?.copyOne() ?? null };
    });
    return { texts: [toJson(pets)] };
  });
}
