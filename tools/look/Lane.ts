import { setTimeout as sleep } from "node:timers/promises";
import { createCanvas, loadImage } from "@napi-rs/canvas";
import type { Browser, CDPSession, Page, Request } from "playwright-core";

const UNITS_PER_CSS_PIXEL = 3;
/** Only against hanging: drawing in software on a busy machine is slow. */
const PATIENCE_MS = 600_000;
/** A work with an error in its console has failed, and often waits for what will not come. */
const PATIENCE_AFTER_FAULT_MS = 15_000;

/** What a page that has been left still waits for has come by then, or the next work gets a new page. */
const REST_MS = 10_000;

/** What a browser says in the page's name when the machine has no sound device, or a slow one. */
const LOST_SOUND = /^The AudioContext encountered an error from the audio device/;

/** A packed picture that is larger shows something, and need not be unpacked. */
const MOST_BLANK_BYTES = 50_000;

/** In CSS pixels. */
const NOTCH = { top: 44, bottom: 32 };

/** A screen in design units, and the pixels of its picture for one unit. */
export interface Screen {
  width: number;
  height: number;
  scale: number;
  hasNotch?: boolean;
  /** Each work begins at this date, in a world of its own, and chance draws the same for it. */
  startsAt?: number;
}

/** The game's pages beside a game server. */
export interface World {
  address: string;
  /** Puts a new one in its place, at the same address. */
  renew(startsAt?: number): Promise<void>;
  close(): Promise<void>;
}

export type OpenWorld = () => Promise<World>;

export interface Work {
  /** Of one kind of world a lane opens one, for work after work. */
  openWorld: OpenWorld;
  /** It moves the clock of its world, and so needs a new one. */
  movesClock?: boolean;
  /** The page at which it begins. */
  page: string;
  /** It can follow another work at that page, on what this has left. */
  sharesPage: boolean;
  run(page: Page): Promise<Outcome | void>;
  /** Parts the page that the last work has left from its world. */
  leave?(page: Page): Promise<void>;
}

export interface Outcome {
  /** The frames that were filmed: a PNG, in Base64. */
  strip?: string;
  /** The page is of no use to the next work. */
  isSpoilt?: boolean;
  /** What the textures that it ended with take on a phone. */
  textureMiB?: number;
}

interface Seen {
  shot?: Buffer;
  strip?: Buffer;
  textureMiB?: number;
  faults: Set<string>;
}

/** Drawings that a scene of this run has held against the browser's own painting. */
const comparedDrawings = new Set<string>();

type OpenPage = Page & { session: CDPSession };

/**
 * Runs first in every page. In software a shader reads each texture that it can choose from, for
 * every pixel; and each line in the console passes through three processes to be thrown away.
 */
function spareWork(): void {
  const { getParameter } = WebGL2RenderingContext.prototype;
  WebGL2RenderingContext.prototype.getParameter = function (name) {
    return name === this.MAX_TEXTURE_IMAGE_UNITS ? 2 : getParameter.call(this, name);
  };
  console.log = console.info = console.debug = () => {};
}

/** Runs in the page: what follows is the same each time, for the scene's frame goes by `isSteady` too. */
function beginAt(date: number): void {
  const begun = performance.now();
  Date.now = () => Math.floor(date + performance.now() - begun);
  let state = 1;
  Math.random = () => (state = (state * 48271) % 0x7fffffff) / 0x7fffffff;
  let names = 0;
  crypto.randomUUID = () => `${String(++names).padStart(8, "0")}-0000-4000-8000-000000000000`;
  Object.assign(globalThis, { isSteady: true });
}

/** A phone that does one work after the other, and keeps its page for as long as it can. */
export class Lane {
  private kept: OpenPage | undefined;
  private world: (World & { open: OpenWorld; isMoved?: boolean }) | undefined;
  private faults = new Set<string>();
  private claimed: string[] = [];
  /** What the page has asked for and not received. */
  private readonly awaited = new Set<Request>();

  constructor(
    private readonly browser: Browser,
    private readonly screen: Screen,
  ) {}

  /**
   * Gives the picture of how the work ended, and what went wrong on the way: a failure of the work,
   * every error in the console, a picture with nothing on it.
   */
  async watch(work: Work): Promise<Seen> {
    if (!work.sharesPage) await this.closePage();
    await this.leavePage(work);
    const address = (await this.worldFor(work)).address + work.page;
    const faults = (this.faults = new Set<string>());
    this.claimed = [];
    const note = (error: unknown) => void faults.add(String(error));
    const page = (this.kept ??= await this.newPage());
    // Closing the page ends whatever still waits on it.
    const watchdog = setTimeout(() => void page.close(), PATIENCE_MS);
    const { startsAt } = this.screen;
    if (page.url() !== address) await page.goto(address).catch(note);
    else if (startsAt) await page.evaluate(beginAt, startsAt);
    const outcome = await Promise.race([work.run(page).catch(note), wellAfterFault(faults)]);
    const { strip, isSpoilt, textureMiB } = outcome ?? {};
    const shot = await photograph(page).catch(note);
    if (shot && (await isBlank(shot))) note("the picture is of one colour");
    clearTimeout(watchdog);
    // A fault may be that of a drawing, which the next try must find again.
    if (faults.size > 0) for (const key of this.claimed) comparedDrawings.delete(key);
    if (!work.sharesPage || isSpoilt || faults.size > 0) await this.closePage();
    return { shot, strip: strip ? Buffer.from(strip, "base64") : undefined, textureMiB, faults };
  }

  async close(): Promise<void> {
    await this.closePage();
    await this.world?.close();
  }

  private async closePage(): Promise<void> {
    await this.kept?.close();
    this.kept = undefined;
    this.awaited.clear();
  }

  /** The last work ends, with whatever goes on once its scripts have come: in the next it would show there. */
  private async leavePage({ leave }: Work): Promise<void> {
    const page = this.kept;
    if (!page || !leave) return;
    try {
      await leave(page);
      for (const end = Date.now() + REST_MS; this.awaited.size > 0; await sleep(10))
        if (Date.now() > end) throw new Error("the page does not come to rest");
    } catch {
      await this.closePage();
    }
  }

  private async worldFor({ openWorld, movesClock }: Work): Promise<World> {
    let { world } = this;
    const { startsAt } = this.screen;
    if (world?.open !== openWorld) {
      await world?.close();
      world = Object.assign(await openWorld(), { open: openWorld });
    } else if (!startsAt && (world.isMoved || movesClock)) {
      await world.renew();
    }
    if (startsAt) await world.renew(startsAt);
    world.isMoved = movesClock;
    return (this.world = world);
  }

  private async newPage(): Promise<OpenPage> {
    const { width, height, scale, startsAt } = this.screen;
    const viewport = {
      width: Math.round(width / UNITS_PER_CSS_PIXEL),
      height: Math.round(height / UNITS_PER_CSS_PIXEL),
    };
    const deviceScaleFactor = UNITS_PER_CSS_PIXEL * scale;
    const page = await this.browser.newPage({ viewport, deviceScaleFactor, hasTouch: true });
    await page.addInitScript(spareWork);
    if (startsAt) await page.addInitScript(beginAt, startsAt);
    const session = await page.context().newCDPSession(page);
    // Else this session's photographs have one pixel for one of CSS.
    const metrics = { ...viewport, deviceScaleFactor, mobile: false };
    await session.send("Emulation.setDeviceMetricsOverride", metrics);
    if (this.screen.hasNotch)
      await session.send("Emulation.setSafeAreaInsetsOverride", { insets: NOTCH });
    page.on("request", (request) => this.awaited.add(request));
    page.on("requestfinished", (request) => this.awaited.delete(request));
    page.on("requestfailed", (request) => this.awaited.delete(request));
    page.on("pageerror", (error) => this.faults.add(error.stack ?? String(error)));
    page.on("console", (line) => {
      if (line.type() === "error" && !LOST_SOUND.test(line.text()))
        this.faults.add(`${line.text()} (${line.location().url})`);
    });
    await page.exposeFunction("claimDrawings", (keys: string[]) => {
      const due = keys.filter((key) => !comparedDrawings.has(key));
      for (const key of due) comparedDrawings.add(key);
      this.claimed.push(...due);
      return due;
    });
    page.setDefaultTimeout(0);
    return Object.assign(page, { session });
  }
}

/** Packs the picture loosely, in a fraction of the time that Playwright's own takes. */
async function photograph(page: OpenPage): Promise<Buffer> {
  const { data } = await page.session.send("Page.captureScreenshot", {
    clip: { x: 0, y: 0, ...page.viewportSize()!, scale: 1 },
    optimizeForSpeed: true,
  });
  return Buffer.from(data, "base64");
}

async function wellAfterFault(faults: Set<string>): Promise<void> {
  for (let waited = 0; waited < PATIENCE_MS && faults.size === 0; waited += 1000) await sleep(1000);
  await sleep(PATIENCE_AFTER_FAULT_MS);
}

async function isBlank(shot: Buffer): Promise<boolean> {
  if (shot.length > MOST_BLANK_BYTES) return false;
  const picture = await loadImage(shot);
  const pen = createCanvas(picture.width, picture.height).getContext("2d");
  pen.drawImage(picture, 0, 0);
  const pixels = new Uint32Array(pen.getImageData(0, 0, picture.width, picture.height).data.buffer);
  return pixels.every((pixel) => pixel === pixels[0]);
}
