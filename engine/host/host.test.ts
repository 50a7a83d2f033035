// @ownModules: the transport must be the page's own, and other files leave theirs behind.
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import {
  http,
  page,
  resetHost,
  SILENT_MUSIC_MS,
  SilentOutput,
  Socket,
  sound,
  startFrames,
  storage,
  type TransportEvents,
} from ".";
import { clock, timer } from "../core";

afterEach(() => {
  // resetHost leaves the transports as they are, so the spies that tests put on them must be taken
  // off here.
  vi.restoreAllMocks();
  resetHost();
});

test("late events of a replaced connection never reach the new one", () => {
  const lines: TransportEvents[] = [];
  // Keeps the events of each connection in order of opening, so that the replaced one can be made
  // to speak late.
  vi.spyOn(Socket, "transport").mockImplementation((_, events) => {
    lines.push(events);
    return { send() {}, close: events.close };
  });
  const socket = new Socket();
  const heard: string[] = [];
  for (const name of ["open", "message", "error", "close"])
    socket.on(name, null, () => heard.push(name));
  socket.connect("ws://a");
  lines[0].open();
  socket.connect("ws://b");
  expect(socket.send(Uint8Array.of(1))).toBe(false);
  lines[1].open();
  lines[0].message(Uint8Array.of(1));
  lines[0].error();
  lines[0].close();
  expect([heard, socket.connected]).toEqual([["open", "open"], true]);
  socket.close();
  expect(heard.at(-1)).toBe("close");
});

test("a request that fails on the way answers, not ok", async () => {
  vi.spyOn(http, "transport").mockRejectedValue(new Error("offline"));
  expect(await http.get("/notice")).toEqual({ ok: false, text: "", isLost: true });
});

test("a slow line brings a long file whole, and one that has fallen silent is given up", async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let line: ReadableStreamDefaultController<Uint8Array> | undefined;
  vi.stubGlobal("fetch", async (_: string, { signal }: RequestInit) => {
    const body = new ReadableStream<Uint8Array>({ start: (opened) => void (line = opened) });
    // A real fetch fails the body when its signal is aborted. Without the same here, the reader
    // would wait for ever on the silent line.
    signal?.addEventListener("abort", () => line?.error(signal.reason));
    return new Response(body);
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  const bytes = new TextEncoder().encode("提着灯，慢慢走");
  const whole = http.get("/tables");
  for (const byte of bytes) {
    // Each of the 21 bytes comes 1 ms before the line would be given up, about 315 seconds in all:
    // the patience counts from the last arrival. A character has three bytes here, so the decoder
    // must also join what the parts cut.
    await vi.advanceTimersByTimeAsync(http.patienceMs - 1);
    line?.enqueue(Uint8Array.of(byte));
  }
  await vi.advanceTimersByTimeAsync(0);
  line?.close();
  expect(await whole).toEqual({ ok: true, text: "提着灯，慢慢走" });
  const broken = http.get("/tables");
  await vi.advanceTimersByTimeAsync(0);
  line?.enqueue(bytes);
  // The bytes make up the whole text, but the body is not closed. The wait runs out, and what has
  // come is dropped.
  await vi.advanceTimersByTimeAsync(http.patienceMs);
  expect(await broken).toEqual({ ok: false, text: "", isLost: true });
});

test("what a full storage refuses is logged and lasts for the session", () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  // JSON.parse throws on this text, which serves as the refusal of a full storage.
  const setItem = vi.fn().mockImplementation(() => JSON.parse("full"));
  storage.backend = { getItem: () => "old", setItem, removeItem() {} };
  storage.setItem("server", "new");
  expect([storage.getItem("server"), warn.mock.calls.length]).toEqual(["new", 1]);
  expect(storage.isLasting).toBe(false);
});

/** The display's frames, each with its stamp and the time at which it runs. */
function display(onLeap: () => void) {
  clock.reset();
  let time = 0;
  let onFrame: FrameRequestCallback = () => {};
  vi.stubGlobal("document", { hidden: false });
  vi.stubGlobal("requestAnimationFrame", (next: FrameRequestCallback) => (onFrame = next) && 1);
  vi.stubGlobal("cancelAnimationFrame", () => {});
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.spyOn(performance, "now").mockImplementation(() => time);
  // Both clocks run from the same time, so their difference stays at 1e12 until a test moves the
  // date alone. startFrames reads it at once, so they must be in place before.
  const date = vi.spyOn(Date, "now").mockImplementation(() => 1e12 + time);
  onTestFinished(startFrames(onLeap));
  const frame = (stamp: number, runsAt = stamp) => {
    time = runsAt;
    onFrame(stamp);
  };
  return { date, frame, now: () => time };
}

test("a frame that waited for a long task is no sleep of the device", () => {
  const leaps = vi.fn();
  const { date, frame, now } = display(leaps);
  frame(0);
  // Stamped 20 but run at 2520. Against its stamp the date would seem 2500 ms ahead, more than the
  // 2000 that make a leap; against performance.now it has not moved.
  frame(20, 2520);
  frame(2540);
  expect([clock.now - Date.now(), leaps.mock.calls.length]).toEqual([0, 0]);
  // The date alone jumps. The first frame leaps and takes the new difference as the usual one, so
  // the second does not leap again.
  date.mockImplementation(() => 2e12 + now());
  frame(2560);
  frame(2580);
  expect([clock.now - Date.now(), leaps.mock.calls.length]).toEqual([0, 1]);
});

test("behind another app the date goes on, and play waits where it was", () => {
  const leaps = vi.fn();
  const { frame } = display(leaps);
  const offerEnds = vi.fn();
  frame(0);
  frame(20);
  timer.once(3000, null, offerEnds);
  frame(600_000);
  expect([clock.now - Date.now(), leaps.mock.calls.length]).toEqual([0, 1]);
  // Only 2900 ms after the return, the timer's 3000 have not passed, though the date is ten
  // minutes on.
  frame(602_900);
  expect(offerEnds).not.toHaveBeenCalled();
  frame(603_100);
  expect(offerEnds).toHaveBeenCalled();
});

test("the page opens only web links and runs only its own scripts", async () => {
  for (const link of ["javascript:alert(1)//http://", "data:text/html,x", "https://a.example/"]) {
    page.openLink(link);
  }
  // The first path has no scheme but names another host, so its origin is not the page's; a
  // refused script is not noted either.
  for (const path of ["//a.example/x.js", "libs2/console.js"]) await page.loadScript(path);
  expect(page.requests).toEqual(["open https://a.example/", "script libs2/console.js"]);
});

test("only a sound that reaches its end calls back, muted or not", () => {
  const output = (sound.output = new SilentOutput());
  const ended: string[] = [];
  const done = (name: string) => () => ended.push(name);
  // Music loops without end by default; one loop gives it an end that could call back.
  sound.playMusic("old", { loops: 1, done: done("old") });
  sound.playMusic("new", { loops: 1, done: done("new") });
  sound.playSound("endless", { loops: 0, volume: 0.4, done: done("endless") });
  sound.playSound("endless", { volume: 0.9 }); // nor does one play change the volume of another
  sound.musicMuted = true;
  clock.step(SILENT_MUSIC_MS);
  expect(ended).toEqual(["new"]);
  expect(output.plays.slice(1).map((play) => play.volume)).toEqual([0, 0.4, 0.9]);
});
