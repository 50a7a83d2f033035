/**
 * Scenes for `npm run look`. Each file `<topic>.look.ts` exports scenes made by `onStage`,
 * `onLogin` or `inGame`; the picture is taken when the scene's script has ended.
 */
import { placeOfText, stage } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { checkPictures } from "./frame/checkPictures";
import { checkTaps } from "./frame/checkTaps";
import type { ArgsOfView, ViewName } from "./frame/viewTypes";
import { film, takeStrip } from "./frame/film";
import { dropPrompts, forgetOwed, putGreetingsAway } from "./frame/greetings";
import { changePlayer, emptyPage, enterGame, type GameOptions, leaveGame } from "./frame/keptPage";
import {
  draw,
  holdTime,
  isTimeHeld,
  passesSteadily,
  picturesArrived,
  play,
  poseCreatures,
  settle,
  show,
  stopAfter,
  until,
} from "./frame/time";

export {
  changePlayer,
  draw,
  dropPrompts,
  film,
  forgetOwed,
  type GameOptions,
  holdTime,
  leaveGame,
  play,
  settle,
  show,
  stopAfter,
  until,
};

const LOADING_PAGE = "zvgame-loading-page-lay";

type Script = () => unknown;
export type Scene = () => Promise<void>;

let isSpoilt = false;
/** The scene has ended in mid-movement, where little can be tapped. */
let isMoving = false;

/** The screen at rest, drawn once: from then on it stands still, and costs the machine nothing. */
async function end(): Promise<void> {
  isMoving = isTimeHeld();
  await settle();
  holdTime();
  if (passesSteadily() && !isMoving) poseCreatures();
  await picturesArrived();
  await draw();
}

/** On an empty stage with the game's art. */
export function onStage(script: Script): Scene {
  return async () => {
    await emptyPage();
    await script();
    await end();
  };
}

/** On the real page, from its first moment: the script waits for what it needs. */
export function onLogin(script: Script = () => {}): Scene {
  return async () => {
    await script();
    await end();
  };
}

/** Logged in as a player of its own, with the first view open. */
export function inGame(script: Script = () => {}, options: GameOptions = {}): Scene {
  return async () => {
    await emptyPage();
    await enterGame(options);
    await settle();
    // Scenes before this one may have moved the server's clock to a day on which these come by themselves.
    putGreetingsAway();
    await script();
    await end();
  };
}

/** A view of the table of views, opened in the game with the arguments that its type asks for. */
export function viewScene<Name extends ViewName>(
  name: Name,
  ...[args, options]: undefined extends ArgsOfView<Name>
    ? [args?: ArgsOfView<Name>, options?: GameOptions]
    : [args: ArgsOfView<Name>, options?: GameOptions]
): Scene {
  return inGame(async () => {
    const view = UINameConst.getUIInfoByKey(name);
    if (!view) throw new Error(`${name} is neither a scene nor a view`);
    await new Promise((completeCallback, fail) => {
      const openErrorBack = () => fail(new Error(`${name} did not open`));
      FGUIManager.ins.createOrOpenPanel2(view, { args, completeCallback, openErrorBack });
    });
  }, options);
}

/** For a scene that changes a table's row or a static: no other scene follows on its page. */
export function spoilPage(): void {
  isSpoilt = true;
}

/** What the tool asks when a scene has ended. */
export async function outcome(): Promise<{
  strip?: string;
  isSpoilt: boolean;
  textureMiB: number;
}> {
  if (!isMoving) checkTaps();
  return { strip: takeStrip(), isSpoilt, textureMiB: await checkPictures() };
}

/** Waits until a text of this pattern can be tapped, and tells where a finger finds it on the page. */
export async function placeOnPage(pattern: string): Promise<{ x: number; y: number }> {
  const place = () =>
    !document.getElementById(LOADING_PAGE) && placeOfText(new RegExp(`^${pattern}$`));
  await until(place);
  await show();
  const { x, y } = await until(place);
  return { x: x * stage.screenScale + (stage.canvas?.offsetLeft ?? 0), y: y * stage.screenScale };
}
