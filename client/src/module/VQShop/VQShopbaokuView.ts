import { eShopType } from "../../../message/enums";
import { UI_VQShopbaokuView } from "../../../res/ui/VQShop";
import { VQHeiShiShopView } from "./VQHeiShiShopView";

/** The treasury opens one chest on each weekday. */
export class VQShopbaokuView extends VQHeiShiShopView {
  static override ui = UI_VQShopbaokuView;
  protected override readonly type = eShopType.baoku;
}
