/*
 * Shows one car, its owner and everybody who has taken something from it. onEnable stores car and
 * owner and draws the whole window; after that a one-second loop rewrites only the time to home,
 * while redraw swaps in the manager's newest copy of the car and draws the rest again. The car may
 * be a current one or a history record, and the robbers getter hides the difference from the
 * drawing code.
 */
import { timer } from "../../../../engine";
import type { OtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import { type EscortRobberRow, UI_VQGuildEscortInfoTip } from "../../../res/ui/VQGuildEscort";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { VQGuildEscortGoodsTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { StringUtils } from "../../utils/StringUtils";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { goodsRow, secondsLeft, showCar } from "./showCar";
import { type Car, type CarHistory, VQGuildEscortMgr } from "./VQGuildEscortMgr";

type Args = [car: Car | CarHistory, owner: OtherDataGS2C];

/** What a cart has met with: who has taken what, and when. */
export class VQGuildEscortInfoTip extends FUIBase<UI_VQGuildEscortInfoTip> {
  static override ui = UI_VQGuildEscortInfoTip;
  protected override readonly follows = [EventName.VQ_GUILD_ESCORT_SELF_CARINFO];

  override data: Car | CarHistory | undefined = undefined;
  otherData: OtherDataGS2C | undefined = undefined;
  cfg: VQGuildEscortGoodsTbl | undefined = undefined;

  private get robbers() {
    // A current car lists its robbers in carryUserList, a history record in carryUser. The key
    // itself tells the two apart.
    const { data } = this;
    if (!data) return [];
    return "carryUserList" in data ? data.carryUserList : data.carryUser;
  }

  override onEnable([car, owner]: Args): void {
    this.data = car;
    this.otherData = owner;
    this.cfg = goodsRow(car);
    timer.loop(1000, this, this.refreshTime);
    this.refresh();
    this.refreshTime();
  }

  /** Somebody may have stopped it while the player reads. */
  protected override redraw(): void {
    const guid = this.data?.GUID;
    // The manager puts new objects in the place of old ones, so the car has to be found again by
    // its GUID. If the list lacks it, the data from the opening stays.
    this.data = VQGuildEscortMgr.ins.selfCarArr.find(({ GUID }) => GUID === guid) ?? this.data;
    this.refresh();
  }

  refresh(): void {
    const { ui, data, otherData, cfg, robbers } = this;
    if (!data || !otherData) return;
    const { headIcon, cLv, sex, nickname, username } = otherData;
    ui.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
    ui.m_head.setClick(() => this.onShowPlayer(username));
    ui.m_owner.text = nickname;
    ui.m_name.text = cfg?.name ?? "";
    showCar(data, ui.m_car, 0.66);
    ui.m_empty.visible = robbers.length === 0;
    ui.m_list.itemRenderer = (index, cell) => this.onItemRender(index, cell);
    ui.m_list.numItems = robbers.length;
  }

  onItemRender(index: number, cell: EscortRobberRow): void {
    const { data, cfg } = this;
    const robber = this.robbers[index];
    cell.m_head.setOtherHead(robber.headIcon, robber.cLv, 0, 0, robber.sex);
    cell.m_head.setClick(() => this.onShowPlayer(robber.username));
    cell.m_name.text = robber.nickname;
    cell.m_power.setVars({ power: StringUtils.convertNum(robber.combatPower) });
    // carryItem runs parallel to robbers and holds positions in the goods row's rewards: with
    // carryItem [2, 0] the first robber's row shows the third reward, the second robber's row the
    // first.
    const taken = cfg?.reward.at(data?.carryItem[index] ?? 0);
    cell.m_reward.show(taken ? [taken] : []);
    // The time is kept in seconds and turned into milliseconds for the formatter. Without an entry
    // the field stays empty.
    const time = data?.carryTime?.[index];
    cell.m_time.text = time === undefined ? "" : DateUtil.getYTD_hms(time * 1000, "y-t-d h:m:s");
  }

  /** The borrowers by the road are nobody's players. */
  private onShowPlayer(username: string): void {
    if (username) OtherPlayerMgr.ins.getOtherInfo(username);
  }

  private refreshTime(): void {
    if (!this.data) return;
    const left = secondsLeft(this.data);
    this.ui.m_time.text = left > 0 ? `还有 ${DateUtil.getHMS_countdown(left)} 到家` : "已经到家";
  }
}
