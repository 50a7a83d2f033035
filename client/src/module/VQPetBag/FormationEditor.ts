/*
 * Turns touches into lineups: a drag from a stand or from the bag, or a tap that opens a choice,
 * ends in a complete new lineup, which is checked against the rules, drawn and sent. `editPets`
 * holds one entry a slot, at the index that equals its `idx`, and is rebuilt from the arranged
 * lineup on each refresh. A touch on a stand lives in `_touchDate` and `followSk`, a carry from
 * the bag in `isCarrying`; one excludes the other, and `letGo` ends both. Slots count from 0 here,
 * but from 1 in the lineup map and in what is sent.
 */
import { type DisplayNode, NodeEvent, type Pointer } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { LINEUP_SLOTS } from "../../../message/lineup";
import type { PetStand } from "../../../res/ui/VQPet";
import type { UI_VQPetBagView } from "../../../res/ui/VQPetBag";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { liftOut } from "../../tools/liftOut";
import { FloatEffect } from "../floatText/FloatEffect";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { PetSelectEm, VQPetSelectTipsData } from "../Tips/records/pets";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { askToReplace } from "../VQPet/askToReplace";
import type { FormationEntry } from "../VQPet/PetFormation";
import { PetMgr } from "../VQPet/PetMgr";
import { lineupRefusal, SLOTS_A_ROW } from "../VQPet/rules/formation";
import { inheritedLevel } from "../VQPet/rules/levels";
import { getOneCanFormation } from "./VQPetBagRedData";
import { FIGURE_SCALE, type Pose, showStand } from "./standLook";

/** A carried figure's feet hang so far below the finger. */
const HANG = 70;

/**
 * A press on an open stand. The callbacks of a press compare this very object with `_touchDate` to
 * learn whether their press still counts.
 */
interface Touch {
  x: number;
  y: number;
  target: PetStand;
  idx: number;
}

/** The upper half of the pet screen: the six stands, and the fingers that fill them. */
export abstract class FormationEditor extends FUIBase<UI_VQPetBagView> {
  /** By arrangement. */
  readonly _ani: readonly Pose[] = [
    ["idle_a", -1],
    ["idle_b", 1],
  ];
  /** In ms: up to here a touch that ends on its stand is a tap, wherever it has been. */
  readonly clickDt = 300;
  /** The hero is an entry like any other. */
  editPets: FormationEntry[] = [];
  /**
   * In slot order, since an index here is also the `idx` of an entry in `editPets`.
   */
  pos: PetStand[] = [];
  _touchDate: Touch | undefined = undefined;
  /**
   * The figure taken out of its stand by a touch, until `resetFollowSk` puts it back.
   */
  followSk: DisplayNode | undefined = undefined;

  /** The slot for which the player is choosing a pet. */
  private chosenIdx = 0;
  private isCarrying = false;

  get group(): UI_VQPetBagView["m_group"] {
    return this.ui.m_group;
  }

  refreshC1_C2(): void {
    const { m_c1, m_c2, m_c3 } = this.group;
    // Two open rows give index 1. This must be set before the next line, which reads it back.
    m_c2.selectedIndex = PetMgr.getSlotOpenRowCount() - 1;
    m_c3.selectedIndex = PetMgr.getPetGroupOffXYIdx(m_c2.selectedIndex, m_c1.selectedIndex);
  }

  /** Shows the lineup as it was sent last, or else as the server has it. */
  refreshFormation(): void {
    // The answer to a sent lineup ends here too, and may come after the view has gone.
    if (this.destroyed) return;
    this.editPets = arranged().map((pet, idx) => ({ idx, pet }));
    this.refreshC1_C2();
    this.drawStands();
  }

  onTouchStart(evt: Pointer): void {
    const target = this.slotAt(evt);
    if (!target || this._touchDate || this.isCarrying) return;
    const idx = this.pos.indexOf(target);
    if (!PetMgr.isSlotCanPutOn(idx)) return;
    const touch = (this._touchDate = { x: evt.stageX, y: evt.stageY, target, idx });
    // Once `letGo` has run, or another touch has begun, the callbacks below do nothing.
    const isHeld = () => this._touchDate === touch;
    this.makeFollowSk(target);
    liftOut(this, evt, {
      isHome: (finger) => this.slotAt(finger) === target,
      lift: isHeld,
      // An empty stand gives no figure to carry, but its release still reaches `dropFrom`.
      carry: (finger) => isHeld() && this.followSk && this.carry(this.followSk, finger),
      drop: (finger) => isHeld() && this.dropFrom(idx, finger),
      tap: () => {
        if (!isHeld()) return;
        // The figure must be home before the choice opens, or it would hang over the page.
        this.letGo();
        this.choosePet(idx);
      },
    });
    // This does nothing after a tap or a drop, which have cleared the touch; if the touch is still
    // held, the figure goes home and the lineup stays as it was.
    evt.follow(this, undefined, () => isHeld() && this.letGo());
  }

  checkIsClcik(evt: Pointer): boolean {
    const touch = this._touchDate;
    // The limit itself is outside: a release on the same stand after 299 ms is a tap, after 300 ms
    // a drop.
    return touch !== undefined && this.slotAt(evt) === touch.target && evt.heldMs < this.clickDt;
  }

  /**
   * Moves the figure from its stand to the view itself, so that it can follow the finger over the
   * whole page. Its origin is converted by way of the stage, which keeps it from jumping as it
   * changes parents.
   */
  makeFollowSk(pos: PetStand | undefined): void {
    const figure = pos?.isDisposed === false ? pos.m_pos.children.at(0) : undefined;
    if (!figure) return;
    const feet = figure.localToGlobal(0, 0);
    const { x, y } = this.ui.globalToLocal(feet.x, feet.y);
    this.followSk = this.ui.addChild(figure).setXY(x, y);
  }

  resetFollowSk(): void {
    // Needs `_touchDate` still set, for that names the stand to return to. The figure goes back as
    // the lowest child, its feet at the middle of the bottom edge. If the stand is disposed it is
    // only forgotten.
    const { followSk: figure, _touchDate: touch } = this;
    this.followSk = undefined;
    if (!figure || !touch || touch.target.isDisposed) return;
    const { m_pos } = touch.target;
    m_pos.addChildAt(figure, 0).setXY(m_pos.width / 2, m_pos.height);
  }

  saveFormation(): void {
    if (
      !PetMgr.checkChange(
        this.editPets.map(({ pet }) => pet),
        arranged(),
      )
    )
      return;
    // Empty slots are left out, and the two lists sent below run in step: pet 9 in slot 0 and pet
    // 4 in slot 3 give the slots [1, 4] and the ids [9, 4].
    const standing = this.editPets.flatMap(({ idx, pet }) =>
      pet ? { slot: idx + 1, id: pet.id } : [],
    );
    PetMgr.inst.sendFormationMsg(
      standing.map(({ slot }) => slot),
      standing.map(({ id }) => id),
      () => this.refreshFormation(),
    );
  }

  onSelectPet(pet: DeputyGS2C): void {
    this.place(pet, this.chosenIdx);
  }

  onTipClose(data: unknown): void {
    // The closing of other tips is heard here too and must not end the choice. When the right one
    // closes, both listeners that `choosePet` set are taken off.
    if (!(data instanceof VQPetSelectTipsData) || data.type !== PetSelectEm.PutOn) return;
    E.ins.off(EventName.PET_SELECT_MSG, this, this.onSelectPet);
    E.ins.off(EventName.TIPS_PANEL_CLOSE, this, this.onTipClose);
  }

  override onAwake(): void {
    const { m_pos1, m_pos2, m_pos3, m_pos4, m_pos5, m_pos6 } = this.group;
    this.pos = [m_pos1, m_pos2, m_pos3, m_pos4, m_pos5, m_pos6];
    this.group.on(NodeEvent.DOWN, this, this.onTouchStart);
    // A locked stand tells when it opens.
    for (const [idx, openId] of PetMgr.FormationSlotOpenIdMap)
      this.pos[idx].onClick(this, () => VQFunctionOpenMgr.ins.isOpen(openId, true));
  }

  override onDisable(): void {
    // A page closed in the middle of a drag must not keep the touch, or the next press would be
    // ignored.
    this.letGo();
    for (const stand of this.pos) stand.m_t0.stop();
  }

  /** Shows and saves a whole lineup, unless it breaks a rule. */
  protected edit(lineup: readonly (DeputyGS2C | null)[]): void {
    // A refusal comes before any change, so the entries and the stands stay as they are.
    if (isRefused(lineup)) return;
    this.editPets = lineup.map((pet, idx) => ({ idx, pet }));
    this.drawStands();
    this.saveFormation();
  }

  /** A press on a pet of the bag. */
  protected onBagPress(pet: DeputyGS2C, press: Pointer): void {
    // Common pets serve as materials and cannot be carried to a stand.
    if (this._touchDate || this.isCarrying || PetMgr.petIsCommon(pet.cfgId)) return;
    const { m_hand, m_list_pet } = this.ui;
    liftOut(this, press, {
      list: m_list_pet,
      place: m_list_pet.cells.find((cell) => cell.contains(press.target)),
      // Asked again here, because another finger may have taken a stand between the press and the
      // lift.
      lift: () => {
        if (this._touchDate || this.isCarrying) return false;
        this.isCarrying = true;
        const { userPetTaletData } = DC.selfVo;
        void PetMgr.createPetSpine(pet.cfgId, m_hand, FIGURE_SCALE, false, null, userPetTaletData);
        return true;
      },
      // The page may have closed under his hand.
      carry: (finger) => this.isCarrying && this.carry(m_hand, finger),
      drop: (finger) => {
        if (!this.isCarrying) return;
        // Ends the carry before `drop`, which may open a question and leave the figure hanging
        // meanwhile.
        this.letGo();
        const idx = this.openSlotAt(finger);
        if (idx >= 0) this.drop(pet, idx);
      },
      putBack: () => this.letGo(),
    });
  }

  private drawStands(): void {
    // A figure in the hand would stay behind when its stand is drawn anew.
    if (this._touchDate) this.letGo();
    const pose = this._ani[this.group.m_c1.selectedIndex];
    // Asked once for all stands: the dot shows on each open, empty one if some pet could fill it.
    const calls = getOneCanFormation();
    for (const { idx, pet } of this.editPets) {
      const stand = this.pos[idx];
      const isOpen = PetMgr.isSlotCanPutOn(idx);
      if (showStand(stand, this.asHeir(pet, idx), isOpen, pose)) stand.m_t0.play();
      stand.m_red.visible = calls && isOpen && !pet;
    }
  }

  /** Until the server has said so, the record has the level that a newcomer had in the bag. */
  private asHeir(pet: DeputyGS2C | null, idx: number): DeputyGS2C | null {
    const leaver = DC.getLineUpDeputyMap().get(idx + 1);
    // A leaver who has only moved to another slot bequeaths nothing, so the newcomer is then drawn
    // with its own level.
    const stays = !leaver || this.editPets.some((entry) => entry.pet?.id === leaver.id);
    if (!pet || stays || DC.isDeputyUsed(pet.id)) return pet;
    // The level goes onto a copy, for the bag still shows the record. With an heir at level 1 that
    // may reach 30, a leaver at 20 shows it at 20 and a leaver at 40 shows it at 30.
    return Object.assign(pet.copyOne(), { lv: inheritedLevel(pet, leaver) });
  }

  /** On another stand the two trade places; on the bag's sheet a pet leaves the lineup. */
  private dropFrom(from: number, finger: Pointer): void {
    // Must be asked before `letGo`, which clears the touch that the test compares with.
    const isTap = this.checkIsClcik(finger);
    this.letGo();
    const { pet } = this.editPets[from];
    const idx = this.openSlotAt(finger);
    // A tap comes first, since its finger is over an open slot as well. A long hold released at
    // home places the pet on its own slot, which leaves the lineup as it was.
    if (isTap) this.choosePet(from);
    else if (pet && idx >= 0) this.place(pet, idx);
    else if (pet && this.ui.m_sheet.globalToLocal(finger.stageX, finger.stageY).y > 0)
      this.takeOff(pet);
  }

  private carry(figure: DisplayNode, finger: Pointer): void {
    const { x, y } = this.ui.globalToLocal(finger.stageX, finger.stageY);
    figure.setXY(x, y + HANG);
    const over = this.openSlotAt(finger);
    // Only an open stand is marked; over a locked one, or over none, all marks go out.
    this.pos.forEach((stand, idx) => (stand.m_target.visible = idx === over));
  }

  private letGo(): void {
    // Has to come first, because it reads the touch that the next line forgets. With nothing held,
    // the whole method changes nothing, so it may be called at any time.
    this.resetFollowSk();
    this._touchDate = undefined;
    this.isCarrying = false;
    this.ui.m_hand.removeChildren(true);
    for (const stand of this.pos) stand.m_target.visible = false;
  }

  /** Where stands overlap, the one in front. */
  private slotAt({ stageX, stageY }: Pointer): PetStand | undefined {
    // `slice` also makes the copy that `sort` reorders; sorting `pos` itself would break the link
    // between index and slot. A larger y is further to the front. Stands of rows not yet open are
    // left out.
    return this.pos
      .slice(0, PetMgr.getSlotOpenRowCount() * SLOTS_A_ROW)
      .sort((a, b) => b.y - a.y)
      .find((stand) => {
        const { x, y } = stand.globalToLocal(stageX, stageY);
        // The right and bottom edges are outside, so stands that merely touch do not share a
        // point.
        return x >= 0 && y >= 0 && x < stand.width && y < stand.height;
      });
  }

  /** -1 for none. */
  private openSlotAt(finger: Pointer): number {
    const stand = this.slotAt(finger);
    const idx = stand ? this.pos.indexOf(stand) : -1;
    // Without a stand the result is -1, whatever the check says of that index.
    return PetMgr.isSlotCanPutOn(idx) ? idx : -1;
  }

  private choosePet(idx: number): void {
    const { pet } = this.editPets[idx];
    // The hero can be moved but not exchanged by choice, so a tap on him only gives a hint.
    if (PetMgr.petDataIsMe(pet)) return void FloatEffect.upItems("按住拖动，可以换个位置");
    this.chosenIdx = idx;
    E.ins.on(EventName.PET_SELECT_MSG, this, this.onSelectPet);
    E.ins.on(EventName.TIPS_PANEL_CLOSE, this, this.onTipClose);
    const tips = FGUITipsManager.ins.getData(EventName.PET_SELECT_TIP);
    Object.assign(tips, { type: PetSelectEm.PutOn, targetPet: pet }).show();
  }

  /** A pet of the bag that may put another out asks first. */
  private drop(pet: DeputyGS2C, idx: number): void {
    const leaver = this.editPets[idx].pet;
    // No question where nobody is put out: the slot is empty, the hero steps aside, or the pet
    // already stands in the lineup and trades places.
    if (!leaver || PetMgr.petDataIsMe(leaver) || DC.isDeputyUsed(pet.id))
      return this.place(pet, idx);
    // The rules come before the question, or the player would agree to a swap that is then
    // refused.
    if (isRefused(this.editPets.map((entry) => (entry.idx === idx ? pet : entry.pet)))) return;
    // The page may be gone by the time he answers.
    askToReplace(pet, leaver, () => this.destroyed || this.place(pet, idx));
  }

  /** Whoever stands there takes the pet's old stand, or leaves. The hero only steps aside. */
  private place(pet: DeputyGS2C, idx: number): void {
    const lineup = this.editPets.map((entry) => entry.pet);
    const other = lineup[idx];
    // Stays -1 for a pet from the bag. Whoever held the slot then leaves, as nothing takes him
    // over.
    let from = lineup.findIndex((one) => one?.id === pet.id);
    if (from < 0 && PetMgr.petDataIsMe(other)) {
      // The hero needs a free slot to step aside to. Positions count from 1 there, so 0 becomes
      // -1, which means none.
      from = PetMgr.getOneFormationPos() - 1;
      if (from < 0) return void FloatEffect.upItems("主角不能下阵");
    }
    // For a pet moved from slot 1 to slot 3, slot 1 gets what slot 3 held, be it null.
    if (from >= 0) lineup[from] = other;
    lineup[idx] = pet;
    this.edit(lineup);
  }

  private takeOff(pet: DeputyGS2C): void {
    // Comparing records is enough, because the pet was read from these same entries.
    if (PetMgr.petDataIsMe(pet)) FloatEffect.upItems("主角不能下阵");
    else this.edit(this.editPets.map((entry) => (entry.pet === pet ? null : entry.pet)));
  }
}

/** Tells which rule the lineup breaks. */
function isRefused(lineup: readonly (DeputyGS2C | null)[]): boolean {
  // The hero and the empty slots are left out, so the rule sees pets only.
  const pets = lineup.flatMap((pet) => (pet && !PetMgr.petDataIsMe(pet) ? pet : []));
  const refusal = lineupRefusal(pets);
  if (refusal) FloatEffect.upItems(refusal);
  return refusal !== "";
}

/** By slot from 0. */
function arranged(): (DeputyGS2C | null)[] {
  const bySlot = PetMgr.inst.getArranged();
  // Slots without a pet become null, so the list has its full length and can be read by index.
  return Array.from({ length: LINEUP_SLOTS }, (_, idx) => bySlot.get(idx + 1) ?? null);
}
