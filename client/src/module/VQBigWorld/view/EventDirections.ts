import { clamp, type PointLike, Pool, type UIComponent } from "../../../../../engine";
import { EvtDir, type EvtPoint } from "../../../../res/ui/VQBigWorld";

const POOL_SIGN = "VQBigWorldEvtDir";
/** Where markers may stand: clear of the head, the entrances and the deck. */
const MARGIN = { left: 100, right: 100, top: 480, bottom: 380 };
/** More would frame the screen. */
const MOST_MARKERS = 3;
const MARKER = 96;
/** An event's kind stands out above its box. */
const KIND = 26;
/** Along the edge, to the nearest place that is free. */
const SHIFTS = Array.from({ length: 10 }, (_, step) => [step * 60, step * -60]).flat();

/** Markers at the screen's edge, towards the nearest events that lie beyond it. */
export class EventDirections {
  private _usedEvtDirs: EvtDir[] = [];

  constructor(
    private readonly screen: UIComponent,
    private readonly layer: UIComponent,
    private readonly onTap: (point: EvtPoint) => void,
  ) {}

  /** They leave `others` and the events in view to be read and tapped. */
  show(points: readonly EvtPoint[], others: readonly UIComponent[] = []): void {
    const { width, height } = this.screen;
    for (const marker of this._usedEvtDirs.splice(0)) {
      marker.removeFromParent();
      Pool.recover(POOL_SIGN, marker);
    }
    const beyond = points
      .map((point) => {
        const { x, y } = this.onScreen(point, point.width / 2, point.height / 2);
        return { point, x, y, far: Math.hypot(x - width / 2, y - height / 2) };
      })
      .filter(({ x, y }) => x < -40 || x > width + 40 || y < 0 || y > height - 240)
      .sort((a, b) => a.far - b.far);
    const taken = [...points, ...others].map((one) => ({
      from: this.onScreen(one, 0, -KIND),
      to: this.onScreen(one, one.width, one.height),
    }));
    for (const { point, x, y } of beyond.slice(0, MOST_MARKERS)) {
      const left = clamp(x, MARGIN.left, width - MARGIN.right) - MARKER / 2;
      // The entrances hang down the right edge.
      const highest = (x > width / 2 ? height / 2 + MARKER : MARGIN.top) - MARKER / 2;
      const lowest = height - MARGIN.bottom - MARKER / 2;
      const isFree = (top: number) =>
        !taken.some(
          ({ from, to }) =>
            left < to.x && left + MARKER > from.x && top < to.y && top + MARKER > from.y,
        );
      const top = SHIFTS.map((shift) => clamp(y - MARKER / 2, highest, lowest) + shift).find(
        (at) => at >= highest && at <= lowest && isFree(at),
      );
      if (top === undefined) continue;
      const marker = this.layer.addChild(Pool.takeOrMake(POOL_SIGN, () => EvtDir.create()));
      marker.setXY(left, top);
      taken.push({ from: { x: left, y: top }, to: { x: left + MARKER, y: top + MARKER } });
      marker.m_icon.url = point.m_icon.url;
      const [dx, dy] = [x - left - MARKER / 2, y - top - MARKER / 2];
      marker.m_arrow.rotation = (Math.atan2(dy, dx) * 180) / Math.PI;
      marker.setClick(() => this.onTap(point));
      this._usedEvtDirs.push(marker);
    }
  }

  removeEvtDir(): void {
    for (const marker of this._usedEvtDirs.splice(0)) marker.destroy();
    Pool.clear(POOL_SIGN);
  }

  private onScreen(one: UIComponent, x: number, y: number): PointLike {
    const onStage = one.localToGlobal(x, y);
    return this.screen.globalToLocal(onStage.x, onStage.y);
  }
}
