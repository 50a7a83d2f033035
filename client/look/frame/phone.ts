/** The page's half of `npm run phone`. Its time passes only while `live` runs. */
import {
  canTap,
  findNodes,
  FRAME_MS,
  placeOf,
  placeOfText,
  stage,
  textsOnScreen,
  uiRoot,
} from "../../../engine";
import { doNext as follow } from "../../../testing/newcomer";
import { FGUIManager } from "../../src/manager/FGUI";
import { emptyPage, enterGame, type GameOptions } from "./keptPage";
import { hasUnseenWindow, holdTime, live } from "./time";

export { take, takeStrip } from "./film";
export { live };

type Place = [x: number, y: number];

export async function enter(options: GameOptions): Promise<void> {
  await emptyPage();
  await enterGame(options);
  holdTime();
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
