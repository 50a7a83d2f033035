/** Runs in the page for `npm run bench -- playback`: what each frame costs, at rest and in a fight. */
import { clock, startFrames } from "../../../engine";
import { CustomIndexEm } from "../../message/enums";
import { fightTrials } from "../../src/debug/fightTrials";
import { DC } from "../../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";
import { abortFight } from "../../src/module/combat/fightFlow";

export interface FrameCost {
  ms: number;
  drawCalls: number;
}

export interface FightCosts {
  idle: FrameCost[];
  fight: FrameCost[];
  /** They have begun while the fight was measured. */
  turns: number;
}

/** Each frame covers as much, however busy the machine is. */
const STEP_MS = 1000 / 30;
const IDLE_FRAMES = 90;
/** Twenty seconds: every kind of cast comes in them. */
const FIGHT_FRAMES = 600;
/** What a busy machine has measured by then has to do. */
const MOST_MS = 20_000;
/** From the challenge to the first turn, on a machine with eight benches at once. */
const PATIENCE_MS = 120_000;

export async function meterFight(): Promise<FightCosts> {
  const before = await meter(IDLE_FRAMES);
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 1);
  DC.setCustomData(CustomIndexEm.VQCombat, "autoBigSkill", 1);
  fightTrials.切磋();
  const player = () => FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName)?._world.player;
  for (const end = performance.now() + PATIENCE_MS; !player()?.globalTurnIndex;) {
    if (performance.now() > end) throw new Error("the duel has not begun");
    await new Promise(requestAnimationFrame);
  }
  const first = player()?.globalTurnIndex ?? 0;
  let last = first;
  const isOver = () => {
    last = player()?.globalTurnIndex ?? last;
    return !player();
  };
  const fight = await meter(FIGHT_FRAMES, isOver);
  abortFight();
  // On both sides of the fight: the machine may be busier at one time than at another.
  return { idle: [...before, ...(await meter(IDLE_FRAMES))], fight, turns: last - first };
}

/** Holds the page's own frames, and takes each from its first phase until it has been drawn. */
async function meter(count: number, isOver = () => false): Promise<FrameCost[]> {
  const frames: FrameCost[] = [];
  const gl = WebGL2RenderingContext.prototype;
  const { drawArrays, drawElements } = gl;
  let drawCalls = 0;
  gl.drawArrays = gl.drawElements = () => void drawCalls++;
  startFrames()();
  const end = performance.now() + MOST_MS;
  while (frames.length < count && performance.now() < end && !isOver()) {
    drawCalls = 0;
    const start = performance.now();
    clock.step(STEP_MS);
    frames.push({ ms: performance.now() - start, drawCalls });
    // Loads, texts and the painter's pictures come in between the frames.
    await new Promise((resolve) => setTimeout(resolve));
  }
  startFrames();
  Object.assign(gl, { drawArrays, drawElements });
  return frames;
}
