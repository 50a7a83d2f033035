/*
 * Turns the reward rows of a strip into steps with ready bar values, and draws such a step into
 * its cell. rewardSteps does the sums without touching the screen; rewardRender and leadToNext
 * then take its result, one for each cell and one for the whole list.
 */
import type { UIList } from "../../../../engine";
import type { StepCell } from "../../../res/ui/VQGuildYard";
import { ResManager } from "../../manager/ResManager";
import type { ItemPair, VQGuildActiveRewardTbl } from "../../tbl";
import { GoalState } from "../VQTask/rules";

/** A step of a strip. Its bar has two pieces, which meet the neighbours' half-way. */
export interface RewardStep {
  score: number;
  reward: ItemPair;
  state: GoalState;
  hasNext: boolean;
  proMax1: number;
  proVal1: number;
  proMax2: number;
  proVal2: number;
  cfgId: number;
}

export function rewardSteps(
  rows: readonly VQGuildActiveRewardTbl[],
  points: number,
  stateOf: (row: VQGuildActiveRewardTbl) => GoalState,
): RewardStep[] {
  // The filled part is held between 0 and the length of the piece, so points below or beyond it
  // can't spoil the bar.
  const piece = (from: number, to: number): [max: number, value: number] => [
    to - from,
    Math.min(Math.max(points - from, 0), to - from),
  ];
  return rows.map((row, at) => {
    const { id, acitvescore: score, reward } = row;
    const next = rows.at(at + 1)?.acitvescore;
    // The rows must come with rising scores, or a piece gets a negative length. With scores 20,
    // 60, 100 and 50 points, the step of 60 has a first piece from 40 to 60, filled 10 of 20, and
    // a second from 60 to 80, filled 0 of 20.
    const before = at === 0 ? 0 : (rows[at - 1].acitvescore + score) / 2;
    const [proMax1, proVal1] = piece(before, score);
    // The last step has no neighbour to meet: its second piece has length 0.
    const [proMax2, proVal2] = piece(score, next === undefined ? score : (score + next) / 2);
    const bar = { proMax1, proVal1, proMax2, proVal2 };
    return {
      score,
      reward: reward[0],
      state: stateOf(row),
      hasNext: next !== undefined,
      ...bar,
      cfgId: id,
    };
  });
}

/** Once for each strip: those that are claimed may fill the view. */
export function leadToNext(list: UIList, steps: readonly RewardStep[], strip = 0): void {
  // With all steps claimed findIndex gives -1, and that is what leadTo receives.
  list.leadTo(
    steps.findIndex(({ state }) => state !== GoalState.Received),
    strip,
  );
}

/** A step that can be claimed shows no tips: its tap is the claim. */
export function rewardRender(step: RewardStep, cell: StepCell, claim: () => unknown): void {
  const { state } = step;
  cell.m_title.title = `${step.score}`;
  cell.m_end.selectedIndex = Number(!step.hasNext);
  cell.m_state.selectedIndex = state;
  ResManager.getFguiRes(cell.m_effect, "VQEffect_mrrw_klq", "mrrw_klq");
  cell.m_item.setData(...step.reward);
  cell.m_item.showTips = state !== GoalState.CanReceive;
  cell.m_item.m_state.selectedPage = state === GoalState.Received ? "claimed" : "normal";
  cell.m_item.setRed(state === GoalState.CanReceive);
  cell.m_pro1.max = step.proMax1;
  cell.m_pro1.value = step.proVal1;
  cell.m_pro2.max = step.proMax2;
  cell.m_pro2.value = step.proVal2;
  cell.setClick(() => {
    if (state === GoalState.CanReceive) claim();
  });
}
