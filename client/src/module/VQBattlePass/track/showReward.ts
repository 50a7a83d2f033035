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
    each: (cell) => {
      cell.m_select.visible = isDue;
      cell.m_red.visible = isDue;
      cell.setClick(isDue ? onClaim : null);
    },
  });
}
