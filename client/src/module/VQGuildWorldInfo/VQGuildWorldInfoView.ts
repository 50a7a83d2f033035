/*
 * Lists the fight reports and claims or deletes them in bulk. `infos` is what the rows, the
 * greying of the buttons and both bulk handlers go by. A statistic change takes it anew from the
 * manager, while a deletion shortens it on the spot, as soon as the request has gone out. Tapping
 * a row opens the single report.
 */
import { eCmdType } from "../../../message/commands";
import { GuildFightInfoActionCode } from "../../../message/enums";
import { fromJson } from "../../../message/json";
import { type ReportRow, UI_VQGuildWorldInfoView } from "../../../res/ui/VQGuildWorldInfo";
import { afterAnswers, isAsking } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { type FightReport, VQGuildFightInfoMgr } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { openFightInfo } from "./openFightInfo";
import { reportLook } from "./reportLook";

const { ReadAndGetReward, Delete } = GuildFightInfoActionCode;

/** The reports, the newest first. Those of the map are fetched there. */
export class VQGuildWorldInfoView extends FUIBase<UI_VQGuildWorldInfoView> {
  static override ui = UI_VQGuildWorldInfoView;
  protected override readonly follows = [EventName.SERVER_TIME_UPDATE];

  private infos: FightReport[] = [];
  /** The second tap of a double one finds nothing more to delete. */
  private readonly lock = new MsgLock();

  override onAwake(): void {
    const { ui } = this;
    // Rows are found by their index, so `infos` has to be set before the list is filled.
    ui.m_list.itemRenderer = (at, cell) => this.render(this.infos[at], cell);
    ui.m_btn_del.onClick(this, this.onClickDelAllReaded);
    ui.m_btn_get.onClick(this, this.onClickGetAll);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_GUILD_FIGHT_INFO_STATISTIC_CHANGE, this, () => this.refreshInfos());
    closeWithoutGuild(this);
    this.refreshInfos();
  }

  /** With `isNoSlice` it shows its own list, out of which it has just taken some. */
  refreshInfos(isNoSlice = false): void {
    if (!isNoSlice) this.infos = VQGuildFightInfoMgr.ins.getInfos(false).reverse();
    const { ui } = this;
    ui.m_list.setData(this.infos);
    ui.m_c1.selectedIndex = Number(this.infos.length > 0);
    // Grey is only a hint: both handlers check `infos` again and tell the player when there is
    // nothing to do.
    ui.m_btn_get.grayed = !this.infos.some(canClaim);
    ui.m_btn_del.grayed = !this.infos.some(canDelete);
  }

  onClickDelAllReaded(): void {
    // What he has just claimed can go too.
    const isClaiming = isAsking(VQGuildFightInfoMgr.ins, eCmdType.slgFightInfoReward);
    // A claim still under way may turn unread reports into deletable ones, so the whole call is
    // made again after the answers. Under the lock it goes on at once, to end silently below if
    // nothing is left.
    if (isClaiming && !this.lock.isLock) return afterAnswers(this, this.onClickDelAllReaded);
    const kept = this.infos.filter((info) => !canDelete(info));
    if (kept.length === this.infos.length) {
      if (!this.lock.isLock) FloatEffect.upItems("没有可删的记录");
      return;
    }
    // Rows and lock stay as they were when the request is not made.
    if (!VQGuildFightInfoMgr.ins.requestInfoAction(Delete)) return;
    this.lock.addLock();
    this.infos = kept;
    this.refreshInfos(true);
  }

  onClickGetAll(): void {
    // The bulk claim looks at `invStr` alone. Where only `invStr1` is left, the hint sends the
    // player to the single report instead.
    if (this.infos.some(canClaim)) VQGuildFightInfoMgr.ins.requestInfoAction(ReadAndGetReward);
    else
      FloatEffect.upItems(
        this.infos.some(({ isGet, invStr1 }) => !isGet && invStr1)
          ? "剩下的是谢礼，点开那条来领"
          : "没有可领的东西",
      );
  }

  private render(info: FightReport, cell: ReportRow): void {
    const { icon, title, place, time } = reportLook(info);
    cell.m_icon.icon = icon;
    cell.m_title.text = title;
    cell.m_place.text = place;
    cell.m_time.text = time;
    cell.m_state.selectedPage = info.isGet ? "read" : "fresh";
    // Both kinds of reward share one row of icons; text that yields no inventory adds none.
    const goods = [info.invStr, info.invStr1].flatMap((text) => {
      const inv = fromJson(text);
      return inv ? ItemMgr.getItemArr(inv, true) : [];
    });
    cell.m_rewards.show(goods, { claimed: Boolean(info.isGet) });
    cell.setClick(() => openFightInfo(info));
  }
}

const canClaim = ({ isGet, invStr }: FightReport): boolean => !isGet && Boolean(invStr);
/**
 * Read, or without any reward. An unread report with `invStr1` alone is neither claimable in bulk
 * nor deletable, so it stays until it has been opened and claimed.
 */
const canDelete = ({ isGet, invStr, invStr1 }: FightReport): boolean =>
  isGet > 0 || !(invStr || invStr1);
