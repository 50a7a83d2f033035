import type { Page } from "playwright-core";

/**
 * A new player's first minutes, with real touches and keys: account, agreement, character, main
 * screen; then the page is opened again, and he is who he was.
 */
export async function journey(page: Page): Promise<void> {
  const scene = (call: string, text: string) =>
    page.evaluate(
      `import("/look/scene.ts").then((scene) => scene.${call}(${JSON.stringify(text)}))`,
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
  await scene("placeOnPage", "探宝");

  await page.reload();
  await touch("开始探险");
  await scene("placeOnPage", "探宝");
  const name = await page.evaluate(
    `import("/src/manager/DataCenter/index.ts").then(({ DC }) => DC.selfVo.nickname)`,
  );
  if (name !== "阿满") throw new Error(`the player came back as ${name}`);
}
