/*
 * Checks, with a fake clock and a stubbed browser, when effects are heard or dropped and how
 * waiting music is computed. The globals are stubbed before each test, because the output's
 * constructor registers its listeners on them. Where effects are played, a dispatched "pointerup"
 * then makes the context, which the test reaches through a static field.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { WebAudioOutput } from "./WebAudioOutput";

/** As much of a browser's sound as tells what is heard: a source that is still connected while the clock runs. */
class FakeContext {
  static last: FakeContext;
  state = "running";
  currentTime = 0;
  destination = {};
  connected = new Set<unknown>();

  constructor() {
    FakeContext.last = this;
  }
  createDynamicsCompressor() {
    const [threshold, knee, ratio, attack, release] = Array.from({ length: 5 }, () => ({}));
    return { threshold, knee, ratio, attack, release, connect: (to: unknown) => to };
  }
  createGain() {
    const gain = {
      gain: { value: 1, setTargetAtTime() {} },
      // The limiter's level gain goes straight to the destination and is not counted, so the set
      // holds just the gains of effects.
      connect: (to: unknown) => to === this.destination || this.connected.add(gain),
      disconnect: () => this.connected.delete(gain),
    };
    return gain;
  }
  played: unknown[][] = [];
  /**
   * No source ever calls its `onended`, so an effect that has begun stays connected unless the
   * output drops it.
   */
  createBufferSource = () => ({
    connect: (to: unknown) => to,
    start: (...place: unknown[]) => this.played.push(place),
    stop() {},
  });
  createBuffer = (_channels: number, length: number, rate: number) => ({
    duration: length / rate,
    copyToChannel() {},
  });
  decodeAudioData = async () => ({ duration: 2 });
  resume = async () => {};
}

beforeEach(() => {
  vi.useFakeTimers();
  // A new target for each test: listeners of an earlier output hear none of its touches.
  vi.stubGlobal("window", new EventTarget());
  vi.stubGlobal("document", Object.assign(new EventTarget(), { hidden: false }));
  vi.stubGlobal("AudioContext", FakeContext);
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each([
  { moment: "on a good line", lineMs: 100, state: "running", heard: 3 },
  {
    moment: "at the first touch, as the sound awakes",
    lineMs: 0,
    state: "suspended",
    wakesAt: 200,
    heard: 3,
  },
  { moment: "whose files come late", lineMs: 1500, state: "running", heard: 0 },
  {
    moment: "that may come late and do",
    lineMs: 1500,
    state: "running",
    latestMs: 2000,
    heard: 3,
  },
  { moment: "during a call", lineMs: 0, state: "interrupted", wakesAt: 9000, heard: 0 },
])(
  "of three effects $moment $heard are heard",
  async ({ lineMs, state, wakesAt, latestMs = 500, heard }) => {
    // A new response for each call, since a body can be read only once.
    const answer = () => new Promise((done) => setTimeout(() => done(new Response("")), lineMs));
    vi.stubGlobal("fetch", answer);
    const output = new WebAudioOutput((url) => url);
    window.dispatchEvent(new Event("pointerup"));
    const context = FakeContext.last;
    // Set after the touch, which has made the context; the fake `resume` leaves it as it is.
    context.state = state;
    if (wakesAt) setTimeout(() => (context.state = "running"), wakesAt);
    const ended = vi.fn<() => void>();
    for (const url of ["hit", "hurt", "fall"])
      output.start({ url, loops: 1, music: false, volume: 1, latestMs }, ended);
    await vi.advanceTimersByTimeAsync(10_000);
    // Each effect is either still connected or has told its end: with files after 1500 ms and a
    // limit of 500, that gives [0, 3].
    expect([context.connected.size, ended.mock.calls.length]).toEqual([heard, 3 - heard]);
  },
);

test("what was got ahead is heard within the tap, also when the line has gone", async () => {
  const fetched = vi.fn<(url: string) => Promise<Response>>(async () => new Response(""));
  vi.stubGlobal("fetch", fetched);
  const output = new WebAudioOutput((url) => url);
  window.dispatchEvent(new Event("pointerup"));
  await output.prepare("won");
  fetched.mockRejectedValue(new Error("no line"));
  output.start({ url: "won", loops: 1, music: false, volume: 1, latestMs: 0 }, () => {});
  // Nothing is awaited since `start`, so this fails if the effect begins even a microtask later.
  expect([FakeContext.last.connected.size, fetched.mock.calls.length]).toEqual([1, 1]);
});

test("of an effect with three takes one whole one is heard", async () => {
  const output = new WebAudioOutput(() => async () => {
    return { samples: new Float32Array(30), rate: 10, seconds: 1 };
  });
  window.dispatchEvent(new Event("pointerup"));
  await output.prepare("hit");
  // 30 samples at 10 a second last 3 seconds, so three takes; floor(0.99 * 3) = 2 picks the last,
  // from second 2 for 1 second.
  vi.spyOn(Math, "random").mockReturnValue(0.99);
  output.start({ url: "hit", loops: 1, music: false, volume: 1, latestMs: 0 }, () => {});
  expect(FakeContext.last.played).toEqual([[0, 2, 1]]);
});

test("the music that waits for the first touch is computed once, and given up with it", async () => {
  const orders: AbortSignal[] = [];
  const output = new WebAudioOutput(() => (signal) => {
    orders.push(signal);
    return new Promise(() => {});
  });
  const voice = output.start(
    { url: "login", loops: 0, music: true, volume: 1, latestMs: 0 },
    () => {},
  );
  // Without a touch there is no context, so `start` only notes the music down.
  expect(orders.length).toBe(0);
  for (let i = 0; i < 2; i++) output.composeFirst();
  voice.stop();
  expect(orders.map(({ aborted }) => aborted)).toEqual([true]);
});
