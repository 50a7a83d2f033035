/*
 * One popup serves three modes: a blessing, the choice of a box, and oil for the lamps. The
 * buttons are wired in onAwake, and onEnable then picks the mode, its title and what is filled in.
 * Sending a blessing and giving oil go through `offer`, which gets a function for the reason to
 * refuse and one for the action. The counts live in DC and VQGuildWonderMgr, so the view reads
 * them again at a redraw or a granted donation.
 */
import { eCmdType } from "../../../message/commands";
import { GuildDonateType } from "../../../message/enums";
import { UI_VQGuildMirageMsgView } from "../../../res/ui/VQGuildMirage";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQGuildSettingTbl, VQMirageCheinTbl, VQMirageTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildWonderMgr } from "../VQGuildWonder/VQGuildWonderMgr";
import { lampsLeft, MirageMsg, whyNoOil } from "./rules";
import { VQGuildMirageMgr } from "./VQGuildMirageMgr";

const TITLES = {
  [MirageMsg.Blessing]: "对着蜃楼说",
  [MirageMsg.Box]: "开一只匣子",
  [MirageMsg.Lamp]: "添灯油",
};

/**
 * Slot 1 goes with slot 1 of `donate_max` in lampsLeft, and the two must stay in step. It is a
 * function so that the count is fresh at each use: of 3 allowed with 2 given, one is left.
 */
const given = (): number => VQGuildWonderMgr.ins.donateCountArr[1];

/** It goes when the server has taken what was said. */
export class VQGuildMirageMsgView extends FUIBase<UI_VQGuildMirageMsgView> {
  static override ui = UI_VQGuildMirageMsgView;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_other.onClick(this, this.onOther);
    offer(
      this,
      ui.m_btn_send,
      () => VQGuildMirageMgr.ins.whyNoBlessing(),
      () => VQGuildMirageMgr.ins.sendBlessingGift(ui.m_input.text.trim()),
    );
    ui.m_btn_open.onClick(this, () => VQGuildMirageMgr.ins.drawBox());
    const whyNot = () => whyNoOil(given());
    offer(this, ui.m_btn_little, whyNot, () => this.onLamp(GuildDonateType.Normal));
    offer(this, ui.m_btn_much, whyNot, () => this.onLamp(GuildDonateType.Diamond));
  }

  override onEnable([mode]: [mode: MirageMsg] = [MirageMsg.Blessing]): void {
    const { ui } = this;
    // The enum's number is also the page index of `m_c1`, so the order of MirageMsg and of the
    // pages must agree.
    ui.m_c1.selectedIndex = mode;
    ui.m_title.text = TITLES[mode];
    GSMIns.onGranted(eCmdType.unionMirageDonate, this, () => {
      FloatEffect.upItems("灯亮了一点");
      this.refreshLamps();
    });
    this.redraw();
    if (mode !== MirageMsg.Blessing) return;
    ui.m_rewards.show(VQMirageTbl.extra_reward ?? []);
    this.onOther();
  }

  protected override redraw(): void {
    const { extraReward_open: open = 0, extraReward_close: close = 0 } = VQMirageTbl;
    const left = Math.max(0, (VQMirageTbl.extraReward_max ?? 0) - DC.mirageBlessingGiftCount);
    this.ui.m_lab_count.setVars({ open, close, count: left });
    this.refreshLamps();
  }

  /** Another line from the book of blessings. */
  private onOther(): void {
    const { m_input } = this.ui;
    m_input.text = VQMirageCheinTbl.getCfgByRandom(m_input.text)?.redpacket ?? "";
  }

  private refreshLamps(): void {
    const { ui } = this;
    const row = VQGuildSettingTbl.getCfg();
    ui.m_lab_lamp.setVars({ count: lampsLeft(given()) });
    ui.m_cost_little.show(row?.normalDonateCost);
    ui.m_cost_much.show(row?.advanceDonateCost);
  }

  private onLamp(kind: GuildDonateType): void {
    const { ui } = this;
    // `check` takes no price, so refreshLamps must have shown the cost in this box before.
    const price = kind === GuildDonateType.Normal ? ui.m_cost_little : ui.m_cost_much;
    if (price.check()) VQGuildMirageMgr.ins.donate(kind);
  }
}
