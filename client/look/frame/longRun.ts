/** Runs in the page for `npm run bench -- explore`: auto exploration on the stepped clock. */
import { clock, findNodes, liveCounts, tap } from "../../../engine";
import { textures } from "../../../engine/res/textures";
import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import { DC } from "../../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";
import { objects, world } from "../../src/module/fakeWorld/scope";
import { VQAutoExploreMgr } from "../../src/module/VQAutoExplore/VQAutoExploreMgr";
import { EquipMgr } from "../../src/module/VQEquip/EquipMgr";
import { isInMainLevel, LevelMgr } from "../../src/module/VQLevel/LevelMgr";
import { VQExploreChapterTbl } from "../../src/tbl";
import { ExploreBtnPage } from "../../src/VQDefines";
import { changePlayer, emptyPage, enterGame } from "./keptPage";
import { draw, holdTime, picturesArrived, until } from "./time";

const KINDS = ["nodes", "listeners", "timers", "tweens", "texturesShown"] as const;

export interface Holdings extends Record<(typeof KINDS)[number], number> {
  minutes: number;
  points: number;
  textureMiB: number;
}

/** The lines of three lands and two long squares, in turn. Every count is taken at the start of the first. */
const STRETCHES = [
  { chapter: 8, inSquare: false },
  { chapter: 58, inSquare: true },
  { chapter: 14, inSquare: false },
  { chapter: 56, inSquare: true },
  { chapter: 12, inSquare: false },
];
const FRAME_MS = 1000 / 30;
/** So many frames pass between two drawings. */
const FRAMES_AT_ONCE = 6;
const REST_MS = 8000;
/** What is there at every moment of this time counts: the dog works for a while, then rests. */
const WATCHED_MS = 12_000;
/** A run that has got stuck holds nothing, and proves nothing. */
const LONGEST_POINT_MS = 60_000;
/** By a real clock: the server and the files may be slow for this one. */
const PATIENCE_MS = 60_000;

const WAITING_VIEWS = [
  UINameConst.VQGetRewardView,
  UINameConst.VQFuyuanGetView,
  UINameConst.VQOldBookView,
  UINameConst.VQOldArtifactView,
  UINameConst.VQCollectionGetNewView,
  UINameConst.VQGetNewArtifactView,
  UINameConst.VQGetNewPetView,
  UINameConst.VQMagicWeaponNewGetView,
  UINameConst.VQTreasueBattleSettlementView,
];

let startMs = 0;

const counts = () => ({
  nodes: findNodes(() => true).length,
  ...liveCounts(),
  texturesShown: textures.all.filter(({ users }) => users.size > 0).length,
});

const pointsDone = () => LevelMgr.getExploreChapterData().battleTimes;
/** Only a square's points count as done one by one. */
const currentPoint = () => LevelMgr.getCurExploreData().curExploreEventId;

export async function begin(): Promise<void> {
  await emptyPage();
  await enterGame({ shipGrade: 90, cLv: 30, chapter: 58 });
  await until(() => world().isWorldLoaded);
  holdTime();
  // On this clock a minute passes in seconds: a server that is merely busy would seem dead.
  GameSocketManager.ins["heartbeat"].stop();
  // The renderer lets go of a node only when it draws; the pixels themselves would take too long.
  const gl = WebGL2RenderingContext.prototype;
  gl.drawArrays = gl.drawElements = gl.clear = () => {};
  startMs = clock.elapsed;
}

/**
 * Explores until so many minutes have passed since the beginning, and on through the last of all stretches:
 * what stays of the place before is then the same each time.
 */
export async function exploreUntil(minutes: number): Promise<Holdings> {
  const auto = VQAutoExploreMgr.ins;
  const isOver = () => clock.elapsed - startMs >= minutes * 60_000;
  for (let turn = 0; turn % STRETCHES.length > 0 || !isOver(); turn++) {
    const stretch = STRETCHES[turn % STRETCHES.length];
    const hasEnded = () => (stretch.inSquare ? !auto.isOpen : !isInMainLevel());
    await goTo(stretch);
    const main = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName));
    tap(main.ui.m_midBtns.m_btn_auto);
    await run(() => hasEnded() && objects()._isStepFinish);
    auto.switchButton(false);
    EquipMgr.ins.sendDisassembleEquip(DC.getBagData().equipArr.map(({ id }) => id));
  }
  await goTo(STRETCHES[0]);
  const least = counts();
  const end = clock.elapsed + WATCHED_MS;
  await run(() => {
    const now = counts();
    for (const kind of KINDS) least[kind] = Math.min(least[kind], now[kind]);
    return clock.elapsed >= end;
  });
  return {
    minutes: (clock.elapsed - startMs) / 60_000,
    points: pointsDone(),
    ...least,
    textureMiB: textures.bytes / 2 ** 20,
  };
}

async function goTo({ chapter, inSquare }: (typeof STRETCHES)[number]): Promise<void> {
  const pointsCleared = inSquare ? VQExploreChapterTbl.getCfg(chapter)?.total : 0;
  await changePlayer({ chapter, pointsCleared, stock: { POWER: 1000 } });
  await run(() => LevelMgr.getCurExploreChapterId() === chapter && world().isWorldLoaded);
  const end = clock.elapsed + REST_MS;
  await run(() => clock.elapsed >= end);
}

/** As a player who closes whatever waits for him. */
async function run(isOver: () => boolean): Promise<void> {
  const { port1, port2 } = new MessageChannel();
  const progress = () => ({
    points: pointsDone(),
    point: currentPoint(),
    at: clock.elapsed,
    patientUntil: performance.now() + PATIENCE_MS,
  });
  let last = progress();
  while (!isOver()) {
    if (pointsDone() !== last.points || currentPoint() !== last.point) last = progress();
    if (clock.elapsed - last.at > LONGEST_POINT_MS && performance.now() > last.patientUntil) {
      const page = ExploreBtnPage[LevelMgr.getStepPage()];
      throw new Error(`stuck at ${last.point} (${page}), under ${FGUIManager.ins.topPageName}`);
    }
    if (!VQAutoExploreMgr.ins.isOpen)
      FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName)?.onClickSkip();
    for (const { uiName } of WAITING_VIEWS) FGUIManager.ins.closePanel(uiName);
    for (let frame = 0; frame < FRAMES_AT_ONCE; frame++) {
      clock.step(FRAME_MS);
      await new Promise((resolve) => ((port1.onmessage = resolve), port2.postMessage(0)));
    }
    await picturesArrived();
    await draw();
  }
  port1.close();
}
