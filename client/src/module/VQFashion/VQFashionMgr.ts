/*
 * Keeps the player's own wardrobe in step with the server and tells the rest of the client when it
 * changes. The static methods only send a request; what is worn changes when the server's record
 * arrives and a private handler writes it into DC.selfVo. Each handler writes first and sends its
 * event after, because the listeners read DC.selfVo. Two lists of piece ids, kept on the device
 * under the username, decide which pieces are announced and marked as new.
 */
import { enumItemType, FashionPartType } from "../../../message/enums";
import {
  FashionTakeOffC2GS,
  FashionTakeOffGS2C,
  FashionWearC2GS,
  FashionWearGS2C,
  Skin2WeaponChangedGS2C,
  UpgradeFashionFaceLvGS2C,
  VQ_FashionData,
} from "../../../message/game/FashionMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQFashionClothesTbl, VQItemTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { firstPiece, shownWeapon } from "../../utils/VQViewUtils/players";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { eleganceOf } from "./rules/looks";
import { takeOff, wear } from "./rules/worn";

/** On the device, for each player: pieces that he has not looked at, and all that he has been shown. */
const IS_NEW = "VQFashionIsNew";
const GETTED = "VQFashionGetted";

interface TentLook {
  skinTent?: number;
}

interface WeaponLook {
  sex: number;
  skinWeapon?: number;
  skin2Weapon?: number;
}

interface ClothesLook {
  sex: number;
  skinCloth?: number;
}

const { CLOTHES, WEAPON, TENT } = FashionPartType;

/** The pieces of the wardrobe: what a player owns and wears, part by part. */
export class VQFashionMgr {
  static get ins(): VQFashionMgr {
    return single(VQFashionMgr);
  }

  constructor() {
    GSMIns.onRecord(VQ_FashionData, this, this.onFashionData)
      .onRecord(FashionWearGS2C, this, this.onWear)
      .onRecord(Skin2WeaponChangedGS2C, this, this.onSkin2Weapon)
      .onRecord(FashionTakeOffGS2C, this, this.onTakeOff)
      .onRecord(UpgradeFashionFaceLvGS2C, this, this.onFaceLv);
    E.ins
      .on(EventName.INIT_SELFSETOVER, this, this.welcomePieces)
      .on(EventName.VQ_FASHION_NEW_WEAR_CHANGE, this, () =>
        LevelMgr.inst.changeHeroSkin(DC.selfVo),
      );
  }

  // Several may be on their way: the server takes them in their order.

  static wearFashion(id: number, idx = 0): void {
    // An id without a row in the table sends nothing at all.
    if (!VQFashionClothesTbl.getCfg(id)) return;
    const request = FashionWearC2GS.with({ fashionId: id, idx });
    askRecord(VQFashionMgr.ins, request, { answer: FashionWearGS2C, parallel: true });
  }

  static takeOffFashion(part: FashionPartType, idx = 0): void {
    const request = FashionTakeOffC2GS.with({ fashionType: part, idx });
    askRecord(VQFashionMgr.ins, request, { answer: FashionTakeOffGS2C, parallel: true });
  }

  /** The piece that a fashion item brings to this player. */
  static parseFashionItemArgs(itemId: number): number | undefined {
    const row = VQItemTbl.getCfg(itemId);
    if (row?.type !== enumItemType.tp_14 && row?.type !== enumItemType.tp_15) {
      console.log("itemId:", itemId, "不是时装物品");
      return undefined;
    }
    // Sex counts from 1 and args from 0: sex 2 reads args[1].
    const at = DC.selfVo.sex - 1;
    const piece = Number(row.args?.[at]);
    if (VQFashionClothesTbl.getCfg(piece)) return piece;
    console.log("itemId:", itemId, `args[${at}]`, "fashionId:", piece, "不是时装配置");
    return undefined;
  }

  /** Nobody has to look at what everybody begins with. */
  isNewFashion(id: number): boolean {
    // The mark on the device is not enough: a piece of the first outfit answers false even when
    // its id is in the list.
    return !pieceOf(id)?.isInitial() && this.listOf(IS_NEW).includes(id);
  }

  /** The player has looked at the piece. */
  setNewFashion(id: number): void {
    // Wearing a piece comes through here every time, so without a mark nothing is stored and no
    // event is sent.
    if (!this.isNewFashion(id)) return;
    this.store(
      IS_NEW,
      this.listOf(IS_NEW).filter((one) => one !== id),
    );
    E.ins.event(EventName.VQ_FASHION_NEW_SEEN);
  }

  /** The elegance of all that he owns. */
  getNowExp(): number {
    return eleganceOf(DC.selfVo.fashionData.fashion_clothes);
  }

  getNowWearWeapon(look: WeaponLook): VQFashionClothesTbl | undefined {
    return shownWeapon(look) ?? firstPiece(WEAPON, look.sex);
  }

  getNowWearClothes(look: ClothesLook): VQFashionClothesTbl | undefined {
    // The sex matters only for the fallback; a skinCloth that has a row is returned as it is.
    return pieceOf(look.skinCloth) ?? firstPiece(CLOTHES, look.sex);
  }

  getNowWearTent(look: TentLook): VQFashionClothesTbl | undefined {
    return pieceOf(look.skinTent) ?? firstPiece(TENT);
  }

  /**
   * The copy comes first, since welcomePieces compares the owned pieces in DC.selfVo with the
   * device.
   */
  private onFashionData(msg: VQ_FashionData): void {
    DC.selfVo.fashionData.copydata(msg);
    this.welcomePieces();
  }

  /**
   * A piece that is new to this device is marked, and shown while the player is in the game. The first
   * outfit is none: whoever chooses to be a woman has it cut anew.
   */
  private welcomePieces(): void {
    const { fashion_clothes: owned } = DC.selfVo.fashionData;
    const shown = LocalUtil.getLocalList<number>(GETTED, DC.selfVo.username);
    // With no list on the device, all that is owned becomes the starting point and nothing is
    // announced. An empty list is still a list. With [7003] shown and [7003, 7004] owned, 7004
    // arrives, unless it belongs to the first outfit.
    const arrived = shown
      ? owned.filter((id) => !shown.includes(id) && !pieceOf(id)?.isInitial())
      : [];
    if (shown && arrived.length === 0) return;
    // Stored before any event goes out, so a second run, from a listener or from the next record,
    // finds nothing left to announce.
    this.store(GETTED, owned);
    if (arrived.length === 0) return;
    this.store(IS_NEW, [...this.listOf(IS_NEW), ...arrived]);
    for (const id of arrived) {
      // A piece that no item brings gives 0: it keeps its mark but is not shown.
      const item = itemOfPiece(id);
      if (item) E.ins.event(EventName.VQ_SHOW_ITEM, [{ id: item }]);
    }
    E.ins.event(EventName.VQ_FASHION_NEW_SEEN);
  }

  /**
   * Putting a piece on counts as having looked at it. An unknown piece changes nothing that is
   * worn, yet the event still goes out.
   */
  private onWear({ fashionId, idx }: FashionWearGS2C): void {
    const piece = pieceOf(fashionId);
    if (piece) wear(DC.selfVo, piece, idx);
    this.setNewFashion(fashionId);
    E.ins.event(EventName.VQ_FASHION_NEW_WEAR_CHANGE, [true, fashionId, idx]);
  }

  private onTakeOff({ fashionType, idx }: FashionTakeOffGS2C): void {
    takeOff(DC.selfVo, fashionType, idx);
    E.ins.event(EventName.VQ_FASHION_NEW_WEAR_CHANGE, [false, 0, idx]);
  }

  private onSkin2Weapon({ skin2Weapon }: Skin2WeaponChangedGS2C): void {
    DC.selfVo.skin2Weapon = skin2Weapon;
    this.setNewFashion(skin2Weapon);
    E.ins.event(EventName.VQ_FASHION_NEW_WEAR_CHANGE, [true, skin2Weapon]);
  }

  private onFaceLv({ faceLv }: UpgradeFashionFaceLvGS2C): void {
    DC.selfVo.fashionData.faceLv = faceLv;
    E.ins.event(EventName.VQ_FASHION_NEW_SEEN);
  }

  /**
   * A missing list reads as empty here; welcomePieces reads GETTED directly because it has to tell
   * the two apart.
   */
  private listOf(key: string): number[] {
    return LocalUtil.getLocalList<number>(key, DC.selfVo.username) ?? [];
  }

  private store(key: string, ids: readonly number[]): void {
    LocalUtil.setAnyLocal(key, ids, DC.selfVo.username);
  }
}

const pieceOf = (id = 0): VQFashionClothesTbl | undefined => VQFashionClothesTbl.getCfg(id);

/**
 * The way back from parseFashionItemArgs: the first fashion item that names the piece at any place
 * in args, whichever sex that place is for; 0 when there is none.
 */
function itemOfPiece(piece: number): number {
  const brings = ({ type, args }: VQItemTbl) =>
    (type === enumItemType.tp_14 || type === enumItemType.tp_15) &&
    args?.some((id) => id === piece);
  return VQItemTbl.getAllCfg().find(brings)?.id ?? 0;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_FASHION_NEW_WEAR_CHANGE]: [isWorn: boolean, piece?: number, slot?: number];
  }
}
