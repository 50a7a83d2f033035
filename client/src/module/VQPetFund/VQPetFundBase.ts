import { VQGeneralFundView } from "../VQGeneralFund/VQGeneralFundView";
import { showRules } from "../Tips/showRules";

/** Rules of the funds, in `VQDescribe`. */
const RULES = 3501;

/** What the growth fund and the pet fund share beyond their configuration. */
export abstract class VQPetFundBase extends VQGeneralFundView {
  protected showInfo(): void {
    showRules(RULES);
  }
}
