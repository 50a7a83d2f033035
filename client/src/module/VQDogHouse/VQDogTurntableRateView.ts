import { Item1, UI_VQDogTurntableRateView } from "../../../res/ui/VQDogHouseView";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { wheelShares } from "./wheelShares";

/** A line of the odds: as high as its words. */
export class VQDogTurntableItem1 extends Item1.Base {
  setData({ title = "", desc = "" }: { title?: string; desc?: string }): void {
    this.m_title.text = title;
    this.m_desc.text = desc;
  }
}
Item1.bind(VQDogTurntableItem1);

export class VQDogTurntableRateView extends FUIBase<UI_VQDogTurntableRateView> {
  static override ui = UI_VQDogTurntableRateView;

  override onEnable(): void {
    this.ui.m_list.setData(
      [...wheelShares()],
      (
        [
          {
            show_item: [[key, count]],
          },
          share,
        ],
        cell,
      ) => {
        const title = `${ItemMgr.getItemName(key)} x${count}`;
        cell.setData({ title, desc: `${+(share * 100).toFixed(2)}%` });
      },
    );
  }
}
