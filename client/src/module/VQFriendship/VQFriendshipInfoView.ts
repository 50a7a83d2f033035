/*
 * Holds one partner's screen: it passes the partner and the tab to the container and keeps the tab
 * badges itself. `onEnable` wakes the container, shows the partner and then picks the page, while
 * the arrows go through `show` again and leave the tab as it is. Tab changes, by hand or by
 * `showPage`, reach the container through the tab's listener.
 */
import { UI_VQFriendshipInfoView } from "../../../res/ui/VQFriendship";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQFriendshipLedgerTbl } from "../../tbl";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { canRise, checkCanUpStar, storiesDue } from "./calls";
import { partnersInOrder } from "./looks";
import { FriendPage, type FriendScreen } from "./VQFriendshipInfoContainer";
import { VQFriendshipUtils } from "./VQFriendshipUtils";

// Runs as this module loads, so both classes are bound before the view can be opened.
VQFriendshipUtils.bindAll();

/** A partner's own screen; the arrows lead to the others who have joined. */
export class VQFriendshipInfoView extends FUIBase<UI_VQFriendshipInfoView> implements FriendScreen {
  static override ui = UI_VQFriendshipInfoView;
  override blockOther = true;

  protected override readonly follows = [EventName.VQ_FRIENDSHIP_DATA, EventName.STOCK_CHANGED];

  private id = 0;

  get presentTab() {
    return this.ui.m_tab4;
  }

  override onAwake(): void {
    const { ui } = this;
    // Given before `onEnable`, where the container first looks for the present tab's badge.
    ui.m_container.father = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_prev.onClick(this, () => this.turn(-1));
    ui.m_btn_next.onClick(this, () => this.turn(1));
    ui.m_tab.onChanged(this, () => ui.m_container.onTabClick(ui.m_tab.selectedIndex));
    ui.m_container.m_btn_gift.onClick(this, () => this.showPage(FriendPage.Gift));
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  /** The partner, and the page to open on. */
  override onEnable(target: number | [partner: number, page: FriendPage]): void {
    // Flattening takes both forms: 7 becomes [7] and opens on the bond page, while [7, 2] opens on
    // the stories.
    const [id, page = FriendPage.Bond] = [target].flat();
    const { ui } = this;
    ui.m_container.onDisplay();
    this.show(id);
    ui.m_tab.selectedIndex = page;
    // Called outright as well, since setting an index the tab already has may signal no change. A
    // double call is stopped by the container's `lastTabIndex`.
    ui.m_container.onTabClick(page);
  }

  override onDisable(): void {
    this.ui.m_container.onHide();
  }

  showPage(page: FriendPage): void {
    this.ui.m_tab.selectedIndex = page;
  }

  protected override redraw(): void {
    this.ui.m_container.refresh();
    this.refreshDots();
  }

  private get joined(): VQFriendshipLedgerTbl[] {
    return partnersInOrder().filter(({ id }) => DC.selfVo.flData.dic[id]);
  }

  private show(id: number): void {
    const row = VQFriendshipLedgerTbl.getCfg(id);
    // An unknown id leaves the former partner on the screen.
    if (!row) return;
    this.id = id;
    this.ui.m_container.show(row);
    this.ui.m_btn_prev.visible = this.ui.m_btn_next.visible = this.joined.length > 1;
    this.refreshDots();
  }

  private turn(step: number): void {
    const { joined } = this;
    const at = joined.findIndex(({ id }) => id === this.id);
    // Adding the length keeps the index from going below 0: of three partners, one step back from
    // the first is (0 - 1 + 3) % 3 = 2, the last.
    this.show(joined[(at + step + joined.length) % joined.length].id);
  }

  private refreshDots(): void {
    const { ui } = this;
    const partner = DC.selfVo.flData.dic[this.id];
    // Without a record there is nothing to count, and the badges stay as they were.
    if (!partner) return;
    ui.m_tab1.m_red.improves = canRise(partner);
    ui.m_tab2.m_red.visible = storiesDue(partner) > 0;
    ui.m_tab3.m_red.improves = checkCanUpStar(this.id, partner.star);
  }
}
