/*
 * Works out whether a play is open and lets an open one describe itself in its row. `checkOpen`
 * has to come before `showProxy`, because `isOpen` starts as false.
 */
import { FunctionOpenType } from "../../../message/enums";
import type { PlayItem } from "../../../res/ui/VQPlayMain";
import { VQGamePlayTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildGVGMgr } from "../VQGuildGVG/VQGuildGVGMgr";
import { createItemProxy } from "./VQPlayItemProxyFactory";

/** A play in the list. */
export class PlayMethodsListItem {
  isOpen = false;
  enterable = false;

  constructor(
    readonly id: number,
    readonly ui: PlayItem,
  ) {}

  /**
   * A missing row gives undefined and leaves both flags as they were. A row without `funcOpenId`
   * counts as open.
   */
  checkOpen(cfgId: number): boolean | undefined {
    const row = VQGamePlayTbl.getCfg(cfgId);
    if (!row) return undefined;
    const { funcOpenId } = row;
    const isOpen =
      funcOpenId === FunctionOpenType.guildGVG
        ? VQGuildGVGMgr.ins.isGVGOpen
        : !funcOpenId || VQFunctionOpenMgr.ins.isOpen(funcOpenId, false);
    return (this.isOpen = this.enterable = isOpen);
  }

  /** What an open play tells of itself. */
  showProxy(): void {
    if (this.isOpen) createItemProxy(this.id, this.ui)?.show();
  }
}
