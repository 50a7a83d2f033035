import { DisplayNode, Picture, Skeleton } from "../../../../../engine";

const SHADOW = { url: "ui://VQMain/img_n7", width: 100, height: 36 };
/** Of its drawing: around a figure there is air. */
const TAPPED = { width: 0.35, height: 0.9 };

/** What stands on the map. It keeps still until it is told to live, and costs nothing then. */
export class MapFigure extends DisplayNode {
  readonly shadow = this.addChild(new Picture(SHADOW.url));
  readonly skeleton: Skeleton;

  /** Its cells are a square of `side`; `point` is the first of them. */
  constructor(
    readonly point: number,
    url: string,
    scale: number,
    side: number,
    pose = "idle",
  ) {
    super();
    this.shadow.anchorX = this.shadow.anchorY = 0.5;
    this.shadow.setSize(SHADOW.width * side, SHADOW.height * side);
    this.skeleton = this.addChild(new Skeleton(url));
    this.skeleton.setScale(scale).play(pose, true);
    this.skeleton.isCalm = this.skeleton.isStill = true;
  }

  /** Where a tap means it: so far to either side, and up from its feet. */
  get tapBox(): [halfWidth: number, height: number] {
    const { width, height, scaleX } = this.skeleton;
    return [width * scaleX * TAPPED.width, height * scaleX * TAPPED.height];
  }

  get lives(): boolean {
    return this.skeleton.isPlaying;
  }
  set lives(lives: boolean) {
    if (lives === this.lives) return;
    if (lives) {
      this.skeleton.isStill = false;
      this.skeleton.resume();
    } else this.skeleton.pause();
  }

  /** Whoever held a pose begins anew when he is back. */
  protected override stageChanged(): void {
    if (!this.onStage) this.skeleton.isStill = true;
  }
}
