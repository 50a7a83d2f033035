import { timer } from "../../../../engine/core";
import { EquipOwner, enumInvZ7Z8Str, ItemKindEm } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DeputyEquipMSG } from "../../../message/game/UserDeputyData";
import { EquipDisassembleMSG } from "../../../message/game/UserEquipMsg";
import { game } from "../../game";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { checkCanFight } from "../combat/fightFlow";
import { ItemMgr } from "../item/ItemMgr";
import { PopupCtrl } from "../popup/PopupCtrl";
import { PetMgr } from "../VQPet/PetMgr";
import { PetEquipMgr } from "./PetEquipMgr";
import { SLOTS, slotOf, suits, WEAR, wear, wornIn } from "./rules";

/** From this quality on a piece has affixes, and is never broken up unasked. */
const KEPT_QUALITY = 300;

export enum EquipTipEm {
  Compare,
  /** A plain look at a piece. */
  Tip,
}

export interface CompareArgs {
  newEquip: EquipGS2C;
  oldEquip?: EquipGS2C;
  pet: DeputyGS2C;
  idx: number;
  /** `newEquip` is the worn piece, and can be taken off. */
  isWareEquip: boolean;
  /** An offer: the old piece is passed on or broken up, and the view stays for the next. */
  isDelEquip?: boolean;
  /** Seconds until it is worn by itself. */
  times?: number;
  tipEm?: EquipTipEm;
}

type Offer = [piece: EquipGS2C, worn: EquipGS2C | undefined, pet: DeputyGS2C, slot: number];

export const improves = (piece: EquipGS2C, pet: DeputyGS2C): boolean =>
  suits(piece, pet) && PetEquipMgr.ins.judgeEquipIsBetter(piece, pet);

/** For each slot the best of these pieces, where it beats the worn one. */
export function bestPieces(pet: DeputyGS2C, pieces: readonly EquipGS2C[]): EquipGS2C[] {
  const score = (piece: EquipGS2C) => PetEquipMgr.ins.getScore(piece, pet);
  const better = pieces.filter((piece) => improves(piece, pet)).sort((a, b) => score(b) - score(a));
  return SLOTS.flatMap((slot) => better.find((piece) => slotOf(piece) === slot) ?? []);
}

/** Every pet of the lineup wears as good a piece, or cannot wear this one. */
export function isOutdone(piece: EquipGS2C): boolean {
  const wearers = PetMgr.getLineupPets().filter((pet) => suits(piece, pet));
  return wearers.length > 0 && !wearers.some((pet) => improves(piece, pet));
}

/** Sends and takes the changes of what pets wear, and offers new pieces that make the lineup stronger. */
export class VQPetEquipCompareCtr {
  static get ins(): VQPetEquipCompareCtr {
    return single(VQPetEquipCompareCtr);
  }

  /** Pet equipment has come since the last offers. */
  canPop = false;
  operaEquip: Offer[] = [];
  /** The new piece of the offer on screen. */
  curEqu: EquipGS2C | null = null;
  delEquip: EquipGS2C[] = [];
  /** Sent to be broken up, and so no longer offered. */
  ingDelEquip: number[] = [];
  /** The ids of the loot that has not been sorted yet. */
  private found: number[] = [];

  constructor() {
    GSMIns.onRecord(DeputyEquipMSG, this, this.onWorn);
    E.ins
      .on(EventName.SETTLEMENT_VIEW_SHOW_COMPLETED, this, this.settmentClose)
      .on(EventName.POPUP_ALL_COMPLETE, this, this.afterFight)
      .on(EventName.VQ_RELICS_AREA_EXPLORE_END, this, this.settmentClose)
      .on(EventName.VQ_END_FIGHT, this, () => timer.callLater(this, this.afterFight))
      .on(EventName.INIT_SELFSETOVER, this, this.renewOffer)
      .on(EventName.INVENTORY_ADD_GS2C, this, this.addEquipData)
      .on(EventName.DEL_DEPUTY_EQUIP, this, this.remEquipData)
      .on(EventName.VQ_PET_EQUIP_CHANGE, this, this.remEquipData);
  }

  /** Piece 0 takes off. False when nothing went out. */
  sendWear(petId: number, slots: number[], pieceIds: number[]): boolean {
    const request = DeputyEquipMSG.with({
      type: WEAR,
      val1: petId,
      val2Arr: slots,
      val3Arr: pieceIds,
    });
    const onFailed = () => this.renewOffer();
    const about = aboutPiece(pieceIds);
    return askRecord(this, request, { answer: DeputyEquipMSG, about, onFailed });
  }

  sendDecompose(equipIdArr: number[]): void {
    const request = {
      type: EquipOwner.Pet,
      equipIdArr: [...equipIdArr],
      payload: false,
      z7z8: enumInvZ7Z8Str.disassemble,
    };
    const onFailed = () => {
      this.ingDelEquip = this.ingDelEquip.filter((id) => !equipIdArr.includes(id));
      this.renewOffer();
    };
    const isSent = askRecord(this, EquipDisassembleMSG.with(request), {
      answer: EquipDisassembleMSG,
      about: aboutPiece(equipIdArr),
      onFailed,
    });
    if (isSent) this.ingDelEquip.push(...equipIdArr);
  }

  /** What an offer replaces is offered to the next pet that it makes stronger, and else broken up. */
  passOn(replaced: EquipGS2C): void {
    if (isOutdone(replaced)) this.sendDecompose([replaced.id]);
    else this.found.push(replaced.id);
  }

  addEquipData(inv: InventoryAddGS2C): void {
    // What a pet leaves behind when it steps out of the lineup is no loot.
    if (inv.z7z8Str === enumInvZ7Z8Str.noPopSettlement && inv.deputyArr.length > 0) return;
    this.canPop ||= ItemMgr.getItemArr(inv, true).some(
      ([key]) => ItemMgr.getItemType(key) === ItemKindEm.PetEquip,
    );
    this.found.push(...inv.depEquArr.map(({ id }) => id));
  }

  /** After the popups that wait for their turn: an offer would cover them. */
  settmentClose(): void {
    if (!this.canPop || this.curEqu || PopupCtrl.ins.isBusy) return;
    this.canPop = false;
    this.getEquipData();
    this.showInfo();
    this.delEquipData();
  }

  /** Finds the offers, the greatest gain first, and queues the plain loot that nobody needs. */
  getEquipData(): boolean {
    const score = (piece: EquipGS2C | undefined, pet: DeputyGS2C) =>
      piece ? PetEquipMgr.ins.getScore(piece, pet) : 0;
    const gain = ([piece, worn, pet]: Offer) => score(piece, pet) - score(worn, pet);
    const pieces = DC.selfVo.bagData.depEquArr.filter(
      ({ id }) => this.found.includes(id) && !this.ingDelEquip.includes(id),
    );
    this.operaEquip = PetMgr.getLineupPets()
      .flatMap((pet) =>
        pieces
          .filter((piece) => improves(piece, pet))
          .map((piece): Offer => [piece, wornIn(pet, slotOf(piece)), pet, slotOf(piece)]),
      )
      .sort((a, b) => gain(b) - gain(a));
    this.delEquip = pieces.filter(
      (piece) =>
        (PetEquipMgr.ins.getConfig(piece.cfgId)?.quality ?? KEPT_QUALITY) < KEPT_QUALITY &&
        isOutdone(piece),
    );
    if (this.operaEquip.length === 0) this.found = [];
    return this.operaEquip.length > 0;
  }

  showInfo(): void {
    const offer = this.operaEquip.at(0);
    if (!offer || this.curEqu) return;
    const [newEquip, oldEquip, pet, idx] = offer;
    const args = { newEquip, oldEquip, pet, idx, isWareEquip: false, isDelEquip: true, times: 0 };
    const { VQPetEquipCompareView } = UINameConst;
    this.curEqu = newEquip;
    FGUIManager.ins.show(VQPetEquipCompareView, args, { openErrorBack: () => this.endOffers() });
  }

  remEquipData(): void {
    this.showNextOffer();
    this.delEquipData();
  }

  delEquipData(): void {
    if (this.delEquip.length > 0) this.sendDecompose(this.delEquip.splice(0).map(({ id }) => id));
  }

  /** Also when the view is swept away: the next loot starts anew. */
  endOffers(): void {
    this.curEqu = null;
    this.operaEquip = [];
    this.ingDelEquip = [];
    this.found = [];
  }

  /** Where one fight leads to the next, the loot waits for the last. */
  private afterFight(): void {
    if (checkCanFight()) this.settmentClose();
  }

  private showNextOffer(): void {
    if (!this.curEqu) return;
    this.curEqu = null;
    if (this.getEquipData()) return this.showInfo();
    FGUIManager.ins.closePanel(UINameConst.VQPetEquipCompareView.uiName);
    this.endOffers();
  }

  /** Only its buttons close an offer, so one that has gone stale must not stay. Nothing is sent. */
  private renewOffer(): void {
    this.showNextOffer();
    this.delEquip = [];
  }

  private onWorn({ val1: petId, val2Arr: slots, val3Arr: pieceIds }: DeputyEquipMSG): void {
    const pet = DC.getDeputyById(petId);
    if (!pet) return;
    slots.forEach((slot, at) => wear(pet, DC.selfVo.bagData.depEquArr, slot, pieceIds[at]));
    E.ins.event(EventName.VQ_PET_EQUIP_CHANGE);
  }
}

/** Of an offer, whoever taps both buttons before the answer has answered with the first. */
const aboutPiece = ([id, ...others]: readonly number[]): string | undefined =>
  id && others.length === 0 ? `piece ${id}` : undefined;

declare module "../../game" {
  interface Game {
    VQPetEquipCompareCtr: typeof VQPetEquipCompareCtr;
  }
}
game.VQPetEquipCompareCtr = VQPetEquipCompareCtr;
