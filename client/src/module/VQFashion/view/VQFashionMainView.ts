/*
 * Holds the tabs for the kinds of looks, the red marks on them and the stage behind them. The
 * clothes' page calls showRole to set the figure and turn to rotate it; the angle is kept here, so
 * the next figure stands the same way.
 */
import type { Skeleton } from "../../../../../engine";
import { FashionPropType } from "../../../../message/enums";
import { UI_VQFashionMainView } from "../../../../res/ui/VQFashion";
import { EventName } from "../../../manager/EventName";
import type { PlayerLook } from "../../../utils/VQViewUtils";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { TabbedWindow } from "../../VQTask/TabbedWindow";
import { callsForHand } from "../lookCalls";
import { VQFashionMainCtrl } from "../VQFashionMainCtrl";
import { showLook, turnTo } from "./heroStage";

const ROOM_URL = "dynamic/ui/uibg/dressing-room.jpg";

/** The looks: weapons, clothes and tents. Its argument is the page. */
export class VQFashionMainView extends TabbedWindow<UI_VQFashionMainView> {
  static override ui = UI_VQFashionMainView;
  override blockOther = true;

  protected readonly ctrl = VQFashionMainCtrl.ins;
  protected override readonly follows = [
    EventName.VQ_FASHION_DATA_CHANGED,
    EventName.STOCK_CHANGED,
  ];
  private hero: Skeleton | undefined = undefined;
  private angle = 0;
  private shown = 0;

  /** The clothes' page has its figure here; no look leaves the stage to the page. */
  showRole(look: Partial<PlayerLook> | undefined, background: string): void {
    const { ui } = this;
    // Loading takes time, so each call gets a number. If a second outfit is asked for before the
    // first has come, the first finds shown at 2 instead of 1 and does not become the hero that
    // turn would rotate.
    const turn = ++this.shown;
    ui.m_bg.url = background || ROOM_URL;
    if (!look) {
      // The number was raised before this, so a figure still loading is not taken as the hero,
      // either.
      ui.m_container.removeChildren(true);
      return;
    }
    void showLook(ui.m_container, look, this.angle).then((hero) => {
      if (turn === this.shown) this.hero = hero;
    });
  }

  turn(): void {
    // The angle switches between 0 and 1. It is kept even when no hero has loaded yet.
    this.angle = 1 - this.angle;
    turnTo(this.hero, this.angle);
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }

  override onEnable(page?: number): void {
    super.onEnable(page);
    // The marks are drawn at opening too, not only when the data or the stock changes.
    this.redraw();
  }

  protected override redraw(): void {
    const { m_btn_weapon, m_btn_hero, m_btn_tent } = this.ui;
    const { Hero, Weapon, Tent } = FashionPropType;
    m_btn_weapon.m_red.improves = callsForHand(Weapon);
    m_btn_hero.m_red.improves = callsForHand(Hero);
    m_btn_tent.m_red.improves = callsForHand(Tent);
  }
}
