/*
 * Frames the role pages with a currency bar, a background and four tabs, two of which depend on a
 * function being open. Awaking builds the tab list that the other methods read, and enabling
 * attaches the view to the role controller on the wanted page. A tap changes the tab controller,
 * whereupon `onStateChanged` either announces the new page or puts the old tab back.
 */
import { timer, type UIComponent } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import type { Tab } from "../../../res/ui/VQCommon";
import { UI_VQRoleView } from "../../../res/ui/VQRole";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, type PageMainView } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { PageMgr } from "../PageMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { RoleTabEnum } from "./VQRoleCtrl";

const CLOSING_SOUND = 10152;

/**
 * Without `funcOpen` a tab needs no unlocking; without `red` it takes no part in binding red dots.
 */
interface TabEntry {
  btn: Tab;
  funcOpen?: number;
  red?: string;
}

/** The purse and the tabs around the pages of `VQRoleCtrl`. */
export class VQRoleView extends FUIBase<UI_VQRoleView> implements PageMainView {
  static override ui = UI_VQRoleView;
  override blockOther = true;

  /**
   * The talent data carries the `roleType` by which `showBg` picks the picture, so a change of it
   * has to reach `redraw`.
   */
  protected override readonly follows = [EventName.VQ_ROLE_TALENT_DATA_UPDATE];

  /** By `RoleTabEnum`. */
  private tabs: TabEntry[] = [];

  checkOpen(em: RoleTabEnum, isShow = false): boolean {
    const { funcOpen } = this.tabs[em];
    return funcOpen === undefined || VQFunctionOpenMgr.ins.isOpen(funcOpen, isShow);
  }

  bindRed(isBind = true): void {
    for (const { btn, red } of this.tabs) {
      if (red && isBind) VQReddotManager.ins.bindReddot(btn.m_red, red);
      else if (red) VQReddotManager.ins.unbindReddotOne(red, btn.m_red);
    }
  }

  onStateChanged(): void {
    const tab: RoleTabEnum = this.ui.m_c1.selectedIndex;
    const shown: RoleTabEnum = PageMgr.ins.roleCtrl.currentPageIndex;
    // Putting a refused tab back changes the controller once more. With page 1 shown and tab 0
    // locked, the second call finds 1 and 1 and ends here, so the refusal neither raises the event
    // nor repeats itself.
    if (tab === shown) return;
    // The tab goes back a moment later, when the change now being handled is through, and not from
    // within its own handler.
    if (!this.checkOpen(tab, true)) return timer.callLater(this, () => this.setTab(shown));
    this.showBg();
    E.ins.event(EventName.ROLE_MAIN_VIEW_PAGE_CHANGED, [tab]);
  }

  showBg(): void {
    const tab: RoleTabEnum = this.ui.m_c1.selectedIndex;
    const { roleType } = DC.selfVo.userRoleTalentData;
    // Only the talent tab with a chosen element sets a picture: `roleType` 2 gives
    // `roleTalentBg2.jpg`. In other cases the present background stays.
    if (tab === RoleTabEnum.Talent && roleType !== 0)
      this.ui.m_bg.icon = `dynamic/ui/uibg/roleTalentBg${roleType}.jpg`;
  }

  setOpenState(id: number, open: boolean): void {
    // Looks the tab up by the number of its function, not by its index; a number that no tab
    // carries is ignored.
    const entry = this.tabs.find(({ funcOpen }) => funcOpen === id);
    if (entry) entry.btn.m_c1.selectedPage = open ? "open" : "locked";
  }

  setTab(index: number): void {
    this.ui.m_c1.selectedIndex = index;
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page).set({ inset: 0 });
  }

  override onAwake(): void {
    const { ui } = this;
    // Must stand in the order of `RoleTabEnum`, because `checkOpen` uses the tab as an index, and
    // must be filled before the red dots and the gates below are read from it.
    this.tabs = [
      { btn: ui.m_btn_cLv, funcOpen: FunctionOpenType.PlayerLv, red: VQReddotConst.playerLvRise },
      { btn: ui.m_btn_role, red: VQReddotConst.roleTab },
      {
        btn: ui.m_btn_talent,
        funcOpen: FunctionOpenType.RoleTalent,
        red: VQReddotConst.roleTalent,
      },
      { btn: ui.m_btn_gift, red: VQReddotConst.roleGift },
    ];
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_c1.onChanged(this, this.onStateChanged);
    this.bindRed();
    // An absent `funcOpen` becomes an empty list, which `flatMap` drops, so only the title and
    // talent tabs are registered.
    const gates = this.tabs.flatMap(({ funcOpen }) => funcOpen ?? []);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, gates);
  }

  override onEnable(tab = RoleTabEnum.Role): void {
    // A locked page gives way to the role page, which has no `funcOpen` and can therefore always
    // be shown.
    PageMgr.ins.roleCtrl.attach(this, this.checkOpen(tab, true) ? tab : RoleTabEnum.Role);
    this.showBg();
  }

  protected override redraw(): void {
    this.showBg();
  }

  override onDestroy(): void {
    SoundUtils.ins.playSoundById(CLOSING_SOUND);
  }
}
