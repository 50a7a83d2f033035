/*
 * Tells how a challenge ended and reveals its gains cell by cell, driven by a small state machine.
 * Opening writes the result and seat texts, hides the cells and starts a frame loop; enter() sets
 * the state, and update, run by that loop, acts on it once and leaves the next change to a timer.
 * The way goes from Init to ShowItems, through ScrollList and back where a further line begins,
 * and ends in ShowCompleted. A tap before the end stops timers and tweens and jumps there; a tap
 * after it closes the view and reopens the main one.
 */
import { timer, tweenMs, tweens } from "../../../../engine";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type GainCell, UI_VQArenaCrossFightSettlementView } from "../../../res/ui/VQArenaCross";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { type RewardEntry, entriesOf } from "../item/RewardEntry";
import { VQCommonIcon } from "../item/VQCommonIcon";
import { holdPopups } from "../popup/besidePopups";
import { endSound } from "../VQFightSettlement/endSound";

type Args = [win: boolean, lastRank: number, rank: number, gains?: InventoryAddGS2C];

const ITEM = { width: 160, height: 200 };
const SHOWN_LINES = 2;
const REVEAL_MS = 100;
const INIT_MS = 150;

enum RevealState {
  Init = 0,
  ShowItems,
  ScrollList,
  ShowCompleted,
}

/** After a challenge on the terrace: the seats that changed hands, then the gains one by one. */
export class VQArenaCrossFightSettlementView extends FUIBase<UI_VQArenaCrossFightSettlementView> {
  static override ui = UI_VQArenaCrossFightSettlementView;
  override closesOnMask = false;
  override closesOnButton = false;

  state = RevealState.Init;
  private entered: RevealState | undefined;
  private rewards: readonly RewardEntry[] = [];
  private index = 0;
  private readonly icons = new Map<object, VQCommonIcon>();

  override onAwake(): void {
    const { m_list, m_btn_close, m_mask } = this.ui;
    const { columns } = m_list;
    // Just wide enough for the columns and the gaps between them: 5 columns with a gap of 10 give
    // 160 * 5 + 4 * 10 = 840.
    m_list.set({ width: ITEM.width * columns + (columns - 1) * m_list.columnGap });
    m_btn_close.onClick(this, this.onConfirm);
    m_mask.onClick(this, this.onConfirm);
  }

  override onEnable([win, lastRank, rank, gains]: Args): void {
    holdPopups(this);
    const { ui } = this;
    ui.m_result.selectedIndex = win ? 0 : 1;
    this.openSoundId = endSound(win);
    // Without a lastRank above 0 there is no seat to come from, so just the present one is
    // written.
    const hasMoved = rank !== lastRank && lastRank > 0;
    ui.m_ranks.text = hasMoved ? `第${lastRank}席 → 第${rank}席` : `第${rank}席`;
    const unmoved = win ? "对手坐在你后面，名次不变" : "没赢下来，名次不变";
    ui.m_words.text = rank !== lastRank ? "椅子还是热的" : unmoved;
    this.refresh(entriesOf(gains));
    timer.frameLoop(1, this, this.update);
  }

  refresh(arr: readonly RewardEntry[]): void {
    const { ui } = this;
    this.rewards = arr;
    this.index = 0;
    // The button stays dead until finish(); during the reveal it is the mask that takes the tap
    // which cuts it short.
    ui.m_btn_close.touchable = false;
    ui.m_list.setData(arr, (entry, cell) => {
      // The same cell may come round again with another entry, so its icon is looked up and given
      // new data instead of being built twice on one m_item.
      const icon = this.icons.get(cell) ?? new VQCommonIcon(cell.m_item);
      this.icons.set(cell, icon);
      icon.setData(entry);
      cell.alpha = 0;
    });
    this.enter(RevealState.Init);
  }

  override onClosePanel(): void {
    this.onConfirm();
  }

  override onDestroy(): void {
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  }

  /** Shows everything at once; the second time it leads back to the terrace. */
  private onConfirm(): void {
    if (this.state === RevealState.ShowCompleted) {
      this.close();
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_ARENA_CROSS_MAIN_VIEW, true);
      return;
    }
    // This ends the frame loop too, so update no longer runs and finish() has to be called from
    // here. A reveal left pending would hide its cell again after the jump.
    timer.clearAll(this);
    for (const cell of this.ui.m_list.cells) {
      tweens.stop(cell);
      cell.set({ alpha: 1, scale: 1 });
    }
    this.ui.m_list.scrollToView(Math.max(this.rewards.length - 1, 0));
    this.enter(RevealState.ShowCompleted);
    this.finish();
  }

  /**
   * Clearing entered makes update act on the next frame even if the state is the one it already
   * had, as when refresh goes back to Init.
   */
  private enter(state: RevealState): void {
    this.state = state;
    this.entered = undefined;
  }

  /** Acts once for each state. */
  private readonly update = (): void => {
    if (this.entered === this.state) return;
    this.entered = this.state;
    const { m_list, m_mask } = this.ui;
    if (this.state === RevealState.Init) {
      m_list.touchable = false;
      timer.once(INIT_MS, this, () => this.enter(RevealState.ShowItems));
    } else if (this.state === RevealState.ShowItems) {
      m_mask.visible = true;
      this.revealNext();
    } else if (this.state === RevealState.ScrollList) {
      m_list.scrollToView(this.index, true);
      timer.once(REVEAL_MS, this, () => this.enter(RevealState.ShowItems));
    } else this.finish();
  };

  /** A line that lies below the shown ones is scrolled to first. */
  private revealNext(): void {
    const { m_list } = this.ui;
    const cell: GainCell | undefined = m_list.cellAt(this.index);
    // No cell at the index means that the gains are through; an empty list ends here at once.
    if (!cell) return this.enter(RevealState.ShowCompleted);
    cell.set({ alpha: 0, scale: 1.3 });
    tweenMs.to(cell, { alpha: 1, scale: 1 }, REVEAL_MS, { owner: this });
    this.index++;
    const isNewLine = this.index % m_list.columns === 0;
    // With 5 columns and 12 gains, index 10 begins the third line, so the list scrolls first.
    // Index 5 is still among the shown lines, and with 10 gains nothing follows index 10.
    const isBelow = this.index >= SHOWN_LINES * m_list.columns && this.index < this.rewards.length;
    timer.once(REVEAL_MS, this, () =>
      isNewLine && isBelow ? this.enter(RevealState.ScrollList) : this.revealNext(),
    );
  }

  private finish(): void {
    const { m_list, m_btn_close, m_mask } = this.ui;
    const lines = Math.ceil(this.rewards.length / m_list.columns);
    // Between one and two lines high: 12 gains in 5 columns make 3 lines, cut to 2 * 200 + 20 =
    // 420, and no gains still leave 220.
    m_list.set({ height: Math.min(Math.max(lines, 1), SHOWN_LINES) * ITEM.height + 20 });
    m_mask.visible = false;
    m_list.touchable = m_btn_close.touchable = true;
  }
}
