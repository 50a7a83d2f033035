import { timer } from "../../../../engine";
import { UI_VQWonderCarView, type WonderCarItem } from "../../../res/ui/VQGuildWonder";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildWonderCarTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { showPlayer } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { rentOf } from "./rules/carts";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

const HERO_SCALE = 1.2;
const CAR = { scale: 0.6, anchorX: 0.9, anchorY: 0.6 };
const SHOWN_SCALE = 1;

/** The carts: one is the player's own, better ones are rented. */
export class VQWonderCarView extends FUIBase<UI_VQWonderCarView> {
  static override ui = UI_VQWonderCarView;

  protected override readonly follows = [
    EventName.VQ_GUILD_WONDER_HANGUP_BUY_CAR,
    EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH,
    EventName.VQ_GUILD_WONDER_HANGUP_CAR_REFRESH,
  ];
  _useCarId = 0;
  _selectCarId = 0;
  /** The server's time up to which the rents have been counted down. */
  private countedTo = 0;
  private rents: object | undefined = undefined;

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    ui.m_btn_buy.onClick(this, this.onBuy);
    ui.m_btn_change.onClick(this, this.onChange);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    void showPlayer(this.ui.m_hero, DC.selfVo, HERO_SCALE).then(([hero]) => {
      if (hero && !hero.destroyed) hero.play("tuiche_a", true);
    });
    this._selectCarId = 0;
    this.redraw();
    // What is left of the rents has run on since they were last asked for.
    VQGuildWonderMgr.ins.unionGetHangupInfo();
  }

  /** Without a cart there is nothing to choose. */
  protected override redraw(): void {
    const { ownEntry } = VQGuildWonderMgr.ins;
    if (!ownEntry) return;
    const used = ownEntry.curCar + 1;
    // Whoever looks at the one in use goes along with the change; another choice of his stays.
    if (this._selectCarId === this._useCarId || this._selectCarId === 0) this._selectCarId = used;
    this._useCarId = used;
    const { myCarData } = VQGuildWonderMgr.ins;
    // A mate's cart changes nothing about the rents: those that are held go on from where they are.
    if (this.rents !== myCarData) this.countedTo = ServerTime.serverTime;
    this.rents = myCarData;
    timer.loop(1000, this, this.countDown);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    ui.m_list.setData(VQGuildWonderCarTbl.getAllCfg(), (row, cell) => this.renderCar(row, cell));
    const car = this._selectCarId - 1;
    ui.m_btn_buy.visible = car > 0;
    ui.m_btn_buy.show(rentOf(car));
    void VQGuildWonderMgr.ins.createCarSpine(this._selectCarId, ui.m_spine, SHOWN_SCALE);
    this.showRents();
  }

  private renderCar(row: VQGuildWonderCarTbl, cell: WonderCarItem): void {
    cell.m_lab_name.text = row.car_name;
    cell.m_lab_desc.text = row.car_desc;
    cell.m_lab_gain.text =
      row.car_build > 0 ? `建设 +${row.car_build}%  货 +${row.car_item}%` : "自己的车";
    cell.m_c1.selectedIndex = row.id - 1;
    cell.m_c2.selectedIndex = Number(row.id === this._useCarId);
    cell.m_c3.selectedIndex = Number(row.id === this._selectCarId);
    void VQGuildWonderMgr.ins.createCarSpine(
      row.id,
      cell.m_spine,
      CAR.scale,
      CAR.anchorX,
      CAR.anchorY,
    );
    cell.setClick(() => {
      this._selectCarId = row.id;
      this.refresh();
    });
  }

  private onChange(): void {
    if (this._selectCarId === this._useCarId) return FloatEffect.upItems("正推着这辆");
    VQGuildWonderMgr.ins.unionSelectHangupCar(this._selectCarId - 1);
  }

  private onBuy(): void {
    if (!this.ui.m_btn_buy.check()) return;
    const car = this._selectCarId - 1;
    const [id, count] = rentOf(car) ?? [0, 0];
    askToConfirm(
      id && count ? `是否花费${ItemMgr.getDesc([[id, count]])}购买？` : "是否购买？",
      () => VQGuildWonderMgr.ins.unionBuyHangupCar(car),
    );
  }

  /** All rents run, also while a cart stands at home or is full. */
  private countDown(): void {
    const { myCarData } = VQGuildWonderMgr.ins;
    const passed = ServerTime.serverTime - this.countedTo; // more than a second after a sleep
    this.countedTo += passed;
    for (const [car, left] of Object.entries(myCarData))
      myCarData[car] = Math.max(left - passed, 0);
    this.showRents();
  }

  private showRents(): void {
    const { ui } = this;
    const { myCarData } = VQGuildWonderMgr.ins;
    const textOf = (car: number) => DateUtil.getHMS_countdown(myCarData[car] ?? 0);
    const isRented = (car: number) => myCarData[car] > 0;
    ui.m_list.cells.forEach((cell, car) => (cell.m_time.text = isRented(car) ? textOf(car) : ""));
    const [used, chosen] = [this._useCarId - 1, this._selectCarId - 1];
    ui.m_lab_time.text = used > 0 ? `租期 ${textOf(used)}` : "自己的车，不用还";
    ui.m_lab_time.visible = chosen === used; // beside the hero stands the chosen one
    ui.m_btn_change.grayed = chosen === used || (chosen > 0 && !isRented(chosen));
  }
}
