/*
 * Builds the twelve-slot wheel from the table and keeps it in step with the player's data. A tap
 * asks `VQTurntableCtr` for a turn, and its answer comes back as an event to every open wheel: the
 * asker spins, while the others just redraw. The spin itself lives in `WheelView`; this class adds
 * the cells, the ticket display and the change to the next wheel.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC } from "../../manager/DataCenter";
import { VQTurntableTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import type { UI_VQTurntable3View, UI_VQTurntableView } from "../../../res/ui/VQTurntable";
import { TICKET, Wheel, WHEEL_SLOTS } from "./rules";
import { VQTurntableCtr } from "./VQTurntableCtr";
import { VQTurntableItem } from "./VQTurntableItem";
import { WheelView } from "./WheelView";
import { StringUtils } from "../../utils/StringUtils";

const DESCRIPTION = 5103;

type LuckyUI = UI_VQTurntableView | UI_VQTurntable3View;

/** The rules of the wheel, and the chances of the slots that are left. */
export function showWheelRules(wheel: Wheel): void {
  const { tIdArr } = DC.selfVo.vipData;
  // Slots whose ID is already in `tIdArr` are won and no longer take part.
  const left = VQTurntableTbl.getCfgs()
    .slice(0, WHEEL_SLOTS[wheel])
    .filter(({ ID }) => !tIdArr.includes(ID));
  // Rates count relative to what is left: with 10 and 30 remaining the sum is 40 and the chances
  // are 0.25 and 0.75.
  const sum = left.reduce((total, { rate }) => total + rate, 0);
  const chances = left.map(({ item, rate }) => ({ prize: item[0], chance: rate / sum }));
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaAntiqueProbabilityView, {
    args: { describeId: DESCRIPTION, chances },
    showAni: enumWindowAniType.Scale,
    destroyOther: false,
  });
}

/** The lucky wheel of twelve slots, as a window and as a page. */
export abstract class LuckyWheel<UI extends LuckyUI> extends WheelView<UI, VQTurntableItem> {
  override readonly awardCount = WHEEL_SLOTS[Wheel.Lucky];

  /** The one that is shown: a turn can lead on to the next. */
  sequence = 0;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_reward.onClick(this, this.onBtnReward);
    ui.m_btn_desc.onClick(this, this.onBtnDesc);
    ui.m_btn_jump.onChanged(this, this._onClickCheckBtn);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_TURNTABLE, this, this.onResult);
    E.ins.on(EventName.VQ_REFRESH_RECHARGE_INFO, this, this.refreshView);
    // It may have been ticked on the other wheel.
    this.ui.m_btn_jump.selected = VQTurntableCtr.ins.skipAni;
    // The cells must exist before `_playAni`, which walks `list`.
    this.initView();
    this._playAni();
    this.refreshView();
  }

  initView(): void {
    this.sequence = DC.selfVo.vipData.tSe;
    const rows = VQTurntableTbl.getCfgs();
    // `canBuild` also empties `list`, so building again does not double the cells.
    if (!this.canBuild(rows)) return;
    this.slots.forEach((slot, index) => {
      if (!rows.at(index)) return;
      const cell = new VQTurntableItem(slot);
      cell.setData(index, rows[index]);
      this.list.push(cell);
    });
  }

  /** After the last slot the next wheel stands there. */
  protected override redraw(): void {
    this.refreshView();
    // A redraw in mid-spin would mark the prize as claimed before the light reaches it;
    // `onScrollEnd` catches up on it.
    if (this.isSpinning) return;
    if (this.sequence !== DC.selfVo.vipData.tSe) {
      // Puts out the light while `list` still holds the old cells, which `initView` then replaces.
      this.reset();
      this.initView();
    }
    for (const cell of this.list) cell.refreshItem();
  }

  refreshView(): void {
    const { tCount } = DC.selfVo.vipData;
    const button = this.ui.m_btn_reward;
    button.m_icon.url = ItemMgr.getItemIcon(TICKET);
    button.m_has.text = StringUtils.convertNum(tCount);
    button.m_cost.text = "/1";
    button.m_state.selectedIndex = tCount > 0 ? 0 : 1;
  }

  onBtnReward(): void {
    if (!this.isSpinning) VQTurntableCtr.ins.turn(this, Wheel.Lucky);
  }

  onBtnDesc(): void {
    showWheelRules(Wheel.Lucky);
  }

  _onClickCheckBtn(): void {
    VQTurntableCtr.ins.skipAni = this.ui.m_btn_jump.selected;
  }

  override onScrollEnd(): void {
    super.onScrollEnd();
    // Has to follow the base call, which clears `isSpinning`; before it, `redraw` would stop
    // halfway.
    this.redraw();
  }

  /** The server counts the places from 1. */
  private onResult(position: number, reward?: InventoryAddGS2C): void {
    // A turn asked for by another wheel moves no light here, but its slot may now be taken.
    if (!VQTurntableCtr.ins.isFor(this)) return this.redraw();
    // Place 1 becomes index 0, and place 12 index 11.
    this.onSvrTurntable(position - 1, reward);
    this.refreshView();
  }

  private get slots() {
    const { ui } = this;
    return [
      ui.m_slot0,
      ui.m_slot1,
      ui.m_slot2,
      ui.m_slot3,
      ui.m_slot4,
      ui.m_slot5,
      ui.m_slot6,
      ui.m_slot7,
      ui.m_slot8,
      ui.m_slot9,
      ui.m_slot10,
      ui.m_slot11,
    ];
  }
}
