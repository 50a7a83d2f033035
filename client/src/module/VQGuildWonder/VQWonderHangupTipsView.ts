/*
 * Shows the cart at one wonder, with its time, its goods and the button that collects them.
 * `onEnable` keeps the wonder, draws from what is already held and then asks the server for newer
 * figures. `redraw` does the costly part, goods and skeleton, and ends in `refresh`, which a timer
 * also runs by itself each second.
 */
import { timer } from "../../../../engine";
import { eUnionWonderType } from "../../../message/enums";
import { UI_VQWonderHangupTipsView } from "../../../res/ui/VQGuildWonder";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGuildWonderSettingTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { showSK } from "../../utils/VQViewUtils";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { overPage, renderTime, wonderSkeleton } from "./look";
import { cartReward, hungUp, timesDue, tripHours } from "./rules/carts";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

const SCALE = { wonder: 0.75, car: 1.15 };

/** The own cart at its wonder: how far it is, and what it will bring. */
export class VQWonderHangupTipsView extends FUIBase<UI_VQWonderHangupTipsView> {
  static override ui = UI_VQWonderHangupTipsView;

  protected override readonly follows = [EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH];

  private type = eUnionWonderType.jiaoban;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_hangup.onClick(this, () => VQGuildWonderMgr.ins.unionGetHangupReward());
    ui.m_btn_home.onClick(this, () => {
      this.close();
      // A cart at home has type 0, which becomes undefined here, so the page is given no wonder to
      // open at.
      const args = VQGuildWonderMgr.ins.ownEntry?.type || undefined;
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWonderView, { ...overPage, args });
    });
  }

  override onEnable(kind: eUnionWonderType): void {
    closeWithoutGuild(this);
    this.type = kind;
    timer.loop(1000, this, this.refresh);
    const { ui } = this;
    ui.m_lab_desc.text = VQGuildWonderSettingTbl.getCfg(1)?.car_desc ?? "";
    void showSK(wonderSkeleton(kind), ui.m_spine, { scale: SCALE.wonder, aniName: "idle_a" });
    this.redraw();
    this.inquire();
  }

  protected override inquire(): void {
    VQGuildWonderMgr.ins.unionGetHangupInfo();
  }

  /** A rented cart whose time is over gives way to his own when it has delivered. */
  protected override redraw(): void {
    const { ui, type } = this;
    // `curCar` counts from 0, the player's own, while the cart's skeleton is asked for by a number
    // from 1.
    const curCar = VQGuildWonderMgr.ins.ownEntry?.curCar ?? 0;
    ui.m_trip.m_title.setVars({ hours: tripHours(type) });
    ui.m_rewards.show(cartReward({ type, curCar }));
    void VQGuildWonderMgr.ins.createCarSpine(curCar + 1, ui.m_car, SCALE.car);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const { ownEntry, buildVal } = VQGuildWonderMgr.ins;
    ui.m_lab_val.text = ownEntry ? `今天的建设值 ${buildVal}` : "";
    ui.m_lab_gold.setVars({ count: VQGuildMgr.ins.selfGuildInfo?.GDFUND ?? 0 });
    // Without an entry the guild's fund is still brought up to date, but there is no time to show.
    if (!ownEntry) return;
    renderTime(ui, ownEntry);
    // From 0 to infinity `hungUp` returns its upper limit, the longest time that counts.
    const longest = DateUtil.getHMS_countdown(hungUp({ startTime: 0 }, Infinity));
    // `renderTime` has just set this text afresh; without that the limit would be added again each
    // second.
    ui.m_lab_time.text += ` / ${longest}`;
    // Gray until one whole trip is done: with a trip of 4 hours, 3:59:59 still gives 0.
    ui.m_btn_hangup.grayed = timesDue(ownEntry, ServerTime.serverTime) === 0;
  }
}
