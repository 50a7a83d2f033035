/*
 * Lets the player lay a main gem and stones into slots, asks for the synthesis and plays its
 * outcome. A tap in the bag starts a flight, and its landing calls setMain or setStones; setStones
 * draws the slots, the rate and the buttons from main and stones. The reply goes through onUpgrade
 * to showResult, which empties the slots and plays the result. Taps on gems and slots first pass
 * mayChoose, and redraw is put off while isBusy holds. Smelting runs beside this, from the
 * counters alone.
 */
import { Ease, type Tween, tweenMs, type UIObject } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { SoundEnum } from "../../../message/enums";
import { UI_VQGemstoneSyntView } from "../../../res/ui/VQGemstone";
import { ask, isAsking } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQGemStoneTbl, VQGemStoneUpgradeTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { LocalUtil } from "../../utils/LocalUtil";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import type { VQItem } from "../item/VQItem";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { GemBagMode, GemstoneBagComp } from "./GemstoneBagComp";
import { materialOf, SMELT_STONES, successRate, synthesisOf } from "./rules";
import {
  callsForSynthesis,
  fullestSmelt,
  type GemEntry,
  getSyntRedSimple,
  setSyntRedSimple,
  spareStones,
} from "./VQGem";
import { VQGemstoneCtrl } from "./VQGemstoneCtrl";

const SKIP_KEY = "VQGemstoneSyntView";
const FLIGHT_MS = 300;
const NO_MAIN = "先挑一颗要升级的宝石";
/** More than any gem's own score. */
const MAIN_GEM_SCORE = 10_000;

/** A main gem and up to four stones become the next grade, with a chance that grows with the stones. */
export class VQGemstoneSyntView extends FUIBase<UI_VQGemstoneSyntView> {
  static override ui = UI_VQGemstoneSyntView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.STOCK_CHANGED,
    EventName.VQ_GEMSTONE_RETURN_VALUE_CHANGE,
  ];

  private bag!: GemstoneBagComp;
  private main: GemEntry | undefined;
  /** How many gems have lain in the slot since it opened. */
  private choices = 0;
  /**
   * The first so many stone cells are filled; the others stand empty.
   */
  private stones = 0;
  /**
   * True from the reply until the result has played to its end or a tap has cut it short.
   */
  private isPlaying = false;
  /** While it is being made: whether it has succeeded. */
  private outcome: boolean | undefined;
  /**
   * Kept so that the next tap can finish it early.
   */
  private flight: Tween | undefined;

  private get stoneCells(): VQItem[] {
    const { m_slot1, m_slot2, m_slot3, m_slot4 } = this.ui;
    return [m_slot1, m_slot2, m_slot3, m_slot4];
  }

  /**
   * Covers the whole way from a flight through the unanswered request to the end of the outcome.
   * Meanwhile main and stones must stay as they are, since the landing, the reply and showResult
   * build on them.
   */
  private get isBusy(): boolean {
    return this.isPlaying || this.ui.m_flying.visible || isAsking(this, eCmdType.gem_upgrade);
  }

  onUpgrade(success: boolean): void {
    this.isPlaying = true;
    this.outcome = success;
    // Skipping leaves out the synthesis animation and its sound, not the result, so isPlaying
    // stays true until that has ended.
    if (this.ui.m_skip.selected) return this.showResult(success);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_EquipGemHCZ);
    this.ui.m_synthesis.play(() => this.showResult(success));
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.bag = new GemstoneBagComp().wrap(ui.m_bag);
    this.bag.hasEquipData = true;
    // Compared by uuid, not by gem id, because a pet may wear a gem of the same kind as the one
    // chosen from the bag.
    this.bag.addScore = ({ uuid }) => (uuid === this.main?.uuid ? MAIN_GEM_SCORE : 0);
    // Dots point to gems worth choosing as the main one, so they go out once a main gem lies in
    // the slot.
    this.bag.decorate = (entry, { m_item }) => {
      m_item.m_select.visible = entry.uuid === this.main?.uuid;
      m_item.setRed(false, !this.main && callsForSynthesis(entry));
    };
    ui.m_bag.m_list.onClickItem(this, (cell, at) =>
      this.onClickGem(this.bag.getBagItemData(at), cell),
    );
    ui.m_main.setClick(() => this.onClickMain());
    this.stoneCells.forEach((cell, at) => cell.setClick(() => this.onClickStone(at)));
    ui.m_btn_synt.onClick(this, this.onClickSynt);
    ui.m_smelt.onClick(this, this.onClickSmelt);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_skip.selected = LocalUtil.getAnyLocal<boolean>(SKIP_KEY) === true;
    ui.m_skip.onChanged(this, () => LocalUtil.setAnyLocal(SKIP_KEY, ui.m_skip.selected));
    ui.m_simple.onChanged(this, () => {
      setSyntRedSimple(ui.m_simple.selected);
      // No counter has changed, but the setting decides how many stones call for a dot, and the
      // dots are counted anew on this event.
      E.ins.event(EventName.VQ_GEMSTONE_RETURN_VALUE_CHANGE, [false]);
    });
  }

  override onEnable(gem?: GemEntry): void {
    // Opened again while an outcome plays: beginning anew would replace main, from which
    // showResult still has to read the gem.
    if (this.isPlaying) return;
    this.ui.m_simple.selected = getSyntRedSimple();
    this.ui.m_lock.text = levelCapText();
    this.bag.setType(GemBagMode.Attribute);
    this.begin(gem);
  }

  override onDisable(): void {
    // The outcome is defined only between the reply and showResult, so a result that has already
    // been shown is not told a second time.
    if (this.main && this.outcome !== undefined)
      VQGemstoneCtrl.tellOutcome(this.main.gemId, this.outcome);
  }

  protected override redraw(): void {
    if (this.isBusy) return this.redrawLater();
    this.ui.m_lock.text = levelCapText();
    const { main, stones, bag } = this;
    // Copied before the refresh, to compare with the counts after it. A fall in one kind clears
    // the slots, a gain does not: from 5 to 0 rubies the choice is dropped, from 1 to 2 it stays.
    const before = [...bag.counts];
    bag.refresh();
    // A synthesis whose answer was lost with the line has used up what lies in the slots.
    const isUsedUp = before.some(([gemId, count]) => (bag.counts.get(gemId) ?? 0) < count);
    this.begin(isUsedUp ? undefined : main);
    // begin has emptied the stone cells by way of setMain, so the earlier number is put back.
    if (this.main) this.setStones(stones);
  }

  /** Collects the gems anew, which gives those of the bag other entries. */
  private begin(gem: GemEntry | undefined): void {
    this.bag.refresh();
    // A bag gem is looked up by its id, as its old uuid names an earlier round. The uuid of a set
    // gem consists of pet and hole and still fits.
    this.setMain(gem && gem.petId === undefined ? this.bag.getBagGemByCfgId(gem.gemId) : gem);
  }

  private setMain(main: GemEntry | undefined): void {
    this.main = main;
    // Beside the main gem only bag gems of the fitting kind stay in the list; a gem that a pet
    // wears is not used as a stone.
    this.bag.setAutoFilterFun(
      main &&
        ((one) =>
          one.uuid === main.uuid ||
          (one.petId === undefined && one.gemId === materialOf(main.gemId))),
    );
    // Another main gem may need another kind of stone, so the cells start empty.
    this.setStones(0);
    if (main) this.choices++;
    else this.bag.leadTo(callsForSynthesis, this.choices);
  }

  private setStones(stones: number): void {
    const { ui, main } = this;
    const row = main && synthesisOf(main.gemId);
    const smelt = fullestSmelt();
    // Only the lower bound is kept here. onClickGem and onClickFill compare with mostStones before
    // they add.
    this.stones = Math.max(0, stones);
    showGem(ui.m_main, main?.gemId);
    this.stoneCells.forEach((cell, at) =>
      showGem(cell, main && at < this.stones ? materialOf(main.gemId) : undefined),
    );
    // The rate counts in hundredths of a percent: 2500 is shown as 25%.
    ui.m_rate.text = row
      ? `${ItemMgr.getItemName(VQGemStoneTbl.getNextGrade(main.gemId))}  成功率 ${successRate(row, this.stones) / 100}%`
      : NO_MAIN;
    ui.m_btn_synt.grayed = this.stones === 0;
    offer(this, ui.m_btn_fill, this.whyNoStones, this.onClickFill);
    ui.m_smelt.m_time.set({ text: `${smelt.stones}/${SMELT_STONES}`, visible: true });
    ui.m_smelt.m_red.visible = smelt.isFull;
  }

  private onClickGem(entry: GemEntry, cell: UIObject): void {
    if (!this.mayChoose()) return;
    const { main } = this;
    if (!main) {
      // The gem becomes the main one only when it lands. Until then main is undefined, by which
      // mayChoose tells this flight from that of a stone.
      if (checkOpen(entry.gemId))
        this.fly(entry.gemId, cell, this.ui.m_main, () => this.setMain(entry));
    } else if (entry.gemId !== materialOf(main.gemId)) {
      FloatEffect.upItems(`添的是${stoneName(main)}`);
    } else if (this.stones < mostStones(main)) {
      // The number of stones is also the index of the next free cell: with two laid, the third
      // flies to cell 2.
      this.fly(materialOf(main.gemId), cell, this.stoneCells[this.stones], () =>
        this.setStones(this.stones + 1),
      );
    } else {
      FloatEffect.upItems(this.whyNoStones());
    }
  }

  private fly(gemId: number, from: UIObject, to: UIObject, done: () => void): void {
    const { m_flying, m_inlay } = this.ui;
    // Takes the middle of a cell through global coordinates into those of this screen, then steps
    // back by half the flying cell. A middle at (100, 80) and a cell of 60 by 60 give the corner
    // (70, 50).
    const cornerOver = (object: UIObject) => {
      const middle = object.localToGlobal(object.width / 2, object.height / 2);
      const { x, y } = this.ui.globalToLocal(middle.x, middle.y);
      return { x: x - m_flying.width / 2, y: y - m_flying.height / 2 };
    };
    showGem(m_flying, gemId);
    m_flying.set({ ...cornerOver(from), visible: true });
    m_inlay.play();
    this.flight = tweenMs.to(m_flying, cornerOver(to), FLIGHT_MS, {
      owner: this,
      ease: Ease.cubicOut,
      onComplete: () => {
        // isBusy reads a flight from this visibility; left on, it would hold up further choices
        // and redraws.
        m_flying.visible = false;
        done();
      },
    });
  }

  /** A tap does not wait for what is only shown: a stone on its way lands, and the outcome gives way. */
  private mayChoose(): boolean {
    // Only a stone is hurried along. While the main gem itself is flying, the tap is turned down
    // by isBusy below.
    if (this.main && this.ui.m_flying.visible) this.flight?.finish();
    if (this.ui.m_result.playing) {
      // What the return hook and the end of the animation would have done is done by hand after
      // the stop.
      this.ui.m_result.stop();
      this.returnToChoice();
      this.isPlaying = false;
    }
    return !this.isBusy;
  }

  private returnToChoice(): void {
    this.ui.m_state.selectedPage = "choosing";
    this.ui.m_return.play();
  }

  private onClickMain(): void {
    if (!this.mayChoose()) return;
    if (this.main) this.setMain(undefined);
    else FloatEffect.upItems(NO_MAIN);
  }

  private onClickStone(at: number): void {
    if (!this.mayChoose()) return;
    // Whichever filled cell is tapped, the last one becomes empty: the stones are all alike, and
    // the cells fill from the first.
    if (at < this.stones) this.setStones(this.stones - 1);
    else FloatEffect.upItems(this.main ? `添的是${stoneName(this.main)}` : NO_MAIN);
  }

  /**
   * Undefined means that another stone fits. With four laid the cells are full; with fewer, the
   * bag has no more to give.
   */
  private whyNoStones(): string | undefined {
    const { main, stones } = this;
    if (!main) return NO_MAIN;
    if (stones < mostStones(main)) return undefined;
    return stones === this.stoneCells.length ? "已经放满了" : `没有更多${stoneName(main)}了`;
  }

  private onClickFill(): void {
    if (this.mayChoose() && this.main) this.setStones(mostStones(this.main));
  }

  private onClickSynt(): void {
    if (!this.mayChoose()) return;
    const { main, stones } = this;
    if (!main) return FloatEffect.upItems(NO_MAIN);
    if (stones === 0) return FloatEffect.upItems(`至少添一颗${stoneName(main)}`);
    if (!checkOpen(main.gemId)) return;
    // The request names the gem, the number of stones, the pet and the hole, with 0 for the last
    // two if the gem lies in the bag. VQGemstoneCtrl books the items; this callback only plays the
    // outcome.
    ask(
      this,
      eCmdType.gem_upgrade,
      { value: [main.gemId, stones, main.petId ?? 0, main.gemPos ?? 0], alone: true },
      ({ value2: [, , , isSuccess] }) => this.onUpgrade(isSuccess === 1),
    );
  }

  /**
   * It does not pass mayChoose, so a reward can be fetched while an outcome is still on show.
   */
  private onClickSmelt(): void {
    const { gemId, isFull } = fullestSmelt();
    if (isFull) ask(this, eCmdType.gem_return, { value: [gemId] });
    else FloatEffect.upItems(`合成失败用掉的宝石，每 ${SMELT_STONES} 颗同样的熔回一颗`);
  }

  private showResult(success: boolean): void {
    const { ui } = this;
    // Read before begin below clears main.
    const gemId = this.main?.gemId ?? 0;
    // From here on the screen shows the result itself, so onDisable has nothing left to tell.
    this.outcome = undefined;
    const shown = success ? VQGemStoneTbl.getNextGrade(gemId) : gemId;
    showGem(ui.m_outcome, shown);
    ui.m_words.text = success
      ? ItemMgr.getItemName(shown)
      : `主石还在，另得 ${ItemMgr.getDesc(synthesisOf(gemId)?.return ?? [], true)}`;
    ui.m_state.selectedPage = success ? "success" : "failure";
    this.begin(undefined);
    // Set anew each time and before play, as the sound and the effect depend on this outcome.
    ui.m_result.setHook("sound", () => {
      SoundUtils.ins.playSoundById(success ? SoundEnum.VQ_EquipGemXQ : SoundEnum.VQ_EquipGemXZ);
      if (success)
        ResManager.getResAndPlayGloader(ui.m_effect, "VQEffectMagicWeaponLvUp", "Effect");
    });
    ui.m_result.setHook("return", () => this.returnToChoice());
    ui.m_result.play(() => (this.isPlaying = false));
  }
}

function mostStones(main: GemEntry): number {
  // Bounded by the bag and by the row: 15 spare rubies and a row for 4 give 4, while a ruby chosen
  // out of two leaves 1. A gem without a synthesis gives 0.
  return Math.min(spareStones(main), synthesisOf(main.gemId)?.deputy_num ?? 0);
}

/** From the second level on the stones are of the level below the main gem. */
const stoneName = ({ gemId }: GemEntry): string => ItemMgr.getItemName(materialOf(gemId));

/** Tells the player why not. */
function checkOpen(gemId: number): boolean {
  if (VQGemstoneCtrl.isOpenSynt(gemId)) return true;
  // A row that exists is merely not open yet; without a row the gem is of the highest grade.
  FloatEffect.upItems(synthesisOf(gemId) ? "已到当前宝石等级上限" : "当前已满级");
  return false;
}

function showGem(cell: VQItem, gemId: number | undefined): void {
  cell.showTips = false;
  // Without a gem the cell invites to add one, and setData is left out, as there is no item to
  // show.
  cell.m_state.selectedPage = gemId ? "normal" : "add";
  if (gemId) cell.setData(gemId);
}

/** Empty once every level is open. */
function levelCapText(): string {
  const today = DateUtil.getKFDay();
  // Takes the first row that opens after today, which is the next one only if the table is in
  // order of days. On day 8 a row for day 10 announces two days.
  const next = VQGemStoneUpgradeTbl.getAllCfg().find((row) => row.open_day > today);
  return next
    ? `当前宝石等级上限：${next.main_level}级\n\n${next.open_day - today}天后开放新的宝石上限`
    : "";
}
