/*
 * Runs `MusicPlayer` against an imitated audio context and loader, and checks which recordings it
 * orders, when each source starts and from which second, and when it is stopped. Time has two
 * parts here: vitest's fake timers, and the context's `currentTime`, which moves only through
 * `wait`. A test starts and stops voices between calls of `wait`, then reads the lists that the
 * imitation has filled.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { MusicPlayer } from "./MusicPlayer";

/** As much of a browser's sound as tells when each source starts, from where, and when it falls silent. */
function stage(seconds: number) {
  const sources: { name: string; at: number; from: number; until: number; loop: boolean }[] = [];
  // Constant sources serve as alarms: `wait` calls `onended` on those whose stop time has been
  // reached.
  const marks: { at: number; onended?: () => void }[] = [];
  // All nodes share this one parameter and fades do nothing, so volumes cannot be checked here,
  // only starts and stops.
  const param = { value: 0, setTargetAtTime() {} };
  const node = () => ({
    connect: (to: unknown) => to,
    disconnect() {},
    gain: param,
    delayTime: param,
  });
  const context = {
    currentTime: 0,
    createGain: node,
    createDelay: node,
    createChannelMerger: node,
    createBufferSource() {
      const source = {
        ...node(),
        loop: false,
        buffer: { name: "" },
        name: "",
        at: 0,
        from: 0,
        until: Infinity,
        start(at: number, from: number) {
          Object.assign(source, { at, from, name: source.buffer.name });
          sources.push(source);
        },
        stop: (at: number) => (source.until = at),
      };
      return source;
    },
    createConstantSource() {
      const mark = {
        ...node(),
        offset: param,
        start() {},
        at: 0,
        stop: (at = 0) => (mark.at = at),
      };
      marks.push(mark);
      return mark;
    },
  };
  const given: string[] = [];
  const ordered: string[] = [];
  // The number in a buffer's name counts the orders so far: "a1" heard twice is one recording used
  // again, while "a2" was ordered anew. "slow" never arrives, so it can only be given up.
  const load = (name: string, signal: AbortSignal) => {
    ordered.push(name);
    signal.addEventListener("abort", () => given.push(`${name} given up`));
    const buffer = { name: `${name}${ordered.length}`, numberOfChannels: 1 };
    const recording = { buffer, seconds, rest: 10 };
    return name === "slow" ? new Promise<never>(() => {}) : Promise.resolve(recording as never);
  };
  return {
    player: new MusicPlayer(context as never, node() as never, load as never),
    sources,
    given,
    ordered,
    // Loading and timers get a second while the audio clock still shows the old time; then it
    // jumps to `until`. `splice(0)` empties the list first, so alarms set by an `onended` wait for
    // the next call instead of being lost.
    async wait(until: number) {
      await vi.advanceTimersByTimeAsync(1000);
      context.currentTime = until;
      for (const mark of marks.splice(0))
        if (mark.at > until) marks.push(mark);
        else mark.onended?.();
      await vi.advanceTimersByTimeAsync(0);
    },
  };
}

const play = (url: string) => ({ url, loops: 1, volume: 1, music: true, latestMs: 0 });
const nothing = () => {};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** From 0.02 on, by when the browser knows of it. */
const heard = ({ sources }: ReturnType<typeof stage>) =>
  sources.map(({ name, at, loop }) => `${name} ${at.toFixed(2)}${loop ? " for ever" : ""}`);

// `ends` are the clock readings passed to `wait` one after another. With rounds of 60 seconds and
// a rest of 10, the second round ends at 120.02 and the third starts at 130.02; the fourth follows
// directly at 190.02, and the fifth after another rest at 260.02.
test.each([
  {
    what: "a round begins at the very end of the one before, and after every second there is a rest",
    ends: [60, 120, 190, 250],
    heard: ["a1 0.02", "a1 60.02", "a1 130.02", "a1 190.02", "a1 260.02"],
  },
  {
    what: "one whose end a stalled page has missed is not heard over itself",
    ends: [61.5],
    heard: ["a1 0.02", "a1 61.50"],
  },
  {
    what: "each round is played anew if there was time for it",
    ends: [60],
    aheadMs: 50_000,
    heard: ["a1 0.02", "a2 60.02"],
  },
  {
    what: "music without end does the same by itself",
    loops: 0,
    ends: [60],
    heard: ["a1 0.02", "a1 60.02"],
  },
  { what: "what nobody repeats ends", loops: 1, ends: [60, 120], heard: ["a1 0.02"] },
])("$what", async ({ ends, loops, aheadMs = 0, heard: expected }) => {
  const bench = stage(60);
  const { player, wait } = bench;
  // Without `loops` the piece is started again by its own end callback. Where `loops` is given the
  // callback does nothing, so any further round comes from the player.
  const again = (): void =>
    void player.start({ ...play("a"), loops: loops ?? 1 }, loops === undefined ? again : nothing);
  again();
  await wait(0);
  // Only the timers move on here, the audio clock stays at 0: this is the spare time in which a
  // new recording can be made.
  await vi.advanceTimersByTimeAsync(aheadMs);
  for (const second of ends) await wait(second);
  expect(heard(bench)).toEqual(expected);
});

test("a piece goes on where others interrupted it; what is not ready by then is given up", async () => {
  const { player, sources, given, wait } = stage(60);
  const plays: [url: string, until: number][] = [
    ["land", 25],
    ["slow", 26],
    ["boss", 30],
    ["fight", 40],
    ["land", 50],
    ["land", 60],
  ];
  await wait(0);
  for (const [url, until] of plays) {
    const voice = player.start(play(url), nothing);
    await wait(until);
    voice.stop();
  }
  expect(given).toEqual(["slow given up"]);
  // The first piece keeps playing while "slow" is awaited and gives way when "boss" starts at
  // second 26, so it later resumes from there. Rounding drops the 0.02 seconds of lead.
  expect(sources.map(({ name, from }) => [name.replace(/\d+$/, ""), Math.round(from)])).toEqual([
    ["land", 0],
    ["boss", 0],
    ["fight", 0],
    ["land", 26], // until the boss's was ready
    ["land", 0], // switched off and on
  ]);
});

// The first piece is stopped at second 20. `until` stays Infinity as long as its source has not
// been told to stop, and 21 means that it was given one more second.
test.each([
  { when: "is ready", next: "boss", heardUntil: 21 },
  { when: "never comes", next: "slow", heardUntil: Infinity },
  { when: "is muted", next: "slow", mutes: true, heardUntil: 21 },
  { when: "does not exist", heardUntil: 21 },
])("a piece is heard until the next one $when", async ({ next, mutes, heardUntil }) => {
  const { player, sources, wait } = stage(60);
  const way = player.start(play("way"), nothing);
  await wait(20);
  way.stop();
  const voice = next && player.start(play(next), nothing);
  if (voice && mutes) voice.setVolume(0);
  await wait(30);
  expect(sources[0].until).toBe(heardUntil);
});

// The last "fight" comes after "fray" and is still not ordered again, so three recordings have to
// be kept at once.
test("a way and its two kinds of fights are computed once, however often they change", async () => {
  const { player, ordered, wait } = stage(60);
  for (const [at, url] of ["way", "fight", "way", "fray", "way", "fight"].entries()) {
    const voice = player.start(play(url), nothing);
    await wait((at + 1) * 10);
    voice.stop();
  }
  expect(ordered).toEqual(["way", "fight", "fray"]);
});

test("from one page to the next, what lies below both is neither heard nor computed", async () => {
  const { player, sources, ordered, wait } = stage(60);
  for (const [at, page] of ["camp", "guild", "camp", "camp"].entries()) {
    // Stopped in the same breath as it is started, "land" must not even be ordered.
    player.start(play("land"), nothing).stop();
    const voice = player.start(play(page), nothing);
    await wait((at + 1) * 10);
    voice.stop();
  }
  expect(ordered).toEqual(["camp", "guild"]);
  // "camp" plays for 10 seconds each time, so it resumes at 10 and then at 20. The last two follow
  // each other, yet it does not begin anew as in the test above, since "land" was called for in
  // between.
  expect(sources.map(({ name, from }) => [name.replace(/\d+$/, ""), Math.round(from)])).toEqual([
    ["camp", 0],
    ["guild", 0],
    ["camp", 10],
    ["camp", 20],
  ]);
});
