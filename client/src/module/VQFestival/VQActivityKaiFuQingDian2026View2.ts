/*
 * Shows the open places of the celebration as a strip of cards, the middle one the largest, and
 * turns it by one card every four seconds. show() decides which places are open and fills the
 * list; scrolling then drives the sizes and the dots, and the end of a scroll centres the nearest
 * card. The automatic turn, a tap on a card and the settling all go through turnBy(), which asks
 * placeOfCard() where the strip has to stand. The turn waits while another page is on top, and its
 * four seconds begin again after a scroll or a return.
 */
import { ListEvent, timer } from "../../../../engine";
import { ActivityHallStyle } from "../../../message/enums";
import {
  CARD_GAP,
  type PlaceCard,
  UI_VQActivityKaiFuQingDian2026View2,
} from "../../../res/ui/VQFestival";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { type FUIBase, FGUIManager } from "../../manager/FGUI";
import { JumpView } from "../jump/JumpView";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { timeLeft } from "../VQActivity/timeLeft";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityPosExtension } from "../VQActivity/VQActivityPosExtension";
import { VQReddotConst as red } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ViewMusic } from "../../manager/ViewMusic";
import { cardPosition, cardScale, centreIndex } from "./carousel";
import { dotOfPlace } from "./reddots";

/** How a place of the celebration opens. */
interface Opening {
  pos: number;
  hallStyle?: ActivityHallStyle;
  hideCurrencyBar?: boolean;
  /** A node of the red dots. */
  reddot: string | undefined;
}

const TURN_MS = 4000;
/** The times on the cards tell no seconds. */
const TIMES_MS = 60_000;
const MUSIC = 203;
/** The fixed buttons: rows of `VQGamePanel`, and their dots. */
const LINKS = [
  [1312, red.checkIn],
  [1235, red.firstRecharge],
  [1234, red.shop],
  [1236, red.activityHall],
] as const;

/** The celebration of a new server: its places on cards that turn. */
export class VQActivityKaiFuQingDian2026View2 extends ActivityPage<UI_VQActivityKaiFuQingDian2026View2> {
  static override ui = UI_VQActivityKaiFuQingDian2026View2;
  override blockOther = true;

  /**
   * Filled by show() and looked up by position. A place that has closed leaves its entry behind,
   * but clicks and cells go by `places`, which holds the open ones.
   */
  private readonly mainData = { childArr: new Map<number, Opening>() };
  private places: number[] = [];
  /** The card in the middle. */
  private idx = 0;
  private sound: ViewMusic | undefined;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.makeFullScreen();
    ui.m_list.on(ListEvent.SCROLL, this, this.doSpecialEffect);
    ui.m_list.on(ListEvent.SCROLL_END, this, this.settle);
    // Whatever point the pane asks about is answered with the nearest one at which a card stands
    // in the middle.
    ui.m_list.scrollPane.restsAt = (x) => this.placeOfCard(x);
    ui.m_list.onClickItem(this, (card, index) => {
      const entry = this.mainData.childArr.get(this.places[index]);
      if (!entry) return;
      // The strip turns as the place opens, so that he finds this card in the middle when he comes
      // back.
      this.turnTo(card);
      this._onClickBtn(entry);
    });
    const buttons = [ui.m_btn0, ui.m_btn1, ui.m_btn2, ui.m_btn3];
    // Paired by order: the first link belongs to m_btn0, the last to m_btn3.
    for (const [index, [panel, dot]] of LINKS.entries()) {
      buttons[index].onClick(this, () => JumpView.jump(panel));
      VQReddotManager.ins.bindReddot(buttons[index].m_red, dot);
    }
  }

  override onEnable(): void {
    super.onEnable();
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.changeView);
    timer.loop(TURN_MS, this, this.loopActivity);
    timer.loop(TIMES_MS, this, this.redrawLater);
    this.sound = new ViewMusic(this, MUSIC);
    this.sound.start();
  }

  override onDisable(): void {
    this.sound?.stop();
  }

  protected show(): void {
    const { posArr = [] } = VQActivityPosExtension.getCfg(this._node.pos) ?? {};
    const places = posArr.filter((pos) => VQActivityManager.ins.isOpenByActivityPos(pos));
    const { childArr } = this.mainData;
    for (const pos of places) childArr.set(pos, { pos, reddot: dotOfPlace(pos) });
    // Compared as joined text, such as "3,5", and before `places` is overwritten. If nothing has
    // changed, the cells are refreshed and the strip stays where it is; otherwise the list gets
    // new data and a card is centred without a slide.
    const isSame = String(places) === String(this.places);
    this.places = places;
    if (isSame) this.ui.m_list.refreshVirtualList();
    else {
      this.ui.m_list.setData(places, (_, card, index) => this.renderListItem(index, card));
      this.turnBy(0, false);
    }
    this.doSpecialEffect();
  }

  private renderListItem(index: number, card: PlaceCard): void {
    const pos = this.places[index];
    // The card is scaled about its middle, so its size does not alter the distance that
    // doSpecialEffect() measures.
    card.pivot = 0.5;
    card.m_icon.url = `dynamic/activity/tabIcon/kaifu/${pos}.png`;
    card.m_title.text = VQActivityPosExtension.getName(pos) ?? "";
    card.m_time.text = timeLeft(VQActivityManager.ins.getCountEnd(pos));
    VQReddotManager.ins.bindReddot(card.m_red, this.mainData.childArr.get(pos)?.reddot);
  }

  /** The nearer to the middle, the larger. */
  private doSpecialEffect(): void {
    const { m_list: list } = this.ui;
    const { posX } = list.scrollPane;
    // In the strip's own coordinates, as card.x is. A card 500 wide whose middle is 250 away gets
    // 0.77 + 0.5 × 0.24 = 0.89.
    const middle = posX + list.width / 2;
    for (const card of list.cells)
      card.scale = cardScale(Math.abs(middle - card.x - card.width / 2), card.width);
    const [card] = list.cells;
    // Without a cell there is no width to reckon with.
    if (!card) return;
    const { length } = this.places;
    // Wraps past the last place: with room for three cards and seven places, a first cell of 6
    // gives (6 + 1) % 7 = 0. The dots count from 1, hence the addition below.
    this.idx = centreIndex(list.firstItemInView, list.width, card.width + CARD_GAP, length);
    this.ui.m_dots.count = length;
    this.ui.m_dots.value = this.idx + 1;
  }

  private _onClickBtn({ pos, hallStyle, hideCurrencyBar }: Opening): void {
    // A place without a style of its own opens in the general one.
    VQActivityManager.ins.openActivity(pos, hallStyle || ActivityHallStyle.General, (view) => {
      const top = (view as FUIBase).ui.getChild("top");
      if (hideCurrencyBar && top) top.scale = 0;
    });
  }

  /** He comes back from a place to its card, which has its whole time again. */
  private changeView(uiName: string): void {
    if (uiName === this.uiInfo?.uiName) timer.loop(TURN_MS, this, this.loopActivity);
  }

  private loopActivity(): void {
    if (FGUIManager.ins.topPageName !== this.uiInfo?.uiName) return;
    const { scrollPane } = this.ui.m_list;
    // A turn at this moment would pull the strip from under his finger or break into a scroll that
    // is still running.
    if (!scrollPane.isDragged && !scrollPane.isScrolling) this.turnBy(1);
  }

  /** The nearest card comes to rest in the middle, and has its whole time there. */
  private settle(): void {
    timer.loop(TURN_MS, this, this.loopActivity);
    this.turnBy(0);
  }

  private turnTo({ x, width }: PlaceCard): void {
    const { m_list: list } = this.ui;
    // How far the card's middle lies to the right of the view's; to the left it is negative. With
    // cards of 500, a gap of 20 and a view of 1080 standing at 230, the card at 1040 is 520 ahead,
    // which is one step.
    const ahead = x + width / 2 - list.scrollPane.posX - list.width / 2;
    this.turnBy(Math.round(ahead / (width + CARD_GAP)));
  }

  private turnBy(cards: number, animated = true): void {
    const { scrollPane } = this.ui.m_list;
    const { posX } = scrollPane;
    const next = this.placeOfCard(posX, cards);
    // Within one pixel the strip counts as centred, so that settle() does not scroll again for a
    // rounding difference.
    if (Math.abs(next - posX) > 1) scrollPane.setPosX(next, animated);
  }

  private placeOfCard(x: number, cards = 0): number {
    const { m_list: list } = this.ui;
    const [card] = list.cells;
    // Without a card the answer is `x` itself, and turnBy() then moves nothing.
    return card ? cardPosition(x, list.width, card.width, CARD_GAP, cards) : x;
  }
}
