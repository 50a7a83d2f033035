/*
 * Shows one gem of the cave as a cell: its picture, its name, its finder's head, and a red mark
 * while the player's share waits. The gem's data is first reduced to one state, which picks the
 * cell's page, the mark and what a tap does. The picture's path can also be had without a cell.
 */
import { UI_CaveFinderRewardItem } from "../../../res/ui/VQGuildWorldCave";
import { DC } from "../../manager/DataCenter";
import { VQGuildWorldCaveResTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import type { FinderRewardData } from "./finders";

enum FinderState {
  Hidden = 0,
  Waits = 1,
  Taken = 2,
  OfOthers = 3,
}

/** What a tap says where nothing waits. */
const WORDS: Record<Exclude<FinderState, FinderState.Waits>, string> = {
  [FinderState.Hidden]: "还埋着，照它的形状挖齐才出来",
  [FinderState.Taken]: "已领取",
  [FinderState.OfOthers]: "这块是别人挖出来的",
};

/** A gem of the cave, who has dug it out, and the player's share of it. */
export class CaveFinderRewardItem extends UI_CaveFinderRewardItem.Base {
  show(data: FinderRewardData, claim: () => void): void {
    const state = stateOf(data);
    this.m_c1.selectedIndex = state;
    this.m_icon.url = gemUrl(data.kind);
    this.m_name.text = VQGuildWorldCaveResTbl.getCfg(data.kind)?.name ?? "";
    this.m_red.visible = state === FinderState.Waits;
    const [first = ""] = data.usernameArr;
    const member = VQGuildMgr.ins.getGuildMemberData(first);
    // While the gem is hidden the head is not set at all; a finder without member data gets head
    // 0.
    if (state !== FinderState.Hidden) this.m_head.setOtherHead(member?.headIcon ?? 0);
    this.setClick(() => {
      if (state === FinderState.Waits) claim();
      else FloatEffect.upItems(WORDS[state]);
    });
  }
}

/** A gem by itself, in its own shape. */
export function gemUrl(kind: number): string {
  return gemPicture(kind, VQGuildWorldCaveResTbl.getCfg(kind)?.shape ?? []);
}

/**
 * Kind 3 with cells [0,1] and [1,1] gives gem3_01_11.png, so the order of the cells matters to the
 * name.
 */
export const gemPicture = (kind: number, cells: readonly (readonly number[])[]): string =>
  `dynamic/guildCave/gem${kind}_${cells.map(([x, y]) => `${x}${y}`).join("_")}.png`;

function stateOf({ isFound, usernameArr, usernameGetArr }: FinderRewardData): FinderState {
  if (!isFound) return FinderState.Hidden;
  const own = usernameArr.indexOf(DC.selfVo.username);
  if (own < 0) return FinderState.OfOthers;
  // The two arrays run in parallel: a finder at index 1 has his share if usernameGetArr[1] is
  // truthy.
  return usernameGetArr[own] ? FinderState.Taken : FinderState.Waits;
}

UI_CaveFinderRewardItem.bind(CaveFinderRewardItem);
