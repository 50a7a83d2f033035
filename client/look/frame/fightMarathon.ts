/** Runs in the page for `npm run bench -- fights`: what is still there after many fights. */
import { clock, findNodes, liveCounts, resources, stage, timer, tweens } from "../../../engine";
import { whenDrawn } from "../../../engine/res/pending";
import { textures } from "../../../engine/res/textures";
import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import { CustomIndexEm } from "../../message/enums";
import { fightTrials } from "../../src/debug/fightTrials";
import { DC } from "../../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";
import { checkCanFight, GMgr } from "../../src/module/combat/fightFlow";

export interface Remains {
  counts: Record<string, number>;
  /** The textures, timers and tweens among them. */
  names: string[];
}

/** What is there at every moment of a rest: the figures of the main screen move now and then. */
interface Rest {
  counts: Record<string, number>;
  names: Record<"textures" | "timers" | "tweens", string[]>;
}

const KINDS = ["textures", "timers", "tweens"] as const;
/** They fill the pools and caches that are meant to stay. */
const WARM_UP = 4;
const TURNS_WATCHED = 3;
const HASTE = 12;
/** By a real clock, on a busy machine. */
const PATIENCE_MS = 120_000;
const REST_MS = 6000;
/** The main screen's dog works for a while and then rests for up to five seconds. */
const WATCHED_MS = 12_000;

async function until(test: () => unknown): Promise<void> {
  for (const end = performance.now() + PATIENCE_MS; !test();) {
    if (performance.now() > end)
      throw new Error(`stuck under ${FGUIManager.ins.topPageName}, waiting for ${test}`);
    await new Promise(requestAnimationFrame);
  }
}

/** How much more of each there is after `count` fights than before them. */
export async function fightOnAndOn(count: number): Promise<Remains> {
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 1);
  DC.setCustomData(CustomIndexEm.VQCombat, "autoBigSkill", 1);
  stage.isDrawn = false;
  clock.timeScale = HASTE;
  // On this clock a server that is merely busy would seem dead, and the fight would end with the line.
  GameSocketManager.ins["heartbeat"].stop();
  await fight(WARM_UP);
  const before = await rest();
  await fight(count);
  const after = await rest();
  const counts = Object.entries(after.counts).map(([kind, n]) => [kind, n - before.counts[kind]]);
  const remains: Remains = { counts: Object.fromEntries(counts), names: [] };
  for (const kind of KINDS) {
    // One thing in the place of another is no more than before: the idle chest shows its latest find.
    const more = after.names[kind].length - before.names[kind].length;
    remains.counts[kind] = more;
    if (more <= 0) continue;
    const names = without(after.names[kind], before.names[kind]);
    remains.names.push(...names.map((name) => `${kind}: ${name}`));
  }
  return remains;
}

async function fight(count: number): Promise<void> {
  const { VQFightSettlementView: won, VQFightSettlementFailView: lost } = UINameConst;
  const settlement = () =>
    FGUIManager.ins.getActivePanel(won.uiName) ?? FGUIManager.ins.getActivePanel(lost.uiName);
  for (let nr = 0; nr < count; nr++) {
    (nr % 2 ? fightTrials.挑战首领 : fightTrials.势均力敌)();
    await until(() => (GMgr.world?.player.globalTurnIndex ?? 0) >= TURNS_WATCHED);
    await until(() => (GMgr.world?.skip(), settlement()));
    settlement()?.close();
    await until(checkCanFight);
  }
}

async function rest(): Promise<Rest> {
  await pass(REST_MS);
  await whenDrawn();
  resources.trimTextures(0);
  const least = look();
  await pass(WATCHED_MS, () => {
    const now = look();
    for (const kind in now.counts)
      least.counts[kind] = Math.min(least.counts[kind], now.counts[kind]);
    for (const kind of KINDS) least.names[kind] = common(least.names[kind], now.names[kind]);
  });
  return least;
}

async function pass(ms: number, atEachFrame?: () => void): Promise<void> {
  const end = clock.elapsed + ms;
  await until(() => (atEachFrame?.(), clock.elapsed >= end));
}

function look(): Rest {
  // The room behind the main screen goes on fetching its tiles between the fights.
  const kept = textures.all.filter(({ picture }) => !/^(tile|unlit) /.test(picture.key));
  const { listeners } = liveCounts();
  return {
    counts: { nodes: findNodes(() => true).length, listeners },
    names: {
      textures: kept.map(({ picture }) => picture.key),
      timers: timer.names(),
      tweens: tweens.names(),
    },
  };
}

/** Of a name that stands in a list several times, each one counts. */
function without(names: readonly string[], others: readonly string[]): string[] {
  const left = [...others];
  return names.filter((name) => {
    const at = left.indexOf(name);
    if (at >= 0) left.splice(at, 1);
    return at < 0;
  });
}

const common = (some: readonly string[], others: readonly string[]): string[] =>
  without(some, without(some, others));
