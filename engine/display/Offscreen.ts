import { type Renderer, Sprite, Texture } from "pixi.js";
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

  /** The stage's turn comes after this. */
  static drawAll(renderer: Renderer): void {
    for (const sheet of onStage) {
      if (!sheet._target || !sheet.isShowing) continue;
      renderer.render({
        container: sheet._content.container,
        target: sheet._target.texture,
        clearColor: sheet.clearColor,
      });
    }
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
    this.sprite.texture = target?.texture ?? Texture.EMPTY;
    this.setSize(target?.width ?? 0, target?.height ?? 0);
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
