/*
 * Gives list pages a common life cycle: waking fills the currency bar and prepares the list's
 * animation, and enabling draws the content through the subclass's `redraw`.
 */
import type { UIComponent, UIObject } from "../../../../engine";
import type { CurrencyList } from "../../../res/ui/VQMain/currency";
import { FUIBase } from "../../manager/FGUI";
import { VQListAni } from "../../tools/VQListAni";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

export type ListPageUI = UIComponent & {
  m_top: CurrencyList;
  m_list_task: UIObject & { readonly cells: readonly UIObject[] };
};

/** A page of a tabbed window: the currencies over the frame, and a list that slides in. */
export abstract class ListPage<UI extends ListPageUI> extends FUIBase<UI> {
  private listAni: VQListAni | undefined;

  protected abstract override redraw(): void;

  override onAwake(): void {
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    this.listAni = new VQListAni(this.ui.m_list_task);
    this.listAni.onAwake();
  }

  override onEnable(): void {
    // The content is drawn before the animation is enabled, so that the list's cells are up to
    // date when it starts.
    this.redraw();
    this.listAni?.onEnable();
  }

  override onDestroy(): void {
    this.listAni?.onDestroy();
  }
}
