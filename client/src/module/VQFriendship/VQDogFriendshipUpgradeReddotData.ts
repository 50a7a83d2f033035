/*
 * Counts what can be done for the partners and sets the counts on their badge nodes. Affinity,
 * stories and stars are counted over the partners in the record, invitations and presents over the
 * whole ledger table, which also holds those who have not joined.
 */
import { FunctionOpenType, PresentEm } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQFriendshipLedgerTbl, VQPresentGroupTbl } from "../../tbl";
import { canInvite, canRise, checkCanUpStar, presentsDue, storiesDue } from "./calls";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQReddotManager } from "../VQReddot/VQReddotManager";

export class VQDogFriendshipUpgradeReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Partner;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_FRIENDSHIP_DATA,
    EventName.VQ_PRESENT_DATA_CHANGE,
    EventName.CHANGEITEM_COUNT,
  ];

  /** The partners whose affinity can rise now. */
  static get upgrade(): number[] {
    return Object.values(DC.selfVo.flData.dic)
      .filter(canRise)
      .map(({ cfgId }) => cfgId);
  }

  override realRefresh(): void {
    const partners = Object.values(DC.selfVo.flData.dic);
    const ledger = VQFriendshipLedgerTbl.getAllCfg();
    this.setCount(VQReddotConst.friendshipUpgrade, VQDogFriendshipUpgradeReddotData.upgrade.length);
    // This adds up stories, not partners: two partners with 2 and 1 due give 3. The star count
    // below is of partners.
    this.setCount(
      VQReddotConst.friendshipStory,
      partners.reduce((sum, partner) => sum + storiesDue(partner), 0),
    );
    this.setCount(
      VQReddotConst.friendshipStar,
      partners.filter(({ cfgId, star }) => checkCanUpStar(cfgId, star)).length,
    );
    this.setCount(VQReddotConst.friendshipInvite, ledger.filter(canInvite).length);
    for (const { id } of ledger) {
      const system = PresentEm.dogFriendship + id;
      // A partner without present groups is passed over before a node is asked for him.
      if (VQPresentGroupTbl.getCfgBySys(system).length === 0) continue;
      const [page] = VQReddotManager.ins.getPresentRedArr(
        VQReddotConst.dogFriendshipPresent,
        system,
      );
      // Zero is set for one who has not joined, so his node keeps no earlier count.
      this.setCount(page, DC.selfVo.flData.dic[id] ? presentsDue(id) : 0);
    }
  }
}
