/*
 * Runs the voucher wheel from the tap to the prize. onOpera asks for a draw, and the answer comes
 * back as an event with a position and perhaps a reward. onSvrTurntable keeps the reward in inv,
 * onStartScroll locks the button and starts the turn, and onScrollEnd unlocks it and shows what
 * was won. As long as state is Turning, the slots and the progress bar are left alone, so that
 * they do not give the result away early.
 */
import { Ease, tweenSeconds } from "../../../../engine";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_VQBonusVoucherTurntableView } from "../../../res/ui/VQTurntable";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQTurntableTbl, VQTurntableTimeTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { GetNewFrom } from "../VQFly/GetNewFrom";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { MonthCardBtn } from "../VQGacha/MonthCardBtn";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { showWheelRules } from "../VQTurntable/LuckyWheel";
import { TICKET, Wheel, WHEEL_SLOTS } from "../VQTurntable/rules";
import { VQTurntableCtr } from "../VQTurntable/VQTurntableCtr";

const SPIN_SOUND = 10057;
const FULL_TURN = 360;

enum Pointer {
  Still = 0,
  Turning = 1,
}

/** A hand that turns over ten prizes, and comes to rest on the one that the server has drawn. */
export class VQBonusVoucherTurntableView extends FUIBase<UI_VQBonusVoucherTurntableView> {
  static override ui = UI_VQBonusVoucherTurntableView;
  override drawCallOptimize = true;

  readonly awardCount = WHEEL_SLOTS[Wheel.Voucher];
  /**
   * Degrees between neighbouring slots: ten of them fill the 360 of a full turn.
   */
  readonly gapAngle = 36;
  readonly lapCount = 5;
  /** Seconds of one turn. */
  readonly tweenTime = 3;
  state = Pointer.Still;
  angle = 0;
  endIndx: number | undefined;
  /**
   * Holds the reward between the server's answer and the end of the turn; onScrollEnd empties it.
   */
  readonly inv = new InventoryAddGS2C();
  private monthCard!: MonthCardBtn;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_opera.onClick(this, this.onOpera);
    ui.m_btn_desc.onClick(this, this.onDesc);
    ui.m_count.setClick(() => VQTurntableCtr.ins.showTicket());
    ui.m_btn_jump.onChanged(this, this.onClickJumpAni);
    this.monthCard = new MonthCardBtn(ui.m_btn_month);
    E.ins.event(EventName.GOGGLEDEBUG, this);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_TURNTABLE, this, this.onSvrTurntable)
      .on(EventName.VQ_REFRESH_RECHARGE_INFO, this, this.refresh);
    this.ui.m_btn_jump.selected = VQTurntableCtr.ins.skipAni;
    this.ui.m_pointer.rotation = this.angle = 0;
    this.redraw();
    this.ui.m_idle.play(null, -1);
  }

  /** In mid-turn the prize is shown at once. */
  override onDisable(): void {
    // onScrollEnd also stops the sound, releases the held prizes and sets state back, so reopening
    // finds a wheel at rest.
    if (this.state === Pointer.Turning) this.onScrollEnd();
  }

  protected override redraw(): void {
    this.refresh();
    // Filling the slots also sets their claimed marks, which would betray the prize during a turn.
    // onScrollEnd redraws once the hand is still.
    if (this.state === Pointer.Still) this.initView();
  }

  /** Another wheel may stand there now. */
  initView(): void {
    const { slots } = this;
    VQTurntableTbl.getCfgs().forEach(({ item }, index) => {
      const reward = item.at(0);
      const slot = slots.at(index);
      // Table rows without a reward, or beyond the ten slots, are passed over.
      if (!reward || !slot) return;
      slot.m_item.setData(...reward);
      // Comes after setData, so that this form of the count is the one that stays.
      slot.m_item.m_count.text = `x${reward[1]}`;
    });
    this.refreshItems();
  }

  refreshItems(): void {
    const { tIdArr } = DC.selfVo.vipData;
    VQTurntableTbl.getCfgs().forEach(({ ID }, index) => {
      const slot = this.slots.at(index);
      if (slot) slot.m_item.m_state.selectedPage = tIdArr.includes(ID) ? "claimed" : "normal";
    });
  }

  refreshAmount(amount: number): void {
    if (this.destroyed) return;
    const { ui } = this;
    // From maxVal on, the last row is used and the bar is drawn full, however far the amount has
    // gone beyond it.
    const isFull = amount >= VQTurntableTimeTbl.maxVal;
    const row = isFull
      ? VQTurntableTimeTbl.getCfg(VQTurntableTimeTbl.maxId)
      : VQTurntableTimeTbl.getCfgByAmount(amount);
    if (!row) return;
    ui.m_full.selectedIndex = Number(isFull);
    ui.m_bar.set({ max: row.need, value: isFull ? row.need : amount });
    ui.m_amount.setVars({ need: row.need });
    // Past the last step the first one goes on.
    const steady = VQTurntableTimeTbl.getCfg(1);
    ui.m_bonus.text = isFull && steady ? `每${steady.need}回送${steady.time}回` : `送${row.time}回`;
  }

  onOpera(): void {
    // A second tap during a turn asks for nothing.
    if (this.state === Pointer.Still) VQTurntableCtr.ins.turn(this, Wheel.Voucher);
  }

  onDesc(): void {
    showWheelRules(Wheel.Voucher);
  }

  onClickJumpAni(): void {
    VQTurntableCtr.ins.skipAni = this.ui.m_btn_jump.selected;
  }

  /** The server counts the places from 1. */
  onSvrTurntable(position: number, reward?: InventoryAddGS2C): void {
    // An answer that does not belong to this window starts no turn here, and only the display is
    // brought up to date.
    if (!VQTurntableCtr.ins.isFor(this)) return this.redraw();
    if (reward) this.inv.copydata(reward);
    // Place 1 becomes index 0; a position of 0 is kept from becoming -1.
    this.onStartScroll(Math.max(0, position - 1));
  }

  onStartScroll(endIndx: number): void {
    this.endIndx = endIndx;
    this.state = Pointer.Turning;
    this.ui.m_btn_opera.touchable = false;
    // With the animation skipped, the prize appears at once and nothing is put on hold.
    if (VQTurntableCtr.ins.skipAni) return this.onScrollEnd();
    // Keeps the prizes back until onScrollEnd releases them, when the hand has come to rest.
    HeldPrizes.ins.hold(this, this.inv);
    this.turn(endIndx);
  }

  /** Some laps, slower and slower, to the edge at which the slot begins. */
  turn(endIndx: number): void {
    const { ui } = this;
    SoundUtils.ins.playSoundById(SPIN_SOUND);
    ui.m_idle.stop();
    ui.m_run.play(null, -1);
    // Drops whole turns left in the rotation, so the hand runs its full laps forward to the new
    // angle.
    ui.m_pointer.rotation %= FULL_TURN;
    // For index 2 this is 5 * 360 + 2 * 36 = 1872 degrees, which is brought back to 72 at the end.
    this.angle = this.lapCount * FULL_TURN + endIndx * this.gapAngle;
    tweenSeconds.to(ui.m_pointer, { rotation: this.angle }, this.tweenTime, {
      owner: this,
      ease: Ease.cubicOut,
      onComplete: () => {
        ui.m_pointer.rotation = this.angle %= FULL_TURN;
        this.onScrollEnd();
      },
    });
  }

  onScrollEnd(): void {
    const { ui } = this;
    SoundUtils.ins.stopSoundById(SPIN_SOUND);
    HeldPrizes.ins.release(this);
    // Has to come before redraw, which would otherwise skip the slots and the amount.
    this.state = Pointer.Still;
    ui.m_btn_opera.touchable = true;
    // A copy, because inv is emptied on the next line, so that this prize is not shown again with
    // the next turn.
    const won = new InventoryAddGS2C().copydata(this.inv);
    this.inv.copydata(new InventoryAddGS2C());
    // The settlement popup is the fallback for prizes that showSpecialItem does not take on
    // itself.
    if (!VQFlyMgr.inst.showSpecialItem(won, GetNewFrom.Turntable))
      E.ins.event(EventName.START_POPUP, [PopupType.Settlement, [won]]);
    this.redraw();
    ui.m_run.stop();
    ui.m_idle.play(null, -1);
  }

  private refresh(): void {
    const { taCount, tCount } = DC.selfVo.vipData;
    // Only the amount waits for the hand to rest; the month card and the ticket count are renewed
    // even during a turn.
    if (this.state === Pointer.Still) this.refreshAmount(taCount);
    this.monthCard.refresh();
    this.ui.m_count.text = `${ItemMgr.getItemName(TICKET)} ${tCount}`;
  }

  /**
   * The order counts: a slot's index is matched with the table row of the same index, and times
   * gapAngle it gives the angle where the hand stops.
   */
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
    ];
  }
}
