/** The drums before the sandworm: each beat draws one, which strengthens its drummer or everybody. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { cUnionShachongLog } from "../../../client/message/vq/unionPlaces";
import {
  DrumKind,
  type DrumEffect,
  drumPrice,
} from "../../../client/src/module/VQGuildWorldBoss/rules";
import { VQGuildWorldBossDrumTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { type Guild, requireGuild } from "../../guilds";
import { drawRow, pay } from "../../player";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { shared } from "../friends/ties";
import { hourOf, hunterOf, wormOf } from "./state";

const MOST_LINES = 60;

export function drums(server: GameServer): void {
  server.onCommand(eCmdType.unionSandwormDrum, (player) => {
    const guild = requireGuild(player);
    if (!hourOf(guild)) refuse("它今天不来，鼓先歇着");
    if (wormOf(guild).isSettled) refuse("它睡着了，明天再敲");
    const price = drumPrice(hunterOf(player).drums) ?? refuse(Refused.NoTimesLeft);
    player.send(pay(player, [["GOLD", price]]));
    const row = beat(player, guild);
    return { numbers: [row.id, hunterOf(player).drums] };
  });
  server.onCommand(eCmdType.unionSandwormDrumLog, (player) => ({
    texts: [toJson(wormOf(requireGuild(player)).log)],
  }));
}

export function beat(player: Player, guild: Guild): VQGuildWorldBossDrumTbl {
  const { server } = guild;
  const worm = wormOf(guild);
  const hunter = hunterOf(player);
  const row = drawRow(server.chance, VQGuildWorldBossDrumTbl.getAllCfg());
  const effect: DrumEffect = [row.attribute_id, row.effect];
  (row.type === DrumKind.Everybody ? worm : hunter).effects.push(effect);
  hunter.drums++;
  hunter.drummedAt = server.now;
  const line = shared(new cUnionShachongLog(), player.data);
  worm.log.push(Object.assign(line, { time: server.now, cfgid: row.id }));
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
