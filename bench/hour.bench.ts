/** An hour of auto exploration on the stepped clock: what is held at its end, against its first ten minutes. */
import { publishSettings } from "../client/cfg/zvCfg";
import { installChannel } from "../client/channels/channel";
import { LoginViewCtrl } from "../client/loginmodule/login/ctrl/LoginViewCtrl";
import { PrivacyProtoCtrl } from "../client/loginmodule/login/ctrl/PrivacyProtoCtrl";
import { Main } from "../client/loginmodule/login/Main";
import { FGUIManager } from "../client/src/manager/FGUI";
import { objects, world } from "../client/src/module/fakeWorld/scope";
import { VQAutoExploreMgr } from "../client/src/module/VQAutoExplore/VQAutoExploreMgr";
import { isAtSquare } from "../client/src/module/VQLevel/LevelMgr";
import { LocalEnum, LocalUtil } from "../client/src/utils/LocalUtil";
import { clock, type DisplayNode, liveCounts, resources, stage, tapText } from "../engine";
import { startHeadless } from "../engine/headless";
import { createGameServer } from "../server";
import { setUpPlayer } from "../server/features/development";
import { MemoryNetwork } from "../testing/MemoryNetwork";
import { dataFiles, publicFiles } from "../tools/dataFiles";
import { heapBytes, report } from "./report";

const ACCOUNT = "bench";
const MINUTE_MS = 60_000;
/** A slow phone's frames, and a third of the work. */
const STEP_MS = 50;
/** He walks these in turn, each in another land; the figures are taken at the start of the first. */
const CHAPTERS = [20, 24, 28];
/** A run that has got stuck holds nothing, and proves nothing. */
const MOST_POINT_SECONDS = 5;
/** Compiled code and the server's store grow a little for a long time. */
const MOST_GROWTH = { heapMiB: 1.1, nodes: 1.02, timers: 1, listeners: 1.02, texturesMiB: 1.1 };

const { log } = console;
console.log = console.debug = console.info = () => {};
startHeadless();
const server = createGameServer({ nowMs: () => clock.now, development: true });
const files = publicFiles().map(([path, content]) => [path, content.toString()] as const);
new MemoryNetwork(server, new Map([...files, ...dataFiles()]));
const player = setUpPlayer(server, {
  account: ACCOUNT,
  sample: "seasoned",
  shipGrade: 80,
  cLv: 20,
});

/** Modules that are being loaded arrive in between. */
async function playUntil(isOver: () => unknown): Promise<void> {
  while (!isOver()) {
    clock.step(STEP_MS);
    await new Promise((next) => setImmediate(next));
  }
}

async function playFor(ms: number): Promise<void> {
  const end = clock.elapsed + ms;
  await playUntil(() => clock.elapsed >= end);
}

/** Bosses want a tap, so he is put at a chapter's start, rested and with an empty bag. */
async function standAt(chapter: number): Promise<void> {
  VQAutoExploreMgr.ins.setOpen(false);
  player.data.bagData.equipArr.length = 0;
  setUpPlayer(server, { account: ACCOUNT, chapter, stock: { POWER: 9999 } });
  await playFor(10_000);
  await playUntil(() => (closeWindow(), world().isWorldLoaded && objects()._isStepFinish));
}

function closeWindow(): void {
  const { topPageName } = FGUIManager.ins;
  if (topPageName !== "VQMainView") FGUIManager.ins.getActivePanel(topPageName)?.onClosePanel();
}

let points = 0;

async function exploreUntil(endMs: number): Promise<void> {
  for (let round = 0; clock.elapsed < endMs; round++) {
    await standAt(CHAPTERS[round % CHAPTERS.length]);
    VQAutoExploreMgr.ins.autoBtnState = true;
    VQAutoExploreMgr.ins.setOpen(true);
    const before = player.data.currency.POWER;
    await playUntil(() => {
      closeWindow();
      return isAtSquare() || !VQAutoExploreMgr.ins.isOpen || clock.elapsed >= endMs;
    });
    points += (before - player.data.currency.POWER) / 5;
  }
}

async function measure(): Promise<typeof MOST_GROWTH> {
  await standAt(CHAPTERS[1]);
  await standAt(CHAPTERS[0]);
  await playFor(MINUTE_MS);
  const count = (node: DisplayNode): number =>
    node.children.reduce((sum, one) => sum + count(one), 1);
  const { timers, listeners } = liveCounts();
  const [heapMiB, texturesMiB] = [heapBytes(), resources.memoryBytes].map(
    (bytes) => bytes / 2 ** 20,
  );
  return { heapMiB, nodes: count(stage), timers, listeners, texturesMiB };
}

publishSettings();
installChannel();
LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName: ACCOUNT });
PrivacyProtoCtrl.ins.isAgreed = true;
void Main.ins.start();
await playUntil(() => LoginViewCtrl.ins.loginResult);
tapText("开始探险");
await playUntil(() => !LoginViewCtrl.ins.isShowing);

const start = clock.elapsed;
await exploreUntil(start + 10 * MINUTE_MS);
const early = await measure();
await exploreUntil(clock.elapsed + 50 * MINUTE_MS);
const late = await measure();

console.log = log;
report("seconds for a point", (60 * 60) / points, "s", MOST_POINT_SECONDS);
for (const name of Object.keys(MOST_GROWTH) as (keyof typeof MOST_GROWTH)[]) {
  const told = `times its ${Math.round(early[name])} after ten minutes`;
  report(`${name} after the hour`, late[name] / early[name], told, MOST_GROWTH[name]);
}
