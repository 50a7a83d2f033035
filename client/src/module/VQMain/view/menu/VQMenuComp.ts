/*
 * Runs the pull-out menu: it registers each button with a proxy, adds the banner and tells its
 * host when to put the menu away. `onConstruct` builds everything once, and `playAppearAni`
 * refreshes icons and banner at each appearance. The menu never closes itself; mask, close button,
 * banner and chosen icons all lead to the `CLOSE` event. `MenuIcons` answers for icons that cannot
 * be seen with the button that opens the menu.
 */
import type { UIObject } from "../../../../../../engine";
import { FunctionOpenType } from "../../../../../message/enums";
import { UI_VQMenuComp } from "../../../../../res/ui/VQMain";
import { QuestionProxy } from "../../../VQQuestion/QuestionProxy";
import { VQGuildMgr } from "../../../VQGuild/VQGuildMgr";
import { VqGuildActivityManager } from "../../../VQGuildWorld/mgr/VqGuildActivityManager";
import { VQReddotConst } from "../../../VQReddot/VQReddotConst";
import { VQEntranceIcon } from "../VQEntranceIcon";
import { ActivityPageProxy, DailyProxy, RankProxy, VQMonthCardProxy } from "./proxy/menuProxies";
import { VQActivityBannerProxy } from "./proxy/VQActivityBannerProxy";

/** While the menu is closed, the way to each of them is the button that opens it. */
class MenuIcons extends VQEntranceIcon {
  /**
   * Until the host sets it, a hidden icon has no entrance to offer.
   */
  opener: UIObject | undefined = undefined;

  override getEntrance(id: number): UIObject | undefined {
    const icon = super.getEntrance(id);
    // Three cases: an unknown function gives undefined, an icon on screen gives itself, and one
    // that is not showing gives the opener.
    return icon && !icon.isShowing ? this.opener : icon;
  }
}

/** The pull-out menu. It raises `CLOSE` when the player has chosen, or wants it gone. */
export class VQMenuComp extends UI_VQMenuComp.Base {
  static readonly CLOSE = "menuClose";

  banner: VQActivityBannerProxy | undefined = undefined;

  private icons: MenuIcons | undefined = undefined;

  override onConstruct(): void {
    const { m_content: content } = this;
    const { m_rankBtn, m_daily, m_btnMonthCard, m_btnActivity } = content;
    const { m_tianTianFanLi, m_tianTianFanLi2, m_closeBtn } = content;
    const { RanK, Daily, FirstRecharge, Activity } = FunctionOpenType;
    const red = VQReddotConst;
    const icons = (this.icons = new MenuIcons(content));
    const showsLocked = true;
    icons._addToProxyMap(RankProxy, {
      key: "rank",
      btn: m_rankBtn,
      openType: RanK,
      reddotName: red.rank,
      showsLocked,
    });
    icons._addToProxyMap(DailyProxy, {
      key: "daily",
      btn: m_daily,
      openType: Daily,
      isBeside: true,
      reddotName: red.task,
      showsLocked,
    });
    icons._addToProxyMap(VQMonthCardProxy, {
      key: "monthCard",
      btn: m_btnMonthCard,
      openType: FirstRecharge,
      isBeside: true,
      reddotName: red.monthCard,
      showsLocked,
    });
    // Without an `openType` the gate is asked about function 0, here as for the level button.
    icons._addProxy(content.m_btnBoss, {
      leadsTo: "VQMainBossSelectView",
      reddotName: red.exploreMainBoss,
    });
    icons._addProxy(content.m_btnLevel, { leadsTo: 1348, reddotName: red.level });
    icons._addProxy(content.m_btnTower, {
      openType: FunctionOpenType.MainTower,
      leadsTo: 1275,
      reddotName: red.towerList,
      showsLocked,
    });
    icons._addProxy(m_btnActivity, {
      openType: Activity,
      leadsTo: 1236,
      reddotName: red.activityHall,
      showsLocked,
    });
    // This and the next share a proxy class and a function; key, button and view tell them apart.
    icons._addToProxyMap(ActivityPageProxy, {
      key: "dailyRecharge",
      btn: m_tianTianFanLi,
      openType: Activity,
      leadsTo: "VQActivityDailyRechargeView",
      showsLocked,
    });
    icons._addToProxyMap(ActivityPageProxy, {
      key: "threeDays",
      btn: m_tianTianFanLi2,
      openType: Activity,
      leadsTo: "VQActivitySanRiLianChongView",
      showsLocked,
    });
    // The main view opens these three.
    icons._addProxy(content.m_btnMine, {
      openType: FunctionOpenType.Guild,
      isBeside: true,
      reddotName: red.guildMine,
    });
    icons._addProxy(content.m_btnMirage, {
      openType: FunctionOpenType.Guild,
      isBeside: true,
      reddotName: red.guildMirageReward1,
    });
    icons._addProxy(content.m_btnGuildActivity, {
      openType: FunctionOpenType.Guild,
      isBeside: true,
      // Asked anew whenever the visibility is set. Outside a guild the manager is not asked at
      // all, and inside one the button stays hidden until an activity runs.
      condition: () =>
        VQGuildMgr.ins.inGuild && VqGuildActivityManager.ins.getRunning() !== undefined,
      reddotName: red.unionActivity,
    });
    icons._addToProxyMap(QuestionProxy, { key: "question", btn: content.m_btnQuestion });
    icons._addProxy(content.m_btnPot, {
      openType: FunctionOpenType.TreasurePot,
      leadsTo: 1254,
      reddotName: red.slotExplore,
      showsLocked,
    });
    icons._addProxy(content.m_btnContest, {
      openType: FunctionOpenType.TreasureBattle,
      leadsTo: 1276,
      reddotName: red.treasureBattle,
      showsLocked,
    });

    // Only raises the event; hiding the menu is up to whoever listens.
    const putAway = () => this.event(VQMenuComp.CLOSE);
    this.banner = new VQActivityBannerProxy(content, putAway);
    this.m_mask.onClick(this, putAway);
    m_closeBtn.onClick(this, putAway);
    // Must follow the registrations, since a button added later would not put the menu away. A
    // grey button belongs to a closed function: its tap gives the reason, and the menu stays.
    for (const { _btn: button } of icons._proxyMap.values())
      button.onClick(this, () => button.grayed || putAway());
  }

  /** By this button the player finds what the closed menu holds. */
  set opener(button: UIObject) {
    // Before `onConstruct` there are no icons yet, and the button would be dropped without a word.
    if (this.icons) this.icons.opener = button;
  }

  onEnable(): void {
    this.icons?.onEnable();
  }

  playAppearAni(): void {
    this.icons?.onEnable();
    // The banner's list is renewed before the animation, so the menu comes in with current data.
    this.banner?._refreshDataArr();
    this.m_t0.play();
  }

  /**
   * Icons and banner let go while their buttons still exist; the component itself goes last.
   */
  override dispose(): void {
    this.icons?.onDestroy();
    this.banner?.onDestroy();
    super.dispose();
  }
}
