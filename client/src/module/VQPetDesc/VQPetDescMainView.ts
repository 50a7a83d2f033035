/*
 * Shows one pet on its stage above the page of the chosen tab. Only the pet's id is kept; the pet
 * is looked up in DC at each use, so changes and losses are noticed. A tab change passes checkOpen
 * before the controller is asked for the page, and the page's arranged event leads to arrange,
 * which fits tabs, stage and arrows to it. An arrow changes the id, redraws, and announces the new
 * id by event.
 */
import "./VQPetDesc";

import { timer, type UIComponent } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { UI_VQPetDescMainView } from "../../../res/ui/VQPetDesc";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, type UIInfo, UINameConst } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PageMgr } from "../PageMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { riseFirst } from "../VQPetTalent/rules";
import { canInlay } from "../VQGemstone/VQGem";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { PET_CHANGES } from "../VQPet/petChanges";
import { PetMgr } from "../VQPet/PetMgr";
import { PetEquipMgr } from "../VQPetEquip/PetEquipMgr";
import { canForge } from "../VQPetExchange/petCosts";
import { lacksPartner } from "../VQPetSelect/partners";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { refreshFriendCell } from "./friendCell";
import type { PetDescPage } from "./PetDescPage";
import { PetDescTab } from "./PetDescTab";
import { canBeReborn } from "./rebirth";

/** The tabs reach so far into the sheet. */
const TABS_SUNK = 6;

type Args = [petId: number, tab?: PetDescTab, pets?: readonly DeputyGS2C[]];

/** One of the player's pets on its stage, over the page of the chosen tab. */
export class VQPetDescMainView extends FUIBase<UI_VQPetDescMainView> {
  static override ui = UI_VQPetDescMainView;
  override blockOther = true;

  protected override readonly follows = PET_CHANGES;

  _petId = 0;
  /** The pets that the arrows step through. */
  _bag: readonly DeputyGS2C[] = [];

  private readonly pages = PageMgr.ins.petDescCtrl;
  private page: PetDescPage | undefined;

  private get pet(): DeputyGS2C | undefined {
    return DC.getDeputyById(this._petId);
  }

  /** A tab that may not open gives way to the first. */
  show([petId, tab = PetDescTab.Level, pets = []]: Args): void {
    this._petId = petId;
    // Common pets can't be reached by the arrows. Without a list the bag is empty, and arrange
    // hides both arrows.
    this._bag = pets.filter(({ cfgId }) => !PetMgr.petIsCommon(cfgId));
    const { pet } = this;
    // Given away while the window was being loaded.
    if (!pet) return this.close();
    // The controller is shared through PageMgr and may still hold the arguments of an earlier
    // opening, so they are replaced before attach names the first tab.
    this.pages.changeArgs(pet.copyOne(), this._bag);
    this.pages.attach(this, this.checkOpen(tab, true) ? tab : PetDescTab.Level);
    this.refresh();
  }

  refresh(): void {
    const { ui, pet } = this;
    const row = pet && VQPetTbl.getCfg(pet.cfgId);
    if (!row) return;
    const functions = VQFunctionOpenMgr.ins;
    const isUsed = DC.isDeputyUsed(pet.id);
    // The pages hold a copy of the pet, which would be out of date after a change such as a
    // level-up; each redraw hands them a new one.
    this.pages.changeArgs(pet.copyOne(), this._bag);
    ui.m_descView.refresh(pet);
    refreshFriendCell(ui.m_friend, pet.fIdArr.at(0) ?? 0);
    ui.m_friend.visible = isUsed;
    ui.m_gem.visible = isUsed && functions.isOpen(FunctionOpenType.EquipGem);
    ui.m_conflate.title = row.quality < PetMgr.PET_QUALITY_S ? "合成" : "进化";
    ui.m_talent.visible = this.getTalentIsOpen(true);
    // The tab is shown from PET_QUALITY_S but opens only from PET_QUALITY_SSS; a special pet in
    // between sees it locked.
    ui.m_talent.m_c1.selectedPage = this.checkOpen(PetDescTab.Talent) ? "open" : "locked";
    ui.m_equip.m_c1.selectedPage = isUsed ? "open" : "locked";
    this.refreshRed(pet, row);
    this.arrange();
  }

  setTab(index: number): void {
    this.ui.m_c1.selectedIndex = index;
  }

  addView(page: UIComponent): void {
    // The old page is forgotten until the new one reports itself through PET_DESC_PAGE_ARRANGED.
    // In between, arrange leaves the tabs where they are and shows the stage.
    this.page = undefined;
    this.ui.m_loadPos.addChild(page.set({ inset: 0 }));
  }

  /** No function changes anything here by opening. */
  setOpenState(_id: number, _open: boolean): void {}

  /** With `isVisible`, whether the tab is shown; else whether it opens. */
  getTalentIsOpen(isVisible = false): boolean {
    const row = VQPetTbl.getCfg(this.pet?.cfgId ?? 0);
    if (!row?.if_special || !VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PetTalent)) return false;
    return row.quality >= (isVisible ? PetMgr.PET_QUALITY_S : PetMgr.PET_QUALITY_SSS);
  }

  /**
   * Tells whether the tab may open for this pet. Drawing code asks silently; with `showsHint`, for
   * a tab that was asked for, the reason also floats up.
   */
  checkOpen(tab: PetDescTab, showsHint = false): boolean {
    let refusal = "";
    if (tab === PetDescTab.Equip && !DC.isDeputyUsed(this._petId)) refusal = "未上阵不可查看装备";
    if (tab === PetDescTab.Talent && !this.getTalentIsOpen())
      refusal = riseFirst(PetMgr.PET_QUALITY_SSS);
    if (refusal && showsHint) FloatEffect.upItems(refusal);
    return !refusal;
  }

  onStateChanged(): void {
    const tab = this.ui.m_c1.selectedIndex;
    // Putting the tab back, as below, can lead here again; equal indices end that round.
    if (tab === this.pages.currentPageIndex) return;
    // A refused tab is put back a frame later, outside the handler of its own change, and to the
    // page that is current by then.
    if (!this.checkOpen(tab, true))
      return timer.frameOnce(1, this, () => this.setTab(this.pages.currentPageIndex));
    this.pages.refresh(tab);
    E.ins.event(EventName.PET_DESC_PAGE_CHANGED, [tab]);
  }

  /** Pets that are gone since the opening are passed over. */
  onArrowClick(step: -1 | 1): void {
    const bag = this.steppedThrough();
    // The steps wrap round. With three pets, +1 from index 2 gives 3, which becomes 0; -1 from
    // index 0 gives -1, which at() reads as the last. If the present pet is not in the bag,
    // findIndex gives -1: forward leads to the first, and back gives -2, raised to -1, the last.
    // An empty bag yields undefined, and nothing happens.
    const next = bag.findIndex(({ id }) => id === this._petId) + step;
    const pet = bag.at(next >= bag.length ? 0 : Math.max(next, -1));
    if (!pet) return;
    this._petId = pet.id;
    this.refresh();
    // The next pet may not allow the tab that is open, for example equipment for a pet outside the
    // lineup; it falls back to the first tab without a hint. refresh has run before, so that page
    // gets the new pet.
    if (!this.checkOpen(this.pages.currentPageIndex)) this.setTab(PetDescTab.Level);
    E.ins.event(EventName.PET_DESC_ARROW_CLICK, pet.id);
  }

  onClickFriend(): void {
    const choice: UIInfo = UINameConst.VQPetSelectFriendView;
    FGUIManager.ins.createOrOpenPanel2(choice, { args: this._petId });
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.onStateChanged);
    ui.m_btn_left.onClick(this, () => this.onArrowClick(-1));
    ui.m_btn_right.onClick(this, () => this.onArrowClick(1));
    offer(this, ui.m_friend, () => whyNotOpen(FunctionOpenType.PetFriend), this.onClickFriend);
    ui.m_gem.onClick(this, this.onClickGem);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(args: Args): void {
    // Listening starts before show, because show attaches the pages, and a page that reports
    // itself during that call would be missed.
    E.ins.on(EventName.PET_DESC_PAGE_ARRANGED, this, this.arrange);
    this.show(args);
  }

  private onClickGem(): void {
    const { pet } = this;
    if (pet)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGemstoneInlayView, {
        args: [pet, this._bag],
      });
  }

  protected override redraw(): void {
    // refresh returns early without a pet and would leave the old drawing standing, so a pet that
    // is gone closes the window instead.
    if (this.pet) this.refresh();
    else this.close();
  }

  private steppedThrough(): DeputyGS2C[] {
    // Filtered at each call, since _bag is as old as the opening. A page with staysInLineup
    // narrows the steps to pets in use.
    const isIn = ({ id }: DeputyGS2C) =>
      this.page?.staysInLineup ? DC.isDeputyUsed(id) : DC.getDeputyById(id);
    return this._bag.filter(isIn);
  }

  /**
   * Called with a page, it remembers that page; called without one, by refresh, it arranges for
   * the page known so far.
   */
  private arrange(page = this.page): void {
    const { m_tabs, m_descView, m_sides, m_btn_left, m_btn_right } = this.ui;
    this.page = page;
    // A sheet 500 high puts the tabs at 494, so that their lower edge is covered.
    if (page) m_tabs.set({ bottom: page.sheetHeight - TABS_SUNK });
    m_descView.visible = m_sides.visible = page?.showsStage ?? true;
    const hasOthers = this.steppedThrough().some(({ id }) => id !== this._petId);
    // On a page bound to the lineup, a pet outside it gets no arrows, even if others could be
    // stepped to.
    const isAmongThem = !page?.staysInLineup || DC.isDeputyUsed(this._petId);
    m_btn_left.visible = m_btn_right.visible = hasOthers && isAmongThem;
  }

  /** Only the lineup calls for attention. */
  private refreshRed(pet: DeputyGS2C, row: VQPetTbl): void {
    const { m_level, m_conflate, m_equip, m_talent, m_friend, m_gem } = this.ui;
    const isUsed = DC.isDeputyUsed(pet.id);
    const isBetter = (piece: EquipGS2C) => PetEquipMgr.ins.judgeEquipIsBetter(piece, pet);
    m_level.m_red.improves = isUsed && (PetMgr.checkCanUp(pet)[0] || canBeReborn(pet));
    m_conflate.m_red.improves = isUsed && PetMgr.checkCanCompose2(pet)[0];
    // Two separate causes: the count kept under petEquipDec, and a real gain for this pet, from
    // forging or from a better piece. For an empty position, judgeEquipIsBetter accepts a piece
    // whatever its score.
    m_equip.m_red.callFor(
      isUsed && VQReddotManager.ins.getReddotCount(VQReddotConst.petEquipDec) > 0,
      isUsed && (canForge(pet) || DC.getPetEquipArr(1, [row.type]).some(isBetter)),
    );
    m_friend.m_red.improves = isUsed && lacksPartner(pet);
    m_gem.m_red.improves = isUsed && canInlay(pet);
    // Asked without `isVisible`, so a talent tab that is shown but locked carries no mark.
    m_talent.m_red.improves = isUsed && this.getTalentIsOpen() && PetMgr.inst.checkTalentCanUp(pet);
  }
}

/**
 * Merges the arguments of the two events sent by this window into E's Payloads, so that senders
 * and listeners are checked against them.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.PET_DESC_PAGE_CHANGED]: [tab: PetDescTab];
    [EventName.PET_DESC_ARROW_CLICK]: [petId: number];
  }
}
