import { type Container, NineSliceSprite, Sprite, type ViewContainer } from "pixi.js";
import { faults } from "../core";
import { isOrnament, layoutOf, type Still } from "./drawing";
import { track } from "./pending";
import { type SharedTexture, textures, type TextureUser } from "./textures";

/** Surfaces that need a new texture. They wait until the running code has settled their size. */
const waiting = new Set<Surface>();

/** Those that show a picture through which nothing shines. */
const solid = new Set<Surface>();

/** A picture, and the scale at which it is shown. */
export interface Sight {
  picture: Still;
  scale: number;
}

/** What is made while it stands belongs to it. */
let rehearsal: Surface[] | undefined;

/** Where a surface puts its sprite. Taking it out destroys it. */
export interface SurfaceHost {
  add(sprite: Container): void;
  remove(sprite: Container): void;
}

/**
 * Shows one picture in a rectangle, and holds its texture meanwhile. What it showed before stays
 * until the new pixels are there.
 */
export class Surface implements TextureUser {
  /** How much larger than its rectangle the picture ends up on the stage. */
  detail = 1;
  private sprite?: Sprite | NineSliceSprite;
  private picture?: Still;
  private x = 0;
  private y = 0;
  private width = 0;
  private height = 0;
  private colour: string | number = 0xffffff;
  private shown?: { picture: Still; held: SharedTexture };
  private wanted?: SharedTexture;
  private reserve?: Reserve;
  private readonly isRehearsing = rehearsal !== undefined;

  constructor(private readonly host: SurfaceHost) {
    rehearsal?.push(this);
  }

  /** The surfaces that `step` makes have nothing painted. They only know their `sight`. */
  static rehearse<T>(surfaces: Surface[] | undefined, step: () => T): T {
    const around = rehearsal;
    rehearsal = surfaces;
    try {
      return step();
    } finally {
      rehearsal = around;
    }
  }

  /** For what makes its surfaces later: they belong where it was made itself. */
  static get rehearsal(): Surface[] | undefined {
    return rehearsal;
  }

  static get solidSprites(): ViewContainer[] {
    return Array.from(solid, ({ sprite }) => sprite!);
  }

  get sight(): Sight | undefined {
    const { picture } = this;
    return picture && { picture, scale: this.scaleFor(picture) };
  }

  /** Whether the picture that it was given last can be seen, at any resolution, or may come late. */
  get isDrawn(): boolean {
    const { picture } = this;
    return this.shown?.picture.key === picture?.key || isOrnament(picture);
  }

  /** Multiplies the picture's colours. */
  get tint(): string | number {
    return this.colour;
  }
  set tint(colour: string | number) {
    this.colour = colour;
    if (this.sprite) this.sprite.tint = colour;
  }

  /** Lays the picture's layout rectangle on this one. A negative length mirrors it. */
  show(picture: Still, x: number, y: number, width: number, height: number): void {
    this.picture = picture;
    this.x = x;
    this.y = y;
    this.width = width;
    this.height = height;
    this.refresh();
  }

  /** Holds the textures of the pictures that are to follow too, so that each is there in time. */
  expect(pictures: readonly Still[]): void {
    this.reserve?.release();
    this.reserve = pictures.length > 1 ? new Reserve(pictures) : undefined;
  }

  /** Shows nothing, and lets go of the texture. */
  clear(): void {
    waiting.delete(this);
    solid.delete(this);
    this.reserve?.release();
    this.wanted?.users.delete(this);
    this.shown?.held.users.delete(this);
    if (this.sprite) this.host.remove(this.sprite);
    this.picture = this.wanted = this.shown = this.sprite = undefined;
  }

  refresh(): void {
    if (!this.picture || this.isRehearsing) return;
    const found = textures.find(this.picture, this.scaleFor(this.picture));
    if (found) this.use(found);
    else {
      if (waiting.size === 0) void track(Promise.resolve().then(Surface.serveWaiting));
      waiting.add(this);
    }
    this.place();
  }

  moved(): void {
    if (this.sprite && this.shown) this.sprite.texture = this.shown.held.texture;
  }

  private static serveWaiting(): void {
    for (const surface of waiting) {
      // One that fails must not stay in the queue: no picture would be served after it.
      waiting.delete(surface);
      const picture = surface.picture!;
      try {
        surface.use(textures.get(picture, surface.scaleFor(picture)));
        surface.place();
      } catch (error) {
        faults.report(error, `the picture ${picture.key}`);
      }
    }
  }

  private scaleFor(picture: Still): number {
    if (picture.slices) return this.detail;
    const [, , width, height] = layoutOf(picture);
    return this.detail * Math.max(Math.abs(this.width) / width, Math.abs(this.height) / height);
  }

  private use(held: SharedTexture): void {
    waiting.delete(this);
    if (this.wanted !== this.shown?.held) this.wanted?.users.delete(this);
    this.wanted = held;
    held.users.add(this);
    const picture = this.picture!;
    this.reserve?.hold(held.resolution, this.scaleFor(picture));
    if (!held.isDrawn) return;
    if (held === this.shown?.held) {
      this.shown.picture = picture;
      return;
    }
    this.shown?.held.users.delete(this);
    this.shown = { picture, held };
    this.dress(picture, held);
    if (picture.isSolid) solid.add(this);
    else solid.delete(this);
  }

  private dress({ slices }: Still, { texture }: SharedTexture): void {
    if (this.sprite instanceof Sprite && !slices) {
      this.sprite.texture = texture;
      return;
    }
    if (this.sprite) this.host.remove(this.sprite);
    if (slices) {
      const [leftWidth, topHeight, rightWidth, bottomHeight] = slices;
      const sides = { leftWidth, topHeight, rightWidth, bottomHeight };
      this.sprite = new NineSliceSprite({ texture, ...sides });
    } else this.sprite = new Sprite(texture);
    this.sprite.eventMode = "none";
    this.sprite.tint = this.colour;
    this.host.add(this.sprite);
  }

  private place(): void {
    const { sprite, shown, width, height } = this;
    if (!sprite || !shown) return;
    const { box } = shown.picture;
    const [left, top, wide, high] = layoutOf(shown.picture);
    let scaleX = width / wide;
    let scaleY = height / high;
    if (sprite instanceof NineSliceSprite) {
      // The overhang keeps its length, however far the middle is stretched.
      sprite.setSize(Math.abs(width) + box[2] - wide, Math.abs(height) + box[3] - high);
      scaleX = Math.sign(width);
      scaleY = Math.sign(height);
    }
    sprite.scale.set(scaleX, scaleY);
    sprite.position.set(this.x + (box[0] - left) * scaleX, this.y + (box[1] - top) * scaleY);
  }
}

class Reserve implements TextureUser {
  private resolution = 0;
  private held: SharedTexture[] = [];

  constructor(private readonly pictures: readonly Still[]) {}

  hold(resolution: number, scale: number): void {
    if (resolution === this.resolution) return;
    this.release();
    this.resolution = resolution;
    this.held = this.pictures.map((picture) => textures.get(picture, scale));
    for (const { users } of this.held) users.add(this);
  }

  release(): void {
    for (const { users } of this.held.splice(0)) users.delete(this);
    this.resolution = 0;
  }

  refresh(): void {}

  moved(): void {}
}
