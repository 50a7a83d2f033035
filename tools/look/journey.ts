import type { Page } from "playwright-core";

const MOST_STORY_TAPS = 200;
const TAP_PAUSE_MS = 250; // of the game's time: on a busy machine a story takes no more taps

/**
 * A new player's first minutes, with real touches and keys: account, agreement, character, the first
 * story; then the page is opened again, he is who he was, and the guide points where it did.
 */
export async function journey(page: Page): Promise<void> {
  const scene = (call: string, argument: string | number) =>
    page.evaluate(
      `import("/look/scene.ts").then((scene) => scene.${call}(${JSON.stringify(argument)}))`,
    );
  const touch = async (text: string) => {
    const { x, y } = (await scene("placeOnPage", text)) as { x: number; y: number };
    await page.touchscreen.tap(x, y);
  };

  await touch("登录");
  await touch("开始探险");
  await touch("同意");

  await touch("探宝人\\d+");
  await page.keyboard.press("ControlOrMeta+A");
  await page.keyboard.insertText("阿满");
  await page.keyboard.press("Enter");
  await touch("进入游戏");
  const hasFinger = () =>
    page.evaluate(
      `import("/src/manager/FGUI/index.ts").then(({ FGUIManager }) => FGUIManager.ins.pageNameOrderList.includes("VQGuideView"))`,
    );
  const { width, height } = page.viewportSize()!;
  const untilFinger = async () => {
    for (let taps = 0; !(await hasFinger()); taps++) {
      if (taps > MOST_STORY_TAPS) throw new Error("the guide never pointed at the first step");
      await page.touchscreen.tap(width / 2, height / 4);
      await scene("play", TAP_PAUSE_MS);
    }
  };
  await untilFinger();

  await page.reload();
  await touch("开始探险");
  await untilFinger();
  await scene("placeOnPage", "探宝");
  const name = await page.evaluate(
    `import("/src/manager/DataCenter/index.ts").then(({ DC }) => DC.selfVo.nickname)`,
  );
  if (name !== "阿满") throw new Error(`the player came back as ${name}`);
}
