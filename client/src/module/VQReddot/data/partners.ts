/** The dots of the partners. */
import { FunctionOpenType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { VQFriendshipLedgerTbl, VQPresentGroupTbl, VQTimeBoxTbl } from "../../../tbl";
import { PresentEm } from "../../../../message/enums";
import { ServerTime } from "../../../utils/ServerTime";
import { canInvite, canRise, presentsDue, storiesDue } from "../../VQFriendship/calls";
import { checkCanUpStar } from "../../VQFriendship/looks";
import { PartnerMgr } from "../../VQPartner/PartnerMgr";
import { ErrandState } from "../../VQPartnerDispatch/rules";
import { VQPartnerDispatchData } from "../../VQPartnerDispatch/VQPartnerDispatchData";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";
import { VQReddotManager } from "../VQReddotManager";

/**
 * Covers several dots at once: rise, story, star, invitation and one present page per partner. The
 * first three look at the partners in flData, the last two walk the ledger, which can also name
 * partners the player does not have.
 */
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
    // Built anew at each access from the partners in flData. The refresh uses the length of this
    // same list, so the dot and other readers of the ids agree.
    return Object.values(DC.selfVo.flData.dic)
      .filter(canRise)
      .map(({ cfgId }) => cfgId);
  }

  override realRefresh(): void {
    const partners = Object.values(DC.selfVo.flData.dic);
    const ledger = VQFriendshipLedgerTbl.getAllCfg();
    this.setCount(VQReddotConst.friendshipUpgrade, VQDogFriendshipUpgradeReddotData.upgrade.length);
    // Adds up stories, not partners: three partners with 2, 0 and 1 stories due give 3. With no
    // partners the start value 0 remains.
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
      // Each partner has a present system of its own, found by adding the ledger id to the base:
      // id 3 gives dogFriendship + 3. Ids and the base must therefore stay in step with the
      // present tables.
      const system = PresentEm.dogFriendship + id;
      // A partner without present groups is passed over before a dot is asked for.
      if (VQPresentGroupTbl.getCfgBySys(system).length === 0) continue;
      const [page] = VQReddotManager.ins.getPresentRedArr(
        VQReddotConst.dogFriendshipPresent,
        system,
      );
      // A partner the player does not have gets an explicit 0, and presentsDue is not called for
      // it.
      this.setCount(page, DC.selfVo.flData.dic[id] ? presentsDue(id) : 0);
    }
  }
}

export class VQPartnerDispatchReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.PartnerDispatch;
  protected override readonly triggers = [
    EventName.VQ_PARTNER_DISPATCH_ONE_DATA_CHANGED,
    EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH,
  ];

  override realRefresh(): void {
    const { dataArr } = VQPartnerDispatchData;
    // Only completed errands count; those in any other state add nothing.
    this.setCount(
      VQReddotConst.partnerDispatch,
      dataArr.filter(({ state }) => state === ErrandState.Completed).length,
    );
  }
}

/** A box that can be opened, or one that could be put into a free slot. */
export class VQPartnerBoxReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Partner;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.TIME_BOX_UPDATE,
    EventName.CHANGEITEM_COUNT,
    EventName.VQ_HANGUP_TIME_CHANGED,
  ];

  override realRefresh(): void {
    // Empty slots are dropped by the check on boxId. The end time is inclusive, so a box is ready
    // in the very moment its time equals the server's.
    const ready = DC.getBagData().boxData.timeBoxArr.filter(
      (slot) => slot?.boxId && slot.eT <= ServerTime.serverTime,
    );
    const waits = VQTimeBoxTbl.getAllCfg().some(({ id }) => DC.getItemCostNum(id) > 0);
    // Waiting boxes add at most 1, however many there are: two ready boxes, a box in the bag and a
    // free slot give 3, and without the free slot 2.
    this.setCount(
      VQReddotConst.partnerBoxes,
      ready.length + Number(waits && PartnerMgr.checkHaveBoxPos()),
    );
  }
}
