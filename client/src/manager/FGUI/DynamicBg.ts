import { clock, DisplayNode, type LoadEntry, NodeEvent, resources } from "../../../../engine";
import { MoveImg } from "./MoveImg";
import type { UIInfo } from "./UIInfo";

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

  /** For the `onAwake` of a view whose entry names a `dynamicBg`: by then it has loaded, or will not come. */
  static showIn(holder: DisplayNode, { dynamicBg = "" }: Partial<UIInfo> = {}): void {
    const config = resources.get<DynamicBgConfig>(dynamicBg);
    if (!config) return;
    const background = holder.addChild(new DynamicBg(config));
    const centre = () => (background.x = (holder.width - background.width) / 2);
    holder.on(NodeEvent.RESIZE, background, centre);
    centre();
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
