/*
 * Lets the player draw the day's price factor by turning one of three cards. A tap sends the
 * request and remembers the card; the granted reply opens that card with the price now held by the
 * manager, and a moment later the other two open with other prices from the settings. The page of
 * m_done tells whether the draw is over.
 */
import { chance, timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { colours } from "../../../res/ui/VQCommon";
import { UI_VQGuildWorldCaveSaleView } from "../../../res/ui/VQGuildWorldCaveSale";
import { GSMIns } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildWorldCaveSettingTbl } from "../../tbl";
import { FULL_PRICE } from "./rules";
import { VQGuildCaveMgr } from "./VQGuildCaveMgr";

const OTHERS_TURN_MS = 600;

/** Three cards lie face down. Whichever he takes is the price of the day. */
export class VQGuildWorldCaveSaleView extends FUIBase<UI_VQGuildWorldCaveSaleView> {
  static override ui = UI_VQGuildWorldCaveSaleView;
  override closesOnMask = true;

  private picked = 0;
  /** Until all cards lie open, the second half of a double tap closes nothing. */
  private areAllOpen = false;

  private get cards() {
    const { m_card0, m_card1, m_card2 } = this.ui;
    return [m_card0, m_card1, m_card2];
  }

  override onAwake(): void {
    for (const [at, card] of this.cards.entries()) card.onClick(this, () => this.pick(at));
  }

  override onEnable(): void {
    GSMIns.onGranted(eCmdType.unionCaveDiscount, this, this.onDrawn);
    this.ui.m_done.selectedIndex = 0;
    this.areAllOpen = false;
    for (const card of this.cards) card.set({ alpha: 1 }).m_c1.selectedIndex = 0;
  }

  /** Today's price may have been drawn while the line was down, or with the day a new one can be. */
  protected override redraw(): void {
    const isDrawn = VQGuildCaveMgr.ins.caveShopSale !== FULL_PRICE;
    // The two agree in the normal course. A price without m_done was drawn unseen, so the panel
    // closes; m_done at full price means a new day, so it starts over.
    if (isDrawn === (this.ui.m_done.selectedIndex === 1)) return;
    if (isDrawn) this.close();
    else this.enable();
  }

  private pick(at: number): void {
    if (this.areAllOpen) return this.onClosePanel();
    if (this.ui.m_done.selectedIndex === 1) return;
    // The card is remembered only if the call returns true; otherwise the earlier pick stands.
    if (VQGuildCaveMgr.ins.drawDiscount()) this.picked = at;
  }

  private onDrawn(): void {
    const { ui, picked, cards } = this;
    const { caveShopSale } = VQGuildCaveMgr.ins;
    show(cards[picked], caveShopSale);
    ui.m_done.selectedIndex = 1;
    ui.m_lab_tip.text = `成交，今天都打${caveShopSale / 1000}折`;
    // With 5000, 7000 and 9000 in the settings and 7000 drawn, 5000 and 9000 remain.
    const others = (VQGuildWorldCaveSettingTbl.sale ?? [])
      .map(([price]) => price)
      .filter((price) => price !== caveShopSale);
    chance.shuffle(others);
    timer.once(OTHERS_TURN_MS, this, () => {
      this.areAllOpen = true;
      for (const card of cards.toSpliced(picked, 1)) {
        // If the settings hold too few other prices, the drawn one fills the gap.
        show(card, others.pop() ?? caveShopSale);
        card.tint = colours.inTheDark;
      }
    });
  }
}

function show(
  card: UI_VQGuildWorldCaveSaleView["m_card0"],
  /** In ten-thousandths. */
  price: number,
): void {
  card.m_c1.selectedIndex = 1;
  // 8500 reads as 8.5折.
  card.m_title.text = `${price / 1000}折`;
}
