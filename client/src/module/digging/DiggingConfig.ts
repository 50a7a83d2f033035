import type { ItemKey } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { PICKAXE } from "./rules/cells";

export const DiggingConfig = {
  /** What a cell costs: the pickaxe first. */
  cost: [PICKAXE],
  /** Shows a layer of its own, without the server. */
  isTest: false,
  getIcon: (key: ItemKey): string => ItemMgr.getItemIcon(key),
};
