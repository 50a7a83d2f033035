/*
 * Shows the roulette of one side line and plays its turns. `onEnable` picks the line and its table
 * row, builds the ring and starts listening; a tap asks the controller for a turn, and the answer
 * comes back through `onResult`, which marks the slot and sets the light running. While it runs,
 * `redraw` leaves the cells alone, and `onScrollEnd` makes up for that. Closing the view gives up
 * the watch, so that a later answer appears as a popup.
 */
import { clock, timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { ExploreSubLine } from "../../../message/game/ExploreMapMsg";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ringPlaces, RouletteSlot, UI_VQTurntable2View } from "../../../res/ui/VQTurntable";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { ViewMusic } from "../../manager/ViewMusic";
import { type ItemPair, VQExploreSideEventRouletteTbl, VQExploreSideEventTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { SlotCell } from "../VQTurntable/VQTurntableItem";
import { WheelView } from "../VQTurntable/WheelView";
import { VQTurntable2Ctr } from "./VQTurntable2Ctr";

const SKIP_KEY = "VQTurntable2View";
/** The last lap slows down to this share of the pace. */
const SLOWEST = 3.2;

export class VQTurntable2Item extends SlotCell {
  setData(index: number, reward: ItemPair, { roulettes }: ExploreSubLine): void {
    this.show(reward, roulettes.includes(index));
  }
}

/** A roulette of a side line. Its arguments are the land and the side line. */
export class VQTurntable2View extends WheelView<UI_VQTurntable2View, VQTurntable2Item> {
  static override ui = UI_VQTurntable2View;

  override readonly awardCount = 22;
  protected override readonly follows = [EventName.STOCK_CHANGED];
  private readonly music = new ViewMusic(this, SoundEnum.VQ_TURNTABLE2VIEW);
  private land = 0;
  private subLine: ExploreSubLine | undefined;
  private cfg: VQExploreSideEventRouletteTbl | undefined;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_reward.onClick(this, this.onBtnReward);
    ui.m_btn_desc.onClick(this, this.onBtnDesc);
    // A choice never stored counts as off, since nothing but `true` selects the button.
    ui.m_btn_jump.selected = LocalUtil.getAnyLocal<boolean>(SKIP_KEY) === true;
    ui.m_btn_jump.onChanged(this, this.clickJump);
  }

  override onEnable([land, sideEvent]: [land: number, sideEvent: number]): void {
    this.music.start();
    const lines = VQTurntable2Ctr.ins.getExploreMapInfo(land);
    // An unknown side event falls back on the land's first line. With no line at all, or none in
    // the table, the view stays without `cfg`, which the other methods check for.
    const line = lines.find(({ subLineId }) => subLineId === sideEvent) ?? lines.at(0);
    const event = line && VQExploreSideEventTbl.getCfg(line.subLineId);
    if (!event) return;
    this.subLine = line.copyOne();
    this.cfg = VQExploreSideEventRouletteTbl.getCfg(event.exploreSideEventId);
    VQTurntable2Ctr.ins.watch(line.subLineId);
    // Set up after `subLine`, by which `onResult` tells its own answers from others.
    E.ins.on(EventName.VQ_TURNTABLE2, this, this.onResult);
    this.land = land;
    this.initView();
    this.refreshView();
  }

  protected override redraw(): void {
    const { cfg, land, subLine } = this;
    if (!cfg || !subLine) return;
    // New cells would give away the prize before the light stops, so just the purse is refreshed.
    if (this.isSpinning) return this.showHeld(cfg);
    const lines = VQTurntable2Ctr.ins.getExploreMapInfo(land);
    const held = lines.find(({ subLineId }) => subLineId === subLine.subLineId);
    const line = (held ?? subLine).copyOne();
    // With its last prize the line ends.
    if (!held) line.roulettes = cfg.bonus.map((_, slot) => slot);
    // From here on the title, the cells and the button speak of this state. A line missing from
    // the land has been given all slots, 0 to 21 for 22 prizes, and so counts as finished.
    this.subLine = line;
    this.list.forEach((cell, index) => cell.setData(index, cfg.bonus[index], line));
    this.refreshView();
  }

  override onDisable(): void {
    super.onDisable();
    // No side line is watched any more; an answer still under way then goes to the popup.
    VQTurntable2Ctr.ins.watch(0);
    this.music.stop();
  }

  initView(): void {
    const { cfg, ui, subLine } = this;
    if (!cfg || !subLine || !this.canBuild(cfg.bonus)) return;
    // The ring is emptied first, so that what stood in it does not lie under the new slots.
    ui.m_ring.removeChildren(true);
    ringPlaces().forEach(([x, y], index) => {
      const slot = RouletteSlot.create();
      ui.m_ring.addChild(slot).setXY(x, y);
      const cell = new VQTurntable2Item(slot);
      cell.setData(index, cfg.bonus[index], subLine);
      this.list.push(cell);
    });
    this._playAni();
  }

  refreshView(): void {
    const { cfg, ui, subLine } = this;
    if (!cfg || !subLine) return;
    // Just the first pair of the cost counts, here as in `onBtnReward`.
    const [[key, count]] = cfg.cost;
    const icon = ItemMgr.getItemIcon(key);
    ui.m_title.text = cfg.title;
    ui.m_desc.text = cfg.desc;
    ui.m_pic.url = `dynamic/icon/${cfg.pic}.png`;
    ui.m_btn_reward.title = String(count);
    ui.m_btn_reward.icon = ui.m_hasIcon.url = icon;
    // Gray is a look and no lock: a tap still reaches `onBtnReward`, where the cost is checked.
    ui.m_btn_reward.grayed = DC.getItemCostNum(key) < count;
    this.showHeld(cfg);
    // Page 0 while prizes are left, page 1 once there are as many won slots as prizes.
    ui.m_state.selectedIndex = Number(subLine.roulettes.length >= cfg.bonus.length);
  }

  private showHeld({ cost: [[key]] }: VQExploreSideEventRouletteTbl): void {
    // What is won but not yet shown is taken off: with 620 in stock and 120 held back, the purse
    // says 500.
    const held = DC.getItemCostNum(key) - HeldPrizes.ins.countOf(key);
    this.ui.m_has.setVars({ has: StringUtils.convertNum(held) });
  }

  onBtnReward(): void {
    const { cfg, subLine } = this;
    if (!cfg || !subLine || this.isSpinning || !DC.chkItemCostEnough(cfg.cost.slice(0, 1))) return;
    VQTurntable2Ctr.ins.turn(this, subLine.subLineId);
  }

  /** The chances of what is still there. */
  onBtnDesc(): void {
    const { cfg, subLine } = this;
    if (!cfg || !subLine) return;
    // Slot and rate are joined to the prize before the filter, which would shift the indices.
    const left = cfg.bonus
      .map((prize, slot) => ({ prize, slot, rate: cfg.rate[slot] }))
      .filter(({ slot }) => !subLine.roulettes.includes(slot));
    const sum = left.reduce((total, { rate }) => total + rate, 0);
    // Rates of 10 and 30 left over give 0.25 and 0.75. With nothing left the list is empty, and
    // nothing is divided by the sum of 0.
    const chances = left.map(({ prize, rate }) => ({ prize, chance: rate / sum }));
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaAntiqueProbabilityView, {
      args: { text: cfg.desc, chances },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  clickJump(): void {
    LocalUtil.setAnyLocal(SKIP_KEY, this.ui.m_btn_jump.selected);
  }

  override onScrollEnd(): void {
    super.onScrollEnd();
    this.ui.m_spinning.visible = false;
    this.redraw();
  }

  /** Each step sets the time of the next: towards the end the light takes longer. */
  protected override startStepping(): void {
    // This step may be the last one, so `isSpinning` is asked after it and before the next is set.
    this.onScroll();
    if (!this.isSpinning) return;
    // Below 0.6 of the time the pace is even; then it jumps to 1.6 times the step, reaches twice
    // at the full time, and is capped at `SLOWEST` from a share of 2.2 on.
    const share = (clock.elapsed - this.scrollStartTime) / this.lastScrollTime;
    timer.once(
      this.stepMs * (share < 0.6 ? 1 : Math.min(SLOWEST, 1 + share)),
      this,
      this.startStepping,
    );
  }

  private onResult(slot: number, reward: InventoryAddGS2C, subLineId: number): void {
    const { subLine } = this;
    if (subLine?.subLineId !== subLineId) return; // of one that he has left
    // A negative slot is taken as the first one.
    const end = Math.max(0, slot);
    // No slot is entered twice, because `refreshView` compares the number of entries with the
    // number of prizes.
    if (!subLine.roulettes.includes(end)) subLine.roulettes.push(end);
    this.ui.m_spinning.visible = true;
    this.onSvrTurntable(end, reward);
  }
}
