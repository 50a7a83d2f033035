/** A window of WebKitGTK on a screen of its own, driven by Debian's webkit2gtk-driver. */
import { type ChildProcess, spawn, spawnSync } from "node:child_process";
import { once } from "node:events";
import { writeFile } from "node:fs/promises";
import { createServer } from "node:net";
import { setTimeout as wait } from "node:timers/promises";
import type { Engine } from "./firstMinutes";

const DRIVER = "WebKitWebDriver";
const SCREEN = "Xvfb";
/**
 * How long `begin` goes on asking for a session before its last error is thrown.
 */
const PATIENCE_MS = 10_000;

/**
 * The driver answers plain HTTP: `goto`, `run`, `tap`, `type` and `picture` each end in `ask`,
 * which sends one command below the session's address. That address exists only once both
 * processes run, so `open` is the way in and the constructor stays private.
 */
export class WebKit implements Engine {
  private constructor(
    private readonly session: string,
    private readonly processes: readonly ChildProcess[],
  ) {}

  /** What has to be installed first, if anything. */
  static get missing(): string | undefined {
    const isThere = (command: string) => spawnSync("which", [command]).status === 0;
    const packages = { [DRIVER]: "webkit2gtk-driver", [SCREEN]: "xvfb" };
    const lacking = Object.entries(packages).filter(([command]) => !isThere(command));
    // With both lacking this gives "webkit2gtk-driver xvfb"; with none the empty text becomes
    // undefined.
    return lacking.map(([, name]) => name).join(" ") || undefined;
  }

  static async open(width: number, height: number): Promise<WebKit> {
    // Twice the height leaves room for the window to grow by its own bar further down.
    const size = `${width}x${height * 2}x24`;
    // Xvfb chooses a free display itself and writes its number to descriptor 3, the pipe at the
    // fourth place of `stdio`. Waiting for that number also keeps the driver from starting without
    // a screen.
    const screen = spawn(SCREEN, ["-displayfd", "3", "-screen", "0", size], {
      stdio: ["ignore", "ignore", "ignore", "pipe"],
    });
    const [display] = await once(screen.stdio[3]!, "data");
    const port = await freePort();
    const driver = spawn(DRIVER, [`--port=${port}`], {
      env: { ...process.env, DISPLAY: `:${String(display).trim()}` },
      stdio: "ignore",
    });
    const processes = [driver, screen];
    // Also when the run breaks off.
    process.once("exit", () => processes.forEach((child) => child.kill()));
    const address = `http://127.0.0.1:${port}/session`;
    const { sessionId } = await begin(address);
    const webkit = new WebKit(`${address}/${sessionId}`, processes);
    const inner = async () => (await webkit.run("return innerHeight")) as number;
    // A first size to measure by: if 800 is asked for and the page gets 740, the next request is
    // for 2 * 800 - 740 = 860, and the page has its 800.
    await webkit.ask("window/rect", { x: 0, y: 0, width, height });
    // The window's own bar takes some of it.
    await webkit.ask("window/rect", { width, height: height * 2 - (await inner()) });
    return webkit;
  }

  goto(url: string): Promise<unknown> {
    return this.ask("url", { url });
  }

  run(script: string): Promise<unknown> {
    return this.ask("execute/sync", { script, args: [] });
  }

  tap(x: number, y: number): Promise<unknown> {
    // The finger is placed before it goes down, and the pause holds it there for 50 ms before it
    // lifts.
    const [at, down, up] = [
      { type: "pointerMove", x: Math.round(x), y: Math.round(y), duration: 0 },
      { type: "pointerDown", button: 0 },
      { type: "pointerUp", button: 0 },
    ];
    const parameters = { pointerType: "touch" };
    const pause = { type: "pause", duration: 50 };
    const finger = { type: "pointer", id: "finger", parameters, actions: [at, down, pause, up] };
    return this.ask("actions", { actions: [finger] });
  }

  async type(text: string): Promise<void> {
    // Selected text is replaced by the first key. The focused element must have `select()`, as
    // inputs do, or the script fails and nothing is typed.
    await this.run("document.activeElement.select()");
    const actions = Array.from(text, (value) => [
      { type: "keyDown", value },
      { type: "keyUp", value },
    ]).flat();
    await this.ask("actions", { actions: [{ type: "key", id: "keys", actions }] });
  }

  async picture(file: string): Promise<void> {
    await writeFile(file, Buffer.from((await this.ask("screenshot")) as string, "base64"));
  }

  async close(): Promise<void> {
    // The session ends first, because the driver has to be alive to answer.
    await fetch(this.session, { method: "DELETE" });
    for (const child of this.processes) child.kill();
  }

  private ask(command: string, body?: object): Promise<unknown> {
    return ask(`${this.session}/${command}`, body);
  }
}

async function ask(url: string, body?: object): Promise<unknown> {
  // Without a body, `JSON.stringify` gives undefined and a GET goes out. The driver wraps failures
  // in `value` too, so the reply is read before its status is judged.
  const reply = await fetch(url, { method: body ? "POST" : "GET", body: JSON.stringify(body) });
  const { value } = (await reply.json()) as { value: unknown };
  if (!reply.ok) throw new Error((value as { message: string }).message);
  return value;
}

/** The driver takes a moment until it listens. */
async function begin(address: string): Promise<{ sessionId: string }> {
  // The loop has no condition: it ends with a session, or with the latest error once the time is
  // up.
  for (const end = performance.now() + PATIENCE_MS; ; await wait(100)) {
    try {
      return (await ask(address, { capabilities: {} })) as { sessionId: string };
    } catch (error) {
      if (performance.now() > end) throw error;
    }
  }
}

async function freePort(): Promise<number> {
  // Port 0 lets the system choose; the server is closed again so that the driver can take the
  // number.
  const server = createServer().listen(0, "127.0.0.1");
  await once(server, "listening");
  const { port } = server.address() as { port: number };
  server.close();
  return port;
}
