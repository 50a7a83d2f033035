/*
 * Lets the player put together a lineup from his pets, which are listed by falling power. Clicks
 * change only selectPetList, and redraw renders both lists from it. Nothing goes to the server
 * until onDisable, which stores the picks on the device and sends them if they differ from the
 * run's lineup. Confirming also raises isSettingRun before closing, while closing by the mask or
 * the back button leaves it down. A granted petTowerSet replaces the picks with the run's own
 * lineup.
 */
import { eCmdType } from "../../../message/commands";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { type LineupCell, UI_VQPetTowerDeploy } from "../../../res/ui/PetTower";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FUIBase, offer } from "../../manager/FGUI";
import { PetTowerSettingTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { FloatEffect } from "../floatText/FloatEffect";
import { askToConfirm } from "../Tips/askToConfirm";
import { PetMgr } from "../VQPet/PetMgr";
import type { VQPetIcon } from "../VQPet/VQPetIcon";
import { whyNoLineup } from "./rules";
import { FULL_BAR, showLineupCell } from "./towerCells";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

const COLUMNS = 5;
/** Empty frames fill the sheet. */
const LEAST_ROWS = 5;
/** On the device: the ids of the lineup that he has picked last. */
const LAST_LINEUP = "vq_petTowerLineup";
/** And those of the main lineup then. */
const MAIN_LINEUP = "vq_petTowerMainLineup";

/** Picks the day's lineup, beginning with the last day's, and sends it as it closes. */
export class VQPetTowerDeploy extends FUIBase<UI_VQPetTowerDeploy> {
  static override ui = UI_VQPetTowerDeploy;
  override blockOther = true;

  /** The strongest first. */
  allPetList: DeputyGS2C[] = [];
  selectPetList: DeputyGS2C[] = [];
  /**
   * By slot: true while the pet put there still has its entrance animation to play.
   */
  needPlayAni: boolean[] = [];

  private readonly slots = PetTowerSettingTbl.onbattle ?? 0;

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    ui.m_list_pet.numItems = this.slots;
    // Rounds up to whole rows: 12 pets need 3 rows but get 5, so 25 cells; 27 pets need 6 rows, so
    // 30 cells. Cells past the last pet render as empty.
    ui.m_listBag.numItems =
      Math.max(Math.ceil(this.allPetList.length / COLUMNS), LEAST_ROWS) * COLUMNS;
  }

  onPetIconRender(index: number, cell: VQPetIcon): void {
    const pet = this.allPetList.at(index);
    const isChosen = this.slotOf(pet) >= 0;
    cell.setData(pet, isChosen);
    cell.setPetUsed(isChosen);
    if (!pet) cell.m_cell.m_state.selectedPage = "empty";
  }

  onPetIconClick(cell: VQPetIcon): void {
    const pet: DeputyGS2C | undefined = this.allPetList[this.ui.m_listBag.indexOfCell(cell)];
    const slot = this.slotOf(pet);
    // Comes before the check for a full lineup, so that a chosen pet can still be taken off when
    // no slot is free.
    if (slot >= 0) return this.takeOff(slot);
    if (!pet) return;
    if (this.selectPetList.length >= this.slots) return FloatEffect.upItems("已经选够了");
    // The length before the push is the new pet's slot: with 2 chosen, slot 2 is marked. After the
    // push it would point one too far.
    this.needPlayAni[this.selectPetList.length] = true;
    this.selectPetList.push(pet);
    this.redraw();
  }

  onPetUpRender(slot: number, cell: LineupCell): void {
    const pet = this.selectPetList.at(slot);
    showLineupCell(cell, pet, FULL_BAR);
    if (!pet || !this.needPlayAni[slot]) return;
    // Cleared at once, since every later redraw renders this slot again and would replay the
    // animation.
    this.needPlayAni[slot] = false;
    cell.m_t0.play();
  }

  onePetOn(): void {
    // The slice behind strongest is a new array, so later pushes and splices do not disturb
    // allPetList.
    this.selectPetList = this.strongest;
    this.needPlayAni = this.selectPetList.map(() => true);
    this.redraw();
  }

  onSure(): void {
    if (VQPetTowerUtils.tower.start || this.selectPetList.length >= this.slots) this.confirm();
    else askToConfirm("灵兽上阵未满，是否出战", () => this.confirm());
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_listBag.itemRenderer = (index, cell) => this.onPetIconRender(index, cell);
    ui.m_list_pet.itemRenderer = (slot, cell) => this.onPetUpRender(slot, cell);
    ui.m_listBag.onClickItem(this, this.onPetIconClick);
    ui.m_list_pet.onClickItem(this, (_, slot) => this.takeOff(slot));
    // Only membership counts, not the order of the slots. With no pets at all, every is true and
    // the reason is given as well.
    const whyNoBetter = () =>
      this.strongest.every((pet) => this.slotOf(pet) >= 0) ? "已经是最强阵容了" : undefined;
    offer(this, ui.m_puton, whyNoBetter, this.onePetOn);
    offer(this, ui.m_sure, () => whyNoLineup(this.selectPetList), this.onSure);
    ui.m_img_mask.onClick(this, this.onClosePanel);
    ui.m_btn_back.onClick(this, this.onClosePanel);
  }

  override onEnable(): void {
    // Lowered on opening, so that a confirmation from an earlier time cannot start a fight after
    // this one is merely closed.
    VQPetTowerUtils.isSettingRun = false;
    GSMIns.onGranted(eCmdType.petTowerSet, this, this.takeLineup);
    // Power is worked out once for each pet before sorting, not again in each comparison.
    this.allPetList = PetMgr.getAllPets()
      .map((pet) => ({ pet, power: DC.getDeputyPower(pet, true) }))
      .sort((a, b) => b.power - a.power)
      .map(({ pet }) => pet);
    this.takeLineup();
    // The remembered lineup is a fallback for a run that has none yet. It needs allPetList, which
    // is why the pets are sorted first.
    if (this.selectPetList.length > 0) return;
    this.choose(this.lastIds());
  }

  override onDisable(): void {
    const current = this.currentIds();
    const chosen = this.selectPetList;
    const ids = chosen.map(({ id }) => id);
    const main = PetMgr.getLineupPets().map(({ id }) => id);
    LocalUtil.setAnyLocal(LAST_LINEUP, ids, DC.selfVo.username);
    LocalUtil.setAnyLocal(MAIN_LINEUP, main, DC.selfVo.username);
    // Compares the two as sets: 3, 5 against 5, 3 sends nothing, while 3, 5 against 3, 6 or a
    // shorter lineup is sent.
    if (current.length !== chosen.length || chosen.some(({ id }) => !current.includes(id)))
      VQPetTowerUtils.sendSet(chosen);
  }

  /** Whoever has left the main lineup since gives his place to one that stands there now, first to heirs. */
  private lastIds(): number[] {
    const [ids, before] = [LAST_LINEUP, MAIN_LINEUP].map(
      (key) => LocalUtil.getLocalList<number>(key, DC.selfVo.username) ?? [],
    );
    const now = this.allPetList.map(({ id }) => id).filter((id) => DC.isDeputyUsed(id));
    // Pets now in the main lineup but not in the remembered one. Those who are new to the main
    // lineup sort to the front, and equals keep their order by power.
    const free = now
      .filter((id) => !ids.includes(id))
      .sort((a, b) => Number(before.includes(a)) - Number(before.includes(b)));
    // Say 1, 2, 7 were picked while the main lineup was 1, 2, and it is now 2, 5. Pet 1 has left
    // it, so 5 takes that slot; 2 still stands there and 7 never did, so both stay. The result is
    // 5, 2, 7. When free runs out the old id is kept.
    return ids.map((id) => (before.includes(id) && !now.includes(id) ? (free.shift() ?? id) : id));
  }

  private currentIds(): number[] {
    return VQPetTowerUtils.tower.pets.slice(0, this.slots).flatMap((pet) => pet?.id ?? []);
  }

  private get strongest(): DeputyGS2C[] {
    return this.allPetList.slice(0, this.slots);
  }

  private slotOf(pet: DeputyGS2C | undefined): number {
    // Gives -1 for undefined too, as no chosen pet has an undefined id; empty cells rely on this.
    return this.selectPetList.findIndex(({ id }) => id === pet?.id);
  }

  private takeLineup(): void {
    this.choose(this.currentIds());
  }

  private choose(ids: readonly number[]): void {
    // Keeps the order of the ids and drops each one that is no longer among the player's pets.
    this.selectPetList = ids.flatMap((id) => this.allPetList.find((pet) => pet.id === id) ?? []);
    this.redraw();
  }

  private takeOff(slot: number): void {
    this.selectPetList.splice(slot, 1);
    this.redraw();
  }

  private confirm(): void {
    // The question may be answered after this panel is gone.
    if (this.destroyed) return;
    // Must be raised before closing, because a failed request sent by onDisable lowers it again.
    VQPetTowerUtils.isSettingRun = true;
    this.close();
  }
}
