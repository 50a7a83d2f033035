/*
 * Shows the three exploring speeds as cards and starts or stops auto exploration. Opening copies
 * the running speed into two indices, a tap on a card moves only the selected one, and disabling
 * the window passes the result on through sendMsg. So a tap by itself changes nothing but the
 * drawing. Locked speeds answer a tap with the reason instead of being chosen.
 */
import type { SignKey } from "../../../../art/things";
import { FunctionOpenType, PrivilegeEm } from "../../../message/enums";
import { signURL } from "../../../res/ui/VQCommon";
import { UI_VQAutoExploreView } from "../../../res/ui/VQExplore";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQPlayerLevelTbl, VQPrivilegeTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { SPEED_PLACE, VQAutoExploreMgr } from "./VQAutoExploreMgr";

/**
 * The order matters: the place in this array plus one is the speed itself, and also the factor for
 * the cost. An entry without a privilege is open to everybody.
 */
const SPEEDS: { title: string; sign: SignKey; privilege?: PrivilegeEm }[] = [
  { title: "一倍", sign: "speed1" },
  { title: "二倍", sign: "speed2", privilege: PrivilegeEm.ExploreSpeed2 },
  { title: "三倍", sign: "speed3", privilege: PrivilegeEm.ExploreSpeed3 },
];

/** The choice of the exploring speed. It holds from the moment the window is left, in whichever way. */
export class VQAutoExploreView extends FUIBase<UI_VQAutoExploreView> {
  static override ui = UI_VQAutoExploreView;
  protected override readonly follows = [
    EventName.VQ_AUTO_TANBAO_STATE_CHANGE,
    EventName.PRIVILEGES_CHANGED,
  ];

  _startIdx = 0;
  _selectIdx = 0;

  override onAwake(): void {
    this.ui.m_btn_start.onClick(this, this.onStart);
    this.ui.m_btn_stop.onClick(this, this.onStop);
  }

  override onEnable(): void {
    // Speeds count from 1 and indices from 0, so speed 3 selects index 2.
    this._startIdx = this._selectIdx = VQAutoExploreMgr.ins.speed - 1;
    this.redraw();
  }

  override onDisable(): void {
    this.sendMsg();
  }

  sendMsg(): void {
    const [chosen, before] = [this._selectIdx, this._startIdx].map((at) => SPEEDS[at]?.privilege);
    // Going from 三倍 to 一倍 finds no privilege for the choice, so the former one is sent with 0.
    // From 一倍 to 二倍 the new one is sent with 1. Where both ends are 一倍 there is nothing to switch.
    const privilege = chosen ?? before;
    if (!privilege) return;
    VQAutoExploreMgr.ins.userPrivilege(privilege, chosen ? 1 : 0);
    DC.setCustomData(...SPEED_PLACE, this._selectIdx + 1);
    E.ins.event(EventName.VQ_EXPLORE_SPEED_CHANGE);
  }

  protected override redraw(): void {
    const { m_list, m_c1 } = this.ui;
    const cost = LevelMgr.getCurChapter()?.powerConsume ?? 0;
    m_c1.selectedPage = VQAutoExploreMgr.ins.isOpen ? "on" : "off";
    m_list.setData(SPEEDS, ({ title, sign, privilege }, card, at) => {
      const gate = privilege && gateOf(privilege);
      card.m_title.text = title;
      card.m_medal.icon = signURL(sign);
      // With a powerConsume of 5 the cards show 5, 10 and 15; without a current chapter they show
      // 0.
      card.m_cost.setVars({ cost: cost * (at + 1) });
      card.m_gate.text = gate ?? "";
      // The lock goes before the choice, so a selected speed whose privilege is missing is drawn
      // as locked.
      card.m_state.selectedPage = gate ? "locked" : at === this._selectIdx ? "chosen" : "free";
      card.setClick(() => (gate ? FloatEffect.upItems(`${title}探宝：${gate}`) : this.choose(at)));
    });
  }

  private choose(index: number): void {
    this._selectIdx = index;
    this.redraw();
  }

  private onStart(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.AutoExplore, true)) return;
    this.close();
    VQAutoExploreMgr.ins.switchButton(true);
  }

  private onStop(): void {
    this.close();
    VQAutoExploreMgr.ins.switchButton(false);
  }
}

/** What opens a speed; nothing for one that the player has. */
function gateOf(privilege: PrivilegeEm): string | undefined {
  if (VQPrivilegeTbl.getValue(privilege, DC.privilegeData) > 0) return undefined;
  // The first level in table order that carries a privilege of this type names the condition.
  // Where no level does, the general words stand in.
  const title = VQPlayerLevelTbl.getAllCfg().find(({ privilegeId }) =>
    privilegeId?.some((id) => VQPrivilegeTbl.getCfg(id)?.privilegeType === privilege),
  );
  return title ? `${title.lv_name}可用` : "尚未开启";
}
