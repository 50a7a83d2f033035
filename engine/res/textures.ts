import { Rectangle, Texture } from "pixi.js";
import { inTurn } from "../host/turns";
import { restoreSheets, textSlots } from "../text/lettering";
import { Atlas, atlas, BYTES_PER_PIXEL, type Slot } from "./atlas";
import type { Still } from "./drawing";
import { track } from "./pending";
import { canRasterise, rasterise } from "./raster";
import { BORDER, type Strip } from "./strips";
import { discard } from "./svg/pen";

const MAX_SIDE = 4096 - 2 * BORDER; // what every phone's graphics card takes
const STEPS_PER_DOUBLING = 4; // sizes within a fifth of each other share their pixels
const MIN_SCALE = 1 / 8;
const SOFT_SHARE = 1 / 4;
/** Beyond it, what nobody shows makes way for new pictures: a screen has 100 MiB, texts included. */
const CROWDED_BYTES = 88 * 2 ** 20;
/** Between the tries to draw what is shown blank: its art may lie in a script for which there was no line. */
const RETRY_MS = 10_000;

/** Whoever shows a texture. */
export interface TextureUser {
  /** The texture has got its pixels, or the screen's density has changed. */
  refresh(): void;
  /** The texture has been replaced: its pixels lie on another page. */
  moved(): void;
}

/** The pixels of one picture at one resolution, shared by all who show it so. */
export class SharedTexture {
  readonly users = new Set<TextureUser>();
  texture: Texture;
  isDrawn = false;
  /** The first trim that found nobody showing it; 0 once it has been asked for again. */
  idleSince = 0;
  private readonly slot: Slot;
  /** Ends the painting that is under way. */
  private painting: AbortController | undefined;
  private drawing: Promise<void> | undefined;
  private retry: ReturnType<typeof setTimeout> | undefined;

  /** One that is made ahead is painted after all else, and `whenDrawn` waits for it once it is wanted. */
  constructor(
    readonly picture: Still,
    readonly resolution: number,
    private isAhead = false,
  ) {
    const [wide, high] = pixelsOf(picture, resolution);
    this.slot = atlas.take(wide + 2 * BORDER, high + 2 * BORDER);
    this.slot.moved = () => this.follow();
    this.texture = this.makeTexture();
    if (canRasterise()) this.draw();
    else this.isDrawn = true;
  }

  get bytes(): number {
    return this.slot.width * this.slot.height * BYTES_PER_PIXEL;
  }

  destroy(): void {
    clearTimeout(this.retry);
    this.painting?.abort();
    this.texture.destroy();
    atlas.free(this.slot);
  }

  /** Makes its pixels, from the first strip on even if some have been sent. */
  draw(): void {
    this.drawing = this.begin();
    if (!this.isAhead) void track(this.drawing);
  }

  /** Somebody has come to show it. */
  want(): void {
    if (this.isAhead && this.drawing && !this.isDrawn) void track(this.drawing);
    this.isAhead = false;
  }

  whenPainted(): Promise<void> | undefined {
    return this.drawing;
  }

  private begin(): Promise<void> {
    clearTimeout(this.retry);
    this.painting?.abort();
    this.painting = new AbortController();
    return this.paint(this.painting.signal);
  }

  private makeTexture(): Texture {
    const { page, x, y, width: wide, height: high } = this.slot;
    const [, , width, height] = this.picture.box;
    return new Texture({
      source: page,
      frame: new Rectangle(x + BORDER, y + BORDER, wide - 2 * BORDER, high - 2 * BORDER),
      orig: new Rectangle(0, 0, width, height),
    });
  }

  private follow(): void {
    const old = this.texture;
    this.texture = this.makeTexture();
    for (const user of this.users) user.moved();
    old.destroy();
  }

  private async paint(signal: AbortSignal): Promise<void> {
    const { slot, picture } = this;
    const { width, height } = this.texture.frame;
    const rank = this.isAhead ? "last" : undefined;
    const uploads: Promise<void>[] = [];
    const take = (strip: Strip) => {
      // The graphics card gives a page its memory with the first strip.
      if (uploads.length === 0) makeRoom();
      const upload = () => {
        if (!signal.aborted) atlas.upload(slot, strip);
        discard(strip.pixels);
      };
      uploads.push(inTurn("first", upload));
    };
    await rasterise(picture, width, height, signal, take, rank).catch((error: unknown) => {
      console.error(`The picture ${picture.key} cannot be drawn`, error);
      // Nobody waits for it any more.
      if (!signal.aborted) this.retry = setTimeout(() => void this.begin(), RETRY_MS);
      return rasterise(blank, width, height, signal, take);
    });
    await Promise.all(uploads);
    if (signal.aborted) return;
    this.painting = undefined;
    if (this.isDrawn) atlas.changes++;
    this.isDrawn = true;
    for (const user of Array.from(this.users)) user.refresh();
  }
}

const blank: Still = {
  key: "",
  box: [0, 0, 1, 1],
  svg: () => '<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>',
};

const byKey = new Map<string, SharedTexture[]>();
let density = 1;
let trims = 0;
/** What the pages took when they were last found crowded and compacted. */
let compactBytes = 0;

/** Every texture of the game, by the key of its picture. */
export const textures = {
  /** The memory that they and all texts take on the graphics card. */
  get bytes(): number {
    return atlas.bytes;
  },

  get all(): SharedTexture[] {
    return [...byKey.values()].flat();
  },

  /** Pixels of the screen for one design pixel. What is shown is drawn again when it changes. */
  get density(): number {
    return density;
  },
  set density(value: number) {
    if (value === density) return;
    density = value;
    for (const user of this.all.flatMap(({ users }) => [...users])) user.refresh();
  },

  /** The memory that these textures and all texts would take on a screen of another density. */
  shownBytesAt(otherDensity: number, shown: readonly SharedTexture[]): number {
    const ratio = otherDensity / density;
    const trial = new Atlas();
    for (const { picture, resolution } of shown) {
      const [wide, high] = pixelsOf(picture, Math.min(resolution * ratio, finestFor(picture)));
      trial.take(wide + 2 * BORDER, high + 2 * BORDER);
    }
    for (const { width, height } of textSlots())
      trial.take(Math.ceil(width * ratio), Math.ceil(height * ratio));
    if (trial.bytes > CROWDED_BYTES) trial.compact();
    return trial.bytes;
  },

  /** The texture that suits a picture shown at a scale, if there is one already. */
  find(picture: Still, scale: number): SharedTexture | undefined {
    const found = look(picture, resolutionFor(picture, scale));
    found?.want();
    return found;
  },

  /** The same, made if need be. */
  get(picture: Still, scale: number): SharedTexture {
    return this.find(picture, scale) ?? make(picture, resolutionFor(picture, scale));
  },

  /** What a picture takes up that is shown at a scale. */
  bytesFor(picture: Still, scale: number): number {
    const [wide, high] = pixelsOf(picture, resolutionFor(picture, scale));
    return wide * high * BYTES_PER_PIXEL;
  },

  /** Has it painted, after all else, for whoever may show it later. */
  async paintAhead(picture: Still, scale: number): Promise<void> {
    const resolution = resolutionFor(picture, scale);
    await (look(picture, resolution) ?? make(picture, resolution, true)).whenPainted();
  },

  /** After the graphics card has lost its memory: what is shown is painted again, the rest goes. */
  restore(): void {
    this.trim(0);
    for (const texture of this.all) texture.draw();
    restoreSheets();
  },

  /** Frees those textures of a picture that nobody shows. */
  release(key: string): void {
    byKey.get(key)?.filter(isIdle).forEach(free);
  },

  /** Frees the textures that nobody shows, but for as many of the latest as fit into `spareBytes`. */
  trim(spareBytes: number): void {
    const idle = this.all.filter(isIdle);
    trims++;
    for (const texture of idle) texture.idleSince ||= trims;
    // Of one screen's pictures the small ones are those that other screens share.
    idle.sort((a, b) => b.idleSince - a.idleSince || a.bytes - b.bytes);
    for (const texture of idle) {
      if (texture.bytes <= spareBytes) spareBytes -= texture.bytes;
      else free(texture);
    }
    atlas.compact();
  },
};

const isIdle = ({ users }: SharedTexture): boolean => users.size === 0;

function look(picture: Still, wanted: number): SharedTexture | undefined {
  const found = byKey.get(picture.key)?.find(({ resolution }) => resolution === wanted);
  if (found) found.idleSince = 0;
  return found;
}

function make(picture: Still, resolution: number, isAhead?: boolean): SharedTexture {
  const made = new SharedTexture(picture, resolution, isAhead);
  byKey.set(picture.key, [...(byKey.get(picture.key) ?? []), made]);
  return made;
}

/**
 * Frees what nobody shows, the longest unused first, for as long as there is too much. If that is
 * not enough, what is shown moves together: once for each time that the pages have grown.
 */
function makeRoom(): void {
  const isCrowded = () => atlas.bytes > CROWDED_BYTES;
  if (!isCrowded()) {
    compactBytes = 0;
    return;
  }
  const age = ({ idleSince }: SharedTexture) => idleSince || Infinity;
  const idle = textures.all.filter(isIdle);
  idle.sort((a, b) => (age(a) === age(b) ? b.bytes - a.bytes : age(a) - age(b)));
  for (const texture of idle) if (isCrowded()) free(texture);
  if (!isCrowded() || atlas.bytes <= compactBytes) return;
  atlas.compact();
  compactBytes = atlas.bytes;
}

function free(texture: SharedTexture): void {
  const { key } = texture.picture;
  const kept = byKey.get(key)!.filter((other) => other !== texture);
  if (kept.length > 0) byKey.set(key, kept);
  else byKey.delete(key);
  texture.destroy();
}

const pixelsOf = ({ box }: Still, resolution: number): number[] =>
  [box[2], box[3]].map((side) => Math.max(1, Math.round(side * resolution)));

function resolutionFor(picture: Still, scale: number): number {
  if ("crop" in picture) return finestFor(picture);
  const steps = Math.ceil(Math.log2(Math.max(scale, MIN_SCALE)) * STEPS_PER_DOUBLING - 0.1);
  const sharp = 2 ** (steps / STEPS_PER_DOUBLING) * density;
  return Math.min(picture.soft ? sharp * SOFT_SHARE : sharp, finestFor(picture));
}

function finestFor(picture: Still): number {
  const most = MAX_SIDE / Math.max(picture.box[2], picture.box[3]);
  if ("crop" in picture) return Math.min(picture.crop[2] / picture.box[2], most);
  return Math.min(picture.soft ? most * SOFT_SHARE : most, picture.finest ?? Infinity);
}
