/*
 * Opens the leader popup for a boss's chapter, leaving other panels standing, and supplies names
 * and item lists by difficulty.
 */
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import type { ItemPair, VQExploreDifficultyTbl } from "../../tbl";

export const DIFFICULTY_NAMES = ["普通", "困难", "噩梦"];

/**
 * Difficulty counts from 0, like `DIFFICULTY_NAMES`.
 */
export const itemShowOf = (row: VQExploreDifficultyTbl, difficulty: number): ItemPair[] =>
  [row.itemShow1, row.itemShow2, row.itemShow3][difficulty];

export function openLeader({ chapterId }: VQExploreDifficultyTbl): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreTriggeredBossLeaderView, {
    args: [chapterId],
    destroyOther: false,
  });
}
