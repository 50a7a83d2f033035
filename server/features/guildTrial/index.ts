/** The guild trial: an examiner for the whole week, and from its fifth day on a vault.  */
import { eCmdType, toJson } from "../../../client/message/commands";
import type { GameServer } from "../../GameServer";
import { onMemberEnter } from "../../guilds";
import { trialFights } from "./fights";
import { infoAnswer, recordOf } from "./record";
import { roomIdOf, rooms } from "./rooms";
import { trialScores } from "./scores";
import { vault } from "./vault";

export function guildTrial(server: GameServer): void {
  const tell = (player: Parameters<typeof infoAnswer>[0]) =>
    player.push(eCmdType.qinlingTrialInfo, infoAnswer(player, roomIdOf(player)));
  onMemberEnter(server, tell);
  // infoAnswer reads through recordOf, so telling a player also brings his record up to the new
  // day. Whoever is offline is skipped; his record catches up when it is next read.
  server.onNewDay((player) => {
    if (player.connection) tell(player);
  });
  server.onCommand(eCmdType.qinlingTrialLogs, (player) => ({
    texts: [toJson(recordOf(player).logs)],
  }));
  rooms(server);
  trialFights(server);
  vault(server);
  trialScores(server);
}
