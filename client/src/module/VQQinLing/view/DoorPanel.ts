/*
 * Shows the life of a closed door and the charges left for either way of knocking, and turns a
 * press on a knock button into a call of the manager. The panel keeps no state of its own: its
 * drawing reads everything from VQQinLingMgr. A knock that the manager accepts goes out as an
 * event, which the vault's main view answers with the door's animation.
 */
import { eCmdType } from "../../../../message/commands";
import type { DoorPage } from "../../../../res/ui/VQQinLing";
import { afterAnswers, isAsking } from "../../../manager/ask";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, UINameConst } from "../../../manager/FGUI";
import { Charge, doorLife, knockDamage } from "../rules";
import { VQQinLingMgr } from "../VQQinLingMgr";
import { openWindow } from "./openWindow";

/** What is done at a closed door: its life, the charges, and knocking. */
export class DoorPanel extends FUIBase<DoorPage> {
  protected override readonly follows = [
    EventName.VQ_QIN_LING_BAO_KU_REFRESH_CHARGE,
    EventName.VQ_QIN_LING_BAO_KU_DOOR_REFRESH,
    EventName.VQ_QIN_LING_INFO_UPDATE,
  ];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_normal.onClick(this, () => this.knock(Charge.Normal));
    ui.m_btn_power.onClick(this, () => this.knock(Charge.Power));
    for (const button of [ui.m_btn_addNormal, ui.m_btn_addPower])
      button.onClick(this, () => openWindow(UINameConst.VQQinLingBuyView));
    ui.m_btn_help.onClick(this, () => openWindow(UINameConst.VQQinLingBaoKuHelpView));
    ui.m_btn_normal.title = `敲一下 -${knockDamage(Charge.Normal)}`;
    ui.m_btn_power.title = `使劲敲 -${knockDamage(Charge.Power)}`;
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { info } = VQQinLingMgr.ins;
    // While rewards wait the door has already given in, so the life and counts drawn last stay as
    // they are. The same holds before info has arrived.
    if (!info || VQQinLingMgr.ins.hasRewards) return;
    ui.m_hp.max = doorLife(info.level);
    ui.m_hp.value = info.baokuHP;
    ui.m_normal.setVars({ count: info.normalChargeCount });
    ui.m_power.setVars({ count: info.powerChargeCount });
    ui.m_btn_normal.grayed = !VQQinLingMgr.ins.canKnock(false);
    ui.m_btn_power.grayed = !VQQinLingMgr.ins.canKnock(true);
  }

  private knock(charge: Charge): void {
    const trial = VQQinLingMgr.ins;
    const isPower = charge === Charge.Power;
    if (trial.hasRewards) return;
    // A refused knock has two ways on. With a purchase of charges still running it waits and comes
    // back with the same charge, passing every check anew; otherwise the shop opens.
    if (!trial.canKnock(isPower)) {
      // What he has just bought is still on its way.
      if (isAsking(trial, eCmdType.qinlingTrialBuyCharge))
        return afterAnswers(this, () => this.knock(charge));
      return openWindow(UINameConst.VQQinLingBuyView);
    }
    // Announced only when the manager has taken the knock, so the door does not move for one that
    // was turned down.
    if (trial.knock(charge)) E.ins.event(EventName.VQ_QIN_LING_KNOCK_DOOR, [isPower]);
  }
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_QIN_LING_KNOCK_DOOR]: [isPower: boolean];
  }
}
