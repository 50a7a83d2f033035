/*
 * Shows a pet's four positions and the bag's pieces for its type, and lets the player compare,
 * wear or take them off. refreshAll draws the worn pieces first, which fills scoreType and
 * equipType; the list cells and the comparison read those maps, so the list must come second. A
 * click on a piece opens the comparison, while the two buttons for all positions send their
 * request straight through VQPetEquipCompareCtr.
 */
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { DeputyEquipMSG } from "../../../message/game/UserDeputyData";
import type { Reason } from "../../../message/reason";
import { type BagPiece, UI_VQPetDescEquipView } from "../../../res/ui/VQPetEquip";
import { afterAnswers, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, offer, UINameConst } from "../../manager/FGUI";
import { VQPetTbl, VQQualityTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PetDescPage } from "../VQPetDesc/PetDescPage";
import { canForge } from "../VQPetExchange/petCosts";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { PetEquipMgr } from "./PetEquipMgr";
import { rankOf, SLOTS, slotOf, TYPE_OFFSET, wornIn } from "./rules";
import {
  bestPieces,
  type CompareArgs,
  EquipTipEm,
  VQPetEquipCompareCtr,
} from "./VQPetEquipCompareCtr";
import type { VQPetEquipIcon } from "./VQPetEquipIcon";

/** The page of the detail window with the four worn pieces, and those of the bag that suit the pet. */
export class VQPetDescEquipView extends PetDescPage<UI_VQPetDescEquipView> {
  static override ui = UI_VQPetDescEquipView;
  override drawCallOptimize = true;

  /** Both of the worn pieces, by a row's `type`. */
  readonly scoreType = new Map<number, number>();
  /**
   * The key is the position plus TYPE_OFFSET. An empty position has no entry in either map.
   */
  readonly equipType = new Map<number, EquipGS2C>();

  private pieces: EquipGS2C[] = [];

  private get best(): EquipGS2C[] {
    // Worked out anew at each use from the pet and the list drawn last, so `pieces` must be up to
    // date before it is read.
    return this.pet ? bestPieces(this.pet, this.pieces) : [];
  }

  refresh(): void {
    this.refreshAll();
  }

  refreshAll(): void {
    const { ui, pet } = this;
    const row = pet && VQPetTbl.getCfg(pet.cfgId);
    if (!row) return;
    ui.m_c1.selectedIndex = DC.isDeputyUsed(pet.id) ? 0 : 1;
    ui.m_qualityBg.url = `dynamic/ui/VQPetBg/descBg${VQQualityTbl.getRealQuality(row.quality)}.png`;
    ui.m_btn_weapon.m_red.improves = canForge(pet);
    this.refreshPetEquip();
    this.refreshPetEquipList();
  }

  refreshPetEquip(): void {
    const { ui, pet } = this;
    if (!pet) return;
    // Emptied first, or a position whose piece was taken off would keep its old piece and score.
    this.scoreType.clear();
    this.equipType.clear();
    for (const slot of SLOTS) {
      // Positions count from 1 and the array from 0: position 1 takes m_pos1.
      const icon = [ui.m_pos1, ui.m_pos2, ui.m_pos3, ui.m_pos4][slot - 1].m_piece;
      const piece = wornIn(pet, slot);
      const score = piece ? PetEquipMgr.ins.getScore(piece, pet) : 0;
      icon.setData(piece, score);
      icon.m_state.selectedPage = piece ? "normal" : "empty";
      if (!piece) continue;
      this.equipType.set(slot + TYPE_OFFSET, piece);
      this.scoreType.set(slot + TYPE_OFFSET, score);
    }
    ui.m_btn_down.grayed = this.equipType.size === 0;
  }

  refreshPetEquipList(): void {
    const { ui } = this;
    const type = VQPetTbl.getCfg(this.pet?.cfgId ?? 0)?.type ?? 0;
    // Highest rank first. The renderer finds its piece by the cell's index in this array, so it is
    // assigned before the list is drawn.
    this.pieces = DC.getPetEquipArr(1, [type]).sort((a, b) => rankOf(b) - rankOf(a));
    ui.m_list.setData(this.pieces);
    ui.m_empty.visible = this.pieces.length === 0;
    // `best` reads this.pieces, so it can be asked only after the assignment above.
    const canImprove = this.best.length > 0;
    ui.m_btn_up.grayed = !canImprove;
    ui.m_btn_up.m_red.improves = canImprove;
  }

  onRenderItem(index: number, cell: BagPiece): void {
    const piece = this.pieces[index];
    const score = PetEquipMgr.ins.getScore(piece, this.pet);
    cell.m_piece.setData(piece, score);
    // Only a higher score is marked: 120 against a worn 100 is, 100 against 100 is not. An empty
    // position counts as 0, so a piece that scores 0 gets no mark there either.
    cell.m_better.visible = score > (this.scoreType.get(slotOf(piece) + TYPE_OFFSET) ?? 0);
  }

  onClickPetItem({ piece }: VQPetEquipIcon): void {
    if (piece) this.compare(piece, { isWareEquip: true, tipEm: EquipTipEm.Tip });
  }

  onClickItem({ piece }: VQPetEquipIcon): void {
    if (piece)
      this.compare(piece, {
        isWareEquip: false,
        oldEquip: this.equipType.get(slotOf(piece) + TYPE_OFFSET),
      });
  }

  onClickDown(): void {
    const { pet } = this;
    // Only positions with a piece are sent, each paired with id 0 in place of a piece to wear:
    // with pieces in 1 and 3, the request has slots 1, 3 and ids 0, 0.
    const slots = SLOTS.filter((slot) => pet && wornIn(pet, slot));
    if (slots.length === 0) this.tellNone("还没有穿装备", this.onClickDown);
    else
      VQPetEquipCompareCtr.ins.sendWear(
        this.petId,
        slots,
        slots.map(() => 0),
      );
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list.itemRenderer = (index, cell) => this.onRenderItem(index, cell);
    ui.m_list.onClickItem(this, ({ m_piece }) => this.onClickItem(m_piece));
    for (const { m_piece } of [ui.m_pos1, ui.m_pos2, ui.m_pos3, ui.m_pos4])
      m_piece.setClick(() => this.onClickPetItem(m_piece));
    ui.m_back.onClick(this, this.onClosePanel);
    ui.m_btn_down.onClick(this, this.onClickDown);
    ui.m_btn_up.onClick(this, this.wearBest);
    offer(this, ui.m_btn_weapon, this.whyNoWeapon, this.openWeapon);
    ui.m_btn_decompose.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetEquipDecomposeView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_decompose.m_red, VQReddotConst.petEquipDec);
  }

  private wearBest(): void {
    // Read once, so that the positions and the ids sent below come from one list and match by
    // index.
    const pieces = this.best;
    if (pieces.length === 0) this.tellNone("没有更好的装备了", this.wearBest);
    else
      VQPetEquipCompareCtr.ins.sendWear(
        this.petId,
        pieces.map(slotOf),
        pieces.map(({ id }) => id),
      );
  }

  /** What he has just put on or taken off is known with the answer. */
  private tellNone(words: string, tryAgain: () => void): void {
    // While a wear request is unanswered, "nothing to do" may be wrong, because the page still
    // shows the state before it. The words are held back, and the action is tried again after the
    // answer; if nothing is found then either, they appear.
    if (!isAsking(VQPetEquipCompareCtr.ins, DeputyEquipMSG)) return FloatEffect.upItems(words);
    const { petId } = this;
    afterAnswers(this, () => {
      // The player may have stepped to another pet while waiting, and the repeated action would
      // then dress or strip that one.
      if (this.petId !== petId) return;
      // Draws the new state first: the second attempt reads the worn pieces and the list from it.
      this.refreshAll();
      // The methods are handed over unbound, so `this` has to be supplied here.
      tryAgain.call(this);
    });
  }

  private whyNoWeapon(): Reason {
    // A missing row is treated like a row without a super weapon: the button stays closed.
    const { superWeapon } = VQPetTbl.getCfg(this.pet?.cfgId ?? 0) ?? {};
    return superWeapon ? undefined : { closed: "合成至奇品后开启超武" };
  }

  private openWeapon(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetSuperWeaponView, { args: this.petId });
  }

  private compare(
    newEquip: EquipGS2C,
    how: Pick<CompareArgs, "isWareEquip" | "oldEquip" | "tipEm">,
  ): void {
    const { pet } = this;
    const { VQPetEquipCompareView } = UINameConst;
    // Does nothing while a comparison is already open, so a second click can't replace its pieces.
    if (!pet || FGUIManager.ins.getActivePanel(VQPetEquipCompareView.uiName)) return;
    FGUIManager.ins.createOrOpenPanel2(VQPetEquipCompareView, {
      args: { newEquip, pet, idx: slotOf(newEquip), ...how },
      showAni: enumWindowAniType.Scale,
    });
  }
}
