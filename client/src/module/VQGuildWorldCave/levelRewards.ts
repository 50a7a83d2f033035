/*
 * Derives the state of each layer's reward from the manager's data and draws the list and its red
 * dot from it. Nothing is stored here, so the list has to be shown again after a claim.
 */
import type { UI_VQGuildWorldCaveView } from "../../../res/ui/VQGuildWorldCave";
import type { VQGuildWorldCavePalletTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { tellTogether } from "../popup/tellTogether";
import { VQGuildCaveMgr } from "./VQGuildCaveMgr";

/**
 * The values double as page indexes of the cell's controller, so their numbers must stay in step
 * with it.
 */
enum LevelState {
  Ahead = 0,
  Reached = 1,
  Claimed = 2,
}

function stateOf({ leve }: VQGuildWorldCavePalletTbl): LevelState {
  const { caveRewardData, caveData } = VQGuildCaveMgr.ins;
  // Claims are keyed from 0, so layer 3 is under 2. This comes first, because a claimed layer
  // counts as reached too.
  if (caveRewardData[leve - 1]) return LevelState.Claimed;
  return (caveData?.level ?? 0) >= leve ? LevelState.Reached : LevelState.Ahead;
}

/** The guild has reached the layer, and he has not fetched what it pays. */
export const isLayerDue = (row: VQGuildWorldCavePalletTbl): boolean =>
  stateOf(row) === LevelState.Reached;

/** What each layer pays whoever was in the guild when it was reached. */
export function showLevelRewards(
  { m_list_reward, m_tab_reward }: UI_VQGuildWorldCaveView,
  rows: readonly VQGuildWorldCavePalletTbl[],
): void {
  m_tab_reward.m_red.visible = rows.some(isLayerDue);
  const claim = () =>
    tellTogether(() => {
      // The rows are filtered at the tap, not when drawn, so one claimed meanwhile is left out.
      for (const { leve } of rows.filter(isLayerDue)) VQGuildCaveMgr.ins.claim(leve);
    });
  m_list_reward.setData(rows, (row, cell) => {
    const state = stateOf(row);
    const claimed = state === LevelState.Claimed;
    cell.m_c1.selectedIndex = state;
    cell.m_icon.url = ItemMgr.getItemIcon("CAVEGOLD");
    cell.m_title.text = `地图${row.leve}`;
    cell.m_rewards.show(row.reward, { claimed });
    cell.m_claim.show({ reached: state === LevelState.Reached, claimed }, claim);
  });
}
