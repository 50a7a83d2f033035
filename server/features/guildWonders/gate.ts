import { FunctionOpenType } from "../../../client/message/enums";
import { type Guild, requireGuild } from "../../guilds";
import { requireFunction } from "../../players";
import type { Player } from "../../Player";

/** The player's guild, if he may take part in its wonders. */
export function requireWonders(player: Player): Guild {
  requireFunction(player, FunctionOpenType.GuildWonder, player.server.now);
  return requireGuild(player);
}
