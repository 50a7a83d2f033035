/** Which items have a tip of their own kind. */
import { enumItemType, FashionPartType, Sex } from "../../../message/enums";
import {
  type ItemKey,
  recipeOf,
  VQFashionClothesTbl,
  VQFriendshipLedgerTbl,
  VQHeadTitleTbl,
  VQHQ2Tbl,
  VQItemTbl,
} from "../../tbl";
import { ownRecord } from "../../tbl/neighbours";

export type Special =
  | { page: "title"; title: VQHeadTitleTbl }
  | { page: "role" | "medal"; piece: VQFashionClothesTbl }
  | { page: "friendship"; partner: VQFriendshipLedgerTbl };

/** The soul lamp that the item is, or is a fragment of. */
export function lampOf(key: ItemKey): VQHQ2Tbl | undefined {
  const row = VQItemTbl.getCfg(Number(key));
  if (row?.type !== enumItemType.tp_17) return undefined;
  return VQHQ2Tbl.getCfg(Number(recipeOf(row)?.results[0][0]));
}

export function specialOf(key: ItemKey): Special | undefined {
  const row = VQItemTbl.getCfg(Number(key));
  if (!row) return undefined;
  const [first = 0, womans = first] = row.args ?? [];
  if (row.type === enumItemType.tp_24) {
    const title = VQHeadTitleTbl.getCfg(first);
    return title && { page: "title", title };
  }
  if (row.type === enumItemType.tp_14 || row.type === enumItemType.tp_15) {
    const piece = VQFashionClothesTbl.getCfg(ownRecord()?.sex === Sex.Female ? womans : first);
    return piece && { page: piece.part_type === FashionPartType.MEDAL ? "medal" : "role", piece };
  }
  // What wins several partners is no piece of any one.
  const partners = VQFriendshipLedgerTbl.getAllCfg().filter(({ item }) =>
    item.some(([id]) => id === row.id),
  );
  return partners.length === 1 ? { page: "friendship", partner: partners[0] } : undefined;
}
