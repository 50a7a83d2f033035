/*
 * Draws the strip of vault levels and chooses the animations of a room. The strip shows one page
 * of six levels with a cursor on the player's; the animation depends on the view state, and for
 * the way in also on where the player comes from.
 */
import type { LevelStrip, RoomDot } from "../../../../res/ui/VQQinLing";
import { levelCount, roomTypeOf } from "../rules";
import { BaoKuViewState, QinLingAnim, QinLingRoomType, RoomDotType } from "../VQQinLingTypes";

const DOTS = 6;
/**
 * Place of the cursor over the first dot, and the way from one dot to the next.
 */
const [FIRST, STEP] = [28, 108];

/** The six levels around the player, and the cursor over his own. */
export function qlRefreshLevelProgress(strip: LevelStrip, level: number): void {
  // With all levels done the player stands past the end, so the cursor is held on the last.
  const at = Math.min(level, levelCount() - 1);
  // Pages begin at multiples of six, but the last is pushed back to stay full. With 20 levels,
  // level 8 gives first 6 and a cursor at 28 + 2 * 108 = 244; level 20 gives at 19, first 14 and a
  // cursor at 568.
  const first = Math.max(0, Math.min(at - (at % DOTS), levelCount() - DOTS));
  const dots: RoomDot[] = [
    strip.m_dot0,
    strip.m_dot1,
    strip.m_dot2,
    strip.m_dot3,
    strip.m_dot4,
    strip.m_dot5,
  ];
  for (const [index, dot] of dots.entries())
    dot.m_state.selectedIndex = dotOf(first + index, first + index < level);
  strip.m_cursor.x = FIRST + (at - first) * STEP;
  strip.m_value.m_title.setVars({ value: Math.min(levelCount(), level + 1) });
}

function dotOf(level: number, isDone: boolean): RoomDotType {
  if (roomTypeOf(level) === QinLingRoomType.BaoKu)
    return isDone ? RoomDotType.BaoKuDone : RoomDotType.BaoKu;
  return isDone ? RoomDotType.BossDone : RoomDotType.Boss;
}

/** How the door comes near: from the trial's court, or from the level before. */
export function qlGetTransitionAnim(state: BaoKuViewState, fromPre: boolean): QinLingAnim {
  if (state === BaoKuViewState.Door) return fromPre ? QinLingAnim.EnterDoor : QinLingAnim.NextDoor;
  if (state === BaoKuViewState.GetRewards)
    return fromPre ? QinLingAnim.EnterOpen : QinLingAnim.NextOpen;
  return fromPre ? QinLingAnim.EnterBoss : QinLingAnim.NextBoss;
}

/** How it stays. */
export function restAnim(state: BaoKuViewState): QinLingAnim {
  if (state === BaoKuViewState.Door) return QinLingAnim.Door;
  return state === BaoKuViewState.GetRewards ? QinLingAnim.Open : QinLingAnim.Boss;
}
