/*
 * Handles one command with two actions on the box kept in the player's data. Starting puts a new
 * box of a randomly picked kind there, unless one is still open. Opening a keyhole costs one key
 * and marks its slot, and the last keyhole also grants the reward of the box's kind and closes it,
 * which makes room for the next.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import {
  isBoxOpen,
  keyholeCount,
  kindOf,
  newBox,
  nextKeyhole,
  TrapAction,
} from "../../client/src/module/VQGuildLiuHe/rules";
import { VQGuildRuinSettingTbl, VQGuildTrapRewardTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { requireGuild } from "../guilds";
import { grant, pay } from "../players";
import { Refused, refuse } from "../refuse";
import { wholeNumber } from "../requests";

/** A member opens six-harmony boxes, one after another, a key for each keyhole. */
export function guildTrap(server: GameServer): void {
  server.onCommand(eCmdType.guildTrap, (player, [action, wanted]) => {
    requireGuild(player);
    const { z7z8Data } = player.data;
    const box = z7z8Data.gtArr;
    if (action === TrapAction.Start) {
      if (isBoxOpen(box)) refuse("先把手里这只打开");
      const { trap_type } = player.chance.pick(VQGuildTrapRewardTbl.getAllCfg());
      z7z8Data.gtArr = newBox(trap_type);
      return { numbers: [action, 0], texts: [toJson(z7z8Data.gtArr), "", ""] };
    }
    if (action !== TrapAction.OpenKeyhole || !isBoxOpen(box)) refuse(Refused.BadRequest);
    // Counted from 1, because slot 0 belongs to the box itself and is cleared to close it.
    const keyhole = wholeNumber(wanted, 1, keyholeCount());
    if (box[keyhole]) refuse(Refused.BadRequest);
    // Paid only after the keyhole proved valid and unopened, so a wrong or repeated request costs
    // no key.
    const paid = pay(player, [[VQGuildRuinSettingTbl.getValue("trap_key") ?? 0, 1]]);
    box[keyhole] = 1;
    // Asked after the slot is marked, otherwise the last keyhole would still be found.
    const isLast = nextKeyhole(box) === undefined;
    const reward = isLast ? toJson(grant(player, kindOf(box)?.trap_reward)) : "";
    // Cleared after `kindOf` has read the box for its reward.
    if (isLast) box[0] = 0;
    return { numbers: [action, keyhole], texts: [toJson(box), toJson(paid), reward] };
  });
}
