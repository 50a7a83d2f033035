import { ItemKindEm } from "../../../message/enums";
import type { CollectionItem } from "../../../message/game/CollectionMsg";
import type { CurrencyGS2C } from "../../../message/game/CurrencyGS2C";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { ItemGS2C } from "../../../message/game/ItemGS2C";
import type { LingBaoItem } from "../../../message/game/LingBaoMsg";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import type { ItemPair } from "../../tbl";
import type { ShowType } from "../../VQDefines";

/** A piece that is only promised has no record yet: a row and a count stand for it. */
export interface PromisedPieces {
  cfgId: number;
  num: number;
}

export type RewardRecord =
  | CurrencyGS2C
  | ItemGS2C
  | OneArtifactData
  | EquipGS2C
  | DeputyGS2C
  | CollectionItem
  | LingBaoItem
  | PromisedPieces;

/** One reward, as the reward popup and the icon cells take it. */
export interface RewardEntry {
  type: ItemKindEm;
  data: RewardRecord;
  isextra?: boolean;
  /** The address of a mark to draw on it. */
  isextra2?: string;
  showType?: ShowType;
  /** Where it came from. */
  z7z8Str?: string;
}

/** All that a delta, or its JSON form, holds, in the order of its lists. The records are copies. */
export function entriesOf(inventory: object | null | undefined): RewardEntry[] {
  const inv = new InventoryAddGS2C().copydata(inventory);
  const lists: [ItemKindEm, RewardRecord[]][] = [
    [ItemKindEm.Currency, inv.currencyArr],
    [ItemKindEm.Item, inv.itemArr],
    [ItemKindEm.Antique, inv.antiqueArr],
    [ItemKindEm.Artifact, inv.artifactArr],
    [ItemKindEm.Equip, inv.equipArr],
    [ItemKindEm.Pet, inv.deputyArr],
    [ItemKindEm.Adventure, inv.adventureArr],
    [ItemKindEm.Badge, inv.badgeArr],
    [ItemKindEm.PetEquip, inv.depEquArr],
    [ItemKindEm.Collection, inv.collectionArr],
    [ItemKindEm.LingBao, inv.lingbaoArr],
  ];
  return lists.flatMap(([type, records]) =>
    records.map((data) => ({ type, data, z7z8Str: inv.z7z8Str })),
  );
}

/** What is shown of a collectible that still lies under its dust. */
export const COVERED_PIECE = { name: "待鉴定藏品", icon: "dynamic/ui/collection/dust.png" };

/** One that is only promised has no `id` yet, and is shown as it is. */
export const isCovered = (piece: object): boolean =>
  "isIdentify" in piece && !piece.isIdentify && "id" in piece && Boolean(piece.id);

export function pairOf({ data }: RewardEntry): ItemPair {
  if ("key" in data) return [data.key, data.val];
  return ["cfgId" in data ? data.cfgId : data.id, "num" in data ? data.num : 1];
}
