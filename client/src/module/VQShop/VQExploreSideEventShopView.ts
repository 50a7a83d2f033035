/*
 * Sells the goods of one land in levels, which open as he spends there. `onEnable` settles the
 * land, its levels and the highest one open; after that `redraw` rebuilds tabs, score and goods
 * from those fields and the current score. A purchase comes back as one of the followed events, so
 * a newly reached level unlocks its tab without the page being reopened, while the chosen tab
 * stays where it was.
 */
import { eShopType } from "../../../message/enums";
import { UI_VQExploreSideEventShopView } from "../../../res/ui/VQShop";
import { DataCenter, DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreSideEventShopTbl, VQExploreSideEventShopLevelTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { landArt, landName } from "../VQBigWorld/sideLineLooks";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { buyOffer } from "./purchase";
import { ownBuyer } from "./ownBuyer";
import { leftOf, lockOf, offerOf, openingScore } from "./rules";
import { VQShopItem } from "./VQShopItem";
import { showRules } from "../Tips/showRules";

/** `VQDescribe` */
const RULES = 3405;

const SHOP_MODULE = 34;

/** Which currencies each land's bar shows. */
const moduleIdObj: Record<number, number> = Object.fromEntries(
  VQExploreSideEventShopLevelTbl.getAllCfg().map(({ geologyId }) => [geologyId, SHOP_MODULE]),
);

/** The stalls of one land, whose id is the argument. What is spent there opens their next level. */
export class VQExploreSideEventShopView extends FUIBase<UI_VQExploreSideEventShopView> {
  static override ui = UI_VQExploreSideEventShopView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE,
    EventName.VQ_REFRESH_SHOP,
    EventName.STOCK_CHANGED,
  ];

  private bar!: VQCurrencyBar;
  private geologyId = 0;
  /**
   * Ascending level numbers. `chosen` is a position in this array and not a level.
   */
  private levels: number[] = [];
  private chosen = 0;

  override onAwake(): void {
    this.bar = new VQCurrencyBar(this.ui.m_top);
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    ui.m_list_tab.onClickItem(this, (_, index) => this.onClickItem(index));
  }

  override onEnable(land: number | [number]): void {
    // Takes the id bare or wrapped in an array; `flat` makes both the same.
    [this.geologyId] = [land].flat();
    // Object keys are strings. They are made numbers before sorting, as text would put 10 before
    // 2.
    this.levels = Object.keys(VQExploreSideEventShopTbl.dataByType[this.geologyId] ?? {})
      .map(Number)
      .toSorted((a, b) => a - b);
    // Starts at the highest level that is open. If levels open at 0, 100 and 500, a score of 120
    // gives index 1. Should none be open, `findLastIndex` gives -1, which is raised to the first
    // tab.
    this.chosen = Math.max(
      0,
      this.levels.findLastIndex((level) => this.isOpen(level)),
    );
    this.ui.m_pageTitle.text = `${landName(this.geologyId)}小摊`;
    this.ui.m_bg.url = `dynamic/ui/uibg/view-${landArt(this.geologyId)}.png`;
    this.bar.onEnable();
    this.redraw();
  }

  override onDisable(): void {
    super.onDisable();
    this.bar.onDisable();
  }

  private get score(): number {
    return DataCenter.getExploreEventShopExp(this.geologyId);
  }

  private isOpen(level: number): boolean {
    // Reaching the threshold exactly is enough.
    return openingScore(this.geologyId, level) <= this.score;
  }

  /** A locked level springs back to the one before; what opens it stands above the goods. */
  private onClickItem(index: number): void {
    if (this.isOpen(this.levels[index])) this.chosen = index;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, levels, score } = this;
    ui.m_list_tab.setData(levels, (level, tab) => {
      tab.title = `${level}级`;
      tab.m_c1.selectedPage = this.isOpen(level) ? "open" : "locked";
      tab.grayed = !this.isOpen(level);
    });
    // Written on every redraw, which is what moves the mark back after a click on a locked tab.
    ui.m_list_tab.selectedIndex = this.chosen;
    // Because `levels` ascends, the first locked one is the next to aim for. With none left, the
    // other sentence is shown.
    const next = levels.find((level) => !this.isOpen(level));
    ui.m_score.text = next
      ? `在这儿花过${StringUtils.convertNum(score)}金币，花到${StringUtils.convertNum(openingScore(this.geologyId, next))}开${next}级`
      : "这里的摊主都认得你了";
    this.bar.currModule = moduleIdObj[this.geologyId] ?? SHOP_MODULE;
    this.refreshShop();
  }

  private refreshShop(): void {
    // A land or level without rows yields an empty list and no error.
    const rows = VQExploreSideEventShopTbl.dataByType[this.geologyId]?.[this.levels[this.chosen]];
    const offers = (rows ?? [])
      .toSorted((a, b) => a.sort - b.sort)
      .flatMap(({ id }) => offerOf(eShopType.sideEvent, id) ?? []);
    this.ui.m_list.setData(offers, (offer, cell) => {
      // Worked out once per offer and given to both the display and the buying, so the card cannot
      // show one stock and sell by another.
      const standing = {
        left: leftOf(eShopType.sideEvent, offer, DC.selfVo),
        lock: lockOf(eShopType.sideEvent, offer.id, ownBuyer()),
      };
      // Made anew for each drawing, so nothing is carried over from the offer the cell held
      // before.
      const item = new VQShopItem(cell);
      item.show(offer, standing);
      item.onBuy(standing, () => buyOffer(eShopType.sideEvent, offer));
    });
  }
}
