/**
 * A new player's first minutes, with a fight, and a seasoned one's bag in WebKit, the engine of half
 * of all phones: the production build, by real taps, with pictures in out/webkit. Needs Debian's
 * webkit2gtk-driver and xvfb.
 */
import { mkdir, rm } from "node:fs/promises";
import { setTimeout as wait } from "node:timers/promises";
import type { Sight } from "../client/look/frame/finger";
import { LocalEnum } from "../client/src/utils/LocalUtil";
import { setUpPlayer } from "../server/features/development";
import { serveBuiltPage } from "./builtPage";
import { report } from "./report";
import { WebKit } from "./WebKit";

const OUT = "out/webkit";
const FINGER = "look/frame/finger";
const [WIDTH, HEIGHT] = [540, 1080];
/** A fight drawn in software on a busy machine takes a minute. */
const PATIENCE_MS = 240_000;
const LOOK_EVERY_MS = 300;
const SETTLE_MS = 2000;
const NAME = "阿满";
const SEASONED = "seasoned";

/** Before any other script of the page. */
const LISTEN = `<script>
  window.faults = [];
  const note = (what) => faults.push(String(what?.stack ? what + "\\n" + what.stack : what));
  addEventListener("error", ({ error, message, target }) => note(error ?? message ?? target.src), true);
  addEventListener("unhandledrejection", ({ reason }) => note(reason));
  for (const level of ["error", "warn"]) {
    const say = console[level];
    console[level] = (...what) => (what.forEach(note), say.apply(console, what));
  }
</script>`;

if (WebKit.missing) console.log(`  not played: apt install ${WebKit.missing}`);
else await play();

async function play(): Promise<void> {
  const site = await serveBuiltPage([`${FINGER}.ts`]);
  const page = String(site.files.get("index.html"));
  site.files.set("index.html", page.replace("<head>", `<head>${LISTEN}`));
  await rm(OUT, { recursive: true, force: true });
  await mkdir(OUT, { recursive: true });
  const webkit = await WebKit.open(WIDTH, HEIGHT);
  const finger = (call: string) =>
    webkit.run(`return import("/${FINGER}.js").then((finger) => finger.${call})`);
  let pictures = 0;
  const picture = () => webkit.picture(`${OUT}/${String(++pictures).padStart(3, "0")}.png`);

  /** Goes where the guide and the stories lead, until such a text can be tapped. */
  const tap = async (pattern: string) => {
    let last = "";
    for (const end = performance.now() + PATIENCE_MS; performance.now() < end;) {
      const { wanted, next } = (await finger(`look(${JSON.stringify(pattern)})`)) as Sight;
      const place = wanted ?? next;
      const standsStill = last === String(place);
      last = String(place);
      if (standsStill) await picture();
      if (standsStill && place) await webkit.tap(...place);
      if (standsStill && wanted) return;
      await wait(LOOK_EVERY_MS);
    }
    throw new Error(`"${pattern}" never came; on screen: ${String(await finger("texts()"))}`);
  };

  const faults: string[] = [];
  /** A new page begins a new list. */
  const noteFaults = async () => faults.push(...((await webkit.run("return faults")) as string[]));

  try {
    await webkit.goto(site.address);
    for (const text of ["登录", "开始探险", "同意", "探宝人\\d+"]) await tap(text);
    await webkit.type(NAME);
    for (const text of ["进入游戏", "领取", "菜单"]) await tap(text);
    await wait(SETTLE_MS);
    await picture();
    await noteFaults();
    // The camp, where the bag lies, opens in a later chapter.
    setUpPlayer(site.game, { account: SEASONED, sample: "seasoned" });
    const remembered = [LocalEnum.voLoginDataNew, JSON.stringify({ userName: SEASONED })];
    await webkit.run(`localStorage.setItem(...${JSON.stringify(remembered)})`);
    await webkit.goto(site.address);
    for (const text of ["开始探险", "营地", "背包", "装备"]) await tap(text);
    await wait(SETTLE_MS);
  } finally {
    await picture();
    await noteFaults();
    await webkit.close();
    await site.close();
  }
  report("faults in the console", faults.length, "", 0);
  for (const fault of faults) console.log(fault);
}
