/*
 * Gives the common boss list its tower side: the rules, the request class and the event that tells
 * of changes. The constructor passes the server's bossTowerData on to onData and lets an event
 * open or close the window, so neither works before an instance has been built.
 */
import { eCmdType } from "../../../message/commands";
import { BossTowerFight } from "../../../message/game/TaskMsg";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { BossListMgr } from "../VQBossWanted/BossListMgr";
import { towerList } from "../VQBossWanted/rules";

/** The bosses of the tower. */
export class VQBossTowerMgr extends BossListMgr {
  static get ins(): VQBossTowerMgr {
    return single(VQBossTowerMgr);
  }

  /**
   * These three are set only after super() has returned, so nothing in BossListMgr's constructor
   * may read them.
   */
  readonly list = towerList;
  protected readonly request = BossTowerFight;
  protected readonly changed = EventName.VQ_BOSS_TOWER_DATA_CHANGED;

  constructor() {
    super();
    GSMIns.onGranted(eCmdType.bossTowerData, this, this.onData);
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_BOSS_TOWER_VIEW, this, this.openOrClose);
  }

  openOrClose(opens: boolean): void {
    const { VQBossTowerView: view } = UINameConst;
    if (opens) FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
    else FGUIManager.ins.closePanel(view.uiName);
  }
}
