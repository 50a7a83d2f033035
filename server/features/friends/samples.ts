/** Friends for a player who is set up rather than played. */
import { FriendBondState } from "../../../client/message/enums";
import type { Player } from "../../Player";
import { befriend, circleOf, requireTie } from "./ties";

/**
 * Takes residents from index 20 on: for a count of 3, those at 20 to 22 become friends and those
 * at 23 to 25 applicants. The count must be at least 1, since the first friend is bonded on both
 * sides.
 */
export function haveFriends(player: Player, count: number): void {
  const { residents } = player.server;
  const near = residents.slice(20, 20 + 2 * count);
  for (const resident of near.slice(0, count)) befriend(player, resident);
  const [first] = near;
  for (const tie of [requireTie(player, first), requireTie(first, player)])
    Object.assign(tie, { bond: FriendBondState.Bonded, degree: 120, intimacy: 45 });
  circleOf(player).applicants.push(...near.slice(count).map(({ username }) => username));
}
