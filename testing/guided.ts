import { DC } from "../client/src/manager/DataCenter";
import { furthestExploreEvent } from "../client/src/tbl";
import { textsOnScreen } from "../engine";
import { LONG_FRAME_MS, play } from "./bench";
import { doNext } from "./newcomer";

const GLANCE_MS = 300;
const MOST_GLANCES = 900;

/** A new player taps where the finger is, and between the fingers plays on. Gives the novice rows that have pointed. */
export async function followGuide(isDone: () => boolean): Promise<number[]> {
  const rows: number[] = [];
  let last = 0;
  for (let glance = 0; !isDone(); glance++) {
    const event = furthestExploreEvent(DC.selfVo);
    if (event !== last) glance = 0;
    last = event;
    if (glance > MOST_GLANCES)
      throw new Error(`stuck after ${rows}: ${textsOnScreen().join(" | ")}`);
    const row = doNext();
    if (row !== undefined) rows.push(row);
    await play(GLANCE_MS, LONG_FRAME_MS);
  }
  return rows;
}
