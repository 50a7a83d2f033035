/*
 * Turns a request's kind and its str into the sentence shown in the help list. For goods and
 * science str holds the id of a table row, and an id without a row gets a vaguer wording instead.
 */
import { eUnionHelp } from "../../../message/enums";
import { VQGuildHelpShopTbl, VQGuildScienceTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import type { HelpRequest } from "./VQGuildHelpMgr";

/** What somebody wants help with. */
export function requestText({ type, str }: Pick<HelpRequest, "type" | "str">): string {
  switch (type) {
    case eUnionHelp.kanyidao: {
      const goods = VQGuildHelpShopTbl.getCfg(Number(str))?.itemid[0];
      return `想买${goods ? ItemMgr.getItemName(goods[0]) : "点东西"}，帮忙砍一刀`;
    }
    case eUnionHelp.mine:
      return "矿挖到一半，锄头沉了";
    case eUnionHelp.science:
      return `在学${VQGuildScienceTbl.getCfg(Number(str))?.name ?? "新东西"}，想请人讲讲`;
    default:
      return "路上遇到点麻烦";
  }
}
