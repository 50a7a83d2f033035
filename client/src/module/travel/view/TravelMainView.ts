/*
 * Shows the page from which a trip is begun or continued, with the three first places of today's
 * ranking. Without a trip the routes form a carousel: scrolling sizes the cards, and the one
 * nearest the middle becomes opertbl, on which the price, the lock and the start button depend.
 * During a trip that route alone is drawn on a separate card and the carousel stands still. The
 * arrows, a tapped card and the end of scrolling all meet in turnBy, which brings a card to rest
 * in the middle.
 */
import { ListEvent, type UIObject } from "../../../../../engine";
import { eRankType, PlayType } from "../../../../message/enums";
import type { OneRankInfo } from "../../../../message/game/OneRankInfo";
import { RankRow, type RouteItem, type UI_TravelMainView } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { TravelPortTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { showRank } from "../../kit/VQRankList";
import { showPlayerHead } from "../../VQOtherPlayer/playerHead";
import { askRanking } from "../../VQRanking/askRanking";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { isSpent } from "../rules";
import { TravelCtr, TravelTab } from "../TravelCtr";

const ART = "dynamic/ui/VQtravel/";
const SHOWN_PLACES = 3;
/**
 * The two add up to 1, so a card exactly in the middle has its full size.
 */
const [SMALL, GROWTH] = [0.7, 0.3];

/** Where a trip begins: the routes, what is remembered, and whose dog has come farthest today. */
export class TravelMainView extends FUIBase<UI_TravelMainView> {
  /** The route in the middle. */
  opertbl: TravelPortTbl | undefined;

  private routes: readonly TravelPortTbl[] = [];
  /**
   * One row per place, made when the place is first filled and used again on later answers.
   */
  private readonly rankRows: (RankRow | undefined)[] = [];

  private get isOnTrip(): boolean {
    return DC.selfVo.travelData.cfgId !== 0;
  }

  /** His level does not reach to the route in the middle. */
  private get isTooFar(): boolean {
    return (this.opertbl?.open_leve ?? 0) > DC.selfVo.shipGrade;
  }

  override onAwake(): void {
    const { ui } = this;
    this.onOperaInit();
    ui.m_btn_left.onClick(this, () => this.turnBy(-1));
    ui.m_btn_right.onClick(this, () => this.turnBy(1));
    ui.m_btn_start.onClick(this, this.clickStart);
    // While the dog is away they lie in the shade, and can be looked at all the same.
    offer(this, ui.m_btn_record, whyNoMemories, this.clickRecord, (reason) => {
      // The shade has two causes, no memories or a trip under way; the trip alone gives no reason
      // against the click.
      ui.m_btn_record.grayed = Boolean(reason) || this.isOnTrip;
    });
    ui.m_btn_week.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.TravelWeekView, {
        args: this.opertbl?.id,
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_week.m_red, VQReddotConst.playTravelWeek);
    ui.m_btn_help.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, PlayType.Travel]),
    );
    ui.m_btn_rank.setClick(() =>
      E.ins.event(EventName.TRAVEL_OPEN_OR_CLOSE_VIEW, [true, TravelTab.Rank]),
    );
  }

  override onEnable(): void {
    E.ins
      .on(EventName.TRAVEL_RESET, this, this.onReset)
      .on(EventName.VQ_ROLE_GRADE_CHANGED, this, this.showLocks);
    // The list comes first, because it sets opertbl, which refresh reads.
    this.refreshOperaList();
    this.refresh();
    this.askRanks();
  }

  protected override redraw(): void {
    this.showLocks();
    this.askRanks();
  }

  onOperaInit(): void {
    const { m_list: list } = this.ui;
    list.itemRenderer = (index, item) => this.renderListItem(index, item as RouteItem);
    list.on(ListEvent.SCROLL, this, this.doSpecialEffect);
    list.on(ListEvent.SCROLL_END, this, this.settle);
    // The scroll pane is told where to stop, so that a swing ends with a card in the middle and
    // not between two.
    list.scrollPane.restsAt = (x) => this.restAt(this.nearestTo(x));
    list.onClickItem(this, (item, index) => this.onOperaClick(item as RouteItem, index));
  }

  refreshOperaList(): void {
    const { ui } = this;
    const current = TravelPortTbl.getCfg(DC.selfVo.travelData.cfgId);
    this.routes = current ? [current] : TravelPortTbl.getCfgs();
    const hasChoice = this.routes.length > 1;
    // The page also records which state was drawn last; onReset compares it with the present one.
    ui.m_c1.selectedIndex = Number(current !== undefined);
    ui.m_btn_left.visible = ui.m_btn_right.visible = hasChoice;
    ui.m_list.touchable = hasChoice;
    this.opertbl = this.routes[0];
    // A looping list would show the one road again and again.
    if (current) return this.renderListItem(0, ui.m_current);
    ui.m_list.numItems = this.routes.length;
    // Without animation the first card is put in the middle, and the sizes are then worked out
    // once by hand, so they do not wait for a scroll event.
    ui.m_list.scrollPane.setPosX(this.restAt(0), false);
    this.doSpecialEffect();
  }

  renderListItem(index: number, item: RouteItem): void {
    const row = this.routes[index];
    // Scaling has to work from the centre, or a growing card would slip sideways out of the
    // middle.
    item.pivot = 0.5;
    item.m_bg.url = `${ART}${row.id}/bg.png`;
    item.m_title.url = `${ART}${row.id}/title.png`;
    item.m_desc.url = `${ART}${row.id}/desc.png`;
    // The id is kept on the card itself, since scrolling, tapping and the locks start from a card
    // and need its route.
    item.marks.route = row.id;
    showLock(item);
  }

  /** The nearer to the middle, the larger. */
  doSpecialEffect(): void {
    if (this.isOnTrip) return;
    const { m_list: list } = this.ui;
    const middle = list.scrollPane.posX + list.width / 2;
    for (const item of list.cells as RouteItem[]) {
      // Measured from centre to centre, in the coordinates of the scrolled content.
      const distance = Math.abs(middle - item.x - item.width / 2);
      const isNear = distance <= item.width;
      // With cards 200 wide, a distance of 50 gives 0.7 + 0.75 * 0.3 = 0.925; from 200 on the
      // scale stays at 0.7.
      item.scale = isNear ? SMALL + (1 - distance / item.width) * GROWTH : SMALL;
      // Less than half a width from the middle means that this card covers it, so its route is the
      // chosen one.
      if (distance < item.width / 2) this.choose(Number(item.marks.route));
    }
  }

  /** One step towards the card that was tapped. */
  onOperaClick(item: RouteItem, _index: number): void {
    const id = Number(item.marks.route);
    if (!id || !this.opertbl || id === this.opertbl.id) return;
    const { m_list: list } = this.ui;
    // The side is judged by centres, as the card may be only partly in view.
    const isLeft = item.x + item.width / 2 < list.scrollPane.posX + list.width / 2;
    this.turnBy(isLeft ? -1 : 1);
  }

  refresh(): void {
    const { ui } = this;
    const { travelData } = DC.selfVo;
    ui.m_btn_start.title = this.isOnTrip ? "继续旅行" : "开始旅行";
    // A trip under way can be continued unless the dog is spent. For a new one, saoDang of 1 or a
    // level too low also grays the button.
    ui.m_btn_start.grayed =
      isSpent(travelData) || (!this.isOnTrip && (travelData.saoDang === 1 || this.isTooFar));
    ui.m_cost.visible = !this.isOnTrip && (this.opertbl?.need.length ?? 0) > 0;
    ui.m_cost.show(this.opertbl?.need ?? []);
  }

  clickRecord(): void {
    E.ins.event(EventName.TRAVEL_OPEN_RECORD_CONFIRM_VIEW);
  }

  itemRenderer(index: number, row: OneRankInfo | undefined): void {
    const { ui } = this;
    const none = [ui.m_none0, ui.m_none1, ui.m_none2][index];
    const holder = [ui.m_rank0, ui.m_rank1, ui.m_rank2][index];
    // The index starts at 0 and the places at 1, so index 0 speaks of 第1名.
    none.text = `第${index + 1}名还在路上`;
    none.visible = row === undefined;
    holder.visible = row !== undefined;
    if (!row) return;
    // The row is added to its holder just once; a later answer only fills it anew.
    const shown = (this.rankRows[index] ??= holder.addChild(RankRow.create()));
    showRank(shown, index + 1);
    showPlayerHead(shown.m_head, row);
    shown.m_name.text = row.nickname;
    shown.m_score.text = `见闻 ${row.value1}`;
  }

  /** The carousel stays where it is while nothing begins or ends. */
  private onReset(): void {
    if (this.ui.m_c1.selectedIndex !== Number(this.isOnTrip)) this.refreshOperaList();
    this.refresh();
  }

  private clickStart(): void {
    const route = this.opertbl;
    if (!route) return;
    // The level is checked for a new trip alone: one already begun can be continued whatever the
    // level.
    if (!this.isOnTrip && this.isTooFar)
      return void FloatEffect.upItems(`${route.open_leve}级才走得到`);
    TravelCtr.ins.openGameView(false, route.id);
  }

  private showLocks(): void {
    (this.ui.m_list.cells as RouteItem[]).forEach(showLock);
    this.refresh();
  }

  private choose(id: number): void {
    // Scrolling calls this again and again for the same card, so the page is refreshed on a change
    // only.
    if (this.opertbl?.id === id) return;
    this.opertbl = TravelPortTbl.getCfg(id);
    this.refresh();
  }

  private askRanks(): void {
    askRanking(this, eRankType.travelDay, SHOWN_PLACES, ({ rows }) => {
      // The loop runs over the places and not the answers: a missing row arrives as undefined and
      // shows the placeholder.
      for (let at = 0; at < SHOWN_PLACES; at++) this.itemRenderer(at, rows[at]);
    });
  }

  /** The nearest card comes to rest in the middle. */
  private settle(): void {
    // A turn by no cards still aligns the nearest one.
    this.turnBy(0);
  }

  private turnBy(cards: number): void {
    const { cells, scrollPane } = this.ui.m_list;
    if (cells.length === 0 || this.isOnTrip) return;
    const { posX } = scrollPane;
    const next = this.restAt(this.nearestTo(posX) + cards);
    // A pixel or less is left as it is. Otherwise the end of this very scroll would call settle
    // and could start another.
    if (Math.abs(next - posX) > 1) scrollPane.setPosX(next, true);
  }

  private nearestTo(x: number): number {
    const [card] = this.ui.m_list.cells;
    // In a list 600 wide with cards of 200, restAt(0) is -200; x = 90 then gives 290 / 200 = 1.45,
    // so card 1. At least one cell must exist.
    return Math.round((x - this.restAt(0)) / card.width);
  }

  /** Where the scrolling rests with a card in the middle. */
  private restAt(index: number): number {
    const { m_list: list } = this.ui;
    const width = (list.cells[0] as UIObject | undefined)?.width ?? 0;
    // With the same sizes, card 0 rests at -200 and card 1 at 0. An empty list counts a width of
    // 0.
    return index * width - (list.width - width) / 2;
  }
}

const whyNoMemories = (): string | undefined =>
  DC.selfVo.travelData.weekInvArr.length > 0 ? undefined : "当前没有回忆";

function showLock({ marks, m_lock, m_need }: RouteItem): void {
  // The route is looked up from the mark on the card, so it must be set before this is called; an
  // unknown route counts as level 0.
  const level = TravelPortTbl.getCfg(Number(marks.route))?.open_leve ?? 0;
  m_lock.selectedIndex = Number(level > DC.selfVo.shipGrade);
  m_need.text = `${level}级才走得到`;
}
