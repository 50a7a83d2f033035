/*
 * Gives the common boss list its wanted side: the rules, the request class and the event for
 * changes. From construction on, the server's bossWantedData goes to onData, and an event opens or
 * closes the window.
 */
import { eCmdType } from "../../../message/commands";
import { StartShangJinBossFight } from "../../../message/game/TaskMsg";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { BossListMgr } from "./BossListMgr";
import { wantedList } from "./rules";

/** The wanted bosses. */
export class VQBossWantedMgr extends BossListMgr {
  static get ins(): VQBossWantedMgr {
    return single(VQBossWantedMgr);
  }

  readonly list = wantedList;
  protected readonly request = StartShangJinBossFight;
  protected readonly changed = EventName.VQ_BOSS_WANTED_DATA_CHANGED;

  constructor() {
    super();
    GSMIns.onGranted(eCmdType.bossWantedData, this, this.onData);
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, this, this.openOrClose);
  }

  /**
   * Besides the event, enterBossRoom calls this: it closes the list once the server has allowed
   * the fight and opens it again afterwards.
   */
  openOrClose(opens: boolean): void {
    const { VQBossWantedView: view } = UINameConst;
    if (opens) FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
    else FGUIManager.ins.closePanel(view.uiName);
  }
}
