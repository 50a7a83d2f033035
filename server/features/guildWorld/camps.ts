/** Everybody's tent. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { unionCampsiteData } from "../../../client/message/vq/unionWorld";
import { whyTentStays } from "../../../client/src/module/VQGuildWorld/rules/armies";
import { CAMP_RANGE } from "../../../client/src/module/VQGuildWorld/rules/targets";
import { VQGuildWorldExploreSettingTbl as Settings } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { type Guild, onMemberJoin, onMemberLeave, requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { dropArmies, hasArmies } from "./armies";
import { freeSpot, isFree, Spots } from "./cells";
import { chargesOf, explorerOf, pushToGuild, worldOf } from "./state";

export function camps(server: GameServer): void {
  onMemberJoin(server, (player, guild) => pitch(guild, player));
  onMemberLeave(server, (player, guild) => {
    dropArmies(guild, player.username);
    const { camps: held } = worldOf(guild);
    const camp = held[player.username];
    // This stands before the check for a camp, so that a member without a tent gets his charges
    // back too.
    giveChargesBack(player);
    if (!camp) return;
    const { massTime, massCount, joinMassCount, massRewards } = camp;
    // His rally figures go with him, and `pitch` puts them on his next camp, so changing guilds
    // does not start them afresh.
    explorerOf(player).rallies = { massTime, massCount, joinMassCount, massRewards };
    delete held[player.username];
    pushToGuild(guild, eCmdType.unionSLGCamp, { numbers: [1], texts: [toJson(camp)] });
  });

  server.onCommand(eCmdType.unionMoveCampsite, (player, [cell]) => {
    const guild = requireGuild(player);
    const point = wholeNumber(cell, 1);
    // This finds his tent, or puts one up if he has had none so far.
    const camp = pitch(guild, player);
    refuseIf(whyTentStays(hasArmies(guild, player)));
    // His own tent is left out of the taken cells, so he may move by less than its width.
    if (!camp || !isFree(guild, point, CAMP_RANGE, player)) refuse("这里搭不下帐篷");
    camp.point = point;
    explorerOf(player).lastMove = server.now;
    const answer = {
      numbers: [server.now],
      texts: [player.username, String(point)],
    } satisfies Parameters<typeof pushToGuild<eCmdType.unionMoveCampsite>>[2];
    // The mover gets the same content as the answer to his command, so he is skipped here.
    for (const member of guild.online)
      if (member !== player) member.push(eCmdType.unionMoveCampsite, answer);
    return answer;
  });
}

/** What his radar has found stays where it is, in a country that he sees no more. */
function giveChargesBack(player: Player): void {
  const held = explorerOf(player);
  const [charges, time] = chargesOf(player);
  // Each find is worth what `needstrength` says, or 1 without it: 3 finds at 2 each turn 4 charges
  // into 10. They must be counted before the list is emptied below.
  const spent = Object.keys(held.radarEvents).length * (Settings.needstrength ?? 1);
  held.radar.charges = [charges + spent, time];
  held.radarEvents = {};
}

/** For a guild that is older than its map. */
export function pitchAll(guild: Guild): void {
  // Whoever has a tent already keeps it where it is, so this can run again without harm.
  for (const member of guild.members) pitch(guild, member);
}

/** His camp. None only where a guild is fuller than its country. */
function pitch(guild: Guild, player: Player): unionCampsiteData | undefined {
  const { camps: held } = worldOf(guild);
  const { username } = player;
  // 0 means that no new tent is put up, either because he has one or because no spot is free. The
  // next line then gives back the tent he has, or undefined.
  const point = held[username] ? 0 : freeSpot(guild, Spots.Camps, CAMP_RANGE);
  if (!point) return held[username];
  // The kept rally figures come last, so a `massTime` among them replaces the present time set
  // just before.
  const camp = Object.assign(new unionCampsiteData(), {
    guid: `${guild.id}_camp${username}`,
    ...{ username, point, massTime: guild.server.now },
    ...explorerOf(player).rallies,
  });
  held[username] = camp;
  pushToGuild(guild, eCmdType.unionSLGCamp, { numbers: [0], texts: [toJson(camp)] });
  return camp;
}
