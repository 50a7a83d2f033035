/*
 * Binds the fixed buttons of the main screen to the proxies that decide their visibility and their
 * taps. It all happens in the constructor, which hands over each button with its parameters, such
 * as the function that gates it, its red dot and where a tap leads. The menu and hang-up buttons
 * name a proxy class of their own, because they do more than the standard jump.
 */
import { FunctionOpenType } from "../../../../message/enums";
import type { UI_VQMainView } from "../../../../res/ui/VQMain";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQMenuEntranceProxy } from "./entranceProxy/featureProxies";
import { HangUpProxy } from "./entranceProxy/HangUpProxy";
import { VQEntranceIcon } from "./VQEntranceIcon";

/** The icons that only the main screen has: its right side, and those beside the explore button. */
export class VQMainViewEntranceIcon2 extends VQEntranceIcon<UI_VQMainView> {
  constructor(ui: UI_VQMainView) {
    super(ui);
    const { Mail, DailyCheckIn, Shop, Friend, ExploreLand, EquipBag, Campsite } = FunctionOpenType;
    const { m_btn_equip_detail, m_btn_hangUp } = ui.m_midBtns;
    const red = VQReddotConst;
    this._addToProxyMap(VQMenuEntranceProxy, {
      key: "menu",
      btn: ui.m_btn_menu,
      reddotName: red.menu,
    });
    // A numeric `leadsTo` goes through `JumpView.jump`, a string such as the check-in view's
    // through `JumpView.openNamed`.
    this._addProxy(ui.m_btn_mail, {
      openType: Mail,
      leadsTo: 1333,
      reddotName: red.mail,
      showsLocked: true,
    });
    this._addProxy(ui.m_btn_checkIn, {
      openType: DailyCheckIn,
      leadsTo: "VQDailyCheckinNewView",
      reddotName: red.checkIn,
      showsLocked: true,
    });
    // Without `showsLocked` the shop is hidden while its function is closed, where mail would
    // stand there grey under a lock.
    this._addProxy(ui.m_btn_shop, { openType: Shop, leadsTo: 1234, reddotName: red.shop });
    this._addProxy(ui.m_btn_friend, {
      openType: Friend,
      leadsTo: 1233,
      reddotName: red.chatFriendTab,
    });
    // Shares `ExploreLand` with the map button; `isBeside` leaves the map as the one that the
    // function's icon flies to.
    this._addProxy(ui.m_btn_evts, {
      openType: ExploreLand,
      isBeside: true,
      leadsTo: "VQBigWorldMiniMapEvtListView",
      reddotName: red.sideLines,
    });
    this._addProxy(ui.m_btn_map, {
      openType: ExploreLand,
      leadsTo: 1228,
      reddotName: red.bigWorldSmallMap,
    });
    ui.m_fastCost.start();
    // No `leadsTo`: the standard tap opens nothing by itself, but the gate and the red dot still
    // work.
    this._addProxy(ui.m_fastCost, {
      openType: FunctionOpenType.FastCost,
      reddotName: red.mainFastCost,
    });
    this._addProxy(m_btn_equip_detail, {
      openType: EquipBag,
      leadsTo: 1214,
      reddotName: red.equip,
    });
    this._addToProxyMap(HangUpProxy, {
      key: "hangUp",
      btn: m_btn_hangUp,
      openType: Campsite,
      isBeside: true,
      leadsTo: "VQIdleRewardView",
      showsLocked: true,
    });
  }
}
