/*
 * Draws a prize wheel of nine slots and runs the light to the slot that the answer names. The
 * click asks for the prize; refresh stores it, holds it in HeldPrizes and finds its slot;
 * onStartRoll sets up the counters that onFrame and step use up frame by frame. selectItem then
 * plays the final effect and closes the view. The settlement popup is raised in onDestroy, so it
 * comes the same way whether the spin ended or was cut short.
 */
import { clock, timer } from "../../../../../../engine";
import { eCmdType, fromJson } from "../../../../../message/commands";
import { enumInvZ7Z8Str, PopupType, SoundEnum } from "../../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../../message/game/Inventory";
import {
  UI_VQFastBoomEventRouletteView,
  type VQFastBoomEventRouletteItem,
} from "../../../../../res/ui/VQFastBoomEventRoulette";
import { ask } from "../../../../manager/ask";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { ResManager } from "../../../../manager/ResManager";
import { SoundUtils } from "../../../../manager/SoundUtils";
import { VQBoomRouletteTbl } from "../../../../tbl";
import { ItemMgr } from "../../../item/ItemMgr";
import { HeldPrizes } from "../../HeldPrizes";
import { deltaIn } from "../VQFastBommCtr";
import type { IVQFastBoomData } from "../VQFastBoomData";

const SLOTS = 9;
const COLUMNS = 3;
const WAVE_MS = 40;
const FULL_TURNS = 2;
const SLOWING_STEPS = 10;
const SELECT_DELAY_MS = 500;
const LIT_QUALITY = 5;
const GROUNDS = "dynamic/icon/VQiconQualityBg/gem_bg_";

enum Spin {
  Steady = 0,
  Slowing = 1,
}

interface Args {
  info: Pick<IVQFastBoomData, "rouletteGuid">;
}

/** Nine slots and a light that stops on the prize which the server has drawn. */
export class VQFastBoomEventRouletteView extends FUIBase<UI_VQFastBoomEventRouletteView> {
  static override ui = UI_VQFastBoomEventRouletteView;
  override closesOnMask = false;

  obj!: Args;
  tblArr: VQBoomRouletteTbl[] = [];
  items: VQFastBoomEventRouletteItem[] = [];
  inv: InventoryAddGS2C | undefined = undefined;
  targetIndex = 0;
  state = Spin.Steady;
  itemNum = 0;
  /** Frames a step. */
  speed = 0;
  accelerationSpeed = 0;
  elapsed = 0;
  selectedIndex = -1;
  stepTotal = 0;
  switchStateStep = 0;

  /** Asks for the prize, and outlives the view: whoever leaves before the answer hears of it in passing. */
  private readonly spin = {};

  /**
   * Elapsed frames are rounded, so 1.5 already counts as 2. step subtracts the full speed, and the
   * remainder of -0.5 carries over to the next step.
   */
  private get isStepDue(): boolean {
    return Math.round(this.elapsed) >= this.speed;
  }

  initView(): void {
    const roulette = DC.selfVo.z7z8Data.boomData.getOneBRData(this.obj.info.rouletteGuid)?.[0];
    if (!roulette) return this.close();
    const rows = VQBoomRouletteTbl.getCfgAll(roulette.cLv);
    if (rows.length !== SLOTS)
      console.error(`the roulette ${roulette.cLv} has ${rows.length} prizes`);
    // A table of the wrong length is only logged: surplus rows are cut off here, and tblArr and
    // items stay parallel, slot by slot.
    this.tblArr = rows.slice(0, SLOTS);
    this.ui.m_list_reward.setData(this.tblArr, (row, slot) => this.fillSlot(row, slot));
    this.items = [...this.ui.m_list_reward.cells];
    this.ui.m_ani_open.play(() => this.playOpenNext());
  }

  refresh(data: { guid: string } | undefined, cfgId: number, inv: InventoryAddGS2C): void {
    if (data?.guid !== this.obj.info.rouletteGuid) return;
    this.inv = inv;
    inv.z7z8Str = enumInvZ7Z8Str.boomRoulette;
    // The same view must release what it holds; onDestroy does so before it raises the popup.
    HeldPrizes.ins.hold(this, inv);
    const index = this.tblArr.findIndex(({ id }) => id === cfgId);
    if (index < 0) console.error(`the prize ${cfgId} is not on the roulette`);
    // An id that is not found gives -1 and is raised to 0, so the light still has a slot to stop
    // on; the prize itself is inv and does not depend on the slot.
    this.targetIndex = Math.max(0, index);
    this.onStartRoll();
  }

  override onAwake(): void {
    this.ui.m_btn_opera.onClick(this, this.onOperaClick);
  }

  override onEnable(obj: Args): void {
    this.obj = obj;
    this.initView();
  }

  /** The answer to its one spin may have been lost with the line. */
  protected override redraw(): void {
    const { boomData } = DC.selfVo.z7z8Data;
    // Once inv is set, a missing roulette record no longer closes the view, and the spin runs to
    // its end.
    if (!this.inv && !boomData.getOneBRData(this.obj.info.rouletteGuid)) this.close();
  }

  /** Also in mid-spin: the prize is booked, and must be seen. */
  override onDestroy(): void {
    HeldPrizes.ins.release(this);
    if (this.inv) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, this.inv]);
  }

  private fillSlot(
    { reward: [[key, count]] }: VQBoomRouletteTbl,
    slot: VQFastBoomEventRouletteItem,
  ): void {
    const quality = ItemMgr.getQuality(key);
    slot.alpha = 0;
    slot.m_img_light.icon = quality >= LIT_QUALITY ? `${GROUNDS}${quality}_light.png` : "";
    slot.m_img_bg.icon = `${GROUNDS}${quality}.png`;
    slot.m_img_icon.icon = ItemMgr.getItemIcon(key);
    slot.m_txt_count.text = String(count);
  }

  private playOpenNext(): void {
    if (this.destroyed) return;
    this.items.forEach((slot, at) => {
      // Slots on one diagonal enter together: slot 5 is column 2, row 1, so it starts after 3 * 40
      // = 120 ms, and the last, slot 8, after 160 ms.
      const diagonal = (at % COLUMNS) + Math.floor(at / COLUMNS);
      timer.once(diagonal * WAVE_MS, this, () => slot.m_ani_enter.play());
    });
  }

  private onOperaClick(): void {
    if (this.inv) return;
    const { rouletteGuid } = this.obj.info;
    ask(this.spin, eCmdType.boomRoulette, { strvalue: [rouletteGuid] }, ({ value1, value2 }) => {
      const inv = deltaIn(value1[2]);
      if (this.destroyed) DC.floatInv2(inv);
      else this.refresh(fromJson(value1[1]), value2[1], inv);
    });
  }

  private onStartRoll(): void {
    this.ui.m_btn_opera.grayed = true;
    this.state = Spin.Steady;
    this.itemNum = this.items.length;
    this.speed = 2;
    this.accelerationSpeed = 3;
    this.selectedIndex = -1;
    // The light starts at -1, before slot 0, hence the + 1. For target 4 this is 2 * 9 + 4 + 1 =
    // 23 steps, and the last one lands on (23 - 1) % 9 = 4.
    this.stepTotal = FULL_TURNS * this.itemNum + this.targetIndex + 1;
    // Of 23 steps the first 13 run steadily, and the last 10 each add 3 to speed: the waits grow
    // from 2 to 29 frames.
    this.switchStateStep = this.stepTotal - SLOWING_STEPS;
    timer.frameLoop(1, this, this.onFrame);
  }

  private onFrame(): void {
    this.elapsed += clock.deltaFrames;
    if (!this.isStepDue) return;
    SoundUtils.ins.playSoundById(SoundEnum.VQ_FAST_BOOM_ZPZD);
    // A long frame may owe several steps, which are made up here under one sound. The test of
    // stepTotal keeps the light from running past the target.
    while (this.isStepDue && this.stepTotal > 0) this.step();
    if (this.stepTotal > 0) return;
    timer.clear(this, this.onFrame);
    timer.once(SELECT_DELAY_MS, this, this.selectItem, [this.selectedIndex]);
  }

  private step(): void {
    this.elapsed -= this.speed;
    this.selectedIndex = (this.selectedIndex + 1) % this.itemNum;
    this.passItem(this.selectedIndex);
    if (this.state === Spin.Slowing) this.speed += this.accelerationSpeed;
    else if (--this.switchStateStep <= 0) this.state = Spin.Slowing;
    this.stepTotal--;
  }

  private passItem(index: number): void {
    this.items[index].m_ani_pass.play();
  }

  private selectItem(index: number): void {
    const slot = this.items[index];
    SoundUtils.ins.playSoundById(SoundEnum.VQ_FAST_BOOM_ZPCZ);
    slot.m_effect.visible = true;
    ResManager.getResAndPlayGloader(slot.m_effect, "VQEffectCultivationOneUp", "Effect");
    slot.m_ani_select.play(() => this.onClosePanel());
  }
}
