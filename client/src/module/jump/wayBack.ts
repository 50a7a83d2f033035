import { MainBottomBtnEm } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";

/** The pages that a fight may close behind the player. */
const PAGES = [MainBottomBtnEm.Campsite, MainBottomBtnEm.Guild, MainBottomBtnEm.Play];

const page = () =>
  FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName)?.getSelectIdx();

/**
 * Called before a fight takes the player to the exploration's page. The answer leads back to the page on which
 * he stands now, and there runs `open`; if he has gone to another himself meanwhile, it leaves him there.
 */
export function wayBack(): (open: () => void) => void {
  const from = PAGES.find((one) => one === page());
  return (open) => {
    if (from === undefined || PAGES.some((one) => one === page())) return open();
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [from, open]);
  };
}
