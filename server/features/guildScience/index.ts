/*
 * Joins the parts of guild science to the server and builds the message that shows a member its
 * whole state. `stateFor` takes what is unlocked and donated from the guild, and what is learned
 * from the player. It answers the client's own request, and `tell` pushes the same content when a
 * member enters; `research` is handed `tell` to use after changes of its own.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import type { GameServer } from "../../GameServer";
import { onMemberEnter, requireGuild } from "../../guilds";
import type { Answer, Player } from "../../Player";
import { learnerOf, learning } from "./learning";
import { donationCounts, research, researchOf } from "./research";
import { researchers } from "./researchers";

export { idleRaisesOf, scienceBonus } from "./learning";

/** The guild unlocks its sciences one by one, out of what the members give; then each learns them for himself. */
export function guildScience(server: GameServer): void {
  const tell = (member: Player) => member.push(eCmdType.unionScienceData, stateFor(member));
  onMemberEnter(server, tell);
  server.onCommand(eCmdType.unionScienceData, stateFor);
  research(server, tell);
  learning(server);
  researchers(server);
}

/**
 * Goes through `requireGuild`, so call it only for a player who has a guild.
 */
function stateFor(player: Player): Answer<eCmdType.unionScienceData> {
  const { unlocked, donating, donations } = researchOf(requireGuild(player));
  const { learned, learning: running } = learnerOf(player);
  return {
    numbers: [...donationCounts(player), donations],
    texts: [toJson(unlocked), toJson(donating), toJson(learned), toJson(running)],
  };
}
