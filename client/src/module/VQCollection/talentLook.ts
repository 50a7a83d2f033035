/*
 * Draws one talent node from its table row, the player's level in it and what the manager allows.
 */
import type { TalentNode } from "../../../res/ui/VQCollection/growth";
import { VQCollectibleTalentTreeTbl } from "../../tbl";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { VQCollectionMgr } from "./VQCollectionMgr";

/**
 * Each number is the index of a page in the cell's `m_c1`, so the order must match those pages.
 */
enum NodeState {
  Closed = 0,
  CanRise = 1,
  Open = 2,
  Full = 3,
}

export function showTalentNode(cell: TalentNode, talentId: number): void {
  const node = VQCollectibleTalentTreeTbl.getCfg(talentId);
  if (!node) return;
  const mgr = VQCollectionMgr.ins;
  const level = VQCollectionDataMgr.ins.getTalentData(talentId)?.level ?? 0;
  const isOpen = mgr.isTalentPreAllMax(talentId);
  const canRise = mgr.isTalentUpgradable(talentId, false);
  // Full is tested first, so it wins over the rest. Open means that the nodes before it are full,
  // yet it cannot rise now.
  const state =
    level >= node.maxLv
      ? NodeState.Full
      : canRise
        ? NodeState.CanRise
        : isOpen
          ? NodeState.Open
          : NodeState.Closed;
  cell.m_c1.selectedIndex = state;
  cell.m_face.quality = node.color;
  cell.m_icon.url = mgr.getTalentIcon(talentId, state === NodeState.Closed);
  cell.m_lv.text = `${level}/${node.maxLv}`;
  cell.m_red.improves = canRise;
}
