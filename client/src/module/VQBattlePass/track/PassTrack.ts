import { ListEvent, type Owner, stage, UIObject } from "../../../../../engine";
import { beforeNextFrame } from "../../../../../engine/host/turns";
import {
  BUY_HEIGHT,
  PINNED_HEIGHT,
  type passTrack,
  type TrackRow,
} from "../../../../res/ui/VQPassTrack";
import type { ItemPair } from "../../../tbl";
import { VQRechargeTbl } from "../../../tbl";
import { PriceUtils } from "../../../utils/PriceUtils";
import { PurchaseForm } from "../../kit/VQPurchaseButton";
import { PassState } from "../rules";
import { showReward } from "./showReward";

type TrackUI = Omit<ReturnType<ReturnType<typeof passTrack>["create"]>, "name">;

/** A level as its row shows it. */
export interface TrackEntry {
  title: string;
  /** What it takes, where the title doesn't say so. */
  need?: string;
  free: readonly ItemPair[];
  paid: readonly ItemPair[];
  state0: PassState;
  state1: PassState;
  /** It is kept in sight until it is claimed. */
  isBig: boolean;
  /** How far the way to the next level is, from 0 to 1. */
  progress: number;
}

interface TrackActions {
  claim(index: number, isPaid: boolean): unknown;
  buy(): unknown;
}

/** A row counts as seen while it begins so far above the list's lower edge. */
const SEEN = 190;

/** The list of a pass: the next unclaimed great reward stays in sight below it. */
export class PassTrack {
  _dataArr: readonly TrackEntry[] = [];
  _bigRewardArr: readonly number[] = [];
  private isBought = false;

  constructor(
    private readonly ui: TrackUI,
    owner: Owner,
    private readonly actions: TrackActions,
  ) {
    ui.m_list.itemRenderer = (index, row) => this._renderItem(index, row);
    ui.m_list.on(ListEvent.SCROLL, owner, () => this._onScroll());
    ui.m_btn_advanced.onClick(owner, () => this.isBought || actions.buy());
    ui.m_btn_buy.onClick(owner, actions.buy);
  }

  /** `rechargeId` is the product of the paid track; without one its button reads "-". */
  show(entries: readonly TrackEntry[], isBought: boolean, rechargeId: number | undefined): void {
    const { _dataArr: last } = this;
    const isReached = (entry?: TrackEntry) => entry && entry.state0 !== PassState.NoReceive;
    // Where the first level is no longer reached, the next run has begun.
    const isFirst = last.length === 0 || (isReached(last[0]) && !isReached(entries[0]));
    this._dataArr = entries;
    this._bigRewardArr = entries.flatMap(({ isBig }, index) => (isBig ? index : []));
    this.isBought = isBought;
    this.ui.m_btn_advanced.m_c1.selectedIndex = Number(isBought);
    this._refreshPurchaseState(rechargeId);
    if (isFirst && stage.canvas && this.ui.m_list.onStage) return void this.beginInTurns();
    this.showRows();
    if (isFirst) this.scrollToDue();
    this._onScroll();
  }

  /** Rows and screen in one go are a long task. */
  private async beginInTurns(): Promise<void> {
    this._changeListState(false);
    const begin = () => {
      this.scrollToDue();
      this._onScroll();
    };
    for (const step of [UIObject.settleAll, () => this.showRows(), UIObject.settleAll, begin])
      await beforeNextFrame(() => this.ui.m_list.destroyed || step());
  }

  private showRows(): void {
    this.ui.m_list.numItems = this._dataArr.length;
    this.ui.m_list.refreshVirtualList();
  }

  _refreshPurchaseState(rechargeId: number | undefined): void {
    const { m_btn_buy } = this.ui;
    const product = VQRechargeTbl.getCfg(rechargeId ?? 0);
    m_btn_buy.visible = !product || !this.isBought;
    m_btn_buy.setType(PurchaseForm.Price, product?.id);
    m_btn_buy.title = product ? `${PriceUtils.getPrice(product.price)}解锁` : "-";
  }

  /** Pins the next great reward beyond the rows in sight that is still to be had. */
  _onScroll(): void {
    const next = this.nextBigReward();
    this._changeListState(next === undefined);
    if (next === undefined) return;
    // With the pinned row fewer others are in sight.
    this._renderItem(this.nextBigReward() ?? next, this.ui.m_pinned);
  }

  private nextBigReward(): number | undefined {
    const { m_list } = this.ui;
    const bottom = m_list.scrollPane.posY + m_list.height;
    const last = m_list.cells.findLast((row) => row.y + SEEN < bottom);
    if (!last) return undefined;
    const seen = m_list.indexOfCell(last);
    return this._bigRewardArr.find(
      (index) => index > seen && this._dataArr[index].state0 !== PassState.Recevied,
    );
  }

  /** Without a pinned row, and once nothing is for sale, the list has their room. */
  _changeListState(isUnpinned: boolean): void {
    const { m_list, m_bottom, m_c2 } = this.ui;
    const buyRoom = this.isBought ? 0 : BUY_HEIGHT;
    m_c2.selectedIndex = Number(isUnpinned);
    m_bottom.set({ bottom: buyRoom - BUY_HEIGHT });
    m_list.set({ bottom: buyRoom + (isUnpinned ? 0 : PINNED_HEIGHT) });
  }

  _renderItem(index: number, row: TrackRow): void {
    const entry = this._dataArr[index];
    const { state0, state1, progress } = entry;
    row.m_level.title = entry.title;
    row.m_need.set({ title: entry.need ?? "", visible: entry.need !== undefined });
    const isPinned = row === this.ui.m_pinned;
    row.m_last.selectedIndex = Number(isPinned || index === this._dataArr.length - 1);
    row.m_fill.height = row.m_stretch.height * progress;
    row.m_due.selectedIndex = Number([state0, state1].includes(PassState.CanReceive));
    showReward(row.m_free, entry.free, { state: state0 }, () => this.actions.claim(index, false));
    showReward(row.m_paid, entry.paid, { state: state1, isLocked: !this.isBought }, () =>
      this.actions.claim(index, true),
    );
  }

  /** The first reward that waits, else where the player stands. */
  private scrollToDue(): void {
    const isDue = ({ state0, state1 }: TrackEntry) =>
      [state0, state1].includes(PassState.CanReceive);
    const due = this._dataArr.findIndex(isDue);
    const at = due >= 0 ? due : this._dataArr.findLastIndex(({ progress }) => progress >= 1);
    if (this._dataArr.length > 0) this.ui.m_list.scrollToView(Math.max(at, 0), false, true);
  }
}

/** How far it is from one threshold to the next. The last has no way of its own. */
export function wayToNext(thresholds: readonly number[], index: number, value: number): number {
  const [from, to] = [thresholds[index], thresholds[index + 1]];
  if (to === undefined || to <= from) return Number(value >= from);
  return Math.min(1, Math.max(0, (value - from) / (to - from)));
}
