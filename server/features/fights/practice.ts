/** On a development server: fights for testers, which cost and pay nothing. */
import { eTeamtype } from "../../../client/message/enums";
import { NewFightEndGS2C } from "../../../client/message/game/FightMsg";
import type { GameServer } from "../../GameServer";
import { againstLevel } from "./lineups";
import { onUnclaimedScene } from "./reportedFights";
import { onServerFight } from "./serverFights";

export function practice(server: GameServer): void {
  if (!server.settings.development) return;

  onServerFight(server, eTeamtype.practice, (player, { row }) => ({
    fight: againstLevel(player, row),
    settle() {},
  }));

  onUnclaimedScene(server, (player, { taskType, tar_username }) => {
    // Foes are compared by the closest power. At equal distance the earlier resident stays: for a
    // player of 1000, 900 listed before 1100 is chosen.
    const distance = (other: typeof player) =>
      Math.abs(other.seen.combatPower - player.data.combatPower);
    // A name that finds nobody, or the player himself, falls back to that choice.
    const named = server.findPlayer(tar_username);
    return {
      opponent:
        named && named !== player
          ? named
          : server.residents.reduce((best, one) => (distance(one) < distance(best) ? one : best)),
      // `isWin` has already passed canBeWon, so a tester may report a win and be told of a loss.
      settle: (isWin) => player.send(NewFightEndGS2C.with({ taskType, isWin })),
    };
  });
}
