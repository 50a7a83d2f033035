import { enumItemType, FunctionOpenType } from "../../../message/enums";
import type { UI_VQGemBagView } from "../../../res/ui/VQBag";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { bagItems } from "./bagEntries";

/** The gems that no pet wears. */
export class VQGemBagView extends FUIBase<UI_VQGemBagView> {
  protected override readonly follows = [EventName.UPDATE_BAG];

  override onAwake(): void {
    this.ui.m_btn_house.onClick(this, () => {
      if (VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Gem, true))
        E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GEM_MAIN_VIEW, [true]);
    });
  }

  override onEnable(): void {
    this.refreshBag();
  }

  protected override redraw(): void {
    this.refreshBag();
  }

  refreshBag(): void {
    const gems = bagItems()
      .filter(({ cfg }) => cfg.type === enumItemType.tp_5)
      .sort((a, b) => b.cfg.quality - a.cfg.quality || b.cfg.id - a.cfg.id);
    this.ui.m_empty.visible = gems.length === 0;
    this.ui.m_count.text = `宝石 ${gems.reduce((sum, { num }) => sum + num, 0)} 颗`;
    this.ui.m_list.setData(gems, ({ cfg, num }, cell) =>
      cell.setData(cfg.id, num, { isSelf: true }),
    );
  }
}
