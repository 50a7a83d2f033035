/*
 * Lists the treasures for the player's level and lets each row either restore its treasure or
 * fight the guest who lives in it. The rows are built anew from VQRelicsExploreMgr, the tables and
 * the stock whenever the treasure state or the stock changes. A restoration goes to the server;
 * its answer takes the lock, notes the dialog as owed and puts it into the popup queue.
 */
import { eCmdType } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { UI_VQRelicsTreasureView } from "../../../res/ui/VQRelicsExplore";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQTombTreasureTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { treasuresFor } from "./rules";
import { VQRelicsExploreMgr } from "./VQRelicsExploreMgr";

/** Where the pieces go back to their places. Somebody may still be at home there. */
export class VQRelicsTreasureView extends FUIBase<UI_VQRelicsTreasureView> {
  static override ui = UI_VQRelicsTreasureView;

  /** Holds while whoever has just turned up is to be seen: a second tap would begin the fight. */
  private readonly met = new MsgLock();

  override onEnable(): void {
    for (const event of [EventName.VQ_RELICS_TREASURE_CHANGED, EventName.STOCK_CHANGED])
      E.ins.on(event, this, this.refresh);
    this.refresh();
    VQRelicsExploreMgr.ins.load();
  }

  private refresh(): void {
    const { guest, found } = VQRelicsExploreMgr.ins;
    const host = VQTombTreasureTbl.getCfg(guest);
    // The guest's own row takes the place of the one with the same baozangid. The level's row may
    // carry another id, and then row.id === guest below would hold for no row and nobody could be
    // met.
    const rows = treasuresFor(DC.selfVo.cLv).map((row) =>
      host?.baozangid === row.baozangid ? host : row,
    );
    this.ui.m_list.setData(rows, (row, cell) => {
      const isHome = row.id === guest;
      const isReady = DC.chkItemCostEnough(row.costitem, false);
      // Whoever is at home is met first.
      const isNext = host ? isHome : isReady;
      // Until its id is in found, a treasure shows reward3 in front of the regular reward1.
      const isFirst = !found.includes(row.id);
      cell.m_state.selectedIndex = isHome || isReady ? 1 : 0;
      cell.m_chest.icon = `dynamic/icon/${row.res}.png`;
      cell.m_title.text = isHome ? "有人在家" : row.name;
      cell.m_desc.text = row.desc;
      cell.m_rewards.show(isHome ? row.reward2 : [...(isFirst ? row.reward3 : []), ...row.reward1]);
      cell.m_cost.visible = !isHome;
      cell.m_cost.show(row.costitem);
      cell.m_btn.title = isHome ? "会一会" : "拼上";
      cell.m_btn.grayed = !isNext;
      cell.m_btn.m_red.visible = isNext;
      cell.m_btn.setClick(() => {
        if (!isHome && cell.m_cost.check()) this.restore(row);
        if (isHome && !this.met.isLock) VQRelicsExploreMgr.ins.fightGuest();
      });
    });
  }

  /** Its words come after the reward, in the queue of popups. */
  private restore({ baozangid, dialogGroup }: VQTombTreasureTbl): void {
    // All three wait for the answer, so a tap alone neither locks the fight nor queues a dialog.
    ask(this, eCmdType.relicsTreasure, { value: [baozangid] }, () => {
      this.met.addLock();
      DialogCtrl.ins.owe(dialogGroup);
      E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, dialogGroup]);
    });
  }
}
