/** A known player's way through the login of the production build. */
import type { Page } from "playwright-core";
import { AGREEMENTS_EDITION } from "../client/loginmodule/login/const/agreements";
import { LocalEnum } from "../client/src/utils/LocalUtil";
import type { StartMark } from "../client/src/utils/markStart";

/** The player looks at the login screen, and the game is fetched meanwhile. */
const READING_MS = 4000;
/** How far the login's great button lies above the screen's foot, in widths of the screen. */
const ENTER_ABOVE_FOOT = 0.2;
const MOST_TAPS = 400;

/** The device has been used by this account, who has agreed to everything. */
export async function rememberAccount(page: Page, userName: string): Promise<void> {
  await page.addInitScript(
    (stored) => stored.forEach(([key, value]) => localStorage.setItem(key, value)),
    [
      [LocalEnum.voLoginDataNew, JSON.stringify({ userName })],
      [LocalEnum.privacy, JSON.stringify(AGREEMENTS_EDITION)],
    ],
  );
}

/** Needs `watchLoadingPage`. */
export async function openLogin(page: Page, address: string, readingMs = READING_MS) {
  await page.goto(address);
  await page.waitForFunction("window.usableAt");
  await page.waitForTimeout(readingMs);
  await page.waitForLoadState("networkidle");
}

/** Taps the great button, and waits until the main screen is drawn. */
export async function walkIn(page: Page): Promise<void> {
  const marked = (station: StartMark) => `performance.getEntriesByName("start:${station}").length`;
  const { width, height } = page.viewportSize()!;
  for (let taps = 0; !(await page.evaluate(marked("admitted"))); taps++) {
    if (taps > MOST_TAPS) throw new Error("the login does not let the player in");
    await page.mouse.click(width / 2, height - width * ENTER_ABOVE_FOOT);
    await page.waitForTimeout(300);
  }
  await page.waitForFunction(marked("drawn"), undefined, { polling: 200 });
}
