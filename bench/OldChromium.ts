/** A Chromium of early 2020, as the web views of phones from then still have it. Playwright drives none of that age. */
import { type ChildProcess, execFileSync, spawn } from "node:child_process";
import { once } from "node:events";
import {
  chmodSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from "node:fs";
import { writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import type { Readable } from "node:stream";
import { setTimeout as wait } from "node:timers/promises";
import { brotliDecompressSync } from "node:zlib";
import { WebSocket } from "ws";
import type { Engine } from "./firstMinutes";

/** The package that holds each, in a version of its own. */
const PACKAGE = "chrome-aws-lambda";
/**
 * The age passed to open must be one of these keys; the type lets any string through.
 */
const VERSIONS: Record<string, string> = {
  78: "1.20.4",
  80: "2.1.1",
  83: "3.1.1",
  88: "5.5.0",
  92: "10.1.0",
};
/**
 * Relative, so it depends on the directory the run is started from.
 */
const CACHE = "node_modules/.cache/oldChromium";
const FLAGS = ["--headless", "--no-sandbox", "--use-gl=swiftshader", "--ignore-gpu-blocklist"];

/**
 * The part of a reply that ask hands back. For a script, result.value holds what it returned; a
 * screenshot comes in data.
 */
interface Answer {
  result?: { value?: unknown };
  data?: string;
  exceptionDetails?: { text: string; exception?: { description?: string } };
}

export class OldChromium implements Engine {
  /**
   * Holds the resolver of each command still waiting for its reply, by command id.
   */
  private readonly answers = new Map<number, (answer: Answer) => void>();
  private lastId = 0;

  private constructor(
    private readonly browser: ChildProcess,
    private readonly socket: WebSocket,
  ) {
    // Events from the page carry no id, so no resolver is found. The optional call then skips its
    // argument too, and error.message is not read.
    socket.on("message", (text) => {
      const { id, result, error } = JSON.parse(String(text));
      // A refused command is given the same form as an exception in a script, so ask has one kind
      // of failure to check.
      this.answers.get(id)?.(result ?? { exceptionDetails: { text: error.message } });
      this.answers.delete(id);
    });
  }

  /** Fetched when it is first asked for. */
  static async open(age: string, width: number, height: number, ...flags: string[]) {
    const folder = fetched(age);
    // A fresh profile for each start keeps storage from an earlier run out; it is deleted when the
    // browser exits.
    const profile = mkdtempSync(join(tmpdir(), "old-chromium-"));
    const browser = spawn(
      `${folder}/chromium`,
      [
        ...FLAGS,
        ...flags,
        `--user-data-dir=${profile}`,
        "--remote-debugging-port=0",
        "about:blank",
      ],
      { stdio: ["ignore", "ignore", "pipe"] },
    );
    browser.once("exit", () => rmSync(profile, { recursive: true, force: true }));
    // Also when the run breaks off.
    process.once("exit", () => browser.kill());
    const address = `http://127.0.0.1:${await portOf(browser.stderr)}/json/new?about:blank`;
    const { webSocketDebuggerUrl } = (await (await fetch(address)).json()) as {
      webSocketDebuggerUrl: string;
    };
    const socket = new WebSocket(webSocketDebuggerUrl, { perMessageDeflate: false });
    await once(socket, "open");
    // The constructor starts listening for replies, so it has to run before the first ask.
    const chromium = new OldChromium(browser, socket);
    const screen = { width, height, deviceScaleFactor: 1, mobile: true };
    await chromium.ask("Emulation.setDeviceMetricsOverride", screen);
    await chromium.ask("Page.enable");
    return chromium;
  }

  async goto(url: string): Promise<void> {
    await this.ask("Page.navigate", { url });
    // The reply to the navigation does not mean that the page has loaded, hence the polling every
    // 100 ms.
    while ((await this.run("return document.readyState")) !== "complete") await wait(100);
  }

  /**
   * The script becomes the body of an async function: it may use await, and needs its own return
   * to give a value. The value comes back as a copy, so it should be plain data.
   */
  async run(script: string): Promise<unknown> {
    const { result } = await this.ask("Runtime.evaluate", {
      expression: `(async () => { ${script} })()`,
      awaitPromise: true,
      returnByValue: true,
    });
    return result?.value;
  }

  async tap(x: number, y: number): Promise<void> {
    await this.ask("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [{ x, y }] });
    await wait(50);
    await this.ask("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  }

  async type(text: string): Promise<void> {
    // Selecting the old text makes the insertion replace it. A field that can be selected must
    // have the focus, or the script throws.
    await this.run("document.activeElement.select()");
    await this.ask("Input.insertText", { text });
  }

  async picture(file: string): Promise<void> {
    const { data } = await this.ask("Page.captureScreenshot");
    await writeFile(file, Buffer.from(data!, "base64"));
  }

  async close(): Promise<void> {
    this.socket.close();
    this.browser.kill();
    // The listener from open was added earlier and runs first, so the profile is gone when this
    // returns.
    await once(this.browser, "exit");
  }

  /**
   * Sends one command and waits for the reply with the same id, so several may be under way at
   * once. Throws if the command or the script fails.
   */
  private async ask(method: string, params: object = {}): Promise<Answer> {
    const id = ++this.lastId;
    const answer = await new Promise<Answer>((resolve) => {
      // Stored before sending, so that the reply finds its resolver.
      this.answers.set(id, resolve);
      this.socket.send(JSON.stringify({ id, method, params }));
    });
    const { exceptionDetails: fault } = answer;
    if (fault) throw new Error(fault.exception?.description ?? fault.text);
    return answer;
  }
}

/** Gives the folder of its program. */
function fetched(age: string): string {
  const folder = resolve(CACHE, age);
  // The program file marks a finished folder. It is written after the install and the graphics
  // library, so a failure in those is tried again next time.
  if (existsSync(`${folder}/chromium`)) return folder;
  mkdirSync(folder, { recursive: true });
  // Makes npm take this folder as the project, instead of looking for one further up.
  writeFileSync(`${folder}/package.json`, "{}");
  const options = ["--ignore-scripts", "--omit=optional", "--legacy-peer-deps", "--silent"];
  execFileSync("npm", ["install", ...options, `${PACKAGE}@${VERSIONS[age]}`], { cwd: folder });
  const unpacked = (name: string) =>
    brotliDecompressSync(readFileSync(join(folder, "node_modules", PACKAGE, "bin", `${name}.br`)));
  mkdirSync(`${folder}/swiftshader`, { recursive: true });
  execFileSync("tar", ["x", "-C", `${folder}/swiftshader`], { input: unpacked("swiftshader.tar") });
  writeFileSync(`${folder}/chromium`, unpacked("chromium"));
  // A newly written file is not executable, and spawn would fail.
  chmodSync(`${folder}/chromium`, 0o755);
  rmSync(`${folder}/node_modules`, { recursive: true });
  return folder;
}

/** It chooses the port itself, and tells it among its complaints. */
function portOf(complaints: Readable): Promise<string> {
  return new Promise((found, fail) => {
    let text = "";
    complaints.on("data", (part) => {
      text += part;
      const [, port] = /ws:\/\/[\d.]+:(\d+)/.exec(text) ?? [];
      if (port) found(port);
    });
    complaints.on("end", () => fail(new Error(`the old Chromium does not start: ${text}`)));
  });
}
