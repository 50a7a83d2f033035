/*
 * Frames the tower's pages with a land selector, tabs, currencies and red dots. The chosen land
 * lives in VQHuoShopData; the window sets it and sends an event, and the pages read it again. One
 * flag per land is worked out for the current tab, and two places draw from these flags: the
 * options of the selector and the dot beside it.
 */
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ReddotBadge } from "../../../res/ui/VQCommon/Reddot";
import { UI_VQHuoShopMainView } from "../../../res/ui/VQHuoShop";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { PageMainCtrl } from "../../manager/FGUI";
import { SoundSceneName, SoundUtils } from "../../manager/SoundUtils";
import { VQHuoshopTbl } from "../../tbl";
import { landName } from "../VQBigWorld/sideLineLooks";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQHuoShopData } from "./VQHuoShopData";
import { HuoShopPage, VQHuoShopMainCtrl } from "./VQHuoShopMainCtrl";
import { showRules } from "../Tips/showRules";

/** `VQDescribe` */
const RULES = 3404;

/** "Something can be bought" is green; what waits to be claimed is red. */
const GREEN = "green";
const GENERAL = "dot";

/** The tower of one land at a time: first of that on the map. Its argument is the page. */
export class VQHuoShopMainView extends TabbedWindow<UI_VQHuoShopMainView> {
  static override ui = UI_VQHuoShopMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQHuoShopMainCtrl.ins;
  protected override readonly follows = [EventName.VQ_HUO_SHOP_MSG];
  /**
   * One entry per land, 1 if something is due there and 0 if not, in the order of
   * VQHuoShopData.lands and so of the selector's options.
   */
  private _reddotArr: number[] = [];

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    ui.m_combo.onChanged(this, this._onComboChanged);
    VQCurrencyBar.fill(ui.m_top, this.module);
    const red = VQReddotManager.ins;
    red.bindReddot(ui.m_tab0.m_red, VQReddotConst.bigWorldSmallMapHuoShopTab0);
    red.bindReddot(ui.m_tab1.m_red, VQReddotConst.bigWorldSmallMapHuoShopTab1);
  }

  override onEnable(tab = this.askedTab): void {
    SoundUtils.ins.changeScene(SoundSceneName.HuoShop, this);
    E.ins.on(EventName.INVENTORY_ADD_GS2C, this, this._onInv);
    const { lands } = VQHuoShopData;
    const map = VQBigWorldMapMgr.ins;
    // The land must be set before super.onEnable, so that what is opened there reads the right
    // one. The land selected on the map goes first, then the furthest one; 0 leaves it to the
    // start land.
    VQHuoShopData.mainlandId = map.curSelectMapId || (map.getCurMaxMapId() ?? 0);
    this.ui.m_combo.items = lands.map(landName);
    this.ui.m_combo.selectedIndex = lands.indexOf(VQHuoShopData.mainlandId);
    super.onEnable(tab);
    // Comes after super.onEnable, because the flags depend on the selected tab.
    this.refreshDots();
  }

  protected override redraw(): void {
    this.refreshDots();
  }

  override onDisable(): void {
    super.onDisable();
    SoundUtils.ins.recoverChapterMusic(SoundSceneName.HuoShop, this);
  }

  override setTab(index: number): void {
    super.setTab(index);
    this.refreshDots();
  }

  private _onComboChanged(): void {
    // The flags themselves stay valid; a new choice only changes which land is left out of the
    // dots.
    this._setOptionReddot();
    this._setSwitchReddot();
    // Relies on the lands being numbered without gaps from startMainlandId, in the selector's
    // order: index 2 stands for startMainlandId + 2. The land is stored before the event goes out,
    // since its listeners read it from there.
    VQHuoShopData.mainlandId = this.ui.m_combo.selectedIndex + VQHuoshopTbl.startMainlandId;
    E.ins.event(EventName.VQ_HUO_SHOP_SWITCH_MAINLAND);
  }

  private _onInv(inv?: InventoryAddGS2C): void {
    const keys = VQHuoshopTbl.costArr.map(String);
    // Counts again only if one of the tower's own currencies came in. Keys are compared as
    // strings, and a call without a payload does nothing.
    if (inv?.currencyArr.some(({ key }) => keys.includes(key))) this.refreshDots();
  }

  private refreshDots(): void {
    const isShop = this.isShop;
    this._reddotArr = VQHuoShopData.lands.map((land) =>
      (isShop ? VQHuoShopData.canBuy(land) : VQHuoShopData.hasReward(land)) ? 1 : 0,
    );
    this._setOptionReddot();
    this._setSwitchReddot();
  }

  private get isShop(): boolean {
    return this.ui.m_tab.selectedIndex === HuoShopPage.Shop;
  }

  private _setOptionReddot(): void {
    const { m_combo: combo } = this.ui;
    const { options } = combo;
    // Stops at the shorter list, as the flags and the options may differ in length. Options
    // without a badge are passed over.
    for (let i = 0; i < Math.min(this._reddotArr.length, options.length); i++) {
      const badge = Reflect.get(options[i], "m_red") as unknown;
      if (badge instanceof ReddotBadge)
        this.show(badge, this._reddotArr[i] === 1 && i !== combo.selectedIndex);
    }
  }

  private _setSwitchReddot(): void {
    const { m_combo: combo, m_switchRed } = this.ui;
    this.show(
      m_switchRed,
      this._reddotArr.some((flag, i) => flag === 1 && i !== combo.selectedIndex),
    );
  }

  private show(badge: ReddotBadge, isDue: boolean): void {
    badge.visible = isDue;
    badge.m_style.selectedPage = this.isShop ? GREEN : GENERAL;
  }
}
