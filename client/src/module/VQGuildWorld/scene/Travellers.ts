import { clock, DisplayNode, Picture, type PointLike, Rectangle } from "../../../../../engine";
import { ARROW_STEP, marchArrows, VQGuildWorldLine } from "../../../../res/ui/VQGuildWorld";
import type { SLGScene } from "./SLGScene";

const LINE = { alpha: 0.5, scaleX: 0.7, own: "#9BF0B4", others: "#FFE2B0" };
/** At most so many arrows are one picture. Half as many are the next, down to one, so that all lines share a few. */
const MOST_ARROWS = 8;
/** So far beside its line somebody can still be seen. */
const MARGIN = 200;
/** So many move their feet, beside the player's own. The others hop along like the paper puppets that they are. */
const MOST_RUNNING = 1;
const HOP = { height: 12, ms: 130 };
/** What of a figure takes the finger, with the name above it. */
const BODY = { halfWidth: 75, height: 230 };

export interface Traveller {
  username: string;
  from: PointLike;
  to: PointLike;
  isOwn: boolean;
  /** How much of the way lies behind him. */
  share: () => number;
  /** Gives his place on the map its figures, whenever it comes into view. */
  dress: (box: DisplayNode, runs: boolean) => void;
  /** Lets them look where he goes, if that changes on his way. */
  turn?: (box: DisplayNode) => void;
}

interface Way extends Traveller {
  /** Line and figures stay for the next time that they come into view, on no layer till then. */
  line?: DisplayNode;
  box?: DisplayNode;
  /** He moves his feet. */
  runs?: boolean;
}

/** Who is on his way over the map, with his line. What is out of view is not drawn, and does not move. */
export class Travellers {
  private readonly ways = new Map<string, Way>();
  private readonly view = new Rectangle();
  private areLinesShown = true;

  constructor(private readonly scene: SLGScene) {}

  put(key: string, traveller: Traveller): void {
    this.remove(key);
    const way: Way = { ...traveller };
    this.ways.set(key, way);
    this.see(way);
  }

  remove(key: string): void {
    const way = this.ways.get(key);
    if (way) drop(way);
    this.ways.delete(key);
  }

  placeOf(key: string): PointLike | undefined {
    const way = this.ways.get(key);
    return way && placeOn(way);
  }

  /** Whose figure is there: the foremost one's. */
  userAt({ x, y }: PointLike): string | undefined {
    let foremost: Way | undefined;
    for (const way of this.ways.values()) {
      const { box } = way;
      if (!box?.parent || Math.abs(x - box.x) > BODY.halfWidth) continue;
      const isHit = y < box.y && y > box.y - BODY.height;
      if (isHit && box.y > (foremost?.box?.y ?? -Infinity)) foremost = way;
    }
    return foremost?.username;
  }

  look({ x, y, width, height }: Rectangle): void {
    this.view.setTo(x - MARGIN, y - MARGIN, width + 2 * MARGIN, height + 2 * MARGIN);
    for (const way of this.ways.values()) this.see(way);
  }

  /** Nobody sees more than every second step of those who are so small. */
  update(): void {
    let turn = clock.frameCount;
    for (const way of this.ways.values()) if (way.line?.parent && turn++ % 2 === 0) this.walk(way);
  }

  showLines(shown: boolean): void {
    this.areLinesShown = shown;
    for (const { line } of this.ways.values()) if (line) line.visible = shown;
  }

  clear(): void {
    for (const way of this.ways.values()) drop(way);
    this.ways.clear();
    this.view.setTo(0, 0, 0, 0);
    this.areLinesShown = true;
  }

  private see(way: Way): void {
    const { from, to, isOwn } = way;
    const isNear = crosses(this.view, from, to);
    if (!isNear) return hide(way);
    if (!way.line) {
      const [dx, dy] = [to.x - from.x, to.y - from.y];
      const angle = (Math.atan2(dy, dx) * 180) / Math.PI;
      const line = drawArmyLine(isOwn, angle, Math.hypot(dx, dy), from.x, from.y);
      way.line = this.scene.lineLayer.addChild(line);
      way.line.visible = this.areLinesShown;
    } else if (!way.line.parent) this.scene.lineLayer.addChild(way.line);
    this.walk(way);
  }

  private walk(way: Way): void {
    const { x, y } = placeOn(way);
    if (!this.view.contains(x, y)) return rest(way);
    if (!way.box) {
      const running = [...this.ways.values()].filter((other) => other.box && other.runs);
      way.runs = way.isOwn || running.length < MOST_RUNNING;
      way.box = this.scene.userStyleLayer.addChild(new DisplayNode());
      way.dress(way.box, way.runs);
    } else if (!way.box.parent) this.scene.userStyleLayer.addChild(way.box);
    const isMoving = way.share() < 1 && !way.runs;
    const hop = isMoving ? Math.abs(Math.sin(clock.now / HOP.ms)) * HOP.height : 0;
    way.turn?.(way.box);
    way.box.setXY(x, y - hop);
  }
}

/** From a point so far into a direction, in degrees. */
export function drawArmyLine(
  isSelf: boolean,
  angle: number,
  dis: number,
  x: number,
  y: number,
): DisplayNode {
  const line = VQGuildWorldLine.create();
  line.height = dis;
  line.m_c1.selectedIndex = Number(isSelf);
  const arrows = Math.floor(dis / ARROW_STEP);
  for (let at = 0, count = MOST_ARROWS; at < arrows; at += count) {
    while (at + count > arrows) count /= 2;
    const strip = line.m_arrows.addChild(new Picture(marchArrows(count)));
    strip.color = isSelf ? LINE.own : LINE.others;
    strip.y = dis - (at + count) * ARROW_STEP;
  }
  line.m_t0.play(null, -1);
  const way = new DisplayNode();
  way.setXY(x, y).setScale(LINE.scaleX, 1);
  way.rotation = angle + 90;
  way.alpha = LINE.alpha;
  way.addChild(line).setXY(-line.width / 2, -dis);
  return way;
}

function hide(way: Way): void {
  way.line?.removeFromParent();
  rest(way);
}

/** Another may run in his place then. */
function rest(way: Way): void {
  if (!way.runs) return way.box?.removeFromParent();
  way.box?.dispose();
  way.box = undefined;
}

function drop(way: Way): void {
  way.line?.dispose();
  way.box?.dispose();
}

function placeOn({ from, to, share }: Traveller): PointLike {
  const done = Math.min(1, Math.max(0, share()));
  return { x: from.x + (to.x - from.x) * done, y: from.y + (to.y - from.y) * done };
}

/** Whether any of the way lies in the rectangle: it is cut off at each of its sides in turn. */
function crosses(view: Rectangle, from: PointLike, to: PointLike): boolean {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  let [first, last] = [0, 1];
  const sides = [
    [-dx, from.x - view.x],
    [dx, view.right - from.x],
    [-dy, from.y - view.y],
    [dy, view.bottom - from.y],
  ];
  for (const [outward, room] of sides) {
    if (outward === 0 && room < 0) return false;
    if (outward < 0) first = Math.max(first, room / outward);
    if (outward > 0) last = Math.min(last, room / outward);
  }
  return view.width > 0 && first <= last;
}
