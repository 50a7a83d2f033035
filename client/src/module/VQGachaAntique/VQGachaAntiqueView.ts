/*
 * Shows the treasure pool land by land: a tab for each list of the pool, the backdrop and finest
 * prizes of the chosen land, and ways to the other pools. `onAwake` picks the starting land,
 * `refresh` renews the percent, the open lands and the tabs, and `onClickTab` changes the land.
 * `_selectedIndex` and `_curLandId` name the same choice, counted from 0 and from 1, and must
 * change together. Costs go through `getCost`, which reads the percent that `refresh` has set.
 */
import { clamp } from "../../../../engine";
import { UI_VQGachaAntiqueView, type LandTab } from "../../../res/ui/VQGachaAntique";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { type ItemPair, VQExploreChapterTbl, VQGachaGeneralTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { landArt, landName } from "../VQBigWorld/sideLineLooks";
import { MonthCardBtn } from "../VQGacha/MonthCardBtn";
import { payableCost } from "../VQGacha/payment";
import { PoolView } from "../VQGacha/PoolView";
import { DrawPool, landReached } from "../VQGacha/rules";
import { costAt, FULL_PERCENT, percentOf } from "../VQGacha/rules/prices";
import { chancesOf, prizeQuality } from "../VQGacha/rules/chances";
import { SALE_EVENTS } from "../VQGacha/sale";
import { GachaPage } from "../VQGacha/VQGachaCtrl";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";

const BACKGROUND = "dynamic/ui/VQgacha/bg_";

/** Lots for treasures: each land hides its own. */
export class VQGachaAntiqueView extends PoolView<UI_VQGachaAntiqueView> {
  static override ui = UI_VQGachaAntiqueView;
  override blockOther = true;
  /**
   * Recharge news counts too, since the percent depends on the month card's end in the vip data.
   */
  protected override readonly follows = [...SALE_EVENTS, EventName.VQ_REFRESH_RECHARGE_INFO];

  override readonly cfgId = DrawPool.Treasure;
  /**
   * Counted from 1, so these are the options 0 and 1 of the pool's arrays.
   */
  protected override readonly drawTypes = [1, 2] as const;
  protected override readonly warnLayer = WarnLayerEm.GachaAntiqueGold;
  protected override readonly figure = "dynamic/skin/gacha/vase";

  /**
   * Whether each land is open, by index from 0. Empty until `refresh` has run, and until then
   * `onClickTab` takes any other tab for locked.
   */
  _landArr: boolean[] = [];
  _selectedIndex = 0;
  _curLandId = 1;
  /** While it is, costs are `_v` per cent of the table's. */
  _isActive = false;
  _v = FULL_PERCENT;
  private monthCard!: MonthCardBtn;

  /**
   * The land whose list is drawn from; it follows the chosen tab.
   */
  protected override get land(): number {
    return this._curLandId;
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.makeFullScreen();
    // At the edge of a new land, the one before it is still the furthest.
    this._curLandId = clamp(LevelMgr.getCurExploreMainLandId(), 1, landReached(DC.selfVo));
    this._selectedIndex = this._curLandId - 1;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_info.onClick(this, this._onClickInfoBtn);
    this.monthCard = new MonthCardBtn(ui.m_btn_month);
    const openPools = (page: GachaPage) =>
      E.ins.event(EventName.OPEN_OR_CLOSE_GACHA_VIEW, [true, page]);
    ui.m_btn_sling.onClick(this, () => openPools(GachaPage.Slingshot));
    VQReddotManager.ins.bindReddot(ui.m_btn_sling.m_red, VQReddotConst.playSlingshot);
    ui.m_btn_pet.onClick(this, () => openPools(GachaPage.Pet));
    ui.m_tab_lands.onClickItem(this, (_, index) => this.onClickTab(index));
    VQCurrencyBar.fill(ui.m_top, this.module);
    // Needed here because `onClickTab` returns early for the tab already chosen, so the starting
    // land would otherwise get no backdrop and no prizes.
    this.showLand();
  }

  /** Opened for a treasure, it shows the land that hides it. */
  override onEnable(land?: number): void {
    super.onEnable();
    // Lands count from 1 and tabs from 0: land 3 is tab 2. A land not yet reached only brings the
    // notice, and the old choice stays.
    if (land !== undefined) this.onClickTab(land - 1);
    this.ui.m_tab_lands.scrollToView(this._selectedIndex);
  }

  override refresh(): void {
    // Both fields are renewed before the base class refreshes, so that a price asked for from
    // there on is at the present percent.
    this._v = percentOf(this.cfg, DC.selfVo.vipData, ServerTime.serverTime);
    this._isActive = this._v < FULL_PERCENT;
    super.refresh();
    this.monthCard.refresh();
    // A price of 0 is how `payableCost` tells of a free draw, so the pet button gets its red dot
    // while one is left.
    const [, price] = payableCost(VQGachaGeneralTbl.getCfg(DrawPool.Pet)!, 0);
    this.ui.m_btn_pet.m_red.visible = price === 0;
    this._landArr = this.cfg.pool1.map((_, at) => this._canLook(at + 1));
    this.ui.m_tab_lands.setData(this._landArr, (isOpen, tab, index) =>
      this.showTab(tab, isOpen, index),
    );
  }

  /** `falls` takes the second cost where the first cannot be paid. */
  override getCost(index: number, falls = true): ItemPair {
    const percent = this._isActive ? this._v : FULL_PERCENT;
    // Without `falls` the first cost comes back whatever the player holds, and the free draw is
    // not considered.
    return falls ? payableCost(this.cfg, index, percent) : costAt(this.cfg.cost1[index], percent);
  }

  _canLook(landId: number): boolean {
    return landId <= landReached(DC.selfVo);
  }

  _onClickInfoBtn(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaAntiqueProbabilityView, {
      args: { pool: this.cfgId, land: this._curLandId },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  onClickTab(index: number): void {
    if (index === this._selectedIndex) return;
    if (!this._landArr[index]) {
      // The notice names the act of the land's first chapter; a land without chapters is only
      // announced as still to come.
      const first = VQExploreChapterTbl.getArrByMainLandId(index + 1)?.[0];
      FloatEffect.upItems(first ? `第${first.areaId}幕开启` : "敬请期待");
      return;
    }
    this._selectedIndex = index;
    this._curLandId = index + 1;
    // `showLand` changes the backdrop and prizes, `refresh` the tabs, which read the new index;
    // neither does the other's part.
    this.showLand();
    this.refresh();
  }

  protected override showStage(visible: boolean): void {
    this.ui.m_deck.visible = this.ui.m_top.visible = visible;
    this.ui.m_c1.selectedIndex = Number(!visible);
  }

  private showLand(): void {
    const { ui, _curLandId: land } = this;
    ui.m_bg.url = `${BACKGROUND}vault_${landArt(land)}.png`;
    // Materials have quality 0 and are left out. The rest go by quality, not by chance, and equals
    // keep the order of the table.
    const finest = chancesOf(this.cfg, land)
      .map(({ prize }) => prize)
      .filter(([key]) => prizeQuality(key) > 0)
      .toSorted(([a], [b]) => prizeQuality(b) - prizeQuality(a));
    ui.m_list_reward.show(finest);
  }

  private showTab(tab: LandTab, isOpen: boolean, index: number): void {
    tab.m_title.text = landName(index + 1);
    const isChosen = index === this._selectedIndex;
    // The chosen tab is marked as chosen before its being open is looked at.
    tab.m_c1.selectedPage = isChosen ? "chosen" : isOpen ? "open" : "locked";
  }
}
