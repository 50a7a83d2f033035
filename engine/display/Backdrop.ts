import { Container, Sprite, Texture, type WebGLRenderer } from "pixi.js";
import { clock } from "../core";
import { Surface } from "../res/Surface";
import { partHasChanged } from "./changes";
import { Offscreen } from "./Offscreen";
import { hiddenBy, layersBefore, liesIn, placeOf } from "./paintOrder";
import { RenderTarget } from "./RenderTarget";
import { stage } from "./stage";

/** Behind a dark ground nobody sees that it moves by steps. */
const REST_MS = 250;

/**
 * `stage.ground` and all that lies behind it, as one picture. What lies behind a solid picture over the
 * whole screen is not painted at all.
 */
export class Backdrop {
  private readonly sheet = new Container();
  private readonly sprite = this.sheet.addChild(new Sprite());
  private layers: Container[] = [];
  private hidden: Container[] = [];
  private target: RenderTarget | undefined = undefined;
  private isStale = true;
  private paintedAt = -Infinity;

  constructor(private readonly renderer: WebGLRenderer) {}

  /** Paints it when it is due, at once where all is to be painted anew, and tells whether it has. */
  update(isAnew: boolean): boolean {
    const { container: root, width, height } = stage;
    const hidden = hiddenBy(Surface.solidSprites, root, width, height);
    const layers = restingLayers().filter((layer) => !liesIn(hidden, layer));
    const isSame = areSame(layers, this.layers);
    if (!isSame || !areSame(hidden, this.hidden)) this.take(layers, hidden);
    if (layers.length === 0) return false;
    // The stage's picture, which leaves them out, takes notice of their changes all the same.
    this.isStale ||= layers.some(partHasChanged);
    const isDue = isAnew || !isSame;
    if (!isDue && clock.elapsed - this.paintedAt < REST_MS) return false;
    if (Offscreen.drawAll(this.renderer, isDue, true)) this.isStale = true;
    if (!isDue && !this.isStale) return false;
    this.paint();
    return true;
  }

  /** Puts it on the canvas, on which the stage comes next. False where nothing rests. */
  show(): boolean {
    if (this.layers.length === 0) return false;
    this.renderer.render(this.sheet);
    return true;
  }

  private take(layers: Container[], hidden: Container[]): void {
    for (const layer of [...this.layers, ...this.hidden]) layer.culled = false;
    for (const layer of [...layers, ...hidden]) layer.culled = true;
    for (const layer of layers) layer.isRenderGroup = true;
    this.layers = layers;
    this.hidden = hidden;
    if (layers.length > 0) return;
    this.sprite.texture = Texture.EMPTY;
    this.target?.release();
    this.target = undefined;
  }

  private paint(): void {
    const { renderer, sprite } = this;
    const { width, height } = stage;
    const { resolution } = renderer;
    const { target: old } = this;
    if (old?.width !== width || old.height !== height || old.resolution !== resolution) {
      old?.release();
      this.target = RenderTarget.take(width, height, resolution);
      sprite.texture = this.target.texture;
    }
    this.layers.forEach((container, at) =>
      renderer.render({
        container,
        target: sprite.texture,
        transform: placeOf(container),
        clear: at === 0,
        clearColor: stage.bgColor,
      }),
    );
    this.isStale = false;
    this.paintedAt = clock.elapsed;
  }
}

/** From the back to the front. */
function restingLayers(): Container[] {
  const ground = stage.ground();
  if (!ground?.isShowing) return [];
  const { container } = ground;
  const shows = (one: Container) => one.visible && one.renderable && one.children.length > 0;
  return [...layersBefore(container).filter(shows), container];
}

const areSame = (some: readonly Container[], others: readonly Container[]): boolean =>
  some.length === others.length && some.every((one, at) => one === others[at]);
