/*
 * Feeds the dots on the tower's shop and task tabs, using the same tests in VQHuoShopData as the
 * window itself. Purchases, claims, map changes and currency changes can each alter the result,
 * hence the triggers.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQHuoShopData } from "./VQHuoShopData";

/** The tower calls for what can be bought and for errands that are done. */
export class VQHuoShopRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.HuoShop;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_HUO_SHOP_MSG,
    EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE,
    EventName.CURRENCY_NUM_CHANGED,
  ];

  override realRefresh(): void {
    // Looks through all lands, not just the one on show, so a dot may be due to a land that still
    // has to be selected.
    const { lands } = VQHuoShopData;
    this.setCount(
      VQReddotConst.bigWorldSmallMapHuoShopTab0,
      lands.some((land) => VQHuoShopData.canBuy(land)),
    );
    this.setCount(
      VQReddotConst.bigWorldSmallMapHuoShopTab1,
      lands.some((land) => VQHuoShopData.hasReward(land)),
    );
  }
}
