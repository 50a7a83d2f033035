/** Floating notices, red dots, the opening of a function and flying icons. */
import { grid, stack, tapText, uiRoot } from "../../engine";
import { entrance, reddot } from "../res/ui/VQCommon";
import { changePlayer, inGame, play, spoilPage, stopAfter, until } from "./scene";

/**
 * Imported at the call, so the effect's module is loaded only once a script runs; a second call,
 * as in `functionOpenLongText`, gets the same module from the cache.
 */
const floats = async () => (await import("../src/module/floatText/FloatEffect")).FloatEffect;

/** A scene that stops `ms` after its script, however slow the machine's frames are. */
const stopped = (ms: number, script: () => Promise<unknown>) =>
  inGame(async () => {
    // If the script rejects, the stop is not reached and the rejection goes on to `inGame`.
    await script();
    await stopAfter(ms);
  });

/**
 * The four calls follow each other with no wait between, so the notices share the screen. The
 * first two are short, and the last two are sentences long enough to test the width.
 */
export const floatTexts = stopped(500, async () => {
  const { upItems } = await floats();
  upItems("体力不足");
  upItems("战力 +1280", "#9BF0B4");
  upItems("把全村的晚饭讨回来，就能歇脚了。先别急，路还长。");
  upItems("这一句很长很长，长得一行放不下，小黄读到一半就去追自己的尾巴了，只好折成两行。");
});

/**
 * The third argument counts up within each group, from 0 to 3 and then from 0 to 2, while the
 * fourth stays 2.
 */
export const floatGains = stopped(1100, async () => {
  const { upItems2, upItems3 } = await floats();
  upItems2("MONEY", 128_600, 0, 2);
  upItems2(201, 3, 1, 2);
  upItems2(403150, 1, 2, 2);
  // There is no id here from which a picture or a name could be looked up, so both are handed
  // over.
  upItems2(null, 40, 3, 2, { icon: "dynamic/sign/star.png", name: "积分" });
  // The three calls below share this one object, so `upItems3` must leave it unchanged if they are
  // to agree on the place.
  const pos = { x: 760, y: 1300 };
  upItems3("MONEY", 320, 0, 2, { pos });
  upItems3("GOLD", 12, 1, 2, { pos, isCrit: true });
  upItems3(201, 1, 2, 2, { pos });
});

export const reddots = inGame(async () => {
  const { dim, screen } = await import("../res/ui/VQCommon");
  // Lays a dot over a medal that looks the same each time, so that only `count` and `type` make
  // the difference between the five.
  const badge = (caption: string, count: number, type: number) =>
    stack({
      medal: entrance(caption, "mail"),
      badge: reddot().setup((dot) => {
        dot.reddotCountChanged({ count });
        dot.setType(null, type);
      }),
    });
  const badges = {
    dot: badge("红点", 1, 0),
    few: badge("数字", 7, 1),
    many: badge("很多", 120, 1),
    arrow: badge("可提升", 1, 5),
    green: badge("绿点", 1, 6),
  };
  // Five columns hold the five badges in one row; a sixth badge would begin a second row.
  const shelf = grid({ columns: 5, gap: 64, centerX: 0, centerY: 0 }, badges);
  uiRoot.addChild(screen({ mask: dim(), shelf }).create()).sortingOrder = 10;
});

/** The player rises to a new title while he plays. */
export const VQFunctionOpenView = inGame(async () => {
  // The level is raised inside the running game and not given as a start option, because the
  // opening has to come from the change itself.
  await changePlayer({ cLv: 11 });
  const { VQFunctionOpenMgr } = await import("../src/module/VQFunctionOpen/VQFunctionOpenMgr");
  // The executor may not exist yet, or may be one that has ended, so both are ruled out before the
  // title is waited for.
  await until(() => VQFunctionOpenMgr.ins.executor && !VQFunctionOpenMgr.ins.executor.isCompleted);
  await until("新功能开启");
  await play(800);
});

export const functionOpenWithoutReward = inGame(async () => {
  const { VQFunctionOpenMgr } = await import("../src/module/VQFunctionOpen/VQFunctionOpenMgr");
  // Asks for the opening by its id, so no change of level is needed.
  VQFunctionOpenMgr.ins.showOpening(155);
  await until("新功能开启");
  await play(800);
});

export const functionOpenLongText = stopped(400, async () => {
  const { VQFunctionOpenMgr } = await import("../src/module/VQFunctionOpen/VQFunctionOpenMgr");
  const { VQFunctionOpenTbl } = await import("../src/tbl");
  // The row below is overwritten in place in a table that outlives the scene. The page is marked
  // first, so the mark stands even if a later wait fails.
  spoilPage();
  Object.assign(VQFunctionOpenTbl.getCfg(301) ?? {}, {
    descr: "别处来的高手，口音不同，拳头一样。赢了有人请吃饭，输了也有，只是菜少一点。",
  });
  VQFunctionOpenMgr.ins.showOpening(301);
  await until("新功能开启");
  await play(800);
  // Raised only after the page has played, so that the notice is seen over the long text.
  (await floats()).upItems("纸上也要看得清");
});

export const functionFlight = stopped(600, async () => {
  const { VQFunctionOpenMgr } = await import("../src/module/VQFunctionOpen/VQFunctionOpenMgr");
  VQFunctionOpenMgr.ins.showOpening(331);
  await until("新功能开启");
  await play(900);
  // The tap is the last step, so the 600 ms run from here and the scene stops while its effect is
  // still under way.
  tapText("知道了");
});

export const sparkTrail = stopped(300, async () => {
  const { VQParticlesFly2Comp } = await import("../src/module/VQFly/VQParticlesFly2Comp");
  VQParticlesFly2Comp.playParticles(200, 1500, 880, 640, uiRoot);
});

export const flyingItems = stopped(560, async () => {
  const { VQFlyMgr } = await import("../src/module/VQFly/VQFlyMgr");
  // The ids become two entries, `{ id: 201, num: 9 }` and `{ id: 501, num: 9 }`.
  VQFlyMgr.inst.flyItemIcon({ itemArr: [201, 501].map((id) => ({ id, num: 9 })) });
});
