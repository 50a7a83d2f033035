/*
 * Shows the magic weapons of one kind at a time, owned ones together with those that fragments
 * could still bring, and the atlas' progress below its own button. The tab controller decides the
 * kind; its change handler sets `_selectType` and refreshes. `refresh` gathers the entries,
 * filters them by element for main weapons or by suit for deputy ones, and sets the red dots on
 * both tabs. A tap on an entry hands the filtered list and the position in it to the star view.
 */
import { timer } from "../../../../engine";
import { AntiqueType } from "../../../message/enums";
import { type Tab, TabLeft, TabRight } from "../../../res/ui/VQCommon";
import type { FilterCell } from "../../../res/ui/VQMagicWeapon/parts";
import { type BagCell, UI_VQMagicWeaponBagView } from "../../../res/ui/VQMagicWeapon/screens";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQAntiqueLibraryTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { fragmentsOf } from "../VQAntique/rules";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { slotGrades } from "./rules/slots";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import {
  elementFilters,
  type Filter,
  fitsElement,
  fitsSuit,
  showFilter,
  starOf,
  suitFilters,
} from "./weaponLook";

/** A weapon that is owned, or the fragments of one that is not, which may still have to be exchanged. */
export interface BagEntry {
  id: number;
  /**
   * The weapon's own fragments. It is 0 for an owned weapon, and can be 0 for one not owned as
   * long as general fragments are there.
   */
  chipNum: number;
}

/** All magic weapons by kind, and how far the atlas is. */
export class VQMagicWeaponBagView extends FUIBase<UI_VQMagicWeaponBagView> {
  static override ui = UI_VQMagicWeaponBagView;
  protected override readonly follows = [
    EventName.VQ_MAGIC_WEAPON_ADD,
    EventName.VQ_MAGIC_WEAPON_STARUP,
    EventName.VQ_MAGIC_WEAPON_FORMATION,
    EventName.VQ_MAGIC_TUJIAN,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];

  private _selectType = AntiqueType.Main;
  private _selectElementType = 0;
  private _selectSuitId = 0;
  private _showData: BagEntry[] = [];
  /**
   * Filled by `renderTab` and read by `refresh`, so the tabs have to be rendered before their dots
   * can be set.
   */
  private _tabReds: Partial<Record<AntiqueType, Tab["m_red"]>> = {};
  private _currencyBar: VQCurrencyBar | undefined;

  private get isMain(): boolean {
    return this._selectType === AntiqueType.Main;
  }

  protected override redraw(): void {
    // Setting the count renders the tabs anew, which also updates their locked look after a change
    // of grade. It comes before the refresh, which needs their red dots.
    this.ui.m_tabList.numItems = this.ui.m_c1.pageNames.length;
    this.refresh();
  }

  refresh(): void {
    const { ui, isMain } = this;
    const all = this.entriesOf(this._selectType);
    // Only suits with a weapon in this list are offered, taken before the filter so that choosing
    // one suit does not remove the others.
    const filters = isMain ? elementFilters() : suitFilters(all.map(({ id }) => id));
    const fits = ({ id }: BagEntry) =>
      isMain ? fitsElement(id, this._selectElementType) : fitsSuit(id, this._selectSuitId);
    this._showData = all.filter(fits);
    ui.m_isEmpty.selectedIndex = Number(this._showData.length === 0);
    ui.m_list.setData(this._showData, (entry, cell, index) => this.showEntry(entry, cell, index));
    ui.m_list_select.setData(filters, (filter, cell, index) =>
      this.renderFilter(filter, cell, index),
    );
    // Both tabs are judged, whichever is open, so that the hidden one can call too. A locked tab
    // never calls, whatever its weapons could do.
    for (const type of [AntiqueType.Main, AntiqueType.Deputy] as const) {
      const red = this._tabReds[type];
      if (red)
        red.improves =
          this.checkOpen(type) && this.entriesOf(type).some((entry) => this.calls(entry));
    }
    this.refreshPicSeeSee();
  }

  refreshPicSeeSee(): void {
    const { ui } = this;
    const { tujianLv } = DC.selfVo.vq_antique;
    const next = VQAntiqueLibraryTbl.getCfg(tujianLv + 1);
    // The bar measures the first item of the next level's cost: 12 held of 30 needed gives 12/30.
    // At the top there is no next row, so the last row's item stays; without any cost the maximum
    // is 1.
    const [key, max] = (next ?? VQAntiqueLibraryTbl.getCfg(tujianLv))?.cost.at(0) ?? [0, 1];
    ui.m_lab_lv.setVars({ lv: tujianLv });
    ui.m_prog_tj.set({ max, value: DC.getItemCostNum(key) });
    // Has to follow `set`, so that the words are what remains on the bar.
    if (!next) ui.m_prog_tj.text = "已满级";
    ui.m_btn_goToSeeSee.m_red.improves = VQMagicWeaponMgr.ins.checkTujianCanLvUp();
  }

  /** The deputy weapons wait for their first slot. */
  checkOpen(type: AntiqueType, showsHint = false): boolean {
    // A kind counts as open once its slot 0 is unlocked; the hint names the grade for that same
    // slot.
    const isOpen = VQMagicWeaponMgr.ins.checkSlotUnlockByTypeIndex(type, 0);
    if (!isOpen && showsHint) FloatEffect.upItems(`${slotGrades(type)[0]}级后开放`);
    return isOpen;
  }

  override onAwake(): void {
    const { ui } = this;
    this._currencyBar = new VQCurrencyBar(ui.m_top);
    this._currencyBar.onAwake();
    ui.m_c1.onChanged(this, this.onStateChanged);
    ui.m_tabList.itemProvider = (index) => (index === 0 ? TabLeft : TabRight);
    ui.m_tabList.itemRenderer = (index, tab) => this.renderTab(index, tab);
    // A tap only moves the controller. `onStateChanged` does the rest, so a change of the
    // controller from elsewhere takes the same path.
    ui.m_tabList.onClickItem(this, (_, index) => (ui.m_c1.selectedIndex = index));
    ui.m_btn_goToSeeSee.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponTujianView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  /** One that is asked for lies open on top, also while nothing of it is here. */
  override onEnable(weapon?: number): void {
    E.ins.on(EventName.UPDATE_BAG, this, this.onBag);
    this._currencyBar?.onEnable();
    this.ui.m_tabList.numItems = this.ui.m_c1.pageNames.length;
    this.ui.m_tabList.selectedIndex = this.ui.m_c1.selectedIndex;
    this.onBag();
    // The list given holds just this weapon, so its position is 0, whatever the bag shows.
    if (weapon) openStars(0, [{ id: weapon, chipNum: 0 }]);
  }

  /** The way back leads through the hall. */
  override openHub(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponMainView);
  }

  override onDisable(): void {
    this._currencyBar?.onDisable();
    // What has been seen is no longer new.
    DC.selfVo.vq_antique.newAntiqueIdArr.length = 0;
  }

  override onDestroy(): void {
    this._currencyBar?.onDestroy();
    this._showData = [];
    this._tabReds = {};
  }

  /** Each change may be the fragments of the last double: then the next one follows. */
  private onBag(): void {
    this.refresh();
    VQMagicWeaponMgr.ins.checkMultiAntique();
  }

  /**
   * Owned weapons stand between two groups of those not owned: first the ones that can be composed
   * now, last the ones that still lack fragments. A weapon with neither own nor general fragments
   * is left out.
   */
  private entriesOf(type: AntiqueType): BagEntry[] {
    const { antiques } = DC.selfVo.vq_antique;
    const ids = VQMagicWeaponMgr.getMagicWeaponArr(type, true, true);
    const owned = ids.filter((id) => antiques[id]).map((id) => ({ id, chipNum: 0 }));
    const heaps = ids
      .filter((id) => !antiques[id])
      .map((id) => ({ id, chipNum: DC.getItemCostNum(VQMagicWeaponMgr.getCfg(id)?.fragId ?? 0) }))
      .filter(
        ({ id, chipNum }) => chipNum > 0 || DC.getItemCostNum(fragmentsOf(id)?.general ?? 0) > 0,
      );
    return [
      ...heaps.filter((entry) => this.calls(entry)),
      ...owned,
      ...heaps.filter((entry) => !this.calls(entry)),
    ];
  }

  /**
   * An owned weapon calls when its star can rise, any other when it can be composed.
   */
  private calls({ id }: BagEntry): boolean {
    const mgr = VQMagicWeaponMgr.ins;
    return DC.selfVo.vq_antique.antiques[id] ? mgr.canStarUp(id) : mgr.canCompose(id);
  }

  private showEntry(entry: BagEntry, cell: BagCell, index: number): void {
    const { id, chipNum } = entry;
    const row = VQMagicWeaponMgr.getCfg(id);
    const isOwned = Boolean(DC.selfVo.vq_antique.antiques[id]);
    const isWorn = isOwned && VQMagicWeaponMgr.checkFormationState(id);
    cell.m_slot.setData(id);
    cell.m_slot.m_state.selectedPage = isOwned ? "normal" : "locked";
    cell.m_slot.levelText = isOwned ? `${starOf(id)}星` : "";
    const { newAntiqueIdArr } = DC.selfVo.vq_antique;
    cell.m_slot.m_red.callFor(newAntiqueIdArr.includes(id), this.calls(entry));
    cell.m_title.text = row?.name ?? "";
    // Ownership is tested first, since the worn state matters only for an owned weapon.
    cell.m_state.selectedPage = !isOwned ? "fragments" : isWorn ? "worn" : "owned";
    cell.m_chips.set({ max: row?.synthesizeNum ?? 1, value: chipNum });
    cell.setClick(() => {
      const at = newAntiqueIdArr.indexOf(id);
      // Without this check an id that is not new would give -1, and `splice` would remove the last
      // new id instead.
      if (at >= 0) newAntiqueIdArr.splice(at, 1);
      // Being seen ends only the call for something new; a possible star or composing keeps
      // calling.
      cell.m_slot.m_red.callFor(false, this.calls(entry));
      // `refresh` replaces `_showData` rather than changing it, so the star view keeps the list
      // and position it was opened with.
      openStars(index, this._showData);
    });
  }

  private renderTab(index: number, tab: Tab): void {
    // Tab 0 is type 1 and tab 1 is type 2: the tabs must stay in the order of the enum's values.
    const type = index + 1;
    tab.title = this.ui.m_c1.pageNames[index];
    tab.m_c1.selectedIndex = Number(this.checkOpen(type));
    this._tabReds[type as AntiqueType] = tab.m_red;
  }

  /**
   * The controller has already moved when this runs, so a locked tab is undone a little later.
   * `previousIndex` is read out now, because setting the index back changes it. From tab 0 to a
   * locked tab 1, type 2 is refused, the index returns to 0, and type 1 is found to be selected
   * already.
   */
  private onStateChanged(): void {
    const { m_c1, m_tabList } = this.ui;
    const { selectedIndex, previousIndex } = m_c1;
    const type = selectedIndex + 1;
    if (!this.checkOpen(type, true))
      return timer.callLater(this, () => (m_c1.selectedIndex = previousIndex));
    // Stands before the early return so that the way back from a locked tab also moves the
    // highlight in the list.
    m_tabList.selectedIndex = selectedIndex;
    if (type === this._selectType) return;
    this._selectType = type;
    this.refresh();
  }

  private renderFilter(filter: Filter, cell: FilterCell, index: number): void {
    const { isMain } = this;
    const selected = isMain ? this._selectElementType : this._selectSuitId;
    showFilter(filter, cell, index, isMain, selected);
    cell.setClick(() => {
      if (filter[0] === selected) return;
      // For elements the position is stored but compared with the filter's key above, so the two
      // must agree; suits store the key itself.
      if (isMain) this._selectElementType = index;
      else this._selectSuitId = filter[0];
      this.refresh();
    });
  }
}

function openStars(position: number, entries: readonly BagEntry[]): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponStarupView, {
    args: [position, entries],
  });
}
