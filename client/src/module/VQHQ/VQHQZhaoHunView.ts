/*
 * Runs the summon page: it shows the prices, what is left of the big and small prizes, and up to
 * five ripening bubbles. A tap on a summon button goes through onZhao to summon; the results come
 * back as an event to onLotteryBack, which refreshes the page and, unless the leap is skipped,
 * opens the result view after it. The playing flag spans the leap and holds off further summons
 * and full redraws. refreshPaoPao sets claimTimes and waitPaoId together, and the one-second timer
 * counts down by them.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { SummonAction } from "../../../message/enums";
import { type Bubble, UI_VQHQZhaoHunView } from "../../../res/ui/VQHQ/summon";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { type ItemPair, VQItemTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { iconUrl } from "../item/rewardLook";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { buyTickets, showPrices, summon } from "./summoning";
import { poolOfToday } from "./VQHQ";
import { SKIP_FROM, VQHQCtrl } from "./VQHQCtrl";

const VESSEL = "dynamic/skin/horcrux/dz_hunqi";
const REST = "idle1_a";
const LEAP = "idle2_a";
const LEAP_MS = 700;

/** The vessel that summons souls, and the bubbles that ripen over it. */
export class VQHQZhaoHunView extends FUIBase<UI_VQHQZhaoHunView> {
  static override ui = UI_VQHQZhaoHunView;

  /** The vessel leaps. */
  playing = false;
  paoList: Bubble[] = [];
  /** The bubble that counts down; -1 for none. */
  waitPaoId = -1;

  /**
   * Ripening times as of the last refreshPaoPao, by the same index as paoList. updateTime and
   * onGetPao read them.
   */
  private claimTimes: number[] = [];
  /** Waits for the end of the leap. */
  private results: ItemPair[] = [];

  override onAwake(): void {
    const { ui } = this;
    this.paoList = [ui.m_pao0, ui.m_pao1, ui.m_pao2, ui.m_pao3, ui.m_pao4];
    ui.m_btn_zhao.onClick(this, () => this.onZhao(1));
    ui.m_btn_zhao2.onClick(this, () => this.onZhao(10));
    ui.m_btn_tip.onClick(this, this.onOpenTip);
    ui.m_btn_skip.selected = VQHQCtrl.inst.skipsSummon;
    ui.m_btn_skip.onChanged(this, () => (VQHQCtrl.inst.skipsSummon = ui.m_btn_skip.selected));
    E.ins
      .on(EventName.STOCK_CHANGED, this, this.refreshCost)
      .on(EventName.VQ_HQ_LOTTERY, this, this.onLotteryBack)
      .on(EventName.VQ_HQ_LOTTERY_GET, this, this.onGetPaoBack);
  }

  override onEnable(): void {
    this.refreshSk();
    this.redraw();
    timer.loop(1000, this, this.updateTime);
  }

  protected override redraw(): void {
    if (this.playing) return;
    this.refreshCount();
    this.refreshCost();
    this.refreshPaoPao();
  }

  /** Whoever leaves in mid-leap sees what has come all the same. */
  override onDisable(): void {
    if (this.playing) this.showResults();
  }

  refreshSk(): void {
    // The flag falls with the return to rest, so whoever calls this also lets the next summon
    // through.
    this.playing = false;
    void showSK(VESSEL, this.ui.m_spine, { ax: 0.5, ay: 1, aniName: REST });
  }

  refreshCount(): void {
    const { ui } = this;
    const { countBig, countSmall, allCount } = DC.selfVo.vq_horcruxData;
    const pool = poolOfToday();
    if (pool) {
      ui.m_txt_big.title = `大奖还有${pool.reward_max[0] - countBig}份`;
      ui.m_txt_small.title = `小奖还有${pool.reward_max[1] - countSmall}份`;
    }
    ui.m_c1.selectedIndex = 1;
    ui.m_btn_skip.visible = allCount >= SKIP_FROM;
  }

  refreshCost(): void {
    showPrices([this.ui.m_cost, this.ui.m_cost2]);
  }

  updateTime(): void {
    // at(-1) would give the last bubble, so the index is tested as well as the bubble.
    const bubble = this.paoList.at(this.waitPaoId);
    if (this.waitPaoId < 0 || !bubble) return;
    const left = this.claimTimes[this.waitPaoId] - ServerTime.serverTime;
    if (left > 0) return void (bubble.m_time.text = clockText(left));
    // This one is ripe: the redraw marks it so and picks the next to wait for, or -1 when none is
    // left.
    this.waitPaoId = -1;
    this.refreshPaoPao();
  }

  onBuyItem(pay: ItemPair, get: ItemPair): void {
    buyTickets(pay, get);
  }

  private onZhao(count: number): void {
    if (this.playing) return;
    summon(
      this,
      count,
      (pay, get) => this.onBuyItem(pay, get),
      () => this.refreshSk(),
    );
  }

  /** The results have a view of their own, unless the player skips it: then they come as a reward. */
  private onLotteryBack(results: ItemPair[]): void {
    // Done before any return, so that counts and bubbles are drawn anew even when no leap follows.
    this.refreshCount();
    this.refreshPaoPao();
    if (
      VQHQCtrl.inst.skipsSummon ||
      FGUIManager.ins.getActivePanel(UINameConst.VQHQLotteryView.uiName)
    )
      return;
    // Stored ahead of the next check, for showResults reads the field and takes no argument.
    this.results = results;
    // Whoever has gone on to another page sees no leap.
    if (!this.isOpening) return this.showResults();
    this.playing = true;
    // The release is in showResults, which is reached by the timer or, when the page closes first,
    // by onDisable.
    HeldPrizes.ins.hold(this, results);
    void showSK(VESSEL, this.ui.m_spine, { ax: 0.5, ay: 1, aniName: LEAP });
    timer.once(LEAP_MS, this, () => {
      this.showResults();
      this.refreshSk();
    });
  }

  private showResults(): void {
    this.playing = false;
    HeldPrizes.ins.release(this);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQLotteryView, { args: this.results });
  }

  /**
   * Cells without a bubble are hidden. With now at 100 and times of 90, 130 and 160, the first is
   * ripe, the second counts down from 30 seconds and the third just waits; waitPaoId is then 1.
   */
  private refreshPaoPao(): void {
    const bubbles = DC.selfVo.vq_horcruxData.paoArr;
    const now = ServerTime.serverTime;
    this.claimTimes = bubbles.map(({ time }) => time);
    // They ripen one after the other, the oldest first.
    this.waitPaoId = bubbles.findIndex(({ time }) => time > now);
    this.paoList.forEach((cell, at) => {
      const bubble = bubbles.at(at);
      cell.visible = bubble !== undefined;
      if (!bubble) return;
      // The click handler below keeps this value, so a bubble that ripens needs a redraw before it
      // can be taken; updateTime sees to that.
      const isRipe = bubble.time <= now;
      cell.m_item.url = iconUrl(VQItemTbl.getCfg(bubble.item)?.icon);
      cell.m_c1.selectedIndex = Number(isRipe);
      cell.m_time.text = at === this.waitPaoId ? clockText(bubble.time - now) : "等着";
      cell.setClick(() => (isRipe ? this.onGetPao(at) : FloatEffect.upItems("魂泡还没熟")));
    });
  }

  /** Named by its time, for its place changes with each that is taken. */
  private onGetPao(at: number): void {
    ask(this, eCmdType.horcrux5, { value: [SummonAction.TakeBubble, this.claimTimes[at]] });
  }

  private onGetPaoBack(): void {
    this.refreshPaoPao();
  }

  private onOpenTip(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQZhaoHunTip, {
      showAni: enumWindowAniType.Scale,
    });
  }
}

/** Hours do not wrap at a day. */
function clockText(seconds: number): string {
  // 90061 seconds give 25:01:01; the floor drops fractions, and each part has at least two digits.
  const parts = [seconds / 3600, (seconds / 60) % 60, seconds % 60];
  return parts.map((part) => String(Math.floor(part)).padStart(2, "0")).join(":");
}
