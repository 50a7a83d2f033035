/**
 * The page's half of `npm run phone`. Its time passes only while `live` runs, and it paints as a player's
 * does: what has changed, and what rests behind a window a few times a second.
 */
import {
  canTap,
  chance,
  clock,
  type DisplayNode,
  findNodes,
  FRAME_MS,
  pathOf,
  placeOf,
  placeOfText,
  Rectangle,
  stage,
  textsOnScreen,
  uiRoot,
} from "../../../engine";
import { doNext as follow } from "../../../testing/newcomer";
import { FGUIManager } from "../../src/manager/FGUI";
import { paintAnew, read } from "./canvas";
import { keep, takeStrip } from "./film";
import { emptyPage, enterGame, type GameOptions } from "./keptPage";
import { hasUnseenWindow, holdTime, live, picturesArrived } from "./time";

export { live, takeStrip };

/** What rests behind a window is due by then. */
const REST_MS = 300;

type Place = [x: number, y: number];

export async function enter(options: GameOptions): Promise<void> {
  await emptyPage();
  await enterGame(options);
  holdTime();
  stage.isDrawn = true;
}

export async function take(caption: string): Promise<void> {
  await picturesArrived();
  clock.step(0);
  keep(caption);
}

export const texts = (): string => textsOnScreen().join(" | ");

export function tapOn(what: string): void {
  const [x, y] = /^\d+,\d+$/.test(what) ? what.split(",").map(Number) : placeFor(what);
  stage.input.tap(x, y);
}

function placeFor(what: string): Place {
  const named = findNodes(({ name }) => `#${name}` === what, uiRoot).find((node) => canTap(node));
  const place = named ? placeOf(named) : placeOfText(what);
  if (!place) throw new Error(`nothing of this name takes a tap; on screen: ${texts()}`);
  return [place.x, place.y];
}

export async function drag([fromX, fromY]: Place, [toX, toY]: Place): Promise<void> {
  const { input } = stage;
  input.press(fromX, fromY);
  for (const part of [0.25, 0.5, 0.75, 1]) {
    input.move(fromX + (toX - fromX) * part, fromY + (toY - fromY) * part);
    await live(FRAME_MS);
  }
  input.release(toX, toY);
}

/** One look of a player who follows guide, task line and dots. Gives the window in which he has tapped. */
export function doNext(): string | undefined {
  if (hasUnseenWindow()) return undefined;
  const { topPageName } = FGUIManager.ins;
  const { lastTapTime } = stage.input;
  follow();
  return stage.input.lastTapTime === lastTapTime ? undefined : topPageName;
}

/** A tap of somebody who tries whatever answers. Gives what he has tapped. */
export function tapAnything(): string {
  const heard = findNodes((node) => node.hears && canTap(node));
  if (heard.length === 0) return "nothing"; // a window is on its way in
  const node = heard[chance.int(0, heard.length - 1)];
  const { x, y } = placeOf(node)!;
  stage.input.tap(x, y);
  return pathOf(node);
}

/** Paints all anew, and tells where the picture has wrongly stood still. */
export async function repaint(): Promise<string | undefined> {
  while (stage.stillFor.size > 0) await live(FRAME_MS);
  await picturesArrived();
  stage.input.lastTouchTime = clock.elapsed; // else half of the frames would do
  clock.step(REST_MS);
  const stood = read();
  keep("as it stood");
  const area = areaOf(paintAnew(), stood);
  if (!area) return undefined;
  keep("painted anew");
  const isAround = (node: DisplayNode) => surrounds(node.localToGlobalRect(), area);
  const around = findNodes((node) => node.container.children.length > 0 && isAround(node));
  const size = ({ width, height }: DisplayNode) => width * height;
  const nearest = around.reduce((best, node) => (size(node) > size(best) ? best : node), stage);
  return `${pathOf(nearest)} at ${[area.x, area.y, area.width, area.height].map(Math.round)}`;
}

/** What surrounds the pixels that differ, on the stage. */
function areaOf(pixels: Uint32Array, others: Uint32Array): Rectangle | undefined {
  const { width, height } = stage.canvas!;
  let [left, top, right, bottom] = [width, height, 0, 0];
  pixels.forEach((pixel, at) => {
    if (pixel === others[at]) return;
    const [x, y] = [at % width, height - 1 - Math.floor(at / width)];
    [left, top] = [Math.min(left, x), Math.min(top, y)];
    [right, bottom] = [Math.max(right, x + 1), Math.max(bottom, y + 1)];
  });
  const scale = stage.width / width;
  if (right === 0) return undefined;
  return new Rectangle(left * scale, top * scale, (right - left) * scale, (bottom - top) * scale);
}

const surrounds = (outer: Rectangle, inner: Rectangle): boolean =>
  outer.x <= inner.x + 1 &&
  outer.y <= inner.y + 1 &&
  outer.x + outer.width >= inner.x + inner.width - 1 &&
  outer.y + outer.height >= inner.y + inner.height - 1;
