/*
 * Sells the goods of the teamChapter shop: each opening and each VQ_REFRESH_SHOP rebuilds the
 * whole list from the buyer's present state, so that counts and locks change together after a
 * purchase.
 */
import { eShopType } from "../../../message/enums";
import { UI_VQTeamChapterShopView } from "../../../res/ui/VQTeamChapter";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { buyOffer } from "../VQShop/purchase";
import { ownBuyer } from "../VQShop/ownBuyer";
import { leftOf, lockOf, shelfOf } from "../VQShop/rules";
import { VQShopItem } from "../VQShop/VQShopItem";

const { teamChapter } = eShopType;

/** What the merits of team play buy. The better goods wait for their chapter. */
export class VQTeamChapterShopView extends FUIBase<UI_VQTeamChapterShopView> {
  static override ui = UI_VQTeamChapterShopView;

  override onAwake(): void {
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_REFRESH_SHOP, this, this.refresh);
    // The event tells only of later changes, so the first filling is asked for here.
    this.refresh();
  }

  private refresh(): void {
    const buyer = ownBuyer();
    this.ui.m_list.setData(shelfOf(teamChapter, buyer), (offer, cell) => {
      // Worked out once for each cell and handed to both show and onBuy: a tap is judged by the
      // same standing that the cell displays.
      const left = leftOf(teamChapter, offer, DC.selfVo);
      const standing = { left, lock: lockOf(teamChapter, offer.id, buyer) };
      const item = new VQShopItem(cell);
      item.show(offer, standing);
      item.onBuy(standing, () => buyOffer(teamChapter, offer));
    });
  }
}
