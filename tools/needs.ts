/**
 * What the tests need beside the packages: Chromium and a Chinese font. On Debian and its kin they are
 * installed, where nobody need be asked for a password; elsewhere the tests end here, with the command
 * to type.
 */
import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { browserPath } from "./look/browser";

type Need = "browser" | "font";

/** The first that the machine has. `fontconfig` tells which fonts there are. */
const INSTALLERS: (Record<Need, string> & { command: string })[] = [
  { command: "apt-get install", browser: "chromium", font: "fonts-noto-cjk fontconfig" },
  { command: "dnf install", browser: "chromium", font: "google-noto-sans-cjk-fonts fontconfig" },
  { command: "pacman -S", browser: "chromium", font: "noto-fonts-cjk fontconfig" },
  { command: "brew install --cask", browser: "google-chrome", font: "font-noto-sans-cjk" },
];

const sh = (line: string) =>
  spawnSync("sh", ["-c", line], { encoding: "utf8", stdio: ["ignore", "pipe", "inherit"] });
const runs = (line: string): boolean => sh(`${line} >/dev/null 2>&1`).status === 0;

function missing(): Need[] {
  const needs: Need[] = browserPath() ? [] : ["browser"];
  // Other systems come with a Chinese font.
  if (process.platform === "linux" && !sh("fc-list :lang=zh 2>/dev/null").stdout)
    needs.push("font");
  return needs;
}

function installs(packages: string): boolean {
  const sudo = process.getuid?.() === 0 ? "" : "sudo -n ";
  if (!runs("command -v apt-get") || (sudo && !runs("sudo -n true"))) return false;
  console.log(`installing ${packages}`);
  const quiet = `${sudo}env DEBIAN_FRONTEND=noninteractive apt-get -qq`;
  return (
    sh(`${quiet} update && ${quiet} install -y --no-install-recommends ${packages}`).status === 0
  );
}

const { CHROMIUM } = process.env;
const needs = missing();
if (CHROMIUM && !existsSync(CHROMIUM)) {
  console.error(`CHROMIUM is to name the browser's file, and there is no ${CHROMIUM}.`);
  process.exitCode = 1;
} else if (needs.length > 0) {
  const installer = INSTALLERS.find(({ command }) => runs(`command -v ${command.split(" ")[0]}`));
  const packages = needs.map((need) => installer?.[need]).join(" ");
  if (!installer || !installs(packages) || missing().length > 0) {
    const sudo = installer?.command.startsWith("brew") ? "" : "sudo ";
    const how = installer
      ? `Type:\n\n  ${sudo}${installer.command} ${packages}\n`
      : "Install them, or set CHROMIUM to the browser's path.";
    console.error(`The tests need Chromium and a Chinese font. ${how}`);
    process.exitCode = 1;
  }
}
