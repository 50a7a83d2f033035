import { UI_VQActivityTanSuoBaoDianView } from "../../../res/ui/VQActivityPass";
import { FestivalPassPage } from "./FestivalPassPage";

/** The book that fills while exploring. */
export class VQActivityTanSuoBaoDianView extends FestivalPassPage {
  static override ui = UI_VQActivityTanSuoBaoDianView;
}
