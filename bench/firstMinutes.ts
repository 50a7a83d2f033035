/**
 * A new player's first minutes, with a fight, and a seasoned one's bag, in a browser that Playwright does
 * not drive: the production build, by real taps, with pictures.
 */
import { mkdir, rm } from "node:fs/promises";
import { setTimeout as wait } from "node:timers/promises";
import type { Sight } from "../client/look/frame/finger";
import { LocalEnum } from "../client/src/utils/LocalUtil";
import { setUpPlayer } from "../server/features/development";
import { serveBuiltPage } from "./builtPage";
import { report } from "./report";

const FINGER = "look/frame/finger";
/** A fight drawn in software on a busy machine takes a minute. */
const PATIENCE_MS = 240_000;
const LOOK_EVERY_MS = 300;
const SETTLE_MS = 2000;
const NAME = "阿满";
const SEASONED = "seasoned";

/** What the players' browsers are asked to do. */
export interface Engine {
  goto(url: string): Promise<unknown>;
  /** The body of a function, whose promise is waited for. */
  run(script: string): Promise<unknown>;
  tap(x: number, y: number): Promise<unknown>;
  /** Writes it in place of what the field has. */
  type(text: string): Promise<void>;
  picture(file: string): Promise<void>;
  close(): Promise<void>;
}

/** The game warns of each field that is written in. */
const TYPING = /^on(Focus|Blur) /;

/** Before any other script of the page. */
const LISTEN = `<script>
  window.faults = [];
  const note = (what) => faults.push(String(what?.stack ? what + "\\n" + what.stack : what));
  addEventListener("error", ({ error, message, target }) => note(error ?? message ?? target.src), true);
  addEventListener("unhandledrejection", ({ reason }) => note(reason));
  for (const level of ["error", "warn"]) {
    const say = console[level];
    console[level] = (...what) => (note(what.join(" ")), say.apply(console, what));
  }
</script>`;

/** At the end `goOn` can show more of the game, for which the build has `extras`. */
export async function playFirstMinutes(
  engine: Engine,
  out: string,
  extras: readonly string[] = [],
  goOn?: (picture: (name: string) => Promise<void>) => Promise<void>,
): Promise<void> {
  const site = await serveBuiltPage([`${FINGER}.ts`, ...extras]);
  const page = String(site.files.get("index.html"));
  site.files.set("index.html", page.replace("<head>", `<head>${LISTEN}`));
  await rm(out, { recursive: true, force: true });
  await mkdir(out, { recursive: true });
  const finger = (call: string) =>
    engine.run(`return import("/${FINGER}.js").then((finger) => finger.${call})`);
  let pictures = 0;
  const picture = (name = "") =>
    engine.picture(`${out}/${`${String(++pictures).padStart(3, "0")} ${name}`.trim()}.png`);

  /** Goes where the guide and the stories lead, until such a text can be tapped. */
  const tap = async (pattern: string) => {
    let last = "";
    for (const end = performance.now() + PATIENCE_MS; performance.now() < end;) {
      const { wanted, next } = (await finger(`look(${JSON.stringify(pattern)})`)) as Sight;
      const place = wanted ?? next;
      const standsStill = last === String(place);
      last = String(place);
      if (standsStill) await picture();
      if (standsStill && place) await engine.tap(...place);
      if (standsStill && wanted) return;
      await wait(LOOK_EVERY_MS);
    }
    throw new Error(`"${pattern}" never came; on screen: ${String(await finger("texts()"))}`);
  };

  const faults: string[] = [];
  /** A new page begins a new list. */
  const noteFaults = async () => {
    const lines = (await engine.run("return faults")) as string[];
    faults.push(...lines.filter((line) => !TYPING.test(line)));
  };

  try {
    await engine.goto(site.address);
    for (const text of ["登录", "开始探险", "同意", "探宝人\\d+"]) await tap(text);
    await engine.type(NAME);
    for (const text of ["进入游戏", "领取", "菜单"]) await tap(text);
    await wait(SETTLE_MS);
    await picture();
    await noteFaults();
    // The camp, where the bag lies, opens in a later chapter.
    setUpPlayer(site.game, { account: SEASONED, sample: "seasoned" });
    const remembered = [LocalEnum.voLoginDataNew, JSON.stringify({ userName: SEASONED })];
    await engine.run(`localStorage.setItem(...${JSON.stringify(remembered)})`);
    await engine.goto(site.address);
    for (const text of ["开始探险", "营地", "背包", "装备"]) await tap(text);
    await wait(SETTLE_MS);
    await goOn?.(picture);
  } finally {
    await picture();
    await noteFaults();
    await engine.close();
    await site.close();
  }
  report("faults in the console", faults.length, "", 0);
  for (const fault of faults) console.log(fault);
}
