/*
 * Registers the area window's four pages under the indices 0 to 3, and opens or closes the window
 * when the event asks for it.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";

/** The area window and its four pages. The first takes the id of the area to show. */
export class VQAreaMainTabCtr extends PageMainCtrl {
  override uiInfo = UINameConst.VQAreaMainTabView;

  constructor() {
    super();
    const { VQAreaMainView, VQAreaTrialView, VQAreaGiftView, VQAreaPeakView } = UINameConst;
    // A page's place in this list becomes its index, so reordering the names renumbers the pages.
    [VQAreaMainView, VQAreaTrialView, VQAreaGiftView, VQAreaPeakView].forEach((page, index) =>
      this.registerCtrl(index, page),
    );
    // The payload `[0]` closes: `Boolean` makes it false, and page, aniType and areaId are left
    // out.
    E.ins.on(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, this, (opens, ...rest) =>
      this.openOrCloseMainView(Boolean(opens), ...rest),
    );
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW]: [
      opens: boolean | 0,
      page?: number,
      aniType?: number,
      areaId?: number,
    ];
  }
}
