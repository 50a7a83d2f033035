import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";
import { type Browser, chromium } from "playwright-core";

const NAMES = ["chromium", "chromium-browser", "google-chrome"];
const MAC_CHROME = "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome";

/** Of the browser that CHROMIUM names, else of the first on the PATH. */
export function browserPath(): string | undefined {
  const folders = (process.env.PATH ?? "").split(delimiter);
  const found = NAMES.flatMap((name) => folders.map((folder) => join(folder, name)));
  return process.env.CHROMIUM ?? [...found, MAC_CHROME].find(existsSync);
}

/** Headless Chromium with WebGL in software. */
export function openBrowser(...flags: string[]): Promise<Browser> {
  const executablePath = browserPath();
  if (!executablePath) throw new Error("No Chromium: install it, or set CHROMIUM to its path.");
  return chromium.launch({
    executablePath,
    args: [
      "--use-angle=swiftshader",
      "--enable-unsafe-swiftshader",
      "--ignore-gpu-blocklist",
      ...flags,
    ],
  });
}
