import { marked } from "../../../../engine";
import type { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import { enter, motions } from "../../../res/ui/VQCommon";
import { UI_VQGachaRewardView } from "../../../res/ui/VQGachaReward";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { type ItemPair, VQGachaGeneralTbl, VQOpenBoxTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ItemMgr } from "../item/ItemMgr";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { getOpenNum } from "../VQPartner/rules";
import { playGainSound } from "../VQPet/gainSound";
import { GachaMgr } from "./GachaMgr";
import { payableCost, payForDraw, sendDraw } from "./payment";
import { showPrize } from "./prizeCards";
import { bestGrade, pointsOf, prizesOf } from "./prizes";
import { BuyType, DrawKind, DrawPool } from "./rules";

/** More cards than these are there at once. */
const MOST_ANIMATED = 10;

interface Offer {
  /** Of the pool's. */
  option: number;
  count: number;
  cost: ItemPair;
}

/** What a draw has brought, from whichever pool, and the buttons to draw again. */
export class VQGachaRewardView extends FUIBase<UI_VQGachaRewardView> {
  static override ui = UI_VQGachaRewardView;
  override closesOnMask = true;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  private result!: LotteryMsg;

  private get pool(): VQGachaGeneralTbl | undefined {
    return VQGachaGeneralTbl.getCfg(this.result.cfgId);
  }

  private get skipKey(): string {
    return `VQGacha${this.result.cfgId}`;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_one.onClick(this, () => this.drawAgain(this.offers.at(0)));
    ui.m_btn_ten.onClick(this, () => this.drawAgain(this.offers.at(1)));
    ui.m_btn_skip.onChanged(this, () => {
      LocalUtil.setAnyLocal(this.skipKey, ui.m_btn_skip.selected);
      // The screen below has the same switch.
      E.ins.event(EventName.DISCOVER_TREASURE_DATA_CHANGE);
    });
  }

  override onEnable(result: LotteryMsg): void {
    const { ui } = this;
    this.result = result;
    const prizes = prizesOf(result);
    const points = pointsOf(result);
    ui.m_count.visible = points !== undefined;
    if (points) ui.m_count.text = marked`${ItemMgr.getItemName(points[0])} +${points[1]}`;
    ui.m_btn_skip.selected = LocalUtil.getAnyLocal<boolean>(this.skipKey) === true;
    ui.m_list_reward.setData(prizes, (prize, card) => showPrize(card, prize));
    if (prizes.length <= MOST_ANIMATED) enter(ui.m_list_reward.cells, motions.reward);
    playGainSound(bestGrade(prizes));
    this.redraw();
  }

  /** The prizes stay; only what the next draw costs may change. */
  protected override redraw(): void {
    const { m_btn_one, m_btn_ten, m_btn_skip } = this.ui;
    const opens = (this.result.type as DrawKind) === DrawKind.Boxes;
    m_btn_skip.visible = !opens; // a box has no play of its own
    [m_btn_one, m_btn_ten].forEach((button, at) => {
      const offer = this.offers.at(at);
      button.visible = offer !== undefined;
      if (!offer) return;
      button.title = opens ? `打开${offer.count}个宝箱` : `再抽${offer.count}次`;
      button.show(offer.cost);
    });
  }

  /** What the buttons draw: one, and the most at once. Of boxes that is what their page would open. */
  private get offers(): Offer[] {
    const { pool, result } = this;
    if (!pool) return [];
    const offers = [0, pool.count.length - 1].map((option) => ({
      option,
      count: pool.count[option],
      cost: payableCost(pool, option),
    }));
    if ((result.type as DrawKind) !== DrawKind.Boxes) return offers;
    const [one] = offers;
    const [box] = one.cost;
    const row = VQOpenBoxTbl.getCfg(Number(box));
    const count = row ? getOpenNum(DC.getItemCostNum(box), row) : 0;
    if (count === 0) return [];
    return count > 1 ? [one, { option: 0, count, cost: [box, count] }] : [one];
  }

  /** What comes takes the place of these prizes, unless the screen below plays it first. */
  private drawAgain(offer: Offer | undefined): void {
    const { pool, result } = this;
    const skips = this.ui.m_btn_skip.selected;
    if (!pool || !offer) return;
    const { option, count, cost } = offer;
    const kind = result.type as DrawKind;
    const layer =
      kind === DrawKind.Slingshot
        ? WarnLayerEm.FlipballUse
        : (pool.id as DrawPool) === DrawPool.Treasure
          ? WarnLayerEm.GachaAntiqueGold
          : WarnLayerEm.GachaPetGold;
    payForDraw(cost, layer, () => {
      const isSent =
        kind === DrawKind.Boxes
          ? GachaMgr.drawCard(DrawKind.Boxes, pool.id, BuyType.Cost1, 1, 1, count)
          : sendDraw(pool, option, result.val3, skips, { kind });
      const plays = !skips && kind !== DrawKind.Boxes;
      if (isSent && plays && !this.destroyed) E.ins.on(EventName.GACHA_MSG_S2C, this, this.giveWay);
    });
  }

  /** Only now: the screen below would show all its buttons until the answer. */
  private giveWay(): void {
    this.close();
  }
}
