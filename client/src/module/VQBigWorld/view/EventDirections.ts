import { clamp, Pool, type UIComponent } from "../../../../../engine";
import { EvtDir, type EvtPoint } from "../../../../res/ui/VQBigWorld";

const POOL_SIGN = "VQBigWorldEvtDir";
/** Where markers may stand: clear of the head, the entrances and the deck. */
const MARGIN = { left: 100, right: 100, top: 480, bottom: 380 };
/** More would frame the screen. */
const MOST_MARKERS = 3;
const MARKER = 96;

/** Markers at the screen's edge, towards the nearest events that lie beyond it. */
export class EventDirections {
  private _usedEvtDirs: EvtDir[] = [];

  constructor(
    private readonly screen: UIComponent,
    private readonly layer: UIComponent,
    private readonly onTap: (point: EvtPoint) => void,
  ) {}

  show(points: readonly EvtPoint[]): void {
    const { width, height } = this.screen;
    for (const marker of this._usedEvtDirs.splice(0)) {
      marker.removeFromParent();
      Pool.recover(POOL_SIGN, marker);
    }
    const beyond = points
      .map((point) => {
        const onStage = point.localToGlobal(point.width / 2, point.height / 2);
        const { x, y } = this.screen.globalToLocal(onStage.x, onStage.y);
        return { point, x, y, far: Math.hypot(x - width / 2, y - height / 2) };
      })
      .filter(({ x, y }) => x < -40 || x > width + 40 || y < 0 || y > height - 240)
      .sort((a, b) => a.far - b.far);
    for (const { point, x, y } of beyond.slice(0, MOST_MARKERS)) {
      const left = clamp(x, MARGIN.left, width - MARGIN.right);
      // The entrances hang down the right edge.
      const top = clamp(
        y,
        x > width / 2 ? height / 2 + MARKER : MARGIN.top,
        height - MARGIN.bottom,
      );
      const place = { x: left - MARKER / 2, y: top - MARKER / 2 };
      if (this._usedEvtDirs.some((one) => Math.hypot(one.x - place.x, one.y - place.y) < MARKER))
        continue;
      const marker = this.layer.addChild(Pool.takeOrMake(POOL_SIGN, () => EvtDir.create()));
      marker.setXY(place.x, place.y);
      marker.m_icon.url = point.m_icon.url;
      marker.m_arrow.rotation = (Math.atan2(y - top, x - left) * 180) / Math.PI;
      marker.setClick(() => this.onTap(point));
      this._usedEvtDirs.push(marker);
    }
  }

  removeEvtDir(): void {
    for (const marker of this._usedEvtDirs.splice(0)) marker.destroy();
    Pool.clear(POOL_SIGN);
  }
}
