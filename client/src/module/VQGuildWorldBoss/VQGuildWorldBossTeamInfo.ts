/*
 * A small panel about the worm on the guild's map, with buttons for the drum, the details and the
 * way to it. redraw() fills it from the manager when it opens and when one of the followed events
 * comes; a timer renews the time line each second in between. Going on hands the map event to
 * VQGuildWorldBossTeamInfo2, so that button depends on the worm standing on the map, not on the
 * clock.
 */
import { timer } from "../../../../engine";
import { FakeSLGFixedGridCFGIdEm, FakeSLGGridTypeEm } from "../../../message/enums";
import { UI_VQGuildWorldBossTeamInfo } from "../../../res/ui/VQGuildWorldBoss";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { gridDataOf } from "../VQGuildWorld/rules/grid";
import type { TipArgs } from "../VQGuildWorld/tips/openCellTip";
import { whyNoSoothing } from "./rules";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";
import {
  beatDrum,
  drumsLeft,
  nextDrumDay,
  nextDrumPrice,
  showWorm,
  whyNoDrumNow,
} from "./WormView";

const FIGURE_SCALE = 0.33;

/** The worm on the map: how long it stays awake, and the ways to it. */
export class VQGuildWorldBossTeamInfo extends FUIBase<UI_VQGuildWorldBossTeamInfo> {
  static override ui = UI_VQGuildWorldBossTeamInfo;
  override closesOnMask = true;
  protected override readonly follows = [
    EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH,
    EventName.VQ_GUILD_BOSS_DRUM_DATA,
    // The worm has come, or gone.
    EventName.VQ_SLG_EVT_STATE_CHANGE,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
  ];

  /**
   * Handed to beatDrum(), which uses it to swallow taps that follow too quickly.
   */
  private readonly lock = new MsgLock();

  override onAwake(): void {
    const { ui } = this;
    offer(this, ui.m_btn_drum, whyNoDrumNow, () => beatDrum(this.lock));
    const boss = VQGuildWorldBossMgr.ins;
    // A function, so that the event and the hits left are read afresh whenever the button needs
    // its reason.
    const whyNoGoto = () => whyNoSoothing(boss.event !== undefined, boss.hitsLeft);
    offer(this, ui.m_btn_goto, whyNoGoto, this.onGoto);
    ui.m_btn_info.onClick(this, () => {
      this.close();
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldBossInfoView, {
        showAni: enumWindowAniType.Scale,
      });
    });
  }

  override onEnable(_args?: TipArgs): void {
    timer.loop(1000, this, this.refreshTime);
    this.redraw();
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT);
  }

  refreshTime(): void {
    const activity = VQGuildWorldBossMgr.activityData;
    const hour = activity?.isOpen() ? activity.getTime() : undefined;
    // If the activity is not open or its start is not today, the text that redraw() has set stays.
    if (!hour?.isTodayStart()) return;
    const now = ServerTime.serverTime;
    // Before the start neither branch applies, so the line goes on naming the hour. From the start
    // on it counts down to endTime, and at endTime it says that it is over.
    if (hour.isOutTime(now)) this.ui.m_time.text = "活动已结束";
    else if (hour.isInTime(now))
      this.ui.m_time.text = `活动进行中  ${DateUtil.getHMS_countdown(hour.endTime - now)}`;
  }

  /** With others, blessed, or alone. */
  private onGoto(): void {
    const { event } = VQGuildWorldBossMgr.ins;
    const point = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.SandWorm);
    const cell = gridDataOf(point);
    // The worm may leave the map while the panel is open, and the fixed cell may have no data;
    // then the panel stays and nothing opens.
    if (!event || !cell) return;
    this.close();
    // The key is the event's guid: the next panel sends it as the target of the march.
    const args: TipArgs = [cell, { point, type: FakeSLGGridTypeEm.Event, key: event.guid }, event];
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldBossTeamInfo2, {
      ...{ args, isCloseOther: false },
    });
  }

  protected override redraw(): void {
    const { ui } = this;
    const boss = VQGuildWorldBossMgr.ins;
    const row = boss.getBossConfig();
    ui.m_name.text = row.name;
    ui.m_power.setVars({ power: StringUtils.convertNum(row.power) });
    // An open activity names today's hour; otherwise the line tells on which day of the server it
    // begins, from the table.
    const activity = VQGuildWorldBossMgr.activityData;
    ui.m_time.text = activity?.isOpen()
      ? `今天 ${VQGuildWorldBossMgr.openTime.join(":")} 翻身`
      : `开服第${activity?.tbl.typepara ?? 0}天它才醒`;
    ui.m_harm.setVars({
      own: StringUtils.convertNum(boss.personDamage),
      all: StringUtils.convertNum(boss.guildDamage),
    });
    ui.m_list_reward.show(row.showreward);
    const price = nextDrumPrice();
    // An undefined price means that no drum can be beaten now. The title then says when it is
    // possible again, and the price is hidden.
    ui.m_btn_drum.title = price === undefined ? nextDrumDay() : `敲鼓（剩${drumsLeft()}通）`;
    ui.m_btn_drum.m_bill.visible = price !== undefined;
    ui.m_btn_drum.show(price === undefined ? null : ["GOLD", price]);
    // The hits left are named only while the worm is on the map.
    ui.m_btn_goto.title = boss.event ? `去哄它（剩${boss.hitsLeft}次）` : "去哄它";
    void showWorm(row.showmonster, ui.m_spine, FIGURE_SCALE);
    // The line was just set back to the opening hour; without this call the countdown would be
    // gone until the next tick of the timer.
    this.refreshTime();
  }
}
