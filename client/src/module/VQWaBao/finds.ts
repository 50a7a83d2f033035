import { WaBaoDropType } from "../../../message/enums";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";

/** Rows of `VQWabaoSpecial`: the stories of the counts' own drops take turns. */
const FIXED_STORIES = [1, 2, 4];
const BOX_STORY = 3;
const LAST_STORY = 6;
export const WELL_STORY = 5;

export interface Find {
  story: number;
  rewards: ItemPair[];
  /** Where the button does something that costs. */
  cost?: ItemPair[];
  onOk?: () => void;
}

/** The story of a dig; most digs have none. */
export function storyOf(
  kind: WaBaoDropType,
  isMapDone: boolean,
  totalDigs: number,
): number | undefined {
  if (isMapDone) return LAST_STORY;
  if (kind === WaBaoDropType.Fixed) return FIXED_STORIES[totalDigs % FIXED_STORIES.length];
  return kind === WaBaoDropType.TreasureBox ? BOX_STORY : undefined;
}

export function openFind(find: Find): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWaBaoFindView, {
    args: find,
    showAni: enumWindowAniType.Scale,
  });
}
