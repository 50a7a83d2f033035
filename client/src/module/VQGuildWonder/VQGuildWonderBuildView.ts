/*
 * Shows who builds at one wonder, how many places it has, and the player's own cart with its trip
 * and rewards. onEnable receives the kind of wonder and redraws; redraw takes the builders from
 * the manager, fills the list and ends in refreshTime, which a timer also calls every second. That
 * method chooses the page of the main button, and onBuild acts by the page it finds there.
 */
import { timer } from "../../../../engine";
import { eUnionWonderType } from "../../../message/enums";
import { UI_VQGuildWonderBuildView } from "../../../res/ui/VQGuildWonder";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { hourlyAt, overPage, renderBuilder, showOwnCar } from "./look";
import { moveCart } from "./moveCart";
import { cartReward, tripHours } from "./rules/carts";
import { placesAt, whyNoBerth } from "./rules/places";
import { type HangupEntry, VQGuildWonderMgr } from "./VQGuildWonderMgr";

const CAR = { scale: 0.5, anchorX: 0.9, anchorY: 0.5 };

/** The places at a wonder, and the own cart. */
export class VQGuildWonderBuildView extends FUIBase<UI_VQGuildWonderBuildView> {
  static override ui = UI_VQGuildWonderBuildView;
  protected override readonly follows = [
    EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH,
    EventName.VQ_GUILD_WONDER_HANGUP_CAR_REFRESH,
    EventName.VQ_GUILD_WONDER_DATA_REFRESH,
  ];

  type = eUnionWonderType.jiaoban;
  dataArr: HangupEntry[] = [];

  /**
   * Looks in the list of the last redraw, so it is only as fresh as dataArr.
   */
  private get isHere(): boolean {
    return this.dataArr.some(({ username }) => username === DC.selfVo.username);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    const openCars = () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWonderCarView, overPage);
    ui.m_btn_car.onClick(this, openCars);
    ui.m_car.onClick(this, openCars);
    offer(this, ui.m_btn_build, this.whyNoBerth, this.onBuild);
    ui.m_list.itemRenderer = (at, cell) => renderBuilder(cell, this.dataArr[at]);
  }

  override onEnable(kind: eUnionWonderType): void {
    closeWithoutGuild(this);
    this.type = kind;
    timer.loop(1000, this, this.refreshTime);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, type: kind } = this;
    // Replaced before numItems is set, because the list's renderer reads its entries from here.
    this.dataArr = VQGuildWonderMgr.ins.buildersAt(kind);
    const places = placesAt(kind, VQGuildSLGDataMgr.ins.wonderData);
    ui.m_lab_name.text = VQGuildWonderMgr.ins.getName(kind);
    // One cell for each place, taken or not. With 2 builders at 5 places the last three cells are
    // rendered with an undefined entry.
    ui.m_list.numItems = places;
    ui.m_lab_count.setVars({ value: `${this.dataArr.length}/${places}` });
    // Without an own entry the rewards are reckoned with cart 0.
    const curCar = VQGuildWonderMgr.ins.ownEntry?.curCar ?? 0;
    ui.m_trip.m_title.setVars({ hours: tripHours(kind) });
    ui.m_rewards.show(cartReward({ type: kind, curCar }));
    showOwnCar(ui.m_car, CAR.scale, CAR.anchorX, CAR.anchorY);
    this.refreshTime();
  }

  private whyNoBerth(): string | undefined {
    const { wonderData } = VQGuildSLGDataMgr.ins;
    // Whoever is here already gets no reason, even when every place is taken, since one of them is
    // his.
    return this.isHere ? undefined : whyNoBerth(this.type, this.dataArr.length, wonderData);
  }

  /** His cart stays, and begins its next trip. */
  private onBuild(): void {
    // Relies on the page set by refreshTime: "full" collects the reward, and the other two pages
    // go to moveCart.
    if (this.ui.m_c1.selectedPage === "full") VQGuildWonderMgr.ins.unionGetHangupReward();
    else moveCart(this.isHere ? 0 : this.type);
  }

  refreshTime(): void {
    const { ui, dataArr } = this;
    const { hasGoods } = VQGuildWonderMgr.ins;
    // Goods count only while his cart is at this wonder; with goods from elsewhere the page is
    // still "away".
    ui.m_c1.selectedPage = this.isHere ? (hasGoods ? "full" : "here") : "away";
    // Renders the existing cells anew each second without setting numItems again; the hourly value
    // is reckoned from the same entries.
    ui.m_list.cells.forEach((cell, at) => renderBuilder(cell, dataArr[at]));
    ui.m_lab_val.text = `建设值  ${hourlyAt(this.type, dataArr)}/小时`;
  }
}
