import type { RewardList } from "../../../../res/ui/VQCommon";
import type { ItemPair } from "../../../tbl";
import { PassState } from "../rules";

/** Shows the rewards of one track at a level. `state` is a `PassState`: what can be taken glows, and takes the tap. */
export function showReward(
  list: RewardList,
  pairs: readonly ItemPair[],
  { state, isLocked = false }: { state: number; isLocked?: boolean },
  onClaim: () => unknown,
): void {
  const isDue = state === PassState.CanReceive && !isLocked;
  list.show(pairs, {
    claimed: state === PassState.Recevied,
    locked: isLocked,
    tips: !isDue,
    each: (cell, index) => {
      cell.m_select.visible = isDue;
      // One tap takes them all. The ring of a next cell would lie over the dot.
      cell.m_red.visible = isDue && index === pairs.length - 1;
      cell.setClick(isDue ? onClaim : null);
    },
  });
}
