import { Container, Matrix, Sprite, Texture, type WebGLRenderer } from "pixi.js";
import { clock } from "../core";
import { hasChanged } from "./changes";
import { Offscreen } from "./Offscreen";
import { RenderTarget } from "./RenderTarget";
import { stage } from "./stage";

/** Behind a dark ground nobody sees that it moves by steps. */
const REST_MS = 250;

/** `stage.ground` and all that lies behind it, as one picture. */
export class Backdrop {
  private readonly sheet = new Container();
  private readonly sprite = this.sheet.addChild(new Sprite());
  private layers: Container[] = [];
  private target: RenderTarget | undefined = undefined;
  private isStale = true;
  private paintedAt = -Infinity;

  constructor(private readonly renderer: WebGLRenderer) {}

  /** Paints it when it is due, at once where all is to be painted anew, and tells whether it has. */
  update(isAnew: boolean): boolean {
    const ground = stage.ground();
    const layers = ground?.isShowing ? layersDownFrom(ground.container) : [];
    const isSame = String(layers.map(uidOf)) === String(this.layers.map(uidOf));
    if (!isSame) this.take(layers);
    if (layers.length === 0) return false;
    // The stage's picture, which leaves them out, takes notice of their changes all the same.
    this.isStale ||= layers.some(hasChanged);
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

  private take(layers: Container[]): void {
    for (const layer of this.layers) layer.culled = false;
    for (const layer of layers) layer.culled = layer.isRenderGroup = true;
    this.layers = layers;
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

const uidOf = ({ uid }: Container): number => uid;

/** It and what is drawn before it, from the back to the front. */
function layersDownFrom(ground: Container): Container[] {
  const layers = [ground];
  for (let at = ground; at.parent; at = at.parent) {
    at.parent.sortChildren();
    const { children } = at.parent;
    const before = children.slice(0, children.indexOf(at));
    layers.unshift(...before.filter((one) => one.visible && one.renderable && one.children.length));
  }
  return layers;
}

function placeOf(container: Container): Matrix {
  const matrix = new Matrix();
  for (let at: Container | null = container; at; at = at.parent) {
    at.updateLocalTransform();
    matrix.prepend(at.localTransform);
  }
  return matrix;
}
