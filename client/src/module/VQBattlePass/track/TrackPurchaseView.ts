import type { trackPurchase } from "../../../../res/ui/VQPassTrack";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { RechargeMgr } from "../../../manager/RechargeMgr";
import type { ItemPair } from "../../../tbl";
import { MsgLock } from "../../../tools/MsgLock";
import { mergePairs } from "../../item/rules";
import { PurchaseForm } from "../../kit/VQPurchaseButton";

type PurchaseUI = ReturnType<ReturnType<typeof trackPurchase>["create"]>;

/** What a paid track adds, and its price. */
export interface TrackOffer {
  free: readonly ItemPair[];
  paid: readonly ItemPair[];
  /** Of `paid`, how many levels can be claimed at once. */
  dueLevels: number;
  /** The last level that can still be reached, where the last of all can't. */
  lastLevel?: number;
  rechargeId: number;
}

export abstract class TrackPurchaseView extends FUIBase<PurchaseUI> {
  private readonly msgLock = new MsgLock();
  private rechargeId = 0;

  override onAwake(): void {
    this.ui.m_btn_buy.onClick(this, this.buy);
    // Something else that he has paid for may come only now.
    E.ins.on(EventName.ON_ORDER_END, this, () => this.isBought && this.close());
  }

  protected abstract get isBought(): boolean;

  /** The answer to his purchase may have been lost. */
  protected override redraw(): void {
    if (this.isBought) this.close();
    else this.enable(this.data);
  }

  protected showOffer({ free, paid, dueLevels, lastLevel, rechargeId }: TrackOffer): void {
    const { ui } = this;
    this.rechargeId = rechargeId;
    const gain = dueLevels > 0 ? `已经走过的${dueLevels}级，买下就能领` : "往后每走一级，多领一份";
    ui.m_note.text = lastLevel ? `${gain}。到结束最多走到${lastLevel}级` : gain;
    ui.m_list_normal.show(mergePairs(free));
    ui.m_list_advanced.show(mergePairs(paid));
    ui.m_btn_buy.setType(PurchaseForm.Price, rechargeId);
  }

  private buy(): void {
    if (this.msgLock.isLock || !this.rechargeId) return;
    this.msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(this.rechargeId);
  }
}
