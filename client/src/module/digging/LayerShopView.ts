/*
 * Draws the shop list of a mine and routes a tap on a row's button to the right kind of purchase.
 * A subclass supplies the rows, the layer reached, the state of a row and the purchase for goods.
 * Each refresh works out the states afresh, while the order of the rows is kept until the layer
 * changes or the view is disabled. A tap passes through onBuy, which turns away bought and locked
 * rows with a notice before anything is paid.
 */
import type { UI_VQActivityScoreView } from "../../../res/ui/VQDigging";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { LayerShopKind, type LayerShopRow, LayerShopState } from "./rules/layerShop";

/**
 * The order on the shelf is not the numeric order of the states, so rows are placed by their index
 * here: open 0, locked 1, bought 2.
 */
const ORDER = [LayerShopState.Open, LayerShopState.Locked, LayerShopState.Bought];

/** The shop of a mine: a shelf for each layer that has one. */
export abstract class LayerShopView extends FUIBase<UI_VQActivityScoreView> {
  /** Its currencies. */
  protected abstract readonly currencies: number;
  protected abstract readonly rows: readonly LayerShopRow[];
  protected abstract get layer(): number;
  private readonly lock = MsgLock.getOne();
  /** What was sold as the shop opened comes last. What has been bought since keeps its place. */
  private order: readonly LayerShopRow[] = [];
  /**
   * The layer for which the order was made. If the first drawing found layer 0 and the info then
   * says 3, the two differ and the rows are sorted again.
   */
  private orderedAt: number | undefined;

  protected abstract stateOf(row: LayerShopRow): LayerShopState;
  /** For goods, or for nothing. */
  protected abstract buy(id: number): void;

  override onAwake(): void {
    VQCurrencyBar.fill(this.ui.m_top, this.currencies);
  }

  override onDisable(): void {
    // Forgetting the layer makes the next refresh sort anew, so that rows bought during this visit
    // move to the end.
    this.orderedAt = undefined;
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  protected override redraw(): void {
    this.refresh();
  }

  protected refresh(): void {
    const { ui } = this;
    ui.m_reached.title = `已经到了第 ${this.layer} 层`;
    const shown = this.rows.filter(({ show }) => show > 0);
    // Worked out once for each refresh, so that the sorting, the cell and its click all go by the
    // same state.
    const states = new Map(shown.map((row) => [row, this.stateOf(row)]));
    // The layer may be told only after the opening.
    if (this.orderedAt !== this.layer) {
      const place = (row: LayerShopRow) => ORDER.indexOf(states.get(row)!);
      this.order = shown.toSorted((a, b) => place(a) - place(b));
      this.orderedAt = this.layer;
    }
    ui.m_list.setData(this.order, (row, cell) => {
      const state = states.get(row)!;
      const isOpen = state === LayerShopState.Open;
      const isFree = row.type === LayerShopKind.Free;
      // The number of the state serves as the page of the controller, so the two must keep the
      // same numbering.
      cell.m_state.selectedIndex = state;
      cell.m_title.text = row.name;
      cell.m_note.text =
        state === LayerShopState.Locked ? `到第 ${row.layer} 层开张` : `第 ${row.layer} 层的货`;
      cell.m_rewards.show(row.reward, { claimed: state === LayerShopState.Bought });
      const button = cell.m_btn;
      if (state === LayerShopState.Bought)
        button.setType(isFree ? PurchaseForm.Received : PurchaseForm.Purchased);
      else if (row.type === LayerShopKind.Product)
        button.setType(PurchaseForm.Price, row.recharge_id);
      else if (row.type === LayerShopKind.Cost) button.setType(PurchaseForm.Cost, row.cost?.[0]);
      else button.setType(PurchaseForm.Receive);
      button.grayed = !isOpen;
      button.setRedVisible(isOpen && isFree);
      // The click carries the state as drawn. A purchase reaches the button with the next refresh.
      button.setClick(() => this.onBuy(row, state));
    });
  }

  private onBuy(row: LayerShopRow, state: LayerShopState): void {
    // The lock is asked before any notice, so a refused tap passes in silence.
    if (!this.lock.take(row.id)) return;
    if (state === LayerShopState.Bought)
      return FloatEffect.upItems(row.type === LayerShopKind.Free ? "已经领过了" : "已经买过了");
    if (state === LayerShopState.Locked) return FloatEffect.upItems(`到第${row.layer}层才开张`);
    if (row.type === LayerShopKind.Cost && !DC.chkItemCostEnough(row.cost)) return;
    if (row.type === LayerShopKind.Product) RechargeMgr.ApplyGameOrderIdMSG(row.recharge_id ?? 0);
    else this.buy(row.id);
  }
}
