import {
  extensions,
  ExtensionType,
  TextureSource,
  type GLTextureUploader,
  type WebGLRenderer,
} from "pixi.js";
import type { Strip } from "./strips";

const PAGE_SIDE = 1024; // 4 MiB: small enough to fall empty, and sixteen of them draw as one batch
const MAX_SHARED_AREA = (PAGE_SIDE * PAGE_SIDE) / 6;
const MOST_FILLED = 0.85; // shelves always leave gaps: beyond it there is no use in trying
const SHELF_STEP = 16; // pictures of nearly the same height share a shelf
export const BYTES_PER_PIXEL = 4;
const PAGE_BYTES = PAGE_SIDE * PAGE_SIDE * BYTES_PER_PIXEL;

/** A rectangle of a page that belongs to one picture. */
export interface Slot {
  page: Page;
  x: number;
  y: number;
  width: number;
  height: number;
  /** Called when its pixels have come to lie on another page. */
  moved?: () => void;
}

interface Shelf {
  y: number;
  height: number;
  /** From left to right. */
  slots: Slot[];
}

/** One texture of the graphics card, filled shelf by shelf. */
export class Page extends TextureSource {
  override uploadMethodId = "atlas";
  readonly shelves: Shelf[] = [];
  /** What is being sent to the graphics card, and where on the page it belongs. */
  patch: (Strip & { x: number }) | undefined = undefined;
  /** What is being copied from the bound framebuffer: the old place and the new one. */
  transfer: [from: Slot, to: Slot] | undefined = undefined;

  constructor(width: number, height: number) {
    super({ width, height, alphaMode: "premultiply-alpha-on-upload", autoGarbageCollect: false });
  }

  get bytes(): number {
    return this.pixelWidth * this.pixelHeight * BYTES_PER_PIXEL;
  }

  get slots(): Slot[] {
    return this.shelves.flatMap(({ slots }) => slots);
  }

  take(width: number, height: number): Slot | undefined {
    const step = Math.min(Math.ceil(height / SHELF_STEP) * SHELF_STEP, this.pixelHeight);
    if (height > step || width > this.pixelWidth) return undefined;
    for (const shelf of this.shelves) {
      if (shelf.height < step) continue;
      if (shelf.slots.length === 0) this.cut(shelf, step);
      const slot = shelf.height <= step * 1.5 && this.takeFrom(shelf, width, height);
      if (slot) return slot;
    }
    const last = this.shelves.at(-1);
    const y = last ? last.y + last.height : 0;
    if (y + step > this.pixelHeight) return undefined;
    const shelf = { y, height: step, slots: [] };
    this.shelves.push(shelf);
    return this.takeFrom(shelf, width, height);
  }

  free(slot: Slot): void {
    const { shelves } = this;
    const at = shelves.findIndex(({ y }) => y === slot.y);
    const { slots } = shelves[at];
    slots.splice(slots.indexOf(slot), 1);
    if (slots.length > 0) return;
    // Empty neighbours become one shelf, so that a higher picture finds room again.
    if (shelves[at + 1]?.slots.length === 0) this.join(at);
    if (shelves[at - 1]?.slots.length === 0) this.join(at - 1);
    if (shelves.at(-1)?.slots.length === 0) shelves.pop();
  }

  /** Gives a slot of another page the place of one that has been taken for it. */
  adopt(slot: Slot, place: Slot): void {
    const { slots } = this.shelves.find(({ y }) => y === place.y)!;
    slots[slots.indexOf(place)] = slot;
    Object.assign(slot, { page: this, x: place.x, y: place.y });
  }

  /**
   * Gives the memory back at once. A batch whose texts have moved to another page may bind this one
   * again before it is built anew, so the page stays usable until PixiJS collects it.
   */
  retire(): void {
    this.unload();
    this.resize(1, 1);
    this.autoGarbageCollect = true;
  }

  /** Leaves an empty shelf so high, and makes the rest of it another. */
  private cut(shelf: Shelf, height: number): void {
    const rest = shelf.height - height;
    if (rest === 0) return;
    shelf.height = height;
    this.shelves.splice(this.shelves.indexOf(shelf) + 1, 0, {
      y: shelf.y + height,
      height: rest,
      slots: [],
    });
  }

  private join(at: number): void {
    const [next] = this.shelves.splice(at + 1, 1);
    this.shelves[at].height += next.height;
  }

  private takeFrom({ y, slots }: Shelf, width: number, height: number): Slot | undefined {
    let x = 0;
    for (let at = 0; at <= slots.length; at++) {
      const next: Slot | undefined = slots[at];
      if ((next?.x ?? this.pixelWidth) - x >= width) {
        const slot = { page: this, x, y, width, height };
        slots.splice(at, 0, slot);
        return slot;
      }
      if (next) x = next.x + next.width;
    }
    return undefined;
  }
}

/** Sends only the patch, where PixiJS would send the whole page. */
const uploader: GLTextureUploader = {
  id: "atlas",
  upload(source, texture, gl) {
    const { pixelWidth: width, pixelHeight: height, patch, transfer } = source as Page;
    const { target, internalFormat, format, type } = texture;
    if (texture.width !== width || texture.height !== height) {
      gl.texImage2D(target, 0, internalFormat, width, height, 0, format, type, null);
      Object.assign(texture, { width, height });
    }
    if (patch?.part) {
      const { x, y, pixels, part } = patch;
      gl.texSubImage2D(target, 0, x, y, part.width, part.height, format, type, pixels);
    } else if (patch) gl.texSubImage2D(target, 0, patch.x, patch.y, format, type, patch.pixels);
    if (transfer) {
      const [from, to] = transfer;
      gl.copyTexSubImage2D(target, 0, to.x, to.y, from.x, from.y, from.width, from.height);
    }
  },
};

// A renderer reads its uploaders when it is made, so this cannot wait for the first picture.
extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: uploader.id },
  ...uploader,
});

/** Hands out room on shared pages; a large picture gets a page of its own. */
export class Atlas {
  /** How often pixels that may be on the screen have changed, or moved to another page. */
  changes = 0;
  private readonly pages = new Set<Page>();
  private renderer: WebGLRenderer | undefined;

  get bytes(): number {
    let sum = 0;
    for (const page of this.pages) sum += page.bytes;
    return sum;
  }

  /** An old phone's graphics card takes pixels only as a whole. */
  get takesParts(): boolean {
    return this.renderer?.context.webGLVersion === 2;
  }

  take(width: number, height: number): Slot {
    if (!(width > 0 && height > 0)) throw new RangeError(`no picture is ${width} by ${height}`);
    const isShared = width * height <= MAX_SHARED_AREA && Math.max(width, height) <= PAGE_SIDE;
    const slot = isShared && takeFromOne(this.pages, width, height);
    if (slot) return slot;
    const page = isShared ? new Page(PAGE_SIDE, PAGE_SIDE) : new Page(width, height);
    this.pages.add(page);
    return page.take(width, height)!;
  }

  /** Empties the pages that others have room for: what many screens leave behind lies scattered. */
  compact(): void {
    const pages = [...this.pages].filter(({ bytes }) => bytes === PAGE_BYTES);
    const areas = new Map(pages.map((page) => [page, areaOf(page.slots)]));
    const used = pages.reduce((sum, page) => sum + areas.get(page)!, 0);
    pages.sort((a, b) => areas.get(b)! - areas.get(a)!);
    for (let sparsest = pages.pop(); sparsest; sparsest = pages.pop()) {
      if (used > pages.length * PAGE_SIDE ** 2 * MOST_FILLED) return;
      if (this.moveOut([sparsest], pages)) continue;
      // Their gaps are too small for some of it: together with the next it may need one page in place of two.
      const next = pages.pop();
      const empty = new Page(PAGE_SIDE, PAGE_SIDE);
      if (!next || !this.moveOut([sparsest, next], [...pages, empty])) return;
      if (empty.shelves.length === 0) continue;
      this.pages.add(empty);
      pages.unshift(empty);
    }
  }

  /** Gives the pages the graphics card that they are to lie on. */
  attach(renderer: WebGLRenderer): void {
    this.renderer = renderer;
  }

  /** Sends a strip at once, not with the next frame. The graphics card keeps the only copy. */
  upload({ page, x, y }: Slot, strip: Strip): void {
    this.renderer?.texture.initSource(page);
    page.patch = { ...strip, x, y: y + strip.y };
    page.update();
    page.patch = undefined;
  }

  free(slot: Slot): void {
    const { page } = slot;
    page.free(slot);
    if (page.shelves.length > 0) return;
    this.pages.delete(page);
    page.retire();
  }

  /** All of these pages or nothing. */
  private moveOut(leaving: readonly Page[], others: readonly Page[]): boolean {
    const slots = leaving.flatMap((page) => page.slots).sort((a, b) => b.height - a.height);
    const places = new Map<Slot, Slot>();
    for (const slot of slots) {
      const place = takeFromOne(others, slot.width, slot.height);
      if (!place) {
        for (const taken of places.values()) taken.page.free(taken);
        return false;
      }
      places.set(slot, place);
    }
    this.changes++;
    for (const page of leaving) {
      if (this.renderer) copy(this.renderer, page, places);
      this.pages.delete(page);
    }
    for (const [slot, place] of places) {
      place.page.adopt(slot, place);
      slot.moved?.();
    }
    for (const page of leaving) {
      page.shelves.length = 0;
      page.retire();
    }
    return true;
  }
}

const areaOf = (slots: readonly Slot[]): number =>
  slots.reduce((sum, { width, height }) => sum + width * height, 0);

function takeFromOne(pages: Iterable<Page>, width: number, height: number): Slot | undefined {
  for (const page of pages) {
    const slot = page.take(width, height);
    if (slot) return slot;
  }
  return undefined;
}

/** On the graphics card, all that lies on a page to its new places. */
function copy({ gl, texture, renderTarget }: WebGLRenderer, from: Page, places: Map<Slot, Slot>) {
  const { adaptor } = renderTarget;
  const source = texture.getGlSource(from).texture;
  const buffer = gl.createFramebuffer();
  adaptor.bindFramebuffer(buffer);
  gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, source, 0);
  for (const slot of from.slots) {
    const place = places.get(slot)!;
    const { page } = place;
    texture.initSource(page);
    page.transfer = [slot, place];
    page.update();
    page.transfer = undefined;
  }
  adaptor.bindFramebuffer(null);
  gl.deleteFramebuffer(buffer);
}

export const atlas = new Atlas();
