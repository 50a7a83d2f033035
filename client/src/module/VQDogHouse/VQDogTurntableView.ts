import { clock, Ease, timer, type Tween, tweenSeconds, wrap } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { DogWheelAction, PopupType } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_VQDogTurntableView, type WheelSlot } from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQPartnerTurntableAddTbl, VQPartnerTurntableTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { LocalUtil } from "../../utils/LocalUtil";
import { ItemMgr } from "../item/ItemMgr";
import { showWay } from "../kit/showWay";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { MULTI_DRAW, whyNoWheelGift } from "./rules";
import { type DogReply, inventoryOf, VQDogNet } from "./VQDogNet";
import { turnCost, costText } from "./turnCost";

const SKIP_KEY = "VQDogTurntableView";
const SPIN_SOUND = 10057;
const FULL = 360;
const SLOTS = 10;
const SLOT_ANGLE = FULL / SLOTS;
const FAST = { laps: 5, seconds: 3 };
/** With the skip on, the wheel only nudges to its prize. */
const SKIP_SECONDS = 0.5;
const SLOW_DEGREES = 18;

export enum WheelState {
  Still = 0,
  Turning = 1,
}

/** The prize wheel. The server draws; the wheel turns to what it has drawn. */
export class VQDogTurntableView extends FUIBase<UI_VQDogTurntableView> {
  static override ui = UI_VQDogTurntableView;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  state = WheelState.Still;
  angle = 0;
  private readonly slots: WheelSlot[] = [];
  private readonly _lock = MsgLock.getOne();
  private prizes: InventoryAddGS2C | undefined = undefined;
  private isSlow = false;
  private fast: Tween | undefined = undefined;
  private currencyBar: VQCurrencyBar | undefined = undefined;

  override onAwake(): void {
    const { ui } = this;
    this.currencyBar = new VQCurrencyBar(ui.m_top);
    ui.m_btn_close.onClick(this, this.onClosePanel);
    ui.m_btn_one.onClick(this, () => this.draw(0));
    ui.m_btn_ten.onClick(this, () => this.draw(1));
    offer(this, ui.m_box, whyNoGift, this.onMilestone);
    ui.m_skip.selected = LocalUtil.getAnyLocal<boolean>(SKIP_KEY) === true;
    ui.m_skip.onChanged(this, () => LocalUtil.setAnyLocal(SKIP_KEY, ui.m_skip.selected));
    ui.m_btn_rate.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogTurntableRateView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQPartnerTurntableTbl.rows.slice(0, SLOTS).forEach((row, at) => this.fillSlot(row, at));
  }

  override onEnable(): void {
    this.currencyBar?.onEnable();
    E.ins.on(EventName.VQ_DOG_INTERACT_MSG, this, this.onReply);
    this.enter(WheelState.Still);
    this.startSlow();
    showWay(this.ui.m_progress, 0, undefined, "");
    this.redraw();
  }

  protected override redraw(): void {
    this.refreshCosts();
    this.refreshMilestone();
  }

  /** Whoever leaves in mid-turn is shown what has come all the same. */
  override onDisable(): void {
    this.currencyBar?.onDisable();
    this.isSlow = false;
    this.fast?.stop();
    SoundUtils.ins.stopSoundById(SPIN_SOUND);
    HeldPrizes.ins.release(this);
    if (this.prizes) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, this.prizes]);
    this.prizes = undefined;
  }

  override onDestroy(): void {
    this.currencyBar?.onDestroy();
    this._lock.clear();
  }

  /** The prizes stay upright. */
  setAngle(angle: number): void {
    if (angle === this.angle) return;
    this.angle = angle;
    this.ui.m_wheel.rotation = angle;
    for (const slot of this.slots) slot.rotation = -angle;
  }

  private fillSlot(row: VQPartnerTurntableTbl, at: number): void {
    const { m_wheel: wheel } = this.ui;
    const [[key, count]] = row.show_item;
    const quality = Math.max(ItemMgr.getQuality(key), 1);
    const slot = wheel.getChild(`slot${at}`) as WheelSlot;
    const sector = wheel.getChild(`sector${at}`);
    if (sector) sector.icon = `dynamic/dogHouse/sector${quality}.png`;
    slot.m_qualityBg.icon = `dynamic/icon/VQiconQualityBg/gem_bg_${quality}.png`;
    slot.m_icon.icon = ItemMgr.getItemIcon(key);
    slot.m_title.text = `x${count}`;
    slot.onClick(this, () => FGUITipsManager.ins.showVQTips(key));
    this.slots.push(slot);
  }

  private enter(state: WheelState): void {
    const { ui } = this;
    this.state = state;
    ui.m_btn_one.grayed = ui.m_btn_ten.grayed = state !== WheelState.Still;
    if (state === WheelState.Still) {
      ui.m_t1.stop();
      ui.m_t0.play(undefined, -1);
    } else {
      ui.m_t0.stop();
      ui.m_t1.play(undefined, -1);
      this.stopSlow();
    }
  }

  private startSlow(): void {
    if (this.isSlow || this.fast) return;
    this.isSlow = true;
    timer.frameLoop(1, this, this.turnSlowly);
  }

  private stopSlow(): void {
    this.isSlow = false;
    timer.clear(this, this.turnSlowly);
  }

  private turnSlowly(): void {
    this.setAngle(wrap(this.angle + (SLOW_DEGREES * clock.delta) / 1000, FULL));
  }

  private draw(button: 0 | 1): void {
    if (this._lock.isLock || this.state !== WheelState.Still) return;
    const turns = button === 0 ? 1 : MULTI_DRAW;
    if (!DC.chkItemCostEnough([turnCost(turns)], true)) return;
    this.ui.m_display.selectedIndex = this.ui.m_skip.selected ? 0 : button;
    VQDogNet.piTurntable(DogWheelAction.Turn, [turns], () => {
      if (!this.destroyed) this.ui.m_display.selectedIndex = 0;
    });
    this._lock.addLock();
  }

  private onReply(command: eCmdType, { value1, value2 }: DogReply): void {
    if (command !== eCmdType.piTurntable) return;
    // The result window plays its own turns; the wheel catches up once it is gone.
    if (FGUIManager.ins.getActivePanel(UINameConst.VQDogTurntableLotteryView.uiName)) return;
    this.refreshMilestone();
    this.refreshCosts();
    if (value2[1] !== DogWheelAction.Turn) return;
    const rows = value1[2] ? (JSON.parse(value1[2]) as number[]) : [];
    this.prizes = value1[1] ? inventoryOf(value1[1]) : undefined;
    if (this.prizes) HeldPrizes.ins.hold(this, this.prizes);
    this.turnTo(rows);
  }

  /** To the best of what was hit. */
  private turnTo(rows: readonly number[]): void {
    const { ui } = this;
    const all = VQPartnerTurntableTbl.rows;
    const gradeOf = (id: number) =>
      ItemMgr.getQuality(VQPartnerTurntableTbl.getCfg(id)?.show_item[0][0] ?? 0);
    const best = rows.reduce(
      (one, other) => (gradeOf(other) > gradeOf(one) ? other : one),
      rows[0],
    );
    const slot = Math.max(
      all.findIndex(({ id }) => id === best),
      0,
    );
    const isSkipped = ui.m_skip.selected;
    const seconds = isSkipped ? SKIP_SECONDS : FAST.seconds;
    const way = wrap(-slot * SLOT_ANGLE - this.angle, FULL) + (isSkipped ? 0 : FAST.laps * FULL);
    this.enter(WheelState.Turning);
    if (!isSkipped) SoundUtils.ins.playSoundById(SPIN_SOUND);
    this.fast = tweenSeconds.value(
      this.angle,
      this.angle + way,
      seconds,
      (now) => this.setAngle(now),
      {
        owner: this,
        ease: Ease.cubicOut,
        onComplete: () => this.onTurned(),
      },
    );
    const spin = rows.length > 1 ? -2 * FULL : -FULL;
    tweenSeconds.value(0, spin, seconds, (now) => (ui.m_pointer.rotation = now), {
      owner: this,
      ease: Ease.cubicOut,
      onComplete: () => (ui.m_pointer.rotation = 0),
    });
  }

  private onTurned(): void {
    this.fast = undefined;
    this.setAngle(wrap(this.angle, FULL));
    this.enter(WheelState.Still);
    HeldPrizes.ins.release(this);
    const { prizes } = this;
    if (!prizes) return this.startSlow();
    this.prizes = undefined;
    E.ins.on(EventName.UI_DESTROYED, this, this.onResultClosed);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogTurntableLotteryView, {
      args: [prizes],
      openErrorBack: () => this.onResultClosed(UINameConst.VQDogTurntableLotteryView.uiName),
    });
  }

  private onResultClosed(uiName: string): void {
    if (uiName !== UINameConst.VQDogTurntableLotteryView.uiName) return;
    E.ins.off(EventName.UI_DESTROYED, this, this.onResultClosed);
    this.ui.m_display.selectedIndex = 0;
    this.refreshMilestone();
    this.refreshCosts();
    this.startSlow();
  }

  private refreshCosts(): void {
    const { ui } = this;
    ui.m_icon1.icon = ui.m_icon10.icon = ItemMgr.getItemIcon(turnCost(1)[0]);
    ui.m_cost1.text = costText(1);
    ui.m_cost10.text = costText(MULTI_DRAW);
  }

  /** After the last milestone the bar keeps what it has shown. */
  private refreshMilestone(): void {
    const { ui } = this;
    const { ptAddId, ptAddNum } = DC.selfVo.vq_partner;
    const next = VQPartnerTurntableAddTbl.getNextCfg(ptAddId);
    const reason = whyNoWheelGift(DC.selfVo.vq_partner);
    ui.m_count.text = reason ?? "礼到了，点箱子领";
    if (next) ui.m_progress.set({ max: next.count, value: ptAddNum });
    ui.m_box.m_red.visible = !reason;
  }

  private onMilestone(): void {
    if (this._lock.isLock) return;
    const { ptAddId, ptAddNum } = DC.selfVo.vq_partner;
    VQDogNet.piTurntable(DogWheelAction.Claim, [ptAddId, ptAddNum]);
    this._lock.addLock();
  }
}

/** Whoever taps the chest too early hears what lies in it. */
function whyNoGift(): string | undefined {
  const { vq_partner: dog } = DC.selfVo;
  const reason = whyNoWheelGift(dog);
  const goods = VQPartnerTurntableAddTbl.getNextCfg(dog.ptAddId)?.reward.map(
    ([key, count]) => `${ItemMgr.getItemName(key)}x${count}`,
  );
  return reason && goods ? `${reason}：${goods.join("、")}` : reason;
}
