/** The drums before the sandworm: each beat draws one, which strengthens its drummer or everybody. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { cUnionShachongLog } from "../../../client/message/vq/unionPlaces";
import {
  DrumKind,
  type DrumEffect,
  drumPrice,
  whyNoDrum,
} from "../../../client/src/module/VQGuildWorldBoss/rules";
import { VQGuildWorldBossDrumTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { type Guild, requireGuild } from "../../guilds";
import { drawRow, pay } from "../../players";
import type { Player } from "../../Player";
import { refuseIf } from "../../refuse";
import { shared } from "../friends/ties";
import { hourOf, hunterOf, wormOf } from "./state";

/**
 * The log of a guild's day keeps this many of its latest beats.
 */
const MOST_LINES = 60;

export function drums(server: GameServer): void {
  server.onCommand(eCmdType.unionSandwormDrum, (player) => {
    const guild = requireGuild(player);
    const { drums } = hunterOf(player);
    // Refusals come before the payment, so a beat that is not allowed costs nothing.
    refuseIf(whyNoDrum(hourOf(guild) !== undefined, wormOf(guild).isSettled, drums));
    // The price follows from the beats made so far, as beat raises the count only afterwards.
    player.send(pay(player, [["GOLD", drumPrice(drums) ?? 0]]));
    const row = beat(player, guild);
    // The count is read anew, because the number taken out above is still the one before this
    // beat.
    return { numbers: [row.id, hunterOf(player).drums] };
  });
  server.onCommand(eCmdType.unionSandwormDrumLog, (player) => ({
    texts: [toJson(wormOf(requireGuild(player)).log)],
  }));
}

/**
 * Takes no payment and checks nothing: the command does both beforehand, while residents come here
 * straight from residentsHunt.
 */
export function beat(player: Player, guild: Guild): VQGuildWorldBossDrumTbl {
  const { server } = guild;
  const worm = wormOf(guild);
  const hunter = hunterOf(player);
  const row = drawRow(server.chance, VQGuildWorldBossDrumTbl.getAllCfg());
  const effect: DrumEffect = [row.attribute_id, row.effect];
  // An effect for everybody goes to the guild's worm and any other to the drummer; hunt later
  // joins both lists for the fight.
  (row.type === DrumKind.Everybody ? worm : hunter).effects.push(effect);
  hunter.drums++;
  hunter.drummedAt = server.now;
  const line = shared(new cUnionShachongLog(), player.data);
  worm.log.push(Object.assign(line, { time: server.now, cfgid: row.id }));
  // Up to 60 lines the count is zero or negative and splice removes nothing; with 61 it drops the
  // oldest one.
  worm.log.splice(0, worm.log.length - MOST_LINES);
  for (const member of guild.online) tellDrums(guild, member, [line]);
  return row;
}

/** What strengthens him now, and what has been beaten since he was told last. */
export function tellDrums(guild: Guild, player: Player, lines: cUnionShachongLog[] = []): void {
  const { effects, drums: count, drummedAt } = hunterOf(player);
  player.push(eCmdType.unionSandwormDrumInfo, {
    numbers: [lines.length > 0 ? 1 : 0, count, drummedAt],
    texts: [toJson([...wormOf(guild).effects, ...effects]), lines.length > 0 ? toJson(lines) : ""],
  });
}
