/** Runs in the page for `npm run bench -- playback`: what each frame costs, at rest and in a fight. */
import { clock, releaseOwner } from "../../../engine";
import { CustomIndexEm } from "../../message/enums";
import { fightTrials } from "../../src/debug/fightTrials";
import { DC } from "../../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";

export interface FrameCost {
  ms: number;
  drawCalls: number;
}

export interface FightCosts {
  idle: FrameCost[];
  fight: FrameCost[];
}

const IDLE_MS = 5000;
const FIGHT_MS = 40_000;

const nextFrame = () => new Promise(requestAnimationFrame);

export async function meterFight(): Promise<FightCosts> {
  const idle = await meter(IDLE_MS);
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 1);
  DC.setCustomData(CustomIndexEm.VQCombat, "autoBigSkill", 1);
  fightTrials.切磋();
  const player = () => FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName)?._world.player;
  while (!player()?.globalTurnIndex) await nextFrame();
  return { idle, fight: await meter(FIGHT_MS, () => !player()) };
}

/** From a frame's first phase until it has been drawn. */
async function meter(ms: number, isOver = () => false): Promise<FrameCost[]> {
  const frames: FrameCost[] = [];
  const gl = WebGL2RenderingContext.prototype;
  const { drawArrays, drawElements } = gl;
  let [start, drawCalls] = [0, 0];
  gl.drawArrays = gl.drawElements = () => void drawCalls++;
  clock.on("input", frames, () => ([start, drawCalls] = [performance.now(), 0]));
  clock.on("draw", frames, () =>
    queueMicrotask(() => start > 0 && frames.push({ ms: performance.now() - start, drawCalls })),
  );
  for (const end = performance.now() + ms; performance.now() < end && !isOver();) await nextFrame();
  releaseOwner(frames);
  Object.assign(gl, { drawArrays, drawElements });
  return frames;
}
