/*
 * Ties the two partner components to the generated UI classes and passes on a few shared helpers.
 * `bindAll` has to run before those components are created.
 */
import { UI_UpgradeComp, UI_VQFriendshipInfoContainer } from "../../../res/ui/VQFriendship";
import { checkCanUpStar } from "./calls";
import * as looks from "./looks";
import { UpgradeComp } from "./UpgradeComp";
import { VQFriendshipInfoContainer } from "./VQFriendshipInfoContainer";

/** What the partners' screens share. */
export class VQFriendshipUtils {
  static readonly setStarList = looks.setStarList;
  static readonly getPropStr = looks.getPropStr;
  static readonly checkCanUpStar = checkCanUpStar;

  private static isBound = false;

  /** Before the first screen of a partner is made. */
  static bindAll(): void {
    // Later calls end here, so the binding is done once however often it is asked for.
    if (VQFriendshipUtils.isBound) return;
    VQFriendshipUtils.isBound = true;
    UI_VQFriendshipInfoContainer.bind(VQFriendshipInfoContainer);
    UI_UpgradeComp.bind(UpgradeComp);
  }
}
