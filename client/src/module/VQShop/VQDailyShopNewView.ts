import { UI_VQDailyShopNewView } from "../../../res/ui/VQShop";
import { DailyShopPage } from "./DailyShopPage";

/** The shelf alone. */
export class VQDailyShopNewView extends DailyShopPage<UI_VQDailyShopNewView> {
  static override ui = UI_VQDailyShopNewView;
  /** On its own, it leaves no half of an entrance beside it. */
  override blockOther = true;
}
