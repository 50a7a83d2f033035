import { type Container, type Renderer, Sprite, Texture } from "pixi.js";
import { hasChanged } from "./changes";
import { DisplayNode } from "./DisplayNode";
import type { RenderTarget } from "./RenderTarget";

const onStage = new Set<Offscreen>();

/** It has no parent, but counts as being on the stage while its sheet is. */
class Content extends DisplayNode {
  follow(isOnStage: boolean): void {
    this.setOnStage(isOnStage);
  }
}

/** A sheet that shows a render target, into which `content` is drawn before every frame. */
export class Offscreen extends DisplayNode {
  /** What the target is filled with first. */
  clearColor = "#00000000";
  private readonly _content = new Content();
  private readonly sprite = this.addDrawing(new Sprite());
  private _target: RenderTarget | undefined = undefined;
  /** What the target was last filled with; nothing for one that has yet to be drawn. */
  private drawnOn: string | undefined = undefined;

  /**
   * Draws what has changed, or everything, of the sheets that rest or of the others, and tells whether there
   * was anything. The stage's turn comes after this.
   */
  static drawAll(renderer: Renderer, isAnew: boolean, rests = false): boolean {
    let hasDrawn = false;
    for (const sheet of onStage)
      if (sheet.rests === rests && sheet.draw(renderer, isAnew)) hasDrawn = true;
    return hasDrawn;
  }

  /** Its space is the target's. It takes no taps. */
  get content(): DisplayNode {
    return this._content;
  }

  get target(): RenderTarget | undefined {
    return this._target;
  }
  /** Whoever sets a target also releases it. */
  set target(target: RenderTarget | undefined) {
    this._target = target;
    this.drawnOn = undefined;
    this.sprite.texture = target?.texture ?? Texture.EMPTY;
    this.setSize(target?.width ?? 0, target?.height ?? 0);
  }

  /** It lies behind the stage's ground, or is hidden. */
  get rests(): boolean {
    for (let at: Container | null = this.container; at; at = at.parent) if (at.culled) return true;
    return false;
  }

  /** Fills the target, where that would change it. */
  draw(renderer: Renderer, isAnew: boolean): boolean {
    const { clearColor, _target: target } = this;
    const { container } = this._content;
    if (!target || !this.isShowing) return false;
    if (!isAnew && this.drawnOn === clearColor && !hasChanged(container)) return false;
    renderer.render({ container, target: target.texture, clearColor });
    this.drawnOn = clearColor;
    return true;
  }

  override dispose(): void {
    onStage.delete(this);
    this._content.dispose();
    super.dispose();
  }

  protected override stageChanged(): void {
    if (this.onStage) onStage.add(this);
    else onStage.delete(this);
    this._content.follow(this.onStage);
  }
}
