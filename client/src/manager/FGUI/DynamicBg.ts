import { clock, DisplayNode, type LoadEntry } from "../../../../engine";
import { MoveImg } from "./MoveImg";

export interface DynamicBgConfig {
  width: number;
  height: number;
  /** From the back to the front. */
  images: {
    url: string;
    x: number;
    y: number;
    scaleX?: number;
    scaleY?: number;
    speedX?: number;
    speedY?: number;
    isLoop?: boolean;
    loopDelay?: number;
  }[];
}

/** A background of drifting pictures. It moves while it is on stage. */
export class DynamicBg extends DisplayNode {
  static getPreLoadInfoMap(config: DynamicBgConfig): Map<string, LoadEntry> {
    return new Map(config.images.map(({ url }) => [url, { url, type: "picture" }]));
  }

  private readonly images: MoveImg[];

  constructor({ width, height, images }: DynamicBgConfig) {
    super();
    this.setSize(width, height);
    this.images = images.map(({ url, x, y, scaleX, scaleY, speedX, speedY, isLoop, loopDelay }) => {
      const image = this.addChild(new MoveImg(width, height, x, y, url, scaleX, scaleY));
      image.setSpeed(speedX, speedY, isLoop, loopDelay);
      return image;
    });
  }

  protected override stageChanged(): void {
    if (this.onStage) clock.on("frame", this, this.update);
    else clock.off("frame", this, this.update);
  }

  private update(now: number, deltaTime: number): void {
    for (const image of this.images) image.update(now, deltaTime);
  }
}
