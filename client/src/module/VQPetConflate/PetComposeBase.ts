/*
 * Raises a main pet to its next rank by using up other pets. The entry of the next rank decides
 * the slots, taps on the lists fill or empty them, and refresh brings slots, lists and button into
 * line with the pets that the player holds. A tap on the button goes through makeComposeMsg, which
 * locks the screen and waits for the flight, to sendPending, whose answer ends in onComposeBack
 * and celebrate. msgLock keeps the offer still meanwhile, and _tmpMsg tells whether an answer
 * still concerns this screen. Anything that replaces the main pet must go through setMain, which
 * first sends what is pending.
 */
import { NodeEvent, type Pointer, stage, timer } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DeputyComposeC2GS, DeputyComposeGS2C } from "../../../message/game/UserDeputyData";
import { enter, motions } from "../../../res/ui/VQCommon";
import { type ComposeUI, FLY_SECONDS } from "../../../res/ui/VQPetConflate";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { type IDeputyCompoundPreviewData, VQPetTbl } from "../../tbl";
import { isClickUI, playSk, showSK, UIColor } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { askToConfirm } from "../Tips/askToConfirm";
import { showGrowth } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { findMaterials, fitsMaterial, qualityOf } from "../VQPet/rules/compose";
import type { VQPetIcon } from "../VQPet/VQPetIcon";
import { PetDescPage } from "../VQPetDesc/PetDescPage";
import { VQPropMgr } from "../VQProp/VQPropMgr";

const EFFECT_SCALE = 4;

/**
 * A slot for one material: `condation` says which pets may go in, and `pet` is the one placed
 * there, or null.
 */
interface CostSlot {
  index: number;
  condation: IDeputyCompoundPreviewData;
  pet: DeputyGS2C | null;
}

/** What both places of composing share: the slots, the candidates and the request. */
export abstract class PetComposeBase<UI extends ComposeUI> extends PetDescPage<UI> {
  readonly _showProp = ["ATK", "DEF", "HP"];
  readonly skEffect = "dynamic/uieffect/fate/tx_ChongWuShengJi";

  /** A copy of the pet that is to rise. */
  selectPet: DeputyGS2C | null = null;
  _costDatas: CostSlot[] = [];
  /** Holds from the tap on the button until the answer is there. */
  msgLock = false;
  _tmpMsg: DeputyComposeC2GS | null = null;
  /** The slots that have sprung up since they were filled. */
  readonly _aniMark = new Set<number>();

  protected usable: DeputyGS2C[] = [];
  private unusable: DeputyGS2C[] = [];
  private common: DeputyGS2C[] = [];

  /**
   * Keeps the empty slots as null, so a position in this list is also the index of the slot.
   */
  get _costIds(): (number | null)[] {
    return this._costDatas.map(({ pet }) => pet?.id ?? null);
  }

  /** None at the top of the chain, nor for a main pet that is gone or has risen since it was copied. */
  protected get nextRank(): VQPetTbl | undefined {
    const main = this.selectPet;
    if (!main || DC.getDeputyById(main.id)?.cfgId !== main.cfgId) return undefined;
    // The entry found is that of the rank above: its id is the cfgId that the pet will take on.
    return VQPetTbl.getDeputyCfg(main.cfgId);
  }

  initCostData(): void {
    // Without a next rank there are no slots, and checkCanCompose then says no.
    const entries = this.nextRank?.getCompoundMaterialArr() ?? [];
    this._costDatas = entries.map((condation, index) => ({ index, condation, pet: null }));
    this._aniMark.clear();
    this.updateCostDesc();
  }

  getAllCostId(): number[] {
    return this._costIds.filter((id) => id !== null);
  }

  /** The first empty slot that the pet fits, or -1. */
  checkCost(pet: DeputyGS2C): number {
    return this._costDatas.findIndex(
      ({ condation, pet: placed }) =>
        !placed && PetMgr.inst.checkCondition(pet, condation.type, condation.materialId),
    );
  }

  checkCanCompose(): boolean {
    // The first test matters for a rank that asks for no materials: 0 of 0 would otherwise count
    // as complete.
    const filled = this.getAllCostId().length;
    return filled > 0 && filled === this.nextRank?.getDeputyCompoundLen();
  }

  updateCostDesc(): void {
    const { m_costDesc } = this.ui;
    // The text and the number needed are parted by `*`: "text*3" with two slots filled reads "text
    // (2/3)", with the 2 in red until the third is in.
    const [desc, need] = this.nextRank?.compound_desc?.split("*") ?? [];
    const filled = this.getAllCostId().length;
    m_costDesc.text = desc ? `${desc}\u00a0([color={color=#ffffff}]${filled}[/color]/${need})` : "";
    m_costDesc.setVars({ color: filled >= Number(need) ? UIColor.GREEN : UIColor.RED });
  }

  /**
   * With `refresh` false several pets can be placed in a row and the screen drawn once at the end.
   * An index without a slot, such as the -1 of checkCost, is ignored.
   */
  putCostPet(index: number, pet: DeputyGS2C, refresh = true): void {
    if (!this._costDatas[index]) return;
    this._costDatas[index].pet = pet;
    if (refresh) this.refresh();
    else this.updateCostDesc();
  }

  removeCostPet(index: number): void {
    if (!this._costDatas[index]) return;
    this._costDatas[index].pet = null;
    // Forgets the mark, so that the next pet in this slot springs up again.
    this._aniMark.delete(index);
    this.refresh();
  }

  refresh(): void {
    // Has to come first: it may exchange the main pet, and with it all the slots that the lines
    // below read.
    this.followMain();
    const { ui, selectPet, nextRank } = this;
    for (const slot of this._costDatas) {
      // A material that the player no longer has, or that has been put to use since, gives up its
      // slot.
      if (slot.pet && (!DC.getDeputyById(slot.pet.id) || PetMgr.getUseOf(slot.pet)))
        slot.pet = null;
    }
    ui.m_state.selectedPage = nextRank ? "filling" : selectPet ? "top" : "choosing";
    if (!nextRank) ui.m_c1.selectedIndex = 0;
    this.refreshSlot();
    this.refreshList();
    this.checkBtnState();
    this.updateCostDesc();
  }

  onLeftClick(): void {
    const { nextRank } = this;
    if (this.msgLock) return;
    if (!nextRank || !this.checkCanCompose())
      return FloatEffect.upItems(this.selectPet ? "请先放入材料灵兽" : "请先选择要合成的灵兽");
    // Kept for comparison, since pets and slots may change while the question is open. The
    // comparison goes by index, which works because a complete offer has no empty slots in
    // between.
    const offered = this.getAllCostId();
    const starred = this._costDatas.find(
      ({ pet }) => VQPetTbl.getCfg(pet?.cfgId ?? 0)?.if_special,
    )?.pet;
    const isTheSame = () =>
      !this.destroyed &&
      this.nextRank === nextRank &&
      offered.every((id, index) => id === this._costIds[index]);
    const go = () => isTheSame() && this.makeComposeMsg(nextRank.id);
    if (!starred) return void go();
    const name = PetMgr.getPetName(starred.cfgId, DC.selfVo.userPetTaletData) ?? "";
    askToConfirm(`把圣兽${name}当作材料吗？`, go, {
      next: "还原时也换不回它",
      holds: isTheSame,
    });
  }

  /** The request goes out once the materials have flown in. */
  makeComposeMsg(newCfgId: number): void {
    if (this.msgLock || !this.selectPet) return;
    // Locked before the flight begins, so that no tap can change the offer that the request was
    // built from.
    this.msgLock = true;
    this._tmpMsg = DeputyComposeC2GS.with({
      newCfgId,
      depId: this.selectPet.id,
      compoundDepId: this.getAllCostId(),
      auto: 0,
    });
    this.ui.m_t1.play();
    timer.once(FLY_SECONDS * 1000, this, this.sendPending);
  }

  /** At the end of the chain the main pet stays the one that it was. */
  onComposeBack(newPet: readonly DeputyGS2C[]): void {
    // Comes before refresh, for followMain changes nothing while the lock holds.
    this.unlock();
    const risen = newPet.at(0);
    // An empty answer, or one about another pet, leaves the main pet and the slots as they are.
    if (!risen || risen.id !== this.selectPet?.id) return;
    // At the top the old copy stays and no longer matches the pet that is held. nextRank is then
    // undefined, and refresh shows the page `top`.
    if (VQPetTbl.getDeputyCfg(risen.cfgId)) this.selectPet = risen.copyOne();
    this.initCostData();
    this.refresh();
  }

  refreshCommonList(): void {
    const { m_list_common, m_commonHint } = this.ui;
    const all = PetMgr.getAllPets(true, false, true).filter(({ cfgId }) =>
      PetMgr.petIsCommon(cfgId),
    );
    // Keeps the first pet of each cfgId: of three pets with two alike, two stay. The cell shows
    // how many there are.
    this.common = all.filter((pet) => pet === all.find(({ cfgId }) => cfgId === pet.cfgId));
    m_commonHint.text =
      all.length > 0 ? "专门用来合成的灵兽，点一下放入" : "还没有通用材料，招灵时常会遇到";
    m_list_common.setData(this.common);
    m_list_common.scrollPane.posX = 0;
  }

  onCommonListBagRender(index: number, cell: VQPetIcon): void {
    const { cfgId } = this.common[index];
    cell.setData(this.common[index]);
    // The number owned takes the place of the level, and includes those already in a slot.
    cell.levelText = String(DC.getDeputyArrByCfgId(cfgId).length);
    cell.setClick(() => this.onCommonClick(cfgId));
  }

  onUseRender(index: number, cell: VQPetIcon): void {
    const pet = this.usable[index];
    cell.setData(pet, pet.id === this.selectPet?.id || this._costIds.includes(pet.id));
    cell.setOffered(this._costIds.includes(pet.id));
    cell.levelText = "";
    cell.setClick(() => this.onUseClick(pet));
  }

  onNotUseRender(index: number, cell: VQPetIcon): void {
    const pet = this.unusable[index];
    const use = PetMgr.getUseOf(pet);
    // A use is named before the quality, so a pet that is both in use and too high is first said
    // to be in use.
    const needsRevert = !use && qualityOf(pet) > PetMgr.PET_QUALITY_S;
    cell.setData(pet);
    cell.levelText = "";
    cell.setPetUsed(use !== "");
    cell.setNeedRevert(needsRevert);
    const why = use || (needsRevert ? "还原品质后才能作为材料" : "品质不符合要求");
    cell.setClick(() => FloatEffect.upItems(why));
  }

  onStageClick({ stageX, stageY }: Pointer): void {
    const { m_c1, m_checkPanel, m_commonGroup } = this.ui;
    // Matters only while the panel of common pets is open; a click outside the two boxes then
    // closes it.
    if (m_c1.selectedIndex !== 1) return;
    if (![m_checkPanel, m_commonGroup].some((box) => isClickUI(stageX, stageY, box)))
      m_c1.selectedIndex = 0;
  }

  /**
   * Ends when the animation has played once and is removed, which is what celebrate waits for.
   */
  async showSkEffect(): Promise<void> {
    const effect = await showSK(this.skEffect, this.ui.m_effect, {
      scale: EFFECT_SCALE,
      loop: false,
    });
    await playSk(0, effect);
    effect?.destroy();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_use.itemRenderer = (index, cell) => this.onUseRender(index, cell);
    ui.m_list_notUse.itemRenderer = (index, cell) => this.onNotUseRender(index, cell);
    ui.m_list_common.itemRenderer = (index, cell) => this.onCommonListBagRender(index, cell);
    ui.m_back.onClick(this, this.onClosePanel);
    ui.m_left.onClick(this, this.onLeftClick);
    ui.m_btn_fill.onClick(this, this.fillSlots);
    ui.m_result.setClick(() => PetMgr.openPetPreview(this.nextRank?.id ?? 0));
    ui.m_btn_common.onClick(this, () => {
      this.refreshCommonList();
      // Switches between 0 and 1. The list is filled first, so the panel opens with current pets.
      ui.m_c1.selectedIndex = 1 - ui.m_c1.selectedIndex;
    });
  }

  override onDisable(): void {
    this.sendAtOnce();
  }

  /**
   * With _tmpMsg gone, an answer that comes later no longer touches the screen; celebrate still
   * shows its result.
   */
  override onDestroy(): void {
    this._costDatas = [];
    this._tmpMsg = null;
  }

  /** For each opening. */
  protected begin(main: DeputyGS2C | undefined): void {
    stage.on(NodeEvent.CLICK, this, this.onStageClick);
    this.ui.m_t0.play();
    this.setMain(main);
  }

  protected setMain(main: DeputyGS2C | undefined): void {
    // Sent before the main pet and slots are replaced, because sendPending reads both.
    this.sendAtOnce();
    // Also forgets the request just sent, so its answer cannot overwrite the new main pet.
    this.unlock();
    this.selectPet = main?.copyOne() ?? null;
    this.initCostData();
  }

  protected onUseClick(pet: DeputyGS2C): void {
    if (this.msgLock || pet.id === this.selectPet?.id) return;
    // A tap on a pet that is already placed takes it out again.
    const placed = this._costIds.indexOf(pet.id);
    if (placed >= 0) return this.removeCostPet(placed);
    const slot = this.checkCost(pet);
    if (slot < 0) FloatEffect.upItems("材料已经放满了");
    else this.putCostPet(slot, pet);
  }

  /** Those of the main pet's type that fit a slot, and those that do not. */
  protected sortCandidates(): [usable: DeputyGS2C[], unusable: DeputyGS2C[]] {
    const others = DC.getAllDeputy([], true, this.nextRank?.type ?? -1).filter(
      ({ id }) => id !== this.selectPet?.id,
    );
    // Looks at all slots, filled ones too, unlike checkCost. A placed pet thus stays in the list
    // and can be tapped out, and the list does not run empty when the slots are full.
    const serves = (pet: DeputyGS2C) =>
      !PetMgr.getUseOf(pet) &&
      this._costDatas.some(({ condation }) =>
        fitsMaterial(pet, condation.type, condation.materialId),
      );
    // Between pets of one level the common ones, counted as 0, come first, then the lower cfgId.
    const rank = ({ cfgId }: DeputyGS2C) => (PetMgr.petIsCommon(cfgId) ? 0 : cfgId);
    return [
      others.filter(serves).sort((a, b) => a.lv - b.lv || rank(a) - rank(b)),
      others
        .filter((pet) => !serves(pet))
        .sort((a, b) => qualityOf(b) - qualityOf(a) || a.cfgId - b.cfgId),
    ];
  }

  /** `before` holds the risen pets as they were. */
  protected async celebrate(before: readonly DeputyGS2C[], risen: DeputyGS2C[]): Promise<void> {
    // An empty answer gives no `best`; `old` is then missing as well, and nothing is shown.
    const [best, ...more] = risen.toSorted((a, b) => qualityOf(b) - qualityOf(a));
    const old = before.find(({ id }) => id === best?.id);
    if (!old) return;
    // Whoever leaves before the effect is over, or steps on to another pet, sees the result at once.
    const isHere = !this.selectPet || risen.some(({ id }) => id === this.selectPet?.id);
    if (!this.destroyed && isHere) await this.showSkEffect();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.PetConflateShow, { args: [old, best, more] });
  }

  /** The main pet may have gone, or risen by a request whose answer was lost with the line. */
  private followMain(): void {
    // The same rank gives a fresh copy. A pet that is gone, or risen with a rank still above it,
    // starts over through setMain with new slots. One risen to the top changes nothing here, so
    // the old copy remains. Without a main pet both sides are undefined, and it stays null.
    const held = DC.getDeputyById(this.selectPet?.id ?? 0);
    if (this.msgLock) return;
    // The same pet may have gained levels.
    if (held?.cfgId === this.selectPet?.cfgId) this.selectPet = held?.copyOne() ?? null;
    else if (!held || VQPetTbl.getDeputyCfg(held.cfgId)) this.setMain(held);
  }

  private refreshSlot(): void {
    const { ui, selectPet: pet, nextRank } = this;
    if (!pet || !nextRank) return;
    ui.m_list_cost.setData(this._costDatas, ({ pet: placed }, cell, index) => {
      cell.setData(placed);
      cell.setClick(() => this.msgLock || this.removeCostPet(index));
      // The entrance plays once for each filling; later refreshes find the mark and leave the cell
      // at rest.
      if (placed && !this._aniMark.has(index)) {
        this._aniMark.add(index);
        enter([cell], motions.reward);
      }
    });
    // The same pet with nothing but its cfgId changed, to compare its properties before and after
    // the rise. It must be a copy, or selectPet itself would rise.
    const risen = Object.assign(pet.copyOne(), { cfgId: nextRank.id });
    ui.m_result.setData({ cfgId: nextRank.id });
    showGrowth(
      ui.m_prop,
      VQPropMgr.getPetProp({ pet }),
      VQPropMgr.getPetProp({ pet: risen }),
      this._showProp,
    );
  }

  private refreshList(): void {
    const { ui } = this;
    // Both lists are set before the cells are drawn, since the renderers fetch their pets from
    // these fields by index.
    [this.usable, this.unusable] = this.sortCandidates();
    ui.m_list_use.setData(this.usable);
    ui.m_list_notUse.setData(this.unusable);
    ui.m_none.visible = this.usable.length === 0;
    ui.m_notUse.visible = this.unusable.length > 0;
  }

  private checkBtnState(): void {
    // The rank that the pet has now decides the word: from PET_QUALITY_S upwards it evolves, below
    // that it is composed.
    const isEvolving = this.selectPet !== null && qualityOf(this.selectPet) >= PetMgr.PET_QUALITY_S;
    this.ui.m_left.set({ title: isEvolving ? "进化" : "合成", grayed: !this.checkCanCompose() });
  }

  private onCommonClick(cfgId: number): void {
    if (this.msgLock) return;
    // Takes the first pet of this kind that is not in a slot yet, so repeated taps put in one
    // after the other.
    const pet = DC.getDeputyArrByCfgId(cfgId).find(({ id }) => !this._costIds.includes(id));
    const slot = pet ? this.checkCost(pet) : -1;
    if (pet && slot >= 0) this.putCostPet(slot, pet);
    else FloatEffect.upItems(pet ? "没有适合它的空位" : "已经全部放入了");
  }

  /** With the pets that are missed least: doubles first. The player sees them before he composes. */
  private fillSlots(): void {
    const { selectPet, usable, unusable } = this;
    if (this.msgLock || !selectPet) return;
    // The best of each breed among the main pet and all candidates, the unusable too. A usable pet
    // is a double if its breed has a better one here, even one that cannot serve as material.
    const best = new Set(PetMgr.getBreedMaxQuality([selectPet, ...unusable, ...usable]).values());
    // Doubles count as 0 and the best as 1, so the best of a breed is reached for last.
    const doublesFirst = usable.toSorted((a, b) => Number(best.has(a)) - Number(best.has(b)));
    const materials = findMaterials(selectPet, doublesFirst);
    // Leaves before the slots are cleared, so a failed attempt keeps what the player had placed.
    if (!materials) return FloatEffect.upItems("材料灵兽不足");
    // Empties the slots first: checkCost finds free ones only, and pets placed earlier would be in
    // the way.
    this.initCostData();
    for (const pet of materials) this.putCostPet(this.checkCost(pet), pet, false);
    this.refresh();
  }

  /** Whoever turns away while the materials fly has asked for it all the same. */
  private sendAtOnce(): void {
    // The timer runs only until the request goes out, so one that is already on its way is not
    // sent twice.
    if (timer.has(this, this.sendPending)) this.sendPending();
    this.ui.m_t1.stop();
  }

  private sendPending(): void {
    // When sendAtOnce came first the timer is still running, and it must not send the request
    // again.
    timer.clear(this, this.sendPending);
    const { _tmpMsg: request, selectPet: before } = this;
    // Checked once more, as a refresh during the flight may have taken a material out of its slot.
    // The attempt then ends without a request, and the screen is free again.
    if (!request || !before || !this.checkCanCompose()) return this.unlock();
    this.ui.m_list_cost.alpha = 0; // they have flown in
    // Another main pet, a newer request or the end of the screen replaces _tmpMsg. Success and
    // failure of the old request then leave the lock and the slots alone.
    const isAwaited = () => this._tmpMsg === request;
    const onFailed = () => isAwaited() && this.unlock();
    const options = { answer: DeputyComposeGS2C, parallel: true, onFailed };
    askRecord(PetMgr.inst, request, options, (answer) => {
      const risen = risenIn(answer);
      if (isAwaited()) this.onComposeBack(risen);
      // Uses the copy from before the request, because onComposeBack may have put the risen pet
      // into selectPet by now.
      void this.celebrate([before], risen);
    });
  }

  /**
   * Drops a request that still waits for its flight, so whoever wants it sent must call sendAtOnce
   * first. It also brings back the slots that sendPending made invisible.
   */
  private unlock(): void {
    timer.clear(this, this.sendPending);
    this.ui.m_list_cost.alpha = 1;
    this.msgLock = false;
    this._tmpMsg = null;
  }
}

/** Copies of the new pets of an answer. */
export function risenIn({ newDeputyPosArr, newDeputyArr }: DeputyComposeGS2C): DeputyGS2C[] {
  return [...newDeputyPosArr, ...newDeputyArr].map((pet) => pet.copyOne());
}
