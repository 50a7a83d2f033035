import {
  clamp,
  clock,
  DisplayNode,
  lerp,
  Offscreen,
  Picture,
  RenderTarget,
  Skeleton,
  stage,
} from "../../../../../engine";

/** Light has no edges: a sixteenth of the pixels is enough. */
const RESOLUTION = 0.25;
/** The spot that a lamp clears of the dark, of the size of a light's picture. */
const CLEARING_URL = "light/white.png";
/** A lamp clears this much more ground than its colour covers, and this much more strongly. */
const CLEARING = { size: 1.9, strength: 6 };
/** Lamps burn low with their distance from the middle of the view, so that one room holds the eye. */
const FOCUS = { near: 430, far: 980, least: 0.16 };
/** The shares of its strength and its size by which a light flickers. */
const FLICKER = { strength: 0.16, size: 0.035 };

export enum LightResourceType {
  None,
  Image,
  Spine,
}

export interface LightConfig {
  x: number;
  y: number;
  scaleX: number;
  scaleY: number;
  alpha: number;
  /** Degrees. */
  rotation: number;
  /** Of its animation, or of its flicker. */
  speed: number;
  /** Red, green and blue from 0 to 1. */
  color3f: readonly [number, number, number] | undefined;
}

export interface Light {
  url: string;
  cfg: LightConfig;
  /** In the world; whoever has added it may move it. */
  x: number;
  y: number;
  /** Set it to put the light out. */
  destroyed: boolean;
}

export interface LightContext {
  colorRT?: RenderTarget;
  lightRT?: RenderTarget;
}

interface Shown {
  glow: Picture | Skeleton;
  clearing?: Picture;
  /** The frame in which it was last drawn. */
  frame: number;
}

/**
 * The scene's top node. Its root is drawn straight to the screen; over it lie two targets:
 * `lightRT`, the dark with the lamps' clearings, multiplies it, and `colorRT` adds the lamps' colours.
 */
export class LightSprite extends DisplayNode {
  readonly lights: Light[] = [];
  readonly ctx: LightContext = {};
  mapRoot: DisplayNode | undefined = undefined;
  /** Belongs into the root, above all that the dark is to cover. */
  readonly overlay = new DisplayNode();
  /** In the overlay, but in the screen's space. */
  readonly onScreen = this.overlay.addChild(new DisplayNode());

  private readonly dark = this.onScreen.addChild(new Offscreen());
  private readonly colours = this.onScreen.addChild(new Offscreen());
  private readonly shown = new Map<Light, Shown>();
  private frame = 0;

  constructor() {
    super();
    this.overlay.mouseEnabled = false;
    this.dark.blend = "multiply";
    this.colours.blend = "add";
    this.ambient = undefined;
    // Also while the world is paused: a fire goes on burning.
    clock.on("end", this, this.compose);
  }

  /** What is left of a colour where no lamp reaches. None: broad daylight, and no lights. */
  set ambient(colour: string | undefined) {
    this.dark.visible = this.colours.visible = colour !== undefined;
    if (colour) this.dark.clearColor = colour;
  }

  /** An option of 0 takes its default, as a missing one does. */
  addLight(url: string, options: Partial<LightConfig> = {}): Light {
    const cfg: LightConfig = {
      x: options.x || 0,
      y: options.y || 0,
      scaleX: options.scaleX || 1,
      scaleY: options.scaleY || 1,
      alpha: options.alpha || 1,
      rotation: options.rotation || 0,
      speed: options.speed || 1,
      color3f: options.color3f,
    };
    const light = { url, cfg, x: cfg.x, y: cfg.y, destroyed: false };
    this.lights.push(light);
    this.loadLight(light);
    return light;
  }

  getLightResourceType(url: string): LightResourceType {
    return url.endsWith(".png") ? LightResourceType.Image : LightResourceType.Spine;
  }

  loadLight(light: Light): void {
    const { url, cfg } = light;
    const shown: Shown =
      this.getLightResourceType(url) === LightResourceType.Image
        ? {
            glow: this.colours.content.addChild(spot(url, cfg)),
            clearing: this.dark.content.addChild(spot(CLEARING_URL, cfg)),
            frame: -1,
          }
        : { glow: this.overlay.addChild(animated(url, cfg)), frame: -1 };
    shown.glow.visible = false;
    if (shown.clearing) shown.clearing.visible = false;
    this.shown.set(light, shown);
  }

  /** From now on only those lights shine that are drawn anew. */
  beginFrame(): void {
    this.frame++;
  }

  drawLight(light: Light): void {
    const shown = this.shown.get(light);
    if (shown) shown.frame = this.frame;
  }

  resize(ctx: LightContext, width: number, height: number): void {
    if (ctx.colorRT?.width === width && ctx.colorRT.height === height) return;
    const old = [ctx.colorRT, ctx.lightRT];
    ctx.colorRT = RenderTarget.take(width, height, RESOLUTION);
    ctx.lightRT = RenderTarget.take(width, height, RESOLUTION);
    if (ctx === this.ctx) [this.colours.target, this.dark.target] = [ctx.colorRT, ctx.lightRT];
    for (const target of old) target?.release();
  }

  override dispose(): void {
    this.overlay.dispose();
    this.ctx.colorRT?.release();
    this.ctx.lightRT?.release();
    this.ctx.colorRT = this.ctx.lightRT = undefined;
    super.dispose();
  }

  private compose(): void {
    for (const [light, shown] of this.shown) if (light.destroyed) this.putOut(light, shown);
    const root = this.mapRoot;
    if (!root || !this.isShowing) return;
    this.resize(this.ctx, stage.width, stage.height);
    for (const { content } of [this.dark, this.colours]) {
      content.setXY(root.x, root.y).setPivot(root.pivotX, root.pivotY).setScale(root.scaleX);
      content.rotation = root.rotation;
    }
    this.onScreen.setXY(root.pivotX, root.pivotY).setPivot(root.x, root.y);
    this.onScreen.setScale(1 / root.scaleX).rotation = -root.rotation;
    for (const [light, shown] of this.shown) this.shine(light, shown, root);
  }

  private shine({ x, y, cfg }: Light, { glow, clearing, frame }: Shown, root: DisplayNode): void {
    const isDrawn = frame === this.frame;
    glow.visible = isDrawn;
    if (clearing) clearing.visible = isDrawn;
    if (!isDrawn) return;
    glow.setXY(x, y);
    if (!clearing) return;
    const flicker = flickerAt((clock.elapsed / 1000) * cfg.speed + cfg.x * 0.37 + cfg.y * 0.11);
    const size = 1 + flicker * FLICKER.size;
    const away = Math.hypot(x - root.pivotX, y - root.pivotY) * root.scaleX;
    const share = lerp(1, FOCUS.least, clamp((away - FOCUS.near) / (FOCUS.far - FOCUS.near), 0, 1));
    glow.alpha = cfg.alpha * share * (1 + flicker * FLICKER.strength);
    glow.setScale(cfg.scaleX * size, cfg.scaleY * size);
    clearing.alpha = Math.min(1, glow.alpha * CLEARING.strength);
    clearing.setXY(x, y).setScale(glow.scaleX * CLEARING.size, glow.scaleY * CLEARING.size);
  }

  private putOut(light: Light, { glow, clearing }: Shown): void {
    glow.dispose();
    clearing?.dispose();
    this.shown.delete(light);
    this.lights.splice(this.lights.indexOf(light), 1);
  }
}

/** From -1 to 1: three waves that never fall into step. */
const flickerAt = (seconds: number): number =>
  0.45 * Math.sin(seconds * 4.3) + 0.33 * Math.sin(seconds * 9.7) + 0.22 * Math.sin(seconds * 17.1);

function spot(url: string, { rotation, color3f }: LightConfig): Picture {
  const picture = new Picture(url);
  picture.anchorX = picture.anchorY = 0.5;
  picture.rotation = rotation;
  picture.blend = "add";
  if (color3f) picture.color = `rgb(${color3f.map((part) => Math.round(part * 255)).join(",")})`;
  return picture;
}

function animated(url: string, cfg: LightConfig): Skeleton {
  const skeleton = new Skeleton(url).setScale(cfg.scaleX, cfg.scaleY);
  skeleton.rotation = cfg.rotation;
  skeleton.alpha = cfg.alpha;
  skeleton.playbackRate = cfg.speed;
  skeleton.play(0, true);
  return skeleton;
}
