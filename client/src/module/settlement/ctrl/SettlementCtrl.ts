import { PopupType } from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { ShowType } from "../../../VQDefines";
import { PopupExecutor } from "../../popup/PopupExecutor";
import { GetRewardMgr } from "../../VQGetReward/GetRewardMgr";

const MAIL = "MailMsg-";
const GREAT_SACRIFICE = "antiqueSacrifice-big";

type Delta = Partial<InventoryAddGS2C>;

/** Shows gains in the reward view, one popup after another. */
export class SettlementCtrl extends PopupExecutor<Delta | Delta[]> {
  static get ins(): SettlementCtrl {
    return single(SettlementCtrl);
  }

  /** The source tag of the gain that is being shown. */
  dataZ7z8Str = "";

  private isShowing = false;

  constructor() {
    super(PopupType.Settlement);
    E.ins.on(EventName.SETTLEMENT_VIEW_SHOW_COMPLETED, this, this.onShowCompleted);
  }

  showVQGetReward(inventory: Delta): void {
    this.dataZ7z8Str = inventory.z7z8Str ?? "";
    const entries = GetRewardMgr.parseVQData(inventory);
    if (entries.length === 0) return this.finish();
    for (const entry of entries) {
      if (this.dataZ7z8Str === MAIL) entry.showType = ShowType.NoShow;
      if (this.dataZ7z8Str === GREAT_SACRIFICE) entry.isextra2 = GetRewardMgr.icons2[1];
    }
    // One that a feature has opened itself would keep its own entries.
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
    this.isShowing = true;
    this.openView(UINameConst.VQGetRewardView, { args: entries });
  }

  /** Whoever waits for the reward view to close goes on also when there was none. */
  override finish(): void {
    this.isShowing = false;
    E.ins.event(EventName.SETTLEMENT_VIEW_CLOSED);
    E.ins.event(EventName.SETTLEMENT_VIEW_CLOSED2, this.dataZ7z8Str);
    super.finish();
  }

  /** Several deltas are one summary, under the first one's tag. */
  protected show(data: Delta | Delta[]): void {
    const [first, ...others] = [data].flat();
    const sum = new InventoryAddGS2C().copydata(first);
    for (const other of others) sum.addInv(other);
    this.showVQGetReward(sum);
  }

  private onShowCompleted(): void {
    if (this.isShowing) this.finish();
  }
}
