/*
 * Shows a row of stars lit up to the current count, and plays the light animation with its sound
 * on the one just won, if there is one.
 */
import { SoundUtils } from "../../manager/SoundUtils";
import type { LadderStar, UI_VQLadderMatchView } from "../../../res/ui/VQLadderBattle";

const STARS = 5;
const STAR_SOUND = 10155;

/** The star at which the light goes on: when their number rose, or a grade was crossed. */
export function newStar(current: number, previous: number): number | undefined {
  // Winning past a full row drops the count: 5 to 1 lights index 0, while 5 to 0 lights none.
  const hasCrossed = previous === STARS && current === 1;
  return current > 0 && (current > previous || hasCrossed) ? current - 1 : undefined;
}

export function showStars(
  list: UI_VQLadderMatchView["m_stars"],
  [current, previous]: readonly [current: number, previous: number],
): void {
  const lighting = newStar(current, previous);
  const stars = Array.from({ length: STARS }, (_, at) => at);
  list.setData(stars, (at, star: LadderStar) => {
    star.m_light.selectedIndex = Number(at < current);
    // Comes before the return, so that stars other than the new one are stopped too.
    star.m_t_light.stop();
    if (at !== lighting) return;
    star.m_t_light.setHook("go", () => SoundUtils.ins.playSoundById(STAR_SOUND));
    star.m_t_light.play();
  });
}
