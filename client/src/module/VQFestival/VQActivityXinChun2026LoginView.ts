/*
 * Shows seven cards for the days of signing in and lets the player claim those that are ready.
 * show() pairs cards and entries by index and redraws their states; at the first drawing the cards
 * also appear one after another. A tap either says why there is nothing to claim or sends the
 * claim to the server.
 */
import { timer } from "../../../../engine";
import { enumStatus } from "../../../message/enums";
import { type DayCard, UI_VQActivityXinChun2026LoginView } from "../../../res/ui/VQFestival";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage, fillPurse } from "../VQActivity/page/ActivityPage";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import { FloatEffect } from "../floatText/FloatEffect";
import { mergePairs } from "../item/rules";

const CARD_STEP_MS = 50;
const DAYS = ["一", "二", "三", "四", "五", "六", "七"];

/** A card for each day on which one comes. */
export class VQActivityXinChun2026LoginView extends ActivityPage<UI_VQActivityXinChun2026LoginView> {
  static override ui = UI_VQActivityXinChun2026LoginView;

  private _dataArr: PageEntry[] = [];
  /**
   * Stays set for the life of the page, so the entrance is not played again when data arrive or
   * the page returns.
   */
  private isPlayed = false;

  private get cards(): DayCard[] {
    const { m_item0, m_item1, m_item2, m_item3, m_item4, m_item5, m_item6 } = this.ui;
    return [m_item0, m_item1, m_item2, m_item3, m_item4, m_item5, m_item6];
  }

  override onAwake(): void {
    super.onAwake();
    for (const [index, card] of this.cards.entries())
      card.onClick(this, () => this._onClickItem(index));
  }

  /** A card that was yet to come is there when the page returns. */
  override onDisable(): void {
    // The entrance is not played twice, so a card still hidden by it has to be shown here.
    // renderCard() hides those without an entry again at the next drawing.
    for (const card of this.cards) card.visible = true;
  }

  protected show(): void {
    this._dataArr = this.entriesOf();
    for (const [index, card] of this.cards.entries())
      this.renderCard(card, this._dataArr[index], index);
    this.ui.m_tab0.m_red.visible = this._dataArr.some(
      ({ data }) => data.status === enumStatus.kelingqu,
    );
    const all = this._dataArr.flatMap(({ row }) => row.bonus ?? []);
    this.ui.m_all.show(mergePairs(all));
    if (this.isPlayed) return;
    this.isPlayed = true;
    fillPurse(this.ui.m_top, this._node);
    // Comes after the cards are drawn, because playAni() goes by which of them are visible.
    this.playAni();
  }

  /** The cards come one after another. */
  private playAni(): void {
    for (const [index, card] of this.cards.entries()) {
      // A card without an entry is hidden already and must not be brought up by the timer.
      if (!card.visible) continue;
      card.visible = false;
      const appear = () => {
        card.visible = true;
        card.m_t0.play();
      };
      // The delay goes by the index: the first card comes after 0 ms, the seventh after 300 ms.
      timer.once(CARD_STEP_MS * index, this, appear);
    }
  }

  private renderCard(card: DayCard, entry: PageEntry | undefined, index: number): void {
    if (!entry) return void (card.visible = false);
    const { data, row } = entry;
    const isFresh = data.status === enumStatus.kelingqu;
    const isClaimed = data.status === enumStatus.yilingqu;
    // Claimed goes first, then ready to claim; whatever has another status is shown as "open".
    card.m_state.selectedPage = isClaimed ? "done" : isFresh ? "fresh" : "open";
    // The last of the seven has a shape of its own.
    card.m_shape.selectedIndex = Number(index === DAYS.length - 1);
    card.m_day.title = `第${DAYS[index]}天`;
    card.m_title.text = row.title;
    card.m_list.show(row.bonus, { claimed: isClaimed, tips: !isFresh });
    card.m_red.visible = isFresh;
  }

  private _onClickItem(index: number): void {
    const entry = this._dataArr[index];
    if (!entry) return;
    if (entry.data.status === enumStatus.yilingqu) return FloatEffect.upItems("已领取");
    if (entry.data.status !== enumStatus.kelingqu) return FloatEffect.upItems("还没到这一天");
    // While the lock for this card is held, a further tap sends no second claim.
    if (!this._msgLock.take(index)) return;
    VQActivityNet.ins.ActivityMSG(entry.aId, entry.data.cfgId);
  }
}
