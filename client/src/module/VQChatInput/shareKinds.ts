/*
 * Describes what can be shared, kind by kind, and reads the player's possessions at the moment
 * `owned` is called. Bags, pets, titles and gear all come out as the same pair of `data` and
 * `uid`; the caller adds the type. `offeredKinds` walks the enum range and leaves out kinds whose
 * function is still closed.
 */
import { ChatShareTypeEm, FunctionOpenType } from "../../../message/enums";
import type { SignKey } from "../../../../art/things";
import type { ShareEntry } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { pieceShare, type SharedPiece } from "../chat/sharedPiece";
import { ItemMgr } from "../item/ItemMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

interface ShareKind {
  title: string;
  sign: SignKey;
  /** Offered once this function is open. */
  gate?: FunctionOpenType;
  owned(): Omit<ShareEntry, "type">[];
}

interface Owned {
  id: number | string;
  cfgId: number;
}

/** The first of each kind: a line doesn't tell them apart. */
const entries = (things: readonly Owned[]) =>
  things
    .filter(({ cfgId }, at) => things.findIndex((one) => one.cfgId === cfgId) === at)
    .map(({ id, cfgId }) => ({ data: String(cfgId), uid: String(id) }));

/**
 * Here the config id stands for the instance as well: cfgId 7 becomes data "7" and uid "7".
 */
const byCfgId = (things: readonly { cfgId: number }[]) =>
  entries(things.map(({ cfgId }) => ({ id: cfgId, cfgId })));

/**
 * The share string is also the uid, so two pieces that yield the same string count as one pick.
 */
function asPiece(piece: SharedPiece): Omit<ShareEntry, "type"> {
  const share = pieceShare(piece);
  return { data: share, uid: share };
}

type Offered = Exclude<ChatShareTypeEm, ChatShareTypeEm.End>;

/** What the player may show around, and what he has of it. */
export const shareKinds: Record<Offered, ShareKind> & Record<number, ShareKind> = {
  [ChatShareTypeEm.Item]: {
    title: "分享道具",
    sign: "bag",
    owned: () =>
      DC.selfVo.bagData.itemArr
        .filter(({ id, num }) => num > 0 && ItemMgr.getItemName(id) !== "")
        .map(({ id }) => ({ data: String(id), uid: String(id) })),
  },
  [ChatShareTypeEm.Collection]: {
    title: "分享藏品",
    sign: "collectibles",
    owned: () =>
      DC.selfVo.bagData.collectionArr.filter(({ isIdentify }) => isIdentify).map(asPiece),
  },
  [ChatShareTypeEm.Pet]: {
    title: "分享灵兽",
    sign: "pets",
    gate: FunctionOpenType.Pet,
    // `entries` keeps the first of equal config ids, so this order decides whose id stands for the
    // duplicates.
    owned: () => entries(PetMgr.sortPetsAsUsed(PetMgr.getAllPets())),
  },
  [ChatShareTypeEm.Title]: {
    title: "分享称号",
    sign: "title",
    owned: () => byCfgId(DC.selfVo.titleData.oneArr),
  },
  [ChatShareTypeEm.Equip]: {
    title: "分享装备",
    sign: "equipment",
    // What is worn comes before what lies in the bag, and nothing is merged.
    owned: () => {
      const { equipData, bagData } = DC.selfVo;
      const worn = equipData.equipPosArr.flatMap(({ equArr }) => equArr);
      return [...worn, ...bagData.equipArr].map(asPiece);
    },
  },
  [ChatShareTypeEm.LingBao]: {
    title: "分享灵宝",
    sign: "lingbao",
    gate: FunctionOpenType.LingBao,
    owned: () => byCfgId(DC.selfVo.bagData.lingbaoArr),
  },
};

export function offeredKinds(): Offered[] {
  const kinds: Offered[] = [];
  // `End` is exclusive. Every number in the range needs its row in `shareKinds`, since reading
  // `gate` from a missing one would throw.
  for (let type = ChatShareTypeEm.Start; type < ChatShareTypeEm.End; type++) {
    const { gate } = shareKinds[type];
    if (gate === undefined || VQFunctionOpenMgr.ins.isOpen(gate, false))
      kinds.push(type as Offered);
  }
  return kinds;
}
