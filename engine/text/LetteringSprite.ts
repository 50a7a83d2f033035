import { Sprite, Texture } from "pixi.js";
import { clock } from "../core";
import { isAllDrawn } from "../res/pending";
import { textures } from "../res/textures";
import { giveSheetBack, type Lettering, type Sheet, takeSheet } from "./lettering";

/** While pictures are still on their way, a screen's texts may take several frames as well. */
const MOST_MS_A_FRAME = 30;

const writing = { frame: -1, since: 0, isBehind: false };

/** Whether the frame that was drawn last has put off a text to the next one. */
export const isWritingBehind = (): boolean =>
  writing.isBehind && clock.frameCount <= writing.frame + 1;

function hasTimeToWrite(): boolean {
  const now = performance.now();
  if (writing.frame !== clock.frameCount)
    Object.assign(writing, { frame: clock.frameCount, since: now, isBehind: false });
  const hasTime = now - writing.since < MOST_MS_A_FRAME || isAllDrawn();
  writing.isBehind ||= !hasTime;
  return hasTime;
}

/**
 * Shows a lettering pixel for pixel. It is painted when a frame first draws it, so a text that is
 * hidden, or changes ten times in a frame, costs no canvas.
 */
export class LetteringSprite extends Sprite {
  private lettering?: Lettering;
  private zoom = 1;
  private detail = 1;
  private sheet?: Sheet;
  /** Device pixels for a design pixel when the sheet was taken; 0 when it is out of date. */
  private density = 0;

  constructor(private readonly isShowing = () => true) {
    super({ roundPixels: true, eventMode: "none" });
    this.onRender = () => this.paint();
  }

  /** `zoom` scales the lettering in its text object, and `detail` is the scale of that object. */
  show(lettering: Lettering, zoom: number, detail: number): void {
    this.detail = detail;
    this.lettering = lettering;
    this.zoom = zoom;
    this.density = 0;
    this.onViewUpdate();
  }

  override destroy(): void {
    if (this.destroyed) return;
    super.destroy();
    if (this.sheet) giveSheetBack(this.sheet);
  }

  private paint(): void {
    const { lettering, zoom, sheet: old } = this;
    if (old) this.texture = old.texture;
    if (this.density === textures.density || !lettering || !this.isShowing()) return;
    if (!hasTimeToWrite()) return;
    this.density = textures.density;
    const isEmpty = lettering.words.length === 0;
    const sheet = (this.sheet = isEmpty
      ? undefined
      : takeSheet(lettering, this.density * zoom * this.detail));
    this.texture = sheet?.texture ?? Texture.EMPTY;
    if (sheet) {
      this.position.set(sheet.x * zoom, sheet.y * zoom);
      this.scale.set(sheet.scale * zoom);
    }
    if (old) giveSheetBack(old);
  }
}
