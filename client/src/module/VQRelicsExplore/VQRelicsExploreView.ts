import type { UI_VQRelicsExploreView } from "../../../res/ui/VQMuteTower";
import { FUIBase } from "../../manager/FGUI";

/** @standIn The list of the relics' sites, a page of the play screen. */
export class VQRelicsExploreView extends FUIBase<UI_VQRelicsExploreView> {}
