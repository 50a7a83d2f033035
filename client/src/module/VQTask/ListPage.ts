import { timer, type UIComponent, type UIObject } from "../../../../engine";
import type { CurrencyList } from "../../../res/ui/VQMain/currency";
import { E } from "../../manager/E";
import type { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQListAni } from "../../tools/VQListAni";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

export type ListPageUI = UIComponent & {
  m_top: CurrencyList;
  m_list_task: UIObject & { readonly cells: readonly UIObject[] };
};

/** A page of a tabbed window: the currencies over the frame, and a list that slides in. */
export abstract class ListPage<UI extends ListPageUI> extends FUIBase<UI> {
  /** It is drawn anew after these, once a frame. */
  protected abstract readonly follows: readonly EventName[];

  private listAni: VQListAni | undefined;

  abstract _refresh(): void;

  override onAwake(): void {
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    this.listAni = new VQListAni(this.ui.m_list_task);
    this.listAni.onAwake();
  }

  override onEnable(): void {
    for (const event of this.follows)
      E.ins.on(event, this, () => timer.callLater(this, this._refresh));
    this._refresh();
    this.listAni?.onEnable();
  }

  override onDestroy(): void {
    this.listAni?.onDestroy();
  }
}
