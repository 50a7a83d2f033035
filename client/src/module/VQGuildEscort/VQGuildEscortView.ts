/*
 * Shows two pages of carts, the player's own and those on the road, and turns taps on them into
 * requests or further panels. Opening the view or changing its page asks through VQGuildEscortMgr,
 * and `redraw` reads what that manager holds. `refreshTimes` also runs once a second, since states
 * and countdowns move with the clock and not with messages. `onRoad` ties a spot to its cart, so
 * that the others can keep their places when one leaves.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import type { EscortOtherCar, EscortOwnCar } from "../../../res/ui/VQGuildEscort";
import { UI_VQGuildEscortView } from "../../../res/ui/VQGuildEscort";
import { roadSpots } from "../../../../art/scenes/places/tofuPlaces";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  offer,
  type UIInfo,
  UINameConst,
} from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildEscortgoodsSettingTbl as Settings } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { showWay } from "../kit/showWay";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { Cooldown } from "./Cooldown";
import { CarState, GONE, escortLevel, isOnDuty, whyNoEscort } from "./rules";
import { goodsRow, secondsLeft, showCar, stateOf } from "./showCar";
import { type Car, VQGuildEscortMgr } from "./VQGuildEscortMgr";

const [OWN, OTHERS] = [0, 1];
const REFRESH_SECONDS = 10;

/** Between two looks at the road, whichever view takes them. */
class RoadCooldown extends Cooldown {
  readonly cd = REFRESH_SECONDS;
}

/** The yard with the player's own carts, and the road with those of others. */
export class VQGuildEscortView extends FUIBase<UI_VQGuildEscortView> {
  static override ui = UI_VQGuildEscortView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_GUILD_ESCORT_SELF_CARINFO,
    EventName.VQ_GUILD_ESCORT_CAR_REFRESH,
    EventName.VQ_GUILD_ESCORT_START,
    EventName.VQ_GUILD_ESCORT_ROB,
    EventName.VQ_GUILD_ESCORT_GET_REWARD,
    EventName.VQ_GUILD_LVUP,
  ];

  /** The car to open once the list has come. */
  guid = "";

  /**
   * The look last drawn in a cell, by which `draw` tells whether the cart must be built again.
   */
  private readonly drawn = new Map<object, string>();
  /** The car on each spot of the road. */
  private onRoad: (Car | undefined)[] = [];

  private get ownCars(): EscortOwnCar[] {
    return [this.ui.m_own0, this.ui.m_own1];
  }

  private get otherCars(): EscortOtherCar[] {
    const { ui } = this;
    return [
      ...[ui.m_other0, ui.m_other1, ui.m_other2, ui.m_other3, ui.m_other4],
      ...[ui.m_other5, ui.m_other6, ui.m_other7, ui.m_other8, ui.m_other9],
    ];
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, () => this.close());
    ui.m_c1.onChanged(this, this.onStateChanged);
    this.ownCars.forEach((cell, at) => cell.setClick(() => this.onMyCar(at)));
    this.otherCars.forEach((cell, at) =>
      cell.setClick(() => {
        // Once carts have left, a spot's index is no longer the index in the manager's list, so
        // the tap goes by the car itself. If the list has dropped that car, indexOf gives -1 and
        // `onOtherCar` opens nothing.
        const car = this.onRoad[at];
        if (car) this.onOtherCar(VQGuildEscortMgr.ins.otherCarArr.indexOf(car));
      }),
    );
    // A resting week is told first; the cooldown has its say when `whyNoEscort` returns undefined.
    const whyNoChange = () =>
      whyNoEscort(DC.selfVo.svrOpenTime, ServerTime.serverTime) ??
      single(RoadCooldown).whyNot("秒后可刷新");
    offer(this, ui.m_btn_change, whyNoChange, this.onChange);
    ui.m_btn_rank.onClick(this, () => open(UINameConst.VQGuildEscortRankTip));
    ui.m_btn_log.onClick(this, () => open(UINameConst.VQGuildEscortLogView));
    ui.m_btn_help.onClick(this, () => open(UINameConst.VQGuildEscortInvTip));
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  /** `target` is a page, or the car to which he is led. */
  override onEnable(target: number | string = OWN): void {
    closeWithoutGuild(this);
    GSMIns.onGranted(eCmdType.CarryCarBuyRob, this, this.redraw);
    E.ins.on(EventName.VQ_GUILD_ESCORT_OTHER_CARLIST, this, this.onOtherCarList);
    timer.loop(1000, this, this.refreshTimes);
    // A string is the GUID of a cart and leads to the road's page. It is kept until the list that
    // was asked for with it arrives.
    this.guid = typeof target === "string" ? target : "";
    const page = typeof target === "string" ? OTHERS : target;
    // A page that changes asks by itself.
    if (this.ui.m_c1.selectedIndex === page) this.onStateChanged();
    else this.ui.m_c1.selectedIndex = page;
  }

  onStateChanged(): void {
    // It also has the robberies that are left.
    VQGuildEscortMgr.getCarryCarInfo();
    // Going back to his own carts drops the one he was led to, so that coming to the road later
    // does not open it.
    if (this.ui.m_c1.selectedIndex === OTHERS) VQGuildEscortMgr.getCarryCarList(this.guid);
    else this.guid = "";
    this.redraw();
  }

  /** A list that he had asked for before does not have the car to which he is led. */
  onOtherCarList(guid: string): void {
    const { otherCarArr } = VQGuildEscortMgr.ins;
    // A new day asks, too: among his own carts he looks for no other.
    if (this.ui.m_c1.selectedIndex !== OTHERS) return this.redraw();
    // An empty list gets this one notice, even if a certain cart was wanted; GONE is for a list
    // that has other carts but not that one.
    if (otherCarArr.length === 0) FloatEffect.upItems("未找到货车");
    else if (guid && guid === this.guid) {
      const at = otherCarArr.findIndex(({ GUID }) => GUID === guid);
      if (at < 0) FloatEffect.upItems(GONE);
      this.onOtherCar(at);
    }
    // An answer to another request must leave the wish standing. With `X` wanted, a filled list
    // that answers "" just redraws; the one that answers `X` opens the cart and then clears the
    // wish.
    if (guid === this.guid) this.guid = "";
    this.redraw();
  }

  /**
   * The tap does what the cart's state allows: a cart at home is unloaded at once, while one that
   * waits or is on its way opens its panel. A cart already unloaded is caught before the state is
   * looked at, so no second request goes out for it.
   */
  onMyCar(index: number): void {
    const car = VQGuildEscortMgr.ins.selfCarArr.at(index);
    if (!car) return;
    if (car.isGetReward) return FloatEffect.upItems("已领取");
    if (stateOf(car) === CarState.Home) return VQGuildEscortMgr.getCarryCarGetReward(car.GUID);
    open(UINameConst.VQGuildEscortCarInfoView, [car.GUID]);
  }

  /** -1 is a car that has gone. */
  onOtherCar(index: number): void {
    // `at(-1)` would give the last car in the list, so a negative index is caught before the
    // lookup.
    const car = index < 0 ? undefined : VQGuildEscortMgr.ins.otherCarArr.at(index);
    if (car) open(UINameConst.VQGuildEscortGetTip, [car]);
  }

  /** Looks for other cars, but not too often. */
  onChange(): void {
    // The wait begins with the tap and not with the answer, so quick taps cannot send several
    // requests.
    single(RoadCooldown).begin();
    this.ui.m_t_change.play();
    VQGuildEscortMgr.getCarryCarList();
  }

  protected override redraw(): void {
    const { ui } = this;
    const mgr = VQGuildEscortMgr.ins;
    const { row, exp } = escortLevel(VQGuildSLGDataMgr.ins.carryExp);
    ui.m_level.setVars({ level: row.id });
    showWay(ui.m_exp, exp, row.exp);
    const isOwn = ui.m_c1.selectedIndex === OWN;
    const daily = Settings.daily_number ?? 0;
    ui.m_left.text = isOwn
      ? `已出车 ${mgr.escortNum}/${daily}`
      : `还能借 ${mgr.freeRobNum + mgr.chargeRobNum} 回`;
    this.ownCars.forEach((cell, at) => this.showOwn(cell, mgr.selfCarArr.at(at)));
    // Spots are settled before the cells are drawn, because both the loop below and `refreshTimes`
    // read `onRoad`.
    this.onRoad = keepPlaces(this.onRoad, mgr.otherCarArr);
    this.otherCars.forEach((cell, at) => this.showOther(cell, this.onRoad[at], at));
    this.refreshTimes();
  }

  private showOwn(cell: EscortOwnCar, car: Car | undefined): void {
    cell.visible = car !== undefined;
    if (!car) return;
    cell.m_name.title = goodsRow(car)?.name ?? "";
    this.draw(cell, car, OWN_ZOOM);
  }

  private showOther(cell: EscortOtherCar, car: Car | undefined, at: number): void {
    // The cell keeps its old text and cart here; `refreshTimes` is what hides an empty spot.
    if (!car) return;
    cell.m_name.text = car.nickname;
    cell.m_power.text = `战力 ${StringUtils.convertNum(car.combatPower)}`;
    this.draw(cell, car, roadSpots[at][2]);
  }

  /** A cart that stands there already is left alone. */
  private draw(cell: EscortOwnCar | EscortOtherCar, car: Car, zoom: number): void {
    // Changed goods give the same GUID another cfgId, so the GUID alone would leave the old cart
    // standing.
    const look = `${car.GUID} ${car.cfgId} ${VQGuildEscortMgr.getCarSpineName(car)}`;
    if (this.drawn.get(cell) === look) return;
    this.drawn.set(cell, look);
    showCar(car, cell.m_car, zoom);
  }

  private refreshTimes(): void {
    const { isOpen, activityStartTimeString } = VQGuildEscortMgr.ins;
    this.ui.m_rest.visible = !isOpen || !isOnDuty(ServerTime.serverTime);
    this.ui.m_rest.title = isOpen
      ? "夜里不出车，到家的货照领"
      : `车马行歇着，${activityStartTimeString}`;
    this.ownCars.forEach((cell, at) => {
      const car = VQGuildEscortMgr.ins.selfCarArr.at(at);
      cell.m_state.selectedIndex = stateOf(car);
      if (car) cell.m_time.title = DateUtil.getHMS_countdown(secondsLeft(car));
    });
    // One that has come home is on the road no more.
    this.otherCars.forEach((cell, at) => {
      // The client's own clock hides the cart, without waiting for a list that leaves it out.
      const car = this.onRoad[at];
      cell.visible = car !== undefined && secondsLeft(car) > 0;
    });
  }
}

const OWN_ZOOM = 1.35;

/** Where some have gone and none has come, the others stay where they are. */
function keepPlaces(places: (Car | undefined)[], cars: readonly Car[]): (Car | undefined)[] {
  // Matching by GUID puts the list's newest object on the spot, even if the answer brought new
  // objects for the same carts. From [A, B, C] and a list of A and C this makes [A, undefined, C].
  const kept = places.map((place) => cars.find(({ GUID }) => GUID === place?.GUID));
  // One newcomer is enough to lay the road out afresh: with A, B, C standing and a list of A and
  // D, D is not among the kept, so the result is [A, D]. An empty list leaves just empty spots.
  return cars.every((car) => kept.includes(car)) ? kept : [...cars];
}

function open<V extends UIInfo>(view: V, args?: unknown): void {
  FGUIManager.ins.createOrOpenPanel2(view, {
    ...{ args: args as never, showAni: enumWindowAniType.Scale, isCloseOther: false },
  });
}
