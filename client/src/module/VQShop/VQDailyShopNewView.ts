import { UI_VQDailyShopNewView } from "../../../res/ui/VQShop";
import { DailyShopPage } from "./DailyShopPage";

/** The shelf alone. */
export class VQDailyShopNewView extends DailyShopPage<UI_VQDailyShopNewView> {
  static override ui = UI_VQDailyShopNewView;
}
