import { existsSync } from "node:fs";
import { homedir } from "node:os";
import { delimiter, join } from "node:path";
import { type Browser, chromium } from "playwright-core";

/** On the PATH. */
const COMMANDS = ["chromium", "chromium-browser", "google-chrome", "microsoft-edge"];
/** In a Mac's folders of programs. */
const MAC_APPS = ["Chromium", "Google Chrome", "Microsoft Edge"].map(
  (name) => `${name}.app/Contents/MacOS/${name}`,
);
/** In those of Windows, which always has the last. */
const WINDOWS_PROGRAMS = [
  "Chromium/Application/chrome.exe",
  "Google/Chrome/Application/chrome.exe",
  "Microsoft/Edge/Application/msedge.exe",
];

/**
 * Beside each page the browser would keep one of its own, for what its address bar suggests. It heeds
 * only the last list of its kind, so that what Playwright turns off is here too.
 */
const NOT_NEEDED = [
  "WebUIOmniboxPopup",
  "WebUIOmniboxAimPopup",
  "AimEnabled",
  "AvoidCorsURLLoaderRestartOnRedirect",
  "AvoidUnnecessaryBeforeUnloadCheckSync",
  "DestroyProfileOnBrowserClose",
  "HttpsFirstBalancedModeAutoEnable",
  "HttpsUpgrades",
  "LensOverlay",
  "MediaRouter",
  "NetworkTimeServiceQuerying",
  "OptimizationHints",
  "PaintHolding",
  "PreconnectToSearch",
  "SuppressFullscreenFromUnfocusedView",
  "ThirdPartyStoragePartitioning",
];

/** Of the browser that CHROMIUM names, else of the first that is installed. */
export function browserPath(): string | undefined {
  const { CHROMIUM, PATH = "", LOCALAPPDATA, ProgramFiles } = process.env;
  if (CHROMIUM) return CHROMIUM;
  const places: [programs: string[], folders: (string | undefined)[]][] = [
    [COMMANDS, PATH.split(delimiter)],
    [MAC_APPS, ["/Applications", join(homedir(), "Applications")]],
    [WINDOWS_PROGRAMS, [LOCALAPPDATA, ProgramFiles, process.env["ProgramFiles(x86)"]]],
  ];
  return places
    .flatMap(([programs, folders]) =>
      programs.flatMap((program) => folders.map((folder = "") => join(folder, program))),
    )
    .find(existsSync);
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
      `--disable-features=${NOT_NEEDED.join()}`,
      ...flags,
    ],
  });
}
