/*
 * Runs a light over a grid of nine prize cells and then marks the cells whose prizes were won.
 * onEnable holds the won items back in HeldPrizes, fills the grid and starts the light once the
 * opening transition has played. selectItem marks the targets and schedules the closing. Closing,
 * early or not, passes through onDisable, where the held prizes are released and the settlement
 * popup is asked for.
 */
import { timer } from "../../../../engine";
import { PopupType, SoundEnum } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type PrizeCell, UI_VQGJJQuestionTurntableView } from "../../../res/ui/VQTeamTurntable";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQPlayinghouseRewardTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { RunningLight } from "../VQTurntable/RunningLight";

const ROUNDS = 3;
const SLOW_STEPS = 15;
const PAUSE_MS = 500;
const APART_MS = 200;

/** What an answer is told and has won: a light runs over nine prizes, and then they are marked. */
export class VQGJJQuestionTurntableView extends RunningLight<UI_VQGJJQuestionTurntableView> {
  static override ui = UI_VQGJJQuestionTurntableView;

  _col = 3;
  _cfgIds: number[] = [];
  _invs: InventoryAddGS2C[] = [];
  targetIdxs: number[] = [];
  private hasEnded = false;

  protected get cells(): PrizeCell[] {
    const { ui } = this;
    return [
      ui.m_item0,
      ui.m_item1,
      ui.m_item2,
      ui.m_item3,
      ui.m_item4,
      ui.m_item5,
      ui.m_item6,
      ui.m_item7,
      ui.m_item8,
    ];
  }

  override onEnable([cfgIds, invs]: [cfgIds: number[], invs: InventoryAddGS2C[]]): void {
    this._cfgIds = cfgIds;
    this._invs = invs;
    HeldPrizes.ins.hold(
      this,
      invs.flatMap((inv) => ItemMgr.getItemArr(inv, true)),
    );
    // A currency is a prize like any item.
    const prizes = invs.flatMap(({ itemArr, currencyArr }) => [
      ...itemArr.filter(({ num }) => num > 0).map(({ id, num }) => [`${id}`, num] as const),
      ...currencyArr.filter(({ val }) => val > 0).map(({ key, val }) => [key, val] as const),
    ]);
    this.initPool(cfgIds, prizes);
    this.ui.m_hint.text = VQPlayinghouseRewardTbl.getCfg(cfgIds[0])?.describe ?? "";
    this.ui.m_t0.play(() => this.onStartRoll());
  }

  /** Whoever leaves early still sees what he has got. */
  override onDisable(): void {
    this.tellPrizes();
  }

  /** A row of the grid for each row of the prizes: the great one, the small one, the usual one. */
  initPool(cfgIds: readonly number[], prizes: readonly (readonly [string, number])[]): void {
    // An id without a config row adds no cells, so the rows after it move up in the grid.
    const rows = cfgIds.flatMap((id) => VQPlayinghouseRewardTbl.getCfg(id) ?? []);
    const pool: ItemPair[][] = rows.flatMap((row) => [
      row.reward_big,
      row.reward_small,
      row.reward,
    ]);
    // A copy that is used up, so that one won prize marks one cell although two cells may offer
    // the same.
    const left = [...prizes];
    this.targetIdxs = [];
    this.cells.forEach((cell, at) => {
      const pairs = pool[at] ?? [];
      cell.m_c1.selectedPage = "plain";
      cell.m_item.visible = pairs.length > 0;
      if (pairs.length > 0) cell.m_item.setData(pairs[0][0], pairs[0][1]);
      const places = pairs.map(([key, count]) =>
        left.findIndex(([won, num]) => won === String(key) && num === count),
      );
      // A cell with several pairs counts as won when each pair is found with its exact number; an
      // empty cell is no target.
      if (places.length === 0 || places.includes(-1)) return;
      this.targetIdxs.push(at);
      // Highest place first, since a removal shifts what follows: for places 0 and 2, taking 0
      // first would leave the other at 1.
      for (const place of places.sort((a, b) => b - a)) left.splice(place, 1);
    });
  }

  onStartRoll(): void {
    this.itemNum = this._row * this._col;
    // For three rows and targets 1 and 4 this makes 27 + 4 = 31 steps. The 0 keeps Math.max finite
    // when nothing matched.
    this.run(this.itemNum * ROUNDS + Math.max(0, ...this.targetIdxs), SLOW_STEPS);
  }

  selectItem(): void {
    const { cells, targetIdxs } = this;
    if (this.selectedIndex >= 0) cells[this.selectedIndex].m_c1.selectedPage = "plain";
    targetIdxs.forEach((at, k) => {
      timer.once(k * APART_MS, this, () => {
        cells[at].m_c1.selectedPage = "won";
        cells[at].m_select.play();
        SoundUtils.ins.playSoundById(SoundEnum.VQ_FAST_BOOM_ZPCZ);
      });
    });
    // With two targets the marks come at 0 and 200 ms, and the view closes at 900 ms.
    timer.once(targetIdxs.length * APART_MS + PAUSE_MS, this, this.onRollEnd);
  }

  onRollEnd(): void {
    this.close();
  }

  private tellPrizes(): void {
    // The view may be disabled again, but the popup must be asked for once.
    if (this.hasEnded) return;
    this.hasEnded = true;
    HeldPrizes.ins.release(this);
    E.ins.event(EventName.START_POPUP, [PopupType.Settlement, this._invs]);
  }
}
