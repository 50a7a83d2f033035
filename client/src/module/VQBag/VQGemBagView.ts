/*
 * Draws the gem tab: picks the gems from the bag's items, sorts them and fills up the page with
 * empty compartments. All of it happens in refreshBag, which runs on enabling and on redraw. A
 * button leads to the gem window, with whyNotOpen giving the reason if that function is still
 * closed.
 */
import { enumItemType, FunctionOpenType } from "../../../message/enums";
import { COLUMNS, type UI_VQGemBagView } from "../../../res/ui/VQBag";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { bagItems } from "./bagItems";

/** The height of a line of cells with its gap. */
const LINE = 182;

/** The gems that no pet wears. */
export class VQGemBagView extends FUIBase<UI_VQGemBagView> {
  protected override readonly follows = [EventName.STOCK_CHANGED];

  override onAwake(): void {
    offer(
      this,
      this.ui.m_btn_house,
      () => whyNotOpen(FunctionOpenType.Gem),
      () => E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GEM_MAIN_VIEW, [true]),
    );
  }

  override onEnable(): void {
    this.refreshBag();
  }

  protected override redraw(): void {
    this.refreshBag();
  }

  refreshBag(): void {
    // Higher qualities come first, and within a quality the higher id.
    const gems = bagItems()
      .filter(({ cfg }) => cfg.type === enumItemType.tp_5)
      .sort((a, b) => b.cfg.quality - a.cfg.quality || b.cfg.id - a.cfg.id);
    this.ui.m_empty.visible = gems.length === 0;
    // Counts gems and not compartments: stacks of 3 and 2 make 5.
    this.ui.m_count.text = `宝石 ${gems.reduce((sum, { num }) => sum + num, 0)} 颗`;
    // The free compartments of the page are seen too.
    const lines = Math.floor(this.ui.m_list.height / LINE);
    // A list 1000 high has 5 whole lines, so 7 gems leave 5 * COLUMNS - 7 free places. More gems
    // than fit would give a negative number, hence the floor of 0. Without gems there are none at
    // all, and m_empty stands alone.
    const free = gems.length > 0 ? Math.max(0, lines * COLUMNS - gems.length) : 0;
    const compartments = [...gems, ...Array.from({ length: free }, () => undefined)];
    this.ui.m_list.setData(compartments, (gem, cell) => {
      cell.m_state.selectedPage = gem ? "normal" : "empty";
      cell.setData(gem?.cfg.id ?? 0, gem?.num, { isSelf: true });
    });
  }
}
