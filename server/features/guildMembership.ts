import { eCmdType, toJson } from "../../client/message/commands";
import { cUnionData, unionUserDataBase } from "../../client/message/vq/unionData";
import type { GameServer } from "../GameServer";
import { guildOf, onMemberEnter } from "../guilds";

/** Tells a player his guild. It comes before the guild's features: a client without one drops their news. */
export function guildMembership(server: GameServer): void {
  server.onEnter((player) => {
    if (!guildOf(player)) player.push(eCmdType.unionUserData, { texts: ["", ""] });
  });

  onMemberEnter(
    server,
    (player, { id: fId, data: { name: fName, level: fLv, leader: bName, usernames } }) => {
      const { username } = player;
      const count = usernames.length;
      player.push(eCmdType.unionUserData, {
        texts: [
          toJson(Object.assign(new unionUserDataBase(), { username, fId })),
          toJson(Object.assign(new cUnionData(), { fId, fName, fLv, bName, count })),
        ],
      });
    },
  );
}
