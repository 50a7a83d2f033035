/** The page's half of `npm run bench -- eveningPlayed`: a new player's taps on the stepped clock. */
import { clock, textsOnScreen } from "../../../engine";
import { doNext, pointedAt } from "../../../testing/newcomer";
import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import { DC } from "../../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";
import { VQNoviceGuideCtrl } from "../../src/module/VQNoviceGuide/ctrl/VQNoviceGuideCtrl";
import { furthestExploreEvent } from "../../src/tbl";
import { draw, hasUnseenWindow, holdTime, live, picturesArrived } from "./time";

export interface Station {
  /** What is new on the screen. */
  name: string;
  point: number;
  minutes: number;
  isOver: boolean;
}

const GLANCE_MS = 300;
/** Longer than a window takes to open. */
const SETTLE_MS = 500;
const MOST_GLANCES = 900;
/** By a real clock: the server may be slow for this one. */
const PATIENCE_MS = 60_000;
/** The fourth chapter has begun. */
const LAST_POINT = 8002;
/** These show something else at every point. */
const EVER_NEW: readonly string[] = [
  UINameConst.VQDialogView,
  UINameConst.VQBossAppearView,
  UINameConst.VQFightSettlementView,
  UINameConst.VQFunctionOpenView,
  UINameConst.VQPlayerLevelLvUpViewNew,
].map(({ uiName }) => uiName);

const seen = new Set<string>();
let startMs = 0;

/** From the moment at which the character has been created. */
export function begin(): void {
  holdTime();
  // On this clock a minute passes in seconds: a server that is merely busy would seem dead.
  GameSocketManager.ins["heartbeat"].stop();
  startMs = clock.elapsed;
}

/** Plays on to the next screen that he has not seen, and draws it. */
export async function nextStation(): Promise<Station> {
  const patientUntil = performance.now() + PATIENCE_MS;
  for (let glance = 0; glance < MOST_GLANCES || performance.now() < patientUntil; glance++) {
    const name = sight();
    const point = furthestExploreEvent(DC.selfVo);
    const isOver = point >= LAST_POINT;
    if (isOver || !seen.has(name)) {
      await live(SETTLE_MS);
      if (isOver || sight() === name) {
        seen.add(name);
        await picturesArrived();
        await draw();
        return { name, point, minutes: (clock.elapsed - startMs) / 60_000, isOver };
      }
    }
    if (!hasUnseenWindow()) doNext();
    await live(GLANCE_MS);
  }
  await picturesArrived();
  await draw();
  throw new Error(`stuck under ${sight()}: ${textsOnScreen().join(" | ")}`);
}

/** The window on top, and what the finger points at. */
function sight(): string {
  const { topPageName } = FGUIManager.ins;
  const { executor, isLeading } = VQNoviceGuideCtrl.ins;
  const row = isLeading && pointedAt() ? ` row ${executor?.guideConfig.id}` : "";
  const point = EVER_NEW.includes(topPageName) ? ` at ${furthestExploreEvent(DC.selfVo)}` : "";
  return `${topPageName}${row}${point}`;
}
