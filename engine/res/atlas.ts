import { extensions, ExtensionType, TextureSource, type GLTextureUploader } from "pixi.js";

const PAGE_SIDE = 1024; // 4 MiB: small enough to fall empty, and sixteen of them draw as one batch
const MAX_SHARED_AREA = (PAGE_SIDE * PAGE_SIDE) / 6;
const SHELF_STEP = 16; // pictures of nearly the same height share a shelf
export const BYTES_PER_PIXEL = 4;

/** A rectangle of a page that belongs to one picture. */
export interface Slot {
  page: Page;
  x: number;
  y: number;
  width: number;
  height: number;
  /** Pixels on their way to the graphics card, which keeps the only copy afterwards. */
  pixels?: HTMLCanvasElement;
  /** Called when the graphics card has lost them. */
  onLost?: () => void;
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

  constructor(width: number, height: number) {
    super({ width, height, alphaMode: "premultiply-alpha-on-upload", autoGarbageCollect: false });
  }

  get bytes(): number {
    return this.pixelWidth * this.pixelHeight * BYTES_PER_PIXEL;
  }

  take(width: number, height: number): Slot | undefined {
    const step = Math.min(Math.ceil(height / SHELF_STEP) * SHELF_STEP, this.pixelHeight);
    if (height > step || width > this.pixelWidth) return undefined;
    for (const shelf of this.shelves) {
      const suits = shelf.height >= step && (shelf.height <= step * 1.5 || !shelf.slots.length);
      const slot = suits && this.takeFrom(shelf, width, height);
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
    const { slots } = this.shelves.find(({ y }) => y === slot.y)!;
    slots.splice(slots.indexOf(slot), 1);
    while (this.shelves.at(-1)?.slots.length === 0) this.shelves.pop();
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

/** Sends only the slots that have changed, where PixiJS would send the whole page. */
const uploader: GLTextureUploader = {
  id: "atlas",
  upload(source, texture, gl) {
    const { pixelWidth: width, pixelHeight: height, shelves } = source as Page;
    const { target, internalFormat, format, type } = texture;
    const isBlank = texture.width !== width || texture.height !== height;
    if (isBlank) {
      gl.texImage2D(target, 0, internalFormat, width, height, 0, format, type, null);
      Object.assign(texture, { width, height });
    }
    for (const slot of shelves.flatMap(({ slots }) => slots)) {
      if (slot.pixels) {
        gl.texSubImage2D(target, 0, slot.x, slot.y, format, type, slot.pixels);
        // Safari counts a canvas against its limit until it is collected, unless it is emptied.
        slot.pixels.width = 0;
        slot.pixels = undefined;
      } else if (isBlank) slot.onLost?.();
    }
  },
};

// A renderer reads its uploaders when it is made, so this cannot wait for the first picture.
extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: uploader.id },
  ...uploader,
});

const pages = new Set<Page>();

/** Hands out room on shared pages; a large picture gets a page of its own. */
export const atlas = {
  get bytes(): number {
    let sum = 0;
    for (const page of pages) sum += page.bytes;
    return sum;
  },

  take(width: number, height: number): Slot {
    if (!(width > 0 && height > 0)) throw new RangeError(`no picture is ${width} by ${height}`);
    const isShared = width * height <= MAX_SHARED_AREA && Math.max(width, height) <= PAGE_SIDE;
    for (const page of isShared ? pages : []) {
      const slot = page.take(width, height);
      if (slot) return slot;
    }
    const page = isShared ? new Page(PAGE_SIDE, PAGE_SIDE) : new Page(width, height);
    pages.add(page);
    return page.take(width, height)!;
  },

  free(slot: Slot): void {
    const { page } = slot;
    page.free(slot);
    if (page.shelves.length > 0) return;
    pages.delete(page);
    page.destroy();
  },
};
