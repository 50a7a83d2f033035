/**
 * Scenes for `npm run look`. Each file `<topic>.look.ts` exports scenes made by `onStage`,
 * `onLogin` or `inGame`; the picture is taken when the scene's script has ended.
 */
import { clock, http, launch, placeOfText, stage, tapText, textsOnScreen } from "../../engine";
import { whenDrawn } from "../../engine/res/pending";

const SETTLE_MS = 450; // longer than any window takes to open
const LOADING_PAGE = "zvgame-loading-page-lay";
const PATIENCE_MS = 60_000;
/** Scenes run side by side against one server. */
const ACCOUNT = `look${crypto.randomUUID().slice(0, 8)}`;

// Drawing in software takes most of a scene's time, so only what has settled is drawn.
stage.isDrawn = false;

type Script = () => unknown;
export type Scene = () => Promise<void>;

/** On an empty stage with the game's art. */
export function onStage(script: Script): Scene {
  return async () => {
    const [{ installArt }] = await Promise.all([import("../src/art"), launch()]);
    installArt();
    await script();
    await settle();
  };
}

/** On the real page, from its first moment: the script waits for what it needs. */
export function onLogin(script: Script = () => {}): Scene {
  return async () => {
    await script();
    await settle();
  };
}

export interface GameOptions {
  /** "new" stands on the character creation, the others on the main view. Default: "seasoned". */
  player?: "new" | "created" | "seasoned";
  shipGrade?: number;
  cLv?: number;
  chapter?: number;
  inGuild?: boolean;
  /** The amounts that he has, by item id or currency key. */
  stock?: Record<string, number>;
}

/** On the real page, logged in as a player of its own, with the first view open. */
export function inGame(script: Script = () => {}, options: GameOptions = {}): Scene {
  return async () => {
    const [{ LoginViewCtrl }, { PrivacyProtoCtrl }, { LoginLayers }, { LocalEnum, LocalUtil }] =
      await Promise.all([
        import("../loginmodule/login/ctrl/LoginViewCtrl"),
        import("../loginmodule/login/ctrl/PrivacyProtoCtrl"),
        import("../loginmodule/login/view/LoginLayers"),
        import("../src/utils/LocalUtil"),
      ]);
    await changePlayer({ player: "seasoned", ...options });
    await until("开始探险");
    LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName: ACCOUNT });
    PrivacyProtoCtrl.ins.isAgreed = true;
    await LoginViewCtrl.ins.login();
    LoginLayers.ins.closePopups();
    await until(() => !document.getElementById(LOADING_PAGE));
    await play(SETTLE_MS);
    tapText("开始探险");
    await until(() => !LoginViewCtrl.ins.isShowing);
    await settle();
    await script();
    await settle();
  };
}

/** A view of the table of views, opened in the game. */
export function viewScene(name: string, args?: unknown, options?: GameOptions): Scene {
  return inGame(async () => {
    const { FGUIManager, UINameConst } = await import("../src/manager/FGUI");
    const view = UINameConst.getUIInfoByKey(name);
    if (!view) throw new Error(`${name} is neither a scene nor a view`);
    await new Promise((completeCallback, fail) => {
      const openErrorBack = () => fail(new Error(`${name} did not open`));
      FGUIManager.ins.createOrOpenPanel2(view, { args, completeCallback, openErrorBack });
    });
  }, options);
}

/** Changes the scene's player on the server; the running game hears of it at once. */
export async function changePlayer({ player: sample, ...setup }: GameOptions): Promise<void> {
  const reply = await http.post(
    "/api/dev/player",
    JSON.stringify({ ...setup, sample, account: ACCOUNT }),
  );
  if (!reply.ok) throw new Error(`the player was not set up: ${reply.text}`);
}

/** Lets so much of the game's time pass. */
export async function play(ms: number): Promise<void> {
  const end = clock.elapsed + ms;
  await until(() => clock.elapsed >= end);
}

/** Waits until the text is on screen, or until the test gives something, which is returned. */
export async function until(text: string): Promise<true>;
export async function until<T>(test: () => T | null | undefined | false): Promise<T>;
export async function until(what: string | (() => unknown)): Promise<unknown> {
  const test = typeof what === "string" ? () => textsOnScreen().includes(what) : what;
  for (const end = performance.now() + PATIENCE_MS; performance.now() < end;) {
    const found = test();
    if (found) return found;
    await new Promise(requestAnimationFrame);
  }
  throw new Error(`waited in vain for ${what}; on screen: ${textsOnScreen().join(" | ")}`);
}

/** Waits until all pictures are there and what was opening stands still. */
export async function settle(): Promise<void> {
  await play(1);
  await whenDrawn();
  await play(SETTLE_MS);
  await whenDrawn();
  await draw();
}

/** Waits until a text of this pattern can be tapped, and tells where a finger finds it on the page. */
export async function placeOnPage(pattern: string): Promise<{ x: number; y: number }> {
  const place = () =>
    !document.getElementById(LOADING_PAGE) && placeOfText(new RegExp(`^${pattern}$`));
  await until(place);
  await settle();
  const { x, y } = await until(place);
  return { x: x * stage.screenScale + (stage.canvas?.offsetLeft ?? 0), y: y * stage.screenScale };
}

/** Draws the next frame. */
export async function draw(): Promise<void> {
  stage.isDrawn = true;
  await play(1);
  stage.isDrawn = false;
}
