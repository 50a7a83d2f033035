/*
 * Lets the player move icons from a field of up to ten rewards into at most three slots, and sends
 * the chosen positions once he has confirmed. The list of positions, the slots and the places of
 * the icons must change together, which choose and removeChosen see to. Confirming comes back as
 * an event from another window and leads to the request; the event for taken rewards then starts
 * the fade, and its end closes the window. Only after such a taking does onDisable tell the vault
 * to move on.
 */
import { Ease, timer, tweenMs, tweens } from "../../../../../engine";
import {
  type RewardIcon,
  type RewardSlot,
  UI_VQQinLingBaoKuRewardsView,
} from "../../../../res/ui/VQQinLing";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { FloatEffect } from "../../floatText/FloatEffect";
import { picksOf } from "../rules";
import { VQQinLingMgr } from "../VQQinLingMgr";
import { openWindow } from "./openWindow";

const GROW_MS = 300;
const APART_MS = 100;
const FADE_MS = 300;
const TO_SLOT_MS = 180;
/**
 * Marks a slot with no icon. It cannot be 0, which is the position of the first icon.
 */
const NONE = -1;

interface Slot {
  ui: RewardSlot;
  /** The position of the icon that lies in it, and what that is. */
  data: number;
  cfgId: number | string;
}

/** Behind a broken door: of all that lies there, the player takes some. */
export class VQQinLingBaoKuRewardsView extends FUIBase<UI_VQQinLingBaoKuRewardsView> {
  static override ui = UI_VQQinLingBaoKuRewardsView;
  override closesOnMask = true;

  /** With the place at which each lies. */
  buttons: { icon: RewardIcon; x: number; y: number }[] = [];
  /**
   * The chosen positions within the rewards, in the order of choosing; this is what the request
   * carries.
   */
  indices: number[] = [];

  private slots: Slot[] = [];
  /**
   * Set by onTaken and cleared on the next enabling. Meanwhile choosing, putting back and
   * onClosePanel do nothing.
   */
  private isTaken = false;

  override onAwake(): void {
    const { ui } = this;
    // The places are read here, before any tween has moved an icon, because showRewards and
    // removeChosen send the icons back to them.
    this.buttons = [
      ui.m_icon0,
      ui.m_icon1,
      ui.m_icon2,
      ui.m_icon3,
      ui.m_icon4,
      ui.m_icon5,
      ui.m_icon6,
      ui.m_icon7,
      ui.m_icon8,
      ui.m_icon9,
    ].map((icon) => ({ icon, x: icon.x, y: icon.y }));
    this.slots = [ui.m_slot0, ui.m_slot1, ui.m_slot2].map((slot) => ({
      ui: slot,
      data: NONE,
      cfgId: 0,
    }));
    for (const [at, { icon }] of this.buttons.entries()) icon.onClick(this, () => this.choose(at));
    for (const slot of this.slots) slot.ui.onClick(this, () => this.removeChosen(slot));
    ui.m_btn_ok.onClick(this, this.onClickOk);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_QIN_LING_CONFIRM_SELECTION, this, this.take)
      .on(EventName.VQ_QIN_LING_BAO_KU_GET_REWARDS, this, this.onTaken);
    this.isTaken = false;
    this.showRewards();
  }

  /** Once they are taken, it closes by itself and leads the vault on. */
  override onClosePanel(): void {
    if (!this.isTaken) this.close();
  }

  override onDisable(): void {
    FGUIManager.ins.closePanel(UINameConst.VQQinLingConfirmView.uiName);
    // A window closed without taking raises nothing, so the vault stays where it is and the
    // rewards can be opened again.
    if (this.isTaken) E.ins.event(EventName.VQ_QIN_LING_REFRESH);
    // Drops the blinks still to come from showRewards, which would otherwise go off after the
    // window has closed.
    timer.clearAll(this);
    for (const { icon } of this.buttons) tweens.stop(icon);
    tweens.stop(this.ui.m_content);
    tweens.stop(this.ui.m_pen);
  }

  private get rewards() {
    return VQQinLingMgr.ins.info?.rewards ?? [];
  }

  private showRewards(): void {
    const { ui, rewards } = this;
    ui.m_content.set({ visible: true, alpha: 1 });
    ui.m_pen.alpha = 1;
    ui.m_title.setVars({ count: picksOf(rewards) });
    this.indices = [];
    for (const [at, slot] of this.slots.entries()) {
      empty(slot);
      // With two picks the slots at 0 and 1 are visible and the third is hidden; choose passes
      // over hidden slots.
      slot.ui.visible = at < picksOf(rewards);
    }
    for (const [at, { icon, x, y }] of this.buttons.entries()) {
      const reward = rewards.at(at);
      // Every icon goes back to its place, as an earlier showing may have left it hidden at a
      // slot. Those beyond the end of the rewards stay invisible.
      icon.set({ x, y, visible: at < rewards.length, scale: 0 });
      if (at >= rewards.length || !reward) continue;
      icon.m_item.setData(...reward);
      // The icons grow one after another: the one at position 3 starts after 300 ms and blinks at
      // 450 ms, halfway through its growth.
      const delay = at * APART_MS;
      tweenMs.to(icon, { scaleX: 1, scaleY: 1 }, GROW_MS, { delay, ease: Ease.elasticOut });
      timer.once(delay + GROW_MS / 2, this, () =>
        ResManager.getResAndPlayGloader(icon.m_blink, "Effect", "VQEffectCultivationOneUp"),
      );
    }
    this.onSelectionChanged();
  }

  private choose(at: number): void {
    const slot = this.slots.find(({ ui, data }) => ui.visible && data === NONE);
    if (this.isTaken || this.indices.includes(at)) return;
    if (!slot) return FloatEffect.upItems("手上拿满了，先放下一样");
    const [cfgId, count] = this.rewards[at];
    const { icon } = this.buttons[at];
    this.indices.push(at);
    // The slot is claimed before the icon has flown, so a quick second choice finds the next one.
    Object.assign(slot, { data: at, cfgId });
    // Measured in the space of the OK button's parent, which has to be the icons' space as well.
    // The icon is centred: a slot at x 50 and 100 wide takes an icon 80 wide at x 60.
    const { x, y, width, height } = slot.ui.boundsIn(this.ui.m_btn_ok.parent!);
    const goal = { x: x + (width - icon.width) / 2, y: y + (height - icon.height) / 2 };
    tweens.finish(icon);
    tweenMs.to(icon, goal, TO_SLOT_MS, {
      ease: Ease.cubicOut,
      onComplete: () => {
        icon.visible = false;
        // The slot is filled only if it still holds this icon when the flight ends.
        if (slot.data !== at) return;
        slot.ui.m_item.setData(cfgId, count);
        slot.ui.m_state.selectedIndex = 1;
      },
    });
    this.onSelectionChanged();
  }

  private removeChosen(slot: Slot): void {
    if (this.isTaken || slot.data < 0 || !slot.cfgId) return;
    const { icon, x, y } = this.buttons[slot.data];
    this.indices = this.indices.filter((at) => at !== slot.data);
    empty(slot);
    // Stopped before the icon is put back, or a flight still running would carry it off again.
    tweens.stop(icon);
    icon.set({ x, y, visible: true, scale: 1 });
    this.onSelectionChanged();
  }

  private onSelectionChanged(): void {
    this.ui.m_btn_ok.grayed = this.indices.length < picksOf(this.rewards);
  }

  private onClickOk(): void {
    // A grayed button can still be pressed, so the count is checked here too: with three picks and
    // one chosen, the message asks for 2 more.
    const missing = picksOf(this.rewards) - this.indices.length;
    if (missing > 0) return FloatEffect.upItems(`还能再拿${missing}样`);
    openWindow(UINameConst.VQQinLingConfirmView);
  }

  private take(): void {
    VQQinLingMgr.ins.reqGetBaoKuRewards(this.indices);
  }

  /** It fades, and the vault moves on. */
  private onTaken(): void {
    // Set before the fade, so that clicks during its 300 ms change no choice and onDisable knows
    // that the rewards were taken.
    this.isTaken = true;
    tweenMs.to(this.ui.m_pen, { alpha: 0 }, FADE_MS);
    tweenMs.to(this.ui.m_content, { alpha: 0 }, FADE_MS, { onComplete: () => this.close() });
  }
}

/**
 * Resets the slot alone; putting the icon back and dropping its position from indices is left to
 * the caller.
 */
function empty(slot: Slot): void {
  slot.data = NONE;
  slot.cfgId = 0;
  slot.ui.m_state.selectedIndex = 0;
}
