/** Runs in the page for `npm run bench -- fights`: what is still there after many fights. */
import { clock, findNodes, liveCounts, resources, stage, timer } from "../../../engine";
import { whenDrawn } from "../../../engine/res/pending";
import { textures } from "../../../engine/res/textures";
import { CustomIndexEm } from "../../message/enums";
import { fightTrials } from "../../src/debug/fightTrials";
import { DC } from "../../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";
import { checkCanFight, GMgr } from "../../src/module/combat/fightFlow";

export interface Remains {
  counts: Record<string, number>;
  /** The timers that were not there before. */
  timers: string[];
}

/** They fill the pools and caches that are meant to stay. */
const WARM_UP = 4;
const TURNS_WATCHED = 3;
const HASTE = 12;
const REST_MS = 6000;

async function until(test: () => unknown): Promise<void> {
  while (!test()) await new Promise(requestAnimationFrame);
}

/** How much more of each there is after `count` fights than before them. */
export async function fightOnAndOn(count: number): Promise<Remains> {
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 1);
  DC.setCustomData(CustomIndexEm.VQCombat, "autoBigSkill", 1);
  stage.isDrawn = false;
  clock.timeScale = HASTE;
  const before = await remainsAfter(WARM_UP);
  const known = timer.names();
  const after = await remainsAfter(count);
  const counts = Object.keys(after).map((kind) => [kind, after[kind] - before[kind]]);
  const timers = timer.names();
  for (const name of known) if (timers.includes(name)) timers.splice(timers.indexOf(name), 1);
  return { counts: Object.fromEntries(counts), timers };
}

async function remainsAfter(count: number): Promise<Record<string, number>> {
  const { VQFightSettlementView: won, VQFightSettlementFailView: lost } = UINameConst;
  const settlement = () =>
    FGUIManager.ins.getActivePanel(won.uiName) ?? FGUIManager.ins.getActivePanel(lost.uiName);
  for (let fight = 0; fight < count; fight++) {
    (fight % 2 ? fightTrials.挑战首领 : fightTrials.势均力敌)();
    await until(() => (GMgr.world?.player.globalTurnIndex ?? 0) >= TURNS_WATCHED);
    await until(() => (GMgr.world?.skip(), settlement()));
    settlement()?.close();
    await until(checkCanFight);
  }
  const rested = clock.elapsed + REST_MS;
  await until(() => clock.elapsed >= rested);
  await whenDrawn();
  resources.trimTextures(0);
  // The room behind the main screen goes on fetching its tiles between the fights.
  const kept = textures.all.filter(({ picture }) => !picture.key.startsWith("tile "));
  return { ...liveCounts(), nodes: findNodes(() => true).length, textures: kept.length };
}
